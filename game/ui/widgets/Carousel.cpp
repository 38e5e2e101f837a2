/*
 * Lays out pages so that the current one is in the middle and at most one neighbour is seen while
 * moving. A drag shifts both through Place, and on release DragEnds either hands over to Leaf or
 * lets the page slide back. Leaf, which the arrows also use, tweens both pages and sets isMoving
 * until they arrive; meanwhile further leaves and drags are refused. Beside decides which
 * neighbour exists, for the arrows, the drag and the leaf alike.
 */
#include "game/ui/widgets/Carousel.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/Button.h"
#include "game/core/ExtensionUtils.h"
#include "game/ui/panels/PageSounds.h"

DESCRIBE(Carousel, goesRound, leftBtn, rightBtn, distance, moveTime, moveEase, leastDrag)

void Carousel::Created() {
    UIEvents::MakeTouchable(Object());
    leftBtn->Get<Button>()->click.Add(this, &Carousel::ShowLeft);
    rightBtn->Get<Button>()->click.Add(this, &Carousel::ShowRight);
}

void Carousel::Show(std::vector<Ref<SceneObject>> shown, int first) {
    Clear();
    pages = std::move(shown);
    // An empty list gives 0, not -1, as the upper bound is held at 0.
    current = std::clamp(first, 0, std::max(0, Count() - 1));
    Place(0);
    RefreshBtns();
}

void Carousel::Clear() {
    isMoving = false;
    for (const Ref<SceneObject>& each : pages)
        if (each) each->Destroy();
    pages.clear();
}

// With three pages that go round, the left of page 0 is (-1 + 3) % 3 = 2; without going round it
// is -1. A single page has no neighbour either way.
int Carousel::Beside(int side) const {
    int next = current + side;
    if (goesRound && Count() > 1) return (next + Count()) % Count();
    return next < 0 || next >= Count() ? -1 : next;
}

void Carousel::RefreshBtns() {
    leftBtn->SetActive(Beside(-1) >= 0);
    rightBtn->SetActive(Beside(1) >= 0);
}

// At x = -300 and a distance of 2000 the next page stands at 1700. At 0 only the current page
// stays active.
void Carousel::Place(float x) {
    int beside = x == 0 ? -1 : Beside(x < 0 ? 1 : -1);
    for (int i = 0; i < Count(); ++i) {
        if (!pages[size_t(i)]) continue;
        SceneObject& page = *pages[size_t(i)];
        page.SetActive(i == current || i == beside);
        ExtensionUtils::SetLocalX(page, i == current ? x : x + (x < 0 ? distance : -distance));
    }
}

void Carousel::Leaf(int side) {
    int next = Beside(side);
    if (isMoving || next < 0 || !pages[size_t(current)] || !pages[size_t(next)]) return;
    isMoving = true;
    SceneObject &leaving = *pages[size_t(current)], &coming = *pages[size_t(next)];
    // After a drag the page is already off the middle, so the coming one starts a full distance
    // from there and no gap opens between them.
    float from = leaving.LocalPosition().x;
    coming.SetActive(true);
    ExtensionUtils::SetLocalX(coming, from + float(side) * distance);
    Tweens::MoveTo(leaving, {-float(side) * distance, 0, 0}, moveTime, Axes::X).Ease(moveEase);
    Tweens::MoveTo(coming, {}, moveTime, Axes::X).Ease(moveEase).OnEnd(this, [this] {
        isMoving = false;
        Place(0);
    });
    // Changes before the tween ends, so Current and OnLeafed already tell the new page while
    // isMoving is still true, and the closing Place(0) hides the old one.
    current = next;
    RefreshBtns();
    PageSounds::PlayOpen();
    OnLeafed(current);
}

// ---- the finger ----

bool Carousel::TakesDrag(Vec2 moved) const { return !isMoving && Count() > 1 && std::abs(moved.x) > std::abs(moved.y); }

void Carousel::DragStarts() {
    dragged = 0;
    // The page may still be sliding back from the last drag, and that tween would pull against the
    // finger.
    if (pages[size_t(current)]) Tweens::Stop(*pages[size_t(current)]);
}

void Carousel::Drags(Vec2 moved) {
    if (isMoving) return;
    dragged += moved.x;
    float x = dragged * UIEvents::UnitsPerPixel(Object());
    // Where there is no other page it follows reluctantly.
    Place(Beside(dragged < 0 ? 1 : -1) < 0 ? x / 4 : x);
}

void Carousel::DragEnds() {
    if (isMoving) return;
    int side = dragged < 0 ? 1 : -1;
    // The threshold compares pixels, not UI units. Dragging by -40 asks for the page on the right.
    if (std::abs(dragged) > leastDrag && Beside(side) >= 0) return Leaf(side);
    if (pages[size_t(current)]) Tweens::MoveTo(*pages[size_t(current)], {}, moveTime / 2, Axes::X);
}
