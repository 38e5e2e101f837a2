/*
 * Plays the short reactions of board objects as named tweens and keeps no state of its own. A
 * later call finds or stops a running effect by its name and the scene object it was started on,
 * so both must agree between start and stop. Jolts and leans go to m_localPositionAnimTarget,
 * while the flight home after a carry goes to m_root. Several effects first look for a running one
 * and then do nothing or ease back, so that they don't pile up.
 */
#include "game/ui/motion/ObjectAnim.h"

#include "engine/render/SpriteRenderer.h"
#include "game/board/Board.h"
#include "game/board/Cell.h"
#include "game/core/Globals.h"
#include "game/objects/DrawnObject.h"
#include "game/ui/motion/Tween.h"

static constexpr const char* potentialMatch = "PotentialMatch_ObjectAnim";

void ObjectAnim::PlayPotentialMatch(DrawnObject& dragged, DrawnObject& partner, const MetaCell& targetCell) {
    // An empty targetCell makes the partner lean toward the dragged object itself. Normalizing
    // keeps the lean 0.4 long at any distance: from (0, 0) toward (3, 4) it is (0.24, 0.32).
    Vec2 center = targetCell ? targetCell.Center : dragged.Position2D();
    Vec2 lean = (center - partner.Position2D()).Normalized() * 0.4f;
    Tween::StopBaseAnims(partner);
    partner.RestoreLocalRotation();
    Tweens::MoveBy(*partner.m_localPositionAnimTarget, Vec3{lean}, 0.3f).Name(potentialMatch).Loop(TweenLoop::PingPong);
    Tweens::ScaleBy(partner.Object(), 1.15f, 0.3f).Name(potentialMatch).Loop(TweenLoop::PingPong);
}

void ObjectAnim::StopPotentialMatch(DrawnObject& partner) {
    SceneObject& moved = *partner.m_localPositionAnimTarget;
    // The loops have no end of their own and can be caught at any point of their swing. They are
    // stopped before place and scale are put back, or they would write over them.
    Tweens::Stop(partner.Object(), {.name = potentialMatch});
    Tweens::Stop(moved, {.name = potentialMatch});
    // Only x and y return to the original position; z stays as it is now.
    moved.SetLocalPosition({partner.m_originalPosition.x, partner.m_originalPosition.y, moved.LocalPosition().z});
    partner.RestoreLocalScale();
}

void ObjectAnim::PlayPotentialMatch_OnOwner(DrawnObject& owner) {
    // Base animations stay off until StopPotentialMatch_OnOwner, so the two calls belong together.
    Tween::DisableBaseAnims(owner);
    owner.RestoreLocalPositionScaleRotation();
}
void ObjectAnim::StopPotentialMatch_OnOwner(DrawnObject& owner) { Tween::EnableBaseAnims(owner); }

void ObjectAnim::PlayDropFromCarry(DrawnObject& object, float x, float y) {
    Tweens::MoveTo(*object.m_root, {x, y, 0}, 0.5f, Axes::XY).Name("DropFromCarry").OnEnd(&object, [&object] {
        object.Tween_MoveTo_Root_OnCompleteCallback();
    });
    PlayDropFromCarry_ScaleUpOnly(object);
}
void ObjectAnim::PlayDropFromCarry_ScaleUpOnly(DrawnObject& object) {
    // With a scale animation under way, the appearing punch is stopped by name and the object
    // eases back from the size it has, instead of getting a second scale tween that would compete.
    if (Tween::ObjectHasScaleAnimPlaying(object)) {
        Tweens::Stop(object.Object(), {.name = "NewObjectAppear_Scale_ObjectAnim"});
        return Tween::EaseBackToOriginalScale(object);
    }
    // After PlayDropFromCarry the move takes 0.5 s, so the scaling begins 0.25 s after arrival and
    // ends 1 s after the drop.
    Tweens::ScaleTo(object.Object(), object.m_restingScale, 0.25f, Axes::XY).Name("EaseScaleHome").Delay(0.75f);
}

void ObjectAnim::PlaySpawnedSomething(DrawnObject& object) {
    Tween::PunchScale(object, "SpawnedSomething", {.yGrowth = 0});
}

