// The game in its window: kessary [--content FOLDER]… [--developer]
#include <csignal>

#include "engine/audio/Audio.h"
#include "engine/host/Frame.h"
#include "engine/host/Screen.h"
#include "engine/scene/Scene.h"
#include "game/core/StartGame.h"

// The terminal in which the game runs is closed: it ends as with its window, and saves. Who asked it to outlive the
// terminal isn't disappointed.
static void EndWithTerminal() {
    auto before = std::signal(SIGHUP, [](int) { std::raise(SIGTERM); });
    if (before == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
}

int main(int count, char** arguments) {
    GameStart start;
    for (int i = 1; i < count; ++i) {
        const std::string_view option = arguments[i];
        if (option == "--developer") start.isDeveloper = true;
        if (option == "--content" && i + 1 < count) start.furtherContent.push_back(arguments[++i]);
    }
    try {
        Screen::Open("Kessary", 1280, 720);
    } catch (const std::exception& error) {
        Log::Error("{}", error.what());
        return 1;
    }
    StartGame(start);
    EndWithTerminal();
    Audio::Open();
    Frame::RunLoop();
    Scene::Reset();
    Audio::Close();
    Screen::Close();
}
