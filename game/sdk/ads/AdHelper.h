// Fetches what there is to show, and counts what was played today.
#pragma once

#include "engine/text/Date.h"
#include "game/sdk/ads/PushDataManager.h"

class AdHelper : public SingletonMgr<AdHelper> {
public:
    // Asks the publisher. Without an answer the last one holds, or what the SDK brought along.
    void LoadADConfig();
    static void ParseADConfig(const Json& config);

    std::optional<Date> startOfProgram;  // by the publisher's clock, once it was told
    static std::string GetDayKey();  // "2024-03-07", the publisher's day
    static std::string GetUniqueKey(const AdDetail& unit);
    static int GetPushItemAlreadyPlayTimesToday(const AdDetail& unit);
    static void AddPushItemAlreadyPlayTimesToday(const AdDetail& unit);
    static bool isPushItemHasPlayTimeToday(const AdDetail& unit) {
        return GetPushItemAlreadyPlayTimesToday(unit) < unit.mAdUnitLimit;
    }
    static int GetAdPlayedTimesToDayAtPosition(int position);
    static void AddAdPlayedTimesToDayAtPosition(int position);

private:
    void TakeConfig(std::string text);
    int mAdReloadTimes = 0;
};
