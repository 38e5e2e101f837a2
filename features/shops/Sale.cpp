/*
 * Sells in a fixed order: stock, payment, count, goods, deed. Either check can end the sale before
 * anything is counted or given.
 */
#include "features/shops/Sale.h"

#include "engine/ui/Button.h"
#include "game/assets/AudioManager.h"
#include "game/ui/flights/Gain.h"
#include "game/ui/widgets/PriceTag.h"

bool Sale::Make(SceneObject& from) const {
    if (isLeft && !isLeft()) return false;
    if (!PriceTag::Pay(price)) return false;
    if (price.itemCount > 0) AudioManager::Instance()->PlayByClipName("SFX_Bought");
    if (count) count();
    Gain(goods, from, bar.Get());
    if (deed) Deeds::Tell({*deed});
    return true;
}

void Sale::Offer(PriceTag& tag, std::function<void()> sold) const {
    tag.Show(price);
    // The handler keeps a copy of the sale, so the original may go; whatever its functions capture
    // must outlive the handler.
    tag.Get<Button>()->click.Set(&tag, [sale = *this, &tag, sold = std::move(sold)] {
        if (sale.Make(tag.Object()) && sold) sold();
    });
}
