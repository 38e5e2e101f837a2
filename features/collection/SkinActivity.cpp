/*
 * Decides whether the activity behind a level's name is open, and leads there: names with
 * "MainActivity" go through the event schedule, others through travel.
 */
#include "features/collection/SkinActivity.h"

#include "features/activities/schedule/MainlandActivityManager.h"
#include "features/travel/TravelUtils.h"
#include "game/board/Level.h"
#include "game/core/Game.h"

bool SkinActivity::IsOn(const std::string& name) {
    const Level* level = Game::CurrentLevel();
    if (name.empty() || !level) return false;
    if (name.find("MainActivity") != name.npos) {
        const MainActivity* event = MainlandActivityManager::Find(name);
        return level->curLevel >= 8 && event && event->IsInEventTime();
    }
    LandType land = TravelManager::LandOf(name);
    if (Land::Of(land).past == LandType::None) return false;
    // ActivityLand_GP needs no level 6, but must be reachable like the rest.
    return (level->curLevel >= 6 || land == LandType::ActivityLand_GP) && TravelManager::IsReachable(land);
}

void SkinActivity::Enter(const std::string& name, const Callback<>& leaving) {
    if (name.find("MainActivity") == name.npos) return TravelUtils::Go(TravelManager::LandOf(name), leaving);
    // Called before the panel opens, and even when no event is found.
    leaving();
    if (MainActivity* event = MainlandActivityManager::Find(name)) event->OpenPanel();
}
