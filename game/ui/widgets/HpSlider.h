// A bar of separate cells over a board object: so many in all, so many still full. The last full one pulses.
#pragma once

#include "engine/scene/SceneObject.h"

class HpSlider : public Component {
    DESCRIBED(HpSlider, Component)
public:
    float totalWidth = 2.4f;  // in the object's own units
    // The empty and the full cell; their pictures stretch to the width of a cell.
    Ref<SceneObject> backCloneItem, cloneItem;
    float gap = 0.04f;

    void Init(int totalCount, int currentCount);
    void SetCurrentCount(int currentCount);

protected:
    void Disabled() override { Clear(); }

private:
    SceneObject& Add(SceneObject& original, int index, int totalCount);
    void Clear();
    std::vector<Ref<SceneObject>> backItems, items;
};
