// The store of what the player counts: coins, stones, gems, workers, tickets. Every gain and every cost goes through
// it. Energy, experience and capacities lie with the island; the store passes them on.
//
//     if (!Currencies::CanAfford(CurrencyID::Premium, price)) return Currencies::ShowNotEnoughPremiumCurrency(true);
//     Currencies::Charge(CurrencyID::Premium, price);
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/scene/Vector.h"
#include "game/core/tables/UberDictionary.h"
#include "game/core/time/TimeStamp.h"
#include "game/economy/CurrencyID.h"

class MatchObjectDefinition;
struct SaveData_PlayerData;

// How something was earned.
enum class EnumEconEarnType { COLLECT, SELL, DAILY = 3 };

class Currencies {
public:
    static void Init();            // caps, icons, and what a new player gets; once, after the global variables
    static void SetNewGameData();  // for a new player
    static void OnSave(SaveData_PlayerData& playerData);
    static void OnLoad(const SaveData_PlayerData& playerData);
    static void SetNewGameData_IndividualCurrency(CurrencyID currency);

    // ---- gains and costs ----

    static void Credit(CurrencyID currency, int delta);
    // The same, and counts one earning in the statistics of the visit.
    static void Credit(CurrencyID currency, int delta, EnumEconEarnType type);
    // Takes what is there, at most `delta`. Tasks count what was spent.
    static void Charge(CurrencyID currency, int delta);
    static bool CanAfford(CurrencyID currency, int cost);
    // For any island, the current one or another.
    static void CreditEnergy(const std::string& levelName, int delta);
    static void Fill(CurrencyID currency);  // up to its cap
    static void Fill(CurrencyID currency, EnumEconEarnType type);

    // ---- amounts ----

    static int GetCurrencyAmount(CurrencyID currency);
    static void SetCurrencyAmount(CurrencyID currency, int newAmount, bool allowOverflowOfCap);
    static int Emblems() { return GetCurrencyAmount(CurrencyID::Emblems); }
    static int Stone() { return GetCurrencyAmount(CurrencyID::Stone); }
    static int Premium() { return GetCurrencyAmount(CurrencyID::Premium); }
    static int Winnower() { return GetCurrencyAmount(CurrencyID::Winnower); }
    static int WaterCount() { return GetCurrencyAmount(CurrencyID::Sun); }
    static int Life() { return GetCurrencyAmount(CurrencyID::Life); }
    static int LifeDepleted() { return CurrencyCaps[CurrencyID::Life] - Life(); }
    static int Booster_Shovel() { return GetCurrencyAmount(CurrencyID::Booster_Shovel); }
    static int Booster_Bomb() { return GetCurrencyAmount(CurrencyID::Booster_Bomb); }
    static int Booster_Swapper() { return GetCurrencyAmount(CurrencyID::Booster_Swapper); }
    static int LotteryTicket_Premium() { return GetCurrencyAmount(CurrencyID::LotteryTick_Premium); }
    static int LotteryTicket_Coin() { return GetCurrencyAmount(CurrencyID::LotteryTick_Coin); }
    static int LotteryTicket_Limit() { return GetCurrencyAmount(CurrencyID::LotteryTick_Limit); }
    static int LotteryPoints_Premium() { return GetCurrencyAmount(CurrencyID::LotteryScore_Premium); }
    static int LotteryPoints_Limit() { return GetCurrencyAmount(CurrencyID::LotteryScore_Limit); }

    // The second one is hired for a time.
    static int Worker() { return GetCurrencyAmount(CurrencyID::Worker); }
    static int VipWorker();
    static int AvailableWorker() { return Worker() + VipWorker(); }
    static bool IsVipWorkerEffective();

    // ---- caps ----

    // Never sinks below what every player can hold. May cut the amount with it, but never gems.
    static void UpdateCurrencyCap(CurrencyID currency, int delta, bool decreaseCurrencyIfCapSinksBelowIt);
    static void MakeSureCapIsAtLeast(CurrencyID currency, int cap);
    static bool IsFull(CurrencyID) { return false; }  // more always fits

    // ---- what shows them ----

    // Tells the player, then leads to the shop for gems.
    static void ShowNotEnoughPremiumCurrency(bool openUberShopAfterComplete);
    // What shops mark as affordable is counted anew before it is next seen.
    static void UpdateShopPips() { areShopPipsOld = true; }
    static inline bool areShopPipsOld = false;
    // The strongest that is worth no more than the amount; the first of equals, or none.
    static const MatchObjectDefinition* GetCurrencyObjectEqualToOrLessThan(
        const std::vector<const MatchObjectDefinition*>& defs, int amount);

    static inline UberDictionary<CurrencyID, int> CurrencyCaps{"CurrencyCaps", "cs"};
    static inline UberDictionary<CurrencyID, int> CurrencyAmounts{"CurrencyAmounts", "cs"};
    static inline UberDictionary<CurrencyID, int> CurrencyNewGameAmounts{"CurrencyNewGameAmounts", "cs"};
    static inline UberDictionary<CurrencyID, std::string> CurrencyIconPrefabs{"CurrencyIconPrefabs", "cs"};
    static constexpr Color Color_CurrencyText{1, 0.929f, 0.353f, 1};
    static constexpr Color Color_CurrencyTextUnaffordable{1, 0.075f, 0.129f, 1};

    // ---- times ----

    // Moves the stamps on by whole cycles; energy itself comes back in the level.
    static void UpdateEnergyFromAppointment();
    static void UpdateEnergyFromAppointment_Activity();
    static void UpdateEnergyFromAppointment_LastActivity();
    static inline std::optional<TimeStamp> s_nextEnergyTime, s_nextEnergyTime_Activity, s_nextEnergyTime_LastActivity;
    static inline std::optional<TimeStamp> s_nextLifeTime;
    static inline std::optional<TimeStamp> s_vipWorkerEffectTime;  // until then the hired worker works
    static inline bool (*keepsWorker)() = nullptr;                 // and longer, while a subscription says so

    // ---- from the global variables ----

    static constexpr int k_MAX_OVERFILLED_ENERGY = 15, k_firstWorkers = 2;
    static inline int k_energyCostInPremium = 0, k_energyEveryNSeconds = 0;
    static inline int k_lifeCostPerEachInPremium = 0, k_lifeCostToRefill = 0, k_lifeEveryNSeconds = 0;
    static inline int k_Booster_Initial_Value_Shovel = 0, k_Booster_Initial_Value_Bomb = 0,
                      k_Booster_Initial_Value_Swapper = 0;
    static inline int k_PremiumCostShovel = 0, k_PremiumCostBomb = 0, k_PremiumCostSwapper = 0;
    static inline int k_PremiumCostBundleShovel = 0, k_PremiumCostBundleBomb = 0, k_PremiumCostBundleSwapper = 0;
    static inline int k_ShovelBundleSize = 0, k_BombBundleSize = 0, k_SwapperBundleSize = 0;

private:
    static void Add(CurrencyID currency, int delta);
    static void RecordSpend(CurrencyID currency, int amount);
};
