/*
 * Plays cinematics of two kinds: the camera moves between black bars, or a prefab takes over the
 * screen until OK is clicked. LoadData reads their rows; starting by target name or by row ends in
 * the TryStartCinematic that takes a place, except for a takeover. _isInCinematicMode marks the
 * first kind and _screenTakeoverAnimation the second, and either one refuses a new start.
 * EndCinematic and OnOKClicked give back the HUD and the zoom control of their kind, then call
 * _onCinematicComplete.
 */
#include "features/guides/TvCinematicController.h"

#include <map>

#include "features/worldmap/WorldMapLocation.h"
#include "features/worldmap/WorldMapManager.h"
#include "game/board/CameraManager.h"
#include "game/board/InputManager.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/LoadSequence.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/ui/hud/InLevel_UIEventHandler.h"

DESCRIBE(TvCinematicController, Bars, TopBlackBar, BottomBlackBar, ScreenTakeoverUI, HUD, CinematicTargets, OnOKClicked)
DESCRIBE(TvScreenTakeoverAnimation, OnTutorialConfirmClicked)

static const bool loads = LoadSequence::Join("cinematics", TvCinematicController::LoadData);

void TvCinematicController::LoadData() {
    CinematicsDefinitions.Clear();
    ReadTables({"_Data_Cinematics"}, "Cinematics ID", [](const ExcelRow& row) {
        CinematicsData data;
        data.ID = row["Cinematics ID"].String();
        data.screenTakeoverId = row["Screen Takeover ID"].String();
        // The field's own initial value is the fallback, so the default stays in CinematicsData.
        data.Timing = row["Timing"].EnumOr(data.Timing, data.ID);
        data.ScreenPosition = {row["ScreenPositionX"].Float(), row["ScreenPositionY"].Float()};
        data.Zoom = row["Zoom"];
        data.TargetName = row["Target Name"].String();
        data.LevelId = row["Level ID"].String();
        data.TransitionDuration = row["Transition Duration"];
        data.CinematicDuration = row["Cinematic Duration"];
        data.CustomAnimationId = row["Custom Call"].String();
        CinematicsDefinitions.Add(data.ID, data);
    });
}

// ---- the start ----

bool TvCinematicController::TryStartCinematic(Vec2 place, const CinematicMove& move, Callback<> arrived) {
    constexpr float untilTheCameraMoves = 0.1f;
    if (_isInCinematicMode || _screenTakeoverAnimation) return false;
    _isInCinematicMode = true;
    InputManager::IsZoomDisabled = true;
    Bars->SetActive(true);
    ScreenTakeoverUI->SetActive(false);
    SetHudShown(false);
    Tweens::Value(this, 0, 1, 0.3f, [this](float shown) { PlaceBars(shown); });
    if (move.zoom > 0) ZoomToSize(move.zoom, move.transitionSeconds);
    // Without a camera move arrived isn't called, and the cinematic lasts until someone calls
    // EndCinematic.
    if (!move.moveCamera) return true;
    // The camera keeps its own z; only x and y go to the place.
    Vec3 end = CameraManager::Instance()->Position();
    Tweens::MoveTo(CameraManager::Instance()->Object(), {place.x, place.y, end.z}, move.transitionSeconds, Axes::XY)
        .InWorld()
        .Delay(untilTheCameraMoves)
        .Ease(Ease::InOutQuad)
        .OnEnd(this, [arrived] { arrived(); });
    return true;
}

SceneObject* TvCinematicController::FindTarget(const std::string& name) const {
    for (const Ref<SceneObject>& each : CinematicTargets)
        if (each && each->Name() == name) return each;
    DebugTool::LogError("Cannot start cinematic to target: {}, target not found", name);
    return nullptr;
}

bool TvCinematicController::TryStartCinematic(const std::string& target, const CinematicMove& move,
                                              Callback<> arrived) {
    SceneObject* found = FindTarget(target);
    return found && TryStartCinematic(found->Position().Flat(), move, std::move(arrived));
}

bool TvCinematicController::TryStartCinematic(const CinematicsData& row, Callback<> completed) {
    // Tested here too, before anything is stored: a start refused further down would already have
    // replaced the _onCinematicComplete of the one that runs.
    if (_isInCinematicMode || _screenTakeoverAnimation) return false;
    DebugTool::Log("Showing Cinematic with id {} and screentakeover: {}", row.ID, row.screenTakeoverId);
    if (!row.screenTakeoverId.empty()) {
        SceneObject* shown = Globals::CreateFromPrefab(row.screenTakeoverId);
        // Returns before the zoom is locked or the HUD hidden, so a prefab that can't be created
        // leaves nothing to undo.
        if (!shown) return false;
        constexpr Vec3 inFront{0, 0, 1};
        shown->SetPosition(CameraManager::Instance()->Position() + inFront);
        // This reference alone marks a takeover. _isInCinematicMode stays false, so EndCinematic
        // does nothing here and OnOKClicked has to end it.
        _screenTakeoverAnimation = shown;
        _onCinematicComplete = std::move(completed);
        InputManager::IsZoomDisabled = true;
        ZoomToSize(row.Zoom, row.TransitionDuration);
        ScreenTakeoverUI->SetActive(true);
        SetHudShown(false);
        return true;
    }
    // The named target comes first, then the level's spot on the world map, then ScreenPosition. A
    // target that isn't found cancels the start, while a level that isn't found falls back to
    // ScreenPosition.
    Vec2 place = row.ScreenPosition;
    if (!row.TargetName.empty()) {
        SceneObject* target = FindTarget(row.TargetName);
        if (!target) return false;
        place = target->Position().Flat();
    } else if (!row.LevelId.empty() && WorldMapManager::Exists()) {
        WorldMapLocation* level = WorldMapManager::Instance()->GetLocationForLevelID(row.LevelId);
        if (level) place = level->Object().Position().Flat();
    }
    _onCinematicComplete = std::move(completed);
    if (!row.CustomAnimationId.empty()) StartCustomAnimation(row.CustomAnimationId);
    Callback<> arrived;
    // With a transition of 1.5 and a duration of 2 seconds the camera arrives after 0.1 + 1.5 =
    // 1.6, the bars begin to leave at 3.6 and all is over at 3.9. With a duration of 0 it goes on
    // until EndCinematic is called from elsewhere.
    if (row.CinematicDuration > 0) arrived = {this, [this, after = row.CinematicDuration] { EndCinematic(after); }};
    return TryStartCinematic(place, {.transitionSeconds = row.TransitionDuration, .zoom = row.Zoom}, arrived);
}

