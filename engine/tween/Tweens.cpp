/*
 * Runs tweens: each is a Running in a pool, taken by Add, moved on by Step and given back by
 * Sweep. A handle holds a place and its generation, so one kept past the end finds nothing. Tweens
 * on objects also hang in lists by slot, through which they are stopped, completed and counted.
 * What a tween reads from its object is read in Begin, once its delay is over. Call-backs may end
 * tweens, so `alive` is checked before going on, and places are freed only after the walk.
 */
#include "engine/tween/Tweens.h"

#include <deque>

#include "engine/host/Clock.h"
#include "engine/host/Log.h"

namespace {

// The names matter: filters pick kinds by how their names begin, see KindsOf. It also gives each
// kind a bit of 32.
ENUMERATION(Kind, MoveTo, MoveBy, MoveAlong, ScaleTo, ScaleBy, RotateTo, RotateBy, PunchPosition, PunchScale,
            ShakePosition, TintTo, FadeTo, Value)

enum class Property { Position, Scale, Angles, Other };

// Tells Read and Write what to touch, and RestingValue which punches and shakes concern the same
// thing. Tints and numbers are Other and are handled apart.
constexpr Property PropertyOf(Kind kind) {
    switch (kind) {
        case Kind::MoveTo:
        case Kind::MoveBy:
        case Kind::MoveAlong:
        case Kind::PunchPosition:
        case Kind::ShakePosition:
            return Property::Position;
        case Kind::ScaleTo:
        case Kind::ScaleBy:
        case Kind::PunchScale:
            return Property::Scale;
        case Kind::RotateTo:
        case Kind::RotateBy:
            return Property::Angles;
        default:
            return Property::Other;
    }
}
constexpr bool ComesBack(Kind kind) {
    return kind == Kind::PunchPosition || kind == Kind::PunchScale || kind == Kind::ShakePosition;
}

struct Running {
    uint32_t place = 0, generation = 1;
    // `fresh` lasts until the first step that isn't paused, `begun` is set once the start values
    // are known, and `passBegun` is cleared after each pass, so that onStart is called for every
    // one.
    bool alive = false, fresh = true, begun = false, passBegun = false, paused = false;
    bool inWorld = false, atSpeed = false, realTime = false, facePath = false;

    Kind kind = Kind::Value;
    Axes axes = Axes::XYZ;
    Ref<SceneObject> object;  // none for numbers
    Running *previousOnObject = nullptr, *nextOnObject = nullptr;
    std::string name;

    Ease ease = Ease::OutQuad;
    Curve curve;
    TweenLoop loop = TweenLoop::None;
    int passes = 1, pass = 0;
    // With `atSpeed`, `duration` holds units per second until Begin turns it into seconds.
    float duration = 0, delay = 0, elapsed = 0;

    Vec3 from, to;  // until it begins, `to` is what was asked: a place, an amount or a factor
    Vec3 pulls[2];  // of a curve
    Vec3 written;   // what a punch wrote last
    // For a fade only the alpha of `tintTo` is given at first; Begin fills in the rest.
    Color tintFrom, tintTo;
    Ref<Tinted> tinted;
    // Swings per second until Begin, then the number for the whole duration.
    int swings = 0;

    CallOwner owner;  // of a number
    double numberFrom = 0, numberTo = 0;
    std::function<void(double)> take;

