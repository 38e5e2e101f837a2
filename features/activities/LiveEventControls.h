// What the screens tell about the live event: its button, and the checks that speak up by themselves. Nothing asks the
// latter as long as there are no events.
#pragma once

#include <string_view>

#include "features/activities/TvEventManager.h"

class LiveEventControls {
public:
    static void EventButtonClicked();
    static bool IsShopUnlocked();               // enough land is healed
    static bool ShouldEventNotificationShow();  // and so much more that its offer is shown
    static bool IsGachaUnlocked() { return false; }

    // What the button opens: a dialog of its own, or a text for the event's title. Both are empty without an event.
    struct Answer {
        std::string_view dialog, text;
        bool operator==(const Answer&) const = default;
    };
    static Answer About(const TvEventDefinition* event, bool isTimeTrusted);

    // ---- to be asked each second ----
    static void EventStatusChecker();  // ends the visit to an event's level
    // Shows the first that is due.
    struct Due {
        bool upsell = false, doubledItems = false, teaser = false, promotion = false;
    };
    static void CheckEventPopups(const Due& due);
    static std::string_view PopupFor(const Due& due);
    // The timed offer of the second land for gems.
    static bool ShowsLandOffer(bool isHome, bool isBought, int configuredState) {
        return isHome && !isBought && configuredState == 3;
    }
};
