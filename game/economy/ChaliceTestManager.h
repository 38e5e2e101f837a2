// Settings of the energy rules that a test may replace. They are kept as JSON in the persistency service.
#pragma once

#include <map>
#include <optional>
#include <string>

#include "engine/io/Json.h"

struct ChaliceTestData {
    std::optional<int> chaliceCap, startingChaliceCount, chaliceRefreshDurationSeconds;
    std::map<std::string, int> chaliceCostByLevelId;
};

class ChaliceTestManager {
public:
    static std::optional<ChaliceTestData> GetChaliceData();
    // What isn't an object changes nothing.
    static void SetChaliceData(const Json& abDatumValue);

    static int GetChaliceRefreshDurationInSeconds(int defaultDuration);
    static int GetChaliceCap(int defaultCap);
    static int GetChaliceCostForLevel(const std::string& levelId, int defaultCost);
};
