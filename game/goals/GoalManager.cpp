/*
 * Sorts the goals of the tables into the lists of their levels, then turns what happens in the
 * current level into progress. Some events add one to the goals they match, others set a goal to a
 * total read from the game, so that repeating them adds nothing. Counting of events waits on a
 * lock that DisableGoalProgression lowers and EnableGoalProgression raises, while the catching up
 * on entering a level doesn't ask for it. The constants at the end sign these functions up with
 * the load sequence, the moments and the action handler.
 */
#include "game/goals/GoalManager.h"

#include "game/assets/ABGameManager.h"
#include "game/board/Board.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"
#include "game/core/Questions.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/economy/Currencies.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/save/records/LevelRecords.h"

using Type = GameActionTypeID;

// ---- the tables ----

// Into the lists of its level.
static void Register(const std::shared_ptr<Goal>& goal) {
    LevelData* level = LevelDataManager::Item(goal->LevelID);
    // A goal whose level is unknown stays in AllGoals, but in no list of a level, and adds to no
    // total.
    if (!level) return;
    level->TryVerifyUniqueLocalID_AndAddToGoalIDMap(goal);
    // Asked before the kind of level, so a fog goal of a home area doesn't end up among the chain
    // goals and adds no star.
    if (goal->IsFogGoal())
        level->FogGoals.Add(goal->FogGroup, goal);
    else if (level->IsAHomeArea || level->IsEventLevel()) {
        level->AddChainGoal(goal);
        if (goal->ChainQuestNumber) ++LevelDataManager::TotalHomeStarsPossible;
    } else if (goal->ChainID != Enums::GoalChainID::NONE)
        Log::Error(
            "Normal Levels aren't supposed to have goals with Chain IDs set! They are only supposed to have a max "
            "of 3 goals!");
    else {
        level->ActiveStarGoals.push_back(goal);
        ++LevelDataManager::TotalLevelStarsPossible;
    }
}

void GoalManager::LoadGoals() {
    // The list and the totals start anew, since Register only adds to them.
    AllGoals.clear();
    ChargeIslandDataList.Clear();
    LevelDataManager::TotalLevelStarsPossible = LevelDataManager::TotalHomeStarsPossible = 0;
    LoadGoalData("_Data_Goals");
    ABGameManager::EachTable("_Data_Goals", LoadGoalData);
    ReadTables({"_Data_ChargeIsland"}, "ID", [](const ExcelRow& row) {
        // The type decides how the one column ChargeVlaue is read. With type 1 a value of 50
        // becomes ChargeCount 50 and no purchase ID; with another type the count is 0 and the text
        // is kept as the purchase ID.
        bool gems = int(row["ChargeType"]) == 1;
        ChargeIslandDataList.Add(row["ID"], {.ID = row["ID"],
                                             .IslandNameKey = row["IslandNameKey"],
                                             .ChargeType = row["ChargeType"],
                                             .ChargeCount = gems ? int(row["ChargeVlaue"]) : 0,
                                             .ChargePurchaseID = gems ? "" : row["ChargeVlaue"].String(),
                                             .IslandDrawnNameList = row["IslandDrawnNameList"],
                                             .IslandDrawnCountList = row["IslandDrawnCountList"]});
    });
}

// Adds to AllGoals without clearing it, so it can run for one table after another.
void GoalManager::LoadGoalData(const std::string& table) {
    ReadTables({table}, "Level ID", [](const ExcelRow& row) {
        AllGoals.push_back(std::make_shared<Goal>(row));
        Register(AllGoals.back());
    });
}

// ---- those of the current level ----

GoalManager::Goals GoalManager::StarGoals() {
    // The caller gets a copy of the list. A loop over it isn't disturbed when a goal that
    // completes changes the list of the level.
    const Level* level = Game::CurrentLevel();
    return level ? level->Data().ActiveStarGoals : Goals();
}

GoalManager::Goals GoalManager::FogGoals() {
    Goals goals;
    if (const Level* level = Game::CurrentLevel())
        for (auto [group, goal] : level->Data().FogGoals) goals.push_back(goal);
    return goals;
}

bool GoalManager::ProgressAllowed() {
    const Level* level = Game::CurrentLevel();
    // The lock counts, so calls may be nested: two Disables bring it from 0 to -2, after one
    // Enable it is -1 and still refuses, and the second brings it back to 0.
    return level && s_progressAllowedLock >= 0 && level->AllowGoalProgress();
}

void GoalManager::EnableGoalProgression() {
    ++s_progressAllowedLock;
    // Changes of the score were dropped while the lock was down. ScoreUpdated asks the lock
    // itself, so with nested calls only the last one has an effect.
    ScoreUpdated();
}

