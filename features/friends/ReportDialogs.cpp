/*
 * Fills the block, report and ban dialogs and answers their buttons. Each Fill reads the
 * definition the dialog was shown with through Told, so that definition has to carry everything
 * the labels need. A button that leads on to another dialog closes its own first and stacks the
 * next one if Close agreed. The ban dialog fills itself through the report dialog's Fill and then
 * starts a routine that counts down and closes it.
 */
#include "features/friends/ReportDialogs.h"

#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "game/core/time/SyncTime.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/widgets/Rows.h"

DESCRIBE(Component_Ui_ModalBlockOrReport, profileNameLabel, actionLabel, reportButton, OnBlockUserClicked,
         OnReportUserClicked)
DESCRIBE(Component_Ui_ModalBlockUnBlock, title, description, question, bottomInfoText, profileNameLabel,
         actionButtonLabel)
DESCRIBE(Component_Ui_ModalReport, reasons, reportLabel, detailInput, reportButton, OnReasonDetailChanged,
         OnReportUserClicked)
DESCRIBE(Component_Ui_ModalReportReceived, reportReasonLabel)
DESCRIBE(Component_Ui_ModalBanReceived, countDownLabel)

// ---- block or report ----

void Component_Ui_ModalBlockOrReport::Fill() {
    profileNameLabel->SetText(Told<FriendDialogDefinition>().user->Name);
    // No report is sent, so everybody counts as reported.
    actionLabel->SetTerm("Dialogs/Block_Reporting_User_Already_Reported");
    reportButton->SetEnabled(false);
}

void Component_Ui_ModalBlockOrReport::OnBlockUserClicked() {
    auto& told = Told<FriendDialogDefinition>();
    if (Close())
        PopupManager::Show(std::make_shared<ModalBlockUnBlockDefinition>(true, told.user, told.onAction),
                           PopupAdditionMode::STACK);
}

void Component_Ui_ModalBlockOrReport::OnReportUserClicked() {
    auto& told = Told<FriendDialogDefinition>();
    if (Close()) PopupManager::Show(std::make_shared<ModalReportDefinition>(told.user), PopupAdditionMode::STACK);
}

void Component_Ui_ModalBlockUnBlock::Fill() {
    auto& told = Told<ModalBlockUnBlockDefinition>();
    profileNameLabel->SetText(told.user->Name);
    // Picks one of two terms by isBlockAction, so that the five labels can't disagree about
    // whether this blocks or unblocks.
    auto write = [&](Label& label, const char* block, const char* unblock) {
        label.SetTerm(told.isBlockAction ? block : unblock);
    };
    write(*title, "Dialogs/Friend_Block_Button", "Dialogs/Friend_Unblock_Button");
    write(*description, "Dialogs/Block_Desc", "Dialogs/Unblock_Report_Desc");
    write(*question, "Dialogs/Block_Question", "Dialogs/Unblock_Question");
    write(*bottomInfoText, "Dialogs/Block_Desc2", "Dialogs/Unblock_Desc2");
    write(*actionButtonLabel, "Dialogs/Friend_Block_Button", "Dialogs/Friend_Unblock_Button");
}

void Component_Ui_ModalBlockUnBlock::OnClickSure() {
    // Copied before Close, so that the call doesn't depend on the definition once the dialog is
    // closed. An empty action is passed over.
    auto action = Told<FriendDialogDefinition>().onAction;
    if (Close() && action) action();
}

// ---- report ----

void Component_Ui_ModalReport::Fill() {
    reportLabel->SetText(ScriptLocalization::Format(
        "Script/Report_Desc", fmt::format("[851205]{0}[-]", Told<FriendDialogDefinition>().user->Name)));
    detailInput->SetValue("");
    // The empty id ticks no reason that has an id, and it also draws the list for the first time.
    OnReportReasonClicked("");
    // Called by hand so that the button starts disabled along with the emptied text.
    OnReasonDetailChanged();
}

void Component_Ui_ModalReport::OnReportReasonClicked(const std::string& reasonId) {
    selectedReason = reasonId;
    // The whole list is drawn anew on each click: that moves the tick, as every row compares its
    // id with selectedReason.
    reasons->Show(FriendReportManager::REPORT_REASONS(), [this](Parts row, const ReportReason& reason) {
        row.Term("Text", FriendReportManager::GetReasonLocalizationKey(reason));
        row.Shown("Box/Tick", reason.id == selectedReason);
        // The id is captured by value, because the click comes long after this row was drawn.
        row.OnClick(".", [this, id = reason.id] { OnReportReasonClicked(id); });
    });
}

void Component_Ui_ModalReport::OnReasonDetailChanged() {
    // Spaces alone don't count as a text: "  " keeps the button disabled, " a" enables it.
    reportButton->SetEnabled(detailInput->Value().find_first_not_of(' ') != std::string::npos);
}

void Component_Ui_ModalReport::OnReportUserClicked() {
    if (detailInput->Value().empty()) return OnReasonDetailChanged();
    if (!Close()) return;
    // The dialogs that led here leave the queue before the answer is stacked.
    for (const char* answered : {"Modal_Report", "Modal_BlockOrReport"}) PopupManager::RemoveFromQueue(answered);
    PopupManager::Show("Modal_ReportOkay", PopupAdditionMode::STACK);
}

void Component_Ui_ModalReport::OnClickClose() {
    ModalDialog::OnClickClose();
    PopupManager::RemoveFromQueue("Modal_Report");
}

// ---- what the player is told about himself ----

void Component_Ui_ModalReportReceived::Fill() {
    reportReasonLabel->SetText(FriendReportManager::GetReportReason(Told<UserStateDefinition>().userStateData));
}

void Component_Ui_ModalBanReceived::Fill() {
    Component_Ui_ModalReportReceived::Fill();
    const UserStateData& user = Told<UserStateDefinition>().userStateData;
    // A permanent ban goes before a timestamp, so one that has both shows no countdown. With
    // neither, dots stand in for the time.
    if (user.IsBannedPermanently())
        countDownLabel->SetText("∞");
    else if (user.expireTimestamp)
        Run(UpdateCountdownLabel(*user.expireTimestamp));
    else
        countDownLabel->SetText("...");
}

// Seconds appear only below an hour: 90061 gives "1d 1h 1m", 3725 gives "1h 2m" and 65 gives "1m
// 5s".
std::string Component_Ui_ModalBanReceived::CountDown(int left) {
    const int days = left / 86400, hours = left / 3600 % 24, minutes = left / 60 % 60;
    if (days > 0) return fmt::format("{0}d {1}h {2}m", days, hours, minutes);
    if (hours > 0) return fmt::format("{0}h {1}m", hours, minutes);
    return fmt::format("{0}m {1}s", minutes, left % 60);
}

Routine Component_Ui_ModalBanReceived::UpdateCountdownLabel(int64_t expireTime) {
    for (bool isOver = false; !isOver;) {
        // Taken from the clock in every round instead of counted down, so that late wake-ups don't
        // add up.
        const int64_t left = expireTime - SyncTime::TotalSecondsUTC();
        isOver = left <= 0;
        // Held at 0, so that a time already past reads "0m 0s" and not a negative one.
        countDownLabel->SetText(CountDown(int(std::max<int64_t>(left, 0))));
        // Also when it was over before the dialog came: then that must have opened first.
        co_await WaitSeconds(isOver ? 0 : 1);
    }
    OnClickClose();
}
