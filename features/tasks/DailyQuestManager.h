// The trade that a visitor offers on the home island: so many things of a kind for a rucksack with something else. She
// comes by ship. Nothing chooses a quest yet; one in a save can be played to its end.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Ref.h"
#include "engine/text/Date.h"
#include "game/core/tables/Range.h"
#include "game/objects/loot/LootTableRef.h"
#include "game/save/records/SaveFields.h"

class DrawnObject;
class ExcelRow;
class MatchObjectDefinition;

struct DailyQuestData {
    explicit DailyQuestData(const ExcelRow& row);
    std::string questId;
    RangeI levelRange;  // of the levels that were won; the upper end doesn't belong to it
    int weight;
    std::string requestedItemId;
    RangeI requestItemCount;
    LootTableRef rewardLootTable;
    int rewardItemCount;
    float bonusChance;  // 1 is always
    LootTableRef bonusLootTable;
    int bonusItemCount;
};

struct SaveData_DailyQuest {
    int numOfTimesPlayerEnteredCamp = 0, numOfQuestsCompleted = 0;
    bool isEnabled = false, hasFeature = false, playerHasLookedAtQuest = false;
    int64_t lastRefreshTime = 0;  // when the last one was chosen, as a file time
    std::string previousQuestId;

    // ---- the present one ----
    bool hasActiveQuest = false;
    std::string questId, questTextKey, requestedItemId;
    int requestedItemCount = 0, collectedItemCount = 0;
    std::string rewardedItemId;
    int rewardItemCount = 0;
    float bonusChance = 0;  // in percent
    std::string bonusItemId;
    int bonusItemCount = 0;

    static const SaveFields<SaveData_DailyQuest> fields;
};

class DailyQuestManager {
public:
    static inline SaveData_DailyQuest quest;
    static void Restore(const SaveData_DailyQuest& saved);

    // ---- the feature ----
    static bool IsEnabled() { return quest.isEnabled; }
    static bool CanEnable();
    static void Enable() { quest.isEnabled = true; }

    // ---- choosing ----
    static void ChooseNewQuest();
    static const DailyQuestData* GetRandomQuest(const std::vector<const DailyQuestData*>& pool);
    static bool ShouldRefresh();
    static Date GetNextRefreshTime();
    static TimeSpan GetTimeRemaining();  // below 0 once it is due
    static std::string GetTimeRemainingFormatted();

    // ---- the present one ----
    static bool HasQuest() { return quest.hasActiveQuest; }
    static bool IsCompleted() { return quest.collectedItemCount >= quest.requestedItemCount; }
    static int GetRemainingItemCount() { return quest.requestedItemCount - quest.collectedItemCount; }
    static int GetCountOfRequestedItemAvailableInCamp();  // as far as they are needed
    static int GetBonusChance();                          // in whole percent
    static std::string GetQuestText() { return "Script/" + quest.questTextKey; }
    static const MatchObjectDefinition* GetRequestedItemDefinition();
    static const MatchObjectDefinition* GetRewardItemDefinition();
    static void OnQuestPopupOpen() { quest.playerHasLookedAtQuest = true; }

    // ---- the ship ----
    static DrawnObject* GetShip();
    static void SpawnShip();
    static void OnTap();

    // ---- the trade ----
    // The things fly to the ship.
    static void CollectAvailableItemsFromCamp();
    static void CompleteQuest();

private:
    static void CollectItems();
};
