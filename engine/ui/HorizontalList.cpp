/*
 * Adds and removes copies of the template at the end only, so those that remain keep their index
 * and place; with an offset and gap of 10, the third lies at 30.
 */
#include "engine/ui/HorizontalList.h"

DESCRIBE(HorizontalList, item, offset, gap)

void HorizontalList::SetCount(size_t count) {
    while (items.size() > count) {
        if (items.back()) items.back()->Destroy();
        items.pop_back();
    }
    while (items.size() < count) {
        SceneObject& made = SceneObject::Copy(*item, &Object());
        made.layer = Object().layer;
        made.SetLocalPosition({offset + gap * float(items.size()), 0, 0});
        made.SetLocalScale(1);
        made.SetActive(true);
        items.push_back(made);
    }
}
