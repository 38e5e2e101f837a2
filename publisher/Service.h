// What the publisher has set for all players: content/settings/Service.json, an entry for each kind:
//
//     "param"        values by which the game is steered, by name; one with "id" and dates (Rounds.h) runs for some days
//     "notices"      news, as the game reads them, with "notice_type" 1 for the system's own
//     "activities"   what runs for some days (Rounds.h), with its tiers and rewards
//     "films"        which films there are, by their templates, and how often each may be watched in a day
//     "codes"        exchange codes
//     "mails"        mails that everybody gets
//
// To be called on the main thread; a request that is served beside it takes along what it needs.
#pragma once

#include "engine/io/Json.h"

namespace Service {

// The named entry; null when there is none.
Json Get(std::string_view entry);
// Reads the file again, as at each start of the game.
void Read();

}  // namespace Service
