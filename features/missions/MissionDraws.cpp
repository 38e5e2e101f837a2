// Which mission follows when no talk brings one.
#include "features/buildings/BuildManager.h"
#include "features/collection/RoleDataManager.h"
#include "features/fog/Component_FogArea.h"
#include "features/food/FoodManager.h"
#include "features/missions/MissionManager.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Globals.h"
#include "game/goals/Goal.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/touch/OnTapBehaviorDefinition.h"

static constexpr int guideOfMoreMissions = 31;
static constexpr int firstIngredient = 16;  // a guide hands it over

template <class Test>
MissionManager::Rows MissionManager::RowsWith(Test test) const {
    Rows rows;
    for (const auto& row : missionDatas)
        if (test(*row)) rows.push_back(row.get());
    return rows;
}
const MissionData* MissionManager::FirstOf(MissionType type) const {
    Rows rows = RowsWith([&](const MissionData& row) { return row.missionType == type; });
    return rows.empty() ? nullptr : rows.front();
}
// Only houses that the player has built before: guides bring them for the first time.
const MissionData* MissionManager::DrawBuilding(BuildType type, int finished) const {
    return Globals::RandomElement(RowsWith([&](const MissionData& row) {
        return row.buildType == type && row.IsDiscovered() && row.IsBuildingItem() && !row.IsCompleteBuildItem() &&
               row.missionType == MissionType::合成物品 && !IsCurMissionFistShow(row.MissionId) &&
               row.MissionId != finished;
    }));
}

// A house that is still being built gives no parcels. Those of the first one, the farm, come from elsewhere, too.
const MissionData* MissionManager::DrawGift(BuildType type, int finished) const {
    const bool givesParcels = type == BuildType::邮局 || BuildManager::Instance()->IsCompleteBuild(type);
    const MissionData *ofRole = FirstOf(MissionType::打开人物礼盒), *free = FirstOf(MissionType::打开免费礼盒);
    Rows rows = RowsWith([&](const MissionData& row) {
        bool isForIt = (givesParcels && row.isGiftBox && row.buildType == type) || &row == ofRole || &row == free;
        return isForIt && row.IsDiscovered() && row.MissionId != finished;
    });
    return rows.empty() ? ofRole : Globals::RandomElement(rows);
}

const MissionData* MissionManager::DrawIngredient(int finished) const {
    Rows rows = RowsWith([&](const MissionData& row) {
        bool waitsForGuide = row.MissionId == firstIngredient && IsCurMissionFistShow(row.MissionId);
        return row.missionType == MissionType::收集食材 && row.MissionId != finished && !waitsForGuide;
    });
    auto rowOf = [&](IngredientType type) -> const MissionData* {
        auto found = std::ranges::find(rows, ExtensionUtils::GetIngredientName(type), &MissionData::prefabName);
        return found == rows.end() ? nullptr : *found;
    };
    const std::vector<IngredientType>& kitchen = FoodManager::PlayerIngredientList;
    if (kitchen.empty()) return nullptr;
    if (const MissionData* drawn = rowOf(Globals::RandomElement(kitchen))) return drawn;
    for (IngredientType type : kitchen)
        if (const MissionData* row = rowOf(type)) return row;
    return nullptr;
}

// What can be made at any time, without a house or a purchase: the player has done it before, and the table tells how
// much of it comes again.
const MissionData* MissionManager::DrawKnown(int finished) const {
    Rows rows = RowsWith([&](const MissionData& row) {
        return row.missionCount2 > 0 && !IsCurMissionFistShow(row.MissionId) && !Find(row.MissionId) &&
               CanBeDone(row.MissionId);
    });
    if (rows.size() > 1) std::erase(rows, GetMissionDataByMissionId(finished));
    return Globals::RandomElement(rows);
}

