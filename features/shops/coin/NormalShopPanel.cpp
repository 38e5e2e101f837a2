/*
 * Shows the goods of the chosen tab and sells a new stock before its time. A tab's offers are
 * brought up to date and turned into items when it is first shown, then kept until the panel
 * closes or the stock changes, so that redrawing after a purchase doesn't rearrange them. Whatever
 * replaces the stock must therefore clear the kept lists before it calls Refresh. The land where
 * the player stands decides which tabs exist and which saved list is read.
 */
#include "features/shops/coin/NormalShopPanel.h"

#include <algorithm>

#include "engine/ui/Sprite.h"
#include "features/guides/GuideManager.h"
#include "features/shops/coin/CoinShopPop.h"
#include "features/shops/coin/ShopOffers.h"
#include "features/shops/energy/EnergyShopMgr.h"
#include "game/board/Level.h"
#include "game/core/ConstUtils.h"
#include "game/core/Game.h"
#include "game/economy/Currencies.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/CommonPops.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/hud/InLevel_UIEventHandler.h"
#include "game/ui/widgets/PriceTag.h"

DESCRIBE(NormalShopPanel, tabs, refreshObj, purse, OnClickRefresh)

// Levels and the world map have no goods of their own, so no stall stands there.
static bool SellsHere() {
    // Without a level nothing is sold. Besides home and ocean, an island counts as soon as one
    // special row names its ID.
    const Level* level = Game::CurrentLevel();
    return level && (level->IsHomeLevel() || level->IsOceanLevel() ||
                     std::ranges::count(ShopGoods::shopSpecialDatas, level->ID, &ShopGoods::activityLevelName) > 0);
}
// The functions themselves are handed over, not their results; the array is there for the sake of
// these two calls.
static const bool joined[]{HudButton::Marks("normalShopObj", ShopSpecialUtils::HaveFreeGift),
                           HudButton::Shows("normalShopObj", SellsHere)};

// Without a hud the player counts as being at home.
static LandType LandHere() { return Hud::Instance() ? Hud::Instance()->curLandType : LandType::MainLand; }

// ---- tabs ----

bool NormalShopPanel::GetIsActiveAtIndex(int index) const {
    // The index is a position in tabs, not a NormalShopTab value; a position outside the list
    // makes at() throw. Coins and Fish have no condition here, so a panel without such a tab
    // leaves it out of tabs.
    const bool isHome = LandHere() == LandType::MainLand;
    switch (tabs.at(size_t(index))) {
        case NormalShopTab::Ingredients:
            return isHome && !ShopGoods::shopIngredientDatas.empty();
        case NormalShopTab::House:
            return isHome;
        case NormalShopTab::Special:
            return LandHere() != LandType::HaskLand && SellsHere();
        default:
            return true;
    }
}
bool NormalShopPanel::TabRedShow(int index) const {
    // HaveFreeGift answers for the ocean, too, so the land is checked as well to keep its gifts
    // from marking this tab.
    return tabs.at(size_t(index)) == NormalShopTab::Special && LandHere() == LandType::MainLand &&
           ShopSpecialUtils::HaveFreeGift();
}

void NormalShopPanel::OnShow() {
    // The index outlives the closing of the panel, but these two tabs are active at home only;
    // going back to the first one avoids opening on a tab that isn't there. It is set before the
    // base class shows the panel.
    NormalShopTab last = tabs.at(size_t(currentTabIndex));
    if (last == NormalShopTab::Ingredients || last == NormalShopTab::House) currentTabIndex = 0;
    SlidingPanel::OnShow();
}

// ---- goods ----

// The ocean's shop begins with a guide, which gives one box away. Kelp is free once fish can be fed.
static bool IsShownToNewcomers(const std::string& shopId) {
    // Either the received gift or the end of the guide lifts the restriction to the first box, and
    // to the second one while the rare gift may be shown.
    if (!EnergyShopMgr::state.isFreeOcenGiftReceived && !GuideManager::IsAlreadyGuide(ConstUtils::OceanGuide_Shop_End))
        return shopId == ConstUtils::FishShopGift_1 ||
               (shopId == ConstUtils::FishShopGift_2 && GuideManager::IsCanShowFreeRareGift());
    return shopId != ConstUtils::FishFeedGift || GuideManager::IsCanShowFreeKelp();
}

