// Pages of which one is seen, to leaf through with the finger or with the arrows beside them. They hang below its
// object, each in the middle.
//
//     carousel->Show(pages, first);
#pragma once

#include "engine/scene/Event.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Ease.h"
#include "engine/ui/UIEvents.h"

class Carousel : public Component, public PointerListener {
    DESCRIBED(Carousel, Component)
public:
    bool goesRound = false;  // the first page follows the last

    void Show(std::vector<Ref<SceneObject>> pages, int first);
    void Clear();  // destroys them
    int Current() const { return current; }
    int Count() const { return int(pages.size()); }
    bool IsMoving() const { return isMoving; }

    void ShowLeft() { Leaf(-1); }
    void ShowRight() { Leaf(1); }
    // With the page that is seen from now on.
    Event<int> OnLeafed;

protected:
    void Created() override;

private:
    int Beside(int side) const;  // -1 when there is none
    void Leaf(int side);
    // The current one stands so far from the middle, its neighbour beside it.
    void Place(float x);
    void RefreshBtns();

    bool TakesDrag(Vec2 moved) const override;
    void DragStarts() override;
    void Drags(Vec2 moved) override;
    void DragEnds() override;

    Ref<SceneObject> leftBtn, rightBtn;
    float distance = 2000, moveTime = 0.5f;
    Ease moveEase = Ease::InOutSine;
    float leastDrag = 10;  // pixels

    std::vector<Ref<SceneObject>> pages;
    int current = 0;
    float dragged = 0;
    bool isMoving = false;
};
