// Sailing to another island, and whether something there waits for the player.
//
//     TravelUtils::Go(LandType::ActivityLand_Server, [this] { OnClickClose(); });
#pragma once

#include <optional>
#include <string>

#include "engine/scene/Event.h"
#include "engine/text/Date.h"
#include "game/lands/TravelManager.h"

namespace TravelUtils {

// To the island that stands there now, if it is open. What must be downloaded is offered first, and he goes when it has
// come. `leaving` is called as he goes.
void Go(LandType land, const Callback<>& leaving = {});

// Marks on this device that belong to an island's present stay: that the player was there, or was told of its end.
bool IsMarked(const char* mark, const TravelManager::Island& island);
void Mark(const char* mark, const TravelManager::Island& island);

bool HaveEntered(LandType land);
// Its pass and race show at home, too: to who was there, or knows passes and races from home.
bool ShowsEventsAtHome(LandType land);
bool HaveItemReward(const std::string& levelName);
bool HaveRed(LandType land);

// The next island that comes by download, and when it opens. None unless it is announced, or only waits until the last
// one is settled.
struct Preview {
    std::string level;
    Date opens;
};
std::optional<Preview> GetPreviewActivity();

}  // namespace TravelUtils
