/*
 * Answers questions about the fish in the bag and the steps of their growth. LastStep sets by
 * rarity where a species is fully grown, and IsGrown, GetMaxFishDef and GetMaxLevelFishs rest on
 * it, as does GetPets when it skips what has no such step. Other steps of a species are found by
 * rebuilding the prefab name.
 */
#include "features/ocean/PetBag.h"

#include "features/guides/GuideManager.h"
#include "features/ocean/BagDrawnManager.h"
#include "game/board/Level.h"
#include "game/core/DebugTool.h"
#include "game/core/Game.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/ui/hud/HudButton.h"

// Bag and switch button appear from level 3 on. HasBag uses the same test, so that nothing offers
// to put a fish away while the button is hidden.
static bool IsOceanGrown() { return Game::CurrentLevel() && Game::CurrentLevel()->curLevel > 2; }
static const bool joined[]{HudButton::Shows("petBagBtn", IsOceanGrown), HudButton::Shows("switchBtn", IsOceanGrown)};

bool PetBagUtil::HasBag() { return IsOceanGrown(); }
bool PetBagUtil::HaveFishLevel() {
    return TvSaveLoad::HasGameData(ConstUtils::Level_Ocean) && GuideManager::IsAlreadyGuide(643);
}

// 0 stands for no known last step, also where the rarity is missing.
static int LastStep(const MatchObjectDefinition& fish) {
    switch (fish.Rarity ? fish.Rarity->Rareness : RarityID::NONE) {
        case RarityID::Uncommon:
            return 5;
        case RarityID::Rare:
            return 6;
        case RarityID::Epic:
            return 7;
        default:
            return 0;
    }
}

// The name of the species is enough: each has one rarity.
std::vector<PetSpecies> PetBagUtil::GetPets() {
    std::vector<PetSpecies> pets;
    for (const SaveData_BagDrawn& each : BagDrawnManager::Instance()->Fish()) {
        const MatchObjectDefinition* kind = MatchObjectDefinition::Find(each.BagDrawnPrefabName);
        // A last step other than 0 also proves that there is a rarity, which is read two lines
        // below.
        if (!kind || !kind->HasChain() || !LastStep(*kind)) continue;
        auto found = std::ranges::find(pets, kind->ChainName(), &PetSpecies::chain);
        // The iterator is taken from insert, because the old one may be invalid once the vector
        // has grown.
        if (found == pets.end()) found = pets.insert(found, {kind->ChainName(), kind->Rarity->Rareness, {}});
        found->fish.push_back(each);
    }
    // Sorts by rarity and, being stable, keeps species of the same rarity in the order in which
    // the bag first named them.
    std::ranges::stable_sort(pets, {}, &PetSpecies::rarity);
    return pets;
}
int PetSpecies::Count() const {
    int count = 0;
    // One entry can stand for several fish, so the counts are added, not the entries.
    for (const SaveData_BagDrawn& each : fish) count += each.BagDrawnCount;
    return count;
}

bool PetBagUtil::IsGrown(const MatchObjectDefinition& kind) {
    return kind.HasCategory(CategoryID::Fish) && kind.Rarity && kind.ChainPosition == LastStep(kind);
}

const MatchObjectDefinition* PetBagUtil::GetSpecificLevelFishDef(const MatchObjectDefinition& fish, int level) {
    const std::string& name = fish.PrefabName;  // "Fish\FishRare_2_5"
    // Keeps all before the second underscore and appends the wanted level: "Fish\FishRare_2_5"
    // with level 6 gives "Fish\FishRare_2_6". A name with fewer than two underscores is logged and
    // gives null, as does a kind that does not exist.
    size_t first = name.find('_'), second = first == name.npos ? first : name.find('_', first + 1);
    if (second == name.npos) {
        DebugTool::LogError("get min null");
        return nullptr;
    }
    std::string other = fmt::format("{}_{}", name.substr(0, second), level);
    const MatchObjectDefinition* found = MatchObjectDefinition::Find(other);
    if (!found) DebugTool::LogError("get {} null", other);
    return found;
}
const MatchObjectDefinition* PetBagUtil::GetMaxFishDef(const MatchObjectDefinition& fish) {
    return GetSpecificLevelFishDef(fish, LastStep(fish));
}

std::vector<const MatchObjectDefinition*> PetBagUtil::GetMaxLevelFishs(RarityID rarity) {
    std::vector<const MatchObjectDefinition*> all;
    for (const auto& [name, each] : MatchObjectDefinition::Definitions)
        if (IsGrown(*each) && each->Rarity->Rareness == rarity && !each->LevelName.empty()) all.push_back(each.get());
    return all;
}
