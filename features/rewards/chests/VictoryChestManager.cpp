/*
 * Keeps the chest slots as plain values and works out each slot's state from them whenever it is
 * asked. Nothing ticks here: the time left is the kind's wait minus what the clock says has passed
 * since the start. Adding, starting and collecting change a slot first and then fire
 * UpdatedChests, so that listeners read the new values. The share registered at the end writes all
 * slots out and puts them back by position.
 */
#include "features/rewards/chests/VictoryChestManager.h"

#include "engine/host/Log.h"
#include "game/board/LevelData.h"
#include "game/core/Globals.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/records/Shares.h"
#include "game/text/ScriptLocalization.h"

using Chests = VictoryChestManager;
using enum VictoryChestState;

// ---- a slot ----

bool VictoryChestVO::IsNotEmpty() const { return MatchObjectDefinition::Find(m_chestPrefabName); }

// Not const, because a start later than now is pulled back to now for good, and the whole wait
// then begins again. A kind of 3600 seconds started 600 seconds ago gives 3000. The cast cuts
// fractions, so 0 comes up within the last second; an unknown kind gives 0 too.
int VictoryChestVO::TimeToUnlockInSeconds() {
    const auto* kind = MatchObjectDefinition::Find(m_chestPrefabName);
    m_timeUnlockStarted = std::min(m_timeUnlockStarted, SyncTime::UtcNow());  // the clock was ahead
    double passed = (SyncTime::UtcNow() - m_timeUnlockStarted).TotalSeconds();
    return kind ? std::max(int(double(kind->TimedUnlockSeconds) - passed), 0) : 0;
}
// The flag has to be tested before the time: a locked slot also holds a start time, set when the
// slot was made, and would seem to be unlocking.
VictoryChestState VictoryChestVO::GetState() {
    return !IsNotEmpty() ? Empty : !m_hasStartedUnlocking ? Locked : TimeToUnlockInSeconds() == 0 ? Ready : Unlocking;
}
void VictoryChestVO::StartUnlocking() {
    m_hasStartedUnlocking = true;
    m_timeUnlockStarted = SyncTime::UtcNow();
}

// ---- all ----

int Chests::GetCurrentTierIndex() {
    const LevelData* home = LevelDataManager::LevelData[Globals::k_homeLevelID];
    int healed = home && home->HomeStats ? home->HomeStats->m_healedLand : 0;
    // Each comparison adds one step: 199 gives 0, 200 gives 1, 375 gives 2. A missing home level
    // or missing stats count as 0.
    return (healed > 199) + (healed > 374);
}

static VictoryChestVO* FreeSlot() {
    auto found = std::ranges::find(Chests::chestsInventory, Empty, &VictoryChestVO::GetState);
    return found == Chests::chestsInventory.end() ? nullptr : &*found;
}
bool Chests::IsThereFreeSpace() { return FreeSlot(); }

void Chests::AddNewChestToInventory(const std::string& prefabName) {
    // When all slots are taken the chest is dropped with an error, and no event is fired.
    VictoryChestVO* slot = FreeSlot();
    if (!slot) return Log::Error("Tried to add victory chest to inventory but it's full.");
    *slot = {prefabName};
    UpdatedChests();
}
// A ready chest does not count, so the next one may start before it is collected.
bool Chests::CanStartUnlocking() {
    return std::ranges::count(chestsInventory, Unlocking, &VictoryChestVO::GetState) == 0;
}
void Chests::StartUnlocking(int chest) {
    chestsInventory[size_t(chest)].StartUnlocking();
    UpdatedChests();
}
// Assigning a fresh value wipes the name, so a caller that needs it has to copy it first.
void Chests::CollectChest(int chest) {
    chestsInventory[size_t(chest)] = {};
    UpdatedChests();
}

// Moves the start, not the wait: with 3600 seconds left it goes 3570 back, with 10 left it goes 20
// forward.
void Chests::Debug_ReduceUnlockTimeInUnlockingChest() {
    constexpr int left = 30;
    for (VictoryChestVO& slot : chestsInventory)
        if (slot.GetState() == Unlocking)
            slot.m_timeUnlockStarted = slot.m_timeUnlockStarted.AddSeconds(left - slot.TimeToUnlockInSeconds());
}

// ---- times ----

std::string Chests::FormatHours(int seconds) {
    return ScriptLocalization::Format("Script/Time_Hour_Unit", seconds / 3600);
}
std::string Chests::FormatTimeSpanWithUnits(int seconds) {
    // Built from the seconds upwards, each larger unit put in front. 10925 gives 3, 2 and 5; 3605
    // keeps its zero minutes.
    seconds = std::max(seconds, 0);
    std::string text = ScriptLocalization::Format("Script/Time_Second_Unit", seconds % 60);
    if (seconds >= 60) text = ScriptLocalization::Format("Script/Time_Minute_Unit", seconds / 60 % 60) + " " + text;
    return seconds >= 3600 ? FormatHours(seconds) + " " + text : text;
}

// ---- saving ----

namespace {
struct SaveData_VictoryChest {
    std::string m_chestPrefabName = "Empty";
    int64_t m_timeUnlockStarted = 0;  // file time, UTC
    bool m_hasStartedUnlocking = false;
    static const SaveFields<SaveData_VictoryChest> fields;
};
}  // namespace
SAVE_FIELDS(SaveData_VictoryChest, Key(0, &R::m_chestPrefabName), Key(1, &R::m_timeUnlockStarted),
            Key(2, &R::m_hasStartedUnlocking))

static const bool kept = PlayerShares::Keep<std::vector<SaveData_VictoryChest>>(
    32, "victory chests",
    [] {
        std::vector<SaveData_VictoryChest> saved;
        // Empty slots are written as well, under the name "Empty", so that each chest returns to
        // its own place.
        for (const VictoryChestVO& slot : Chests::chestsInventory)
            saved.push_back({slot.m_chestPrefabName.empty() ? "Empty" : slot.m_chestPrefabName,
                             slot.m_timeUnlockStarted.ToFileTimeUtc(), slot.m_hasStartedUnlocking});
        return saved;
    },
    [](const std::vector<SaveData_VictoryChest>& saved) {
        Chests::chestsInventory = {};
        // The smaller size bounds the loop, so a save with more or fewer entries than there are
        // slots still loads; slots without an entry stay empty.
        for (size_t i = 0; i < std::min(saved.size(), Chests::chestsInventory.size()); ++i)
            if (saved[i].m_chestPrefabName != "Empty")
                Chests::chestsInventory[i] = {saved[i].m_chestPrefabName,
                                              Date::FromFileTimeUtc(saved[i].m_timeUnlockStarted),
                                              saved[i].m_hasStartedUnlocking};
    });
