/*
 * Runs the furniture bag at the lower edge and the dialog about a single piece. Created ties the
 * kind buttons, the sort menu, scrolling and the hand to the panel. A new kind, sorting, choice or
 * fold asks for a Refresh, and Fill builds the rows from Items. Changes in the hand only mark the
 * panel stale, and EachFrame refreshes it once no drag is going on. OnShow puts the hand into
 * furnishing mode and OnHide ends it, so the two must stay paired.
 */
#include "features/decoration/HomeTownBagPanel.h"

#include "engine/host/Clock.h"
#include "engine/host/Screen.h"
#include "engine/ui/Button.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "features/decoration/HaskSceneManager.h"
#include "features/decoration/MarketInputManager.h"
#include "features/guides/GuideManager.h"
#include "features/missions/ActivityMissionMgr.h"
#include "features/travel/TravelUtils.h"
#include "game/assets/AudioManager.h"
#include "game/board/Board.h"
#include "game/board/CameraManager.h"
#include "game/board/InputManager.h"
#include "game/board/Level.h"
#include "game/board/MasterObjectMover.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/objects/Rarity.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/CommonPops.h"
#include "game/ui/flights/Gain.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/panels/UIUtil.h"
#include "game/ui/widgets/BagDrawnItem.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(HomeTownBagPanel, tabSortUI, removeTr, kinds, OnClickSureBtn, ClickClose, OnClickTabSelectBtn, OnClickFoldBtn,
         OnClickRemove)
DESCRIBE(LotteryItemPanel, OnClickSell)

using namespace Enums;

static MarketInputManager& Hand() { return *MarketInputManager::Instance(); }
// Whatever isn't a house counts as outdoors. There must be a current level.
static bool IsOutDoor() { return !Game::CurrentLevel()->IsHaskHouse(); }

// ---- it comes and goes ----

void HomeTownBagPanel::Open() {
    auto* panel = UIUtil::GetNormalUIPanel("HomeTownBagPanel");
    // Already open, it returns before the HUD is hidden a second time.
    if (!panel || UIUtil::IsShow(*panel)) return;
    Hud::Instance()->HideAllByTween();
    UIUtil::OpenView(panel);
}

static bool opensThere = false;  // the player is on his way to where it was asked for

void HomeTownBagPanel::OpenOutdoors() {
    if (IsOutDoor()) return Open();
    TravelUtils::Go(LandType::HaskLand);
    // Set only if the journey really began. Otherwise the wish would linger and open the bag at
    // some later arrival.
    opensThere = Game::IsChangingScenes;
}
void HomeTownBagPanel::OpenIndoors() {
    const DrawnObject* house = IsOutDoor() ? HaskSceneManager::CurHaskHouse() : nullptr;
    // Already inside, or with no house to enter, the bag opens right here.
    if (!house) return Open();
    HaskSceneManager::Enter(*house);
    opensThere = Game::IsChangingScenes;
}
static const bool arrives = Moments::LevelEntered.Join("the bag that was asked for", [](Level& level) {
    // The exchange comes first, so any level entered uses up the wish, even one where the bag
    // doesn't open.
    if (std::exchange(opensThere, false) && level.IsSmallTown()) HomeTownBagPanel::Open();
});

static constexpr float covered = 0.28f;  // of the screen's height

// What was in the middle comes to lie in the middle above the bag, and back.
static void Shift(float share) {
    // At a zoom of 10, opening moves the camera down by 2.8. Closing moves it up by the zoom of
    // that moment.
    const CameraManager& camera = *CameraManager::Instance();
    CameraManager::Instance()->SwoopTo(camera.X(), camera.Y() + share * camera.Zoom());
}

void HomeTownBagPanel::LookAt(Vec2 place) {
    const Vec2 seen = CameraManager::Instance()->WorldToViewport(Vec3(place));
    // In sight means an x between 0.15 and 0.85 and a y between 0.40 and 0.8 of the view. 0.40 is
    // the covered 0.28 and a margin of 0.12.
    if (seen.x > 0.15f && seen.x < 0.85f && seen.y > covered + 0.12f && seen.y < 0.8f) return;
    // The covered part is passed in pixels: 280 on a screen 1000 high.
    CameraManager::Instance()->SwoopTo(place.x, place.y, 0, 0, int(covered * float(Screen::Height())), 0);
}

