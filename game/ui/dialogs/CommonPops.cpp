#include "game/ui/dialogs/CommonPops.h"

#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/core/DebugTool.h"
#include "game/economy/Currencies.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/sdk/QCommonAPI.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/Component_Ui_CloseWithExternalTap.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(CommonPop, titleText, tipText, btnText, OnClickSure, OnClickClose)
DESCRIBE(CommomTipPop, uiTable, cancelBtn)
DESCRIBE(QuitGamePop)
DESCRIBE(CommomUIPop, showIcon, countLabel, itemNameBg)
DESCRIBE(CommentTipPop)

void CommonPop::InitFromDefinition(ModalDialogDefinition& told) {
    definition = told.shared_from_this();
    if (auto* closer = Get<Component_Ui_CloseWithExternalTap>())
        closer->Event_ToCallWhenHideIsActivated = {this, [this] { OnClickClose(); }};
}

void CommonPop::ShowTexts(const CommonTexts& texts) {
    auto show = [](Label& label, const std::string& text, const char* usual) {
        label.SetText(text.empty() ? ScriptLocalization::Get(usual) : text);
    };
    show(*titleText, texts.titleText, "Dialogs/Shop_Tip");
    show(*btnText, texts.btnText, "Script/Button_Okay");
    tipText->SetText(texts.tipText);
}

void CommonPop::Close() { Get<Component_Ui_UITransition>()->Hide(); }

// ---- a tip ----

// The gift is there at once, but the bar shows it only when it has flown there.
void CommomTipPop::InitFromDefinition(ModalDialogDefinition& definition) {
    CommonPop::InitFromDefinition(definition);
    auto& told = dynamic_cast<CommomTipDefinition&>(definition);
    ShowTexts(told);
    cancelBtn->SetActive(told.isShowCancelBtn);
    uiTable->RepositionLater();
    if (told.addCurrencyCount <= 0) return;
    if (BringsToHud()) Hud::Instance()->SetCurrencyTween(told.currencyID, false);
    if (!std::exchange(told.isCredited, true)) Currencies::Credit(told.currencyID, told.addCurrencyCount);
}

bool CommomTipPop::BringsToHud() const {
    auto& told = static_cast<CommomTipDefinition&>(*definition);
    bool hasBar = told.currencyID == CurrencyID::Premium || told.currencyID == CurrencyID::Emblems;
    return told.addCurrencyCount > 0 && hasBar && Hud::Instance();
}

void CommomTipPop::End(const Callback<>& answer) {
    answer();
    Close();
    auto& told = static_cast<CommomTipDefinition&>(*definition);
    if (BringsToHud()) Hud::Instance()->PlayCurrecyUITween(told.currencyID, told.addCurrencyCount, Object(), false);
}

// ---- the way out ----

void QuitGamePop::InitFromDefinition(ModalDialogDefinition& definition) {
    CommonPop::InitFromDefinition(definition);
    ShowTexts(dynamic_cast<QuitGameTipDefinition&>(definition));
    closed = definition.CloseCallback;
}
void QuitGamePop::OnClickSure() {
    definition->ConfirmCallback();
    Close();
}

// ---- one object ----

void CommomUIPop::InitFromDefinition(ModalDialogDefinition& definition) {
    CommonPop::InitFromDefinition(definition);
    auto& told = dynamic_cast<CommomUIDefinition&>(definition);
    titleText->SetText(told.titleText);
    itemNameBg->SetActive(told.def && !told.def->Name().empty());
    if (!told.def) return;
    UiAtlasUtils::SetCreateItemSprite(*showIcon, told.def);
    countLabel->SetText(told.def->Name());
}

// ---- a rating ----

void CommentTipPop::OnClickSure() {
    if (std::exchange(haveClickBtn, true)) return;
    Currencies::Credit(CurrencyID::Energy, 100);
    Close();
    QCommonAPI::JumpStoreAppPage();
}
void CommentTipPop::OnClickClose() {
    if (!std::exchange(haveClickBtn, true)) Close();
}
