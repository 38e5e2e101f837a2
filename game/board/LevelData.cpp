/*
 * Turns the rows of the level tables into level records and answers questions about them: rewards,
 * goals, stars, challenges and progress. A record reads its cells first, settles which save key it
 * uses and then takes over the saved statistics under that key. The manager fills its table from
 * the main sheet and then from the additional tables, links levels to those they unlock, points
 * the running level at its new row and counts the stars anew. Lists and links elsewhere in the
 * manager hold plain pointers into that table, so they are cleared or rebuilt whenever the rows
 * are.
 */
#include "game/board/LevelData.h"

#include "game/assets/ABGameManager.h"
#include "game/assets/GPABMgr.h"
#include "game/board/Level.h"
#include "game/board/land/Component_FilledWithDeath.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/KessaryAppConfig.h"
#include "game/core/LoadSequence.h"
#include "game/core/VersionCtrl.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/economy/Currencies.h"
#include "game/lands/Lands.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/hud/InLevel_UIEventHandler.h"

// ---- reading a row ----

namespace {

// None for an empty cell, so callers can use the result as a test for whether the reward is
// configured.
const MatchObjectDefinition* Definition(const ExcelCell& cell) {
    return cell.HasValue() ? MatchObjectDefinition::Find(cell.String()) : nullptr;
}

// An empty cell gives no parts. "a/b" gives "a" and "b", "a//b" keeps an empty part in the middle,
// but "a/" gives only "a", since the loop stops once nothing is left after the slash.
std::vector<std::string> BetweenSlashes(const ExcelCell& cell) {
    std::vector<std::string> parts;
    std::string_view rest = cell.String();
    while (!rest.empty()) {
        // Without a further slash find returns npos, which min turns into the remaining length, so
        // the last part runs to the end.
        size_t slash = std::min(rest.find('/'), rest.size());
        parts.emplace_back(rest.substr(0, slash));
        // The second min keeps the step past the slash within the text when there was no slash to
        // skip.
        rest.remove_prefix(std::min(slash + 1, rest.size()));
    }
    return parts;
}

std::vector<TvIndex> Points(const std::vector<std::array<int, 2>>& matrix) {
    std::vector<TvIndex> points;
    for (auto [x, y] : matrix) points.push_back({x, y});
    return points;
}

std::vector<std::vector<TvIndex>> PointLists(const ExcelCell& cell) {
    std::vector<std::vector<TvIndex>> lists;
    for (const auto& matrix : cell.MatrixList()) lists.push_back(Points(matrix));
    return lists;
}

// The tier is the start of both column names: "Good" reads "Good Mins" and "Good Secs", so 2 and
// 30 give 150 seconds.
float Seconds(const ExcelRow& row, const std::string& tier) {
    return row[tier + " Mins"].Float() * 60 + row[tier + " Secs"].Float();
}

// On which it stands when its turn comes; none for islands that stay.
LandType LandOf(const LevelData& level) {
    using enum LandType;
    // The tests run from the narrowest source to the broadest and the first match wins, so a level
    // of the GP pack that is also marked as a server level in its row still gets the GP land.
    if (VersionCtrl::isGPPack && GPABMgr::Instance()->ISGPServerLevel(level.LevelID)) return ActivityLand_GP;
    if (ABGameManager::IsChainLevel(level.LevelID)) return ActivityLand_Chain;
    if (ABGameManager::IsMagicLevel(level.LevelID)) return ActivityLand_Magic;
    if (level.IsServerLevel) return ActivityLand_Server;
    return level.IsSpecialLevel ? SpecialActvityLand : None;
}

// Runs before the other readers, because the kind decides what they read: home areas have no time
// or score targets, and only challenges get challenge entries.
void ReadKind(const ExcelRow& row, LevelData& level) {
    level.IsAHomeArea = row["Is a Home Area"];
    level.EventType = EventTypeID(row["Event Type"].Int32());
    level.IsChallenge = row["Challenge?"];
    level.ActivityLevelD = row["ActivityLevelD"];
    // The activity type is read only for a row with an activity number; otherwise the field keeps
    // its default and the cell is not looked at.
    if (level.ActivityLevelD != 0)
        level.m_LevelActivityType = row["LevelActivityType"].Enum<LevelActivityType>(row.ResourceName());
    // For these flags a filled cell is enough, whatever stands in it; the flags above are read by
    // their value.
    level.IsInRandomActivity = row["IsInRandomActivity"].HasValue();
    level.IsSpecialLevel = row["IsSpecialLevel"].HasValue();
    level.IsActivitiLevel = row["IsActivitiLevel"].HasValue();
    level.IsServerLevel = row.Optional("IsServerLevel").HasValue();
    level.m_SubislandType = row.Optional("SubislandType").EnumOr(SubislandType::NONE, row.ResourceName());
}

void ReadBeginning(const ExcelRow& row, LevelData& level) {
    const ExcelCell &startX = row["Start X"], &startY = row["Start Y"], &zoom = row["Zoom 16x9"];
    // The camera start is taken only when x, y and zoom are all filled. If one is missing,
    // StartCameraVars stays unset and the 4x3 zoom is not read either.
    if (startX.HasValue() && startY.HasValue() && zoom.HasValue()) {
        level.StartCameraVars = Vec3{startX.Float(), startY.Float(), zoom.Float()};
        level.StartZoom4x3Override = row["Zoom 4x3"];
    }
    level.ZoomMix = row.Optional("ZoomMin");
    level.ZoomMax = row.Optional("ZoomMax");
    level.StartEnergy = row["StartEnergy"];
    level.EnergyRecoverTime = row["EnergyRecoverTime"];
    level.StartBagCapcity = row.Optional("StartBagCapcity");
    level.StartFishBoxCapcity = row.Optional("StartFishBoxCapcity");
    level.MusicTrackIndex = row["Music"];
    level.IslandWeatherID = row.Optional("IslandWeatherID");
    level.TomeTipID = row["Tome Tip"].String();
    level.ShowArrowOnTomeTip = row["Show Arrow on Tome Tip"];
}

void ReadLooks(const ExcelRow& row, LevelData& level) {
    level.MapBGImg = row["MapBGImg"].StringArray();
    level.FogCellWallPrefabName = row["FogCellWallPrefabName"].String();
    level.BoardPoint = Points(row["BoardPoint"].Matrix());
    level.m_LeftWallPointList = PointLists(row.Optional("LeftWallPointList"));
    level.m_LeftWallPaperID = row.Optional("LeftWallPaperID").IntArray();
    level.m_LeftWallPaperExtendCount = row.Optional("LeftWallPaperExtendCount").IntArray();
    level.m_RightWallPointList = PointLists(row.Optional("RightWallPointList"));
    level.m_RightWallPaperID = row.Optional("RightWallPaperID").IntArray();
    level.m_RightWallPaperExtendCount = row.Optional("RightWallPaperExtendCount").IntArray();
    level.travelBgPath = row["TravelBgPath"].String();
    level.travelRolePath = row["TravelRolePath"].String();
}

// Needs IsAHomeArea from ReadKind, and must itself run before ReadChallenges, which takes its time
// limits from the targets set here.
void ReadTargets(const ExcelRow& row, LevelData& level) {
    level.LevelCompletion_PrefabName = row["Level Completion: Prefab Needed"].String();
    level.LevelCompletion_PrefabAmount = row["Level Completion: Prefab Count"];
    level.EnemyScenarioID = row["Enemy Scenario ID"].String();
    // Home areas stop here, so their time and score targets keep their defaults; the completion
    // prefab and the enemy scenario above are read for them as well.
    if (level.IsAHomeArea) return;
    level.TimeTarget_Good = Seconds(row, "Good");
    level.TimeTarget_Great = Seconds(row, "Great");
    level.TimeTarget_Epic = Seconds(row, "Epic");
    level.ScoreTarget_Good = row["Good Score"];
    level.ScoreTarget_Great = row["Great Score"];
    level.ScoreTarget_Epic = row["Epic Score"];
}

void ReadChallenges(const ExcelRow& row, LevelData& level) {
    // Read before the test for a challenge, so it applies to other levels too; an empty cell
    // leaves the default in place.
    if (row["Challenge Secs Inc"].HasValue()) level.ChallengeTimeLimitSecondsPurchase = row["Challenge Secs Inc"];
    if (!level.IsChallenge) return;
    const float v1 = row.Optional("v1 Mins").Float() * 60 + row.Optional("v1 Secs").Float();
    int number = 0;
    // Makes three entries, one for each time target in the order good, great, epic. The difficulty
    // takes the number before it is raised and the column names take it afterwards, so the first
    // entry has difficulty 0 and reads "Challenge Reward 1" and "Reward Dupe Cost Gems 1".
    for (float limit : {level.TimeTarget_Good, level.TimeTarget_Great, level.TimeTarget_Epic}) {
        auto difficulty = ChallengeLevelDifficultyID(number++);
        level.ChallengeData.emplace_back(row, fmt::format("Challenge Reward {}", number),
                                         fmt::format("Reward Dupe Cost Gems {}", number), limit, difficulty, v1);
    }
    // The single entry of the first version stands beside the three others; GetChallengeV2Data
    // picks between them by the app's setting.
    level.ChallengeData_Version1.emplace(row, "v1 Reward", "v1 Dupe Cost", v1, ChallengeLevelDifficultyID::Level1, v1);
}

void ReadRewards(const ExcelRow& row, LevelData& level) {
    level.FreeRewardEgg = Definition(row["Basic Reward Egg"]);
    level.RareRewardEgg = Definition(row["Rare Reward Egg"]);
    level.FreeReward_Chance1 = Definition(row["Free Reward Chance 1"]);
    level.FreeReward_Chance2 = Definition(row["Free Reward Chance 2"]);
    level.PremiumReward = Definition(row["Premium Loot"]);
    // The chance is read only together with a premium reward; otherwise its default stays.
    if (row["Premium Loot"].HasValue()) level.PremiumRewardChance = row["Premium Loot Chance"];
    level.FreeCoin1 = Definition(row["Free Coin 1"]);
    level.FreeCoin_CountRange = row["Free Coin Count Range"];
    level.CreationLootDisabled = row["Disable Creation Loot?"];
    level.EliteReward_Nest = Definition(row["Elite Reward: Egg Nest"]);
    level.ExaltedReward_Nest = Definition(row["Exalted Reward: Egg Nest"]);
    // Only reported: the level is still loaded, with the missing nests left at none.
    if (level.FreeRewardEgg && (!level.EliteReward_Nest || !level.ExaltedReward_Nest))
        Log::Error("Level {} Has rewards, but not all the Elite / Exalted Egg Nest Rewards are set.", level.LevelID);
    level.MaxFreeLoot = row["Max Free Loot"];
    level.GoalRewardPrefab = row["Goal Reward Prefab"].String();
    if (const ExcelCell& chest = row["Timed Chest Prefix"]; chest.HasValue())
        for (int tier = 1; tier <= 3; ++tier) {
            // Tiers count from 1 in the names and from 0 in the arrays: a prefix "Chest" puts
            // "ChestT1" and "ChestT1_Big" at index 0, and "ChestT3" at index 2. Without a prefix
            // the names stay as they were.
            level.TimedChests_BasicSize[size_t(tier - 1)] = fmt::format("{}T{}", chest.String(), tier);
            level.TimedChests_BigSize[size_t(tier - 1)] = fmt::format("{}T{}_Big", chest.String(), tier);
        }
    level.LevelLootPrefix = row["Level Loot Prefix"].String();
    level.ShopTags = row["Shop Tags"].StringArray();
    level.battlePass_1 = BetweenSlashes(row["BattlePass_1"]);
    level.battlePass_2 = BetweenSlashes(row["BattlePass_2"]);
    level.races = BetweenSlashes(row["Races"]);
    level.LevelProgressReward1 = row["Progress Reward 1"].String();
}

}  // namespace

