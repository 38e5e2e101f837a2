/*
 * Turns what the player does on the board into rewards, by a table with one row for each object
 * name. A deed finds its row, takes a number from it, by step or times a count, and pays it out in
 * several ways: experience and coins fly to the HUD, activity and sun tokens drop on the board,
 * and points go to a running race. The tables are read during the load sequence. Merging and
 * collecting arrive by Moments, joined at the end; the other gains are called directly.
 */
#include "features/levels/LevelExpManager.h"

#include "features/activities/ActivityTokens.h"
#include "features/activities/schedule/MainlandActivityManager.h"
#include "features/race/Race.h"
#include "game/assets/ABGameManager.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/economy/Currencies.h"
#include "game/economy/ItemData.h"
#include "game/goals/Goal.h"
#include "game/lands/TravelManager.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootOrb.h"
#include "game/objects/merge/ObjectMerging.h"
#include "game/ui/flights/FlyTween.h"
#include "game/ui/hud/Hud.h"

// ---- tables ----

void LevelExpManager::LoadExpData() {
    // Cleared here and not in the overload, which runs once for each table: cleared there, every
    // table would wipe out the one before it.
    m_DrawnObjectExpDataList.Clear();
    LoadExpData("_Data_Drawn Object Exp");
    ABGameManager::EachTable("_Data_Drawn Object Exp", [](const std::string& table) { LoadExpData(table); });
}

// Adds the rows of one table to those already held. The four columns read through Optional may be
// absent from a table; the others are asked for outright.
void LevelExpManager::LoadExpData(const std::string& table) {
    ReadTables({table}, "DrawnPrefabName", [](const ExcelRow& row) {
        // The strings are column headings in the tables. ExcavateExpLitst is spelled this way
        // there too, so it can't be renamed here alone.
        m_DrawnObjectExpDataList.Add(row["DrawnPrefabName"],
                                     {.ID = row["ID"],
                                      .DrawnPrefabName = row["DrawnPrefabName"],
                                      .MergeExp = row["MergeExp"],
                                      .MergeCoin = row["MergeCoin"],
                                      .CollectExp = row["CollectExp"],
                                      .BuildExpList = row["BuildExpList"],
                                      .BuildCoinList = row["BuildCoinList"],
                                      .ExcavateExpLitst = row["ExcavateExpLitst"],
                                      .MergeActivityExp = row["MergeActivityExp"],
                                      .BuildActivityExp = row["BuildActivityExp"],
                                      .ExcavateActivityExpList = row["ExcavateActivityExpList"],
                                      .GiftActivityOpenExp = row["GiftActivityOpenExp"],
                                      .GiftActivityMergeExp = row["GiftActivityMergeExp"],
                                      .MainActivityCollectExp = row.Optional("MainActivityCollectExp"),
                                      .MainActivityMergeSunExp = row.Optional("MainActivityMergeSunExp"),
                                      .MainActivityBuildSunExp = row.Optional("MainActivityBuildSunExp"),
                                      .MainActivityExchangeSunExp = row.Optional("MainActivityExchangeSunExp")});
    });
}

// ---- gains ----

CurrencyID LevelExpManager::GetCurrencyID() {
    // No level and a home area both count as the main island, and this is settled before the two
    // special islands are asked about. Any other level falls through to the main experience as
    // well.
    const Level* level = Game::CurrentLevel();
    if (!level || level->Data().IsAHomeArea) return CurrencyID::MainLevelExp;
    if (level->IsHaskHouse()) return CurrencyID::HaskLevelExp;
    return level->IsOceanLevel() ? CurrencyID::OceanLevelExp : CurrencyID::MainLevelExp;
}

