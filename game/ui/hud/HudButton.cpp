/*
 * Builds rows of HUD buttons from templates and decides which of them show, what mark and text
 * they carry and what a tap does. Features join callbacks by button or panel name into one shared
 * list, which is searched anew on each refresh and tap. HudButtons::Created copies the templates;
 * its Refresh then has each button work out isThere, and Fold hands out the places. A button can
 * therefore be there and still be hidden behind "more", which Find takes into account.
 */
#include "game/ui/hud/HudButton.h"

#include "engine/resources/Templates.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "game/core/Questions.h"
#include "game/ui/dialogs/Component_Ui_CloseWithExternalTap.h"
#include "game/ui/dialogs/PopupManager.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/motion/BouncingArrow.h"
#include "game/ui/panels/UIUtil.h"

// A wider one would cover the neighbour's.
static constexpr int mostOfBadge = 165;

// Of a time such as "13h59min" the hours.
static std::string FirstUnit(const std::string& text) {
    // "13h59min" has its unit at 2 and its next digit at 3, which gives "13h". Returned whole are
    // "3/5" and "12:30" for their separators, "New" as it starts with no digit, and "120" or an
    // empty text as they have no unit. The test for npos must stand before text[unit] is read.
    constexpr const char* digits = "0123456789";
    size_t unit = text.find_first_not_of(digits), next = text.find_first_of(digits, unit);
    return unit == 0 || unit == text.npos || text[unit] == ':' || text[unit] == '/' ? text : text.substr(0, next);
}

DESCRIBE(HudButton, lands, guide, opens, order, panel, mark, badge, OnClick)
DESCRIBE(HudButtons, of, room, more, OnClickMore)

// ---- what features join ----

struct Share {
    // What one call joined: it fills one of the functions, and an empty one means that this share
    // has no say in the matter. The name is only a view, so its text must outlive the list, as a
    // string literal does.
    std::string_view button;
    std::function<bool()> isThere, isNew, isOpen;
    std::function<std::string()> text;
    std::function<void()> answer;
};
static std::vector<Share>& Shares() {
    // Made on first use, so static initialisers in other sources can join in whatever order they
    // run.
    static std::vector<Share> shares;
    return shares;
}
static bool Join(Share share) {
    Shares().push_back(std::move(share));
    return true;
}
bool HudButton::Shows(const char* button, std::function<bool()> isThere) {
    return Join({.button = button, .isThere = std::move(isThere)});
}
bool HudButton::Marks(const char* button, std::function<bool()> isNew) {
    return Join({.button = button, .isNew = std::move(isNew)});
}
bool HudButton::Badge(const char* button, std::function<std::string()> text) {
    return Join({.button = button, .text = std::move(text)});
}
bool HudButton::OpensEarly(const char* button, std::function<bool()> isOpen) {
    return Join({.button = button, .isOpen = std::move(isOpen)});
}
bool HudButton::Taps(const char* button, std::function<void()> answer) {
    return Join({.button = button, .answer = std::move(answer)});
}

// ---- a button ----

bool HudButton::HasAnswer() const {
    return panel.empty() || Templates::Has("NormalUI/" + panel) || Templates::Has(panel);
}

bool HudButton::IsThere() const {
    // The index in lands is also the index in guide. With two lands and one guide, the second land
    // has place 1, beyond the guides, and needs none. With no lands the place is 0, so a first
    // guide holds everywhere.
    size_t place = size_t(std::find(lands.begin(), lands.end(), Hud::Instance()->curLandType) - lands.begin());
    if (!lands.empty() && place == lands.size()) return false;
    if (place < guide.size() && !Questions::IsGuideOpen(guide[place])) return false;
    return std::all_of(Shares().begin(), Shares().end(),
                       [&](const Share& share) { return !share.isThere || !Is(share.button) || share.isThere(); });
}

// Marks and texts that nobody joined are left to the template. One that fails leaves the other buttons alone.
void HudButton::Refresh() {
    // Taken as gone until IsThere has answered, so a failure in there hides the button rather than
    // leaving an old state.
    const bool wasThere = std::exchange(isThere, false);
    std::optional<bool> isNew;
    std::optional<std::string> text;
    Guard(Object().Name(), [&] {
        isThere = IsThere();
        for (const Share& share : Shares()) {
            if (!isThere || !Is(share.button)) continue;
            // One true is enough, and after it the remaining marks aren't asked. Of several texts
            // the last one joined wins.
            if (share.isNew) isNew = isNew.value_or(false) || share.isNew();
            if (share.text) text = share.text();
        }
    });
    // What comes later than the HUD itself is new to the player.
    if (std::exchange(wasAsked, true) && isThere && !wasThere) Tweens::PunchScale(Object(), {0.3f, 0.3f, 0}, 0.7f);
    if (isNew) SetShown(mark, *isNew);
    if (text && badge) ShowBadge(*text);
}

void HudButton::ShowBadge(const std::string& text) {
    badge->SetText(text);
    // The width can be measured only once the text is set, so a long text is put in first and then
    // replaced.
    if (badge->Width() > mostOfBadge) badge->SetText(FirstUnit(text));
    // The label's parent is switched, so whatever else lies under it goes along with the text.
    badge->Object().Parent()->SetActive(!text.empty());
}

bool HudButton::IsOpen() const {
    return !opens || Questions::IsGuideOpen(opens) ||
           std::any_of(Shares().begin(), Shares().end(),
                       [&](const Share& share) { return share.isOpen && Is(share.button) && share.isOpen(); });
}

bool HudButton::IsPointedAt() const {
    // Inactive children are searched too, because a button that Fold has hidden must still find
    // its arrow to be brought forward.
    const auto* arrow = Object().GetInChildren<BouncingArrow>(SceneObject::WithInactive);
    return (!sought.empty() && Is(sought)) || (arrow && arrow->IsShown());
}

