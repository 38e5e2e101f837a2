/*
 * Runs the shop panel with its four tabs, and the HUD button that opens it. RowsOf gathers the
 * rows of a tab from the three catalogues, and everything else builds on it: the list, the counts
 * on the tabs and the button's badge. Fill draws the current tab through SetInfo; a tap on a price
 * goes through Event_Pressed to CompletePurchase, which places the object, takes the payment and
 * refreshes. Rows are passed as pointers into the catalogues, so these must not be reloaded while
 * the panel uses them.
 */
#include "features/shops/menu/Component_Ui_UberShop.h"

#include "engine/host/Screen.h"
#include "engine/text/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "features/shops/Sale.h"
#include "features/shops/menu/Component_Ui_BuildMenu.h"
#include "features/shops/menu/Component_Ui_PremiumCurrencyMenu.h"
#include "features/shops/menu/Component_Ui_ShopMenu.h"
#include "features/shops/menu/Component_Ui_TimedShopMenu.h"
#include "features/shops/state/ShopSaveManager.h"
#include "features/tasks/DailyQuestManager.h"
#include "game/board/CameraManager.h"
#include "game/board/Level.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Game.h"
#include "game/economy/Currencies.h"
#include "game/economy/PurchaseHistory.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/Rarity.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/GenericDialogs.h"
#include "game/ui/flights/FloatingText.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/panels/UIUtil.h"
#include "game/ui/widgets/GuiManager.h"
#include "game/ui/widgets/PriceTag.h"
#include "game/ui/widgets/TabButtons.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(Component_Ui_UberShop, OnClickGems)

// ---- it comes and goes ----

static constexpr const char* panel = "UberShop";
static Component_Ui_UberShop* Shop() { return UIUtil::Get<Component_Ui_UberShop>(panel); }

void Component_Ui_UberShop::Show(ShopTab tab) {
    // Chosen before the panel opens, so that it does not first fill with the tab used last.
    Shop()->currentTabIndex = tab;
    Show();
}
void Component_Ui_UberShop::Show() { UIUtil::OpenView(Shop()); }
bool Component_Ui_UberShop::IsShown() { return UIUtil::IsOnShow(panel); }
void Component_Ui_UberShop::GiveWay() {
    if (IsShown()) Shop()->OnHide(false);
}

void Component_Ui_UberShop::OnShow() {
    // Covers the mystery again at each opening. It is set ahead of the base call so that anything
    // filled from there already sees it.
    isMysteryCovered = true;
    SlidingPanel::OnShow();
}
void Component_Ui_UberShop::Closed() {
    // Takes back the offset that CompletePurchase sets to keep the view clear of the panel.
    if (CameraManager* camera = CameraManager::Instance()) camera->SetCameraCenterOffset(0, 0, 0, 0);
    if (Game::InAHomeArea()) TvSaveLoad::AutoSaveLevel();
}
void Component_Ui_UberShop::_OnUpdate() {
    // Fill resets this flag, so a change of funds leads to one refresh and not to one in each
    // frame.
    if (Currencies::areShopPipsOld) Refresh();
}
void Component_Ui_UberShop::OnClickGems() { Component_Ui_PremiumCurrencyMenu::TriggerMenu(true); }

// ---- what there is ----

