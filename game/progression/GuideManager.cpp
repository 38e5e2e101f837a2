/*
 * Completes a guide's click step when an object of the category Food is tapped.
 */
#include "game/progression/GuideManager.h"

#include "game/core/Moments.h"
#include "game/objects/core/DrawnObject.h"

// Returns false without completing anything unless a guide waits for a click.
bool GuideManager::TakesClick() {
    if (!IsGuideClick()) return false;
    CompletOperationClick();
    return true;
}

static const bool watchesTaps = Moments::Tapped.Join("guides", [](DrawnObject& object) {
    if (object.HasCategory(CategoryID::Food)) GuideManager::TakesClick();
});
