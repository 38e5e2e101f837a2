// The game's camera: pan, glide, follow, zoom and bounds.
#pragma once

#include "engine/host/Log.h"
#include "engine/render/Camera.h"
#include "game/core/Singletons.h"

class CameraManager : public Component, public SingleMono<CameraManager> {
    DESCRIBED(CameraManager, Component)
public:
    float zoomMin = 4.5f, zoomMax = 8;
    bool LockedToHorizontal = false, isLocked = false;

    void CheckForZoom() { UNBUILT("the game's camera"); }
    void StayInBounds() {}
    void LateUpdate_Custom() {}
};
