// Small records that others nest: a point in time, a countdown, a float range, and a few more.
#pragma once

#include <cstdint>
#include <optional>

#include "game/core/tables/UberDictionary.h"

template <class R>
class SaveFields;  // how a record is stored; only who does that includes SaveFields.h

struct SaveData_RangeF {
    float m_min = 0, m_max = 0;
    static const SaveFields<SaveData_RangeF> fields;
};

struct SaveData_Timer {
    float m_timeLeft = 0, m_originalTime = 0;
    std::optional<SaveData_RangeF> m_timeRange;
    static const SaveFields<SaveData_Timer> fields;
};

struct SaveData_TimeStamp {
    uint64_t m_timestamp = 0;  // Unix seconds, UTC; 0 stands for no date
    static const SaveFields<SaveData_TimeStamp> fields;
};

// How much dearer shop items have become for good, by their tags.
struct SaveData_PermaCostIncs {
    UberDictionary<std::string, int> PermaIncrements{"PermaIncrements for SaveData", "SaveData_PermaCostIncs"};
    static const SaveFields<SaveData_PermaCostIncs> fields;
};

// Carried along from old saves.
struct SaveData_PurpleStarManager {
    std::optional<SaveData_TimeStamp> m_purpleStarAppt;
    int m_purpleStarsLeft = 0;
    static const SaveFields<SaveData_PurpleStarManager> fields;
};

// No save file holds one.
struct SaveData_Wallet {
    int m_emblems = 0, m_stone = 0, m_premium = 0, m_energy = 0;
    int m_cap_emblems = 0, m_cap_stone = 0, m_cap_premium = 0, m_cap_energy = 0;
    static const SaveFields<SaveData_Wallet> fields;
};
