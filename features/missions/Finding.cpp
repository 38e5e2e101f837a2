/*
 * Turns a task into something to show: a table gives the listed tasks one or more places, and
 * Target and Lead both read its rows from top to bottom. Lead first asks Target for an object on
 * the board and, if there is one, lets the camera follow it and the arrow point at it. Otherwise
 * it goes through the same rows again for a button, the fog, a dialog, a panel or a tip. Missions
 * absent from the table go through Of, which searches by the thing they are about. The order of a
 * task's rows therefore matters.
 */
#include "features/missions/Finding.h"

#include "features/decoration/HomeTownBagPanel.h"
#include "features/guides/GuideMissionManager.h"
#include "features/rewards/lottery/LotteryPanel.h"
#include "game/board/CameraManager.h"
#include "game/core/ConstUtils.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/DiscoveryChainManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/ui/dialogs/PopupManager.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/motion/BouncingArrow.h"

using Kind = MatchObjectDefinition;

// How At orders the objects of a category by ItemLevel before one is taken: Weakest puts the
// lowest level in front, Strongest the highest, and First leaves them as ObjectsOf lists them.
enum class Pick { First, Weakest, Strongest };

// One place where a task can be done. Of several for a task, the first holds that there is.
struct Place {
    // Name of one exact kind. When it is set, At looks up nothing else, so category, only and pick
    // have no effect in the same row.
    const char* kind = nullptr;
    CategoryID category = CategoryID::NONE;
    bool (*only)(const Kind&) = nullptr;  // of that category
    Pick pick = Pick::First;
    // Tried before fog, dialog, go and note. If FindButton returns false, Lead goes on with the
    // rest of the row and then with the next one.
    HelpArrowTypeID arrow = HelpArrowTypeID::NONE;
    bool arrowHides = false;
    // Does two things: Lead points to the mist, and Target drops the dead objects gathered up to
    // this row. It therefore has to come after the rows for objects that could lift the fog.
    bool fog = false;
    const char* dialog = nullptr;
    void (*go)() = nullptr;
    // Key of a tip. Showing it ends the search, so a row with a note belongs last among those of
    // its task.
    const char* note = nullptr;
};

static constexpr const char* floating = "FloatingSeed_Flying_Root";
static constexpr const char* fiveMerge = "FiveMergePop";
static constexpr const char* notFound = "Tips/NotFind";
static constexpr const char* spendGems = "Tips/Spend_Gems";

static bool IsOfFarm(const Kind& kind) { return kind.HasCategory(CategoryID::Post); }
static bool IsSeedBag(const Kind& kind) { return kind.PrefabName.starts_with("Seed_Gift"); }
static bool IsParcel(const Kind& kind) { return kind.GiftMenuID != 0; }  // no bag of seeds

