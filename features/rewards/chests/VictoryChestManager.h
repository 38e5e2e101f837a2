// Chests that won levels give. Three wait in slots; one at a time unlocks by the clock, also while the game is closed.
#pragma once

#include <array>
#include <string>

#include "engine/scene/Event.h"
#include "engine/text/Date.h"
#include "game/core/time/SyncTime.h"

class MatchObjectDefinition;

ENUMERATION(VictoryChestState, Empty, Locked, Unlocking, Ready)

class VictoryChestVO {
public:
    std::string m_chestPrefabName;  // of its object; none in an empty slot
    Date m_timeUnlockStarted = SyncTime::UtcNow();
    bool m_hasStartedUnlocking = false;

    VictoryChestState GetState();
    bool IsNotEmpty() const;  // one of a kind that is gone leaves its place to the next
    int TimeToUnlockInSeconds();  // the rest
    void StartUnlocking();
};

class VictoryChestManager {
public:
    static constexpr int chestCount = 3;
    static inline std::array<VictoryChestVO, chestCount> chestsInventory;
    static inline Event<> UpdatedChests;

    static bool FeatureIsActive() { return true; }
    // The more of the home island lives, the better: 0 to 2.
    static int GetCurrentTierIndex();
    static bool IsThereFreeSpace();
    static void AddNewChestToInventory(const std::string& prefabName);
    static bool CanStartUnlocking();  // none unlocks
    static void StartUnlocking(int chest);
    static void CollectChest(int chest);  // its object is the caller's work
    // For developers.
    static void DeleteChestsInventory() { chestsInventory = {}; }
    static void Debug_ReduceUnlockTimeInUnlockingChest();  // to 30 seconds

    static std::string FormatTimeSpanWithUnits(int seconds);  // "3h 2m 5s"
    static std::string FormatHours(int seconds);              // "3h"
};
