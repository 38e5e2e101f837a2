/*
 * Ties keys to the fog they open and explains both when tapped. A cell names the key it wants and
 * the fog group it guards; the lookups here go over the board's cells by those two. Opening the
 * fog itself is left to the area of the group.
 */
#include "features/fog/CloudDungeon.h"

#include "features/fog/Component_FogArea.h"
#include "features/fog/Component_KeyObject.h"
#include "game/board/Board.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/touch/Component_OnTapBehavior.h"
#include "game/objects/touch/CustomCalls.h"
#include "game/ui/dialogs/PopupManager.h"
#include "game/ui/widgets/InWorldPop.h"

// ---- what explains it ----

static const bool told[]{
    // Both handlers are registered during static initialization, before any tap can arrive.
    CustomCalls::AddTap(
        "CustomCall_FogAreaTapped_CloudDungeon",
        [](Component_OnTapBehavior&) { PopupManager::Show("Modal_MysticCloudLock", PopupAdditionMode::STACK); }),
    CustomCalls::AddTap("CustomCall_KeyTapped_CloudDungeon",
                        [](Component_OnTapBehavior& tap) {
                            SceneObject* hint =
                                DrawnObjectManager::Instance()->GetDrawnPop("q", *tap.Get<DrawnObject>(), 0);
                            if (!hint) return;
                            hint->SetActive(true);
                            // The hint is activated first and then brought into view.
                            InWorldPop::PlaceInView(*hint);
                        }),
};

// ---- keyholes ----

bool CloudDungeon::FitsKeyhole(const DrawnObject& possibleKey, const Cell& keyhole) {
    // Keys are matched by prefab name, and a cell that asks for no key fits none.
    return keyhole.KeyObjectDefinition && possibleKey.Definition->PrefabName == keyhole.KeyObjectDefinition->PrefabName;
}

Cell* CloudDungeon::FindKeyholeCellForFogId(FogGroupID group) {
    // The list may hold empty entries. If several keyholes share a group, the first one wins.
    for (Cell* cell : Board::Instance()->AllCells)
        if (cell && cell->IsKeyhole() && cell->KeyedFogGroupId == group) return cell;
    return nullptr;
}

void CloudDungeon::ShowKeyholes() {
    for (Cell* cell : Board::Instance()->AllCells)
        if (cell && cell->IsLockedKeyhole()) Component_KeyObject::StandOn(*cell);
}

void CloudDungeon::UnlockCloudDungeon(FogGroupID group) {
    // A group outside the keyed range, or one without an area, is ignored.
    if (Component_FogArea* area = IsCloudDungeonFogId(group) ? Component_FogArea::Of(group) : nullptr) area->Unfog();
}
