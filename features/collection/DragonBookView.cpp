/*
 * Draws the dragon book and carries out what is tapped in it. Fill builds the book anew and opens
 * a breed; SwitchTab changes the active breed, and both end by drawing the tabs and cards. Cards
 * show copies of what was on the board, so each action on one first looks up the living object by
 * its guid. A merge goes through a dialog, and only its confirmation touches the board.
 */
#include "features/collection/DragonBookView.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "features/creatures/Modal_SetDragonName.h"
#include "features/creatures/Monster.h"
#include "game/core/Game.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/GenericDialogs.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/widgets/Component_Ui_DrawnObjectIcon.h"

DESCRIBE(DragonBookView, discoveriesLabel, dragonPowerLabel, tabs, cards)

using ScriptLocalization::Format;

// ---- its button ----

void DragonBookView::ShowDragonBook() {
    // MergeConfirmed closes the dialog by this same name, so the two must change together.
    PopupManager::Show(ModalDialogDefinition::Create("ModalDragonBook_v2")
                           ->SetPersist(true)
                           ->SetExternalTapClose(false)
                           ->SetBackKeyClose(true),
                       PopupAdditionMode::STACK);
}

static const bool joined[]{
    // The button needs a total power of at least 5, and the home camp.
    HudButton::Shows("dragonBook", [] { return Game::InHomeCampArea() && DrawnObject::TotalDragonPower > 4; }),
    HudButton::Taps("dragonBook", DragonBookView::ShowDragonBook),
    HudButton::Badge("dragonBook",
                     [] {
                         int merges = DrawnObject::CountMergesForDragonBookPIP();
                         return merges > 0 ? std::to_string(merges) : "";
                     }),
};

// ---- breeds ----

void DragonBookView::Fill() {
    book = DragonBook::Build();
    dragonPowerLabel->SetText(
        fmt::format("{}: {}", ScriptLocalization::Get("Script/TotalDragonPower"), DrawnObject::TotalDragonPower));
    discoveriesLabel->SetText(fmt::format("{}: {}", ScriptLocalization::Get("Script/DragonBook_Discoveries"),
                                          Monster::GetTotalDragonsDiscovered()));
    // Met breeds are sorted to the front, so if the first tab isn't discovered, none is and no
    // breed gets opened. A breed chosen earlier stays chosen. SwitchTab draws everything itself,
    // hence the return.
    if (activeBreed.empty() && !book->tabs.empty() && book->tabs.front().isDiscovered)
        return SwitchTab(book->tabs.front().breed->id);
    ShowTabs();
    ShowCards();
}

// A locked or already active breed changes nothing, but the tabs and cards are drawn again all the
// same.
void DragonBookView::SwitchTab(const std::string& breedId) {
    for (DragonBookTab& tab : book->tabs)
        if (tab.breed->id == breedId && tab.isDiscovered && breedId != activeBreed) {
            activeBreed = breedId;
            // Works on the tab inside the book, so the new mark is gone when the tabs are drawn
            // below.
            book->SetSeen(tab);
        }
    ShowTabs();
    ShowCards();
}

// Bronze, silver or gold.
static Color EdgeOf(RarityID rarity) {
    switch (rarity) {
        case RarityID::Premium:
        case RarityID::Event:
            return Color{1, 0.9f, 0.58f, 1};
        case RarityID::Rare:
            return Color{0.86f, 0.9f, 0.96f, 1};
        // Any rarity without a case of its own, NONE included, gets bronze.
        default:
            return Color{0.97f, 0.83f, 0.68f, 1};
    }
}

