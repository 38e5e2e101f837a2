/*
 * Advances the task guide from deeds and from finished farms that appear on a board. Both paths
 * end in Add, which offers the count to TaskGuideManager and starts the flight animation if it was
 * accepted. Farms are told apart by GUID, deeds by the counts table.
 */
#include "game/progression/TaskGuideManager.h"

#include "game/core/ConstUtils.h"
#include "game/objects/core/DrawnObject.h"
#include "game/progression/Deeds.h"
#include "game/ui/flights/FlyTween.h"

// The three Post_Resources_Move rows name the same type, so each of them feeds one and the same
// task.
static constexpr DeedCount<TaskGuideType> counts[]{
    {DeedID::MergeFive, TaskGuideType::五合二合成2个铜币, ConstUtils::Magic_Coin_1_Root},
    {DeedID::MergeFive, TaskGuideType::五合二合成2个银币, ConstUtils::Magic_Coin_2_Root},
    {DeedID::MergeFive, TaskGuideType::五合二合成2把钥匙, ConstUtils::Winnower_Root_1},
    {DeedID::MergeFive, TaskGuideType::合成一个大礼包, ConstUtils::Mission_OpenPosGift_2},
    {DeedID::MergeFive, TaskGuideType::五合二合成2个资源堆, ConstUtils::Post_Resources_Move_1},
    {DeedID::MergeFive, TaskGuideType::五合二合成2个资源堆, ConstUtils::Post_Resources_Move_3},
    {DeedID::MergeFive, TaskGuideType::五合二合成2个资源堆, ConstUtils::Post_Resources_Move_5},
    {DeedID::UseRainbowStone, TaskGuideType::使用合成石合成7级农场的建造, ConstUtils::Post_6},
    {DeedID::CatchFloating, TaskGuideType::收集5个漂浮物},
    {DeedID::CollectIngredient, TaskGuideType::收集农作物},
    {DeedID::Dig, TaskGuideType::挖掘3次稻草资源车, ConstUtils::Post_Resources_Car},
    {DeedID::FeedBuilding, TaskGuideType::使用农场回收资源},
    {DeedID::FinishWithSuperWorker, TaskGuideType::使用超级工人完成3个建筑的修建},
};

static void Add(TaskGuideType type, int count, SceneObject* from) {
    // The count is offered first, even without an object; a null from only leaves out the flight.
    if (TaskGuideManager::TryAddTaskValue(type, count) && from) FlyTween::PlayTaskGuideTween(*from, true);
}

// Takes the whole deed as a third argument, since the flight needs the object it starts from.
static const bool joined = Deeds::Count(
    "task guide", counts, [](TaskGuideType type, int count, const Deed& deed) { Add(type, count, deed.object); });

// Each finished farm counts once, however often its island is loaded.
static const bool looksAtObjects =
    Moments::ObjectAppeared.Join(ObjectTurn::Tasks, "task guide", [](DrawnObject& object) {
        // The name is compared first, so CanAddGuid is asked about finished farms only.
        if (object.PrefabName != ConstUtils::Mission_PostEnd || !TaskGuideManager::CanAddGuid(object.GUID())) return;
        TaskGuideManager::AddGuid(object.GUID());
        Add(TaskGuideType::完成一个农场的建造, 1, &object.Object());
    });
