/*
 * Fills the widget of one chain step with its icon, the arrow to the next step, the lock and the
 * grey look.
 */
#include "features/missions/MergeUIItem.h"

#include "engine/ui/Sprite.h"
#include "features/collection/AtlasRedUtils.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(MergeUIItem, arrowObj, lockObj)

void MergeUIItem::InitInfo(const MatchObjectDefinition& step, bool isLast, const MatchObjectDefinition* previous) {
    Definition = &step;
    UiAtlasUtils::SetCreateItemSpriteByType(*showIcon, &step, maxWidth, SpriteSizeType::WidthAndHeight);
    arrowObj->SetActive(!isLast);
    bool isUnknown = step.m_discoveryState == DiscoveryItemStateID::Undiscovered;
    // An undiscovered step right after a discovered one is only grey; the lock needs both to be
    // undiscovered.
    lockObj->SetActive(isUnknown && !AtlasRedUtils::IsItemDiscoverd(previous));
    if (isUnknown)
        UiAtlasUtils::SetSpriteGrey(*showIcon);
    else
        showIcon->material = nullptr;
}
