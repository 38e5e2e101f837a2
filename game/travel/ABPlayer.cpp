// What the features know of the player that decides about downloads, and what follows from the choice for them.
#include "game/activities/MainlandActivityManager.h"
#include "game/assets/ABChoice.h"
#include "game/collection/SkinManager.h"
#include "game/core/time/SyncTime.h"
#include "game/progression/guides/GuideManager.h"
#include "game/save/records/PlayerRecord.h"
#include "game/save/storage/TvSaveLoad.h"

UNBUILT_NAMES("which chain islands the player has been on, and which groups of past activities: ABPlayer.chain, played",
              "CheatManager.m_FirstChainIndex");

// Gathers a snapshot in two stages: the time and the recorded activity names first, then whatever
// a loaded save can add. Without a save, the looks keep their default.
ABPlayer ABPlayer::Present() {
    ABPlayer player;
    player.now = TvDate::Now();
    player.played = MainlandActivityManager::m_RecordActivityName;
    if (auto saved = TvSaveLoad::LoadPlayerData()) {
        // A loaded save with no recorded activities yields an empty value instead of a missing
        // one, so "nothing played" stays distinct from "not known".
        if (!player.played) player.played.emplace();
        player.looks = SkinManager::Instance()->GroupsOfSavedSkins(*saved);
    }
    return player;
}

// Writes the choice back into the managers. The guide flag is overwritten even when false, while
// the groups are added to those already there.
void ABChoice::Tell() const {
    GuideManager::m_IsResetChainIslandData = resetsChainGuide;
    for (const std::string& group : playedByLooks) MainlandActivityManager::AddActivityGroup(group);
}
