// How a value gets from its start to its end: the usual named eases, and curves drawn by hand.
#pragma once

#include "engine/tween/Keys.h"

ENUMERATION(Ease, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic,
            InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo, InCirc, OutCirc,
            InOutCirc, InElastic, OutElastic, InOutElastic, InBack, OutBack, InOutBack, InBounce, OutBounce,
            InOutBounce, InFlash, OutFlash, InOutFlash)

// The share of the way at a share of the time; eases that overshoot leave 0 to 1 between the ends.
float Eased(Ease ease, float time);

// An ease drawn by hand: "0:0 0.6:1.2 1:1".
using Curve = Keys<float>;
