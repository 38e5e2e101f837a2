// What someone who looks at the game can tell of guides; see game/core/Spectator.h.
#pragma once

#include <optional>

#include "engine/scene/SceneObject.h"

namespace Spectator {

// What a guide shows a new player to do.
struct Guide {
    int id = 0;                    // 0 while none waits for the player
    std::optional<Vec3> from, to;  // on the board: a thing to tap, or to drop there
    Ref<SceneObject> element;      // or what is to be tapped on the screen
    std::optional<Vec3> pull;      // or pulled so far
};
Guide ShownGuide();

}  // namespace Spectator
