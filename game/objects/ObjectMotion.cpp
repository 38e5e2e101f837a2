/*
 * Moves a board object and keeps its place. The drawing hangs under an animated part, which hangs
 * under a root: the root's world position is where the object stands, and the animated part only
 * shifts the picture. Swoops and the flight to the HUD set a match state, and their Update_
 * methods then go one step per call until they are close enough; jumps and scripted moves are
 * tweens that end in a call-back. The target cell, the match state and the swoop type live in the
 * DrawnObject that Drawn() answers, so these methods share them with the object's other duties.
 */
#include "game/objects/ObjectMotion.h"

#include "engine/host/Clock.h"
#include "engine/tween/Tweens.h"
#include "game/board/Board.h"
#include "game/board/CameraManager.h"
#include "game/board/Cell.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/ui/motion/ObjectAnim.h"
#include "game/ui/widgets/GuiManager.h"

DEFINE_DUTY(ObjectMotion)

// Steps are told as the share of the way that 1/60 second covers. A long frame never covers more than all of it.
static float ShareOfFrame(float ratioPer60thSecond) {
    // At 0.125 a frame of 1/30 second gives 0.125 * 2 = 0.25. Without the limit of 1, a step after
    // a long frame would shoot past the target and come back.
    return std::min(ratioPer60thSecond * Clock::FrameTime() * 60, 1.0f);
}

// ---- nesting ----

void ObjectMotion::BuildNesting() {
    SceneObject& self = Drawn().Object();
    // A root that is there already is used again, while the animated part is made anew. The
    // drawing's position has to be read before it is hung under the new parent.
    if (!m_root) m_root = SceneObject::Create("Root", self.Parent());
    m_root->SetPosition(self.Position());
    m_localPositionAnimTarget = SceneObject::Create("PosAnimTarget", m_root);
    self.SetParent(m_localPositionAnimTarget);
    m_originalPosition = m_localPositionAnimTarget->LocalPosition();
    // The two scales start out equal. ScaleRestingScale() later changes only the resting one,
    // which is what the restoring and comparing methods use.
    m_originalScale = m_restingScale = self.LocalScale();
    m_originalRotation = self.LocalAngles();
    if (Renderable* renderer = Renderer()) m_originalSortingLayerID = renderer->sortingLayer;
    Box bounds = Bounds();
    // Measured from the root's height to the top of the picture. With empty bounds it stays 0.
    if (!bounds.IsEmpty()) m_originalHeightOffsetToTop = bounds.max.y - Y();
    Drawn().SetSwoopType(SwoopType::None);
}

Renderable* ObjectMotion::Renderer() const {
    // Looked up at first need and then kept, inactive pictures included. As long as none is found,
    // each call searches again.
    if (!m_renderer) m_renderer = Drawn().Object().GetInChildren<Renderable>(SceneObject::WithInactive);
    return m_renderer;
}

bool ObjectMotion::AtOriginalLocalTransform() const {
    const SceneObject& self = Drawn().Object();
    if (!m_localPositionAnimTarget) {
        DebugTool::LogError(
            "{} was supposed to have a valid m_localPositionAnimTarget as all DrawnObjects do, but it didn't have "
            "one. Maybe this object was re-parented improperly.",
            self.Name());
        return true;
    }
    // The comparison is with the resting scale, so an object that has shrunk through
    // ScaleRestingScale() still counts as being at rest.
    return m_localPositionAnimTarget->LocalPosition() == m_originalPosition &&
           self.LocalAngles() == m_originalRotation && self.LocalScale() == m_restingScale;
}

// ---- places ----

Box ObjectMotion::Bounds() const {
    Renderable* renderer = Renderer();
    return renderer ? renderer->WorldBounds() : Box{};
}

Vec3 ObjectMotion::DrawnObjectPosition() const {
    Vec3 offset = m_localPositionAnimTarget ? m_localPositionAnimTarget->LocalPosition() : Vec3{};
    // Only the sideways and upward shift of the animation counts; the depth stays the root's.
    return Position() + Vec3{offset.x, offset.y, 0};
}

