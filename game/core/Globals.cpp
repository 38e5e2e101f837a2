// The table of global variables.
#include "game/core/Globals.h"

#include "game/board/Board.h"
#include "game/board/Level.h"
#include "game/core/KessaryAppConfig.h"
#include "game/core/LoadSequence.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/economy/ChaliceTestManager.h"
#include "game/economy/Currencies.h"

// Fills the game's tunables from a table with one row for each variable. A list pairs the row
// names with the places their values go to, in this class and in others such as Level, LevelData
// and Currencies. Globals::Init checks the whole list against the table before it writes anything,
// then copies the values and at last turns minutes into seconds. It isn't called directly here but
// joins the load sequence, so code that needs these numbers must run after that step.
DESCRIBE(Globals)

namespace {

// Where a variable goes: nowhere when a feature reads it; a currency stands for how much of it can be stored.
using Target = std::variant<std::monostate, int*, float*, bool*, std::string*, std::optional<RangeI>*,
                            std::optional<RangeF>*, CurrencyID>;
// The kind of target decides how the cell is read: a pointer to float takes a number, one to an
// optional range takes a range. A variable of a new type needs a new alternative in Target.
struct Variable {
    const char* name;
    Target target;
};

// Names must match the table to the letter, and every row is required, even one with an empty
// target: without "Max Concurrent Monsters Harvesting" the load fails although nothing is stored
// for it here.
const Variable variables[] = {
    {"Base Coin Storage", CurrencyID::Emblems},
    {"Base Stone Storage", CurrencyID::Stone},
    {"Base Premium Storage", CurrencyID::Premium},
    {"Base Life Storage", CurrencyID::Life},
    {"Base Worker Storage", CurrencyID::Worker},
    {"Chance of Free Item on Level Recomplete", &Globals::k_chanceToGetFreeItemOnLevelRecomplete},
    {"Max Concurrent Monsters Harvesting", {}},
    {"Speed Bonus Points Multiplier Range", &Level::s_speedBonusPointsMutliplierRange},
    {"Multiplier of Level Good Time to get Default Best Time", &LevelData::k_goodTimeMultForDefaultBestTime},
    {"Dead Tile Revival Points Multiplier On Level Win", &Level::s_winDeadTileRestorePointsMult},
    {"Dead Tile Revival Points Multiplier On Pull Object Off",
     &Cell::k_pointMultiplierForHealingDeadTileByPullingObjectFromIt},
    {"Tiles Left At Which To Add Level Dying VFX", &Board::k_tilesLeftAtWhichToAddLevelDyingVFX},
    {"Premium Cost per Energy", &Currencies::k_energyCostInPremium},
    {"Energy Every N Minutes", &Currencies::k_energyEveryNSeconds},
    {"DropBonusPoints_InHomeLevels", &Globals::DropBonusPoints_InHomeLevels},
    {"DropBonusPoints_InAwayLevels", &Globals::DropBonusPoints_InAwayLevels},
    {"DropBonusPoints_MinStars", &Globals::DropBonusPoints_MinStars},
    {"Rare Egg Chance in Level Rewards", &Globals::k_rareEggChance},
    {"Pick and Choose Rewards: Elite Nest Chance", &Globals::k_pickAndChoose_EliteNestChance},
    {"Pick and Choose Rewards: Exalted Nest Chance", &Globals::k_pickAndChoose_ExaltedNestChance},
    {"Pick and Choose Rewards: Basic Egg Free Chance", &Globals::k_pickAndChoose_BasicEggIsFreeChance},
    {"Pick and Choose Rewards: Basic Egg Free Chance - Victory Chests",
     &Globals::k_pickAndChoose_BasicEggIsFreeChance_VictoryChest},
    {"Pick and Choose Rewards: Chance of Basic Egg if Not Free", &Globals::k_pickAndChoose_ChanceOfBasicEggIfNotFree},
    {"Level_Progress_Reward_2", &LevelData::k_levelProgressReward2},
    {"Level_Progress_Reward_3", &LevelData::k_levelProgressReward3},
    {"Level_WinsToReward1", &LevelData::k_baseWinsToReward1},
    {"Level_WinsToReward2", &LevelData::k_baseWinsToReward2},
    {"Level_WinsToReward3", &LevelData::k_baseWinsToReward3},
    {"Level_WinsToReward_Inc", &LevelData::k_winRequirementIncrement},
    {"BringHome_CountRangePerNormalFreeItem", &LevelData::k_countRangePerNormalFreeItem},
    {"BringHome_ChanceOfFreeNestChest", &LevelData::k_chanceOfFreeEggChest},
    {"BringHome_ChanceOfFreeVaultInsteadOfChest", &LevelData::k_chanceOfFreeEggVaultInsteadOfChest},
    {"Premium Cost per Life", &Currencies::k_lifeCostPerEachInPremium},
    {"Premium Cost to refill Life", &Currencies::k_lifeCostToRefill},
    {"Life Every N Minutes", &Currencies::k_lifeEveryNSeconds},
    {"Booster_Initial_Value_Shovel", &Currencies::k_Booster_Initial_Value_Shovel},
    {"Booster_Initial_Value_Bomb", &Currencies::k_Booster_Initial_Value_Bomb},
    {"Booster_Initial_Value_Swapper", &Currencies::k_Booster_Initial_Value_Swapper},
    {"Premium Cost per Shovel", &Currencies::k_PremiumCostShovel},
    {"Premium Cost per Bomb", &Currencies::k_PremiumCostBomb},
    {"Premium Cost per Swapper", &Currencies::k_PremiumCostSwapper},
    {"Premium Cost per Many Shovel", &Currencies::k_PremiumCostBundleShovel},
    {"Premium Cost per Many Bomb", &Currencies::k_PremiumCostBundleBomb},
    {"Premium Cost per Many Swapper", &Currencies::k_PremiumCostBundleSwapper},
    {"Shovel Bundle Size", &Currencies::k_ShovelBundleSize},
    {"Bomb Bundle Size", &Currencies::k_BombBundleSize},
    {"Swapper Bundle Size", &Currencies::k_SwapperBundleSize},
};

}  // namespace

