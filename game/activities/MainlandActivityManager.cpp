/*
 * Hooks into the moment after a merge, at static initialisation, and adds ship materials where the
 * merged object stands. It acts only while the ship activity's flag is set and the made object is
 * of the material-creating category.
 */
#include "game/activities/MainlandActivityManager.h"

#include "game/core/Moments.h"
#include "game/objects/core/DrawnObject.h"
#include "game/objects/definitions/ChainNameManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/merge/ObjectMerging.h"

// Materials of the ship come along with what belongs to them.
static const bool createsShipMaterials =
    Moments::Merged.Join(MergeTurn::ShipMaterials, "materials of the ship", [](const Merge& merge, DrawnObject& made) {
        if (!MainlandActivityManager::ShipMgr.m_IsTriggleShipAc || !made.HasCategory(CategoryID::MargeCreatMaterial))
            return;
        int activity = MainlandActivityManager::GetDailyActivityID(), rolls = merge.tally.rolls;
        std::string name = ChainNameManager::GetActivityMaterialName(false, 0, 3, 1, activity);
        // With 2 rolls, an object at chain position 3 brings 2 materials, and one at another
        // position 4.
        for (int left = made.Definition->ChainPosition == 3 ? rolls : 2 * rolls; left > 0; --left)
            DrawnObject::CreateAtPointBySameName(name, made.Position2D(), true, true, SwoopType::Output);
    });
