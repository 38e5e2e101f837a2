// Shows one template alone, a scene or something of the UI:
//
//     look UIGallery                           in a window, to try it
//     look UIGallery picture.png 1280x720      as a picture
//     look UIGallery picture.png 1280x720 zh-CN
//     look MailUIPanel                         a panel of the game, over the home island
//
// It also tells which letters had to shrink below the smallest size.
#include <charconv>
#include <iostream>

#include "engine/audio/Audio.h"
#include "engine/host/Frame.h"
#include "engine/host/Screen.h"
#include "engine/render/Camera.h"
#include "engine/resources/Resources.h"
#include "engine/resources/Style.h"
#include "engine/resources/Templates.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Label.h"
#include "game/text/LanguageManager.h"
#include "game/text/Localization.h"

void AddSamplePanel();
void EnterHome(const std::string& language);
void OpenPanel(const std::string& name);

static void TellSmallLetters() {
    float least = Style::SizeOf("Small") - 1;
    for (SceneObject* root : Scene::Roots())
        root->VisitTree([&](SceneObject& each) {
            const Label* label = each.IsActiveInTree() ? each.Get<Label>() : nullptr;
            if (!label || label->Text().empty()) return each.IsActiveInTree();
            const TextLayout& layout = label->Layout();
            float size = layout.Size().y / float(std::max(layout.Lines(), 1)) / 1.2f;
            if (size < least) std::cerr << fmt::format("{}: letters of {:.0f}, {}\n", each.Path(), size, label->Text());
            return true;
        });
}

int main(int count, char** arguments) {
    std::vector<std::string> given(arguments + 1, arguments + count);
    if (given.empty() || given.size() > 4) {
        std::cerr << "look TEMPLATE [FILE.png] [WIDTHxHEIGHT [LANGUAGE]]\n";
        return 1;
    }
    int width = 1280, height = 720;
    if (given.size() > 2) std::sscanf(given[2].c_str(), "%dx%d", &width, &height);
    bool picture = given.size() > 1;

    std::string name = given[0], language = given.size() > 3 ? given[3] : "";
    constexpr std::string_view panels = "NormalUI/";
    if (name.starts_with(panels)) name = name.substr(panels.size());
    Screen::Open(name, width, height, picture ? Screen::Offscreen : Screen::Window);
    Resources::AddFolder(Resources::BuiltInFolder());
    AddSamplePanel();
    bool isPanel = Templates::Has(std::string(panels) + name);
    const SceneObject* shown = isPanel ? nullptr : Templates::Find(name);
    if (!isPanel && !shown) {
        std::cerr << "there is no template " << name << "\n";
        return 1;
    }
    if (isPanel)
        EnterHome(language);
    else {
        LanguageManager::Initialize();
        if (!language.empty()) Localization::SetCode(language, false);
    }
    if (isPanel)
        OpenPanel(name);
    else if (shown->GetInChildren<Camera>(SceneObject::WithInactive))
        Scene::Load(name);
    else {
        SceneObject* root = Templates::Make("UIRoot");
        root->GetInChildren<Camera>()->background = {0.56f, 0.81f, 0.48f, 1};
        SceneObject::Copy(*shown, root);
    }

    if (picture) {
        for (int frame = 0; frame < 60; ++frame) Frame::Run(1.0f / 60);
        if (!Screen::Save(given[1])) return 1;
        TellSmallLetters();
    } else {
        Audio::Open();
        Frame::RunLoop();
    }
    for (const std::string& problem : Templates::Problems()) std::cerr << problem << "\n";
    Scene::Reset();
    Screen::Close();
}
