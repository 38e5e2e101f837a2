// Modal dialogs, shown one after the other. A feature never makes its dialog itself: it describes it and queues that.
//
//     PopupManager::Show(ModalDialogDefinition::Create("ModalLanguageChooser")->SetExternalTapClose(false),
//                        PopupAdditionMode::STACK);
#pragma once

#include <memory>
#include <string>

#include "engine/scene/Enumeration.h"
#include "engine/scene/Event.h"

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

    std::string PrefabName;            // of the dialog's template
    bool ObscureScreen = true;         // darkens what lies behind
    bool CloseWithExternalTap = true;  // a tap beside it or the back key closes it
    bool showAfterNormalUI = true;     // waits until no full-screen panel is open
    bool Persist = false;              // the object is kept for the next time
    Callback<> ConfirmCallback, CloseCallback;

    auto SetObscureScreen(bool on) { return ObscureScreen = on, shared_from_this(); }
    auto SetExternalTapClose(bool on) { return CloseWithExternalTap = on, shared_from_this(); }
    auto SetShowOrder(bool on) { return showAfterNormalUI = on, shared_from_this(); }
    auto SetPersist(bool on) { return Persist = on, shared_from_this(); }
    auto SetCallbacks(Callback<> confirm, Callback<> close) {
        ConfirmCallback = std::move(confirm);
        CloseCallback = std::move(close);
        return shared_from_this();
    }
};

// The main component of a dialog.
class IModalDialog {
public:
    virtual ~IModalDialog() = default;
    // Each time the dialog is shown, with the definition that asked for it.
    virtual void InitFromDefinition(ModalDialogDefinition& definition) = 0;
};

class PopupManager {
public:
    static void Show(std::shared_ptr<ModalDialogDefinition> definition, PopupAdditionMode mode);
    static void Show(const std::string& prefabName, PopupAdditionMode mode) {
        Show(ModalDialogDefinition::Create(prefabName), mode);
    }
};
