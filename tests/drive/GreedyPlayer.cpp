#include "tests/drive/GreedyPlayer.h"

#include <fmt/format.h>

#include <set>

#include "engine/host/Clock.h"
#include "engine/host/Screen.h"
#include "engine/scene/Scene.h"
#include "features/buildings/Component_FixBuild.h"
#include "features/buildings/Component_RemoveFactory.h"
#include "features/guides/GuideSpectator.h"
#include "features/missions/MissionSpectator.h"
#include "game/board/CameraManager.h"
#include "game/core/Game.h"
#include "game/core/Spectator.h"
#include "game/objects/DrawnObject.h"
#include "tests/drive/Habits.h"
#include "tests/drive/Player.h"

namespace {

using Place = std::pair<int, int>;
using Things = std::vector<Spectator::Thing>;
using Group = std::vector<const Spectator::Thing*>;

constexpr double patience = 60;  // seconds without anything to do, after which it gives up
constexpr int mostTries = 60;    // moves and taps without a merge

std::vector<Place> Beside(Place cell) {
    auto [x, y] = cell;
    return {{x - 1, y}, {x + 1, y}, {x, y - 1}, {x, y + 1}};
}

Place PlaceOf(const Spectator::Thing& thing) { return {thing.x, thing.y}; }

// No button covers it.
bool IsSeen(const Spectator::Thing& thing) {
    std::optional<Vec2> place = thing.object ? Player::PlaceOf(*thing.object) : std::nullopt;
    if (!place) return false;
    Vec2 share{place->x / float(Screen::Width()), place->y / float(Screen::Height())};
    // Away from home there is nothing at the middle of the upper edge, and little at the left.
    const bool isAway = Spectator::Level() != "Level_Home";
    const float top = isAway && share.x > 0.4f && share.x < 0.76f ? 0.93f : 0.8f;
    return share.x > (isAway ? 0.12f : 0.2f) && share.x < 0.85f && share.y > 0.2f && share.y < top;
}

// What the board looks like before a move.
struct Look {
    Things things;
    std::set<Place> land, free;
    std::map<Place, const Spectator::Thing*> at;
    std::string wanted;
    bool holdsBack = false;        // the last merge waits for the stars
    std::set<std::string> useful;  // what leads to a mission's thing

    explicit Look(bool onScreen = false) : things(Spectator::Things()), wanted(Spectator::LevelProgress().wanted) {
        if (onScreen) std::erase_if(things, [](const Spectator::Thing& each) { return !IsSeen(each); });
        const bool isHome = Spectator::Level() == "Level_Home";  // whose missions they are
        for (const Spectator::Mission& each : Spectator::Missions())
            if (isHome && !each.steps.empty()) useful.insert(each.steps.begin(), each.steps.end() - 1);
        for (const Spectator::Spot& spot : Spectator::Land()) {
            land.insert({spot.x, spot.y});
            if (spot.isFree) free.insert({spot.x, spot.y});
        }
        for (const Spectator::Thing& each : things)
            if (each.width == 1 && each.height == 1 && land.contains(PlaceOf(each))) at[PlaceOf(each)] = &each;
    }

    std::map<Place, std::string> Names() const {
        std::map<Place, std::string> names;
        for (const auto& [place, thing] : at) names[place] = thing->name;
        return names;
    }

