// The game itself: how long it takes to start, and the memory it needs; what a frame costs the processor, without
// rasterising, on an island of 3,000 things and 300 dragons; and an evening on such an island when events, passes and a
// race run. It is played in processes of its own, without guides.
#include "bench/Playing.h"

#include <benchmark/benchmark.h>
#include <unistd.h>

#include <cstring>
#include <ctime>
#include <fstream>

#include "engine/host/Clock.h"
#include "engine/host/Screen.h"
#include "engine/input/Input.h"
#include "engine/io/Files.h"
#include "engine/io/MainThread.h"
#include "engine/render/Renderer.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/text/Text.h"
#include "engine/ui/Toggle.h"
#include "features/activities/track/TrackedEvent.h"
#include "features/creatures/Monster.h"
#include "features/decoration/HaskObjectDefinitionManager.h"
#include "features/decoration/MarketInputManager.h"
#include "game/assets/ABGameManager.h"
#include "game/assets/ABMgr.h"
#include "game/board/Board.h"
#include "game/board/CameraManager.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/LoadSequence.h"
#include "game/core/Spectator.h"
#include "game/core/StartGame.h"
#include "game/core/framework/ServiceLocator.h"
#include "game/devtools/CheatManager.h"
#include "game/economy/IslandLevels.h"
#include "game/lands/TravelManager.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/save/storage/IPersistencyService.h"
#include "tests/drive/Player.h"

namespace fs = std::filesystem;

