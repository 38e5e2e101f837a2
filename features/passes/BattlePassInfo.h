// What the passes are about: "_Data_BattlePass_Info", which islands that come by download may add to. Their levels
// stand in tables of their own.
#pragma once

#include <string>

class ExcelRow;

struct BattlePassInfoData {
    BattlePassInfoData() = default;
    explicit BattlePassInfoData(const ExcelRow& row);

    std::string eventName;             // by which an island's row names it
    std::string eventTitle, eventDes;  // terms
    std::string eventIcon_1;           // on the HUD
    std::string eventIcon_2;           // in its panel
    std::string eventBg;               // behind it
    std::string hint_Des;              // a term: how it is filled
    std::string LoadDataName;          // the table of its levels
    std::string decoratePath;          // a template that stands in its panel

    static const BattlePassInfoData* Find(const std::string& eventName);
};
