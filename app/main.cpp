// The game in its window.
#include "engine/audio/Audio.h"
#include "engine/host/Frame.h"
#include "engine/host/Screen.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"

int main() {
    Resources::AddFolder(Resources::BuiltInFolder());
    Screen::Open("Kessary", 1280, 720);
    Audio::Open();
    Scene::Load("Start");
    Frame::RunLoop();
    Scene::Reset();
    Audio::Close();
    Screen::Close();
}
