/*
 * Keeps a panel on UILayout's list while it is enabled, and tells which part of it can be seen, by
 * the clip that the last walk stored and by the widget that frames it.
 */
#include "engine/ui/UIPanel.h"

#include "engine/render/Clips.h"
#include "engine/ui/UILayout.h"
#include "engine/ui/UIRoot.h"

DESCRIBE(UIPanel, depth, alpha, clips, inWorld)

void UIPanel::Enabled() { UILayout::Join(*this); }

void UIPanel::Disabled() {
    UILayout::Leave(*this);
    // Set to 0, so the next walk takes a new clip.
    Clips::Release(std::exchange(clip, 0));
    clipBelow = 0;
}

bool UIPanel::Shows(Vec2 world) const { return Clips::Area(clipBelow).Contains(world); }

const Widget* UIPanel::Frame() const { return clips ? Object().GetInParents<Widget>() : UIRoot::Instance(); }

Box UIPanel::Window() const {
    const Widget* frame = Frame();
    if (!frame) return {};
    Box area = frame->Area(), window;
    if (&frame->Object() == &Object()) return area;
    Matrix way = Between(frame->Object(), &Object());
    window.Add(way.Point(area.min));
    window.Add(way.Point(area.max));
    return window;
}

Box UIPanel::WorldWindow() const {
    const Widget* frame = Frame();
    return frame ? frame->WorldBounds() : Box{};
}
