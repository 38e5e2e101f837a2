/*
 * Keeps the records of dragons that have a home, keyed by GUID, and carries them between the save,
 * the board and the islands. Loading fills the table; saving first refreshes it from the dragons
 * on the board, then writes it out. When a board is restored, the records that belong there are
 * made into objects again, and when an island is given up its records are rewritten to point home.
 * UnSummon takes a living dragon off the board, but brings its record up to date first. The hooks
 * are joined by static initialisers.
 */
#include "features/creatures/OwnedMonsterManager.h"

#include "features/creatures/CreatureRecords.h"
#include "features/creatures/Monster.h"
#include "features/creatures/MonsterDefinition.h"
#include "game/assets/PrefabDB.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/flights/FloatingText.h"

// ---- loading and saving ----

void OwnedMonsterManager::Init(const SaveData_OwnedMonsters* saved) {
    // Emptied first, so that loading again replaces the table instead of adding to it.
    _loadedMonstersData.Clear();
    s_hadAny = false;
    if (!saved) return;
    // Of two records with the same GUID the first one stays.
    for (const Record& dragon : saved->OwnedMonsters)
        if (!_loadedMonstersData.ContainsKey(dragon->m_guid)) _loadedMonstersData.Add(dragon->m_guid, dragon);
    // An empty list with m_emptied set still counts as having had dragons, so the mark survives
    // further loads and saves.
    s_hadAny = _loadedMonstersData.Count() > 0 || saved->m_emptied;
}

static void FillHomeStats() {
    if (!Game::InAHomeArea()) return;
    std::shared_ptr<SaveData_HomeStats>& stats = Game::CurrentLevel()->Data().HomeStats;
    if (!stats) stats = std::make_shared<SaveData_HomeStats>();
    // tuple_cat makes a plain tuple of what comes back, which tie can then be assigned from.
    std::tie(stats->m_bestDragon1, stats->m_bestDragon2, stats->m_bestDragon3) =
        std::tuple_cat(Monster::SetBestDragons());
}

std::shared_ptr<SaveData_OwnedMonsters> OwnedMonsterManager::GetSaveData() {
    // Has to come before Values() is read, or the save would hold the dragons here as they were at
    // their last update.
    UpdateAllOwnedMonsterDataFromCurrentLevel();
    FillHomeStats();
    auto data = std::make_shared<SaveData_OwnedMonsters>();
    data->OwnedMonsters = _loadedMonstersData.Values();
    // Worked out before m_emptied: a player whose one dragon was removed saves an empty list with
    // m_emptied true, one who never had any saves false.
    s_hadAny = s_hadAny || !data->OwnedMonsters.empty();
    data->m_emptied = s_hadAny && data->OwnedMonsters.empty();
    return data;
}

static void Restore(const OwnedMonsterManager::Record& dragon) {
    Guard("restoring " + dragon->m_prefabName, [&] {
        // A kind that can't be shown now stays at home with its record.
        if (!MatchObjectDefinition::Find(dragon->m_prefabName) || !PrefabDB::PrefabExists(dragon->m_prefabName)) return;
        // The loader may give null; then nothing is placed, and the record stays in the table.
        if (DrawnObject* made = DrawnObject::LoadFromSave_Entity(dragon, false)) made->MoveOffGridObjInBoundsIfNeeded();
    });
}
static void RestoreOn(Level& level) {
    for (const auto& dragon : OwnedMonsterManager::GetMonstersWithCurrentLevel(level.ID)) Restore(dragon);
}

void OwnedMonsterManager::ComeHomeFrom(const std::string& island) {
    for (const Record& each : _loadedMonstersData.Values()) {
        SaveData_Monster dragon = SaveData_Monster::Of(*each);
        if (dragon.m_currentLevelID != island) continue;
        dragon.m_currentLevelID = dragon.m_homeLevelID;
        // A home on the island that is left is no use either. Leaving A, a dragon with home B goes
        // to B, one with home A gets the base camp for both IDs.
        if (dragon.m_homeLevelID == island) dragon.SetHomeAndCurrentIDsToBaseCamp();
        // The changes go into a copy, so whoever still shares the old record sees it unchanged.
        auto home = std::make_shared<SaveData_DrawnObject>(*each);
        dragon.PutInto(*home);
        _loadedMonstersData.Set(home->m_guid, home);
        // The board the player stands on is already restored, so the dragon is placed at once; on
        // another level RestoreOn does it later.
        if (Game::CurrentLevel() && Game::CurrentLevel()->ID == dragon.m_currentLevelID) Restore(home);
    }
}

static void TryToRead(const TvSyncObject& stored) {
    // Reads into a temporary that is dropped; only a throw, here or for the missing key 0, tells
    // the caller anything.
    SaveData_OwnedMonsters().Import(stored);
    if (!stored.ContainsKey(0)) throw std::runtime_error("there is no list of dragons");
}

