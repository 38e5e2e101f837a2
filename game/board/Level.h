// The level being played: its state, its counters and timers, its save. It builds the board from map and save.
//
//     Level* level = Game::CurrentLevel();
//     if (level && level->IsOceanLevel()) …
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Event.h"
#include "engine/text/Date.h"
#include "game/board/LevelData.h"
#include "game/core/ConstUtils.h"
#include "game/core/tables/Range.h"
#include "game/core/time/TimeStamp.h"
#include "game/core/time/Timer.h"
#include "game/objects/DrawnBag.h"

class Board;
class Component_Ui_IsModal;
class DrawnObject;
class LoadedXmlData;
class MapData;
struct SaveData_DrawnObject;
struct SaveData_HomeStats;
struct SaveData_Level;
struct SaveData_Mission;

namespace Enums {
ENUMERATION(LevelStateID, NONE, Playing, Complete, Defeat, Resetting)
// The steps by which a won and a lost level end.
ENUMERATION(LevelCompleteStateID, NONE, PauseBeforeHealDeadLand, HealDeadLand, BringDeadThingsToLife,
            CreateLifeOnEmptyTiles, UnSummon, LevelWinBanner, PauseBeforeLevelStatsScreen, StarTally, TimeTally,
            PointsTally, BringHomeMenu, ReturnToWorldMap)
ENUMERATION(LevelDefeatedStateID, NONE, SummonOnslaught, ShowDefeatHeadline, CameraFade, ReturnToWorldMap)
ENUMERATION(ResettingStateID, NONE, StartReset, PauseBeforeExit, ResetAndExit)
ENUMERATION(SpecialStateID, NONE, ResetIsASuccess)
}  // namespace Enums

// How far an island has come.
struct IslandProgress {
    int level = 1, exp = 0;
    int needed = 1;  // for the next level
    bool isMax = false;
};

class Level {
public:
    // ---- from its map to play ----

    // Builds the level in the scene and enters it as the game's current one. None, with the reason in the log, when its
    // map or row is missing, or when not one cell came of it; nothing is saved or deleted then.
    static Level* Load(const std::string& levelID);
    static bool Exists(const std::string& levelID) { return LevelDataManager::LevelData.ContainsKey(levelID); }
    static std::string GetLevelResourceName(const std::string& levelName, const std::string& document = "");
    static std::vector<std::string> GetAdditiveMapResourceNames(const std::string& levelName);
    // Lays the ground and the objects of a second map over the board.
    void AdditivelyLoadLand(const LoadedXmlData& xmlData, const LoadedXmlData& mapDecorateXmlData);
    void LoadComplete_StartPlaying();
    bool LoadComplete() const { return loadComplete; }

    const std::string ID;
    const LevelData& Data() const { return *data; }
    LevelData& Data() { return *data; }

    // ---- its state ----

    void Update();
    void SetState(Enums::LevelStateID state);
    Enums::LevelStateID m_state = Enums::LevelStateID::NONE;
    Enums::LevelCompleteStateID m_completedState = Enums::LevelCompleteStateID::NONE;
    Enums::LevelDefeatedStateID m_defeatedState = Enums::LevelDefeatedStateID::NONE;
    Enums::SpecialStateID m_specialStateID = Enums::SpecialStateID::NONE;
    void JustLoaded_ButRewardsComplete_ExitToWorld();
    void BringHomeMenuDone() { m_completedState = Enums::LevelCompleteStateID::ReturnToWorldMap; }
    bool RewardsSavedToFile = false, LevelComplete = false;
    bool ReloadIntoLevelAllowed() const { return !RewardsSavedToFile && !LevelComplete; }
    bool AllowGoalProgress() const;
    bool ShouldSimulateLevel() const;
    std::vector<Component_Ui_IsModal*> ActivePausers;  // open modal windows; they enter and leave by themselves
    void TomeTipFinishedShowing();
    bool ShowLevelStartTipAndStartMusic();

    Timer m_playerTime{0}, m_sessionDuration{0};  // both count up
    static inline std::optional<Timer> TimeUntilCanReplayDiscoverySound;

