// What the features know of the player that decides about downloads, and what follows from the choice for them.
#include "features/activities/schedule/MainlandActivityManager.h"
#include "features/collection/SkinManager.h"
#include "features/guides/GuideManager.h"
#include "game/assets/ABChoice.h"
#include "game/core/Moments.h"
#include "game/core/time/SyncTime.h"
#include "game/devtools/CheatManager.h"
#include "game/save/records/PlayerRecord.h"
#include "game/save/records/Shares.h"
#include "game/save/storage/TvSaveLoad.h"

// The schedule keeps it with the player's journeys, which nothing has read yet.
static std::optional<ABPlayer::Chain> SavedChain() {
    auto saved = TvSaveLoad::LoadTravel();
    if (!saved) return {};
    // The value passed in gives the type to read and is also the answer when the key is absent: an
    // empty string, an empty list or 0.
    auto take = [&]<class V>(int key, V value) {
        if (SaveForm::Has(saved->others, key)) SaveForm::Take(saved->others, key, value);
        return value;
    };
    // Dates are saved as 64-bit numbers; a missing one is converted from 0.
    auto date = [&](int key) { return TvDate::SavedTime(take(key, int64_t())); };
    // The numbers are keys of the saved data, so each has to keep its number and type for older
    // saves to be read.
    return ABPlayer::Chain{.running = take(34, std::string()),
                           .last = take(35, std::string()),
                           .visited = take(38, std::vector<std::string>()),
                           .specials = take(12, std::vector<std::string>()),
                           .lastLeft = date(39),
                           .lastRefreshed = date(36)};
}

static const bool joined[]{
    Moments::GroupsWanted.Join("islands",
                               [](ABPlayer& player) {
                                   // Both of these are set even when there is no player data to
                                   // read below.
                                   player.chain = SavedChain();
                                   player.firstChainIndex = CheatManager::m_FirstChainIndex;
                                   auto saved = TvSaveLoad::LoadPlayerData();
                                   // Without a save, played and looks stay as the player object
                                   // came.
                                   if (!saved) return;
                                   std::vector<std::string> played;
                                   if (SaveForm::Has(saved->others, 94)) SaveForm::Take(saved->others, 94, played);
                                   for (const std::string& group : played)
                                       MainlandActivityManager::AddActivityGroup(group);
                                   // m_RecordActivityName wins whenever it holds a value, even an
                                   // empty list; otherwise the list read under key 94 serves.
                                   player.played = MainlandActivityManager::m_RecordActivityName.value_or(played);
                                   player.looks = SkinManager::Instance()->GroupsOfSavedSkins(*saved);
                               }),
    Moments::GroupsChosen.Join("islands",
                               [](const ABChoice& choice) {
                                   // Assigned either way, so a choice without a reset also clears
                                   // a flag left from before.
                                   GuideManager::m_IsResetChainIslandData = choice.resetsChainGuide;
                                   // Groups needed for looks are added in the same way as those
                                   // the save names as played.
                                   for (const std::string& group : choice.playedByLooks)
                                       MainlandActivityManager::AddActivityGroup(group);
                               }),
};
