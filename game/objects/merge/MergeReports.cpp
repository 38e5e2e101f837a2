/*
 * Passes the news of a merge on to missions, tasks, passes, guides and effects, in two calls.
 * Started needs the leader still standing and reports what depends on the inputs: five or more at
 * once, a wildcard, and the merge itself. Finished needs the main output and a Merge whose tally
 * and dragonPower are already filled in. It reports some things first, then initialises the
 * output, and goes on to experience, tasks and activities only if the output survived that.
 */
#include "game/objects/merge/MergeReports.h"

#include "game/activities/MainlandActivityManager.h"
#include "game/behaviours/components/ProgressionDupeController.h"
#include "game/core/Game.h"
#include "game/core/GameManagerAllControl.h"
#include "game/core/Globals.h"
#include "game/core/KessaryAppConfig.h"
#include "game/creatures/OwnedMonsterManager.h"
#include "game/objects/core/DrawnObject.h"
#include "game/objects/definitions/ChainNameManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/manager/DrawnObjectManager.h"
#include "game/objects/manager/PushManager.h"
#include "game/passes/VipBattlePassMgr.h"
#include "game/progression/DailyTaskManager.h"
#include "game/progression/GameActionHandler.h"
#include "game/progression/GuideManager.h"
#include "game/progression/LevelExpManager.h"
#include "game/progression/MissionManager.h"
#include "game/progression/NewbieTaskManager.h"
#include "game/progression/TaskGuideManager.h"
#include "game/progression/TvCinematicController.h"
#include "game/progression/WeeklyTaskManager.h"
#include "game/text/LanguageManager.h"
#include "game/travel/FishIslandManager.h"
#include "game/ui/flights/FloatingText.h"
#include "game/ui/flights/FlyTween.h"
#include "game/ui/hud/InLevel_UIEventHandler.h"
#include "game/ui/hud/TvTamselHud.h"