    // ---- what kind of island ----

    static bool IsHomeLevel(const std::string& name) { return name == ConstUtils::Level_Home; }
    bool IsHomeLevel() const { return IsHomeLevel(ID); }
    bool IsOceanLevel() const { return ID == ConstUtils::Level_Ocean; }
    bool IsHaskLevel() const { return ID == ConstUtils::Level_Hask; }
    bool IsHaskHouse() const { return data->IsHaskHouse(); }
    bool IsBelongHask() const { return IsHaskLevel() || IsHaskHouse(); }
    bool IsSmallTown() const { return data->IsSmallTown(); }
    bool IsActivityLevel() const { return data->IsActivitiLevel; }
    bool IsActivityLevel_Special() const { return data->IsSpecialLevel; }
    bool IsActivityLevel_Server() const;
    bool IsActivityLevel_Chain() const;
    bool IsActivityLevel_Magic() const;
    bool IsActivityLevel_GP() const { return IsGPLevel; }
    bool IsLimitedLevel() const;
    bool IsABLevel = false, IsGPLevel = false;  // its map lies in a downloaded group or in a store pack
    bool IsABPathLevel() const { return IsABLevel || IsGPLevel; }
    bool HasWall() const;

    // ---- what the player has on this island ----

    DrawnBag bag;  // things that the player keeps here, but off the board
    int curBagCapcity = 0, curFishBoxCapcity = 0;
    Date lastQuitTime;
    int ProgressActivityRoleID() const { return m_progressActivityRoleID; }
    void AddProgressActivityRoleID() { ++m_progressActivityRoleID; }
    static inline bool UnlockedAnyCamps = false;

    // ---- its experience and level ----

    int curExp = 0, curLevel = 1;
    int GetLevel() const { return curLevel; }
    int MaxLevel() const;
    void UpdatePointsCount(int delta, bool isBonusPoints = false);
    static inline Event<> PointsChangeAction;  // the experience has changed
    // Where it stands, once it has risen by the levels for which the experience suffices. Their rewards are credited.
    IslandProgress GexExp();
    // The same for any island, without a change.
    static IslandProgress GexGivenLevelExp(const std::string& levelID, int level, int exp);

    // ---- its energy; EnergyManager spends and credits it ----

    int m_CurLevelEnergy = 0;
    int MaxLevelEnergy() const;     // up to which it comes back; more can be won
    int EnergyRecoverTime() const;  // seconds for each point
    bool HaveEnergySpeed() const;   // they are fewer for a time
    bool IsRecoverTime() const { return m_CurLevelEnergy < MaxLevelEnergy(); }
    bool isCheckEnergyLevel() const { return data->m_SubislandType == SubislandType::NONE; }  // it comes back at all
    int GetBackstageAddEnergy(int offlineTime) const;
    TimeStamp m_EnergyTimeS;  // the next point comes
    int energyLeftTime = 0;   // seconds until then
    // Shows the time to the next point while one is to come, and may start it anew.
    void CheckShowEnergy(bool needResetTime);
    void CloseShowEnergy() const;
    void UpdateEnergy();                              // each frame of play
    void RestoreEnergy(const SaveData_Level& saved);  // with what came back while the player was away

    // A second store that is spent first. Nothing opens it now.
    int curExtraEnergy = 0, maxExtraEnergy = 0;
    TimeStamp extraEnergyTime;
    Date energySpeedEndTime, extraEnergyEffectEndTime;
    bool IsExtraEnergyOpen() const { return false; }
    void BuyExtraEnergy();
    void AddMaxExtraEnergy(int count) { maxExtraEnergy += count; }
    void SetExtraActive() const;  // hides its bar
    void SetExtraEnergyTimeActive(bool isActive) const;

    // ---- saving ----

