// The way from one scene to the next. A change saves, waits until all is written, loads the scene, and builds the level
// in it. The world map and a friend's camp are scenes of their own. A new request replaces one that is under way.
#include "engine/scene/Scene.h"
#include "game/assets/PrefabDB.h"
#include "game/board/CameraManager.h"
#include "game/board/InputManager.h"
#include "game/board/Level.h"
#include "game/board/MasterObjectMover.h"
#include "game/core/Game.h"
#include "game/core/GameLoader.h"
#include "game/core/Globals.h"
#include "game/core/InitPop.h"
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"
#include "game/core/framework/TvServices.h"
#include "game/core/time/TimerService.h"
#include "game/economy/Currencies.h"
#include "game/goals/GoalManager.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/save/storage/TvSyncManager.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/PopupManager.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/hud/InLevel_UIEventHandler.h"
#include "game/ui/panels/UIUtil.h"

using enum Enums::GameStateID;
using enum Enums::SceneID;
using ScriptLocalization::Script::Load_EnteringCamp;
using ScriptLocalization::Script::Load_EnteringLevel;
using ScriptLocalization::Script::Load_FlyingToWorldMap;

// ---- requests ----

static bool CanSave() {
    // With syncing switched off there is no connection to wait for. Otherwise a manager must exist
    // and be connected, or progress in the new level could not be kept.
    return !TvSyncManager::IsEnabled() || (TvSyncManager::Instance() && TvSyncManager::Instance()->IsConnected());
}

void Game::LoadLevel(const std::string& levelID) {
    if (!CanSave()) {
        DebugTool::LogError("Refusing to load level: TvSyncManager is disconnected!");
        return Request_LoadWorldMap();
    }
    // The save inside must still see the old state, so GameState changes after it. GameState in
    // turn is set before ChangeScene runs, which picks the scene by it.
    PreSceneChange(true);
    GameState = LoadingLevel;
    m_nextLevelID = levelID;
    // The row only chooses the loading text. An unknown ID goes on all the same, and
    // FinishLevelLoad deals with it if no level can be built.
    const LevelData* row = LevelDataManager::LevelData[levelID];
    sceneChange = Run(ChangeScene(row && row->IsAHomeArea ? Load_EnteringCamp() : Load_EnteringLevel()));
}

// Ends the level before the save. A home area ends as CAMP, any other as LEAVE, and that only
// while it is being played, so a level already won or lost isn't ended again.
void Game::Request_LoadWorldMap(bool save) {
    if (Level* level = CurrentLevel()) {
        if (level->Data().IsAHomeArea)
            LevelUtils::EndLevel(level, EnumLevelEndStatus::CAMP);
        else if (level->m_state == Enums::LevelStateID::Playing)
            LevelUtils::EndLevel(level, EnumLevelEndStatus::LEAVE);
    }
    PreSceneChange(save);
    GameState = LoadingWorldMap;
    sceneChange = Run(ChangeScene(Load_FlyingToWorldMap()));
}
void Game::Request_LoadWorldMap() { Request_LoadWorldMap(true); }

void Game::Request_LoadHome(bool fallBackToWorldMap) {
    if (!CanSave()) {
        DebugTool::LogError("Refusing to load home: TvSyncManager is disconnected!");
        Request_LoadWorldMap();
    } else if (!m_mostRecentHomeID.empty())
        LoadLevel(std::string(m_mostRecentHomeID));
    else if (fallBackToWorldMap) {
        DebugTool::Log("Cannot load camp, defaulting to world map");
        Request_LoadWorldMap();
    } else
        DebugTool::LogError("Requested to load recent Home level, but m_mostRecentHomeID is an empty string.");
}

// The function is kept until the camp's scene stands, and FinishFriendCampLoad then calls it.
void Game::LoadFriendCamp(std::function<void()> show) {
    PreSceneChange(true);
    GameState = LoadingFriendCamp;
    showCamp = std::move(show);
    sceneChange = Run(ChangeScene(Load_EnteringCamp()));
}

void Game::ReloadFromSave() {
    Currencies::Init();  // a new game adds to what is there
    LoadSequence::ReadSavesAgain();
    LevelDataManager::ReloadFromSave();
    GoalManager::LoadGoals();
    // Saving here would write the running level back after its save was deleted.
    Request_LoadWorldMap(false);
}

// First the older change is stopped, so that two routines don't load scenes against each other.
// The save must come before IsChangingScenes is raised, because SaveCurrentSceneAndPlayerData
// refuses after that. For the same reason a request in the middle of a change saves nothing more.
void Game::PreSceneChange(bool save) {
    sceneChange.Stop();
    StopGoals(true);
    if (save) SaveCurrentSceneAndPlayerData();
    IsChangingScenes = true;
}

