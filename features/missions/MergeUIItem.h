// A step of a merge chain, as lists of the whole chain show it.
#pragma once

#include "game/ui/widgets/UIShowItem.h"

class MergeUIItem : public UIShowItem {
    DESCRIBED(MergeUIItem, UIShowItem)
public:
    // `previous`: the step before it, none for the first.
    void InitInfo(const MatchObjectDefinition& step, bool isLast, const MatchObjectDefinition* previous);

private:
    static constexpr float maxWidth = 80;
    Ref<SceneObject> arrowObj, lockObj;  // to the next step; over one that nobody has seen
};
