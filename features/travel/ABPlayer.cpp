// What the features know of the player that decides about downloads, and what follows from the choice for them.
#include "features/activities/MainlandActivityManager.h"
#include "features/collection/SkinManager.h"
#include "features/guides/GuideManager.h"
#include "game/assets/ABChoice.h"
#include "game/core/Moments.h"
#include "game/save/records/PlayerRecord.h"
#include "game/save/storage/TvSaveLoad.h"

UNBUILT_NAMES("which chain islands the player has been on: ABPlayer.chain", "CheatManager.m_FirstChainIndex");

static const bool joined[]{
    Moments::GroupsWanted.Join("islands",
                               [](ABPlayer& player) {
                                   auto saved = TvSaveLoad::LoadPlayerData();
                                   if (!saved) return;
                                   std::vector<std::string> played;
                                   if (SaveForm::Has(saved->others, 94)) SaveForm::Take(saved->others, 94, played);
                                   for (const std::string& group : played)
                                       MainlandActivityManager::AddActivityGroup(group);
                                   player.played = MainlandActivityManager::m_RecordActivityName.value_or(played);
                                   player.looks = SkinManager::Instance()->GroupsOfSavedSkins(*saved);
                               }),
    Moments::GroupsChosen.Join("islands",
                               [](const ABChoice& choice) {
                                   GuideManager::m_IsResetChainIslandData = choice.resetsChainGuide;
                                   for (const std::string& group : choice.playedByLooks)
                                       MainlandActivityManager::AddActivityGroup(group);
                               }),
};