// The flight credits the amount. It starts where the object was, which may be gone by then.
static void Fly(CurrencyID currency, int amount, SceneObject* start) {
    // A 0 from the table means that this deed earns nothing of this kind, so callers needn't
    // check.
    if (amount < 1) return;
    Hud* hud = Hud::Instance();
    SceneObject* from = hud ? FlyTween::GetTempAutoHide(start) : nullptr;
    if (from)
        hud->PlayCurrencyTween(currency, amount, *from, FliesFrom::Board);
    else
        ItemData::AddItem({currency, amount});
}

// Where the level has no levels to rise through (MaxLevel is 0), experience is dropped altogether
// and not passed on to the main island.
static void FlyExp(int amount, SceneObject* start) {
    const Level* level = Game::CurrentLevel();
    if (level && level->MaxLevel() > 0) Fly(LevelExpManager::GetCurrencyID(), amount, start);
}

// A token needs a place to lie. Without a start object it is simply not made, whereas Fly would
// still credit its amount.
static void DropToken(UIActivityEnum activity, int amount, SceneObject* start) {
    if (amount > 0 && start) ActivityToken::CreatActivityDrwan(activity, amount, start->Position());
}
static void DropSunToken(int amount, SceneObject* start) {
    if (amount > 0 && start) ActivityToken::CreatMainActivitySunDrawn(amount, start->Position());
}

// Pays for count things at once: with a MergeExp of 3 and a count of 2, one flight brings 6.
void LevelExpManager::AddMergeExp(const std::string& outputName, SceneObject* start, int count) {
    const Row* row = GetDrawnExpData(outputName);
    if (!row) return;
    FlyExp(row->MergeExp * count, start);
    Fly(CurrencyID::Emblems, row->MergeCoin * count, start);
    DropToken(UIActivityEnum::合成活动, row->MergeActivityExp * count, start);
    // The same number serves twice, as a token on the board and as race points; AddActivityRaceExp
    // decides for itself whether a race wants them.
    AddActivityRaceExp(UIActivityEnum::合成活动, row->MergeActivityExp * count, start);
    const MatchObjectDefinition* kind = MatchObjectDefinition::Find(outputName);
    // Gifts earn a second token on top of the merge token, from a column of their own.
    if (kind && kind->HasCategory(CategoryID::Gift))
        DropToken(UIActivityEnum::礼包活动, row->GiftActivityMergeExp * count, start);
    // GetMainActivitySunValue is 0 while the activity isn't running, so the product is too and no
    // token drops.
    DropSunToken(GetMainActivitySunValue(UIActivityEnum::合成活动, outputName) * count, start);
}

void LevelExpManager::AddCollectExp(const std::string& name, SceneObject* start) { FlyExp(GetCollectExp(name), start); }

// Experience, coins and activity tokens go by the step that was finished. The sun value is a
// single number, so it is the same at every step.
void LevelExpManager::AddBuildExp(const MatchObjectDefinition& definition, int step, SceneObject* start) {
    const std::string& name = definition.PrefabName;
    FlyExp(GetBuildExp(name, step), start);
    Fly(CurrencyID::Emblems, GetBuildCoin(name, step), start);
    DropToken(UIActivityEnum::修建活动, GetBuildActivityExp(name, step), start);
    AddActivityRaceExp(UIActivityEnum::修建活动, GetBuildActivityExp(name, step), start);
    DropSunToken(GetMainActivitySunValue(UIActivityEnum::修建活动, name), start);
}

// Pays in home areas only. Race points for digging aren't included: they go through
// AddExcavateBattleExp, which has no such limit and must be called on its own.
void LevelExpManager::AddExcavateExp(const std::string& name, int step, SceneObject* start) {
    if (!Game::InAHomeArea()) return;
    FlyExp(GetExcavateExp(name, step), start);
    DropToken(UIActivityEnum::挖掘活动, GetExcavateActivityExp(name, step), start);
}

// The amount stands in the goal itself, so no row is needed in the table.
void LevelExpManager::AddUnfogExp(const Goal& goal, SceneObject* start) { FlyExp(goal.UnfogExp, start); }