Vec3 ObjectMotion::DrawnPivotOffsetFromCenter() const { return Drawn().Object().Position() - DrawnCenter(); }
Vec3 ObjectMotion::PositionTopCenter() const {
    // Drawings stand on their position.
    Vec3 place = DrawnObjectPosition();
    // The top is never lower than the place itself, even if the bounds of the picture end below
    // it.
    return {place.x, std::max(place.y, Bounds().max.y), place.z};
}
bool ObjectMotion::Intersects(const DrawnObject& target) const { return Bounds().Overlaps(target.Bounds()); }

DrawnObject* ObjectMotion::GetClosest(const std::vector<DrawnObject*>& objects) const {
    DrawnObject* closest = nullptr;
    // Squared distances are enough for comparing and save the root. Of equally near objects the
    // first in the list wins, and an empty list gives null. The object itself isn't left out, so
    // callers must not pass it along unless they want it back.
    float least = std::numeric_limits<float>::max();
    for (DrawnObject* each : objects) {
        Vec2 gap = each->Position2D() - Position2D();
        float distance = gap.x * gap.x + gap.y * gap.y;
        if (distance >= least) continue;
        least = distance;
        closest = each;
    }
    return closest;
}

void ObjectMotion::SetRootPosGlobal(float x, float y, float z) {
    if (m_root) m_root->SetPosition({x, y, z});
}
void ObjectMotion::SetRootPosLocal(float x, float y, float z) { m_root->SetLocalPosition({x, y, z}); }
void ObjectMotion::SetRootPosition(Vec2 position) {
    // The present depth goes through the check along with the new place, so it is kept.
    Vec3 sound = Globals::InfinityAndNaNCheck(Vec3{position, Z()});
    SetRootPosGlobal(sound.x, sound.y, sound.z);
}
void ObjectMotion::SetRootPosition(float x, float y, float z) {
    Vec3 sound = Globals::InfinityAndNaNCheck(Vec3{x, y, z});
    SetRootPosGlobal(sound.x, sound.y, sound.z);
}
void ObjectMotion::SetLocalRootPosition(Vec2 position) {
    SetRootPosLocal(position.x, position.y, m_root->LocalPosition().z);
}
void ObjectMotion::SetDrawnPosition(Vec3 position) {
    Vec3 offset = m_localPositionAnimTarget->LocalPosition();
    // The root goes to the wanted place less the animation's offset. With an offset of (0, 0.5), a
    // picture wanted at (3, 2) puts the root at (3, 1.5). The depth passed in isn't used.
    SetRootPosGlobal(position.x - offset.x, position.y - offset.y, Z());
}
void ObjectMotion::SetLocalPosition(float x, float y, float z) {
    // This shifts the picture only; X(), Y() and everything else that asks the root stay as they
    // were.
    m_localPositionAnimTarget->SetLocalPosition({x, y, z});
}
void ObjectMotion::MoveRootPosition(Vec2 by) { SetRootPosGlobal(X() + by.x, Y() + by.y, Z()); }
void ObjectMotion::MoveRootPositionAtSpeedInDirection(Vec2 direction, float speed) {
    // The speed is in world units per second, so the way covered doesn't depend on the frame rate.
    MoveRootPosition(direction.Normalized() * (Clock::FrameTime() * speed));
}
void ObjectMotion::MoveRootTowardAtSpeed(Vec2 destination, float speed) {
    // The step has the same length however near the destination is, so noticing the arrival is up
    // to the caller.
    MoveRootPositionAtSpeedInDirection(destination - Position2D(), speed);
}

void ObjectMotion::MoveRootToward_WithRubberBand(Vec2 destination, float ratioOfDistanceToCoverPerFrame,
                                                 float maxSpeed) {
    Vec2 step = (destination - Position2D()) * ratioOfDistanceToCoverPerFrame;
    float before = (destination - Position2D()).Length(), after = (destination - Position2D() - step).Length();
    // The speed is the distance gained in this frame over its time. From 10 away with a ratio of
    // 0.1 the step is 1; in a frame of 0.02 seconds that is a speed of 50, and a maxSpeed of 20
    // cuts the step to 0.4. A frame time of zero counts as speed 0, which avoids the division.
    float speed = Clock::FrameTime() > 0 ? std::abs(before - after) / Clock::FrameTime() : 0;
    if (speed > maxSpeed) step *= maxSpeed / speed;
    MoveRootPosition(step);
}

