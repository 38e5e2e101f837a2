// How the steps of the load share the frames, and what a failing one does.
#include <gtest/gtest.h>

#include "game/core/LoadSequence.h"

// Runs five steps weighing 1, 1, 2, 0 and 1 through four frames. A frame runs on through the steps
// until one asks for a pause, has more to do, or fails where it is needed; the next frame goes on
// from there, so nothing that succeeded runs twice.
TEST(LoadSequence, GoesOnPastWhatFailsUnlessItIsNeeded) {
    std::string done;
    auto note = [&](char name) { return [&done, name] { done += name; }; };
    int calls = 0;
    bool repaired = false;
    LoadSequence sequence(
        {{"A", 1, false, {{"a", note('a')}, {"broken", [] { throw std::runtime_error("bad row"); }}, {"b", note('b')}}},
         {"B", 1, true, {{"c", note('c')}}},
         {"C", 2, false, {{"in parts", [&] { return float(++calls) / 2; }}}},
         {"D",
          0,
          false,
          {{"needed",
            [&] {
                if (!repaired) throw std::runtime_error("no table");
            },
            true}}},
         {"E", 1, false, {{"d", note('d')}}}});
    EXPECT_EQ(sequence.RunFrame(), LoadSequence::Loading);
    EXPECT_EQ(done, "abc");
    // The weights sum to 5, of which A and B make 2, hence 0.4; half of C then adds 1 for 0.6.
    EXPECT_FLOAT_EQ(sequence.Progress(), 0.4f);
    EXPECT_EQ(sequence.RunFrame(), LoadSequence::Loading);
    EXPECT_FLOAT_EQ(sequence.Progress(), 0.6f);
    EXPECT_EQ(sequence.RunFrame(), LoadSequence::Failed);
    EXPECT_EQ(sequence.Failure(), "needed: no table");
    repaired = true;
    EXPECT_EQ(sequence.RunFrame(), LoadSequence::Done);
    EXPECT_EQ(done, "abcd");
    EXPECT_EQ(calls, 2);
    EXPECT_FLOAT_EQ(sequence.Progress(), 1);
}
