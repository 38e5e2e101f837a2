/*
 * Turns a figure's shape and its playing clips into coloured quads in the world. EachFrame moves
 * the times of the tracks, runs the listeners at the end of a pass and marks the figure as moved;
 * corners wait until Draw or WorldBounds calls Refresh. That one takes a pose from the shape's
 * parts and the tracks, places each part on the one it hangs on and keeps the corners until
 * something changes. The shape prepares itself on first use and is shared, whereas tracks and pose
 * belong to one figure.
 */
#include "engine/animation/Figure.h"

#include "engine/host/Clock.h"
#include "engine/host/Log.h"
#include "engine/resources/Templates.h"

DESCRIBE(FigurePart, name, on, picture, at, turn, scale, alpha)
DESCRIBE(FigureMove, part, at, turn, scale, alpha, pictures, times)
DESCRIBE(FigureClip, name, seconds, moves)
DESCRIBE(FigureShape, parts, changes, clips, skin)
DESCRIBE(Figure, shape, skin, clip, loop, timeScale, paused, blend, color)

namespace {

constexpr float missingClipSeconds = 0.5f;
constexpr float drawingUnits = 100;  // make one of the world

// Where a part stands in the figure: two axes and a place, in units of the drawings.
struct Placed {
    Vec2 x{1, 0}, y{0, 1}, place;
    float alpha = 1;

    Vec2 Point(Vec2 at) const { return place + x * at.x + y * at.y; }
    // The outer axes are turned first and then stretched, so whatever hangs on this part inherits
    // its turn, scale and alpha. With 90 degrees on the plain axes, x becomes (0, 1) and y becomes
    // (-1, 0).
    Placed Inner(Vec2 at, float degrees, Vec2 scale, float innerAlpha) const {
        const float angle = degrees * 0.017453293f, cosine = std::cos(angle), sine = std::sin(angle);
        return {(x * cosine + y * sine) * scale.x, (y * cosine - x * sine) * scale.y, Point(at), alpha * innerAlpha};
    }
};

}  // namespace

const FigureClip* FigureShape::Find(std::string_view clip) const {
    for (const FigureClip& each : clips)
        if (each.name == clip) return &each;
    return nullptr;
}

int FigureShape::PartNumber(const std::string& name) const {
    for (size_t i = 0; i < parts.size(); ++i)
        if (parts[i].name == name) return int(i);
    if (!name.empty()) Log::Error("{}: there is no part {}", Object().Name(), name);
    return -1;
}

void FigureShape::TakeSkin() {
    if (skin.empty()) return;
    auto take = [&](PictureRef& picture) {
        std::string name = picture.Name();
        // The skin goes behind the bar: with the skin Ember, figures|DragonTail becomes
        // figures|Ember/DragonTail. Without a bar, npos plus 1 is 0, so the skin goes in front.
        name.insert(name.find('|') + 1, skin + "/");
        if (Pictures::Find(name)) picture = name;
    };
    for (FigurePart& part : parts) take(part.picture);
    for (FigureMove& change : changes) std::for_each(change.pictures.begin(), change.pictures.end(), take);
    for (FigureClip& clip : clips)
        for (FigureMove& move : clip.moves) std::for_each(move.pictures.begin(), move.pictures.end(), take);
}

const std::vector<int>& FigureShape::OuterFirst() {
    // A filled list also marks the shape as prepared. The changes are worked into the parts below,
    // so a second run would add their places and turns once more.
    if (!outerFirst.empty()) return outerFirst;
    TakeSkin();
    for (FigurePart& part : parts) part.onNumber = PartNumber(part.on);
    for (const FigureMove& change : changes) {
        const int number = PartNumber(change.part);
        if (number < 0) continue;
        FigurePart& part = parts[number];
        if (!change.at.IsEmpty()) part.at = part.at + change.at.At(0, 0);
        if (!change.turn.IsEmpty()) part.turn += change.turn.At(0, 0);
        if (!change.scale.IsEmpty()) part.scale = change.scale.At(0, 0) * part.scale;
        if (!change.alpha.IsEmpty()) part.alpha = change.alpha.At(0, 0);
        if (!change.pictures.empty()) part.picture = change.pictures.front();
    }
    for (FigureClip& clip : clips)
        for (FigureMove& move : clip.moves) move.number = PartNumber(move.part);
    std::vector<char> taken(parts.size());
    // Each round takes parts whose outer part is already taken, until a round finds none. With
    // Tail on Body listed before Body, the first round takes Body and the second Tail, giving 1,
    // 0. Parts in a ring are never taken and keep the plain placing that Refresh starts with.
    for (bool found = true; found;) {
        found = false;
        for (size_t i = 0; i < parts.size(); ++i) {
            if (taken[i] || (parts[i].onNumber >= 0 && !taken[parts[i].onNumber])) continue;
            outerFirst.push_back(int(i));
            taken[i] = found = true;
        }
    }
    if (outerFirst.size() < parts.size()) Log::Error("{}: parts hang on one another in a ring", Object().Name());
    return outerFirst;
}

