/*
 * Shows or hides child objects of a board object, with the eggs of a nest following its remaining
 * taps at start and after its custom tap call.
 */
#include "game/objects/parts/ObjectContents.h"

#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/touch/Component_OnTapBehavior.h"
#include "game/objects/touch/CustomCalls.h"

DESCRIBE(Component_Nest, eggs)
DESCRIBE(Component_ObjectContainer, contained)

void Component_Nest::Started() {
    DrawnObject* nest = Get<DrawnObject>();
    // A nest without taps available is left as its prefab has it.
    if (nest && nest->Definition && nest->HasTapsAvailable())
        UpdateEggVisibility(nest->Definition->InfiniteTaps ? int(eggs.size()) : nest->m_tapsLeft);
}
void Component_Nest::UpdateEggVisibility(int eggsLeftInNest) {
    // Of 5 eggs with 3 taps left, 0 to 2 show and 3 and 4 hide. Empty entries are skipped but
    // still take up a number.
    for (int i = 0; i < int(eggs.size()); ++i)
        if (eggs[size_t(i)]) eggs[size_t(i)]->SetActive(i < eggsLeftInNest);
}

void Component_ObjectContainer::SetActive(bool active) {
    if (contained) contained->SetActive(active);
}

static const bool nest = CustomCalls::AddTap("CustomCall_EggNestTapped", [](Component_OnTapBehavior& tap) {
    if (auto* nest = tap.Get<Component_Nest>()) nest->Tapped(tap.Owner().m_tapsLeft);
});
