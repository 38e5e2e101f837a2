/*
 * Builds the record of one challenge from a table row: its reward, the price in gems for taking
 * that twice, and its time limit. The limit is first fitted to the variant of the game that is
 * switched on, so readers needn't know of variants. A reward that can't be found is logged and
 * left null, and the record is built all the same.
 */
#include "game/board/ChallengeLevelData.h"

#include <cmath>

#include "game/core/KessaryAppConfig.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/objects/definitions/MatchObjectDefinition.h"

// Halves go to the even second.
static float LimitFor(ChallengeLevelDifficultyID difficulty, float limit, float v1Limit) {
    bool isFirst = difficulty == ChallengeLevelDifficultyID::Level1;
    switch (KessaryAppConfig::CHALLENGE_LEVEL_VARIANT) {
        using enum ChallengeLevelV2VariantID;
        case Variant1_Easier:
            // 90 seconds give 112.5 and so 112, not 113.
            return std::nearbyint(1.25f * limit);
        case Variant2_Normal:
            return limit;
        case Variant3_Harder: {
            // One share for each difficulty, in their order; a fourth difficulty would need a
            // fourth share here.
            constexpr float shares[]{0.75f, 0.85f, 0.9f};
            return std::nearbyint(shares[int(difficulty)] * limit);
        }
        case Variant4_EasierFirstPartOnly:
            return isFirst ? std::nearbyint(1.25f * limit) : limit;
        case Variant5_V1TimesPlus2Levels:
            // Only the first challenge goes back to the older limit, and it is taken as given,
            // without rounding.
            return isFirst ? v1Limit : limit;
    }
    return limit;
}

ChallengeLevelData::ChallengeLevelData(const ExcelRow& row, const std::string& rewardColumn,
                                       const std::string& costColumn, float timeLimit,
                                       ChallengeLevelDifficultyID difficulty, float v1TimeLimit)
    : Difficulty(difficulty), TimeLimit(LimitFor(difficulty, timeLimit, v1TimeLimit)) {
    const std::string& reward = row.Optional(rewardColumn).String();
    Reward = MatchObjectDefinition::Find(reward);
    if (!Reward) Log::Info("Challenge Level Data cannot find reward by ID: {}", reward);
    RewardDupeCostGems = row.Optional(costColumn);
}
