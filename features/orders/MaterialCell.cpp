/*
 * Fills a cell from one material of an order, whose `present` must have been counted before; it is
 * shown as it stands.
 */
#include "features/orders/MaterialCell.h"

#include "engine/resources/Style.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/core/ExtensionUtils.h"

DESCRIBE(MaterialCell, iconShare)

void MaterialCell::Show(const MaterialOrder::Material& each) {
    Parts cell = Object();
    Sprite& icon = cell.Get<Sprite>("Icon");
    ExtensionUtils::SetSprite(icon, each.kind);
    // A cell 100 high with a share of 0.6 gives the picture a size of 60.
    ExtensionUtils::SetSpriteByType(icon, iconShare * float(Get<Widget>()->Height()), SpriteSizeType::WidthAndHeight);
    cell.Text("Count", fmt::format("{}/{}", each.present, each.needed));
    cell.Get<Label>("Count").color = Style::ColorOf(each.IsComplete() ? "Ready" : "TooDear");
    cell.Shown("Done", each.IsComplete());
}
