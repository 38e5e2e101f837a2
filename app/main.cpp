// The game in its window: kessary [--content FOLDER]…
#include "engine/audio/Audio.h"
#include "engine/host/Frame.h"
#include "engine/host/Screen.h"
#include "engine/scene/Scene.h"
#include "game/core/StartGame.h"

int main(int count, char** arguments) {
    GameStart start;
    for (int i = 1; i + 1 < count; i += 2)
        if (std::string_view(arguments[i]) == "--content") start.furtherContent.push_back(arguments[i + 1]);
    StartGame(start);
    Screen::Open("Kessary", 1280, 720);
    Audio::Open();
    Frame::RunLoop();
    Scene::Reset();
    Audio::Close();
    Screen::Close();
}
