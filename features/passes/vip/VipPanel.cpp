// The panel of the VIP pass: today's tasks with the island by night, the levels, and what there is to win. And its tab
// in the panel of the lotteries.
#include "engine/resources/Templates.h"
#include "engine/ui/Sprite.h"
#include "features/activities/track/TrackPanel.h"
#include "features/collection/SkinManager.h"
#include "features/missions/ActivityMissionMgr.h"
#include "features/passes/vip/VipBattlePass.h"
#include "features/rewards/lottery/LotteryPanel.h"
#include "features/tasks/TaskUIPanel.h"
#include "features/travel/TravelUtils.h"
#include "game/assets/AudioManager.h"
#include "game/board/LevelData.h"
#include "game/lands/TravelManager.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/flights/FlyTween.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/widgets/ItemCell.h"
#include "game/ui/widgets/UiAtlasUtils.h"

static VipBattlePass& Vip() { return VipBattlePass::vip; }

class VipBattlePassUIPanel : public TrackPanel {
    DESCRIBED(VipBattlePassUIPanel, TrackPanel)
public:
    void OnShow() override {
        // New tasks are drawn before the base class shows the panel, so whatever is filled from
        // here on lists today's and not yesterday's.
        Vip().CheckDailyTask();
        currentTabIndex = rewardTab;
        TrackPanel::OnShow();
    }
    void OnClickStart() {
        // Hiding is handed over as a callback: the panel isn't closed by the click itself, only
        // when the journey calls back.
        TravelUtils::Go(LandType::ActivityLand_Magic, {this, [this] { OnHide(false); }});
    }

protected:
    enum { taskTab, rewardTab, infoTab };

    void Created() override {
        TrackPanel::Created();
        VipBattlePass::tasks.changed.Add(this, &VipBattlePassUIPanel::OnCount);
    }
    // The tab of the tasks needs a running pass and an island that can be reached without a
    // download. The other two tabs are there even when the pass is over.
    bool GetIsActiveAtIndex(int tab) const override {
        return tab != taskTab || (!Event().isOver && Vip().HaveVipTaskData());
    }
    // The tab with the information falls through both conditions and never gets a red dot.
    bool TabRedShow(int tab) const override {
        return tab == taskTab ? VipBattlePass::tasks.HaveRed() : tab == rewardTab && Event().track.HasReward();
    }

    void Fill() override {
        TrackPanel::Fill();
        const Parts parts(*dialog);
        const LevelTrack& track = Event().track;
        // Rows and levels share one index, so the base class must have filled the rows first, and
        // there may not be more of them than track.levels has entries.
        for (int i = 0; i < rows->Count(); ++i) {
            const Parts row(*(*rows)[i]);
            row.Shown("Box", track.levels[size_t(i)].isEndless);
            row.Shown("Level", !track.levels[size_t(i)].isEndless);
        }
        parts.Text("Progress/Level", Event().LevelText(track.CurrentLevel()));
        for (const char* part : {"Levels", "Free", "Stage"}) parts.Shown(part, Tab() == rewardTab);
        parts.Shown("Stage/Tip", !track.isBought && !Event().isOver);
        // These two are only hidden here, never shown: on the tab of the rewards they stay as
        // TrackPanel::Fill has left them.
        if (Tab() != rewardTab)
            for (const char* part : {"Buy", "IsBought"}) parts.Shown(part, false);
        if (Tab() == taskTab) ShowTasks(parts["Pages/Tasks"]);
        if (Tab() == infoTab) ShowInfo(parts["Pages/Info"]);
    }

private:
    // The list of tasks is static and goes on counting while the panel is closed; a change then
    // needs no drawing.
    void OnCount() {
        if (isOnShow) Refresh();
    }

    void ShowTasks(Parts page) {
        page.Get<Rows>("List").Show(
            TaskUIPanel::ReadyFirst(VipBattlePass::tasks.tasks), [this](Parts row, const CountedTask& task) {
                TaskUIPanel::ShowTask(row, task);
                row.Shown("Gift", false);
                row.Shown("Find", false);
                // A list of one number makes a single cell. The points aren't an item, so the cell
                // gets their picture and amount directly.
                row.Get<Rows>("Rewards").Show(std::vector{task.row->reward.itemCount}, [](Parts cell, int points) {
                    RewardDataItem::ShowPicture(cell.Get<ItemCell>(""), "ui|ExpMagic", points);
                });
                // The click comes long after this row was filled, so the handler keeps a copy of
                // the ID and a Ref to the button, not the reference to the task.
                row.OnClick("Take", [this, id = task.taskID, from = Ref(row["Take"])] { Receive(id, *from); });
            });
        const TravelManager::Island& island = TravelManager::On(LandType::ActivityLand_Magic);
        const LevelData* level = LevelDataManager::LevelData[island.level];
        if (!level) return;
        page.Text("Island/Name", level->LevelBanner());
        page.Picture("Island/Picture", level->travelBgPath);
        page.Text("Island/Score", fmt::format("{}/{}", Vip().curLevelTaskScore,
                                              ActivityMissionMgr::GetLevelTotalVipScore(island.level)));
        // The label gets a function that looks the island up anew. It doesn't hold on to the
        // reference above, so it follows whichever island lies there when it is called.
        page.Get<CountdownLabel>("Island/Time").Count([] {
            return TravelManager::On(LandType::ActivityLand_Magic).Left().TotalSeconds();
        });
        page.Shown("Island/Go", !Hud::Instance()->IsMagicLand());
        page.Get<CountdownLabel>("Time").Count([] { return Vip().GetLeftTaskTime(); });
    }