void DragonBookView::ShowTabs() {
    tabs->Show(book->tabs, [this](Parts row, const DragonBookTab& tab) {
        row.whole.Get<Sprite>()->color = EdgeOf(tab.breed->rarity);
        row.Shown("Chosen", tab.breed->id == activeBreed);
        row.Shown("New", tab.isDiscovered && !tab.isSeen);
        row.Shown("Event", tab.breed->rarity == RarityID::Event);
        row.Shown("Locked", !tab.isDiscovered);
        row.Shown("Icon", tab.isDiscovered && !tab.prefab.empty());
        // An unmet breed keeps its name and egg hidden, but its edge and the event mark still show
        // what sort it is.
        row.Text("Name", tab.isDiscovered ? ScriptLocalization::Get(tab.breed->shortNameKey) : "?");
        if (tab.isDiscovered && !tab.prefab.empty())
            DrawnObject::CreateIcon_ForUi(tab.prefab, {.container = &row.Get<Component_Ui_DrawnObjectIcon>("Icon"),
                                                       .anchorToBottomOfBounds = true});
        // The id is copied because the tab belongs to the book, which the next Fill replaces.
        row.OnClick("", [this, id = tab.breed->id] { SwitchTab(id); });
    });
}

// ---- dragons ----

void DragonBookView::ShowCards() {
    // GetItems returns a new list that is gone after this call, which is why the handlers in
    // ShowCard keep copies of their item.
    cards->Show(book->GetItems(activeBreed), [this](Parts card, const DragonBookItem& item) { ShowCard(card, item); });
}

void DragonBookView::ShowCard(Parts card, const DragonBookItem& item) {
    DrawnObject::CreateIcon_ForUi(item.prefab, {.container = &card.Get<Component_Ui_DrawnObjectIcon>("Icon"),
                                                .anchorToBottomOfBounds = !item.isDragon});
    DragonBook::MergeInfo merge = book->GetMergeInfo(item.prefab);
    // Without a merge this says 5, which doesn't matter because the part with the text is hidden
    // then.
    int count = merge == DragonBook::MergeInfo::Merge3 ? 3 : 5;
    card.Text("Name", item.name.empty() ? Modal_SetDragonName::k_NO_NAME_FLAG() : item.name);
    card.Text("Level", item.isDragon ? Format("Script/ObjectLevelLabel_WithNumber", item.level) : "");
    card.Text("Power", item.isDragon ? std::to_string(item.dragonPower) : "");
    card.Text("Merge/Text", fmt::format("Merge {}!", count));
    card.Shown("Merge", merge != DragonBook::MergeInfo::None);
    // Power gives way to the merge button: a dragon card shows one or the other.
    card.Shown("Power", item.isDragon && merge == DragonBook::MergeInfo::None);
    card.Shown("Rename", item.isDragon);
    card.OnClick("Rename", [this, item] { OnRename(item); });
    card.OnClick("Merge", [this, item] { OnMerge(item); });
    card.OnClick("Info", [item] { OnInfo(item); });
}

// Null when the object has left the board since the card was drawn, so callers have to check.
static DrawnObject* Find(const DragonBookItem& item) {
    return DrawnObject::GuidMap.ContainsKey(item.guid) ? DrawnObject::GuidMap[item.guid] : nullptr;
}

void DragonBookView::OnRename(const DragonBookItem& item) {
    DrawnObject* object = Find(item);
    // An egg isn't a Monster, so it ends here as well.
    Monster* dragon = object ? object->Get<Monster>() : nullptr;
    if (!dragon) return;
    // Holds the guid and not the dragon, which may be gone by the time the name is entered. No
    // name or an empty one leaves the card as it was.
    auto named = [this, guid = item.guid](const std::optional<std::string>& name) {
        if (!name || name->empty()) return;
        // The book holds its own copy of the name, so it has to be changed here for the cards to
        // show it.
        for (DragonBookItem& each : book->items)
            if (each.guid == guid) each.name = *name;
        ShowCards();
    };
    PopupManager::Show(
        std::make_shared<SetDragonNamePopupDefinition>(false, *dragon, SetDragonNamePopupDefinition::Told(this, named)),
        PopupAdditionMode::STACK);
}

