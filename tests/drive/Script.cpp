/*
 * Runs a script line by line: Do splits a line into Words, looks up the first in the table of
 * commands and hands the rest to that command, which has to use it up. What is named on the screen
 * is read by ReadPlace, which waits until it can be seen and then acts as the aim for Player.
 * Conditions are read by ReadCondition, and expect compares with what State gathers from the game.
 * A command that fails throws with a sentence for whoever wrote the script; errors that the game
 * logs by itself are found by Mistake, except those that the script has announced.
 */
#include "tests/drive/Script.h"

#include <fmt/ranges.h>

#include <csignal>
#include <sstream>

#include "engine/host/Clock.h"
#include "engine/host/Frame.h"
#include "engine/host/Log.h"
#include "engine/host/Random.h"
#include "engine/host/Screen.h"
#include "engine/input/Collider.h"
#include "engine/io/Files.h"
#include "engine/io/Json.h"
#include "engine/resources/Templates.h"
#include "engine/scene/Scene.h"
#include "engine/text/Date.h"
#include "engine/text/Numbers.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"
#include "features/account/CloudAccount.h"
#include "features/activities/track/EventSpectator.h"
#include "features/decoration/FurnitureSpectator.h"
#include "features/guides/GuideSpectator.h"
#include "features/missions/MissionSpectator.h"
#include "features/oldsaves/BinaryForm.h"
#include "features/oldsaves/TvLocalSaveManager.h"
#include "features/rewards/chests/ChestSpectator.h"
#include "features/rewards/lottery/LotterySpectator.h"
#include "features/shops/purchases/PayUtils.h"
#include "features/shops/purchases/PremiumCurrencyPackDefinition.h"
#include "game/assets/ABGameManager.h"
#include "game/board/Level.h"
#include "game/board/LevelData.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/Spectator.h"
#include "game/goals/GoalManager.h"
#include "game/lands/TravelManager.h"
#include "game/objects/DrawnObject.h"
#include "game/save/storage/TvSyncManager.h"
#include "game/ui/dialogs/PopupManager.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/panels/NormalUIPanel.h"
#include "game/ui/panels/UIUtil.h"
#include "publisher/Films.h"
#include "publisher/ResourceServer.h"
#include "publisher/Store.h"
#include "tests/drive/GreedyPlayer.h"
#include "tests/drive/LivingPlayer.h"
#include "tests/drive/Player.h"

// ---- words ----

Words::Words(const std::string& line) {
    // Words are parted by blanks; one that begins with a quote goes on to the next quote, blanks
    // included, or to the end of the line if there is none. A quote inside a word is a letter like
    // others. std::ws runs before the test for the end, so blanks at the end of a line make no
    // empty word.
    std::istringstream in(line);
    for (std::string word; in >> std::ws && in.peek() != EOF;) {
        if (in.peek() == '"') {
            in.get();
            std::getline(in, word, '"');
        } else
            in >> word;
        words.push_back(word);
    }
}

// what is put into the message, so it has to read well before "is missing": "a place", "a number
// of seconds".
std::string Words::Next(const char* what) {
    if (AreOver()) throw std::runtime_error(fmt::format("{} is missing", what));
    return words[next++];
}

double Words::Number(const char* what) {
    std::string word = Next(what);
    std::optional<double> number = Numbers::ParseDouble(word);
    if (!number) throw std::runtime_error(fmt::format("{} isn't {}", word, what));
    return *number;
}

// Joins with single blanks, whatever stood between the words, and without the quotes. When nothing
// is left it is empty and no error.
std::string Words::Rest() {
    std::string rest;
    while (!AreOver()) rest += (rest.empty() ? "" : " ") + words[next++];
    return rest;
}

// Uses the word up only when it is the one asked for, so a command can try for an optional word
// and read on as if it hadn't.
bool Words::Take(std::string_view word) {
    if (AreOver() || words[next] != word) return false;
    ++next;
    return true;
}

// "+90m" has the number 90 and the unit 60, which makes 5400 seconds. At least a sign, a digit and
// a unit are needed, hence the 3. seconds is left as it was when the answer is false, so the
// caller may read it only after true.
bool Script::IsSpan(const std::string& text, double& seconds) {
    const std::map<char, double> units{{'d', 86400}, {'h', 3600}, {'m', 60}, {'s', 1}};
    if (text.size() < 3 || text[0] != '+' || !units.contains(text.back())) return false;
    std::optional<double> number = Numbers::ParseDouble(text.substr(1, text.size() - 2));
    if (number) seconds = *number * units.at(text.back());
    return number.has_value();
}