// clang-format off
static const struct { AnyTask task; Place place; } places[]{
    {MissionType::解锁迷雾, {.fog = true}},
    {MissionType::派遣工人, {.category = CategoryID::ExcavateResource}},
    {MissionType::完成五合二操作, {.dialog = fiveMerge}},
    {MissionType::完成订单, {"Hr_1_1"}},  // hats lie there until somebody is awake, who then asks for dishes
    {MissionType::完成订单, {.arrow = HelpArrowTypeID::OrderBtn}},
    {MissionType::挖掘资源, {.category = CategoryID::ExcavateResource}},
    {MissionType::采集资源车, {.category = CategoryID::ResourcesCar}},
    {MissionType::采集资源车, {.category = CategoryID::ResourcesFixCar}},
    {MissionType::使用建筑产出物品, {.category = CategoryID::CompleteBuild}},
    {MissionType::使用物品, {"Durostone_4"}},
    {MissionType::使用物品, {"Durostone_3"}},
    {MissionType::使用物品, {"Durostone_2"}},
    {MissionType::使用物品, {"Durostone_1"}},
    {MissionType::使用物品, {.arrow = HelpArrowTypeID::ShopButton}},
    {MissionType::打开中种子袋, {"Seed_Gift_2"}},
    {MissionType::打开中种子袋, {"Seed_Gift_1"}},
    {MissionType::打开大种子袋, {"Seed_Gift_3"}},
    {MissionType::打开大种子袋, {"Seed_Gift_2"}},
    {MissionType::打开大种子袋, {"Seed_Gift_1"}},
    {MissionType::打开免费礼盒, {ConstUtils::Mission_OpenDaily_Free_Gift}},
    {MissionType::打开免费礼盒, {.arrow = HelpArrowTypeID::ShopButton}},
    {MissionType::收集食材, {.category = CategoryID::Ingredient}},
    {MissionType::收集食材, {.category = CategoryID::Crops, .pick = Pick::Strongest}},
    {MissionType::收集食材, {.category = CategoryID::Gift, .only = IsSeedBag}},
    {ActivityMissionType::解锁区域地块, {.fog = true}},
    {ActivityMissionType::摆放室外装饰物, {.go = HomeTownBagPanel::OpenOutdoors}},
    {ActivityMissionType::摆放具体室外装饰物, {.go = HomeTownBagPanel::OpenOutdoors}},
    {ActivityMissionType::摆放室内装饰物, {.go = HomeTownBagPanel::OpenIndoors}},
    {ActivityMissionType::摆放具体室内装饰物, {.go = HomeTownBagPanel::OpenIndoors}},
    {ActivityMissionType::完成抽奖, {.go = LotteryPanel::Open}},
    {ActivityMissionType::消耗物品, {.arrow = HelpArrowTypeID::Tip_Click_LotteryBtn}},

    {DailyTaskType::抓住漂浮物, {floating}},
    {DailyTaskType::抓住漂浮物, {.note = notFound}},
    {DailyTaskType::商店购买物品, {.arrow = HelpArrowTypeID::ShopButton}},
    {DailyTaskType::收集金币, {.category = CategoryID::Coins, .pick = Pick::Strongest}},
    {DailyTaskType::幸运抽奖, {.arrow = HelpArrowTypeID::EnergyBtn}},
    {DailyTaskType::任意合并一次, {.dialog = fiveMerge}},
    {DailyTaskType::向工人求助, {.category = CategoryID::ExcavateResource}},
    {DailyTaskType::使用金币, {.arrow = HelpArrowTypeID::ShopButton}},
    {DailyTaskType::使用绿钞, {.arrow = HelpArrowTypeID::ShopButton}},
    {DailyTaskType::使用绿钞, {.note = spendGems}},
    {DailyTaskType::金币抽奖, {.arrow = HelpArrowTypeID::TravelButton, .arrowHides = true}},
    {DailyTaskType::绿钞抽奖, {.arrow = HelpArrowTypeID::TravelButton, .arrowHides = true}},
    {DailyTaskType::室外摆放, {.arrow = HelpArrowTypeID::TravelButton, .arrowHides = true}},
    {DailyTaskType::室内摆放, {.arrow = HelpArrowTypeID::TravelButton, .arrowHides = true}},
    {DailyTaskType::收获气球增益, {.arrow = HelpArrowTypeID::TravelButton, .arrowHides = true}},
    {DailyTaskType::收获体力树, {.arrow = HelpArrowTypeID::TravelButton, .arrowHides = true}},
    {DailyTaskType::收获摇钱树, {.arrow = HelpArrowTypeID::TravelButton, .arrowHides = true}},
    {DailyTaskType::收获体力增益, {.arrow = HelpArrowTypeID::TravelButton, .arrowHides = true}},
    {DailyTaskType::收获绿钞加工厂, {.arrow = HelpArrowTypeID::TravelButton, .arrowHides = true}},

    {WeeklyTaskType::幸运抽奖, {.arrow = HelpArrowTypeID::EnergyBtn}},
    {WeeklyTaskType::商店领取免费礼盒, {.arrow = HelpArrowTypeID::ShopButton}},
    {WeeklyTaskType::使用彩虹石, {"Durostone_4"}},
    {WeeklyTaskType::使用彩虹石, {"Durostone_3"}},
    {WeeklyTaskType::使用彩虹石, {"Durostone_2"}},
    {WeeklyTaskType::使用彩虹石, {"Durostone_1"}},
    {WeeklyTaskType::商店购买物品, {.arrow = HelpArrowTypeID::ShopButton}},
    {WeeklyTaskType::采集建筑, {.category = CategoryID::CompleteBuild}},
    {WeeklyTaskType::合成顶级风车, {.category = CategoryID::Winnower, .pick = Pick::Weakest}},
    {WeeklyTaskType::使用钞票, {.arrow = HelpArrowTypeID::ShopButton}},
    {WeeklyTaskType::使用钞票, {.note = spendGems}},
    {WeeklyTaskType::完成五合操作, {.dialog = fiveMerge}},
    {WeeklyTaskType::派遣工人, {.category = CategoryID::ExcavateResource}},
    {WeeklyTaskType::消耗超级工人, {.category = CategoryID::SuperWorker}},
    {WeeklyTaskType::使用金币, {.arrow = HelpArrowTypeID::ShopButton}},
    {WeeklyTaskType::收集食材, {.category = CategoryID::Ingredient}},
    {WeeklyTaskType::收集食材, {.category = CategoryID::Crops, .pick = Pick::Strongest}},
    {WeeklyTaskType::打开种子袋, {"Seed_Gift_3"}},
    {WeeklyTaskType::打开种子袋, {"Seed_Gift_2"}},
    {WeeklyTaskType::打开种子袋, {"Seed_Gift_1"}},

    {NewbieTaskType::唤醒角色1, {"Hr_1_1"}},
    {NewbieTaskType::挖光两个资源, {.category = CategoryID::ExcavateResource}},
    {NewbieTaskType::完成订单1, {.arrow = HelpArrowTypeID::OrderBtn}},
    {NewbieTaskType::打开两个礼盒, {.category = CategoryID::Gift, .only = IsParcel}},
    {NewbieTaskType::解锁建筑地基, {.category = CategoryID::CompoundFour}},
    {NewbieTaskType::解开迷雾, {.category = CategoryID::Winnower, .pick = Pick::Weakest}},
    {NewbieTaskType::解开迷雾, {.fog = true}},
    {NewbieTaskType::采集5个马铃薯, {.category = CategoryID::Ingredient}},
    {NewbieTaskType::采集5个马铃薯, {.category = CategoryID::Crops, .pick = Pick::Strongest}},
    {NewbieTaskType::采集任意资源, {.category = CategoryID::ExcavateResource}},
    {NewbieTaskType::完成订单2, {.arrow = HelpArrowTypeID::OrderBtn}},
    {NewbieTaskType::唤醒角色2, {.category = CategoryID::Role,
        .only = [](const Kind& kind) { return kind.PrefabName.starts_with("Hr_2_"); }}},
    {NewbieTaskType::幸运抽奖, {.arrow = HelpArrowTypeID::EnergyBtn}},
    {NewbieTaskType::采集任意资源2, {.category = CategoryID::ExcavateResource}},
    {NewbieTaskType::任意合并一次, {.dialog = fiveMerge}},
    {NewbieTaskType::完成建造, {.category = CategoryID::ExcavateResource}},
    {NewbieTaskType::打开礼盒, {.category = CategoryID::Gift, .only = IsParcel}},
    {NewbieTaskType::合并农作物, {.category = CategoryID::Crops,
        .only = [](const Kind& kind) { return !kind.HasCategory(CategoryID::Factory); }}},
    {NewbieTaskType::完成订单3, {.arrow = HelpArrowTypeID::OrderBtn}},
    {NewbieTaskType::抓住漂浮物, {floating}},
    {NewbieTaskType::抓住漂浮物, {.note = notFound}},
    {NewbieTaskType::建造邮局车, {.category = CategoryID::ResourcesFixCar}},
    {NewbieTaskType::开采矿藏, {.category = CategoryID::ResourcesCar}},
    {NewbieTaskType::开采矿藏, {.category = CategoryID::ResourcesFixCar}},
    {NewbieTaskType::合成资源, {.category = CategoryID::ResourcesObject, .pick = Pick::Weakest}},
    {NewbieTaskType::采集任意资源3, {.category = CategoryID::ExcavateResource}},
    {NewbieTaskType::打开宝藏, {"Roles_plinters_Gift"}},
    {NewbieTaskType::一次合并五个风车1, {.category = CategoryID::Winnower, .pick = Pick::Weakest}},
    {NewbieTaskType::消费一名超级工人, {.category = CategoryID::SuperWorker}},
    {NewbieTaskType::幸运抽奖2, {.arrow = HelpArrowTypeID::EnergyBtn}},
    {NewbieTaskType::消耗体力, {.category = CategoryID::ExcavateResource}},
    {NewbieTaskType::一次合并五个风车2, {.category = CategoryID::Winnower, .pick = Pick::Weakest}},
    {NewbieTaskType::采集建筑, {.category = CategoryID::CompleteBuild}},
    {NewbieTaskType::派遣工人, {.category = CategoryID::ExcavateResource}},
    {NewbieTaskType::使用金币, {.arrow = HelpArrowTypeID::ShopButton}},

    {TaskGuideType::五合二合成2个铜币, {ConstUtils::Magic_Coin_1_Root}},
    {TaskGuideType::五合二合成2个铜币, {.category = CategoryID::RoleEnd}},
    {TaskGuideType::收集5个漂浮物, {floating}},
    {TaskGuideType::收集5个漂浮物, {.note = notFound}},
    {TaskGuideType::五合二合成2把钥匙, {.category = CategoryID::Winnower}},
    {TaskGuideType::五合二合成2把钥匙, {.category = CategoryID::RoleEnd}},
    {TaskGuideType::五合二合成2个银币, {ConstUtils::Magic_Coin_2_Root}},
    {TaskGuideType::五合二合成2个银币, {ConstUtils::Magic_Coin_1_Root}},
    {TaskGuideType::合成一个大礼包, {"Post_Gift_2"}},
    {TaskGuideType::合成一个大礼包, {"Post_Gift_1"}},
    {TaskGuideType::合成一个大礼包, {.note = notFound}},
    {TaskGuideType::挖掘3次稻草资源车, {ConstUtils::Post_Resources_Car}},
    {TaskGuideType::挖掘3次稻草资源车, {.category = CategoryID::ResourcesFixCar}},
    {TaskGuideType::挖掘3次稻草资源车, {.note = notFound}},
    {TaskGuideType::五合二合成2个资源堆, {.category = CategoryID::ResourcesObject,
        .only = [](const Kind& kind) { return kind.ChainPosition % 2 == 1; }}},
    {TaskGuideType::五合二合成2个资源堆, {ConstUtils::Post_Resources_Car}},
    {TaskGuideType::五合二合成2个资源堆, {.note = notFound}},
    {TaskGuideType::收集农作物, {.category = CategoryID::Ingredient}},
    {TaskGuideType::收集农作物, {.category = CategoryID::Factory}},
    {TaskGuideType::收集农作物, {.note = notFound}},
    {TaskGuideType::完成一个农场的建造, {.category = CategoryID::CompoundFour, .only = IsOfFarm}},
    {TaskGuideType::使用农场回收资源, {.category = CategoryID::CompleteBuild, .only = IsOfFarm}},
    {TaskGuideType::使用超级工人完成3个建筑的修建, {.category = CategoryID::SuperWorker}},
    {TaskGuideType::使用超级工人完成3个建筑的修建, {"SuperWorker_1"}},
    {TaskGuideType::使用超级工人完成3个建筑的修建, {"SuperWorker_2"}},
    {TaskGuideType::使用超级工人完成3个建筑的修建, {"SuperWorker_3"}},
    {TaskGuideType::使用超级工人完成3个建筑的修建, {"SuperWorker_4"}},
    {TaskGuideType::使用超级工人完成3个建筑的修建, {.note = notFound}},
    {TaskGuideType::使用合成石合成7级农场的建造, {"Durostone_4"}},
    {TaskGuideType::使用合成石合成7级农场的建造, {"Durostone_3"}},
    {TaskGuideType::使用合成石合成7级农场的建造, {"Durostone_2"}},
    {TaskGuideType::使用合成石合成7级农场的建造, {"Durostone_1"}},
    {TaskGuideType::使用合成石合成7级农场的建造, {.note = notFound}},
};
// clang-format on

