/*
 * Ties keys, keyhole cells and fog groups together by searching all cells of the current board, so
 * a board must exist before the searches run.
 */
#include "game/fog/CloudDungeon.h"

#include "game/board/Board.h"
#include "game/fog/Component_FogArea.h"
#include "game/fog/Component_KeyObject.h"
#include "game/objects/core/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"

bool CloudDungeon::FitsKeyhole(const DrawnObject& possibleKey, const Cell& keyhole) {
    // Names decide, not identity; a keyhole without a key definition fits nothing.
    return keyhole.KeyObjectDefinition && possibleKey.Definition->PrefabName == keyhole.KeyObjectDefinition->PrefabName;
}

Cell* CloudDungeon::FindKeyholeCellForFogId(FogGroupID group) {
    // The list may hold nulls. The first match wins if several keyholes share a group.
    for (Cell* cell : Board::Instance()->AllCells)
        if (cell && cell->IsKeyhole() && cell->KeyedFogGroupId == group) return cell;
    return nullptr;
}

void CloudDungeon::ShowKeyholes() {
    for (Cell* cell : Board::Instance()->AllCells)
        if (cell && cell->IsLockedKeyhole()) Component_KeyObject::StandOn(*cell);
}

void CloudDungeon::UnlockCloudDungeon(FogGroupID group) {
    // Groups that are no cloud dungeon's, or have no area, are ignored.
    if (Component_FogArea* area = IsCloudDungeonFogId(group) ? Component_FogArea::Of(group) : nullptr) area->Unfog();
}
