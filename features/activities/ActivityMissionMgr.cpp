/*
 * Turns deeds of the player into progress of missions. A listener that joins Moments::Done while
 * the program starts looks the deed up in a table and hands name, type, role and count to
 * ActivityMissionMgr.
 */
#include "features/activities/ActivityMissionMgr.h"

#include "game/board/Level.h"
#include "game/core/ConstUtils.h"
#include "game/core/Deeds.h"
#include "game/core/Game.h"
#include "game/objects/definitions/MatchObjectDefinition.h"

// Missions ask for a kind and a name; without one here it is that of the thing itself.
static constexpr struct {
    DeedID deed;
    ActivityMissionType type;
    const char* name = nullptr;
} counts[]{
    {DeedID::MakeObject, ActivityMissionType::合成物品},
    {DeedID::ReviveLand, ActivityMissionType::解锁死地},
    {DeedID::ClearFog, ActivityMissionType::解锁区域地块, ConstUtils::Mission_UnLockFog},
    {DeedID::PlaceOutdoors, ActivityMissionType::摆放室外装饰物, ConstUtils::OutDoorDecoration},
    {DeedID::PlaceIndoors, ActivityMissionType::摆放室内装饰物, ConstUtils::InDoorDecoration},
    {DeedID::PlaceThisOutdoors, ActivityMissionType::摆放具体室外装饰物},
    {DeedID::PlaceThisIndoors, ActivityMissionType::摆放具体室内装饰物},
    {DeedID::DrawForCoins, ActivityMissionType::完成抽奖, "HomeTown Draw"},
    {DeedID::DrawForPremium, ActivityMissionType::完成抽奖, "HomeTown Draw"},
};

static const bool joined = Moments::Done.Join("missions of activity islands", [](const Deed& deed) {
    Level* level = Game::CurrentLevel();
    // Deeds at home, or done while no level is loaded, count for nothing here.
    if (!level || level->IsHomeLevel()) return;
    if (deed.id == DeedID::CompleteActivityOrder) UNBUILT("which missions the orders of activity islands count for");
    // The search goes on after a match, so a deed that is given several rows counts for each of
    // them.
    for (const auto& each : counts) {
        // A row without a name needs the deed's kind, which the next statement dereferences;
        // ClearFog has a name and counts without a kind.
        if (each.deed != deed.id || (!each.name && !deed.kind)) continue;
        ActivityMissionMgr::TryAddMissionValue(each.name ? each.name : deed.kind->PrefabName, each.type, deed.role,
                                               deed.count);
    }
});