    // Those of its kind that touch each other, beginning with this one.
    Group GroupOf(const Spectator::Thing& first, const Spectator::Thing* without = nullptr) const {
        Group group{&first};
        for (size_t i = 0; i < group.size(); ++i)
            for (Place next : Beside(PlaceOf(*group[i])))
                if (auto found = at.find(next); found != at.end() && found->second->name == first.name &&
                                                found->second != without && !std::ranges::count(group, found->second))
                    group.push_back(found->second);
        return group;
    }
};

// The step before "Tree_5".
std::string StepBefore(std::string kind) {
    --kind.back();
    return kind;
}

struct Move {
    const Spectator::Thing* what = nullptr;
    std::optional<Place> where;  // none for a tap
    double worth = 0;
};

// Finds what is best to do next.
class Choice {
public:
    // What was tried lately and changed nothing.
    using Futile = std::map<std::string, double>;
    Choice(const Look& look, const Futile& futile, double now) : look(look), futile(futile), now(now) {
        std::map<std::string, int> living;
        for (const auto& [place, thing] : look.at) living[thing->name] += thing->canMove;
        for (const Spectator::Thing& each : look.things)
            if (each.gives && !look.free.empty() && !look.useful.contains(each.name))
                Consider({&each, {}, each.width ? 10.0 : 5.0});
        for (const auto& [place, thing] : look.at) {
            if (!thing->canMove) continue;
            for (const auto& [hole, key] : look.at)
                if (key->state == "Keyhole" && key->name == thing->name) Consider({thing, hole, 1000});
            if (!thing->canMerge || thing->name == look.wanted) continue;
            if (look.holdsBack && thing->name == StepBefore(look.wanted)) continue;
            LookForMerges(*thing, living[thing->name]);
            LookForGatherings(*thing, living[thing->name]);
        }
    }
    static std::string NameOf(const Move& move) {
        auto [x, y] = move.where.value_or(Place{-1, -1});
        return fmt::format("{} {} {} to {} {}", move.what->name, move.what->x, move.what->y, x, y);
    }
    Move best;

private:
    void Consider(const Move& move) {
        if (move.worth <= best.worth) return;
        if (auto found = futile.find(NameOf(move)); found == futile.end() || found->second < now) best = move;
    }

    // Dropping a thing on its like merges it with all that touch that.
    void LookForMerges(const Spectator::Thing& thing, int alike) {
        for (const auto& [place, target] : look.at) {
            if (target == &thing || target->name != thing.name || target->isDead) continue;
            Group partners = look.GroupOf(*target, &thing);
            size_t inputs = partners.size() + 1;
            if (inputs < 3) continue;
            auto dead = std::ranges::count_if(partners, [](auto* each) { return each->isDead; });
            // Waking land comes first. Who could soon join five has no hurry with three.
            double worth = 100 + double(dead) * 10 + (inputs >= 5 ? 20 : alike >= 5 ? -30 : 0);
            Consider({&thing, place, worth + (look.useful.contains(thing.name) ? 50 : 0)});
        }
    }

    // Bringing a thing beside its like, so that another one can follow.
    void LookForGatherings(const Spectator::Thing& thing, int alike) {
        size_t own = look.GroupOf(thing).size();
        for (const auto& [place, target] : look.at) {
            if (target == &thing || target->name != thing.name) continue;
            Group others = look.GroupOf(*target, &thing);
            auto dead = std::ranges::count_if(others, [](auto* each) { return each->isDead; });
            if (others.size() < own || alike + dead < 3) continue;
            for (Place next : Beside(place))
                if (look.free.contains(next))
                    Consider(
                        {&thing, next,
                         80 + double(dead) * 5 + double(others.size()) + (look.useful.contains(thing.name) ? 45 : 0)});
        }
    }

    const Look& look;
    const Futile& futile;
    double now;
};

// What is to be moved and where, in the middle of the screen.
void LookAt(const Move& move) {
    if (!move.what->object) return;
    Vec3 from = move.what->object->Position(), to = from;
    if (move.where) to = Spectator::CellPlace(move.where->first, move.where->second).value_or(from);
    CameraManager::Instance()->CenterAt((from.x + to.x) / 2, (from.y + to.y) / 2);
    Player::Wait(0.1);
}

void Do(const Move& move) {
    std::optional<Vec2> from = move.what->object ? Player::PlaceOf(*move.what->object) : std::nullopt;
    if (!from) return;
    if (!move.where) return Player::Tap(*from);
    std::optional<Vec3> cell = Spectator::CellPlace(move.where->first, move.where->second);
    if (std::optional<Vec2> to = cell ? Player::PlaceOf(*cell) : std::nullopt) Player::Drag(*from, *to);
}

}  // namespace

void GreedyPlayer::Play(double most, bool forStars) {
    int tries = 0, before = Spectator::LevelProgress().merges;
    double idle = 0;
    Choice::Futile futile;
    Player::Pinch(0.8f);  // so that no button covers the land
    isLarge = true;
    for (;;) {
        Spectator::Progress now = Spectator::LevelProgress();
        if (now.merges - before != std::exchange(merges, now.merges - before)) tries = 0;
        if (now.isWon) return;
        stuck = now.isLost          ? "the level was lost"
                : seconds > most    ? "the time is over"
                : idle > patience   ? "nothing is left to do"
                : tries > mostTries ? "it moves things to and fro"
                                    : "";
        if (!stuck.empty()) return;
        if (CloseWhatIsOpen()) {
            ++tries;
            continue;
        }
        constexpr double longEnough = 20;
        holdsBack = forStars && !now.starsLeft.empty() && idle < longEnough;
        bool hasMoved = MakeMove(futile);
        tries += hasMoved;
        idle = hasMoved ? 0 : idle + 1;
    }
}