// The order matters. The ID comes first because the readers use it in their messages and LandOf
// looks it up; the kind comes before everything that depends on it; and the save key must be final
// before the statistics are loaded with it.
LevelData::LevelData(const ExcelRow& row) {
    LevelID = row["Level ID"].String();
    MapVersion = row["Ver"];
    Saves = !row["Don't Save?"].Bool();
    LevelChainNumber = row["Chain #"].String();
    m_locKey_levelBanner = row["Key - Banner"].String();
    ReadKind(row, *this);
    ReadBeginning(row, *this);
    ReadLooks(row, *this);
    ReadTargets(row, *this);
    ReadChallenges(row, *this);
    ReadRewards(row, *this);
    m_levelUnlockIDs = row["Level Unlocks"].StringArray();
    StartsVisible = row["Starts Visible"];
    GrubbetTowerID = row["Grubbet Tower ID"].String();

    // Islands that take each other's place share a save.
    SaveKey = row["SaveKey"].String();
    // A shared key from the land replaces the one in the row, so levels of the same land read the
    // same statistics. Lands without a key leave the row's own.
    if (const char* shared = Land::Of(LandOf(*this)).saveKey) SaveKey = shared;
    LoadSaveFileData();
    TryLoadHomeStats();
}
LevelData::~LevelData() = default;

