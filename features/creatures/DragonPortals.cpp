// Portals that a merge has opened let a dragon from the player's home come through.
#include "features/creatures/Monster.h"
#include "features/creatures/MonsterDefinition.h"
#include "features/creatures/OwnedMonsterManager.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/touch/CustomCalls.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/flights/FloatingText.h"
#include "game/ui/motion/ObjectAnim.h"

using Enums::MonsterTypeID;

// Looks for a dragon of the wanted type at home, then for any type, and loads the one found at the
// portal. If there is none at all, a red text over the portal says so.
static void SummonDragonFromPortal(DrawnObject& portal, MonsterTypeID type) {
    if (!portal.CreatedByMatch) return;
    auto record = OwnedMonsterManager::GetMonsterOfTypeFromHomeArea(type, false);
    // RANDOM gets no second search, as it would only ask the same again. A Trophy portal without a
    // Trophy dragon at home takes a random one instead.
    bool isBackup = !record && type != MonsterTypeID::RANDOM;
    if (isBackup) record = OwnedMonsterManager::GetMonsterOfTypeFromHomeArea(MonsterTypeID::RANDOM, false);
    if (!record) {
        FloatingText::CreateInfoText(ScriptLocalization::Get("Script/NoDragonsToSummon"), InfoTextColorID::Red, portal);
        return;
    }
    DrawnObject* made = DrawnObject::LoadFromSave_Entity(record, false);
    Monster* dragon = made ? made->Get<Monster>() : nullptr;
    // The record may give no object, or one that is no dragon; then it ends here without a text.
    if (!dragon) return;
    // Moved before the effects below, which are given the dragon itself.
    dragon->SetRootPosition(portal.Position2D());
    dragon->InitLevelIDs();
    ObjectAnim::PlayNewObjectAppear(*dragon);
    DrawnObjectManager::Instance()->CreateMatchParticlesFor(*dragon);
    // A substitute comes without the green text, as it isn't the type the portal promised.
    if (!isBackup)
        FloatingText::CreateInfoText(ScriptLocalization::Get("Script/SummonedFromCamp"), InfoTextColorID::Green,
                                     *dragon);
}

// The value is of no use by itself: its initialiser runs at program start and signs up one handler
// for each portal name. The handler copies the type, because the loop's variables are gone when it
// is called.
static const bool added = [] {
    const std::pair<const char*, MonsterTypeID> portals[]{{"Created_DragonPortal_Random", MonsterTypeID::RANDOM},
                                                          {"Created_DragonPortal_Harvester", MonsterTypeID::Harvester},
                                                          {"Created_DragonPortal_Trophy", MonsterTypeID::Trophy},
                                                          {"Created_DragonPortal_Defender", MonsterTypeID::Defender},
                                                          {"Created_DragonPortal_Zoomer", MonsterTypeID::Zoomer}};
    for (auto [name, type] : portals)
        CustomCalls::AddCreated(name, [type](DrawnObject& portal) { SummonDragonFromPortal(portal, type); });
    return true;
}();
