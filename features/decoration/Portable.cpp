/*
 * Gives furniture its mirroring, a fixed depth and an outline, and makes the copies that are
 * carried in the hand. CreateCopy builds an ordinary object of the kind and marks it with IsIcon.
 * The overrides for frames and touches check that mark and do nothing for a copy. SetFlip and the
 * outline share one node between root and picture, so the line is mirrored with the piece.
 */
#include "features/decoration/Portable.h"

#include "engine/input/Collider.h"
#include "engine/render/Renderable.h"
#include "game/core/Globals.h"
#include "game/objects/definitions/ChainNameManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"

DESCRIBE(Portable)

// A finger finds it by its cells, too, and beside them.
static void Widen(Portable& copy) {
    constexpr float raised = 0.25f, beside = 0.5f;
    // Half the size plus half a cell on each side: 2 by 1 gives x = 1.5 and y = 1.
    const float x = float(copy.Definition->WidthInTiles()) / 2 + beside,
                y = float(copy.Definition->HeightInTiles()) / 2 + beside;
    copy.SetLocalPosition(0, raised, 0);
    if (copy.HasCategory(CategoryID::WallDrawn)) return;
    // One cell along x goes 0.625 right and 0.3125 up, one along y goes left instead. Subtracting
    // the lift keeps the outline on the cells: corner(1.5, 1) is (0.3125, 0.53125).
    auto corner = [](float x, float y) { return Vec2{0.625f * (x - y), 0.3125f * (x + y) - raised}; };
    SceneObject::Create("Cells", &copy.Object()).Add<PolygonCollider>().path = {corner(-x, -y), corner(x, -y),
                                                                                corner(x, y), corner(-x, y)};
}

Portable* Portable::CreateCopy(const MatchObjectDefinition& kind) {
    auto* copy = dynamic_cast<Portable*>(DrawnObject::Create(kind.PrefabName));
    if (!copy) return nullptr;
    copy->IsIcon = true;
    Widen(*copy);
    // Inactive parts are included, so one that is switched on later is in front as well. Raising
    // each order by one keeps the parts in order among themselves.
    for (Renderable* each : copy->Object().GetAllInChildren<Renderable>(SceneObject::WithInactive)) {
        each->sortingLayer = "Flying Objects";
        ++each->sortingOrder;
    }
    return copy;
}

void Portable::MainInitialization() {
    DrawnObject::MainInitialization();
    // The flip is applied again once the base has set up the object, unless that has doomed it.
    if (!IsDoomed()) SetFlip(m_IsFlip);
}

// The part between root and picture is no other's to scale.
void Portable::SetFlip(bool isFlip) {
    m_IsFlip = isFlip;
    m_localPositionAnimTarget->SetLocalScale({isFlip ? -1.0f : 1.0f, 1, 1});
}

void Portable::SetDepth(float z) {
    depth = z;
    SetRootPosGlobal(X(), Y(), z);
}
void Portable::LateFrame() {
    DrawnObject::LateFrame();
    // Whatever else moves the piece may change its z, so it is put back each frame. The test asks
    // whether a depth was set, so 0 is a depth too.
    if (depth && Z() != *depth) SetRootPosGlobal(X(), Y(), *depth);
}

// ---- what a copy doesn't do ----

void Portable::EachFrame() {
    if (!IsIcon) DrawnObject::EachFrame();
}
void Portable::Select() {
    if (!IsIcon) DrawnObject::Select();
}
void Portable::Deselect() {
    if (!IsIcon) DrawnObject::Deselect();
}
// A harvest would be paid each time: what recharges is the piece itself.
void Portable::Tapped() {
    if (!IsIcon) DrawnObject::Tapped();
}
void Portable::DoubleTapped() {
    if (!IsIcon) DrawnObject::DoubleTapped();
}

// ---- the line ----

void Portable::AddDrawnBoundLine() {
    if (m_BoundLine) return;
    using enum Enums::BoardPointType;
    // The unflipped size is enough, because the line hangs under the node that SetFlip mirrors.
    m_BoundLine = HangUnder(*m_localPositionAnimTarget, ChainNameManager::GetHaskBoundName(
                                                            HasCategory(CategoryID::WallDrawn) ? RightWall : Ground,
                                                            Definition->WidthInTiles(), Definition->HeightInTiles()));
}
void Portable::RemoveDrawnBoundLine() {
    if (SceneObject* line = std::exchange(m_BoundLine, nullptr)) line->Destroy();
}
