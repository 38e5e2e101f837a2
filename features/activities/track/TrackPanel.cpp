/*
 * Shows the track of the event called `event`: its texts and time, a row for each level, and the
 * pass. A tap on anything ready takes all that is ready, and until the delay of ReceiveAll has
 * passed, isReceiving blocks further taps and puts off closing. Closing pays what is still due,
 * and Closed clears an event that was already over when the panel opened.
 */
#include "features/activities/track/TrackPanel.h"

#include "engine/tween/After.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/ScrollView.h"
#include "features/activities/track/TrackedEvent.h"
#include "features/collection/AtlasRedUtils.h"
#include "features/collection/SingleAtlasPop.h"
#include "features/collection/SkinManager.h"
#include "features/shops/coin/ShopInfoPop.h"
#include "features/shops/purchases/PayUtils.h"
#include "features/shops/purchases/PurchaseShopData.h"
#include "game/core/Game.h"
#include "game/core/framework/UPlayerUtils.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/PopupManager.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/motion/BouncingArrow.h"
#include "game/ui/widgets/ItemCell.h"

DESCRIBE(TrackPanel, event, autoReceiveTime, OnClickBuy, OnClickAtlasBtn, OnClickHintUI)
DESCRIBE(TrackView)
DESCRIBE(EventRewardTip)

static constexpr auto all = SceneObject::WithInactive;

// Looked up at each call. A name without an event throws, so callers use the result without a
// check.
TrackedEvent& TrackPanel::Event() const {
    TrackedEvent* found = TrackedEvent::Find(event);
    if (!found) throw std::logic_error("there is no event called " + event);
    return *found;
}

void TrackPanel::Created() {
    SlidingPanel::Created();
    rows = dialog->Find("Levels")->GetInChildren<Rows>(all);
    // The tip doesn't follow its cell.
    auto* tip = dialog->GetInChildren<EventRewardTip>(all);
    if (auto* list = rows->Object().GetInParents<ScrollView>(); tip && list)
        list->OnDragStarted.Add(tip, &EventRewardTip::Hide);
}
// One tap may take many rewards: all show together.
void TrackPanel::_OnUpdate() {
    // While a view still plays, isChanged stays set and the next update tries again.
    if (!isChanged || std::ranges::any_of(dialog->GetAllInChildren<TrackView>(), &TrackView::IsPlaying)) return;
    isChanged = false;
    if (isOnShow) Refresh();
}

// ---- what it shows ----

void TrackPanel::Fill() {
    TrackedEvent& about = Event();
    Parts parts(*dialog);
    auto write = [&](const char* node, const std::string& text) {
        // A dialog needn't have all of the nodes; what it lacks is skipped, here and below.
        if (!text.empty() && dialog->Find(node)) parts.Text(node, text);
    };
    write("Title", about.Title());
    write("Text", about.Description());
    // Once its time is over, the pass is no longer for sale.
    Callback<> atEnd;
    // Set only while time is left, so that a panel filled after the end asks for no further
    // Refresh.
    if (about.SecondsLeft() > 0) atEnd = {this, [this] { Refresh(); }};
    if (time) time->Count([&about] { return about.SecondsLeft(); }, atEnd);
    if (time) time->Object().SetActive(!about.isOver);
    if (SceneObject* bar = dialog->Find("Progress")) {
        BattlePassIconBase::Exp exp{about.track.CurrentExp(), about.track.CurrentMaxExp()};
        // The maximum is 0 for a track without levels, which mustn't divide.
        bar->Get<Slider>()->SetValue(exp.max ? float(exp.now) / float(exp.max) : 0);
        Parts(*bar).Text("Text", fmt::format("{}/{}", exp.now, exp.max));
        if (bar->Find("Level")) Parts(*bar).Text("Level", std::to_string(about.track.CurrentLevel()));
    }
    std::vector<int> levels;
    for (int level = 1; level <= int(about.track.levels.size()); ++level) levels.push_back(level);
    rows->Show(levels, [&](Parts row, int level) {
        row.Is(level);
        if (row.whole.Find("Level")) row.Text("Level", about.LevelText(level));
        if (SceneObject* bar = row.whole.Find("Bar")) bar->Get<Slider>()->SetValue(about.track.Progress(level));
        if (SceneObject* free = row.whole.Find("Free")) ShowCell(*free, level, TrackSide::Free);
        if (SceneObject* bought = row.whole.Find("Bought")) ShowCell(*bought, level, TrackSide::Bought);
        // Rows come in two designs: single cells for each side, or a line of items with a button.
        if (row.whole.Find("Take")) ShowLine(row, level);
    });
    ShowPass();
    auto show = [&](const char* node, bool on) {
        if (SceneObject* button = dialog->Find(node)) button->SetActive(on);
    };
    // The book has to have chains on the last page; otherwise neither its button nor its red mark
    // shows.
    bool hasBook = !about.Book().empty() && !AtlasRedUtils::pages.back().ChainsOn(about.Book()).empty();
    show("Book", hasBook && !about.isOver);
    show("Book/RedMark", hasBook && AtlasRedUtils::HaveActivityRed(about.Book()));
    show("Hint", !about.HintDialog().empty() && !about.isOver);
    for (TrackView* view : dialog->GetAllInChildren<TrackView>(all)) view->Fill(*this);
}

