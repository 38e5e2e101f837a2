/*
 * Saves and loads the record of the energy shops and of the hints that were shown, and finds the
 * part of it that belongs to a land. EnergyShopMgr::state is the live copy: loading overwrites it
 * as a whole, EnergyShopOf hands out pointers into the record it is called on, and saving passes
 * it on to TvSaveLoad. Loading joins the game's load sequence, and a copy is handed over whenever
 * the game collects its files to save.
 */
#include "features/shops/state/SaveData_Tutorial.h"

#include "features/shops/energy/EnergyShopMgr.h"
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"
#include "game/save/storage/TvSaveLoad.h"

// Values are found by key, so a key must stay with its member. The marks are sets of bits in plain
// numbers: 5 has two bits set and so stands for two gifts, cards or films.
SAVE_FIELDS(SaveData_ShopEnergy, Key(0, &R::refreshDailyEnergyTime), Key(1, &R::firstBigEnergyBuyTime),
            Key(2, &R::bigEnergyGiftBuyCount), Key(3, &R::freeEnergyReceiveMark), Key(4, &R::randomLuckyResult),
            Key(5, &R::luckyPosMark), Key(6, &R::dailyVideoEnergyMark), Key(7, &R::lastFreeVideoTime))

SAVE_FIELDS(SaveData_Tutorial, Key(0, &R::m_tipsShownBefore), Key(1, &R::EnergyStep_1), Key(2, &R::EnergyStep_2),
            Key(3, &R::EnergyStep_3), Key(4, &R::lastVideoTime), Key(5, &R::lastDigTime),
            Key(6, &R::saveData_ShopEnergy_MainLand), Key(7, &R::saveData_ShopEnergy_CurrentActivity),
            Key(8, &R::saveData_ShopEnergy_CurrentActivity_Last), Key(9, &R::saveData_ShopEnergy_SpecialActivity),
            Key(10, &R::lastShopRefreshTime), Key(11, &R::energyShopBuyResult), Key(12, &R::energyShowMark),
            Key(13, &R::energyStep_ShowBattlePass), Key(14, &R::energyStep_ShowSpeedBuild),
            Key(15, &R::energyStep_ShowRaceGift), Key(16, &R::energyStep_ShowRaceArrow),
            Key(17, &R::saveData_ShopEnergy_ServerActivity), Key(18, &R::saveData_ShopEnergy_ServerActivity_Last),
            Key(19, &R::lastActivityBigEnergyShowTime), Key(20, &R::lastGoldSupplyBagShowTime),
            Key(21, &R::saveData_ShopEnergy_GPActivity), Key(22, &R::saveData_ShopEnergy_GPActivity_Last),
            Key(23, &R::isFreeOcenGiftReceived), Key(24, &R::isFreeKelpBoxReceived),
            Key(25, &R::saveData_ShopEnergy_MagicActivity), Key(26, &R::saveData_ShopEnergy_MagicActivity_Last),
            Key(27, &R::isFreeVipWorkerExperienced))

SaveData_ShopEnergy* SaveData_Tutorial::EnergyShopOf(LandType land) {
    // Unlike the special offers of the coin shop, a "Last" land has a record of its own here, so
    // its counts don't mix with those of the land that runs now. GP and Chain still share theirs.
    // Lands such as OceanLand have none and give null.
    switch (land) {
        case LandType::MainLand:
            return &saveData_ShopEnergy_MainLand;
        case LandType::CurrentActivityLand:
            return &saveData_ShopEnergy_CurrentActivity;
        case LandType::LastActivityLand:
            return &saveData_ShopEnergy_CurrentActivity_Last;
        case LandType::SpecialActvityLand:
            return &saveData_ShopEnergy_SpecialActivity;
        case LandType::ActivityLand_Server:
            return &saveData_ShopEnergy_ServerActivity;
        case LandType::ActivityLand_Server_Last:
            return &saveData_ShopEnergy_ServerActivity_Last;
        case LandType::ActivityLand_GP:
        case LandType::ActivityLand_Chain:
            return &saveData_ShopEnergy_GPActivity;
        case LandType::ActivityLand_GP_Last:
        case LandType::ActivityLand_Chain_last:
            return &saveData_ShopEnergy_GPActivity_Last;
        case LandType::ActivityLand_Magic:
            return &saveData_ShopEnergy_MagicActivity;
        case LandType::ActivityLand_Magic_last:
            return &saveData_ShopEnergy_MagicActivity_Last;
        default:
            return nullptr;
    }
}

void EnergyShopMgr::LoadTutorial() {
    // The values are copied into the same object, so pointers from EnergyShopOf stay valid but
    // show the loaded values. The result is used untested: LoadTutorial has to return a record.
    // What shops held from before the load is dropped with the old values.
    state = *TvSaveLoad::LoadTutorial();
    shops.clear();
}
void EnergyShopMgr::SaveTutorial() { TvSaveLoad::SaveTutorial(state); }

static const bool joined[]{LoadSequence::Join("energy shops", EnergyShopMgr::LoadTutorial),
                           Moments::Saving.Join("energy shops", [](SaveFiles& files) {
                               // The files get a copy of their own, so what the player does after
                               // this moment doesn't change what is being saved.
                               files.emplace_back(TvSaveLoad::TUTORIAL,
                                                  std::make_shared<SaveData_Tutorial>(EnergyShopMgr::state));
                           })};
