/*
 * Steps an object through a wait, a short glow and the healing of the cells around it, which uses
 * the object up. EachFrame drives these states; Tapped skips the first wait, and NeighborWasHealed
 * heals the object's own dead cell before the wait begins. The handlers registered at the end lead
 * to these two methods by name.
 */
#include "game/objects/parts/Component_NeighborHealer.h"

#include "engine/host/Clock.h"
#include "game/board/Cell.h"
#include "game/core/Game.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/touch/Component_OnTapBehavior.h"
#include "game/objects/touch/CustomCalls.h"
#include "game/ui/motion/ObjectAnim.h"

DESCRIBE(Component_NeighborHealer, glow)

using State = NeighborHealStateID;

void Component_NeighborHealer::Created() { m_drawnObject = Get<DrawnObject>(); }

void Component_NeighborHealer::Started() {
    if (!m_drawnObject) DebugTool::LogError("Component_NeighborHealer couldn't find DrawnObject.");
    if (!m_drawnObject || m_drawnObject->IsIcon) Destroy();
}

bool Component_NeighborHealer::IsSelfHealed() const { return !m_drawnObject->Dead(); }

void Component_NeighborHealer::EachFrame() {
    if (Game::IsSimulationPaused() || m_drawnObject->IsDying()) return;
    if (m_state == State::NotStarted) {
        // An object on living land begins its countdown here by itself, without a call from
        // outside.
        if (IsSelfHealed()) m_state = State::CountDownBeforeVFX;
    } else if (m_state == State::PlayVFX) {
        m_state = State::CountDownToHeal;
        m_delayTimer = Timer(secondsOfVFX);
        if (glow) glow->SetActive(true);
        ObjectAnim::PlayTapBehaviorJitter(*m_drawnObject);
    } else if (m_state == State::CountDownBeforeVFX || m_state == State::CountDownToHeal) {
        // One timer serves both waits: first the 10 seconds of its initializer, then the 0.75 set
        // when the glow begins. The state moves on in a frame after the one that used up the time.
        if (m_delayTimer.Going()) return m_delayTimer.Update(Clock::FrameTime());
        // If the object is held or merging when the second wait ends, the state stays and the
        // following frames try again.
        if (m_state == State::CountDownBeforeVFX)
            m_state = State::PlayVFX;
        else if (m_drawnObject->Idle() && m_drawnObject->m_metaCell)  // not while it is held or merges
            HealNeighbors();
    }
}

void Component_NeighborHealer::Tapped() {
    // A tap during the glow or after it changes nothing, so repeated taps can't restart the short
    // wait.
    if (m_state == State::NotStarted || m_state == State::CountDownBeforeVFX) m_state = State::PlayVFX;
}

void Component_NeighborHealer::NeighborWasHealed() {
    // A living object is already counting down through EachFrame; setting the state again could
    // throw it back from the glow to the first wait.
    if (m_drawnObject->IsDying() || IsSelfHealed()) return;
    HealSelf();
    m_state = State::CountDownBeforeVFX;
}

void Component_NeighborHealer::HealSelf() {
    const MetaCell& cells = m_drawnObject->m_metaCell;
    if (!cells)
        DebugTool::LogError("Neighbor Healer had a null meta cell. {}", m_drawnObject->PrefabName);
    else if (cells.Area() != 1)
        DebugTool::LogError("Neighbor Healer had a meta cell with area not 1. This case is not handled yet. {0}, {1}",
                            m_drawnObject->PrefabName, cells.Area());
    else
        cells.Anchor()->TryInstantHeal();
}

void Component_NeighborHealer::HealNeighbors() {
    m_state = State::Done;
    // The anchor is fetched before the object starts to die, as it may give up its cells then. The
    // state is already Done, so no later frame heals a second time.
    Ref<Cell> anchor = m_drawnObject->m_metaCell.Anchor();
    m_drawnObject->TrySetToSetToDying(DeathReasonID::PurposeFulfilled);
    anchor->TryInfiniteHealNeighbors();
}

// ---- who wakes it ----

static CustomCalls::CreatedHandler Wake(void (Component_NeighborHealer::*how)()) {
    // Turns a method of the healer into a handler that takes the object, so that both created
    // calls and the tap share the same checks.
    return [how](DrawnObject& object) {
        if (object.IsDying()) return;
        if (auto* healer = object.Get<Component_NeighborHealer>())
            (healer->*how)();
        else
            DebugTool::LogError("Neighbor Healer had a meta didn't have a Component_NeighborHealer. {}",
                                object.PrefabName);
    };
}
// The values themselves aren't read: initializing the array is what registers the handlers.
static const bool joined[]{
    CustomCalls::AddCreated("NeighborHealerActivate", Wake(&Component_NeighborHealer::NeighborWasHealed)),
    CustomCalls::AddCreated("NeighborHealerActivate_Tapped", Wake(&Component_NeighborHealer::Tapped)),
    CustomCalls::AddTap("CustomCall_NeighborHealerActivate",
                        [](Component_OnTapBehavior& tap) { Wake (&Component_NeighborHealer::Tapped)(tap.Owner()); }),
};
