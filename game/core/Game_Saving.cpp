// What the game itself keeps in the player's record: where it was left, and its switches.
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/save/records/PlayerRecord.h"
#include "game/sdk/TvPlayer.h"

static void SavePlace(SaveData_PlayerData& data) {
    data.m_mostRecentHomeID = Game::Instance()->m_mostRecentHomeID;
    data.m_unlockedAnyCamps = Level::UnlockedAnyCamps;
    // PreSceneChange saves before it raises IsChangingScenes, so the level being left is still
    // noted. A record made during the change itself names no level.
    data.m_wasSavedInLevel = Game::InLevelOrHome() && !Game::IsChangingScenes;
    // A true flag implies that there is a level, so its ID can be read here.
    data.m_savedInLevelID = data.m_wasSavedInLevel ? Game::CurrentLevel()->ID : "";
}
static void LoadPlace(const SaveData_PlayerData& data) {
    Game::Instance()->m_mostRecentHomeID = data.m_mostRecentHomeID;
    Level::UnlockedAnyCamps = data.m_unlockedAnyCamps;
    // Without a noted level the former value stays as it is.
    if (data.m_wasSavedInLevel) Game::Instance()->GamePreviouslyExitedOnLevelID = data.m_savedInLevelID;
}

static void SaveSwitches(SaveData_PlayerData& data) {
    data.m_showingInfoBar = Game::Instance()->ShowingObjectInfoBar;
    data.m_scrollLockActive = Game::Instance()->ScrollLock_SavedState;
    data.m_campMergeRequiresOverlap = Game::CampMergeRequiresOverlapToInitiate;
    data.m_campAllowChainReactions = Game::CampAllowChainReactions;
}
static void LoadSwitches(const SaveData_PlayerData& data) {
    Game::Instance()->player = std::make_shared<TvPlayer>();  // the settings fill it
    Game::Instance()->ShowingObjectInfoBar = data.m_showingInfoBar;
    Game::Instance()->ScrollLock_SavedState = data.m_scrollLockActive;
    Game::CampMergeRequiresOverlapToInitiate = data.m_campMergeRequiresOverlap;
    Game::CampAllowChainReactions = data.m_campAllowChainReactions;
}

// Joining happens during static initialisation, and kept exists only to trigger it. The functions
// themselves use Game::Instance(), so they may run only once the Game is there.
static const bool kept =
    PlayerShares::Join("the place", SavePlace, LoadPlace) && PlayerShares::Join("switches", SaveSwitches, LoadSwitches);
