// The popup of a long press: the whole chain of a thing, six to a row, with what wasn't found yet in grey.
#pragma once

#include "engine/scene/SceneObject.h"

class MatchObjectDefinition;
class Rows;

class Ui_Component_DrawnChainInfo : public Component {
    DESCRIBED(Ui_Component_DrawnChainInfo, Component)
public:
    static constexpr int ColumnCount = 6;
    Ref<Rows> items;
    Ref<SceneObject> MaskBg;
    float cellWidth = 300, cellHeight = 340, fixDistance = 60;

    void Init(const MatchObjectDefinition& current);

protected:
    void EachFrame() override;  // the next touch closes it

private:
    bool isFingerUp = false;
};
