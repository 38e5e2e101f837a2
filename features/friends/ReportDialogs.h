// The dialogs about players who behave badly: to block or report a friend, and what a player is told who was reported.
#pragma once

#include <functional>

#include "features/friends/FriendReportManager.h"
#include "features/friends/TvUserModel.h"
#include "game/ui/dialogs/ModalDialog.h"

// Pairs each dialog with a definition that names it and carries what it shows. Dialogs about a
// friend share FriendDialogDefinition, those about the player himself share UserStateDefinition,
// and the components read these bases. The block-or-report dialog hands its user on to one of the
// next two, and its action to the block dialog alone.
class Button;
class InputField;
class Label;
class Rows;

// The user is shared, not copied, so that a change the action makes to him is seen by whoever else
// holds him.
struct FriendDialogDefinition : ModalDialogDefinition {
    FriendDialogDefinition(const char* dialog, std::shared_ptr<TvUserModel> user, std::function<void()> action = {})
        : ModalDialogDefinition(dialog), user(std::move(user)), onAction(std::move(action)) {}
    std::shared_ptr<TvUserModel> user;
    // May be empty, as it is for the report dialog, so it has to be tested before it is called.
    std::function<void()> onAction;
};

// ---- block or report ----

struct ModalBlockOrReportDefinition : FriendDialogDefinition {
    // This dialog doesn't run onBlock itself: it passes it to the block dialog, where it runs once
    // the player is sure.
    ModalBlockOrReportDefinition(std::shared_ptr<TvUserModel> user, std::function<void()> onBlock)
        : FriendDialogDefinition("Modal_BlockOrReport", std::move(user), std::move(onBlock)) {}
};
class Component_Ui_ModalBlockOrReport : public ModalDialog {
    DESCRIBED(Component_Ui_ModalBlockOrReport, ModalDialog)
public:
    Ref<Label> profileNameLabel, actionLabel;
    Ref<Button> reportButton;
    void OnBlockUserClicked();
    void OnReportUserClicked();

protected:
    void Fill() override;
};

// ---- block him, or no longer ----

struct ModalBlockUnBlockDefinition : FriendDialogDefinition {
    ModalBlockUnBlockDefinition(bool isBlock, std::shared_ptr<TvUserModel> user, std::function<void()> onAction)
        : FriendDialogDefinition("Modal_BlockUnBlock", std::move(user), std::move(onAction)), isBlockAction(isBlock) {}
    // Chooses the wording only. What really happens is up to onAction, so the two must be given to
    // match.
    bool isBlockAction;
};
class Component_Ui_ModalBlockUnBlock : public ModalDialog {
    DESCRIBED(Component_Ui_ModalBlockUnBlock, ModalDialog)
public:
    Ref<Label> title, description, question, bottomInfoText, profileNameLabel, actionButtonLabel;
    void OnClickSure() override;

protected:
    void Fill() override;
};

// ---- report him ----

struct ModalReportDefinition : FriendDialogDefinition {
    explicit ModalReportDefinition(std::shared_ptr<TvUserModel> user)
        : FriendDialogDefinition("Modal_Report", std::move(user)) {}
};
// It is answered by "Modal_ReportOkay". Nothing is sent.
class Component_Ui_ModalReport : public ModalDialog {
    DESCRIBED(Component_Ui_ModalReport, ModalDialog)
public:
    Ref<Rows> reasons;
    Ref<Label> reportLabel;
    Ref<InputField> detailInput;
    Ref<Button> reportButton;
    void OnReasonDetailChanged();
    void OnReportUserClicked();
    void OnClickClose() override;

protected:
    void Fill() override;

private:
    // Takes "" as well, which leaves no reason ticked; Fill starts with that.
    void OnReportReasonClicked(const std::string& reasonId);
    // The id of the ticked reason, kept between clicks so that the rows can be redrawn from it.
    std::string selectedReason;
};

// ---- what the player is told about himself ----

struct UserStateDefinition : ModalDialogDefinition {
    UserStateDefinition(const char* dialog, UserStateData state)
        : ModalDialogDefinition(dialog), userStateData(std::move(state)) {}
    // Held by value: the dialog shows the state as it was when the definition was made, and a
    // later change doesn't reach it.
    UserStateData userStateData;
};
struct ModalReportReceivedDefinition : UserStateDefinition {
    explicit ModalReportReceivedDefinition(UserStateData state)
        : UserStateDefinition("Modal_ReportReceived", std::move(state)) {}
};
struct ModalBanReceivedDefinition : UserStateDefinition {
    explicit ModalBanReceivedDefinition(UserStateData state)
        : UserStateDefinition("Modal_BanReceived", std::move(state)) {}
};

// Its Fill asks for the common UserStateDefinition and not for the report's own, which lets the
// ban dialog inherit it and use it with a definition of its own.
class Component_Ui_ModalReportReceived : public ModalDialog {
    DESCRIBED(Component_Ui_ModalReportReceived, ModalDialog)
public:
    Ref<Label> reportReasonLabel;

protected:
    void Fill() override;
};

// Goes by itself once the ban is over.
class Component_Ui_ModalBanReceived : public Component_Ui_ModalReportReceived {
    DESCRIBED(Component_Ui_ModalBanReceived, Component_Ui_ModalReportReceived)
public:
    Ref<Label> countDownLabel;
    // Expects no negative number; the routine that calls it sees to that.
    static std::string CountDown(int secondsLeft);

protected:
    void Fill() override;

private:
    // expireTime is in Unix seconds and is compared with the synchronised UTC clock. It closes the
    // dialog as if the player had done so.
    Routine UpdateCountdownLabel(int64_t expireTime);
};
