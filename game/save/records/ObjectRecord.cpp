#include "game/save/records/ObjectRecord.h"

#include "engine/text/Numbers.h"
#include "game/core/Globals.h"
#include "game/save/records/SaveFields.h"

SAVE_FIELDS(SaveData_Constructible, Key(0, &R::m_targetPrefabName), Key(1, &R::m_timeLeft), Key(2, &R::m_speedUpCost),
            Key(3, &R::m_timeStampLeft).Always(), Key(4, &R::m_IsSuperWorkerSpeed),
            Key(5, &R::m_SuperWorkerRecoverTime), Key(6, &R::m_UseNormalWorker))
SAVE_FIELDS(SaveData_ObjectLabelComponent, Key(0, &R::m_labelText))
SAVE_FIELDS(SaveData_LootBundle, Key(0, &R::m_lootPrefabNames), Key(1, &R::m_instanceLoot))

namespace {

void WritePosition(const SaveData_DrawnObject& object, TvSyncObject& to) {
    if (object.m_position) SaveForm::Put(to, 2, Globals::InfinityAndNaNCheck(*object.m_position));
}

void ReadPosition(SaveData_DrawnObject& object, const TvSyncObject& from) {
    if (SaveForm::Has(from, 2)) SaveForm::Take(from, 2, object.m_position);
}

// Damaged records are reported and kept: much of them may be sound.
void Check(SaveData_DrawnObject& object, const TvSyncObject& from) {
    std::string guid = from.GetString(0);
    if (!Numbers::ParseULong(guid))
        Log::Error("Failed to import DrawnObject guid: '{}' -- user data is probably corrupted!", guid);
    if (object.m_prefabName.empty()) Log::Error("m_prefabName is null!");
    if (!SaveForm::Has(from, 27)) object.m_isOriginalObjectInitialized = true;  // older than this field
    object.version = std::max(object.version, SaveData_DrawnObject().version);
}

}  // namespace

// The other keys belong to parts of single kinds, which join ObjectParts with them:
//
//     10 building site         15 to 17 creatures, their nests and homes    21, 22 alarm bonus    28 repair
//     29 foundation            33, 34 cart            35 to 37 building     38 super worker       39, 47 outputs
//     41 to 43 activities      44, 45 push ball       48 exchange for fish     51 work on a monument
//
// Key 9 isn't in use.
SAVE_FIELDS(SaveData_DrawnObject, Key(0, &R::m_guid), Key(1, &R::m_prefabName),
            Custom<R>{WritePosition, ReadPosition, "2"}, Key(3, &R::m_tapsLeft).When(&R::m_exists_tapsLeft),
            Key(4, &R::m_startingTaps).While(&R::m_exists_tapsLeft), Key(6, &R::m_tapRechargeTimer),
            Key(5, &R::m_onTapCostPaid), Key(7, &R::m_harvestChargesLeft).When(&R::m_exists_harvestCharges),
            Key(8, &R::m_startingHarvestCharges).While(&R::m_exists_harvestCharges), Key(46, &R::m_DeathTimeStempData),
            Key(11, &R::m_customLootData), Key(12, &R::m_spawnChargesLeft), Key(14, &R::m_objectLabelComponent),
            Key(18, &R::m_hp), Key(13, &R::m_dynamicStrength), Key(19, &R::m_isBeingCarried),
            Key(20, &R::m_wasDeadWhenSaved), Key(23, &R::m_widthInTiles), Key(24, &R::m_heightInTiles),
            Key(25, &R::m_requiresCellPlacement), Key(26, &R::m_isOriginalObjectInitialized), Key(27, &R::version),
            Key(30, &R::m_tapRechargeTimeStamp), Key(31, &R::m_AllTapNum), Key(32, &R::m_IsStartClickTap),
            Key(40, &R::m_CreatCount), Key(49, &R::m_IsFlip), Custom<R>{nullptr, Check})
