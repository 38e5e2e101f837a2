/*
 * Prepares all that the first scene relies on, then asks for that scene. Chance is seeded first,
 * then the content folders are added, the game's own before the further ones, which are baked by
 * an outside program on the way. The click sound and the developer tools follow. A folder that
 * can't be baked ends the start with an exception, before any scene is loaded.
 */
#include "game/core/StartGame.h"

#include "engine/host/Random.h"
#include "engine/io/Files.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/ui/Button.h"
#include "game/assets/AudioManager.h"
#include "game/core/Globals.h"
#include "game/core/time/MachineClock.h"
#include "game/devtools/CheatManager.h"
#include "game/devtools/DeveloperConsole.h"
#include "game/devtools/MarrickFPS.h"

namespace fs = std::filesystem;

// Within single quotes the shell takes everything literally except the quote itself, so that one
// is closed, escaped and opened again: it's becomes 'it'\''s'.
static std::string Quoted(const fs::path& path) { return "'" + Text::Replace(path.string(), "'", R"('\'')") + "'"; }

// Bakes the folder as the build does with the game's own.
static fs::path Baked(const fs::path& sources, size_t number) {
    // The number keeps the folders apart: the first goes to Content/0, the second to Content/1.
    fs::path target = Files::DataFolder() / "Content" / std::to_string(number), builtIn = Resources::BuiltInFolder();
    std::string command = fmt::format("{} {} {} {}", Quoted(builtIn.parent_path() / "bake"), Quoted(sources),
                                      Quoted(target), Quoted(builtIn));
    if (std::system(command.c_str()) != 0) throw std::runtime_error("can't bake " + sources.string());
    return target;
}

// A named function, so that StartGame can find it again to remove it.
static void PlayClick(Button&) { AudioManager::Instance()->PlayButtuonClick(); }

void StartGame(const GameStart& start) {
    MachineClock::Check();
    // There are two generators, and both need the seed for a run to repeat. Without one they stay
    // as they are.
    if (start.seed) {
        Random::Seed(uint64_t(*start.seed));
        Globals::SeedRandom(*start.seed);
    }
    Resources::AddFolder(Resources::BuiltInFolder());
    for (size_t i = 0; i < start.furtherContent.size(); ++i) Resources::AddFolder(Baked(start.furtherContent[i], i));
    for (const std::string& name : start.missingTexts) Resources::HideText(name);
    // Removed first, so that a second start in the same run doesn't play the click twice.
    Button::OnAnyClick.Remove(&PlayClick);
    Button::OnAnyClick.Add(&PlayClick);
    CheatManager::isDeveloper = start.isDeveloper;
    if (start.isDeveloper) {
        DeveloperConsole::Instance();
        MarrickFPS::Instance();
    }
    Scene::Load("Scene__AppLoader");
}
