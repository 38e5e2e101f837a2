// Celebrates that an island has risen a level, and shows the rewards. They were credited with the level.
#pragma once

#include "engine/animation/Animator.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "game/economy/ItemData.h"
#include "game/ui/panels/NormalUIPanel.h"

class LevelUpPanel : public NormalUIPanel {
    DESCRIBED(LevelUpPanel, NormalUIPanel)
public:
    // Opens the panel when its turn comes; levels gained until then join in.
    static void Celebrate(int newLevel, int shownBefore);

    void OnShow() override;
    void OnHide(bool openNext) override;

private:
    std::vector<ItemData> GetItemDatas() const;
    void FillRewards();
    Routine PlayShow();
    void SetBarsFollow(bool follow);
    void FlyRewards();
    void OnClickClose();
    bool ShowNewRecipe();
    static void BeginGuide();

    Ref<Animator> title;
    Ref<Label> levelText;
    Ref<SceneObject> particle, reward, tapClose;
    Ref<Widget> middle;
    float titleMoveTime = 0.75f, titleToScaleTime = 0.35f, titleToScale = 1.25f, titleTweenTime = 2,
          midTweenTime = 0.5f;

    int currentLevel = 1, lastLevel = -1;
    bool isWaiting = false;  // for its turn
    // What it shows. The next level may come meanwhile.
    std::vector<ItemData> items;
    std::vector<Ref<SceneObject>> cells;
};
