/*
 * Records that a bundle was bought and hands over what it holds. Give marks the purchase and stops
 * the countdown first, then credits the currencies, and puts the objects into an empty chest on
 * the home island or, failing that, into loot orbs. Gem purchases reach Give from the dialog,
 * purchases for money through the packs joined to PaidGoods at the end.
 */
#include "features/shops/bundles/BundleStore.h"

#include "features/shops/purchases/PaidGoods.h"
#include "features/shops/state/ShopSaveManager.h"
#include "game/board/Level.h"
#include "game/core/ConstUtils.h"
#include "game/core/Game.h"
#include "game/core/KessaryAppConfig.h"
#include "game/economy/Currencies.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootOrbManager.h"

static bool IsStarterPack(const BundleData& bundle) { return bundle.ID == "starter_pack_bundle"; }

bool BundleStore::IsBought(const BundleData& bundle) {
    // The starter pack has a flag of its own in the save, while other bundles are kept by their
    // id. Give has to write to the same place that is read here.
    return IsStarterPack(bundle) ? ShopSaveManager::state.DidPurchaseStarterPack
                                 : ShopSaveManager::HasPurchasedTimedBundleChest(bundle.ID);
}

int BundleStore::GetPremiumCost(const BundleData& bundle) {
    // The setting shifts the price in steps of 100 gems: at 1 a bundle for 250 costs 250, at 2 it
    // costs 350. The dialog takes both the price it shows and the price it charges from here.
    return bundle.Config.GemCost + 100 * KessaryAppConfig::PREMIUM_TIMED_BUNDLE_CHESTS_STATE - 100;
}

bool BundleStore::CanGive(const BundleData& bundle) {
    // Currencies are checked too, so the name in a gem entry must also be that of an existing
    // object. A bundle without items passes.
    return std::all_of(bundle.BundleItems.begin(), bundle.BundleItems.end(),
                       [](const BundleItem& each) { return MatchObjectDefinition::Find(each.BundleItemID); });
}

// ---- giving ----

static CurrencyID CurrencyOf(BundleItemType type) {
    // Give sorts out objects and monsters beforehand, so what remains for the last case is COIN.
    if (type == BundleItemType::GEM) return CurrencyID::Premium;
    return type == BundleItemType::STONE ? CurrencyID::Stone : CurrencyID::Emblems;
}

// Its chest on the home island, still empty; none while the player is elsewhere.
static DrawnObject* ChestOf(const BundleData& bundle) {
    // A chest that already has custom loot is passed over, so a second purchase can't overwrite
    // what the first one put in.
    if (!Game::InHomeCampArea()) return nullptr;
    for (DrawnObject* each : DrawnObject::GetAllDrawnObjects())
        if (each->Definition->PrefabName == bundle.Config.InGameItemID && !each->IsDoomed() && !each->HasCustomLoot())
            return each;
    return nullptr;
}

void BundleStore::Give(const BundleData& bundle) {
    if (IsStarterPack(bundle))
        ShopSaveManager::state.DidPurchaseStarterPack = true;
    else
        ShopSaveManager::PurchasedTimedBundleChest(bundle.ID);
    IBundleService& bundles = *IBundleService::Instance();
    bundles.StopBundleTimer(bundle.ID);

    std::vector<std::string> things;
    // Currencies are credited whichever way the objects go, because a chest is filled without
    // them.
    for (const BundleItem& each : bundle.BundleItems)
        if (each.Type == BundleItemType::IN_GAME_ITEM || each.Type == BundleItemType::MONSTER)
            things.push_back(each.BundleItemID);
        else
            Currencies::Credit(CurrencyOf(each.Type), each.Amount);
    // The filled chest now opens at a tap instead of showing the offer, so its lock and its
    // countdown bar have to go.
    if (DrawnObject* chest = ChestOf(bundle)) {
        bundles.CreateLootContentsFromBundle(bundle, *chest);
        chest->TryRemoveLock();
        chest->DetachProgressBar();
        chest->ForceAddTapArrow(false);
        return;
    }
    // The orbs are meant for the home level even if the player is elsewhere; the panel is shown
    // only to a player who is there.
    for (const std::string& each : things) LootOrbManager::AddLootorb(ConstUtils::Level_Home, each);
    if (Game::InHomeCampArea()) LootOrbManager::CreatFlyPanel(ConstUtils::Level_Home, things);
}

// The store sells the starter pack under a shorter name than its bundle has; other packs share the
// name of their bundle.
static const BundleData* BundleOf(const std::string& pack) {
    return IBundleService::Instance()->GetBundle(pack == "starter_pack" ? "starter_pack_bundle" : pack);
}
static bool Sells(const char* pack) {
    // The second function tells whether a pack names a known bundle whose things exist. The first
    // relies on that and uses the bundle without asking again.
    return PaidGoods::Join(
        pack, [](const Order& order) { BundleStore::Give(*BundleOf(order.pack)); },
        [](const std::string& pack) { return BundleOf(pack) && BundleStore::CanGive(*BundleOf(pack)); });
}
static const bool joined[]{Sells("starter_pack"), Sells("timedbundlechest_*"), Sells("baby_dragons_2")};