// What the player has chosen comes first. A look that he has isn't what a level pays that gives something else, too.
std::vector<RewardDataItem> TrackPanel::Items(int level, TrackSide side) const {
    const TrackLevel& about = Event().track.levels[size_t(level) - 1];
    std::vector<RewardDataItem> items;
    // Put in front because ShowCell draws only the first item.
    if (side == TrackSide::Free) items = Event().Chosen(about);
    items.insert(items.end(), about.Items(side).begin(), about.Items(side).end());
    // A look that the player has, together with 10 energy, leaves the energy; a look alone stays.
    // Once received nothing is dropped, or the look just given would vanish from its own cell.
    if (items.size() > 1 && !Event().track.IsReceived(level, side))
        std::erase_if(items, [](const RewardDataItem& each) {
            return each.curRewardType == RewardDataType::Skin && SkinManager::Instance()->HasDrawnSkin(each.itemId);
        });
    return items;
}

void TrackPanel::ShowCell(Parts cell, int level, TrackSide side) {
    const LevelTrack& track = Event().track;
    const std::vector<RewardDataItem> items = Items(level, side);
    cell.whole.SetActive(!items.empty());
    if (items.empty()) return;
    // A copy, since refreshing changes the item. The others of a level show in the tip.
    RewardDataItem first = items.front();
    first.RefreshPrefabLevel();
    first.Show(cell.Get<ItemCell>(""));
    // A complete level on the bought side stays locked until the pass is bought, though CanReceive
    // is false for other reasons, too.
    bool isLocked = !track.IsComplete(level) || (side == TrackSide::Bought && !track.isBought);
    cell.Shown("Ready", track.CanReceive(level, side));
    cell.Shown("Taken", track.IsReceived(level, side));
    cell.Shown("Locked", isLocked);
    cell.OnClick("", [this, level, side, from = Ref(cell.whole)] { OnClickCell(level, side, *from); });
}

// All that it gives, and a button.
void TrackPanel::ShowLine(Parts row, int level) {
    const LevelTrack& track = Event().track;
    row.Get<Rows>("Items").Show(track.levels[size_t(level) - 1].normalItems,
                                [](Parts cell, const RewardDataItem& item) { item.Show(cell.Get<ItemCell>("")); });
    row.Shown("Take", track.CanReceive(level, TrackSide::Free));
    row.Shown("IsTaken", track.IsReceived(level, TrackSide::Free));
    // The button takes all that is ready on the track, not only its own line.
    row.OnClick("Take", [this] {
        if (!isReceiving) ReceiveAll();
    });
}

void TrackPanel::ShowPass() {
    SceneObject* buy = dialog->Find("Buy");
    // Looked up only if there is a button, so a pack that was found also means that `buy` can be
    // used below.
    const PurchaseShopData* pack = buy ? PurchaseShopData::GetDataByShopID(Event().Pack()) : nullptr;
    if (buy) buy->SetActive(pack && Event().IsPassOnSale());
    if (pack) Parts(*buy).Text("", pack->Price());
    if (SceneObject* bought = dialog->Find("IsBought")) bought->SetActive(Event().track.isBought);
}