Component_Ui_UberShop::Lines Component_Ui_UberShop::RowsOf(int tab) {
    Lines lines;
    const Level* level = Game::CurrentLevel();
    // Without a level there are no tags to match and nothing is for sale.
    if (!level) return lines;
    const bool isHome = Game::InAHomeArea();
    if (tab == TimedShop && isHome && DailyQuestManager::IsEnabled())
        for (const auto& each : Component_Ui_TimedShopMenu::Chosen()) lines.push_back(&each);
    if (tab == EggShop || tab == ChestShop) {
        const std::vector<std::string>& tags = level->Data().ShopTags;
        for (const auto& each : Component_Ui_ShopMenu::MenuItemDefinitions)
            if ((tab == EggShop ? each.ShowInShopMenu_Eggs && !Game::InAnEventArea() : each.ShowInShopMenu_Chest) &&
                each.CanShowInShop() &&
                std::find_first_of(tags.begin(), tags.end(), each.Tags.begin(), each.Tags.end()) != tags.end())
                lines.push_back(&each);
    }
    if (tab == Build)
        for (const auto& each : Component_Ui_BuildMenu::MenuItemDefinitions)
            if (each->ObjectDef && each->Left() != 0 && (isHome ? each->ShowInHomeMenu : each->ShowInLevelMenu))
                lines.push_back(each.get());
    // Returns before the sort, since the timed offers must keep the order of their slots: the last
    // line is taken for the mystery.
    if (tab == TimedShop) return lines;

    // What has to wait for stars comes last.
    std::sort(lines.begin(), lines.end(), [](const ShopMenuRow* one, const ShopMenuRow* other) {
        // Open rows go by order, locked ones by the stars they need. An open row of order 5 comes
        // first, then a locked one for 20 stars, then one for 40, even if the last has order 1.
        if (one->Locked() != other->Locked()) return other->Locked();
        return one->Locked() ? one->StarsToUnlock < other->StarsToUnlock : one->order < other->order;
    });
    return lines;
}

bool Component_Ui_UberShop::IsOpen(int tab) {
    // A row that is ready to be unlocked counts, and so does one that is sold out; a tab is closed
    // only if all its rows wait for stars or it has none.
    return std::ranges::any_of(RowsOf(tab), [](const ShopMenuRow* each) { return !each->Locked(); });
}
bool Component_Ui_UberShop::GetIsActiveAtIndex(int tab) const { return IsOpen(tab); }

static bool CanPay(const ShopMenuRow& row) {
    return !row.Locked() && row.Left() != 0 && Currencies::CanAfford(row.CurrencyType, row.GetCurrentCost());
}

int Component_Ui_UberShop::GetPipCountAtIndex(int tab) {
    Lines lines = RowsOf(tab);
    // The hidden mystery cannot be bought yet, so it must not add to the count.
    if (tab == TimedShop && !Component_Ui_TimedShopMenu::IsMysteryItemUnlocked() && !lines.empty()) lines.pop_back();
    return int(std::count_if(lines.begin(), lines.end(), [](const ShopMenuRow* each) { return CanPay(*each); }));
}
int Component_Ui_UberShop::GetNewItemCountAtIndex(int tab) {
    // The timed tab is new as a whole, so this is 0 or 1. Other tabs count the rows that wait for
    // a tap to unlock.
    if (tab == TimedShop) return !Component_Ui_TimedShopMenu::HaveItemsBeenSeen();
    Lines lines = RowsOf(tab);
    return int(
        std::count_if(lines.begin(), lines.end(), [](const ShopMenuRow* each) { return each->ReadyToUnlock(); }));
}

// ---- its button ----

static constexpr std::array tabs{Component_Ui_UberShop::TimedShop, Component_Ui_UberShop::EggShop,
                                 Component_Ui_UberShop::ChestShop, Component_Ui_UberShop::Build};

bool Component_Ui_UberShop::SellsHere() { return std::ranges::any_of(tabs, IsOpen); }
int Component_Ui_UberShop::PipCount() {
    int count = 0;
    for (ShopTab tab : tabs) count += GetPipCountAtIndex(tab);
    return count;
}
bool Component_Ui_UberShop::HasNewItems() {
    // IsOpen is needed because the timed offers read as unseen by default, even where that tab
    // sells nothing; the button would be marked there without cause.
    return std::ranges::any_of(tabs, [](ShopTab tab) { return IsOpen(tab) && GetNewItemCountAtIndex(tab) > 0; });
}
static const bool joined[]{
    HudButton::Shows(panel, Component_Ui_UberShop::SellsHere),
    HudButton::Marks(panel, Component_Ui_UberShop::HasNewItems),
    HudButton::Badge(panel, [] { return std::to_string(Component_Ui_UberShop::PipCount()); }),
};

// ---- what it shows ----

