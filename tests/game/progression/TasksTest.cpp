// Daily, weekly, newcomer and guide tasks: what counts for them, when they begin anew, and what is saved.
#include "features/missions/Finding.h"
#include "features/tasks/DailyTaskManager.h"
#include "features/tasks/NewbieTaskManager.h"
#include "features/tasks/TaskGuideManager.h"
#include "features/tasks/TaskGuidePanel.h"
#include "features/tasks/TaskRedUtils.h"
#include "features/tasks/WeeklyTaskManager.h"
#include "game/core/Deeds.h"
#include "game/core/framework/UPlayerUtils.h"
#include "game/core/time/SyncTime.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/records/PlayerRecord.h"
#include "game/ui/panels/UIUtil.h"
#include "tests/game/objects/IslandTest.h"

namespace {

// References to the managers' own lists, so that changes made here are seen by the game code under
// test.
TaskList &day = DailyTaskManager::tasks, &week = WeeklyTaskManager::tasks, &steps = NewbieTaskManager::tasks,
         &guide = TaskGuideManager::tasks;

// The home island with a task for everything that can count; each needs 10.
class Tasks : public IslandTest {
protected:
    // Replaces the rows from the tables with one row for each type. Id and type are equal, so "day
    // 6x1" in an expected text names both the task and its type, and the row with id n lies at
    // index n - 1.
    Tasks() {
        for (auto [list, types] : {std::pair(&day, 18), {&week, 15}, {&steps, 37}, {&guide, 12}}) {
            list->rows.clear();
            for (int id = 1; id <= types; ++id)
                list->rows.push_back({.id = id, .type = id, .name = "T", .target = 10, .exp = 20});
            // The tasks are made from the rows, so the rows have to be complete first.
            list->Begin();
        }
        // High enough for guide tasks to count; a test below lowers it to 4 to see them refused.
        Game::CurrentLevel()->curLevel = 5;
    }
    // Gives up the time that Clock has set, which would otherwise last into the next test.
    ~Tasks() override { SyncTime::Reset(); }

