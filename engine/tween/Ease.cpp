#include "engine/tween/Ease.h"

#include <cmath>
#include <numbers>

namespace {

constexpr float pi = std::numbers::pi_v<float>;

float BounceOut(float t) {
    auto leap = [t](float middle, float top) { return 7.5625f * (t - middle) * (t - middle) + top; };
    if (t < 1 / 2.75f) return leap(0, 0);
    if (t < 2 / 2.75f) return leap(1.5f / 2.75f, 0.75f);
    if (t < 2.5f / 2.75f) return leap(2.25f / 2.75f, 0.9375f);
    return leap(2.625f / 2.75f, 0.984375f);
}

// The ways of leaving the start, in the order of Ease; the "out" form is the same way walked backwards, "in-out" is
// half of each.
enum Family { Sine, Quad, Cubic, Quart, Quint, Expo, Circ, Elastic, Back, Bounce, Flash };

float In(Family family, float t) {
    switch (family) {
        case Sine:
            return 1 - std::cos(t * pi / 2);
        case Quad:
            return t * t;
        case Cubic:
            return t * t * t;
        case Quart:
            return t * t * t * t;
        case Quint:
            return t * t * t * t * t;
        case Expo:
            return std::exp2(10 * (t - 1)) - 0.0009765625f * (1 - t);
        case Circ:
            return 1 - std::sqrt(std::max(0.f, 1 - t * t));
        case Elastic:
            return -std::exp2(10 * (t - 1)) * std::sin((t - 1.075f) * 2 * pi / 0.3f);
        case Back:
            return t * t * (2.70158f * t - 1.70158f);
        case Bounce:
            return 1 - BounceOut(1 - t);
        case Flash:
            break;
    }
    return t * (1 + t) / 2;  // nearly even, a little quicker towards its end
}

}  // namespace

float Eased(Ease ease, float t) {
    if (t <= 0) return 0;
    if (t >= 1) return 1;
    if (ease == Ease::Linear) return t;
    int index = int(ease) - 1;
    Family family = Family(index / 3);
    switch (index % 3) {
        case 0:  // in
            return In(family, t);
        case 1:  // out
            return 1 - In(family, 1 - t);
        default:
            return t < 0.5f ? In(family, t * 2) / 2 : 1 - In(family, 2 - t * 2) / 2;
    }
}
