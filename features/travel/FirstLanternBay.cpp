// Lantern Bay once was always open, with a place of its own in the save. What the player had there waits for him in an
// orb on the bay of today.
#include "game/board/Level.h"
#include "game/core/Moments.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootOrbManager.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/storage/TvSaveLoad.h"

static const bool moves = Moments::LevelEntered.Join("the first Lantern Bay", [](Level&) {
    constexpr const char* bay = "Level_Activity_101";
    if (!TvSaveLoad::HasGameData(bay) || !Level::Exists(bay)) return;
    auto saved = TvSaveLoad::LoadLevelData(std::string(bay));
    if (!saved) return;
    Moments::IslandLeft(*saved);
    for (const auto& thing : saved->m_drawnObjectsData) {
        const auto* kind = MatchObjectDefinition::Find(DrawnObject::NameToday(thing->m_prefabName));
        if (kind && kind->Draggable && !thing->m_wasDeadWhenSaved) LootOrbManager::AddLootorb(bay, kind->PrefabName);
    }
    SaveFiles files = TvSaveLoad::GetEssentialSaveObjects();
    files.emplace_back(bay, TvSaveLoad::Nothing());
    TvSaveLoad::Save(files);
});
