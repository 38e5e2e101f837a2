/*
 * Keeps a queue of definitions and shows their dialogs one at a time. Show and GiveWayTo merely
 * change the queue and start hiding what is on the screen; EachFrame then ends the dialog that has
 * gone and makes the next one from the front. The definition of a shown dialog stays in the queue
 * until that end, so one pushed before it lets it come back. A definition with mostPanels has
 * stepped aside for a panel and waits until the count has sunk to that number.
 */
#include "game/ui/dialogs/PopupManager.h"

#include "engine/resources/Templates.h"
#include "game/core/DebugTool.h"
#include "game/ui/dialogs/Component_Ui_CloseWithExternalTap.h"
#include "game/ui/dialogs/Component_Ui_IsModal.h"
#include "game/ui/panels/UIPanelManager.h"
#include "game/ui/panels/UIUtil.h"

DESCRIBE(PopupManager)

// ---- the queue ----

void PopupManager::Show(Definition definition, PopupAdditionMode mode) {
    if (!definition->CanShowPop()) return;
    Instance();  // which serves the queue
    switch (mode) {
        case PopupAdditionMode::ENQUEUE:
            ModalDialogs.push_back(definition);
            break;
        // The one on the screen comes back afterwards, unless it was closing already.
        case PopupAdditionMode::STACK:
            if (IsClosing() && !_currentDefinition->mostPanels) RemoveFromQueue(*_currentDefinition);
            // The closing dialog had to leave the queue first, or asking for it again while it
            // fades would count as a repeat.
            if (IsQueued(*definition)) {
                DebugTool::LogError("重复触发弹框：{}", definition->PrefabName);
                break;
            }
            // The same template with other words is queued or on the screen already, so this one
            // goes to the end instead of covering it.
            if (GetModal(definition->PrefabName)) {
                ModalDialogs.push_back(definition);
                break;
            }
            if (_transition && !IsClosing()) GiveWay();
            // With A shown, the queue turns from A to B, A. EndShown finds B in front and leaves A
            // alone; once B has ended and is popped, A is made again.
            ModalDialogs.push_front(definition);
            break;
        case PopupAdditionMode::REPLACE:
            if (_currentDefinition && !_currentDefinition->mostPanels) RemoveFromQueue(*_currentDefinition);
            ModalDialogs.push_front(definition);
            // It doesn't come back, so it is hidden without GivesWay and may still tell that it
            // closed.
            if (_transition) _transition->Hide();
            break;
    }
}

void PopupManager::GiveWay() {
    // Before hiding, so that the dialog can drop its callbacks before it is disabled.
    if (auto* dialog = _transition->Get<IModalDialog>()) dialog->GivesWay();
    _transition->Hide();
}

// Open ones, and those that wait.
static int PanelCount() {
    return UIUtil::IsUIShowing() + int(UIUtil::ViewPoolList().size()) + UIUtil::CurNotCachePanelCount();
}
void PopupManager::GiveWayTo(const std::function<void()>& open) {
    const int before = PanelCount();
    // A copy, since open() may queue dialogs of its own. Those aren't marked and may show over the
    // new panel.
    const std::deque<Definition> queued = ModalDialogs;
    open();
    if (PanelCount() <= before || !IsPopShowing()) return;
    // A dialog that is already closing shall not return, so it gets no mark. For the others, with
    // one panel before and two after, mostPanels becomes 1: they wait at two and may show again at
    // one. Who stood aside earlier keeps the older number.
    const bool isClosing = IsClosing();
    // What lies below the dialog waits as long.
    for (const Definition& each : queued)
        if (!each->mostPanels && !(isClosing && each == _currentDefinition)) each->mostPanels = before;
    if (!isClosing && ModalDialogs.front() == _currentDefinition) GiveWay();
}
bool PopupManager::HasOneAside() {
    return std::ranges::any_of(ModalDialogs, [](const Definition& each) { return each->mostPanels.has_value(); });
}

bool PopupManager::IsClosing() {
    // False without a dialog; one that is fully hidden but not yet ended by EachFrame counts as
    // closing.
    return _transition &&
           (!_transition->IsShowing() || _transition->State() == Enums::UIStateTransitionID::TransitionOut);
}

void PopupManager::RemoveFromQueue(const std::string& prefabName) {
    std::erase_if(ModalDialogs, [&](const Definition& each) { return each->PrefabName == prefabName; });
}
void PopupManager::RemoveFromQueue(const ModalDialogDefinition& definition) {
    std::erase_if(ModalDialogs, [&](const Definition& each) { return each.get() == &definition; });
}
std::shared_ptr<ModalDialogDefinition> PopupManager::GetModal(const std::string& prefabName) {
    for (const Definition& each : ModalDialogs)
        if (each->PrefabName == prefabName) return each;
    return nullptr;
}

bool PopupManager::IsQueued(const ModalDialogDefinition& definition) {
    // The shown one is found too while it is still queued. Words are empty by default, so two
    // plain definitions of one template count as the same.
    return std::any_of(ModalDialogs.begin(), ModalDialogs.end(), [&](const Definition& each) {
        return each->PrefabName == definition.PrefabName && each->Words() == definition.Words();
    });
}

