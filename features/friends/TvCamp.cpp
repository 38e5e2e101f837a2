/*
 * Builds a look-only copy of a saved home island and takes the player there and back. Visit and
 * VisitOwn have the camp scene loaded and then call LoadCamp, which keeps the owner and his data,
 * writes the labels, lays the ground, puts things and dragons on it and sets the camera. The order
 * matters: laying the ground fills visibleIndices, from which the dragons later draw their
 * destinations. Things and dragons start as ordinary board objects and are stripped down to what
 * is drawn.
 */
#include "features/friends/TvCamp.h"

#include "engine/animation/Animator.h"
#include "engine/animation/Figure.h"
#include "engine/ui/Label.h"
#include "features/account/settings/SettingPopPanel.h"
#include "features/buildings/Component_FixBuild.h"
#include "features/buildings/Houses.h"
#include "features/collection/HeadUtils.h"
#include "features/creatures/TvFlying.h"
#include "features/creatures/TvWanderer.h"
#include "features/fog/FogKind.h"
#include "features/friends/Component_Ui_CampProfilePic.h"
#include "features/friends/TvFriendUtils.h"
#include "features/friends/TvUserModel.h"
#include "game/assets/MusicManager.h"
#include "game/assets/PrefabDB.h"
#include "game/board/Board.h"
#include "game/board/CameraManager.h"
#include "game/board/InputManager.h"
#include "game/board/Level.h"
#include "game/board/land/Component_FilledWithDeath.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/devtools/DeveloperConsole.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootOrb.h"
#include "game/objects/parts/TapsLeftDisplays.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/ui/dialogs/BackKey.h"
#include "game/ui/motion/TvRotator.h"

DESCRIBE(TvCamp, photoImage, dragonPowerLabel, scoreLabel, starsLabel, nameLabel, inviteButton, inviteSent, QuitCamp,
         InviteFriendFromCamp, OnReportClicked)

// ---- the way there and back ----

void TvCamp::Visit(std::shared_ptr<TvUserModel> user, std::shared_ptr<const TvFriendCamp> camp) {
    // The pointers are captured by value and so keep user and camp alive during loading. TvCamp is
    // looked up in the callback, as it belongs to the scene being loaded.
    Game::Instance()->LoadFriendCamp([=] { Scene::FindFirst<TvCamp>()->LoadCamp(user, camp); });
}

// The player is made a Friend so that ShowOwner hides the invite button. Without saved home stats,
// the three numbers keep their defaults.
static std::shared_ptr<TvUserModel> Player() {
    auto player = std::make_shared<TvUserModel::Friend>();
    player->Name = player->CampName = SettingPopPanel::GetNickName();
    player->ProfilePicUrl = HeadUtils::PictureOfHead(HeadUtils::heads.selected);
    if (auto stats = TvSaveLoad::LoadHomeStats()) {
        player->DragonPower = stats->m_dragonPower;
        player->Score = stats->m_runningScore;
        player->StarCount = stats->m_starsEarned;
    }
    return player;
}

bool TvCamp::VisitOwn() {
    // Being in the home area is enough, even without a save file; elsewhere the file must exist.
    if (!Game::IsLoaded() || !(Game::InHomeCampArea() || Level::LevelSaveFileExists(ConstUtils::Level_Home)))
        return false;
    Game::Instance()->LoadFriendCamp([] {
        // The save is read inside the callback and not before, so that it holds what was written
        // on the way here.
        Scene::FindFirst<TvCamp>()->LoadCamp(
            Player(), std::make_shared<TvFriendCamp>(Level::LoadSaveFileWithID(ConstUtils::Level_Home),
                                                     TvSaveLoad::LoadMonsters()));
    });
    return true;
}

// The variable exists for its initializer, which joins the command to the others at program start.
static const bool commanded = Commands::Join("camp", "shows the home island as a friend sees it", [] {
    if (!TvCamp::VisitOwn()) DeveloperConsole::PrintToConsole("There is no home island yet.");
});

void TvCamp::QuitCamp() {
    MusicManager::Instance()->StopTrack();
    Game::Instance()->Request_LoadHome(true);  // whose own music begins
}

// The back key leads home, not out of the game.
void TvCamp::Enabled() { BackKey::Enter(Object()); }
void TvCamp::Disabled() { BackKey::Leave(Object()); }
void TvCamp::EachFrame() {
    if (BackKey::IsFor(Object())) QuitCamp();
}

// ---- what can be done there ----

void TvCamp::InviteFriendFromCamp() {
    inviteButton->SetActive(false);
    inviteSent->SetActive(true);
}

void TvCamp::OnReportClicked() {
    // The default action marks this very user object as blocked, after which the question isn't
    // asked again for him. Nothing opens for a user who is no Friend.
    TvFriendUtils::ShowBlockOrReportUser(user, TvFriendUtils::GetDefaultBlockAction(user));
}

// ---- what is seen ----

