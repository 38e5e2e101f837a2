// How the game begins, in its window or played by a script.
#pragma once

#include <filesystem>
#include <optional>
#include <vector>

struct GameStart {
    // Folders like content/, laid over the game's own.
    std::vector<std::filesystem::path> furtherContent;
    // All chance follows from it.
    std::optional<int> seed;
    // Tables and maps that it is to lack, to see how it copes.
    std::vector<std::string> missingTexts;
    // With the console, its panel and the frame rate; players never see them.
    bool isDeveloper = false;
};

// Reads the content and asks for the first scene; the frames come from the caller.
void StartGame(const GameStart& start = {});
