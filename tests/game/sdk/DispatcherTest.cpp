/*
 * Checks that listeners added or removed during a dispatch change the list only after it.
 */
#include <gtest/gtest.h>

#include "game/sdk/toolkit/UGameEventDispatcher.h"

TEST(DispatcherTest, WhoJoinsOrLeavesMeanwhileDoesSoAfterwards) {
    using Listener = UGameEventDispatcher::Listener;
    std::string heard;
    auto make = [](auto function) { return std::make_shared<Listener::element_type>(function); };
    Listener late = make([&](const void*, const UGameEvent&) { heard += "late "; });
    Listener leaving;
    leaving = make([&](const void*, const UGameEvent& event) {
        heard += "leaving ";
        UGameEventDispatcher::addListener(event.TAG, late);
        UGameEventDispatcher::removeListener(event.TAG, leaving);
    });
    const char* tag = UGameDataChanedEvent::EVENT_TAG;
    UGameEventDispatcher::addListener(tag, leaving);
    // Joining twice still means being called once.
    UGameEventDispatcher::addListener(tag, leaving);
    // The first event reaches only leaving, which swaps itself for late; the second reaches only
    // late.
    for (int id : {1, 2}) UGameEventDispatcher::dispatcherEvent(nullptr, UGameDataChanedEvent(id));
    UGameEventDispatcher::dispatcherEvent(nullptr, UGameEvent("nobody's"));
    // late refers to the local heard, so it mustn't stay registered.
    UGameEventDispatcher::removeListener(tag, late);
    EXPECT_EQ(heard, "leaving late ");
}
