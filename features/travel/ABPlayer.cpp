// What the features know of the player that decides about downloads, and what follows from the choice for them.
#include "features/activities/MainlandActivityManager.h"
#include "features/collection/SkinManager.h"
#include "features/guides/GuideManager.h"
#include "game/assets/ABChoice.h"
#include "game/core/time/SyncTime.h"
#include "game/save/records/PlayerRecord.h"
#include "game/save/storage/TvSaveLoad.h"

UNBUILT_NAMES("which chain islands the player has been on: ABPlayer.chain", "CheatManager.m_FirstChainIndex");

ABPlayer ABPlayer::Present() {
    ABPlayer player;
    player.now = TvDate::Now();
    if (auto saved = TvSaveLoad::LoadPlayerData()) {
        std::vector<std::string> played;
        if (SaveForm::Has(saved->others, 94)) SaveForm::Take(saved->others, 94, played);
        for (const std::string& group : played) MainlandActivityManager::AddActivityGroup(group);
        player.played = MainlandActivityManager::m_RecordActivityName.value_or(played);
        player.looks = SkinManager::Instance()->GroupsOfSavedSkins(*saved);
    }
    return player;
}

void ABChoice::Tell() const {
    GuideManager::m_IsResetChainIslandData = resetsChainGuide;
    for (const std::string& group : playedByLooks) MainlandActivityManager::AddActivityGroup(group);
}
