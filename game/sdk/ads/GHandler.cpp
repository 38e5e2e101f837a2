/*
 * Passes calls through MainThread::Post into a queue, which a routine empties at one call a frame.
 * The queue is touched only there, so it needs no lock of its own.
 */
#include "game/sdk/ads/GHandler.h"

#include <deque>

#include "engine/host/Log.h"
#include "engine/io/MainThread.h"

static std::deque<std::function<void()>> executeOnMainThreadQueue;
static RoutineHandle emptying;

static Routine Empty() {
    while (!executeOnMainThreadQueue.empty()) {
        co_await NextFrame();
        std::function<void()> call = std::move(executeOnMainThreadQueue.front());
        // Removed before it runs, so a call that fails isn't repeated.
        executeOnMainThreadQueue.pop_front();
        if (call) Guard("the ad module", call);
    }
}

void GHandler::ExecuteOnMainThread(std::function<void()> call) {
    MainThread::Post([call = std::move(call)]() mutable {
        executeOnMainThreadQueue.push_back(std::move(call));
        // Starts a routine only when the last has ended, so two never empty the queue together.
        if (emptying.IsDone()) emptying = Routines::Run(Empty());
    });
}

static Routine Wait(double seconds, std::function<void()> call) {
    co_await WaitSeconds(seconds);
    GHandler::ExecuteOnMainThread(std::move(call));
}

RoutineHandle GHandler::WaitForMillSeconds(int64_t delay, std::function<void()> call) {
    return Routines::Run(Wait(double(delay) / 1000, std::move(call)));
}
