/*
 * Builds an object's matrix from position, turn and scale, and finds the matrix that leads back.
 * Both treat the three axes as columns: the first writes them out directly, the second takes their
 * cross products. A matrix that has lost one axis gets a substitute for it and is inverted again.
 */
#include "engine/scene/Vector.h"

#include <numbers>

Matrix Matrix::From(Vec3 position, Vec3 angles, Vec3 scale) {
    if (angles == Vec3{}) return {{scale.x, 0, 0}, {0, scale.y, 0}, {0, 0, scale.z}, position};
    constexpr float radians = std::numbers::pi_v<float> / 180;
    float sx = std::sin(angles.x * radians), cx = std::cos(angles.x * radians);
    float sy = std::sin(angles.y * radians), cy = std::cos(angles.y * radians);
    float sz = std::sin(angles.z * radians), cz = std::cos(angles.z * radians);
    return {Vec3{cy * cz + sy * sx * sz, cx * sz, -sy * cz + cy * sx * sz} * scale.x,
            Vec3{-cy * sz + sy * sx * cz, cx * cz, sy * sz + cy * sx * cz} * scale.y,
            Vec3{sy * cx, -sx, cy * cx} * scale.z, position};
}

Matrix Matrix::Inverse() const {
    auto cross = [](Vec3 a, Vec3 b) { return Vec3{a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; };
    Vec3 yz = cross(y, z), zx = cross(z, x), xy = cross(x, y);
    float volume = x.x * yz.x + x.y * yz.y + x.z * yz.z;
    // Flat objects (one axis scaled to zero, mostly z) still answer for the other two.
    if (volume == 0) {
        Matrix thick = *this;
        // The normal of the other two axes gives a volume again: scales (2, 3, 0) make xy (0, 0,
        // 6), so z becomes (0, 0, 1) and the volume 6.
        if (z == Vec3{}) thick.z = xy.Normalized();
        else if (y == Vec3{}) thick.y = zx.Normalized();
        else thick.x = yz.Normalized();
        // With two axes gone the normal is zero as well; without this test the call would repeat
        // itself forever.
        bool helped = thick.z != z || thick.y != y || thick.x != x;
        return helped ? thick.Inverse() : Matrix{{}, {}, {}, {}};
    }
    yz = yz / volume, zx = zx / volume, xy = xy / volume;
    Matrix back{{yz.x, zx.x, xy.x}, {yz.y, zx.y, xy.y}, {yz.z, zx.z, xy.z}, {}};
    back.place = -back.Direction(place);
    return back;
}