// One at a time: not while another one about a house, a gift or an ingredient is still to be done.
std::vector<MissionRef> MissionManager::AddMissionData(int finished) {
    if (!IsGuideOver(guideOfMoreMissions)) return {};
    for (const MissionRef& each : missionDataVos) {
        const MissionData& row = *GetMissionDataByMissionId(each->missionId);
        // A bag of seeds takes days, and so does a large parcel, for which older saves may still wait: others come
        // meanwhile.
        const bool isParcel =
            row.IsGiftItem() && row.definition->GiftMenuID != 0 && (row.isGiftBox || row.buildType == BuildType::无);
        if ((row.IsBuildingItem() && row.IsDiscovered()) || isParcel || row.IsIngredientItem()) return {};
    }
    Rows candidates;
    auto consider = [&](const MissionData* row) {
        if (row) candidates.push_back(row);
    };
    const BuildManager& town = *BuildManager::Instance();
    std::vector<int> houses = town.CurConstrucrBuildList;
    if (houses.empty() && !town.OpenSuccessBuildList.empty()) houses = {town.OpenSuccessBuildList.back()};
    for (int house : houses) {
        consider(DrawBuilding(BuildType(house), finished));
        consider(DrawGift(BuildType(house), finished));
    }
    consider(DrawIngredient(finished));

    std::erase_if(candidates,
                  [&](const MissionData* row) { return row->MissionId == finished || Find(row->MissionId); });
    if (candidates.empty()) consider(DrawKnown(finished));
    const MissionData* drawn = Globals::RandomElement(candidates);
    MissionRef added = drawn ? AddNewMissions(drawn->MissionId) : nullptr;
    return added ? std::vector{added} : std::vector<MissionRef>();
}

// ---- what can't be done any more ----

static std::optional<IngredientType> IngredientOf(const MissionData& row) {
    const auto* tap = row.definition ? row.definition->TapBehavior.get() : nullptr;
    if (row.missionType != MissionType::收集食材 || !tap) return std::nullopt;
    return IngredientType(tap->collectType);
}

// Fog that takes nothing but pinwheels, now or once the island is large enough for it.
static bool IsFogToLift(bool now) {
    return std::ranges::any_of(Component_FogArea::All(), [=](const Component_FogArea* area) {
        return area->Kind().goal == GameActionTypeID::Winnower && (!now || area->FogGoal()->IsUnlockLimit());
    });
}

bool MissionManager::CanBeDone(int missionID) const {
    const MissionData* row = GetMissionDataByMissionId(missionID);
    if (!row) return true;
    if (auto ingredient = IngredientOf(*row)) return std::ranges::count(FoodManager::PlayerIngredientList, *ingredient);
    if (row->missionType == MissionType::解锁迷雾) return IsFogToLift(!Find(missionID));
    if (row->missionType == MissionType::使用建筑产出物品)
        return !BuildManager::Instance()->OpenSuccessBuildList.empty();
    // Once somebody is awake, his pieces become coins.
    return row->missionType != MissionType::合成物品 || !row->IsRolePieceItem() ||
           !RoleDataManager::HasRole(DrawnObjectManager::GetRoleID(row->prefabName));
}

void MissionManager::DropImpossible() {
    for (IngredientType retired : FoodManager::PlayerRemoveIngredientList) ChangePassMission(retired);
    std::erase_if(missionDataVos,
                  [&](const MissionRef& each) { return !each->CanReceive() && !CanBeDone(each->missionId); });
}

void MissionManager::ChangePassMission(IngredientType retired) {
    for (MissionRef& each : missionDataVos) {
        // Whoever has collected enough gets his reward.
        if (IngredientOf(*GetMissionDataByMissionId(each->missionId)) != retired || each->CanReceive()) continue;
        const MissionData* other = DrawIngredient(each->missionId);
        if (!other || Find(other->MissionId)) {
            each = nullptr;  // it can't be done any more
            continue;
        }
        each = std::make_shared<ActiveMission>(ActiveMission{.missionData = other,
                                                             .missionId = other->MissionId,
                                                             .isFirstShow = IsCurMissionFistShow(other->MissionId)});
    }
    std::erase(missionDataVos, nullptr);
    OnRefreshMission();
}
