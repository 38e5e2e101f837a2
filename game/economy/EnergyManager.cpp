/*
 * Changes the energy of islands and works out what came back with time. The island being played is
 * changed in its Level; another one is loaded from its save, brought up to the present by Recover,
 * changed and saved again. A level has two stores, its own energy and the extra energy, and
 * amounts spill from one into the other. Apart from that, the day's count of reward energy is kept
 * here and starts again when the day changes.
 */
#include "game/economy/EnergyManager.h"

#include <cmath>

#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/Moments.h"
#include "game/core/Questions.h"
#include "game/core/time/SyncTime.h"
#include "game/lands/TravelManager.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/records/PlayerRecord.h"
#include "game/save/storage/TvSaveLoad.h"

void EnergyManager::ChangeCurLevelEnergy(int energyNum) {
    Level* level = Game::CurrentLevel();
    // ChangeEnergy comes back here when the island is the current one; with no level it goes to
    // the save, so the two cannot call each other without end.
    if (!level) return ChangeEnergy(Globals::k_homeLevelID, energyNum);
    // Asked before the change, because the state from before decides which store is used and what
    // CheckShowEnergy is told.
    bool wasRecovering = level->IsRecoverTime();
    if (!wasRecovering && level->IsExtraEnergyOpen()) return ChangeLevelExtraEnergy(energyNum);
    level->m_CurLevelEnergy = std::max(level->m_CurLevelEnergy + energyNum, 0);
    level->CheckShowEnergy(!wasRecovering);
    if (!level->IsRecoverTime()) level->SetExtraActive();
}

// What the extra energy can't cover is taken from the other, and what it can't hold goes there.
void EnergyManager::ChangeLevelExtraEnergy(int energyNum) {
    // Needs a current level. With 8 of 10 extra, a gain of 5 fills the extra to 10 and puts 3 into
    // the other store. With 3 extra, a loss of 5 empties it and takes 2 from the other.
    Level& level = *Game::CurrentLevel();
    bool isGain = energyNum >= 0;
    int extra = level.curExtraEnergy + energyNum;
    if (isGain ? extra < level.maxExtraEnergy : extra >= 1) {
        level.curExtraEnergy = extra;
        return;
    }
    level.curExtraEnergy = isGain ? level.maxExtraEnergy : 0;
    level.m_CurLevelEnergy = std::max(level.m_CurLevelEnergy + extra - level.curExtraEnergy, 0);
    level.CheckShowEnergy(isGain || level.IsRecoverTime());
    if (isGain) level.SetExtraActive();
}

// Extra energy goes first: a cost of 5 with 3 extra takes 3 there and 2 from the level. Nothing
// stops at zero here, so CanUseEnergy must have agreed before, and the count must not be negative
// because clamp needs ordered limits.
void EnergyManager::UseEnergy(int energyCount) {
    Level& level = *Game::CurrentLevel();
    int fromExtra = std::clamp(level.curExtraEnergy, 0, energyCount);
    level.curExtraEnergy -= fromExtra;
    level.m_CurLevelEnergy -= energyCount - fromExtra;
}

bool EnergyManager::CanUseEnergy(int useCount) const {
    const Level* level = Game::CurrentLevel();
    return level && level->m_CurLevelEnergy + level->curExtraEnergy >= useCount;
}

// Islands that follow each other share a place in the save. Old saves tell no name.
namespace {
// Reads just the name from a level's save, which is enough to tell whose save it is.
struct SavedName : SaveFile<SavedName> {
    std::string level;
    static const SaveFields<SavedName> fields;
};
}  // namespace
SAVE_FIELDS(SavedName, Key(22, &R::level))
static bool IsItsOwn(const std::string& saveKey, const std::string& levelName) {
    const auto saved = TvSaveLoad::LoadLevelData<SavedName>(saveKey);
    return saved && (saved->level.empty() || saved->level == levelName);
}

// Tells beforehand whether energy can reach an island, since ChangeEnergy does nothing when the
// save does not load. The save is read last, after the cheaper tests.
bool EnergyManager::TakesEnergy(const std::string& levelName) {
    const Level* here = Game::CurrentLevel();
    if (here && here->ID == levelName) return true;
    if (Land::Of(TravelManager::LandOf(levelName)).isPast) return false;  // it closes within minutes
    const LevelData* row = levelName.empty() ? nullptr : LevelDataManager::Item(levelName);
    return row && TvSaveLoad::HasGameData(row->SaveKey) && !TvSaveLoad::IsDamaged(row->SaveKey) &&
           IsItsOwn(row->SaveKey, levelName);
}

