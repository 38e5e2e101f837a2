// A link from outside leads to the islands on the travel map: once in each run, as soon as a level is played.
#pragma once

#include <string>

class EventJumpUtil {
public:
    static void OnShowDeepLinkUI(const std::string& data);
    static void EachSecond();

private:
    static inline bool needShowTravelUI = false, wasShown = false;
};
