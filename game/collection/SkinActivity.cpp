/*
 * Tells whether the activity behind a level name is open, and takes the player there. IsOn
 * compares the name with the islands that the TravelManager holds for each land type, behind gates
 * on the player's level. Enter opens a panel for main activities and loads the level for the rest,
 * after clearing a save that belongs to another level. Both use the table that pairs an island
 * with its last period.
 */
#include "game/collection/SkinActivity.h"

#include "game/activities/MainlandActivityManager.h"
#include "game/assets/ABGameManager.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/travel/TravelManager.h"
#include "game/ui/panels/UIUtil.h"

// Islands whose last period may still be open.
struct Successor {
    LandType now, last;
};
static constexpr Successor successors[] = {{LandType::ActivityLand_Server, LandType::ActivityLand_Server_Last},
                                           {LandType::ActivityLand_Chain, LandType::ActivityLand_Chain_last},
                                           {LandType::ActivityLand_Magic, LandType::ActivityLand_Magic_last}};

static const std::string& IslandOn(LandType land) { return Game::Instance()->TravelManager->On(land).level; }

// A new period waits until the last one has ended.
static bool IsLastOver(LandType last) {
    // No island on that land means no last period to wait for.
    if (IslandOn(last).empty()) return true;
    UNBUILT("the time that is left of an island's last period");
    return false;
}

bool SkinActivity::IsOn(const std::string& name) {
    const Level* level = Game::CurrentLevel();
    // A land without an island has an empty name, so an empty argument would match it.
    if (name.empty() || !level) return false;
    // Asked before the level gates, so this island is open even below level 6.
    if (IslandOn(LandType::ActivityLand_GP) == name) return true;
    UNBUILT("an activity of the jigsaw kind needs its jigsaw");
    if (name.find("MainActivity") != name.npos)
        return level->curLevel >= 8 && MainlandActivityManager::IsActivityInTime(name);
    // Levels 6 and 7 reach the islands below, though main activities wait until 8.
    if (level->curLevel < 6) return false;
    if (IslandOn(LandType::CurrentActivityLand) == name || IslandOn(LandType::SpecialActvityLand) == name) return true;
    for (const auto& [now, last] : successors)
        if (IslandOn(now) == name) return IsLastOver(last);
    return false;
}

// Two activities may have used the same place in the save.
static void ClearOtherLevel(const std::string& name) {
    // The record carries its own level name. If it differs from the name it was loaded by, the
    // board in it is another activity's.
    std::shared_ptr<SaveData_Level> saved = Level::LoadSaveFileWithID(name);
    if (!saved || !saved->m_boardData || saved->m_LevelName == name) return;
    DebugTool::LogError("不同活动关卡使用了同一个存档键值进行存档清除逻辑 {} | {}", saved->m_LevelName, name);
    TvSaveLoad::ClearLevelData(name);
}

void SkinActivity::Enter(const std::string& name) {
    if (name.find("MainActivity") != name.npos) {
        if (NormalUIPanel* panel = UIUtil::GetNormalUIPanel("LimitedBuildPanel")) UIUtil::OpenView(panel);
        return;
    }
    if (IABGroup* group = ABGameManager::GetGroupByGameLevelName(name)) {
        // The chain row passes whichever island is entered; the other rows pass only when their
        // last period has an island and is over.
        for (const auto& [now, last] : successors)
            if (now == LandType::ActivityLand_Chain || (!IslandOn(last).empty() && IsLastOver(last)))
                ClearOtherLevel(name);
        UNBUILT("the dialog that downloads a group");
        group->Enter();
    }
    Game::Instance()->LoadLevel(name);
}
