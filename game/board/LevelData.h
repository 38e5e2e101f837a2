// The rows of the level table: one for each island and level, with what the player has reached there.
//
//     if (const LevelData* row = LevelDataManager::LevelData["Level_Home"]) …
#pragma once

#include <array>
#include <climits>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/Vector.h"
#include "game/board/ChallengeLevelData.h"
#include "game/board/TvGrid.h"
#include "game/core/tables/Range.h"
#include "game/core/tables/UberDictionary.h"
#include "game/goals/Goal.h"

class ExcelRow;
class LevelData;
class MatchObjectDefinition;
struct SaveData_HomeStats;
struct SaveData_LevelStats;

ENUMERATION(EventTypeID, NONE, Type1_ResourceCollection, Type2_ScorePuzzle)
ENUMERATION(LevelActivityType, NONE, Normal, Progress, LVDrawn)
ENUMERATION(SubislandType, NONE, Fish, SmallTown)

class LevelDataManager {
public:
    static constexpr const char* k_DataResourceFileName = "_Data_Levels";
    static constexpr const char* LevelIDThatRewardsUnlockOn = "Level_Grasslands_3";

    // All rows by level id. A missing id reads as none; Item also reports it.
    static inline UberDictionary<std::string, std::unique_ptr<::LevelData>> LevelData{"LevelData", "LevelDataManager"};
    static ::LevelData* Item(const std::string& id);

    // Builds all rows anew, with what is saved of them now.
    static void LoadLevelData();
    static void ReloadFromSave() { LoadLevelData(); }
    // One table of levels; a row of a known id is reported and left out.
    static void LoadLevelDataConfig(const std::string& configName);

    static inline int TotalLevelStarsEarned = 0, TotalHomeStarsEarned = 0;
    static inline int TotalLevelStarsPossible = 0, TotalHomeStarsPossible = 0;  // raised by the goals as they load
    static int TotalStarsEarned() { return TotalLevelStarsEarned + TotalHomeStarsEarned; }
    static int TotalStarsPossible() { return TotalLevelStarsPossible + TotalHomeStarsPossible; }
    static void ReTallyNumStarsEarned();
    static inline Event<> StarsCounted;

    static int GetNumLevelsWon();
    static int GetTotalDragonPowerInAllCamps();
    static bool UnlockedRewardsYet();
    static int GetNumPickAndChooseRewardsAllowed();
    // The levels whose win destroys a tower of the world map, in the order of the tables.
    static inline std::vector<::LevelData*> LevelsThatDestroyGrubbetTowers;
    static ::LevelData* GetLevelThatDestroysGrubbetTowerOfTypeAtIndex(const std::string& towerType, int index);
    // The islands that take turns.
    using Rows = UberDictionary<std::string, ::LevelData*>;
    static const Rows& GetActivityLevels();
    static const Rows& GetSpecialActivityLevels();

private:
    static void LoadSheet();
    static void LinkLevels();

    static inline Rows ActivityLevels{"ActivityLevels", "LevelDataManager"};
    static inline Rows ActivityLevels_Specials{"ActivityLevels_Specials", "LevelDataManager"};
};

class LevelData {
public:
    explicit LevelData(const ExcelRow& row);
    ~LevelData();
    LevelData(const LevelData&) = delete;

    // ---- who it is ----
    std::string LevelID;
    std::string SaveKey;  // the name of its save file; several islands may share one
    int MapVersion = -1;
    bool Saves = true;  // when it is left
    std::string LevelBanner() const;

    // ---- what kind ----
    bool IsAHomeArea = false;
    bool IsALevel() const { return !IsAHomeArea; }
    EventTypeID EventType = EventTypeID::NONE;
    bool IsEventLevel() const { return EventType != EventTypeID::NONE; }
    bool IsEventLevel_Type1_ResourceCollection() const { return EventType == EventTypeID::Type1_ResourceCollection; }
    bool IsEventLevel_Type2_ScorePuzzle() const { return EventType == EventTypeID::Type2_ScorePuzzle; }
    bool IsChallenge = false;
    bool IsActivitiLevel = false, IsSpecialLevel = false, IsServerLevel = false;
    bool IsInRandomActivity = false;
    int ActivityLevelD = 0;  // the number of its activity island; 0 for none
    LevelActivityType m_LevelActivityType = LevelActivityType::NONE;
    bool IsProgressActivityLevel() const { return m_LevelActivityType == LevelActivityType::Progress; }
    SubislandType m_SubislandType = SubislandType::NONE;
    bool IsSmallTown() const { return m_SubislandType == SubislandType::SmallTown; }
    bool IsHaskHouse() const { return LevelID.find("HaskHouse") != LevelID.npos; }