void TvCamp::LoadCamp(std::shared_ptr<TvUserModel> owner, std::shared_ptr<const TvFriendCamp> camp) {
    // Set before all else, since the steps below read the members and not the parameters.
    user = std::move(owner);
    friendCampData = std::move(camp);
    // Created left the component disabled; from here on the back key belongs to the camp.
    SetEnabled(true);
    ShowOwner();
    Board& board = *Board::Instance();
    LayGround(board);
    // Each record gets a Guard of its own, rather than one around the whole loop. The ground has
    // to be there first.
    for (const auto& record : friendCampData->level->m_drawnObjectsData)
        Guard("a thing in a camp", [&] { PutThing(*record); });
    // A camp may come without monsters and then has no dragons.
    if (friendCampData->monsters)
        for (const auto& record : TvFriendCamp::Choose(friendCampData->monsters->OwnedMonsters))
            Guard("a dragon in a camp", [&] { PutDragon(*record); });
    SetUpCamera(board);
    MusicManager::Instance()->StopTrack();
    Run(StartMusic());
}

Routine TvCamp::StartMusic() {
    co_await WaitSeconds(2);
    MusicManager::Instance()->StartTrack();
}

void TvCamp::ShowOwner() {
    nameLabel->SetText(user->CampName);
    scoreLabel->SetText(Globals::FormatWithCommas(user->Score));
    starsLabel->SetText(Globals::FormatWithCommas(user->StarCount));
    dragonPowerLabel->SetText(Globals::FormatWithCommas(user->DragonPower));
    photoImage->Init(user->ProfilePicUrl);
    // Someone who is a Friend already can't be invited.
    inviteButton->SetActive(!dynamic_cast<TvUserModel::Friend*>(user.get()));
}

void TvCamp::LayGround(Board& board) {
    const MapData& map = *friendCampData->map;
    const std::optional<SaveData_Board>& saved = friendCampData->level->m_boardData;
    board.m_mapData = friendCampData->map;
    board.InitCell(map.m_widthInCells, map.m_heightInCells);
    // Marks the cells that the save lists, so that the fog map can tell them from the rest.
    // Without board data the fog comes from the map alone.
    TvGrid<uint8_t> savedCells(map.m_widthInCells, map.m_heightInCells);
    if (saved)
        for (const SaveData_Cell& cell : saved->m_cellsData) savedCells.Set(cell.m_xIndex, cell.m_yIndex, true);
    board.m_fogMap = saved ? std::make_unique<FogMap>(map, *saved, savedCells) : std::make_unique<FogMap>(map);

    // The home level supplies the fog goals, the background and the decoration, whoever the owner
    // is.
    Level home(ConstUtils::Level_Home);
    for (int x = 0; x < map.m_widthInCells; ++x)
        for (int y = 0; y < map.m_heightInCells; ++y)
            if (FogGroupID fog = board.m_fogMap->GetFogGroupId(x, y); fog != FogGroupID::NONE) {
                // A fog group without a known kind gets the default tile. Fogged cells get no
                // ground and go into a list of their own, so no dragon picks one as its
                // destination.
                const FogKind* kind = FogKind::Of(fog, home.Data().FogGoals[fog].get());
                if (board.CreateFogCell(kind ? kind->tile : "Fog_Winnower", x, y)) foggedIndices.push_back({x, y});
            } else if (const TiledTile* tile = map.Ground().At(x, y))
                if (board.CreateCell(tile->PrefabName, x, y)) visibleIndices.push_back({x, y});
    if (saved)
        for (const SaveData_Cell& dead : saved->m_cellsData) {
            // A second pass, because the cells must exist before death can be laid on them. Cells
            // still under fog are left out.
            Cell* cell = dead.m_deathSaveData ? board.GetCellWithBoard(dead.m_xIndex, dead.m_yIndex) : nullptr;
            if (cell && !cell->IsFogCell())
                board.AddDeathComponentToCell(*cell).InitFromSave(*dead.m_deathSaveData, cell->Object());
        }
    // Links join neighbours, so this waits until all cells are made.
    board.SetAllCellDirectionalLinks();
    home.CreatMapBG();
    home.CreatMapDecorate(map);
}

// Only what is seen of a board object: nothing else of it is left that could act, be found or be touched.
static SceneObject& LeavePicture(DrawnObject& copy) {
    // Both references are taken before the component is destroyed, as they are reached through it.
    SceneObject& object = copy.Object();
    SceneObject& root = *copy.Root();
    copy.DestroyComponent();
    root.VisitTree([](SceneObject& part) {
        // What hangs over it tells its owner what to do.
        if (part.Get<TapsLeft_Visualizer>() || part.Get<FixBuildTag>() || part.Get<FillingMarks>()) {
            part.SetActive(false);
            return false;
        }
        for (Component* each : part.Components())
            if (!each->IsDoomed() && !ComponentAs<Renderable>(*each) && !ComponentAs<Animator>(*each) &&
                !ComponentAs<FigureShape>(*each))
                each->Destroy();
        return true;
    });
    return object;
}

