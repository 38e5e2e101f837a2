/*
 * Reads one row per egg into Map during the load sequence, and finds an egg's chest or vault
 * through one helper that is told which field to follow.
 */
#include "features/gifts/EggNestChestMap.h"

#include "game/core/LoadSequence.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/objects/definitions/MatchObjectDefinition.h"

static const bool loads = LoadSequence::Join("eggs, nests, chests", EggNestChestMap::Load);

void EggNestChestMap::Load() {
    // Without this a repeated load would keep eggs that the table no longer has.
    Map.Clear();
    ReadTables({k_resourceFileName}, "Egg", [](const ExcelRow& row) {
        Map.Add(row["Egg"], {row["Egg"], row["Nest"], row["Chest"], row["Vault"]});
    });
}

static const MatchObjectDefinition* Find(const std::string& egg, std::string EggNestChestSet::*what) {
    // An egg without a row ends here with null, before the name is looked up among the
    // definitions.
    const EggNestChestSet* set = EggNestChestMap::Map.Find(egg);
    return set ? MatchObjectDefinition::Find(set->*what) : nullptr;
}
const MatchObjectDefinition* EggNestChestMap::TryGetChestDefinition(const std::string& forEgg) {
    return Find(forEgg, &EggNestChestSet::EggChestPrefabName);
}
const MatchObjectDefinition* EggNestChestMap::TryGetVaultDefinition(const std::string& forEgg) {
    return Find(forEgg, &EggNestChestSet::NestVaultPrefabName);
}
