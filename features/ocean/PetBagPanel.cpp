// The bag of the ocean island on the HUD, and its panel.
#include "engine/resources/Templates.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "features/ocean/BagDrawnManager.h"
#include "features/ocean/PetBag.h"
#include "game/board/Board.h"
#include "game/board/CameraManager.h"
#include "game/board/InputManager.h"
#include "game/board/Level.h"
#include "game/board/MasterObjectMover.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/core/Questions.h"
#include "game/economy/Currencies.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/flights/UITweenUtil.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/panels/UIUtil.h"
#include "game/ui/widgets/BagDrawnItem.h"
#include "game/ui/widgets/PriceTag.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(PetBagPanel, OnClickBuyGrid, OnClickRemove)
DESCRIBE(PetGridBuyPop, OnSureBuy)
DESCRIBE(BagDrawnPanel)

static BagDrawnManager& Bag() { return *BagDrawnManager::Instance(); }
static std::string Filled() { return fmt::format("{}/{}", Bag().GetBagFishCount(), Bag().BagCapcity()); }

// ---- on the HUD ----

static Ref<SceneObject> strip;  // the note over the button

// Hangs a copy of the template on the button, one note at a time: the old one goes by HideTip
// before the new one is made. Without a button or a template nothing happens, and a note that
// hangs there stays. With seconds at 0 the note stays until HideTip or the next note.
static void ShowStrip(const char* term, float seconds = 0) {
    SceneObject* button = HudButton::Find("petBagBtn");
    const SceneObject* source = Templates::Find("PetBagStrip");
    if (!button || !source) return;
    PetBagBtn::HideTip();
    SceneObject& made = SceneObject::Copy(*source, button);
    strip = made;
    made.SetActive(true);
    made.Get<Label>()->SetTerm(term);
    const Vec3 place = made.LocalPosition();
    made.SetLocalPosition(place - Vec3{0, 120, 0});
    Tweens::MoveTo(made, place, 0.3f).Ease(Ease::OutQuad);
    // For 1.5 the fade begins after 1.5 seconds and takes 0.4, so the note is gone after about
    // 1.9.
    if (seconds > 0) Tweens::FadeTo(made, 0, 0.4f).Delay(seconds).OnEnd(&made, [&made] { made.Destroy(); });
}

bool PetBagBtn::IsFull() { return Bag().GetBagFishCount() >= Bag().BagCapcity(); }
void PetBagBtn::ShowTip(bool cansave) {
    // An object that can be put in gets a note without an end. A refusal fades, and blames the
    // room first: with 12 of 12 it says full even for a thing that is no fish.
    ShowStrip(cansave ? "Ocean/Bag_Drop" : IsFull() ? "Ocean/Bag_Full" : "Ocean/Bag_OnlyFish", cansave ? 0 : 1.5f);
}
void PetBagBtn::HideTip() {
    // The exchange empties strip before the note is destroyed, so that strip doesn't go on
    // pointing at it; a second call finds nothing and does nothing.
    if (SceneObject* shown = std::exchange(strip, nullptr)) shown->Destroy();
}
void PetBagBtn::TakeIn(const DrawnObject& object) {
    if (PetBagPanel::IsInPetBagMode()) return;
    UITweenUtil::PlayCollectDrawnTween(*object.Definition, object.DrawnCenter(), FliesFrom::Board,
                                       {nullptr, [] { ShowStrip("Ocean/Bag_Stored", 1); }});
}

static const bool buttons[]{
    HudButton::Badge("petBagBtn", Filled),
    HudButton::Taps("petBagBtn",
                    [] {
                        Hud::Instance()->HideAllByTween();
                        UIUtil::OpenView(UIUtil::GetNormalUIPanel("PetBagPanel"));
                    }),
    Moments::AmountChanged.Join("fish",
                                [](CurrencyID currency) {
                                    if (currency == CurrencyID::BagCapcity) ShowStrip("Ocean/Bag_Room", 1);
                                }),
};

// ---- the panel ----

static bool isInBagMode = false;
bool PetBagPanel::IsInPetBagMode() { return isInBagMode; }

// What merges or dies meanwhile goes on; the finger takes fish alone. A swipe on anything else moves the view.
static bool Rests(const DrawnObject& object) { return isInBagMode && !object.HasCategory(CategoryID::Fish); }
static const bool rests[]{
    Questions::MayTouch.Join("fish", [](const DrawnObject* object) { return !object || !Rests(*object); }),
    Questions::MayDrag.Join("fish", [](const DrawnObject& object) { return !Rests(object); }),
};
// The mode is a static and outlives the panel, so leaving the scene must end it, or the next board
// would still let the finger take fish alone.
static const bool ends = Moments::SceneLeft.Join("fish", [] { isInBagMode = false; });

void PetBagPanel::Created() {
    SlidingPanel::Created();
    fishRows = dialog->Find("Foot/Items")->GetInChildren<Rows>(SceneObject::WithInactive);
    removeTr = Object().Find("Place");
    Bag().OnChange.Add(this, &PetBagPanel::OnBagChange);
    Bag().OnDrag.Add(this, &PetBagPanel::FollowDrag);
}