namespace {

// Plays the real game in child processes and turns what they measured into benchmark results. A
// benchmark asks for its result through Played, which starts this program again with --play; there
// PlayAlone picks one of the Play functions, lets it fill a result and writes that to a file,
// which the parent reads back. Results travel as raw bytes, so these structs may hold plain values
// only, no strings or vectors. A result of zeros means that the game broke off, and Report shows
// it as an error.
constexpr int side = 60, things = 3000, dragons = 300, blockWidth = 5, blockHeight = 4;

// All times are milliseconds.
struct Times {
    // A median of 0 is the sign of failure for Report, so a real measurement has to be above it.
    double median = 0, worst = 0;
};
struct Start {
    double firstScreen = 0, island = 0, longestFrame = 0, megabytes = 0;
    char steps[500] = "";  // which parts of the loading take longest
};
struct Frames {
    Times resting, dragging, merging, wandering, working, saving;
};
struct Furnishing {
    Times dragging, editing;
};
struct Groups {
    double island = 0, entering = 0;
};
// megabytes is taken while islands are visited for the first time, megabytesLater on later rounds.
// A growing gap between them shows memory that isn't given back.
struct Evening {
    double island = 0, megabytes = 0, megabytesLater = 0;
    int running = 0;  // events, passes and races
    Times resting;
};

// Seconds and nanoseconds joined to milliseconds: 2 s and 500,000 ns are 2000.5. CLOCK_MONOTONIC
// serves where waiting counts, CLOCK_THREAD_CPUTIME_ID where only this thread's own work does.
double Now(clockid_t clock) {
    timespec now;
    clock_gettime(clock, &now);
    return double(now.tv_sec) * 1e3 + double(now.tv_nsec) * 1e-6;
}

// ---- the island ----

// A block of flowers to merge in the middle; around it all is full of things that don't merge with them.
void WriteIsland(const fs::path& folder) {
    fs::create_directories(folder / "levels");
    fs::create_directories(folder / "tables");
    std::ofstream level(folder / "levels/Level_Home.txt"), table(folder / "tables/_Data_Levels.changes.tsv");
    table << "Level ID\tBoardPoint\nLevel_Home\t\n";
    // Gives letters to what the three maps below use: first the ground, then the objects, last the
    // place of the camera.
    level << "g ground Cell_Grass/Cell_Meadow\n@ camera\nA object Flower_1\nB object Flower_3\nC object Rock_2\n"
             "D object Tree_2\nE object Magic_Coin_1_Root\nmap\n";
    for (int y = 0; y < side; ++y) level << std::string(side, 'g') << '\n';
    level << "map\n";
    // 3000 less the 20 flowers of the block: 2980 for the cells around it.
    int left = things - blockWidth * blockHeight;
    for (int y = 0; y < side; ++y) {
        for (int x = 0; x < side; ++x) {
            int column = x - side / 2, row = y - side / 2;
            bool isInBlock = column >= 0 && column < blockWidth && row >= 0 && row < blockHeight;
            // The block and a rim one cell wide, 7 by 6. The rim stays empty, so that the block
            // touches nothing else.
            bool isBeside = column >= -1 && column <= blockWidth && row >= -1 && row <= blockHeight;
            // `left` goes down only for cells outside the rim. There are 3600 - 42 = 3558 of them,
            // so the last 578 stay free, at the end of the map, and give creatures open land. x +
            // 2 * y makes neighbours differ: to the right the letter moves on by one, a line
            // further by two, so no two alike touch along a side.
            level << (isInBlock ? 'A' : isBeside || left-- <= 0 ? '.' : "BCDE"[(x + 2 * y) % 4]);
        }
        level << '\n';
    }
    level << "map\n";
    for (int y = 0; y < side; ++y) {
        std::string row(side, '.');
        if (y == side / 2) row[side / 2] = '@';
        level << row << '\n';
    }
}

// Islands for download, each with a map, a chain of twelve things, levels and texts.
void WriteGroups(const fs::path& folder, int count) {
    // With a count of 50 the groups are A201 to A250; PlayGroups asks for the last one.
    for (int number = 201; number < 201 + count; ++number) {
        fs::path group = folder / fmt::format("groups/A{}", number);
        // The stream is a temporary, so the file is closed and complete when the statement ends.
        auto write = [&](const std::string& file, const std::string& text) {
            fs::create_directories((group / file).parent_path());
            std::ofstream(group / file) << text;
        };
        std::string level = fmt::format("Level_Activity_{}", number), kinds, merges, levels, texts;
        for (int i = 1; i <= 12; ++i) {
            std::string kind = fmt::format("Pearl{}_{}", number, i);
            kinds += fmt::format("{0}\tObj/Name/{0}\tObj/Chain/Pearl{1}\t{2}\t{2}\tCommon\tResourcesObject\t{3}\n",
                                 kind, number, i, level);
            // Eleven merges for twelve things, as the last has nothing to become.
            if (i < 12) merges += fmt::format("{}\tPearl{}_{}\n", kind, number, i + 1);
            levels += fmt::format("{}\t{}\t{}\t1,4\t20,5\n", level, i, 10 * i);
            texts += fmt::format("Obj/Name/{}\tPearl {}\t珍珠{}\n", kind, i, i);
        }
        write("group.txt", "# For measuring.\n");
        write("tables/_Data_Object Definitions.tsv",
              "Prefab\tKey - Name\tKey - Chain\tChain Order\tiLvl\tRarity\tCategories\tLevelName\n" + kinds);
        write("tables/_Data_Combos.tsv", "Match Input Item\tDefault Output\n" + merges);
        write("tables/_Data_LevelExp.tsv", "LevelName\tLevel\tNextNeedExp\tRewardIDList\tRewardCountList\n" + levels);
        write("tables/_Data_Levels.tsv",
              "Level ID\tVer\tSaveKey\tIsActivitiLevel\n" + fmt::format("{0}\t1\t{0}\tx\n", level));
        write("texts/Pearls.tsv", texts);
        write("levels/" + level + ".txt", "g ground Cell_Grass/Cell_Meadow\nmap\ngggg\ngggg\ngggg\ngggg\n");
    }
}

// ---- playing ----

// One frame: what it costs but for the graphics card's part. What works beside it isn't the frame's.
double Frame() {
    // Waits before the clock is read, so that threads still at work neither disturb the frame nor
    // leave their results to chance. The thread's processor time then leaves out sleeping and the
    // work of other threads.
    Player::AwaitWorkers();
    double begin = Now(CLOCK_THREAD_CPUTIME_ID);
    Player::Step();
    Renderer::Sort();
    Renderer::Fill();
    return Now(CLOCK_THREAD_CPUTIME_ID) - begin;
}

// Takes a copy to sort. For 180 times the median is the one at index 90. There must be at least
// one time.
Times Of(std::vector<double> times) {
    std::sort(times.begin(), times.end());
    return {times[times.size() / 2], times.back()};
}

template <class Each>
Times Measure(double seconds, Each&& each) {
    // Seconds of the game, not of the wall: 3 means 180 frames, however long they take. `each`
    // acts before its frame and outside the measured span, so that finding buttons and placing
    // touches costs nothing.
    std::vector<double> frames;
    for (int i = 0; i < int(seconds * 60); ++i) {
        each(i);
        frames.push_back(Frame());
    }
    return Of(frames);
}
Times Rest(double seconds) {
    return Measure(seconds, [](int) {});
}

void BeginToPlay(
    const GameStart& start, Start& times, const std::function<void()>& onceBaked = [] {}) {
    // Wall time, since a player also waits for what other threads load.
    double begin = Now(CLOCK_MONOTONIC);
    StartGame(start);
    // Runs after StartGame and before the first frame, the moment to put files in place that the
    // loading will look for.
    onceBaked();
    while (!Player::Find("Guest")) Frame();
    times.firstScreen = Now(CLOCK_MONOTONIC) - begin;
    Player::Wait(0.5);  // until it knows what was agreed to before
    const SceneObject& agreement = *Player::Find("Box");
    // Tapped only if it is off: with saved data from an earlier play it may be on, and a tap would
    // turn it off.
    if (!agreement.Get<Toggle>()->IsOn()) Player::Tap(*Player::PlaceOf(agreement));
    Player::Tap(*Player::PlaceOf(*Player::Find("Guest")));
    // Starts afresh after the tap, so that the two times don't overlap and the half second of
    // waiting is in neither.
    begin = Now(CLOCK_MONOTONIC);
    while (Spectator::Level().empty()) {
        if (Now(CLOCK_MONOTONIC) - begin > 60e3) throw std::runtime_error("the island never comes");
        // If the game asks whether it may download, the answer is yes; otherwise this loop would
        // run into its limit of 60 seconds.
        if (SceneObject* download = Player::Find("InitPop/Okay")) Player::Tap(*Player::PlaceOf(*download));
        times.longestFrame = std::max(times.longestFrame, Frame());
    }
    times.island = Now(CLOCK_MONOTONIC) - begin;
}

// Memory that the process really occupies, from Linux's own report in kB: 524288 there gives 512.
// Without that line the result is 0.
double Megabytes() {
    std::ifstream status("/proc/self/status");
    double kilobytes = 0;
    for (std::string word; status >> word;)
        if (word == "VmRSS:") status >> kilobytes;
    return kilobytes / 1024;
}

void PlayStart(Start& result, const fs::path& folder) {
    BeginToPlay({}, result);
    Player::Wait(3);
    Player::Shoot((folder / "shot.png").string());  // the drawings are in memory from now on
    // Read before the loading is repeated below, which could add to it.
    result.megabytes = Megabytes();

    // Carries out the loading steps a second time, now one by one and with the clock beside them.
    // A loader is called until it reports 1. If one throws, Guard ends it and the next follows, so
    // that one failure doesn't cost the whole result.
    std::vector<std::pair<double, const char*>> steps;
    for (const LoadStep& step : LoadSequence::Steps()) {
        double begin = Now(CLOCK_MONOTONIC);
        for (const Loader& each : step.loaders)
            Guard(each.name, [&] {
                while (each.load() < 1) {
                }
            });
        steps.emplace_back(Now(CLOCK_MONOTONIC) - begin, step.name);
    }
    // Sorting from the back puts the longest first. The loop below takes five, so there must be at
    // least that many steps.
    std::sort(steps.rbegin(), steps.rend());
    std::string text;
    for (size_t i = 0; i < 5; ++i) text += fmt::format("{}{} {:.1f}", i ? ", " : "", steps[i].second, steps[i].first);
    // Copies at most 499 characters. The last byte stays zero from the initialiser, so a longer
    // text is cut off but still ends properly.
    std::strncpy(result.steps, text.c_str(), sizeof(result.steps) - 1);
}

void AddDragons() {
    const char* kinds[]{"Dragon_Meadow_1_Root", "Dragon_Meadow_2_Root", "Dragon_Meadow_3_Root"};
    for (int i = 0; i < dragons; ++i)
        if (DrawnObject* dragon = DrawnObject::Create(kinds[i % 3]))
            dragon->SetRootPosition(Board::Instance()->GetRandomPointOnOpenLand());
}

void PlayFullBoard(Frames& result, const fs::path& folder) {
    auto finger = [](int x, int y) { return *Player::PlaceOf(*Spectator::CellPlace(x, y)); };
    WriteIsland(folder / "island");
    Start start;
    BeginToPlay({{folder / "island"}, 1}, start);
    CameraManager::Instance()->SetZoom(CameraManager::Instance()->zoomMax);
    // Three seconds to calm down, which aren't kept, then three that are.
    Rest(3);
    result.resting = Rest(3);

    // A flower of the block goes round above the others, then is let go on the next one.
    int x = side / 2 + 2, y = side / 2 - 3;
    Vec2 from = finger(x, y), to = finger(x - 1, y);
    // The finger goes down and a frame passes before it moves, so that the flower is taken up
    // first.
    Input::PutTouch(0, from, true);
    Frame();
    result.dragging = Measure(3, [&](int frame) {
        float angle = float(frame) / 40;
        Input::PutTouch(0, from + Vec2{std::cos(angle), std::sin(angle)} * 200, true);
    });
    // Held over the neighbour for ten frames, then lifted. The rest of the three seconds covers
    // the merge and what it sets off.
    result.merging = Measure(3, [&](int frame) { Input::PutTouch(0, to, frame < 10); });
    int made = 0;
    for (const Spectator::Thing& each : Spectator::Things()) made += each.name == "Flower_2";
    // Five flowers give two of the next kind, so 20 give 8. Another number means that the measured
    // frames held a different merge or none.
    if (made != 8) throw std::runtime_error(fmt::format("a merge of 20 gave {}", made));

    // Dragons that first only fly about, and then work.
    AddDragons();
    // With no harvester allowed the dragons stay idle. Raising the number to 300 later puts the
    // same dragons to work, so both measurements have the same crowd. Eight seconds before each
    // let them settle.
    Monster::s_baseNumConcurrentHarvesters = 0;
    Rest(8);
    result.wandering = Rest(3);
    Monster::s_baseNumConcurrentHarvesters = dragons;
    Rest(8);
    result.working = Rest(3);
    // Without this check, idle dragons would pass for working ones in the result.
    if (Monster::CountNumInState(Enums::MonsterStateID::Harvest) < 10) throw std::runtime_error("no dragon works");

    // The game saves itself each minute, and here each second.
    ServiceLocator::Instance()->GetService<IPersistencyService>()->SetInt("autoSaveInterval", 1, true);
    std::vector<double> saves;
    // 1.05 seconds are 63 frames, slightly more than the interval between saves, so that a save
    // falls into each stretch. The worst frame of a stretch is taken for the one with the save,
    // and the median is then over ten of them.
    for (int i = 0; i < 10; ++i) saves.push_back(Rest(1.05).worst);
    result.saving = Of(saves);
}

// An island that is downloaded has to be fetched and entered before it can be loaded; the others
// are loaded at once. Frames go on during the download, since it advances with them.
void GoTo(const std::string& island) {
    if (ABGameManager::IsABLevel(island)) {
        IABGroup* group = ABGameManager::GetGroupByGameLevelName(island);
        group->Download();
        while (group->State == ABLoadingState::LOADING) Frame();
        group->Enter();
    }
    Game::Instance()->LoadLevel(island);
    if (!Player::WaitFor([&] { return Spectator::Level() == island; }, 30))
        throw std::runtime_error(island + " never comes");
}

// On the island to furnish, with 300 pieces on it: one goes round over the others, then pieces are placed and turned.
void PlayFurnishing(Furnishing& result, const fs::path&) {
    Start start;
    BeginToPlay({}, start);
    GoTo("Level_HaskIsland");
    const std::string kind = "Assets\\AB\\F0011\\Prefab\\SeaBreeze_Lamp.prefab";
    for (int i = 0; i < 300; ++i)
        if (DrawnObject* piece = DrawnObject::Create(kind))
            piece->SetRootPosition(Board::Instance()->GetRandomPointOnOpenLand());
    // A supply in the bag, from which the dragging and placing below draw.
    for (int i = 0; i < 20; ++i) HaskObjectDefinitionManager::Instance()->SetHaskObjectInBag(kind);
    Rest(3);
    // Checked after three seconds, when pieces that found no room have had time to disappear.
    if (DrawnObject::ObjectsOf(MatchObjectDefinition::Find(kind)).size() < 300)
        throw std::runtime_error("the island is too small");
    auto placeOf = [](const char* name) {
        SceneObject* found = Player::Find(name);
        if (!found) throw std::runtime_error(fmt::format("there is no {}", name));
        return *Player::PlaceOf(*found);
    };
    Player::Tap(placeOf("haskBagBtn"));
    Rest(2);

    const Vec2 from = placeOf("HomeTownBagPanel/Item#1"), middle{640, 420};
    result.dragging = Measure(3, [&](int frame) {
        float angle = float(frame) / 40;
        // Two frames on the item to take hold of it, then in a circle round the middle of the
        // window.
        Input::PutTouch(0, frame < 2 ? from : middle + Vec2{std::cos(angle), std::sin(angle)} * 150, true);
    });
    if (!MarketInputManager::Instance()->Held()) throw std::runtime_error("no piece came out of the bag");
    // Six seconds are three rounds of 120 frames. The piece in hand is let go at frame 0; in each
    // round a button is pressed at 30, 60 and 90 and let go five frames later. A button that isn't
    // there is passed over.
    result.editing = Measure(6, [&](int frame) {
        if (frame == 0) Input::PutTouch(0, middle, false);
        for (auto [at, name] : {std::pair(30, "Flip"), std::pair(60, "Flip"), std::pair(90, "Store")})
            if (frame % 120 == at || frame % 120 == at + 5)
                if (SceneObject* button = Player::Find(fmt::format("Ui_InWorld_ProgressMeter_HaskEditorUI/{}", name)))
                    Input::PutTouch(0, *Player::PlaceOf(*button), frame % 120 == at);
        // From the second round on a new piece is first pulled out of the bag: at frame 130 the
        // finger is halfway, and at 140 it lifts in the middle. The first round needs none, as a
        // piece is already held.
        if (frame > 100 && frame % 120 < 25)
            Input::PutTouch(0, from + (middle - from) * (float(frame % 120) / 20), frame % 120 < 20);
    });
}

// How much longer the start takes with fifty islands on offer, and what it takes to open one.
void PlayGroups(Groups& result, const fs::path& folder) {
    WriteGroups(folder / "islands", 50);
    Start start;
    // Their tables were downloaded before.
    BeginToPlay({{folder / "islands"}}, start, [] {
        for (const auto& each : fs::recursive_directory_iterator(Resources::Folders().back() / "groups"))
            if (each.path().extension() == ".ab") {
                // Copies each file to the folder where downloads are kept, in a subfolder with the
                // group's name in capitals and without the ending .ab. The game then finds them
                // there and the start doesn't include the downloads.
                fs::path group = QGameResItem::Folder() / Text::ToUpper(each.path().parent_path().filename().string());
                fs::create_directories(group);
                fs::copy_file(each.path(), group / each.path().stem());
            }
    });
    result.island = start.island;
    IABGroup* bay = ABMgr::Inst()->GetABGroup("A101");
    bay->Download();
    while (bay->State == ABLoadingState::LOADING) Frame();
    // The download is over by now, so this is the time of Enter alone.
    double begin = Now(CLOCK_MONOTONIC);
    bay->Enter();
    result.entering = Now(CLOCK_MONOTONIC) - begin;
    // If the last of the fifty is missing, the start was measured without them.
    if (ABMgr::Inst()->GetABGroup("A250") == nullptr) throw std::runtime_error("the islands aren't on offer");
}

// A Friday on which the puzzle, the feast, the beach, the home island's pass and its race run.
const Date friday{2026, 3, 13, 18, 0, 0};

// Up to thirty times it closes a window or, if none is open, waits a second for a late one. Then
// the scene is told that the game quits, as the process ends without destructors and what is to be
// saved must be saved before.
void Quit() {
    for (int i = 0; i < 30; ++i)
        if (!Player::CloseWhatIsOpen()) Player::Wait(1);
    Scene::TellQuitting();
}
// In the morning the island grows up.
void PlayMorning(Evening&, const fs::path& folder) {
    WriteIsland(folder / "island");
    // 18:00 less ten hours is 8:00. The three plays of this day share one data folder, so each
    // goes on from what the one before saved.
    Date::SetNow(friday.AddHours(-10));
    Start start;
    BeginToPlay({{folder / "island"}, 1}, start);
    int points = 0;
    // The sum of what levels 1 to 19 need, which is enough to reach level 20. Each of them must
    // have its entry in the table.
    for (int level = 1; level < 20; ++level) points += IslandLevels::GetExpData("Level_Home", level)->NextNeedExp;
    Game::CurrentLevel()->UpdatePointsCount(points);
    AddDragons();
    Quit();
}
// At noon the events' files come, and the events begin.
void PlayNoon(Evening&, const fs::path& folder) {
    Date::SetNow(friday.AddHours(-6));
    Start start;
    BeginToPlay({{folder / "island"}, 1}, start);
    Quit();
}

// Ten minutes with their saves and a copy for the account, then a day on which each hour leads to another island and
// back.
void PlayEvening(Evening& result, const fs::path& folder) {
    Date::SetNow(friday);
    Start start;
    BeginToPlay({{folder / "island"}, 1}, start);
    result.island = start.firstScreen + start.island;
    CameraManager::Instance()->SetZoom(CameraManager::Instance()->zoomMax);
    Player::Wait(10);
    // Closing one window may bring up the next, so this goes on until none is left.
    while (Player::CloseWhatIsOpen()) {
    }
    for (TrackedEvent* each : TrackedEvent::All()) result.running += each->IsInTime();
    // Shows that the saves of morning and noon took effect: about 745 of the rocks were laid out,
    // a quarter of 2980, and at least 500 must still be there.
    if (result.running < 5 || DrawnObject::ObjectsOf(MatchObjectDefinition::Find("Rock_2")).size() < 500)
        throw std::runtime_error("the island isn't full-grown");
    // 610 seconds are 36,600 frames. Windows that pop up are closed once a second, so that they
    // don't cover the resting island for long.
    result.resting = Measure(610, [](int frame) {
        if (frame % 60 == 0) Player::CloseWhatIsOpen();
    });

    std::vector<std::string> islands{"Level_Townland", "Level_HaskIsland"};
    for (const Land& land : Lands)
        if (land.past != LandType::None && TravelManager::IsReachable(land.type))
            islands.push_back(TravelManager::On(land.type).level);
    for (size_t hour = 0; hour < 24; ++hour) {
        // Moves the clock on by an hour at once, so that what depends on the time of day changes
        // between the visits.
        Clock::Drive(3600);
        // The list is gone through in turn. With five islands, hours 0 to 4 write megabytes and
        // the others megabytesLater, and the last value of each remains.
        for (const std::string& island : {islands[hour % islands.size()], std::string("Level_Home")}) {
            GoTo(island);
            Player::Wait(2);
            Player::Shoot((folder / "shot.png").string());
        }
        // By then each was there once, and all drawings are in memory.
        (hour < islands.size() ? result.megabytes : result.megabytesLater) = Megabytes();
    }
}

// Each is played by this program started anew, which leaves its result in a file. `before` tells what others play
// first, with the same data.
template <class Result>
const Result& Played(const char* what, const std::vector<const char*>& before = {}) {
    // Played once and then kept, so that several benchmarks can share one play. There is one such
    // result for each type, whatever `what` says, so two different plays must not use the same
    // Result.
    static const Result result = [&] {
        // Named after this process, so that two runs at the same time don't mix. The plays in
        // `before` and the last one get the same folder and so the same saves.
        fs::path folder = fs::temp_directory_path() / fmt::format("playing_bench_{}", getpid());
        std::string self = fs::read_symlink("/proc/self/exe").string();
        Result read{};
        auto play = [&](const char* each) {
            // What the child prints goes to the error output, which keeps it out of the
            // benchmark's table. Exit code 0 means that the play went to its end.
            return std::system(fmt::format("'{}' --play {} '{}' >&2", self, each, folder.string()).c_str()) == 0;
        };
        // Stops at the first play that fails. `read` then keeps its zeros.
        if (std::ranges::all_of(before, play) && play(what))
            std::ifstream(folder / "result", std::ios::binary).read(reinterpret_cast<char*>(&read), sizeof read);
        fs::remove_all(folder);
        return read;
    }();
    return result;
}
const Start& Started() { return Played<Start>("start"); }
const Frames& PlayedFullBoard() { return Played<Frames>("board"); }
const Furnishing& Furnished() { return Played<Furnishing>("furnishing"); }
const Groups& PlayedGroups() { return Played<Groups>("groups"); }
const Evening& PlayedEvening() { return Played<Evening>("evening", {"morning", "noon"}); }

void Report(benchmark::State& state, Times times) {
    // After SkipWithError the loop below runs no pass, so the failure isn't reported as a time.
    if (times.median <= 0) state.SkipWithError("the game broke off");
    // From milliseconds to the seconds that the library expects: 16 becomes 0.016.
    for (auto _ : state) state.SetIterationTime(times.median / 1e3);
    state.counters["worst"] = times.worst;
}

void StartToFirstScreen(benchmark::State& state) { Report(state, {Started().firstScreen}); }
void StartToIsland(benchmark::State& state) {
    // Here the counter "worst" is the longest single frame in processor time, while the main value
    // is the whole wait by the wall clock.
    Report(state, {Started().island, Started().longestFrame});
    state.SetLabel(fmt::format("{}; {:.0f} MB", Started().steps, Started().megabytes));
}
void StartWith50Groups(benchmark::State& state) {
    double more = PlayedGroups().island - Started().island;
    // The two starts vary, and the difference can come out at zero or below. The least value of
    // 0.001 keeps Report from taking that for a failure, while a play that broke off still gives
    // 0.
    Report(state, {PlayedGroups().island > 0 ? std::max(more, 0.001) : 0});
}
void EnterAGroup(benchmark::State& state) { Report(state, {PlayedGroups().entering}); }
void FrameAtRest(benchmark::State& state) { Report(state, PlayedFullBoard().resting); }
void FrameWhileDragging(benchmark::State& state) { Report(state, PlayedFullBoard().dragging); }
void FrameWhileMerging20(benchmark::State& state) { Report(state, PlayedFullBoard().merging); }
void FrameWith300Dragons(benchmark::State& state) { Report(state, PlayedFullBoard().wandering); }
void FrameWith300DragonsAtWork(benchmark::State& state) { Report(state, PlayedFullBoard().working); }
void FrameWhileDraggingFurniture(benchmark::State& state) { Report(state, Furnished().dragging); }
void FrameWhileFurnishing(benchmark::State& state) { Report(state, Furnished().editing); }
void FrameWithASave(benchmark::State& state) { Report(state, PlayedFullBoard().saving); }
void StartToFullGrownIsland(benchmark::State& state) { Report(state, {PlayedEvening().island}); }
void FullGrownIslandAtRest(benchmark::State& state) {
    const Evening& evening = PlayedEvening();
    Report(state, evening.resting);
    state.SetLabel(fmt::format("{} events; {:.0f} MB, {:.0f} MB after a day of changing islands", evening.running,
                               evening.megabytes, evening.megabytesLater));
}
// One iteration for each benchmark here: the value comes from a finished play, and repeating would
// return the same number.
BENCHMARK(StartToFirstScreen)->Iterations(1)->UseManualTime();
BENCHMARK(StartToIsland)->Iterations(1)->UseManualTime();
BENCHMARK(StartWith50Groups)->Iterations(1)->UseManualTime();
BENCHMARK(EnterAGroup)->Iterations(1)->UseManualTime();
BENCHMARK(FrameAtRest)->Iterations(1)->UseManualTime();
BENCHMARK(FrameWhileDragging)->Iterations(1)->UseManualTime();
BENCHMARK(FrameWhileMerging20)->Iterations(1)->UseManualTime();
BENCHMARK(FrameWith300Dragons)->Iterations(1)->UseManualTime();
BENCHMARK(FrameWith300DragonsAtWork)->Iterations(1)->UseManualTime();
BENCHMARK(FrameWhileDraggingFurniture)->Iterations(1)->UseManualTime();
BENCHMARK(FrameWhileFurnishing)->Iterations(1)->UseManualTime();
BENCHMARK(FrameWithASave)->Iterations(1)->UseManualTime();
BENCHMARK(StartToFullGrownIsland)->Iterations(1)->UseManualTime();
BENCHMARK(FullGrownIslandAtRest)->Iterations(1)->UseManualTime();

}  // namespace