// Each change stops them once, however many follow each other.
void Game::StopGoals(bool stop) {
    // Two requests in a row disable the goals once, because the second finds goalsStopped already
    // true. The single call at the end of the change then enables them again.
    if (std::exchange(goalsStopped, stop) == stop) return;
    if (stop)
        GoalManager::DisableGoalProgression();
    else
        GoalManager::EnableGoalProgression();
}

// ---- the change ----

Routine Game::ChangeScene(std::string loadingText) {
    ShowScreenTransition(loadingText);
    // One frame passes so that the transition can appear before the flush begins.
    co_await NextFrame();
    // Without a manager there is nothing to wait for.
    flushed = !TvSyncManager::IsEnabled() || !TvSyncManager::Instance();
    // The result is ignored: the change goes on when the flush has ended, whether or not all was
    // written.
    if (!flushed) TvSyncManager::Instance()->Flush([this](bool) { flushed = true; });
    co_await Until([this] { return flushed; });

    SceneExitCleanup();
    // A change that replaces another may find SCENE_SWITCH here. Then m_previousScene keeps the
    // last real scene.
    if (m_currentScene != SCENE_SWITCH) m_previousScene = m_currentScene;
    // This must be set before the load, since SceneLoaded overwrites it and the wait below ends on
    // that.
    m_currentScene = SCENE_SWITCH;
    Scene::Load(ToText(GameState == LoadingWorldMap     ? Scene_WorldMap
                       : GameState == LoadingFriendCamp ? Scene_Camp
                                                        : Scene_Level));
    co_await Until([this] { return m_currentScene != SCENE_SWITCH; });
    if (GameState == LoadingLevel)
        FinishLevelLoad();
    else if (GameState == LoadingFriendCamp)
        FinishFriendCampLoad();
    else
        FinishWorldMapLoad();
}

// The engine's news of a new scene is what lets ChangeScene go on, by way of m_currentScene.
void Game::SceneLoaded(const std::string& scene) {
    if (scene == "Scene__GameLoader") {
        m_currentScene = GAME_LOADER;
        m_previousScene = APP_LOADER;
        return;
    }
    if (m_currentScene != SCENE_SWITCH) m_previousScene = m_currentScene;
    // A name that isn't in the enumeration becomes APP_LOADER, and in that scene saving is
    // refused.
    m_currentScene = FromText<Enums::SceneID>(scene, APP_LOADER);
    didFirstSceneLoad = true;
    // Nothing of the scene before stands any more.
    currentLevel.reset();
    DrawnObject::SceneChangeCleanup();
    TriggeredEventEligibilityPopup = TriggeredEventEntryPopup = false;
    if (m_currentScene == Scene__Error) InitPop::ShowFailure("Dialogs/Save_Failed", syncError, nullptr);
}

// Gives null if the level could not be loaded. The caller has to check.
static Level* BuildLevel(const std::string& levelID) {
    Level* level = nullptr;
    Guard("building a level", [&] { level = Level::Load(levelID); });
    return level;
}

// The limits are set before CheckForZoom and StayInBounds, so both work with the new scene's
// values and not with those of the last.
static void SetUpCamera(float zoomMin, float zoomMax, bool horizontal) {
    CameraManager& camera = *CameraManager::Instance();
    camera.zoomMin = zoomMin;
    camera.zoomMax = zoomMax;
    camera.LockedToHorizontal = horizontal;
    camera.residualDragTime =
        horizontal ? CameraManager::k_residualDragTime_WorldMap : CameraManager::k_residualDragTime_InLevel;
    camera.isLocked = false;
    camera.CheckForZoom();
    camera.StayInBounds();
}

