// The dragons whose home is the player's island, wherever they fly: the record of each, by its GUID. An island's own
// save has only the dragons that live there; these are placed from here on the island on which they are.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Ref.h"
#include "game/core/tables/UberDictionary.h"

class Monster;
struct SaveData_DrawnObject;
struct SaveData_OwnedMonsters;
namespace Enums {
enum class MonsterTypeID : int;
}

class OwnedMonsterManager {
public:
    using Record = std::shared_ptr<SaveData_DrawnObject>;

    // With what was saved; none for a new player.
    static void Init(const SaveData_OwnedMonsters* saved);
    // With the dragons of the present island as they are now.
    static std::shared_ptr<SaveData_OwnedMonsters> GetSaveData();

    static int GetOwnedMonstersCount() { return _loadedMonstersData.Count(); }
    static bool MonsterBelongsInOwnedList(const Monster& dragon);
    static void UpdateMonsterData(Monster& dragon);
    static void UpdateAllOwnedMonsterDataFromCurrentLevel();
    static void TryRemoveMonster(const Monster& dragon);

    // Those that are on that island, and its own that were on one whose save is gone.
    static std::vector<Record> GetMonstersWithCurrentLevel(const std::string& levelID);
    // One that is at home, and not on the board; none when there is no such.
    static Record GetMonsterOfTypeFromHomeArea(Enums::MonsterTypeID type, bool allowMonstersThatAreCarryingSomething);
    // Nobody returns to that island: those who are there will be at home.
    static void ComeHomeFrom(const std::string& island);
    // It shrinks away from here, and will be at home.
    static void UnSummon(Monster& dragon);
    static std::vector<Ref<Monster>> Guests();  // all here that have a home

private:
    static constexpr float k_unSummonTime = 5;
    static inline UberDictionary<uint64_t, Record> _loadedMonstersData{"Owned Monsters", "OwnedMonsterManager"};
    static inline bool s_hadAny = false;
};
