// One frame, from input to picture, and the loop over them.
#pragma once

#include <functional>

class Frame {
public:
    // Tests and the driver call it with a fixed step.
    static void Run(float seconds);
    static int Count();

    // While the program is minimised or asleep no frame runs; the scene is told of both ends.
    static void Pause(bool to);

    // Runs until the player closes the window or Quit is called, then tells all that the program ends.
    static void RunLoop();
    static inline int targetRate = 60;  // frames a second at most
    static void Quit();
    // Asked first, when it is set. Whoever says no tells the player why.
    static inline std::function<bool()> mayQuit;
    static bool IsQuitting();
    // When no frame follows: what works over several goes on, without input or picture, until the test is true or that
    // time is over.
    static void Finish(const std::function<bool()>& isDone, double seconds);
};