namespace {

// Names are compared exactly with PrefabName. Several names may share one type, as the three
// Post_Resources_Move kinds do.
struct TaskGuideStep {
    const char* name;
    TaskGuideType type;
};
// What a merge of five or more of a kind counts for in the task guide.
constexpr TaskGuideStep fiveMergeGuides[] = {
    {"Magic_Coin_1_Root", TaskGuideType(1)},     {"Magic_Coin_2_Root", TaskGuideType(4)},
    {"Winnower_Root_1", TaskGuideType(3)},       {"Post_Resources_Move_1", TaskGuideType(7)},
    {"Post_Resources_Move_3", TaskGuideType(7)}, {"Post_Resources_Move_5", TaskGuideType(7)},
    {"Post_Gift_2", TaskGuideType(5)},
};

void AddTaskGuide(TaskGuideType type, SceneObject* from) {
    // The task value is added even when there is no object to fly from; only the tween needs one,
    // and it plays only if the value was accepted.
    if (TaskGuideManager::TryAddTaskValue(type, 1) && from) FlyTween::PlayTaskGuideTween(*from, true);
}

// With a wildcard as leader, Started passes the kind of the partners here, so tasks tied to a kind
// count what was really merged.
void FiveMergeTasks(const MatchObjectDefinition& kind, SceneObject* from) {
    MissionManager::TryAddMissionValue("Task_Check", MissionType(7), 1);
    WeeklyTaskManager::TryAddTaskValue(WeeklyTaskType::完成五合操作, 1);
    VipBattlePassMgr::TryAddTaskValue(VipDailyTaskType::一次合成5个物品, 1);
    // Newbie tasks advance only until their extra reward has been received; the tasks before and
    // after this block don't depend on it.
    if (!NewbieTaskManager::ExtraRewardReceived()) {
        if (kind.PrefabName == "NormalWorker_1")
            NewbieTaskManager::TryAddNewbieTaskValue(NewbieTaskType::合成两名工人, 2);
        if (kind.HasCategory(CategoryID::Winnower))
            for (NewbieTaskType type : {NewbieTaskType::一次合并五个风车1, NewbieTaskType::一次合并五个风车2})
                NewbieTaskManager::TryAddNewbieTaskValue(type, 1);
    }
    for (const TaskGuideStep& step : fiveMergeGuides)
        if (kind.PrefabName == step.name) AddTaskGuide(step.type, from);
}

// Called once for each merge with the name of the main output, however many rolls there were. The
// reports above the early return count for every player, those below only while newbie tasks are
// running.
void AddMergeTask(const Merge& merge, const std::string& output) {
    if (output == "Winnower_Root_6") WeeklyTaskManager::TryAddTaskValue(WeeklyTaskType::合成顶级风车, 1);
    GameManagerAllControl::DrawnManagerCtr()->CheckMissionCompleteState(output);
    DailyTaskManager::TryAddTaskValue(DailyTaskType::任意合并一次, 1);
    if (NewbieTaskManager::ExtraRewardReceived()) return;
    if (output == "Hr_1_2") NewbieTaskManager::TryAddNewbieTaskValue(NewbieTaskType::唤醒角色1, 1);
    if (output == "Hr_2_4") NewbieTaskManager::TryAddNewbieTaskValue(NewbieTaskType::唤醒角色2, 1);
    NewbieTaskManager::TryAddNewbieTaskValue(NewbieTaskType::任意合并一次, 1);
    NewbieTaskManager::TryAddNewbieTaskValue(NewbieTaskType::合成资源, 1);
    // Looks at the leader's kind and not at the output, unlike the two name tests above.
    if (merge.leader->HasCategory(CategoryID::Crops))
        NewbieTaskManager::TryAddNewbieTaskValue(NewbieTaskType::合并农作物, 1);
}

// Materials of the ship come along with what belongs to them.
void CheckCreatShiptycoonMaterial(const DrawnObject& output, int rolls) {
    if (!MainlandActivityManager::ShipMgr.m_IsTriggleShipAc || !output.HasCategory(CategoryID::MargeCreatMaterial))
        return;
    int activity = MainlandActivityManager::GetDailyActivityID();
    std::string name = ChainNameManager::GetActivityMaterialName(false, 0, 3, 1, activity);
    // Five inputs make two rolls: an output at chain position 3 then brings 2 materials, one at
    // any other position 4.
    for (int left = output.Definition->ChainPosition == 3 ? rolls : 2 * rolls; left > 0; --left)
        DrawnObject::CreateAtPointBySameName(name, output.Position2D(), true, true, SwoopType::Output);
}

// The player's first dragon comes out of an egg.
void CelebrateFirstDragon(const Merge& merge, const DrawnObject& output) {
    // The test wants no monster owned yet, so it can hold only while the new one isn't counted.
    // Finished therefore has to ask before anything adds the output to the owned monsters.
    bool isFirst =
        KessaryAppConfig::TOBBEL_ENABLED() && output.IsAMonster() && OwnedMonsterManager::GetOwnedMonstersCount() == 0;
    if (!isFirst || !InLevel_UIEventHandler::Instance() || !Game::InAHomeArea()) return;
    TvCinematicController::TryStartCinematic(
        Vec3(merge.place), [] { TvCinematicController::StartCustomAnimation("first_dragon_merge"); }, true, 1, 2);
}

void ShowExpression(const Merge& merge, const DrawnObject& output) {
    using Face = TvTamselHud::Expression;
    // The cases aren't exclusive: a level 5 monster made in a chain reaction sets an expression
    // three times, last the one for the chain. Levels below 4 set none by themselves.
    int level = output.Definition->ItemLevel;
    auto oneOf = [](Face a, Face b) { return Globals::CoinFlip() ? a : b; };
    if (level >= 4 && level <= 7) TvTamselHud::SetExpression(oneOf(Face::Excited, Face::Surprised), 0.5f);
    if (level >= 8) TvTamselHud::SetExpression(Face::Impressed, 1);
    if (output.IsAMonster()) TvTamselHud::SetExpression(oneOf(Face::Excited, Face::Happy), 0.7f);
    // True from a depth of 1, that is, when the leader was itself the output of a merge in this
    // chain.
    if (merge.depth + 1 > 1) TvTamselHud::SetExpression(Face::Excited, 0.5f);
}

}  // namespace