// Picks the table and the saved list that belong to the tab, has the list brought up to date and
// joins the two by shop ID. Tabs other than Ingredients and House share the special table and
// differ by land. The result is a snapshot in the order of display, which Fill keeps in listed.
std::vector<CoinTabItem> NormalShopPanel::OffersOf(NormalShopTab tab) const {
    SaveData_Shop& state = ShopSaveManager::state;
    const ShopGoods::List* rows = &ShopGoods::shopSpecialDatas;
    SaveData_Shop::Offers* offers = state.SpecialItemsOf(LandHere());
    if (tab == NormalShopTab::Ingredients) {
        ShopIngreditentsUtils::CheckIngreditentShopDatas();
        rows = &ShopGoods::shopIngredientDatas;
        offers = &state.ingreditentShopLimitedItems;
    } else if (tab == NormalShopTab::House) {
        ShopHouseUtils::CheckHouseShopDatas();
        rows = &ShopGoods::shopHouseDatas;
        offers = &state.houseShopLimitedItems;
    } else
        ShopSpecialUtils::CheckSpecialShopDatas(LandHere());

    std::vector<CoinTabItem> items;
    // Not every land needs a list of special goods; without one the tab is empty.
    if (!offers) return items;
    for (const SaveData_ShopLimitedItem& offer : *offers) {
        const ShopGoods* row = ShopGoods::Find(*rows, offer.m_prefabId);
        // A saved offer can outlive its row in the table, and islands that share a list must not
        // see one another's goods.
        if (!row || !ShopSpecialUtils::IsOfferedOn(LandHere(), offer)) continue;
        // He may still stand on an island that is over, while the next one has begun.
        if (const Level* level = Game::CurrentLevel();
            row->isActivityItem && level && row->activityLevelName != level->ID)
            continue;
        if (tab == NormalShopTab::Fish && !IsShownToNewcomers(row->shopId)) continue;
        CoinTabItem item(*row, offer, *offers);
        // A later gift goes before an earlier one: gift A, item B, gift C are shown as C, A, B.
        // Items that cost something keep their order.
        items.insert(item.IsFreeAvailable() ? items.begin() : items.end(), item);  // gifts first
    }
    return items;
}

void NormalShopPanel::Fill() {
    const NormalShopTab tab = tabs.at(size_t(Tab()));
    refreshObj->SetActive(tab != NormalShopTab::Coins);
    Parts(*refreshObj).Get<PriceTag>("Now").Show({CurrencyID::Premium, RefreshCost});
    // When the time is up the stock is renewed first, then the kept lists are dropped, then the
    // rows are drawn. In another order the old goods would be drawn again.
    time->Count(ShopSaveManager::GetNextRefreshTime, {this, [this] {
                                                          ShopSaveManager::CheckRefresh();
                                                          listed.clear();
                                                          Refresh();
                                                      }});
    // Packs don't come from a stock, so nothing is kept in listed for them.
    if (tab == NormalShopTab::Coins) return CoinShopPop::ShowPacks(*rows, purse.Get());

    // Inserts an empty list if the tab has none yet; isNew tells that it must be filled.
    auto [shown, isNew] = listed.try_emplace(tab);
    if (isNew) shown->second = OffersOf(tab);
    // Adding another tab to a std::map moves none of its vectors, so these pointers hold until
    // listed is cleared; the rows must be drawn anew after that.
    std::vector<CoinTabItem*> items;
    for (CoinTabItem& each : shown->second) items.push_back(&each);
    rows->Show(items, [this](Parts cell, CoinTabItem* item) { item->Show(cell, [this] { Refresh(); }); });
    // At home other houses come; elsewhere hardly anything changes but what was sold out.
    const bool pays = LandHere() == LandType::MainLand ||
                      std::ranges::any_of(items, [](const CoinTabItem* each) { return !each->IsLeft(); });
    // With nothing listed both parts are hidden on any land, at home as well.
    for (const char* part : {"Anew", "Now"}) Parts(*refreshObj).Shown(part, pays && !items.empty());
}

// ---- new goods at once ----

void NormalShopPanel::OnClickRefresh() {
    const ItemData price{CurrencyID::Premium, RefreshCost};
    if (!Currencies::CanAfford(price.currencyID, price.itemCount)) {
        PriceTag::Pay(price);  // tells what is missing
        return;
    }
    auto question = std::make_shared<CommomTipDefinition>(ScriptLocalization::Get("Dialogs/Shop_Refresh_1"),
                                                          ScriptLocalization::Get("Dialogs/Shop_Refresh_2"),
                                                          ScriptLocalization::Get("Dialogs/Buy_Confirm"));
    // The goods are copied at the moment of asking, for the stock may be renewed while the
    // question is open; Confirm tells from the copy whether that happened.
    question->SetCallbacks({this, [this, shown = listed[tabs.at(size_t(Tab()))]] { Confirm(shown); }}, {});
    PopupManager::Show(question->SetShowOrder(false), PopupAdditionMode::STACK);
}
void NormalShopPanel::Confirm(const std::vector<CoinTabItem>& shown) {
    // One item is enough to judge by, since a stock is replaced as a whole. Nothing is paid in
    // this case.
    if (!shown.empty() && shown.front().IsOfOldStock()) {  // they have come by themselves
        listed.clear();
        return Refresh();
    }
    // The sale itself hands out nothing; what the gems buy is the new stock that count makes.
    Sale sale{{CurrencyID::Premium, RefreshCost}, {CurrencyID::NONE, 0}};
    sale.count = [this] {
        ShopSaveManager::ForceRefresh(LandHere());
        listed.clear();
    };
    // If the sale doesn't go through, the rows stay as they are.
    if (sale.Make(*refreshObj)) Refresh();
}
