// What others ask about the lotteries of the decoration island.
#pragma once

#include <string>

#include "engine/scene/Vector.h"
#include "game/economy/CurrencyID.h"

class MatchObjectDefinition;
struct LotteryInfoData;
struct SaveData_Shop;

class LotteryUtil {
public:
    // The limited lottery that runs now, by the publisher's dates; none between two.
    static const LotteryInfoData* CurLimitData();
    static bool HaveFreeDraw();
    // The home island is large enough for the decoration island, and its files are known.
    static bool HaveHaskLevelData();

    // Who has tickets for ten draws is invited, once a day for each kind of them.
    static void CanShowLotteryUseTip(CurrencyID currency);

    // The player has or had one.
    static bool IsKnown(const MatchObjectDefinition& kind);
    static bool IsHouse(const MatchObjectDefinition& kind);

    // A quality's colour, and its name in it.
    static std::string GetColorHtml(int quality);
    static Color ColorOf(int quality);
    static std::string GetTypeColor(int quality);

    // Tickets and points are counted with the currencies, and saved with their lottery.
    static void OnSave(SaveData_Shop& shop);
    static void OnLoad(const SaveData_Shop& shop);
};
