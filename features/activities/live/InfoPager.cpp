/*
 * Slides through a row of pages, back and forth, and remembers the page under the parent's name.
 */
#include "features/activities/live/InfoPager.h"

DESCRIBE(InfoPager, pages, dots, arrows, offSetX, moveTime, OnClickSwitch)

void InfoPager::Enabled() {
    // A name not seen before starts at 0.
    current = left[Object().Parent()->Name()];
    if (current >= Count()) current = 0;
    isMoveLeft = true;
    Place();
    ShowDots();
}

void InfoPager::Place(int but) {
    for (int i = 0; i < Count(); ++i) {
        SceneObject& page = *pages->Child(size_t(i));
        page.SetActive(true);
        // The page named by but keeps its old place, from which the tween then slides it in.
        if (i != but) page.SetLocalPosition({float(offSetX * (i - current)), 0, 0});
    }
}
void InfoPager::ShowDots() {
    const bool isSingle = Count() == 1;
    if (arrows) arrows->SetActive(!isSingle);
    dots->Object().SetActive(!isSingle);
    dots->Show(pages->Children(),
               [&](Parts dot, const SceneObject* page) { dot.Shown("Here", page == pages->Child(size_t(current))); });
}

void InfoPager::OnClickSwitch() {
    if (Count() == 1 || !moving.IsDone()) return;
    // With three pages, taps lead 0, 1, 2, 1, 0. Once turned, the direction stays backward until
    // page 0 is reached.
    isMoveLeft = isMoveLeft && current + 1 < Count();
    current += isMoveLeft ? 1 : -1;
    left[Object().Parent()->Name()] = current;
    Place(current);
    moving = Tweens::MoveTo(*pages->Child(size_t(current)), {}, moveTime).OnEnd(this, [this] {
        if (current == 0) isMoveLeft = true;
        ShowDots();
    });
}
