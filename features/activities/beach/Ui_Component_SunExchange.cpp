/*
 * Offers drops for what is left of the sun activity. A tap opens the pop at the object, Fill shows
 * its worth, and ClickExchange passes it to WaterDrop::Exchange, which destroys it.
 */
#include "features/activities/beach/Ui_Component_SunExchange.h"

#include "features/activities/schedule/MainlandActivityManager.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/touch/Component_OnTapBehavior.h"
#include "game/objects/touch/CustomCalls.h"

DESCRIBE(Ui_Component_SunExchange, ClickExchange)

static const bool isTapped =
    CustomCalls::AddTap("CustomCall_TapMainActivitySunMeterial", [](Component_OnTapBehavior& tap) {
        const std::vector<std::string>& levels = tap.Owner().Definition->LevelName;
        // A thing that names no level belongs to no running activity and can be exchanged at once.
        if (levels.empty() || !MainlandActivityManager::IsActivityInTime(levels.front()))
            InWorldPop::Show("Ui_InWorld_SunExchange", tap.Owner());
    });

void Ui_Component_SunExchange::Fill() { Nodes().Text("Count", fmt::format("{}", WaterDrop::WorthOf(*about))); }

void Ui_Component_SunExchange::ClickExchange() {
    // Held in a reference of its own, so that the exchange doesn't depend on what Hide leaves in
    // about.
    Ref<DrawnObject> object = about;
    Hide();
    WaterDrop::Exchange(*object);
}
