/*
 * Runs the world map: builds the list of nodes and the trail between them, moves the pawn and the
 * view, and starts the chosen level. Started sorts the nodes, drops those without a level row and
 * links the rest; the lookups, the unlock sequence and the jump to the last open level all work on
 * that list. On arrival the saved camera and pawn are restored first, then OnWorldFinishedLoading
 * corrects the pawn and shows what a win unlocked. A tap goes through LevelClicked, which shows
 * the panel and lets the camera follow later. Entering a level first checks its saved map, so that
 * a refusal changes neither the recent level nor the back stack.
 */
#include "features/worldmap/WorldMapManager.h"

#include "engine/host/Clock.h"
#include "features/worldmap/Component_Ui_LevelInfoPanel.h"
#include "features/worldmap/GrubbetTowers.h"
#include "features/worldmap/WorldMapLocation.h"
#include "features/worldmap/WorldMap_UIEventHandler.h"
#include "game/assets/AudioManager.h"
#include "game/assets/MusicManager.h"
#include "game/board/CameraManager.h"
#include "game/board/Level.h"
#include "game/core/AndroidBackPathItem.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"
#include "game/objects/ObjectDuty.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/save/storage/TvSyncManager.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/GenericDialogs.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/widgets/GuiManager.h"

DESCRIBE(WorldMapManager, levelContainer, markerPawn, trail, towers, boundsFrom, boundsTo)
SAVE_FIELDS(SaveData_Map_World, Key(0, &R::m_cameraData), Key(1, &R::m_mostRecentLevelID))

const WorldMapLayout& WorldMapLayout::Current() {
    // Indexed with a bool below, so the order matters: false picks the first row, true the second.
    // A row's fields follow the order in which WorldMapLayout declares them.
    static const WorldMapLayout layouts[]{
        {false,
         true,
         {"ChallengeTrophy_0", "ChallengeTrophy_1", "ChallengeTrophy_2", "ChallengeTrophy_Complete"},
         "MapLevel_StarPair"},
        {true,
         false,
         {"World v2 Challenge Node - 0", "World v2 Challenge Node - 1", "World v2 Challenge Node - 2",
          "World v2 Challenge Node - 3"},
         "MapLevel_StarPair_worldv2"},
    };
    return layouts[Game::WorldMapV2()];
}

// ---- joining the game ----

static void Enter() {
    WorldMapManager& map = *WorldMapManager::Instance();
    // The save must be applied before the world counts as loaded, since ForcePawnToMostRecentLevel
    // judges by where the pawn stands. Without a save the pawn and the view stay as the scene has
    // them.
    if (auto saved = TvSaveLoad::LoadWorldMap()) map.InitFromSaveData(*saved);
    map.OnWorldFinishedLoading();
}

static void Save(SaveFiles& files) {
    // In other scenes no entry is added, so saving a level doesn't touch the map's file or ask for
    // a manager.
    if (Game::Instance()->m_currentScene == Enums::SceneID::Scene_WorldMap)
        files.emplace_back(TvSaveLoad::WORLD_MAP, WorldMapManager::Instance()->GetSaveDataObject());
}

static void OpenFromHome() {
    // The old path is dropped before the current level is added; the back key on the map then
    // leads to the level that was just left.
    AndroidBackPathItem::ResetAndInitStack();
    AndroidBackPathItem::AddLevel(Game::CurrentLevel()->ID);
    Game::Instance()->Request_LoadWorldMap();
}

static bool GoBackInto(const std::string& levelID) {
    // The false keeps the map from being added to the back stack by a step that itself goes back.
    return WorldMapManager::TryEnterLevelAndChargeProperEnergyCost(levelID, false);
}

// The array exists for its side effects: its initializers run at program start and hook the map
// into the game. The last entry is an assignment, and the comma gives it the bool that the array
// needs.
static const bool joined[]{
    LoadSequence::Join("world map", WorldMapManager::Init),
    Moments::MapEntered.Join("world map", Enter),
    Moments::Saving.Join("world map", Save),
    HudButton::Taps("worldMapBtn", OpenFromHome),
    (AndroidBackPathItem::EnterLevel = GoBackInto, true),
};

// ---- set-up ----

