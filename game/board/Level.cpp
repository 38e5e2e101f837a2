// From a level's map and save to play, and its own frame.
#include "game/board/Level.h"

#include "engine/host/Clock.h"
#include "engine/host/Log.h"
#include "game/assets/ABGameManager.h"
#include "game/assets/ABKey.h"
#include "game/assets/AudioManager.h"
#include "game/assets/GPABMgr.h"
#include "game/assets/MusicManager.h"
#include "game/board/Board.h"
#include "game/board/CameraManager.h"
#include "game/board/MapData.h"
#include "game/core/ConstUtils.h"
#include "game/core/Game.h"
#include "game/core/KessaryAppConfig.h"
#include "game/core/Moments.h"
#include "game/core/VersionCtrl.h"
#include "game/core/tables/TextResource.h"
#include "game/core/tables/XmlData.h"
#include "game/core/time/SyncTime.h"
#include "game/economy/Currencies.h"
#include "game/goals/GoalManager.h"
#include "game/objects/DrawnObject.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/records/Shares.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/save/storage/TvSyncManager.h"
#include "game/sdk/AdManager.h"
#include "game/sdk/Track.h"
#include "game/ui/dialogs/PopupManager.h"
#include "game/ui/hud/Component_Ui_Button_ScrollLock.h"
#include "game/ui/hud/InLevel_UIEventHandler.h"

using State = Enums::LevelStateID;

// ---- building ----

Level::Level(const std::string& levelID)
    : ID(levelID),
      lastQuitTime(SyncTime::Greenwich0()),
      energySpeedEndTime(SyncTime::Greenwich0()),
      extraEnergyEffectEndTime(SyncTime::Greenwich0()),
      data(LevelDataManager::LevelData[levelID]) {
    // Load catches this and takes the half-made level back out of the game.
    if (!data) throw std::invalid_argument("there is no such level: " + levelID);
    IsABLevel = ABGameManager::IsABLevel(levelID);
    IsGPLevel = GPABMgr::Instance()->ISGPServerLevel(levelID);
}
Level::~Level() = default;

Level* Level::Load(const std::string& levelID) {
    Game& game = *Game::Instance();
    game.DeleteCurrentLevel = false;
    std::string path = GetLevelResourceName(levelID);
    try {
        auto level = std::make_shared<Level>(levelID);
        // The game shares ownership from here on, which is why a bare pointer can be returned
        // below.
        game.SetLevel(level);  // what is built now asks for it
        level->Build(path);
        LevelUtils::StartLevel(level.get());
        return level.get();
    } catch (const std::exception& error) {
        Log::Error("Error load xml Level file: {}:  {}", path, error.what());
    }
    // Build may have thrown before it let go of the save, and the next level must not be built
    // from this one's.
    SaveData_Level::CurrentLoadedData = nullptr;
    game.SetLevel(nullptr);
    return nullptr;
}

std::string Level::GetLevelResourceName(const std::string& levelName, const std::string& document) {
    // The two kinds of delivered levels are asked in this order, so a level known to both is read
    // from the first. Their paths end in .xml; those of built-in levels, such as
    // Levels/Level_Home_Add PL2, do not.
    if (GPABMgr::Instance()->ISGPServerLevel(levelName))
        return GPABMgr::PathOf(levelName, "Level/" + levelName + document + ".xml");
    if (ABGameManager::IsABLevel(levelName))
        return ABGameManager::PathOf(levelName, ABKey::PART_TAG_0, "Level/" + levelName + document + ".xml");
    return "Levels/" + levelName + document;
}

std::vector<std::string> Level::GetAdditiveMapResourceNames(const std::string& levelName) {
    if (!IsHomeLevel(levelName)) return {};
    std::vector<std::string> maps;
    if (KessaryAppConfig::PREMIUM_LAND_2_STATE) maps.push_back(GetLevelResourceName("Level_Home_Add PL2"));
    std::vector<std::string> additions;
    Moments::HomeMapChosen(additions);
    // Each addition is looked up by its own name, so it may come from another source than the map
    // of the home itself.
    for (const std::string& addition : additions) maps.push_back(GetLevelResourceName(addition));
    return maps;
}

static std::shared_ptr<const MapData> ReadMap(const std::string& path, const std::string& decorations) {
    LoadedXmlData map(path);
    if (map.HadLoadError()) throw std::runtime_error("the map can't be read");
    std::unique_ptr<LoadedXmlData> decorated;
    // Decorations are optional: without such a document the map gets a null pointer. An unreadable
    // map, in contrast, ends the loading.
    if (LoadTextResource(decorations)) decorated = std::make_unique<LoadedXmlData>(decorations);
    return std::make_shared<const MapData>(map, std::vector<std::string>(), decorated.get());
}