// Each "{#}" in the localized text becomes the chain number: "Island {#}" with the number 3 reads
// "Island 3". Without a chain number, a leftover "{#}" or a stray brace is logged and the text is
// returned unchanged. Without a key the banner is empty.
std::string LevelData::LevelBanner() const {
    if (m_locKey_levelBanner.empty()) return "";
    std::string text = ScriptLocalization::Get(m_locKey_levelBanner);
    if (!LevelChainNumber.empty())
        for (size_t at; (at = text.find("{#}")) != text.npos;) text.replace(at, 3, LevelChainNumber);
    else if (text.find("{#}") != text.npos)
        Log::Error("Level contains replacement string, but has no Level Chain Number set: {} in level ID {}", text,
                   LevelID);
    else if (text.find_first_of("{}") != text.npos)
        Log::Error("Level contains malformed string, with odd brace: {} in level ID {}", text, LevelID);
    return text;
}

// Picks one of the two eggs with a coin flip when both are set, the one that exists when only one
// is, and none when neither is.
const MatchObjectDefinition* LevelData::GetRandomEggRewardDef() const {
    if (!FreeRewardEgg || !RareRewardEgg) return FreeRewardEgg ? FreeRewardEgg : RareRewardEgg;
    return Globals::CoinFlip() ? FreeRewardEgg : RareRewardEgg;
}

