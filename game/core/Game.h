// The centre of the game: its state, the current level, and the way from one scene to the next. One lives from the
// loading scene to the end of the program.
//
//     if (Game::IsSimulationPaused()) return;
//     Game::Instance()->LoadLevel("Level_Home");
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/scene/SceneObject.h"

class Level;
class TvNotifications;
class TvPlayer;
struct SaveData_PlayerData;

namespace Enums {
ENUMERATION(GameStateID,
            GameLoad,           // the loading scene is shown and data is read
            LoadingLevel,       // a level was asked for
            LoadingWorldMap,    // the world map was asked for
            LoadingFriendCamp,  // a friend's camp was asked for
            WorldMap,           // shown in the level scene, without a level
            InLevel, InFriendCamp,
            Error)  // saving failed; the game has stopped

ENUMERATION(SceneID, APP_LOADER, GAME_LOADER, SCENE_SWITCH, Scene_Level, Scene_WorldMap, Scene_Camp, Scene__Error)
}  // namespace Enums

class Game : public Component {
    DESCRIBED(Game, Component)
public:
    Game();
    ~Game() override;

    // None before the loading scene; using none throws.
    static Ref<Game> Instance() { return instance; }

    // ---- where the player is ----

    static inline Enums::GameStateID GameState = Enums::GameStateID::GameLoad;
    // The level being played, or none, as on the world map.
    static Lent<Level> CurrentLevel();
    void SetLevel(std::shared_ptr<Level> level) { currentLevel = std::move(level); }

    // All of these are false while there is no level.
    static bool InAHomeArea();
    static bool InAwayLevel();
    static bool InLevelOrHome() { return InAHomeArea() || InAwayLevel(); }
    static bool InHomeCampArea();  // the home island itself
    static bool InAnEventArea();
    static bool InAnEventArea_Type1_ResourceCollection();
    static bool InAnEventArea_Type2_ScorePuzzle();
    static bool InAChallengeArea();
    static bool ShouldSaveInLevel();
    static bool IsModalShowingInLevel();
    static bool InWorld() { return GameState == Enums::GameStateID::WorldMap; }
    // Whatever lives on the board asks this before it acts.
    static bool IsSimulationPaused();
    static bool IsLoaded();  // all data has been read
    static bool CanMakePurchase() { return true; }
    static bool WorldMapV2();
    bool ScrollLockActive() const;
    void SetScrollLockActive(bool on) { ScrollLock_SavedState = on; }
    bool IsCampUnlocked() const { return !m_mostRecentHomeID.empty(); }

    // ---- switches that all read ----

    static inline bool ApplicationPaused = false;
    static inline bool IsChangingScenes = false;
    static inline bool IsShuttingDown = false;
    static inline int NumModalsShowingOnWorldMap = 0;
    // Open panels that answer the back key themselves; they count themselves.
    static inline int NumAndroidBackButtonHandlersShowing = 0;
    // Settings of the player, kept in the settings record or, the two of the camp, in the player record.
    static inline bool TutorialOn = true;
    static inline bool NoPurchaseModeOn = false;
    static inline bool TapConfirmSettingOn = false;
    static inline bool CampAutonomyOn = true;
    static inline bool CampMergeRequiresOverlapToInitiate = true;
    static inline bool CampAllowChainReactions = false;
    static inline bool PreferDragonMerge5 = false;
    static inline bool IsHighPerformance = true;  // rather than a battery that lasts
    static inline bool UseFreeDrag = true;        // not kept
    static inline std::string PlayerName;         // from the competitions of old, only kept
    static inline bool TriggeredEventEligibilityPopup = false, TriggeredEventEntryPopup = false;

    // ---- scene changes; each saves, waits until all is written, and loads ----

    void LoadLevel(const std::string& levelID);
    void Request_LoadWorldMap(bool save);
    void Request_LoadWorldMap();
    void Request_LoadHome(bool fallBackToWorldMap);
    // Somebody's home island, only to look at: `show` builds it in the scene of its own.
    void LoadFriendCamp(std::function<void()> show);

    // End the level as won or lost, unless it has ended.
    void LevelCompleted();
    void Defeated();
    void DeleteCurrentLevelNow();

    Enums::SceneID m_currentScene = Enums::SceneID::GAME_LOADER;  // SCENE_SWITCH while the next one loads
    Enums::SceneID m_previousScene = Enums::SceneID::APP_LOADER;
    std::string m_nextLevelID;                  // asked for last
    std::string m_mostRecentLevelID;            // loaded last
    std::string m_mostRecentHomeID;             // the home area loaded last
    std::string GamePreviouslyExitedOnLevelID;  // where the player was when the game ended
    std::string m_levelJustWon, m_levelIDJustCompletedForFirstTime;
    bool DeleteCurrentLevel = false;  // its save goes when it is left
    bool didFirstSceneLoad = false;

    // ---- saving and leaving ----

    void SaveCurrentSceneAndPlayerData();
    void SaveScene() { SaveCurrentSceneAndPlayerData(); }
    void Quit();      // saves and closes; the program goes on until it is ended
    void QuitGame();  // the same, and ends the program
    static bool AndroidBackButtonOrESCPressed();

    // ---- what it owns ----

    // Builds what follows from the player record, or for a new player.
    void InitManagersFromPlayer(const SaveData_PlayerData* player);
    // After all saves were deleted: everything anew, then the world map.
    void ReloadFromSave();

    std::shared_ptr<TvPlayer> player;
    std::shared_ptr<TvNotifications> Notifications;
    bool ShowingObjectInfoBar = true, ScrollLock_SavedState = false;

protected:
    void Created() override;
    void EachFrame() override;
    void LateFrame() override;
    void Paused(bool paused) override;
    void Quitting() override { RunShutdownTasks(); }
    void SceneLoaded(const std::string& scene) override;

private:
    // ---- from the loading scene to the first level ----
    Routine StartUp();
    Routine OpenSaves();
    Routine DownloadResources(float bytes);
    Routine LoadGameData();
    Routine AskToTryAgain(std::string tip, std::string code);
    Routine AskForCopy(std::string code);
    void OnSyncError(std::string code, std::string message);
    void AskForRoom();

    // ---- from one scene to the next ----
    void PreSceneChange(bool save);
    Routine ChangeScene(std::string loadingText);
    void FinishLevelLoad();
    void FinishWorldMapLoad();
    void FinishFriendCampLoad();
    void StopGoals(bool stop);
    void SceneExitCleanup();
    void SceneChangeCleanup();
    static void ShowScreenTransition(const std::string& loadingText);

    void RunShutdownTasks();
    void TrySaveLevel_OrResetCompletedLevel();
    void CheckTimeInBackground();

    static inline Ref<Game> instance;
    std::shared_ptr<Level> currentLevel;
    bool m_gameDataLoaded = false;
    int64_t lastHideTime = 0;  // when the program went to the background

    // What the routines wait for.
    bool tryAgain = false;  // the player's answer
    bool flushed = false;
    bool goalsStopped = false;
    enum { Opening, Open, Unreadable } saves = Opening;
    struct Download {
        enum { Running, Done, Failed } state = Running;
        float done = 0, all = 0;  // bytes
    } download;
    RoutineHandle sceneChange;
    std::function<void()> showCamp;
    std::string syncError;
};