    // ---- what the player has reached, kept in a save file of its own ----
    int TimesWon = 0, TimesLost = 0, TimesExitedWithoutEnd = 0;
    int MaxStarsAchieved = 0, HighScore = 0;
    float BestTime = -1;  // seconds
    int TimesWonSinceLastReward = 0, NumProgressRewardsCollected = 0;
    bool EverCompleted() const { return TimesWon > 0; }
    int TimesPlayed() const { return TimesWon + TimesLost; }
    std::shared_ptr<SaveData_HomeStats> HomeStats;  // of a home area, once it was saved
    SaveData_LevelStats GetSaveDataObject() const;
    void LoadSaveFileData();
    void TryLoadHomeStats();

    // ---- how it begins ----
    std::optional<Vec3> StartCameraVars;  // place, and zoom on a wide screen
    float StartZoom4x3Override = 0;
    static constexpr float StartZoomMultiplierIf4x3 = 1.267f;
    float ZoomMix = 0, ZoomMax = 0;              // limits of the camera; 0 leaves its own
    int StartEnergy = 0, EnergyRecoverTime = 0;  // the latter: seconds for each point
    int StartBagCapcity = 0, StartFishBoxCapcity = 0;
    int MusicTrackIndex = -1;
    int IslandWeatherID = 0;
    std::string TomeTipID;
    bool HasTomeTip() const { return !TomeTipID.empty(); }
    bool ShowArrowOnTomeTip = false;

    // ---- how it looks ----
    std::vector<std::string> MapBGImg;  // templates behind the map
    std::string FogCellWallPrefabName;  // the wall below the front edge
    std::vector<TvIndex> BoardPoint;    // the corners of the board's bounds, when they aren't the map's
    std::vector<std::vector<TvIndex>> m_LeftWallPointList, m_RightWallPointList;  // first and last cell of each segment
    std::vector<int> m_LeftWallPaperID, m_LeftWallPaperExtendCount, m_RightWallPaperID, m_RightWallPaperExtendCount;
    std::string travelBgPath, travelRolePath;

    // ---- how it is won and lost ----
    std::string LevelCompletion_PrefabName;
    int LevelCompletion_PrefabAmount = 0;
    bool HasWinCondition() const { return !LevelCompletion_PrefabName.empty(); }
    float TimeTarget_Good = 0, TimeTarget_Great = 0, TimeTarget_Epic = 0;  // seconds
    int ScoreTarget_Good = 0, ScoreTarget_Great = 0, ScoreTarget_Epic = 0;
    std::string EnemyScenarioID;
    bool HasEnemyScenario() const { return !EnemyScenarioID.empty(); }

    // ---- its challenges against the clock, one after the other ----
    std::vector<ChallengeLevelData> ChallengeData;  // three, or none
    std::optional<ChallengeLevelData> ChallengeData_Version1;
    float ChallengeTimeLimitSecondsPurchase = 60;
    const ChallengeLevelData* GetChallengeV2Data() const;  // the one whose turn it is; none after the last was won
    bool IsValidChallengeIndex(int index) const;
    float GetChallengeTimeLimit(int index) const;
    const MatchObjectDefinition* GetChallengeReward(int index) const;
    int GetChallengeRewardDupeCost(int index) const;

    // ---- what it gives ----
    const MatchObjectDefinition *FreeRewardEgg = nullptr, *RareRewardEgg = nullptr;
    const MatchObjectDefinition *FreeReward_Chance1 = nullptr, *FreeReward_Chance2 = nullptr;
    const MatchObjectDefinition* PremiumReward = nullptr;
    float PremiumRewardChance = 0;
    const MatchObjectDefinition* FreeCoin1 = nullptr;
    std::optional<RangeI> FreeCoin_CountRange;
    bool CreationLootDisabled = false;
    const MatchObjectDefinition *EliteReward_Nest = nullptr, *ExaltedReward_Nest = nullptr;
    int MaxFreeLoot = 0;
    std::string GoalRewardPrefab;
    std::array<std::string, 3> TimedChests_BasicSize, TimedChests_BigSize;
    bool HasTimedChests() const { return !TimedChests_BasicSize[0].empty(); }
    std::string LevelLootPrefix;
    bool HasFreeRewards() const { return FreeRewardEgg; }
    bool HasPickAndChooseRewards() const { return FreeReward_Chance1 && FreeRewardEgg; }
    const MatchObjectDefinition* GetRandomEggRewardDef() const;
    std::vector<std::string> ShopTags;
    std::vector<std::string> battlePass_1, battlePass_2, races;

