/*
 * Keeps the amounts and caps of the player's currencies in dictionaries that the methods here
 * share. Init fills them and must run before a save is loaded or a new game is set up, because it
 * puts the amounts back to zero. Gains and costs run through Credit or Charge into Add, which
 * changes the amount, or hands energy and capacities on to EnergyManager and the level, and then
 * tells Moments. Credit and Charge also tell Deeds about some of them. SetCurrencyAmount writes an
 * absolute number without telling either; saved amounts come back through it.
 */
#include "game/economy/Currencies.h"

#include <climits>

#include "game/board/Level.h"
#include "game/core/DebugTool.h"
#include "game/core/Deeds.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/LoadSequence.h"
#include "game/core/framework/Context.h"
#include "game/devtools/DEBUG.h"
#include "game/economy/EnergyManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/save/records/PlayerRecord.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/GenericDialogs.h"

using ID = CurrencyID;

void Currencies::Init() {
    // OnLoad brings back the caps of coins, stones and gems; the others start from these values.
    for (CurrencyID id : {ID::Emblems, ID::Stone, ID::Premium, ID::Life, ID::Booster_Shovel, ID::Booster_Bomb,
                          ID::Booster_Swapper, ID::Worker})
        CurrencyCaps.Set(id, Globals::CurrencyBaseStorageAmounts[id]);
    CurrencyCaps.Set(ID::Winnower, 10000);
    CurrencyCaps.Set(ID::VipWorker, 1);

    CurrencyNewGameAmounts.Set(ID::Emblems, 200);
    CurrencyNewGameAmounts.Set(ID::Stone, 30);
    CurrencyNewGameAmounts.Set(ID::Premium,
                               Context::GetInstance()->GetData("kssettingsctx", "sttg/initialgemamount", 10));
    CurrencyNewGameAmounts.Set(ID::Life, Globals::CurrencyBaseStorageAmounts[ID::Life]);
    CurrencyNewGameAmounts.Set(ID::Booster_Shovel, k_Booster_Initial_Value_Shovel);
    CurrencyNewGameAmounts.Set(ID::Booster_Bomb, k_Booster_Initial_Value_Bomb);
    CurrencyNewGameAmounts.Set(ID::Booster_Swapper, k_Booster_Initial_Value_Swapper);
    CurrencyNewGameAmounts.Set(ID::Worker, Globals::CurrencyBaseStorageAmounts[ID::Worker]);
    CurrencyNewGameAmounts.Set(ID::VipWorker, 0);

    // SetCurrencyAmount refuses a currency without an entry, so a saved amount would be dropped on
    // loading if its currency were not listed here. Energy is left out because its amount lies
    // with the level.
    for (CurrencyID id :
         {ID::Emblems, ID::Stone, ID::Premium, ID::Life, ID::Booster_Shovel, ID::Booster_Bomb, ID::Booster_Swapper,
          ID::Winnower, ID::Sun, ID::Worker, ID::VipWorker, ID::BagCapcity, ID::FishBoxCapcity, ID::LotteryTick_Premium,
          ID::LotteryTick_Coin, ID::LotteryScore_Premium, ID::LotteryTick_Limit, ID::LotteryScore_Limit})
        CurrencyAmounts.Set(id, 0);
    s_vipWorkerEffectTime.reset();

    CurrencyIconPrefabs.Set(ID::Emblems, ConstUtils::Magic_Coin_1_Root);
    CurrencyIconPrefabs.Set(ID::Stone, "Stone_1_Root");
    CurrencyIconPrefabs.Set(ID::Premium, "Premium_1_Root");
    CurrencyIconPrefabs.Set(ID::Energy, "Energy_1");
    CurrencyIconPrefabs.Set(ID::Life, "Icon_Currency_Life");
}

// Adds to what is there and so relies on the zeros from Init: run twice, it would turn the 200
// coins into 400.
void Currencies::SetNewGameData() {
    for (CurrencyID id :
         {ID::Emblems, ID::Stone, ID::Premium, ID::Life, ID::Booster_Shovel, ID::Booster_Bomb, ID::Booster_Swapper})
        SetNewGameData_IndividualCurrency(id);
    // Add holds workers to their cap, so a cap below 2 would give fewer.
    Add(ID::Worker, k_firstWorkers);  // the base storage amount is for later
    s_nextEnergyTime = s_nextEnergyTime_Activity = s_nextEnergyTime_LastActivity = TimeStamp(k_energyEveryNSeconds);
    s_nextLifeTime = TimeStamp(k_lifeEveryNSeconds);
}

// Goes to Add and not to Credit, so that the starting coins do not count as earned in tasks.
void Currencies::SetNewGameData_IndividualCurrency(CurrencyID currency) {
    Add(currency, CurrencyNewGameAmounts[currency]);
}

