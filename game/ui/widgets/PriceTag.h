// A button with a price: a tap pays it, or says what is missing. See the template "PriceTag".
//
//     row.Get<PriceTag>("Buy").Show({CurrencyID::Emblems, 40}, [this, good] { Buy(good); });
//
// A price that is asked about first is shown without an action, and paid by Pay in the answer. One that has just risen
// takes no tap for a moment.
#pragma once

#include "engine/scene/Component.h"
#include "game/core/Moment.h"
#include "game/economy/ItemData.h"

class Label;
class Sprite;

class PriceTag : public Component {
    DESCRIBED(PriceTag, Component)
public:
    void Show(const ItemData& price, std::function<void()> paid = {});

    // Takes the price. Without enough, the player is told so and nothing is taken; a dialog makes room for the shop
    // that opens, and comes back after it.
    static bool Pay(const ItemData& price);
    // Of what there wasn't enough; shops join with an offer.
    static inline Moment<CurrencyID> Missing;

protected:
    void EachFrame() override;

private:
    Ref<Label> amount;
    Ref<Sprite> icon;
    ItemData price{CurrencyID::NONE, 0};
    bool wasTooDear = false;
    Color otherColor, otherEdge;  // for the amount when it is too dear; then the usual ones lie here
};
