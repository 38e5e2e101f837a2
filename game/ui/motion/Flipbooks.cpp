/*
 * Swaps, picks, blinks or hides pictures without help from outside. Two components step through a
 * series, one by the running clock and one by a counter of its own; the others choose a picture
 * once, show it in short blinks, or check the month at the start.
 */
#include "game/ui/motion/Flipbooks.h"

#include <fmt/format.h>

#include "engine/host/Clock.h"
#include "engine/host/Log.h"
#include "engine/ui/Sprite.h"
#include "game/core/Globals.h"
#include "game/core/tables/WeightedPicks.h"
#include "game/core/time/SyncTime.h"

using namespace Marrick;
DESCRIBE(SpritesAnim, speed, arr)
DESCRIBE(FrameSprite, ActivateWait, spriteName, length, fireRate)
DESCRIBE(Component_RandomizedSprite, sprites)
DESCRIBE(Component_Blinker)
DESCRIBE(ChristmasHat)

void SpritesAnim::EachFrame() {
    if (arr.empty()) return;
    // At speed 10 with 4 pictures, 2.35 seconds give 23, and the remainder is picture 3.
    int now = int(int64_t(Clock::SinceStart() * speed) % int64_t(arr.size()));
    if (now == ind) return;
    ind = now;
    if (auto* renderer = Get<SpriteRenderer>()) renderer->picture = arr[ind];
}

void FrameSprite::EachFrame() {
    // Needs a Sprite on the same object. While ActivateWait is off the counter stands, and the
    // series later goes on from there.
    Sprite* sprite = Get<Sprite>();
    sprite->SetEnabled(ActivateWait);
    if (!ActivateWait || Clock::GameTime() <= nextFire) return;
    nextFire = Clock::GameTime() + fireRate;
    sprite->picture = fmt::format("{}{:02}", spriteName, i);
    // After 89 comes 0 with the usual length; a length of zero must not be set.
    i = (i + 1) % length;
}

void Component_RandomizedSprite::Created() {
    auto* renderer = Get<SpriteRenderer>();
    if (renderer && !sprites.empty()) renderer->picture = sprites[Globals::RandomInt(0, int(sprites.size()) - 1)];
}

void Component_Blinker::Started() {
    picture = Get<SpriteRenderer>();
    if (!picture) picture = Get<Sprite>();
    if (picture) return;
    Log::Error("Blinker Component needs to be attached to a game object with a sprite renderer or Ui sprite.");
    // The later methods use the picture without a test, so the component can't stay without one.
    Destroy();
}

void Component_Blinker::TryFirstUnblink() {
    // Counts 3, 2, 1 and hides the picture in the third frame; from then on EachFrame blinks.
    if (--m_updatesToFirstUnblink == 0) Unblink();
}

// The next blink comes at once, soon, or after a while.
void Component_Blinker::Unblink() {
    static const ChanceBag<RangeF> pauses{{{0.1f, 0.2f}, 0.3f}, {{3, 5}, 0.5f}, {{10, 12}, 0.7f}};
    picture->SetEnabled(false);
    m_blinkDuration.Reset();
    m_blinkDelay.Set(pauses.Random());
    m_blinking = false;
}

void Component_Blinker::EachFrame() {
    if (m_updatesToFirstUnblink > 0) return TryFirstUnblink();
    m_blinkDelay.Update(Clock::FrameTime());
    // Once over, the delay stays so until Unblink sets a new one, which lets the blink run its 0.2
    // seconds.
    if (m_blinkDelay.Going()) return;
    if (!m_blinking) {
        picture->SetEnabled(true);
        m_blinking = true;
    }
    m_blinkDuration.Update(Clock::FrameTime());
    if (m_blinkDuration.Done()) Unblink();
}

void ChristmasHat::Started() {
    // Checked once, so a change of month during play has no effect on a hat already started.
    if (SyncTime::Now().Month() != 12) Object().SetActive(false);
}