// The save holds these amounts by position, without names. A new booster belongs at the end;
// another order would hand out saved shovels as bombs.
static constexpr CurrencyID boosters[]{ID::Booster_Shovel, ID::Booster_Bomb, ID::Booster_Swapper};
// The array is there for its initialisers, which register both shares of the save at program
// start.
static const bool kept[]{
    PlayerShares::Join("currencies", Currencies::OnSave, Currencies::OnLoad),
    PlayerShares::Keep<std::vector<int>>(
        111, "boosters",
        [] {
            std::vector<int> amounts;
            for (CurrencyID each : boosters) amounts.push_back(Currencies::GetCurrencyAmount(each));
            return amounts;
        },
        [](const std::vector<int>& saved) {
            // A shorter save fills what it has: two numbers restore shovels and bombs and leave
            // the swappers as they were.
            for (size_t i = 0; i < std::min(saved.size(), std::size(boosters)); ++i)
                Currencies::SetCurrencyAmount(boosters[i], saved[i], true);
        }),
};

void Currencies::OnSave(SaveData_PlayerData& data) {
    data.m_cap_emblems = CurrencyCaps[ID::Emblems];
    data.m_cap_stone = CurrencyCaps[ID::Stone];
    data.m_cap_premium = CurrencyCaps[ID::Premium];
    data.m_emblems = Emblems();
    data.m_stone = Stone();
    data.m_premium = Premium();
    data.m_winnower = Winnower();
    data.m_WaterCount = WaterCount();
    data.m_worker = Worker();
    // Takes the stored amount and not VipWorker(), which gives 0 once the hire has run out. Saving
    // that 0 would lose the worker even if the clock were put right later.
    data.m_vipWorker = GetCurrencyAmount(ID::VipWorker);
    auto stamp = [](const std::optional<TimeStamp>& time) {
        return time ? std::optional(time->GetSaveDataObject()) : std::nullopt;
    };
    data.m_saveDataNextEnergyTimestamp = stamp(s_nextEnergyTime);
    data.m_vipWorkerEffectTimestamp = stamp(s_vipWorkerEffectTime);
}

void Currencies::OnLoad(const SaveData_PlayerData& data) {
    // Caps come before amounts, because SetCurrencyAmount compares with them and raises the cap
    // for gems. A saved cap of 10 with 50 gems ends as 50; setting the cap last would put it back
    // to 10.
    CurrencyCaps.Set(ID::Emblems, data.m_cap_emblems);
    CurrencyCaps.Set(ID::Stone, data.m_cap_stone);
    CurrencyCaps.Set(ID::Premium, data.m_cap_premium);
    SetCurrencyAmount(ID::Emblems, data.m_emblems, true);
    SetCurrencyAmount(ID::Stone, data.m_stone, true);
    SetCurrencyAmount(ID::Premium, data.m_premium, true);
    SetCurrencyAmount(ID::Sun, data.m_WaterCount, true);
    SetCurrencyAmount(ID::Winnower, data.m_winnower, true);
    SetCurrencyAmount(ID::Worker, data.m_worker, true);
    SetCurrencyAmount(ID::VipWorker, data.m_vipWorker, true);
    if (data.m_saveDataNextEnergyTimestamp) s_nextEnergyTime.emplace(*data.m_saveDataNextEnergyTimestamp);
    // Cleared first, so that a save without this time ends a hire left from before. The energy
    // time above stays as it was in that case.
    s_vipWorkerEffectTime.reset();
    if (data.m_vipWorkerEffectTimestamp) s_vipWorkerEffectTime.emplace(*data.m_vipWorkerEffectTimestamp);
}

// ---- gains and costs ----

void Currencies::Credit(CurrencyID currency, int delta) {
    // A negative credit of coins counts as spending: -30 is told as 30 coins spent. For other
    // currencies Credit tells Deeds nothing, whatever the sign.
    Add(currency, delta);
    if (currency != ID::Emblems) return;
    if (delta < 0)
        RecordSpend(currency, -delta);
    else
        Deeds::Tell({DeedID::EarnCoins, delta});
}

void Currencies::Credit(CurrencyID currency, int delta, EnumEconEarnType) {
    Credit(currency, delta);
    LevelStats& stats = LevelUtils::levelStats;
    if (currency == ID::Emblems) ++stats.coinsEarned;
    if (currency == ID::Premium) ++stats.gemsEarned;
    if (currency == ID::Stone) ++stats.stonesEarned;
    if (currency == ID::Life) ++stats.lifeEarned;
}

