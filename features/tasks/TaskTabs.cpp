/*
 * Gives the task panel what differs between the daily, weekly and newcomer lists: whether a tab is
 * open, what its head shows, which rows it has and what a claim does. The panel calls
 * CheckRefresh, FillHead, Shown and Rewards while it draws a tab, and Claim when a reward is
 * taken. Progress and claimed rewards come from the managers, so a tab is brought up to date by
 * drawing it again. The tabs themselves keep only what serves the display, such as the chosen
 * level or the experience that the weekly bar has reached.
 */
#include "features/tasks/TaskTabs.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "features/tasks/DailyTaskManager.h"
#include "features/tasks/NewbieTaskManager.h"
#include "features/tasks/TaskRedUtils.h"
#include "features/tasks/TaskUIPanel.h"
#include "features/tasks/WeeklyTaskManager.h"
#include "game/assets/AudioManager.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/time/SyncTime.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/CommonPops.h"
#include "game/ui/flights/FlyTween.h"
#include "game/ui/flights/Gain.h"
#include "game/ui/widgets/ItemCell.h"

DESCRIBE(TaskTabMenu)
DESCRIBE(DailyTaskTabMenu)
DESCRIBE(WeeklyTaskTabMenu, OnClickHintBtn)
DESCRIBE(NewbieTaskTabMenu, maxShowCount, OnPrereeeExtraReward, OnReleaseExtraReward, OnReceiveExtraReward)
DESCRIBE(NewbieRewardTip)

// Rows move when the list is sorted anew, so icons start from a place that doesn't.
void TaskTabMenu::Claim(int taskID, SceneObject& from) {
    // Pays only if the list had this reward to claim, so a second tap on the same button gives
    // nothing.
    if (List().Claim(taskID)) Gain(List().Row(taskID)->reward, *FlyTween::GetTempAutoHide(&from));
}

// Days, marks and levels count from 1, and Rows wants a list to show: UpTo(3) gives 1, 2, 3, and
// UpTo(0) gives none.
static std::vector<int> UpTo(int last) {
    std::vector<int> numbers;
    for (int i = 1; i <= last; ++i) numbers.push_back(i);
    return numbers;
}
// Falls below 0 once the date has passed; the panel shows its clock only for more than 0.
static double Until(Date date) { return (date - TvDate::Now()).TotalSeconds(); }

// ---- the day ----

TaskList& DailyTaskTabMenu::List() const { return DailyTaskManager::tasks; }
bool DailyTaskTabMenu::IsOpen() const { return TaskRedUtils::IsOpen(TaskRedUtils::dailyGuideMark); }
bool DailyTaskTabMenu::HaveRed() const { return TaskRedUtils::HaveDailyTaskRed(); }
double DailyTaskTabMenu::SecondsLeft() const { return Until(DailyTaskManager::NextRefresh()); }
bool DailyTaskTabMenu::CheckRefresh() { return DailyTaskManager::CheckRefresh(List().tasks.empty()); }

// Adds the reward for the whole day as a last task: with 2 of 5 tasks done it stands at 2 of 5. An
// empty list stays empty, since a target of 0 would count as reached at once.
std::vector<CountedTask> DailyTaskTabMenu::Shown() const {
    std::vector<CountedTask> shown = List().tasks;
    if (shown.empty()) return shown;
    // The added task points to this row after the method has returned, so it has to be a member
    // and not a local. Its id stays 0, by which Rewards and Claim know it.
    all = {.name = "Dialogs/DailyTask_ClearAll", .picture = "ui|Gift", .target = int(shown.size())};
    shown.push_back({0, List().DoneCount(), DailyTaskManager::extraRewardReceived, &all});
    return shown;
}

// Without rewards the panel shows the row's gift instead of item cells; what the day gives stands
// in the head.
std::vector<Reward> DailyTaskTabMenu::Rewards(const TaskRow& row) const {
    return row.id == 0 ? std::vector<Reward>() : TaskTabMenu::Rewards(row);
}

void DailyTaskTabMenu::FillHead() {
    int finished = DailyTaskManager::allTaskFinishDays;
    // While today's reward is still open, today is the day after the finished ones: 2 finished
    // days make it day 3. Once it was claimed, the last finished day is today, so 3 finished days
    // make it day 3 as well.
    int today = finished + !DailyTaskManager::extraRewardReceived;
    Part("Days").Get<Rows>()->Show(UpTo(DailyTaskManager::totalDays), [&](Parts cell, int day) {
        if (auto reward = DailyTaskManager::ExtraReward(day)) cell.Get<ItemCell>("Cell").Show(*reward, day <= finished);
        cell.Shown("Cell/Chosen", day == today);
        cell.Text("Day", day == today ? ScriptLocalization::Get("Script/Login_Bonus_Current_Day")
                                      : ScriptLocalization::Format("Script/Login_Bonus_Day", day));
    });
}

