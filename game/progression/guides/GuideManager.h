// The guides that lead new players. Until they are built every guide counts as done.
#pragma once

#include <string>
#include <vector>

#include "engine/host/Log.h"
#include "engine/scene/Vector.h"

class SceneObject;

class GuideManager {
public:
    static bool isGuiding() { return false; }
    // A button was clicked: the help arrows at it go. Whether it may answer: no guide runs, or it points at this one.
    static bool AllowsClick(const SceneObject& button);
    static inline std::vector<int> cacheTriggerIDList;  // guides that wait until no panel is open
    static void TriggerGuide(int id) { UNBUILT("guides"); }
    static void TriggerLevelUpGuide(int islandLevel, bool start) {}
    static bool IsAlreadyGuide(int id) {
        UNBUILT("guides");
        return true;
    }
    // Buttons that answer during the guide that points at them, and whenever none runs.
    static bool IsCanClickMission() { return true; }
    static bool IsCanClickShop() { return true; }
    static bool IsCanClickTravel() { return true; }
    static bool IsCanClickLimitTimeMission() { return true; }
    static void TriggerGuideUI(int id) { UNBUILT("guides"); }
    static bool IsGuideClick() { return false; }
    static bool IsCanShowFreeKelp() { return false; }  // food for the fish drifts by
    static void CompletOperationClick() {}
    static bool TakesClick();  // a step that waits for a click has it now
    static bool IsGuideMoveDrawn() { return false; }
    static bool IsGuideDragDrawn() { return false; }
    static bool IsClickGuidePosition(int x, int y) { return true; }
    static bool IsMergeStartPostionCurrent(int x, int y) { return true; }
    static bool IsMoveEndPostionCurrent(int x, int y) { return true; }
    static Vec2 MergeStartPosistion() { return {}; }
    static bool IsGuideMerge() { return false; }
    static Vec2 MergeEndPosition() { return {}; }
};