void HudButton::OnClick() {
    if (!Questions::MayClick(Object())) return;
    if (!IsOpen()) return TipsManager::ShowTipKey("Guide/NotUnlocked");
    // The first joined answer replaces the panel. It comes after the guide's veto and the lock, so
    // it needn't ask about either.
    for (const Share& share : Shares())
        if (share.answer && Is(share.button)) return share.answer();
    if (Templates::Has("NormalUI/" + panel))
        UIUtil::OpenView(UIUtil::GetNormalUIPanel(panel));
    else if (!panel.empty())
        PopupManager::Show(ModalDialogDefinition::Create(panel)->SetShowOrder(false), PopupAdditionMode::STACK);
}

// ---- all of them ----

void HudButtons::Created() {
    // A matching template must carry a HudButton, as it is used unchecked. No entry of "of" may
    // begin with another one, since a name is collected once for each entry it matches.
    std::vector<const SceneObject*> sources;
    for (const std::string& name : Templates::Names())
        for (const std::string& start : of)
            if (name.starts_with(start))
                if (const SceneObject* source = Templates::Find(name); source->Get<HudButton>()->HasAnswer())
                    sources.push_back(source);
    // Stable, so buttons of equal order keep the sequence in which Templates names them.
    std::stable_sort(sources.begin(), sources.end(), [](const SceneObject* one, const SceneObject* other) {
        return one->Get<HudButton>()->order < other->Get<HudButton>()->order;
    });
    for (const SceneObject* source : sources) {
        SceneObject& button = SceneObject::Copy(*source, &Object());
        // "Hud/Left/taskObj" becomes "taskObj", the name that features join by and Is compares.
        button.SetName(source->Name().substr(source->Name().rfind('/') + 1));
        button.SetActive(false);
    }
    if (more) more->SetSiblingIndex(int(Object().Children().size()));
}

void HudButtons::Refresh() {
    // OnClickMore clears unfolded and calls Refresh again, which then passes this line, so the
    // recursion ends after one step.
    if (unfolded && UIUtil::HasTopPanel()) return OnClickMore();
    auto shown = [&] {
        std::vector<SceneObject*> shown = Object().Children();
        std::erase_if(shown, [](SceneObject* each) { return !each->IsActive(); });
        return shown;
    };
    // Kept to compare with the list after folding; the row is laid out anew only if the shown
    // buttons or their order changed.
    const std::vector<SceneObject*> before = shown();
    std::vector<HudButton*> there;
    for (SceneObject* each : Object().Children()) {
        if (more && more == each) continue;
        auto* button = each->Get<HudButton>();
        button->Refresh();
        if (button->isThere)
            there.push_back(button);
        else
            each->SetActive(false);
    }
    Fold(there);
    if (shown() != before) Object().Get<RowLayout>()->RepositionLater();
}

// The first ones show. What an arrow points at takes the place of another one.
void HudButtons::Fold(const std::vector<HudButton*>& there) {
    const bool isTooMuch = more && int(there.size()) > room;
    // With room 5 and seven buttons, one of them pointed at, 5 - 1 leaves four places beside
    // "more", and the pointed one takes one of these. Three others show, and the remaining three
    // wait. Unfolded, or without "more", all show.
    int places = isTooMuch && !unfolded ? room - 1 : int(there.size());
    places -= int(std::ranges::count_if(there, &HudButton::IsPointedAt));
    std::vector<SceneObject*> shown;
    bool isNew = false;
    for (HudButton* button : there) {
        // The test for the arrow comes first, so a pointed button doesn't use up a place a second
        // time.
        const bool shows = button->IsPointedAt() || places-- > 0;
        button->Object().SetActive(shows);
        if (shows)
            shown.push_back(&button->Object());
        else
            isNew |= button->mark && button->mark->IsActive();
    }
    if (!more) return;
    more->SetActive(isTooMuch);
    SetShown(more->Get<HudButton>()->mark, isNew);
    if (!isTooMuch) return;
    // Moved to the end first, so that the other buttons' indices don't depend on where it stood
    // before. If at least "room" buttons show, as when unfolded, it then goes in front of the one
    // in the last place: with room 5, before the fifth.
    more->SetSiblingIndex(int(Object().Children().size()));
    if (int(shown.size()) >= room) more->SetSiblingIndex(shown[size_t(room) - 1]->SiblingIndex());
}

void HudButtons::OnClickMore() {
    if (unfolded)
        std::exchange(unfolded, nullptr)->Destroy();
    else {
        unfolded = Object().Add<Component_Ui_CloseWithExternalTap>();
        // A tap outside comes back here and folds the row, as unfolded is set by then.
        unfolded->Event_ToCallWhenHideIsActivated = {this, [this] { OnClickMore(); }};
    }
    Refresh();
}

static std::vector<HudButtons*> Rows() {
    // Without a HUD there are no rows: RefreshAll does nothing and Find returns null.
    if (!Hud::Instance()) return {};
    return Hud::Instance()->Object().GetAllInChildren<HudButtons>(SceneObject::WithInactive);
}
void HudButton::RefreshAll() {
    for (HudButtons* row : Rows()) row->Refresh();
}
SceneObject* HudButton::Find(std::string_view button) {
    for (HudButtons* row : Rows())
        for (SceneObject* each : row->Object().Children())
            if (auto* found = each->Get<HudButton>(); found->isThere && found->Is(button))
                return each->IsActive() ? each : &*row->more;
    // Reached when no row has such a button, or it isn't there now. For a folded one the loop
    // gives "more", which is set in that case, because Fold hides buttons only in rows that have
    // it.
    return nullptr;
}