static DrawnObject* At(const Place& place) {
    if (place.kind) return GuideMissionManager::FirstOf(DrawnObject::ObjectsOf(Kind::Find(place.kind)));
    DrawnObject::List all = DrawnObject::ObjectsOf(place.category);
    std::erase_if(all, [&](DrawnObject* each) { return place.only && !place.only(*each->Definition); });
    // For levels 2, 1, 3, 1 Weakest gives 1, 1, 2, 3 and Strongest 3, 2, 1, 1. The sort is stable,
    // so things of equal level stay in the order they had.
    if (place.pick != Pick::First)
        std::stable_sort(all.begin(), all.end(), [&](DrawnObject* one, DrawnObject* other) {
            int difference = one->Definition->ItemLevel - other->Definition->ItemLevel;
            return place.pick == Pick::Weakest ? difference < 0 : difference > 0;
        });
    return GuideMissionManager::FirstOf(all);
}

// The one with most of its like around it, which are about to be merged; none where fewer than three live.
static DrawnObject* AmongItsLike(DrawnObject::List all) {
    // The list is a copy, so the caller's own is left as it was. Dead objects go first because
    // neither the count of three nor the crowd around an object may include them.
    std::erase_if(all, [](DrawnObject* each) { return each->Dead(); });
    // This also keeps max_element from an empty list, whose end must not be dereferenced.
    if (all.size() < 3) return nullptr;
    // Each object scores the number of living ones less than 3 away, itself included, which adds
    // one to every score and changes no ranking. In a row at 0, 2, 4 and 10 the scores are 2, 3, 2
    // and 1, so the one at 2 is taken. On a tie the earliest in the list wins.
    return *std::ranges::max_element(all, {}, [&](DrawnObject* one) {
        constexpr float near = 3;
        return std::ranges::count_if(
            all, [&](DrawnObject* other) { return (other->Position2D() - one->Position2D()).Length() < near; });
    });
}

