#include "game/save/records/BoardRecords.h"

SAVE_FIELDS(SaveData_DeathComponent, Key(0, &R::m_deadLevel), Key(1, &R::m_HP_Target), Key(2, &R::m_maxHP),
            Key(3, &R::m_revivalPoints), Key(4, &R::m_revivalPointsMultiplier))
SAVE_FIELDS(SaveData_Cell, Key(0, &R::m_xIndex), Key(1, &R::m_yIndex), Key(2, &R::m_deathSaveData).Always(),
            Key(3, &R::m_isKeyhole), Key(4, &R::m_isUnlocked), Key(5, &R::m_keyedFogGroupIdName),
            Key(6, &R::m_keyObjectPrefabName), Key(7, &R::m_IsFogDeathUnlock))
SAVE_FIELDS(SaveData_FogMap, Key(0, &R::m_fogGroupIDMap))
SAVE_FIELDS(SaveData_SingleFog, Key(0, &R::m_FogGroupID), Key(1, &R::m_LeftUnlockFogTime),
            Key(2, &R::m_IsStartUnlockFog))
SAVE_FIELDS(SaveData_Board, Key(0, &R::m_cellsData).KeyedBy(&SaveData_Cell::GUID), Key(1, &R::m_fogMapData),
            Key(2, &R::m_SingleFogDataList))
SAVE_FIELDS(SaveData_Camera, Key(0, &R::m_position), Key(1, &R::m_orthographicSize))
SAVE_FIELDS(SaveData_BagDrawn, Key(0, &R::BagDrawnPrefabName), Key(1, &R::BagDrawnCount))