// Add stops at zero while the tasks are told the whole delta, so ask CanAfford first to keep the
// two equal.
void Currencies::Charge(CurrencyID currency, int delta) {
    Add(currency, -delta);
    RecordSpend(currency, delta);
}

void Currencies::Add(CurrencyID currency, int delta) {
    Level* level = Game::CurrentLevel();
    switch (currency) {
        // Both go the same way; EnergyManager decides which of the level's two stores changes.
        case ID::Energy:
        case ID::ExtraEnergy:
            EnergyManager::Instance()->ChangeCurLevelEnergy(delta);
            break;
        // The level holds the capacities, so without one the change is dropped.
        case ID::BagCapcity:
            if (level) level->curBagCapcity += delta;
            break;
        case ID::FishBoxCapcity:
            if (level) level->curFishBoxCapcity += delta;
            break;
        default: {
            // Summed in 64 bits because two ints can overflow, then held between 0 and INT_MAX.
            // Taking 50 from 30 leaves 0.
            int amount = int(std::clamp<int64_t>(int64_t(CurrencyAmounts[currency]) + delta, 0, INT_MAX));
            // A gain past the cap lifts the cap: 190 coins of 200 plus 30 make 220 of 220. Workers
            // are cut at theirs instead. A cost leaves the cap alone, even when the amount is
            // still above it.
            if (delta > 0 && amount > CurrencyCaps[currency]) {
                if (currency == ID::Worker)
                    amount = CurrencyCaps[currency];
                else
                    CurrencyCaps.Set(currency, amount);
            }
            CurrencyAmounts.Set(currency, amount);
        }
    }
    // Told also when the clamp or the lack of a level left the amount unchanged.
    Moments::AmountChanged(currency);
}

// Energy is asked of the level's stores, not of the dictionary. A player who may not make
// purchases can afford no gems, however many are held.
bool Currencies::CanAfford(CurrencyID currency, int cost) {
    if (currency == ID::Energy) return EnergyManager::Instance()->CanUseEnergy(cost);
    if (currency == ID::Premium && !Game::CanMakePurchase()) return false;
    return GetCurrencyAmount(currency) >= cost;
}

// The current island goes through Credit, so that AmountChanged is told; for another one the
// change goes into its save.
void Currencies::CreditEnergy(const std::string& levelName, int delta) {
    const Level* level = Game::CurrentLevel();
    if (level && level->ID == levelName)
        Credit(ID::Energy, delta);
    else
        EnergyManager::Instance()->ChangeEnergy(levelName, delta);
}

void Currencies::Fill(CurrencyID currency) {
    int missing = CurrencyCaps[currency] - GetCurrencyAmount(currency);
    // An amount may lie above its cap. With 130 held and a cap of 100, missing is -30, and
    // crediting that would take 30 away.
    if (missing > 0) Credit(currency, missing);
}

void Currencies::Fill(CurrencyID currency, EnumEconEarnType type) {
    int missing = CurrencyCaps[currency] - GetCurrencyAmount(currency);
    if (missing > 0) Credit(currency, missing, type);
}

void Currencies::RecordSpend(CurrencyID currency, int amount) {
    if (currency == ID::Emblems) Deeds::Tell({DeedID::SpendCoins, amount});
    if (currency == ID::Premium) Deeds::Tell({DeedID::SpendPremium, amount});
    if (currency == ID::Energy) Deeds::Tell({DeedID::SpendEnergy, amount});
}

// ---- amounts and caps ----

int Currencies::GetCurrencyAmount(CurrencyID currency) {
    if (!CurrencyAmounts.ContainsKey(currency))
        DebugTool::LogError("Unhandled Currency type in Currencies::GetCurrencyAmount() >> {}", ToText(currency));
    return CurrencyAmounts[currency];
}

// Above the cap there are three outcomes. Gems raise the cap to the new amount. Others keep the
// excess if overflow is allowed, with the cap unchanged, so 250 of 200 is possible; if not, they
// are cut to 200 with an error. This differs from Add, where a gain lifts the cap.
void Currencies::SetCurrencyAmount(CurrencyID currency, int newAmount, bool allowOverflowOfCap) {
    int* held = CurrencyAmounts.Find(currency);
    if (!held) {
        DebugTool::LogError("Unhandled Currency type in Currencies::GetCurrencyAmount() >> {}", ToText(currency));
        return;
    }
    int cap = CurrencyCaps[currency];
    if (newAmount < 0) {
        DebugTool::LogError("Can't have a negative amount of currency: {0} value requested: {1}", ToText(currency),
                            newAmount);
        newAmount = 0;
    } else if (newAmount > cap) {
        if (currency == ID::Premium) {
            CurrencyCaps.Set(currency, newAmount);
        } else if (!allowOverflowOfCap) {
            DebugTool::LogError("Requesting a currency amount of : {0} that exceeds the current cap: {1}",
                                ToText(currency), cap);
            newAmount = cap;
        }
    }
    *held = newAmount;
    UpdateShopPips();
}

