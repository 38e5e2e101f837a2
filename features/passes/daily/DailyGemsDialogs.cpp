/*
 * Fills the two dialogs of the daily gems and runs the button that brings up the first. That one
 * only tells of the saved pass: DailyPass tries to give the gems before it queues the dialog. The
 * other carries its pack in its definition, from ShowForSubscription to the texts and on to the
 * purchase.
 */
#include "features/passes/daily/DailyGemsDialogs.h"

#include "features/passes/daily/DailyPass.h"
#include "features/shops/purchases/PayUtils.h"
#include "features/shops/purchases/PremiumCurrencyPackDefinition.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/widgets/Rows.h"

DESCRIBE(Component_Ui_ModalCollectDailyGems)
DESCRIBE(Component_Ui_ModalDailyPassConfirm)
DESCRIBE(Component_Ui_DailyPassHudButton, Pressed)

using ScriptLocalization::Format;

void Component_Ui_ModalCollectDailyGems::Fill() {
    const SaveData_DailyPass* pass = DailyPass::Instance();
    if (!pass) return Log::Error("The dialog of the daily gems has none to tell of.");
    const Parts parts(Object());
    // The three numbers add up to the days bought: of 30, with 10 collected and 18 left, 2 were
    // missed.
    parts.Text("Body", Format("Script/Dialog_CollectDailyGems_Body", pass->DaysCollected, pass->DaysMissed(),
                              pass->DaysLeft()));
    parts.Text("Gems", Format("DailyGems/Plus", pass->GemsPerDay));
    // The gems are already given when this runs, so on the last day no days are left and
    // "Complete" shows instead of "Tomorrow".
    parts.Shown("Tomorrow", DailyPass::IsRunning());
    parts.Shown("Complete", !DailyPass::IsRunning());
}

void Component_Ui_ModalDailyPassConfirm::ShowForSubscription(const PremiumCurrencyPackDefinition& pack) {
    // The definition keeps a reference, so the pack must outlive the dialog.
    PopupManager::Show(std::make_shared<DailyPassConfirmDefinition>(pack), PopupAdditionMode::STACK);
}
void Component_Ui_ModalDailyPassConfirm::Fill() {
    const PremiumCurrencyPackDefinition& pack = Told<DailyPassConfirmDefinition>().pack;
    const Parts parts(Object());
    parts.Text("Body", Format("Script/Dialog_DailyGems_Confirm_Body", pack.NumberOfGems, pack.SubscriptionDays));
    parts.Text("Buttons/Buy", pack.LocalizedCost());
}
void Component_Ui_ModalDailyPassConfirm::OnClickSure() {
    if (Close()) Billing::TryMakePurchase(Told<DailyPassConfirmDefinition>().pack);
}

void Component_Ui_DailyPassHudButton::Created() { Object().SetActive(DailyPass::HasGemsToCollectToday()); }
void Component_Ui_DailyPassHudButton::Pressed() {
    DailyPass::ShowDailyGemsCollectedDialogAndTryGiveGems();
    // Once the gems are taken the answer is no, and the button goes.
    Object().SetActive(DailyPass::HasGemsToCollectToday());
}