// ---- what was reached ----

void LevelData::LoadSaveFileData() {
    auto stats = TvSaveLoad::LoadLevelStats(SaveKey);
    // With no saved statistics a default record stands in, so every field below is still assigned
    // and nothing from an earlier load remains.
    if (!stats) stats = std::make_shared<SaveData_LevelStats>();
    TimesWon = stats->m_timesWon;
    TimesLost = stats->m_timesLost;
    MaxStarsAchieved = stats->m_maxStarsAchieved;
    HighScore = stats->m_highScore;
    BestTime = stats->m_bestTime;
    TimesWonSinceLastReward = stats->m_timesWonSinceLastReward;
    NumProgressRewardsCollected = stats->m_numProgressRewardsCollected;
    TimesExitedWithoutEnd = stats->m_timesExitedWithoutEnd;
}

// Only home areas have these statistics. When none can be loaded, HomeStats keeps what it held.
void LevelData::TryLoadHomeStats() {
    if (IsAHomeArea)
        if (auto stats = TvSaveLoad::LoadHomeStats()) HomeStats = stats;
}

// The counterpart of LoadSaveFileData. A new statistic has to be added in both, or it is lost
// between saving and loading.
SaveData_LevelStats LevelData::GetSaveDataObject() const {
    SaveData_LevelStats stats;
    stats.m_timesWon = TimesWon;
    stats.m_timesLost = TimesLost;
    stats.m_maxStarsAchieved = MaxStarsAchieved;
    stats.m_highScore = HighScore;
    stats.m_bestTime = BestTime;
    stats.m_timesWonSinceLastReward = TimesWonSinceLastReward;
    stats.m_numProgressRewardsCollected = NumProgressRewardsCollected;
    stats.m_timesExitedWithoutEnd = TimesExitedWithoutEnd;
    return stats;
}

