/*
 * Leads the player through a chain of dialogs to the deletion of the account, and switches the
 * view that tells how far it is. Each step opens the next only if its own Close() succeeds, so a
 * dialog that stays open isn't covered by its successor. The request goes out at the last step,
 * and the account is forgotten here only after the publisher confirms.
 */
#include "features/account/settings/AccountDeletion.h"

#include "engine/ui/Grid.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "features/account/CloudAccount.h"
#include "game/core/Game.h"
#include "game/core/framework/UPlayerUtils.h"
#include "game/sdk/QCommonAPI.h"
#include "game/sdk/toolkit/USDKUtils.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/TipsManager.h"

DESCRIBE(KeFuPopUI, OnClickDeleteAccount)
DESCRIBE(DeleteAccountPopUI, OnClickDeleteAccount)
DESCRIBE(DeleteAccountInfoPopUI, selectMark, OnClickAgree, OnClickDelete)
DESCRIBE(DeleteCommitPopUI, uiTable, nameObj, nameCardIdObj, userNameInput, userIDCardInput, userIDText, OnCloseCommit)
DESCRIBE(LogoutUI, commitCompleteParent, inCancelParent, cancelFailureParent, cancelSuccessParent, failResultText,
         successResultText, OnShowCommitComplete, OnShowInCancel, OnShowCancelFailure, OnShowCancelSuccess, OnClickQuit,
         OnSure)

static void Open(const std::string& dialog) {
    PopupManager::Show(ModalDialogDefinition::Create(dialog)->SetShowOrder(false), PopupAdditionMode::STACK);
}

// The leading colons are needed: inside this class a plain Open means the member without
// arguments, which hides the function above.
void DeleteAccountPopUI::Open() { ::Open("DeleteAccountPop"); }
void KeFuPopUI::OnClickDeleteAccount() {
    if (Close()) DeleteAccountPopUI::Open();
}
void DeleteAccountPopUI::OnClickDeleteAccount() {
    if (Close()) ::Open("DeleteAccountInfoPop");
}
void DeleteAccountInfoPopUI::OnClickDelete() {
    // Checked before closing, so the dialog stays for the player to accept. Fill() clears the
    // mark, so an earlier consent doesn't carry over.
    if (!selectMark->IsActive()) return TipsManager::ShowTipKey("Settings/Delete_Unread");
    if (Close()) ::Open("DeleteCommitPop");
}

// ---- the last question ----

void DeleteCommitPopUI::Fill() {
    userIDText->SetText(USDKUtils::UUser::UID());
    nameObj->SetActive(IsCN);
    nameCardIdObj->SetActive(IsCN);
    // The rows were just switched, so the table has to be laid out anew.
    uiTable->RepositionLater();
}

void DeleteCommitPopUI::OnCloseCommit() {
    // A hidden field never counts as missing. With IsCN false both rows are off, and the question
    // passes without them.
    auto isMissing = [](const InputField& input) { return input.Object().IsActiveInTree() && input.Value().empty(); };
    if (isMissing(*userNameInput) || isMissing(*userIDCardInput))
        return TipsManager::ShowTipKey("Settings/Delete_Missing");
    if (!Close()) return;
    // The dialog is closed by now, so the answer uses nothing of it. On failure the account stays
    // and only a tip appears.
    QCommonAPI::AccountCancellation([](bool isDeleted) {
        if (isDeleted)
            CloudAccount::Instance()->ForgetAccount();
        else
            TipsManager::ShowTipKey("Settings/Delete_Failed");
    });
}

// ---- how far it is ----

void LogoutUI::ShowOnly(SceneObject& group) {
    // The group is matched by address and must be one of these four; with another object all would
    // be hidden.
    for (SceneObject* each :
         {commitCompleteParent.Get(), inCancelParent.Get(), cancelFailureParent.Get(), cancelSuccessParent.Get()})
        each->SetActive(each == &group);
}
void LogoutUI::OnShowCancelFailure() {
    failResultText->SetText("****");
    ShowOnly(*cancelFailureParent);
}
void LogoutUI::OnShowCancelSuccess() {
    successResultText->SetText(ScriptLocalization::Format("Settings/Delete_Done", USDKUtils::UUser::UID()));
    ShowOnly(*cancelSuccessParent);
}
void LogoutUI::OnClickQuit() { Game::Instance()->QuitGame(); }

static constexpr const char* failureShown = "OnFailureShow";
void LogoutUI::SetFailureShowMark() { UPlayerUtils::Save(failureShown, 1); }
bool LogoutUI::IsFailureMarkShowed() { return UPlayerUtils::GetInt(failureShown) == 1; }
// Writes 0 instead of removing the key; only 1 counts as shown.
void LogoutUI::ClearFailureShowMark() { UPlayerUtils::Save(failureShown, 0); }