void ObjectMotion::MoveOffGridObjInBoundsIfNeeded() {
    const Box& bounds = Board::Instance()->m_bounds;
    // Objects bound to cells get their place from the cells and are left alone. A free one outside
    // the bounds goes to a random spot within them, not to the nearest edge.
    if (Drawn().RequiresCellPlacement() || bounds.Contains(Position2D())) return;
    float x = Globals::Random(bounds.min.x, bounds.max.x);
    SetRootPosition(Vec2{x, Globals::Random(bounds.min.y, bounds.max.y)});
}

void ObjectMotion::RestoreLocalRotation() { Drawn().Object().SetLocalAngles(m_originalRotation); }
void ObjectMotion::RestoreLocalScale() { Drawn().Object().SetLocalScale(m_restingScale); }
void ObjectMotion::RestoreLocalPositionScaleRotation() {
    RestoreLocalScale();
    RestoreLocalRotation();
    if (m_localPositionAnimTarget) m_localPositionAnimTarget->SetLocalPosition(m_originalPosition);
}
void ObjectMotion::SetLocalScaleToXOnLargestSide(float size) {
    Globals::SetLocalScaleToXOnLargestSide(Drawn().Object(), size);
}

// ---- swoops to cells ----

void ObjectMotion::TrySwitchToSwooping() {
    DrawnObject& self = Drawn();
    // Any other state, such as being carried or flying to the HUD, goes on undisturbed.
    if (self.State() != MatchStateID::Idle && self.State() != MatchStateID::PostSwoopStillSelected) return;
    self.SetMatchState(MatchStateID::SwoopingToCell);
}

bool ObjectMotion::LacksTarget(const char* place) {
    DrawnObject& self = Drawn();
    // True means that the caller has to stop, since the center of a missing cell is no place to go
    // to.
    if (self.m_targetMetaCell) return false;
    DebugTool::LogError("Object {} is trying to run {} with a null m_targetMetaCell.", self.Object().Name(), place);
    ObjectAnim::PlayHitBoundary(self);
    return true;
}

void ObjectMotion::Update_SwoopToCell() {
    DrawnObject& self = Drawn();
    if (LacksTarget("Update_SwoopToCell()")) return;
    Vec2 way = self.m_targetMetaCell.Center - Position2D();
    // Each step is a share of what is left, so the object slows down as it nears the cell. At 60
    // frames a second and a share of 0.25, a distance of 1 becomes 0.75, then 0.5625.
    Vec2 step = way * ShareOfFrame(delayTime);
    if (self.swoopType() == SwoopType::Output) step *= 0.4f;
    // Shares of the rest would never quite arrive, so the swoop ends once the next step would
    // leave no more than the tolerance.
    if (way.Length() <= step.Length() + k_SwoopDistanceTolerance) return SwoopToCell_ForceComplete();
    self.AddSwoopEffect();
    MoveRootPosition(step);
}

bool ObjectMotion::SwoopToCell_IsCloseEnoughToForceComplete() const {
    const MetaCell& target = Drawn().m_targetMetaCell;
    // This tolerance is far wider than the one that ends a swoop by itself, for callers that want
    // to finish early.
    return target && (target.Center - Position2D()).Length() <= k_SwoopForceCompleteTolerance;
}

