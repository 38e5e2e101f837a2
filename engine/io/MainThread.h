// How other threads work for the game: Worker runs something beside the frame, and what it found out comes back through
// MainThread. Nothing else of the game is touched from other threads.
#pragma once

#include <functional>

class MainThread {
public:
    // Runs the function on the main thread in a later frame, never inside this call; all in the order they were posted.
    // From any thread.
    static void Post(std::function<void()> function);
    // The frame's share.
    static void Deliver();
    // Whether a worker still runs or something posted waits: the driver then holds the next step back.
    static bool IsAwaiting();
};

class Worker {
public:
    // Runs the function on a thread of its own. It takes its arguments by value.
    static void Run(std::function<void()> work);
    static bool IsAnyRunning();

    // Long work asks this and gives up.
    static bool IsEnding();
    // Waits until all have ended; when the program quits.
    static void EndAll();
};
