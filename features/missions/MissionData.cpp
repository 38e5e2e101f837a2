/*
 * Turns one table row into a mission and answers what its thing is through the categories of its
 * definition. The constructor calls Read before it builds the kind text, which depends on the
 * definition.
 */
#include "features/missions/MissionData.h"

#include <fmt/format.h>

#include "engine/host/Log.h"
#include "features/collection/AtlasRedUtils.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/objects/definitions/MatchObjectDefinition.h"

MissionData::MissionData(const ExcelRow& row) {
    MissionId = row["Mission ID"];
    // An id below 1 leaves the remaining fields at their defaults.
    if (MissionId < 1) return;
    Read(row, "Mission Title");
    if (prefabName.empty())
        Log::Error("Mission表未配置ID:{}的预制体名", MissionId);
    else if (!definition)
        Log::Error("获取{}数据失败", prefabName);
    missionType = row["Mission Type"].EnumOr(missionType, "Mission");
    buildType = row["BuildType"].EnumOr(buildType, "Mission");
    sort = row["Sort"];
    isGiftBox = row["IsGiftBox"].HasValue();
    showsChain = missionType == MissionType::合成物品;
    isWaterDrop = missionType == MissionType::水滴活动;
    // A gift gets Dialogs/MissionType_5 whatever its type is; the others use the number of their
    // type.
    kind = fmt::format("Dialogs/MissionType_{}", IsGiftItem() ? 5 : int(missionType));
    if (title.empty()) title = kind;
}

bool MissionData::Is(CategoryID category) const { return definition && definition->HasCategory(category); }

bool MissionData::IsCompleteBuildItem() const {
    if (definition) return Is(CategoryID::CompleteBuild);
    // Without a definition the name decides: one that ends in _End counts as a complete building.
    if (prefabName.ends_with("_End")) return true;
    Log::Info("null def");
    return false;
}

bool MissionData::IsDiscovered() const { return AtlasRedUtils::IsItemDiscoverd(definition); }

std::string MissionData::ToString() const {
    return fmt::format("MissionId:{} missionType:{} prefabName:{} missionCount:{} missionCount2:{}", MissionId,
                       ToText(missionType), prefabName, missionCount, missionCount2);
}
