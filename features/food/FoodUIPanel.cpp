/*
 * Runs the kitchen panel: it draws the chosen tab from the shared food data and passes taps on to
 * the managers that change that data. Fill picks the page and its rows, then the Show method of
 * that tab writes the cells and hangs their click handlers on them. Handlers change roleIndex or
 * openRecipe, or call a manager, and then either call Refresh or close the panel. On the orders
 * tab a dish goes from Make through Cook to Serve, with SpeedUp as the paid way there. Orders are
 * looked up anew by roleIndex at each of these steps, so an order that is gone by then simply ends
 * the step.
 */
#include "features/food/FoodUIPanel.h"

#include "engine/host/Clock.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "features/collection/SkinManager.h"
#include "features/food/FoodIngredientManager.h"
#include "features/food/FoodMakeMono.h"
#include "features/food/FoodManager.h"
#include "features/food/FoodPops.h"
#include "features/guides/GuideManager.h"
#include "features/guides/GuideMissionManager.h"
#include "features/guides/GuideSoftManager.h"
#include "game/assets/AudioManager.h"
#include "game/board/Board.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/flights/FlyTween.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/panels/UIUtil.h"
#include "game/ui/widgets/ItemCell.h"
#include "game/ui/widgets/PriceTag.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(FoodUIPanel)

// On its first level the island knows no dish yet.
static const bool shows = HudButton::Shows("FoodUIPanel", [] { return FoodManager::curUnlockFoodID > 0; });

// The values are indices into pages and are compared with Tab(), so their order has to match the
// order of the tabs and pages in the panel.
enum FoodTab { Orders, Recipes, Ingredients, Skins };

// Tab and character are set before the view opens, because OnShow and Fill read them while it
// opens. A character without an order does no harm: ShowOrders falls back to the first order of
// the list.
void FoodUIPanel::OpenOrders(int roleIndex) {
    auto* panel = UIUtil::Get<FoodUIPanel>(ConstUtils::FoodUIPanel);
    if (!panel) return;
    panel->currentTabIndex = Orders;
    panel->roleIndex = roleIndex;
    UIUtil::OpenView(panel);
}

void FoodUIPanel::Created() {
    SlidingPanel::Created();
    auto* dishes = pages[Recipes]->GetInChildren<ScrollView>(SceneObject::WithInactive);
    // An open recipe closes as soon as the list is dragged. The exchange clears openRecipe and
    // tells whether one was open, so a drag with nothing open costs no redraw.
    dishes->OnDragStarted.Add(this, [this] {
        if (std::exchange(openRecipe, 0)) Refresh();
    });
}

void FoodUIPanel::OnShow() {
    // The mark of its button is about them.
    if (TabRedShow(Orders)) currentTabIndex = Orders;
    // The base class goes first: rows is set in Fill, and the centring below needs the rows of the
    // orders page.
    SlidingPanel::OnShow();
    if (Tab() != Orders) return;
    // The chosen order may be the last of a long list.
    int row = 0;
    for (const FoodDataVO& order : FoodManager::recordFoodData) {
        // ShowOrders fills the rows from the same recordFoodData in the same order, so the
        // position in that list is also the index of the row. Leaving out or sorting rows there
        // would centre the wrong one here.
        if (order.roleIndex == roleIndex) rows->Object().GetInParents<ScrollView>()->CenterOn(*(*rows)[row]);
        ++row;
    }
}

bool FoodUIPanel::GetIsActiveAtIndex(int tab) const {
    // The looks open after level 5: at 5 the tab is still off, at 6 it is on. Without a current
    // level it stays off, and the check for one has to come before curLevel is read.
    return tab != Skins || (Game::CurrentLevel() && Game::CurrentLevel()->curLevel > 5);
}

bool FoodUIPanel::TabRedShow(int tab) const { return tab == Orders && FoodRedUtils::HaveFoddRed() != FoodRed::None; }

void FoodUIPanel::Fill() {
    SceneObject& page = *pages[size_t(Tab())];
    // Both are replaced at each fill, since they belong to the page of the current tab. Inactive
    // objects are searched too, so rows that are hidden at the moment are still found.
    rows = page.GetInChildren<Rows>(SceneObject::WithInactive);
    empty = page.Find("Empty");
    if (Tab() == Orders) ShowOrders();
    if (Tab() == Recipes)
        ShowRecipes();
    else
        openRecipe = 0;
    // Skins has no branch here, so this method writes no cells for that tab. Leaving the recipes
    // for another tab has already closed the open dish above.
    if (Tab() == Ingredients) ShowIngredients();
}

