// Work that spans frames:
//
//     Routine LevelUpPanel::ShowRewards() {
//         for (Ref<RewardCell> cell : std::vector(rewardCells)) {
//             cell->PopIn();
//             co_await WaitSeconds(rewardGap);
//         }
//     }
//
// Run(ShowRewards()) runs it at once up to its first wait. It may also wait for NextFrame(), EndOfFrame(), Until(test),
// another routine, or anything that can be copied plainly and answers IsDone(), such as a tween.
// Routines take their arguments by value and objects as Ref, since the caller is long gone when they go on. Member
// routines belong to components, and to services that say so with `using LivesForTheRun = void`.
#pragma once

#include <coroutine>
#include <functional>
#include <type_traits>
#include <utility>

#include "engine/scene/Ref.h"

class Component;
class SceneObject;

struct Wait {
    enum Kind { Frame, FrameEnd, Seconds, Test } kind = Frame;
    double seconds = 0;
    std::function<bool()> test;
};

inline Wait NextFrame() { return {Wait::Frame}; }
inline Wait EndOfFrame() { return {Wait::FrameEnd}; }  // after drawing
inline Wait WaitSeconds(double gameSeconds) { return {Wait::Seconds, gameSeconds}; }
template <class Test> Wait Until(Test&& test) {
    static_assert(std::is_lvalue_reference_v<Test> || std::is_trivially_destructible_v<Test>,
                  "name this test in the line before: g++ 12 frees its captures twice");
    return {Wait::Test, 0, std::function<bool()>(test)};
}

class [[nodiscard]] Routine {
public:
    struct promise_type;
    using Handle = std::coroutine_handle<promise_type>;

    Routine(Routine&& other) noexcept : handle(std::exchange(other.handle, nullptr)) {}
    ~Routine() {
        if (handle) handle.destroy();
    }

private:
    friend class Routines;
    explicit Routine(Handle handle) : handle(handle) {}
    Handle handle;
};

// A running routine, for stopping it or asking whether it has ended. Stopping one that has ended is harmless.
class RoutineHandle {
public:
    void Stop();
    bool IsDone() const;

private:
    friend class Routines;
    uint64_t id = 0;
};

class Routines {
public:
    // Starts a routine of an object, or without one of a service that lives as long as the program.
    static RoutineHandle Run(Routine routine, SceneObject* host = nullptr);
    static void StopAllOf(SceneObject& host);

    static void Step(double gameSeconds);  // the frame's share: those whose wait is over go on
    static void StepFrameEnd();
    static void Reset();

    struct Running;

private:
    static void Resume(Running& running);
    static void Visit(bool frameEnd);
};

struct Routine::promise_type {
    Routines::Running* running = nullptr;
    Handle caller;  // the routine that waits for this one
    std::exception_ptr error;

    Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    auto final_suspend() noexcept {
        struct Back {
            bool await_ready() noexcept { return false; }
            std::coroutine_handle<> await_suspend(Handle ended) noexcept { return ended.promise().GoBack(); }
            void await_resume() noexcept {}
        };
        return Back{};
    }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }

    struct Pause {
        bool await_ready() { return false; }
        void await_suspend(std::coroutine_handle<>) {}
        void await_resume() {}
    };
    Pause await_transform(Wait wait);

    struct Inner {
        Handle handle;
        bool await_ready() { return !handle; }
        std::coroutine_handle<> await_suspend(Handle outer);
        void await_resume() {
            if (handle && handle.promise().error) std::rethrow_exception(handle.promise().error);
        }
    };
    // The caller's frame holds the inner routine until the wait is over.
    Inner await_transform(const Routine& inner) { return {inner.handle}; }

    template <class Task>
        requires requires(const Task& task) { { task.IsDone() } -> std::convertible_to<bool>; }
    Pause await_transform(Task task) {
        static_assert(std::is_trivially_destructible_v<Task>, "wait for a plain handle");
        return await_transform(Wait{Wait::Test, 0, [task] { return task.IsDone(); }});
    }

private:
    std::coroutine_handle<> GoBack();
};

// Checked for every routine: the first parameter is the object of a member routine, or the closure of a lambda.
template <class First, class... Rest> struct std::coroutine_traits<Routine, First, Rest...> {
    using Object = std::remove_cvref_t<First>;
    static constexpr bool isService = requires { typename Object::LivesForTheRun; };
    static_assert(!std::is_reference_v<First> || std::is_empty_v<Object> || std::is_base_of_v<Tracked, Object> || isService,
                  "a routine takes its arguments by value; a lambda that is a routine captures nothing");
    static_assert(((!std::is_reference_v<Rest> && !std::is_pointer_v<Rest>) && ...),
                  "a routine takes its arguments by value, objects as Ref");
    using promise_type = Routine::promise_type;
};