    Callback<> onStart, onStep, onPass, onEnd;
};

// Addresses stay. A place is used again after the next step, so that a call-back may end its own tween.
std::deque<Running> all;
std::vector<Running*> order;  // oldest first
std::vector<Running*> unused;
std::vector<Running*> firstOnObject;  // by the object's slot

// The list's head, to be read or changed. The reference holds only until the next call, which may
// grow the table. Objects whose hashes agree in the lower 32 bits share a list, so whoever walks
// it compares with Same.
Running*& FirstOn(const Ref<SceneObject>& object) {
    const size_t slot = uint32_t(object.Hash());
    if (slot >= firstOnObject.size()) firstOnObject.resize(slot + 64);
    return firstOnObject[slot];
}

// Takes the place freed last, or a new one if none is free. Being appended to `order`, a tween
// added during a step isn't reached by that step.
Running& Add(Kind kind, float seconds) {
    if (unused.empty()) {
        Running& added = all.emplace_back();
        added.place = uint32_t(all.size() - 1);
        unused.push_back(&added);
    }
    Running& tween = *unused.back();
    unused.pop_back();
    tween.alive = true;
    tween.kind = kind;
    tween.duration = seconds;
    order.push_back(&tween);
    return tween;
}

Running& Add(Kind kind, SceneObject& object, float seconds, Vec3 to = {}, Axes axes = Axes::XYZ) {
    Running& tween = Add(kind, seconds);
    tween.object = object;
    tween.to = to;
    tween.axes = axes;
    // New tweens go to the front, so an object's list runs from newest to oldest.
    Running*& first = FirstOn(tween.object);
    tween.nextOnObject = first;
    if (first) first->previousOnObject = &tween;
    first = &tween;
    return tween;
}

// Takes the tween out of its object's list but leaves its call-backs and its place in `order`
// until Sweep, so it may be called from within those call-backs. Ending twice does nothing.
void End(Running& tween) {
    if (!tween.alive) return;
    tween.alive = false;
    if (tween.object.IsBlank()) return;
    (tween.previousOnObject ? tween.previousOnObject->nextOnObject : FirstOn(tween.object)) = tween.nextOnObject;
    if (tween.nextOnObject) tween.nextOnObject->previousOnObject = tween.previousOnObject;
}

// Closes the gaps in `order` without changing the sequence. Must not run inside Step's loop, which
// counts on `order` not getting shorter.
void Sweep() {
    size_t kept = 0;
    for (Running* tween : order) {
        if (tween->alive) {
            order[kept++] = tween;
            continue;
        }
        // The higher generation makes all handles to the ended tween void before the place is used
        // again. Overwriting the rest also lets go of what the call-backs hold.
        const uint32_t place = tween->place, generation = tween->generation + 1;
        *tween = Running{.place = place, .generation = generation};
        unused.push_back(tween);
    }
    order.resize(kept);
}

void Call(const Running& tween, const Callback<>& callback) {
    if (callback) Guard(tween.name.empty() ? std::string_view("tween") : tween.name, [&] { callback(); });
}

// ---- reading and writing what it moves ----

Vec3 Read(const Running& tween, SceneObject& object) {
    switch (PropertyOf(tween.kind)) {
        case Property::Position:
            return tween.inWorld ? object.Position() : object.LocalPosition();
        case Property::Scale:
            return object.LocalScale();
        default:
            return object.LocalAngles();
    }
}

void Write(const Running& tween, SceneObject& object, Vec3 to) {
    const int axes = int(tween.axes);
    // Axes left out keep what the object has now, not what it had at the start, so one tween can
    // move x while another moves y.
    if (axes != int(Axes::XYZ)) {
        const Vec3 now = Read(tween, object);
        to = {axes & int(Axes::X) ? to.x : now.x, axes & int(Axes::Y) ? to.y : now.y,
              axes & int(Axes::Z) ? to.z : now.z};
    }
    switch (PropertyOf(tween.kind)) {
        case Property::Position:
            return tween.inWorld ? object.SetPosition(to) : object.SetLocalPosition(to);
        case Property::Scale:
            return object.SetLocalScale(to);
        default:
            return object.SetLocalAngles(to);
    }
}

// A cubic Bézier curve: `from` at 0, `to` at 1, drawn towards the two pulls between. At 0.5 the
// four points weigh 1/8, 3/8, 3/8 and 1/8.
Vec3 OnCurve(const Running& tween, float t) {
    const float rest = 1 - t;
    return tween.from * (rest * rest * rest) + tween.pulls[0] * (3 * rest * rest * t) +
           tween.pulls[1] * (3 * rest * t * t) + tween.to * (t * t * t);
}

// Those along which something is to change.
Axes AxesOf(Vec3 by) { return Axes((by.x != 0) | (by.y != 0) << 1 | (by.z != 0) << 2); }

// Takes off whole turns, which leaves -180 to 180: 270 becomes -90.
float ShortestTurn(float degrees) { return degrees - 360 * std::round(degrees / 360); }

// Jumps out, then wobbles back to exactly 0.
float Punch(float t) {
    const float rest = 1 - t;
    // The sine makes three full swings, as 18.849556 is 6 pi, while the cube damps them. The first
    // peak, near t = 1/12, reaches about 0.92 of the amount.
    return 1.2f * rest * rest * rest * std::sin(t * 18.849556f);
}

// From one chance point to the next; the same tween always takes the same way.
float Shake(const Running& tween, float t, uint32_t axis) {
    auto point = [&](uint32_t index) {
        // The way starts from rest, so the object doesn't jump in the first frame.
        if (index == 0) return 0.f;
        uint32_t bits = (index * 3 + axis + tween.place * 7919 + tween.generation * 104729) * 2654435761u;
        bits = (bits ^ (bits >> 15)) * 2246822519u;
        // The upper 24 bits, brought to the range from -1 to just below 1.
        return float(bits >> 8) / float(1 << 23) - 1;
    };
    const float way = t * float(tween.swings);
    const uint32_t index = uint32_t(way);
    // With 10 swings, t = 0.5 stands right on point 5, at half its strength. The last factor
    // brings the shake to rest at t = 1.
    return Lerp(point(index), point(index + 1), way - float(index)) * (1 - t);
}

// ---- its life ----

float Length(const Running& tween) {
    if (tween.kind == Kind::Value) return float(std::abs(tween.numberTo - tween.numberFrom));
    if (tween.kind != Kind::MoveAlong) return (tween.to - tween.from).Length();
    float length = 0;
    for (int i = 0; i < 16; ++i) length += (OnCurve(tween, float(i + 1) / 16) - OnCurve(tween, float(i) / 16)).Length();
    return length;
}

// Where a punch or shake comes back to. One that is running on the object already has the resting value.
Vec3 RestingValue(const Running& tween, SceneObject& object) {
    const Vec3 now = Read(tween, object);
    for (Running* other = FirstOn(tween.object); other; other = other->nextOnObject)
        if (other != &tween && other->begun && ComesBack(other->kind) &&
            PropertyOf(other->kind) == PropertyOf(tween.kind) && other->object.Same(tween.object) &&
            (other->written - now).Length() < 1e-4f)
            return other->from;
    return now;
}

// Runs once per tween, just before its first value is applied. A tween with a delay therefore
// starts from where earlier ones have left the object.
void Begin(Running& tween) {
    tween.begun = true;
    if (SceneObject* object = tween.object) switch (tween.kind) {
            case Kind::MoveTo:
            case Kind::ScaleTo:
                tween.from = Read(tween, *object);
                break;
            case Kind::MoveBy:
            case Kind::RotateBy:
                tween.from = Read(tween, *object);
                tween.to += tween.from;
                break;
            case Kind::ScaleBy:
                tween.from = Read(tween, *object);
                // Factors multiply axis by axis: a scale of (2, 1, 1) by 1.5 goes to (3, 1.5,
                // 1.5).
                tween.to = tween.from * tween.to;
                break;
            case Kind::RotateTo: {
                tween.from = Read(tween, *object);
                const Vec3 turn = tween.to - tween.from;
                // From 350 to 10 degrees the difference of -340 becomes 20, so the tween runs to
                // 370 instead of turning almost all the way back.
                tween.to = tween.from + Vec3{ShortestTurn(turn.x), ShortestTurn(turn.y), ShortestTurn(turn.z)};
                break;
            }
            case Kind::PunchPosition:
            case Kind::PunchScale:
            case Kind::ShakePosition:
                tween.from = RestingValue(tween, *object);
                break;
            case Kind::TintTo:
            case Kind::FadeTo:
                tween.tinted = object->Get<Tinted>();
                // Without a Tinted the tween still runs its time and makes its call-backs; only
                // the colour has nowhere to go.
                if (Tinted* tinted = tween.tinted)
                    tween.tintFrom = tinted->Tint();
                else
                    Log::Warning("nothing on {} has a colour to change", object->Path());
                if (tween.kind == Kind::FadeTo) tween.tintTo = tween.tintFrom.WithAlpha(tween.tintTo.a);
                break;
            default:
                break;
        }
    // Needs `from` and `to` as settled above: 10 units at 5 per second take 2 seconds. A speed of
    // 0 or less lands at once.
    if (tween.atSpeed) tween.duration = tween.duration > 0 ? Length(tween) / tween.duration : 0;
    // Must follow the line above, as it needs the duration in seconds: 20 swings per second for
    // 0.5 seconds make 10. At least one is kept.
    if (tween.kind == Kind::ShakePosition) tween.swings = std::max(1, int(float(tween.swings) * tween.duration));
}

// Sets the value to where it is after a share of the present pass.
void Apply(Running& tween, float time) {
    // Every second pass runs backwards, so its end, time 1, is the start value.
    if (tween.loop == TweenLoop::PingPong && tween.pass % 2 == 1) time = 1 - time;
    // A curve goes before the ease. Both may leave 0 to 1 on the way, and a curve may also end
    // elsewhere than at 1.
    const float share = tween.curve.IsEmpty() ? Eased(tween.ease, time) : tween.curve.At(time);
    if (tween.kind == Kind::Value) {
        const double value =
            share == 1 ? tween.numberTo : tween.numberFrom + (tween.numberTo - tween.numberFrom) * share;
        Guard(tween.name.empty() ? std::string_view("tween") : tween.name, [&] { tween.take(value); });
        return;
    }
    if (!tween.object) return;  // a call-back has ended it
    SceneObject& object = *tween.object;
    switch (tween.kind) {
        case Kind::TintTo:
        case Kind::FadeTo:
            if (Tinted* tinted = tween.tinted) {
                const Color color = share == 1 ? tween.tintTo : Lerp(tween.tintFrom, tween.tintTo, share);
                // A fade leaves the colour to others.
                tinted->SetTint(tween.kind == Kind::FadeTo ? tinted->Tint().WithAlpha(color.a) : color);
            }
            break;
        case Kind::PunchPosition:
        case Kind::PunchScale:
            // Punches and shakes go by the time and not by the eased share, so eases and curves
            // don't affect them. `written` is kept for RestingValue.
            tween.written = tween.from + tween.to * (time < 1 ? Punch(time) : 0);
            Write(tween, object, tween.written);
            break;
        case Kind::ShakePosition:
            tween.written = tween.from;
            if (time < 1)
                tween.written += tween.to * Vec3{Shake(tween, time, 0), Shake(tween, time, 1), Shake(tween, time, 2)};
            Write(tween, object, tween.written);
            break;
        case Kind::MoveAlong: {
            Write(tween, object, OnCurve(tween, share));
            if (!tween.facePath) break;
            // The direction is taken over a hundredth of the way. Near the end the piece is pushed
            // back to 0.99 to 1, so it never shrinks to nothing there.
            const float ahead = std::min(share + 0.01f, 1.f);
            const Vec3 way = OnCurve(tween, ahead) - OnCurve(tween, ahead - 0.01f);
            // The angle turns about z, in degrees from the x axis. Where the curve stands still in
            // the plane, the object keeps its angle.
            if (way.Flat().Length() > 0) object.SetLocalAngles({0, 0, std::atan2(way.y, way.x) * 57.29578f});
            break;
        }
        default:
            Write(tween, object, share == 1 ? tween.to : Lerp(tween.from, tween.to, share));
            break;
    }
}

bool IsLastPass(const Running& tween) { return tween.passes != TweenHandle::endless && tween.pass + 1 >= tween.passes; }

void Finish(Running& tween) {
    // Ended first, so that in onEnd the handle already counts as done and completing it again does
    // nothing.
    End(tween);
    Call(tween, tween.onEnd);
}

// Whether what it moves is no more.
bool IsOrphan(const Running& tween) {
    return tween.object.IsBlank() ? !tween.owner.Lives() : !tween.object || tween.object->IsDoomed();
}

void Advance(Running& tween, float seconds) {
    // Ends without onEnd. This comes before the test for a pause, so a paused tween doesn't
    // outlive its object.
    if (IsOrphan(tween)) return End(tween);
    if (tween.paused) return;
    // The frame in which a tween is started may have been a long one, spent on what it's to show.
    if (std::exchange(tween.fresh, false)) seconds = std::min(seconds, 1.f / 60);
    if (tween.delay > 0) {
        tween.delay -= seconds;
        if (tween.delay > 0) return;
        // What the frame has left over after the delay goes into the movement: with 0.05 seconds
        // to wait and a frame of 0.08, the tween starts 0.03 in.
        seconds = -tween.delay;
        tween.delay = 0;
    }
    if (!tween.begun) Begin(tween);
    if (!std::exchange(tween.passBegun, true)) {
        Call(tween, tween.onStart);
        if (!tween.alive) return;
    }
    tween.elapsed += seconds;
    // A duration of 0 ends the pass at once, so the division below is never by 0.
    const bool passEnds = tween.elapsed >= tween.duration;
    Apply(tween, passEnds ? 1 : tween.elapsed / tween.duration);
    if (tween.alive) Call(tween, tween.onStep);
    if (!passEnds || !tween.alive) return;
    Call(tween, tween.onPass);
    if (!tween.alive) return;
    if (IsLastPass(tween)) return Finish(tween);
    // At most one pass ends in a frame, so that none is skipped.
    tween.elapsed = std::min(tween.elapsed - tween.duration, tween.duration);
    tween.passBegun = false;
    ++tween.pass;
}

// Jumps to the end, whatever delay or pause is set. onStep and onEnd are called, onStart and
// onPass aren't.
void CompleteNow(Running& tween) {
    if (IsOrphan(tween)) return End(tween);
    if (!tween.begun) Begin(tween);
    // The last pass decides where it ends: a PingPong of two passes ends back at its start. An
    // endless one finishes the pass it's in.
    if (tween.passes != TweenHandle::endless) tween.pass = std::max(0, tween.passes - 1);
    Apply(tween, 1);
    if (tween.alive) Call(tween, tween.onStep);
    if (tween.alive) Finish(tween);
}

// The kinds whose names begin so, a bit for each.
uint32_t KindsOf(std::string_view start) {
    uint32_t kinds = 0;
    // "Punch" gives the bits of PunchPosition and PunchScale. A start that fits no name gives 0,
    // and then nothing is visited.
    for (const auto& member : NamesOf(Kind{}).Members())
        if (std::string_view(member.name).starts_with(start)) kinds |= 1u << member.value;
    return kinds;
}

template <class Visit>
void VisitOn(const SceneObject& object, TweenFilter which, Visit&& visit) {
    const Ref<SceneObject> wanted = const_cast<SceneObject&>(object);
    Running* next = FirstOn(wanted);
    if (!next) return;
    const uint32_t kinds = which.kind.empty() ? ~0u : KindsOf(which.kind);
    while (Running* tween = next) {
        // Fetched before the visit, which may take the tween out of the list.
        next = tween->nextOnObject;
        if (tween->object.Same(wanted) && (kinds >> int(tween->kind) & 1) &&
            (which.name.empty() || tween->name == which.name))
            visit(*tween);
    }
}

Running* Find(uint32_t place, uint32_t generation) {
    return place < all.size() && all[place].generation == generation && all[place].alive ? &all[place] : nullptr;
}

}  // namespace

