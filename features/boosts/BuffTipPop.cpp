/*
 * Fills a small popup with the name, icon, description and remaining time of either a boost or a
 * drawn object, depending on whether a boost type was passed along, and closes it when the
 * countdown ends.
 */
#include "features/boosts/BuffTipPop.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "features/boosts/BuffManager.h"
#include "game/core/ExtensionUtils.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/widgets/CountdownLabel.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(BuffTipPop, titleText, buffIcon, tipText, timeLabel, iconSize)

void BuffTipPop::Fill() {
    const auto& told = Told<BuffTipDefinition>();
    titleText->SetText(told.drawnObject->Definition->Name());
    // The object must have a recharge time here, as it is dereferenced for both kinds.
    timeLabel->CountTo(*told.drawnObject->m_tapRechargeTimeStamp, {this, [this] { Close(); }});
    if (told.buffType == Enums::BuffType::NONE) {
        tipText->SetText(told.drawnObject->Definition->DescriptionShort_Base());
        UiAtlasUtils::SetCurrenySprite(*buffIcon, told.currencyID);
    } else {
        tipText->SetText(ScriptLocalization::Get(BuffManager::GetBuffDefinitionData(told.buffType).BuffDesKey));
        UiAtlasUtils::SetBuffSprite(*buffIcon, told.buffType);
    }
    // Comes after both branches, since the sprite must be chosen before it is sized.
    ExtensionUtils::SetSpriteByHeight(*buffIcon, iconSize);
}
