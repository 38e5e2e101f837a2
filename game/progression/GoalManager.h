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
};