void WorldMapManager::Started() {
    towers->SetActive(WorldMapLayout::Current().hasTowers);
    worldMapLocations = levelContainer->GetAllInChildren<WorldMapLocation>();
    // Sorted by x, since GetLocationForLevelID, OpenToLevel and HasCompletedLevelPath go by the
    // order from left to right. Nodes with the same x keep the order of the container.
    std::stable_sort(worldMapLocations.begin(), worldMapLocations.end(),
                     [](auto* one, auto* other) { return one->Object().Position().x < other->Object().Position().x; });
    // Init has to succeed before RegularLevelData may be used, as that dereferences a pointer
    // which starts as null. The links below are therefore made only after this, and only between
    // nodes that remain.
    std::erase_if(worldMapLocations, [](WorldMapLocation* each) { return !each->Init(); });
    for (WorldMapLocation* each : worldMapLocations)
        for (const LevelData* child : each->RegularLevelData().Children)
            if (WorldMapLocation* node = GetLocationForLevelID(child->LevelID)) each->m_unlockList.emplace_back(node);
    LayTrail();
    ShowArrows();
    CameraManager::Instance()->bounds = {boundsFrom, boundsTo};
}

// To what a newcomer should look at: the first level, later the home that was never entered.
void WorldMapManager::ShowArrows() {
    WorldMapLocation* first = GetLocationForLevelID("Level_Start_1");
    // With no node for the first level this is false, and the pawn is shown as usual. At the
    // beginning the pawn is hidden instead, and MovePawnTo then does nothing.
    bool isBeginning = first && !first->RegularLevelData().EverCompleted();
    if (isBeginning) first->Arrow->SetActive(true);
    markerPawn->SetActive(!isBeginning);
    WorldMapLocation* home = GetLocationForLevelID(Globals::k_homeLevelID);
    // Both parts are needed: the home is unlocked, but has no HomeStats yet.
    WorldMap_UIEventHandler::Instance()->ToggleCampLevelButtonArrow(home && home->Unlocked() &&
                                                                    !home->RegularLevelData().HomeStats);
}

// Steps from each level to those that it unlocks, which are seen before these are.
void WorldMapManager::LayTrail() {
    constexpr float gap = 0.32f, room = 0.6f;  // beside the nodes
    for (WorldMapLocation* from : worldMapLocations)
        for (WorldMapLocation* to : from->m_unlockList) {
            Vec2 way = (to->m_originalPosition - from->m_originalPosition).Flat();
            // Steps keep 0.6 away from both nodes. Over a distance of 2 they lie at 0.6, 0.92 and
            // 1.24, as 1.56 is past the limit of 1.4. Nodes closer than 1.2 get none, and at
            // distance 0 the loop never starts, so nothing is divided by zero.
            for (float at = room; at < way.Length() - room; at += gap)
                if (SceneObject* step = HangUnder(*trail, "MapStep"))
                    step->SetPosition(from->m_originalPosition + Vec3(way * (at / way.Length())));
        }
}

void WorldMapManager::OnWorldFinishedLoading() {
    MusicManager::Instance()->StartTrack();
    // The pawn is corrected before the routine starts, because that may send it on to a newly
    // unlocked node.
    ForcePawnToMostRecentLevel();
    Run(OnLevelComplete());
}

std::shared_ptr<SaveData_Map_World> WorldMapManager::GetSaveDataObject() const {
    auto data = std::make_shared<SaveData_Map_World>();
    data->m_cameraData = CameraManager::Instance()->GetSaveDataObject();
    data->m_mostRecentLevelID = mostRecentLevelId;
    return data;
}
void WorldMapManager::InitFromSaveData(const SaveData_Map_World& data) {
    // The camera part may be missing from a save; the view is then left alone.
    if (data.m_cameraData) CameraManager::Instance()->InitFromSaveData(*data.m_cameraData);
    mostRecentLevelId = data.m_mostRecentLevelID;
    // An empty or unknown ID leaves the pawn where it is.
    TeleportPawnTo(mostRecentLevelId);
}

// ---- nodes ----

WorldMapLocation* WorldMapManager::GetLocationForLevelID(const std::string& levelID) const {
    // A node answers to its level and to its challenge alike. The test for an empty ID keeps it
    // from matching a node whose challenge ID is empty.
    for (WorldMapLocation* each : worldMapLocations)
        if (!levelID.empty() && (each->m_levelID == levelID || each->m_challengeLevelID == levelID)) return each;
    return nullptr;
}

WorldMapLocation* WorldMapManager::GetHighestUnlockedLevel() const {
    WorldMapLocation* highest = nullptr;
    // Compares the original positions, because a node that has just appeared may still be sliding.
    // Null when nothing is unlocked.
    for (WorldMapLocation* each : worldMapLocations)
        if (each->Unlocked() && (!highest || each->m_originalPosition.x > highest->m_originalPosition.x))
            highest = each;
    return highest;
}

bool WorldMapManager::HasCompletedLevelPath() const {
    // The list is sorted, so its last node is the rightmost. While that node's challenge is open,
    // the challenge is what must have been won.
    return !worldMapLocations.empty() && worldMapLocations.back()->ActiveLevelData().EverCompleted();
}