// Most missions are about one kind of thing, which is dug, opened or used where it lies. To make it, three of the
// latest step before it are best, and if there are none, the first step that lies anywhere.
static DrawnObject* Of(AnyTask mission, const Kind* thing) {
    // For these types no object is looked for even if a thing is given, so Lead ends with the tip
    // that nothing was found.
    for (AnyTask other : {AnyTask(MissionType::None), AnyTask(MissionType::打开礼盒_已废弃),
                          AnyTask(MissionType::分享至朋友圈), AnyTask(MissionType::水滴活动)})
        if (mission == other) return nullptr;
    if (!thing) return nullptr;
    // Both enums have a 合成物品, and AnyTask keeps them apart by type, so each has to be compared.
    if (mission != AnyTask(MissionType::合成物品) && mission != AnyTask(ActivityMissionType::合成物品))
        return GuideMissionManager::FirstOf(DrawnObject::ObjectsOf(thing));
    // Without a chain there are no earlier steps to merge, so only the thing itself can be shown.
    if (!thing->ChainObj) return GuideMissionManager::FirstOf(DrawnObject::ObjectsOf(thing));
    std::vector<DrawnObject*> steps;
    DrawnObject* ready = nullptr;
    for (const Kind* each : thing->ChainObj->ChainMatchObjectDefinition()) {
        DrawnObject::List all = DrawnObject::ObjectsOf(each);
        DrawnObject* found = GuideMissionManager::FirstOf(all);
        // One object per step, taken before the position is checked, so the thing itself and the
        // steps beyond it can also serve when no group is ready.
        if (found) steps.push_back(found);
        // Only steps before the thing can be merged towards it; a group at its own position or
        // later would lead past it.
        if (each->ChainPosition >= thing->ChainPosition) continue;
        // A step listed later overwrites ready. If the thing stands at position 4 and steps 2 and
        // 3 both have three living objects, the group of step 3 is kept; with only two at step 3,
        // that of step 2 remains.
        if (DrawnObject* group = AmongItsLike(all)) ready = group;
    }
    // A group that can be merged wins even when the thing itself already lies on the board.
    return ready ? ready : GuideMissionManager::FirstOf(steps);
}