// ---- counting ----

// Each uncompleted star goal of that kind.
template <class Use>
static void ForStarGoals(Type type, Use&& use) {
    for (const auto& goal : GoalManager::StarGoals())
        if (goal->GoalType == type && !goal->Complete()) use(*goal);
}

static void CountAction(Type action, DrawnObject* object) {
    if (!object || !GoalManager::ProgressAllowed()) return;
    const MatchObjectDefinition& kind = *object->Definition;
    // Read before the star goals count, so that what follows from a completed goal can't alter the
    // answer.
    bool lives = !object->Dead();
    ForStarGoals(action, [&](Goal& goal) {
        if (goal.IsAbout(kind)) goal.SatisfyOnce();
        if (goal.IsAboutCategoryOf(kind)) goal.SatisfyOnce();
    });
    // A dead object has counted for star goals by now, but it doesn't count for fog goals. Those
    // also go by the kind alone, not by its category.
    if (!lives) return;
    for (const auto& goal : GoalManager::FogGoals())
        if (goal->GoalType == action && !goal->Complete() && goal->IsAbout(kind)) goal->SatisfyOnce();
}

static int CountLiving(const DrawnObject::List& objects) {
    return int(std::count_if(objects.begin(), objects.end(), [](const DrawnObject* each) {
        return !each->Dead() && !each->IsIcon && each->State() != MatchStateID::Keyhole;
    }));
}

// The kind comes first; the category is asked only when PrefabName finds no definition. With
// neither, the count stays as it is.
static void CountObjectsFor(Goal& goal) {
    if (const auto* kind = MatchObjectDefinition::Find(goal.PrefabName))
        goal.SetSatisfactionCount(CountLiving(DrawnObject::ObjectsOf(kind)));
    else if (goal.TargetCategory != CategoryID::NONE)
        goal.SetSatisfactionCount(CountLiving(DrawnObject::ObjectsOf(goal.TargetCategory)));
}

void GoalManager::HaveObjects(DrawnObject& object) {
    if (!ProgressAllowed()) return;
    // Counts afresh instead of adding one: when a fourth living object joins three, the goal is
    // set to 4, however often the event comes.
    ForStarGoals(Type::Have, [&](Goal& goal) {
        if (goal.IsAbout(*object.Definition) || goal.IsAboutCategoryOf(*object.Definition)) CountObjectsFor(goal);
    });
    // ProgressAllowed has already made sure that there is a current level.
    if (object.Definition->PrefabName == Game::CurrentLevel()->Data().LevelCompletion_PrefabName)
        CheckForLevelCompletion(DrawnObject::ObjectsOf(object.Definition));
}

// Doesn't ask the lock. Without a level the list is empty and nothing happens.
void GoalManager::HomeLoaded_RefreshHaveObjectGoals() { ForStarGoals(Type::Have, CountObjectsFor); }

void GoalManager::RefreshActiveGoals() {
    Board& board = *Board::Instance();
    ForStarGoals(Type::HaveHealedLand, [&](Goal& goal) { goal.SetSatisfactionCount(int(board.LivingCells.size())); });
    // Nothing is left to heal.
    if (board.HasDeadCells() || Questions::HidesDeadLand()) return;
    // These goals need dead land to move on, so they would stay open for good. Completed ones are
    // left alone by ForStarGoals.
    for (Type type : {Type::HealLandCell, Type::HealAllLand, Type::HealDeadLandWithMatch, Type::MatchOnDeadLand})
        ForStarGoals(type, [](Goal& goal) { goal.Skip(); });
}

void GoalManager::HealLandCell() {
    if (!ProgressAllowed()) return;
    // Counts before the refresh, so that the last healed cell still goes to these goals before the
    // open ones are skipped.
    ForStarGoals(Type::HealLandCell, [](Goal& goal) { goal.SatisfyOnce(); });
    RefreshActiveGoals();
}

void GoalManager::MatchOnDeadLand(DrawnObject& object) {
    if (!ProgressAllowed()) return;
    // For this type the object doesn't matter; for MatchOnDeadLand it must fit the goal, which
    // CountAction checks, for fog goals too.
    ForStarGoals(Type::HealDeadLandWithMatch, [](Goal& goal) { goal.SatisfyOnce(); });
    CountAction(Type::MatchOnDeadLand, &object);
}

void GoalManager::GrubbetKilled() {
    if (ProgressAllowed()) ForStarGoals(Type::KillGrubbets, [](Goal& goal) { goal.SatisfyOnce(); });
}

