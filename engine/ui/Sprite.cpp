/*
 * Turns a picture into quads and gives them to the canvas, building them anew only when something
 * they depend on has changed. Draw gathers those inputs into a Made and compares it with the last
 * one; on a difference Fill spreads the picture, cuts it to the filled part, mirrors it and moves
 * it into the world. Fill reads picture, colour and light from `made`, so Draw has to store that
 * first.
 */
#include "engine/ui/Sprite.h"

DESCRIBE(Sprite, picture, flipX, flipY, fill, fillDirection, windowPlace, windowSize)

Vec2 Sprite::Measure(Vec2 told) const {
    // A side that isn't above 0 is free and follows from the other by proportion: a picture of 200
    // by 100 told a width of 50 gets a height of 25. With borders the free side keeps its own
    // size.
    if (told.x > 0 && told.y > 0) return told;
    const Picture* shown = picture.Get();
    if (!shown) return told;
    Vec2 own = shown->size * windowSize;
    if (told.x > 0) return {told.x, shown->HasBorders() ? own.y : told.x * own.y / own.x};
    if (told.y > 0) return {shown->HasBorders() ? own.x : told.y * own.x / own.y, told.y};
    return own;
}

void Sprite::Draw(Canvas& canvas) {
    Box area = Area();
    // The corners are kept in world space, so a new WorldVersion has to rebuild them even when the
    // size stayed the same.
    Made now{picture.Get(), Pictures::Version(), ShownColor(), Object().WorldVersion(), area.Size().Flat(),
             windowPlace,   windowSize,          fill,         fillDirection,           flipX,
             flipY,         Inherited()};
    if (now != made) {
        made = now;
        Fill(area);
    }
    canvas.Quads(corners);
}

void Sprite::Fill(const Box& area) {
    corners.clear();
    float shown = std::clamp(fill, 0.0f, 1.0f);
    // A comparison with NaN is false, so written this way a share that is no number draws nothing
    // either.
    if (!made.picture || made.color.a <= 0 || !(shown > 0)) return;
    const Picture& from = *made.picture;
    Vertex look;
    look.color = PackColor(made.color);
    look.gray = uint8_t(made.light.gray * 255);
    // A value of 1 becomes 128, which leaves room to brighten up to almost 2; beyond that it stays
    // at 255.
    look.value = uint8_t(std::clamp(made.light.value * 128, 0.0f, 255.0f));

    Vec2 min = area.min.Flat(), max = area.max.Flat(), size = max - min;
    bool isRound = fillDirection == FillDirection::Clockwise || fillDirection == FillDirection::CounterClockwise;
    Vec2 filledMin = min, filledMax = max;
    if (!isRound) {
        if (fillDirection == FillDirection::Right) filledMax.x = min.x + size.x * shown;
        if (fillDirection == FillDirection::Left) filledMin.x = max.x - size.x * shown;
        if (fillDirection == FillDirection::Up) filledMax.y = min.y + size.y * shown;
        if (fillDirection == FillDirection::Down) filledMin.y = max.y - size.y * shown;
    }
    if (from.HasBorders())
        from.Spread(corners, filledMin, filledMax, look, true);
    else {
        // As many pictures as the window reaches over, cut to the window.
        Vec2 tile = size * Vec2{1 / windowSize.x, 1 / windowSize.y}, origin = min - windowPlace * tile;
        // With a place of 0.5 and a size of 2 on a widget 100 wide, a tile is 50 wide and the
        // origin lies 25 before the edge. Columns 0, 1 and 2 then cover -25 to 125, and the cut
        // leaves 0 to 100.
        for (float row = std::floor(windowPlace.y); row < windowPlace.y + windowSize.y; ++row)
            for (float column = std::floor(windowPlace.x); column < windowPlace.x + windowSize.x; ++column) {
                Vec2 corner = origin + Vec2{column, row} * tile;
                from.Spread(corners, corner, corner + tile, look);
            }
        if (windowPlace != Vec2{} || windowSize != Vec2{1, 1} || shown < 1) CutQuads(corners, filledMin, filledMax);
    }
    if (isRound && shown < 1) CutRound(area, shown, fillDirection == FillDirection::Clockwise);
    const Matrix& world = Object().World();
    // Mirroring comes after the fill, so flipX also makes a fill to the right grow to the left,
    // and a clockwise one turn the other way.
    Vec2 mirror = min + max;
    for (Vertex& corner : corners) {
        if (flipX) corner.position.x = mirror.x - corner.position.x;
        if (flipY) corner.position.y = mirror.y - corner.position.y;
        corner.position = world.Point(corner.position);
    }
}

// Keeps what a hand passes that turns from the top by a share of the circle: a triangle up to each corner.
void Sprite::CutRound(const Box& area, float shown, bool clockwise) {
    constexpr float circle = 6.2831853f;
    const std::vector<Vertex> whole = std::move(corners);
    corners.clear();
    for (size_t quad = 0; quad + 3 < whole.size(); quad += 4) {
        // Only the first and the third corner are read, so each quad must still be an upright
        // rectangle. That is why this runs before the corners go through the world matrix.
        const Vertex &low = whole[quad], &high = whole[quad + 2];
        Vec2 min = low.position.Flat(), max = high.position.Flat(), middle = area.Center().Flat();
        middle = {std::clamp(middle.x, min.x, max.x), std::clamp(middle.y, min.y, max.y)};
        auto at = [&](Vec2 place) {
            Vertex corner = low;
            Vec2 share = (place - min) * Vec2{1 / (max.x - min.x), 1 / (max.y - min.y)};
            corner.position = {place, low.position.z};
            corner.uv = {Lerp(low.uv.x, high.uv.x, share.x), Lerp(low.uv.y, high.uv.y, share.y)};
            return corner;
        };
        auto edge = [&](float share) {
            // Share 0 points up, and 0.25 clockwise points right.
            Vec2 way{std::sin(share * circle) * (clockwise ? 1.0f : -1.0f), std::cos(share * circle)};
            auto reach = [](float way, float low, float high) {
                // A direction that doesn't move along this axis never meets its sides; the huge
                // number leaves the decision to the other axis.
                return way > 0 ? high / way : way < 0 ? low / way : 1e9f;
            };
            return at(middle + way * std::min(reach(way.x, min.x - middle.x, max.x - middle.x),
                                              reach(way.y, min.y - middle.y, max.y - middle.y)));
        };
        // The hand's start, its end and the quad's four corners, none beyond the end. For a square
        // around the middle, clockwise and half shown, they sort to 0, 0.125, 0.375 and three
        // times 0.5, which gives three triangles.
        std::array<float, 6> shares{0, shown};
        for (int i = 0; i < 4; ++i) {
            Vec2 away = Vec2{i % 2 ? max.x : min.x, i / 2 ? max.y : min.y} - middle;
            // Swapped arguments measure the angle from the top. The left half comes out negative,
            // so -0.125 becomes 0.875.
            float share = std::atan2(clockwise ? away.x : -away.x, away.y) / circle;
            shares[i + 2] = std::min(share < 0 ? share + 1 : share, shown);
        }
        std::sort(shares.begin(), shares.end());
        for (size_t i = 0; i + 1 < shares.size(); ++i) {
            if (shares[i] == shares[i + 1]) continue;
            Vertex to = edge(shares[i + 1]);
            // The canvas draws quads, so a triangle is one with its last corner given twice.
            corners.insert(corners.end(), {at(middle), edge(shares[i]), to, to});
        }
    }
}
