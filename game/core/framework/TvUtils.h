// Small things of the app as a whole: versions, the store's page, names for new players.
#pragma once

#include <string>
#include <string_view>

class TvUtils {
public:
    static void CreateFPSCounter();
    static std::string GetFramesPerSecond();  // empty without the counter

    // Below 0 when A is older, 0 when they are equal. An empty one stands for the app's own. Throws for what is no
    // version: two to four numbers with points between; one that is missing counts as lower than 0.
    static int CompareAppVersions(std::string_view versionNumberA, std::string_view versionNumberB);
    static void OpenKessaryStorePage();

    static std::string GenerateRandomPlayerName();

    // Tells of gems that were credited; after those of the 30 days' offer the daily ones can be collected.
    static void ShowGemsAwardedPopup(int gemAmount, int coinAmount, int stoneAmount, bool is30DayOffer);
};
