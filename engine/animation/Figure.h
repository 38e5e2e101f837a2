// Figures: parts with pictures that hang on one another, and clips that move them. The shape is a template, shared by
// all figures that show it:
//
//     <node name="figures/Dragon">
//         <FigureShape>
//             <parts>
//                 <part name="Tail" on="Body" at="-40,10" picture="figures|DragonTail"/>
//                 <part name="Body" at="0,60" picture="figures|DragonBody"/>
//             </parts>
//             <clips>
//                 <clip name="idle" seconds="2"><moves><move part="Tail" turn="0 8 0 -8 0"/></moves></clip>
//             </clips>
//         </FigureShape>
//     </node>
//
// A figure made `from` another has its parts and clips; its `changes` are moves that hold for ever:
//
//     <node name="figures/Hatchling" from="figures/Dragon">
//         <FigureShape><changes><change part="Tail" scale="0.6" pictures="figures|ShortTail"/></changes></FigureShape>
//     </node>
//
// An atlas with skins has its drawings in several colours (docs/drawings.md): a figure with `skin="Ember"` shows of
// each picture the one of that skin, where there is one.
//
// Parts are drawn in their order. Places are units of the drawings, y upwards, from the part on which it hangs; a part
// turns about the point 0 0 of its drawing. A move is laid over the part's place at rest; its values are keys, see
// Keys. A hundred units make one of the figure's object: in the UI, give that the scale 100.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/render/Picture.h"
#include "engine/render/Renderable.h"
#include "engine/render/Tinted.h"
#include "engine/scene/Event.h"
#include "engine/tween/Keys.h"

struct FigurePart {
    RECORD(FigurePart)
    std::string name, on;
    PictureRef picture;
    Vec2 at;
    float turn = 0;  // degrees
    Vec3 scale{1, 1, 1};
    float alpha = 1;

    int onNumber = -1;  // these numbers are found by the shape
};

struct FigureMove {
    RECORD(FigureMove)
    std::string part;
    Keys<Vec2> at;
    Keys<float> turn;
    Keys<Vec3> scale;
    Keys<float> alpha;  // in place of the part's
    // Other pictures for a while, each from its time to the next one's.
    std::vector<PictureRef> pictures;
    std::vector<float> times;

    int number = -1;
};

struct FigureClip {
    RECORD(FigureClip)
    std::string name;
    float seconds = 0;
    std::vector<FigureMove> moves;
};

class FigureShape : public Component {
    DESCRIBED(FigureShape, Component)
public:
    std::vector<FigurePart> parts;
    std::vector<FigureMove> changes;
    std::vector<FigureClip> clips;
    std::string skin;

    const FigureClip* Find(std::string_view clip) const;
    // The numbers of the parts, each after the one on which it hangs.
    const std::vector<int>& OuterFirst();

private:
    int PartNumber(const std::string& name) const;
    void TakeSkin();
    std::vector<int> outerFirst;
};

class Figure : public Renderable, public Tinted {
    DESCRIBED(Figure, Renderable)
public:
    std::string shape;  // the template
    std::string skin;   // stays as it was when the object first appeared
    std::string clip;   // plays when the object first appears
    bool loop = true;   // that one
    float timeScale = 1;
    bool paused = false;
    float blend = 0.1f;  // seconds in which one clip flows into the next
    Color color;

    // Starts a clip at once; those on higher tracks go over the lower ones. `ended` runs once, at the end of the first
    // pass. When there is no such clip or no such shape the end comes after a short time, since panels wait for it.
    void Play(std::string_view clip, bool loop = false, Callback<> ended = {}, int track = 0);
    // Starts when the present clip of the track has come to its end, or to the end of a pass.
    void Queue(std::string_view clip, bool loop = false, int track = 0);
    void Clear();    // nothing plays any more; the parts stay as they are
    void Restart();  // the same, with all parts at rest

    const std::string& Playing(int track = 0) const;  // the clip that was started last; empty after Clear
    bool Has(std::string_view clip) const;
    float Length(std::string_view clip) const;  // in seconds; 0 for a still one, or none

    // The name of each clip that comes to its end, of looped ones at each pass. Listeners may remove themselves in it.
    Event<std::string> OnClipEnd;

    Color Tint() const override { return color; }
    void SetTint(Color to) override { color = to; }
    Box WorldBounds() const override;
    void Draw(Canvas& canvas) override;

protected:
    void Enabled() override;
    void EachFrame() override;

private:
    struct Waiting {
        std::string clip;
        bool loop;
    };
    struct Track {
        std::string clip;
        bool loop = false, ended = false;
        float time = 0;
        int plays = 0;  // how many were started on it
        Callback<> onEnd;
        std::vector<Waiting> queue;
    };
    struct PartPose {
        Vec2 at, scale;
        float turn, alpha;
        const PictureRef* picture;
    };

    FigureShape* Shape() const;
    Track& TrackAt(int number);
    void Start(Track& track, std::string_view clip, bool loop);
    void EndPass(size_t track);
    void TakePose(FigureShape& shape) const;
    void Refresh() const;

    std::vector<Track> tracks;
    mutable Ref<FigureShape> foundShape;
    mutable std::string foundName;

    mutable std::vector<PartPose> pose, poseBefore;  // the latter while one clip flows into the next
    float blendLeft = 0;
    mutable bool moved = true;
    mutable std::vector<Vertex> corners;
    mutable uint32_t cornersFor = ~0u, cornersPictures = 0;
    mutable Color cornersColor;
    mutable Box bounds;
};
