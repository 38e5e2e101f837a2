// Moments in which the view glides to what matters, between black bars.
#pragma once

#include <string>

#include "engine/host/Log.h"
#include "engine/scene/Event.h"
#include "engine/scene/Vector.h"

class TvCinematicController {
public:
    // False while another one runs. A zoom of 0 keeps what the camera shows.
    static bool TryStartCinematic(Vec3 place, Callback<> then, bool moveCamera, float transitionSeconds, float zoom) {
        UNBUILT("cinematics");
        return false;
    }
    static void StartCustomAnimation(const std::string& name) { UNBUILT("cinematics"); }
};
