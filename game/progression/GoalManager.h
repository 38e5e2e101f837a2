// The goals of levels and fog areas.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/host/Log.h"

class DrawnObject;
class Goal;

class GoalManager {
public:
    static void HaveObjects(DrawnObject& object) { UNBUILT("level goals"); }
    static void CheckForLevelCompletion(const std::vector<DrawnObject*>& objects) { UNBUILT("level goals"); }
    static void DragonPowerChanged() {}
    static void HealLandCell() { UNBUILT("level goals"); }
    static void MatchOnDeadLand(DrawnObject& object) { UNBUILT("level goals"); }

    static void SetLevelGoalsTextAndState(const std::vector<std::shared_ptr<Goal>>& goals, const std::string& levelName) {}
    static void RefreshActiveGoals() {}
    static void ScoreUpdated() {}        // the island's experience has changed
    static void WinnwerCountChange() {}  // or the winnowers, or the water
    // Swoops to the fog that is to be opened next, if there is any.
    static bool CanMoveCamera() { return false; }

    // ---- a level comes and goes ----
    static void DisableGoalProgression() {}
    static void EnableGoalProgression() {}
    static void HomeLoaded_RefreshHaveObjectGoals() { UNBUILT("level goals"); }
    static void CheckFirstGoal() {}
    static void ResetCurrentGoals() { UNBUILT("level goals"); }
};
