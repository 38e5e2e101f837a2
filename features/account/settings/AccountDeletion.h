// The way to delete an account: what it means, the terms, and the last question. Each closes and opens the next.
//
//     DeleteAccountPopUI::Open();
#pragma once

#include "game/ui/dialogs/ModalDialog.h"

class InputField;
class Label;
class RowLayout;

// Customer service. It leads here, too.
class KeFuPopUI : public ModalDialog {
    DESCRIBED(KeFuPopUI, ModalDialog)
public:
    void OnClickDeleteAccount();
};

class DeleteAccountPopUI : public ModalDialog {
    DESCRIBED(DeleteAccountPopUI, ModalDialog)
public:
    static void Open();
    void OnClickDeleteAccount();
};

class DeleteAccountInfoPopUI : public ModalDialog {
    DESCRIBED(DeleteAccountInfoPopUI, ModalDialog)
public:
    Ref<SceneObject> selectMark;  // the terms are accepted

    void OnClickAgree() { selectMark->SetActive(!selectMark->IsActive()); }
    void OnClickDelete();

protected:
    void Fill() override { selectMark->SetActive(false); }
};

class DeleteCommitPopUI : public ModalDialog {
    DESCRIBED(DeleteCommitPopUI, ModalDialog)
public:
    static constexpr bool IsCN = false;  // there players must say who they are

    Ref<RowLayout> uiTable;
    Ref<SceneObject> nameObj, nameCardIdObj;  // the rows of the next two
    Ref<InputField> userNameInput, userIDCardInput;
    Ref<Label> userIDText;

    void OnCloseCommit();

protected:
    void Fill() override;
};

// How far a deletion is that takes the publisher some days.
class LogoutUI : public Component {
    DESCRIBED(LogoutUI, Component)
public:
    Ref<SceneObject> commitCompleteParent, inCancelParent, cancelFailureParent, cancelSuccessParent;
    Ref<Label> failResultText, successResultText;

    void OnShowCommitComplete() { ShowOnly(*commitCompleteParent); }
    void OnShowInCancel() { ShowOnly(*inCancelParent); }
    void OnShowCancelFailure();
    void OnShowCancelSuccess();
    void OnClickQuit();
    void OnSure() { Object().SetActive(false); }

    // Whether the failure was shown before.
    static void SetFailureShowMark();
    static bool IsFailureMarkShowed();
    static void ClearFailureShowMark();

private:
    void ShowOnly(SceneObject& group);
};
