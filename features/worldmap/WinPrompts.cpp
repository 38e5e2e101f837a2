/*
 * Asks for a store rating or for leave to send reminders, and carries out the answer. Each Try
 * function checks a flag and the number of levels won, then opens a popup or the store; the
 * popup's callbacks do the rest. The flags keep a question from coming back: wasAsked is set once
 * per question, and isDue is cleared by every answer about the rating.
 */
#include "features/worldmap/WinPrompts.h"

#include "features/account/settings/Setting.h"
#include "game/board/LevelData.h"
#include "game/save/records/Shares.h"
#include "game/sdk/QCommonAPI.h"
#include "game/sdk/ShareMission.h"
#include "game/sdk/Track.h"
#include "game/sdk/TvNotifications.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/GenericDialogs.h"

using ScriptLocalization::Get;

void WinPrompts::StoreRating::Show() {
    // Cleared before the store is opened, so a prompt that fails isn't tried again until isDue is
    // set anew.
    isDue = false;
    QCommonAPI::JumpStoreCommentPage();
}

void WinPrompts::StoreRating::Failed(RatingFailure why) {
    // A value that has no name in the enumeration gets "Other: " in front, which keeps unknown
    // reasons apart in the event.
    std::string text = (NamesOf(why).Find(int(why)) ? "" : "Other: ") + ToText(why);
    Track::Event("RatingPromptError", text);
    Log::Error("the store's rating can't be asked for: {}", text);
}

// ---- reminders: asked twice at the most ----

static struct {
    int levelsWon;
    const char* text;
    bool wasAsked;
} asks[]{{25, "Script/Notifications_AskPermission_Body_1", false},
         {40, "Script/Notifications_AskPermission_Body_2", false}};

static const bool kept[]{
    // The flags are handed over by address, so asks has to stay static and its entries in place.
    PlayerShares::Keep(21, "first question about reminders", &asks[0].wasAsked),
    PlayerShares::Keep(22, "second question about reminders", &asks[1].wasAsked),
};

// They begin once the thanks are read.
static void Confirmed() {
    PopupManager::Show(
        ModalGeneric1ButtonDefinition::Simple1Button(
            Get("Script/Notifications_Ask_Confirmed_Header"), Get("Script/Notifications_Ask_Confirmed_Body"),
            Get("Script/Button_OkayExclaim"), true, [] { Setting::Of(SettingID::Reminders).set(true); }),
        PopupAdditionMode::REPLACE);
}
// Leaves the setting alone. After a no to the first question, the second can still come at 40
// wins.
static void Denied() {
    PopupManager::Show(ModalGeneric1ButtonDefinition::Simple1Button(Get("Script/Notifications_Ask_Denied_Header"),
                                                                    Get("Script/Notifications_Ask_Denied_Body")),
                       PopupAdditionMode::REPLACE);
}

void WinPrompts::TryAskForNotificationPermission() {
    if (TvNotifications::isLocalNotificationsOn()) return;
    for (auto& ask : asks) {
        // One call asks one question at the most: with 45 wins and nothing asked yet, the first
        // comes now and the second at a later call.
        if (ask.wasAsked || LevelDataManager::GetNumLevelsWon() < ask.levelsWon) continue;
        ask.wasAsked = true;
        PopupManager::Show(
            ModalGeneric2ButtonDefinition::Simple2Button(
                Get("Script/Notifications_AskPermission_Header"), Get(ask.text),
                Get("Script/Notifications_AskPermission_ButtonYes"), Get("Script/Notifications_AskPermission_ButtonNo"),
                Confirmed, {.red = Denied, .outsideTapClose = false}),
            PopupAdditionMode::STACK);
        return;
    }
}

// ---- a rating ----

static void Meh() {
    WinPrompts::StoreRating::Declined();
    Track::Event("PreRatingPopup_Meh");
    PopupManager::Show(ModalGeneric1ButtonDefinition::Simple1Button(Get("Script/Dialog_SendFeedback_Title"),
                                                                    Get("Script/Dialog_SendFeedback_Body")),
                       PopupAdditionMode::STACK);
}
static void LoveIt() {
    Track::Event("PreRatingPopup_LoveIt");
    WinPrompts::StoreRating::Show();
}

// The first button goes on to the store, the second asks for feedback, and closing counts as
// declined; all three clear isDue.
void WinPrompts::ShowPreRateDialog() {
    PopupManager::Show(ModalGeneric2ButtonDefinition::Simple2Button(
                           Get("Script/Dialog_PreRate_Title"), Get("Script/Dialog_PreRate_Body"),
                           Get("Script/Dialog_PreRate_Lots") + " :)", Get("Script/Dialog_PreRate_Meh") + " :|", LoveIt,
                           {.red = Meh, .closed = StoreRating::Declined}),
                       PopupAdditionMode::STACK);
}

bool WinPrompts::TryShowRatingDialog() {
    constexpr int levelsBeforeRating = 24;
    if (!StoreRating::isDue || LevelDataManager::GetNumLevelsWon() < levelsBeforeRating) return false;
    // Where the review can be asked for inside the app, it comes at once; elsewhere the player is
    // asked first, and only LoveIt leads to the store.
    TvAppRateUtils::SupportsInsideAppReview() ? StoreRating::Show() : ShowPreRateDialog();
    return true;
}