FigureShape* Figure::Shape() const {
    // Looked for once, and again when its template was replaced.
    if (foundName == shape && (foundShape || foundShape.IsBlank())) return foundShape;
    foundName = shape;
    std::string name = shape;
    if (!skin.empty()) {
        // All figures of a skin share one shape, too.
        name += " " + skin;
        if (!Templates::Has(name) && Templates::Has(shape))
            Templates::AddText(
                fmt::format(R"(<node name="{}" from="{}"><FigureShape skin="{}"/></node>)", name, shape, skin), shape);
    }
    const SceneObject* found = Templates::Find(name);
    foundShape = found ? found->Get<FigureShape>() : nullptr;
    if (!foundShape) Log::Warning("there is no figure {}", shape);
    // The poses point at pictures inside the old shape, so they must go with it.
    pose.clear();
    poseBefore.clear();
    moved = true;
    return foundShape;
}

// ---- playing ----

Figure::Track& Figure::TrackAt(int number) {
    if (tracks.size() <= size_t(number)) tracks.resize(number + 1);
    return tracks[number];
}

void Figure::Start(Track& track, std::string_view clip, bool loop) {
    const bool flows = !pose.empty() && !track.clip.empty() && blend > 0;
    // The pose is taken only on demand and may be older than the tracks; the blend has to begin at
    // what the old clip shows now.
    if (flows) Refresh();
    poseBefore = flows ? pose : std::vector<PartPose>();
    blendLeft = flows ? blend : 0;
    track.clip = clip;
    track.loop = loop;
    track.ended = false;
    track.time = 0;
    ++track.plays;
    moved = true;
}

void Figure::Play(std::string_view clip, bool loop, Callback<> ended, int track) {
    Track& playing = TrackAt(track);
    playing.queue.clear();
    // An earlier callback that has not run yet is dropped here without a call.
    playing.onEnd = std::move(ended);
    Start(playing, clip, loop);
}

void Figure::Queue(std::string_view clip, bool loop, int track) {
    Track& playing = TrackAt(track);
    if (playing.clip.empty() || playing.ended)
        Start(playing, clip, loop);
    else
        playing.queue.push_back({std::string(clip), loop});
}

void Figure::Clear() {
    // Takes the pose of this moment while the tracks still exist; afterwards Refresh finds none
    // and leaves the pose alone.
    if (!pose.empty()) Refresh();
    tracks.clear();
    blendLeft = 0;
}

void Figure::Restart() {
    tracks.clear();
    pose.clear();
    blendLeft = 0;
    moved = true;
}

const std::string& Figure::Playing(int track) const {
    static const std::string none;
    return size_t(track) < tracks.size() ? tracks[track].clip : none;
}

bool Figure::Has(std::string_view clip) const {
    const FigureShape* shape = Shape();
    return shape && shape->Find(clip);
}

float Figure::Length(std::string_view clip) const {
    const FigureShape* shape = Shape();
    const FigureClip* found = shape ? shape->Find(clip) : nullptr;
    return found ? found->seconds : 0;
}

void Figure::Enabled() {
    if (tracks.empty() && !clip.empty()) Play(clip, loop);
}

void Figure::EachFrame() {
    if (paused) return;
    const float seconds = Clock::FrameTime() * timeScale;
    blendLeft = std::max(0.f, blendLeft - seconds);
    for (size_t i = 0; i < tracks.size(); ++i) {
        Track& track = tracks[i];
        if (track.clip.empty() || track.ended) continue;
        const float length = Has(track.clip) ? Length(track.clip) : missingClipSeconds;
        track.time += seconds;
        moved = true;
        // A looped still clip has no end to report and simply goes on, until a queued clip makes
        // it end a pass.
        if (track.time < length || (length <= 0 && track.loop && track.queue.empty())) continue;
        // A loop keeps the surplus: 2.25 seconds into a clip of 2 it goes on at 0.25. Several
        // passes within one frame still count as one end.
        track.time = track.loop && length > 0 ? std::fmod(track.time, length) : length;
        track.ended = !track.loop;
        EndPass(i);
    }
}

// The listeners may start other clips, or clear all.
void Figure::EndPass(size_t number) {
    // What is needed later is copied out first, since listeners may resize or clear the tracks.
    // The callback is emptied before it runs, so it runs once and may itself set the next one
    // through Play.
    const int plays = tracks[number].plays;
    const std::string name = tracks[number].clip;
    const Callback<> onEnd = std::exchange(tracks[number].onEnd, {});
    Guard("end of a clip", [&] { onEnd(); });
    Guard("end of a clip", [&] { OnClipEnd(name); });
    if (number >= tracks.size()) return;
    Track& track = tracks[number];
    // Another count means that a listener started a clip itself, which the queue must not
    // override.
    if (track.plays != plays || track.queue.empty()) return;
    const Waiting next = track.queue.front();
    track.queue.erase(track.queue.begin());
    Start(track, next.clip, next.loop);
}