    std::shared_ptr<SaveData_Level> GetSaveDataObject() const;
    std::shared_ptr<SaveData_HomeStats> GetHomeStatsSaveDataObject() const;
    static std::shared_ptr<SaveData_Level> LoadSaveFileWithID(const std::string& levelID);
    static bool LevelSaveFileExists(const std::string& levelID);
    static void DeleteSaveFileAndBackup(const std::string& levelID);
    // By the save, compared with the level's row.
    enum class SavedMap { Missing, Outdated, Current };
    static SavedMap StateOfSavedMap(const std::string& levelID);
    static std::shared_ptr<SaveData_Mission> GetSaveData_Mission(const std::string& levelName);
    // Notes that the player has paid for a fogged part of that island.
    static void RecordChargeIslslad(const std::string& levelName, FogGroupID fogID);
    static bool DoesSaveFileHasPremiumLand(const std::string& levelID);
    std::vector<FogGroupID> m_ChargeIslandFogIDList;

    std::shared_ptr<SaveData_Mission> missions;  // the player's here; none on the home island

    // ---- scenery ----

    // What stands around the board.
    void CreatMapBG();
    void CreatMapDecorate(const MapData& mapData);
    std::vector<std::string> m_WallPaperIDList;  // the template for each wall id, empty for none
    void SetWallPaperID(int wallId, const std::string& paperPrefabName);
    // A larger orb with what was saved elsewhere; it is dropped at the free place nearest to the middle of the screen.
    static DrawnObject* CreateLevelLootOrb(const std::vector<std::shared_ptr<SaveData_DrawnObject>>& loadedObjs);
    static void DropLevelLootOrb(DrawnObject& orb);
    static void BringHomeItems_Drop(const std::vector<std::shared_ptr<SaveData_DrawnObject>>& loadedObjs);

    // ---- from the global variables ----

    static inline float s_winDeadTileRestorePointsMult = 0;
    static inline std::optional<RangeF> s_speedBonusPointsMutliplierRange;

    explicit Level(const std::string& levelID);
    ~Level();
    void FindData() { data = LevelDataManager::LevelData[ID]; }  // after the rows were built anew

private:
    void Build(const std::string& path);
    void SetUpFresh();
    void RestoreFrom(const SaveData_Level& saved);
    void FillStores();  // as on a new island
    void MakeWallPaperList();
    std::string SceneryTemplate(const char* groupFolder, const std::string& name, const char* folder) const;
    void DeliverOwedObjects();
    void StartMusicOnce();
    void Update_Playing();
    void Update_Resetting();
    void SaveExtraMissions() const;
    static bool NeedsMigrationForPremiumLand(const std::string& levelId, const SaveData_Level& saved);
    static void MigrateCampForPremiumLand(SaveData_Level& saved, const MapData& mapData);

    LevelData* data;
    bool loadComplete = false;
    Enums::ResettingStateID m_resettingState = Enums::ResettingStateID::NONE;
    Timer m_stateDelay{1};
    int m_progressActivityRoleID = 0;
    bool m_startedMusic = false;
    float autoSaveElapsed = 0;

};

// What happened during one visit to a level; whoever does it counts it.
struct LevelStats {
    int mergeCount = 0, movesCount = 0, orderCount = 0, comboCount = 0;
    int coinsEarned = 0, gemsEarned = 0, stonesEarned = 0, lifeEarned = 0;
    int noOfTilesHealedByMerge = 0, noOfTilesHealedByHearts = 0, noOfTilesHealedByBoosts = 0;
    int noOfTilesHealedByAutomaticallyAtEnd = 0;
    bool allTilesHealed = false;
    void Reset() { *this = {}; }
};
ENUMERATION(EnumLevelEndStatus, Unknown, SUCCESS, LOSE, LEAVE, CAMP, RESTART)
class LevelUtils {
public:
    static inline LevelStats levelStats;
    // Raised where a visit begins and ends.
    static inline Event<Level*> OnStartLevel;
    static inline Event<Level*, EnumLevelEndStatus> OnEndLevel;
    static void StartLevel(Level* level) { OnStartLevel(level); }
    static void EndLevel(Level* level, EnumLevelEndStatus status) { OnEndLevel(level, status); }
};