void TrackPanel::OnShow() {
    // Removed first, so that a panel shown again listens once and not twice.
    Event().track.OnExpChange.RemoveAllOf(this);
    Event().track.OnExpChange.Add(this, &TrackPanel::OnExpChange);
    isReceiving = haveClickBuyBtn = isPreviewing = false;
    opensNext.reset();
    // Fixed for as long as the panel is open. An event whose time runs out meanwhile is still
    // closed as a running one, and cleared only after a later visit.
    isFinalUI = Event().isOver;
    if (auto* tip = dialog->GetInChildren<EventRewardTip>(all)) tip->Hide();
    SlidingPanel::OnShow();
    PointAtRules();
    // A long list opens where something can be taken, or else where the player is.
    const LevelTrack& track = Event().track;
    int level = 1;
    // Stops at the first level with something to take, at the latest at the current one: with
    // level 6 filling and level 3 not taken it opens at 3, or else at 6. Without levels it stays
    // at 1, for which there is no row.
    while (level < track.CurrentLevel() && !track.CanReceive(level, TrackSide::Free) &&
           !track.CanReceive(level, TrackSide::Bought))
        ++level;
    ScrollView* view = rows->Object().GetInParents<ScrollView>();
    if (SceneObject* row = view ? (*rows)[level - 1] : nullptr) view->CenterOn(*row);
}

// Of each event once, when it opens for the first time.
void TrackPanel::PointAtRules() {
    BouncingArrow::Disable(HelpArrowTypeID::MainActivity_Event_Hint);
    const SceneObject* hint = dialog->Find("Hint");
    const std::string mark = "MainActivityEvent_" + Event().name;
    // The mark is saved only when the hint can be seen, so an opening without it doesn't use up
    // the one time.
    if (!hint || !hint->IsActive() || UPlayerUtils::GetInt(mark)) return;
    BouncingArrow::Enable(HelpArrowTypeID::MainActivity_Event_Hint);
    UPlayerUtils::Save(mark, 1);
}

// ---- what the player takes ----

void TrackPanel::ReceiveAll() {
    // Set before Settle, so that taps and OnHide already find it while rewards are given.
    isReceiving = true;
    After(this, autoReceiveTime, [this] {
        isReceiving = false;
        // OnHide of this class isn't used here, as it would look for rewards again. The optional
        // tells a close that waits, even one with false, from none.
        if (opensNext) SlidingPanel::OnHide(*opensNext);
    });
    Event().Settle([this](int level, TrackSide side) -> SceneObject& {
        SceneObject* row = (*rows)[level - 1];
        // Energy has no cell and starts from the free one; without a row or cell, rewards start
        // from the dialog.
        SceneObject* cell = row ? row->Find(side == TrackSide::Bought ? "Bought" : "Free") : nullptr;
        return cell ? *cell : *dialog;
    });
}

void TrackPanel::OnClickCell(int level, TrackSide side, SceneObject& cell) {
    if (isReceiving) return;
    const LevelTrack& track = Event().track;
    if (track.CanReceive(level, side)) return ReceiveAll();
    std::vector<RewardDataItem> items = Items(level, side);
    const RewardDataItem& first = items.front();
    // Only the first item, the one that the cell draws, can be tried on, and only on the main land
    // while the panel isn't a final one.
    if (first.curRewardType == RewardDataType::Skin && !isFinalUI && Hud::Instance()->isMainLand() &&
        SkinManager::Instance()->CanPreviewSkin(first.itemId)) {
        return Preview(first.itemId);
    }
    for (RewardDataItem& each : items) each.RefreshPrefabLevel();
    // `first` refers into `items`, so it has the refreshed name by now. A single gift opens its
    // own window; everything else goes to the tip.
    const MatchObjectDefinition* kind = items.size() == 1 ? MatchObjectDefinition::Find(first.prefabName) : nullptr;
    if (kind && kind->HasCategory(CategoryID::Gift)) return ShopInfoPop::Show(*kind);
    if (auto* tip = dialog->GetInChildren<EventRewardTip>(all)) tip->Toggle(items, cell);
}

void TrackPanel::Preview(int look) {
    // Set before OnHide, which then pays nothing and closes at once; Closed reads it, too, and
    // skips PanelClosed.
    isPreviewing = true;
    OnHide(false);
    SkinManager::StartPreview(look);
}

