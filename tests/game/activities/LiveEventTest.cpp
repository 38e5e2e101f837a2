// What is told about a live event.
#include "features/activities/LiveEventControls.h"

#include <gtest/gtest.h>

TEST(LiveEventTest, EachStateHasItsAnswer) {
    using Answer = LiveEventControls::Answer;
    TvEventDefinition event{"Harvest Fair"};
    const Answer offline{"", "Script/Event_Offline_Popup_Desc"};
    struct {
        bool exists;
        EventState state;
        bool isTimeTrusted;
        Answer expected;
    } cases[] = {
        {false, EventState::Live, true, {}},
        {true, EventState::Countdown, true, {"ModalEventEntry", ""}},
        {true, EventState::Live, true, {"ModalDialog_LiveEvent", ""}},
        {true, EventState::Live, false, offline},
        {true, EventState::Finished, false, offline},
        {true, EventState::Finished, true, {"", "Script/Event_Event_Over_Popup_Desc"}},
    };
    for (const auto& each : cases) {
        event.state = each.state;
        EXPECT_EQ(LiveEventControls::About(each.exists ? &event : nullptr, each.isTimeTrusted), each.expected)
            << ToText(each.state) << " " << each.isTimeTrusted;
    }
    EXPECT_FALSE(LiveEventControls::IsShopUnlocked() || LiveEventControls::ShouldEventNotificationShow())
        << "there is no event";
}

TEST(LiveEventTest, OneThingIsShownAtATime) {
    EXPECT_EQ(LiveEventControls::PopupFor({}), "");
    EXPECT_EQ(LiveEventControls::PopupFor({.teaser = true, .promotion = true}), "ModalEventEntry");
    EXPECT_EQ(LiveEventControls::PopupFor({.upsell = true, .doubledItems = true}), "ModalDialog_LiveEvent_Upsell");
    EXPECT_TRUE(LiveEventControls::ShowsLandOffer(true, false, 3));
    EXPECT_FALSE(LiveEventControls::ShowsLandOffer(true, true, 3) || LiveEventControls::ShowsLandOffer(true, false, 2));
}