void HomeTownBagPanel::Created() {
    SlidingPanel::Created();
    for (SceneObject* each : kinds->Children())
        each->Get<Button>()->click.Add(this, [this, each] {
            // The buttons are named after the values of HaskInTagType, so renaming one side breaks
            // the other.
            tag = FromText<Tag>(each->Name());
            AudioManager::Instance()->PlayByClipName("SFX_EmptyStarAppearsOnWinScreen");
            tabSortUI->Reset();
            // Choose refreshes only if something was chosen, hence the Refresh of its own after
            // it.
            Choose(nullptr);
            Refresh();
            rows->Object().Parent()->Get<ScrollView>()->ResetPosition();
        });
    tabSortUI->OnSort.Add(this, &HomeTownBagPanel::Refresh);
    rows->Object().Parent()->Get<ScrollView>()->OnDragStarted.Add(this, &HomeTownBagPanel::OnScroll);
    Hand().OnChange.Add(this, &HomeTownBagPanel::OnHandChange);
}

void HomeTownBagPanel::OnShow() {
    Hand().IsDragMarket = true;
    Shift(-covered);
    HaveClickSureBtn = false;
    // Fields are set up before the base class shows the panel. The tag is left alone: the last
    // kind stays picked, and ShowTags falls back to ALL where it isn't offered.
    chosen = nullptr;
    tabSortUI->Reset();
    Fold(false);
    SlidingPanel::OnShow();
}

// Whichever way it closes, what is held goes back, and what was placed counts.
void HomeTownBagPanel::OnHide(bool openNext) {
    // Without this check a second call would shift the camera up again and report the mission
    // twice.
    if (isOnShow) {
        Hand().PutBack();
        Hand().IsDragMarket = false;
        Hand().AddPutDrawnMission();
        Shift(covered);
        Choose(nullptr);
        tabSortUI->OnHide();
    }
    SlidingPanel::OnHide(openNext);
}
void HomeTownBagPanel::Closed() {
    // During a change of scenes the HUD is not called back, and there may be none.
    if (!Game::IsChangingScenes && Hud::Instance()) Hud::Instance()->ShowAllByTween();
}

void HomeTownBagPanel::OnClickSureBtn() {
    // The tween is checked first, so a tap while the panel slides confirms nothing.
    if (!isShowTween && Hand().Confirm()) OnHide(true);
}
void HomeTownBagPanel::ClickClose() {
    if (isShowTween) return;
    // With nothing confirmed there is nothing to ask about. Otherwise OnHide waits for the answer.
    if (!HaveClickSureBtn) return OnHide(true);
    auto question = std::make_shared<CommomTipDefinition>(ScriptLocalization::Get("Dialogs/HomeDecoration_4"));
    question->SetShowOrder(false);
    question->isShowCancelBtn = true;
    question->ConfirmCallback = {this, [this] { OnHide(true); }};
    PopupManager::Show(question, PopupAdditionMode::STACK);
}

// ---- pages and kinds ----

// There are no backgrounds yet.
bool HomeTownBagPanel::GetIsActiveAtIndex(int page) const { return page == 0 || (page == 1 && IsOutDoor()); }

bool HomeTownBagPanel::IsActiveTag(Tag which) const {
    const Board& board = *Board::Instance();
    // Wall pieces need a wall: one side is enough. Renovate isn't offered anywhere.
    if (which == Tag::Wall) return board.m_LeftWallBoundList || board.m_RightWallBoundList;
    return which != Tag::Renovate;
}

