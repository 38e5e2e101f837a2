// The lagoon: fish that were put into it leave the board and swim there, saved by kind.
#include "engine/resources/Templates.h"
#include "engine/tween/Tweens.h"
#include "features/ocean/FishDrawnDecorate.h"
#include "features/ocean/FishIslandManager.h"
#include "game/assets/AudioManager.h"
#include "game/board/CameraManager.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/ui/hud/HudButton.h"

// Adds up the fish, not the kinds: two of one and three of another make 5.
int FishIslandManager::FishCountInPool() const {
    int count = 0;
    for (const SaveData_BagDrawn& each : m_FishPoolList) count += each.BagDrawnCount;
    return count;
}
bool FishIslandManager::IsPoolFull() const {
    // Without a level the pool counts as full, so nothing is put into it.
    return !Game::CurrentLevel() || FishCountInPool() >= Game::CurrentLevel()->curFishBoxCapcity;
}

void FishIslandManager::CreatFishInPool() {
    // The sea behind the island has the lagoon in it.
    if (SceneObject* sea = Scene::Find("MapBGParent")) m_FishPoolCollider = sea->GetInChildren<PolygonCollider>();
    // The list already holds these fish, so false is passed. True would count them again and
    // change the list while it is being walked.
    for (const SaveData_BagDrawn& each : m_FishPoolList)
        for (int i = 0; i < each.BagDrawnCount; ++i)
            CreatSingleFish(each.BagDrawnPrefabName, FishDrawnDecorate::GetStartPos().Flat(), false);
}

FishDrawnDecorate* FishIslandManager::CreatSingleFish(const std::string& kind, Vec2 position, bool isAddData) {
    // True is for a fish that is new to the pool, false for one that the list already has.
    if (isAddData) {
        auto known = std::find_if(m_FishPoolList.begin(), m_FishPoolList.end(),
                                  [&](const SaveData_BagDrawn& each) { return each.BagDrawnPrefabName == kind; });
        // A new kind is entered with 0 and raised just below. The iterator is taken from insert,
        // as the old one is no longer valid afterwards.
        if (known == m_FishPoolList.end()) known = m_FishPoolList.insert(known, {kind, 0});
        ++known->BagDrawnCount;
        HudButton::RefreshAll();
    }
    SceneObject* made = Globals::CreateFromPrefabAt("Decorate/Fish/" + kind, {position.x, position.y, 0});
    if (!made) return nullptr;
    // RemoveFishFromPool finds a fish by this name, so it must be exactly the kind.
    made->SetName(kind);
    auto& fish = made->GetOrAdd<FishDrawnDecorate>();
    m_FishObjectList.push_back(fish);
    return &fish;
}

void FishIslandManager::RemoveFishFromPool(const std::string& kind, FishDrawnDecorate* fish) {
    // The test also does the counting: only a matching kind is lowered, and its entry goes when
    // nothing is left. 3 becomes 2 and stays, 1 becomes 0 and is erased.
    std::erase_if(m_FishPoolList,
                  [&](SaveData_BagDrawn& each) { return each.BagDrawnPrefabName == kind && --each.BagDrawnCount < 1; });
    // References to fish that no longer exist must go first, because the search below reads each
    // one's name.
    std::erase_if(m_FishObjectList, [](const Ref<FishDrawnDecorate>& each) { return !each; });
    // Without a given fish the first of that name is taken, which is the oldest, as new ones are
    // added at the end.
    auto gone = std::find_if(m_FishObjectList.begin(), m_FishObjectList.end(), [&](const Ref<FishDrawnDecorate>& each) {
        return fish ? each == fish : each->Object().Name() == kind;
    });
    if (gone != m_FishObjectList.end()) {
        (*gone)->Object().SetActive(false);
        (*gone)->Object().Destroy();
        m_FishObjectList.erase(gone);
    }
    HudButton::RefreshAll();
}

void FishIslandManager::PutIntoPool(DrawnObject& fish) {
    AudioManager::Instance()->PlayAt2("SFX_FishSplash", fish.Position(), 1);
    // Name and position are read here, before the board's object is destroyed. Whether there is
    // room has to be asked beforehand, as EndDragDrawn does.
    CreatSingleFish(fish.Definition->PrefabName, fish.Position2D(), true);
    fish.DestroyDrawnObject();
}

void FishIslandManager::SendToPool(DrawnObject& fish) {
    // Without the lagoon's collider there is no goal, and the fish stays where it is.
    if (!m_FishPoolCollider) return;
    CameraManager::Instance()->SetFollowTarget(&fish, true);
    // The fish remains a board object during the one second's flight; only on arrival is it
    // counted in the pool.
    Tweens::MoveTo(*fish.m_root, m_FishPoolCollider->Bounds().Center(), 1).InWorld().OnEnd(&fish, [&fish] {
        Instance()->PutIntoPool(fish);
    });
}

bool FishIslandManager::IsOverPool(Vec3 place) const {
    // False as long as CreatFishInPool hasn't found a collider. The depth is dropped, as the
    // outline is flat.
    return m_FishPoolCollider && m_FishPoolCollider->Contains(place.Flat());
}

void FishIslandManager::ResetData() {
    // Only the pool is forgotten here. Kelp and feedings stay, since they don't belong to one
    // level.
    m_FishPoolList.clear();
    m_FishObjectList.clear();
}
