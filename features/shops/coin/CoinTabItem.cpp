/*
 * Decides for one row of the shop whether it is locked, sold out, free or for sale, and fills its
 * cell to match. Show wires the buttons to a Sale, which gets functions to check what is left and
 * to count a purchase. Count raises the item's own copy of the offer and carries the number over
 * to the saved list, unless the stock has been refreshed since. ShowCoins fills the same kind of
 * cell for coin packs, without limits or locks.
 */
#include "features/shops/coin/CoinTabItem.h"

#include <algorithm>

#include "engine/text/Text.h"
#include "engine/ui/Sprite.h"
#include "features/activities/schedule/MainlandActivityManager.h"
#include "features/guides/GuideManager.h"
#include "features/shops/coin/ShopInfoPop.h"
#include "features/shops/energy/EnergyShopMgr.h"
#include "game/board/Level.h"
#include "game/core/DebugTool.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/CommonPops.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/hud/InLevel_UIEventHandler.h"
#include "game/ui/widgets/PriceTag.h"
#include "game/ui/widgets/UiAtlasUtils.h"

static constexpr float iconSize = 130;

// With no level loaded the island counts as level 1, so rows that unlock later stay locked.
static int IslandLevel() { return Game::CurrentLevel() ? Game::CurrentLevel()->GetLevel() : 1; }

static void ShowTipKey(const std::string& title, const std::string& term) {
    PopupManager::Show(std::make_shared<CommomTipDefinition>(title, ScriptLocalization::Get(term))->SetShowOrder(false),
                       PopupAdditionMode::STACK);
}

// ---- its state ----

// A guide of the ocean island gives its box away.
bool CoinTabItem::IsFree() const {
    return row->price.itemCount < 1 ||
           (GuideManager::IsCanShowFreeRareGift() && row->shopId == ConstUtils::FishShopGift_2 &&
            !EnergyShopMgr::state.isFreeOcenGiftReceived);
}
// Looks at the price alone, so the box that a guide gives away doesn't count here.
bool CoinTabItem::IsFreeAvailable() const { return row->price.itemCount < 1 && Left() > 0; }
bool CoinTabItem::IsLocked() const { return IslandLevel() < row->unlockLevel; }

// The flags must be set while IsFree still holds. Setting the first one ends the guide's free
// gift, so the next FishShopGift_2 costs its price again.
void CoinTabItem::Count() {
    if (IsFree() && row->shopId == ConstUtils::FishShopGift_2) EnergyShopMgr::state.isFreeOcenGiftReceived = true;
    if (IsFree() && row->shopId == ConstUtils::FishFeedGift) EnergyShopMgr::state.isFreeKelpBoxReceived = true;
    ++offer.m_totalPurchased;
    // After a refresh the saved list belongs to the new goods; a purchase of the old ones must not
    // use up their limit.
    if (IsOfOldStock()) return;
    // Prefab and tag together identify an offer, as the same prefab may be listed under different
    // tags.
    for (SaveData_ShopLimitedItem& each : *offers)
        if (each.m_prefabId == offer.m_prefabId && each.tag == offer.tag)
            each.m_totalPurchased = offer.m_totalPurchased;
}

// ---- the cell ----

