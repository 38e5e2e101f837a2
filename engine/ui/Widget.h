// A rectangle of the UI: the base of all that is seen there, and by itself an invisible holder that places, fades and
// hides what hangs below it. Sizes are in units of the UI, of which the screen is 1440 high.
//
//     <Sprite picture="Coin" height="48"/>                       keeps its proportions; without any size, its own
//     <Widget left="20" right="-20" top="0" height="80"/>        20 units within the sides of what it hangs below
//     <Label text="Go" left="../Icon 100%+8" pivot="Left"/>      starts 8 units right of its neighbour "Icon"
#pragma once

#include "engine/render/Renderable.h"
#include "engine/render/Tinted.h"

ENUMERATION(Pivot, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight)
// From the lower left.
Vec2 ShareOf(Pivot pivot);

// One side of a widget that keeps its place against another widget.
struct Anchor {
    Anchor(float share, int offset, SceneObject* target = nullptr)
        : target(target), share(share), offset(offset), holds(true) {}

    explicit Anchor(float share) : share(share) {}  // free, until it gets a place

    Ref<SceneObject> target;  // none: what the widget hangs below
    float share = 0;          // how far across the target, from its left or lower side
    int offset = 0;           // and so many units more
    bool holds = false;       // a side that isn't anchored follows the size
};

class Widget : public Renderable, public Tinted {
    DESCRIBED(Widget, Renderable)
public:
    Color color;    // its alpha holds for all that hangs below
    int depth = 0;  // within its panel: higher ones in front, equal ones in the order of the tree
    // Tables and scroll views take no notice of it and of what hangs below, as of a mark at the corner of a button.
    bool overhangs = false;

    int Width() const { return int(std::lround(Size().x)); }
    int Height() const { return int(std::lround(Size().y)); }
    // 0 is as large as what it shows; a picture with one side given keeps its proportions.
    void SetSize(int width, int height);
    void SetWidth(int to) { SetSize(to, height); }
    void SetHeight(int to) { SetSize(width, to); }

    // The part of it that lies on its object's place.
    Pivot GetPivot() const { return pivot; }

    Anchor left{0}, right{1}, bottom{0}, top{1};
    // Follows its anchors now. By itself it does so before drawing whenever they lead elsewhere than before, so that a
    // tween may move it meanwhile.
    void UpdateAnchors();

    virtual Box Area() const;  // in its object's own units
    // All widgets of an object and below it, in the units of another object; what is switched off doesn't count.
    static Box AreaBelow(const SceneObject& object, const SceneObject& space);

    // With what fades it from above.
    Color ShownColor() const { return color.WithAlpha(color.a * light.alpha); }

    Color Tint() const override { return color; }
    void SetTint(Color to) override { color = to; }
    Box WorldBounds() const override;
    void Draw(Canvas& canvas) override {}

protected:
    // What its template and the code told of its size, 0 where nothing; and the size that this makes.
    virtual Vec2 Told() const { return {float(width), float(height)}; }
    virtual Vec2 Measure(Vec2 told) const { return told; }

    // What a widget inherits.
    struct Light {
        float alpha = 1, value = 1, gray = 0;  // value: how bright; gray 1: without colour
        bool operator==(const Light&) const = default;
    };
    const Light& Inherited() const { return light; }

private:
    friend class UILayout;
    Vec2 Size() const { return Measure(Told()); }
    void FollowAnchors(bool always);
    float EdgeOf(const Anchor& anchor, float Vec3::*axis) const;

    int width = 0, height = 0;
    Pivot pivot = Pivot::Center;

    Light light;
    // Where its anchors led last.
    Vec3 anchoredPlace;
    bool isAnchored = false;
    // Each widget follows once a round, after those that it is anchored to.
    uint32_t anchoredIn = 0;
    static inline uint32_t anchorRound = 0;
};

template <>
struct Rules<Anchor> {
    static void Copy(Anchor& to, const Anchor& from);
    static bool Read(Anchor& to, const TemplateValue& from);  // "20", "50%", "100%-8" or with a node, "../Icon 100%+8"
    static std::string Write(const Anchor& from);
};

// The way from one object's units to another's, by the places between them alone: moving or shrinking both together
// makes no difference to it.
Matrix Between(const SceneObject& from, const SceneObject* to);