void ObjectMotion::SwoopToCell_ForceComplete() {
    DrawnObject& self = Drawn();
    if (!self.m_targetMetaCell) return;
    // Copied first, so that the final placing doesn't depend on what the calls below do to the
    // target cell.
    Vec2 center = self.m_targetMetaCell.Center;
    self.RemoveSwoopEffect();
    // Lying above other objects is tried only if the cell can't be occupied plainly and there are
    // enough partners for a match.
    bool settled = self.TryOccupyTargetCell() || (self.EnoughMatchPartners() && self.TryOverlapOccupyTargetCell());
    // While the object is still selected, nothing is settled, pushed away or dropped yet; the
    // state alone changes.
    if (self.Selected())
        self.SetMatchState(MatchStateID::PostSwoopStillSelected);
    else if (settled)
        self.SettleOnCells();
    else
        self.TryOccupyTargetMetaCellByPushingOccupants_OtherwiseInvalidPlacementDrop();
    // The merge or the drop may have ended it.
    if (self.IsDoomed()) return;
    SetRootPosition(center);
    m_userDirectedOnGridSwoop = false;
    // The swoop type has to be read here, before the next line resets it.
    if (self.swoopType() == SwoopType::Fallen) HangUnder(*m_localPositionAnimTarget, "FloatingSeedDropEffect");
    self.SetSwoopType(SwoopType::None);
    self.moveStartCell = {};
}

void ObjectMotion::TryJumpToSwooping(Vec3 startPos) {
    DrawnObject& self = Drawn();
    if (LacksTarget("TryJumpToSwooping()")) return;
    Vec2 start = startPos.Flat(), center = self.m_targetMetaCell.Center;
    SetRootPosition(start);
    // Completing the swoop keeps the old depth, so the landing then sets it to the height of the
    // cell's center. The object may have ended in between, hence the question.
    auto land = [this, center] {
        SwoopToCell_ForceComplete();
        if (!Drawn().IsDoomed()) SetRootPosition(center.x, center.y, center.y);
    };
    float distance = (center - start).Length();
    // Too short a way for a curve: it lands at once, without a tween.
    if (distance < 0.1f) return land();
    // Both inner points of the curve are the middle of the way, raised by 0.15 of its length. From
    // (0, 0) to (4, 0) that is (2, 0.6).
    Vec2 top = (start + center) * 0.5f + Vec2{0, 0.15f * distance};
    m_jump = Tweens::MoveAlong(*m_root, {Vec3{start}, Vec3{top}, Vec3{top}, Vec3{center}}, 0.8f)
                 .Ease(Ease::OutQuad)
                 .OnEnd(&self, land);
}

void ObjectMotion::EndJump() {
    if (m_jump.IsDone()) return;
    // A landing resets the swoop type through SwoopToCell_ForceComplete(); a jump that is cut
    // short has to do it here.
    m_jump.Stop();
    Drawn().SetSwoopType(SwoopType::None);
}

// ---- off the grid ----

void ObjectMotion::SwoopOffGridTo(float newWorldX, float newWorldY, bool showGreenArrow, bool userDirected) {
    // The target is set before the state, because the update that belongs to the state reads it.
    m_offGridSwoopTarget = {newWorldX, newWorldY};
    m_userDirectedOffGridSwoop = userDirected;
    Drawn().SetMatchState(MatchStateID::SwoopingToOffGridLocation);
    if (showGreenArrow) Drawn().AddGreenArrow(newWorldX, newWorldY);
}

void ObjectMotion::Update_SwoopToOffGridLocation() {
    DrawnObject& self = Drawn();
    if (self.RequiresCellPlacement())
        DebugTool::LogError(
            "Calling Update_SwoopToOffGridLocation() on an object that requires cell placement. Is this okay?");
    Vec2 way = m_offGridSwoopTarget - Position2D();
    Vec2 step = way * ShareOfFrame(k_SwoopDistanceRatioToCoverPer60thSecond);
    MoveRootPosition(step);
    // The step has been made already, but both lengths are from before it, so this asks whether
    // more than the tolerance is left.
    if (way.Length() > step.Length() + k_SwoopDistanceTolerance) return;
    SetRootPosition(m_offGridSwoopTarget);
    self.RemoveGreenArrow();
    self.SetMatchState(MatchStateID::Idle);
    // The object is idle by now, which comes before looking for a match. The flag is asked again
    // after the match calls, so that an action target is looked for only if the flag still stands.
    if (m_userDirectedOffGridSwoop) {
        self.CheckForMatchPartners_OffGrid();
        self.TryActivateMatch();
        if (m_userDirectedOffGridSwoop) self.CheckForDropOnMonsterActionTarget(true);
    }
    m_userDirectedOffGridSwoop = false;
}

