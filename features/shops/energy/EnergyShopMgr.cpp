/*
 * Works out what free energy, cards, packs and film rewards are due by comparing saved times and
 * bit marks with the present time. Questions go through Kept() or Today() to the record of the
 * land, and a change to that record ends in Changed(), which a derived shop can override to store
 * it. Of() makes shops on demand and holds them in one map. RefreshDailyEnergyTime() wipes the
 * day's marks and cards together, while the pack period and the six hours between films run on
 * times of their own.
 */
#include "features/shops/energy/EnergyShopMgr.h"

#include "features/guides/GuideManager.h"
#include "features/shops/energy/LuckyData.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/core/time/SyncTime.h"
#include "game/devtools/CheatManager.h"
#include "game/lands/Lands.h"
#include "game/sdk/VideoUtil.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/hud/HudButton.h"

static const bool beginsDay = Moments::NewDay.Join(DayTurn::EnergyShops, "energy shop", [] {
    LandType land = Hud::Instance()->curLandType;
    if (!Land::Of(land).renewsEnergy) return;
    EnergyShopMgr& shop = EnergyShopMgr::Of(land);
    shop.RefreshDailyEnergyTime();
    shop.CheckRefreshFirstBigEnergyBuyTime();
});

const EnergyShopMgr::Hours EnergyShopMgr::freeEnergy{{8, 12, 17, 21}, 2, &SaveData_ShopEnergy::freeEnergyReceiveMark};
const EnergyShopMgr::Hours EnergyShopMgr::films{{8, 11, 14, 17}, 1, &SaveData_ShopEnergy::dailyVideoEnergyMark};

// ---- what is kept ----

std::map<LandType, EnergyShopMgr> EnergyShopMgr::shops;

EnergyShopMgr& EnergyShopMgr::Of(LandType land) {
    if (LandType shared = Land::Of(land).energyShop; shared != LandType::None) land = shared;
    auto [shop, isNew] = shops.try_emplace(land, land);
    // A new shop may still hold the marks of an earlier day, so they are checked before the caller
    // sees them.
    if (isNew) shop->second.RefreshDailyEnergyTime();
    return shop->second;
}

// A land without a record gets a blank one at each call, so what is written there is gone by the
// next.
SaveData_ShopEnergy& EnergyShopMgr::Kept() { return kept ? *kept : nothing = {}; }
SaveData_ShopEnergy& EnergyShopMgr::Today() {
    if (land == LandType::MainLand) RefreshDailyEnergyTime();
    return Kept();
}

// Since a time that lies ahead, because the clock was set back, endlessly much has passed: nobody waits for it.
static bool HasPassed(int64_t since, int hours) {
    int64_t passed = TvDate::Now().ToFileTime() - since;
    return passed < 0 || passed > hours * TimeSpan::hour;
}

void EnergyShopMgr::RefreshDailyEnergyTime() {
    SaveData_ShopEnergy& saved = Kept();
    if (!HasPassed(saved.refreshDailyEnergyTime, refreshHours)) return;
    // Midnight is stored, not the present moment: with 24 hours, a refresh at 15:00 is followed by
    // one soon after the next midnight, not at 15:00.
    saved.refreshDailyEnergyTime = TvDate::Now().Midnight().ToFileTime();
    saved.freeEnergyReceiveMark = saved.luckyPosMark = saved.dailyVideoEnergyMark = 0;
    saved.randomLuckyResult.clear();
    Changed();
}

// ---- fixed hours ----

std::optional<EnergyShopMgr::Slot> EnergyShopMgr::At(const Hours& hours, int index) {
    if (Today().*hours.taken >> index & 1) return {};
    Date now = TvDate::Now(), begin = now.Midnight().AddHours(hours.begin[size_t(index)]);
    // The hours are those of the player's own clock.
    if (land == LandType::MainLand && CheatManager::Instance()->UseEastTime)
        begin = TimeManager::ToEastEightTime(begin.WithZone(Zone::Unspecified));
    Date end = begin.AddHours(hours.duration);
    if (now > end) return {};
    bool isOpen = now >= begin;
    // At 10:30 the slot from 12 to 14 is still closed, with 5400 seconds until it begins; at 13:30
    // it is open, with 1800 left.
    return Slot{index, isOpen, ((isOpen ? end : begin) - now).TotalSeconds()};
}

