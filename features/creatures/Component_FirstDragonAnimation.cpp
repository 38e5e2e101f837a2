/*
 * Celebrates the first dragon a player gets from a merge. The merge handler starts a cinematic at
 * the merge's place, which runs CelebrateMerge by its registered name; Celebrate then waits, ends
 * the cinematic and plays the animation through Show. OnAnimationOver calls the stored completion,
 * which opens the naming dialog.
 */
#include "features/creatures/Component_FirstDragonAnimation.h"

#include "engine/animation/Animator.h"
#include "features/creatures/Modal_SetDragonName.h"
#include "features/creatures/Monster.h"
#include "features/creatures/OwnedMonsterManager.h"
#include "features/guides/TvCinematicController.h"
#include "game/board/CameraManager.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/KessaryAppConfig.h"
#include "game/core/Moments.h"
#include "game/objects/merge/ObjectMerging.h"

DESCRIBE(Component_FirstDragonAnimation, animator, OnAnimationOver)

// It comes out of an egg.
static const bool celebrates =
    Moments::Merged.Join(MergeTurn::FirstDragon, "first dragon", [](const Merge& merge, DrawnObject& made) {
        // The count must still be 0 here, so this has to run before the new dragon is entered
        // among the owned ones.
        bool isFirst = KessaryAppConfig::TOBBEL_ENABLED() && made.IsAMonster() &&
                       OwnedMonsterManager::GetOwnedMonstersCount() == 0;
        if (!isFirst || !Game::InAHomeArea() || !TvCinematicController::Instance()) return;
        TvCinematicController::Instance()->TryStartCinematic(
            merge.place, {.zoom = 2}, [] { TvCinematicController::StartCustomAnimation("first_dragon_merge"); });
    });

static const bool added =
    TvCinematicController::AddCustomAnimation("first_dragon_merge", Component_FirstDragonAnimation::CelebrateMerge);

void Component_FirstDragonAnimation::CelebrateMerge() {
    if (Component_FirstDragonAnimation* screen = Instance()) screen->Run(screen->Celebrate());
}

Routine Component_FirstDragonAnimation::Celebrate() {
    co_await WaitSeconds(1.5f);
    TvCinematicController::Instance()->EndCinematic(0);
    // The player may have left home during the wait; then neither animation nor naming follows.
    if (!Game::InAHomeArea()) co_return;
    Show({this, [] {
              // Asked only when the animation is over, as front() on an empty list would be
              // undefined.
              if (Monster::Monsters.empty()) return;
              PopupManager::Show(std::make_shared<SetDragonNamePopupDefinition>(true, *Monster::Monsters.front()),
                                 PopupAdditionMode::STACK);
          }});
    // Where a map tells the start, the view stays with the dragon.
    if (const std::optional<Vec3>& start = Game::CurrentLevel()->Data().StartCameraVars)
        CameraManager::Instance()->SwoopTo(start->x, start->y);
}

void Component_FirstDragonAnimation::Show(Callback<> completion) {
    callback = std::move(completion);
    animator->Object().SetActive(true);
    animator->Trigger("Play");
}

void Component_FirstDragonAnimation::OnAnimationOver() {
    animator->Object().SetActive(false);
    // The callback is taken out before it is called, so a Show from within it can store a new one
    // that isn't wiped afterwards.
    std::exchange(callback, {})();
}
