/*
 * Turns deeds into progress of missions. Each deed passes the whole counts table, where it may
 * feed several rows: Dig advances both 派遣工人 and 采集资源车. Opened gifts and seed bags go on to
 * OpeningOf, which finds the MissionType from the prefab name of the box.
 */
#include "game/progression/missions/MissionManager.h"

#include "game/core/ConstUtils.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/progression/Deeds.h"

// Missions ask for a kind and a name; without one here it is that of the thing itself.
static constexpr struct {
    DeedID deed;
    MissionType type;
    const char* name = nullptr;
} counts[]{
    {DeedID::MakeObject, MissionType::合成物品},
    {DeedID::CompleteOrder, MissionType::完成订单, ConstUtils::Mission_RoleOrder},
    {DeedID::ClearFog, MissionType::解锁迷雾, ConstUtils::Mission_UnLockFog},
    {DeedID::DigOut, MissionType::挖掘资源, ConstUtils::Mission_DigResources},
    {DeedID::Dig, MissionType::派遣工人, ConstUtils::Mission_AssignWorker},
    {DeedID::Dig, MissionType::采集资源车},
    {DeedID::Produce, MissionType::使用建筑产出物品, ConstUtils::Mission_PostEnd},
    {DeedID::CollectIngredient, MissionType::收集食材},
    {DeedID::MergeFive, MissionType::完成五合二操作, ConstUtils::Mission_FiveToTwo},
    {DeedID::UseRainbowStone, MissionType::使用物品, ConstUtils::Mission_UseStone},
    {DeedID::OpenFreeGift, MissionType::打开免费礼盒, ConstUtils::Mission_OpenDaily_Free_Gift},
    {DeedID::OpenCharacterGift, MissionType::打开人物礼盒, ConstUtils::MergeItem_Roles_plinters_Gift},
};

// The boxes of the buildings come in three sizes, in the order of the kinds: the small one of the farm, and so on.
static MissionType OpeningOf(const std::string& box) {
    static constexpr const char* buildings[]{
        "Post",   "Fire_Department", "HighSchool", "Hospital", "Restaurant", "Gym",
        "Museum", "Gallery",         "Court",      "Garage",   "RepairShop", "Seed"};
    // Counts on with each size and building, so the 36 kinds must follow one another in
    // MissionType without gaps. Fire_Department_Gift_2 is reached after the three of Post and one
    // more, at 农场小礼盒 + 4.
    int type = int(MissionType::农场小礼盒);
    for (const char* building : buildings)
        for (int size = 1; size <= 3; ++size, ++type)
            if (box == fmt::format("{}_Gift_{}", building, size)) return MissionType(type);
    return MissionType::None;
}

static const bool joined = Moments::Done.Join("missions", [](const Deed& deed) {
    for (const auto& each : counts) {
        // A row without a name borrows that of deed.kind and is skipped when kind is null; a row
        // with a name counts even then.
        if (each.deed != deed.id || (!each.name && !deed.kind)) continue;
        MissionManager::TryAddMissionValue(each.name ? each.name : deed.kind->PrefabName, each.type, deed.count);
    }
    // These two deeds have no row in counts, because their type depends on which box was opened.
    if ((deed.id != DeedID::OpenGift && deed.id != DeedID::OpenSeedBag) || !deed.kind) return;
    MissionType opening = OpeningOf(deed.kind->PrefabName);
    // A box outside the scheme, such as Post_Gift_4, yields None and counts for nothing.
    if (opening != MissionType::None) MissionManager::TryAddMissionValue(deed.kind->PrefabName, opening, deed.count);
});
