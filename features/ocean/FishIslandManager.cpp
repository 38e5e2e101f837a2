/*
 * Keeps the kelp and the number of feedings, hangs hints on as many fish as there are leaves,
 * gives parcels for feedings and trades a fish for a gift. New kelp, feedings, merges and other
 * board events lead to CheckFeedAllFish, at once or through CheckFeedSoon, which allows one
 * pending check at a time. The joins at the end tie this to saving, levels and scenes. The pool's
 * list has to be restored before a level begins, since the swimming fish are made from it.
 */
#include "features/ocean/FishIslandManager.h"

#include "engine/text/Numbers.h"
#include "features/collection/AtlasRedUtils.h"
#include "features/guides/GuideManager.h"
#include "features/ocean/BagDrawnManager.h"
#include "features/ocean/Component_FishFeedHint.h"
#include "features/ocean/PetBag.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/Moments.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/ChainNameManager.h"
#include "game/objects/definitions/DiscoveryChainManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/records/Shares.h"
#include "game/ui/flights/Gain.h"
#include "game/ui/hud/HudButton.h"

// ---- kelp ----

void FishIslandManager::AddKelpCount() {
    ++m_KelpCount;
    HudButton::RefreshAll();
    // A pending check will see the new leaf anyway, so none is made now.
    if (!m_IsCheckFishFeedIng) CheckFeedAllFish();
}

void FishIslandManager::FeedFish(DrawnObject& fish) {
    // The hint goes even when no leaf is left; the feeding itself then doesn't count.
    Component_FishFeedHint::Remove(fish);
    if (m_KelpCount < 1) return;
    --m_KelpCount;
    ++m_FeedCount;
    CheckFeedSoon();
}

// Given and noted in one frame.
void FishIslandManager::ExchangeFeedGiftBox(SceneObject& from) {
    int gifts = m_FeedCount / FeedingsForGift;
    if (gifts < 1) return;
    // The remainder counts towards the next parcel: 37 feedings give two and leave 7.
    m_FeedCount %= FeedingsForGift;
    Gain(Reward(ChainNameManager::GetFishFeedGiftName(), gifts, ConstUtils::Level_Ocean), from);
}

// ---- who is hungry ----

void FishIslandManager::CheckFeedAllFish() {
    std::vector<DrawnObject*> hungry;
    // Leaves not yet spoken for. With three leaves and one hint already hanging, two more fish get
    // one.
    int left = m_KelpCount;
    for (DrawnObject* each : DrawnObject::ObjectsOf(CategoryID::Fish)) {
        if (each->Dead() || each->IsDying()) continue;
        if (Component_FishFeedHint::Of(*each))
            --left;
        else
            hungry.push_back(each);
    }
    // The first one that a player feeds is the one that the guide shows.
    if (!GuideManager::IsGuideFeedFish())
        std::stable_partition(hungry.begin(), hungry.end(),
                              [first = ChainNameManager::GetFishPrefabName(RarityID::Epic, 1, 1)](DrawnObject* each) {
                                  // Fish of this kind move to the front and so get the leaves
                                  // first. The partition is stable, so the others keep their
                                  // order.
                                  return each->Definition->PrefabName == first;
                              });
    for (DrawnObject* each : hungry) {
        // The number may start below zero, when more hints hang than there are leaves. Then none
        // is added, but none is taken away either.
        if (left-- < 1) return;
        Component_FishFeedHint::Show(*each);
    }
}

void FishIslandManager::CheckFeedSoon() {
    // The exchange yields the old value: true means that a check is already waiting, and this call
    // adds nothing.
    if (std::exchange(m_IsCheckFishFeedIng, true)) return;
    // The flag is lowered before the check, so that whatever comes later can ask for a new one.
    auto check = [] {
        Instance()->m_IsCheckFishFeedIng = false;
        Instance()->CheckFeedAllFish();
    };
    Globals::Instance()->WaitThenDo(2, check, false);
}

// ---- the species that were found ----

std::vector<int> FishIslandManager::GetUnlockFish(RarityID rarity) {
    // The numbers are the ItemLevel of discovered fish. Several definitions can share one, so each
    // is entered once.
    std::vector<int> found;
    for (const auto& [name, kind] : MatchObjectDefinition::Definitions) {
        if (!kind->HasCategory(CategoryID::Fish) || !kind->Rarity || kind->Rarity->Rareness != rarity ||
            !AtlasRedUtils::IsItemDiscoverd(kind.get()))
            continue;
        if (std::find(found.begin(), found.end(), kind->ItemLevel) == found.end()) found.push_back(kind->ItemLevel);
    }
    return found;
}
std::vector<std::string> FishIslandManager::EggsOf(RarityID rarity) {
    std::vector<std::string> eggs;
    // The last argument asks for the first stage of the species.
    for (int species : GetUnlockFish(rarity)) eggs.push_back(ChainNameManager::GetFishPrefabName(rarity, species, 1));
    return eggs;
}

// ---- swaps for a rarer one ----

