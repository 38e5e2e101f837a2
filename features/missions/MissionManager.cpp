/*
 * Turns deeds told during play into progress of the main island's missions. A deed is matched
 * against a small table, or against the names of the buildings' gift boxes, which gives a mission
 * type and a name; the first active mission with both takes the count, and the refresh event is
 * told. Awake fills the rows that missions are looked up in. Further listeners, joined by static
 * initialisers, tie the manager to saving and to the entering of a level, and the spectator reads
 * the same active list.
 */
#include "features/missions/MissionManager.h"

#include <cstdio>
#include "features/missions/MissionSpectator.h"

#include "features/account/LogUtils.h"
#include "features/missions/Finding.h"
#include "features/shops/packs/GiftPackUtil.h"
#include "game/assets/ABGameManager.h"
#include "game/board/Level.h"
#include "game/core/ConstUtils.h"
#include "game/core/Deeds.h"
#include "game/core/Spectator.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/objects/definitions/DiscoveryChainManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/records/PlayerRecord.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/hud/Hud.h"

// ---- what counts ----

// Missions ask for a kind and a name; without one here it is that of the thing itself.
static constexpr struct {
    // One deed may stand in several rows: Dig counts for a mission with a fixed name and also for
    // one that asks for the very thing named by the deed.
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
    // The type moves in step with the names, so the enum must keep three consecutive values for
    // each building in this order. "Fire_Department_Gift_2" matches at the fifth try and gives
    // 农场小礼盒 + 4.
    int type = int(MissionType::农场小礼盒);
    for (const char* building : buildings)
        for (int size = 1; size <= 3; ++size, ++type)
            if (box == fmt::format("{}_Gift_{}", building, size)) return MissionType(type);
    return MissionType::None;
}

static const bool hearsDeeds = Moments::Done.Join("missions", [](const Deed& deed) {
    for (const auto& each : counts) {
        // A row without a name takes it from the deed's kind, so a deed without a kind can't serve
        // such a row.
        if (each.deed != deed.id || (!each.name && !deed.kind)) continue;
        // No break after a match: one deed may advance missions of several types.
        MissionManager::TryAddMissionValue(each.name ? each.name : deed.kind->PrefabName, each.type, deed.count);
    }
    // Boxes and seed bags are told apart by their name alone, so nothing can be counted without a
    // kind.
    if ((deed.id != DeedID::OpenGift && deed.id != DeedID::OpenSeedBag) || !deed.kind) return;
    MissionType opening = OpeningOf(deed.kind->PrefabName);
    if (opening != MissionType::None) MissionManager::TryAddMissionValue(deed.kind->PrefabName, opening, deed.count);
});

// One call feeds one mission at most: the loop returns at the first match in list order, and a
// second mission with the same type and name gets nothing from it.
void MissionManager::TryAddMissionValue(const std::string& name, MissionType type, int value) {
    // Without a HUD or away from the main island the count is dropped, not kept for later.
    if (!Hud::Instance() || !Hud::Instance()->isMainLand()) return;
    for (const MissionRef& each : Instance()->missionDataVos) {
        // The cast holds because the rows of this manager's missions come from its own
        // GetMissionDataByMissionId, which hands out MissionData.
        const auto& row = static_cast<const MissionData&>(*each->missionData);
        if (row.missionType != type || row.prefabName != name) continue;
        each->AddCount(value);
        return OnRefreshMission();
    }
}

// ---- the table ----

// Rows of downloaded groups win over built-in ones with their ids.
void MissionManager::Awake() {
    // The lookup by id returns the first match, so the order of these two calls decides which row
    // wins.
    ABGameManager::EachTable("_Data_Mission", [this](const std::string& table) { LoadMissionData(table); });
    LoadMissionData("_Data_Mission");
}
void MissionManager::LoadMissionData(const std::string& table) {
    // Each row has its own allocation, so pointers held by active missions stay valid when a later
    // table makes the vector grow.
    for (const ExcelRow& row : ExcelTextDatabase({table}).Rows)
        missionDatas.push_back(std::make_unique<const MissionData>(row));
}
const MissionData* MissionManager::GetMissionDataByMissionId(int id) const {
    auto found = std::ranges::find(missionDatas, id, [](auto& row) { return row->MissionId; });
    return found == missionDatas.end() ? nullptr : found->get();
}