void DailyTaskTabMenu::Claim(int taskID, SceneObject& from) {
    if (taskID != 0) return TaskTabMenu::Claim(taskID, from);
    auto reward = DailyTaskManager::ClaimExtraReward();
    // Asks for the number of finished days only after the claim. Days count from 1 and rows from
    // 0, so the icons for day 3 start from row 2.
    if (reward) Gain(*reward, Parts(*(*Part("Days").Get<Rows>())[DailyTaskManager::allTaskFinishDays - 1])["Cell"]);
}

// ---- the week ----

TaskList& WeeklyTaskTabMenu::List() const { return WeeklyTaskManager::tasks; }
bool WeeklyTaskTabMenu::IsOpen() const { return TaskRedUtils::IsOpen(TaskRedUtils::weeklyGuideMark); }
bool WeeklyTaskTabMenu::HaveRed() const { return TaskRedUtils::HaveWeeklyTaskRed(); }
double WeeklyTaskTabMenu::SecondsLeft() const { return Until(WeeklyTaskManager::NextRefresh()); }
bool WeeklyTaskTabMenu::CheckRefresh() { return WeeklyTaskManager::CheckRefresh(); }

// The experience is shown as if it were a second reward, but OnReceive adds it, not Gain.
std::vector<Reward> WeeklyTaskTabMenu::Rewards(const TaskRow& row) const {
    return {row.reward, {CurrencyID::WeeklyExp, row.exp}};
}

void WeeklyTaskTabMenu::FillHead() {
    // While the bar still grows after a claim, a refresh must not make it jump to the end.
    if (counting.IsDone()) ShowExp(WeeklyTaskManager::currentExp);
    Part("Marks").Get<Rows>()->Show(UpTo(WeeklyTaskManager::marks), [&](Parts cell, int mark) {
        bool isTaken = WeeklyTaskManager::IsExtraRewardReceived(mark), isReady = WeeklyTaskManager::CanReceive(mark);
        if (auto reward = WeeklyTaskManager::ExtraReward(mark)) cell.Get<ItemCell>("Cell").Show(*reward, isTaken);
        cell.Shown("Cell/Ready", isReady);
        cell.Text("Points", std::to_string(mark * WeeklyTaskManager::rewardInterval));
        // The answer asks the manager at the time of the tap. A ready reward is claimed, one that
        // isn't reached yet explains itself with the hint, and a taken one does nothing.
        cell.OnClick("Cell", [this, mark, from = Ref(cell["Cell"])] {
            if (WeeklyTaskManager::CanReceive(mark)) return OnGetExtraReward(mark, *from);
            if (!WeeklyTaskManager::IsExtraRewardReceived(mark)) OnClickHintBtn();
        });
    });
}

// Remembers each value it shows, so a growth that is cut short goes on from where the bar stands:
// stopped at 50 on the way from 40 to 60, the next one begins at 50. The text stops at the highest
// value, even with more experience.
void WeeklyTaskTabMenu::ShowExp(int exp) {
    constexpr int most = WeeklyTaskManager::rewardMax;
    preExp = exp;
    Part("Bar").Get<Slider>()->SetValue(float(exp) / most);
    Part("Bar/Text").Get<Label>()->SetText(fmt::format("{}/{}", std::min(exp, most), most));
}

// The bar grows once the icons have reached it.
void WeeklyTaskTabMenu::Claim(int taskID, SceneObject& from) {
    // Adds the experience in the manager at once; only the bar follows later, so nothing is lost
    // if the panel closes meanwhile.
    if (!WeeklyTaskManager::OnReceive(taskID)) return;
    // Two growths at a time would both write to the bar.
    counting.Stop();
    counting =
        Tweens::IntValue(this, preExp, WeeklyTaskManager::currentExp, 1, [this](int exp) { ShowExp(exp); }).Delay(0.8f);
    SceneObject& start = *FlyTween::GetTempAutoHide(&from);
    FlyTween::PlayObjTween("CurrencyPrefab/WeeklyExp", 5, start, Part("Bar/Icon"), FliesFrom::Screen);
    Gain(List().Row(taskID)->reward, start);
}

