// Finds out where the way to the publisher ends: asks a public server first, then the publisher's own. Nothing in the
// game starts it.
#pragma once

#include "engine/io/Ping.h"
#include "engine/scene/Event.h"
#include "engine/scene/SceneObject.h"

class ReachabilityPing : public Component {
    DESCRIBED(ReachabilityPing, Component)
public:
    // Called once: empty when both answer, else "70001-" or "70002-" for the first or second, with the status.
    void StartPing(Callback<const std::string&> callback);

    enum Status { STATUS_UNKOWN = -1, STATUS_SUCCESS, STATUS_TIMEOUT, STATUS_ERROR };
    std::string addresses[2]{"1.1.1.1:53", "127.0.0.1:443"};
    std::function<std::shared_ptr<Ping>(const std::string&)> startPing = [](const std::string& address) {
        return Ping::Start(address);
    };

protected:
    void EachFrame() override;

private:
    Status PingHost();
    Callback<const std::string&> mCallback;
    bool IsStart = false;
    int stage = 0;
    float secondsLeft = 0;  // of the stage
    std::shared_ptr<Ping> PingObj;
};
