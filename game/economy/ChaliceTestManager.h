// Settings of the energy rules that a test may replace.
#pragma once

#include <optional>

#include "engine/host/Log.h"

struct ChaliceTestData {
    std::optional<int> chaliceCap, startingChaliceCount, chaliceRefreshDurationSeconds;
};

class ChaliceTestManager {
public:
    static std::optional<ChaliceTestData> GetChaliceData() {
        UNBUILT("tests of the energy rules");
        return std::nullopt;
    }
    static int GetChaliceRefreshDurationInSeconds(int missing) {
        std::optional<ChaliceTestData> data = GetChaliceData();
        return data ? data->chaliceRefreshDurationSeconds.value_or(missing) : missing;
    }
};