// Grey: none of them may stand here.
void HomeTownBagPanel::ShowTags() {
    const HaskObjectDefinitionManager& pieces = *HaskObjectDefinitionManager::Instance();
    // The Wall tag, picked in a house, may not exist outdoors.
    if (!IsActiveTag(tag)) tag = Tag::ALL;
    kinds->SetActive(!IsRoomPage());
    for (SceneObject* each : kinds->Children()) {
        const Tag which = FromText<Tag>(each->Name(), Tag::ALL, true);
        each->SetActive(IsActiveTag(which));
        each->Find("On")->SetActive(which == tag);
        Sprite& icon = *Ref(each->Find("Icon")->Get<Sprite>());
        icon.material = nullptr;
        if (!pieces.HasPieceFor(IsOutDoor(), which)) UiAtlasUtils::SetSpriteGrey(icon);
    }
    // Asks the table and not the bag. If pieces of this kind may stand here but the player has
    // none left, the plain text for an empty bag is shown.
    const bool fitsElsewhere = !IsRoomPage() && !pieces.HasPieceFor(IsOutDoor(), tag);
    empty->Get<Label>()->SetTerm(!fitsElsewhere ? "Decoration/Empty"
                                 : IsOutDoor()  ? "Dialogs/HomeDecoration_12"
                                                : "Dialogs/HomeDecoration_11");
}

// ---- what it holds ----

// A guide or a mission asks for that very piece.
static bool IsWanted(const MatchObjectDefinition& kind) {
    // The chair counts as wanted until the guide's move is done. Missions are matched by the
    // address of the definition.
    if (!GuideManager::IsGuideMoveChair() && kind.PrefabName == HaskObjectDefinitionManager::guideChair) return true;
    return std::ranges::any_of(ActivityMissionMgr::Instance()->Active(),
                               [&](const MissionRef& mission) { return mission->missionData->definition == &kind; });
}

// The room page lists every house in the table, owned or not. The other page lists the bag less
// what the hand has taken from it, and a piece with none left gets no row.
std::vector<HomeTownBagPanel::Item> HomeTownBagPanel::Items() const {
    const HaskObjectDefinitionManager& pieces = *HaskObjectDefinitionManager::Instance();
    std::vector<Item> items;
    if (IsRoomPage()) {
        const DrawnObject* here = HaskSceneManager::CurHaskHouse();
        for (const auto& [name, piece] : pieces.GetHaskObjectDefList())
            if (const auto* kind = MatchObjectDefinition::Find(name);
                kind && piece.OutTagType == HaskOutTagType::Room) {
                const int count = pieces.bag.CountOf(name);
                const bool isHere = here && here->Definition == kind;
                // A house neither in the bag nor standing here is locked. The one standing here
                // may have a count of 0 and is shown as 1.
                items.push_back({kind, std::max(count, 1), !count && !isHere, isHere});
            }
        std::ranges::stable_partition(items, [](const Item& each) { return !each.isLocked; });
    } else
        for (const auto& [kind, count] : pieces.GetBagHaskObjectList(IsOutDoor(), HaskOutTagType::Decoarate, tag))
            if (int left = count - Hand().IsFromBag(kind->PrefabName)) items.push_back({kind, left});

    // Largest first, and equal ones keep their order. For houses this means that a locked one can
    // come before an unlocked one if its key is larger.
    auto sortBy = [&](auto key) {
        std::ranges::stable_sort(items, std::greater(), [&](const Item& each) { return key(each); });
    };
    switch (tabSortUI->Index()) {
        case 0:
            std::ranges::stable_partition(items, [](const Item& each) { return IsWanted(*each.kind); });
            break;
        case 1:
            // Houses show no count, so their order stays as it is.
            if (!IsRoomPage()) sortBy([](const Item& each) { return each.count; });
            break;
        case 2:
            sortBy([](const Item& each) { return each.kind->AreaInTiles(); });
            break;
        case 3:
            // A kind without a rarity ranks as 0.
            sortBy([](const Item& each) { return each.kind->Rarity ? int(each.kind->Rarity->Rareness) : 0; });
            break;
    }
    return items;
}

// The piece must be in the hand before the mover can drag it. If the bag gives nothing, no drag
// starts.
static void PullOut(const MatchObjectDefinition& kind) {
    if (Hand().TakeFromBag(kind, InputManager::MouseFingerPositionWorldSpace().Flat()))
        MasterObjectMover::Instance()->SetDragDrawnToMouse(*Hand().Held());
}