void Game::FinishLevelLoad() {
    SceneChangeCleanup();
    // A level that can't be built keeps its save: it may be whole and only its resources missing.
    Level* level = BuildLevel(m_nextLevelID);
    // The home level has no substitute. If it fails itself, the player gets the failure dialog
    // instead.
    bool isSubstitute = !level && m_nextLevelID != Globals::k_homeLevelID;
    if (isSubstitute) {
        Log::Error("加载关卡{}数据出错，默认加载主关卡", m_nextLevelID);
        level = BuildLevel(Globals::k_homeLevelID);
    }
    // This keeps the ID that was asked for, even when the home level stands in. m_mostRecentHomeID
    // below takes the ID of the level that was really built.
    m_mostRecentLevelID = m_nextLevelID;
    // GameState stays LoadingLevel here, so EachFrame doesn't look for a level while the dialog is
    // open. The goals are released because no level will do it, and the dialog's action tries the
    // home level again.
    if (!level) {
        currentLevel.reset();
        StopGoals(false);
        return InitPop::ShowFailure("Dialogs/Load_Failed", m_nextLevelID,
                                    [this] { LoadLevel(Globals::k_homeLevelID); });
    }
    if (isSubstitute) InitPop::Show({.tip = ScriptLocalization::Get("Dialogs/Level_Unreadable")});

    GameState = InLevel;
    InputManager::allowDrag = true;
    const LevelData& row = level->Data();
    float zoomMax = row.IsEventLevel_Type2_ScorePuzzle() ? 4.72f : 8;
    // A 0 in the row means that it sets no limit. A row with ZoomMix 0 and ZoomMax 6 gives 4.5 to
    // 6. With both 0 it is 4.5 to 8, or 4.5 to 4.72 in a score puzzle.
    SetUpCamera(row.ZoomMix != 0 ? row.ZoomMix : 4.5f, row.ZoomMax != 0 ? row.ZoomMax : zoomMax, false);
    Guard("the screen of a level", [] {
        Hud::Instance()->RefreshLevelExp();
        GoalManager::HomeLoaded_RefreshHaveObjectGoals();
        InLevel_UIEventHandler::Instance()->CurrentLevelReady();
    });
    Guard("the start of a level", [&] { level->LoadComplete_StartPlaying(); });
    // The goals start again only after the level has started, so objects that appear while it is
    // built don't count as progress.
    StopGoals(false);
    if (row.IsAHomeArea) m_mostRecentHomeID = level->ID;
    Moments::LevelEntered(*level);
}

void Game::FinishWorldMapLoad() {
    currentLevel.reset();
    SceneChangeCleanup();
    DebugTool::Log("*World Map Load Complete*");
    GameState = WorldMap;
    InputManager::allowDrag = true;
    // Equal limits leave no room to zoom on the world map, and the drag is locked to the
    // horizontal.
    SetUpCamera(3, 3, true);
    StopGoals(false);
    Moments::MapEntered();
}

void Game::FinishFriendCampLoad() {
    SceneChangeCleanup();
    GameState = InFriendCamp;
    StopGoals(false);
    // The exchange empties showCamp before the function runs, so it is used once and what it holds
    // is let go afterwards.
    Guard("a friend's camp", std::exchange(showCamp, nullptr));
}

// ---- what one scene leaves behind ----

void Game::SceneExitCleanup() {
    PopupManager::SceneExitCleanup();
    UIUtil::SceneExitCleanup();
}

// Runs when the new scene stands but before its level is built, so the listeners, pools and lists
// it clears are those of the old scene.
void Game::SceneChangeCleanup() {
    DrawnObject::SceneChangeCleanup();
    DrawnObjectManager::Instance()->ClearPopList();
    PrefabDB::ClearPoolList();
    Moments::SceneLeft();
    MasterObjectMover::Instance()->SceneChangeCleanup();
    if (TvServices::isReady()) TvServices::GetTimerService()->RemoveAllListeners();
    NumModalsShowingOnWorldMap = 0;
    LevelUtils::levelStats.Reset();
    // From here on saving is possible again, which is why this comes after the rest of the
    // cleanup.
    IsChangingScenes = false;
}

// The loading scene has its own screen. Elsewhere the level's screen shows the transition, and
// without either the change goes on unannounced.
void Game::ShowScreenTransition(const std::string& loadingText) {
    if (GameLoader* screen = GameLoader::Instance())
        screen->SetLoadingTextOverride(loadingText);
    else if (InLevel_UIEventHandler* screen = InLevel_UIEventHandler::Instance())
        screen->ShowLoadTransition(loadingText);
}

// ---- the end of a level ----

static void EndLevel(Enums::LevelStateID as) {
    using enum Enums::LevelStateID;
    Level* level = Game::CurrentLevel();
    // The first outcome stands: a level that is Complete can't become Defeat afterwards, nor the
    // other way round.
    if (level && level->m_state != Complete && level->m_state != Defeat) level->SetState(as);
}
void Game::LevelCompleted() { EndLevel(Enums::LevelStateID::Complete); }
void Game::Defeated() { EndLevel(Enums::LevelStateID::Defeat); }

void Game::DeleteCurrentLevelNow() {
    Level* level = CurrentLevel();
    if (!level) return;
    // The flag has to be raised beforehand, so a stray call can't cost a player the save.
    if (!DeleteCurrentLevel) {
        Log::Error("Trying to delete the current level's save data ({}) but the variable DeleteCurrentLevel is false",
                   level->ID);
        return;
    }
    level->Data().TimesExitedWithoutEnd = 0;
    Level::DeleteSaveFileAndBackup(level->ID);
    // Lowered once the save is gone, or the next level to be saved would be deleted too.
    DeleteCurrentLevel = false;
    GoalManager::ResetCurrentGoals();
}
