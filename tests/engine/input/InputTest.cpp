/*
 * Puts events in as the system would and checks what the game sees after each Read, which stands
 * for a frame. Events wait until Read, and those that would hide each other, such as a press and
 * its release, are spread over several frames. The state is shared by all tests, so each begins
 * with a Reset.
 */
#include "engine/input/Input.h"

#include <gtest/gtest.h>

class InputTest : public testing::Test {
protected:
    void SetUp() override { Input::Reset(); }
};

TEST_F(InputTest, FingerGoesThroughItsPhases) {
    Input::PutTouch(3, {10, 10}, true);
    Input::Read();
    ASSERT_EQ(Input::Touches().size(), 1u);
    EXPECT_EQ(Input::Touches()[0].phase, TouchPhase::Began);

    Input::Read();
    EXPECT_EQ(Input::Touches()[0].phase, TouchPhase::Stationary);

    Input::PutTouch(3, {14, 10}, true);
    Input::PutTouch(3, {15, 12}, true);
    Input::Read();
    EXPECT_EQ(Input::Touches()[0].phase, TouchPhase::Moved);
    // Moves within a frame add up: from 10,10 to 15,12 is 5,2.
    EXPECT_EQ(Input::Touches()[0].delta, (Vec2{5, 2}));

    Input::PutTouch(3, {15, 12}, false);
    Input::Read();
    ASSERT_EQ(Input::Touches().size(), 1u);  // still counts
    EXPECT_EQ(Input::Touches()[0].phase, TouchPhase::Ended);

    Input::Read();
    EXPECT_TRUE(Input::Touches().empty());
}

TEST_F(InputTest, TapsWithinOneFrameAreSeen) {
    for (int tap = 0; tap < 2; ++tap) {
        Input::PutTouch(0, {1, 1}, true);
        Input::PutTouch(0, {1, 1}, false);
    }
    std::vector<TouchPhase> phases;
    // Four events for one finger take four frames; the loop ends with the first frame that has no
    // touch.
    for (Input::Read(); !Input::Touches().empty(); Input::Read()) phases.push_back(Input::Touches()[0].phase);
    EXPECT_EQ(phases, (std::vector{TouchPhase::Began, TouchPhase::Ended, TouchPhase::Began, TouchPhase::Ended}));

    Input::PutKey("Escape", true);
    Input::PutKey("Escape", false);
    Input::Read();
    EXPECT_TRUE(Input::KeyWentDown("Escape"));
    // The key went down in this frame, so its release, and with it the way back, comes in the
    // next.
    EXPECT_FALSE(Input::BackReleased());
    Input::Read();
    EXPECT_TRUE(Input::BackReleased());
    EXPECT_TRUE(Input::BackReleased());  // for everyone who asks
    Input::Read();
    EXPECT_FALSE(Input::BackReleased());
}

TEST_F(InputTest, HeldKeysGoDownOnce) {
    Input::PutKey("A", true);
    Input::PutText("a");
    Input::Read();
    EXPECT_TRUE(Input::KeyWentDown("A"));
    EXPECT_EQ(Input::Typed(), "a");
    Input::PutKey("A", true);  // the system repeats it
    Input::Read();
    EXPECT_TRUE(Input::IsKeyDown("A"));
    EXPECT_FALSE(Input::KeyWentDown("A"));
    EXPECT_EQ(Input::Typed(), "");
}

TEST_F(InputTest, WhoeverTurnsAwayHoldsNothing) {
    Input::PutTouch(3, {10, 10}, true);
    Input::PutButton(0, true);
    Input::PutKey("A", true);
    // Lets go of the finger, the button and the key at once, though no release of theirs was put
    // in.
    Input::PutNothing();
    Input::Read();
    EXPECT_TRUE(Input::IsMouseDown());  // everyone sees each press for a frame
    Input::Read();
    EXPECT_TRUE(Input::WentUp());
    EXPECT_TRUE(Input::KeyWentUp("A"));
    EXPECT_EQ(Input::Touches().at(0).phase, TouchPhase::Ended);
    Input::Read();
    EXPECT_TRUE(Input::Touches().empty());
    Input::PutButton(0, false);  // the button itself comes up later
    // The late release mustn't spoil the next press, which counts as a new one.
    Input::PutButton(0, true);
    Input::Read();
    EXPECT_TRUE(Input::WentDown());
}
