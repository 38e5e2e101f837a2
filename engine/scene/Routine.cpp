/*
 * Runs coroutines in steps. Run resumes a new one at once up to its first wait; later Step and
 * StepFrameEnd go through the list and resume those whose wait is over. Stopping only sets a flag,
 * and Sweep takes flagged entries out and destroys their coroutines once no visit is under way.
 * Routines that wait in one another share one Running, whose inner handle moves to the called
 * routine and back to its caller.
 */
#include "engine/scene/Routine.h"

#include "engine/host/Log.h"
#include "engine/scene/SceneObject.h"

struct Routines::Running {
    uint64_t id;
    Routine::Handle outer, inner;  // the routine that was started, and the innermost one it waits in
    Ref<SceneObject> host;
    bool hosted;
    Wait wait;
    bool stepping = false, stopped = false;
};

namespace {

// Addresses stay, so that promises can point to their routine.
std::vector<std::unique_ptr<Routines::Running>> all;
uint64_t lastId = 0;
double now = 0;
// A depth and not a flag, as a routine may start another during its own step. While it is above
// zero, Sweep leaves the list alone, so the indices in Visit hold.
int visiting = 0;

Routines::Running* FindRunning(uint64_t id) {
    // Ids grow along the list.
    auto found = std::lower_bound(all.begin(), all.end(), id, [](const auto& each, uint64_t id) { return each->id < id; });
    return found != all.end() && (*found)->id == id && !(*found)->stopped ? found->get() : nullptr;
}

void Sweep() {
    if (visiting) return;
    // Ending a routine destroys what it holds, which may start or stop others.
    std::vector<std::unique_ptr<Routines::Running>> ended;
    auto stays = [&](std::unique_ptr<Routines::Running>& each) {
        if (!each->stopped || each->stepping) return true;
        ended.push_back(std::move(each));
        return false;
    };
    size_t kept = 0;
    // With A, a stopped B and C, B is moved out, C swaps into its place, and the resize cuts off
    // the empty end. The order by id stays, which FindRunning's binary search needs.
    for (size_t i = 0; i < all.size(); ++i)
        if (stays(all[i])) std::swap(all[kept++], all[i]);
    all.resize(kept);
    for (auto& each : ended)
        if (each->outer) each->outer.destroy();
}

}  // namespace

RoutineHandle Routines::Run(Routine routine, SceneObject* host) {
    RoutineHandle handle;
    if (host && (!host->IsActiveInTree() || host->IsDoomed())) {
        Log::Warning("a routine can't start on {}, which isn't active", host->Name());
        return handle;
    }
    Running& running = *all.emplace_back(std::make_unique<Running>());
    running.id = handle.id = ++lastId;
    // From here the entry owns the coroutine, and Sweep destroys it.
    running.outer = running.inner = std::exchange(routine.handle, nullptr);
    running.outer.promise().running = &running;
    running.host = host;
    running.hosted = host != nullptr;
    if (host) host->hasRoutines = true;
    ++visiting;
    Resume(running);
    --visiting;
    Sweep();
    return handle;
}

void Routines::Resume(Running& running) {
    running.stepping = true;
    running.inner.resume();
    running.stepping = false;
    if (!running.outer.done()) return;
    running.stopped = true;
    if (std::exception_ptr error = running.outer.promise().error) {
        Guard(running.host ? "routine of " + running.host->Name() : "routine", [&] { std::rethrow_exception(error); });
    }
}

void Routines::Visit(bool frameEnd) {
    ++visiting;
    // Those started meanwhile have had their first step.
    for (size_t i = 0, count = all.size(); i < count; ++i) {
        Running& running = *all[i];
        // Resuming a coroutine that isn't suspended is undefined, so one in the middle of its step
        // is passed over.
        if (running.stopped || running.stepping) continue;
        if (running.hosted) {
            SceneObject* host = running.host;
            if (!host) running.stopped = true;
            // The routine of a doomed host is held back but not yet stopped; that follows once the
            // Ref reads as none.
            if (!host || host->IsDoomed()) continue;
        }
        bool over = false;
        switch (running.wait.kind) {
            case Wait::Frame: over = !frameEnd; break;
            case Wait::FrameEnd: over = frameEnd; break;
            case Wait::Seconds: over = !frameEnd && now >= running.wait.seconds; break;
            case Wait::Test:
                if (frameEnd) break;
                // A test that fails ends its routine: it would fail in each frame.
                if (!Guard("Until", [&] { over = running.wait.test(); })) running.stopped = true;
                break;
        }
        if (over) Resume(running);
    }
    --visiting;
    Sweep();
}

void Routines::Step(double gameSeconds) {
    now += gameSeconds;
    Visit(false);
}

void Routines::StepFrameEnd() { Visit(true); }

void Routines::StopAllOf(SceneObject& host) {
    for (auto& each : all)
        if (each->host.Get() == &host) each->stopped = true;
    host.hasRoutines = false;
    Sweep();
}

// The last id isn't set back, so an old handle can't match a routine started later.
void Routines::Reset() {
    for (auto& each : all) each->stopped = true;
    Sweep();
}

void RoutineHandle::Stop() {
    if (auto* running = FindRunning(id)) running->stopped = true;
    Sweep();
}

bool RoutineHandle::IsDone() const { return !FindRunning(id); }

Routine::promise_type::Pause Routine::promise_type::await_transform(Wait wait) {
    // Turns a duration into a due time: 2 seconds asked for at 10 end in the first Step that
    // brings the clock to 12 or more.
    if (wait.kind == Wait::Seconds) wait.seconds += now;
    running->wait = std::move(wait);
    return {};
}

std::coroutine_handle<> Routine::promise_type::Inner::await_suspend(Handle outer) {
    promise_type& promise = handle.promise();
    promise.running = outer.promise().running;
    promise.caller = outer;
    // Later resumes must enter the innermost routine, since the outer one is suspended until it
    // ends.
    promise.running->inner = handle;
    return handle;
}

std::coroutine_handle<> Routine::promise_type::GoBack() {
    // Without a caller this is the outermost routine, and control returns to Resume.
    if (!caller) return std::noop_coroutine();
    running->inner = caller;
    return caller;
}