namespace {

// ---- what commands are about ----

Spectator::Thing* FindThing(std::vector<Spectator::Thing>& things, std::string name) {
    // For "Tree_1#2" the name is cut to "Tree_1" and wanted is 2: the first match counts it down
    // to 1, the second to 0 and is the answer. "#0" starts below that and finds nothing. The
    // pointer leads into the caller's list and is good as long as that is unchanged.
    int wanted = 1;
    if (size_t mark = name.rfind('#'); mark != name.npos) {
        wanted = std::atoi(name.c_str() + mark + 1);
        name.resize(mark);
    }
    for (Spectator::Thing& each : things)
        if (each.name == name && --wanted == 0) return &each;
    return nullptr;
}

// The middle of a thing; where another one hides that, what can be seen beside it.
std::optional<Vec2> TouchablePart(const SceneObject& thing) {
    // Returns the middle when nothing lies there, when the thing itself does, or when it has no
    // area to search. Else it tries 25 points of the area and takes the first at which the thing
    // is in front. If it is hidden at all of them the middle is the answer after all, and the
    // touch meets what lies over it.
    const std::optional<Vec2> middle = Player::PlaceOf(thing);
    auto under = [](Vec2 place) { return Globals::GetObjectUnderScreenPoint(int(place.x), int(place.y)); };
    const DrawnObject* front = middle ? under(*middle) : nullptr;
    const Collider* area = thing.GetInChildren<Collider>();
    if (!front || !area || &front->Object() == &thing) return middle;
    const Box box = area->Bounds();
    for (float x : {0.5f, 0.3f, 0.7f, 0.1f, 0.9f})
        for (float y : {0.5f, 0.7f, 0.3f, 0.9f, 0.1f}) {
            // The shares leave out the very edge: an area from 2 to 4 is tried at 3, 2.6, 3.4, 2.2
            // and 3.8 across, and for each of these at five heights.
            const Vec3 point{Lerp(box.min.x, box.max.x, x), Lerp(box.min.y, box.max.y, y), box.Center().z};
            const std::optional<Vec2> place = Player::PlaceOf(point, thing.layer);
            const DrawnObject* seen = place ? under(*place) : nullptr;
            if (seen && &seen->Object() == &thing) return place;
        }
    return middle;
}

// Reads one of the ways to name a place, waits until it can be seen, and answers where on the screen.
Vec2 ReadPlace(Words& words, bool isTouched = true) {
    // Each kind of place becomes a function that looks it up anew, since things may appear, move
    // or go between two frames. The function holds its own copy of the name. Only "at" answers at
    // once, for a pixel needs no waiting.
    std::string kind = words.Next("a place"), name;
    std::function<std::optional<Vec2>()> find;
    if (kind == "at") {
        float x = float(words.Number("a number of pixels")), y = float(words.Number("a number of pixels"));
        // Scripts count from the upper left, Player from the lower left: on a screen 1000 high, a
        // y of 100 becomes 900.
        return {x, float(Screen::Height()) - y};
    } else if (kind == "cell") {
        int x = int(words.Number("a column")), y = int(words.Number("a row"));
        name = fmt::format("cell {} {}", x, y);
        find = [x, y] {
            std::optional<Vec3> place = Spectator::CellPlace(x, y);
            return place ? Player::PlaceOf(*place) : std::nullopt;
        };
    } else if (kind == "object") {
        name = words.Next("an object");
        // The list is fetched at every look, because thing points into it and it ends with the
        // call.
        find = [name, isTouched]() -> std::optional<Vec2> {
            std::vector<Spectator::Thing> things = Spectator::Things();
            Spectator::Thing* thing = FindThing(things, name);
            if (!thing || !thing->object) return {};
            return isTouched ? TouchablePart(*thing->object) : Player::PlaceOf(*thing->object);
        };
    } else if (kind == "ui") {
        name = words.Next("a path");
        find = [name] {
            SceneObject* found = Player::Find(name);
            return found ? Player::PlaceOf(*found) : std::nullopt;
        };
    } else
        throw std::runtime_error(fmt::format("a place is an object, a cell, a ui path or at two numbers, no {}", kind));

    // What still moves is waited for, though not long: some things never stand still.
    std::optional<Vec2> place, before;
    // First it has to be seen at all, for which it gets 5 seconds; only this can fail.
    Player::WaitFor([&] { return (place = find()).has_value(); }, 5);
    if (!place) throw std::runtime_error(name + " can't be seen");
    Player::WaitFor(
        [&] {
            // Still means the same place at two looks in a row. exchange puts the new place into
            // before and compares the one that was there; at the first look that is empty, so at
            // least one frame passes. When the thing is gone at a look, before keeps the last
            // place where it was seen, and that is the answer if the time runs out then.
            place = find();
            return place && std::exchange(before, place) == place;
        },
        1);
    return place ? *place : *before;
}

struct Way {
    Vec2 from, to;
};
// Both places are read before the finger goes down, so a drag whose end can't be seen fails
// without having touched anything.
Way ReadWay(Words& words) {
    Vec2 from = ReadPlace(words);
    if (!words.Take("to")) throw std::runtime_error("from WHAT to WHERE");
    constexpr bool isTouched = false;  // what is carried there comes to its cell
    return {from, ReadPlace(words, isTouched)};
}

// ---- what can be known ----

std::vector<std::string> toldRightly;  // errors that the script provokes

// To which of those that come and go the player can sail now, as the map calls them.
std::string OpenIslands() {
    std::string names;
    for (const Land& land : Lands)
        if (land.past != LandType::None && TravelManager::IsReachable(land.type))
            names += (names.empty() ? "" : ", ") +
                     LevelDataManager::LevelData[TravelManager::On(land.type).level]->LevelBanner();
    return names;
}

// A picture of the game at this moment, gathered from the start at each call. The names of its
// members are the paths that scripts write after expect, so renaming one breaks those scripts.
Json State() {
    Json state;
    state["scene"] = Scene::Name();
    state["level"] = Spectator::Level();
    state["date"] = Date::Now().ToText();
    state["panel"] = Spectator::Panel();
    state["dialogs"] = Spectator::Dialogs();
    state["currencies"] = Spectator::Currencies();
    state["islands"] = OpenIslands();
    state["claimed"] = CloudAccount::preMailDelList.size();
    Spectator::View view = Spectator::Camera();
    // The zoom is rounded to a tenth, 1.4567 to 1.5, because expect compares exact text and would
    // trip over the last digits.
    state["view"] = {{"x", view.x}, {"y", view.y}, {"zoom", std::round(view.zoom * 10) / 10}};
    std::map<std::string, int> count;
    std::map<std::string, std::string> cells;
    Json objects = Json::array();
    int strangers = 0;
    for (const Spectator::Thing& each : Spectator::Things()) {
        ++count[each.name];
        // Counts things whose island isn't the number at the end of the level's name. The
        // underscore belongs to the comparison: on a level that ends in _12, a thing of island 2
        // is a stranger though the name ends in 2. Things with island 0 are not counted.
        strangers += each.island && !Spectator::Level().ends_with("_" + std::to_string(each.island));
        // A thing without width takes no cell. A larger one stands here once, under its own x and
        // y, not under each cell that it covers.
        if (each.width > 0) cells[fmt::format("{},{}", each.x, each.y)] = each.name;
        objects.push_back({{"name", each.name},
                           {"x", each.x},
                           {"y", each.y},
                           {"width", each.width},
                           {"height", each.height},
                           {"state", each.state},
                           {"dead", each.isDead}});
    }
    // Has to come before the bag is added below: the member gets a copy with what stands on the
    // island, while count goes on to become the furniture, which also has what lies in the bag.
    // With 2 chairs placed and 1 in the bag, count says 2, furniture 3 and bagged 1.
    state["count"] = count;
    state["belongings"] = Spectator::Belongings();
    state["bag"] = Spectator::Bag();
    // Wherever they are.
    int bagged = 0;
    for (const auto& [name, pieces] : Spectator::Bag()) {
        count[name] += pieces;
        bagged += pieces;
    }
    state["bagged"] = bagged;
    state["furniture"] = count;
    Spectator::Chests chests = Spectator::WonChests();
    state["chests"] = {{"won", chests.won}, {"gems", chests.gems}};
    state["cells"] = cells;
    state["strangers"] = strangers;
    state["objects"] = std::move(objects);
    // Missions stand here under their ids, beside the number of those that are done.
    Json& missions = state["missions"];
    missions["done"] = Spectator::MissionsDone();
    for (const Spectator::Mission& each : Spectator::Missions())
        missions[std::to_string(each.id)] = {{"count", each.count}, {"needed", each.needed}};
    for (const Spectator::Event& each : Spectator::Events())
        state["events"][each.id] = {{"name", each.name},         {"exp", each.exp},       {"levels", each.levels},
                                    {"received", each.received}, {"isOver", each.isOver}, {"isBought", each.isBought}};
    for (const Spectator::Lottery& each : Spectator::Lotteries())
        state["lotteries"][each.name] = {{"draws", each.draws}, {"free", each.freeDraws}, {"misses", each.misses}};
    Json& errors = state["errors"] = Json::array();
    for (const Log::Line& line : Log::Lines())
        if (line.level == Log::Level::Error) errors.push_back(line.text);
    return state;
}

// "objects.0.name"; "length" is that of a list. Missing members are null.
Json Member(const Json& value, const std::string& path) {
    // "objects.0.name" is taken apart from the left: the list, its first entry, that entry's name.
    // At each depth the whole rest is tried as one name before it is cut at the dot, so a member
    // whose name has a dot can be reached.
    if (value.is_object() && value.contains(path)) return value[path];  // names may have dots
    size_t dot = path.find('.');
    std::string key = path.substr(0, dot), rest = dot == path.npos ? "" : path.substr(dot + 1);
    Json member;
    // Nothing here throws: an index beyond the end gives null, and so does a negative one, which
    // becomes a huge size_t. The next depth then finds null in null.
    if (value.is_array() && key == "length")
        member = value.size();
    else if (value.is_array() && Numbers::ParseInt(key) && size_t(*Numbers::ParseInt(key)) < value.size())
        member = value[*Numbers::ParseInt(key)];
    else if (value.is_object() && value.contains(key))
        member = value[key];
    return rest.empty() ? member : Member(member, rest);
}

// ---- the commands ----

// As "no panel NAME 20": what it asks, and for how many seconds.
std::pair<std::function<bool()>, double> ReadCondition(Words& words) {
    // "no panel Shop 20" gives wanted false, the name Shop and 20 seconds. Name and seconds may
    // come in either order; without a number it is 30 seconds. With "no" the wait is over as soon
    // as the test fails, which may be at once.
    bool wanted = !words.Take("no");
    std::string kind = words.Next("a condition"), name;
    double seconds = 30;
    // A guide's id looks like a number of seconds, so it is taken before the loop: "guide 12 5"
    // waits 5 seconds for guide 12, and "guide 5" means the id, with 30 seconds.
    if (kind == "guide" && !words.AreOver()) name = words.Next("a guide");  // a number, too
    while (!words.AreOver()) {
        std::string word = words.Next("");
        if (std::optional<double> number = Numbers::ParseDouble(word))
            seconds = *number;
        else
            name = word;
    }
    // Without a name it asks whether anything is open at all, with one whether it is that.
    auto isNameOr = [name](const std::string& open) { return name.empty() ? !open.empty() : open == name; };
    // The functions copy the name, for they are called long after this function has returned.
    const std::map<std::string, std::function<bool()>> tests{
        {"rest", [=] { return Spectator::IsBoardAtRest(); }},
        {"scene", [=] { return isNameOr(Scene::Name()); }},
        {"level", [=] { return isNameOr(Spectator::Level()); }},
        {"panel", [=] { return isNameOr(Spectator::Panel()); }},
        {"dialog",
         [=] {
             std::vector<std::string> open = Spectator::Dialogs();
             return name.empty() ? !open.empty() : std::find(open.begin(), open.end(), name) != open.end();
         }},
        {"object",
         [=] {
             std::vector<Spectator::Thing> things = Spectator::Things();
             return FindThing(things, name) != nullptr;
         }},
        {"ui", [=] { return Player::Find(name) != nullptr; }},
        {"guide",
         [=] {
             int id = Spectator::ShownGuide().id;
             return name.empty() ? id != 0 : std::to_string(id) == name;
         }},
    };
    auto test = tests.find(kind);
    if (test == tests.end()) throw std::runtime_error(fmt::format("nothing can be waited for that is called {}", kind));
    // The map ends here, so the chosen function is copied into the one that is returned.
    return {[test = test->second, wanted] { return test() == wanted; }, seconds};
}

void Until(Words& words) {
    auto [test, seconds] = ReadCondition(words);
    if (!Player::WaitFor(test, seconds))
        throw std::runtime_error(fmt::format("it didn't come within {} seconds", seconds));
}

void Expect(Words& words) {
    // Compares as text. The wanted words are joined with single blanks, so a text with two in a
    // row can't be matched. Three forms lead here: a label's text, a value of the state, and "as"
    // with a file that the command state wrote.
    std::string path = words.Next("a path"), found;
    if (path == "text") {
        path = words.Next("a path");
        SceneObject* object = Player::Find(path);
        Label* label = object ? object->GetInChildren<Label>() : nullptr;
        if (!label) throw std::runtime_error(path + " shows no text");
        found = label->Text();
    } else
        found = JsonHelper::PlainText(Member(State(), path));
    bool asBefore = words.Take("as");
    std::string wanted = words.Rest();
    if (asBefore) {
        // From two objects the members that are equal are taken out of both. If nothing differs
        // both end up empty and so are equal; otherwise the message shows just what changed.
        // Without the file, value() throws.
        Json now = Member(State(), path), before = Member(Json::parse(Files::Read(wanted).value()), path);
        // Only what differs is told.
        const Json all = now.is_object() && before.is_object() ? now : Json::object();
        // Goes over the copy, for erasing from the object that the loop runs over would break it.
        // What only before has stays in there and shows as a difference.
        for (const auto& [name, value] : all.items())
            if (before.contains(name) && before[name] == value) {
                now.erase(name);
                before.erase(name);
            }
        found = JsonHelper::PlainText(now);
        wanted = JsonHelper::PlainText(before);
    }
    if (found != wanted) throw std::runtime_error(fmt::format("{} is {}, not {}", path, found, wanted));
}

// Taps and drags without sense, on what lies between the bars.
void Fumble(Words& words) {
    auto place = [] {
        float x = Random::Range(0.15f, 0.85f);
        return Vec2{x * float(Screen::Width()), Random::Range(0.15f, 0.85f) * float(Screen::Height())};
    };
    for (int left = int(words.Number("a number of times")); left > 0; --left) {
        Vec2 from = place();
        // The upper bound of Range is left out for whole numbers, so this is 0, 1 or 2: two in
        // three are drags.
        if (Random::Range(0, 3))
            Player::Drag(from, place());
        else
            Player::Tap(from);
    }
}

// Where the title shows, through it.
void EnterGame() {
    // Waits for the title's button or a level, whichever comes first. When there is no button
    // within 5 seconds he is taken to be in the game already.
    SceneObject* guest = nullptr;
    Player::WaitFor([&] { return (guest = Player::Find("Guest")) || !Spectator::Level().empty(); }, 5);
    if (!guest) return;
    // Agreed before the tap on Guest, as a player has to do it.
    if (SceneObject* agreed = Player::Find("Box")) agreed->Get<Toggle>()->Set(true);
    Player::Tap(*Player::PlaceOf(*guest));
    Player::WaitFor([] { return !Spectator::Level().empty(); }, 60);
}

// Does whatever can be done, in no order: taps buttons, the board and beside them, drags, goes back, leaves and
// returns.
void Roam(Words& words) {
    // After each turn the next is drawn anew, with no memory of what is open, so it may well tap
    // on a place that leads nowhere. The whole screen counts, unlike in Fumble, which keeps off
    // the edges.
    auto anywhere = [] {
        const float x = Random::Range(0.0f, 1.0f) * float(Screen::Width());
        return Vec2{x, Random::Range(0.0f, 1.0f) * float(Screen::Height())};
    };
    // Buttons are drawn from all in the scene; one that can't be seen now is replaced by any place
    // on the screen.
    auto button = [&] {
        const std::vector<Button*> all = Scene::FindAll<Button>();
        if (all.empty()) return anywhere();
        return Player::PlaceOf(all[size_t(Random::Range(0, int(all.size())))]->Object()).value_or(anywhere());
    };
    EnterGame();
    // Escape may bring the game to ask whether it may quit. Until he has done with roaming the
    // answer is no, since Player::Step does nothing in a game that quits; afterwards the former
    // answer is back.
    const auto mayQuit = std::exchange(Frame::mayQuit, [] { return false; });
    for (int left = int(words.Number("a number of times")); left > 0; --left) {
        // Of 40 turns about 20 tap a button, 6 tap anywhere, 8 drag, 2 go back, 3 wait for a
        // second and 1 leaves the game for a while.
        const int what = Random::Range(0, 40);
        if (what < 20)
            Player::Tap(button());
        else if (what < 26)
            Player::Tap(anywhere());
        else if (what < 34)
            Player::Drag(anywhere(), anywhere());
        else if (what < 36)
            Player::Press("Escape");
        else if (what < 39)
            Player::Wait(1);
        else {
            Frame::Pause(true);
            // Up to ten minutes go by on the clock without a frame, as on a phone where the game
            // lies in the background.
            Clock::Drive(Random::Range(0.0f, 600.0f));
            Frame::Pause(false);
        }
    }
    Frame::mayQuit = mayQuit;
}

// Opens what a button may never lead to, and what others would have prepared.
void Open(Words& words) {
    // A panel is known by its template under NormalUI/; any other name is shown as a dialog, on
    // top of those that are open.
    auto open = [](const std::string& name) {
        if (Templates::Has("NormalUI/" + name))
            UIUtil::OpenView(UIUtil::GetNormalUIPanel(name));
        else
            PopupManager::Show(name, PopupAdditionMode::STACK);
    };
    std::string name = words.Next("a dialog or panel");
    if (name != "all") return open(name);
    const int times = words.AreOver() ? 0 : int(words.Number("a number of times"));
    for (const std::string& each : Templates::Names()) {
        const SceneObject* source = Templates::Find(each);
        // Templates that are neither a panel nor a dialog are passed over; rows and pieces can't
        // be opened by themselves.
        if (!source->Get<NormalUIPanel>() && !source->Get<IModalDialog>()) continue;
        // Printed and flushed before it opens, so that after a crash the last line tells which one
        // it was.
        std::printf("%s\n", each.c_str());
        std::fflush(stdout);
        // Nine letters are "NormalUI/", which open puts in front again by itself.
        open(each.starts_with("NormalUI/") ? each.substr(9) : each);
        Player::Wait(1);
        // Roam reads its number from words, so it gets a line of its own. With 0 it touches
        // nothing once a level is there.
        Words how(std::to_string(times));
        Roam(how);
        // Several windows may lie over each other by now. Five tries are the limit, so one that
        // won't close doesn't stop the others from being opened.
        for (int tries = 0; tries < 5 && Player::CloseWhatIsOpen(); ++tries) Player::Wait(0.5);
    }
}

// Edits a room at random, by the bag and the buttons over a piece.
void Furnish(Words& words) {
    auto placeOf = [](const std::string& path) {
        SceneObject* found = Player::Find(path);
        return found ? Player::PlaceOf(*found) : std::nullopt;
    };
    auto anywhere = [] {
        float x = Random::Range(0.1f, 0.9f) * float(Screen::Width());
        return Vec2{x, Random::Range(0.35f, 0.95f) * float(Screen::Height())};
    };
    // Picked by a number from 0 to 5, so what stands here twice comes twice as often.
    static constexpr const char* buttons[]{"Flip", "Flip", "PutBack", "Store", "Sure", "Sure"};
    for (int left = int(words.Number("how often")); left > 0; --left) {
        // Of 12 turns 6 press a button over a piece, 3 drag something out of the bag, 1 taps a
        // piece and 2 drag one.
        const int what = Random::Range(0, 12);
        std::optional<Vec2> place;
        // Nothing can be furnished without the bag's panel, so a turn that finds it closed is
        // spent on opening it. That also brings it back when an earlier turn has closed it.
        if (!Player::Find("HomeTownBagPanel")) {
            if ((place = placeOf("haskBagBtn"))) Player::Tap(*place);
            Player::Wait(1);
        } else if (what < 6) {
            place = placeOf(fmt::format("Ui_InWorld_ProgressMeter_HaskEditorUI/{}", buttons[what]));
            if (place) Player::Tap(*place);
        } else if (what < 9) {
            // One of the first seven items; if there are fewer, the place stays empty and the turn
            // does nothing.
            place = placeOf(fmt::format("HomeTownBagPanel/Item#{}", Random::Range(1, 8)));
            if (place) Player::Drag(*place, anywhere());
        } else if (std::vector<Spectator::Thing> things = Spectator::Things(); !things.empty()) {
            place = Player::PlaceOf(*things[size_t(Random::Range(0, int(things.size())))].object);
            if (place && what == 9)
                Player::Tap(*place);
            else if (place)
                Player::Drag(*place, anywhere());
        }
        Player::Wait(0.3);
    }
}

// A level that belongs to a group needs its download first, and Enter comes before the level is
// loaded. Others are loaded straight away. The level has come when Spectator names it, for which
// it has 30 seconds.
void LoadLevel(Words& words) {
    std::string name = words.Next("a level");
    IABGroup* group = ABGameManager::IsABLevel(name) ? ABGameManager::GetGroupByGameLevelName(name) : nullptr;
    if (group) {
        group->Download();
        Player::WaitFor([&] { return group->State == ABLoadingState::COMPLETE; }, 30);
        group->Enter();
    }
    Game::Instance()->LoadLevel(name);
    if (!Player::WaitFor([&] { return Spectator::Level() == name; }, 30))
        throw std::runtime_error(fmt::format("{} can't be played", name));
}

// By the travel map, with the download if it is needed.
void Sail(Words& words) {
    // The quotes keep a path with blanks together as one word.
    auto tap = [](const std::string& what) {
        Words place("ui \"" + what + "\"");
        Player::Tap(ReadPlace(place));
    };
    std::string name = words.Rest(), from = Spectator::Level(), row;
    // Looks through the first 8 rows of the map for the label, and leaves in row the path of the
    // one that fits; all that follows relies on this. A row counts once it shows Go or Here, for
    // until then there is nothing to tap.
    auto isThere = [&] {
        for (int i = 1; i < 9; ++i) {
            row = fmt::format("TravelUIPanel/Island#{}", i);
            SceneObject* label = Player::Find(row + "/Name");
            if (label && label->Get<Label>()->Text() == name)
                return Player::Find(row + "/Go") || Player::Find(row + "/Here");
        }
        return false;
    };
    // Something else may open in between, such as what a pass brings.
    for (int tries = 1; tap("travelObj"), !Player::WaitFor(isThere, 5); ++tries)
        if (tries == 3 || !Player::CloseWhatIsOpen()) throw std::runtime_error("the map doesn't lead to " + name);
    // He is there already, so the map is closed again and nothing is loaded.
    if (Player::Find(row + "/Here")) return tap("TravelUIPanel/Close");
    // The last ones lie below the others.
    SceneObject& island = *Player::Find(row);
    // ReadPlace takes only what is on the screen, so the row has to be scrolled there first. The
    // short wait lets the list move before Go is looked for.
    island.GetInParents<ScrollView>()->CenterOn(island);
    Player::Wait(0.2);
    tap(row + "/Go");
    // Compares with the level that he came from, because the map's name for an island isn't the
    // name of its level.
    auto isLeaving = [&] { return Spectator::Level() != from; };
    Player::WaitFor([&] { return isLeaving() || Player::Find("ABLoadPop"); }, 5);
    // Still here after the wait, so the download has to be agreed to: Load starts it, and the Go
    // under Complete can be tapped when it has ended.
    if (!isLeaving()) {
        tap("ABLoadPop/Load");
        tap("ABLoadPop/Complete/Go");
    }
    if (!Player::WaitFor([&] { return isLeaving() && !Spectator::Level().empty(); }, 30))
        throw std::runtime_error(name + " can't be reached");
}

// What IsSpan doesn't take is read as a date. A span moves the clock on from now, a date sets it
// and may lie in the past.
void SetClock(Words& words) {
    std::string to = words.Rest();
    double seconds;
    if (Script::IsSpan(to, seconds)) return Clock::Drive(seconds);
    std::optional<Date> date = Date::Parse(to);
    if (!date) throw std::runtime_error(to + " is no date");
    Date::SetNow(*date);
}

// What the publisher's server does with downloads from now on.
void SetService(Words& words) {
    // The word enum is needed, for the function of the same name hides the type. The trouble lasts
    // until the next call; without a number it begins after 0 bytes.
    const std::map<std::string, enum ResourceServer::Trouble> troubles {
        {"well", ResourceServer::None},
        {"cut", ResourceServer::Cut},
        {"hold", ResourceServer::Hold},
        {"damage", ResourceServer::Damage},
        {"refuse", ResourceServer::Refuse}
    };
    auto trouble = troubles.find(words.Next("what it does"));
    if (trouble == troubles.end()) throw std::runtime_error("the service can't do that");
    ResourceServer::Trouble(trouble->second, words.AreOver() ? 0 : int64_t(words.Number("a number of bytes")));
}

// How the store and its mails behave from now on.
void SetStore(Words& words) {
    // Each word changes one member and leaves the others, so "late" and "twice" can hold together.
    // "well" sets all of them back, also the delay of mails, which SetMail keeps in the same
    // place.
    std::string how = words.Next("a behaviour");
    if (how == "fails")
        Store::behaviour.fails = true;
    else if (how == "silent")
        Store::behaviour.isSilent = true;
    else if (how == "twice")
        Store::behaviour.answersTwice = true;
    else if (how == "late")
        Store::behaviour.answersAfter = words.Number("a number of seconds");
    else if (how == "well")
        Store::behaviour = {};
    else
        throw std::runtime_error("a store fails, is silent, answers twice, late or well");
}
void SetFilm(Words& words) {
    const std::map<std::string, Films::Behaviour> known{
        {"fails", {.fails = true}}, {"silent", {.isSilent = true}}, {"well", {}}};
    // The whole behaviour is replaced, so unlike the store's, two of them don't add up.
    auto how = known.find(words.Next("a behaviour"));
    if (how == known.end()) throw std::runtime_error("a film fails, is silent, or plays well");
    Films::behaviour = how->second;
}
void SetMail(Words& words) {
    if (!words.Take("late")) throw std::runtime_error("mail late SECONDS");
    Store::behaviour.mailAfter = int(words.Number("a number of seconds"));
}

// The process that started this one makes the copies while this one stands still.
void KeepCopies(Words& words) {
    // From now on each change stops this process by SIGSTOP, until the one that started it has
    // copied the data and sends it on. Run without such a parent it would stand still for good.
    // The plus makes a plain function pointer of the lambda, which the ?: needs beside nullptr.
    // TellChange then asks for the first copy, before anything has changed.
    Files::changed = words.Take("end") ? nullptr : +[] { raise(SIGSTOP); };
    Files::TellChange();
}

// The next goals come when the player asks for them, or with a restart.
void TakeGoals(Words&) {
    Game::CurrentLevel()->Data().TryUpdateActiveGoalSetIfChainsExist();
    GoalManager::HomeLoaded_RefreshHaveObjectGoals();
    GoalManager::RefreshActiveGoals();
}

void ClaimLetters(Words&) {
    // Opens the letters, waits for the list, and taps Take until there is none left. ReadPlace
    // waits each time until the button stands still, so a list that moves up after a claim isn't
    // tapped too early.
    auto tap = [](const char* what) {
        Words place(what);
        Player::Tap(ReadPlace(place));
    };
    tap("ui btnMail");
    // The list has come when a letter can be taken or when the line for no letters has a text.
    // That line's object alone proves nothing, as it is there before the answer.
    auto areListed = [] {
        SceneObject* none = Player::Find("MailUIPanel/Empty");  // without a word until the service has answered
        return Player::Find("MailUIPanel/Take") || (none && !none->GetInChildren<Label>()->Text().empty());
    };
    if (!Player::WaitFor(areListed, 30)) throw std::runtime_error("the letters don't come");
    // left is the limit of 60 taps: if there is still something to take after them, a letter
    // doesn't go away and the command fails instead of running on.
    for (int left = 60; Player::Find("MailUIPanel/Take"); --left) {
        if (!left) throw std::runtime_error("a letter can't be claimed");
        tap("ui MailUIPanel/Take");
    }
    tap("ui MailUIPanel/Close");
}

void BuyPack(Words& words) {
    // Asks the shop's packs first and those of the premium currency after them, so an id that both
    // know is bought from the first.
    std::string id = words.Rest();
    if (const auto* pack = PurchaseShopData::GetDataByShopID(id)) return PayUtils::TryMakePurchase(*pack);
    const auto* pack = PremiumCurrencyPackDefinition::GetBundlePackDefinition(id);
    if (!pack) throw std::runtime_error("nobody sells " + id);
    Billing::TryMakePurchase(*pack);
}

// As the game kept them before it had a database.
void WriteOldSaves(Words& words) {
    // Without a number the largest int stands for the latest format.
    const int format = words.AreOver() ? INT_MAX : int(words.Number("a format"));
    // Saved first, so that the files hold the game as it is now and not as it was at its last
    // save.
    Game::Instance()->SaveCurrentSceneAndPlayerData();
    const TvLocalSaveManager files("");
    // Saves for which there is no binary form are left out.
    for (const std::string& name : TvSyncManager::Instance()->GetFilenames())
        if (const BinaryForm* form = BinaryForm::Of(name))
            files.SaveBinaryData(form->Write(TvSyncManager::Instance()->GetGameState(name), format), name);
}

// The report is printed before the failure is thrown, so that one can see how far he came. stuck
// is empty when he got there, otherwise it is the message.
void Win(Words& words) {
    GreedyPlayer player;
    double most = words.Number("a number of seconds");
    player.Play(most, words.Take("stars"));
    std::puts((Spectator::Level() + ": " + player.Report()).c_str());
    std::fflush(stdout);
    if (!player.stuck.empty()) throw std::runtime_error(player.stuck);
}

void FollowMissions(Words& words) {
    GreedyPlayer player;
    // Read in statements of their own, because C++ doesn't fix the order in which the arguments of
    // a call are worked out; only one may be read within the call.
    int count = int(words.Number("a number of missions"));
    double most = words.Number("a number of seconds");
    player.FollowMissions(count, most, words.Number("a number of seconds"));
    std::puts(fmt::format("missions done (minute):{}; {} merges", player.missions, player.merges).c_str());
    std::fflush(stdout);
    if (!player.stuck.empty()) throw std::runtime_error(player.stuck);
}

// Goes on with missions until the guide shows. 1000 missions are just a high limit, and the pause
// is as long as the whole time, so that in effect the time alone ends it.
void MeetGuide(Words& words) {
    GreedyPlayer player;
    player.untilGuide = int(words.Number("a guide"));
    double most = words.Number("a number of seconds");
    player.FollowMissions(1000, most, most);
    if (!player.stuck.empty()) throw std::runtime_error(player.stuck);
}

// "10h", or "3x20m" and a number of days.
void Live(Words& words) {
    std::string time = words.Next("a number of hours, or visits");
    int count = 0, minutes = 0;
    char unit = 0;
    LivingPlayer player;
    // Each try writes over count and unit. "3x20m" fills all three at the first; "10h" stops there
    // at the missing x, and the second reads 10 and h. "90s" fails both tests, but the second has
    // left 90 in count and s in unit, which the last one uses. For "3x20s" the second leaves x, so
    // it is refused.
    if (std::sscanf(time.c_str(), "%dx%d%c", &count, &minutes, &unit) == 3 && unit == 'm')
        player.Visit(count, minutes, int(words.Number("a number of days")));
    else if (std::sscanf(time.c_str(), "%d%c", &count, &unit) == 2 && unit == 'h')
        player.Play(count);
    else if (unit == 's')
        player.BreakOff(count);
    else
        throw std::runtime_error("live 10h, live 90s, or live 3x20m DAYS");
}

// What the player meets before he can touch the island, and which buttons call him.
void Morning(Words& words) {
    // Closes one panel after the other as they open by themselves, and notes their names. The
    // download's question counts as the first of them, since the player has to answer that, too.
    // In the end the command fails if there were more than most.
    const double most = words.Number("a number of panels");
    std::vector<std::string> panels, marks;
    auto download = [] { return Player::Find("InitPop/Okay"); };
    if (!Player::WaitFor([&] { return !Spectator::Level().empty() || download(); }, 30))
        throw std::runtime_error("the island doesn't come");
    if (SceneObject* button = download()) {
        panels.push_back("download");
        Player::Wait(1);
        Player::Tap(Player::PlaceOf(*button).value());
        if (!Player::WaitFor([] { return !Spectator::Level().empty(); }, 60))
            throw std::runtime_error("the island doesn't come");
    }
    const double start = Clock::GameTime();
    // One name for what is in front: the panel if there is one, else the first dialog, else
    // nothing.
    auto shown = [] {
        const std::vector<std::string> dialogs = Spectator::Dialogs();
        return Spectator::Panel().empty() && !dialogs.empty() ? dialogs.front() : Spectator::Panel();
    };
    // Ends when nothing has opened for 5 seconds, which the printed time leaves out again, or at
    // 20 panels, so that one that keeps coming back doesn't hold it for ever.
    while (panels.size() < 20 && Player::WaitFor([&] { return !shown().empty(); }, 5)) {
        // Noted before it is closed. If it is still shown after the tries below, the next turn
        // counts it again.
        const std::string panel = panels.emplace_back(shown());
        Player::Wait(1);
        Player::CloseWhatIsOpen();
        Player::WaitFor([&] { return shown() != panel; }, 3);  // prizes may fly first
    }
    // A mark counts only when it can be seen: it may exist on a button and be switched off.
    for (HudButton* each : Scene::FindAll<HudButton>())
        if (each->mark && each->mark->IsActiveInTree()) marks.push_back(each->Object().Name());
    std::puts(fmt::format("{}: {} panels in {:.0f} seconds: {}; {} marks: {}", Date::Now().ToText(), panels.size(),
                          Clock::GameTime() - start - 5, fmt::join(panels, ", "), marks.size(), fmt::join(marks, ", "))
                  .c_str());
    std::fflush(stdout);
    if (double(panels.size()) > most) throw std::runtime_error("too many panels");
}

// With "for" the test stays false, so the time ends the run; whatever stuck says then is no
// failure and is cleared. Otherwise a condition has to come true in its time, 30 seconds unless a
// number is given.
void Learn(Words& words) {
    GreedyPlayer player;
    player.works = words.Take("working");
    if (player.works) Player::step = Player::coarseStep;  // for hours
    if (words.Take("for")) {
        player.Learn([] { return false; }, words.Number("a number of seconds"));
        player.stuck.clear();
    } else {
        auto [isOver, seconds] = ReadCondition(words);
        player.Learn(isOver, seconds);
    }
    // Put back before anything is thrown, so that the next command doesn't go on in coarse frames.
    Player::step = Player::shortStep;
    if (!player.stuck.empty()) throw std::runtime_error(player.stuck);
}

// Each function takes just the words that belong to it, in the order of the line, because Do
// refuses what is left over. The lambdas capture nothing, else they wouldn't fit into a plain
// function pointer. A new command goes in here and into the text of Help.
const std::map<std::string, void (*)(Words&)> commands{
    {"wait", [](Words& words) { Player::Wait(words.Number("a number of seconds")); }},
    {"until", Until},
    {"tap", [](Words& words) { Player::Tap(ReadPlace(words)); }},
    {"twice", [](Words& words) { Player::Tap(ReadPlace(words), 0.05, 2); }},
    {"hasty", [](Words&) { Player::usualTaps = 2; }},
    {"hold",
     [](Words& words) {
         // Read first, as the place stands before the seconds in the line.
         Vec2 place = ReadPlace(words);
         Player::Tap(place, words.Number("a number of seconds"));
     }},
    {"drag",
     [](Words& words) {
         auto [from, to] = ReadWay(words);
         Player::Drag(from, to);
     }},
    {"carry",
     [](Words& words) {
         auto [from, to] = ReadWay(words);
         Player::Carry(from, to);
     }},
    {"drop", [](Words&) { Player::Drop(); }},
    {"pinch", [](Words& words) { Player::Pinch(float(words.Number("a factor"))); }},
    {"point", [](Words& words) { Player::Point(ReadPlace(words)); }},
    {"click", [](Words& words) { Player::Click(ReadPlace(words)); }},
    {"wheel", [](Words& words) { Player::Wheel(float(words.Number("a number of steps"))); }},
    {"fumble", Fumble},
    {"roam", Roam},
    {"obey",
     [](Words& words) {
         if (!Player::ObeyGuide()) throw std::runtime_error("no guide shows anything");
     }},
    {"back", [](Words&) { Player::Press("Escape"); }},
    {"press", [](Words& words) { Player::Press(words.Next("a key")); }},
    {"type", [](Words& words) { Player::Type(words.Rest()); }},
    {"open", Open},
    {"level", LoadLevel},
    {"sail", Sail},
    {"win", Win},
    {"play", [](Words& words) { GreedyPlayer().Play(words.Number("a number of seconds")); }},
    {"follow", FollowMissions},
    {"meet", MeetGuide},
    {"learn", Learn},
    {"live", Live},
    {"morning", Morning},
    {"old", WriteOldSaves},
    {"furnish", Furnish},
    {"clock", SetClock},
    {"service", SetService},
    {"store", SetStore},
    {"mail", SetMail},
    {"copies", KeepCopies},
    {"goals", TakeGoals},
    {"letters", ClaimLetters},
    {"buy", BuyPack},
    {"film", SetFilm},
    {"pause", [](Words&) { Frame::Pause(true); }},
    {"resume", [](Words&) { Frame::Pause(false); }},
    {"shot",
     [](Words& words) {
         if (!Player::Shoot(words.Next("a file"))) throw std::runtime_error("the picture can't be written");
     }},
    {"state",
     [](Words& words) {
         if (!Files::Write(words.Next("a file"), State().dump(2) + "\n"))
             throw std::runtime_error("the file can't be written");
     }},
    {"expect", Expect},
    {"told", [](Words& words) { toldRightly.push_back(words.Rest()); }},
};

}  // namespace

