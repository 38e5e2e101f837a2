/*
 * Checks and gives orders for packs of both tables. Find turns a row of either table into the same
 * Goods, and features add effects through Join. Give first checks all orders, then runs their
 * effects, which may throw, and only then hands out gems, coins, energy and things. Effects that
 * succeeded before another one threw are remembered in ShopSaveManager::state, so the next try
 * continues where the last one stopped. Giving a pack also ends the wait for it in PayUtils and
 * takes it off the offers.
 */
#include "features/shops/purchases/PaidGoods.h"

#include "features/shops/packs/ResidentShopUtils.h"
#include "features/shops/purchases/PayUtils.h"
#include "features/shops/purchases/PremiumCurrencyPackDefinition.h"
#include "features/shops/purchases/PurchaseShopUtils.h"
#include "features/shops/state/ShopSaveManager.h"
#include "game/board/CameraManager.h"
#include "game/board/Level.h"
#include "game/core/ConstUtils.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/economy/Currencies.h"
#include "game/economy/EnergyManager.h"
#include "game/lands/TravelManager.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootOrbManager.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/sdk/Track.h"
#include "game/sdk/toolkit/UPay.h"
#include "game/ui/flights/FloatingText.h"

// ---- effects ----

// These do nothing without their feature.
static constexpr const char* needEffects[]{"Treasure Island",
                                           "Myst Island",
                                           "VipWorker",
                                           "VipWorker2",
                                           "BattlePass",
                                           "Single Activity VIP Pass",
                                           "Activity completion Gift Pack 1",
                                           "Activity VIP Pass",
                                           "Activity completion Gift Pack",
                                           "Main Island Puzzle",
                                           "Water drop pass",
                                           "Coral Island",
                                           "Shell Island",
                                           "Ocean Island",
                                           "Magic series pass",
                                           "Magic Member Pass",
                                           "Magic completion Gift Pack",
                                           "VIP exclusive permissions"};

struct Effect {
    std::string pack;
    std::function<void(const Order&)> give;
    std::function<bool(const std::string&)> canGive;
};
// Other files join from their static initialisers, whose order across files isn't fixed. A static
// inside the function is made on first use, so the list exists for whoever comes first.
static std::vector<Effect>& Effects() {
    static std::vector<Effect> effects;
    return effects;
}
bool PaidGoods::Join(std::string pack, std::function<void(const Order&)> effect,
                     std::function<bool(const std::string&)> canGive) {
    Effects().push_back({std::move(pack), std::move(effect), std::move(canGive)});
    return true;
}
static std::vector<Effect> EffectsOf(const std::string& pack) {
    std::vector<Effect> found = Effects();
    std::erase_if(found, [&](const Effect& each) {
        // "premium_land_2*" loses its star and matches "premium_land_2" and whatever continues it.
        // "premium_land" has no star and so matches itself alone.
        bool isOfAll = each.pack.ends_with('*') && pack.starts_with(each.pack.substr(0, each.pack.size() - 1));
        return each.pack != pack && !isOfAll;
    });
    return found;
}

// ---- what a pack holds ----

namespace {

// What both tables have in common.
struct Goods {
    int gems = 0, coins = 0, energy = 0, points = 0;
    std::string island{};  // whose energy and things these are; empty when it isn't told
    std::vector<ItemAmountPair> things{};
    bool needsEffect = false, isSoldOnce = false;
    // Null for a pack of the gem catalogue. Later steps tell the two tables apart by this.
    const PurchaseShopData* shop = nullptr;
};

// An island of the week may have gone; its goods then come home.
std::string IslandOf(const PurchaseShopData& pack) {
    auto on = [](LandType land) { return TravelManager::On(land).level; };
    std::string island;
    if (pack.isActivityLandGift) island = on(LandType::ActivityLand_Server);
    if (pack.isActivityLandGift_Special) island = on(LandType::ActivityLand_Chain);
    // A chain island that is gone gives way to the special one. When a pack has several of these
    // flags, the later line overwrites the earlier.
    if (pack.isActivityLandGift_Special && island.empty()) island = on(LandType::SpecialActvityLand);
    if (pack.isMagicLandGift) island = on(LandType::ActivityLand_Magic);
    if (!island.empty()) return island;
    bool isOfTheWeek = pack.isActivityLandGift || pack.isActivityLandGift_Special || pack.isMagicLandGift;
    return isOfTheWeek || pack.isMainLandGift ? ConstUtils::Level_Home : pack.giftLevelName;
}

bool Find(const std::string& id, Goods& goods) {
    // The purchase shop is asked first, so an id that is in both tables means its pack there. For
    // an unknown id goods stays as it was.
    if (const PurchaseShopData* pack = PurchaseShopData::GetDataByShopID(id)) {
        auto first = std::begin(needEffects), last = std::end(needEffects);
        goods = {.gems = pack->premiumCount,
                 .coins = pack->coinCount,
                 .energy = pack->energyCount,
                 .points = pack->cnPrice,
                 .island = IslandOf(*pack),
                 .things = pack->mapRewards,
                 .needsEffect = std::find(first, last, id) != last,
                 .isSoldOnce = pack->IsSoldOnce(),
                 .shop = pack};
        return true;
    }
    if (const auto* pack = PremiumCurrencyPackDefinition::GetBundlePackDefinition(id)) {
        // Of daily gems these are the first day's, which their feature gives.
        goods = {.gems = pack->IsSubscription() ? 0 : pack->NumberOfGems,
                 .points = pack->cnPrice,
                 .island = ConstUtils::Level_Home,
                 .needsEffect = !pack->IsPlain()};
        for (const BundleItem& each : pack->BundleItems) goods.things.push_back({each.BundleItemID, each.Amount});
        return true;
    }
    return false;
}

// Where the energy goes; empty when there is no island yet to take it.
std::string EnergyIsland(const Goods& goods, const std::string& boughtOn) {
    // The first that takes energy wins: the pack's own island, then the one it was bought on, then
    // home.
    for (const std::string& island : {goods.island, boughtOn, std::string(ConstUtils::Level_Home)})
        if (EnergyManager::TakesEnergy(island)) return island;
    return "";
}

}  // namespace

