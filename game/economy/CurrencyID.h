// What the player counts. The numbers stand in saves and mails.
#pragma once

#include "engine/scene/Enumeration.h"

// Names the keys under which Currencies holds amounts, caps, starting amounts and icons. A new
// entry needs its own number, and Currencies::SetCurrencyAmount refuses it until it has an amount,
// which Currencies::Init sets for those it lists.
ENUMERATION(CurrencyID, NONE = 0, Emblems = 1, Stone = 2, Premium = 3, Energy = 4, Life = 5, Booster_Shovel = 6,
            Booster_Bomb = 7, Booster_Swapper = 8, Rewarded = 9, Winnower = 10, Worker = 11, VipWorker = 12,
            MainLevelExp = 15, ExtraEnergy = 16, OceanLevelExp = 17, Sun = 18, BagCapcity = 19, FishBoxCapcity = 20,
            LotteryTick_Premium = 21, LotteryTick_Coin = 22, LotteryScore_Premium = 23, HaskLevelExp = 24,
            LotteryTick_Limit = 25, LotteryScore_Limit = 26, WeeklyExp = 101, Energy_ServerActivity = 102,
            Race_MainLand = 110, Race_ActivityLand = 111)
