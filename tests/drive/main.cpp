// Plays the game by a script. Each time it starts, it runs in a process of its own, so that it may crash and begin
// anew.
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <fstream>
#include <iostream>

#include "engine/host/Clock.h"
#include "engine/host/Frame.h"
#include "engine/host/Screen.h"
#include "engine/host/System.h"
#include "engine/io/Files.h"
#include "engine/io/MainThread.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/text/Date.h"
#include "engine/text/Text.h"
#include "features/missions/Missions.h"
#include "game/core/StartGame.h"
#include "game/devtools/CheatManager.h"
#include "tests/drive/Player.h"
#include "tests/drive/Script.h"
#include "tests/drive/Shared.h"

namespace fs = std::filesystem;

namespace {

// A machine of the player's. One publisher's service stands behind all, with its file on the first.
struct Device {
    fs::path data;
    pid_t game = 0;  // it sleeps while the script is at another device
};

struct Settings {
    std::map<int, Device> devices;
    int here = 1;
    std::vector<fs::path> copies;  // of the data, made while the script said so
    GameStart start{{}, 1};
    int width = 1280, height = 720;
    bool missions = false;

    Device& Here() { return devices[here]; }
};

// What the game's process leaves to the next one.
struct Progress {
    size_t line = 0;
    int64_t wallTicks = 0;
    bool isLeft = false;  // the script goes on at another device
};

std::vector<std::string> lines;
std::vector<size_t> numbers;  // of each in the script
std::string scriptName = "input";

bool Tell(size_t line, std::string_view what) {
    std::fprintf(stderr, "%s:%zu: %s\n    %s\n", scriptName.c_str(), line < numbers.size() ? numbers[line] : line + 1,
                 std::string(what).c_str(), line < lines.size() ? lines[line].c_str() : "");
    return false;
}

// Puts what stands between `each row FILE` and `end` there for each row of that table.
void WriteOutRows() {
    std::vector<std::string> script = std::exchange(lines, {});
    for (size_t i = 0; i < script.size(); ++i) {
        if (!script[i].starts_with("each row ")) {
            lines.push_back(script[i]);
            numbers.push_back(i + 1);
            continue;
        }
        const size_t first = i + 1;
        size_t end = first;
        for (int open = 1; end < script.size(); ++end)  // `each copy` may stand within
            if ((open += script[end] == "each copy" ? 1 : script[end] == "end" ? -1 : 0) == 0) break;
        const fs::path file = fs::path(scriptName).parent_path() / script[i].substr(9);
        std::vector<std::string> columns;
        for (const std::string& row : Text::Split(Files::Read(file).value(), "\n")) {
            if (row.empty() || row[0] == '#') continue;
            const std::vector<std::string> words = Text::Split(row, "\t");
            if (columns.empty()) {
                columns = words;
                continue;
            }
            for (i = first; i < end; ++i) {
                std::string line = script[i];
                for (size_t column = 0; column < words.size(); ++column)
                    line = Text::Replace(line, "{" + columns.at(column) + "}", words[column]);
                lines.push_back(line);
                numbers.push_back(i + 1);
            }
        }
        i = end;
    }
}

// Takes a line that stands before the game's start; false when it is no such line.
bool Prepare(const std::string& line, Settings& settings, Progress& progress) {
    Words words(line);
    std::string name = words.Next("a command");
    if (name == "seed")
        settings.start.seed = int(words.Number("a number"));
    else if (name == "missions")
        settings.missions = true;
    else if (name == "data")
        settings.Here().data = words.Next("a folder");
    else if (name == "device") {
        settings.here = int(words.Number("a number"));
        fs::path& data = settings.Here().data;
        if (data.empty()) data = fmt::format("{}-device-{}", settings.devices[1].data.string(), settings.here);
    } else if (name == "content")
        settings.start.furtherContent.push_back(fs::path(scriptName).parent_path() / words.Next("a folder"));
    else if (name == "without")
        settings.start.missingTexts.push_back(words.Next("a text"));
    else if (name == "with")
        std::erase(settings.start.missingTexts, words.Next("a text"));
    else if (name == "shell") {
        std::string command = line.substr(line.find(' ') + 1);
        if (std::system(fmt::format("cd '{}' && {}", settings.Here().data.string(), command).c_str()) != 0)
            throw std::runtime_error("the command failed");
    } else if (name == "size") {
        settings.width = int(words.Number("a width"));
        settings.height = int(words.Number("a height"));
    } else if (name == "developer")
        settings.start.isDeveloper = true;
    else if (name == "locale")
        setenv("LC_ALL", words.Next("a locale").c_str(), true);
    else if (name == "guides")
        CheatManager::JumpGuide = false;
    else if (name == "clock") {
        std::string to = words.Rest();
        double seconds;
        Clock::SetWallTicks(progress.wallTicks);
        if (Script::IsSpan(to, seconds))
            progress.wallTicks += int64_t(seconds * 1e7);
        else if (std::optional<Date> date = Date::Parse(to)) {
            Date::SetNow(*date);
            progress.wallTicks = Clock::WallTicks();
        } else
            throw std::runtime_error(to + " is no date");
    } else
        return false;
    return true;
}

// Waits until the game's process ends, or is left for another device. Whenever else it has stopped itself, the player's
// data is copied as a crash right then would leave it.
int Await(const Device& device, Settings& settings, Progress& progress) {
    int state;
    while (waitpid(device.game, &state, WUNTRACED) == device.game && WIFSTOPPED(state) && !progress.isLeft) {
        fs::path copy = fmt::format("{}-copy-{:03}", device.data.string(), settings.copies.size() + 1);
        fs::copy(device.data, copy, fs::copy_options::recursive);
        settings.copies.push_back(copy);
        kill(device.game, SIGCONT);
    }
    return state;
}

// The machine's clock may be wrong, and then the game goes by its own.
int64_t behind = 0;
int64_t MachineTicks() { return Clock::WallTicks() - behind; }

// Until the script comes back. For the game that is as if the machine had slept.
void Leave(Progress& progress) {
    Player::AwaitWorkers();
    int64_t since = progress.wallTicks = MachineTicks();
    progress.isLeft = true;
    raise(SIGSTOP);
    Clock::Drive(double(std::max(progress.wallTicks - since, int64_t(0))) * 1e-7);
}

void UseService(const fs::path& folder) {
    std::string deployment = Resources::Text("settings/Deployment").value();
    Resources::AddText("settings/Deployment",
                       Text::Replace(deployment, "folder=\"\"", fmt::format("folder=\"{}\"", folder.string())));
}

// Plays until the script or the game is over. Whether all went well.
bool Play(Settings& settings, Progress& progress) {
    System::opensUrls = false;
    Clock::Drive(0);
    Clock::SetWallTicks(progress.wallTicks);
    Files::SetDataFolder(settings.Here().data);
    Screen::Resize(settings.width, settings.height);
    auto isWithoutMistake = [&] {
        std::string mistake = Script::Mistake();
        return mistake.empty() || Tell(progress.line, "there was an error: " + mistake);
    };
    try {
        Missions::comeWithoutGuides = settings.missions;
        StartGame(settings.start);
        behind = Clock::WallTicks() - progress.wallTicks;
        if (settings.here != 1) UseService(fs::absolute(settings.devices[1].data));
        CheatManager::Instance()->IsOpenDebug = true;
        CheatManager::Instance()->SetDebugTool();
        for (; progress.line < lines.size(); ++progress.line) {
            const std::string& line = lines[progress.line];
            if (line == "kill") {
                progress.wallTicks = MachineTicks();
                std::_Exit(isWithoutMistake() ? 0 : 1);
            }
            if (line == "quit")
                Frame::Quit();
            else if (line.starts_with("device "))
                Leave(progress);
            else if (!line.empty())
                Script::Do(line);
            if (Frame::IsQuitting()) break;  // a button may end the game too
        }
        progress.wallTicks = MachineTicks();
        Scene::TellQuitting();
        Worker::EndAll();
    } catch (const std::exception& error) {
        fs::path shot = fs::path(scriptName).stem().string() + "-failed.png";
        Player::Shoot(shot.string());
        return Tell(progress.line, fmt::format("{} (see {})", error.what(), fs::absolute(shot).string()));
    }
    return isWithoutMistake();
}

// A script from its first line to its last, on all devices.
class Performance {
public:
    Performance() : progress(Shared<Progress>()) {
        char name[] = "/tmp/kessary-XXXXXX";
        settings.devices[1].data = temporary = mkdtemp(name);
        progress.wallTicks = Date(2026, 3, 4, 10).ToUnixSeconds() * TimeSpan::second;
    }
    ~Performance() {
        std::error_code ignored;
        fs::remove_all(temporary, ignored);
        for (const auto& [number, device] : settings.devices) {
            if (device.game) kill(device.game, SIGKILL);
            if (device.data.string().starts_with(temporary)) fs::remove_all(device.data, ignored);
        }
        for (const fs::path& copy : settings.copies) fs::remove_all(copy, ignored);
    }