void TrackPanel::OnClickAtlasBtn() {
    auto book = std::make_shared<SingleAtlasDefinition>(Event().Book());
    book->SetShowOrder(false);
    book->SetCallbacks({this, [this] { Refresh(); }}, {this, [this] { Refresh(); }});
    PopupManager::Show(book, PopupAdditionMode::STACK);
}
void TrackPanel::OnClickHintUI() {
    BouncingArrow::Disable(HelpArrowTypeID::MainActivity_Event_Hint);
    PopupManager::Show(ModalDialogDefinition::Create(Event().HintDialog())->SetShowOrder(false),
                       PopupAdditionMode::STACK);
}

void TrackPanel::OnClickBuy() {
    const PurchaseShopData* pack = PurchaseShopData::GetDataByShopID(Event().Pack());
    if (isReceiving || !pack || Event().track.isBought) return;
    if (!Event().IsPassOnSale()) return Refresh();  // its time has just run out
    // Tells Closed not to log that nothing was bought.
    haveClickBuyBtn = true;
    Event().PurchaseBegins();
    PayUtils::SendLogType(PayUIType::BuildingPass, AuType::ByPlayer);
    PayUtils::TryMakePurchase(*pack, {this, [this] { Refresh(); }}, {}, Event().BoughtFor());
}

// ---- it closes ----

// What is due comes along, whichever way the panel is closed. When the scene goes, it waits for the next time.
void TrackPanel::OnHide(bool openNext) {
    TrackedEvent& about = Event();
    if (!Game::IsChangingScenes && !isPreviewing) {
        // ReceiveAll sets isReceiving, so the test further down holds the panel open until the
        // rewards have had their time.
        if (!isReceiving && about.track.HasReward()) ReceiveAll();
        // Its time may have run out while the panel was open, which keeps the event.
        if (about.isOver || about.SecondsLeft() <= 0) about.PayRest(*dialog);
        if (isReceiving) {
            // Returns without closing; the delayed step in ReceiveAll closes later with this
            // value. A second close in the meantime only replaces it.
            opensNext = openNext;
            return;
        }
    }
    SlidingPanel::OnHide(openNext);
}

void TrackPanel::Closed() {
    TrackedEvent& about = Event();
    for (TrackView* view : dialog->GetAllInChildren<TrackView>(all)) view->Closed();
    // Only for an event that sells a pass, and if the player never got as far as a purchase.
    if (!haveClickBuyBtn && !about.Pack().empty()) {
        PayUtils::SendLogType(PayUIType::BuildingPass, AuType::ByPlayer);
        PayUtils::SendLogType(LogPayResult::NotBought);
    }
    // The next event may have begun while it slid out.
    if (!isFinalUI && !isPreviewing) about.PanelClosed();
    // All three are needed: isOver is false if a new event has begun meanwhile, and one that still
    // owes something is kept for the next visit.
    if (isFinalUI && about.isOver && !about.HaveRewardToReceive()) about.OnClear();
}

// ---- the tip ----

void EventRewardTip::Show(const std::vector<RewardDataItem>& items) {
    Object().SetActive(true);
    Object().GetInChildren<Rows>()->Show(
        items, [](Parts cell, const RewardDataItem& item) { item.Show(cell.Get<ItemCell>("")); });
    constexpr float showTime = 0.35f;
    // An earlier tween would go on and pull the scale against the new one, which starts from 0.
    Tweens::Stop(Object());
    Object().SetLocalScale(0);
    Tweens::ScaleTo(Object(), 1, showTime).Ease(Ease::InOutSine);
}

void EventRewardTip::Toggle(const std::vector<RewardDataItem>& items, SceneObject& cell) {
    // A second tap on the same cell closes the tip; another cell moves it there.
    if (Object().IsActive() && shownFor == &cell) return Hide();
    shownFor = cell;
    constexpr float above = 190;
    // Put on the cell in world space first, then raised by 190 and limited in the parent's space,
    // where the frame is known.
    Object().SetPosition(cell.Position());
    // Within the dialog's frame, also for a cell at its edge.
    constexpr float frame = 40;
    const Box room = Object().Parent()->Get<Widget>()->Area(), own = Object().Get<Widget>()->Area();
    Vec3 place = Object().LocalPosition() + Vec3{0, above, 0};
    // If the room begins at -300 and the tip reaches 100 to its left, x is at least -300 + 40 +
    // 100 = -160.
    place.x = std::clamp(place.x, room.min.x + frame - own.min.x, room.max.x - frame - own.max.x);
    place.y = std::min(place.y, room.max.y - frame - own.max.y);
    Object().SetLocalPosition(place);
    Show(items);
}
