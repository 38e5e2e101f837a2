/*
 * Copies live settings and the discovery state of object kinds into save records, and applies
 * loaded records to the live game again. Each record pairs a list of numbered keys with a method
 * that fills a new record from global state and one that writes it back. Settings pass through
 * static members of Game and its current player, so the player must exist first. Discovery lists
 * pass through the table of definitions, which must be filled before a record is applied, since
 * names it lacks are skipped.
 */
#include "game/save/records/SettingsRecords.h"

#include "game/assets/AudioManager.h"
#include "game/assets/MusicManager.h"
#include "game/core/Game.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/sdk/TvPlayer.h"

// The numbers are what stands in stored saves, so a field must keep its own. A save without key 13
// resets that field to its type's zero value.
SAVE_FIELDS(SaveData_Settings, Key(0, &R::m_soundOn), Key(1, &R::m_musicOn), Key(2, &R::m_tutorialOn),
            Key(3, &R::m_noPurchaseModeOn), Key(4, &R::m_performanceVsBatteryRatio), Key(5, &R::m_tapConfirmOn),
            Key(6, &R::m_campAutonomyOn), Key(7, &R::m_playerName), Key(8, &R::m_rvChaliceWatchCount),
            Key(9, &R::m_rvChaliceWatchTime), Key(10, &R::m_rvDragonSleepWatchCount),
            Key(11, &R::m_rvDragonSleepWatchTime), Key(12, &R::m_isTobbelEnabled), Key(13, &R::m_preferDragonMerge))

std::shared_ptr<SaveData_Settings> SaveData_Settings::GetSaveDataObject() {
    auto data = std::make_shared<SaveData_Settings>();
    data->m_soundOn = AudioManager::Instance()->IsSoundOn;
    data->m_musicOn = MusicManager::Instance()->IsMusicOn;
    data->m_tutorialOn = Game::TutorialOn;
    data->m_noPurchaseModeOn = Game::NoPurchaseModeOn;
    data->m_tapConfirmOn = Game::TapConfirmSettingOn;
    data->m_campAutonomyOn = Game::CampAutonomyOn;
    data->m_preferDragonMerge = Game::PreferDragonMerge5;
    // The flag travels as a ratio: true is stored as 1.0, and loading takes 0.5 or more as true,
    // so a stored 0.7 also turns high performance on.
    data->m_performanceVsBatteryRatio = Game::IsHighPerformance ? 1.0f : 0.0f;
    data->m_playerName = Game::PlayerName;
    const TvPlayer& player = *Game::Instance()->player;
    data->m_rvChaliceWatchCount = player.rvChaliceWatchCount;
    data->m_rvChaliceWatchTime = player.rvChaliceWatchTime;
    data->m_rvDragonSleepWatchCount = player.rvDragonSleepWatchCount;
    data->m_rvDragonSleepWatchTime = player.rvDragonSleepWatchTime;
    data->m_isTobbelEnabled = player.isTobbelEnabled;
    return data;
}

void SaveData_Settings::InitSettingsFromSaveData() const {
    Game::TutorialOn = m_tutorialOn;
    Game::NoPurchaseModeOn = m_noPurchaseModeOn;
    Game::IsHighPerformance = m_performanceVsBatteryRatio >= 0.5f;
    Game::TapConfirmSettingOn = m_tapConfirmOn;
    Game::CampAutonomyOn = m_campAutonomyOn;
    Game::PreferDragonMerge5 = m_preferDragonMerge;
    TvPlayer& player = *Game::Instance()->player;
    player.rvChaliceWatchCount = m_rvChaliceWatchCount;
    player.rvChaliceWatchTime = m_rvChaliceWatchTime;
    // Comes after both the count and the time are set, so that it works on the loaded values and
    // not on those of the running game.
    player.ResetRvChaliceCount();
    player.rvDragonSleepWatchCount = m_rvDragonSleepWatchCount;
    player.rvDragonSleepWatchTime = m_rvDragonSleepWatchTime;
    player.ResetRvDragonSleepCount();
    player.isTobbelEnabled = m_isTobbelEnabled;
    Game::PlayerName = m_playerName;
}

// ---- known objects ----

SAVE_FIELDS(SaveData_ObjectDefState, Key(0, &R::m_discoveredItems), Key(1, &R::m_justDiscoveredItems),
            Key(2, &R::m_everTappedForTapArrows))

std::shared_ptr<SaveData_ObjectDefState> SaveData_ObjectDefState::GetSaveDataObject() {
    auto data = std::make_shared<SaveData_ObjectDefState>();
    // A definition has one state, so its name enters at most one of the two lists; in other states
    // it enters neither.
    for (auto [name, definition] : MatchObjectDefinition::Definitions) {
        if (definition->m_discoveryState == DiscoveryItemStateID::JustDiscoveredAndUnlockable)
            data->m_justDiscoveredItems.push_back(name);
        if (definition->m_discoveryState == DiscoveryItemStateID::Discovered) data->m_discoveredItems.push_back(name);
    }
    data->m_everTappedForTapArrows = MatchObjectDefinition::TapArrow_EverTappedList;
    // What no table knows now, because one is missing, may come back.
    if (auto stored = TvSaveLoad::LoadObjectStates())
        for (auto list : {&SaveData_ObjectDefState::m_discoveredItems, &SaveData_ObjectDefState::m_justDiscoveredItems,
                          &SaveData_ObjectDefState::m_everTappedForTapArrows})
            for (const std::string& name : (*stored).*list)
                if (!MatchObjectDefinition::Definitions.ContainsKey(name)) ((*data).*list).push_back(name);
    return data;
}

// Kinds that are gone from the tables are passed over.
void SaveData_ObjectDefState::InitObjectDefStateFromSaveData() const {
    auto each = [](const std::vector<std::string>& names, auto&& visit) {
        for (const std::string& name : names)
            if (MatchObjectDefinition* definition = MatchObjectDefinition::Definitions[name]) visit(*definition);
    };
    each(m_discoveredItems,
         [](MatchObjectDefinition& known) { known.m_discoveryState = DiscoveryItemStateID::Discovered; });
    // Runs after the discovered list, so a name in both ends as just discovered. Definitions in
    // neither list keep the state they have.
    each(m_justDiscoveredItems, [](MatchObjectDefinition& known) {
        known.m_discoveryState = DiscoveryItemStateID::JustDiscoveredAndUnlockable;
    });
    // The live list is rebuilt from the record; without clearing it, a second load would append
    // each known name again.
    MatchObjectDefinition::TapArrow_EverTappedList.clear();
    each(m_everTappedForTapArrows, [](MatchObjectDefinition& known) {
        known.EverTapped = true;
        MatchObjectDefinition::TapArrow_EverTappedList.push_back(known.PrefabName);
    });
}
