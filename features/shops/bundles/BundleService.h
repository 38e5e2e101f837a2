// The bundles that are sold out of chests for a limited time: what each holds, what it costs, and its countdown.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/scene/Enumeration.h"
#include "game/core/framework/ServiceLocator.h"

class DrawnObject;

ENUMERATION(BundlePurchaseType, FREE, GEM, IAP)
ENUMERATION(BundleItemType, IN_GAME_ITEM, COIN, STONE, GEM, MONSTER)
ENUMERATION(BundleStatus, DEACTIVE, ACTIVE, PURCHASED, EXPIRED)

struct BundleItem {
    std::string BundleItemID;  // the name of an object
    BundleItemType Type = BundleItemType::IN_GAME_ITEM;
    int Amount = 0;  // of a currency
};
struct BundleConfig {
    BundlePurchaseType PurchaseType = BundlePurchaseType::FREE;
    int GemCost = 0;
    std::string PremiumPackID;  // in the store's catalogue
    std::string InGameItemID;   // its chest on the board
    double ExpireSeconds = -1;  // for how long it is on offer; below 0: no matter how long
};
struct BundleData {
    std::string ID;
    BundleConfig Config;
    int starsToSpawn = 0;                 // how many stars the home island needs for it; nothing offers these yet
    std::vector<BundleItem> BundleItems;  // each thing for itself
};

class IBundleService {
public:
    virtual ~IBundleService() = default;
    static IBundleService* Instance();  // none before the services have started
    virtual void RefreshBundleData() = 0;
    virtual void AddBundle(BundleData bundle) = 0;  // in place of another of that id

    // In whatever case it is written; none for an unknown one.
    virtual const BundleData* GetBundle(const std::string& id) const = 0;
    virtual const BundleData* GetBundleInChest(const std::string& kind) const = 0;
    // What was bought, the player's save tells.
    virtual BundleStatus GetBundleStatus(const std::string& id) const = 0;

    // The offer begins. With `listen` it is noted when it is over.
    virtual void StartBundleTimer(const std::string& id, bool listen) = 0;
    virtual void ListenToBundleTimer(const std::string& id) = 0;
    virtual void StopBundleTimer(const std::string& id) = 0;

    // In place of what the chest held. Currencies never lie in it.
    virtual void CreateLootContentsFromBundle(const BundleData& bundle, DrawnObject& chest) = 0;
};

class BundleService : public AbstractService, public IBundleService {
public:
    void Awake() override { RefreshBundleData(); }
    void RefreshBundleData() override;
    void AddBundle(BundleData bundle) override;
    const BundleData* GetBundle(const std::string& id) const override;
    const BundleData* GetBundleInChest(const std::string& kind) const override;
    BundleStatus GetBundleStatus(const std::string& id) const override;
    void StartBundleTimer(const std::string& id, bool listen) override;
    void ListenToBundleTimer(const std::string& id) override;
    void StopBundleTimer(const std::string& id) override;
    void CreateLootContentsFromBundle(const BundleData& bundle, DrawnObject& chest) override;

private:
    std::map<std::string, BundleData> bundleMap;
};
