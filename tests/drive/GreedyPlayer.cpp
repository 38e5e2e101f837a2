#include "tests/drive/GreedyPlayer.h"

#include <fmt/format.h>

#include <set>

#include "game/core/Spectator.h"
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

// What the board looks like before a move.
struct Look {
    Things things;
    std::set<Place> land, free;
    std::map<Place, const Spectator::Thing*> at;
    std::string wanted;

    Look() : things(Spectator::Things()), wanted(Spectator::LevelProgress().wanted) {
        for (const Spectator::Spot& spot : Spectator::Land()) {
            land.insert({spot.x, spot.y});
            if (spot.isFree) free.insert({spot.x, spot.y});
        }
        for (const Spectator::Thing& each : things)
            if (each.width == 1 && each.height == 1 && land.contains(PlaceOf(each))) at[PlaceOf(each)] = &each;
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

struct Move {
    const Spectator::Thing* what = nullptr;
    Place where;
    double worth = 0;
    void Better(const Move& other) {
        if (other.worth > worth) *this = other;
    }
};

// Dropping a thing on its like merges it with all that touch that.
void LookForMerges(const Look& look, const Spectator::Thing& thing, int alike, Move& best) {
    for (const auto& [place, target] : look.at) {
        if (target == &thing || target->name != thing.name || target->isDead) continue;
        Group partners = look.GroupOf(*target, &thing);
        size_t inputs = partners.size() + 1;
        if (inputs < 3) continue;
        auto dead = std::ranges::count_if(partners, [](auto* each) { return each->isDead; });
        // Waking land comes first. Who could soon join five has no hurry with three.
        best.Better({&thing, place, 100 + double(dead) * 10 + (inputs >= 5 ? 20 : alike >= 5 ? -30 : 0)});
    }
}

// Bringing a thing beside its like, so that another one can follow.
void LookForGatherings(const Look& look, const Spectator::Thing& thing, int alike, Move& best) {
    size_t own = look.GroupOf(thing).size();
    for (const auto& [place, target] : look.at) {
        if (target == &thing || target->name != thing.name) continue;
        Group others = look.GroupOf(*target, &thing);
        if (others.size() < own || std::ranges::count(others, &thing)) continue;
        auto dead = std::ranges::count_if(others, [](auto* each) { return each->isDead; });
        if (alike + dead < 3) continue;
        for (Place next : Beside(place))
            if (look.free.contains(next) && others.size() + 1 > own)
                best.Better({&thing, next, 80 + double(dead) * 5 + double(others.size())});
    }
}

std::optional<Vec2> See(Place cell) {
    std::optional<Vec3> place = Spectator::CellPlace(cell.first, cell.second);
    return place ? Player::PlaceOf(*place) : std::nullopt;
}

Move BestMove(const Look& look) {
    std::map<std::string, int> living;
    for (const auto& [place, thing] : look.at) living[thing->name] += thing->canMove;
    Move best;
    for (const auto& [place, thing] : look.at) {
        if (!thing->canMove) continue;
        for (const auto& [hole, key] : look.at)
            if (key->state == "Keyhole" && key->name == thing->name) best.Better({thing, hole, 1000});
        if (!thing->canMerge || thing->name == look.wanted) continue;
        LookForMerges(look, *thing, living[thing->name], best);
        LookForGatherings(look, *thing, living[thing->name], best);
    }
    return best;
}

}  // namespace

void GreedyPlayer::Play(double most) {
    int tries = 0, nextAsking = 3, before = Spectator::LevelProgress().merges;
    double idle = 0;
    auto pass = [&](double span) {
        Player::WaitFor(Spectator::IsBoardAtRest, span);
        seconds += span;
    };
    auto isOver = [&] {
        Spectator::Progress now = Spectator::LevelProgress();
        return now.isWon || now.isLost;
    };
    while (!isOver()) {
        if (seconds > most) return void(stuck = "the time is over");
        if (idle > patience) return void(stuck = "nothing is left to do");
        if (tries > mostTries) return void(stuck = "it moves things to and fro");
        if (!Spectator::Dialogs().empty() || !Spectator::Panel().empty()) Player::Press("Escape");
        Look look;
        int now = Spectator::LevelProgress().merges;
        if (now != merges + before) merges = now - before, tries = 0;

        if (Move move = BestMove(look); move.what) {
            std::optional<Vec2> from = See(PlaceOf(*move.what)), to = See(move.where);
            if (!from || !to) return void(stuck = move.what->name + " can't be seen");
            Player::Drag(*from, *to);
            pass(1);
            ++tries, idle = 0;
            continue;
        }
        // What floats over the board, as the signs over fog, is asked again now and then.
        if (merges >= nextAsking) {
            nextAsking = merges + 3;
            for (const Spectator::Thing& each : look.things)
                if (each.width == 0 && each.gives && each.object)
                    if (std::optional<Vec2> place = Player::PlaceOf(*each.object)) Player::Tap(*place), pass(1);
            continue;
        }
        auto giver = std::ranges::find_if(look.at, [](auto& each) { return each.second->gives; });
        if (giver != look.at.end() && !look.free.empty()) {
            if (std::optional<Vec2> place = See(giver->first)) Player::Tap(*place);
            pass(1);
            ++tries, idle = 0;
            continue;
        }
        Player::Wait(1);
        ++seconds, ++waited, ++idle;
    }
    merges = Spectator::LevelProgress().merges - before;
    if (Spectator::LevelProgress().isLost) stuck = "the level was lost";
}

std::string GreedyPlayer::Report() const {
    Spectator::Progress now = Spectator::LevelProgress();
    return fmt::format("{:.0f} seconds, {} merges, {:.0f} waited, score {}, {} dead cells left{}", seconds, merges,
                       waited, now.score, now.deadCells, stuck.empty() ? "" : "; stuck: " + stuck);
}