// ---- the handle ----

template <class Change>
TweenHandle TweenHandle::Set(Change&& change) {
    // A change to a tween that has ended is dropped without a word. Returning the handle lets
    // calls be chained.
    if (Running* tween = Find(place, generation)) change(*tween);
    return *this;
}

TweenHandle TweenHandle::Name(std::string_view name) {
    return Set([&](Running& tween) { tween.name = name; });
}
TweenHandle TweenHandle::Ease(::Ease ease) {
    return Set([&](Running& tween) {
        tween.ease = ease;
        // Apply prefers a curve, so an earlier one has to go for the ease to count.
        tween.curve = {};
    });
}
TweenHandle TweenHandle::Ease(Curve curve) {
    return Set([&](Running& tween) { tween.curve = std::move(curve); });
}
TweenHandle TweenHandle::Delay(float seconds) {
    // Also works on a tween under way: it stands still until the delay is over.
    return Set([&](Running& tween) { tween.delay = seconds; });
}
TweenHandle TweenHandle::Loop(TweenLoop loop, int passes) {
    return Set([&](Running& tween) {
        tween.loop = loop;
        // Without a loop there is one pass, whatever number is given.
        tween.passes = loop == TweenLoop::None ? 1 : passes;
    });
}
TweenHandle TweenHandle::InWorld() {
    // To be set before the tween begins, since Begin reads the start value in the same space. It
    // matters only for positions.
    return Set([](Running& tween) { tween.inWorld = true; });
}
TweenHandle TweenHandle::AtSpeed() {
    // To be set before the tween begins; later it has no effect. The seconds given at the start
    // are then read as units per second.
    return Set([](Running& tween) { tween.atSpeed = true; });
}
TweenHandle TweenHandle::RealTime() {
    return Set([](Running& tween) { tween.realTime = true; });
}
TweenHandle TweenHandle::FacePath() {
    return Set([](Running& tween) { tween.facePath = true; });
}
TweenHandle TweenHandle::OnStart(CallOwner owner, std::function<void()> call) {
    return Set([&](Running& tween) { tween.onStart = {owner, std::move(call)}; });
}
TweenHandle TweenHandle::OnStep(CallOwner owner, std::function<void()> call) {
    return Set([&](Running& tween) { tween.onStep = {owner, std::move(call)}; });
}
TweenHandle TweenHandle::OnPass(CallOwner owner, std::function<void()> call) {
    return Set([&](Running& tween) { tween.onPass = {owner, std::move(call)}; });
}
TweenHandle TweenHandle::OnEnd(CallOwner owner, std::function<void()> call) {
    return Set([&](Running& tween) { tween.onEnd = {owner, std::move(call)}; });
}