// The rewards come round in threes and each full round raises the requirement. With 4 collected, 4
// / 3 is 1 and 4 % 3 is 1, so the result is one increment plus the base for the second reward.
// Levels without progress rewards return INT_MAX, which no number of wins exceeds.
int LevelData::GetTotalWinsNeededForThisProgressReward() const {
    if (!HasProgressRewards()) return INT_MAX;
    const int bases[] = {k_baseWinsToReward1, k_baseWinsToReward2, k_baseWinsToReward3};
    return NumProgressRewardsCollected / 3 * k_winRequirementIncrement + bases[NumProgressRewardsCollected % 3];
}

// Uses the same round of three as the number of wins: the first reward is the level's own, the
// second and third are common to the levels.
std::string LevelData::GetProgressRewardPrefabName() const {
    if (!HasProgressRewards()) return "";
    const std::string* rewards[] = {&LevelProgressReward1, &k_levelProgressReward2, &k_levelProgressReward3};
    return *rewards[NumProgressRewardsCollected % 3];
}

// Turns progress into a stage of dead land, from the full count for an untouched level down to 0
// for one with everything reached. The first completion counts as one step beside the stars:
// completed with 1 of 3 stars gives (1 + 1) / 4 = 0.5, so with 4 stages the result is 2. Fractions
// are cut off.
int LevelData::GetMapLocationDeadLevel() const {
    int deadLevels = int(Component_FilledWithDeath::LowToHighDeadLevels.size());
    // Without stars there is nothing to grade, so the level is either wholly dead or wholly
    // healed.
    if (MaxStars() < 1) return EverCompleted() ? 0 : deadLevels;
    float reached = float((EverCompleted() ? 1 : 0) + MaxStarsAchieved) / float(MaxStars() + 1);
    return int((1 - reached) * float(deadLevels));
}

// ---- goals ----

void LevelData::TryVerifyUniqueLocalID_AndAddToGoalIDMap(const std::shared_ptr<Goal>& goal) {
    // The first goal keeps the ID; a later one with the same ID is reported and left out of the
    // map.
    if (AllGoalsIDMap.ContainsKey(goal->LocalID))
        return Log::Error("HUMAN ERROR: 2+ goals in level {} have the same local ID of {}", LevelID, goal->LocalID);
    AllGoalsIDMap.Add(goal->LocalID, goal);
}

// The chain ID serves directly as the index into ChainGoals, which is why a goal without a chain
// is turned away first. Quest numbers follow the order of adding and begin at 1, since the size is
// taken after the goal has gone in.
void LevelData::AddChainGoal(const std::shared_ptr<Goal>& goal) {
    if (goal->ChainID == Enums::GoalChainID::NONE)
        return Log::Error("Trying to add a Chain Goal, but the goal does not have a chain set: {}", goal->ToString());
    if (!HasChains()) return Log::Error("Trying to add a Chain Goal to a non-home level: {}", goal->ToString());
    Goals& chain = ChainGoals[size_t(goal->ChainID)];
    chain.push_back(goal);
    goal->ChainQuestNumber = int(chain.size());
}