// A guide may have led to the world map, or to another island.
static bool GoesHome(const std::string& home) {
    if (Spectator::Level() == home) return false;
    Game::Instance()->LoadLevel(home);
    return Player::WaitFor([&] { return Spectator::Level() == home; }, 30);
}

// Some missions ask for more than merges: a worker's dig, parcels, a meal.
static bool DoesChores() {
    return Habits::Do({"takes finds", "opens gifts", "catches seeds", "repairs", "digs", "serves", "cooks",
                       "collects food", "harvests", "collects", "shops"});
}

// Not faster than a person, who also looks for things and enjoys them.
void GreedyPlayer::FollowMissions(int count, double most, double longestPause) {
    constexpr double pace = 2;
    constexpr int movesBetweenChores = 3;
    Choice::Futile futile;
    int moves = 0;
    const std::string home = Spectator::Level();
    Player::Pinch(0.5f);
    isLarge = true;
    std::vector<Spectator::Mission> before = Spectator::Missions();
    const int last = Spectator::MissionsDone() + count;
    for (double start = Clock::GameTime(), lastDone = start; Spectator::MissionsDone() < last;) {
        if (untilGuide && Spectator::ShownGuide().id == untilGuide) return;
        const bool isChoresTurn = !untilGuide && ++moves % (movesBetweenChores + 1) == 0;
        if (!Player::ObeyGuide() && !GoesHome(home) && !CloseWhatIsOpen() && !(isChoresTurn && DoesChores()) &&
            MakeMove(futile))
            Player::Wait(pace);
        double now = Clock::GameTime();
        merges = Spectator::LevelProgress().merges;
        std::vector<Spectator::Mission> left = Spectator::Missions();
        for (const Spectator::Mission& each : std::exchange(before, left))
            if (std::ranges::count(left, each.id, &Spectator::Mission::id) == 0) {
                missions += fmt::format(" {} ({:.1f})", each.id, (now - start) / 60);
                lastDone = now;
            }
        if (now - start <= most && now - lastDone <= longestPause) continue;
        stuck = now - start > most ? "the time is over" : "the next mission takes too long";
        for (const Spectator::Mission& each : left)
            stuck += fmt::format(", {}: {}/{}", each.id, each.count, each.needed);
        return;
    }
}

// Taps what goes by that name, if it's there and no guide has come meanwhile.
static bool TapUI(const std::string& path) {
    SceneObject* found = Spectator::ShownGuide().id ? nullptr : Player::Find(path);
    std::optional<Vec2> place = found ? Player::PlaceOf(*found) : std::nullopt;
    if (!place) return false;
    Player::Tap(*place);
    Player::Wait(1);
    return true;
}

// What a green button over a thing offers, and rewards that wait in a list.
static bool AcceptOffer() {
    for (const char* each : {"Ui_InWorld_ExcavateInfo/Start", "Ui_InWorld_BuildInfo/Worker",
                             "Ui_InWorld_RemoveFactory/Start", "Ui_InWorld_Collect/Take", "TaskUIPanel/Rows/Row/Take"})
        if (TapUI(each)) return true;
    return false;
}

// Taps what can be mended or dug, each thing once a minute; then a green button offers it.
static bool LookForWork() {
    static std::map<uint64_t, double> again;
    for (const Spectator::Thing& each : Spectator::Things()) {
        const auto* thing = each.object ? each.object->Get<DrawnObject>() : nullptr;
        if (!thing || each.isDead || !IsSeen(each) || Clock::GameTime() < again[thing->GUID()]) continue;
        if (!thing->Get<Component_FixBuild>() && !thing->Get<Component_RemoveFactory>()) continue;
        again[thing->GUID()] = Clock::GameTime() + 60;
        Player::Tap(*Player::PlaceOf(*each.object));
        Player::Wait(1);
        return true;
    }
    return false;
}

