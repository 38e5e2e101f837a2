// How a value gets from its start to its end: the usual named eases, and curves drawn by hand.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Description.h"

ENUMERATION(Ease, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InQuart,
            OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo, InCirc, OutCirc, InOutCirc,
            InElastic, OutElastic, InOutElastic, InBack, OutBack, InOutBack, InBounce, OutBounce, InOutBounce, InFlash,
            OutFlash, InOutFlash)

// The share of the way at a share of the time; eases that overshoot leave 0 to 1 between the ends.
float Eased(Ease ease, float time);

// A smooth curve through points of time and value; in templates "0:0 0.6:1.2 1:1".
class Curve {
public:
    Curve() = default;
    Curve(std::vector<Vec2> points) : points(std::move(points)) {}

    // Before the first and after the last point the value stays.
    float At(float time) const;
    bool IsEmpty() const { return points.empty(); }
    const std::vector<Vec2>& Points() const { return points; }

private:
    std::vector<Vec2> points;  // by rising time
};

bool ReadValue(const TemplateValue& from, Curve& value);
std::string WriteValue(const Curve& value);
