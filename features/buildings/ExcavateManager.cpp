/*
 * Loads the table of excavation rows and picks the one that applies to an object at its present
 * star. From that row it works out which gift a round gives, which also depends on the house now
 * being built in town.
 */
#include "features/buildings/ExcavateManager.h"

#include "features/buildings/BuildManager.h"
#include "features/buildings/BuildingParts.h"
#include "game/assets/ABGameManager.h"
#include "game/core/DebugTool.h"
#include "game/core/LoadSequence.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"

static const bool loads = LoadSequence::Join("excavation", ExcavateManager::LoadData);

ExcavateData::ExcavateData(const ExcelRow& row)
    : ID(row["ID"]),
      ExcavateResourceType(row["ExcavateResourceType"].HasValue()
                               ? row["ExcavateResourceType"].Enum<BuildType>("Excavate")
                               : BuildType::无),
      IsUseWorker(row["IsUseWorker"]),
      ExcavateCount(row["ExcavateCount"]),
      UseEnergy(row["UseEngry"]),
      UseTime(row["UseTime"]),
      GetResourcesID(row["GetResourcesID"]),
      GetResourcesIDNew(row["GetResourcesIDNew"]),
      GetResourceCompleteThis(row["GetResourceCompleteThis"]),
      ExcavateRound(row["ExcavateRound"]),
      ResourcesBuildLVExp(row["ResourcesBuildLVExp"]),
      ResourcesBuildUI(row["ResourcesBuildUI"]) {
    std::vector<int> rest = row["ExcavateCD"];
    // Three numbers are hours, minutes and seconds: 1, 30, 0 makes 5400. An empty cell is allowed
    // and means no cooldown is set here; another length is logged and otherwise ignored.
    if (rest.size() == 3)
        ExcavateCDSecond = rest[0] * 3600 + rest[1] * 60 + rest[2];
    else if (!rest.empty())
        DebugTool::LogError("冷却时间配置错误: {0}", ID);
}

void ExcavateManager::LoadData() {
    // Cleared first so that loading again starts afresh. The base table is read before the
    // additional ones.
    excavateDataList.Clear();
    LoadExcavateData("_Data_ExcavateData");
    ABGameManager::EachTable("_Data_ExcavateData", LoadExcavateData);
}
void ExcavateManager::LoadExcavateData(const std::string& table) {
    ReadTables({table}, "ID", [](const ExcelRow& row) { excavateDataList.Add(row["ID"], ExcavateData(row)); });
}

// The rows of one object follow each other by star: with a base of 20, a cart at star 3 uses row
// 22. The last line tests the base and not the sum, because stars alone could turn a base of 0,
// which means no excavation, into a valid number.
const ExcavateData* ExcavateManager::Of(const DrawnObject& object) {
    int id = object.Definition->ExcavateID;
    if (const auto* car = object.Get<ResourcesCar>()) id += car->resourcesCarStar - 1;
    if (const auto* stars = object.Get<BuildingStars>()) id += stars->buildStar - 1;
    return object.Definition->ExcavateID ? GetExcavate(id) : nullptr;
}

// Gives 0 when the object has no row.
int ExcavateManager::GetExcavateID(const DrawnObject& object, int round) {
    const ExcavateData* row = Of(object);
    if (!row) return 0;
    if (row->IsEndless()) round = 0;
    const BuildManager& houses = *BuildManager::Instance();
    // True while the lowest kind being built isn't the one this resource serves. Endless producers
    // and a town with nothing under construction keep the ordinary gift.
    bool isForAnother =
        !row->IsEndless() && houses.HasConstrucrBuild() && houses.CurBuildIndex() != row->ExcavateResourceType;
    // The gift for a resource whose own house already stands comes before the more general one
    // below. An empty column falls through to the next choice, down to GetResourcesID.
    if (isForAnother && houses.IsCompleteBuild(row->ExcavateResourceType) && !row->GetResourceCompleteThis.empty())
        return ExcavateData::Of(row->GetResourceCompleteThis, round);
    if (isForAnother && !row->GetResourcesIDNew.empty()) return ExcavateData::Of(row->GetResourcesIDNew, round);
    return ExcavateData::Of(row->GetResourcesID, round);
}