// Things are saved even when there are none.
static bool HasLostItsThings(const std::string& saveKey) {
    constexpr int thingsKey = 2;
    return !TvSyncManager::Instance()->GetGameState(saveKey).ContainsKey(thingsKey);
}

void Level::Build(const std::string& path) {
    std::shared_ptr<const MapData> mapData = ReadMap(path, GetLevelResourceName(ID, "_Decorate"));

    // Held in a static place while the level is built, so that code called from here can reach the
    // save without being handed it. It must be empty again when Build is done.
    SaveData_Level::CurrentLoadedData = LoadSaveFileWithID(ID);
    SaveData_Level* saved = SaveData_Level::CurrentLoadedData.get();
    // The save is converted before anything is read from it, so that RestoreFrom and the board see
    // only the new form.
    if (saved && NeedsMigrationForPremiumLand(ID, *saved)) MigrateCampForPremiumLand(*saved, *mapData);
    m_EnergyTimeS = extraEnergyTime = TimeStamp(data->EnergyRecoverTime);
    // Houses share the missions of their island.
    missions = GetSaveData_Mission(IsSmallTown() && IsHaskHouse() ? ConstUtils::Level_Hask : ID);
    if (saved)
        RestoreFrom(*saved);
    else
        SetUpFresh();
    LevelShares::Load(saved, *this);

    // The map gives new ones, and what was stored is kept under another name.
    if (saved && HasLostItsThings(data->SaveKey)) {
        Log::Error("the saved level {} has lost its things", ID);
        TvSyncManager::Instance()->SetAside(data->SaveKey);
        // Both the static save and the local pointer are emptied, so the board below is built as
        // for a new level. What RestoreFrom has already taken, such as experience, goals and bag,
        // stays with the level.
        SaveData_Level::CurrentLoadedData = nullptr;
        saved = nullptr;
    }

    Board& board = *Board::Instance();
    board.LoadNewBoard(*this, mapData);
    // A board without cells can't be played, and by throwing here the level is given up before it
    // counts as loaded.
    if (board.AllCells.empty()) throw std::runtime_error("not one cell came of the map");

    // RestoreFrom does this itself, once the goals have their saved progress.
    if (!saved) data->TryUpdateActiveGoalSetIfChainsExist();
    SaveData_Level::CurrentLoadedData = nullptr;
    DeliverOwedObjects();
    AudioManager::ResetSequentialPlayIndicesForAllBundles();
    loadComplete = true;
    // One home area is enough, and loading another kind of level later doesn't take it back.
    UnlockedAnyCamps |= data->IsAHomeArea;
    CreatMapBG();
    CreatMapDecorate(*mapData);
    Moments::LevelBegins(*this);
}

void Level::SetUpFresh() {
    if (IsSmallTown())
        if (auto home = LoadSaveFileWithID(ConstUtils::Level_Home)) {
            // Small towns share experience and level with the home. If that has no save yet, the
            // starting values stay.
            curExp = home->m_currentExp;
            curLevel = home->m_CurLevel;
        }
    FillStores();
    if (data->IsProgressActivityLevel()) m_progressActivityRoleID = 2;
    lastQuitTime = TvDate::Now();
    MakeWallPaperList();
}

void Level::FillStores() {
    m_CurLevelEnergy = data->StartEnergy;
    curBagCapcity = data->StartBagCapcity;
    curFishBoxCapcity = data->StartFishBoxCapcity;
}

void Level::RestoreFrom(const SaveData_Level& saved) {
    auto home = IsSmallTown() ? LoadSaveFileWithID(ConstUtils::Level_Home) : nullptr;
    curExp = home ? home->m_currentExp : saved.m_currentExp;
    // A save without a level holds 0 here, but play begins at 1.
    curLevel = std::max(home ? home->m_CurLevel : saved.m_CurLevel, 1);
    m_ChargeIslandFogIDList = saved.m_ChargeIslandFogIDList;
    m_WallPaperIDList = saved.m_WallPaperIDList;
    if (saved.m_cameraData) CameraManager::Instance()->InitFromSaveData(*saved.m_cameraData);
    // Goals that the level's data no longer knows are passed over, and their saved progress is
    // dropped.
    for (const SaveData_Goal& goal : saved.m_goals)
        if (auto known = data->AllGoalsIDMap[goal.m_localID]) known->InitFromSaveData(goal);
    // Which set is active depends on the goals, so their progress has to be in place first.
    data->TryUpdateActiveGoalSetIfChainsExist();
    if (saved.m_playTimeData) m_playerTime.InitFromSaveData(*saved.m_playTimeData);
    RewardsSavedToFile = saved.m_rewardsSavedToFile;
    LevelComplete = saved.m_levelComplete;
    if (data->IsProgressActivityLevel())
        m_progressActivityRoleID = saved.m_ProgressActivityRoleID ? saved.m_ProgressActivityRoleID : 2;
    bag.content = saved.BagDrawnDataList;
    // An island that was saved before there were levels has none of these either.
    if (!saved.m_CurLevel) return FillStores();
    curBagCapcity = saved.m_BagCapcity;
    curFishBoxCapcity = saved.m_FishBoxCapcity;
    RestoreEnergy(saved);
}

