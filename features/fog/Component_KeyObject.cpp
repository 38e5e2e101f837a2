/*
 * Marks a locked keyhole with the darkened picture of its key and a sign above it, and opens the
 * fog that belongs to it once the lock is gone. StandOn builds both under the keyhole's cell; from
 * then on EachFrame watches the cell, updates the sign and finally removes everything.
 */
#include "features/fog/Component_KeyObject.h"

#include "features/fog/CloudDungeon.h"
#include "game/assets/PrefabDB.h"
#include "game/board/Cell.h"
#include "game/core/Globals.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"

DESCRIBE(Component_KeyIndicator, aliveColor, deadColor, spriteRenderer, particleSystem, pendingUnlockParticles)
DESCRIBE(Component_KeyObject)

void Component_KeyObject::StandOn(Cell& keyhole) {
    const SpriteRenderer* key = keyhole.KeyObjectDefinition
                                    ? PrefabDB::GetSpriteRendererFromPrefab(keyhole.KeyObjectDefinition->PrefabName)
                                    : nullptr;
    // The child's name serves as the mark that a shape is there, so a second call adds nothing.
    if (!key || keyhole.Object().Find("Keyhole")) return;
    SceneObject& shape = SceneObject::Create("Keyhole", &keyhole.Object());
    auto& picture = shape.Add<SpriteRenderer>();
    picture.picture = key->picture;
    picture.color = {0, 0, 0, 0.5f};
    auto& self = shape.Add<Component_KeyObject>();
    self.keyhole = keyhole;
    if (DrawnObject* sign = DrawnObject::Create("Key_Cloud_Dungeon")) {
        sign->Object().SetParent(&shape, false);
        // Places the sign 0.4 above the picture's top, measured from the shape: a top at 3.5 over
        // a shape at 3 gives 0.9.
        sign->Object().SetLocalPosition({0, picture.WorldBounds().max.y - shape.Position().y + 0.4f, -2});
        self.indicator = sign->Get<Component_KeyIndicator>();
    }
}

void Component_KeyObject::EachFrame() {
    // The fog is opened first, while the keyhole can still be asked for its group.
    if (!keyhole->IsLockedKeyhole()) {
        CloudDungeon::UnlockCloudDungeon(keyhole->KeyedFogGroupId);
        if (indicator) indicator->Get<DrawnObject>()->DestroyDrawnObject(DeathReasonID::PurposeFulfilled);
        return Object().Destroy();
    }
    if (!indicator) return;
    bool lives = !keyhole->Dead(),
         isHere = keyhole->m_occupant && CloudDungeon::FitsKeyhole(*keyhole->m_occupant, *keyhole);
    if (indicator->spriteRenderer)
        indicator->spriteRenderer->color = lives ? indicator->aliveColor : indicator->deadColor;
    if (indicator->particleSystem) indicator->particleSystem->SetActive(lives);
    if (indicator->pendingUnlockParticles) indicator->pendingUnlockParticles->SetActive(isHere);
}
