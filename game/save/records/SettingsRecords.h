// The player's settings, and which kinds of objects the player knows.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/save/records/SaveFields.h"

struct SaveData_Settings : SaveFile<SaveData_Settings> {
    bool m_soundOn = false, m_musicOn = false;  // taken up by the step that loads the sounds
    bool m_tutorialOn = false, m_noPurchaseModeOn = false, m_tapConfirmOn = false, m_campAutonomyOn = false;
    bool m_preferDragonMerge = false;
    float m_performanceVsBatteryRatio = 0;  // 1 for high performance, 0 to spare the battery
    std::string m_playerName;
    // Videos watched in the present window, and when that began, as UTC file time.
    int m_rvChaliceWatchCount = 0, m_rvDragonSleepWatchCount = 0;
    int64_t m_rvChaliceWatchTime = 0, m_rvDragonSleepWatchTime = 0;
    bool m_isTobbelEnabled = false;
    static const SaveFields<SaveData_Settings> fields;

    static std::shared_ptr<SaveData_Settings> GetSaveDataObject();
    // After the player's record: that makes the player whose videos are counted here.
    void InitSettingsFromSaveData() const;
};

// By the names of their templates.
struct SaveData_ObjectDefState : SaveFile<SaveData_ObjectDefState> {
    std::vector<std::string> m_discoveredItems;
    std::vector<std::string> m_justDiscoveredItems;  // not yet looked at in the collection
    std::vector<std::string> m_everTappedForTapArrows;
    static const SaveFields<SaveData_ObjectDefState> fields;

    static std::shared_ptr<SaveData_ObjectDefState> GetSaveDataObject();
    void InitObjectDefStateFromSaveData() const;
};