void LevelExpManager::AddGiftActivityOpenExp(const std::string& name, SceneObject* start) {
    DropToken(UIActivityEnum::礼包活动, GetGiftOpenActivityExp(name), start);
}

void LevelExpManager::AddExcavateBattleExp(const std::string& name, int step, SceneObject* start) {
    AddActivityRaceExp(UIActivityEnum::挖掘活动, GetExcavateActivityExp(name, step), start);
}

// The land being played must hold races by deeds, have a race on and count this activity;
// otherwise nothing happens. The score is added even without a start object, which matters only
// for the picture of the points.
void LevelExpManager::AddActivityRaceExp(UIActivityEnum activity, int amount, SceneObject* start) {
    Hud* hud = Hud::Instance();
    if (!hud || amount < 1 || !Land::Of(hud->curLandType).racesByDeeds) return;
    Race* race = Race::On(hud->curLandType);
    if (!race || !race->Counts(activity)) return;
    race->AddScore(amount);
    if (start) race->PlayPoints(amount, *start, FliesFrom::Board);
}

// The check is for the row, not for the amount: a kind whose row says 0 experience still adds its
// piece.
void LevelExpManager::AddMainActivityCollectExp(const std::string& name) {
    if (!GetDrawnExpData(name)) return;
    MainlandActivityManager::buildMgr.track.AddExp(GetMainActivityCollectExp(name));
    MainlandActivityManager::buildMgr.AddPieceCount(1);
}

void LevelExpManager::AddMainActivitySunValue(int amount) { Currencies::Credit(CurrencyID::Sun, amount); }

// ---- what a kind of object is worth ----

int LevelExpManager::Worth(const std::string& name, int Row::*value) {
    const Row* row = GetDrawnExpData(name);
    return row ? row->*value : 0;
}
// The last step's worth holds for all that follow: some digs never end.
int LevelExpManager::Worth(const std::string& name, std::vector<int> Row::*steps, int step) {
    // For a list of 5, 8, 12, step 1 gives 8 and step 7 gives 12. The empty list has to be ruled
    // out first, since size() - 1 would wrap round to a huge index.
    const Row* row = GetDrawnExpData(name);
    if (!row || step < 0 || (row->*steps).empty()) return 0;
    return (row->*steps)[std::min(size_t(step), (row->*steps).size() - 1)];
}
int LevelExpManager::GetMainActivitySunValue(UIActivityEnum activity, const std::string& name) {
    const Row* row = GetDrawnExpData(name);
    if (!row || !MainlandActivityManager::waterDropMgr.IsTriggle()) return 0;
    const MatchObjectDefinition* kind = MatchObjectDefinition::Find(name);
    // Only the first level name of the kind is looked at; a kind that names no level has no sun to
    // give.
    if (!kind || kind->LevelName.empty() || !MainlandActivityManager::IsActivityInTime(kind->LevelName.front()))
        return 0;
    // Whatever isn't building gets the merge value, so a new kind of deed would silently be paid
    // as a merge.
    return activity == UIActivityEnum::修建活动 ? row->MainActivityBuildSunExp : row->MainActivityMergeSunExp;
}

// The value is of no use; initialising it is what registers these handlers at program start.
static const bool joined[]{
    LoadSequence::Join("experience", [] { LevelExpManager::LoadExpData(); }),
    Moments::Merged.Join(MergeTurn::Experience, "merge experience",
                         [](const Merge& merge, DrawnObject& made) {
                             // The merge's rolls are the count, so a merge that makes several
                             // things is paid in one call.
                             LevelExpManager::AddMergeExp(LootOrb::KindOf(made).PrefabName, made.m_root,
                                                          merge.tally.rolls);
                         }),
    Moments::Collected.Join(
        "experience",
        [](DrawnObject& object) { LevelExpManager::AddCollectExp(object.Definition->PrefabName, object.m_root); }),
};
