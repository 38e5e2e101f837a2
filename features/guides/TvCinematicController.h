// Takes the view away from the player for a moment: black bars slide in, the HUD fades, and the camera glides to what
// matters. The level's screen and the world map's have one each.
//
//     auto* cinematic = TvCinematicController::Instance();
//     if (cinematic->TryStartCinematic(egg.Position2D(), {.zoom = 2.5f})) cinematic->EndCinematic(1.5f);
//
// Tips ask for those of the table "_Data_Cinematics".
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/Event.h"
#include "engine/tween/Tweens.h"
#include "game/core/Singletons.h"
#include "game/core/tables/UberDictionary.h"

ENUMERATION(CinematicsTiming, Before, After)

struct CinematicsData {
    std::string ID;
    std::string screenTakeoverId;  // a template that fills the screen; without one the camera moves
    CinematicsTiming Timing = CinematicsTiming::Before;  // tips ask for their cinematic afterwards
    // Where to: a named object of the scene, else a level on the world map, else a place.
    std::string TargetName, LevelId;
    Vec2 ScreenPosition;
    float Zoom = 0;                                       // 0 keeps what the camera shows
    float TransitionDuration = 0, CinematicDuration = 0;  // without the latter something else must end it
    std::string CustomAnimationId;
};

// What the camera does for one.
struct CinematicMove {
    bool moveCamera = true;
    float transitionSeconds = 1;
    float zoom = 0;  // 0 keeps what the camera shows
};

class TvCinematicController : public Component, public USingletonMono<TvCinematicController> {
    DESCRIBED(TvCinematicController, Component)
public:
    static inline UberDictionary<std::string, CinematicsData> CinematicsDefinitions{"Cinematics Definitions",
                                                                                    "CinematicsData"};
    static void LoadData();

    Ref<SceneObject> Bars, TopBlackBar, BottomBlackBar, ScreenTakeoverUI;
    std::vector<Ref<SceneObject>> HUD, CinematicTargets;

    // False, and nothing happens, while another one runs. `arrived` is told once the camera is there.
    bool TryStartCinematic(Vec2 place, const CinematicMove& move, Callback<> arrived = {});
    bool TryStartCinematic(const std::string& target, const CinematicMove& move, Callback<> arrived = {});
    bool TryStartCinematic(const CinematicsData& row, Callback<> completed);
    void EndCinematic(float delay);
    bool IsInCinematic() const { return _isInCinematicMode; }

    void ZoomToSize(float zoom, float seconds);
    void ReturnToInitialZoom();
    void OnOKClicked();  // ends what fills the screen

    // What a cinematic may start, by name. Each lies with its feature.
    static bool AddCustomAnimation(const std::string& id, std::function<void()> play);
    static void StartCustomAnimation(const std::string& id);

private:
    SceneObject* FindTarget(const std::string& name) const;
    void SetHudShown(bool on);
    void PlaceBars(float shown);
    void TweenZoom(float to, float seconds);

    bool _isInCinematicMode = false;
    Callback<> _onCinematicComplete;
    Ref<SceneObject> _screenTakeoverAnimation;
    float _currentZoom = 0;  // before the last zoom; 0 until there was one
    TweenHandle zooming, ending;
    bool isReturning = false;
};

// On what fills the screen in place of a moving camera.
class TvScreenTakeoverAnimation : public Component {
    DESCRIBED(TvScreenTakeoverAnimation, Component)
public:
    void Init(Callback<> onTutorialConfirmed) { _onTutorialConfirmed = std::move(onTutorialConfirmed); }
    void OnTutorialConfirmClicked();

private:
    Callback<> _onTutorialConfirmed;
};
