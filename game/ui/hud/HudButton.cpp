#include "game/ui/hud/HudButton.h"

#include "engine/resources/Templates.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "game/core/Questions.h"
#include "game/ui/dialogs/PopupManager.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/panels/UIUtil.h"

DESCRIBE(HudButton, lands, guide, opens, order, panel, mark, badge, OnClick)
DESCRIBE(HudButtons, of)

// ---- what features join ----

struct Share {
    std::string_view button;
    std::function<bool()> isThere, isNew, isOpen;
    std::function<std::string()> text;
    std::function<void()> answer;
};
static std::vector<Share>& Shares() {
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
    size_t place = size_t(std::find(lands.begin(), lands.end(), Hud::Instance()->curLandType) - lands.begin());
    if (!lands.empty() && place == lands.size()) return false;
    if (place < guide.size() && !Questions::IsGuideOpen(guide[place])) return false;
    return std::all_of(Shares().begin(), Shares().end(),
                       [&](const Share& share) { return !share.isThere || !Is(share.button) || share.isThere(); });
}

// Marks and texts that nobody joined are left to the template. One that fails leaves the other buttons alone.
void HudButton::Refresh() {
    bool isThere = false;
    std::optional<bool> isNew;
    std::optional<std::string> text;
    Guard(Object().Name(), [&] {
        isThere = IsThere();
        for (const Share& share : Shares()) {
            if (!isThere || !Is(share.button)) continue;
            if (share.isNew) isNew = isNew.value_or(false) || share.isNew();
            if (share.text) text = share.text();
        }
    });
    // What comes later than the HUD itself is new to the player.
    if (std::exchange(wasAsked, true) && isThere && !Object().IsActive())
        Tweens::PunchScale(Object(), {0.3f, 0.3f, 0}, 0.7f);
    Object().SetActive(isThere);
    if (isNew) SetShown(mark, *isNew);
    if (!text || !badge) return;
    badge->SetText(*text);
    badge->Object().Parent()->SetActive(!text->empty());
}

bool HudButton::IsOpen() const {
    return !opens || Questions::IsGuideOpen(opens) ||
           std::any_of(Shares().begin(), Shares().end(),
                       [&](const Share& share) { return share.isOpen && Is(share.button) && share.isOpen(); });
}

void HudButton::OnClick() {
    if (!Questions::MayClick(Object())) return;
    if (!IsOpen()) return TipsManager::ShowTipKey("Guide/NotUnlocked");
    for (const Share& share : Shares())
        if (share.answer && Is(share.button)) return share.answer();
    if (Templates::Has("NormalUI/" + panel))
        UIUtil::OpenView(UIUtil::GetNormalUIPanel(panel));
    else if (!panel.empty())
        PopupManager::Show(ModalDialogDefinition::Create(panel)->SetShowOrder(false), PopupAdditionMode::STACK);
}

// ---- all of them ----

void HudButtons::Created() {
    std::vector<const SceneObject*> sources;
    for (const std::string& name : Templates::Names())
        for (const std::string& start : of)
            if (name.starts_with(start))
                if (const SceneObject* source = Templates::Find(name); source->Get<HudButton>()->HasAnswer())
                    sources.push_back(source);
    std::stable_sort(sources.begin(), sources.end(), [](const SceneObject* one, const SceneObject* other) {
        return one->Get<HudButton>()->order < other->Get<HudButton>()->order;
    });
    for (const SceneObject* source : sources) {
        SceneObject& button = SceneObject::Copy(*source, &Object());
        button.SetName(source->Name().substr(source->Name().rfind('/') + 1));
        button.SetActive(false);
    }
}

void HudButtons::Refresh() {
    auto shown = [&] {
        return std::count_if(Object().Children().begin(), Object().Children().end(),
                             [](SceneObject* each) { return each->IsActive(); });
    };
    auto before = shown();
    for (SceneObject* each : Object().Children()) each->Get<HudButton>()->Refresh();
    if (shown() != before) Object().Get<RowLayout>()->RepositionLater();
}

static std::vector<HudButtons*> Rows() {
    if (!Hud::Instance()) return {};
    return Hud::Instance()->Object().GetAllInChildren<HudButtons>(SceneObject::WithInactive);
}
void HudButton::RefreshAll() {
    for (HudButtons* row : Rows()) row->Refresh();
}
SceneObject* HudButton::Find(std::string_view button) {
    for (HudButtons* row : Rows())
        for (SceneObject* each : row->Object().Children())
            if (each->IsActive() && each->Get<HudButton>()->Is(button)) return each;
    return nullptr;
}
