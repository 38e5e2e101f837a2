/*
 * Emits, moves and draws small pictures for one object. Play and the appearing of the object lead
 * to Start, which resets the emission clock; from then on EachFrame moves the living particles,
 * lets EmitFor turn the passed time into calls of Emit, and calls onStop once nothing emits or
 * lives. Moving comes first, so new particles are not aged in the frame that makes them. With
 * inWorld, places are converted to the world when a particle is made, otherwise when it is drawn.
 */
#include "engine/render/Particles.h"

#include "engine/host/Clock.h"
#include "engine/resources/TemplateValue.h"

DESCRIBE(Particles, playsAtOnce, delay, seconds, loop, rate, burst, burstGap, emissionFactor, limit, picture, area,
         direction, outwards, life, speed, size, angle, spin, colors, gravity, drag, sizeOverLife, alphaOverLife,
         colorOverLife, inWorld, alongPath, glows)

bool ReadValue(const TemplateValue& from, Spread& value) {
    // In "0.4..0.8" the dots are at 3, so the ends are the first 3 characters and those from 5 on.
    // Without dots both ends read the whole text and are equal.
    const size_t dots = from.text.find("..");
    const TemplateValue low(from.text.substr(0, dots), *from.node);
    const TemplateValue high(dots == from.text.npos ? from.text : from.text.substr(dots + 2), *from.node);
    return ReadValue(low, value.min) && ReadValue(high, value.max);
}
std::string WriteValue(const Spread& value) {
    return value.min == value.max ? WriteValue(value.min) : WriteValue(value.min) + ".." + WriteValue(value.max);
}

namespace {

constexpr float degree = 0.017453293f;

std::vector<Particles*> TreeOf(const Particles& particles) {
    return particles.Object().GetAllInChildren<Particles>(SceneObject::WithInactive);
}

}  // namespace

// ---- playing ----

void Particles::Start() {
    // A paused one goes on where it stood, with its clock and particles kept; nothing below runs.
    if (std::exchange(paused, false)) return;
    emits = true;
    time = -delay;
    owed = untilBurst = 0;
    // Otherwise the first particles could be strewn along the way from an old place of the object.
    placeBefore = Object().Position();
}

void Particles::Play() {
    for (Particles* each : TreeOf(*this)) each->Start();
}
void Particles::Pause() {
    for (Particles* each : TreeOf(*this)) each->paused = true;
}
void Particles::StopEmission() {
    // The pause is lifted too, so that those still living can fly on and die.
    for (Particles* each : TreeOf(*this)) each->emits = each->paused = false;
}
void Particles::Clear() {
    for (Particles* each : TreeOf(*this)) each->living.clear();
}
bool Particles::IsAlive(bool withChildren) const {
    if (!withChildren) return emits || !living.empty();
    const auto all = TreeOf(*this);
    return std::any_of(all.begin(), all.end(), [](Particles* each) { return each->IsAlive(false); });
}

void Particles::Enabled() {
    if (!playsAtOnce) return;
    living.clear();
    // Or Start would only resume.
    paused = false;
    Start();
}

void Particles::EachFrame() {
    if (paused || !IsAlive(false)) return;
    const float frame = Clock::FrameTime();
    Move(frame);
    if (emits) EmitFor(frame);
    placeBefore = Object().Position();
    if (!IsAlive(false)) onStop();
}

// ---- their life ----

// A source of its own, since the game's must give the same numbers whatever is shown.
float Particles::Chance() {
    if (chance == 0) {
        static uint32_t seeds = 0;
        // The shifts below never lead away from 0, so the seed is made odd, and 0 can mean not yet
        // seeded.
        chance = ++seeds * 2654435761u | 1;
    }
    chance ^= chance << 13;
    chance ^= chance >> 17;
    chance ^= chance << 5;
    // 24 bits fit a float exactly, so the result is from 0 to below 1.
    return float(chance >> 8) / float(1 << 24);
}

void Particles::EmitFor(float frame) {
    const float from = std::max(time, 0.f);
    time += frame;
    if (time < 0) return;
    const bool ends = time >= seconds;
    // Only time within the run counts: at 0.9 of 1 second, a frame of 0.2 pays for 0.1, which at a
    // rate of 25 owes 2.5 particles. Two are made now and the half is kept for later frames.
    owed += rate * emissionFactor * (std::min(time, seconds) - from);
    Emit(int(owed), frame);
    owed -= std::floor(owed);
    // The first burst comes at once, the others after their gap.
    for (untilBurst -= time - from; burst > 0 && untilBurst <= 0;
         untilBurst += burstGap > 0 ? burstGap : seconds * 2 + 1)
        Emit(int(float(burst) * emissionFactor + 0.5f), 0);
    if (!ends) return;
    if (loop && seconds > 0) {
        time = std::fmod(time, seconds);
        // Without a gap the last burst put the next one beyond the end of the run; this makes it
        // due again in the new round.
        untilBurst = -time;
    } else
        emits = false;
}

