// Modal dialogs, shown one after the other. A feature never makes its dialog itself: it describes it and queues that.
//
//     PopupManager::Show(ModalDialogDefinition::Create("ModalLanguageChooser")->SetExternalTapClose(false),
//                        PopupAdditionMode::STACK);
#pragma once

#include <deque>
#include <map>
#include <memory>
#include <optional>
#include <string>

#include "engine/scene/Event.h"
#include "game/core/Singletons.h"
#include "game/economy/CurrencyID.h"
#include "game/ui/dialogs/Component_Ui_UITransition.h"

class MatchObjectDefinition;

// At the end of the queue; in front of the shown one, which comes back; or in its place.
ENUMERATION(PopupAdditionMode, ENQUEUE, STACK, REPLACE)

// What a dialog is to show and how. Dialogs that need more derive their own.
class ModalDialogDefinition : public std::enable_shared_from_this<ModalDialogDefinition> {
public:
    explicit ModalDialogDefinition(std::string prefabName) : PrefabName(std::move(prefabName)) {}
    virtual ~ModalDialogDefinition() = default;
    static std::shared_ptr<ModalDialogDefinition> Create(std::string prefabName) {
        return std::make_shared<ModalDialogDefinition>(std::move(prefabName));
    }
    // Asked when it is to join the queue.
    virtual bool CanShowPop() const { return true; }
    // What it says. Another dialog of the same template with the same words is the same one, asked for again.
    virtual std::string Words() const { return ""; }

    std::string PrefabName;            // of the dialog's template
    bool ObscureScreen = true;         // darkens what lies behind
    bool CloseWithExternalTap = true;  // a tap beside it closes it
    bool CloseWithBackKey = true;
    bool showAfterNormalUI = true;  // waits until no full-screen panel is open
    bool Persist = false;           // the object is kept for the next time
    Callback<> ConfirmCallback, CloseCallback;

    auto SetObscureScreen(bool on) { return ObscureScreen = on, shared_from_this(); }
    // The back key goes with the tap, unless it is kept afterwards.
    auto SetExternalTapClose(bool on) { return CloseWithExternalTap = CloseWithBackKey = on, shared_from_this(); }
    auto SetBackKeyClose(bool on) { return CloseWithBackKey = on, shared_from_this(); }
    auto SetShowOrder(bool on) { return showAfterNormalUI = on, shared_from_this(); }
    auto SetPersist(bool on) { return Persist = on, shared_from_this(); }
    auto SetCallbacks(Callback<> confirm, Callback<> close) {
        ConfirmCallback = std::move(confirm);
        CloseCallback = std::move(close);
        return shared_from_this();
    }

    // Asks whether it may cost so much. While the player has forbidden purchases, gems can't be spent, and the dialog
    // says so instead.
    static std::shared_ptr<ModalDialogDefinition> PurchaseConfirmation(std::string header, std::string body,
                                                                       CurrencyID currency, int cost,
                                                                       const MatchObjectDefinition* focalObject,
                                                                       Callback<> confirmed, Callback<> cancelled = {},
                                                                       bool obscure = true, bool rays = false);

private:
    friend class PopupManager;
    std::optional<int> mostPanels;  // it has stepped aside until so few are open
};

// The main component of a dialog.
class IModalDialog {
public:
    virtual ~IModalDialog() = default;
    // Each time the dialog is shown, with the definition that asked for it.
    virtual void InitFromDefinition(ModalDialogDefinition& definition) = 0;
    // Another dialog takes its place for a while; it is made anew afterwards, so that nobody must hear that it closed.
    virtual void GivesWay() {}
};

class PopupManager : public Component, public SingleMono<PopupManager> {
    DESCRIBED(PopupManager, Component)
public:
    static void Show(std::shared_ptr<ModalDialogDefinition> definition, PopupAdditionMode mode);
    static void Show(const std::string& prefabName, PopupAdditionMode mode) {
        Show(ModalDialogDefinition::Create(prefabName), mode);
    }
    // All queued ones of that template, or this one; what is on the screen stays.
    static void RemoveFromQueue(const std::string& prefabName);
    static void RemoveFromQueue(const ModalDialogDefinition& definition);
    // The first one queued of that template, or none.
    static std::shared_ptr<ModalDialogDefinition> GetModal(const std::string& prefabName);

    static std::string ShownName();                                  // of the template on the screen; empty without one
    static bool HaveOtherPops() { return ModalDialogs.size() > 1; }  // some wait behind the one on the screen
    static bool IsPopShowing() { return _transition && !IsGuidePanel(); }
    static bool IsGuidePanel() { return _currentDefinition && _currentDefinition->PrefabName == "GuidePanel"; }
    // The present one waits until no full-screen panel is open.
    static bool IsShowAfterNormalUI() { return !_currentDefinition || _currentDefinition->showAfterNormalUI; }
    // Where this opens a panel, the dialog on the screen makes room for it, and comes back after it.
    static void GiveWayTo(const std::function<void()>& open);
    static bool HasOneAside();
    static void SceneExitCleanup();

protected:
    void EachFrame() override;

private:
    using Definition = std::shared_ptr<ModalDialogDefinition>;
    static bool IsClosing();
    static void GiveWay();
    static bool IsQueued(const ModalDialogDefinition& definition);
    static void EndShown();
    static void ShowNext(SceneObject& layer);
    static SceneObject* MakeDialog(ModalDialogDefinition& definition, SceneObject& layer);
    static void ShowBackdrop(bool on, SceneObject& layer);

    static inline std::deque<Definition> ModalDialogs;         // the first one is shown, or is next
    static inline Definition _currentDefinition;               // the last one whose turn it was
    static inline Ref<Component_Ui_UITransition> _transition;  // of the dialog on the screen
    static inline Ref<SceneObject> _screenBackdrop;
    static inline std::map<std::string, Ref<SceneObject>> CACHE;  // dialogs that persist, by their template
};
