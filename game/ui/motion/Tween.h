// The game's usual tweens on board objects and scene objects, with the lengths and strengths that feel right.
//
// Positions move the object's "PosAnimTarget", so that the object itself stays on its cell.
#pragma once

#include <string>

#include "engine/tween/Tweens.h"

class DrawnObject;

class Tween {
public:
    // ---- punches: out by the amount, and wobbling back ----
    struct Punch {
        float time = 1.5f;
        float xGrowth = 0.5f, yGrowth = 0.5f;  // shares of the resting scale
        bool resetToRestingScaleFirst = true;
    };
    static void PunchScale(DrawnObject& object, const char* name, Punch punch);
    static void PunchScale(DrawnObject& object, const char* name) { PunchScale(object, name, Punch{}); }
    static void PunchScale(SceneObject& object, const char* name, float time = 1.5f, float xyGrowth = 0.5f);
    static TweenHandle PunchPosition(SceneObject& object, const char* name, float time, float x, float y);
    static void ShakePosition(SceneObject& object, const char* name, float xAmount, float yAmount);

    // ---- the camera ----
    static void ShakeCamera(float scale = 1);
    static void ShakeCamera_LandKilled();
    static void ShakeCamera_Defeated();
    static void ShakeCamera_VerticalImpact(float amount = 0.075f);

    static void FadeCameraOut(float seconds);  // to black, over all
    static void FadeCameraIn(float seconds);   // from black
    static SceneObject& TryAddCameraFadeObject();

    // ---- back to rest ----
    static void StopTweensOn(DrawnObject& object, std::string_view name = {});
    static void EaseBackToOriginalPosition(DrawnObject& object);
    static void EaseBackToOriginalScale(DrawnObject& object);
    static void EaseBackToOriginalRotation(DrawnObject& object);
    static void EaseBackToOriginalEverything(DrawnObject& object);
    static bool ObjectHasScaleAnimPlaying(const DrawnObject& object);

    // ---- its idle animation ----
    static void StopBaseAnims(DrawnObject& object);
    static void DisableBaseAnims(DrawnObject& object);
    static void EnableBaseAnims(DrawnObject& object);
};