// ---- drawing ----

void Figure::TakePose(FigureShape& shape) const {
    pose.clear();
    for (const FigurePart& part : shape.parts)
        pose.push_back({part.at, {part.scale.x, part.scale.y}, part.turn, part.alpha, &part.picture});
    // Higher tracks come later and write over what lower ones set, but only where their move has
    // keys. Values are built from the part at rest, so tracks do not add up.
    for (const Track& track : tracks) {
        const FigureClip* clip = shape.Find(track.clip);
        if (!clip) continue;
        for (const FigureMove& move : clip->moves) {
            if (move.number < 0) continue;
            const FigurePart& part = shape.parts[move.number];
            PartPose& to = pose[move.number];
            if (!move.at.IsEmpty()) to.at = part.at + move.at.At(track.time, clip->seconds);
            if (!move.turn.IsEmpty()) to.turn = part.turn + move.turn.At(track.time, clip->seconds);
            if (!move.scale.IsEmpty()) {
                const Vec3 scale = move.scale.At(track.time, clip->seconds) * part.scale;
                to.scale = {scale.x, scale.y};
            }
            if (!move.alpha.IsEmpty()) to.alpha = move.alpha.At(track.time, clip->seconds);
            for (size_t i = 0; i < std::min(move.pictures.size(), move.times.size()); ++i)
                if (track.time >= move.times[i]) to.picture = &move.pictures[i];
        }
    }
    if (blendLeft <= 0 || poseBefore.size() != pose.size()) return;
    // With a blend of 0.1 and 0.025 left the share is 0.75, three quarters of the way to the new
    // pose. Pictures change at once.
    const float share = 1 - blendLeft / blend;
    for (size_t i = 0; i < pose.size(); ++i) {
        const PartPose& from = poseBefore[i];
        pose[i].at = Lerp(from.at, pose[i].at, share);
        pose[i].scale = Lerp(from.scale, pose[i].scale, share);
        pose[i].turn = Lerp(from.turn, pose[i].turn, share);
        pose[i].alpha = Lerp(from.alpha, pose[i].alpha, share);
    }
}

void Figure::Refresh() const {
    FigureShape* shape = Shape();
    const uint32_t version = Object().WorldVersion();
    const uint32_t pictures = Pictures::Version();
    // World, pictures and colour are compared because they can change without setting moved.
    if (!moved && cornersFor == version && cornersPictures == pictures && cornersColor == color) return;
    corners.clear();
    bounds = {};
    if (!shape) return;
    const std::vector<int>& outerFirst = shape->OuterFirst();
    // Cleared tracks leave the parts as they are.
    if (pose.empty() || !tracks.empty()) TakePose(*shape);
    moved = false;
    cornersFor = version;
    cornersPictures = pictures;
    cornersColor = color;

    static std::vector<Placed> placed;
    placed.assign(pose.size(), {});
    for (int number : outerFirst) {
        const PartPose& part = pose[number];
        const int on = shape->parts[number].onNumber;
        placed[number] = (on < 0 ? Placed() : placed[on]).Inner(part.at, part.turn, part.scale, part.alpha);
    }
    const Matrix& world = Object().World();
    for (size_t i = 0; i < pose.size(); ++i) {
        const Placed& part = placed[i];
        const Picture* picture = pose[i].picture->Get();
        if (!picture || part.alpha <= 0) continue;
        // The drawing's own 0 0 lies at the pivot: 80 by 40 units with a pivot of 0.5 0.5 begin at
        // -40 -20.
        const Vec2 low = -(picture->size * picture->pivot);
        const size_t first = corners.size();
        Vertex look;
        look.color = PackColor(color.WithAlpha(color.a * std::min(part.alpha, 1.f)));
        picture->Spread(corners, low, low + picture->size, look);
        for (size_t corner = first; corner < corners.size(); ++corner) {
            Vec3& position = corners[corner].position;
            // From the drawing's units to the world: the 0 0 of a Tail at -40 10, on an unturned
            // Body at 0 60, is placed at -40 70, which makes -0.4 0.7 in the object.
            position = world.Point(part.Point(position.Flat()) / drawingUnits);
            bounds.Add(position);
        }
    }
}

Box Figure::WorldBounds() const {
    Refresh();
    return bounds;
}

void Figure::Draw(Canvas& canvas) {
    Refresh();
    canvas.Quads(corners);
}
