// Shows one template alone, a scene or something of the UI:
//
//     look UIGallery                           in a window, to try it
//     look UIGallery picture.png 1280x720      as a picture
#include <charconv>
#include <iostream>

#include "engine/audio/Audio.h"
#include "engine/host/Frame.h"
#include "engine/host/Screen.h"
#include "engine/render/Camera.h"
#include "engine/resources/Resources.h"
#include "engine/resources/Templates.h"
#include "engine/scene/Scene.h"
#include "game/text/LanguageManager.h"
#include "game/ui/panels/NormalUIPanel.h"

void AddSamplePanel();

int main(int count, char** arguments) {
    std::vector<std::string> given(arguments + 1, arguments + count);
    if (given.empty() || given.size() > 3) {
        std::cerr << "look TEMPLATE [FILE.png] [WIDTHxHEIGHT]\n";
        return 1;
    }
    int width = 1280, height = 720;
    if (given.size() == 3) std::sscanf(given[2].c_str(), "%dx%d", &width, &height);
    bool picture = given.size() > 1;

    Resources::AddFolder(Resources::BuiltInFolder());
    AddSamplePanel();
    LanguageManager::Initialize();
    Screen::Open(given[0], width, height, picture ? Screen::Offscreen : Screen::Window);
    const SceneObject* shown = Templates::Find(given[0]);
    if (!shown) {
        std::cerr << "there is no template " << given[0] << "\n";
        return 1;
    }
    if (shown->GetInChildren<Camera>(SceneObject::WithInactive))
        Scene::Load(given[0]);
    else {
        SceneObject* root = Templates::Make("UIRoot");
        root->GetInChildren<Camera>()->background = {0.56f, 0.81f, 0.48f, 1};
        auto* panel = SceneObject::Copy(*shown, root).Get<NormalUIPanel>();
        if (panel) panel->OnShow();
    }

    if (picture) {
        for (int frame = 0; frame < 60; ++frame) Frame::Run(1.0f / 60);
        if (!Screen::Save(given[1])) return 1;
    } else {
        Audio::Open();
        Frame::RunLoop();
    }
    for (const std::string& problem : Templates::Problems()) std::cerr << problem << "\n";
    Scene::Reset();
    Screen::Close();
}
