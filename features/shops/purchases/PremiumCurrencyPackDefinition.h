// A pack of gems, a land or a bundle that is sold for money: a row of "_Data_Catalog - Vuderu Reza".
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "features/shops/bundles/BundleService.h"
#include "features/shops/purchases/PurchaseShopData.h"
#include "game/core/tables/UberDictionary.h"

class PremiumCurrencyPackDefinition {
public:
    explicit PremiumCurrencyPackDefinition(const ExcelRow& row);

    std::string IconPrefab;
    int SubscriptionDays = 0;
    std::string OrrinID;  // tells its kind, too
    std::string U3DID;    // by which the toolkit knows it
    int NumberOfGems = 0;
    std::string ItemName;
    bool LimitToOne = false;
    std::string SaveID;
    int Sort = 0;
    int cnPrice = 0;  // the points for paying it
    TablePrices costDic;
    std::string SizzleTextLocKey, ValueStampText;
    bool HasValueStamp() const { return !ValueStampText.empty(); }
    bool updatedWithRemote = false;
    std::vector<BundleItem> BundleItems;
    std::vector<std::string> Tags;
    bool IsCurrencyPack = false;  // the shop for gems lists it

    float Cost() const { return costDic.Cost(); }
    std::string LocalizedCost() const;  // what the store will say, or else the table's

    bool IsPremiumLand() const { return OrrinID == "premium_land"; }
    bool IsPremiumLand2() const {
        return OrrinID == "premium_land_2a" || OrrinID == "premium_land_2b" || OrrinID == "premium_land_2c";
    }
    bool IsPremiumLand3() const { return OrrinID == "premium_land_3"; }
    bool IsStarterPack() const { return OrrinID == "starter_pack"; }
    bool IsBabyDragonPack() const { return OrrinID == "baby_dragons_1"; }
    bool IsBabyDragonPack2() const { return OrrinID == "baby_dragons_2"; }
    bool IsAlarmBonus() const { return OrrinID.starts_with("alarm_bonus_"); }
    bool IsEventOffer() const { return OrrinID == "event_offer"; }
    bool IsTimedBundle() const { return OrrinID.starts_with("timedbundlechest_"); }
    bool IsSubscription() const { return SubscriptionDays > 0; }
    // All others give more than gems and things, by a feature of their own.
    bool IsPlain() const;

    // ---- all of them; what isn't there is none ----
    static inline std::vector<std::shared_ptr<PremiumCurrencyPackDefinition>> Definitions;
    static inline UberDictionary<std::string, std::shared_ptr<PremiumCurrencyPackDefinition>> DefinitionMap{
        "DefinitionMap", "PremiumCurrencyPackDefinition"};
    static void LoadDefinitions();
    static void UpdateWithRemoteStoreData();
    static const PremiumCurrencyPackDefinition* GetBundlePackDefinition(const std::string& id);
    static const PremiumCurrencyPackDefinition* GetCRMOffer(const std::string& id) {
        return GetBundlePackDefinition(id);
    }
    static const PremiumCurrencyPackDefinition* GetTimedBundleChestDefinition(const std::string& id) {
        return GetBundlePackDefinition(id);
    }
    static const PremiumCurrencyPackDefinition* GetPremiumLandDefinition() { return GetCRMOffer("premium_land"); }
    static const PremiumCurrencyPackDefinition* GetPremiumLand2Definition();
    static const PremiumCurrencyPackDefinition* GetPremiumLand3Definition() { return GetCRMOffer("premium_land_3"); }
    static const PremiumCurrencyPackDefinition* GetStarterPackDefinition() { return GetCRMOffer("starter_pack"); }
    static const PremiumCurrencyPackDefinition* GetTimedEventOffer() { return GetCRMOffer("event_offer"); }
};