void Particles::Emit(int count, float frame) {
    count = std::min(count, limit - int(living.size()));
    if (count <= 0) return;
    const Matrix& world = Object().World();
    const float scale = inWorld ? world.x.Length() : 1;
    for (int i = 0; i < count; ++i) {
        Particle& made = living.emplace_back();
        // The root spreads them evenly over the ellipse; without it they would crowd in the
        // middle.
        const float around = Chance() * 360 * degree, out = std::sqrt(Chance());
        const Vec2 start = Vec2{std::cos(around), std::sin(around)} * (area * (out / 2));
        const float way =
            outwards && (start.x != 0 || start.y != 0) ? std::atan2(start.y, start.x) : Pick(direction) * degree;
        const Vec2 speed = Vec2{std::cos(way), std::sin(way)} * Pick(this->speed);
        made.place = start;
        made.speed = speed;
        if (inWorld) {
            // Those of one frame start along the way that the object went in it.
            made.place = world.Point(start) + (placeBefore - world.place) * (frame > 0 ? Chance() : 0);
            made.speed = world.Direction(speed).Flat();
        }
        made.age = 0;
        made.life = Pick(life);
        made.size = Pick(size) * scale;
        made.angle = Pick(angle);
        made.spin = Pick(spin);
        // The product may round up to the number of colours, hence the bound.
        if (!colors.empty()) made.color = colors[std::min(size_t(Chance() * float(colors.size())), colors.size() - 1)];
    }
}

void Particles::Move(float frame) {
    const float fall = gravity * frame * (inWorld ? Object().World().x.Length() : 1);
    // Drag stops a particle at most: 3 over a frame of 0.5 would give -0.5 and turn it round.
    const float kept = std::max(0.f, 1 - drag * frame);
    std::erase_if(living, [&](Particle& each) { return (each.age += frame) >= each.life; });
    for (Particle& each : living) {
        each.speed.y -= fall;
        each.speed *= kept;
        each.place += each.speed * frame;
        each.angle += each.spin * frame;
    }
}

// ---- drawing ----

Box Particles::WorldBounds() const {
    Box bounds;
    float largest = 0;
    for (const Particle& each : living) {
        bounds.Add(each.place);
        largest = std::max(largest, each.size);
    }
    if (bounds.IsEmpty()) return bounds;
    // Room for those that are turned or have grown.
    const Vec3 room = Vec3(largest, largest);
    // A turned square reaches about 0.71 of its size from its place, so a whole size leaves room
    // for growth to about 1.4 times.
    bounds = {bounds.min - room, bounds.max + room};
    if (inWorld) return bounds;
    const Matrix& world = Object().World();
    Box placed;
    // All four corners are needed, since turning the object can make any of them the outermost.
    for (float x : {bounds.min.x, bounds.max.x})
        for (float y : {bounds.min.y, bounds.max.y}) placed.Add(world.Point({x, y}));
    return placed;
}

void Particles::Draw(Canvas& canvas) {
    const Picture* shown = picture.Get();
    // Without a name plain squares are drawn; with a name but no picture to be had, nothing is.
    if (living.empty() || (!shown && !picture.Name().empty())) return;
    const std::span<Vertex> corners = canvas.MakeQuads(living.size());
    const Matrix& world = Object().World();

    // The part of the picture that isn't empty, for a size of 1.
    Vec2 low{-0.5f, -0.5f}, high{0.5f, 0.5f};
    Vertex look;
    look.glow = glows ? 255 : 0;
    if (shown) {
        // The longer side becomes 1: an untrimmed picture of 200 by 100 runs from -0.5 to 0.5
        // across and from -0.25 to 0.25 upwards.
        const float longer = std::max(shown->size.x, shown->size.y);
        low = (shown->trimMin - shown->size * 0.5f) / longer;
        high = (shown->trimMax - shown->size * 0.5f) / longer;
        look.page = uint8_t(shown->page);
    }
    const Vec2 uvMin = shown ? shown->uvMin : Vec2(), uvMax = shown ? shown->uvMax : Vec2();

    Vertex* corner = corners.data();
    for (const Particle& each : living) {
        const float share = each.age / each.life;
        const float size = sizeOverLife.IsEmpty() ? each.size : each.size * sizeOverLife.At(share);
        Color color = colorOverLife.IsEmpty() ? each.color : each.color * colorOverLife.At(share);
        if (!alphaOverLife.IsEmpty()) color.a *= alphaOverLife.At(share);
        look.color = PackColor(color);

        float angle = each.angle * degree;
        if (alongPath) angle += std::atan2(each.speed.y, each.speed.x);
        const float cosine = angle == 0 ? size : std::cos(angle) * size, sine = angle == 0 ? 0 : std::sin(angle) * size;
        auto put = [&](float x, float y, float u, float v) {
            const Vec3 at = each.place + Vec3{x * cosine - y * sine, x * sine + y * cosine};
            look.position = inWorld ? at : world.Point(at);
            look.uv = {u, v};
            *corner++ = look;
        };
        // The corners go round the quad in turn, each a copy of the same look with its own
        // position and uv.
        put(low.x, low.y, uvMin.x, uvMin.y);
        put(high.x, low.y, uvMax.x, uvMin.y);
        put(high.x, high.y, uvMax.x, uvMax.y);
        put(low.x, high.y, uvMin.x, uvMax.y);
    }
}