// For levels with chains the active goals are the first uncompleted one of each chain, so a
// finished chain adds none. It has to run again after a goal is completed for the next one to
// appear. Levels without chains keep the set they were given.
void LevelData::TryUpdateActiveGoalSetIfChainsExist() {
    if (!HasChains()) return;
    ActiveStarGoals.clear();
    for (const Goals& chain : ChainGoals) {
        auto next = std::find_if(chain.begin(), chain.end(), [](const auto& goal) { return !goal->Complete(); });
        if (next != chain.end()) ActiveStarGoals.push_back(*next);
    }
}

int LevelData::GoalChainTotalCount() const {
    return int(ChainGoals[0].size() + ChainGoals[1].size() + ChainGoals[2].size());
}

// In a level with chains the active set holds only the next goals, so the full list is put
// together from the chains, one after another. Otherwise the active set already is the full list.
LevelData::Goals LevelData::AllStarGoals() const {
    if (!HasChains()) return ActiveStarGoals;
    Goals all;
    for (const Goals& chain : ChainGoals) all.insert(all.end(), chain.begin(), chain.end());
    return all;
}

// An empty chain counts as having nothing left to do, because 0 is not less than 0.
bool LevelData::HasUncompletedGoals(Enums::GoalChainID chain) const {
    return CountCompleteGoalsInList(GoalChain(chain)) < int(GoalChain(chain).size());
}

int LevelData::CountCompleteGoalsInList(const Goals& goals) {
    return int(std::count_if(goals.begin(), goals.end(), [](const auto& goal) { return goal->Complete(); }));
}

int LevelData::GoalsCompleteInAllChains() const {
    int complete = 0;
    for (const Goals& chain : ChainGoals) complete += CountCompleteGoalsInList(chain);
    return complete;
}

int LevelData::GoalsCompleteTotal() const {
    return HasChains() ? GoalsCompleteInAllChains() : GoalsCompleteInCurrentStarSet();
}
// With chains the total comes from their full length, not from the active goals, whose number
// shrinks as chains are finished.
int LevelData::MaxStars() const { return HasChains() ? GoalChainTotalCount() : int(ActiveStarGoals.size()); }

int LevelData::ChallengeStars() const {
    return KessaryAppConfig::CHALLENGE_LEVEL_VERSION_2_ACTIVE ? std::min(TimesWon, 3) : 0;
}

// With the second version on, the number of wins is the index: no wins gives the first entry, two
// wins the third, and from three wins on there is none. With it off, the first version's entry is
// returned, if the level has one. The pointer leads into this record and ends with it.
const ChallengeLevelData* LevelData::GetChallengeV2Data() const {
    if (!KessaryAppConfig::CHALLENGE_LEVEL_VERSION_2_ACTIVE)
        return ChallengeData_Version1 ? &*ChallengeData_Version1 : nullptr;
    return size_t(TimesWon) < ChallengeData.size() ? &ChallengeData[size_t(TimesWon)] : nullptr;
}
// Logs the reason when it refuses, so the getters below simply return their fallback: 600 for the
// time limit, no reward, and a cost of 0.
bool LevelData::IsValidChallengeIndex(int index) const {
    if (ChallengeData.empty())
        Log::Error("Requesting data about a challenge, but ChallengeData is null.");
    else if (index < 0 || index >= int(ChallengeData.size()))
        Log::Error(
            "Challenge Index {} is out of bounds. Indices of 0, 1, or 2 should be valid, where 0 is the first "
            "challenge, 1 is second, 2 is the 3rd and last.",
            index);
    else
        return true;
    return false;
}
float LevelData::GetChallengeTimeLimit(int index) const {
    return IsValidChallengeIndex(index) ? ChallengeData[size_t(index)].TimeLimit : 600;
}
const MatchObjectDefinition* LevelData::GetChallengeReward(int index) const {
    return IsValidChallengeIndex(index) ? ChallengeData[size_t(index)].Reward : nullptr;
}
int LevelData::GetChallengeRewardDupeCost(int index) const {
    return IsValidChallengeIndex(index) ? ChallengeData[size_t(index)].RewardDupeCostGems : 0;
}