// What cooks goes on while the player looks.
void FoodUIPanel::EachFrame() {
    SlidingPanel::EachFrame();
    // The time is added before the checks, so it also grows on the other tabs. Back on the orders
    // the first frame may therefore redraw at once, and from then on it happens about once a
    // second.
    refreshTimer += Clock::FrameTime();
    if (!isOnShow || Tab() != Orders || refreshTimer < 1) return;
    refreshTimer = 0;
    Refresh();
}

// ---- orders ----

static void ShowDish(const Parts& parts, const char* path, const FoodData& food, float size) {
    UiAtlasUtils::SetCreateItemSpriteByType(parts.Get<Sprite>(path), &food.Kind(), size,
                                            SpriteSizeType::WidthAndHeight);
}
static void ShowIngredient(const Parts& parts, const char* path, const std::string& kind, float size) {
    UiAtlasUtils::SetCreateItemSpriteByType(parts.Get<Sprite>(path), MatchObjectDefinition::Find(kind), size,
                                            SpriteSizeType::WidthAndHeight);
}

void FoodUIPanel::ShowOrders() {
    const std::vector<FoodDataVO>& orders = FoodManager::recordFoodData;
    // The chosen character may have no order, for instance after its dish was served. Then the
    // first order is chosen, so that the details below have something to show. With no orders at
    // all roleIndex stays as it is and the details are hidden.
    if (!orders.empty() && !FoodManager::GetFoodVO(roleIndex)) roleIndex = orders.front().roleIndex;
    rows->Show(orders, [this](Parts row, const FoodDataVO& order) {
        const FoodMakeState state = order.GetState();
        row.Is(order.roleIndex);
        ShowDish(row, "Icon", order.Food(), 150);
        UiAtlasUtils::SetRoleIconSprite(row.Get<Sprite>("Role"), order.roleIndex + 1);
        // Each gift gets a small picture of its own instead of a number: a reward with count 3
        // puts its object into the list three times and so fills three cells.
        std::vector<std::string> gifts;
        for (const Reward& each : order.Food().GetRewardObj())
            gifts.insert(gifts.end(), size_t(each.count), each.object);
        row.Get<Rows>("Rewards").Show(gifts,
                                      [](Parts cell, const std::string& kind) { ShowIngredient(cell, "", kind, 50); });
        row.Shown("Chosen", order.roleIndex == roleIndex);
        // The three marks exclude each other, as each needs a different state. An order that
        // hasn't been started and still lacks something shows none of them.
        row.Shown("CanMake", state == FoodMakeState::NotMaking && order.CanMakeFood());
        row.Shown("Making", state == FoodMakeState::Making);
        row.Shown("Finished", state == FoodMakeState::Ready);
        // The role is copied into the handler, because the order is only a reference into the list
        // and the tap comes later.
        row.OnClick("", [this, role = order.roleIndex] {
            roleIndex = role;
            Refresh();
        });
    });
    Parts page(*pages[Orders]);
    page.Shown("Order", !orders.empty());
    if (const FoodDataVO* order = FoodManager::GetFoodVO(roleIndex)) ShowOrder(Parts(page["Order"]), *order);
}

static void ShowRole(Sprite& picture, int roleIndex) {
    // Orders count characters from 0, while FindRole and the role icons take numbers from 1, hence
    // the + 1: roleIndex 0 asks for role 1.
    const DrawnObject* role = DrawnObjectManager::Instance()->FindRole(roleIndex + 1);
    SkinManager& skins = *SkinManager::Instance();
    // The look in use is asked for by the prefab name of the character. If the character isn't
    // found, or has no definition for its look, the plain half portrait takes its place.
    const auto* look = role ? skins.GetSkinDefinition(skins.GetCurDrwanSkinID(role->Definition->PrefabName)) : nullptr;
    if (look)
        UiAtlasUtils::SetSpriteByAtlas(picture, look->Picture());
    else
        UiAtlasUtils::SetRoleIconSprite_Half(picture, roleIndex + 1);
    ExtensionUtils::SetSpriteByHeight(picture, 440);
}

