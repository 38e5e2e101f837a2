/*
 * Fills the short dialogs from their definitions and carries out what their buttons do. A
 * definition is queued with PopupManager; once its dialog is shown, Fill copies the texts and
 * objects into the widgets, and a button first closes the dialog and then runs its answer. Gifts
 * are credited when they are made, so the dialog only plays their flight to the bar.
 */
#include "game/ui/dialogs/CommonPops.h"

#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/core/DebugTool.h"
#include "game/core/framework/UPlayerUtils.h"
#include "game/economy/Currencies.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/sdk/QCommonAPI.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(CommonPop, titleText, tipText, btnText)
DESCRIBE(CommomTipPop, uiTable, cancelBtn)
DESCRIBE(QuitGamePop)
DESCRIBE(CommomUIPop, showIcon, countLabel, itemNameBg)
DESCRIBE(CommentTipPop)

void CommonPop::ShowTexts(const CommonTexts& texts) {
    // An empty text falls back to the localized term, so a tip made with only its body still gets
    // a heading and an okay button. The body has no such fallback.
    auto show = [](Label& label, const std::string& text, const char* usual) {
        label.SetText(text.empty() ? ScriptLocalization::Get(usual) : text);
    };
    show(*titleText, texts.titleText, ConstUtils::HintTipKey);
    show(*btnText, texts.btnText, "Script/Button_Okay");
    tipText->SetText(texts.tipText);
}

// ---- a tip ----

// The bar shows it when it has flown there from the tip.
void CommomTipDefinition::Give(std::string title, std::string tip, CurrencyID currency, int amount) {
    auto gift = std::make_shared<CommomTipDefinition>(std::move(title), std::move(tip));
    gift->currencyID = currency;
    gift->addCurrencyCount = amount;
    // Has to come before Credit, so that the bar already knows to hold back when the amount
    // changes.
    if (Hud::Instance()) Hud::Instance()->SetCurrencyTween(currency, false);
    Currencies::Credit(currency, amount);
    PopupManager::Show(gift, PopupAdditionMode::ENQUEUE);
}

void CommomTipPop::Fill() {
    auto& told = Told<CommomTipDefinition>();
    ShowTexts(told);
    cancelBtn->SetActive(told.isShowCancelBtn);
    uiTable->RepositionLater();
}

bool CommomTipPop::BringsToHud() const {
    // Only these two currencies are flown to a bar from here. A gift of 100 Energy is credited all
    // the same, but no flight follows.
    auto& told = Told<CommomTipDefinition>();
    bool hasBar = told.currencyID == CurrencyID::Premium || told.currencyID == CurrencyID::Emblems;
    return told.addCurrencyCount > 0 && hasBar && Hud::Instance();
}

void CommomTipPop::End(const Callback<>& answer) {
    // When Close refuses, the answer isn't run and no flight starts.
    if (!Close()) return;
    auto& told = Told<CommomTipDefinition>();
    answer();
    if (BringsToHud())
        Hud::Instance()->PlayCurrecyUITween(told.currencyID, told.addCurrencyCount, Object(), HudTween::PaidBefore);
}

// ---- the way out ----

void QuitGamePop::Fill() {
    auto& told = Told<QuitGameTipDefinition>();
    ShowTexts(told);
    // Kept here because Disabled calls it, however the dialog came to be closed.
    closed = told.CloseCallback;
}
void QuitGamePop::GivesWay() {
    CommonPop::GivesWay();
    // Making way for another dialog is no answer: with closed emptied, a later Disabled has no
    // callback of the definition left to run.
    closed = {};
}

// ---- one object ----

std::string CommomUIDefinition::Words() const { return titleText + "\n" + (def ? def->PrefabName : ""); }

void CommomUIPop::Fill() {
    auto& told = Told<CommomUIDefinition>();
    titleText->SetText(told.titleText);
    // The background of the name is hidden both without an object and for one whose name is empty.
    itemNameBg->SetActive(told.def && !told.def->Name().empty());
    if (!told.def) return;
    UiAtlasUtils::SetCreateItemSprite(*showIcon, told.def, true);
    countLabel->SetText(told.def->Name());
}

// ---- a rating ----

// Once the player has seen what made him happy.
static Routine AskSoon() {
    co_await WaitSeconds(2.5);
    PopupManager::Show("CommentTipPop", PopupAdditionMode::ENQUEUE);
}
void CommentTipPop::AskOnce() {
    if (UPlayerUtils::GetInt("ComentUSUIShowed") != 0) return;
    // Saved before the wait, so a second call within the 2.5 seconds asks nothing. If the game
    // ends during the wait, the question doesn't come again.
    UPlayerUtils::Save("ComentUSUIShowed", 1);
    PopupManager::Instance()->Run(AskSoon());
}
void CommentTipPop::OnClickSure() {
    // The gift hangs on a successful Close, so a tap that closes nothing pays nothing. It is paid
    // before the store opens and doesn't depend on a rating.
    if (!Close()) return;
    Currencies::Credit(CurrencyID::Energy, 100);
    QCommonAPI::JumpStoreAppPage();
}