void EnergyShopMgr::Mark(const Hours& hours, int index) {
    Today().*hours.taken |= 1 << index;
    Changed();
}

std::optional<EnergyShopMgr::Slot> EnergyShopMgr::NextFreeEnergy() {
    // The hours ascend and do not overlap, so the first slot neither taken nor over is also the
    // nearest.
    for (int i = 0; i < int(freeEnergy.begin.size()); ++i)
        if (auto slot = CanReveive(i)) return slot;
    return {};
}

// ---- cards ----

std::vector<int> EnergyShopMgr::GetLuckyRandomResult() {
    std::string& text = Today().randomLuckyResult;
    // The draw is stored at once, so asking again on the same day shows the same cards. An empty
    // draw leaves the text empty and is tried again next time.
    if (text.empty()) {
        text = fmt::format("{}", fmt::join(LuckyData::Draw(LuckyEnergyCount), ","));
        Changed();
    }
    return ExtensionUtils::ParseToList(text, ',');
}

void EnergyShopMgr::SetLuckyPosSelecte(int position) {
    Today().luckyPosMark |= 1 << position;
    Changed();
}

// ---- big packs ----

int EnergyShopMgr::BigEnergyGiftBuyCount() {
    CheckRefreshFirstBigEnergyBuyTime();
    return Kept().bigEnergyGiftBuyCount;
}

void EnergyShopMgr::AddBigEnergyGiftBuyCount() {
    SaveData_ShopEnergy& saved = Kept();
    // The first pack alone sets the time, and what it stores is the end of the period; later packs
    // do not prolong it.
    if (++saved.bigEnergyGiftBuyCount == 1)
        saved.firstBigEnergyBuyTime = TvDate::Now().AddHours(refreshHours).ToFileTime();
    Changed();
}

double EnergyShopMgr::GetNextFirstEnergyDuration() { return TvDate::SecondsTo(Kept().firstBigEnergyBuyTime); }

void EnergyShopMgr::CheckRefreshFirstBigEnergyBuyTime() {
    SaveData_ShopEnergy& saved = Kept();
    double left = GetNextFirstEnergyDuration();
    // More time left than a whole period holds means that the clock was set back; the count then
    // starts anew, just as when the time is over.
    if (saved.bigEnergyGiftBuyCount < 1 || (left >= 0 && left <= refreshHours * 3600)) return;
    saved.firstBigEnergyBuyTime = 0;
    saved.bigEnergyGiftBuyCount = 0;
    Changed();
}

// ---- films ----

static constexpr int freeVideoDuration = 6;

double EnergyShopMgr::GetNextVideoDuration() {
    return TvDate::SecondsTo(Kept().lastFreeVideoTime + freeVideoDuration * TimeSpan::hour);
}

bool EnergyShopMgr::HaveVideoReward() {
    if (land != LandType::MainLand && !VideoUtil::isVideoReady()) return false;
    return HasPassed(Kept().lastFreeVideoTime, freeVideoDuration);
}

void EnergyShopMgr::OnVideoReceive() {
    Kept().lastFreeVideoTime = TvDate::Now().ToFileTime();
    Changed();
}

// ---- red marks ----

static const bool marks = HudButton::Marks("ModalEnergyShop", EnergyShopRedUtils::HaveRed);

bool EnergyShopRedUtils::HaveRed() {
    return GuideManager::IsAlreadyGuide(21) && Game::InHomeCampArea() && HaveMainlandFreeEnergy();
}

bool EnergyShopRedUtils::HaveMainlandFreeEnergy() {
    auto slot = EnergyShopMgr::Of(LandType::MainLand).NextFreeEnergy();
    // A slot still to come gives no red mark.
    return slot && slot->inTiming;
}