void PetBagPanel::OnShow() {
    isInBagMode = true;
    DrawnObjectManager::Instance()->CloseAllPop();
    Dim(true);
    SlidingPanel::OnShow();
}
void PetBagPanel::Closed() {
    isInBagMode = isHeld = false;
    chosen = nullptr;
    // While the scene changes, the board and the HUD are left alone; the flags above are cleared
    // in any case.
    if (Game::IsChangingScenes) return;
    Dim(false);
    if (Hud::Instance()) Hud::Instance()->ShowAllByTween();
}
void PetBagPanel::Dim(bool on) {
    for (DrawnObject* each : DrawnObject::GetAllDrawnObjects())
        if (!each->HasCategory(CategoryID::Fish)) each->SetActiveState(!on);
}

void PetBagUtil::ShowRarity(Sprite& badge, RarityID rarity) {
    const char* shell = rarity == RarityID::Epic ? "24" : rarity == RarityID::Rare ? "25" : "26";
    UiAtlasUtils::SetSprite(badge, "rarity", shell);
}

void PetBagPanel::Fill() {
    isStale = false;
    // The tab is the index here: tab 2 keeps Rare alone, while tab 0 filters nothing, so its NONE
    // is never compared.
    static constexpr RarityID pages[]{RarityID::NONE, RarityID::Uncommon, RarityID::Rare, RarityID::Epic};
    std::vector<PetSpecies> all = PetBagUtil::GetPets();
    std::erase_if(all, [&](const PetSpecies& each) { return Tab() > 0 && each.rarity != pages[Tab()]; });
    auto shown = std::ranges::find(all, species, &PetSpecies::chain);
    // When the chosen species isn't on this page, the first one is shown instead, but species
    // keeps its value: back on a page that has it, it is chosen again. An empty page leaves a
    // null, and ShowFish then empties the foot.
    if (shown == all.end()) shown = all.begin();
    const PetSpecies* of = shown == all.end() ? nullptr : &*shown;
    rows->Show(all, [this, of](Parts row, const PetSpecies& each) {
        row.Is(each.chain);
        UiAtlasUtils::SetCreateItemSpriteByType(row.Get<Sprite>("Icon"),
                                                MatchObjectDefinition::Find(each.fish[0].BagDrawnPrefabName), 130,
                                                SpriteSizeType::WidthAndHeight);
        PetBagUtil::ShowRarity(row.Get<Sprite>("Rarity"), each.rarity);
        row.Text("Count", std::to_string(each.Count()));
        row.Shown("Chosen", &each == of);
        // The click outlives the list of this call, so it keeps a copy of the chain instead of a
        // reference to each.
        row.whole.Get<Button>()->click.Set(this, [this, chain = each.chain] {
            species = chain;
            Refresh();
        });
    });
    ShowFish(of);
    Parts(*dialog).Text("Foot/Room", Filled());
    // Last, because it may write over the name that ShowFish has just set.
    ShowHeld();
}

// In place of the fish: what becomes of the one in the hand.
void PetBagPanel::ShowHeld() {
    Parts foot = Parts(*dialog)["Foot"];
    foot.Shown("Items", !isHeld);
    foot.Shown("Drop", isHeld);
    if (!isHeld) return;
    foot.Term("Drop", PetBagBtn::IsFull() ? "Ocean/Bag_Full" : "Ocean/Bag_Empty");
    const auto pets = PetBagUtil::GetPets();
    // A held fish whose species isn't in the bag yet has no row, so Fill fell back to another; its
    // own name is written here. The search runs over all pets, not over those of the tab.
    if (std::ranges::find(pets, species, &PetSpecies::chain) == pets.end()) foot.Text("Name", species);
}

// None without room for it.
static DrawnObject* TakeOut(const MatchObjectDefinition& fish, Vec2 place) {
    if (!Board::Instance()->BoardTooFullForCreat()) {
        TipsManager::ShowTipKey("Script/Dialog_NotEnoughSpace_Title");
        return nullptr;
    }
    // The bag must give the fish up first: if it has none of that name, nothing is made, and so no
    // fish is doubled.
    if (!Bag().TakeFish(fish.PrefabName)) return nullptr;
    return DrawnObject::CreateAndSwoopAndSetCustomLootBundle(fish.PrefabName, place);
}