    // The date is read as local time, so midnight in the tests is the player's own midnight.
    static void Clock(Date local) { SyncTime::Sync(local.WithZone(Zone::Local).ToUnixSeconds()); }
    // The lists and tasks that the last deeds counted for.
    static std::string Counted() {
        // Reading a count also sets it to 0, so a second call in a row gives an empty text and
        // each case sees just its own deed. Tasks without a count are left out, and the lists come
        // in a fixed order: day, week, steps, guide.
        std::string all;
        for (auto [name, list] : {std::pair("day", &day), {"week", &week}, {"steps", &steps}, {"guide", &guide}})
            for (CountedTask& each : list->tasks)
                if (int count = std::exchange(each.currentCount, 0))
                    all += fmt::format("{}{} {}x{}", all.empty() ? "" : ", ", name, each.taskID, count);
        return all;
    }
    static SaveData_PlayerData Saved() {
        SaveData_PlayerData record;
        PlayerShares::Save(record);
        return record;
    }
};

TEST_F(Tasks, CountWhatThePlayerDoes) {
    auto kind = [](const char* name) { return MatchObjectDefinition::Find(name); };
    // Each deed reaches the four lists at once. What counts can differ from the amount told:
    // MergeFive with 1 of NormalWorker_1 counts 2 in steps 3, while EarnCoins with 7 counts 7 in
    // day 3.
    const std::pair<Deed, const char*> cases[]{
        {{DeedID::Merge, 1, kind("Flower_2")}, "day 6x1, steps 17x1, steps 26x1"},
        {{DeedID::Merge, 1, kind("Winnower_Root_6")}, "day 6x1, week 6x1, steps 17x1, steps 26x1"},
        {{DeedID::MergeFive, 1, kind("Magic_Coin_1_Root")}, "week 8x1, guide 1x1"},
        {{DeedID::MergeFive, 1, kind("NormalWorker_1")}, "week 8x1, steps 3x2"},
        {{DeedID::EarnCoins, 7}, "day 3x7"},
        {{DeedID::SpendPremium, 3}, "day 9x3, week 7x3"},
        {{DeedID::SpendEnergy, 4}, "steps 32x4"},
        {{DeedID::SendWorker}, "day 7x1, week 9x1, steps 18x1, steps 35x1"},
        {{DeedID::OpenSeedBag}, "week 13x1"},
        {{DeedID::FinishMission}, "steps 11x1"},
        {{DeedID::CatchFloating}, "day 1x1, steps 23x1"},  // its guide task isn't the current one
    };
    for (const auto& [deed, counted] : cases) {
        Deeds::Tell(deed);
        EXPECT_EQ(Counted(), counted);
    }
    // At 10 of 10 task 11 is full. The next finished mission leaves it at 10 and counts 1 for task
    // 19, which had stayed silent in the table above.
    steps.Find(11)->currentCount = 10;
    Deeds::Tell({DeedID::FinishMission});
    EXPECT_EQ(Counted(), "steps 11x10, steps 19x1");
}

TEST_F(Tasks, ARewardIsClaimedOnceAndOnlyWhenItsTaskIsDone) {
    EXPECT_FALSE(week.Claim(7));
    // Far more than the target of 10, yet the text of the progress stops at 10/10.
    Deeds::Tell({DeedID::SpendPremium, 500});
    EXPECT_EQ(week.Find(7)->Progress(), "(10/10)");
    EXPECT_TRUE(WeeklyTaskManager::OnReceive(7));
    EXPECT_FALSE(WeeklyTaskManager::OnReceive(7));
    EXPECT_FALSE(WeeklyTaskManager::OnReceive(99));
    // Exactly the 20 of one row: neither the second claim nor the unknown id 99 has added
    // anything.
    EXPECT_EQ(WeeklyTaskManager::currentExp, 20);
    // 79 points are enough for mark 1 but not for mark 2. Mark 1 is refused the second time
    // because it has been claimed, and 0 and 6 are refused as well.
    WeeklyTaskManager::currentExp = 79;
    EXPECT_TRUE(WeeklyTaskManager::ClaimExtraReward(1));
    for (int mark : {0, 1, 2, 6}) EXPECT_FALSE(WeeklyTaskManager::ClaimExtraReward(mark)) << mark;
    EXPECT_FALSE(TaskRedUtils::HaveWeeklyTaskRed());
}

TEST_F(Tasks, ADayAndAWeekBeginAtMidnight) {
    Clock({2090, 3, 1, 10});  // a Wednesday
    // The first check sets the day and the week from which the cases below go on.
    EXPECT_TRUE(DailyTaskManager::CheckRefresh());
    EXPECT_TRUE(WeeklyTaskManager::CheckRefresh());
    // Each case goes on from the state that the one before has left, so their order matters. The
    // 6th and the 27th of March and the 3rd of April are Mondays: ten seconds before the 6th only
    // the day is new, one second into it the week is, too.
    const struct {
        Date now;
        bool isNewDay, isNewWeek;
    } cases[]{
        {{2090, 3, 1, 23, 59, 50}, false, false},
        {{2090, 2, 28, 12}, false, false},  // the clock was set back
        {{2090, 3, 2}, true, false},
        {{2090, 3, 5, 23, 59, 50}, true, false},
        {{2090, 3, 6, 0, 0, 1}, true, true},
        {{2090, 3, 26, 23, 59}, true, true},
        {{2090, 3, 27}, true, true},
        // The clock was a year ahead: that day and that week count as the present ones.
        {{2091, 3, 27, 12}, true, true},
        {{2090, 3, 27, 12}, false, false},
        {{2090, 3, 28, 0, 0, 1}, true, false},
        {{2090, 4, 3, 0, 0, 1}, true, true},
    };
    for (const auto& [now, isNewDay, isNewWeek] : cases) {
        Clock(now);
        EXPECT_EQ(DailyTaskManager::CheckRefresh(), isNewDay) << now.ToText();
        EXPECT_EQ(WeeklyTaskManager::CheckRefresh(), isNewWeek) << now.ToText();
    }
}

TEST_F(Tasks, ADayHasSevenDifferentTasksOrAsManyAsThereAre) {
    // With true the tasks are drawn again although the day is still the same.
    DailyTaskManager::CheckRefresh(true);
    // A set keeps no duplicates, so a size of 7 means seven different tasks.
    std::set<int> drawn;
    for (const CountedTask& each : day.tasks) drawn.insert(each.taskID);
    EXPECT_EQ(drawn.size(), 7u);
    day.rows.resize(2);
    DailyTaskManager::CheckRefresh(true);
    EXPECT_EQ(day.tasks.size(), 2u);
    // In an empty list no task is unfinished, which must not pass for a day's work done.
    day.rows.clear();
    DailyTaskManager::CheckRefresh(true);
    EXPECT_FALSE(DailyTaskManager::ClaimExtraReward()) << "nothing was done";
}

TEST_F(Tasks, EachOfFiveDaysHasItsRewardThenTheyBeginAnew) {
    // The count of days is static and may hold something from an earlier test.
    DailyTaskManager::allTaskFinishDays = 0;
    for (int today = 1; today <= 7; ++today) {
        DailyTaskManager::CheckRefresh(true);
        EXPECT_FALSE(DailyTaskManager::ClaimExtraReward());
        // 10 is the target of each row, so this finishes the day's tasks without any deeds.
        for (CountedTask& each : day.tasks) each.currentCount = 10;
        EXPECT_TRUE(DailyTaskManager::ClaimExtraReward()) << today;
        EXPECT_FALSE(DailyTaskManager::ClaimExtraReward()) << today;
    }
    // Seven days make one round of five and two days of the next.
    EXPECT_EQ(DailyTaskManager::allTaskFinishDays, 2);
}

TEST_F(Tasks, NewcomersTasksWaitForTheIslandsLevel) {
    // Index 16 is task 17, which counted merges in the first test. At level 5 it now has to wait
    // for level 6, and only task 26 counts.
    steps.rows[16].levelCondition = 6;
    Deeds::Tell({DeedID::Merge});
    EXPECT_EQ(Counted(), "day 6x1, steps 26x1");
    // The last one counts those of its level.
    Game::CurrentLevel()->curLevel = 8;
    for (int id : {17, 32, 37}) steps.rows[size_t(id - 1)].levelCondition = 8;
    // 15 passes the target of 10 and is kept as it is. That finishes task 32, which is of the same
    // level as task 37, so 37 gets its 1.
    Deeds::Tell({DeedID::SpendEnergy, 15});
    EXPECT_EQ(Counted(), "steps 32x15, steps 37x1");
}

TEST_F(Tasks, TheHomeIslandsLevelHoldsElsewhereToo) {
    Game::CurrentLevel()->curLevel = 6;
    Game::Instance()->LoadLevel("Level_Start_1");
    // Gives the change of level time to begin, or the wait below might be content with the island
    // that is still there.
    Frames(5);
    ASSERT_TRUE(UntilInLevel());
    // Makes sure that the level asked for last is really read from elsewhere.
    ASSERT_EQ(Game::CurrentLevel()->ID, "Level_Start_1");
    EXPECT_EQ(NewbieTaskManager::GetMainLandLevel(), 6);
}

TEST_F(Tasks, TheLastRewardLiesInTheSameRecordAsWhatItGives) {
    EXPECT_FALSE(NewbieTaskManager::SetExtraRewardReceived());
    for (CountedTask& each : steps.tasks) each.currentCount = 10;
    EXPECT_TRUE(NewbieTaskManager::SetExtraRewardReceived());
    // The last reward alone isn't enough; the rewards of the single tasks must have been taken,
    // too.
    EXPECT_FALSE(NewbieTaskManager::IsNewbieTaskFinished());
    for (CountedTask& each : steps.tasks) each.isReceived = true;
    SaveData_PlayerData saved = Saved();
    // Cleared in memory, so that only the loaded record can bring it back.
    NewbieTaskManager::isExtraRewardReceived = false;
    PlayerShares::Load(&saved);
    EXPECT_TRUE(NewbieTaskManager::IsNewbieTaskFinished());
}

TEST_F(Tasks, GuideTasksComeOneAfterTheOtherForAWeek) {
    using enum TaskGuideType;
    Clock({2026, 3, 4, 10});
    EXPECT_FALSE(TaskGuideManager::TryAddTaskValue(收集5个漂浮物, 10)) << "it isn't its turn";
    EXPECT_TRUE(TaskGuideManager::TryAddTaskValue(完成一个农场的建造, 10)) << "a farm always counts";
    EXPECT_TRUE(TaskGuideManager::TryAddTaskValue(五合二合成2个铜币, 10));
    EXPECT_TRUE(guide.Claim(1));
    // 9 leave the task one short of its 10, so the additions of 1 below would complete it if time
    // and level allowed.
    EXPECT_FALSE(TaskGuideManager::TryAddTaskValue(收集5个漂浮物, 9));
    TaskGuideManager::RecordEndTime();
    // The end was recorded on the 4th at 10:00, so this is two seconds more than a week later.
    Clock({2026, 3, 11, 10, 0, 2});
    EXPECT_FALSE(TaskGuideManager::TryAddTaskValue(收集5个漂浮物, 1));
    // Back within the week, so that it is the level alone that refuses.
    Game::CurrentLevel()->curLevel = 4;
    Clock({2026, 3, 5});
    EXPECT_FALSE(TaskGuideManager::TryAddTaskValue(收集5个漂浮物, 1));
}

TEST_F(Tasks, TheNextGuideTaskFollowsARewardUntilTheirWeekIsOver) {
    Clock({2026, 3, 4, 10});
    TaskGuideManager::RecordEndTime();
    UPlayerUtils::Save("ComentUSUIShowed", 1);
    for (TaskRow& each : guide.rows) each.content = "GuideTask/1", each.reward = {CurrencyID::Energy, 5};
    // Finishes the current task, takes its reward in the panel, closes the panel with the reward
    // and returns the name of what is open then. That is the guide panel again while the week
    // lasts, and nothing afterwards. The frames between the steps let panels open and close.
    auto takeReward = [] {
        auto* panel = UIUtil::Get<TaskGuidePanel>("TaskGuidePanel");
        TaskGuideManager::GetCurrentTaskVo()->currentCount = 10;
        UIUtil::OpenView(panel);
        Frames(60);
        panel->OnClickReceive();
        EXPECT_TRUE(Until([] { return UIUtil::CurrentName() == "MergeRewardsPanel"; }));
        Frames(60);
        UIUtil::CloseCurrentView();
        Frames(60);
        return UIUtil::CurrentName();
    };
    EXPECT_EQ(takeReward(), "TaskGuidePanel");
    UIUtil::CloseCurrentView();
    Frames(60);
    // Eight days after the end was recorded, so no further task is offered.
    Clock({2026, 3, 12});
    EXPECT_EQ(takeReward(), "");
}

TEST_F(Tasks, FindLeadsToTheRightThing) {
    // Gives the name of the thing that would be pointed at, or an empty text if there is none.
    auto target = [](AnyTask task, const char* about = "") {
        DrawnObject* found = Finding::Target(task, MatchObjectDefinition::Find(about));
        return found ? found->PrefabName : "";
    };
    EXPECT_EQ(target(DailyTaskType::收集金币), "");
    // Nothing has been put on the island that could be dug, so this checks that Lead copes without
    // a target.
    Finding::Lead(TaskGuideType::挖掘3次稻草资源车);
    int x = -3;
    for (const char* each : {"Magic_Coin_2_Root", "Magic_Coin_4_Root", "Magic_Coin_3_Root", "Flower_2", "Flower_4"})
        Put(each, x++, 0);
    // The coin of the highest step is chosen, although another was put down after it.
    EXPECT_EQ(target(DailyTaskType::收集金币), "Magic_Coin_4_Root");
    EXPECT_EQ(target(TaskGuideType::五合二合成2个银币), "Magic_Coin_2_Root");
    EXPECT_EQ(target(MissionType::合成物品, "Flower_5"), "Flower_2") << "the first step of its chain";
    Put("Seed_Gift_1", 0, 2);
    EXPECT_EQ(target(NewbieTaskType::打开礼盒), "") << "bags of seeds don't count";
    EXPECT_EQ(target(WeeklyTaskType::打开种子袋), "Seed_Gift_1");
    EXPECT_EQ(target(MissionType::农场小礼盒, "Flower_4"), "Flower_4");
    EXPECT_EQ(target(MissionType::水滴活动, "Flower_4"), "");
    Put("Hr_1_1", 0, -2);
    EXPECT_EQ(target(MissionType::完成订单), "Hr_1_1") << "nobody asks for a dish yet";
    Put("Hr_1_2", 2, -2);
    EXPECT_EQ(target(MissionType::完成订单), "");
}

TEST_F(Tasks, FindPrefersWhatLivesAndPointsAtOneThing) {
    // An arrow is a child of the root of the object it points at, so it can be found by the start
    // of its name.
    auto hasArrow = [](const DrawnObject& object) {
        return std::ranges::any_of(object.m_root->Children(),
                                   [](SceneObject* each) { return each->Name().starts_with("TapArrow_Root"); });
    };
    DrawnObject &sleeping = Put("Tree_1", 0, 0), &other = Put("Rock_1", 2, 0);
    // Makes the ground under the tree dead; the frames after it let the tree take notice.
    sleeping.m_metaCell.Anchor()->MakeDead(1);
    Frames(2);
    ASSERT_TRUE(sleeping.Dead());
    const MatchObjectDefinition* oak = MatchObjectDefinition::Find("Tree_4");
    // A dead thing is still pointed at when there is nothing better.
    Finding::Lead(MissionType::合成物品, oak);
    EXPECT_TRUE(hasArrow(sleeping));
    DrawnObject& living = Put("Tree_2", -2, 0);
    EXPECT_EQ(Finding::Target(MissionType::合成物品, oak), &living);
    Put("Tree_1", 0, 3);
    DrawnObject& ready = Put("Tree_3", -3, 3);
    Put("Tree_3", 3, 3);
    // Two of Tree_3 can't be merged, so the search falls back to the first step of the chain, and
    // to the living one.
    EXPECT_EQ(Finding::Target(MissionType::合成物品, oak)->PrefabName, "Tree_1");
    Put("Tree_3", 3, -3);
    EXPECT_EQ(Finding::Target(MissionType::合成物品, oak), &ready) << "three of the last step are a merge";
    // Now (3,-3) and (2,-3) lie side by side, while the one at (-3,3) lies alone. The target moves
    // to the pair.
    Put("Tree_3", 2, -3);
    EXPECT_NE(Finding::Target(MissionType::合成物品, oak), &ready) << "where most of them lie together";
    Finding::Lead(MissionType::合成物品, MatchObjectDefinition::Find("Rock_3"));
    Frames(2);
    // The new arrow has replaced the one on the tree, so there is one at a time.
    EXPECT_TRUE(hasArrow(other));
    EXPECT_FALSE(hasArrow(sleeping));
}

// The first "Level up!" mustn't cover what the player has asked for.
TEST_F(Tasks, PanelsThatWaitComeWhenTheArrowHasGone) {
    Put("Tree_1", 0, 0);
    UIUtil::OpenView(UIUtil::GetNormalUIPanel("TaskUIPanel"));
    // Waits behind the first panel, and would come as soon as that one closes if no arrow were
    // shown.
    UIUtil::OpenView(UIUtil::GetNormalUIPanel("MailUIPanel"));
    Frames(30);
    Finding::Lead(MissionType::合成物品, MatchObjectDefinition::Find("Tree_4"));
    UIUtil::CloseCurrentView();
    Frames(200);
    // The mail panel is still waiting after 200 frames, because the arrow is there; later it opens
    // without being asked again.
    EXPECT_EQ(UIUtil::CurrentName(), "");
    EXPECT_TRUE(Until([] { return UIUtil::CurrentName() == "MailUIPanel"; }));
}

TEST_F(Tasks, ABagOfSeedsThatIsTappedCounts) {
    // Goes the whole way from the tap to the count, where other tests tell the deed directly.
    Tap(Put("Seed_Gift_1", 0, 0));
    Frames(60);
    EXPECT_EQ(week.Find(int(WeeklyTaskType::打开种子袋))->currentCount, 1);
}

TEST_F(Tasks, AreSavedByIdOrInTheirOrder) {
    Clock({2026, 3, 4, 10});
    DailyTaskManager::CheckRefresh(true);
    WeeklyTaskManager::CheckRefresh();
    // Replaces the tasks drawn by chance with two known ones, in an order that isn't that of their
    // ids, so the saved order can be checked.
    day.Begin({day.Row(12), day.Row(7)});
    day.Find(12)->currentCount = 3;
    week.Find(2)->isReceived = true;
    TaskGuideManager::AddGuid(77);
    SaveData_PlayerData saved = Saved();
    const TvSyncObject& keys = saved.others;
    // The day's tasks are saved under their ids, for its rows are drawn anew. The week's are saved
    // by position from 0: task 2 has the key "1" below.
    EXPECT_EQ(keys.GetSyncObjectReference(66).GetSyncObjectReference(2).GetKeys(),
              std::vector<std::string>({"12", "7"}));
    EXPECT_EQ(keys.GetSyncObjectReference(67).GetSyncObjectReference(6).GetKeys()[1], "1");
    EXPECT_EQ(keys.GetSyncObjectReference(65).GetSyncObjectReference(0).GetInt(0), 1);

    // A task whose row is gone goes, too.
    day.rows.erase(day.rows.begin() + 6);
    PlayerShares::Load(&saved);
    EXPECT_EQ(day.tasks.size(), 1u);
    EXPECT_EQ(Counted(), "day 12x3");
    EXPECT_TRUE(week.Find(2)->isReceived);
    EXPECT_FALSE(TaskGuideManager::CanAddGuid(77));
    EXPECT_FALSE(DailyTaskManager::CheckRefresh()) << "it is still the same day";
}

}  // namespace