    // Whether all went well.
    bool Run() {
        bool isWell = true;
        try {
            WriteOutRows();
            while (isWell && progress.line < lines.size()) isWell = Take(lines[progress.line++]);
        } catch (const std::exception& error) {
            isWell = Tell(progress.line - 1, error.what());
        }
        if (!isWell && loop.line) KeepCopy();
        return isWell;
    }

private:
    bool Take(const std::string& line) {
        if (line == "each copy") loop = {progress.line, 0, settings.Here().data, progress.wallTicks};
        if (line == "each copy" || line == "end") {
            TakeNextCopy();
            return true;
        }
        // A button may have ended the game before its `quit`.
        if (line.empty() || line == "start" || line == "quit") return true;
        if (Prepare(line, settings, progress) && !settings.Here().game) return true;
        --progress.line;
        return PlayHere();
    }

    void TakeNextCopy() {
        progress.wallTicks = loop.wallTicks;
        if (loop.next < settings.copies.size()) {
            settings.Here().data = settings.copies[loop.next++];
            progress.line = loop.line;
            return;
        }
        settings.Here().data = loop.data;
        loop = {};
        for (const fs::path& copy : std::exchange(settings.copies, {})) fs::remove_all(copy);
    }

    // Starts the game, or wakes it, until it ends or the script goes on at another device.
    bool PlayHere() {
        Device& device = settings.Here();
        std::fflush(nullptr);
        if (device.game)
            kill(device.game, SIGCONT);
        else if (device.game = fork(); device.game == 0)
            std::_Exit(Play(settings, progress) ? 0 : 1);
        const int state = Await(device, settings, progress);
        if (std::exchange(progress.isLeft, false)) return true;
        device.game = 0;
        if (WIFSIGNALED(state)) Tell(progress.line, fmt::format("the game crashed: {}", strsignal(WTERMSIG(state))));
        ++progress.line;  // quit or kill
        return WIFEXITED(state) && WEXITSTATUS(state) == 0;
    }

