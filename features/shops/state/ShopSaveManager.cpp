/*
 * Holds what the player has bought in the shops and gives the coin shop new goods every six hours.
 * Everything lives in one record, state: the functions for purchases search and extend its lists
 * of ids, while CheckRefresh compares its last refresh with the clock and lets RefreshShopDatas
 * empty and refill the offers. Build and Restore carry the record to and from the player's save,
 * with the lottery taking part in both. The refresh is run on loading and then each second.
 */
#include "features/shops/state/ShopSaveManager.h"

#include <algorithm>

#include "features/rewards/lottery/LotteryUtil.h"
#include "features/shops/coin/ShopOffers.h"
#include "game/core/DebugTool.h"
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"
#include "game/core/time/SyncTime.h"
#include "game/lands/Lands.h"
#include "game/save/records/Shares.h"

// Measured in the units of a file time, so that it can be added to and compared with
// lastRefreshTime directly.
static constexpr int64_t refreshStep = ShopSaveManager::NormalShopRefreshHour * TimeSpan::hour;

static SaveData_Shop Build() {
    // The lottery has its turn on the live state before the copy is made; what it writes there
    // would otherwise miss this save.
    LotteryUtil::OnSave(ShopSaveManager::state);
    SaveData_Shop saved = ShopSaveManager::state;
    // Only the copy loses the pass, and only when no days are left and all were collected. Of a
    // pass of 30 days with none left, 30 collected drops it, while 28 collected keeps it.
    const auto& pass = saved.m_dailyPass;
    // Days that were missed may come back, should it be the clock that was wrong.
    if (pass && pass->DaysLeftToCollect < 1 && pass->DaysCollected >= pass->TotalDaysStartedWith)
        saved.m_dailyPass.reset();
    return saved;
}

// Lands that are bought stay bought, whatever is read again.
static void Restore(const SaveData_Shop& saved) {
    SaveData_Shop& state = ShopSaveManager::state;
    // These have to be read before the assignment below, which replaces the whole record. A land
    // that is true on either side ends up true.
    bool lands[]{state.DidPurchasePremiumLand, state.DidPurchasePremiumLand2, state.DidPurchasePremiumLand3};
    state = saved;
    state.DidPurchasePremiumLand |= lands[0];
    state.DidPurchasePremiumLand2 |= lands[1];
    state.DidPurchasePremiumLand3 |= lands[2];
    // Comes last, since it needs the record that was just read.
    LotteryUtil::OnLoad(state);
}

static const bool joined[]{PlayerShares::Keep<SaveData_Shop>(55, "shops", Build, Restore),
                           LoadSequence::Join("gifts", ShopSaveManager::CheckRefresh),
                           Moments::EachSecond.Join(SecondTurn::ShopOffers, "new goods", ShopSaveManager::CheckRefresh),
                           Moments::HomeMapChosen.Join("premium land", [](std::vector<std::string>& additions) {
                               if (ShopSaveManager::state.DidPurchasePremiumLand)
                                   additions.emplace_back("Level_Home_Add PL3");
                           })};

// ---- what was bought ----

static bool Has(const std::vector<std::string>& list, std::string_view id) {
    return std::find(list.begin(), list.end(), id) != list.end();
}
// The lists are used as sets: an id is in them once at most, in order of its first purchase,
// however often a purchase is reported.
static void AddOnce(std::vector<std::string>& list, const std::string& id) {
    if (!Has(list, id)) list.push_back(id);
}
template <class Record>
static Record* Find(std::vector<Record>& list, std::string Record::*key, std::string_view id) {
    // The result points into the vector, so it holds only until the list is changed.
    auto found = std::find_if(list.begin(), list.end(), [&](const Record& each) { return each.*key == id; });
    return found == list.end() ? nullptr : &*found;
}

bool ShopSaveManager::DidPlayerActivateUnlock(std::string_view saveId) {
    return Has(state.UnlocksActivatedByPlayer, saveId);
}
void ShopSaveManager::NewUnlockActivated(const std::string& saveId) {
    // A repeated unlock is reported but does no harm, as AddOnce then adds nothing.
    if (DidPlayerActivateUnlock(saveId))
        DebugTool::LogError(
            "ShopSaveManager already contains {} in its PlayerAcivatedUnlocks list, but you're trying "
            "to add it again.",
            saveId);
    AddOnce(state.UnlocksActivatedByPlayer, saveId);
}

