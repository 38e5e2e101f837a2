// Draws what hangs below it together: in its turn among the panels, with a common alpha, and perhaps only inside a
// window.
#pragma once

#include "engine/render/Tinted.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

class Widget;

class UIPanel : public Component, public Tinted {
    DESCRIBED(UIPanel, Component)
public:
    // Higher ones in front, wherever they hang. One of depth 0 inside another panel is drawn as a part of that.
    int depth = 0;
    float alpha = 1;
    // Nothing shows and nothing is hit outside its window: the widget on its object, or else the nearest above.
    bool clips = false;
    // Widgets below it stand among the board's objects: the nearer in front, then by widget depth.
    bool inWorld = false;

    // After the window has moved against what it shows.
    Event<> OnClipMoved;

    const Widget* Frame() const;  // the widget that is its window; none without one
    // The window in the panel's own units and in the world; the whole screen when it doesn't clip.
    Box Window() const;
    Box WorldWindow() const;
    Vec2 ViewSize() const { return Window().Size().Flat(); }
    // Whether a place of the world lies in its window and in those of the panels around it.
    bool Shows(Vec2 world) const;

    Color Tint() const override { return {1, 1, 1, alpha}; }
    void SetTint(Color to) override { alpha = to.a; }

protected:
    void Enabled() override;
    void Disabled() override;

private:
    friend class UILayout;
    int clip = 0;       // its own, see Clips
    int clipBelow = 0;  // what holds for all below it: its own, or one from above
    Box lastWindow;
};
