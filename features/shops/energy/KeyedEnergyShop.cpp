/*
 * Keeps the record of an activity island's shop as single values in the persistency service. The
 * constructor reads them into record, on which the base class works directly, and Changed() writes
 * them all back after a change. Both walk the same tables, so a field added there is loaded and
 * stored alike.
 */
#include "features/shops/energy/KeyedEnergyShop.h"

#include "engine/text/Date.h"
#include "engine/text/Text.h"
#include "game/core/framework/TvServices.h"
#include "game/save/storage/IPersistencyService.h"

// Marks have a key for each bit.
static const struct {
    const char* key;
    int SaveData_ShopEnergy::*mark;
    int count;
} marks[]{{"dailyEnergy{0}{1}", &SaveData_ShopEnergy::freeEnergyReceiveMark, 4},
          {"LuckPos{0}_{1}", &SaveData_ShopEnergy::luckyPosMark, EnergyShopMgr::LuckyEnergyCount},
          {"dailyVideEnergy{0}{1}", &SaveData_ShopEnergy::dailyVideoEnergyMark, 4}};
static const struct {
    const char* key;
    int64_t SaveData_ShopEnergy::*time;
} times[]{{"RefreshDailyEnergyTime{0}", &SaveData_ShopEnergy::refreshDailyEnergyTime},
          {"FirstBigEnergyBuyTime{0}", &SaveData_ShopEnergy::firstBigEnergyBuyTime}};
static constexpr const char *lucky = "RandomLuckyResult{0}", *count = "BigEnergyGiftBuyCount{0}";

// The base gets the address of record before record itself is constructed, so it may store the
// pointer but not yet read through it.
KeyedEnergyShop::KeyedEnergyShop(LandType land) : EnergyShopMgr(land, &record) {
    // The base chose 12 hours, as for lands other than home.
    refreshHours = 24;
    const IPersistencyService& saved = *TvServices::GetDB();
    for (const auto& each : marks)
        for (int i = 0; i < each.count; ++i)
            if (saved.GetInt(Key(each.key, i), 0) > 0) record.*each.mark |= 1 << i;
    // A text that is no date leaves the field as it was.
    for (const auto& each : times)
        if (auto time = Date::Parse(saved.GetString(Key(each.key), ""))) record.*each.time = time->ToFileTime();
    record.randomLuckyResult = saved.GetString(Key(lucky), "");
    record.bigEnergyGiftBuyCount = saved.GetInt(Key(count), 0);
}

std::string KeyedEnergyShop::Key(const char* key, int number) const {
    // Bit 2 of the free energy is kept under "dailyEnergy_Activity2"; keys without {1} ignore the
    // number.
    return Text::Format(key, land == LandType::LastActivityLand ? "_LastActivity" : "_Activity", number);
}

void KeyedEnergyShop::Changed() {
    IPersistencyService& saved = *TvServices::GetDB();
    for (const auto& each : marks)
        for (int i = 0; i < each.count; ++i) saved.SetInt(Key(each.key, i), record.*each.mark >> i & 1, false);
    for (const auto& each : times)
        saved.SetString(Key(each.key), Date::FromFileTime(record.*each.time).ToText(), false);
    saved.SetString(Key(lucky), record.randomLuckyResult, false);
    saved.SetInt(Key(count), record.bigEnergyGiftBuyCount, false);
    saved.PersistData();
}
