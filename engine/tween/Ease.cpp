#include "engine/tween/Ease.h"

#include <fmt/format.h>

#include <charconv>
#include <numbers>

#include "engine/resources/TemplateValue.h"

namespace {

constexpr float pi = std::numbers::pi_v<float>;

float BounceOut(float t) {
    auto leap = [t](float middle, float top) { return 7.5625f * (t - middle) * (t - middle) + top; };
    if (t < 1 / 2.75f) return leap(0, 0);
    if (t < 2 / 2.75f) return leap(1.5f / 2.75f, 0.75f);
    if (t < 2.5f / 2.75f) return leap(2.25f / 2.75f, 0.9375f);
    return leap(2.625f / 2.75f, 0.984375f);
}

// The ways of leaving the start; the "out" form is the same way walked backwards, "in-out" is half of each.
float In(int family, float t) {
    switch (family) {
        case 0: return 1 - std::cos(t * pi / 2);
        case 1: return t * t;
        case 2: return t * t * t;
        case 3: return t * t * t * t;
        case 4: return t * t * t * t * t;
        case 5: return std::exp2(10 * (t - 1)) - 0.0009765625f * (1 - t);
        case 6: return 1 - std::sqrt(std::max(0.f, 1 - t * t));
        case 7: return -std::exp2(10 * (t - 1)) * std::sin((t - 1.075f) * 2 * pi / 0.3f);
        case 8: return t * t * (2.70158f * t - 1.70158f);
        case 9: return 1 - BounceOut(1 - t);
        default: return t * (1 + t) / 2;  // flash: nearly even, a little quicker towards its end
    }
}

}  // namespace

float Eased(Ease ease, float t) {
    if (t <= 0) return 0;
    if (t >= 1) return 1;
    if (ease == Ease::Linear) return t;
    int index = int(ease) - 1, family = index / 3;
    switch (index % 3) {
        case 0: return In(family, t);
        case 1: return 1 - In(family, 1 - t);
        default: return t < 0.5f ? In(family, t * 2) / 2 : 1 - In(family, 2 - t * 2) / 2;
    }
}

float Curve::At(float time) const {
    if (points.empty()) return time;
    if (time <= points.front().x) return points.front().y;
    if (time >= points.back().x) return points.back().y;
    size_t next = 1;
    while (points[next].x < time) ++next;
    const Vec2 from = points[next - 1], to = points[next];
    const float length = to.x - from.x;
    // At each point the curve is as steep as the line between its neighbours.
    auto slope = [&](size_t at) {
        Vec2 before = points[at > 0 ? at - 1 : 0], after = points[std::min(at + 1, points.size() - 1)];
        return after.x > before.x ? (after.y - before.y) / (after.x - before.x) : 0;
    };
    const float t = (time - from.x) / length, rest = 1 - t;
    return rest * rest * (1 + 2 * t) * from.y + t * t * (3 - 2 * t) * to.y +
           t * rest * length * (rest * slope(next - 1) - t * slope(next));
}

bool ReadValue(const TemplateValue& from, Curve& value) {
    std::vector<Vec2> points;
    const char *at = from.text.data(), *end = at + from.text.size();
    auto skip = [&](std::string_view characters) {
        const char* start = at;
        while (at < end && characters.find(*at) != std::string_view::npos) ++at;
        return at > start;
    };
    auto number = [&](float& into) {
        auto [next, error] = std::from_chars(at, end, into);
        at = next;
        return error == std::errc{};
    };
    for (skip(" \t\n"); at < end; skip(" \t\n")) {
        Vec2 point;
        if (!number(point.x) || !skip(":") || !number(point.y)) return false;
        if (!points.empty() && point.x <= points.back().x) return false;
        points.push_back(point);
    }
    value = Curve(std::move(points));
    return true;
}

std::string WriteValue(const Curve& value) {
    std::string text;
    for (Vec2 point : value.Points()) text += fmt::format("{}{}:{}", text.empty() ? "" : " ", point.x, point.y);
    return text;
}
