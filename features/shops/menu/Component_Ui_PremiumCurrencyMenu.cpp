/*
 * Lists the gem packs that can still be bought and passes a chosen one to billing, or to the daily
 * pass dialog if it is a subscription. TriggerMenu is the way in, both for the GemsWanted moment
 * and for the world map button; it hides the shop, remembers whether it was open, and Closed
 * brings it back. Fill picks and sorts the packs and SetInfo draws each one. The rows keep
 * references into the shared pack definitions, which must therefore outlive them.
 */
#include "features/shops/menu/Component_Ui_PremiumCurrencyMenu.h"

#include <algorithm>

#include "engine/text/Text.h"
#include "engine/ui/Sprite.h"
#include "features/passes/daily/DailyGemsDialogs.h"
#include "features/passes/daily/DailyPass.h"
#include "features/shops/menu/Component_Ui_UberShop.h"
#include "features/shops/purchases/PayUtils.h"
#include "features/shops/purchases/PremiumCurrencyPackDefinition.h"
#include "features/shops/state/ShopSaveManager.h"
#include "game/board/LevelData.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/KessaryAppConfig.h"
#include "game/core/Moments.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/GenericDialogs.h"
#include "game/ui/panels/UIUtil.h"
#include "game/ui/widgets/ItemCell.h"

DESCRIBE(Component_Ui_PremiumCurrencyMenu)
DESCRIBE(Component_Ui_WorldPremiumShortcut, Event_Tapped)

// ---- it comes and goes ----

static constexpr const char* panel = "PremiumCurrencyMenu";

bool Component_Ui_PremiumCurrencyMenu::IsShown() { return UIUtil::IsOnShow(panel); }

void Component_Ui_PremiumCurrencyMenu::TriggerMenu(bool isRevealedFromShop) {
    auto* menu = UIUtil::Get<Component_Ui_PremiumCurrencyMenu>(panel);
    if (!menu || IsShown()) return;
    // Must be read before GiveWay, which hides the shop and would make IsShown false. The caller's
    // flag counts too, so either is enough to bring the shop back.
    menu->isRevealedViaShop = isRevealedFromShop || Component_Ui_UberShop::IsShown();
    Component_Ui_UberShop::GiveWay();
    if (UIUtil::IsPurchaseShopPanelShow()) UIUtil::GetNormalUIPanel("PurchaseShopPanel")->OnHide(false);
    UIUtil::OpenView(menu, false);
}
static const bool opens = Moments::GemsWanted.Join("gem packs", Component_Ui_PremiumCurrencyMenu::TriggerMenu);

void Component_Ui_PremiumCurrencyMenu::Closed() {
    // The exchange clears the flag in the same step, so one opening from the shop leads to at most
    // one return. It is cleared during a scene change too, though the shop is not shown then.
    if (std::exchange(isRevealedViaShop, false) && !Game::IsChangingScenes) Component_Ui_UberShop::Show();
}

// ---- packs ----

static bool IsSoldOut(const PremiumCurrencyPackDefinition& pack) {
    // A subscription is held back only while the daily pass runs and can be offered again
    // afterwards. Another pack drops out for good after its first purchase, and only if it is
    // limited to one.
    return pack.IsSubscription() ? DailyPass::IsRunning()
                                 : pack.LimitToOne && ShopSaveManager::HardCoinEverPurchased(pack.OrrinID);
}

void Component_Ui_PremiumCurrencyMenu::Fill() {
    std::vector<const PremiumCurrencyPackDefinition*> packs;
    for (const auto& each : PremiumCurrencyPackDefinition::Definitions)
        if (each->IsCurrencyPack && !IsSoldOut(*each)) packs.push_back(each.get());
    // Lower Sort values come first. Packs with equal values may appear in either order, as
    // std::sort does not keep their sequence.
    std::sort(packs.begin(), packs.end(), [](auto* one, auto* other) { return one->Sort < other->Sort; });
    rows->Show(packs, [this](Parts cell, const PremiumCurrencyPackDefinition* pack) { SetInfo(cell, *pack); });
}

