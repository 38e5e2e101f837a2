/*
 * Connects GoalManager to moments of the game: entering a level, where home areas get a refresh of
 * their own, and changes of currency.
 */
#include "game/progression/GoalManager.h"

#include "game/board/Level.h"
#include "game/core/Moments.h"
#include "game/economy/CurrencyID.h"

static const bool onHome = Moments::LevelEntered.Join(LevelTurn::Goals, "goals", [](Level& level) {
    if (level.Data().IsAHomeArea) GoalManager::HomeLoaded_RefreshHaveObjectGoals();
});
static const bool afterObjects =
    Moments::LevelEntered.Join(LevelTurn::FirstGoal, "goals", [](Level&) { GoalManager::CheckFirstGoal(); });
static const bool countsMills = Moments::AmountChanged.Join("fog goals", [](CurrencyID currency) {
    // Other currencies are passed over here, so a change of coins doesn't reach the fog goals.
    if (currency == CurrencyID::Sun || currency == CurrencyID::Winnower) GoalManager::WinnwerCountChange();
});