// The child's side of Played. It sets up clock, data folder and window size before the game
// starts, plays what was asked for, and ends the process itself, so it doesn't return. A name it
// doesn't know plays the full board.
int PlayAlone(std::string_view what, const char* folder) {
    Clock::Drive(0);
    // Keeps the measuring away from a player's own saves, and lets the plays of one series find
    // each other's.
    Files::SetDataFolder(folder);
    Screen::Resize(1280, 720);
    CheatManager::JumpGuide = what != "start" && what != "groups";
    auto play = [&](auto result, auto how) {
        // Written only if `how` returns. If it throws, Guard reports false, and the exit code
        // tells the parent not to read a file left by an earlier play.
        how(result, folder);
        std::ofstream(fs::path(folder) / "result", std::ios::binary)
            .write(reinterpret_cast<const char*>(&result), sizeof result);
    };
    bool isWell = Guard("the game", [&] {
        if (what == "start")
            play(Start(), PlayStart);
        else if (what == "furnishing")
            play(Furnishing(), PlayFurnishing);
        else if (what == "groups")
            play(Groups(), PlayGroups);
        else if (what == "morning")
            play(Evening(), PlayMorning);
        else if (what == "noon")
            play(Evening(), PlayNoon);
        else if (what == "evening")
            play(Evening(), PlayEvening);
        else
            play(Frames(), PlayFullBoard);
    });
    // The threads end first, so that none is still writing when the process goes. _Exit then
    // leaves out the destructors of global objects, so nothing after the play can change its
    // outcome.
    Worker::EndAll();
    std::_Exit(isWell ? 0 : 1);
}