void WorldMapManager::LevelClicked(const std::string& levelID) {
    // The node is also found by its challenge ID, but the arrow goes only when the regular level
    // was chosen.
    if (WorldMapLocation* node = GetLocationForLevelID(levelID); node && node->m_levelID == levelID)
        node->Arrow->SetActive(false);
    if (levelID == Globals::k_homeLevelID) WorldMap_UIEventHandler::Instance()->ToggleCampLevelButtonArrow(false);
    Component_Ui_LevelInfoPanel& panel = *WorldMap_UIEventHandler::Instance()->LevelInfoPanelScript;
    // The first tap opens the panel, a second one on the same level plays it. If the panel opened
    // at 10.0 s, a tap at 10.5 s starts the level and one at 10.7 s does nothing. The time counts
    // from the tap that opened the panel.
    if (!panel.IsShowingFor(levelID)) {
        lastClickTime = float(Clock::GameTime());
        ShowLevel(levelID);
        // Ends the wait begun by an earlier tap, so that only the latest choice moves the camera.
        viewFollows.Stop();
        viewFollows = Run(FollowLater(levelID));
    } else if (float(Clock::GameTime()) - lastClickTime <= k_DOUBLE_CLICK_TIME)
        panel.PlayLevelButtonClicked();
}

void WorldMapManager::ShowLevel(const std::string& levelID) {
    MovePawnTo(levelID);
    WorldMap_UIEventHandler::Instance()->LevelInfoPanelScript->ShowForLevel(levelID);
    AudioManager::Instance()->PlayByBundle("SFX_Bundle_PageFlipSound", BundlePlayTypeID::Random);
}

// The node stays under the finger for a second tap.
Routine WorldMapManager::FollowLater(std::string levelID) {
    // The ID is taken by value, since the routine outlives the call that started it and a
    // reference could dangle. After the wait the panel is asked again, as it may have closed or
    // changed to another level.
    co_await WaitSeconds(0.35);
    if (WorldMap_UIEventHandler::Instance()->LevelInfoPanelScript->IsShowingFor(levelID)) MoveCameraTo(levelID);
}

void WorldMapManager::DEBUG_SHOW_ALL_LOCATIONS() {
    for (WorldMapLocation* each : worldMapLocations) {
        each->Object().SetActive(true);
        each->UpdateElementVisibility();
    }
}

void WorldMapManager::OpenToLevel(const std::string& levelID) {
    if (levelID.empty()) return Log::Info("关卡为空");
    WorldMapLocation* end = GetLocationForLevelID(levelID);
    if (!end) return Log::Info("找不到关卡：{}", levelID);
    SaveFiles statistics;
    for (WorldMapLocation* each : worldMapLocations) {
        // The target itself isn't marked as won, only what lies to the left of it.
        if (each == end) break;
        if (each->m_levelID == Globals::k_homeLevelID) continue;
        // Where a challenge is open, its record is marked and not that of the regular level.
        LevelData& level = each->ActiveLevelData();
        level.HighScore = level.TimesWon = 1;
        level.BestTime = 1;
        statistics.emplace_back(TvSaveLoad::GetLevelStatsFileName(level.SaveKey),
                                std::make_shared<SaveData_LevelStats>(level.GetSaveDataObject()));
        TvSaveLoad::ClearLevelData(level.LevelID);
        each->Object().SetActive(true);
    }
    // The records are gathered in the loop and written together. If the target is the first node
    // there is nothing to write.
    if (!statistics.empty()) TvSaveLoad::Save(statistics);
}

// ---- the pawn and the view ----

void WorldMapManager::MovePawnTo(const std::string& levelID) {
    if (WorldMapLocation* node = GetLocationForLevelID(levelID))
        MovePawnTo(node->Object().Position().x, node->Object().Position().y);
}
void WorldMapManager::MovePawnTo(float worldX, float worldY) {
    if (!markerPawn->IsActive()) return;
    // A move still under way is stopped first, or two tweens would pull at the pawn. The new one
    // runs along x and y only and so keeps the pawn's depth.
    Tweens::Stop(*markerPawn);
    Tweens::MoveTo(*markerPawn, {worldX, worldY}, k_newLevelSlideOutAndPawnMoveSeconds, Axes::XY)
        .Name("WorldPawnMoveToLevel");
}
void WorldMapManager::TeleportPawnTo(const std::string& levelID) {
    WorldMapLocation* node = GetLocationForLevelID(levelID);
    // Unlike MovePawnTo this also places a hidden pawn. Its z is kept.
    if (node)
        markerPawn->SetPosition({node->m_originalPosition.x, node->m_originalPosition.y, markerPawn->Position().z});
}
bool WorldMapManager::IsPawnAtLocation(const WorldMapLocation& location) const {
    Vec3 away = markerPawn->Position() - location.Object().Position();
    // Each axis is checked by itself and depth is ignored: 0.04 off on both still counts, 0.06 off
    // on one doesn't.
    return std::abs(away.x) < 0.05f && std::abs(away.y) < 0.05f;
}

