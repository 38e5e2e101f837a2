#include "features/missions/MergeUIItem.h"

#include "engine/ui/Sprite.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(MergeUIItem, arrowObj, lockObj)

bool MergeUIItem::IsItemDiscoverd(const MatchObjectDefinition* definition) {
    return definition && (definition->m_discoveryState == DiscoveryItemStateID::JustDiscoveredAndUnlockable ||
                          definition->m_discoveryState == DiscoveryItemStateID::Discovered);
}

void MergeUIItem::InitInfo(const MatchObjectDefinition& step, bool isLast, const MatchObjectDefinition* previous) {
    Definition = &step;
    UiAtlasUtils::SetCreateItemSpriteByType(*showIcon, &step, maxWidth, SpriteSizeType::WidthAndHeight);
    arrowObj->SetActive(!isLast);
    bool isUnknown = step.m_discoveryState == DiscoveryItemStateID::Undiscovered;
    lockObj->SetActive(isUnknown && !IsItemDiscoverd(previous));
    if (isUnknown)
        UiAtlasUtils::SetSpriteGrey(*showIcon);
    else
        showIcon->material = nullptr;
}
