// What the toolkit's pay items mean in the game: the items below 200 are its currencies, those above it packs.
#pragma once

#include <string>

class UInnerDataManager {
public:
    static constexpr int DIAMOND_ID = 1, COIN_ID = 2, ItemIDMax = 200;

    static int GetItemCount(int itemId);
    // Below 0 takes it. That always counts as done, but for packs, which can't be taken back.
    static bool ChangeItemCount(int itemId, int change);
    static std::string GetItemName(int itemId);
    // Levels and items that have some don't exist for the toolkit.
    static constexpr int MaxLevel() { return 1; }
    static constexpr int CurrentLevel() { return 1; }
    static constexpr bool IsGaming() { return false; }
    static constexpr int GetItemLevel(int /*itemId*/) { return 0; }
    static std::string PakcageData();  // all the player has: "2_10_0," for ten of item 2
};