void EnergyManager::ChangeEnergy(const std::string& levelName, int energyNum) {
    // The save of the island being played is written anew from it.
    const Level* current = Game::CurrentLevel();
    if (current && current->ID == levelName) return ChangeCurLevelEnergy(energyNum);
    std::shared_ptr<SaveData_Level> saved = Level::LoadSaveFileWithID(levelName);
    if (!saved) return;
    const LevelData& island = *LevelDataManager::Item(levelName);
    // What time has brought is added before the change. With 8 held, 2 due, a limit of 10 and a
    // gift of 5 this gives 15; the other way round 13 would already be over the limit and the 2
    // would be lost.
    const Store now = Recover(island, saved->m_CurLevel, *saved);
    saved->m_LevelEnergy = now.energy + energyNum;
    saved->m_LeftRecoverTime = now.wait;
    // The time away has now been paid, so counting starts again from the present; the old time
    // would pay it twice.
    saved->m_EnergyRecoverTimer = TimeStamp::Current().GetSaveDataObject();
    TvSaveLoad::SaveLevelData(*saved, island.SaveKey);
}

// ---- what comes back with time ----

int EnergyManager::RecoverTime(const LevelData& island, int secondsAgo) {
    return island.EnergyRecoverTime - Questions::QuickerEnergy(island, secondsAgo);
}
// Each island level after the first adds one point: a start of 20 at level 3 gives 22, plus any
// bonus that held that many seconds ago.
int EnergyManager::Most(const LevelData& island, int islandLevel, int secondsAgo) {
    return island.StartEnergy + islandLevel - 1 + Questions::MoreEnergy(island, secondsAgo);
}

// A wait of zero or less means a point fell due that many seconds ago, and limit and pace are
// asked for that moment. With 120 seconds a point, a wait of -270 and 5 energy well below the
// limit, the loop gives 6 at -150, 7 at -30 and 8 at 90, where it stops.
EnergyManager::Store EnergyManager::Recover(const LevelData& island, int islandLevel, Store store) {
    while (store.wait <= 0 && store.energy < Most(island, islandLevel, -store.wait)) {
        const int each = RecoverTime(island, -store.wait);
        // Without a positive length the wait would not move towards the present.
        if (each < 1) break;
        ++store.energy;
        store.wait += each;
    }
    // What is full begins to wait when a point is missing. No wait is longer than its full length, even when the clock
    // was set back.
    const int each = RecoverTime(island);
    store.wait = store.wait <= 0 ? each : std::min(store.wait, each);
    return store;
}

EnergyManager::Store EnergyManager::Recover(const LevelData& island, int islandLevel, const SaveData_Level& saved) {
    // Subislands and saves without a time get nothing for the time away and begin a full wait.
    if (island.m_SubislandType != SubislandType::NONE || !saved.m_EnergyRecoverTimer)
        return {saved.m_LevelEnergy, RecoverTime(island)};
    // The time away comes off the wait that was left: 30 seconds left and 300 away make -270.
    const int away = TimeStamp::GetElapsedSecondsSince(TimeStamp(*saved.m_EnergyRecoverTimer));
    return Recover(island, islandLevel, {saved.m_LevelEnergy, saved.m_LeftRecoverTime - away});
}

// Days since 2023 began; a new one starts at noon.
static int DayIndex() { return int(std::nearbyint((TvDate::Now() - Date(2023, 1, 1)).TotalDays())); }

void EnergyManager::OnResetData() {
    m_CurMainRewardEnergyCount = 0;
    m_CurRefreshDay = DayIndex();
}

static const bool kept = PlayerShares::Join(
    "energy", [](SaveData_PlayerData& data) { EnergyManager::Instance()->OnSave(data); },
    [](const SaveData_PlayerData& data) { EnergyManager::Instance()->OnLoad(data); });

void EnergyManager::OnSave(SaveData_PlayerData& playerData) const {
    playerData.m_MainRewardEneryCount = m_CurMainRewardEnergyCount;
    playerData.m_MainRewardEnergyRefreshDay = m_CurRefreshDay;
}

// The reset sets today's number first, so that the saved day can be compared with it. A count
// saved on day 700 is dropped on day 701; one from the same day, or a later one after the clock
// was set back, is kept.
void EnergyManager::OnLoad(const SaveData_PlayerData& playerData) {
    OnResetData();
    if (playerData.m_MainRewardEnergyRefreshDay >= m_CurRefreshDay)
        m_CurMainRewardEnergyCount = playerData.m_MainRewardEneryCount;
}

// Covers a day that turns while the game runs; OnLoad covers those that passed in between.
static const bool beginsDay =
    Moments::NewDay.Join(DayTurn::Energy, "the day's energy", [] { EnergyManager::Instance()->OnResetData(); });
