/*
 * Passes a tap on a cell's button on to OnClick and draws the cell's board object. Definition has
 * to be set before ShowItemSprite, which otherwise does nothing.
 */
#include "game/ui/widgets/UIShowItem.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(UIShowItem, ID, showIcon, optionIcon, countLabel, optionLabel, button, count)
DESCRIBE(CreateShowItem, spriteSizeType, iconSize, extraObj)

void CreateShowItem::Created() {
    // The cell hands itself over, so one handler can tell several cells apart.
    if (button) button->click.Add(this, [this] { OnClick(*this); });
}

void CreateShowItem::ShowItemSprite() {
    if (!Definition) return;
    UiAtlasUtils::SetCreateItemSprite(*showIcon, Definition);
    ExtensionUtils::SetSpriteByType(*showIcon, iconSize, spriteSizeType);
}
