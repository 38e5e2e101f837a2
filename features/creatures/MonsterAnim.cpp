/*
 * Moves a dragon through harvesting, building and going indoors with named tweens. Each Play call
 * starts a tween under one of the names below; its Stop partner finds the tween by that name on
 * the same object and returns the dragon to its rest pose. The harvest and build Stops also run
 * for a dragon that never reached its target, so they must work with no tween running.
 */
#include "features/creatures/MonsterAnim.h"

#include "features/creatures/Component_RotatesWithMovement.h"
#include "features/creatures/Monster.h"
#include "game/core/Globals.h"
#include "game/ui/motion/Flasher.h"
#include "game/ui/motion/Tween.h"

static constexpr const char *k_build = "Build_MonsterAnim", *k_harvest = "Harvest_MonsterAnim",
                            *k_goInside = "Go Inside Home - Scale";
static constexpr float k_beat = 0.35f;

void MonsterAnim::PlayHarvest(Monster& dragon) {
    Vec3 angles = dragon.Object().LocalAngles();
    // The roll is cleared first, so the swing runs between 0 and 45 degrees.
    dragon.Object().SetLocalAngles({angles.x, angles.y, 0});
    Tweens::RotateTo(dragon.Object(), {0, 0, 45}, k_beat, Axes::Z).Name(k_harvest).Loop(TweenLoop::PingPong);
}

void MonsterAnim::StopHarvest(Monster& dragon) {
    Tweens::Stop(dragon.Object(), {.name = k_harvest});
    Tween::EaseBackToOriginalRotation(dragon);
}

void MonsterAnim::PlayBuild(Monster& dragon) {
    float x = Globals::Random(-0.75f, 0.75f), y = Globals::Random(0.5f, 0.7f);
    if (auto* facing = dragon.Get<Component_RotatesWithMovement>()) {
        // The component stays off until StopBuild, so each Play needs its Stop.
        facing->SetEnabled(false);
        x = Globals::Random(-0.5f, 0.5f);
        if (facing->LooksRight()) x = -x;
    }
    Tweens::MoveBy(*dragon.m_localPositionAnimTarget, {x, y, 0}, k_beat)
        .Name(k_build)
        .Loop(TweenLoop::PingPong)
        .OnPass(&dragon, [&dragon, passes = 0]() mutable {
            // Odd passes go out and even ones come back, so the hue changes once per 0.7 seconds.
            // The target is asked for anew, as it may be gone by then.
            if (++passes % 2 == 0 && dragon.ActionTarget()) Flasher::NudgeHue(&dragon.ActionTarget()->Object(), true);
        });
}

void MonsterAnim::StopBuild(Monster& dragon) {
    Tweens::Stop(*dragon.m_localPositionAnimTarget, {.name = k_build});
    Tween::EaseBackToOriginalPosition(dragon);
    if (auto* facing = dragon.Get<Component_RotatesWithMovement>()) facing->SetEnabled(true);
}

void MonsterAnim::PlayGoInside(Monster& dragon, DrawnObject& home, float seconds) {
    Vec3 scale = dragon.m_restingScale;
    // A resting scale of (1, 1, 1) shrinks to (0, 0.5, 1); without StopGoInside the dragon would
    // stay flat.
    Tweens::ScaleTo(dragon.Object(), {0, scale.y / 2, scale.z}, seconds).Name(k_goInside);
    Tween::PunchScale(home, "Go Inside Home - Home Punch", {.xGrowth = 0.1f, .yGrowth = 0.1f});
}

void MonsterAnim::StopGoInside(Monster& dragon) {
    Tweens::Stop(dragon.Object(), {.name = k_goInside});
    dragon.RestoreLocalScale();
}