void HomeTownBagPanel::Fill() {
    isStale = false;
    // Comes before Items, which filters by the tag that ShowTags may set back to ALL.
    ShowTags();
    const std::vector<Item> items = Items();
    // Unfolded, half of the items go in a line, rounded up: 7 items make lines of 4 and 3.
    rows->Get<RowLayout>()->perLine = isUnfold ? (int(items.size()) + 1) / 2 : 0;
    rows->Show(items, [this](Parts row, const Item& item) {
        row.Is(item.kind->PrefabName);
        Sprite& icon = row.Get<Sprite>("Icon");
        UiAtlasUtils::SetCreateItemSpriteByType(icon, item.kind, 150, SpriteSizeType::WidthAndHeight);
        icon.material = nullptr;
        if (item.isLocked) UiAtlasUtils::SetSpriteGrey(icon);
        row.Text("Count", IsRoomPage() ? "" : fmt::format("x{}", item.count));
        row.Shown("Locked", item.isLocked);
        row.Shown("Taken", item.isHere);
        row.Shown("Chosen", item.kind == chosen);
        auto& piece = *row.whole.Get<BagDrawnItem>();
        // Houses can't be pulled onto the board, so their rows get no handler for it.
        piece.Show(*item.kind, IsRoomPage() ? nullptr : PullOut);
        const bool canChoose = !item.isLocked && !item.isHere;
        // The click comes long after the local items are gone, so kind and canChoose are captured
        // by value.
        piece.click.Set(this, [this, canChoose, kind = item.kind] {
            if (canChoose) Choose(kind == chosen ? nullptr : kind);
        });
    });
    // What has no row any more can't stay chosen. Set directly, since Choose would ask for a
    // Refresh in the middle of this one.
    if (std::ranges::none_of(items, [this](const Item& each) { return each.kind == chosen; })) chosen = nullptr;
    removeTr->Get<Label>()->SetTerm(IsRoomPage() ? "Dialogs/HomeDecoration_5" : "Obj/Desc/Remove");
}

// Not while a row is pulled: it would be another's under the finger.
void HomeTownBagPanel::OnHandChange() {
    isStale = true;
    tabSortUI->OnHide();
}
void HomeTownBagPanel::EachFrame() {
    SlidingPanel::EachFrame();
    if (isStale && isOnShow && !MasterObjectMover::Instance()->IsDraggingObject()) Refresh();
    // The button stays over what is chosen.
    SceneObject* over = nullptr;
    for (int i = 0; chosen && i < rows->Count(); ++i)
        if ((*rows)[i]->Get<BagDrawnItem>()->Kind() == chosen) over = (*rows)[i];
    // Nor does it leave at once: the second of two quick taps would reach what is below.
    constexpr double stays = 0.4;
    // Removed at 10.0, the button stays until 10.4. The initial -1 keeps it hidden from the start
    // of the game's time.
    removeTr->SetActive(over || Clock::GameTime() < removedAt + stays);
    if (!over) return;
    // First onto the row in world space, then 190 up in the parent's own units.
    removeTr->SetPosition(over->Position());
    removeTr->SetLocalPosition(removeTr->LocalPosition() + Vec3{0, 190, 0});
}

void HomeTownBagPanel::Choose(const MatchObjectDefinition* kind) {
    // The same choice again costs no Refresh, nor does a change while the panel is hidden.
    if (std::exchange(chosen, kind) != kind && isOnShow) Refresh();
}
void HomeTownBagPanel::OnScroll() { Choose(nullptr); }

void HomeTownBagPanel::OnClickRemove() {
    // Kept in a local, as Choose clears the field before the kind is used.
    const MatchObjectDefinition* kind = chosen;
    // A piece still in the hand must be settled first. If it can't be confirmed, the choice stays
    // and nothing else happens.
    if (!kind || !Hand().Confirm()) return;
    removedAt = Clock::GameTime();
    Choose(nullptr);
    if (IsRoomPage())
        HaskSceneManager::Instance()->RepleaseCurHaskHouse(*kind);
    else
        Hand().PutOnBoard(*kind);
    // The Refresh from Choose came before the house or the bag changed, so the rows are built once
    // more.
    Refresh();
}

