// What the player does for the fish of the ocean island: leaves of kelp feed them, for which they thank with parcels,
// and grown ones live in the lagoon.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/input/Collider.h"
#include "game/core/Singletons.h"
#include "game/objects/Rarity.h"
#include "game/save/records/BoardRecords.h"

class DrawnObject;
class FishDrawnDecorate;
class MatchObjectDefinition;

class FishIslandManager : public SingletonMgr<FishIslandManager> {
public:
    // ---- kelp ----
    static constexpr int FeedingsForGift = 15;
    int m_KelpCount = 0;  // leaves in stock
    int m_FeedCount = 0;  // since the last parcels
    void AddKelpCount();
    void FeedFish(DrawnObject& fish);
    void ExchangeFeedGiftBox(SceneObject& from);

    // ---- who is hungry: as many as there are leaves ----
    void CheckFeedAllFish();
    void CheckFeedSoon();  // two seconds later, once, however often it is asked meanwhile

    // ---- the species that were found ----
    static std::vector<int> GetUnlockFish(RarityID rarity);
    static std::vector<std::string> EggsOf(RarityID rarity);

    // ---- the lagoon ----
    std::vector<SaveData_BagDrawn> m_FishPoolList;  // by kind
    int FishCountInPool() const;
    bool IsPoolFull() const;
    void CreatFishInPool();  // those that were there
    FishDrawnDecorate* CreatSingleFish(const std::string& kind, Vec2 position, bool isAddData);
    void RemoveFishFromPool(const std::string& kind, FishDrawnDecorate* fish = nullptr);  // or else the oldest
    void PutIntoPool(DrawnObject& fish);                                                  // from the board, at once
    void SendToPool(DrawnObject& fish);                                                   // the player sees it go
    bool IsOverPool(Vec3 place) const;
    void ResetData();

    // ---- swaps for a rarer one ----
    std::map<RarityID, std::map<std::string, int>> GetExchangeFishDic() const;  // grown ones, wherever they are
    void CreatFishExchangeGift(const MatchObjectDefinition& material, const MatchObjectDefinition& wanted,
                               SceneObject& from);
    // So many of a kind come out of a box.
    static void ExchangeAllFishGift(const std::string& kind, Vec2 position, int count);

private:
    bool m_IsCheckFishFeedIng = false;
    Ref<PolygonCollider> m_FishPoolCollider;
    std::vector<Ref<FishDrawnDecorate>> m_FishObjectList;  // as they came
};
