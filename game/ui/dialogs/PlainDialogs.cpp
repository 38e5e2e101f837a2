/*
 * Fills dialogs with the texts, object and price of their definitions, and turns button presses
 * into answers. The one-button Fill runs first, and the derived ones then change what it has set.
 * The close callback is kept apart from the answers and runs when the component is disabled,
 * unless giving way or confirming a price has emptied it before. The small popup at the end just
 * keeps two callbacks for its buttons.
 */
#include "game/ui/dialogs/PlainDialogs.h"

#include "engine/host/Log.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "game/core/Globals.h"
#include "game/core/KessaryAppConfig.h"
#include "game/economy/Currencies.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootInfoButton.h"
#include "game/ui/dialogs/GenericDialogs.h"
#include "game/ui/motion/Component_BaseAnimTween.h"
#include "game/ui/widgets/Component_Ui_DrawnObjectIcon.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(Component_Ui_ModalDialog1ButtonPlain, Header, Body, Button, ScrollView, SpinningRays, DrawnFocalObject,
         MainButtonPressed, Event_CloseBoxPressed, Hide)
DESCRIBE(Component_Ui_ModalDialog2ButtonPlain, ButtonActionLabel, BodyBottom, heightWithObject, RedButtonPressed)
DESCRIBE(Component_Ui_ModalConfirmPurchase, m_costLabel, m_drawnCurrencyIcon, m_confirmButton, m_lootInfoButton,
         heightWithoutObject, ConfirmButtonPressed, CloseBoxPressed)
DESCRIBE(Component_Ui_GenericPopup, OnConfirmClicked, OnCancelClicked)

// ---- one button ----

void Component_Ui_ModalDialog1ButtonPlain::Fill() {
    auto& told = Told<ModalGeneric1ButtonDefinition>();
    Header->SetText(told.HeaderText);
    Body->SetText(told.BodyText);
    if (Button) Button->SetText(told.ConfirmButtonLabel);
    // Kept for Disabled, which is why OnClickClose here only closes: the base version would answer
    // with the same callback a second time.
    ModalClosedCallback = told.CloseCallback;
    bool hasObject = told.FocalObjectDefinition;
    if (SpinningRays) SpinningRays->SetActive(hasObject && told.ShowRaysForFocalObject);
    if (DrawnFocalObject) DrawnFocalObject->SetEnabled(hasObject);
    if (hasObject && DrawnFocalObject) ShowObject(*told.FocalObjectDefinition);
    if (ScrollView) ScrollView->ResetPosition();
}

// A creature stands still there.
void Component_Ui_ModalDialog1ButtonPlain::ShowObject(const MatchObjectDefinition& kind) {
    DrawnObject* icon = DrawnObject::CreateIcon_ForUi(kind.PrefabName, {.container = DrawnFocalObject.Get()});
    auto* idle = icon ? icon->Object().GetInChildren<Component_BaseAnimTween>(SceneObject::WithInactive) : nullptr;
    if (idle && kind.defType != MatchObjectDefinitionType::Object) idle->SetEnabled(false);
}

// The same definition is shown again later, so the close callback must be gone before this object
// is disabled, or the asker would hear of a closing that was none.
void Component_Ui_ModalDialog1ButtonPlain::GivesWay() {
    ModalDialog::GivesWay();
    ModalClosedCallback = {};
}

void Component_Ui_ModalDialog1ButtonPlain::Disabled() {
    // The member is emptied before the call, so the callback can't run twice for one showing.
    std::exchange(ModalClosedCallback, {})();
    Object().Destroy();
}

// ---- two buttons ----

void Component_Ui_ModalDialog2ButtonPlain::Fill() {
    // This has to come first: it writes the confirm label on Button, which here is the declining
    // one and is relabelled below.
    Component_Ui_ModalDialog1ButtonPlain::Fill();
    auto& told = Told<ModalGeneric2ButtonDefinition>();
    Button->SetText(told.DeclineButtonLabel);
    ButtonActionLabel->SetText(told.ConfirmButtonLabel);
    // Below the object, when there is one.
    (told.FocalObjectDefinition ? Body : BodyBottom)->SetText("");
    // Without an object, Body keeps the text that the base Fill gave it, and the template's height
    // stays.
    if (!told.FocalObjectDefinition) return;
    BodyBottom->SetText(told.BodyText);
    Get<Widget>()->SetHeight(heightWithObject);
}

void Component_Ui_ModalDialog2ButtonPlain::RedButtonPressed() {
    // The close callback isn't cleared here, so it runs as well when the component is disabled.
    Answer(Told<ModalGeneric2ButtonDefinition>().DeclineCallback);
}

// ---- a price ----

void Component_Ui_ModalConfirmPurchase::Fill() {
    Component_Ui_ModalDialog1ButtonPlain::Fill();
    auto& told = Told<ModalConfirmPurchaseDefinition>();
    m_costLabel->SetText(Globals::FormatWithCommas(told.Cost));
    UiAtlasUtils::SetCurrenySprite(*m_drawnCurrencyIcon, told.CurrencyType);
    const MatchObjectDefinition* focus = told.FocalObjectDefinition;
    // The other way round than with two buttons: here the missing object changes the height.
    if (!focus) Get<Widget>()->SetHeight(heightWithoutObject);
    bool hasOdds = KessaryAppConfig::LOOT_BOX_INFO_ENABLED && focus && focus->TapBehavior;
    m_lootInfoButton->Object().SetActive(hasOdds);
    if (hasOdds) m_lootInfoButton->SetObject(*focus);
    // Without enough gems the button leads to where they are sold.
    m_confirmButton->SetEnabled(told.CurrencyType == CurrencyID::Premium ||
                                Currencies::CanAfford(told.CurrencyType, told.Cost));
}

// Closed in any other way, it was cancelled.
void Component_Ui_ModalConfirmPurchase::ConfirmButtonPressed() {
    // A second press ends here, so one dialog can't confirm twice.
    if (!Close()) return;
    ModalClosedCallback = {};
    auto& told = Told<ModalConfirmPurchaseDefinition>();
    // Asked again at the press, as the balance may have changed since Fill.
    if (Currencies::CanAfford(told.CurrencyType, told.Cost))
        told.ConfirmCallback();
    else if (told.CurrencyType == CurrencyID::Premium)
        Currencies::ShowNotEnoughPremiumCurrency(false);
}

void Component_Ui_GenericPopup::Init(Callback<> confirm, Callback<> cancel) {
    onConfirm = std::move(confirm);
    onCancel = std::move(cancel);
}