void HomeTownBagPanel::OnClickTabSelectBtn() {
    if (tabSortUI->IsOnShow())
        tabSortUI->OnHide();
    else
        tabSortUI->OnShow();
}

void HomeTownBagPanel::OnClickFoldBtn() { Fold(!isUnfold); }
void HomeTownBagPanel::Fold(bool unfold) {
    isUnfold = unfold;
    dialog->Find("Bottom")->Get<Widget>()->SetHeight(unfold ? 620 : 400);
    dialog->Find("Buttons/Fold/Icon")->SetLocalAngles({0, 0, unfold ? 270.0f : 90});
    // OnShow folds too, before the panel is up, and needs no Refresh then.
    if (isOnShow) Refresh();
}

// ---- one piece ----

namespace {
struct PieceDefinition : ModalDialogDefinition {
    PieceDefinition(const MatchObjectDefinition& kind, bool sells)
        : ModalDialogDefinition("HaskItemPanel"), kind(kind), sells(sells) {}
    // A reference, so the definition must outlive the dialog.
    const MatchObjectDefinition& kind;
    const bool sells;
};
void Show(const MatchObjectDefinition& kind, bool sells) {
    auto dialog = std::make_shared<PieceDefinition>(kind, sells);
    dialog->SetShowOrder(false);
    PopupManager::Show(dialog, PopupAdditionMode::STACK);
}
}  // namespace

void LotteryItemPanel::OnShow(const MatchObjectDefinition& kind) { Show(kind, false); }
void LotteryItemPanel::OnSell(const MatchObjectDefinition& kind) { Show(kind, true); }

void LotteryItemPanel::Fill() {
    const auto& [kind, sells] = std::tie(Told<PieceDefinition>().kind, Told<PieceDefinition>().sells);
    const HaskObjectDefinition* piece =
        HaskObjectDefinitionManager::Instance()->GetHaskObjectDefinition(kind.PrefabName);
    // Indexed by HaskAllTagType in its order: None, InDoor, OutDoor, InOutDoor. A new value there
    // needs an entry here. A kind that isn't in the table takes the empty first one.
    static constexpr const char* uses[]{"", "Dialogs/HomeDecoration_12", "Dialogs/HomeDecoration_11",
                                        "Dialogs/HomeDecoration_13"};
    Parts nodes = Object();
    nodes.Text("Title", kind.Name());
    nodes.Text("Text", kind.DescriptionShort_Base());
    nodes.Term("Use", uses[piece ? int(piece->AllTagType) : 0]);
    nodes.Text("Size", fmt::format("{}{}x{}", ScriptLocalization::Get("Dialogs/HomeDecoration_14"), kind.WidthInTiles(),
                                   kind.HeightInTiles()));
    UiAtlasUtils::SetCreateItemSpriteByType(nodes.Get<Sprite>("Thing/Icon"), &kind, 330,
                                            SpriteSizeType::WidthAndHeight);
    if (kind.Rarity) {
        nodes.Text("Rarity", kind.Rarity->Name());
        kind.Rarity->FormatRarityLabel(nodes.Get<Label>("Rarity"));
    }
    nodes.Shown("Okay", !sells);
    nodes.Shown("Sell", sells);
    nodes.Text("Sell/Amount", ScriptLocalization::Format("Decoration/SellFor", kind.GetSellValue(false)));
}

void LotteryItemPanel::OnClickSell() {
    // Only a dialog that really closes sells, so a second tap can't sell again.
    if (!Close()) return;
    // Sells what is in the hand, not the kind shown, so this relies on OnSell being opened for the
    // held piece. At 0 coins no gain is shown.
    if (int coins = Hand().Sell()) Gain({CurrencyID::Emblems, coins}, Object());
}
