// The window, or the picture that stands for it where nobody looks.
#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "engine/scene/Vector.h"

class Screen {
public:
    static int Width();  // in pixels
    static int Height();
    // Never 0: taps and drags are told apart by inches.
    static float DotsPerInch();

    enum Kind { Window, Offscreen };
    // Throws when there is no way to draw.
    static void Open(const std::string& title, int width, int height, Kind kind = Window);
    static void Close();
    static bool IsOpen();
    // Whether somebody sees each frame. Offscreen, a frame is drawn only when its picture is asked for.
    static bool IsWatched();
    // Without an open screen, only the size that all measure by.
    static void Resize(int width, int height);

    // Hands fingers, mouse and keys to Input; false once the player closes the window.
    static bool ReadEvents();
    // Minimised, or the machine sleeps; never mere loss of focus.
    static bool IsAsleep();
    // Shows what was drawn.
    static void Show();
    // The present frame as PNG. False when it can't be written.
    static bool Save(const std::filesystem::path& file);
    // The same as colours with red in the lowest byte, the top row first.
    static std::vector<uint32_t> Pixels();
};
