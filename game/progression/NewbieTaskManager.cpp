/*
 * Advances the newcomers' tasks from two sources. Deeds are matched through the counts table that
 * Deeds::Count receives; gifts and foundations are noticed when they appear on a board, since
 * their tasks ask for having a thing and not for doing one. Both paths ask IsNewbieTaskFinished
 * before they reach TryAddNewbieTaskValue. The second also remembers GUIDs through CanAdd and
 * AddCacheGuids.
 */
#include "game/progression/NewbieTaskManager.h"

#include "game/core/ConstUtils.h"
#include "game/objects/core/DrawnObject.h"
#include "game/progression/Deeds.h"

// Where two or three tasks are alike, all count, but for the missions: the second waits for the first.
static constexpr DeedCount<NewbieTaskType> counts[]{
    {DeedID::Merge, NewbieTaskType::唤醒角色1, ConstUtils::NewbieTask_WakeUp_Role_1},
    {DeedID::Merge, NewbieTaskType::唤醒角色2, ConstUtils::NewbieTask_WakeUp_Role_2},
    {DeedID::Merge, NewbieTaskType::任意合并一次},
    {DeedID::Merge, NewbieTaskType::合成资源},
    {DeedID::Merge, NewbieTaskType::合并农作物, nullptr, CategoryID::Crops},
    {DeedID::MergeFive, NewbieTaskType::合成两名工人, ConstUtils::NewbieTask_Merge2Woker, CategoryID::ANY, 2},
    {DeedID::MergeFive, NewbieTaskType::一次合并五个风车1, nullptr, CategoryID::Winnower},
    {DeedID::MergeFive, NewbieTaskType::一次合并五个风车2, nullptr, CategoryID::Winnower},
    {DeedID::CatchFloating, NewbieTaskType::抓住漂浮物},
    {DeedID::CollectIngredient, NewbieTaskType::采集5个马铃薯, ConstUtils::MergeItem_Ingredient_Potato},
    {DeedID::ClearFog, NewbieTaskType::解开迷雾},
    {DeedID::OpenGift, NewbieTaskType::打开两个礼盒},
    {DeedID::OpenGift, NewbieTaskType::打开礼盒},
    {DeedID::OpenFreeGift, NewbieTaskType::打开两个礼盒},
    {DeedID::OpenFreeGift, NewbieTaskType::打开礼盒},
    {DeedID::OpenCharacterGift, NewbieTaskType::打开宝藏},
    {DeedID::StartBuilding, NewbieTaskType::建造邮局车, nullptr, CategoryID::ResourcesFixCar},
    {DeedID::Produce, NewbieTaskType::采集建筑},
    {DeedID::DigOut, NewbieTaskType::挖光两个资源},
    {DeedID::Dig, NewbieTaskType::采集任意资源},
    {DeedID::Dig, NewbieTaskType::采集任意资源2},
    {DeedID::Dig, NewbieTaskType::采集任意资源3},
    {DeedID::Dig, NewbieTaskType::开采矿藏, nullptr, CategoryID::ResourcesCar},
    {DeedID::SendWorker, NewbieTaskType::派遣工人},
    {DeedID::SendWorker, NewbieTaskType::完成建造},
    {DeedID::SpendSuperWorker, NewbieTaskType::消费一名超级工人},
    {DeedID::CompleteOrder, NewbieTaskType::完成订单1},
    {DeedID::CompleteOrder, NewbieTaskType::完成订单2},
    {DeedID::CompleteOrder, NewbieTaskType::完成订单3},
    {DeedID::FinishMission, NewbieTaskType::完成主线任务},
    {DeedID::FinishMission, NewbieTaskType::完成主线任务2},
    {DeedID::LogInAnotherDay, NewbieTaskType::累计登录两天},
    {DeedID::SpendCoins, NewbieTaskType::使用金币},
    {DeedID::SpendEnergy, NewbieTaskType::消耗体力},
    {DeedID::DrawLuckyEnergy, NewbieTaskType::幸运抽奖},
    {DeedID::DrawLuckyEnergy, NewbieTaskType::幸运抽奖2},
};
// A lambda stands between the table and the manager so that the finished state is asked with each
// deed and not once at joining.
static const bool joined = Deeds::Count("newcomer tasks", counts, [](NewbieTaskType type, int count) {
    if (!NewbieTaskManager::IsNewbieTaskFinished()) NewbieTaskManager::TryAddNewbieTaskValue(type, count);
});

// Each gift and each foundation counts once, however often its island is loaded.
static const bool looksAtObjects =
    Moments::ObjectAppeared.Join(ObjectTurn::Tasks, "newcomer tasks", [](DrawnObject& object) {
        const std::string& name = object.PrefabName;
        // Gifts go by prefix, so Post_Gift_1 and Post_Gift_2 both pass, while the foundation must
        // match its whole name.
        bool isGift = name.starts_with("Post_Gift_");
        if (!isGift && name != ConstUtils::NewbieTask_Unlock_BuildBase) return;
        // CanAdd has to come before AddCacheGuids: were the GUID noted first, the object would
        // rule itself out.
        if (NewbieTaskManager::IsNewbieTaskFinished() || !NewbieTaskManager::CanAdd(object.GUID())) return;
        // Noted whatever becomes of the value, as TryAddNewbieTaskValue returns nothing to go by.
        NewbieTaskManager::AddCacheGuids(object.GUID());
        // isGift is enough to choose here, because the name test above lets through only gifts and
        // the foundation.
        NewbieTaskManager::TryAddNewbieTaskValue(isGift ? NewbieTaskType::获得两个礼盒 : NewbieTaskType::解锁建筑地基,
                                                 1);
    });
