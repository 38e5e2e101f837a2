/*
 * Fills the cell from a reward: without an object name it draws the currency, otherwise the board
 * object found by that name.
 */
#include "game/ui/widgets/ItemCell.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/core/Globals.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(ItemCell, taken, iconShare)

void ItemCell::Show(const Reward& reward, bool isTaken) {
    count = reward.count;
    Definition = reward.object.empty() ? nullptr : MatchObjectDefinition::Find(reward.object);
    if (reward.object.empty())
        UiAtlasUtils::SetCurrenySprite(*showIcon, reward.currency, true);
    else
        UiAtlasUtils::SetCreateItemSprite(*showIcon, Definition);
    // Fitting follows the choice of picture; at the default share a cell 100 high gets 65.
    ExtensionUtils::SetSpriteByType(*showIcon, iconShare * float(Get<Widget>()->Height()),
                                    SpriteSizeType::WidthAndHeight);
    // Only a single object with a known definition goes without its number.
    countLabel->SetText(count == 1 && Definition ? "" : Globals::FormatWithCommas(count));
    if (taken) taken->SetActive(isTaken);
}