void FoodUIPanel::ShowOrder(Parts page, const FoodDataVO& order) {
    const FoodMakeState state = order.GetState();
    const bool isMaking = state == FoodMakeState::Making, isOpen = state == FoodMakeState::NotMaking;
    // Only a dish that is cooking has time left. In the other states this is 0, and the Time and
    // Speed parts that are filled from it below are hidden.
    const int left = isMaking ? order.RemainTime() : 0;
    ShowRole(page.Get<Sprite>("Role"), order.roleIndex);
    page.Text("Name", order.Food().Kind().Name());
    ShowDish(page, "Dish", order.Food(), 320);
    page.Shown("Steam", isMaking);
    page.Get<Rows>("Needs").Show(order.Food().Ingredients().materials,
                                 [&](Parts cell, const MaterialOrder::Material& each) {
                                     ShowIngredient(cell, "Icon", each.kind, 150);
                                     // Once cooking has begun the ingredients are only a reminder:
                                     // they fade to 0.4 and both counts vanish, so that the stock
                                     // that is left doesn't look like a lack.
                                     cell.Get<Sprite>("Icon").color.a = isOpen ? 1 : 0.4f;
                                     cell.Shown("Enough", isOpen && each.IsComplete());
                                     cell.Shown("Missing", isOpen && !each.IsComplete());
                                     // Both labels get the same text, such as 2/5, and only one of
                                     // them is visible, so the template can style enough and
                                     // missing differently.
                                     const std::string count = fmt::format("{}/{}", each.present, each.needed);
                                     cell.Text("Enough", count);
                                     cell.Text("Missing", count);
                                 });
    page.Get<Rows>("Rewards").Show(order.Food().GetRewardObj(),
                                   [](Parts cell, const Reward& reward) { cell.Get<ItemCell>("").Show(reward); });

    // One of the buttons, which lie in one place.
    const std::string_view button = isOpen ? "Make" : !isMaking ? "Serve" : left > freeSeconds ? "Speed" : "Free";
    // While a dish cooks, the time left decides: 31 seconds show Speed, 30 already show Free,
    // because freeSeconds itself counts as free.
    for (std::string_view each : {"Make", "Speed", "Free", "Serve"}) page.Shown(each, each == button);
    page.Is(fmt::format("{} {}", order.roleIndex, button));
    page.OnClick("Make", [this] { Make(); });
    page.Shown("Time", isMaking);
    page.Text("Time/Text", ExtensionUtils::ParseTimer(left));
    // The price belongs to the time left at this redraw and is copied into the handler, so a tap
    // pays what the button showed. The redraw each second keeps it close to the clock.
    const int price = ExtensionUtils::GetCostByTime(left);
    page.Get<PriceTag>("Speed").Show({CurrencyID::Premium, price});
    page.OnClick("Speed", [this, price] { SpeedUp(price); });
    // This way goes around SpeedUp, so no gems are asked for. Whether the dish can be handed over
    // is left to EndMake in Serve.
    page.OnClick("Free", [this] {
        GuideSoftManager::EndUnlockMist();
        Serve();
    });
    page.OnClick("Serve", [this] { Serve(); });
    GuideSoftManager::GuideUnlockMistUI(page[isOpen ? "Make" : isMaking ? "Free" : "Serve"], {0, 80, 0});
}

// Who can't buy them yet.
static void TellMissing(const FoodData& food) {
    // Builds a list such as "A x3, B x1": with 5 needed and 2 present the first entry says x3. The
    // comma is put before an entry only if the text isn't empty, and kinds without a definition
    // are left out.
    std::string missing;
    for (const MaterialOrder::Material& each : food.Ingredients().materials)
        if (const auto* kind = MatchObjectDefinition::Find(each.kind); kind && !each.IsComplete())
            missing += fmt::format("{}{} x{}", missing.empty() ? "" : ", ", kind->Name(), each.needed - each.present);
    TipsManager::ShowTip(ScriptLocalization::Format("Food/MissingNow", missing));
}

void FoodUIPanel::Make() {
    const FoodDataVO* order = FoodManager::GetFoodVO(roleIndex);
    // While isShowTween is set a tap is ignored, so cooking can't be started in the middle of it.
    if (!order || isShowTween) return;
    if (order->CanMakeFood()) return Cook();
    // Buying is offered only after guide 21. Until then a tip lists what is missing and nothing
    // else happens.
    if (!GuideManager::IsAlreadyGuide(21)) return TellMissing(order->Food());
    // The definition keeps a reference to the dish, not a copy, so the dish must outlive the
    // dialog. The callback asks for the order again through Cook instead of keeping the pointer
    // from here.
    auto offer = std::make_shared<BuyFoodDefinition>(order->Food());
    offer->SetCallbacks({this, [this] { Cook(); }}, {});
    PopupManager::Show(offer->SetShowOrder(false), PopupAdditionMode::STACK);
}

void FoodUIPanel::Cook() {
    FoodDataVO* order = FoodManager::GetFoodVO(roleIndex);
    // StartMake has the last word, also after a purchase. If it refuses, there is no sound, no
    // flight and no redraw.
    if (!order || !order->StartMake()) return;
    AudioManager::Instance()->PlayByClipName("SFX_Food_Cook");
    Parts page = Parts(*pages[Orders])["Order"];
    int slot = 0;
    // The flights start from the cells of the Needs rows, which were filled from this same list of
    // materials. They are set off before Refresh redraws those cells for the cooking state.
    for (const MaterialOrder::Material& each : order->Food().Ingredients().materials)
        if (const MatchObjectDefinition* kind = MatchObjectDefinition::Find(each.kind))
            FlyTween::PlayCreateTween(*kind, *page.Get<Rows>("Needs")[slot++], page["Dish"], FliesFrom::Screen);
    Refresh();
}

