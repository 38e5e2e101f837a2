/*
 * Turns a pack into one ordered list of contents, which Show draws in cells and Fly walks again
 * after the purchase. Both build the list anew through ContentsOf, so cell i and content i belong
 * together as long as both get the same pack.
 */
#include "features/shops/packs/PackContents.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "features/shops/coin/ShopInfoPop.h"
#include "game/core/Globals.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/widgets/UiAtlasUtils.h"

namespace {

// One cell's worth. A picture marks a currency and an object name marks an item; with neither, it
// is the pack's extra reward.
struct Content {
    CurrencyID currency = CurrencyID::NONE;
    int count = 1;
    const char* picture = nullptr;  // of a currency
    std::string object;             // neither: the extra reward
};

// Currencies come first, then the extra reward, then objects. Fly relies on this order, as it
// stops at the first entry without a picture.
std::vector<Content> ContentsOf(const PurchaseShopData& pack) {
    using enum CurrencyID;
    bool isForHome = !pack.isActivityLandGift && !pack.isActivityLandGift_Special && !pack.isMagicLandGift;
    std::vector<Content> contents;
    for (const Content& each :
         {Content{Premium, pack.premiumCount, "ui|CashGift_4"},
          {Emblems, pack.coinCount, "ui|CoinGift_3"},
          {Energy, pack.energyCount, isForHome ? "energy|Home/EnergyChest" : "energy|Away/EnergyChest"}})
        if (each.count > 0) contents.push_back(each);
    // The empty entry carries no reward data; Show takes type and value from the pack itself.
    if (pack.rewardDataType_1 != RewardDataType::None && !pack.rewardValue_1.empty()) contents.push_back({});
    for (const ItemAmountPair& each : pack.mapRewards)
        contents.push_back({.count = int(each.Count), .object = each.ItemID});
    return contents;
}

}  // namespace

void PackContents::Show(Rows& cells, const PurchaseShopData& pack, int most) {
    std::vector<Content> contents = ContentsOf(pack);
    // Cuts from the end, so currencies are the last to be dropped from a short cell.
    if (int(contents.size()) > most) contents.resize(size_t(most));
    cells.Show(contents, [&](Parts cell, const Content& content) {
        ItemCell& item = *cell.whole.Get<ItemCell>();
        item.Definition = MatchObjectDefinition::Find(content.object);
        item.countLabel->SetText("x" + Globals::FormatWithCommas(content.count));
        if (content.picture)
            item.showIcon->picture = content.picture;
        else if (content.object.empty())
            PurchaseShopData::ShowSpriteByType(pack.rewardDataType_1, pack.rewardValue_1, item);
        else if (item.Definition)
            UiAtlasUtils::SetCreateItemSprite(*item.showIcon, item.Definition);
        ExtensionUtils::SetSpriteByType(*item.showIcon, item.iconShare * float(item.Get<Widget>()->Height()),
                                        SpriteSizeType::WidthAndHeight);
        // Null unless the object has a gift menu; this both hides the info button and disarms its
        // click.
        const MatchObjectDefinition* box = item.Definition && item.Definition->GiftMenuID ? item.Definition : nullptr;
        cell.Shown("Info", box);
        cell.OnClick("Info", [box] {
            if (box) ShopInfoPop::Show(*box);
        });
    });
}

void PackContents::Fly(const Rows& cells, const PurchaseShopData& pack, Component_CurrencyBar* gems,
                       Component_CurrencyBar* coins) {
    std::vector<Content> contents = ContentsOf(pack);
    // With gems, energy and two objects, cells 0 and 1 fly and the loop ends at 2. The cell count
    // keeps it within what Show left after its cut.
    for (int i = 0; Hud::Instance() && i < cells.Count() && contents[size_t(i)].picture; ++i) {
        const Content& each = contents[size_t(i)];
        // Energy has no bar here and passes null, as do gems or coins whose bar wasn't given.
        Component_CurrencyBar* bar = each.currency == CurrencyID::Premium   ? gems
                                     : each.currency == CurrencyID::Emblems ? coins
                                                                            : nullptr;
        Hud::Instance()->PlayCurrecyUITween(each.currency, each.count, *cells[i], HudTween::PaidBefore, bar);
    }
}
