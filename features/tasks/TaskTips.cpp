/*
 * Shows a note when a daily or weekly task reaches its target. TaskCompleteTip listens to both
 * lists, waits until no panel covers the notes, then takes a free TaskTipItem or copies a new one.
 * The item plays its own course and switches itself off at the end, and being inactive is what
 * marks it as free for the next note.
 */
#include "features/tasks/TaskTips.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "features/tasks/DailyTaskManager.h"
#include "features/tasks/TaskRedUtils.h"
#include "features/tasks/WeeklyTaskManager.h"
#include "game/assets/AudioManager.h"
#include "game/core/Globals.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/flights/FlyTween.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/panels/UIPanelManager.h"
#include "game/ui/panels/UIUtil.h"

DESCRIBE(TaskTipItem, tipText, showPanel, timeShowTime, tweenHideTime, timeFadeTime)
DESCRIBE(TaskCompleteTip, cloneItem)

void TaskTipItem::Show(const std::string& text) {
    Object().SetActive(false);  // what it played before ends
    Object().SetActive(true);
    tipText->SetText(text);
    Run(Play());
}

// With the default times the note stands for 0.5 + 1.8 = 2.3 seconds, the fading in included, and
// fades out in 0.65.
Routine TaskTipItem::Play() {
    // An item is used again, and a tween left from its last note would work against the values set
    // here.
    Tweens::Stop(*showPanel);
    showPanel->Get<Widget>()->color.a = 0;
    showPanel->SetLocalScale({0.6f, 0.6f, 1});
    Tweens::ScaleTo(*showPanel, 1, 0.35f).Ease(Ease::OutBack);
    Tweens::FadeTo(*showPanel, 1, 0.2f);
    co_await WaitSeconds(timeShowTime + tweenHideTime);
    Tweens::FadeTo(*showPanel, 0, timeFadeTime);
    co_await WaitSeconds(timeFadeTime);
    // Without the button there is no spark, but the item still has to become free below.
    if (SceneObject* button = HudButton::Find("TaskUIPanel"))
        FlyTween::PlayObjTween("CurrencyPrefab/TaskGuide", 1, Object(), *button, FliesFrom::Screen,
                               {button->Get<HudButton>(), [button = Ref(button)] {
                                    Globals::CreateParticlesOverUI("effects/TaskBurst", *button);
                                }});
    Object().SetActive(false);
}

void TaskCompleteTip::Created() {
    // Serves only as the template for copies and is never shown itself.
    cloneItem->Object().SetActive(false);
    DailyTaskManager::tasks.isDone.Add(this, &TaskCompleteTip::OnTaskDone);
    WeeklyTaskManager::tasks.isDone.Add(this, &TaskCompleteTip::OnTaskDone);
}

// Players who don't know these lists yet aren't told of them.
void TaskCompleteTip::OnTaskDone(const CountedTask& task) {
    if (TaskRedUtils::IsOpen(TaskRedUtils::dailyGuideMark)) Run(ShowInSight(ScriptLocalization::Get(task.row->name)));
}

// Below a panel nobody would read it. The day and the week may count the same: one note tells of both.
Routine TaskCompleteTip::ShowInSight(std::string text) {
    while (UIUtil::HasTopPanel() || UIPanelManager::Instance()->IsGuidePanelOpen()) co_await NextFrame();
    // Checked after the wait: of two equal notes that waited together, the first is already active
    // when the second gets here.
    for (const auto& each : tipItems)
        if (each->Object().IsActive() && each->tipText->Text() == text) co_return;
    auto free = std::find_if(tipItems.begin(), tipItems.end(), [](auto& each) { return !each->Object().IsActive(); });
    if (free == tipItems.end()) {
        SceneObject& copy = SceneObject::Copy(cloneItem->Object(), cloneItem->Object().Parent());
        // The insertion gives back the place of the new item, so what follows works alike for a
        // copied and a reused one.
        free = tipItems.insert(free, copy.Get<TaskTipItem>());
    }
    (*free)->Show(text);
    Get<Table>()->RepositionLater();
    AudioManager::Instance()->PlayByClipName("SFX_TaskDone");
}
