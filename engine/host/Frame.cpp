/*
 * RunLoop reads the window's events, settles whether the game is paused, waits for the next
 * frame's turn and calls Run. Run first sets the frame's times, then takes input, messages, scene
 * hooks, routines and tweens in a fixed order, and draws what they leave. Finish is for the time
 * without frames: it only delivers what was posted to the main thread and steps the routines.
 */
#include "engine/host/Frame.h"

#include <time.h>

#include <thread>

#include "engine/host/Clock.h"
#include "engine/host/Log.h"
#include "engine/host/Screen.h"
#include "engine/input/Input.h"
#include "engine/io/MainThread.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Routine.h"
#include "engine/scene/Scene.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/UIEvents.h"
#include "engine/ui/UILayout.h"

namespace {

int count = 0;
bool quitting = false, paused = false;

// Whatever is new or changed since is finished before others follow it or see it.
void FinishNew() {
    Scene::RunStarted();
    UILayout::Run();
}

// How long the machine has slept since it started: one clock counts on meanwhile, the other doesn't.
double SecondsSlept() {
    auto read = [](clockid_t clock) {
        timespec now;
        clock_gettime(clock, &now);
        return double(now.tv_sec) + double(now.tv_nsec) * 1e-9;
    };
    return read(CLOCK_BOOTTIME) - read(CLOCK_MONOTONIC);
}

}  // namespace

void Frame::Run(float seconds) {
    if (paused) return;
    ++count;
    Clock::Advance(seconds);

    Input::Read();
    MainThread::Deliver();
    UIEvents::Step();
    Scene::RunStarted();
    Scene::EachFrame();
    Routines::Step(Clock::FrameTime());
    Tweens::Step();
    FinishNew();
    Scene::LateFrame();
    Scene::EndDestroyed();
    // Once more, because the late hooks ran after the first call and the picture comes next.
    FinishNew();
    if (Screen::IsWatched()) Renderer::Draw();
    Routines::StepFrameEnd();
    Scene::ChangeIfAsked();
    Scene::FreeEnded();
}

int Frame::Count() { return count; }

void Frame::Pause(bool to) {
    if (paused == to) return;
    paused = to;
    Scene::TellPaused(to);
}

// Without mayQuit the answer is yes, and once quitting is set nobody is asked again.
void Frame::Quit() { quitting = quitting || !mayQuit || mayQuit(); }
bool Frame::IsQuitting() { return quitting; }

void Frame::Finish(const std::function<bool()>& isDone, double seconds) {
    using Time = std::chrono::steady_clock;
    constexpr std::chrono::milliseconds step(1);
    // The test comes first, so nothing runs when it's already true. Each turn sleeps at least the
    // millisecond that the routines are given, so their time never outruns the real one.
    for (auto end = Time::now() + std::chrono::duration<double>(seconds); !isDone() && Time::now() < end;) {
        std::this_thread::sleep_for(step);
        MainThread::Deliver();
        Routines::Step(0.001);
    }
}

void Frame::RunLoop() {
    using Time = std::chrono::steady_clock;
    constexpr double longest = 0.1;  // a longer frame isn't caught up
    // Gives the first frame an ordinary length instead of one near 0.
    Time::time_point last = Time::now() - std::chrono::milliseconds(16);
    double slept = SecondsSlept();
    while (!quitting) {
        if (!Screen::ReadEvents()) Quit();
        // The two clocks drift apart only by sleep. The pause set here is lifted just below unless
        // the window is minimised, so the scene still hears of both ends.
        if (double now = SecondsSlept(); now - slept > 1) {
            slept = now;
            Pause(true);
        }
        Pause(Screen::IsAsleep());
        if (paused) {
            std::this_thread::sleep_for(std::chrono::milliseconds(50));
            // Keeps the paused time out of the next frame's length.
            last = Time::now();
            continue;
        }
        // At 60 frames a second the step is 16.7 ms and the wait ends 15.8 ms after the last frame
        // began. A rate of 0 or less counts as 1.
        const std::chrono::duration<double> step(1.0 / std::max(targetRate, 1));
        // Screens that are faster than the game are waited for; the slack leaves those of 60 Hz alone.
        std::this_thread::sleep_until(last + std::chrono::duration_cast<Time::duration>(step * 0.95));
        Time::time_point now = Time::now();
        double seconds = std::min(std::chrono::duration<double>(now - last).count(), longest);
        last = now;
        // A std::exception costs the rest of this frame only; the loop goes on.
        Guard("the frame", [&] { Run(float(seconds)); });
        Screen::Show();
    }
    Scene::TellQuitting();
    Worker::EndAll();
}