std::string PopupManager::ShownName() {
    return _transition && _transition->IsShowing() ? _currentDefinition->PrefabName : "";
}

void PopupManager::SceneExitCleanup() {
    ModalDialogs.clear();
    if (_screenBackdrop) _screenBackdrop->SetActive(false);
    if (_transition) _transition->Object().Destroy();
    _transition = nullptr;
    CACHE.clear();
}

// ---- one dialog after the other ----

void PopupManager::EachFrame() {
    SceneObject* layer = UIPanelManager::Exists() ? UIPanelManager::Instance()->ModalPanel.Get() : nullptr;
    if (!layer) return;
    // A dialog destroyed from elsewhere leaves a reference that isn't blank, so it is ended here
    // like one that was hidden.
    if (!_transition.IsBlank()) {
        if (_transition && _transition->IsShowing() && _transition->Object().IsActive()) return;
        EndShown();
        // Panels that waited for it would otherwise wait for the next dialog, and that for them.
        if (ModalDialogs.empty() || ModalDialogs.front()->showAfterNormalUI || HasOneAside()) UIUtil::OpenWaiting();
    }
    if (!ModalDialogs.empty()) ShowNext(*layer);
}

void PopupManager::EndShown() {
    if (_transition) {
        SceneObject& dialog = _transition->Object();
        if (_currentDefinition->Persist)
            CACHE[_currentDefinition->PrefabName] = dialog;
        else
            dialog.Destroy();
    }
    _transition = nullptr;
    if (_screenBackdrop) _screenBackdrop->SetActive(false);
    // Another may have been pushed in front meanwhile, and one that stands aside must stay queued
    // to come back.
    if (!ModalDialogs.empty() && ModalDialogs.front() == _currentDefinition && !_currentDefinition->mostPanels)
        ModalDialogs.pop_front();
}

void PopupManager::ShowNext(SceneObject& layer) {
    // While it stands aside for a panel, others show over that.
    if (ModalDialogs.front()->mostPanels && PanelCount() > *ModalDialogs.front()->mostPanels) {
        auto next = std::ranges::find_if(
            ModalDialogs, [](const Definition& each) { return !each->mostPanels && !each->showAfterNormalUI; });
        if (next == ModalDialogs.end()) return;
        // From A aside, B that waits for full-screen panels, and C, the queue becomes C, A, B:
        // only C moves, and the rest keep their order.
        std::rotate(ModalDialogs.begin(), next, next + 1);
    }
    Definition definition = _currentDefinition = ModalDialogs.front();
    // It remains in front and is tried again next frame; its mostPanels is still set, as the reset
    // comes later.
    if (definition->showAfterNormalUI && UIUtil::IsShowing()) return;
    definition->mostPanels.reset();

    SceneObject* dialog = MakeDialog(*definition, layer);
    // Nobody shall wait for the answer of a dialog that never comes.
    if (!dialog) {
        // It must leave the queue here: with no transition set, EndShown never runs for it, and it
        // would be tried again each frame.
        RemoveFromQueue(*definition);
        return definition->CloseCallback();
    }
    _transition = dialog->GetOrAdd<Component_Ui_UITransition>();
    if (!_transition->IsShowing()) _transition->Show();
    ShowBackdrop(definition->ObscureScreen, layer);
    dialog->GetOrAdd<Component_Ui_IsModal>();
}

SceneObject* PopupManager::MakeDialog(ModalDialogDefinition& definition, SceneObject& layer) {
    SceneObject* dialog = FindLiving(CACHE, definition.PrefabName);
    if (dialog)
        dialog->SetActive(true);
    else
        dialog = Templates::Make(definition.PrefabName, &layer);
    if (!dialog) {
        Log::Error("Failed to add popup for definition:\n{{\"PrefabName\": \"{}\"}}", definition.PrefabName);
        return nullptr;
    }
    // One component serves both the key and the tap. A kept dialog may still have it from an
    // earlier showing, so it is removed where unwanted. This comes before InitFromDefinition,
    // which hooks the closing to it.
    if (definition.CloseWithBackKey)
        dialog->GetOrAdd<Component_Ui_CloseWithExternalTap>().closesByTap = definition.CloseWithExternalTap;
    else if (auto* closer = dialog->Get<Component_Ui_CloseWithExternalTap>())
        closer->Destroy();

    auto* component = dialog->Get<IModalDialog>();
    // A dialog without a main component is shown as it is. When filling fails, the half-made
    // object is destroyed and the caller gets none, as with a missing template.
    if (!component || Guard("a dialog opens", [&] { component->InitFromDefinition(definition); })) return dialog;
    dialog->Destroy();
    return nullptr;
}

void PopupManager::ShowBackdrop(bool on, SceneObject& layer) {
    if (!_screenBackdrop) _screenBackdrop = Templates::Make("ScreenBackdrop", &layer);
    if (!_screenBackdrop) return;
    // First among its siblings, so that the dialog lies in front of it.
    _screenBackdrop->SetSiblingIndex(0);
    _screenBackdrop->SetActive(on);
}