// The first error in the log that contains none of the announced texts; empty if there is none.
// The whole log is searched at each call, so a text may be announced after its error came. It then
// covers every error that contains it, not just one, so short texts hide much.
std::string Script::Mistake() {
    for (const Log::Line& line : Log::Lines())
        if (line.level == Log::Level::Error &&
            std::none_of(toldRightly.begin(), toldRightly.end(),
                         [&](const std::string& text) { return line.text.find(text) != line.text.npos; }))
            return line.text;
    return "";
}

// An empty line throws, for a command is missing. Words that are left over are an error, too, but
// it is found only after the command has run.
void Script::Do(const std::string& line) {
    Words words(line);
    std::string name = words.Next("a command");
    auto command = commands.find(name);
    if (command == commands.end()) throw std::runtime_error(fmt::format("there is no command {}", name));
    command->second(words);
    if (!words.AreOver()) throw std::runtime_error(fmt::format("what is {}?", words.Rest()));
}

// The text is shown as it stands between the brackets, blanks and line ends included, so its
// columns are set by hand. It lives as long as the program, and nobody has to free it.
const char* Script::Help() {
    return R"(drive [SCRIPT]: plays the game offscreen, in steps of 1/60 second. Without a script it reads one from its input.

Before the game starts, all optional:
  seed N                   chance follows from it
  clock DATE               such as 2026-03-04 10:00
  size WIDTH HEIGHT        of the screen
  locale NAME              the machine's, such as de_DE.UTF-8, which tells the game's language
  missions                 they come, though no guide hands them over
  content FOLDER           sources like those in content/, laid over them; from the script's place
  data FOLDER              where the player's data lies; otherwise a new one, deleted at the end
  without TEXT             as if the game came without that table or map, such as game_data/_Data_Levels
  with TEXT                with it again
  developer                the game has its console, see docs/architecture.md
  guides                   new players are guided, which scripts skip otherwise
  shell COMMAND            in the folder of the player's data, with the script's place as $SCRIPTS; the script fails
                           with it
  device N                 goes on at another machine of the player: with data of its own, and the service of device 1
                           behind it; also while the game runs, which then sleeps until the script comes back
  each copy ... end        plays the lines between from each copy that was made, then goes on with the player's own data
  each row FILE.tsv ... end         plays them for each row of a table, whose words take the place of {Column}

WHAT and WHERE are: object NAME[#n]; cell X Y; ui PATH (names, each somewhere below the one before, as Shop/Row#3/Buy);
at X Y (pixels from the upper left). Names with spaces stand in quotes.
  wait SECONDS
  until [no] CONDITION [SECONDS]    rest; scene, level, panel or dialog [NAME]; object NAME; ui PATH; guide [ID]
  tap WHAT
  twice WHAT               two quick taps
  hasty                    from now on each tap is two quick ones
  hold WHAT SECONDS
  drag WHAT to WHERE
  carry WHAT to WHERE      the same, but the finger stays down until: drop
  pinch FACTOR             above 1 the fingers part
  point WHAT               the mouse goes there
  click WHAT               with the mouse
  wheel STEPS              the mouse's; above 0 away from the player
  fumble TIMES             taps and drags at random
  roam TIMES               taps buttons, too, goes back, leaves and returns: whatever can be done, in no order
  furnish TIMES            raises, turns, places and stores pieces of the decoration island at random
  obey                     does what a guide shows
  back                     the phone's back key
  press KEY                by its name, such as Tab, Return or F5
  type TEXT
  open DIALOG              or a panel, by its template, where no button leads to it yet
  open all [TIMES]         one after the other, and roams in each so many times
  level NAME               loads it and waits until it is played
  sail ISLAND              by the travel map, which calls it so, with the download if it is needed, unless he is there
  play SECONDS             merges and taps what there is
  win SECONDS [stars]      plays the level until it is won, and tells how; for stars it wins last
  follow COUNT SECONDS PAUSE        does so many missions in that time, with no longer pause between two
  meet GUIDE SECONDS       does missions until that guide shows something
  learn [no] CONDITION SECONDS      plays until then as a newcomer: does what guides say, merges and taps what he sees,
                           and moves on by "Find" alone
  learn working ...        he also mends, digs and collects rewards, which takes him much further
  learn for SECONDS        without a condition; all tell at which minute of the game what came by itself
  live 10h                 lives on the island for so many hours, and tells of each what came in, went out, waits
                           and is missing
  live 90s                 leaves off in the middle of what he does
  live 3x20m DAYS          the same in so many visits a day, of so many minutes
  morning MOST             agrees to the download, closes what opens by itself, tells which panels and red marks there
                           were; fails with more panels
  store HOW                fails, silent, twice, late SECONDS; well: as always
  film HOW                 fails, silent; well: as always
  mail late SECONDS        what is bought from now on is confirmed that much later
  letters                  claims all that wait
  buy PACK                 asks for it at the store, wherever the game sells it
  old [FORMAT]             writes the player's saves as the files that the game had before its database, in the latest
                           format or an older one
  goals                    the next ones in place of those that are reached, as after a restart
  copies [end]             one of the player's data now, and one after each change in it
  clock +3d                also h, m, s: as if the machine had slept; or a date
  service TROUBLE [BYTES]  downloads are cut, hold still, come damaged or are refused after so many bytes: cut, hold,
                           damage, refuse; until all is well
  pause, resume            the program is minimised, and shown again
  shot FILE.png
  state FILE.json          all that can be expected
  expect PATH VALUE        such as: expect objects.0.name Tree_1; expect count.Tree_1 3; expect cells.2,5 Tree_1
  expect PATH as FILE.json the same as in that state
  expect text PATH TEXT    what that part of the UI says
  told TEXT                an error that says so was provoked; any other fails the script
  quit, kill               the player closes the game, unless it asks back; it ends at once, as in a crash
  start                    again, with the same data
)";
}
