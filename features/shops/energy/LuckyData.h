// What the cards of the energy shop can hold: the rows of "_Data_LuckyEnergy", each as likely as its weight.
#pragma once

#include <vector>

struct LuckyData {
    int value = 0, weight = 0;
    static std::vector<LuckyData> luckyDatas;
    static void Init();

    // Each by itself: a value may come again. None when nothing has a weight.
    static std::vector<int> Draw(int count);
};