// Looks only at the table. A 合成物品 mission gives false here, although Target can still find
// something for it through Of.
bool Finding::Knows(AnyTask task) {
    // Comparing two AnyTask values checks the enum type before the value, so 使用金币 of the daily
    // tasks and 使用金币 of the weekly ones are different tasks.
    return std::any_of(std::begin(places), std::end(places), [&](auto& each) { return each.task == task; });
}

// Gathers at most one object per row, in table order, and leaves the final choice to FirstOf. The
// thing is used only for a mission that the table does not list.
DrawnObject* Finding::Target(AnyTask task, const Kind* thing) {
    std::vector<DrawnObject*> all;
    for (const auto& [its, place] : places) {
        if (its != task) continue;
        if (DrawnObject* found = At(place)) all.push_back(found);
        // What is to lift the fog must live, or the fog itself says more.
        if (place.fog) std::erase_if(all, [](DrawnObject* each) { return each->Dead(); });
    }
    // Only these two types may fall back on Of; a daily, weekly, newbie or guide task without rows
    // ends with an empty list.
    bool isMission = std::holds_alternative<MissionType>(task) || std::holds_alternative<ActivityMissionType>(task);
    return isMission && !Knows(task) ? Of(task, thing) : GuideMissionManager::FirstOf(all);
}

// An object on the board comes before every button, dialog or tip of the task, whatever the order
// of the rows. 使用物品, for instance, leads to a Durostone, and to the shop button only when Target
// finds none.
void Finding::Lead(AnyTask task, const Kind* thing) {
    if (DrawnObject* target = Target(task, thing)) {
        CameraManager::Instance()->SetFollowTarget(target, true);
        return GuideMissionManager::FindDrawn(target);
    }
    // Rows with only a kind or a category have nothing to show here, as Target has already tried
    // them. For 使用绿钞 the shop button is tried first, and if that fails the next row shows the tip
    // spendGems.
    for (const auto& [its, place] : places) {
        if (its != task) continue;
        if (GuideMissionManager::FindButton(place.arrow, place.arrowHides)) return;
        if (place.fog) return GuideMissionManager::FindMist();
        if (place.dialog) return void(PopupManager::Show(place.dialog, PopupAdditionMode::STACK));
        if (place.go) return place.go();
        if (place.note) return TipsManager::ShowTipKey(place.note);
    }
    // Reached by tasks without rows and by those whose rows offered nothing that worked, such as
    // 采集资源车 with no car on the board.
    TipsManager::ShowTipKey(notFound);
}