void CoinTabItem::Show(Parts cell, std::function<void()> sold) {
    // Locked goes before sold out: a locked row shows only its lock, whatever has been bought.
    const bool isLocked = IsLocked(), isThere = !isLocked && IsLeft(), isFree = IsFree();
    Sprite& icon = cell.Get<Sprite>("Icon");
    if (const MatchObjectDefinition* kind = row->Definition()) {
        cell.Text("Name", kind->Name());
        UiAtlasUtils::SetCreateItemSpriteByType(icon, kind, iconSize, SpriteSizeType::BasedOnHeight);
    }
    icon.color = isThere ? Color{1, 1, 1, 1} : Color{1, 1, 1, 0.45f};
    // A free item is given once, whatever the row says: a row of 5 shows no count and gives 1.
    const int count = isFree ? 1 : row->reward.count;
    cell.Text("Count", isThere && count > 1 ? "x" + Globals::FormatWithCommas(count) : "");
    // A limit of 0 means unlimited, so there is no number to show.
    cell.Shown("Left", isThere && row->limitCount > 0);
    cell.Text("Left", Text::Format(ScriptLocalization::Get("Dialogs/ShopLimit"), Left()));
    cell.Shown("SoldOut", !isLocked && !isThere);
    cell.Shown("Lock", isLocked);
    cell.Shown("LockBtn", isLocked);
    cell.Text("LockBtn", Text::Format(ScriptLocalization::Get("Dialogs/ShopUnlockLevel"), row->unlockLevel));
    // This handler and those below keep a pointer to this item, so it has to live as long as the
    // cell can be tapped.
    cell.OnClick("LockBtn", [this] { TellLock(); });
    cell.Shown("Info", isThere);
    cell.OnClick("Info", [this] { ShowTip(); });
    cell.Shown("Buy", isThere && !isFree);
    cell.Shown("Free", isThere && isFree);

    Reward reward = row->reward;
    reward.count = count;
    // A free item still goes through a Sale, with a price of 0 and a deed of its own, so that it
    // is checked and counted like the others.
    Sale sale{isFree ? ItemData(row->price.currencyID, 0) : row->price, reward,
              isFree ? DeedID::TakeFreeGiftInShop : DeedID::BuyInShop};
    // A function rather than a value, because the stock, the island's level or the event can
    // change after the cell was drawn.
    sale.isLeft = [this] {
        const bool isWaterDrop = offer.extraShopType == 1;  // sold only while these run
        return IsLeft() && !IsLocked() && (!isWaterDrop || MainlandActivityManager::waterDropMgr.IsInEventTime());
    };
    sale.count = [this] { Count(); };
    if (!isFree) return sale.Offer(cell.Get<PriceTag>("Buy"), std::move(sold));
    cell.OnClick("Free", [sale, from = Ref(icon.Object()), sold = std::move(sold)] {
        // If the sale fails, neither the callback runs nor the shop closes.
        if (!sale.Make(*from)) return;
        sold();
        if (GuideManager::isGuiding()) InLevel_UIEventHandler::Instance()->OnHideNormalShopPanel(false);
    });
}

void CoinTabItem::ShowCoins(Parts cell, const ShopCoinData& pack, int index, std::function<void()> buy) {
    // Coin packs have none of these states, so the parts the template brings for them are hidden.
    for (const char* part : {"SoldOut", "Lock", "LockBtn", "Free"}) cell.Shown(part, false);
    cell.Term("Name", pack.Item_Key);
    Sprite& icon = cell.Get<Sprite>("Icon");
    UiAtlasUtils::SetCoinShopSpirite(icon, index);
    icon.color = {1, 1, 1, 1};
    ExtensionUtils::SetSpriteByHeight(icon, iconSize);
    cell.Text("Count", "");
    cell.Shown("Left", true);
    // The amount of coins stands where other goods show what is left, and "Count" stays empty.
    cell.Text("Left", "x" + Globals::FormatWithCommas(pack.RewardCount));
    cell.Shown("Info", true);
    // Holds the pack by reference, so the pack must outlive the cell.
    cell.OnClick("Info", [&pack] { ShowTipKey(ScriptLocalization::Get(pack.Item_Key), pack.tipKey); });
    cell.Shown("Buy", true);
    cell.Get<PriceTag>("Buy").Show({CurrencyID::Premium, pack.CostCount});
    cell.OnClick("Buy", std::move(buy));
}

// ---- what it tells ----

void CoinTabItem::ShowTip() const {
    const MatchObjectDefinition* kind = row->Definition();
    // Gift boxes with a menu open the dialog of their contents; everything else gets a plain text
    // tip.
    if (!kind)
        DebugTool::LogError("获取合成物数据失败:{}", row->reward.object);
    else if (row->isGiftBox && kind->GiftMenuID > 0)
        ShopInfoPop::Show(*kind);
    else
        ShowTipKey(kind->Name(), row->tipKey);
}

void CoinTabItem::TellLock() const {
    // Only a row that is locked and has the build type 无 (none) gets the first text.
    TipsManager::ShowTipKey(IsLocked() && row->buildType == BuildType::无 ? "Dialogs/ShopLockTip_1"
                                                                          : "Dialogs/ShopLockTip");
}
