/*
 * Gives TvRotator the drawn object's place and its way sideways: towards FlipTarget if one is set,
 * else the base's own.
 */
#include "features/creatures/Component_RotatesWithMovement.h"

#include "game/objects/DrawnObject.h"

DESCRIBE(Component_RotatesWithMovement)

void Component_RotatesWithMovement::Started() {
    // Fetched before the base starts, since Place() and Way() dereference it.
    m_drawnObject = Get<DrawnObject>();
    TvRotator::Started();
}

Vec3 Component_RotatesWithMovement::Place() const { return m_drawnObject->Position(); }

float Component_RotatesWithMovement::Way() {
    if (!m_drawnObject->ShouldCheckForSpriteFlip()) return 0;
    return FlipTarget ? FlipTarget->X() - m_drawnObject->X() : TvRotator::Way();
}