void WorldMapManager::MoveCameraTo(const std::string& levelID) {
    WorldMapLocation* node = GetLocationForLevelID(levelID);
    if (!node) return;
    int covered = int(WorldMap_UIEventHandler::Instance()->LevelInfoPanelScript->WidthOnScreen());
    CameraManager::Instance()->SwoopTo(node->m_originalPosition.x, node->m_originalPosition.y, 0, -covered, 0, 0);
}

void WorldMapManager::JumpToHighestUnlockedLevel() {
    WorldMapLocation* node = GetHighestUnlockedLevel();
    if (!node) return;
    ShowLevel(node->ActiveLevelID());
    // The camera goes at once, as there is no second tap to wait for.
    MoveCameraTo(node->ActiveLevelID());
}

void WorldMapManager::ForcePawnToMostRecentLevel() {
    // Once the last level is won the pawn may rest at the camp. Before that, a pawn found on a
    // camp node is sent to the furthest unlocked level, whose panel opens too.
    if (HasCompletedLevelPath()) return;
    for (WorldMapLocation* each : worldMapLocations)
        if (each->IsCamp() && IsPawnAtLocation(*each)) JumpToHighestUnlockedLevel();
}

// ---- entering a level ----

static void Tell(const char* header, const char* body) {
    PopupManager::Show(
        ModalGeneric1ButtonDefinition::Simple1Button(ScriptLocalization::Get(header), ScriptLocalization::Get(body)),
        PopupAdditionMode::STACK);
}

// Whether the saved level can be played. One of an older map goes, but never a home: that is played as it is, and kept
// under another name where even its version can't be read.
static bool IsSavePlayable(const LevelData& level) {
    if (Level::StateOfSavedMap(level.LevelID) != Level::SavedMap::Outdated) return true;
    // An outdated level loses its save and its backup, and this attempt ends with a message; the
    // player has to choose the level again.
    if (!level.IsAHomeArea) {
        Level::DeleteSaveFileAndBackup(level.LevelID);
        Tell("Script/Dialog_LevelUpdated_Title", "Script/Dialog_LevelUpdated_Body");
        return false;
    }
    int version = Level::LoadSaveFileWithID(level.LevelID)->m_mapVersion;
    Log::Error("Camp had an unexpected version number: {} Expected {}", version, level.MapVersion);
    // A version from 0 up counts as readable, so the home is entered although the number differs.
    // A negative one leads to the steps below.
    if (version >= 0) return true;
    // Set aside before the deletion, since afterwards there would be nothing left to keep.
    TvSyncManager::Instance()->SetAside(level.SaveKey);
    TvSaveLoad::ForceDeleteCorruptedFile(level.SaveKey);
    Tell("WorldMap/Home_Unreadable_Title", "WorldMap/Home_Unreadable_Body");
    return false;
}

bool WorldMapManager::TryEnterLevelAndChargeProperEnergyCost(const std::string& levelID,
                                                             bool addCurrentLevelToAndroidStack,
                                                             Component_Ui_UITransition* uiTransitionerToHide,
                                                             WorldMapLocation* mapLocation) {
    const LevelData* level = LevelDataManager::Item(levelID);
    // An unknown ID is refused without a message.
    if (!level) return false;
    Log::Info("尝试开始关卡:{}", levelID);
    // Checked before anything is recorded. The two optional arguments serve only this refusal:
    // they hide the caller's panel and the node's progress text.
    if (!IsSavePlayable(*level)) {
        if (uiTransitionerToHide) uiTransitionerToHide->Hide();
        if (mapLocation) mapLocation->HideInProgressText();
        return false;
    }
    // A level can also be entered while no map exists, for instance by the back key, so the
    // manager may be absent.
    if (Exists()) Instance()->mostRecentLevelId = levelID;
    if (addCurrentLevelToAndroidStack) AndroidBackPathItem::AddWorldMap();
    Log::Info("开始关卡:{}", levelID);
    Game::Instance()->LoadLevel(levelID);
    return true;
}

// ---- towers ----

void WorldMapManager::Init() { GrubbetTowers::Init(); }
void WorldMapManager::RefreshTowerActiveState() { GrubbetTowers::RefreshActive(); }
// True from the third destroyed tower on: 2 isn't enough, 3 is.
bool WorldMapManager::IsMirenRescued() { return GrubbetTowers::Destroyed("miren") > 2; }