// Shops ask this before they take money, so it must cover whatever giving relies on: a known pack,
// a joined effect where one is needed, the consent of each effect, and a definition for each
// thing, the extra reward included.
bool PaidGoods::CanGive(const std::string& pack) {
    Goods goods;
    const std::vector<Effect> effects = EffectsOf(pack);
    if (!Find(pack, goods) || (goods.needsEffect && effects.empty())) return false;
    for (const Effect& each : effects)
        if (each.canGive && !each.canGive(pack)) return false;
    if (goods.shop && goods.shop->rewardDataType_1 == RewardDataType::Object &&
        !MatchObjectDefinition::Find(goods.shop->rewardValue_1))
        return false;
    return std::all_of(goods.things.begin(), goods.things.end(),
                       [](const ItemAmountPair& each) { return MatchObjectDefinition::Find(each.ItemID); });
}

bool PaidGoods::IsTime() {
    return Game::IsLoaded() && !Game::IsChangingScenes && !Game::IsShuttingDown &&
           (Game::CurrentLevel() || Game::InWorld());
}

// ---- giving ----

// They lie in an orb where the player is, or wait for him on their island.
static void GiveThings(const std::vector<ItemAmountPair>& things, const std::string& island) {
    std::vector<std::string> names;
    // Counts become repeated names: 3 of one thing and 1 of another make four names, and so four
    // orbs.
    for (const ItemAmountPair& each : things) names.insert(names.end(), size_t(each.Count), each.ItemID);
    if (names.empty()) return;
    for (const std::string& each : names) LootOrbManager::AddLootorb(island, each);
    // The orbs are stored in any case; the panel only shows them to a player who is on that
    // island.
    if (const Level* here = Game::CurrentLevel(); here && here->ID == island)
        LootOrbManager::CreatFlyPanel(island, names);
}

// What comes with gems lies around the middle of the screen, each under its name.
static void DropThings(const std::vector<ItemAmountPair>& things) {
    DrawnObject* last = nullptr;
    for (const ItemAmountPair& each : things)
        for (int left = each.Count; left > 0; --left) {
            last = DrawnObject::CreateInFreeCell(each.ItemID, {.shakeCamera = true, .swType = SwoopType::Output});
            if (last)
                FloatingText::CreateInfoText("+" + last->Definition->Name() + "!", InfoTextColorID::Green, *last,
                                             {.location = TextAppearLocationID::Right});
        }
    // The camera moves once, to the last thing, after all have been made.
    if (last) CameraManager::Instance()->SetFollowTarget(last, true);
}

bool PaidGoods::CanGiveNow(const Order& order) {
    Goods goods;
    // CanGive keeps its Goods to itself, so they are looked up again. Energy that no island can
    // take yet holds the whole order back.
    return IsTime() && CanGive(order.pack) && Find(order.pack, goods) &&
           (goods.energy < 1 || !EnergyIsland(goods, order.boughtOn).empty());
}

std::string PaidGoods::PackOfItem(int itemId) {
    constexpr const char* packs[]{"Treasure Island", "Myst Island", "Welcome Gift",
                                  "Builder Gift",    "VipWorker2",  "BattlePass"};
    // 301 gives index 0 and "Treasure Island", 306 gives index 5 and "BattlePass". A number below
    // 301 wraps round to a huge index, so the one comparison refuses both sides.
    size_t index = size_t(itemId) - 301;
    return index < std::size(packs) ? packs[index] : "";
}

