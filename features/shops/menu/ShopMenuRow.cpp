/*
 * Holds what the kinds of shop lines share: the star unlock, the making of the object, a price
 * that grows with the board, and the reading of a required discovery.
 */
#include "features/shops/menu/ShopMenuRow.h"

#include "features/collection/AtlasRedUtils.h"
#include "features/shops/state/ShopSaveManager.h"
#include "game/board/LevelData.h"
#include "game/core/DebugTool.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"

// True just between having enough stars and the unlocking tap. A line with StarsToUnlock of 0 is
// never ready, as it has nothing to unlock.
bool ShopMenuRow::ReadyToUnlock() const {
    return StarsToUnlock > 0 && LevelDataManager::TotalStarsEarned() >= StarsToUnlock &&
           !ShopSaveManager::DidPlayerActivateUnlock(SaveID);
}

DrawnObject* ShopMenuRow::Make(const FreeCellOptions& place) const {
    return DrawnObject::CreateInFreeCell(ObjectDef->PrefabName, place);
}

int ShopMenuRow::ForEachOf(CategoryID category, int increment) {
    int cost = 0;
    // With an increment of 10, objects of levels 1, 2 and 3 add 10, 30 and 90, so 130. Levels
    // below 1 count like level 1.
    for (const DrawnObject* each : DrawnObject::ObjectsOf(category))
        cost += increment * int(std::pow(3, std::max(each->Definition->ItemLevel - 1, 0)));
    return cost;
}

bool ShopMenuRow::IsKnown(const MatchObjectDefinition* definition) {
    return !definition || AtlasRedUtils::IsItemDiscoverd(definition);
}

// An empty entry and a name that isn't found both give null, which IsKnown takes as known; the
// second is also logged.
const MatchObjectDefinition* ShopMenuRow::ReadRequired(const ExcelRow& row) {
    if (!row["Required Discovery"].HasValue()) return nullptr;
    const MatchObjectDefinition* found = MatchObjectDefinition::Find(row["Required Discovery"].String());
    if (!found)
        DebugTool::Log("Shop data has a bad entry in _Required Discovery_ of: {}", row["Required Discovery"].String());
    return found;
}