void Component_Ui_PremiumCurrencyMenu::SetInfo(Parts cell, const PremiumCurrencyPackDefinition& pack) {
    std::string gems = Globals::FormatWithCommas(pack.NumberOfGems);
    // A subscription shows its days together with the gems, any other pack a plain sum such as
    // "+1,200".
    cell.Text("Amount", pack.IsSubscription() ? ScriptLocalization::Format("Script/Days", pack.SubscriptionDays, gems)
                                              : "+" + gems);
    cell.Picture("Icon", pack.IconPrefab);
    cell.Shown("Tag", !pack.SizzleTextLocKey.empty());
    if (!pack.SizzleTextLocKey.empty()) cell.Term("Tag", pack.SizzleTextLocKey);
    cell.Shown("Value", pack.HasValueStamp());
    cell.Text("Value", Text::Replace(ScriptLocalization::Get("Script/ValueMultiple"), "{0}", pack.ValueStampText));
    cell.Shown("Star", pack.LimitToOne || pack.IsSubscription());
    // The cell has three bonus places, so further bundle items are not drawn. A place without an
    // item is hidden explicitly.
    for (size_t i = 0; i < 3; ++i) {
        std::string bonus = fmt::format("Bonus{}", i + 1);
        // The size check has to come before the index. The lookup at the end also matters later:
        // ShowInfoForBonusItem dereferences the same lookup without a test, and only places that
        // passed here get a click handler.
        const bool isThere = KessaryAppConfig::PREMIUM_SHOP_2_STATE == 1 && i < pack.BundleItems.size() &&
                             MatchObjectDefinition::Find(pack.BundleItems[i].BundleItemID);
        cell.Shown(bonus, isThere);
        if (!isThere) continue;
        const BundleItem& item = pack.BundleItems[i];
        cell.Get<ItemCell>(bonus).Show(Reward(item.BundleItemID, item.Amount));
        // Captures the item inside the pack's own list and not a local copy, so it is still there
        // when the click comes after this method has ended.
        cell.OnClick(bonus, [this, &item] { ShowInfoForBonusItem(item); });
    }
    cell.Text("Buy", pack.LocalizedCost());
    cell.OnClick("Buy", [this, &pack] { Event_Pressed(pack); });
}

void Component_Ui_PremiumCurrencyMenu::Event_Pressed(const PremiumCurrencyPackDefinition& pack) {
    if (pack.IsSubscription())
        Component_Ui_ModalDailyPassConfirm::ShowForSubscription(pack);
    else
        Billing::TryMakePurchase(pack);
    // Closes right after the request is handed over, without waiting for the purchase to end.
    OnClickClose();
}

void Component_Ui_PremiumCurrencyMenu::ShowInfoForBonusItem(const BundleItem& item) {
    // Other kinds of bundle item have no details to show, so a tap on them does nothing.
    if (item.Type != BundleItemType::IN_GAME_ITEM && item.Type != BundleItemType::MONSTER) return;
    const MatchObjectDefinition& thing = *MatchObjectDefinition::Find(item.BundleItemID);
    // The level takes a line of its own above the text and leaves no blank line when there is
    // none.
    std::string text = thing.HasVisibleLevel() ? thing.GetVisibleLevelText() + "\n" : "";
    text += item.Type == BundleItemType::MONSTER
                ? fmt::format("{}: {}", ScriptLocalization::Get("Script/DragonPower"), thing.DragonPower)
                : thing.DescriptionShort_Base();
    auto info = ModalGeneric1ButtonDefinition::About(&thing, thing.Name(), text);
    PopupManager::Show(info->SetShowOrder(false), PopupAdditionMode::STACK);
}

// ---- on the world map ----

void Component_Ui_WorldPremiumShortcut::Created() {
    constexpr int k_LEVEL_STARS_TO_UNLOCK = 30;
    // Decided once, on creation: 29 level stars hide the button, 30 show it.
    Object().SetActive(LevelDataManager::TotalLevelStarsEarned >= k_LEVEL_STARS_TO_UNLOCK);
}
void Component_Ui_WorldPremiumShortcut::Event_Tapped() { Component_Ui_PremiumCurrencyMenu::TriggerMenu(false); }
