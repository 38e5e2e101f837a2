/*
 * Holds named functions in a queue and runs the first once eight seconds of game time have passed
 * since Begin and neither a panel, a guide nor a change of scenes stands in the way. Then tries at
 * once, and a tick each second tries again, so at most one opens per try. Leaving the scene
 * empties the queue.
 */
#include "game/ui/panels/Breather.h"

#include <algorithm>
#include <vector>

#include "engine/host/Clock.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/core/Questions.h"
#include "game/ui/panels/UIUtil.h"

static constexpr double seconds = 8;
// Starts as if the time were over: at 0 the distance is 8 already.
static double began = -seconds;  // in the game's time

struct Waiting {
    std::string what;
    std::function<void()> open;
};
static std::vector<Waiting> waiting;

void Breather::Begin() { began = Clock::GameTime(); }
// Either way: the clock may begin anew.
bool Breather::IsOver() { return std::abs(Clock::GameTime() - began) >= seconds; }

static void OpenNext() {
    // While scenes change, the panels that wait go with the old one.
    if (waiting.empty() || Game::IsChangingScenes || !Breather::IsOver() || UIUtil::MustWait() ||
        Questions::IsGuiding())
        return;
    // Taken out before it runs, as it may call Then and change the list.
    auto open = std::move(waiting.front().open);
    waiting.erase(waiting.begin());
    open();
}

void Breather::Then(const std::string& what, std::function<void()> open) {
    if (std::ranges::count(waiting, what, &Waiting::what)) return;
    waiting.push_back({what, std::move(open)});
    OpenNext();
}

static const bool joined[]{
    Moments::EachSecond.Join("breather", OpenNext),
    Moments::SceneLeft.Join("breather",
                            [] {
                                waiting.clear();
                                began = -seconds;
                            }),
};