static const bool joined[]{
    TvSaveLoad::Require(TvSaveLoad::MONSTERS, TryToRead),
    LoadSequence::Join("owned dragons", [] { OwnedMonsterManager::Init(TvSaveLoad::LoadMonsters().get()); }),
    Moments::Saving.Join(
        "owned dragons",
        [](SaveFiles& files) { files.emplace_back(TvSaveLoad::MONSTERS, OwnedMonsterManager::GetSaveData()); }),
    Moments::BoardRestored.Join("owned dragons", RestoreOn),
    Moments::IslandLeft.Join(
        "owned dragons", [](SaveData_Level& island) { OwnedMonsterManager::ComeHomeFrom(island.m_LevelName); }),
};

// ---- who belongs in it ----

bool OwnedMonsterManager::MonsterBelongsInOwnedList(const Monster& dragon) {
    return dragon.Being::ShouldSave() && dragon.HasAHome();
}

void OwnedMonsterManager::UpdateMonsterData(Monster& dragon) {
    // A dragon that no longer qualifies loses its record here, so this call can shrink the table
    // as well as fill it.
    if (MonsterBelongsInOwnedList(dragon))
        _loadedMonstersData.Set(dragon.GUID(), dragon.GetSaveDataObject());
    else
        TryRemoveMonster(dragon);
}
void OwnedMonsterManager::UpdateAllOwnedMonsterDataFromCurrentLevel() {
    if (!Game::CurrentLevel()) return;
    for (Monster* dragon : Monster::Monsters) UpdateMonsterData(*dragon);
}
void OwnedMonsterManager::TryRemoveMonster(const Monster& dragon) { _loadedMonstersData.Remove(dragon.GUID()); }

// ---- from island to island ----

std::vector<OwnedMonsterManager::Record> OwnedMonsterManager::GetMonstersWithCurrentLevel(const std::string& levelID) {
    std::vector<Record> there = _loadedMonstersData.Values();
    std::erase_if(there, [&](const Record& each) {
        SaveData_Monster dragon = SaveData_Monster::Of(*each);
        if (dragon.m_currentLevelID == levelID) return false;
        const LevelData* where = LevelDataManager::LevelData[dragon.m_currentLevelID];
        // Asked for A, a dragon with home A that is recorded on B is kept only if B has no row or
        // no saved game. While B has one, the dragon waits there.
        return dragon.m_homeLevelID != levelID || (where && TvSaveLoad::HasGameData(where->SaveKey));
    });
    return there;
}

OwnedMonsterManager::Record OwnedMonsterManager::GetMonsterOfTypeFromHomeArea(Enums::MonsterTypeID type,
                                                                              bool mayCarrySomething) {
    auto suits = [&](const Record& each) {
        const MonsterDefinition* kind = MonsterDefinition::Of(MatchObjectDefinition::Find(each->m_prefabName));
        SaveData_Monster dragon = SaveData_Monster::Of(*each);
        // One whose GUID is in GuidMap is already an object, and taking it would give the same
        // dragon twice.
        return kind && dragon.IsAtHome() && (mayCarrySomething || !dragon.m_carryObject) &&
               (type == Enums::MonsterTypeID::RANDOM || type == kind->MonsterType) &&
               !DrawnObject::GuidMap.ContainsKey(each->m_guid);
    };
    std::vector<Record> all = _loadedMonstersData.Values();
    if (all.empty()) return nullptr;
    // From any of them on, round to it.
    std::rotate(all.begin(), all.begin() + Globals::RandomInt(0, int(all.size()) - 1), all.end());
    auto found = std::find_if(all.begin(), all.end(), suits);
    return found == all.end() ? nullptr : *found;
}

void OwnedMonsterManager::UnSummon(Monster& dragon) {
    // What it found belongs to this island.
    dragon.SetToIdleIfInterruptible(true);
    // Dropped before the record is written, so that the item isn't saved with the dragon.
    dragon.TryForceDropCarriedItem(true);
    // Set on the dragon itself, not just in its record: a save made while it still shrinks
    // refreshes the record from it, and must find it at home.
    dragon.m_currentLevelID = dragon.m_homeLevelID;
    UpdateMonsterData(dragon);
    FloatingText::CreateInfoText(ScriptLocalization::Get("Script/Info_ReturningToCamp"), InfoTextColorID::Green,
                                 dragon);
    DrawnObjectManager::Instance()->CreateMatchParticlesFor(dragon);
    // If the dying state is refused it is destroyed at once, so it leaves the board either way.
    if (!dragon.TrySetToSetToDying(DeathReasonID::UnSummoned, false, k_unSummonTime))
        dragon.DestroyDrawnObject(DeathReasonID::UnSummoned);
}

std::vector<Ref<Monster>> OwnedMonsterManager::Guests() {
    // A list of its own, so that dragons can leave Monster::Monsters while the caller goes through
    // this one.
    std::vector<Ref<Monster>> guests(Monster::Monsters.begin(), Monster::Monsters.end());
    std::erase_if(guests, [](const Ref<Monster>& each) { return !each->HasAHome(); });
    return guests;
}

static const bool seesOff = [] {
    LevelUtils::OnEndLevel.Add(nullptr, [](Level* level, EnumLevelEndStatus) {
        // Other ways for a level to end leave the dragons alone.
        if (level->m_state != Enums::LevelStateID::Resetting) return;
        for (Ref<Monster> each : OwnedMonsterManager::Guests()) OwnedMonsterManager::UnSummon(*each);
    });
    return true;
}();