// A challenge shows its challenge stars until the third is won; from then on, as for other levels,
// the best star count is shown.
int LevelData::DisplayStars() const {
    bool showsChallenge = IsChallenge && KessaryAppConfig::CHALLENGE_LEVELS_ENABLED &&
                          KessaryAppConfig::CHALLENGE_LEVEL_VERSION_2_ACTIVE && ChallengeStars() < 3;
    return showsChallenge ? ChallengeStars() : MaxStarsAchieved;
}

// ---- all rows ----

LevelData* LevelDataManager::Item(const std::string& id) {
    ::LevelData* row = LevelData[id];
    // Unlike plain access to the table, a missing ID is logged here; the result is still null and
    // the caller must check it.
    if (!row) Log::Error("Trying to access data for a level [{}] that doesn't have data.", id);
    return row;
}

// Can run again while a level is open. The old rows are moved aside rather than destroyed, because
// the running level points at its row until FindData gives it the new one. They stay in the static
// table until the next load swaps them back and clears them.
void LevelDataManager::LoadLevelData() {
    // Both caches point at rows of the old table. Emptied, they are filled from the new rows on
    // the next request.
    for (Rows* cache : {&ActivityLevels, &ActivityLevels_Specials}) cache->Clear();
    LevelsThatDestroyGrubbetTowers.clear();
    static decltype(LevelData) before{"LevelData",
                                      "LevelDataManager"};  // the level that is shown uses its row until it is left
    std::swap(before, LevelData);
    LevelData.Clear();
    LoadSheet();
    // Must come before the tally, which recognizes the current home by comparing the address of
    // its row.
    if (Level* level = Game::CurrentLevel()) level->FindData();
    ReTallyNumStarsEarned();
}

void LevelDataManager::LoadSheet() {
    // The main sheet goes first, so when an additional table repeats one of its levels, the main
    // sheet's row stays.
    LoadLevelDataConfig(k_DataResourceFileName);
    ABGameManager::EachTable("_Data_Levels", LoadLevelDataConfig);
}

void LevelDataManager::LoadLevelDataConfig(const std::string& configName) {
    for (const ExcelRow& row : ExcelTextDatabase({configName}).Rows) {
        const std::string& id = row["Level ID"].String();
        if (id.empty()) continue;
        if (LevelData.ContainsKey(id)) {
            Log::Error("{} has the level {} a second time; the first stays", configName, id);
            continue;
        }
        // The leading colons name the record type; inside the manager the plain name means its
        // table.
        auto level = std::make_unique<::LevelData>(row);
        // The plain pointer is taken before the record moves into the table. It stays valid
        // because the move hands over ownership without relocating the record.
        if (level->HasGrubbetTower()) LevelsThatDestroyGrubbetTowers.push_back(level.get());
        LevelData.Add(id, std::move(level));
    }
    LinkLevels();
}

// Anew after each table, since it may name levels of the earlier ones.
void LevelDataManager::LinkLevels() {
    // All links are cleared before any is made. Linking runs once per table, and without this the
    // earlier links would pile up as duplicates.
    for (auto [id, level] : LevelData) {
        level->Children.clear();
        level->Parents.clear();
    }
    for (auto [id, level] : LevelData)
        for (const std::string& unlocked : level->m_levelUnlockIDs) {
            ::LevelData* child = LevelData[unlocked];
            // An unknown ID costs only this one link; the level's other unlocks are still linked.
            if (!child) {
                Log::Error("Level Data for level {} specifies a Level Unlock that is not a valid ID: {}", id, unlocked);
                continue;
            }
            // Each link is entered on both sides, so the map can be followed from a level to what
            // it unlocks and back.
            level->Children.push_back(child);
            child->Parents.push_back(level.get());
        }
}