    // ---- rewards for winning it again and again, in rounds of three ----
    std::string LevelProgressReward1;
    std::string RewardPrefabNameEarned;  // until the world map has shown it
    bool HasProgressRewards() const { return !IsAHomeArea && !LevelProgressReward1.empty(); }
    int GetTotalWinsNeededForThisProgressReward() const;
    int GetWinsNeededForNextReward() const {
        return GetTotalWinsNeededForThisProgressReward() - TimesWonSinceLastReward;
    }
    std::string GetProgressRewardPrefabName() const;
    int GetCurrentProgressRewardNumber() const { return NumProgressRewardsCollected % 3 + 1; }
    int GetProgressToProgressReward() const { return TimesWonSinceLastReward; }
    float GetProgressPercentToProgressReward() const {
        return float(TimesWonSinceLastReward) / float(GetTotalWinsNeededForThisProgressReward());
    }

    // ---- the world map ----
    std::vector<std::string> m_levelUnlockIDs;
    std::vector<LevelData*> Children, Parents;  // the levels that this one unlocks, and those that unlock it
    bool StartsVisible = false;
    std::string GrubbetTowerID;
    bool HasGrubbetTower() const { return !GrubbetTowerID.empty(); }
    int GetMapLocationDeadLevel() const;

    // ---- goals; the star goals of a home or event level stand in chains ----
    using Goals = std::vector<std::shared_ptr<Goal>>;
    UberDictionary<std::string, std::shared_ptr<Goal>> AllGoalsIDMap{"ChainGoalIDMap", "LevelData"};
    UberDictionary<FogGroupID, std::shared_ptr<Goal>> FogGoals{"FogGoals", "LevelData"};
    Goals ActiveStarGoals;
    void TryVerifyUniqueLocalID_AndAddToGoalIDMap(const std::shared_ptr<Goal>& goal);
    void AddChainGoal(const std::shared_ptr<Goal>& goal);
    void TryUpdateActiveGoalSetIfChainsExist();
    const Goals& GoalChain(Enums::GoalChainID chain) const { return ChainGoals[size_t(chain)]; }
    bool HasAnyGoalChains() const { return GoalChainTotalCount() > 0; }
    int GoalChainTotalCount() const;
    Goals AllStarGoals() const;
    bool HasUncompletedGoals(Enums::GoalChainID chain) const;
    static int CountCompleteGoalsInList(const Goals& goals);
    int GoalsCompleteInAllChains() const;
    int GoalsCompleteInCurrentStarSet() const { return CountCompleteGoalsInList(ActiveStarGoals); }
    int GoalsCompleteTotal() const;
    int GetNumStarGoalsComplete() const { return GoalsCompleteTotal(); }
    int MaxStars() const;
    int ChallengeStars() const;
    int CombinedStarTotal() const { return MaxStarsAchieved + (IsChallenge ? ChallengeStars() : 0); }
    int DisplayStars() const;

    // ---- tunables ----
    static inline float k_goodTimeMultForDefaultBestTime = 0;
    static inline std::string k_levelProgressReward2, k_levelProgressReward3;
    static inline int k_baseWinsToReward1 = 0, k_baseWinsToReward2 = 0, k_baseWinsToReward3 = 0;
    static inline int k_winRequirementIncrement = 0;
    static inline std::optional<RangeI> k_countRangePerNormalFreeItem;
    static inline float k_chanceOfFreeEggChest = 0, k_chanceOfFreeEggVaultInsteadOfChest = 0;

private:
    bool HasChains() const { return IsAHomeArea || IsEventLevel(); }

    std::string LevelChainNumber, m_locKey_levelBanner;
    std::array<Goals, 3> ChainGoals;
};