// Gives null for a record without a position, definition or prefab, and the callers then leave
// that object out.
static DrawnObject* Copy(const std::string& name, const SaveData_DrawnObject& record) {
    bool isKnown = record.m_position && MatchObjectDefinition::Find(name) && PrefabDB::PrefabExists(name);
    DrawnObject* copy = isKnown ? DrawnObject::CreateIcon_ForInWorld(name) : nullptr;
    if (!copy) return nullptr;
    copy->Root()->SetParent(&Board::Instance()->Object());
    copy->Root()->SetPosition(*record.m_position);
    return copy;
}

void TvCamp::PutThing(const SaveData_DrawnObject& record) {
    // The saved name is brought up to date first, since the comparisons and lookups below use
    // today's names.
    const std::string name = DrawnObject::NameToday(record.m_prefabName);
    if (name == "Miren_Ship") return;
    const SpriteRenderer* treasure = nullptr;
    if (name.starts_with("Loot_Orb")) {
        const auto& loot = record.m_customLootData;
        // An orb is shown with the first of its contents inside; if that is missing or has no
        // prefab, the orb is left out.
        if (!loot || loot->m_lootPrefabNames.empty() || !PrefabDB::PrefabExists(loot->m_lootPrefabNames[0])) return;
        treasure = PrefabDB::GetSpriteRendererFromPrefab(loot->m_lootPrefabNames[0]);
    }
    DrawnObject* copy = Copy(name, record);
    if (!copy) return;
    // Must come before LeavePicture, which strips the LootOrb component needed to reach the
    // renderer.
    if (treasure)
        if (auto* orb = copy->Object().GetInChildren<LootOrb>()) orb->treasureRenderer[0]->picture = treasure->picture;
    SceneObject& picture = LeavePicture(*copy);
    if (!record.m_wasDeadWhenSaved) return;
    // Added after LeavePicture, which would otherwise have removed it with the rest.
    auto& death = picture.Add<Component_FilledWithDeath>();
    death.InitDeadLevel(1, picture, false);
    death.Destroy();  // the look stays
}

void TvCamp::PutDragon(const SaveData_DrawnObject& record) {
    DrawnObject* copy = Copy(DrawnObject::NameToday(record.m_prefabName), record);
    if (!copy) return;
    // Fetched while the copy is still whole. The picture bobs and the root wanders, so the two
    // movements don't overwrite each other.
    SceneObject& root = *copy->Root();
    SceneObject& picture = LeavePicture(*copy);
    picture.Add<TvRotator>();
    auto& flying = picture.Add<TvFlying>();
    flying.Init(0.22f, 2, {0, 1});
    flying.StartFlying();
    // Without visible land there is no destination to draw, so the dragon just flies on the spot.
    if (visibleIndices.empty()) return;
    auto& wanderer = root.Add<TvWanderer>();
    wanderer.Init(2, 0.65f, {2.5f, 5.5f}, [this] { return GetDragonDestination(); });
    wanderer.StartWandering();
}

TvDestination TvCamp::GetDragonDestination() const {
    // Needs at least one visible cell, which PutDragon checks before it starts the wandering.
    return {Board::Instance()->Isometric().GetPosition3D(Globals::RandomElement(visibleIndices).ToVector2())};
}

void TvCamp::SetUpCamera(const Board& board) const {
    const float width = float(board.m_widthInCells), height = float(board.m_heightInCells);
    // The grid lies as a diamond, so each edge of the view comes from a different corner: left
    // from (0, height), right from (width, 0), bottom from (0, 0) and top from (width, height).
    const float left = board.MapGridToWorld(0, height).x, right = board.MapGridToWorld(width, 0).x;
    const float bottom = board.MapGridToWorld(0, 0).y, top = board.MapGridToWorld(width, height).y;
    InputManager::allowDrag = false;
    CameraManager& camera = *CameraManager::Instance();
    // Without a start of its own, the map opens at its middle: 61 by 40 cells give (30, 20).
    const TvIndex start =
        board.m_mapData->cameraStart.value_or(TvIndex{board.m_widthInCells / 2, board.m_heightInCells / 2});
    camera.InitFromSaveData({Vec3(board.MapGridToWorld(float(start.x), float(start.y)), -20), 8.104266f});
    camera.zoomMin = CameraManager::k_zoomNarrowest_InLevel;
    camera.zoomMax = CameraManager::k_zoomWidest_InLevel;
    // Centre and size of the box around the diamond: from left -10 to right 30, the centre is 10
    // and the width 40.
    camera.bounds = Box::Around({(left + right) / 2, (bottom + top) / 2}, {right - left, top - bottom, 999999});
    // Zoom comes before bounds, as it decides how much is seen and so how far the camera may go.
    camera.CheckForZoom();
    camera.StayInBounds();
}
