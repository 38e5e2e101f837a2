/*
 * Ties the fields of creature records to keys in the save and sorts out unusable entries on
 * reading. A dragon has no record of its own: its part lies under one key among the others of its
 * object's record, where Of() and PutInto() reach it and where the check of the owned dragons
 * looks for it. A key must keep its number, or what was saved under it is no longer found.
 */
#include "features/creatures/CreatureRecords.h"

#include "engine/text/Numbers.h"
#include "game/save/records/SaveFields.h"

// ---- a dragon ----

SAVE_FIELDS(SaveData_Monster, Key(0, &R::m_homeLevelID), Key(1, &R::m_currentLevelID),
            Key(2, &R::m_carryObject).Always(), Key(3, &R::m_workCapacityLeft), Key(4, &R::m_name))

static constexpr int k_monster = 15;

// An object without a dragon's part gives a default record: no home, no name, capacity 0. The
// result is a copy, so a change to its fields reaches the object only through PutInto().
SaveData_Monster SaveData_Monster::Of(const SaveData_DrawnObject& object) {
    SaveData_Monster dragon;
    if (SaveForm::Has(object.others, k_monster)) SaveForm::Take(object.others, k_monster, dragon);
    return dragon;
}
void SaveData_Monster::PutInto(SaveData_DrawnObject& object) const {
    object.others.SetValue(k_monster, fields.Export(*this));
}

// ---- a home ----

namespace {

// Who can't be read is left out.
template <std::vector<uint64_t> SaveData_MonsterHome::*guids>
void Check(const char* who, int key, SaveData_MonsterHome& home, const TvSyncObject& from) {
    for (const std::string& text : from.GetSyncObjectReference(key).GetStrings())
        if (!Numbers::ParseULong(text)) Log::Error("Failed to import {} guid: {}", who, text);
    // Zero stands for no guid here: of 7, 0 and 9 there remain 7 and 9, in their order.
    std::erase(home.*guids, 0u);
}
// The keys 0 and 1 must match those of the two lists in the fields below, as the raw texts are
// read again from there for the log.
void CheckGuids(SaveData_MonsterHome& home, const TvSyncObject& from) {
    Check<&SaveData_MonsterHome::m_sleeperGuids>("sleeper", 0, home, from);
    Check<&SaveData_MonsterHome::m_relaxerGuids>("relaxer", 1, home, from);
}

}  // namespace

SAVE_FIELDS(SaveData_MonsterHome, Key(0, &R::m_sleeperGuids), Key(1, &R::m_relaxerGuids),
            Key(2, &R::m_sleepTimeAppointment), Custom<R>{nullptr, CheckGuids})

// ---- all of the player's dragons ----

static void DropDamaged(SaveData_OwnedMonsters& owned, const TvSyncObject&) {
    // One needs a guid, a prefab name and a dragon's part to stay. Without that part, Of() would
    // quietly turn it into a homeless dragon with default values.
    std::erase_if(owned.OwnedMonsters, [](const auto& dragon) {
        bool isSound = dragon->m_guid && !dragon->m_prefabName.empty() && SaveForm::Has(dragon->others, k_monster);
        if (!isSound) Log::Error("Found invalid monster in owned monsters list!");
        return !isSound;
    });
}

SAVE_FIELDS(SaveData_OwnedMonsters, Key(0, &R::OwnedMonsters).KeyedBy(&SaveData_DrawnObject::SaveKey),
            Key("emptied", &R::m_emptied).Missing(false), Custom<R>{nullptr, DropDamaged})

// ---- enemies ----

SAVE_FIELDS(SaveData_EnemyDirector, Key(0, &R::m_spawnState), Key(1, &R::m_onslaughtState),
            Key(2, &R::m_normalSpawnIntervalSeconds), Key(3, &R::m_numToSpawnThisInterval),
            Key(4, &R::m_totalSpawned_Normal), Key(5, &R::m_numSpawned_thisOnslaught),
            Key(6, &R::m_numSpawnedThisInterval), Key(7, &R::m_onslaughtWave), Key(8, &R::m_numToSpawnThisOnslaught),
            Key(9, &R::m_onslaughtTimeRange), Key(10, &R::m_spawnTimer), Key(11, &R::m_onslaughtTimer),
            Key(12, &R::m_onslaughtRapidSpawnTimer), Key(13, &R::m_initialSpawnPointItemLevelTotal))
SAVE_FIELDS(SaveData_EnemyNexus, Key(0, &R::m_enemyPrefabName), Key(1, &R::m_spawned))
