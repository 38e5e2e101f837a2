// Each test, of the engine and of the game, begins with an empty log, whatever those before it have told.
#include <gtest/gtest.h>

#include "engine/host/Log.h"

class EmptyLog : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override { Log::Clear(); }
};
[[maybe_unused]] static const bool joined = (testing::UnitTest::GetInstance()->listeners().Append(new EmptyLog), true);
