/*
 * Lists what a lottery sells for its points and carries out a purchase. Fill() builds a cell for
 * each offer, whose button leads to Buy(). Buy() checks that the lottery still runs and the points
 * suffice, then lets a Sale do the exchange, saves, and calls Fill() again so that points, marks
 * and buttons are right.
 */
#include "features/rewards/lottery/LotteryPointsPop.h"

#include "engine/ui/Sprite.h"
#include "features/rewards/lottery/LotteryTables.h"
#include "features/rewards/lottery/LotteryUtil.h"
#include "features/shops/Sale.h"
#include "game/core/ConstUtils.h"
#include "game/core/ExtensionUtils.h"
#include "game/economy/Currencies.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/widgets/PriceTag.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(LotteryPointsPop, rows)

// A house stands there only once.
static bool IsLeft(const MatchObjectDefinition& kind) {
    // Other pieces can be bought again and again. A house is left only until it is known, whether
    // it came from a draw or from here.
    return !LotteryUtil::IsHouse(kind) || !LotteryUtil::IsKnown(kind);
}

void LotteryPointsPop::Fill() {
    const LotteryBase& lottery = Told<LotteryPointsDefinition>().lottery;
    const LotteryInfoData* data = lottery.Data();
    const Parts parts(Object());
    UiAtlasUtils::SetCurrenySprite(parts.Get<Sprite>("Points/Icon"), lottery.points);
    parts.Text("Points/Count", std::to_string(Currencies::GetCurrencyAmount(lottery.points)));
    const auto offers = data ? LotteryPointsItemData::Of(*data) : std::vector<const LotteryPointsItemData*>();
    parts.Shown("Empty", offers.empty());
    rows->Show(offers, [&](Parts cell, const LotteryPointsItemData* offer) {
        const MatchObjectDefinition& kind = *MatchObjectDefinition::Find(offer->prefabName);
        cell.Is(offer->itemId);
        cell.Text("Name", kind.Name());
        UiAtlasUtils::SetCreateItemSpriteByType(cell.Get<Sprite>("Icon"), &kind, 170, SpriteSizeType::WidthAndHeight);
        cell.Shown("Known", LotteryUtil::IsKnown(kind));
        cell.Shown("Buy", IsLeft(kind));
        cell.Get<PriceTag>("Buy").Show({lottery.points, offer->price});
        // The offer is kept as a pointer, so its table row must outlive the cell. The icon is kept
        // as a Ref for the sale to start from.
        cell.OnClick("Buy", [this, offer, from = Ref(cell["Icon"])] { Buy(*offer, *from); });
    });
}

void LotteryPointsPop::Buy(const LotteryPointsItemData& offer, SceneObject& from) {
    const LotteryBase& lottery = Told<LotteryPointsDefinition>().lottery;
    // The lottery can end while its shop is open, and then there is nothing left to sell.
    if (!lottery.Data()) return OnClickClose();
    if (!Currencies::CanAfford(lottery.points, offer.price)) return TipsManager::ShowTipKey("Dialogs/HomeDecoration_9");
    MatchObjectDefinition& kind = *MatchObjectDefinition::Find(offer.prefabName);
    Sale sale{{lottery.points, offer.price}, Reward(offer.prefabName, 1, ConstUtils::Level_Hask)};
    sale.isLeft = [&] { return IsLeft(kind); };
    // Marking the piece as known is what makes IsLeft() false for a house, so that Fill() then
    // hides its button.
    sale.count = [&] { kind.m_discoveryState = DiscoveryItemStateID::Discovered; };
    if (!sale.Make(from)) return;
    TipsManager::ShowTipKey("Dialogs/Purchase_Successful");
    TvSaveLoad::AutoSaveLevel();
    Fill();
}
