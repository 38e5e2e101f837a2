/*
 * Draws a random gift from a weighted table.
 */
#include "features/friends/TvGiftManager.h"

#include "game/core/Globals.h"

// The chances are weights and needn't add up to 1, as GiftAt scales the draw by their total.
const std::vector<TvGiftVO> TvGiftManager::GiftData{
    {"Dreamflower_3", 0.0033f},         {"Dreamflower_2", 0.015f},
    {"Magic_Coin_1_Root", 0.285f},      {"Life_Orb_1_Root", 0.285f},
    {"Dreamflower_1", 0.02f},           {"Green_Tree_1", 0.02f},
    {"Green_Tree_2", 0.0033f},          {"Elder_Tree_1", 0.0033f},
    {"Autumn_Tree_Leaf", 0.02f},        {"Grass_1", 0},
    {"Unearthed Skeleton", 0},          {"Dragon_Friend_0", 0.03f},
    {"Dragon_Friend_0_Fragment", 0.1f},
};

const TvGiftVO& TvGiftManager::GetRandomGift() { return GiftAt(Globals::RandomFloat()); }

// With a total of about 0.785, a draw of 0.5 looks for the first sum above 0.392 and finds
// Life_Orb_1_Root.
const TvGiftVO& TvGiftManager::GiftAt(float draw) {
    float total = 0, sum = 0;
    for (const TvGiftVO& gift : GiftData) total += gift.chance;
    for (const TvGiftVO& gift : GiftData)
        if ((sum += gift.chance) > total * draw) return gift;
    // Reached when no sum exceeds the scaled draw, as with a draw of 1.
    return GiftData.front();
}
