/*
 * Keeps a HUD button's picture, number and bar in step with a function joined under the button's
 * name. It asks that function on enabling and then every 0.2 seconds, and redraws only on a
 * change. HoldNumber stops this while points fly; CountUp then runs the number to the present
 * value and lets the refresh go on.
 */
#include "game/ui/hud/BattlePassIconBase.h"

#include "engine/host/Clock.h"
#include "engine/tween/Tweens.h"
#include "game/core/ExtensionUtils.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(BattlePassIconBase, eventTypeIcon, progress, progressText)

static std::vector<std::pair<std::string_view, std::function<BattlePassIconBase::Exp()>>>& Joined() {
    // Created on first use, so static initialisers in other files can join in whatever order they
    // run.
    static std::vector<std::pair<std::string_view, std::function<BattlePassIconBase::Exp()>>> joined;
    return joined;
}
// The name is kept as a view, not copied: pass a literal or something else that lasts.
bool BattlePassIconBase::Counts(const char* button, std::function<Exp()> exp) {
    Joined().emplace_back(button, std::move(exp));
    return true;
}

// At once: a guide copies the icon in the frame in which it comes.
void BattlePassIconBase::Enabled() {
    for (const auto& [button, counts] : Joined())
        if (button == Object().Name()) exp = counts;
    if (exp && !stopRefresh) ShowPresent();
}

void BattlePassIconBase::EachFrame() {
    refreshTimer.Update(Clock::UnscaledFrameTime());
    if (stopRefresh || !exp || refreshTimer.Going()) return;
    refreshTimer.Reset();
    ShowPresent();
}

void BattlePassIconBase::ShowPresent() {
    Exp is = exp();
    if (is == current) return;
    if (!is.picture.empty() && is.picture != current.picture) {
        // The height is read before the swap, so the new picture is fitted to the old size.
        float size = float(eventTypeIcon->Height());
        UiAtlasUtils::SetSpriteByAtlas(*eventTypeIcon, is.picture, true);
        ExtensionUtils::SetSpriteByType(*eventTypeIcon, size, SpriteSizeType::WidthAndHeight);
    }
    if (is.isGrey != current.isGrey) {
        eventTypeIcon->material = nullptr;
        if (is.isGrey) UiAtlasUtils::SetSpriteGrey(*eventTypeIcon);
    }
    current = is;
    Show(is.now);
}

void BattlePassIconBase::Show(int now) {
    current.now = now;
    if (progressText)
        progressText->SetText(current.max > 0 ? fmt::format("{}/{}", now, current.max) : fmt::format("{}", now));
    // 3 of 10 fills the bar to 0.3; without a maximum it stays empty.
    if (progress) progress->SetValue(current.max > 0 ? float(now) / float(current.max) : 0);
}

void BattlePassIconBase::CountUp(float seconds) {
    tweenTime = seconds;
    TweenUpdate();
}

// A bar that has passed a level begins anew.
void BattlePassIconBase::TweenUpdate() {
    if (!exp) return;
    Exp is = exp();
    // Showing 8 when the present value is 2 means a level was passed, so it counts from 0 to 2.
    int from = is.now < current.now ? 0 : current.now;
    current.max = is.max;
    Tweens::IntValue(this, from, is.now, tweenTime, [this](int now) { Show(now); }).OnEnd(this, [this] {
        stopRefresh = false;
    });
}
