// Moves its own object, with all that hangs below, behind the window of the panel on it. Dragging anywhere on what it
// shows moves it, and so does the mouse wheel.
//
//     <node name="List"><Widget width="600" height="900"/>
//         <node name="View"><UIPanel clips="true"/><ScrollView/>
//             <node name="Rows"><Table perLine="1"/> …
#pragma once

#include "engine/scene/Event.h"
#include "engine/ui/UIEvents.h"
#include "engine/ui/Widget.h"

class UIPanel;

ENUMERATION(ScrollMovement, Horizontal, Vertical, Free)

class ScrollView : public Component, public PointerListener {
    DESCRIBED(ScrollView, Component)
public:
    ScrollMovement movement = ScrollMovement::Vertical;
    Pivot rest = Pivot::TopLeft;  // where what it shows lies while it is smaller than the window
    Vec2 margin;                  // free room around what it shows
    float wheelStep = 160;

    // To the start, where it also begins.
    void ResetPosition() { SetDragAmount(0, 0); }
    // How far it is scrolled, in shares from the upper left.
    void SetDragAmount(float x, float y);
    Vec2 DragAmount() const;
    // Glides until its object has this local position, as far as its content reaches.
    void SpringTo(Vec2 localPosition);
    // So that the child stands in the middle of the window, where the next layout puts it.
    void CenterOn(SceneObject& child) { awaited = child; }
    void Stop();
    bool IsMoving() const { return motion != Rest; }

    Event<> OnDragStarted, OnDragFinished;
    Event<> OnMoving, OnStopped;  // by itself: each frame, and once at the end

    UIPanel* Panel() const;
    // All widgets below it with the margin, in its own units.
    Box Content() const;

protected:
    void Created() override;
    void EachFrame() override;
    void Disabled() override { Stop(); }

private:
    friend class ScrollArea;
    friend class UILayout;
    bool TakesDrag(Vec2 moved) const override;
    void DragStarts() override;
    void Drags(Vec2 moved) override;
    void DragEnds() override;
    bool TakesWheel(float steps) override;

    // The layout's share: begins at the start, and fills the window when the content got smaller. True when it moved.
    bool Keep();
    // Where its object may be: from the end of what it shows to its start.
    struct Bounds {
        Vec2 end, start;
    };
    Bounds FindBounds() const;
    Vec2 InBounds(Vec2 place) const;
    bool Overflows() const;
    Vec2 Place() const { return Object().LocalPosition().Flat(); }
    void MoveTo(Vec2 place);

    enum Motion { Rest, Drag, Glide, Spring };
    Motion motion = Rest;
    Vec2 velocity, target;
    Ref<SceneObject> awaited;  // to be centred
    bool begun = false, dragged = false;
};

// Hands what the pointer does to a scroll view. Each view puts one on the widget that is its window.
class ScrollArea : public Component, public PointerListener {
    DESCRIBED(ScrollArea, Component)
public:
    Ref<ScrollView> view;

protected:
    void Created() override { UIEvents::MakeTouchable(Object()); }

private:
    bool TakesDrag(Vec2 moved) const override { return view && view->IsRunning() && view->TakesDrag(moved); }
    void DragStarts() override { view->DragStarts(); }
    void Drags(Vec2 moved) override { view->Drags(moved); }
    void DragEnds() override { view->DragEnds(); }
    bool TakesWheel(float steps) override { return view && view->IsRunning() && view->TakesWheel(steps); }
};
