// A cell that shows a reward: its picture, fitted into the cell, and how many. See the template "ItemCell".
#pragma once

#include "game/economy/Reward.h"
#include "game/ui/widgets/UIShowItem.h"

class ItemCell : public UIShowItem {
    DESCRIBED(ItemCell, UIShowItem)
public:
    Ref<SceneObject> taken;   // the tick over it
    float iconShare = 0.65f;  // of the cell's height

    void Show(const Reward& reward, bool isTaken = false);
};