bool TweenHandle::IsDone() const { return !Find(place, generation); }
void TweenHandle::Stop() {
    // The object stays where it is, and onEnd isn't called.
    Set([](Running& tween) { End(tween); });
}
void TweenHandle::Complete() {
    Set([](Running& tween) { CompleteNow(tween); });
}
void TweenHandle::Pause() {
    Set([](Running& tween) { tween.paused = true; });
}
void TweenHandle::Resume() {
    Set([](Running& tween) { tween.paused = false; });
}
// ---- starting ----

TweenHandle Tweens::HandleOf(uint32_t place) {
    TweenHandle handle;
    handle.place = place;
    handle.generation = all[place].generation;
    return handle;
}

TweenHandle Tweens::MoveTo(SceneObject& object, Vec3 to, float seconds, Axes axes) {
    return HandleOf(Add(Kind::MoveTo, object, seconds, to, axes).place);
}
TweenHandle Tweens::MoveBy(SceneObject& object, Vec3 by, float seconds) {
    return HandleOf(Add(Kind::MoveBy, object, seconds, by, AxesOf(by)).place);
}
TweenHandle Tweens::MoveAlong(SceneObject& object, const std::array<Vec3, 4>& curve, float seconds) {
    Running& tween = Add(Kind::MoveAlong, object, seconds, curve[3]);
    // The start is given and not read, so the object jumps to the curve's first point if it isn't
    // there yet.
    tween.from = curve[0];
    tween.pulls[0] = curve[1];
    tween.pulls[1] = curve[2];
    tween.inWorld = true;
    return HandleOf(tween.place);
}
TweenHandle Tweens::ScaleTo(SceneObject& object, Vec3 to, float seconds, Axes axes) {
    return HandleOf(Add(Kind::ScaleTo, object, seconds, to, axes).place);
}
TweenHandle Tweens::ScaleTo(SceneObject& object, float to, float seconds) {
    return ScaleTo(object, {to, to, to}, seconds);
}
TweenHandle Tweens::ScaleBy(SceneObject& object, float factor, float seconds, Axes axes) {
    return HandleOf(Add(Kind::ScaleBy, object, seconds, {factor, factor, factor}, axes).place);
}
TweenHandle Tweens::RotateTo(SceneObject& object, Vec3 angles, float seconds, Axes axes) {
    return HandleOf(Add(Kind::RotateTo, object, seconds, angles, axes).place);
}
TweenHandle Tweens::RotateBy(SceneObject& object, Vec3 angles, float seconds) {
    // Not shortened as in RotateTo: 720 degrees make two full turns.
    return HandleOf(Add(Kind::RotateBy, object, seconds, angles, AxesOf(angles)).place);
}
TweenHandle Tweens::PunchPosition(SceneObject& object, Vec3 amount, float seconds) {
    return HandleOf(Add(Kind::PunchPosition, object, seconds, amount, AxesOf(amount)).place);
}
TweenHandle Tweens::PunchScale(SceneObject& object, Vec3 amount, float seconds) {
    return HandleOf(Add(Kind::PunchScale, object, seconds, amount, AxesOf(amount)).place);
}
TweenHandle Tweens::ShakePosition(SceneObject& object, Vec3 amount, float seconds, int swingsPerSecond) {
    Running& tween = Add(Kind::ShakePosition, object, seconds, amount, AxesOf(amount));
    tween.swings = swingsPerSecond;
    return HandleOf(tween.place);
}
TweenHandle Tweens::TintTo(SceneObject& object, Color to, float seconds) {
    Running& tween = Add(Kind::TintTo, object, seconds);
    tween.tintTo = to;
    return HandleOf(tween.place);
}
TweenHandle Tweens::FadeTo(SceneObject& object, float alpha, float seconds) {
    Running& tween = Add(Kind::FadeTo, object, seconds);
    tween.tintTo.a = alpha;
    return HandleOf(tween.place);
}
TweenHandle Tweens::Value(CallOwner owner, float from, float to, float seconds, std::function<void(float)> step) {
    // Without an object it's in no object's list, so Stop and Complete for an object don't reach
    // it. It lives as long as its owner.
    Running& tween = Add(Kind::Value, seconds);
    tween.owner = owner;
    tween.numberFrom = from;
    tween.numberTo = to;
    tween.take = std::move(step);
    return HandleOf(tween.place);
}
TweenHandle Tweens::IntValue(CallOwner owner, int from, int to, float seconds, std::function<void(int)> step) {
    Running& tween = Add(Kind::Value, seconds);
    tween.owner = owner;
    tween.numberFrom = from;
    tween.numberTo = to;
    // Rounded to the nearest whole number. The way is kept in doubles, which hold every int
    // exactly, whereas a float couldn't hold 16777217.
    tween.take = [step = std::move(step)](double value) { step(int(std::lround(value))); };
    return HandleOf(tween.place);
}