void Globals::Init() {
    auto values = ExcelTextDatabase({k_DataResourceFileName}).GetTwoColumnDictionary("Variable", "Value");
    std::vector<std::string> missing;
    // Collects all missing names instead of stopping at the first, so one error tells everything
    // that has to be added, such as "_Data_Globals lacks Base Coin Storage, Bomb Bundle Size".
    for (const Variable& variable : variables)
        if (!values.ContainsKey(variable.name)) missing.push_back(variable.name);
    if (!missing.empty())
        throw std::runtime_error(fmt::format("{} lacks {}", k_DataResourceFileName, fmt::join(missing, ", ")));

    // In the order in which they are listed; the boosters' are fixed.
    using enum CurrencyID;
    // The zeros only take the places ahead of the boosters; the loop over the variables overwrites
    // all four. Worker isn't among them and gets its amount in that loop.
    for (CurrencyID currency : {Emblems, Stone, Premium, Life}) CurrencyBaseStorageAmounts.Set(currency, 0);
    // No row of the list has a booster as its target, so the 99 stays. The "Booster_Initial_Value"
    // rows go to other variables.
    for (CurrencyID booster : {Booster_Shovel, Booster_Bomb, Booster_Swapper})
        CurrencyBaseStorageAmounts.Set(booster, 99);
    for (const Variable& variable : variables) {
        // The check above has found every name, so the result is used without a test for none. If
        // that check is ever loosened, this line needs one.
        const ExcelCell& value = *values.Find(variable.name);
        if (auto* currency = std::get_if<CurrencyID>(&variable.target))
            CurrencyBaseStorageAmounts.Set(*currency, value);
        else
            std::visit(
                [&](auto target) {
                    // Writes through any kind of pointer, with the cell converted to the type
                    // behind it. The empty target isn't a pointer and is passed over; currencies
                    // were handled in the branch before. A new alternative that isn't a pointer
                    // would be skipped here without an error.
                    if constexpr (std::is_pointer_v<decltype(target)>) *target = value;
                },
                variable.target);
    }
    // The table counts in minutes, while the variable is in seconds: 30 becomes 1800. This must
    // follow the loop, which has just stored the plain minutes; for that reason a second Init
    // doesn't multiply twice.
    Currencies::k_lifeEveryNSeconds *= 60;
    // The minutes become seconds first, and what ChaliceTestManager returns for them is kept. The
    // final interval may therefore differ from the one in the table.
    Currencies::k_energyEveryNSeconds =
        ChaliceTestManager::GetChaliceRefreshDurationInSeconds(Currencies::k_energyEveryNSeconds * 60);
}

// Worked out from the app's configuration at each call, not read from the table, so it doesn't
// depend on Init.
float Globals::k_minDragonPowerMultiplierToDropT2ProxyChest() {
    return KessaryAppConfig::LOCKED_CHEST_TIER_CONST * KessaryAppConfig::LOCKED_CHEST_APPEARANCE_MULTIPLIER;
}

// The value itself isn't used. Its initializer runs when the program starts and enters Init in the
// load sequence, so no other code has to name this step.
static const bool loads = LoadSequence::Join("global variables", Globals::Init, true);
