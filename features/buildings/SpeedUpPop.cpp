/*
 * Drives the dialog that shortens, finishes or stops timed work. Work() supplies the time left and
 * the callbacks, and Refresh chooses the buttons by that time. The clicks that finish the work
 * read the time again before they act, and isWatching holds them back while a film plays.
 * BuildUtils decides whether a film is offered.
 */
#include "features/buildings/SpeedUpPop.h"

#include "engine/text/Numbers.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/framework/TvServices.h"
#include "game/core/time/SyncTime.h"
#include "game/save/storage/IPersistencyService.h"
#include "game/sdk/VideoUtil.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/CommonPops.h"
#include "game/ui/widgets/CountdownLabel.h"
#include "game/ui/widgets/PriceTag.h"
#include "game/ui/widgets/SetShown.h"

DESCRIBE(SpeedUpPop, timeLeft, buy, free, stop, video, tip, videoText, experience, buttons, OnClickBuy, OnClickFree,
         OnClickSpeed, OnStop)

void SpeedUpPop::Fill() {
    isWatching = false;
    // Differs from every time left that is above 0, so the first Refresh does not return early.
    shown = -1;
    timeLeft->Count([work = Work().secondsLeft] { return work(); });
    SetShown(tip, Work().experience > 0);
    if (experience) experience->SetText(fmt::format("+{}", Work().experience));
    SetShown(video, Work().shorten && BuildUtils::CheckShowVideo(Work().secondsLeft()));
    // The work may have ended while the dialog waited for its turn: then it closes in its first frame.
    if (Work().secondsLeft() > 0) Refresh();
}

void SpeedUpPop::EachFrame() { Refresh(); }

void SpeedUpPop::Refresh() {
    int left = Work().secondsLeft();
    // Runs each frame, but touches the widgets only when the second has changed.
    if (left == shown) return;
    shown = left;
    if (left < 1) {
        Close();
        return;
    }
    bool isFree = left <= FreeTime;
    SetShown(buy, !isFree);
    SetShown(free, isFree);
    SetShown(stop, Work().stop && !isFree);
    buy->Show({CurrencyID::Premium, ExtensionUtils::GetCostByTime(left)});
    // With less than SppedMinutes left, a film completes the work, so the text says that instead
    // of the minutes.
    if (videoText)
        videoText->SetText(left >= SppedMinutes * 60
                               ? "-" + ScriptLocalization::Format("Script/Time_Minute_Plural", SppedMinutes)
                               : ScriptLocalization::Get("Dialogs/Build_Complete"));
    if (buttons) buttons->RepositionLater();
}

// Gems are taken only for what still goes on.
void SpeedUpPop::OnClickBuy() {
    int left = Work().secondsLeft();
    if (isWatching || left < 1) return;
    // The time may have dropped into the free range since the buttons were drawn; then no gems are
    // taken.
    if (left <= FreeTime) return OnClickFree();
    Callback<> finish = Work().finish;
    // IsOpen is tested before Pay, so a dialog that has closed takes no gems.
    if (IsOpen() && PriceTag::Pay({CurrencyID::Premium, ExtensionUtils::GetCostByTime(left)})) Answer(finish);
}
void SpeedUpPop::OnClickFree() {
    if (isWatching || Work().secondsLeft() < 1) return;
    Answer(Work().finish);
}

void SpeedUpPop::OnClickSpeed() {
    // Further clicks are ignored until the film reports back.
    if (std::exchange(isWatching, true)) return;
    VideoUtil::PlayVideo(VideoType::NORMAL_DRAGON_BUILD, {this, [this](bool watched) {
                                                              isWatching = false;
                                                              // If the work ended during the film, nothing is
                                                              // shortened and the pause before the next film does
                                                              // not begin.
                                                              if (!watched || Work().secondsLeft() < 1) return;
                                                              BuildUtils::SetLastVideoTime();
                                                              Work().shorten(SppedMinutes * 60);
                                                              SetShown(video, false);
                                                              if (buttons) buttons->RepositionLater();
                                                          }});
}

void SpeedUpPop::OnStop() {
    if (isWatching || !Work().stop) return;
    // Copied because the question outlasts this dialog, which has to close before the question is
    // shown.
    Callback<> stopWork = Work().stop;
    if (Work().stopWarning.empty()) return Answer(stopWork);
    std::string name = ScriptLocalization::Get("Dialogs/Build_Stop");
    auto question = std::make_shared<CommomTipDefinition>(name, ScriptLocalization::Get(Work().stopWarning), name);
    question->SetCallbacks(stopWork, {});
    if (Close()) PopupManager::Show(question, PopupAdditionMode::STACK);
}

// ---- films ----

static constexpr const char* lastVideo = "LastBuildSpeedVideoTime";

bool BuildUtils::CheckShowVideo(int secondsLeft) {
    constexpr int VideoShowMinute = 1, pauseSeconds = 2 * 3600;
    // With 59 seconds left no film is offered, with 60 one may be.
    if (secondsLeft < VideoShowMinute * 60 || !VideoUtil::isVideoReady()) return false;
    std::optional<int64_t> last = Numbers::ParseLong(TvServices::GetDB()->GetString(lastVideo, ""));
    // Without a readable stored time this is -1, which lets the film be shown. Otherwise 7200
    // seconds are still too few and 7201 are enough.
    int64_t ago = last ? SyncTime::TotalSecondsUTC() - *last : -1;
    return ago < 0 || ago > pauseSeconds;  // the clock may have been set back
}
void BuildUtils::SetLastVideoTime() {
    TvServices::GetDB()->SetString(lastVideo, std::to_string(SyncTime::TotalSecondsUTC()), true);
}