void Currencies::UpdateCurrencyCap(CurrencyID currency, int delta, bool decreaseCurrencyIfCapSinksBelowIt) {
    int cap = CurrencyCaps[currency] + delta;
    // A cap of 500 changed by -400 would be 100; with a base of 200 it becomes 200, and an amount
    // of 350 is then cut to 200 if the caller asked for that.
    if (int least = Globals::CurrencyBaseStorageAmounts[currency]; cap < least) {
        DebugTool::LogError("Trying to reduce currency cap below the base starting value: {0}. Request cap {1}",
                            ToText(currency), cap);
        cap = least;
    }
    if (currency != ID::Premium && delta < 0 && decreaseCurrencyIfCapSinksBelowIt && GetCurrencyAmount(currency) > cap)
        SetCurrencyAmount(currency, cap, false);
    // Logged before the new cap is stored, because the old one is read from the dictionary.
    if (DEBUG::PrintCurrencyCapUpdates)
        DebugTool::Log("{0} >> Old Cap: {1} New Cap: {2}", ToText(currency), CurrencyCaps[currency], cap);
    CurrencyCaps.Set(currency, cap);
}

void Currencies::MakeSureCapIsAtLeast(CurrencyID currency, int cap) {
    if (CurrencyCaps[currency] < cap) CurrencyCaps.Set(currency, cap);
}

// The stored amount outlives the hire, so count hired workers through this method and not through
// GetCurrencyAmount.
int Currencies::VipWorker() { return IsVipWorkerEffective() ? GetCurrencyAmount(CurrencyID::VipWorker) : 0; }

bool Currencies::IsVipWorkerEffective() {
    // Without a time nobody was hired, and the subscription is not even asked.
    if (!s_vipWorkerEffectTime) return false;
    // Past its end the time is kept: the clock may have been wrong.
    return s_vipWorkerEffectTime->Going() || (keepsWorker && keepsWorker());
}

// ---- what shows them ----

void Currencies::ShowNotEnoughPremiumCurrency(bool openUberShopAfterComplete) {
    using namespace ScriptLocalization::Script;
    auto message = [](const auto& title, const auto& body, std::string button, Callback<> confirm) {
        auto told = ModalGeneric1ButtonDefinition::Simple1Button(title(), body(), std::move(button), true, {},
                                                                 std::move(confirm));
        PopupManager::Show(told->SetShowOrder(false), PopupAdditionMode::STACK);  // over the shop that asked
    };
    // CanAfford refuses gems on this same condition, so a player with plenty of them can get here.
    // This message has no confirm action and does not lead to the shop.
    if (!Game::CanMakePurchase())
        return message(Dialog_CannotSpendGemsChild_Title, Dialog_CannotSpendGemsChild_Body, "", {});
    message(Dialog_NotEnoughGems_Title, Dialog_NotEnoughGems_Body, Button_Hail(), [openUberShopAfterComplete] {
        PopupManager::GiveWayTo([&] { Moments::GemsWanted(openUberShopAfterComplete); });
    });
}

const MatchObjectDefinition* Currencies::GetCurrencyObjectEqualToOrLessThan(
    const std::vector<const MatchObjectDefinition*>& defs, int amount) {
    const MatchObjectDefinition* best = nullptr;
    // With strengths 1, 5 and 20, an amount of 12 picks 5 and an amount of 0 picks none. The
    // strict comparison keeps the first of equals.
    for (const MatchObjectDefinition* def : defs)
        if (def->Strength <= float(amount) && (!best || def->Strength > best->Strength)) best = def;
    return best;
}

// ---- times ----

static void MoveOn(std::optional<TimeStamp>& next) {
    // Called for its effect on the time; the number of cycles it returns is not used, as no energy
    // is paid here.
    if (next)
        next->Appointment_GetElapsedCycles(Currencies::k_energyEveryNSeconds, true);
    else
        next = TimeStamp(Currencies::k_energyEveryNSeconds);
}

void Currencies::UpdateEnergyFromAppointment() { MoveOn(s_nextEnergyTime); }
void Currencies::UpdateEnergyFromAppointment_Activity() { MoveOn(s_nextEnergyTime_Activity); }
void Currencies::UpdateEnergyFromAppointment_LastActivity() { MoveOn(s_nextEnergyTime_LastActivity); }

// Registers Init instead of running it, because the values from Globals that it copies are not
// there yet at program start.
static const bool loads = LoadSequence::Join("currencies", Currencies::Init);