// ---- those on an object ----

void Tweens::Stop(const SceneObject& object, TweenFilter which) {
    VisitOn(object, which, [](Running& tween) { End(tween); });
}

void Tweens::Complete(const SceneObject& object, TweenFilter which) {
    // The call-backs may start and stop others.
    std::vector<TweenHandle> found;
    VisitOn(object, which, [&](Running& tween) { found.push_back(HandleOf(tween.place)); });
    // From the back, so the oldest finishes first and the newest has the last word on a shared
    // value. Handles rather than pointers, so one stopped by an earlier call-back is passed over.
    for (size_t i = found.size(); i-- > 0;) found[i].Complete();
}

// Counts waiting and paused tweens too.
int Tweens::Count(const SceneObject& object, TweenFilter which) {
    int count = 0;
    VisitOn(object, which, [&](Running&) { ++count; });
    return count;
}

// ---- the frame's share ----

void Tweens::Step() {
    // Tweens in real time go on at their own pace when the game's time is slowed or stopped.
    const float scaled = Clock::FrameTime(), real = Clock::UnscaledFrameTime();
    // Those started meanwhile wait for the next frame.
    for (size_t i = 0, count = order.size(); i < count; ++i)
        if (Running& tween = *order[i]; tween.alive) Advance(tween, tween.realTime ? real : scaled);
    Sweep();
}

// Ends every tween without its onEnd. The places stay in the pool with new generations, so old
// handles remain void.
void Tweens::Reset() {
    for (Running* tween : order) End(*tween);
    Sweep();
}
