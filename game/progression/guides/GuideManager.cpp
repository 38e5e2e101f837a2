/*
 * Connects the guides to clicks on buttons and to taps on objects of the category Food.
 */
#include "game/progression/guides/GuideManager.h"

#include "game/core/Moments.h"
#include "game/objects/core/DrawnObject.h"
#include "game/progression/guides/BouncingArrow.h"

// The answer is true for each button, but the call still matters for the arrows it disables.
bool GuideManager::AllowsClick(const SceneObject& button) {
    BouncingArrow::DisableBelow(button);
    return true;
}

bool GuideManager::TakesClick() {
    if (!IsGuideClick()) return false;
    CompletOperationClick();
    return true;
}

// The result of TakesClick is dropped, so the tap isn't held back here.
static const bool watchesTaps = Moments::Tapped.Join("guides", [](DrawnObject& object) {
    if (object.HasCategory(CategoryID::Food)) GuideManager::TakesClick();
});