void FoodUIPanel::Serve() {
    // Taken before EndMake, and counted from 1 as the guide calls expect it.
    const int role = roleIndex + 1;
    // A refusal is told to the player as a lack of space. The panel closes in both cases, so that
    // the player sees the character on the board.
    if (FoodManager::EndMake(roleIndex)) {
        AudioManager::Instance()->PlayByClipName("SFX_Food_Serve");
        GuideMissionManager::MoveCameraToRole(role);
    } else {
        TipsManager::ShowTipKey("Script/Dialog_NotEnoughSpace_Title");
        GuideMissionManager::FindRole(role);
    }
    OnClickClose();
}

// The dish may be done by now, and is never paid for without room for it.
void FoodUIPanel::SpeedUp(int price) {
    const FoodDataVO* order = FoodManager::GetFoodVO(roleIndex);
    if (!order) return;
    if (!Board::Instance()->BoardTooFullForCreat())
        return TipsManager::ShowTipKey("Script/Dialog_NotEnoughSpace_Title");
    // The order of the two tests matters: a dish that became ready since the last redraw is served
    // without reaching Pay. Otherwise it is served only if the payment succeeds.
    if (order->GetState() == FoodMakeState::Ready || PriceTag::Pay({CurrencyID::Premium, price})) Serve();
}

// ---- all dishes ----

void FoodUIPanel::ShowRecipes() {
    std::vector<const FoodData*> dishes;
    for (auto [id, food] : FoodManager::foodDataList) dishes.push_back(&food);
    rows->Show(dishes, [this](Parts cell, const FoodData* food) {
        const bool isKnown = FoodManager::IsUnlocked(*food), isOpen = openRecipe == food->ID;
        ShowDish(cell, "Icon", *food, 230);
        Sprite& icon = cell.Get<Sprite>("Icon");
        // Cells may still carry the grey material from an earlier fill, so it is removed before
        // unknown dishes get it again.
        icon.material = nullptr;
        if (!isKnown) UiAtlasUtils::SetSpriteGreyInPanel(icon);
        cell.Text("Name", food->Kind().Name());
        // The name, the level and the ingredients take turns: an unknown dish shows the level it
        // needs, a known one its name, and an open one its ingredients instead of the name.
        cell.Shown("Name", isKnown && !isOpen);
        cell.Text("Level", ScriptLocalization::Format("Dialogs/Food_Level", food->UnLockLevel));
        cell.Shown("Level", !isKnown);
        cell.Shown("Needs", isOpen);
        cell.Get<Rows>("Needs").Show(
            food->Ingredients().materials,
            [](Parts need, const MaterialOrder::Material& each) { ShowIngredient(need, "", each.kind, 110); });
        cell.OnClick("", [this, id = food->ID, isKnown] {
            if (!isKnown) return;
            // A second tap on the open dish closes it. A tap on another one moves openRecipe
            // there, so at most one dish is open.
            openRecipe = openRecipe == id ? 0 : id;
            Refresh();
        });
    });
}

// ---- the stock ----

void FoodUIPanel::ShowIngredients() {
    std::vector<IngredientType> held;
    // The index in the stock is the value of the IngredientType, so the two must keep the same
    // order. Kinds with a count of 0 get no cell.
    for (int i = 0; i < int(FoodIngredientManager::stock.size()); ++i)
        if (FoodIngredientManager::GetIngredientCount(IngredientType(i)) > 0) held.push_back(IngredientType(i));
    rows->Show(held, [this](Parts cell, IngredientType type) {
        // No dish needs these any more. They are greyed and marked, and only they react to a tap,
        // with the offer to exchange them.
        const bool isRetired = std::ranges::count(FoodManager::PlayerRemoveIngredientList, type) > 0;
        const std::string kind = ChainNameManager::GetIngredientChainName(type);
        ShowIngredient(cell, "Icon", kind, 160);
        Sprite& icon = cell.Get<Sprite>("Icon");
        icon.material = nullptr;
        if (isRetired) UiAtlasUtils::SetSpriteGreyInPanel(icon);
        cell.Text("Name", MatchObjectDefinition::Find(kind)->Name());
        cell.Text("Count", "x" + Globals::FormatWithCommas(FoodIngredientManager::GetIngredientCount(type)));
        cell.Shown("RedMark", isRetired);
        cell.OnClick("", [this, type, isRetired] {
            if (!isRetired) return;
            auto offer = std::make_shared<ExchangeFoodDefinition>(type);
            // The callback redraws the stock, so that an ingredient with nothing left loses its
            // cell.
            offer->SetCallbacks({this, [this] { Refresh(); }}, {});
            PopupManager::Show(offer->SetShowOrder(false), PopupAdditionMode::STACK);
        });
    });
}
