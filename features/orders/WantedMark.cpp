/*
 * Shows or hides the mark on the things of a category, asking the caller about the kind of each.
 */
#include "features/orders/WantedMark.h"

#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"

DESCRIBE(WantedMark)

void WantedMark::Show(CategoryID category, const std::function<bool(const std::string& kind)>& isWanted) {
    for (DrawnObject* each : DrawnObject::ObjectsOf(category)) {
        // Hidden marks are looked for too, or a thing wanted again would get a second one.
        auto* mark = each->Object().GetInChildren<WantedMark>(SceneObject::WithInactive);
        const bool isOn = !each->IsIcon && !each->Dead() && isWanted(each->Definition->PrefabName);
        if (mark)
            mark->Object().SetActive(isOn);
        else if (isOn)
            HangUnder(each->Object(), "WantedMark");
    }
}
