/*
 * Puts the name, description and picture of the kind handed to InitInfo into the dialog, then lets
 * picture and text grow in.
 */
#include "features/ocean/FishMaxPanel.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/Sprite.h"
#include "game/core/ExtensionUtils.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(FishMaxPanel, iconSize, showTime, tweenEase)

void FishMaxPanel::Fill() {
    if (!def) return;
    Parts nodes = *dialog;
    nodes.Text("Name", def->Name());
    nodes.Text("Text", def->DescriptionShort_Base());
    UiAtlasUtils::SetCreateItemSpriteByType(nodes.Get<Sprite>("Icon"), def, float(iconSize),
                                            SpriteSizeType::WidthAndHeight);
    for (const char* part : {"Icon", "Text"}) {
        // Starts from nothing, since a part left at full size by an earlier filling would have
        // nothing to grow.
        nodes[part].SetLocalScale(0);
        Tweens::ScaleTo(nodes[part], 1, showTime).Ease(tweenEase);
    }
}
