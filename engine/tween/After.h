// Something that happens some seconds of game time from now, unless its owner has ended by then:
//
//     After(this, 0.5f, [this] { ShowResult(); });
#pragma once

#include "engine/tween/Tweens.h"

inline TweenHandle After(CallOwner owner, float seconds, std::function<void()> call) {
    return Tweens::Value(owner, 0, 1, seconds, [](float) {}).OnEnd(owner, std::move(call));
}