void Level::AdditivelyLoadLand(const LoadedXmlData& xmlData, const LoadedXmlData& mapDecorateXmlData) {
    MapData land(xmlData, {}, &mapDecorateXmlData);
    // The ground goes first, so that the land is there when the entities are put on it.
    Board::Instance()->AdditivelyAddBoardLayerFromData(Enums::MapTileLayerID::Ground, land);
    Board::Instance()->AdditivelyAddBoardLayerFromData(Enums::MapTileLayerID::Entities, land);
}

// ---- its state ----

void Level::LoadComplete_StartPlaying() {
    // Set before the checks below, which may move the level on at once to its end or to defeat.
    m_state = State::Playing;
    if (!ReloadIntoLevelAllowed()) JustLoaded_ButRewardsComplete_ExitToWorld();
    // A home can't be lost, however dead it is.
    else if (data->IsALevel() && Board::Instance()->LivingCells.empty())
        SetState(State::Defeat);
    // Reached also when the level has just been found complete or lost.
    Currencies::UpdateShopPips();
    GoalManager::RefreshActiveGoals();
    Component_Ui_Button_ScrollLock::Init_LevelLoaded();
}

void Level::JustLoaded_ButRewardsComplete_ExitToWorld() {
    // Set directly and not through SetState, so that a level whose rewards were already given
    // isn't reported as won a second time. The substate also stops goal progress and the
    // simulation.
    m_state = State::Complete;
    m_completedState = Enums::LevelCompleteStateID::ReturnToWorldMap;
}

void Level::SetState(State state) {
    // Entering the present state again does nothing, so its events aren't sent twice. Only a level
    // in play can be won; one that is lost or being reset can't become complete any more.
    if (state == m_state || (state == State::Complete && m_state != State::Playing)) return;
    Log::Info("Level::SetState:{}->{}", ToText(m_state), ToText(state));
    m_state = state;
    // Taken once for all the reports below: 150 seconds are sent as 2.5 minutes.
    float minutes = m_playerTime.TimeLeft() / 60;
    switch (state) {
        case State::Complete:
            LevelComplete = true;
            AdjustEvents::OnLevelComplete(ID);
            if (auto ui = InLevel_UIEventHandler::Instance()) ui->HideNonLevelWinUI();
            Track::Event("LevelWin_Time", ID, minutes);
            if (!data->EverCompleted()) Track::Event("LevelWin_FirstTime", ID);
            // While this substate lasts goals may still progress; see AllowGoalProgress.
            m_completedState = Enums::LevelCompleteStateID::PauseBeforeHealDeadLand;
            Moments::LevelWon(*this);
            break;
        case State::Resetting:
            // Update_Resetting goes through its steps from this one, one step a frame at most.
            m_resettingState = Enums::ResettingStateID::StartReset;
            Track::Event("LevelReset", ID, minutes);
            break;
        case State::Defeat:
            m_defeatedState = Enums::LevelDefeatedStateID::SummonOnslaught;
            m_stateDelay.Set(1);
            Track::Event("LevelLose", ID, minutes);
            Moments::LevelLost(*this);
            break;
        default:
            break;
    }
}

bool Level::AllowGoalProgress() const {
    using enum Enums::LevelCompleteStateID;
    // What is still happening on the board at the moment of the win may count towards goals, but
    // nothing after the level has moved on to the later steps of its completion.
    return m_state == State::Playing ||
           (m_state == State::Complete && (m_completedState == NONE || m_completedState == PauseBeforeHealDeadLand));
}

bool Level::ShouldSimulateLevel() const {
    using enum Enums::LevelCompleteStateID;
    if (m_state == State::Complete && (m_completedState == BringHomeMenu || m_completedState == ReturnToWorldMap))
        return false;
    // One reason is enough to stop the level, and a pauser holds it until the list is empty again.
    if (AdManager::AdIsPlaying() || !ActivePausers.empty() || PopupManager::HasOneAside() || Game::IsChangingScenes)
        return false;
    auto ui = InLevel_UIEventHandler::Instance();
    // An open shop stops the level only where challenge levels are enabled, as those are played
    // against the clock. Without a level screen there is no shop to ask.
    return !(KessaryAppConfig::CHALLENGE_LEVELS_ENABLED && ui && ui->IsAnyShopShowing());
}