bool ShopSaveManager::HardCoinEverPurchased(std::string_view pack) { return Has(state.HardCoinIDsPurchased, pack); }
void ShopSaveManager::HardCoinPurchaseMade(const std::string& pack) { AddOnce(state.HardCoinIDsPurchased, pack); }

bool ShopSaveManager::DidPurchaseEventTimedOffer(std::string_view id) {
    return Has(state.EventTimedOffersPurchased, id);
}
void ShopSaveManager::EventTimedOfferPurchased(const std::string& id) { AddOnce(state.EventTimedOffersPurchased, id); }

bool ShopSaveManager::HasPurchasedTimedBundleChest(std::string_view id) {
    return Has(state.PurchasedTimedBundleChests, id);
}
void ShopSaveManager::PurchasedTimedBundleChest(const std::string& id) {
    AddOnce(state.PurchasedTimedBundleChests, id);
}

bool ShopSaveManager::HasPurchasedProgressionDupe(std::string_view id) {
    return Has(state.PurchasedProgressionDupes, id);
}
void ShopSaveManager::PurchasedProgressionDupe(const std::string& id) { AddOnce(state.PurchasedProgressionDupes, id); }
void ShopSaveManager::RemovePurchasedProgressionDupe(const std::string& id) {
    // Once it is erased, HasPurchasedProgressionDupe says no again. An id that isn't there changes
    // nothing.
    std::erase(state.PurchasedProgressionDupes, id);
}

SaveData_TimedShopEntry* ShopSaveManager::TimedShopEntry(std::string_view timedShopId) {
    return Find(state.SmartTimedShopEntries, &SaveData_TimedShopEntry::m_timedShopId, timedShopId);
}
void ShopSaveManager::PurchaseSmartTimedShopItem(std::string_view timedShopId) {
    // An unknown id is ignored. The sale limit isn't looked at here; this only counts.
    if (SaveData_TimedShopEntry* entry = TimedShopEntry(timedShopId)) ++entry->m_timesPurchased;
}
SaveData_ShopLimitedItem* ShopSaveManager::GetIngredientSaveDataDefinition(std::string_view shopId) {
    // The next refresh clears this list, so the pointer must be looked up again rather than kept
    // from one second to another.
    return Find(state.ingreditentShopLimitedItems, &SaveData_ShopLimitedItem::m_prefabId, shopId);
}

// ---- new goods ----

double ShopSaveManager::GetNextRefreshTime() { return TvDate::SecondsTo(state.lastRefreshTime + refreshStep); }

void ShopSaveManager::CheckRefresh() {
    const int64_t now = TvDate::Now().ToFileTime();
    int64_t& last = state.lastRefreshTime;
    if (!last) {
        // The very first time counts as due, so the shops are filled at once and the six hours
        // start now.
        last = now;
    } else if (now < last) {
        last = now;  // the clock was set back: nobody waits longer than the six hours
        return;
    } else {
        if (now - last < refreshStep) return;
        // Only whole steps are added, which keeps the hours of the day fixed. With the last
        // refresh at 8:00 and now 21:30, two steps have passed: the time becomes 20:00, and the
        // next goods come at 2:00, not at 3:30. Several missed steps still bring one refresh.
        last += (now - last) / refreshStep * refreshStep;
    }
    RefreshShopDatas(LandType::None);
}

void ShopSaveManager::RefreshShopDatas(LandType land) {
    // These four values stand for no single list of offers, so they renew everything.
    const bool all = land == LandType::None || land == LandType::CurrentActivityLand ||
                     land == LandType::LastActivityLand || land == LandType::HaskLand;
    if (all || land == LandType::MainLand) {
        state.ingreditentShopLimitedItems.clear();
        ShopIngreditentsUtils::CheckIngreditentShopDatas();
        state.houseShopLimitedItems.clear();
        ShopHouseUtils::CheckHouseShopDatas();
    }
    // Lands that share a list may clear it more than once, which is harmless as long as the
    // refilling comes after the whole loop.
    for (const Land& each : Lands)
        if (all || each.type == land)
            if (SaveData_Shop::Offers* offers = state.SpecialItemsOf(each.type)) offers->clear();
    ShopSpecialUtils::CheckSpecialShopDatas(land);
}