// ---- the end ----

void TvCinematicController::EndCinematic(float delay) {
    if (!_isInCinematicMode) return;
    // A later call replaces an ending that still waits, so EndCinematic(0) cuts a long delay
    // short.
    ending.Stop();
    ending = Tweens::Value(this, 1, 0, 0.3f, [this](float shown) { PlaceBars(shown); }).Delay(delay);
    ending.OnEnd(this, [this] {
        // Cleared once the bars are out and not when the ending begins, so nothing new can start
        // while they still move.
        _isInCinematicMode = false;
        Bars->SetActive(false);
        SetHudShown(true);
        InputManager::IsZoomDisabled = false;
        if (Game::InLevelOrHome()) ReturnToInitialZoom();
        // The member is emptied before the call, and the state is already reset. The callback may
        // therefore start another cinematic whose own callback isn't wiped afterwards.
        std::exchange(_onCinematicComplete, {})();
    });
}

void TvCinematicController::OnOKClicked() {
    if (!_screenTakeoverAnimation) return;
    // Clearing the reference makes a second click return at the test above.
    std::exchange(_screenTakeoverAnimation, nullptr)->Destroy();
    ScreenTakeoverUI->SetActive(false);
    SetHudShown(true);
    InputManager::IsZoomDisabled = false;
    ReturnToInitialZoom();
    std::exchange(_onCinematicComplete, {})();
}

void TvScreenTakeoverAnimation::OnTutorialConfirmClicked() {
    // Taken out as it is called, so a second click before the object is gone can't run it again.
    std::exchange(_onTutorialConfirmed, {})();
    Object().Destroy();
}

// ---- what shows ----

void TvCinematicController::PlaceBars(float shown) {
    constexpr float in = 630, out = 810;
    // At 0 the bars stand at 810 and -810, at 1 they are in at 630 and -630; halfway they are at
    // 720 and -720.
    float y = Lerp(out, in, shown);
    TopBlackBar->SetLocalPosition({0, y, 0});
    BottomBlackBar->SetLocalPosition({0, -y, 0});
}

// It stays awake: what runs on it goes on.
void TvCinematicController::SetHudShown(bool on) {
    for (const Ref<SceneObject>& each : HUD)
        if (each) Tweens::FadeTo(*each, on ? 1 : 0, 0.3f);
}

void TvCinematicController::TweenZoom(float to, float seconds) {
    CameraManager& camera = *CameraManager::Instance();
    // Two tweens at once would both set the camera's zoom, so the old one stops and the new one
    // begins from wherever it got to.
    zooming.Stop();
    zooming = Tweens::Value(&camera, camera.Zoom(), to, seconds, [&camera](float size) {
                  camera.SetZoom(size);
              }).Ease(Ease::InOutQuad);
}

// Say the player's zoom is 8 and a cinematic went to 5. If the next one begins on the way back, at
// 6, _currentZoom stays 8; once the way back is done the zoom is noted afresh.
void TvCinematicController::ZoomToSize(float zoom, float seconds) {
    // One that begins while the last one's zoom goes back still leads back to the player's own.
    if (!isReturning || zooming.IsDone()) _currentZoom = CameraManager::Instance()->Zoom();
    isReturning = false;
    // Below 1 the camera keeps its zoom, though _currentZoom has been noted for the way back. A
    // takeover passes its row's zoom on without a test of its own.
    if (zoom >= 1) TweenZoom(zoom, seconds);
}

void TvCinematicController::ReturnToInitialZoom() {
    // Without a positive zoom noted there is nothing to go back to.
    if (_currentZoom <= 0) return;
    TweenZoom(_currentZoom, 1);
    isReturning = true;
}

// ---- what else may play ----

static std::map<std::string, std::function<void()>>& Animations() {
    // Created at first use, so other files can add animations while their own statics are set up,
    // in whatever order that happens.
    static std::map<std::string, std::function<void()>> all;
    return all;
}
bool TvCinematicController::AddCustomAnimation(const std::string& id, std::function<void()> play) {
    // The first animation under an id stays; false says that the id was taken.
    return Animations().emplace(id, std::move(play)).second;
}
void TvCinematicController::StartCustomAnimation(const std::string& id) {
    // An id that nobody has added plays nothing, and the cinematic goes on without it.
    if (auto found = Animations().find(id); found != Animations().end()) found->second();
}

// The lambdas look up the handler and the prefab when they are played, for neither need exist
// while statics are set up.
static const bool added[]{
    TvCinematicController::AddCustomAnimation("tamsel_return_to_life",
                                              [] { InLevel_UIEventHandler::Instance()->PlayTamselFireworks(); }),
    TvCinematicController::AddCustomAnimation("zezad_garden_animation",
                                              [] { Globals::CreateFromPrefab("Zezad Garden Intro"); }),
};