void GoalManager::ScoreUpdated() {
    if (!ProgressAllowed()) return;
    // The total is set, not the gain, so updates that were missed are made up by the next one.
    int score = Game::CurrentLevel()->curExp;
    ForStarGoals(Type::Score, [&](Goal& goal) { goal.SetSatisfactionCount(score); });
}

static bool CountsDragonPower(Type type) {
    return type == Type::DragonPower || type == Type::PremiumLand || type == Type::PremiumLand2 ||
           type == Type::PremiumLand3;
}
void GoalManager::DragonPowerChanged() {
    if (!ProgressAllowed()) return;
    for (const auto& goal : FogGoals())
        if (!goal->Complete() && CountsDragonPower(goal->GoalType))
            goal->SetSatisfactionCount(DrawnObject::TotalDragonPower);
    // Refreshes the fog goals that depend on currencies in the same go.
    WinnwerCountChange();
}

void GoalManager::WinnwerCountChange() {
    if (!ProgressAllowed()) return;
    for (const auto& goal : FogGoals()) {
        if (goal->GoalType == Type::Winnower) goal->SetSatisfactionCount(Currencies::Winnower());
        if (goal->GoalType == Type::Sun) goal->SetSatisfactionCount(Currencies::WaterCount());
    }
}

// Catches up with what was discovered before this level was entered, without asking the lock.
void GoalManager::CheckFirstGoal() {
    for (const auto& goal : FogGoals()) {
        const auto* kind =
            goal->GoalType == Type::GetNewMeitrial ? MatchObjectDefinition::Find(goal->PrefabName) : nullptr;
        // Relies on the order of the states: JustDiscoveredAndUnlockable and whatever follows it
        // count as found.
        if (kind && !goal->Complete() && kind->m_discoveryState >= DiscoveryItemStateID::JustDiscoveredAndUnlockable)
            goal->SatisfyOnce();
    }
}

// Leaves out only the dead, while CountLiving also drops icons and keyholes. While progress is
// allowed, LevelCompleted is called at each count that reaches the amount, not just at the first.
void GoalManager::CheckForLevelCompletion(const std::vector<DrawnObject*>& objects) {
    if (!ProgressAllowed()) return;
    auto living = std::count_if(objects.begin(), objects.end(), [](const DrawnObject* each) { return !each->Dead(); });
    if (living >= Game::CurrentLevel()->Data().LevelCompletion_PrefabAmount) Game::Instance()->LevelCompleted();
}

// ---- anew, and from a save ----

void GoalManager::ResetCurrentGoals() {
    const Level* level = Game::CurrentLevel();
    if (!level) return;
    // Goes through the ID map rather than the active list, so fog goals and chain goals that
    // aren't active now are reset too.
    for (auto [id, goal] : level->Data().AllGoalsIDMap) goal->Reset();
}

void GoalManager::InitActiveGoalsWithSaveFileData(const std::string& levelID) {
    LevelData* level = LevelDataManager::Item(levelID);
    // A level that already has active star goals is left alone, and its save isn't even loaded.
    auto saved = level && level->ActiveStarGoals.empty() ? Level::LoadSaveFileWithID(levelID) : nullptr;
    if (!saved) return;
    // Goals are matched by their local ID; a saved one that the level doesn't know is passed over.
    for (const SaveData_Goal& goal : saved->m_goals)
        if (auto known = level->AllGoalsIDMap[goal.m_localID]) known->InitFromSaveData(goal);
    // Comes last, so that the saved state of the goals is in place when the active set is updated.
    level->TryUpdateActiveGoalSetIfChainsExist();
}

// ---- joining the game ----

static const bool loads = LoadSequence::Join("goals", GoalManager::LoadGoals);
static const bool onHome = Moments::LevelEntered.Join(LevelTurn::Goals, "goals", [](Level& level) {
    if (level.Data().IsAHomeArea) GoalManager::HomeLoaded_RefreshHaveObjectGoals();
});
static const bool afterObjects =
    Moments::LevelEntered.Join(LevelTurn::FirstGoal, "goals", [](Level&) { GoalManager::CheckFirstGoal(); });
static const bool countsMills = Moments::AmountChanged.Join("fog goals", [](CurrencyID currency) {
    if (currency == CurrencyID::Sun || currency == CurrencyID::Winnower) GoalManager::WinnwerCountChange();
});
static const bool countsObjects = Moments::ObjectLives.Join("goals", GoalManager::HaveObjects);
// The comma drops the result of Add; the constant exists only so that the handler is joined when
// the program starts.
static const bool countsActions = (GameActionHandler::OnAction.Add(nullptr, CountAction), true);
