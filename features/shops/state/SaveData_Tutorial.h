// The file "Tutorial": what the energy shop of each land has sold and given, and which hints about energy, packs and
// races were shown. EnergyShopMgr holds the live record.
//
// Times are file times on the game's clock; 0 stands for never.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "game/lands/LandType.h"
#include "game/save/records/SaveFields.h"

struct SaveData_ShopEnergy {
    int64_t refreshDailyEnergyTime = 0;  // midnight of the day that the marks below belong to
    int64_t firstBigEnergyBuyTime = 0;   // when the count of big gifts begins anew
    int bigEnergyGiftBuyCount = 0;
    int freeEnergyReceiveMark = 0;  // a bit for each of the day's free gifts that was taken
    std::string randomLuckyResult;  // what the day's cards hold, "20,10,50,…"
    int luckyPosMark = 0;           // a bit for each card that was turned
    int dailyVideoEnergyMark = 0;   // a bit for each of the day's films that was watched
    int64_t lastFreeVideoTime = 0;
    static const SaveFields<SaveData_ShopEnergy> fields;
};

struct SaveData_Tutorial : SaveFile<SaveData_Tutorial> {
    std::vector<std::string> m_tipsShownBefore;  // of old saves
    bool EnergyStep_1 = false, EnergyStep_2 = false, EnergyStep_3 = false;
    int64_t lastVideoTime = 0, lastDigTime = 0, lastShopRefreshTime = 0;
    int64_t lastActivityBigEnergyShowTime = 0, lastGoldSupplyBagShowTime = 0;
    int energyShopBuyResult = 0, energyShowMark = 0;
    bool energyStep_ShowBattlePass = false, energyStep_ShowSpeedBuild = false;
    bool energyStep_ShowRaceGift = false, energyStep_ShowRaceArrow = false;
    SaveData_ShopEnergy saveData_ShopEnergy_MainLand, saveData_ShopEnergy_CurrentActivity,
        saveData_ShopEnergy_CurrentActivity_Last, saveData_ShopEnergy_SpecialActivity,
        saveData_ShopEnergy_ServerActivity, saveData_ShopEnergy_ServerActivity_Last, saveData_ShopEnergy_GPActivity,
        saveData_ShopEnergy_GPActivity_Last, saveData_ShopEnergy_MagicActivity, saveData_ShopEnergy_MagicActivity_Last;
    bool isFreeOcenGiftReceived = false, isFreeKelpBoxReceived = false, isFreeVipWorkerExperienced = false;
    static const SaveFields<SaveData_Tutorial> fields;

    // None for lands without an energy shop.
    SaveData_ShopEnergy* EnergyShopOf(LandType land);
};