// ---- from the first day on ----

// The first missions have no second count, which an empty history would choose.
bool MissionManager::IsCurMissionFistShow(int missionID) const {
    // With mission 3 as the only one finished, 3 gives false and 7 gives true; with nothing
    // finished, both give false.
    return !everFinishedMissions.empty() && !WasDone(missionID);
}

// From the third character on, the last step before he wakes comes with an offer.
static bool BringsSupplyGift(const MissionData& row) {
    int role = 0, step = 0, end = 0;
    // The pattern skips the text before the first underscore and reads two numbers; %n isn't
    // counted in the result, hence 2, but tells where reading stopped, so names with a tail are
    // refused. A name like "Role_3_4" gives role 3, step 4 and end 8, its full length, and passes;
    // "Role_2_4" fails on the role, "Role_3_4_x" on the length.
    return row.IsRolePieceItem() && !row.Is(CategoryID::RoleEnd) &&
           std::sscanf(row.prefabName.c_str(), "%*[^_]_%d_%d%n", &role, &step, &end) == 2 &&
           end == int(row.prefabName.size()) && role > 2 && step == 4;
}

// RemoveCurMission calls this last, when the mission has already left the active list and joined
// the history.
void MissionManager::Removed(const ActiveMission& mission) {
    Deeds::Tell({DeedID::FinishMission});
    LogUtils::Send("task", {{"id", mission.missionId}});
    if (BringsSupplyGift(static_cast<const MissionData&>(*mission.missionData)))
        GiftPackUtil::Suggest("Character Supply Gift Bag");
}

// The instance is fetched inside the lambdas, so registering this during static initialisation
// doesn't need the manager yet.
static const bool kept = PlayerShares::Keep<SaveData_Mission>(
    68, "missions", [] { return MissionManager::Instance()->GetSaveDataObject(); },
    [](const SaveData_Mission& saved) { MissionManager::Instance()->Restore(saved); });

// After the guides, which go on first.
static const bool resumes = Moments::LevelEntered.Join("missions", [](Level&) {
    // Here picks the manager of the current land, so this one listener resumes activity islands
    // too.
    if (Missions* here = Missions::Here()) here->Resume();
});

void MissionManager::ShowWhere(const ActiveMission& mission) const {
    const auto& row = static_cast<const MissionData&>(*mission.missionData);
    Finding::Lead(row.missionType, row.definition);
}

// ---- for those who look at the game ----

std::vector<Spectator::Mission> Spectator::Missions() {
    std::vector<Mission> missions;
    if (Level().empty()) return missions;
    for (const MissionRef& each : MissionManager::Instance()->Active()) {
        if (each->missionData->isWaterDrop) continue;
        Mission& mission = missions.emplace_back(Mission{each->missionId, each->currentCount, each->NeedCount()});
        const MatchObjectDefinition* kind = each->missionData->showsChain ? each->missionData->definition : nullptr;
        if (!kind || !kind->ChainObj) continue;
        // Lists the chain from its start up to the wanted thing: of A, B, C, D with C wanted, A, B
        // and C are told. Empty places in the chain are passed over.
        for (const MatchObjectDefinition* step : kind->ChainObj->ChainMatchObjectDefinition()) {
            if (step) mission.steps.push_back(step->PrefabName);
            if (step == kind) break;
        }
    }
    return missions;
}
int Spectator::MissionsDone() { return Level().empty() ? 0 : MissionManager::Instance()->DoneCount(); }
