// Packs for money: what is on offer when, their pages, and how gift boxes are explained.
#include "game/shops/packs/ShopPieceItem.h"
#include "tests/game/objects/IslandTest.h"
#include "tests/game/ui/Screen.h"

TEST(GiftBox, ChancesReadAsPercents) {
    EXPECT_EQ(ShopPieceItem::ChanceText(25), "25%");
    EXPECT_EQ(ShopPieceItem::ChanceText(12.5f), "12.5%");
    EXPECT_EQ(ShopPieceItem::ChanceText(33.333f), "33.3%");
}