    void Receive(int task, SceneObject& from) {
        // A claim that is refused ends here, without flight, sound or refresh. Otherwise the
        // flight takes its start from the button before the Refresh below fills the rows again.
        if (!Vip().Claim(task)) return;
        FlyTween::PlayObjTween("CurrencyPrefab/MagicPassExp", 5, *FlyTween::GetTempAutoHide(&from),
                               Parts(*dialog)["Progress/Icon"], FliesFrom::Screen);
        AudioManager::Instance()->PlayByClipName("SFX_PassLevel");
        Refresh();
    }

    // Each kind of thing once, all gems and tickets together, and the look.
    void ShowInfo(Parts page) {
        std::vector<RewardDataItem> things;
        int look = 0;
        for (const TrackLevel& level : Event().track.levels)
            for (TrackSide side : {TrackSide::Free, TrackSide::Bought})
                for (RewardDataItem item : level.Items(side)) {
                    const bool isCounted = item.curRewardType == RewardDataType::Currency;
                    // The item is a copy, so the level keeps its own count. A box won on three
                    // levels is shown once, with 1; 50 gems on one level and 100 on another become
                    // one cell with 150.
                    if (!isCounted) item.itemCount = 1;
                    auto shown = std::ranges::find_if(things, [&](const RewardDataItem& each) {
                        return each.itemId == item.itemId && each.prefabName == item.prefabName;
                    });
                    // A skin isn't put among the things but gets its own block below. If the
                    // levels hold several, the last one read is shown.
                    if (item.curRewardType == RewardDataType::Skin)
                        look = item.itemId;
                    else if (shown == things.end())
                        things.push_back(item);
                    else if (isCounted)
                        shown->itemCount += item.itemCount;
                }
        page.Get<Rows>("Things").Show(
            things, [](Parts cell, const RewardDataItem& item) { item.Show(cell.Get<ItemCell>("")); });
        const SkinDefinitionData* skin = SkinManager::Instance()->GetSkinDefinition(look);
        page.Shown("Look", skin);
        if (!skin) return;
        page.Text("Look/Name", skin->Name());
        page.Text("Look/Text", skin->Description());
        UiAtlasUtils::SetSpriteByAtlas(page.Get<Sprite>("Look/Picture"), skin->Picture(), true);
        page.OnClick("Look/Try", [this, look] { OnClickPreview(look); });
    }

    void OnClickPreview(int look) {
        // A skin that can't be previewed only brings a tip. On the main land the preview starts at
        // once; elsewhere the player is asked first, and this panel hides when that question calls
        // back.
        if (!SkinManager::Instance()->CanPreviewSkin(look)) return TipsManager::ShowTipKey("Obj/Des/Magic Pass_Tips_1");
        if (Hud::Instance()->isMainLand()) return Preview(look);
        SkinManager::AskToPreviewAtHome(look, {this, [this] { OnHide(false); }});
    }
};
DESCRIBE(VipBattlePassUIPanel, OnClickStart)

// ---- among the lotteries ----

class MagicTabMenu : public Component {
    DESCRIBED(MagicTabMenu, Component)
public:
    void OnClickBtn() {
        // The tab must stand somewhere beneath a LotteryPanel, for the pointer is used as it
        // comes. While that panel is still moving it isn't told to hide, but the pass opens all
        // the same.
        auto* lotteries = Object().GetInParents<LotteryPanel>();
        if (!lotteries->isShowTween) lotteries->OnHide(true);
        Vip().running.OpenPanel();
    }

protected:
    void Enabled() override {
        const Parts parts(Object());
        const VipPassInfo* info = Vip().Info();
        // This runs whenever the tab is enabled, so the Ref is tested to keep a second decoration
        // from being put on the first. As long as the pass has no info nothing is made, and the
        // next time tries again.
        if (info && !decorateWidget && !info->lotteryDecPath.empty())
            decorateWidget = Templates::Make(info->lotteryDecPath, &parts["Stage"]);
        parts.Get<CountdownLabel>("Time").Count([] { return Vip().running.SecondsLeft(); });
    }

private:
    Ref<SceneObject> decorateWidget;
};
DESCRIBE(MagicTabMenu, OnClickBtn)