// Replaces every occurrence. The search starts from the front each time, so `value` must not
// contain `place`, or the loop would not end.
static std::string With(std::string text, std::string_view place, const std::string& value) {
    for (size_t at; (at = text.find(place)) != text.npos;) text.replace(at, place.size(), value);
    return text;
}

void DragonBookView::OnMerge(const DragonBookItem& item) {
    // The merge button shows only if GetMergeInfo found this kind, so it is used below without a
    // check.
    const MatchObjectDefinition* kind = MatchObjectDefinition::Find(item.prefab);
    int count = book->GetMergeInfo(item.prefab) == DragonBook::MergeInfo::Merge5 ? 5 : 3;
    std::string number = std::to_string(count);
    std::string body = With(With(ScriptLocalization::Get("Script/Dialog_ConfirmMerge_Body"), "{N}", number), "{PLURAL}",
                            kind->NamePlural());
    PopupManager::Show(
        ModalGeneric2ButtonDefinition::Simple2Button(
            With(ScriptLocalization::Get("Script/MergeN"), "{N}", number), body,
            ScriptLocalization::Get("Script/Button_Merge"), ScriptLocalization::Get("Script/Button_Cancel"),
            {this, [this, item, count] { MergeConfirmed(item, count); }}, kind),
        PopupAdditionMode::STACK);
}

void DragonBookView::MergeConfirmed(const DragonBookItem& item, int count) {
    PopupManager::RemoveFromQueue("ModalDragonBook_v2");
    DrawnObject* leader = Find(item);
    std::vector<DrawnObject*> group;
    if (leader) group.push_back(leader);
    // The tapped one leads, and others of its kind join until the count is reached: with seven
    // alike and a count of 5, four join and two stay where they are.
    for (DrawnObject* each : leader ? DrawnObject::ObjectsOf(leader->Definition) : DrawnObject::List())
        if (int(group.size()) < count && each != leader && each->IsMergeableFromDragonBookUI()) group.push_back(each);
    // The board may have changed while the dialog was open. With too few left, nothing has been
    // moved yet and the merge is dropped.
    if (int(group.size()) != count)
        return DebugTool::LogError("List of dragons to match is not the right size: {0} of expected {1}", group.size(),
                                   count);
    // Dragons leave their homes before they are placed, so that the whole group is out on the
    // board when it gathers.
    for (DrawnObject* each : group)
        if (Monster* dragon = each->Get<Monster>()) dragon->TryEjectFromHome();
    // All must stand on the leader's spot before the merge is triggered, which happens once, from
    // the leader.
    for (DrawnObject* each : group) each->SetRootPosition(leader->Position2D());
    leader->TryFindAndTriggerAnyMerges();
    ShowCards();
}

void DragonBookView::OnInfo(const DragonBookItem& item) {
    const DrawnObject* object = Find(item);
    if (!object) return;
    const MatchObjectDefinition& kind = *object->Definition;
    std::string body = kind.DescriptionShort_Base();
    // For a dragon this replaces the description with its level and chain, its power and its work
    // capacity. The brackets are the label's colour tags: a hex colour opens one and [-] ends it.
    if (const MonsterDefinition* dragon = MonsterDefinition::Of(&kind))
        body = fmt::format("[5959b5]{}[-] ({})\n{}: [008040]{}[-]\n{}: [b02e36]{}[-]",
                           Format("Script/ObjectLevelLabel_WithNumber", kind.VisibleLevel), kind.ChainName(),
                           ScriptLocalization::Get("Script/DragonPower"), kind.DragonPower,
                           ScriptLocalization::Get("Script/CampActionsLabel"), dragon->WorkCapacity);
    auto told = ModalGeneric1ButtonDefinition::About(&kind, item.name, body);
    told->ShowRaysForFocalObject = false;
    PopupManager::Show(told, PopupAdditionMode::STACK);
}
