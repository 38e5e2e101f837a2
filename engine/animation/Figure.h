// Figures: parts with pictures that hang on one another, and clips that move them. Each is a file that a person writes:
//
//     <figure>
//         <part name="Body" picture="figures|dragon_body">
//             <part name="Head" picture="figures|dragon_head" at="30,80"/>
//         </part>
//         <clip name="idle" seconds="2">
//             <Body move="0,0 0,4 0,0"/>
//             <Head turn="0 -6 0"/>
//         </clip>
//     </figure>
//
// Places are pixels of the drawings, y upwards. `move`, `turn`, `scale`, `alpha` and `picture` take keys (see Keys).
#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/Renderable.h"
#include "engine/render/Tinted.h"
#include "engine/scene/Event.h"

struct FigureShape;

class Figure : public Renderable, public Tinted {
    DESCRIBED(Figure, Renderable)
public:
    std::string figure;  // the file's name
    std::string clip;    // plays when the object first appears
    bool loop = true;    // that one
    float timeScale = 1;
    bool paused = false;
    float blend = 0.1f;  // seconds in which one clip flows into the next
    Color color;

    // Starts a clip at once; those on higher tracks go over the lower ones. `ended` runs once, at the end of the first
    // pass. Without its clip or its file a figure reports the end after a short time, since panels wait for it.
    void Play(std::string_view clip, bool loop = false, Callback<> ended = {}, int track = 0);
    // Starts when the present clip of the track has come to its end, or to the end of a pass.
    void Queue(std::string_view clip, bool loop = false, int track = 0);
    void Clear(int track);
    void Clear();    // all tracks; the parts stay as they are
    void Restart();  // all tracks empty, all parts at rest

    const std::string& Playing(int track = 0) const;  // empty when nothing plays
    bool Has(std::string_view clip) const;
    float Length(std::string_view clip) const;  // in seconds, 0 for a still one or none

    // The name of each clip that comes to its end, looped ones at each pass. A listener may remove itself in the call.
    Event<std::string> OnClipEnd;

    Color Tint() const override { return color; }
    void SetTint(Color to) override { color = to; }
    Box WorldBounds() const override;
    void Draw(Canvas& canvas) override;

protected:
    void Enabled() override;
    void EachFrame() override;

private:
    struct Track {
        std::string clip;
        bool loop = false;
        float time = 0;
        Callback<> ended;
        struct Next {
            std::string clip;
            bool loop;
        };
        std::vector<Next> queue;
    };
    struct Pose;

    const FigureShape* Shape() const;
    void Refresh() const;

    std::vector<Track> tracks;
    mutable std::vector<Vertex> corners;
    mutable Box bounds;
};

class Figures {
public:
    // Knows the figures below a folder by their paths, without extension; those of a later folder replace earlier ones.
    static void AddFolder(const std::filesystem::path& folder);
    static void AddText(std::string_view xml, std::string name);
    static void Clear();
    static std::vector<std::string> Names();
    static std::vector<std::string> ClipsOf(std::string_view figure);
    // Everything wrong in what was read so far.
    static const std::vector<std::string>& Problems();
};
