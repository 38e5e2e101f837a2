// One frame, from input to picture.
#pragma once

class Frame {
public:
    static void Run(float seconds);
    static int Count();
};
