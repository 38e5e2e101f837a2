/*
 * Loads which levels have drifting loot, keeps the count of seeds for the current period, and
 * tells whether one with a film may come. Init reads the base table, then those of ABGameManager,
 * into WindLoot::ofLevels, and brings the period up to date. The begin of the period, the count
 * and the time of the last film are static and are saved with the player's shares.
 */
#include "features/gifts/FloatingSeedManager.h"

#include "features/gifts/WindLoot.h"
#include "game/assets/ABGameManager.h"
#include "game/board/LevelData.h"
#include "game/core/LoadSequence.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/save/records/Shares.h"
#include "game/sdk/VideoUtil.h"

static const bool loads = LoadSequence::Join("floating seeds", FloatingSeedManager::Init);

void FloatingSeedManager::Init() {
    LoadConfigData("_Data_FloatingSeeds");
    ABGameManager::EachTable("_Data_FloatingSeeds", LoadConfigData);
    CheckRefresh();
}

void FloatingSeedManager::LoadConfigData(const std::string& table) {
    ReadTables({table}, "Level ID", [](const ExcelRow& row) {
        const std::string& level = row["Level ID"].String();
        // Rows for unknown levels are skipped; a later table replaces the whole entry of a level.
        if (LevelDataManager::LevelData.ContainsKey(level)) WindLoot::ofLevels.insert_or_assign(level, WindLoot(row));
    });
}

static double HoursSince(Date past) { return (SyncTime::UtcNow() - past).TotalHours(); }

void FloatingSeedManager::CheckRefresh() {
    // Also after the clock was set back.
    if (lastRefreshTime <= SyncTime::Greenwich0() || lastRefreshTime > SyncTime::UtcNow())
        lastRefreshTime = SyncTime::UtcNow();
    else if (FloatingWeightRefreshHour > 0) {
        // Only whole periods are added, so the rhythm is kept: with 6 hours and 20 gone by, the
        // begin moves on by 18 and 2 hours already count towards the next period.
        int periods = int(HoursSince(lastRefreshTime) / FloatingWeightRefreshHour);
        if (periods < 1) return;
        lastRefreshTime = lastRefreshTime.AddHours(periods * FloatingWeightRefreshHour);
    }
    curFloatingSeedsCount = 0;
}

bool FloatingSeedManager::CheckFloatingAD() {
    // The absolute value keeps a clock that was set back from blocking films for long: a last time
    // more than an hour ahead passes too.
    return VideoUtil::isVideoReady() && std::abs(HoursSince(lastFloatingADTime)) >= FloatingADRefreshHour;
}

// ---- what is saved ----

namespace {
struct SaveData_FloatingSeeds {
    int64_t lastRefreshTime = 0, lastFloatingADTime = 0;  // file times, UTC
    int curFloatingSeedsCount = 0;
    static const SaveFields<SaveData_FloatingSeeds> fields;
};
}  // namespace
SAVE_FIELDS(SaveData_FloatingSeeds, Key(0, &R::lastRefreshTime), Key(1, &R::curFloatingSeedsCount),
            Key(2, &R::lastFloatingADTime))

static const bool kept = PlayerShares::Keep<SaveData_FloatingSeeds>(
    71, "floating seeds",
    [] {
        using M = FloatingSeedManager;
        // Filled by position, so the order must follow the struct's fields and not the key
        // numbers.
        return SaveData_FloatingSeeds{M::lastRefreshTime.ToFileTimeUtc(), M::lastFloatingADTime.ToFileTimeUtc(),
                                      M::curFloatingSeedsCount};
    },
    [](const SaveData_FloatingSeeds& saved) {
        using M = FloatingSeedManager;
        M::lastRefreshTime = Date::FromFileTimeUtc(saved.lastRefreshTime);
        M::lastFloatingADTime = Date::FromFileTimeUtc(saved.lastFloatingADTime);
        M::curFloatingSeedsCount = saved.curFloatingSeedsCount;
    });