void Component_Ui_UberShop::Fill() {
    // Cleared before the counts are taken, so a change made while filling asks for another refresh
    // instead of being lost.
    Currencies::areShopPipsOld = false;
    // Only a visible panel counts as seen. It comes before the tabs are marked, so the timed tab
    // loses its mark in the same pass.
    if (Tab() == TimedShop && IsShown()) Component_Ui_TimedShopMenu::SetItemsSeen(true);
    time->Count([] { return DailyQuestManager::GetTimeRemaining().TotalSeconds(); });
    time->Object().SetActive(DailyQuestManager::IsEnabled());
    dialog->Find("Gems/Lock")->SetActive(!Game::CanMakePurchase());
    for (size_t i = 0; i < TabButtons.size(); ++i)
        if (auto* marks = TabButtons[i]->Get<Component_Ui_ShopButton>()) {
            // The position of a button is the number of its tab.
            marks->SetPipStatus(GetPipCountAtIndex(int(i)));
            marks->SetNewItemStatus(GetNewItemCountAtIndex(int(i)) > 0);
        }
    rows->Show(RowsOf(Tab()), [this](Parts cell, const ShopMenuRow* row) { SetInfo(cell, *row); });
}

// ---- a line ----

void Component_Ui_UberShop::SetInfo(Parts cell, const ShopMenuRow& row) {
    const MatchObjectDefinition& thing = *row.ObjectDef;
    // Compares addresses, which works because RowsOf hands out pointers into the same cached list
    // each time.
    const bool isMystery = Tab() == TimedShop && &row == RowsOf(TimedShop).back();
    const bool isHidden = isMystery && !Component_Ui_TimedShopMenu::IsMysteryItemUnlocked();
    // Hidden means that other offers are not sold out yet; covered also includes a mystery that
    // may be revealed but was not in this opening. A price above the base shows an earlier
    // purchase: with a base of 100 and an increment of 20 it is 120 after the first, and the row
    // stays uncovered when the shop opens again.
    const bool isCovered = isMystery && (isHidden || (isMysteryCovered && row.GetCurrentCost() == row.BaseCost));
    const bool isLocked = !row.Unlocked(), canUnlock = row.ReadyToUnlock(), isSoldOut = row.Left() == 0;

    cell.Is(isCovered || canUnlock ? "?" : row.SaveID);
    cell.Text("Name", isCovered ? "?" : thing.Name());
    if (thing.Rarity) thing.Rarity->FormatRarityLabel(cell.Get<Label>("Name"));
    cell.Text("Level", isCovered || !thing.HasVisibleLevel() ? "" : thing.GetVisibleLevelText());
    cell.Shown("Icon", !isCovered);
    UiAtlasUtils::SetCreateItemSpriteByType(cell.Get<Sprite>("Icon"), &thing, 150, SpriteSizeType::WidthAndHeight);
    // Black leaves just the outline of a locked thing. The default colour is set as well, so a
    // cell filled again after the unlock does not stay black.
    cell.Get<Sprite>("Icon").color = isLocked ? Color{0, 0, 0, 1} : Color{};
    cell.Shown("Mystery", isCovered);
    cell.Shown("Lock", isLocked || canUnlock);
    cell.Text("Lock/Stars", fmt::format("{}/{}", LevelDataManager::TotalStarsEarned(), row.StarsToUnlock));

    cell.Shown("Left", isHidden || isSoldOut || row.Left() > 0);
    // Hidden goes before sold out, so a covered mystery does not give away its stock.
    if (isHidden || isSoldOut)
        cell.Term("Left", isHidden ? "ShopMenu/Others_First" : "ShopMenu/Sold_Out");
    else
        cell.Text("Left", Text::Format(ScriptLocalization::Get("Script/Smart_Timed_Shop_Quantity_Left"), row.Left()));

    // All other offers are sold out, and only the player's tap is missing.
    const bool canReveal = isCovered && !isHidden;
    cell.Shown("Open", canUnlock || canReveal);
    cell.Term("Open", canReveal ? "ShopMenu/Reveal" : "Script/TapToUnlock");
    // One button serves two purposes. A reveal lasts only until the panel is opened again, while
    // an unlock is recorded under the row's Save ID.
    cell.OnClick("Open", [this, &row, canReveal] {
        if (canReveal)
            isMysteryCovered = false;
        else
            ShopSaveManager::NewUnlockActivated(row.SaveID);
        Refresh();
    });
    // Never appears together with Open: a row must first be unlocked or revealed before its price
    // can be tapped.
    cell.Shown("Buy", !isLocked && !canUnlock && !isCovered && !isSoldOut);
    cell.Get<PriceTag>("Buy").Show({row.CurrencyType, row.GetCurrentCost()});
    cell.OnClick("Buy", [this, &row] { Event_Pressed(row); });
}

