// Places in a grid, their way into the world, and grids of things by place.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Vector.h"

struct TvIndex {
    int x = 0, y = 0;

    static const TvIndex zero;
    constexpr TvIndex operator+(TvIndex other) const { return {x + other.x, y + other.y}; }
    constexpr TvIndex operator-(TvIndex other) const { return {x - other.x, y - other.y}; }
    constexpr bool operator==(const TvIndex&) const = default;
    constexpr int GetHashCode() const { return int(unsigned(x) * 397u) ^ y; }
    constexpr Vec2 ToVector2() const { return {float(x), float(y)}; }
    std::string ToString() const { return fmt::format("({0}, {1})", x, y); }

    // Row after row, each from the left; `to` is the first beyond.
    template <class Function>
    static void Enumerate(TvIndex from, TvIndex to, Function&& function) {
        for (int y = from.y; y < to.y; ++y)
            for (int x = from.x; x < to.x; ++x) function(TvIndex{x, y});
    }
};
inline constexpr TvIndex TvIndex::zero{};

// How a point of a grid is turned into one of the world: a step of x moves by (A, C), a step of y by (B, D).
struct TvIsometric {
    float A = 0, B = 0, C = 0, D = 0;

    constexpr float Determinant() const { return A * D - B * C; }
    constexpr Vec2 GetPosition2D(Vec2 v) const { return {A * v.x + B * v.y, C * v.x + D * v.y}; }
    // The depth follows the height.
    constexpr Vec3 GetPosition3D(Vec2 v) const {
        Vec2 place = GetPosition2D(v);
        return {place.x, place.y, place.y};
    }
    constexpr Vec2 GridPointAt(Vec2 world) const {
        return {(D * world.x - B * world.y) / Determinant(), (A * world.y - C * world.x) / Determinant()};
    }
    std::string ToString() const { return fmt::format("(A: {0}, B: {1}, C: {2}, D: {3})", A, B, C, D); }
};

template <class T>
class TvGrid {
public:
    TvGrid() = default;
    TvGrid(int width, int height) : dimensions{width, height}, data(size_t(width) * size_t(height)) {}
    explicit TvGrid(TvIndex size) : TvGrid(size.x, size.y) {}

    TvIndex dimensions;
    bool InBounds(TvIndex index) const {
        return index.x >= 0 && index.y >= 0 && index.x < dimensions.x && index.y < dimensions.y;
    }
    // The default value outside.
    T Get(TvIndex index) const { return InBounds(index) ? T(data[Place(index)]) : T{}; }
    T Get(int x, int y) const { return Get(TvIndex{x, y}); }
    void Set(TvIndex index, T value) {
        if (InBounds(index)) data[Place(index)] = std::move(value);
    }
    void Set(int x, int y, T value) { Set(TvIndex{x, y}, std::move(value)); }
    // Only inside.
    decltype(auto) At(int x, int y) const { return data[Place({x, y})]; }

    template <class GetData>
    void Init(GetData&& getData) {
        TvIndex::Enumerate({}, dimensions, [&](TvIndex index) { Set(index, getData(index)); });
    }
    template <class Function>
    void Enumerate(Function&& function) const {
        TvIndex::Enumerate({}, dimensions, [&](TvIndex index) { function(index, Get(index)); });
    }

private:
    size_t Place(TvIndex index) const { return size_t(index.y) * size_t(dimensions.x) + size_t(index.x); }
    std::vector<T> data;
};