static const bool givesItems = Moments::ItemPaid.Join("packs", [](int itemId) {
    if (std::string pack = PaidGoods::PackOfItem(itemId); !pack.empty()) PaidGoods::GivePack(pack);
});

// What is remembered of a pack of the catalogue.
static void Record(const std::string& id, int gems) {
    // Only for packs of the catalogue: the pointer is followed unchecked, and GiveGoods calls this
    // only when goods.shop is null.
    const PremiumCurrencyPackDefinition& pack = *PremiumCurrencyPackDefinition::GetBundlePackDefinition(id);
    if (pack.IsTimedBundle())
        ShopSaveManager::PurchasedTimedBundleChest(pack.SaveID);
    else if (!pack.IsPremiumLand() && !pack.IsPremiumLand2() && !pack.IsPremiumLand3() && !pack.IsStarterPack())
        ShopSaveManager::HardCoinPurchaseMade(id);
    SaveData_InnerMetrics& metrics = InnerMetrics::Record();
    if (pack.IsPlain()) metrics.GemsPurchased += gems;
    // Counted before the event is sent, so the first purchase is reported as number 1.
    ++metrics.NumPurchasesMade;
    metrics.MostRecentSpend = TimeStamp();
    Track::Event("PurchaseGems", id, metrics.NumPurchasesMade, gems);
}

static void GiveGoods(const Order& order) {
    const std::string& pack = order.pack;
    Goods goods;
    // The result can be ignored, as Give has let through only orders whose pack was found.
    Find(pack, goods);
    if (goods.gems > 0) Currencies::Credit(CurrencyID::Premium, goods.gems);
    if (goods.coins > 0) Currencies::Credit(CurrencyID::Emblems, goods.coins);
    if (goods.energy > 0) Currencies::CreditEnergy(EnergyIsland(goods, order.boughtOn), goods.energy);
    // What fails in a neighbour keeps nothing else back.
    Guard("the things of a pack", [&] {
        const Level* here = Game::CurrentLevel();
        // Things of a catalogue pack drop onto the board when the player is at home. Anything else
        // goes into orbs on the pack's island, or at home when it names none.
        if (!goods.shop && here && here->IsHomeLevel()) return DropThings(goods.things);
        GiveThings(goods.things, goods.island.empty() ? std::string(ConstUtils::Level_Home) : goods.island);
    });
    if (goods.shop) Guard("a pack's extra reward", [&] { goods.shop->TryAddReawrdType_1(); });
    if (!goods.shop) Record(pack, goods.gems);
    PayUtils::AddTotalPayValue(float(goods.points));

    // It is no longer on offer: today, for some hours, or ever.
    PayUtils::HasCome(pack);
    if (goods.isSoldOnce) ShopSaveManager::PurchasedTimedBundleChest(pack);
    // The time of payment counts here, not that of giving, so a late mail marks the gift for the
    // day it was bought.
    if (goods.shop && goods.shop->isRightTopGift) ResidentShopUtils::SetGiftPurchased(pack, order.paidAt);
    PurchaseShopUtils::Remove(pack);
}

// Only effects can fail, so they come first. Each comes once, however often it is tried.
bool PaidGoods::Give(const std::vector<Order>& orders) {
    // Checked for all orders before the first effect runs, so that one order that can't be given
    // holds back the others too.
    if (orders.empty() || !std::all_of(orders.begin(), orders.end(), CanGiveNow)) return false;
    TvSaveLoad::Together together;
    // A reference into the saved state: what is added below stays there even when this try fails.
    std::vector<std::string>& had = ShopSaveManager::state.EffectsHad;
    std::vector<std::string> left = had;
    bool haveEffect = Guard("what a pack does", [&] {
        for (const Order& order : orders)
            for (int number = 0; const Effect& each : EffectsOf(order.pack)) {
                std::string name = fmt::format("{} {}", order.pack, ++number);
                // Effects of a pack are numbered in the order they joined. Say the second of
                // "BattlePass" throws: "BattlePass 1" stays in had. The next try finds it in left,
                // strikes it out and skips it, and runs only the second. Two orders of the same
                // pack need two entries, since each match uses one up.
                if (auto found = std::find(left.begin(), left.end(), name); found != left.end()) {
                    left.erase(found);
                    continue;
                }
                each.give(order);
                had.push_back(name);
            }
    });
    if (!haveEffect) return false;
    // The orders are complete, so their names must go, or the next purchase of the pack would skip
    // its effects. What remains in left belongs to other orders that failed earlier.
    had = left;
    for (const Order& order : orders) GiveGoods(order);
    return true;
}
