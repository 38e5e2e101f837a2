/*
 * Builds ready definitions for the usual dialogs with one or two buttons and for confirming a
 * purchase. Each builder makes the definition, sets texts, labels and callbacks, and returns it;
 * showing it is left to the caller, who queues it with PopupManager. The special forms start from
 * Simple1Button or Simple2Button and change what differs, so a change to those two reaches them as
 * well.
 */
#include "game/ui/dialogs/GenericDialogs.h"

#include "game/core/DebugTool.h"
#include "game/core/Game.h"
#include "game/text/ScriptLocalization.h"

// ---- one button ----

void ModalGeneric1ButtonDefinition::SetTexts(std::string header, std::string body) {
    DebugTool::Log("准备打开对话框");
    HeaderText = std::move(header);
    BodyText = std::move(body);
}

void ModalGeneric1ButtonDefinition::SetFocalObject(const MatchObjectDefinition* focalObject, bool rays) {
    FocalObjectDefinition = focalObject;
    ShowRaysForFocalObject = rays;
    // Only the plain template is exchanged for the one with room for an object; any other name
    // stays. The test doesn't look at focalObject, so a null one changes the template too.
    if (PrefabName == "ModalDialogGeneric1Button") PrefabName = "ModalDialogGeneric1ButtonFocalObj";
}

std::shared_ptr<ModalGeneric1ButtonDefinition> ModalGeneric1ButtonDefinition::Simple1Button(
    std::string header, std::string body, std::string closeText, bool obscure, Callback<> closed, Callback<> confirm) {
    auto made = std::make_shared<ModalGeneric1ButtonDefinition>();
    made->SetTexts(std::move(header), std::move(body));
    // An empty label becomes the localized okay, so callers may leave it out.
    made->ConfirmButtonLabel = closeText.empty() ? ScriptLocalization::Get("Script/Button_Okay") : std::move(closeText);
    made->ObscureScreen = obscure;
    // The order turns round here: this builder takes closed before confirm, SetCallbacks wants
    // confirm first. Both have the same type, so the compiler wouldn't notice a mix-up.
    made->SetCallbacks(std::move(confirm), std::move(closed));
    return made;
}

std::shared_ptr<ModalGeneric1ButtonDefinition> ModalGeneric1ButtonDefinition::About(const MatchObjectDefinition* thing,
                                                                                    std::string header,
                                                                                    std::string body,
                                                                                    std::string closeText) {
    auto made = Simple1Button(std::move(header), std::move(body), std::move(closeText));
    made->SetFocalObject(thing, true);
    return made;
}

std::shared_ptr<ModalGeneric1ButtonDefinition> ModalGeneric1ButtonDefinition::Scrollable1Button(std::string header,
                                                                                                std::string body) {
    auto made = Simple1Button(std::move(header), std::move(body));
    // Set after Simple1Button has made the plain form. A later SetFocalObject keeps this template,
    // since the name no longer matches the plain one.
    made->PrefabName = "ModalDialogGenericScrollableText";
    return made;
}

// ---- two buttons ----

std::shared_ptr<ModalGeneric2ButtonDefinition> ModalGeneric2ButtonDefinition::Simple2Button(
    std::string header, std::string body, std::string greenText, std::string redText, Callback<> green,
    Options options) {
    auto made = std::make_shared<ModalGeneric2ButtonDefinition>();
    made->SetTexts(std::move(header), std::move(body));
    // Both labels are taken as they come; unlike with one button, an empty one isn't replaced.
    made->ConfirmButtonLabel = std::move(greenText);
    made->DeclineButtonLabel = std::move(redText);
    // The red button has a callback of its own, apart from the one for closing.
    made->DeclineCallback = std::move(options.red);
    made->SetCallbacks(std::move(green), std::move(options.closed));
    made->SetExternalTapClose(options.outsideTapClose);
    made->ObscureScreen = options.obscure;
    // Tested first, because SetFocalObject may change the template even for null.
    if (options.focalObject) made->SetFocalObject(options.focalObject, options.rays);
    return made;
}

std::shared_ptr<ModalGeneric2ButtonDefinition> ModalGeneric2ButtonDefinition::Simple2Button(
    std::string header, std::string body, std::string actionText, bool obscure, Callback<> confirm) {
    // The short form: the second button is a localized cancel without a callback, and apart from
    // obscure the options keep their defaults.
    return Simple2Button(std::move(header), std::move(body), std::move(actionText),
                         ScriptLocalization::Get("Script/Button_Cancel"), std::move(confirm),
                         Options{.obscure = obscure});
}

// ---- prices ----

std::shared_ptr<ModalDialogDefinition> ModalDialogDefinition::PurchaseConfirmation(
    std::string header, std::string body, CurrencyID currency, int cost, const MatchObjectDefinition* focalObject,
    Callback<> confirmed, Callback<> cancelled, bool obscure, bool rays) {
    // When purchases aren't possible, a price in Premium gives a notice with one button instead,
    // and neither confirmed nor cancelled is passed on to it. A price in another currency, say 50
    // Energy, skips this test. Since two kinds of definition can come back, callers get the base
    // type and mustn't count on a ModalConfirmPurchaseDefinition.
    if (currency == CurrencyID::Premium && !Game::CanMakePurchase())
        return ModalGeneric1ButtonDefinition::Simple1Button(
            ScriptLocalization::Get("Script/Dialog_PurchaseFail_NoPurchaseMode_Title"),
            ScriptLocalization::Get("Script/Dialog_PurchaseFail_NoPurchaseMode_Body"));
    auto made = std::make_shared<ModalConfirmPurchaseDefinition>();
    made->SetTexts(std::move(header), std::move(body));
    made->CurrencyType = currency;
    // The price is only noted in the definition; nothing is charged or compared with the balance
    // here.
    made->Cost = cost;
    made->SetFocalObject(focalObject, rays);
    made->ObscureScreen = obscure;
    // Cancelling is handed over as the close callback; DeclineCallback isn't set here.
    made->SetCallbacks(std::move(confirmed), std::move(cancelled));
    return made;
}
