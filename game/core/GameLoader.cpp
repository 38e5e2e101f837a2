/*
 * Runs the loading screen and then decides where the player begins. Until Game::IsLoaded() is
 * true, EachFrame changes the loading text by a timer, while the bar and the download figures are
 * set from outside. After that EachFrame calls LoadLevelOrWorld, which acts once. It tries the
 * level where the player left off, sends an event that is over to the world map, and otherwise
 * falls back on the home level.
 */
#include "game/core/GameLoader.h"

#include "engine/host/Clock.h"
#include "engine/render/Camera.h"
#include "engine/scene/Scene.h"
#include "engine/text/Numbers.h"
#include "engine/ui/UIEvents.h"
#include "game/assets/ABGameManager.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/Questions.h"
#include "game/core/framework/TvServices.h"
#include "game/core/time/SyncTime.h"
#include "game/lands/TravelManager.h"
#include "game/text/ScriptLocalization.h"

DESCRIBE(GameLoader, m_loadProgressBar, m_loadingText, m_LoadServerResPro, m_LoadServerResSpeed)

bool GameLoader::UseAspect16x9() {
    // 16:9 is about 1.778, so the limit lies 0.1 below it and slightly narrower screens still
    // count as wide. A 16:10 screen, at 1.6, does not. Without a camera the answer is wide.
    constexpr float m_aspectCutoffFor16x9 = 1.6777778f;
    Camera* camera = UIEvents::MainCamera();
    return !camera || camera->Aspect() >= m_aspectCutoffFor16x9;
}

// The bar and both download labels are used here already, so they must be set before this runs.
void GameLoader::Created() {
    instance = this;
    SetLoadProgressTo(0);
    ShowServerLoadPro(false);
}
void GameLoader::Destroyed() { instance = nullptr; }

void GameLoader::SetLoadProgressTo(float share) {
    m_loadProgressBar->Object().SetActive(share != 0);
    m_loadProgressBar->SetValue(share);
}

// An empty text clears the label at once, and the next changing text comes when the timer has run
// out.
void GameLoader::SetLoadingTextOverride(const std::string& text) {
    m_loadingTextOverride = text;
    m_loadingText->SetText(text);
}

void GameLoader::EachFrame() {
    if (Game::IsLoaded()) return LoadLevelOrWorld();
    if (!TvServices::isReady()) return;
    // Unscaled time keeps the texts changing even if the game's own time is slowed or stopped.
    m_loadingTextTimer.Update(Clock::UnscaledFrameTime());
    if (m_loadingTextTimer.Going()) return;
    m_loadingTextTimer.Reset();
    constexpr int lastText = 23;
    if (m_loadingTextOverride.empty())
        m_loadingText->SetTerm(fmt::format("LoadText/Load_{}", Globals::RandomInt(0, lastText)));
}

// ---- the download ----

void GameLoader::ShowServerLoadPro(bool on) {
    m_LoadServerResPro->Object().SetActive(on);
    m_LoadServerResSpeed->Object().SetActive(on);
}
void GameLoader::UpdateServerLoadPro(float megabytes, float allMegabytes) {
    m_LoadServerResPro->SetText(fmt::format("{} [{}MB/{}MB]", ScriptLocalization::Dialogs::DownLoadResTip(),
                                            Numbers::Fixed(megabytes, 2), Numbers::Fixed(allMegabytes, 2)));
}
void GameLoader::UpdateServerLoadSpeed(float megabytesPerSecond) {
    m_LoadServerResSpeed->SetText(ScriptLocalization::Format("Dialogs/Speed", Numbers::Fixed(megabytesPerSecond, 2)));
}

// ---- the first level ----

void GameLoader::LoadLevelOrWorld() {
    // EachFrame comes here in every frame once the data is loaded. Without this flag each of them
    // would start the scene change anew.
    if (m_loadTriggered) return;
    m_loadTriggered = true;
    Game& game = *Game::Instance();
    TravelManager::CheckRefreshAll();
    TravelManager::ChangeSaves();
    std::string last = game.GamePreviouslyExitedOnLevelID;
    const LevelData* row = LevelDataManager::LevelData[last];
    // Islands whose time is over, or still to come, can't be entered.
    const LandType land = TravelManager::LandOf(last);
    // A level that no land claims, but whose SaveKey is also a land's, counts as part of an island
    // that has gone. Lands without a saveKey are passed over.
    const bool hasGone = land == LandType::None && std::ranges::any_of(Lands, [&](const Land& each) {
        return row && each.saveKey && row->SaveKey == each.saveKey;
    });
    // Ordinary levels get here with LandType::None, so Land::Of must have an answer for that as
    // well.
    if (!row || hasGone || Land::Of(land).isPast) return game.LoadLevel(Globals::k_homeLevelID);
    if (row->IsEventLevel() && !Questions::IsLive(last)) return game.Request_LoadWorldMap();

    Level::SavedMap saved = Level::StateOfSavedMap(last);
    // What a player has furnished stays, whatever became of its map.
    if (saved == Level::SavedMap::Outdated && row->IsSmallTown()) saved = Level::SavedMap::Current;
    // An AB level needs its group COMPLETE after Enter. If it isn't, control falls through to the
    // home level, and since saved is still Current the deletion below passes this save by.
    if (saved == Level::SavedMap::Current) {
        if (!ABGameManager::IsABLevel(last)) return game.LoadLevel(last);
        IABGroup* group = ABGameManager::GetGroupByGameLevelName(last);
        if (group) group->Enter();
        if (group && group->State == ABLoadingState::COMPLETE) return game.LoadLevel(last);
        Log::Error("the resources of {} are missing; its save stays", last);
    }
    // Only a save that is proven to be of an older map goes, and never a home's.
    if (saved == Level::SavedMap::Outdated && !row->IsAHomeArea) Level::DeleteSaveFileAndBackup(last);
    game.GamePreviouslyExitedOnLevelID.clear();
    game.LoadLevel(Globals::k_homeLevelID);
}
