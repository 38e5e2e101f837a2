// What the screens tell about the live event: its button, and the checks that speak up by themselves.
#pragma once

#include <string_view>

#include "engine/scene/Component.h"
#include "features/activities/live/TvEventManager.h"
#include "game/core/time/Timer.h"

class Label;

class LiveEventControls {
public:
    static bool ShowsButton();
    static std::string ButtonText();  // how long until it begins or ends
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

    // ---- each second ----
    static void EventStatusChecker();  // in an event's level: it has begun, and one day it ends
    static void CheckEventPopups();    // the first that is due
    // The timed offer of the second land for gems.
    static bool ShowsLandOffer(bool isHome, bool isBought, int configuredState) {
        return isHome && !isBought && configuredState == 3;
    }
};

// The same button on the world map, which the HUD leaves alone.
class EventButton : public Component {
    DESCRIBED(EventButton, Component)
public:
    Ref<SceneObject> Button;
    Ref<::Label> Label;
    void OnClick() { LiveEventControls::EventButtonClicked(); }

protected:
    void EachFrame() override;

private:
    Timer refresh{1};
};
