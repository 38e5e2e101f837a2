// Jewelled eggs that the player has collected, six at most, each by the name of what it is: still unopened, one that
// lets him decide, or already the thing that he will get. Its setting switches it on.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/scene/Enumeration.h"
#include "engine/scene/Event.h"
#include "game/core/framework/TvABTestUtils.h"
#include "game/core/tables/Range.h"
#include "game/economy/ItemData.h"

class TvEggBankManager {
public:
    static constexpr int MaxEggs = 6;
    static constexpr const char *unopened = "JeweledEggNormal", *decision = "JeweledEggDecision";
    static inline std::vector<std::string> CollectedEggs;
    static inline Event<> Updated;

    static TvEggBankVariant GetAbTestVariant();
    static bool IsFeatureActive() { return GetAbTestVariant().isEnabled; }
    static int GetCost();  // in gems

    static int GetCollectedEggsCount() { return int(CollectedEggs.size()); }
    static bool IsFull() { return GetCollectedEggsCount() >= MaxEggs; }
    static bool IsClosed(const std::string& egg) { return egg == unopened || egg == decision; }
    static bool HasToBeOpened();  // some egg must be opened first
    static std::string GetRandomEggName();

    // False when there is no room for it.
    static bool AddEgg(bool updateInstantly);
    static void Open(int egg, const std::string& name);
    // Everything; the bank is empty then.
    static std::vector<std::string> OpenBank();
};

// What drops eggs, and what is in them: "_Data_EggBankDropRates", "_Data_EggBankEggContent",
// "_Data_EggBankMysteryItems".
ENUMERATION(TvEggBankItemDropEvent, None, DailyChest, Miren)
ENUMERATION(EggContentSlot, None, Unopened, Decision1, Decision2, Decision3)
ENUMERATION(SpecialSelector, None, Dupe, Purchased, PurchasedWeighted)

class TvEggBankItemDropManager {
public:
    static void Init();
    static std::vector<std::string> TrySpawnEggBankItems(TvEggBankItemDropEvent dropEvent);
    // A thing for a slot; none without rows, or where their categories hold nothing.
    static std::string Draw(EggContentSlot slot);
    static ItemAmountPair GetRandomMysteryEggLoot();
    struct MysteryLoot {
        std::string prefabId;
        int weight;
        RangeI rangeDrop;
    };
    static inline std::vector<MysteryLoot> MysteryEggLoots;

private:
    struct TvEggBankEggContentData {
        std::string Type;  // a thing, or categories
        SpecialSelector Selector = SpecialSelector::None;
        float Chance = 0;
    };
    static inline std::map<TvEggBankItemDropEvent, std::vector<std::pair<int, float>>> DropChances;  // counts
    static inline std::map<EggContentSlot, std::vector<TvEggBankEggContentData>> EggContent;
};
