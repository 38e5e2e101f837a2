/*
 * Starts workers and brings their results back to the main thread. One mutex guards both the
 * posted functions and the count of running workers. The threads are detached, so that count is
 * the only means by which EndAll can wait for them.
 */
#include "engine/io/MainThread.h"

#include <atomic>
#include <condition_variable>
#include <mutex>
#include <thread>

#include "engine/host/Log.h"

namespace {

std::mutex mutex;
std::condition_variable ended;
std::vector<std::function<void()>> posted;
int running = 0;
std::atomic<bool> ending = false;

}  // namespace

void MainThread::Post(std::function<void()> function) {
    std::lock_guard lock(mutex);
    posted.push_back(std::move(function));
}

void MainThread::Deliver() {
    std::vector<std::function<void()>> now;
    {
        std::lock_guard lock(mutex);
        // Taken out in one swap and run without the lock, so a function may post again; that one
        // waits for the next Deliver.
        now.swap(posted);
    }
    for (auto& function : now) Guard("an answer from outside", function);
}

bool MainThread::IsAwaiting() {
    std::lock_guard lock(mutex);
    // What a worker posts is listed before the worker stops counting, so no gap opens between the
    // two.
    return running > 0 || !posted.empty();
}

void Worker::Run(std::function<void()> work) {
    {
        std::lock_guard lock(mutex);
        // Counted before the thread starts, so that a wait right after Run doesn't miss it.
        ++running;
    }
    std::thread([work = std::move(work)]() mutable {
        Guard("a worker", work);
        work = nullptr;  // whatever it held is gone before it counts as ended
        std::lock_guard lock(mutex);
        --running;
        ended.notify_all();
    }).detach();
}

bool Worker::IsAnyRunning() {
    std::lock_guard lock(mutex);
    return running > 0;
}

bool Worker::IsEnding() { return ending; }

void Worker::EndAll() {
    // Set before the wait so that long work gives up, and taken back afterwards for workers
    // started later.
    ending = true;
    std::unique_lock lock(mutex);
    ended.wait(lock, [] { return running == 0; });
    ending = false;
}
