// A text that stands in the world, without a panel.
#pragma once

#include "engine/render/Renderable.h"
#include "engine/render/Tinted.h"
#include "engine/text/TextLayout.h"

class TextMesh : public Renderable, public Tinted {
    DESCRIBED(TextMesh, Renderable)
public:
    std::string text;
    float size = 0.3f;  // of the letters, in world units
    bool bold = true;
    float width = 0;  // lines break at this width; 0 never
    Vec2 pivot{0.5f, 0.5f};
    TextAlignment alignment = TextAlignment::Center;
    Color color;
    TextEffect effect = TextEffect::None;
    Color effectColor{0, 0, 0, 1};
    Vec2 effectDistance{0.02f, 0.02f};

    Vec2 Size() const;           // in the object's own units
    Color Tint() const override { return color; }
    void SetTint(Color to) override { color = to; }
    Box WorldBounds() const override;
    void Draw(Canvas& canvas) override;

private:
    TextLayout& Layout() const;
    mutable TextLayout layout;
};
