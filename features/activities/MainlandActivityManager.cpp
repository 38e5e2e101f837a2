#include "features/activities/MainlandActivityManager.h"

#include "game/core/Moments.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/ChainNameManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/merge/ObjectMerging.h"
#include "game/save/records/PlayerRecord.h"

// The start has read it before, to know what must be downloaded, and may have added some.
static const bool kept = PlayerShares::Keep<std::vector<std::string>>(
    94, "groups of activities",
    [] { return MainlandActivityManager::m_RecordActivityName.value_or(std::vector<std::string>()); },
    [](const std::vector<std::string>& saved) {
        for (const std::string& group : saved) MainlandActivityManager::AddActivityGroup(group);
    });

// Materials of the ship come along with what belongs to them.
static const bool createsShipMaterials =
    Moments::Merged.Join(MergeTurn::ShipMaterials, "materials of the ship", [](const Merge& merge, DrawnObject& made) {
        if (!MainlandActivityManager::ShipMgr.m_IsTriggleShipAc || !made.HasCategory(CategoryID::MargeCreatMaterial))
            return;
        int activity = MainlandActivityManager::GetDailyActivityID(), rolls = merge.tally.rolls;
        std::string name = ChainNameManager::GetActivityMaterialName(false, 0, 3, 1, activity);
        for (int left = made.Definition->ChainPosition == 3 ? rolls : 2 * rolls; left > 0; --left)
            DrawnObject::CreateAtPointBySameName(name, made.Position2D(), true, true, SwoopType::Output);
    });
