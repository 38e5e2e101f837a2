/*
 * Reads the gem catalogue into shared packs, kept in a list as well as in a map by OrrinID.
 * LoadDefinitions has to run before a lookup can find a pack. The getters hand out raw pointers to
 * what these two containers own, so callers must not delete them. What a pack is follows from its
 * OrrinID or its days of subscription, not from a column for the kind.
 */
#include "features/shops/purchases/PremiumCurrencyPackDefinition.h"

#include "features/shops/purchases/PayUtils.h"
#include "game/core/KessaryAppConfig.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/sdk/ketra/KetraSDK.h"

PremiumCurrencyPackDefinition::PremiumCurrencyPackDefinition(const ExcelRow& row) : costDic(row) {
    auto text = [&](const char* column) { return row.Optional(column).String(); };
    IconPrefab = text("Icon Prefab");
    SubscriptionDays = row.Optional("Subscription Days");
    OrrinID = text("Orrin ID");
    U3DID = text("U3D ID");
    NumberOfGems = row.Optional("Amount");
    ItemName = text("Analytics Name");
    LimitToOne = row.Optional("Limite to One?");
    SaveID = text("Save ID");
    Sort = row.Optional("Sort");
    cnPrice = row.Optional("Cost-zh-CN");
    SizzleTextLocKey = text("Key - Sizzle");
    ValueStampText = text("Value Sticker Multiple");
    // A gap doesn't end the loop: with items 1 and 3 filled, both are read. An item without a
    // count of its own counts as 1.
    for (int i = 1; i <= 3; ++i)
        if (const ExcelCell& item = row.Optional(fmt::format("Bundle Item {}", i)); item.HasValue())
            BundleItems.push_back({item.String(), BundleItemType::IN_GAME_ITEM,
                                   row.Optional(fmt::format("Bundle Item {} Count", i)).IntOr(1)});
    Tags = row.Optional("Tag").StringArray();
    IsCurrencyPack = row.Optional("Currency Pack?");
}

// "baby_dragons_1" isn't excluded here, so it counts as plain, while "baby_dragons_2" doesn't.
bool PremiumCurrencyPackDefinition::IsPlain() const {
    return !(IsSubscription() || IsPremiumLand() || IsPremiumLand2() || IsPremiumLand3() || IsStarterPack() ||
             IsBabyDragonPack2() || IsTimedBundle() || IsAlarmBonus() || IsEventOffer());
}

std::string PremiumCurrencyPackDefinition::LocalizedCost() const {
    const UPayItem* item = DataItemMgr::PriceOf("CatalogDragonGems", U3DID);
    // Without an item there is no charge to ask for, so the table's price is taken, as it is when
    // the SDK has no details.
    auto details = item ? KetraSDK::getChargeDetailImmediate(item->chargeId, false) : std::nullopt;
    return details ? details->getDisplayPrice() : costDic.LocalizedCost();
}

void PremiumCurrencyPackDefinition::LoadDefinitions() {
    ReadTables({"_Data_Catalog - Vuderu Reza"}, "Orrin ID", [](const ExcelRow& row) {
        auto made = std::make_shared<PremiumCurrencyPackDefinition>(row);
        // The first row with an OrrinID wins. Leaving before both insertions keeps list and map in
        // step, and a second load replaces no pack that callers may point to.
        if (DefinitionMap.ContainsKey(made->OrrinID)) return;
        DefinitionMap.Set(made->OrrinID, made);
        Definitions.push_back(made);
    });
}
void PremiumCurrencyPackDefinition::UpdateWithRemoteStoreData() {
    for (auto& each : Definitions) each->updatedWithRemote = true;
}

const PremiumCurrencyPackDefinition* PremiumCurrencyPackDefinition::GetBundlePackDefinition(const std::string& id) {
    return id.empty() ? nullptr : DefinitionMap[id].get();
}
const PremiumCurrencyPackDefinition* PremiumCurrencyPackDefinition::GetPremiumLand2Definition() {
    constexpr int state = KessaryAppConfig::PREMIUM_LAND_2_STATE;
    // State 3 gives 2c, 1 gives 2a, and any other, such as 2, gives 2b.
    return GetCRMOffer(state == 3 ? "premium_land_2c" : state == 1 ? "premium_land_2a" : "premium_land_2b");
}
