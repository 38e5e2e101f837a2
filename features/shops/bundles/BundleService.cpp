/*
 * Builds a catalogue of bundles from a fixed table when the service awakes, and finds them by id
 * or by the chest they are sold from. An offer begins in StartBundleTimer, which marks the bundle
 * as active in the DB and adds a timer under the same id; once that timer expires, the listener
 * marks the bundle as expired and stops the timer. Purchases are not kept here, so GetBundleStatus
 * asks BundleStore before it reads the DB. Filling a chest replaces its custom loot with the
 * things of a bundle.
 */
#include "features/shops/bundles/BundleService.h"

#include "engine/text/Numbers.h"
#include "engine/text/Text.h"
#include "features/shops/bundles/BundleStore.h"
#include "game/core/DebugTool.h"
#include "game/core/framework/TvServices.h"
#include "game/core/time/TimerService.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/loot/LootBundle.h"
#include "game/save/storage/IPersistencyService.h"

static const bool joined =
    TvServices::Join([] { return ServiceEntry::Of<IBundleService>(std::make_shared<BundleService>()); });
IBundleService* IBundleService::Instance() { return ServiceLocator::Instance()->GetService<IBundleService>(); }

// ---- the bundles ----

using enum BundlePurchaseType;

// clang-format off
static const struct {
    // Becomes the key in bundleMap, and the key of the timer and of the status in the DB. It has
    // to be in lower case, because GetBundle lowers the id it is asked for but not the keys.
    const char* id;
    BundlePurchaseType purchase;
    int gems;
    double seconds;
    int stars;
    // The things are split at a comma followed by one blank, so they have to be written exactly
    // like that. A bundle with an empty chest is never found by GetBundleInChest.
    const char *chest, *items;  // "x4" after a thing that comes four times
} rows[]{
    {"starter_pack_bundle", IAP, 0, 600, 0, "Gold_Vault_1", "Dragon_Crimson_Nest x2, GoldStorage_5, Dragon_Pegasus_Nest x3"},
    {"starter_pack_expired_bundle", FREE, 0, -1, 0, "", "Bones 1 x4, NullSkull1, NullSkull2"},
    {"starter_pack_goldchest_bundle", FREE, 0, -1, 0, "", "Magic_Coin_4_Root, Dragon_Pegasus_0, Dragon_Grass_Chest, Gold_Vault_1"},

    // Nothing brings the chests of these to the island yet.
    {"timedbundlechest_1", GEM, 100, 1200, 10, "TimedBundleChest_1",
     "Dreamflower_5, Dragon_Grass_Nest x4, Dragon_Butterfly_1_Root, MonsterHouse_4"},
    {"timedbundlechest_2", GEM, 250, 3600, 25, "TimedBundleChest_2",
     "Green_Tree_4, Dragon_Green_Nest x6, Dragon_Pegasus_1_Root, ChestOfStones_1"},
    {"timedbundlechest_3", GEM, 150, 900, 40, "TimedBundleChest_3",
     "PileOfRiches_2, Dragon_Crimson_Nest x4, Dragon_Butterfly_1_Root, GoldStorage_5"},
    {"timedbundlechest_4", GEM, 150, 540, 62, "TimedBundleChest_4",
     "Dragon_Moon_0 x3, Dragon_Rock_Nest x4, Dragon_Pegasus_1_Root, StoneStorage_5"},
    {"timedbundlechest_5", GEM, 250, 2700, 95, "TimedBundleChest_5",
     "Dragon_Skeleton_0 x3, Dragon_Spotted_Nest x4, Dragon_Butterfly_2_Root, CloudyMountain_1"},
    {"timedbundlechest_6", GEM, 150, 7200, 130, "TimedBundleChest_6",
     "Dragon_Wood_0 x3, Dragon_Sharp_Nest x4, Dragon_Pegasus_1_Root, Idol_Kattryx x4"},
    {"timedbundlechest_7", GEM, 300, 660, 148, "TimedBundleChest_7",
     "Dragon_Nature_0 x5, Dragon_Tribal_Nest x4, Dragon_MidasDuck_2_Root, Idol_Gromblin x4"},
    {"timedbundlechest_8", GEM, 250, 1500, 176, "TimedBundleChest_8",
     "Dragon_Sun_0 x3, Dragon_Cosmos_Nest x5, Dragon_MidasDuck_2_Root, Mystery_Egg_1_Nest x3"},
    {"timedbundlechest_9", GEM, 400, 12000, 201, "TimedBundleChest_9",
     "Dragon_Ice_0 x3, Dragon_Sentinal_Nest, Dragon_Life_2_Root, Fallen_Star_4"},
    {"remotetimedbundle_test", GEM, 150, 120000, 0, "",
     "Dragon_Ice_0 x3, Dragon_Sentinal_Nest, Dragon_Life_2_Root, Fallen_Star_4"},
    {"baby_dragons_2", IAP, 0, 259200, 0, "Chest_Baby_Dragons",
     "Dragon_Terra_1_Root, Dragon_Blaze_1_Root, Dragon_Zephyr_1_Root, Dragon_River_1_Root, Dragon_Jungle_1_Root, "
     "Dragon_Terra_Nest, Dragon_Blaze_Nest, Dragon_Zephyr_Nest, Dragon_River_Nest, Dragon_Jungle_Nest"},
};
// clang-format on