std::map<RarityID, std::map<std::string, int>> FishIslandManager::GetExchangeFishDic() const {
    // These three rarities are present even when the player has no fish of them, so a reader finds
    // an empty map instead of a missing key.
    std::map<RarityID, std::map<std::string, int>> found{
        {RarityID::Uncommon, {}}, {RarityID::Rare, {}}, {RarityID::Epic, {}}};
    auto add = [&](const std::string& name, int count) {
        const MatchObjectDefinition* kind = MatchObjectDefinition::Find(name);
        // Names without a definition and fish that aren't grown are left out. Counts of one kind
        // add up over the places: two in the bag, one on the board and three in the pool make 6.
        if (kind && PetBagUtil::IsGrown(*kind)) found[kind->Rarity->Rareness][name] += count;
    };
    for (const SaveData_BagDrawn& each : BagDrawnManager::Instance()->Fish())
        add(each.BagDrawnPrefabName, each.BagDrawnCount);
    for (const DrawnObject* each : DrawnObject::ObjectsOf(CategoryID::Fish))
        if (!each->Dead()) add(each->Definition->PrefabName, 1);
    for (const SaveData_BagDrawn& each : m_FishPoolList) add(each.BagDrawnPrefabName, each.BagDrawnCount);
    return found;
}

void FishIslandManager::CreatFishExchangeGift(const MatchObjectDefinition& material,
                                              const MatchObjectDefinition& wanted, SceneObject& from) {
    const std::string& name = material.PrefabName;
    auto swims = [&](const SaveData_BagDrawn& each) { return each.BagDrawnPrefabName == name; };
    DrawnObject::List onBoard = DrawnObject::ObjectsOf(&material);
    // Dead objects may still be listed, but can't be used as payment.
    std::erase_if(onBoard, [](const DrawnObject* each) { return each->Dead(); });
    // One fish is paid, from the bag if possible, then from the pool, then from the board. If none
    // is found, it returns before the gift is given.
    if (!BagDrawnManager::Instance()->TakeFish(name)) {
        // Looked up first because RemoveFishFromPool doesn't tell whether it found one.
        if (std::any_of(m_FishPoolList.begin(), m_FishPoolList.end(), swims))
            RemoveFishFromPool(name);
        else if (!onBoard.empty())
            onBoard.front()->DestroyDrawnObject();
        else
            return;
    }
    // The rarity is read from the first member of the wanted fish's chain, not from the wanted
    // fish itself. Epic is used when there is no such member or it has no rarity.
    const MatchObjectDefinition* first = DiscoveryChainManager::GetChainSiblingAtIndex(&wanted, 1);
    RarityID rarity = first && first->Rarity ? first->Rarity->Rareness : RarityID::Epic;
    Gain(Reward(ChainNameManager::GetExchangeSingleGiftName(rarity, wanted.ItemLevel), 1, ConstUtils::Level_Ocean),
         from);
}

void FishIslandManager::ExchangeAllFishGift(const std::string& kind, Vec2 position, int count) {
    for (int i = 0; i < count; ++i)
        if (DrawnObject* made = DrawnObject::CreateAtPointBySameName(kind, position)) made->MainInitialization();
}

// ---- joining the game ----

static FishIslandManager& Fish() { return *FishIslandManager::Instance(); }
static bool IsHere(const Level& level) { return level.Data().m_SubislandType == SubislandType::Fish; }
// Merges and gifts happen on every island, also without fish, so the island is checked here.
// Several in quick succession share one delayed check.
static void CheckHere() {
    if (Game::CurrentLevel() && IsHere(*Game::CurrentLevel())) Fish().CheckFeedSoon();
}

static const bool joined[]{
    CollectShares::Keep<int>(
        8, "kelp", [] { return Fish().m_KelpCount; }, [](int saved) { Fish().m_KelpCount = saved; }),
    CollectShares::Keep<int>(
        9, "fed fish", [] { return Fish().m_FeedCount; }, [](int saved) { Fish().m_FeedCount = saved; }),
    LevelShares::Join(
        "fish of the lagoon",
        [](SaveData_Level& record, const Level&) { record.FishPoolDataList = Fish().m_FishPoolList; },
        [](const SaveData_Level& record, Level&) { Fish().m_FishPoolList = record.FishPoolDataList; }),
    Moments::LevelBegins.Join("fish",
                              [](Level& level) {
                                  // Only on the fish island are swimming fish made from the
                                  // restored list.
                                  if (IsHere(level)) Fish().CreatFishInPool();
                              }),
    Moments::LevelEntered.Join(LevelTurn::FishFeeding, "fish",
                               [](Level& level) {
                                   // On entering, the hints are hung at once, without the two
                                   // seconds' wait.
                                   if (IsHere(level)) Fish().CheckFeedAllFish();
                               }),
    Moments::Merged.Join(MergeTurn::Fish, "fish", [](const Merge&, DrawnObject&) { CheckHere(); }),
    Moments::GaveOut.Join("fish", [](DrawnObject&) { CheckHere(); }),
    Moments::SceneLeft.Join("fish", [] { Fish().ResetData(); }),
};