// Homes and levels are summed separately. The home being played counts its goals as they stand
// now, while other homes count the stars in their saved statistics. Everything else, including a
// home without such statistics, goes into the level total.
void LevelDataManager::ReTallyNumStarsEarned() {
    int levels = 0, homes = 0;
    const Level* current = Game::CurrentLevel();
    for (auto [id, level] : LevelData) {
        if (level->IsAHomeArea && current && &current->Data() == level.get())
            homes += level->GoalsCompleteInAllChains();
        else if (level->IsAHomeArea && level->HomeStats)
            homes += level->HomeStats->m_starsEarned;
        else
            levels += level->CombinedStarTotal();
    }
    // Both totals are stored before the two calls below, so whatever those trigger finds the new
    // figures.
    TotalLevelStarsEarned = levels;
    TotalHomeStarsEarned = homes;
    Currencies::UpdateShopPips();
    StarsCounted();
}

int LevelDataManager::GetNumLevelsWon() {
    int won = 0;
    for (auto [id, level] : LevelData) won += level->EverCompleted();
    return won;
}

// Adds up the saved statistics of the homes; a home without any contributes nothing.
int LevelDataManager::GetTotalDragonPowerInAllCamps() {
    int power = 0;
    for (auto [id, level] : LevelData)
        if (level->IsAHomeArea && level->HomeStats) power += level->HomeStats->m_dragonPower;
    return power;
}

// True while the level in question is being played and for good once it has been completed. If its
// row is missing, rewards count as unlocked, so a fault in the table does not withhold them.
bool LevelDataManager::UnlockedRewardsYet() {
    const ::LevelData* first = LevelData[LevelIDThatRewardsUnlockOn];
    if (!first) {
        Log::Error("Could not find Level ID {} in the LevelData dictionary.", LevelIDThatRewardsUnlockOn);
        return true;
    }
    return (Game::CurrentLevel() && &Game::CurrentLevel()->Data() == first) || first->EverCompleted();
}

// Begins at 2 and adds one for each threshold reached: 60 stars pass 1, 25 and 50 and allow 5, and
// 300 or more allow 10.
int LevelDataManager::GetNumPickAndChooseRewardsAllowed() {
    int allowed = 2;
    for (int stars : {1, 25, 50, 75, 100, 150, 200, 300}) allowed += TotalStarsEarned() >= stars;
    return allowed;
}

// The index counts only levels with this tower type, in the order they were loaded. It is lowered
// only after the type has matched, so index 1 skips the first match and returns the second. None
// if there are too few.
LevelData* LevelDataManager::GetLevelThatDestroysGrubbetTowerOfTypeAtIndex(const std::string& towerType, int index) {
    for (::LevelData* level : LevelsThatDestroyGrubbetTowers)
        if (level->GrubbetTowerID == towerType && index-- == 0) return level;
    return nullptr;
}

// Fills the cache on first use with the rows that have the given flag and take part in the random
// activity. An empty cache counts as not yet filled, which is how LoadLevelData makes it start
// over; when no level matches, the search is repeated on each call.
static const LevelDataManager::Rows& InRandomActivity(LevelDataManager::Rows& cache, bool LevelData::*kind) {
    if (cache.Count() == 0)
        for (auto [id, level] : LevelDataManager::LevelData)
            if (level.get()->*kind && level->IsInRandomActivity) cache.Add(id, level.get());
    return cache;
}
const LevelDataManager::Rows& LevelDataManager::GetActivityLevels() {
    return InRandomActivity(ActivityLevels, &::LevelData::IsActivitiLevel);
}
const LevelDataManager::Rows& LevelDataManager::GetSpecialActivityLevels() {
    return InRandomActivity(ActivityLevels_Specials, &::LevelData::IsSpecialLevel);
}

// Its initialization enters the loading function in the load sequence at program start; the value
// itself is not read here.
static const bool loads = LoadSequence::Join("levels", LevelDataManager::LoadLevelData, true);
