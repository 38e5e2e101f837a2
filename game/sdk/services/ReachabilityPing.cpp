/*
 * Asks two addresses one after the other, driven by EachFrame. PingHost starts the ping for the
 * current stage and polls it; stage goes from 0 to 1 when the first address answers, and 2 means
 * finished.
 */
#include "game/sdk/services/ReachabilityPing.h"

#include "engine/host/Clock.h"
#include "engine/host/Log.h"

DESCRIBE(ReachabilityPing)

static constexpr float patience = 3;

void ReachabilityPing::StartPing(Callback<const std::string&> callback) {
    // A second call changes nothing, and its callback is dropped.
    if (std::exchange(IsStart, true)) return;
    mCallback = std::move(callback);
    secondsLeft = patience;
}

ReachabilityPing::Status ReachabilityPing::PingHost() {
    if (!PingObj) PingObj = startPing(addresses[stage]);
    secondsLeft -= Clock::UnscaledFrameTime();
    int time = PingObj->milliseconds;
    Status status = PingObj->done      ? (time >= 0 ? STATUS_SUCCESS : STATUS_ERROR)
                    : secondsLeft <= 0 ? STATUS_TIMEOUT
                                       : STATUS_UNKOWN;
    if (status != STATUS_UNKOWN) {
        Log::Info("{}, {}, {}", time, addresses[stage], PingObj->done ? "True" : "False");
        PingObj = nullptr;
    }
    return status;
}

void ReachabilityPing::EachFrame() {
    if (!IsStart || stage > 1) return;
    Status status = PingHost();
    if (status == STATUS_UNKOWN) return;
    int asked = stage++;
    secondsLeft = patience;
    if (status == STATUS_SUCCESS && asked == 0) return;
    // Set before the callback, so no further frame can report again. A timeout at the second
    // address gives "70002-1".
    stage = 2;
    mCallback(status == STATUS_SUCCESS ? "" : fmt::format("{}-{}", 70001 + asked, int(status)));
}