    // The one with which something went wrong.
    void KeepCopy() const {
        const fs::path kept = fs::path(scriptName).stem().string() + "-failed";
        fs::remove_all(kept);
        fs::copy(settings.copies[loop.next - 1], kept, fs::copy_options::recursive);
        std::fprintf(stderr, "It was copy %zu of %zu, see %s\n", loop.next, settings.copies.size(),
                     fs::absolute(kept).c_str());
    }

    Settings settings;
    Progress& progress;
    std::string temporary;
    // What stands between `each copy` and `end` is played from each copy, then the player goes on with his own data.
    struct {
        size_t line = 0, next = 0;
        fs::path data;
        int64_t wallTicks = 0;
    } loop;
};

void ReadScript(std::istream& from) {
    for (std::string line; std::getline(from, line);) {
        size_t first = line.find_first_not_of(" \t"), last = line.find_last_not_of(" \t\r");
        lines.push_back(first == line.npos || line[first] == '#' ? "" : line.substr(first, last + 1 - first));
    }
    while (!lines.empty() && lines.back().empty()) lines.pop_back();
}

// The same everywhere, unless told otherwise.
void SetUp() {
    CheatManager::JumpGuide = true;
    setenv("TZ", "UTC", 0);
    setenv("LC_ALL", "en", 0);
    // `shell` finds the programs beside this one, and what lies beside the script.
    const std::string programs = fs::canonical("/proc/self/exe").parent_path();
    setenv("PATH", fmt::format("{}:{}", programs, getenv("PATH")).c_str(), 1);
    setenv("SCRIPTS", fs::absolute(scriptName).parent_path().c_str(), 1);
}

}  // namespace

int main(int count, char** arguments) {
    if (count > 2 || (count == 2 && arguments[1][0] == '-')) {
        std::fputs(Script::Help(), stdout);
        return count > 2 ? 2 : 0;
    }
    if (count == 2) {
        scriptName = arguments[1];
        std::ifstream file(scriptName);
        if (!file) return Tell(0, "there is no such script"), 2;
        ReadScript(file);
    } else
        ReadScript(std::cin);
    SetUp();
    return Performance().Run() ? 0 : 1;
}
