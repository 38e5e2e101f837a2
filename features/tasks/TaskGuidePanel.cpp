/*
 * Puts the guide's button on the HUD and shows the current task in a sliding panel. Asking whether
 * the button is there also starts the week, so that question has a side effect. Fill takes
 * everything from the manager's current task and rebuilds the picture only when the task changes.
 * Claiming marks the task first, then hides the panel, hands over the energy, and opens the panel
 * again for what comes next.
 */
#include "features/tasks/TaskGuidePanel.h"

#include "engine/resources/Templates.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "features/account/LogUtils.h"
#include "features/missions/Finding.h"
#include "features/rewards/panels/MergeItemsRewardPanel.h"
#include "features/tasks/TaskGuideManager.h"
#include "game/board/Level.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Game.h"
#include "game/core/framework/UPlayerUtils.h"
#include "game/devtools/CheatManager.h"
#include "game/sdk/toolkit/USDKUtils.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/CommonPops.h"
#include "game/ui/dialogs/PopupManager.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/panels/UIUtil.h"
#include "game/ui/widgets/ItemCell.h"

DESCRIBE(TaskGuidePanel, contentParent, OnClickFind, OnClickReceive)

// ---- the button on the HUD; the week begins when it first shows ----

static bool HaveReward() {
    const CountedTask* task = TaskGuideManager::GetCurrentTaskVo();
    return task && task->IsDone();
}
static bool IsButtonThere() {
    const Level* level = Game::CurrentLevel();
    // This test and the server's switch stand before RecordEndTime, so the week doesn't run while
    // the button is withheld by either.
    if (!level || level->curLevel < TaskGuideManager::firstLevel) return false;
    if (USDKUtils::UServerData::GetServerParamI("IsShowTaskGuide", 0) != 0) return false;
    TaskGuideManager::RecordEndTime();
    // A reward that waits can still be taken afterwards.
    return TaskGuideManager::GetCurrentTaskVo() && (TaskGuideManager::IsInEventTime() || HaveReward());
}
static const bool joined[]{
    HudButton::Shows("TaskGuidePanel", IsButtonThere),
    HudButton::Marks("TaskGuidePanel", HaveReward),
    // Without leading zeros, which would cover the mission beside it.
    HudButton::Badge("TaskGuidePanel",
                     [] {
                         const double left = TaskGuideManager::SecondsLeft();
                         // An empty badge stands for both cases without time: the week hasn't
                         // begun, or it is over and only a reward waits.
                         return left > 0 ? ExtensionUtils::ParseTimerByUnit(left, true) : "";
                     }),
};

// ---- the panel ----

void TaskGuidePanel::OnShow() {
    SlidingPanel::OnShow();
    // With every task claimed there is nothing to fill in, so the panel closes again at once.
    if (TaskGuideManager::GetCurrentTaskVo()) return;
    Log::Error("没有新任务了");
    OnHide(true);
}

void TaskGuidePanel::OnHide(bool openNext) {
    // The quick hide is for the first closing only; the stored 1 keeps later ones at the usual
    // speed. It is set before the base class starts to hide.
    if (!CheatManager::Instance()->JumpGuide && UPlayerUtils::GetInt("TaskGuidePanelShow") == 0) {
        UPlayerUtils::Save("TaskGuidePanelShow", 1);
        tweenInfo.SetQuickHide();
    }
    SlidingPanel::OnHide(openNext);
}

void TaskGuidePanel::Fill() {
    const CountedTask* task = TaskGuideManager::GetCurrentTaskVo();
    if (!task) return;
    const TaskRow& about = *task->row;
    // The exchange stores the new id and returns the old one: going from task 3 to 4 it gives 3,
    // which differs, so the picture is made anew. An absent picture is tried again at each fill.
    if (std::exchange(curTaskId, about.id) != about.id || !content) ShowContent(about.content);
    Parts parts(*dialog);
    parts.Term("Title", about.name);
    parts.Term("Description", about.description);
    // The currency is fixed here and in OnClickReceive, and the row supplies only the amount; keep
    // both places alike.
    parts.Get<ItemCell>("Reward").Show({CurrencyID::Energy, about.reward.itemCount});
    parts.Get<Slider>("Bar").SetValue(float(task->currentCount) / float(about.target));
    // One deed can overshoot the target, so the text is capped: 7 counted of 5 reads 5/5.
    parts.Text("Bar/Text", fmt::format("{}/{}", std::min(task->currentCount, about.target), about.target));
    parts.Shown("Done", task->IsDone());
    parts.Shown("Take", task->IsDone());
    parts.Shown("Find", !task->IsDone());
}

void TaskGuidePanel::ShowContent(const std::string& resPath) {
    // The old picture goes first, or two would lie in the same parent. If the template is missing,
    // content stays null and Fill has to cope with that.
    if (content) content->Destroy();
    content = Templates::Has(resPath) ? Templates::Make(resPath, contentParent) : nullptr;
    if (!content) Log::Error("加载引导资源 {} 为空", resPath);
}

void TaskGuidePanel::OnClickFind() {
    if (const CountedTask* task = TaskGuideManager::GetCurrentTaskVo()) Finding::Lead(TaskGuideType(task->row->type));
    OnClickClose();
}

// The next task comes after its reward, but not once their week is over: nothing would count for it.
void TaskGuidePanel::OnClickReceive() {
    const CountedTask* task = TaskGuideManager::GetCurrentTaskVo();
    // Claim fails for a task that can't be received, so nothing is given then. Afterwards
    // GetCurrentTaskVo already returns the next task, while this pointer still leads to the
    // claimed one, whose row is needed below.
    if (!task || !TaskGuideManager::tasks.Claim(task->taskID)) return;
    OnHide(true);
    RewardDataItem energy{RewardDataType::Currency, int(CurrencyID::Energy), "", task->row->reward.itemCount};
    MergeItemsRewardPanel::AddRewards({energy}, {this, [this] {
                                                     // Asked when the rewards have been shown, not
                                                     // before, because the week may have ended in the
                                                     // meantime.
                                                     if (IsButtonThere()) UIUtil::OpenView(this);
                                                 }});
    LogUtils::Send("stask", {{"id", task->row->type}});
    // Has to follow the claim, since the button and its mark depend on the current task.
    HudButton::RefreshAll();
    CommentTipPop::AskOnce();
}