// These cells aren't rows of the panel's list, whose button refreshes by itself, so the refresh is
// done here.
void WeeklyTaskTabMenu::OnGetExtraReward(int mark, SceneObject& from) {
    if (auto reward = WeeklyTaskManager::ClaimExtraReward(mark)) Gain(*reward, from);
    panel->Refresh();
}

void WeeklyTaskTabMenu::OnClickHintBtn() {
    auto tip = std::make_shared<CommomTipDefinition>(ScriptLocalization::Get("Dialogs/WeeklyTask_Tip"));
    tip->SetShowOrder(false);
    PopupManager::Show(tip, PopupAdditionMode::STACK);
}

// ---- the newcomers ----

TaskList& NewbieTaskTabMenu::List() const { return NewbieTaskManager::tasks; }
bool NewbieTaskTabMenu::IsOpen() const { return !NewbieTaskManager::IsNewbieTaskFinished(); }
bool NewbieTaskTabMenu::HaveRed() const { return TaskRedUtils::HaveNewbieTaskRed(); }

// Holds only the tasks of the chosen level, while the bar in the head counts those of all levels.
std::vector<CountedTask> NewbieTaskTabMenu::Shown() const {
    std::vector<CountedTask> shown;
    for (const CountedTask* each : NewbieTaskManager::OfLevel(level)) shown.push_back(*each);
    return shown;
}

// Level 1 is open even when no island is loaded; the others need an island that has come that far.
static bool IsReached(int level) {
    const Level* island = Game::CurrentLevel();
    return level == 1 || (island && island->curLevel >= level);
}

void NewbieTaskTabMenu::FillHead() {
    Part("Levels").Get<Rows>()->Show(UpTo(maxShowCount), [&](Parts button, int each) {
        button.Text("Text", ScriptLocalization::Format("Dialogs/Food_Level", each));
        button.Shown("On", each == level);
        button.Shown("Lock", !IsReached(each));
        button.Shown("Text", IsReached(each));
        button.Shown("RedMark", IsReached(each) && TaskRedUtils::HaveNewbieTaskRedByLevel(each));
        button.OnClick("", [this, each] { OnTabClicked(each); });
    });
    int done = List().DoneCount(), count = int(List().tasks.size());
    // An empty list would divide 0 by 0; with at least 1 below the line the bar stands at 0.
    Part("Bar").Get<Slider>()->SetValue(float(done) / float(std::max(count, 1)));
    Part("Bar/Text").Get<Label>()->SetText(fmt::format("{}/{}", done, count));
    Part("Gift").SetActive(!NewbieTaskManager::ExtraRewardReceived());
    Part("Gift/RedMark").SetActive(NewbieTaskManager::CanReceive());
}

void NewbieTaskTabMenu::OnTabClicked(int to) {
    // Locked buttons can be tapped too, so the lock is checked here and not just drawn.
    if (to == level || !IsReached(to)) return;
    level = to;
    panel->Refresh();
    AudioManager::Instance()->PlayByClipName("SFX_EmptyStarAppearsOnWinScreen");
}

// Shows what the gift holds only as long as it can't be claimed; a ready one is left to
// OnReceiveExtraReward.
void NewbieTaskTabMenu::OnPrereeeExtraReward() {
    if (!NewbieTaskManager::CanReceive()) Part("Tip").Get<NewbieRewardTip>()->Show(NewbieTaskManager::ExtraReward());
}
void NewbieTaskTabMenu::OnReleaseExtraReward() { Part("Tip").Get<NewbieRewardTip>()->Hide(); }

void NewbieTaskTabMenu::OnReceiveExtraReward() {
    // Goes on only if the manager accepts the claim, so the rewards below are given once.
    if (!NewbieTaskManager::SetExtraRewardReceived()) return;
    for (const Reward& each : NewbieTaskManager::ExtraReward()) Gain(each, Part("Gift"));
    panel->Refresh();
}

void NewbieRewardTip::Show(const std::vector<Reward>& rewards) {
    std::vector<Reward> shown = rewards;
    std::erase_if(shown, [](const Reward& each) {
        return each.count < 1 || (!each.object.empty() && !MatchObjectDefinition::Find(each.object));
    });
    // An earlier Hide may still be waiting, and would switch off the tip that is shown now.
    leaving.Stop();
    Object().SetActive(true);
    Object().GetInChildren<Rows>()->Show(shown,
                                         [](Parts cell, const Reward& each) { cell.Get<ItemCell>("").Show(each); });
}

// Started by Hide, so the tip stays for 1.5 seconds after the finger has left.
Routine NewbieRewardTip::Leave() {
    co_await WaitSeconds(1.5);
    Object().SetActive(false);
}