void BundleService::RefreshBundleData() {
    // Destroys the bundles that were handed out as pointers by GetBundle and GetBundleInChest, so
    // none of those may be held across a refresh. What AddBundle brought from elsewhere is lost as
    // well.
    bundleMap.clear();
    for (const auto& row : rows) {
        BundleData bundle{row.id, {row.purchase, row.gems, row.id, row.chest, row.seconds}, row.stars, {}};
        // A thing that comes several times is stored as that many separate entries. "Bones 1 x4"
        // is cut at its last " x", which gives four entries of "Bones 1"; "NullSkull1" has no " x"
        // and gives one. An unreadable number counts as 1.
        for (const std::string& item : Text::Split(row.items, ", ")) {
            size_t times = item.rfind(" x");
            int count = times == item.npos ? 1 : Numbers::ParseInt(item.substr(times + 2)).value_or(1);
            bundle.BundleItems.insert(bundle.BundleItems.end(), size_t(count), {item.substr(0, times)});
        }
        AddBundle(std::move(bundle));
    }
    // The table can't express these two: for other bundles the pack in the store has the same name
    // as the bundle, and its items are all objects. The starter pack ends up with seven entries,
    // six objects and one of 250 gems. This has to come after the loop, which would otherwise
    // overwrite it.
    BundleData& starter = bundleMap["starter_pack_bundle"];
    starter.Config.PremiumPackID = "starter_pack";
    starter.BundleItems.push_back({"Premium_2_Root", BundleItemType::GEM, 250});
}

void BundleService::AddBundle(BundleData bundle) {
    // The id is still intact when it serves as the key, since std::move alone moves nothing; the
    // assignment does. A bundle without an id is dropped.
    if (!bundle.ID.empty()) bundleMap[bundle.ID] = std::move(bundle);
}

const BundleData* BundleService::GetBundle(const std::string& id) const {
    auto found = bundleMap.find(Text::ToLower(id));
    return found == bundleMap.end() ? nullptr : &found->second;
}
const BundleData* BundleService::GetBundleInChest(const std::string& kind) const {
    // Goes through the bundles in the order of their ids, so the first one wins if two name the
    // same chest. The check for an empty kind keeps it from matching bundles that have no chest.
    for (const auto& [id, bundle] : bundleMap)
        if (!kind.empty() && bundle.Config.InGameItemID == kind) return &bundle;
    return nullptr;
}

BundleStatus BundleService::GetBundleStatus(const std::string& id) const {
    const BundleData* bundle = GetBundle(id);
    // An unknown bundle counts as expired, and a bought one as purchased whatever the DB says. A
    // known one for which nothing was stored counts as active, even if its timer was never
    // started.
    if (!bundle) return BundleStatus::EXPIRED;
    if (BundleStore::IsBought(*bundle)) return BundleStatus::PURCHASED;
    return BundleStatus(TvServices::GetDB()->GetInt(bundle->ID, int(BundleStatus::ACTIVE)));
}

// ---- for a limited time ----

void BundleService::StartBundleTimer(const std::string& id, bool listen) {
    // Unlike GetBundle, this takes the id exactly as it is written, and does nothing for an
    // unknown one.
    auto bundle = bundleMap.find(id);
    if (bundle == bundleMap.end()) return;
    // Replaces an EXPIRED that an earlier run of the offer may have left behind.
    TvServices::GetDB()->SetInt(id, int(BundleStatus::ACTIVE), false);
    double seconds = std::trunc(bundle->second.Config.ExpireSeconds);
    TvServices::GetTimerService()->AddTimer({.ID = id, .ActivationTime = SyncTime::UtcNow(), .Duration = seconds},
                                            true);
    if (listen) ListenToBundleTimer(id);
}

// The offer is over for good, whether or not its chest is on the board.
void BundleService::ListenToBundleTimer(const std::string& id) {
    ITimerService& timers = *TvServices::GetTimerService();
    // Both the start of an offer and a chest that appears while it runs can ask for this, and one
    // listener for each id is enough.
    if (timers.HasListener(id)) return;
    // The listener holds the service itself, so the service has to outlive it.
    timers.AddListener(id, [this](const std::string& id, double, double, EnumTimerStatus status) {
        if (status != EnumTimerStatus::EXPIRED) return;
        TvServices::GetDB()->SetInt(id, int(BundleStatus::EXPIRED), false);
        StopBundleTimer(id);
    });
}

void BundleService::StopBundleTimer(const std::string& id) {
    if (id.empty()) return;
    TvServices::GetTimerService()->StopTimer(id);
    DebugTool::Log(">>>>>>>>>>>>> StopBundleTimer > {}", id);
}

// ---- its chest ----

void BundleService::CreateLootContentsFromBundle(const BundleData& bundle, DrawnObject& chest) {
    chest.AssignedBundleID = bundle.ID;
    LootBundle& loot = chest.CustomLootBundle();
    // Without this, filling a chest twice would add to the first contents.
    loot.Clear();
    // Currencies are left out here; BundleStore::Give credits them straight to the player.
    for (const BundleItem& item : bundle.BundleItems)
        if (item.Type == BundleItemType::IN_GAME_ITEM || item.Type == BundleItemType::MONSTER)
            loot.AddLoot(item.BundleItemID);
}