void Level::TomeTipFinishedShowing() {
    if (auto screen = InLevel_UIEventHandler::Instance()) screen->OnTomeTipFinish();
    StartMusicOnce();
}

bool Level::ShowLevelStartTipAndStartMusic() {
    StartMusicOnce();
    // No tip is shown here, so the answer is the same each time.
    return false;
}

void Level::StartMusicOnce() {
    // Both the end of a tip and the start of the level come here; whichever is first starts the
    // track, and the flag keeps the other from starting it over.
    if (!std::exchange(m_startedMusic, true)) MusicManager::Instance()->StartTrack();
}

// ---- the frame ----

void Level::Update() {
    // Counts in every state and also while the level is paused, since ShouldSimulateLevel is asked
    // only further down.
    autoSaveElapsed += Clock::FrameTime();
    if (autoSaveElapsed > float(KessaryAppConfig::AUTO_SAVE_INTERVAL)) {
        autoSaveElapsed = 0;
        TvSaveLoad::AutoSaveLevel();
    }
    switch (m_state) {
        case State::NONE:
            Log::Error("Somehow we have GameState == InLevel, but LevelState == NONE");
            break;
        case State::Playing:
            Update_Playing();
            break;
        case State::Complete:
        case State::Defeat:
            break;  // whoever hears of it ends the level
        case State::Resetting:
            Update_Resetting();
            break;
    }
    if (TimeUntilCanReplayDiscoverySound) TimeUntilCanReplayDiscoverySound->Update(Clock::FrameTime());
}

void Level::Update_Playing() {
    // Energy is brought up to date before the pause is checked, so an open dialog or an
    // advertisement doesn't hold it up.
    UpdateEnergy();
    if (!ShouldSimulateLevel()) return;
    // Both clocks stand still while the level is paused, so they measure play and not the time the
    // level was open.
    m_playerTime.AddTime(Clock::FrameTime());
    m_sessionDuration.AddTime(Clock::FrameTime());
    Moments::LevelPlays(*this);
}

void Level::Update_Resetting() {
    using enum Enums::ResettingStateID;
    switch (m_resettingState) {
        case NONE:
            Log::Error("Somehow in the Resetting state without the resetting substate set to anything but NONE.");
            // Recovers by starting the reset in the next frame, where the level would otherwise
            // hang in this state.
            m_resettingState = StartReset;
            break;
        case StartReset: {
            constexpr float wayHome = 2;
            bool succeeded = m_specialStateID == Enums::SpecialStateID::ResetIsASuccess;
            // The level is ended before the flying objects are looked at, so that those which
            // leave because of it are already dying.
            LevelUtils::EndLevel(this, succeeded ? EnumLevelEndStatus::SUCCESS : EnumLevelEndStatus::RESTART);
            // Guests from other islands are seen off.
            const auto& flying = DrawnObject::OffGridObjects;
            bool someLeave = std::any_of(flying.begin(), flying.end(), [](DrawnObject* each) {
                return each->IsDying() && each->m_deathReason == DeathReasonID::UnSummoned;
            });
            // The wait is only for guests that are on their way. With none the exit follows in the
            // next frame, and the delay set below goes unused.
            m_resettingState = someLeave ? PauseBeforeExit : ResetAndExit;
            m_stateDelay.Set(wayHome);
            break;
        }
        case PauseBeforeExit:
            m_stateDelay.Update(Clock::FrameTime());
            if (m_stateDelay.Done()) m_resettingState = ResetAndExit;
            break;
        case ResetAndExit:
            // The substate doesn't change here, so flag and request are repeated each frame until
            // the game has left the level. Load lowers the flag again for the next one.
            Game::Instance()->DeleteCurrentLevel = true;
            Game::Instance()->Request_LoadWorldMap();
            break;
    }
}

// ---- what kind of island ----

bool Level::IsActivityLevel_Chain() const { return ABGameManager::IsChainLevel(ID); }
bool Level::IsActivityLevel_Magic() const { return ABGameManager::IsMagicLevel(ID); }
bool Level::IsActivityLevel_Server() const {
    // What remains after the kinds with a test of their own: a server level that is also a chain
    // level counts only as the latter.
    return data->IsServerLevel && !IsGPLevel && !IsActivityLevel_Chain() && !IsActivityLevel_Magic();
}
bool Level::IsLimitedLevel() const {
    return IsActivityLevel() || IsActivityLevel_Special() || IsActivityLevel_Server() || IsActivityLevel_GP() ||
           IsActivityLevel_Chain() || IsActivityLevel_Magic();
}
bool Level::HasWall() const {
    // A wall on one side is enough.
    return Board::Instance()->m_LeftWallBoundList || Board::Instance()->m_RightWallBoundList;
}
