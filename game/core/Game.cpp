// Where the player is, and the game's own frame.
#include "game/core/Game.h"

#include "engine/scene/Scene.h"
#include "game/board/CameraManager.h"
#include "game/board/InputManager.h"
#include "game/board/Level.h"
#include "game/core/AndroidBackPathItem.h"
#include "game/core/KessaryAppConfig.h"
#include "game/core/time/MachineClock.h"
#include "game/sdk/TvNotifications.h"
#include "game/sdk/TvPlayer.h"
#include "game/ui/dialogs/BackKey.h"

using enum Enums::GameStateID;

DESCRIBE(Game)

Game::Game() : player(std::make_shared<TvPlayer>()) {}
// StopGoals compares with goalsStopped, so outside a change this call does nothing.
Game::~Game() { StopGoals(false); }  // it may end in the middle of a change

// ---- where the player is ----

Lent<Level> Game::CurrentLevel() { return instance ? instance->currentLevel.get() : nullptr; }

// Gives null while there is no Game or no level. The area tests below check it first, so they
// answer false instead of reaching into a level that isn't there.
static const LevelData* CurrentRow() {
    Level* level = Game::CurrentLevel();
    return level ? &level->Data() : nullptr;
}

bool Game::InAHomeArea() { return CurrentRow() && CurrentRow()->IsAHomeArea; }
bool Game::InAwayLevel() { return CurrentRow() && CurrentRow()->IsALevel(); }
bool Game::InHomeCampArea() { return CurrentLevel() && CurrentLevel()->IsHomeLevel(); }
bool Game::InAnEventArea() { return CurrentRow() && CurrentRow()->IsEventLevel(); }
bool Game::InAnEventArea_Type1_ResourceCollection() {
    return CurrentRow() && CurrentRow()->IsEventLevel_Type1_ResourceCollection();
}
bool Game::InAnEventArea_Type2_ScorePuzzle() { return CurrentRow() && CurrentRow()->IsEventLevel_Type2_ScorePuzzle(); }
bool Game::InAChallengeArea() { return CurrentRow() && CurrentRow()->IsChallenge; }
// InAwayLevel comes first because a true answer proves that there is a level, so CurrentLevel can
// be used without another check.
bool Game::ShouldSaveInLevel() { return InAwayLevel() && !CurrentLevel()->RewardsSavedToFile; }
bool Game::IsModalShowingInLevel() { return CurrentLevel() && !CurrentLevel()->ActivePausers.empty(); }
// Without a level this is false, so on the world map nothing counts as paused.
bool Game::IsSimulationPaused() { return CurrentLevel() && !CurrentLevel()->ShouldSimulateLevel(); }
bool Game::IsLoaded() { return instance && instance->m_gameDataLoaded; }
bool Game::WorldMapV2() { return KessaryAppConfig::TOBBEL_ENABLED(); }
// A score puzzle locks scrolling whatever the player has chosen. The player's own switch stays as
// it was and counts again afterwards.
bool Game::ScrollLockActive() const { return ScrollLock_SavedState || InAnEventArea_Type2_ScorePuzzle(); }

// ---- the frame ----

void Game::Created() {
    // The instance is set before StartUp runs, because the static questions above answer through
    // it.
    instance = this;
    Object().SurviveScenes();
    Scene::RunLateFrameFirst(*this);
    Run(StartUp());
}

void Game::EachFrame() {
    if (!m_gameDataLoaded) return;
    MachineClock::Remember();
    // The local shared_ptr keeps the level alive until Update returns, even if currentLevel is
    // reset meanwhile.
    if (GameState == InLevel) {
        // It may leave the game while it updates.
        if (std::shared_ptr<Level> level = currentLevel)
            Guard("the level", [&] { level->Update(); });
        else {
            // The request turns GameState to LoadingWorldMap, so this branch isn't taken again in
            // the next frame. It doesn't save.
            Log::Error("Something has gone horribly wrong: GameState == InLevel but CurrentLevel == null!");
            Request_LoadWorldMap(false);
        }
    }
    // Without a way back the key is left to the HUD, which offers to quit.
    if ((GameState == InLevel || GameState == WorldMap) && AndroidBackButtonOrESCPressed() &&
        AndroidBackPathItem::CanGoBack() && BackKey::IsForNoWindow())
        AndroidBackPathItem::AndroidBackButtonPressed();
}

// While a scene loads, neither touches nor camera are handled, and FinalUpdate is left out too.
void Game::LateFrame() {
    if (GameState == InLevel || GameState == InFriendCamp) Guard("touches", InputManager::LateUpdate_PlayingState);
    else if (GameState == WorldMap) Guard("touches", InputManager::LateUpdate_WorldMap);
    else return;
    // The camera comes after the touches, so it works with what they changed in this frame, and
    // FinalUpdate closes the input last.
    CameraManager::Instance()->LateUpdate_Custom();
    InputManager::FinalUpdate();
}
