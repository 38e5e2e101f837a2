// How the device is tilted and turned. Desktops can't tell: they lie still and have no gyroscope.
#pragma once

#include "engine/scene/Vector.h"

namespace Sensors {

inline Vec3 acceleration{0, 0, -1};  // in g
inline Vec3 rotationRate;            // radians a second
inline bool hasGyroscope = false, isGyroscopeOn = false;

}  // namespace Sensors
