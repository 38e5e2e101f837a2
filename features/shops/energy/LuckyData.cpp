/*
 * Loads the weighted card values and draws from them at random, with repeats.
 */
#include "features/shops/energy/LuckyData.h"

#include "game/core/Globals.h"
#include "game/core/LoadSequence.h"
#include "game/core/tables/ExcelTextDatabase.h"

std::vector<LuckyData> LuckyData::luckyDatas;
static const bool loads = LoadSequence::Join("lucky energy", LuckyData::Init);

void LuckyData::Init() {
    // Loading again replaces the rows instead of doubling them.
    luckyDatas.clear();
    for (const ExcelRow& row : ExcelTextDatabase({"_Data_LuckyEnergy"}).Rows)
        luckyDatas.push_back({row["Variable"], row["Weight"]});
}

std::vector<int> LuckyData::Draw(int count) {
    int total = 0;
    for (const LuckyData& each : luckyDatas) total += each.weight;
    std::vector<int> values;
    for (; count > 0 && total > 0; --count) {
        // With weights 5, 3 and 2, a 6 passes the first row, leaving 1, and stops at the second. A
        // row of weight 0 is passed over.
        int left = Globals::RandomInt(0, total - 1);
        auto drawn = luckyDatas.begin();
        while (left >= drawn->weight) left -= drawn++->weight;
        values.push_back(drawn->value);
    }
    return values;
}
