// Sailing to another island: whether all it needs is here, and whether something there waits for the player.
//
//     if (TravelUtils::IsReady(level, [=] { TravelUtils::Travel(level); })) TravelUtils::Travel(level);
#pragma once

#include <optional>
#include <string>

#include "engine/scene/Event.h"
#include "engine/text/Date.h"
#include "game/lands/LandType.h"

namespace TravelUtils {

// An island that comes by download is entered only with its whole group. While that isn't here the download is offered,
// and `ready` called once it came.
bool IsReady(const std::string& levelName, Callback<> ready);
// What another island left in its place in the save goes first.
void Travel(const std::string& levelName);

bool HaveEntered(const std::string& levelName);  // ever, on this device
bool HaveItemReward(const std::string& levelName);
bool HaveRed(LandType land);

// The next island that comes by download, and when it opens. None unless it is announced.
struct Preview {
    std::string level;
    Date opens;
};
std::optional<Preview> GetPreviewActivity();

}  // namespace TravelUtils