// ---- to the HUD ----

void ObjectMotion::TryFlyToUIAtScreenLocation(SceneObject* uiTarget, Callback<> hitUICallback) {
    DrawnObject& self = Drawn();
    // A second request during a flight changes nothing: the first target and call-back stay, and
    // the new call-back is dropped.
    if (!self.CanDieFromTimeoutRightNow() || self.State() == MatchStateID::FlyingToUI) return;
    m_uiTarget = uiTarget;
    m_hitUICallback = std::move(hitUICallback);
    self.SetMatchState(MatchStateID::FlyingToUI);
}

void ObjectMotion::Update_FlyToUI() {
    DrawnObject& self = Drawn();
    Vec2 gap;
    // The element's place is asked anew on each update, so the flight follows it when the camera
    // moves. A gap of zero length goes straight on to the call-back and the death.
    if (m_uiTarget) gap = GuiManager::Instance()->GetWorldPositionOfGUI(*m_uiTarget).Flat() - DrawnObjectPosition2D();
    float speed =
        CameraManager::Instance()->ScreenWidthHeightFactorInWorldCoords() * k_FlyToUISpeed_ScreenCoveredPerSecond;
    Vec2 step = gap.Normalized() * (speed * Clock::FrameTime());
    if (gap.Length() >= step.Length() && gap.Length() > 0) return MoveRootPosition(step);
    // The member is emptied before the call, so the call-back can't run twice. It comes before the
    // dying, while the object is still there for it.
    std::exchange(m_hitUICallback, {})();
    self.TrySetToSetToDying(DeathReasonID::ReachedTarget, true);
}

// ---- scripted moves ----

void ObjectMotion::MoveDrawnToTargePos(Vec3 targePos, Callback<> completeCallBack, bool isRoot) {
    if (!isRoot) {
        // The picture's offset is counted from the root: with the root at (2, 1) and a target of
        // (3, 3) it becomes (1, 2).
        Vec3 offset = targePos - Position();
        Tweens::MoveTo(*m_localPositionAnimTarget, {offset.x, offset.y, 0}, 0.5f).Name("DropFromCarry");
        return;
    }
    MoveCompleteCallback = std::move(completeCallBack);
    Tweens::MoveTo(*m_root, {targePos.x, targePos.y, Z()}, 0.5f)
        .Name("DropFromCarry")
        .InWorld()
        .OnEnd(&Drawn(), [this] { Tween_MoveTo_Root_OnCompleteCallback(); });
}

void ObjectMotion::Tween_MoveTo_Root_OnCompleteCallback() {
    // The depth was held during the move, and an idle object would be passed over without the
    // force.
    UpdateZ(true);
    // Emptied before it runs, so that a call-back may start another move and its own call-back
    // isn't wiped out afterwards.
    std::exchange(MoveCompleteCallback, {})();
}

// ---- depth ----

float ObjectMotion::GetProperZDepth() const {
    if (!m_root) return 0;
    const DrawnObject& self = Drawn();
    // What is carried takes the depth of the topmost object above its root, so that it moves in
    // depth with its carrier.
    if (self.State() == MatchStateID::BeingCarried) return m_root->Parent() ? m_root->Parent()->Root().Position().z : 0;
    // Depth follows height on the board: at a height of 4 with a ZPush of 0.5 it is 4.5.
    return Y() + (self.Definition ? self.Definition->ZPush : 0);
}

void ObjectMotion::UpdateZ(bool forceUpdate) {
    const DrawnObject& self = Drawn();
    if (!m_root) return;
    // Without force, an object that hasn't moved is passed over, and so is an idle one that is
    // neither selected nor a being.
    if (!forceUpdate && !ForceUpdateZ) {
        if (Position2D() == LastPosition.Flat()) return;
        if (self.Idle() && !self.Selected() && !self.IsABeing()) return;
    }
    SetRootPosGlobal(X(), Y(), GetProperZDepth());
}
