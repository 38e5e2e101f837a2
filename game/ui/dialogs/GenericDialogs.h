// The dialogs that many features share: a message with one button, a question with two, and the confirmation of a
// price.
//
//     PopupManager::Show(ModalGeneric1ButtonDefinition::Simple1Button(title, text), PopupAdditionMode::STACK);
#pragma once

#include "game/economy/CurrencyID.h"
#include "game/ui/dialogs/PopupManager.h"

class MatchObjectDefinition;
class Timer;

class ModalGeneric1ButtonDefinition : public ModalDialogDefinition {
public:
    explicit ModalGeneric1ButtonDefinition(std::string prefabName = "ModalDialogGeneric1Button")
        : ModalDialogDefinition(std::move(prefabName)) {}

    std::string HeaderText, BodyText, ConfirmButtonLabel;
    const MatchObjectDefinition* FocalObjectDefinition = nullptr;  // stands above the text
    bool ShowRaysForFocalObject = false;

    void SetTexts(std::string header, std::string body);
    std::string Words() const override { return HeaderText + "\n" + BodyText; }
    // Also turns to the template that has room for it.
    void SetFocalObject(const MatchObjectDefinition* focalObject, bool rays);

    // Without a text the button says "Okay".
    static std::shared_ptr<ModalGeneric1ButtonDefinition> Simple1Button(std::string header, std::string body,
                                                                        std::string closeText = "", bool obscure = true,
                                                                        Callback<> closed = {},
                                                                        Callback<> confirm = {});
    // The thing that it tells of shows in rays.
    static std::shared_ptr<ModalGeneric1ButtonDefinition> About(const MatchObjectDefinition* thing, std::string header,
                                                                std::string body, std::string closeText = "");
    // For a long text.
    static std::shared_ptr<ModalGeneric1ButtonDefinition> Scrollable1Button(std::string header, std::string body);
};

// Asks whether something may cost so much, see ModalDialogDefinition::PurchaseConfirmation.
class ModalConfirmPurchaseDefinition : public ModalGeneric1ButtonDefinition {
public:
    ModalConfirmPurchaseDefinition() : ModalGeneric1ButtonDefinition("ModalDialogConfirmPurchase") {}

    CurrencyID CurrencyType = CurrencyID::NONE;
    int Cost = 0;
    int fixBuildExp = 0;                         // what mending a building is worth
    const Timer* fixBuildTimeControl = nullptr;  // the time that is bought; the price sinks with it
};

class ModalGeneric2ButtonDefinition : public ModalGeneric1ButtonDefinition {
public:
    explicit ModalGeneric2ButtonDefinition(std::string prefabName = "ModalDialogGeneric2Button")
        : ModalGeneric1ButtonDefinition(std::move(prefabName)) {}

    std::string DeclineButtonLabel;
    Callback<> DeclineCallback;

    // The other button says "Cancel".
    static std::shared_ptr<ModalGeneric2ButtonDefinition> Simple2Button(std::string header, std::string body,
                                                                        std::string actionText, bool obscure,
                                                                        Callback<> confirm);
    struct Options {
        Callback<> red, closed;
        bool outsideTapClose = true, obscure = true;
        const MatchObjectDefinition* focalObject = nullptr;
        bool rays = false;
    };
    static std::shared_ptr<ModalGeneric2ButtonDefinition> Simple2Button(std::string header, std::string body,
                                                                        std::string greenText, std::string redText,
                                                                        Callback<> green, Options options);
    static std::shared_ptr<ModalGeneric2ButtonDefinition> Simple2Button(
        std::string header, std::string body, std::string greenText, std::string redText, Callback<> green,
        const MatchObjectDefinition* focalObject = nullptr) {
        return Simple2Button(std::move(header), std::move(body), std::move(greenText), std::move(redText),
                             std::move(green), Options{.focalObject = focalObject});
    }
};
