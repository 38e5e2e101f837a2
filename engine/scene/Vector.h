// Points, sizes, colours and boxes, all in single precision.
#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

struct Vec2 {
    float x = 0, y = 0;

    constexpr Vec2 operator+(Vec2 other) const { return {x + other.x, y + other.y}; }
    constexpr Vec2 operator-(Vec2 other) const { return {x - other.x, y - other.y}; }
    constexpr Vec2 operator-() const { return {-x, -y}; }
    constexpr Vec2 operator*(float factor) const { return {x * factor, y * factor}; }
    constexpr Vec2 operator*(Vec2 other) const { return {x * other.x, y * other.y}; }
    constexpr Vec2 operator/(float divisor) const { return {x / divisor, y / divisor}; }
    constexpr Vec2& operator+=(Vec2 other) { return *this = *this + other; }
    constexpr Vec2& operator-=(Vec2 other) { return *this = *this - other; }
    constexpr Vec2& operator*=(float factor) { return *this = *this * factor; }
    // Exact, without a tolerance: results of different calculations may differ in the last digit
    // and then count as unequal.
    constexpr bool operator==(const Vec2&) const = default;

    float Length() const { return std::sqrt(x * x + y * y); }
    // The unit vector of a zero vector is zero.
    Vec2 Normalized() const {
        float length = Length();
        // Asking for the length first avoids 0 / 0, which would put NaN in both parts.
        return length > 0 ? *this / length : Vec2{};
    }
};

struct Vec3 {
    float x = 0, y = 0, z = 0;

    constexpr Vec3() = default;
    constexpr Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    // Not explicit, so a Vec2 can be passed where a Vec3 is expected and then lies at z = 0.
    constexpr Vec3(Vec2 flat, float z = 0) : x(flat.x), y(flat.y), z(z) {}

    constexpr Vec3 operator+(Vec3 other) const { return {x + other.x, y + other.y, z + other.z}; }
    constexpr Vec3 operator-(Vec3 other) const { return {x - other.x, y - other.y, z - other.z}; }
    constexpr Vec3 operator-() const { return {-x, -y, -z}; }
    constexpr Vec3 operator*(float factor) const { return {x * factor, y * factor, z * factor}; }
    constexpr Vec3 operator*(Vec3 other) const { return {x * other.x, y * other.y, z * other.z}; }
    constexpr Vec3 operator/(float divisor) const { return {x / divisor, y / divisor, z / divisor}; }
    constexpr Vec3& operator+=(Vec3 other) { return *this = *this + other; }
    constexpr Vec3& operator-=(Vec3 other) { return *this = *this - other; }
    constexpr Vec3& operator*=(float factor) { return *this = *this * factor; }
    constexpr bool operator==(const Vec3&) const = default;

    constexpr Vec2 Flat() const { return {x, y}; }
    float Length() const { return std::sqrt(x * x + y * y + z * z); }
    // The unit vector of a zero vector is zero.
    Vec3 Normalized() const {
        float length = Length();
        return length > 0 ? *this / length : Vec3{};
    }
};

struct Color {
    // Opaque white by default, which leaves another colour unchanged when multiplied with it.
    float r = 1, g = 1, b = 1, a = 1;

    // Alpha is multiplied too: two colours of alpha 0.5 give 0.25.
    constexpr Color operator*(Color other) const { return {r * other.r, g * other.g, b * other.b, a * other.a}; }
    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    constexpr bool operator==(const Color&) const = default;
};

// The share isn't cut to the range from 0 to 1: Lerp(10, 20, 1.5f) gives 25.
constexpr float Lerp(float from, float to, float share) { return from + (to - from) * share; }
constexpr Vec2 Lerp(Vec2 from, Vec2 to, float share) { return from + (to - from) * share; }
constexpr Vec3 Lerp(Vec3 from, Vec3 to, float share) { return from + (to - from) * share; }
constexpr Color Lerp(Color from, Color to, float share) {
    return {Lerp(from.r, to.r, share), Lerp(from.g, to.g, share), Lerp(from.b, to.b, share),
            Lerp(from.a, to.a, share)};
}

// A box along the axes. An empty one contains nothing and takes the size of whatever is added first.
struct Box {
    // A min above max marks the box as empty. IsEmpty looks at x alone, so whoever sets the
    // corners by hand must keep x in order, even when only y matters.
    Vec3 min{1, 1, 1}, max{-1, -1, -1};

    // A negative width puts min.x above max.x, and the box counts as empty.
    static constexpr Box Around(Vec3 center, Vec3 size) { return {center - size * 0.5f, center + size * 0.5f}; }

    // A box of a single point isn't empty, since its min.x equals its max.x.
    constexpr bool IsEmpty() const { return min.x > max.x; }
    constexpr Vec3 Center() const { return (min + max) * 0.5f; }
    // Without the test an untouched box would report a size of -2 along each axis.
    constexpr Vec3 Size() const { return IsEmpty() ? Vec3{} : max - min; }
    // The edges belong to the box, and z is ignored. An untouched box needs no test of its own, as
    // no x is both at least 1 and at most -1.
    constexpr bool Contains(Vec2 point) const {
        return point.x >= min.x && point.x <= max.x && point.y >= min.y && point.y <= max.y;
    }
    // Boxes that merely touch overlap as well; z plays no part.
    constexpr bool Overlaps(const Box& other) const {
        return min.x <= other.max.x && max.x >= other.min.x && min.y <= other.max.y && max.y >= other.min.y;
    }
    // The first point replaces the markers of the empty box. Merged with them, (5, 5, 5) would
    // give a box that begins at 1.
    constexpr void Add(Vec3 point) {
        if (IsEmpty()) {
            min = max = point;
            return;
        }
        min = {std::min(min.x, point.x), std::min(min.y, point.y), std::min(min.z, point.z)};
        max = {std::max(max.x, point.x), std::max(max.y, point.y), std::max(max.z, point.z)};
    }
    // Two opposite corners are enough, because the sides run along the axes. An empty box is left
    // out, or its markers would be taken for real points.
    constexpr void Add(const Box& other) {
        if (other.IsEmpty()) return;
        Add(other.min);
        Add(other.max);
    }
};

// Where an object stands in the world: three axes and a place.
struct Matrix {
    // Each axis is where the unit vector of that name ends up, with turn and scale in one. The
    // defaults leave a point where it is.
    Vec3 x{1, 0, 0}, y{0, 1, 0}, z{0, 0, 1}, place;

    // Turns about z first, then x, then y; angles in degrees.
    static Matrix From(Vec3 position, Vec3 angles, Vec3 scale);

    // Leaves out the place, so it suits differences between points; Point is for positions.
    constexpr Vec3 Direction(Vec3 v) const { return x * v.x + y * v.y + z * v.z; }
    constexpr Vec3 Point(Vec3 v) const { return Direction(v) + place; }
    // Applies inner first: (a * b).Point(v) is a.Point(b.Point(v)), apart from rounding. Inner's
    // axes are directions and don't take on the outer place; only its own place does.
    constexpr Matrix operator*(const Matrix& inner) const {
        return {Direction(inner.x), Direction(inner.y), Direction(inner.z), Point(inner.place)};
    }
    constexpr bool operator==(const Matrix&) const = default;
    // The way back. An axis scaled to nothing maps to nothing.
    Matrix Inverse() const;
};
