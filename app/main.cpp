// The game in its window: kessary [--content FOLDER]… [--developer]
#include "engine/audio/Audio.h"
#include "engine/host/Frame.h"
#include "engine/host/Screen.h"
#include "engine/scene/Scene.h"
#include "game/core/StartGame.h"

int main(int count, char** arguments) {
    GameStart start;
    for (int i = 1; i < count; ++i) {
        const std::string_view option = arguments[i];
        if (option == "--developer") start.isDeveloper = true;
        if (option == "--content" && i + 1 < count) start.furtherContent.push_back(arguments[++i]);
    }
    StartGame(start);
    Screen::Open("Kessary", 1280, 720);
    Audio::Open();
    Frame::RunLoop();
    Scene::Reset();
    Audio::Close();
    Screen::Close();
}
