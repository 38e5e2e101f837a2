// The island's level and experience in the HUD. It notices that the island has risen.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/board/Level.h"
#include "game/ui/flights/FlightTarget.h"

class LevelExp : public Component, public FlightTarget {
    DESCRIBED(LevelExp, Component)
public:
    void ShowExpInfo();  // at once, when a level comes
    void ForceUpdate();  // counts up to what there is now

    void HoldNumber() override { canUpdateNum = false; }
    void CountUp(float seconds) override;
    bool canUpdateNum = true;
    Ref<SceneObject> expIcon;  // where experience flies to

protected:
    void Enabled() override { Level::PointsChangeAction.Add(this, &LevelExp::ForceUpdate); }
    void Disabled() override { Level::PointsChangeAction.Remove(this, &LevelExp::ForceUpdate); }
    void EachFrame() override;

private:
    void Show(int exp);

    Ref<Slider> progressBar;
    Ref<Label> progressText, levelText;
    IslandProgress progress;              // what is shown, or will be at the end of the count
    int celebrated = 0;                   // the last level that was; 0 before the first is shown
    float tweenTime = 1;                  // seconds for a count
    float countTimer = 1;                 // its share that has passed
    int countStart = 0, num = 0;
};
