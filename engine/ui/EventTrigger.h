// Calls handlers for whatever the pointer does with its object.
#pragma once

#include "engine/ui/Actions.h"
#include "engine/ui/UIEvents.h"

// Each pointer event is passed straight to the list of handlers for it, with this component as the
// sender. Positions and movements of a drag are not handed on.
class EventTrigger : public Component, public PointerListener {
    DESCRIBED(EventTrigger, Component)
public:
    Actions click, press, release, hover, leave, dragStart, drag, dragEnd;

protected:
    void Created() override;

private:
    void PointerHovers(bool over) override { (over ? hover : leave).Run(*this); }
    void PointerPresses(bool down) override { (down ? press : release).Run(*this); }
    void PointerClicks() override { click.Run(*this); }
    // A drag is taken only if at least one of the three drag lists has a handler.
    bool TakesDrag(Vec2) const override { return dragStart.Count() + drag.Count() + dragEnd.Count() > 0; }
    void DragStarts() override { dragStart.Run(*this); }
    void Drags(Vec2) override { drag.Run(*this); }
    void DragEnds() override { dragEnd.Run(*this); }
};
