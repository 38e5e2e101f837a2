/*
 * Shifts a layer by a share of the view's distance from an origin point, and brings pieces that
 * fall behind back on the other side. Started records the layer's place and the stretch its pieces
 * fill; LateFrame then places the layer anew from these and calls Wrap, which needs the pieces'
 * positions after that shift.
 */
#include "game/ui/motion/ParallaxLayer.h"

#include "game/board/CameraManager.h"

DESCRIBE(ParallaxLayer, m_cameraOriginPoint, m_parallaxType, m_movementFactor, m_lockX, m_lockY, m_wrapX, m_wrapY,
         m_limitWrappingToRegionX, m_limitWrappingToRegionY, m_wrapLimitLeft, m_wrapLimitRight, m_wrapLimitBottom,
         m_wrapLimitTop)

void ParallaxLayer::Started() {
    // LateFrame reads the origin point without a check, so the component removes itself when there
    // is none.
    if (!m_cameraOriginPoint) {
        Log::Error("Parallax Layer's Origin Point is not set. ({})", Object().Name());
        return Destroy();
    }
    m_startingLocalPosition = Object().LocalPosition();
    if (Object().Children().empty()) m_wrapX = m_wrapY = false;
    constexpr float room = 6;
    Box all;
    for (SceneObject* piece : Object().Children()) all.Add(piece->Position());
    // Measures the pieces' positions, not their pictures: pieces from x -10 to 10 give 20 + 12 =
    // 32.
    size = all.Size().Flat() + Vec2{2 * room, 2 * room};
}

void ParallaxLayer::LateFrame() {
    Vec2 view = CameraManager::Instance()->Position2D();
    Vec2 moved = view - m_cameraOriginPoint->Position().Flat();
    float factor = m_parallaxType == ParallaxTypeID::Foreground ? -m_movementFactor : m_movementFactor;
    // Counted from the starting place each frame, so no error builds up. With a factor of 0.5 and
    // the view 4 to the right, a background goes 2 right and a foreground 2 left.
    Object().SetLocalPosition(m_startingLocalPosition +
                              Vec3{m_lockX ? 0 : moved.x * factor, m_lockY ? 0 : moved.y * factor, 0});
    if (m_wrapX || m_wrapY) Wrap(view);
}

// How far a piece at `place` moves to come back into a stretch of that length around the view. An edge of it decides
// whether it may.
static float Back(float place, float view, float length, bool isLimited, float from, float to) {
    float low = view - length / 2, high = view + length / 2;
    auto may = [&](float edge) { return !isLimited || (edge >= from && edge <= to); };
    // Whole lengths are added, enough for any distance. With view 0 and length 32, low is -16: a
    // piece at -20 moves 32 to 12, one at -60 moves 64 to 4. The edge asked is the one on the side
    // where the piece would come in.
    if (place < low && may(high)) return length * (std::floor((low - place) / length) + 1);
    if (place > high && may(low)) return -length * (std::floor((place - high) / length) + 1);
    return 0;
}

void ParallaxLayer::Wrap(Vec2 view) {
    for (SceneObject* piece : Object().Children()) {
        Vec2 place = piece->Position().Flat();
        Vec3 by;
        if (m_wrapX)
            by.x = Back(place.x, view.x, size.x, m_limitWrappingToRegionX, m_wrapLimitLeft, m_wrapLimitRight);
        if (m_wrapY)
            by.y = Back(place.y, view.y, size.y, m_limitWrappingToRegionY, m_wrapLimitBottom, m_wrapLimitTop);
        if (by != Vec3()) piece->SetLocalPosition(piece->LocalPosition() + by);
    }
}