void MergeReports::Started(const Merge& merge, DrawnObject& leader) {
    bool wildcard = merge.leader->IsDurostone();
    // The count includes the leader, so four partners are enough.
    if (merge.inputs >= 5) {
        Guard("five merged", [&] { GameActionHandler::RegisterAction(GameActionTypeID::Match5Plus, &leader); });
        Guard("five-merge tasks", [&] { FiveMergeTasks(wildcard ? merge.input : *merge.leader, &leader.Object()); });
        Guard("five-merge text", [&] {
            FloatingText::CreateInfoText("",
                                         LanguageManager::CurrentLanguageIsEnglish() ? InfoTextColorID::Gold_Five_EN
                                                                                     : InfoTextColorID::Gold_Five,
                                         leader, false);
        });
    }
    if (wildcard)
        Guard("wildcard tasks", [&] {
            MissionManager::TryAddMissionValue("Durostone_4", MissionType(10), 1);
            WeeklyTaskManager::TryAddTaskValue(WeeklyTaskType::使用彩虹石, 1);
            if (merge.input.PrefabName == "Post_6") AddTaskGuide(TaskGuideType(12), &leader.Object());
        });
    // Also sent for merges of five or more, which thus register both actions.
    Guard("merged", [&] { GameActionHandler::RegisterAction(GameActionTypeID::Match, &leader); });
}

void MergeReports::Finished(const Merge& merge, DrawnObject& main) {
    // Copied before MainInitialization, so the later reports name what the merge produced.
    const std::string name = main.Definition->PrefabName;
    int rolls = merge.tally.rolls;
    // Leftovers come back as objects of the input kind and so aren't used up: 7 inputs with 1
    // leftover consume 6.
    int consumed = merge.inputs - merge.tally.leftovers;
    Guard("dragon power", [&] {
        // If 3 inputs of power 2 become outputs worth 10 in all, the text shows 10 - 6 = 4. A loss
        // or a draw shows nothing.
        int gain = merge.dragonPower - merge.leader->DragonPower * consumed;
        if (gain > 0) Globals::Instance()->Specific_ThrowDragonPowerFloatingText(main, gain);
    });
    Guard("first dragon", [&] { CelebrateFirstDragon(merge, main); });
    Guard("expression", [&] { ShowExpression(merge, main); });
    Guard("duplicate", [&] {
        if (Game::InAHomeArea() || Game::InAnEventArea()) OfferDuplicate(main);
    });
    main.MainInitialization();
    // Initialising can leave the output doomed; the reports below would then speak of an object
    // that is going away.
    if (main.IsDoomed()) return;
    Guard("materials of the ship", [&] { CheckCreatShiptycoonMaterial(main, rolls); });
    Guard("guided merge", [&] { GuideManager::CompleteMergeOperation(name); });
    Guard("merge experience", [&] { LevelExpManager::AddMergeExp(name, main.m_root, rolls); });
    Guard("push", [&] { PushManager::PushBalloon(*main.Definition, main.Position()); });
    Guard("merge tasks", [&] { AddMergeTask(merge, name); });
    main.CheckOpenBuildFix();
    Guard("fish", [] { FishIslandManager::CheckFeedFish(); });
    Guard("activities", [&] {
        // The last argument is the consumed count made negative: 7 inputs with 1 leftover pass -6,
        // next to the positive rolls for the output.
        GameManagerAllControl::DrawnManagerCtr()->CheckDrawnState(name, rolls, merge.leader->PrefabName,
                                                                  merge.tally.leftovers - merge.inputs);
    });
}

// The test for home and event areas is made in Finished, not here.
void MergeReports::OfferDuplicate(DrawnObject& object) { ProgressionDupeController::TryMakeCaseFor(object); }