void ObjectAnim::PlayDieFromTimeout(DrawnObject& object) {
    // Shrinks each sprite's own object and leaves the root's scale alone. Nothing is destroyed
    // here.
    for (SpriteRenderer* each : object.m_root->GetAllInChildren<SpriteRenderer>())
        Tweens::ScaleTo(each->Object(), {0.001f, 0.001f, 1}, 0.6f, Axes::XY).Name("DieFromTimeout");
}

void ObjectAnim::PlayHitBoundary(DrawnObject& object) {
    // A running scale animation takes precedence, so repeated hits against the boundary don't add
    // up.
    if (!Tween::ObjectHasScaleAnimPlaying(object)) Tween::PunchScale(object, "HitABoundary_ObjectAnim");
}
void ObjectAnim::StopPushed(DrawnObject& object) { Tween::EaseBackToOriginalPosition(object); }

void ObjectAnim::PlayNewObjectAppear(DrawnObject& object, bool resetToRestingScaleFirst) {
    if (!Tween::ObjectHasScaleAnimPlaying(object))
        Tween::PunchScale(object, "NewObjectAppear_Scale_ObjectAnim",
                          {.resetToRestingScaleFirst = resetToRestingScaleFirst});
}

void ObjectAnim::PlayGreenArrowAppear(DrawnObject& arrow) {
    Tweens::ScaleTo(arrow.Object(), {0, 0, 1}, 0.25f, Axes::XY).Name("GreenArrowAppear");
}

static void Jolt(DrawnObject& target, const char* name, float xMost) {
    Tween::PunchPosition(*target.m_localPositionAnimTarget, name, 0.3f, Globals::Random(xMost), Globals::Random(0.2f));
}
void ObjectAnim::PlayObjectHitByProjectile(DrawnObject& target) {
    // While one jolt runs, further hits are dropped; a quick series of them can't push the target
    // further and further.
    if (Tweens::Count(*target.m_localPositionAnimTarget, {.name = "ObjectTargettedByEnemy"}) == 0)
        Jolt(target, "ObjectTargettedByEnemy", 0.3f);
}
void ObjectAnim::PlayBeingFiredProjectile(DrawnObject& being, const DrawnObject& firedAt) {
    constexpr const char* name = "BeingFiredProjectile";
    SceneObject& moved = *being.m_localPositionAnimTarget;
    if (Tweens::Count(moved, {.name = name}) != 0) return;
    // Points from the target to the shooter, so the shooter is thrown back: at (0, 0), firing at
    // (5, 0), it gets (-1, 0) and then a length between 0.2 and 0.4.
    Vec2 recoil = (being.DrawnObjectPosition2D() - firedAt.DrawnObjectPosition2D()).Normalized();
    recoil *= Globals::Random(0.2f, 0.4f);
    Tween::PunchPosition(moved, name, 1.5f, recoil.x, recoil.y);
}
void ObjectAnim::PlayNewEnemyAppear(DrawnObject& enemy) {
    if (Tween::ObjectHasScaleAnimPlaying(enemy)) return;
    // Starts flat on the ground line, with no height and 0.7 of the width. This comes after the
    // check, since it would make a running scale animation jump.
    enemy.m_root->SetLocalScale({0.7f, 0, 1});
    Tweens::ScaleTo(*enemy.m_root, {1, 1, 1}, 0.6f, Axes::XY).Name("NewEnemyAppear_Scale_ObjectAnim");
}
void ObjectAnim::PlayTapBehaviorJitter(DrawnObject& target) { Jolt(target, "ObjectOnTapBehaviorSuccess", 0.6f); }

void ObjectAnim::PlayCellAppears(int xCellIndex, int yCellIndex) {
    Cell* cell = Board::Instance()->GetCellWithBoard(xCellIndex, yCellIndex);
    if (!cell) return;
    // The cell and its occupant get punches of equal time and height, so that they move as one.
    Tween::PunchPosition(cell->Object(), "CellAppear", 1.5f, 0, 0.3f);
    if (cell->m_occupant)
        Tween::PunchPosition(*cell->m_occupant->m_localPositionAnimTarget, "CellAppear_EntityOccupant", 1.5f, 0, 0.3f);
}