// One by one, the smallest first.
void PetBagPanel::ShowFish(const PetSpecies* of) {
    std::vector<const MatchObjectDefinition*> fish;
    if (of)
        for (const auto& [name, count] : of->fish)
            fish.insert(fish.end(), size_t(count), MatchObjectDefinition::Find(name));
    std::ranges::stable_sort(fish, {}, [](const MatchObjectDefinition* each) { return each->ChainPosition; });
    Parts(*dialog).Text("Foot/Name", fish.empty() ? "" : fmt::format("{} x{}", fish[0]->ChainName(), fish.size()));
    // The rows are filled anew and may stand for other fish, so an old choice can't be kept.
    chosen = nullptr;
    fishRows->Show(fish, [this](Parts row, const MatchObjectDefinition* kind) {
        UiAtlasUtils::SetCreateItemSpriteByType(row.Get<Sprite>("Icon"), kind, 150, SpriteSizeType::WidthAndHeight);
        row.Text("Count", ScriptLocalization::Format("Dialogs/Food_Level", kind->ChainPosition));
        row.Shown("Chosen", false);
        auto& item = *row.whole.Get<BagDrawnItem>();
        // It has left the bag as it comes out: dropped back, it goes in like any other.
        item.Show(*kind, [](const MatchObjectDefinition& pulled) {
            DrawnObject* fish = TakeOut(pulled, InputManager::MouseFingerPositionWorldSpace().Flat());
            if (!fish) return;
            DrawnObjectManager::Instance()->CloseAllPop();
            MasterObjectMover::Instance()->SetDragDrawnToMouse(*fish);
        });
        item.click.Set(this, [this, row] {
            if (chosen) Parts(*chosen).Shown("Chosen", false);
            // A tap on the chosen row takes the choice back, a tap on another moves it; the old
            // mark goes out first in both cases.
            chosen = chosen == &row.whole ? nullptr : &row.whole;
            if (chosen) Parts(*chosen).Shown("Chosen", true);
        });
    });
}

void PetBagPanel::EachFrame() {
    SlidingPanel::EachFrame();
    // However many changes came since the last frame, one refill answers them. It waits for the
    // end of a drag, and while the panel isn't shown the mark stays.
    if (isStale && isOnShow && !MasterObjectMover::Instance()->IsDraggingObject()) Refresh();
    removeTr->SetActive(chosen && isOnShow);
    if (!chosen) return;
    // The button takes the row's place in the world first and is then raised by 290 in its own
    // local space, so the two needn't share a parent.
    removeTr->SetPosition(chosen->Position());
    removeTr->SetLocalPosition(removeTr->LocalPosition() + Vec3{0, 290, 0});
}

void PetBagPanel::OnClickRemove() {
    const MatchObjectDefinition* kind = chosen ? chosen->Get<BagDrawnItem>()->Kind() : nullptr;
    if (kind) TakeOut(*kind, CameraManager::Instance()->Position2D());
}

// Its species shows while it is held over the board, so that one sees where it will lie.
void PetBagPanel::FollowDrag(DrawnObject* dragged) {
    if (!isOnShow) return;
    isHeld = false;
    // The drag is over, but the refill is left to EachFrame, which waits until the mover has let
    // go.
    if (!dragged) return OnBagChange();
    if (!dragged->HasCategory(CategoryID::Fish) || !dragged->Definition->HasChain()) return;
    species = dragged->Definition->ChainName();
    isHeld = true;
    // Turns the rarity into its tab, so the values of RarityID must run in step with the pages in
    // Fill. Without a rarity it is 0. If tab 3 is open and the fish belongs on 1, the tab with all
    // species opens, for tab 3 would have no row for it.
    const int page = !dragged->Definition->Rarity ? 0 : int(dragged->Definition->Rarity->Rareness) - 1;
    if (Tab() != 0 && Tab() != page)
        OpenTab(0);
    else
        Refresh();
}

// ---- a plain list ----

void BagDrawnPanel::Created() {
    SlidingPanel::Created();
    Bag().OnChange.Add(this, [this] {
        if (isOnShow) Refresh();
    });
}
void BagDrawnPanel::Fill() {
    std::vector<std::string> things;
    for (const auto& [name, count] : Bag().Fish()) things.insert(things.end(), size_t(count), name);
    rows->Show(things, [](Parts row, const std::string& name) {
        const MatchObjectDefinition* kind = MatchObjectDefinition::Find(name);
        UiAtlasUtils::SetCreateItemSpriteByType(row.Get<Sprite>("Icon"), kind, 150, SpriteSizeType::BasedOnHeight);
        // A name without a definition still gets its row, with an empty text.
        row.Text("Count", kind ? ScriptLocalization::Format("Dialogs/Food_Level", kind->ChainPosition) : "");
    });
}

// ---- more room ----

void PetBagPanel::OnClickBuyGrid() {
    auto dialog = ModalDialogDefinition::Create("BuyGridComfirmPop");
    dialog->SetShowOrder(false);
    // Runs on the confirmation and only hands out the 4 places; taking the price is the part of
    // OnSureBuy.
    dialog->ConfirmCallback = {this, [this] {
                                   Currencies::Credit(CurrencyID::BagCapcity, PetGridBuyPop::AddGirdCount);
                                   Refresh();
                               }};
    PopupManager::Show(dialog, PopupAdditionMode::ENQUEUE);
}
void PetGridBuyPop::OnSureBuy() {
    // IsOpen comes first, so a tap on a closed dialog costs nothing, and OnClickSure follows only
    // on a payment that went through.
    if (IsOpen() && PriceTag::Pay({CurrencyID::Premium, BuyPrice})) OnClickSure();
}
