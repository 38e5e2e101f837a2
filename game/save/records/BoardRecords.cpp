/*
 * Ties the members of the board, cell, fog, camera and bag records to numbered keys of the save.
 * The fog map alone has its own pair of functions, because its names need checking one by one when
 * read. The board's record holds the cells and both kinds of fog record, so their tables shape its
 * save as well.
 */
#include "game/save/records/BoardRecords.h"

#include "game/save/records/SaveFields.h"

SAVE_FIELDS(SaveData_DeathComponent, Key(0, &R::m_deadLevel), Key(1, &R::m_HP_Target), Key(2, &R::m_maxHP),
            Key(3, &R::m_revivalPoints), Key(4, &R::m_revivalPointsMultiplier))
SAVE_FIELDS(SaveData_Cell, Key(0, &R::m_xIndex), Key(1, &R::m_yIndex), Key(2, &R::m_deathSaveData).Always(),
            Key(3, &R::m_isKeyhole), Key(4, &R::m_isUnlocked), Key(5, &R::m_keyedFogGroupIdName),
            Key(6, &R::m_keyObjectPrefabName), Key(7, &R::m_IsFogDeathUnlock))

// A cell with a name that nobody knows has no fog, and the others keep theirs.
static void ReadFog(SaveData_FogMap& fog, const TvSyncObject& from) {
    TvSyncObject columns = from.GetSyncObjectReference(0);
    // Gives each column an empty list to append to and drops whatever the record held before.
    fog.m_fogGroupIDMap.assign(columns.GetCount(), {});
    for (int x = 0; x < int(fog.m_fogGroupIDMap.size()); ++x) {
        TvSyncObject rows = columns.GetSyncObjectReference(x);
        for (int y = 0; y < int(rows.GetCount()); ++y) {
            std::string name = rows.GetString(y);
            std::optional<int> group = NamesOf(FogGroupID{}).Parse(name);
            if (!group) Log::Error("Failed to import FogGroupID[{}][{}] : {}, ErrorMsg:no such group", x, y, name);
            // Appended even when the name is unknown, to keep rows in step: if the second of three
            // names fails, the third still lands at [x][2].
            fog.m_fogGroupIDMap[x].push_back(FogGroupID(group.value_or(0)));
        }
    }
}
// ReadFog looks for columns of names under this same key 0, so the two must change together.
static void WriteFog(const SaveData_FogMap& fog, TvSyncObject& to) { SaveForm::Put(to, 0, fog.m_fogGroupIDMap); }
SAVE_FIELDS(SaveData_FogMap, Custom<R>{WriteFog, ReadFog})
SAVE_FIELDS(SaveData_SingleFog, Key(0, &R::m_FogGroupID), Key(1, &R::m_LeftUnlockFogTime),
            Key(2, &R::m_IsStartUnlockFog))
SAVE_FIELDS(SaveData_Board, Key(0, &R::m_cellsData).KeyedBy(&SaveData_Cell::GUID), Key(1, &R::m_fogMapData),
            Key(2, &R::m_SingleFogDataList))
SAVE_FIELDS(SaveData_Camera, Key(0, &R::m_position), Key(1, &R::m_orthographicSize))
SAVE_FIELDS(SaveData_BagDrawn, Key(0, &R::BagDrawnPrefabName), Key(1, &R::BagDrawnCount))
