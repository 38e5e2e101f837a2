// For each egg the nest, the chest and the vault that belong to it, by "_Data_EggNestChestMap".
#pragma once

#include <string>

#include "game/core/tables/UberDictionary.h"

class MatchObjectDefinition;

struct EggNestChestSet {
    std::string EggPrefabName, NestPrefabName, EggChestPrefabName, NestVaultPrefabName;
};

class EggNestChestMap {
public:
    static constexpr const char* k_resourceFileName = "_Data_EggNestChestMap";
    static void Load();
    static inline UberDictionary<std::string, EggNestChestSet> Map{"Map", "EggNestChestMap"};

    // None for an unknown egg, and for one without.
    static const MatchObjectDefinition* TryGetChestDefinition(const std::string& forEgg);
    static const MatchObjectDefinition* TryGetVaultDefinition(const std::string& forEgg);
};
