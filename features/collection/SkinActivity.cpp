#include "features/collection/SkinActivity.h"

#include "features/activities/MainlandActivityManager.h"
#include "features/travel/TravelUtils.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/lands/TravelManager.h"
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
    if (IslandOn(last).empty()) return true;
    UNBUILT("the time that is left of an island's last period");
    return false;
}

bool SkinActivity::IsOn(const std::string& name) {
    const Level* level = Game::CurrentLevel();
    if (name.empty() || !level) return false;
    if (IslandOn(LandType::ActivityLand_GP) == name) return true;
    UNBUILT("an activity of the jigsaw kind needs its jigsaw");
    if (name.find("MainActivity") != name.npos)
        return level->curLevel >= 8 && MainlandActivityManager::IsActivityInTime(name);
    if (level->curLevel < 6) return false;
    if (IslandOn(LandType::CurrentActivityLand) == name || IslandOn(LandType::SpecialActvityLand) == name) return true;
    for (const auto& [now, last] : successors)
        if (IslandOn(now) == name) return IsLastOver(last);
    return false;
}

void SkinActivity::Enter(const std::string& name, const Callback<>& leaving) {
    if (name.find("MainActivity") != name.npos) {
        leaving();
        if (NormalUIPanel* panel = UIUtil::GetNormalUIPanel("LimitedBuildPanel")) UIUtil::OpenView(panel);
        return;
    }
    if (!TravelUtils::IsReady(name, [=] { Enter(name, leaving); })) return;
    leaving();
    TravelUtils::Travel(name);
}
