// What the publisher has to show: pools of units from several networks, and how often each may play.
#pragma once

#include <limits>
#include <map>
#include <memory>
#include <optional>
#include <vector>

#include "engine/io/Json.h"
#include "engine/scene/Routine.h"
#include "game/core/Singletons.h"
#include "game/sdk/ads/AdType.h"

// How a banner or a floating icon is to stand on the screen.
struct AdPlace {
    bool bottom = false;
    std::optional<std::string> bgColor, offsetX, offsetY;
};

struct AdDetail {
    std::string mAdPlat;  // the network
    std::string mAdAppID, mAdAppKey, mAdUnitID;
    AdType mAdUnitType = AdType::Null, mPoolType = AdType::Null;
    int mAdUnitLimit = 0;   // plays a day
    float mAdUnitECPM = 0;  // what it earns: the best is shown first

    // ---- how far it is ----
    enum State { Idle, Loading, Ready } state = Idle;
    RoutineHandle loadTimeout;
    int loadFailures = 0;                                        // since the last success
    double failedAt = -std::numeric_limits<double>::infinity();  // seconds since the start
    int position = 0;                                            // where it was shown last
    AdPlace place;

    Json toJson(AdType pool) const;  // comes back with each event about it
};

// How often something may interrupt the player at one position.
struct AdCoverParam {
    int mPushRate = 0;  // percent
    int maxPlayTimeOneDay = 0;
};

struct AdPool {
    std::vector<std::unique_ptr<AdDetail>> units;  // the best first
    std::string positions;                         // where it may show: "all", "none", or numbers between commas
    RoutineHandle retry;
};

class PushDataManager : public SingletonMgr<PushDataManager> {
public:
    std::map<int, AdCoverParam> mConvertParams;  // by position
    std::map<AdType, AdPool> mAdMap;

    bool HasData() const { return !mAdMap.empty(); }
    const AdCoverParam* findConvertParam(int position) const;
    AdPool* FindPool(AdType type);
    AdDetail* findAdDetail(AdType pool, const std::string& network, const std::string& unit);
    bool checkCanPlayToday(int position, AdType pool);
    void sort();
};