// ---- a purchase ----

// Gems are never spent without a question.
void Component_Ui_UberShop::Event_Pressed(const ShopMenuRow& row) {
    const int cost = row.GetCurrentCost();
    // Other currencies and free rows need no question.
    if (row.CurrencyType != CurrencyID::Premium || cost < 1) return CompletePurchase(row);
    // Checked before the question, so the player is not asked to confirm what cannot be paid.
    if (!Currencies::CanAfford(CurrencyID::Premium, cost)) return Currencies::ShowNotEnoughPremiumCurrency(true);
    auto question = ModalDialogDefinition::PurchaseConfirmation(
        ScriptLocalization::Get("Script/Dialog_ConfirmPurchase_Header"),
        Text::Replace(ScriptLocalization::Get("Script/Dialog_ConfirmPurchase_Body"), "{NAME}", row.ObjectDef->Name()),
        CurrencyID::Premium, cost, row.ObjectDef, {this, [this, &row] { CompletePurchase(row); }}, {}, true, true);
    PopupManager::Show(question->SetShowOrder(false), PopupAdditionMode::STACK);
}

void Component_Ui_UberShop::CompletePurchase(const ShopMenuRow& row) {
    // Fixed before the sale, because Bought can raise the price of the row.
    const ItemData price{row.CurrencyType, row.GetCurrentCost()};
    // In the middle of what is seen of the board.
    const int covered = int(GuiManager::GuiPixelsToScreenPixels(dialog->Get<Widget>()->Height()));
    CameraManager& camera = *CameraManager::Instance();
    // The middle between the edge of the panel and the far edge of the screen: with a height of
    // 1000 and 400 covered it is 700, halfway from 400 to 1000.
    Vec3 middle = camera.ScreenToWorld({float(Screen::Width()) / 2, float(Screen::Height() + covered) / 2});

    DrawnObject* made = nullptr;
    Sale sale{price, {CurrencyID::NONE, 0}};
    // It comes before it is paid for: without room for it nothing is taken.
    sale.isLeft = [&] {
        // Sold out answers false. Too little money answers true without making anything, so the
        // lack of funds is left to the sale and is not mistaken for a lack of room.
        if (row.Left() == 0 || !Currencies::CanAfford(price.currencyID, price.itemCount)) return row.Left() != 0;
        made = row.Make(
            {.shakeCamera = true, .searchCenter = &middle, .particleZPush = 0.5f, .swType = SwoopType::Output});
        return made != nullptr;
    };
    // Both counts are needed: Bought updates what the row itself keeps, and the purchase history
    // is what limited buildings read in Left.
    sale.count = [&] {
        row.Bought();
        PurchaseHistoryManager::IncPurchaseCount(row.ObjectDef->PrefabName);
    };
    if (!sale.Make(Object())) {
        // Speaks of missing space only if nothing was made although the row could be paid for;
        // otherwise a player short of money would be told to clear the board.
        if (!made && CanPay(row))
            PopupManager::Show(ModalGeneric1ButtonDefinition::Simple1Button(
                                   ScriptLocalization::Get("Script/Dialog_NotEnoughSpace_Title"),
                                   ScriptLocalization::Get("Script/Dialog_NotEnoughSpace_Body"))
                                   ->SetShowOrder(false),
                               PopupAdditionMode::STACK);
        return;
    }
    FloatingText::CreateInfoText(fmt::format("+{}!", row.ObjectDef->Name()), InfoTextColorID::Green, *made);
    camera.SetFollowTarget(made, true);
    // The purchase may have used up the last thing on offer here, such as a limited building. The
    // panel then closes, and the offset below is not set, as nothing covers the board any more.
    if (!SellsHere()) return OnClickClose();
    camera.SetCameraCenterOffset(0, 0, covered, 0);
    Refresh();
}
