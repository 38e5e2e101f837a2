// "Find": leads the player to where a mission or a task can be done. The camera glides to a thing on the board and an
// arrow points at it, or an arrow shows a button, or a dialog explains. Which of them it is, a table in the source
// tells:
//
//     Finding::Lead(DailyTaskType::收集金币);                      // to the best coin
//     Finding::Lead(MissionType::合成物品, mission.Definition());  // to the first step of the chain that there is
#pragma once

#include <variant>

#include "features/missions/ActivityMissionMgr.h"
#include "features/missions/MissionManager.h"
#include "features/tasks/TaskTypes.h"

class DrawnObject;
class MatchObjectDefinition;

using AnyTask =
    std::variant<MissionType, ActivityMissionType, DailyTaskType, WeeklyTaskType, NewbieTaskType, TaskGuideType>;

namespace Finding {

// Whether there is anything to be found for a task at all.
bool Knows(AnyTask task);
// What on the board it leads to, or none. Missions name the thing that they are about.
DrawnObject* Target(AnyTask task, const MatchObjectDefinition* thing = nullptr);
// Says so when there is nothing to lead to. Who asks closes its panel.
void Lead(AnyTask task, const MatchObjectDefinition* thing = nullptr);

}  // namespace Finding