// A tick at a star of the home island: the next goal.
static bool TakeStar() {
    if (Spectator::Level() != "Level_Home") return false;
    for (int slot = 1; slot <= 3; ++slot)
        if (Player::Find(fmt::format("Goals/Goal{}/Full", slot)) && TapUI(fmt::format("Goals/Goal{}", slot)))
            return TapUI("Goals/Next");
    return false;
}

void GreedyPlayer::Learn(const std::function<bool()>& isOver, double most) {
    constexpr double pace = 1.5;
    constexpr int movesAtOnce = 6;
    Choice::Futile futile;
    isNew = true;
    static bool hasLookedAround = false;
    if (works && !std::exchange(hasLookedAround, true)) Player::Pinch(0.6f);
    int turn = 0, moves = 0;
    for (double start = Clock::GameTime(); Clock::GameTime() < start + most;) {
        Player::TellNews();
        if (isOver()) return;
        const bool isCovered = !Spectator::Dialogs().empty();  // a dialog may lie over the button
        if (Player::ObeyGuide() || (!isCovered && (TapUI("OpenGiftPanel/Open") || (works && AcceptOffer()))) ||
            CloseWhatIsOpen() || TapUI("VictoryScreen") || TapUI("LevelInfo/Play"))
            continue;
        if (Spectator::Level().empty() || Spectator::LevelProgress().isWon) {
            if (!works || Scene::Name() != "Scene_WorldMap" || !TapUI("Camp")) Player::Wait(1);  // home again
            continue;
        }
        if (moves++ < movesAtOnce) {
            if (MakeMove(futile)) {
                Player::Wait(pace);
                continue;
            }
            if (works) Player::Pinch(0.8f);  // from further off there is more to see
        }
        moves = 0;
        if (TakeStar() || (works && LookForWork())) continue;
        if (!AskFind(turn++)) Player::Wait(1);
    }
    stuck = "the time is over";
}

// One after the other: the missions at the edge of the screen, then the list of first steps. Then it taps what the
// arrow shows.
bool GreedyPlayer::AskFind(int turn) {
    std::vector<Spectator::Mission> missions = Spectator::Missions();
    constexpr int levels = 3, rows = 5;
    const int most = int(missions.size()), number = turn % (most + levels * rows);
    if (number < most) {
        if (!TapUI(fmt::format("MissionBtnItem{}/Content", missions[size_t(number)].id))) return false;
        if (!TapUI("MissionUIPanel/Find")) return false;
    } else {
        if (!TapUI("taskObj") || !TapUI("TaskUIPanel/Newbie")) return false;
        TapUI(fmt::format("TaskUIPanel/Levels/Level#{}", (number - most) / rows + 1));
        if (!TapUI(fmt::format("TaskUIPanel/Rows/Row#{}/Find", (number - most) % rows + 1))) return false;
    }
    Player::Wait(1);
    if (Spectator::Panel().empty() && Spectator::Dialogs().empty() && !Spectator::ShownGuide().id)
        Player::Tap({float(Screen::Width()) / 2, float(Screen::Height()) / 2});
    Player::Wait(1);
    return true;
}

bool GreedyPlayer::CloseWhatIsOpen() {
    if (!Player::CloseWhatIsOpen()) return false;
    ++seconds;
    return true;
}

// A second with what is best to do, or with waiting; false for the latter.
bool GreedyPlayer::MakeMove(std::map<std::string, double>& futile) {
    Look look(isNew);
    look.holdsBack = holdsBack;
    Move move = Choice(look, futile, seconds).best;
    ++seconds;
    if (!move.what) {
        Player::Wait(1);
        ++waited;
        return false;
    }
    std::string name = Choice::NameOf(move);
    auto map = look.Names();
    if (isLarge) LookAt(move);
    Do(move);
    Player::WaitFor(Spectator::IsBoardAtRest, 1);
    if (Look(isNew).Names() == map) futile[name] = seconds + 20;
    return true;
}

std::string GreedyPlayer::Report() const {
    Spectator::Progress now = Spectator::LevelProgress();
    return fmt::format(
        "{:.0f} seconds, {} merges, {:.0f} waited, score {}, {} dead cells left{}{}", seconds, merges, waited,
        now.score, now.deadCells,
        now.starsLeft.empty() ? ", all stars" : fmt::format(", no star for {}", fmt::join(now.starsLeft, ", ")),
        stuck.empty() ? "" : "; stuck: " + stuck);
}
