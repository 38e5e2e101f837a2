/*
 * Knows which bundles are bought, what they cost in gems and how a paid one reaches the player.
 * Give records the purchase and then either frees the chest that waits on the home island or sends
 * a new one there. The packs join PaidGoods at start-up, with one function that gives and one that
 * tells whether giving is possible.
 */
#include "game/shops/bundles/BundleStore.h"

#include "game/behaviours/loot/LootOrbManager.h"
#include "game/board/Level.h"
#include "game/core/ConstUtils.h"
#include "game/core/Game.h"
#include "game/core/KessaryAppConfig.h"
#include "game/core/framework/TvServices.h"
#include "game/objects/core/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/save/records/LevelRecords.h"
#include "game/shops/purchases/PaidGoods.h"
#include "game/shops/state/ShopSaveManager.h"

static bool IsStarterPack(const BundleData& bundle) { return bundle.ID == "starter_pack_bundle"; }

// The starter pack has a flag of its own in the saved state; other bundles are recorded by their
// ID.
bool BundleStore::IsBought(const BundleData& bundle) {
    return IsStarterPack(bundle) ? ShopSaveManager::state.DidPurchaseStarterPack
                                 : ShopSaveManager::HasPurchasedTimedBundleChest(bundle.ID);
}

int BundleStore::GetPremiumCost(const BundleData& bundle) {
    // A state of 1 leaves the configured price as it is, and each step above adds 100: a GemCost
    // of 500 becomes 600 at state 2.
    return bundle.Config.GemCost + 100 * KessaryAppConfig::PREMIUM_TIMED_BUNDLE_CHESTS_STATE - 100;
}

// The chest and each item in it need a known definition. A bundle without items passes if its
// chest is known.
bool BundleStore::CanGive(const BundleData& bundle) {
    return MatchObjectDefinition::Find(bundle.Config.InGameItemID) &&
           std::all_of(bundle.BundleItems.begin(), bundle.BundleItems.end(),
                       [](const BundleItem& each) { return MatchObjectDefinition::Find(each.BundleItemID); });
}

// ---- giving ----

static bool IsHome() { return Game::CurrentLevel() && Game::CurrentLevel()->ID == ConstUtils::Level_Home; }

// On the board of the home island, or in its save while the player is elsewhere.
static bool IsChestThere(const std::string& kind) {
    if (IsHome()) {
        const auto all = DrawnObject::GetAllDrawnObjects();
        return std::any_of(all.begin(), all.end(), [&](DrawnObject* each) {
            // Doomed chests are about to go, so they don't count as waiting.
            return each->Definition->PrefabName == kind && !each->IsDoomed();
        });
    }
    auto home = Level::LoadSaveFileWithID(ConstUtils::Level_Home);
    return home && std::any_of(home->m_drawnObjectsData.begin(), home->m_drawnObjectsData.end(),
                               [&](const auto& each) { return each->m_prefabName == kind; });
}

void BundleStore::Give(const BundleData& bundle) {
    const std::string& chest = bundle.Config.InGameItemID;
    // Has to be settled before the purchase is recorded below, or IsBought would always be true. A
    // bundle bought again therefore brings a new chest, even if the first still stands.
    bool opensThatOne = !IsBought(bundle) && IsChestThere(chest);
    if (IsStarterPack(bundle))
        ShopSaveManager::state.DidPurchaseStarterPack = true;
    else
        ShopSaveManager::PurchasedTimedBundleChest(bundle.ID);
    TvServices::GetBundleService()->StopBundleTimer(bundle.ID);

    if (!opensThatOne) {
        LootOrbManager::AddLootorb(ConstUtils::Level_Home, chest);
        if (IsHome()) LootOrbManager::CreatFlyPanel(ConstUtils::Level_Home, {chest});
        return;
    }
    // Elsewhere the record is enough: a tap on the chest at home asks IsBought and opens it.
    if (!IsHome()) return;
    for (DrawnObject* each : DrawnObject::GetAllDrawnObjects())
        if (each->Definition->PrefabName == chest) {
            // The lock and the bar with the remaining time belong to the offer, which is over now.
            each->TryRemoveLock();
            each->DetachProgressBar();
        }
}

static const BundleData* BundleOf(const std::string& pack) {
    // Only the starter pack is sold under another name than its bundle's ID. Null if there is no
    // such bundle.
    return TvServices::GetBundleService()->GetBundle(pack == "starter_pack" ? "starter_pack_bundle" : pack);
}
static bool Sells(const char* pack) {
    // The bundle is looked up by the pack named in the order, not by the name that was joined, so
    // one entry can serve several packs.
    return PaidGoods::Join(
        pack, [](const Order& order) { BundleStore::Give(*BundleOf(order.pack)); },
        [](const std::string& pack) { return BundleOf(pack) && BundleStore::CanGive(*BundleOf(pack)); });
}
static const bool joined[]{Sells("starter_pack"), Sells("timedbundlechest_*"), Sells("baby_dragons_2")};
