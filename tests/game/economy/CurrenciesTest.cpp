// The store of currencies: caps, what may go wrong, and what a save keeps.
#include "game/economy/Currencies.h"

#include "game/economy/Component_CurrencyBar.h"
#include "game/economy/ItemData.h"
#include "game/economy/PurchaseHistory.h"
#include "game/objects/ObjectDuty.h"
#include "game/save/records/PlayerRecord.h"
#include "game/ui/hud/Hud.h"
#include "tests/game/core/GameTest.h"

using ID = CurrencyID;

// Writes amounts and caps straight into the static tables of Currencies, changes them through its
// calls, and compares the outcome as one text, amount over cap. The second test sends those
// tables, the hired worker and the price increments through a player record and back. The last one
// watches a bar on the screen follow them. The fixture first waits for a running level, where the
// record and the Hud are to be had.
class CurrenciesTest : public GameTest {
protected:
    CurrenciesTest() { EXPECT_TRUE(UntilInLevel()); }
    static void Have(ID currency, int amount, int cap) {
        Currencies::CurrencyAmounts.Set(currency, amount);
        Currencies::CurrencyCaps.Set(currency, cap);
    }
    // "amount/cap"
    static std::string Of(ID currency) {
        return fmt::format("{}/{}", Currencies::GetCurrencyAmount(currency), Currencies::CurrencyCaps[currency]);
    }
};

TEST_F(CurrenciesTest, AmountsAndCaps) {
    struct Case {
        ID currency;
        int amount, cap;
        std::function<void()> change;
        const char* then;
    };
    // Credit may lift a cap: 50 Emblems over a cap of 40 give 50/50, while Worker stops at 3/3.
    // Amounts stay between 0 and INT_MAX. The last argument of SetCurrencyAmount lets Stone pass
    // its cap, 500/100 instead of 100/100, but not fall below 0. Emblems' cap of 8000, lowered by
    // 10000, rests at 5000, and the 7000 held are cut with it.
    const Case cases[] = {
        {ID::Emblems, 0, 40, [] { Currencies::Credit(ID::Emblems, 50); }, "50/50"},
        {ID::Worker, 1, 3, [] { Currencies::Credit(ID::Worker, 3); }, "3/3"},
        {ID::Emblems, 10, 40, [] { Currencies::Charge(ID::Emblems, 30); }, "0/40"},
        {ID::Premium, INT_MAX - 5, 100, [] { Currencies::Credit(ID::Premium, 50); }, "2147483647/2147483647"},
        {ID::Premium, 0, 100, [] { Currencies::SetCurrencyAmount(ID::Premium, 500, false); }, "500/500"},
        {ID::Stone, 0, 100, [] { Currencies::SetCurrencyAmount(ID::Stone, 500, false); }, "100/100"},
        {ID::Stone, 0, 100, [] { Currencies::SetCurrencyAmount(ID::Stone, 500, true); }, "500/100"},
        {ID::Stone, 7, 100, [] { Currencies::SetCurrencyAmount(ID::Stone, -5, true); }, "0/100"},
        {ID::Emblems, 7000, 8000, [] { Currencies::UpdateCurrencyCap(ID::Emblems, -10000, true); }, "5000/5000"},
        {ID::Emblems, 7000, 8000, [] { Currencies::UpdateCurrencyCap(ID::Emblems, -500, false); }, "7000/7500"},
        {ID::Emblems, 3, 40,
         [] {
             ItemData::UseItem({ID::Emblems, 5});
         },
         "0/40"},
    };
    for (const Case& each : cases) {
        Have(each.currency, each.amount, each.cap);
        each.change();
        EXPECT_EQ(Of(each.currency), each.then) << &each - cases;
    }
}

TEST_F(CurrenciesTest, APlayerGetsBackWhatWasSaved) {
    // More than the cap allows: loading has to bring 900/800 back without cutting it.
    Have(ID::Emblems, 900, 800);
    Have(ID::Premium, 70, 100);
    Currencies::s_vipWorkerEffectTime = TimeStamp(600);
    Currencies::SetCurrencyAmount(ID::VipWorker, 1, true);
    PermaCostIncManager::ItemPurchasedWithIncrementTag("Tree", 10);
    PermaCostIncManager::ItemPurchasedWithIncrementTag("Tree", 10);
    auto saved = SaveData_PlayerData::GetSaveDataObject();

    // Other values go in first, so what is found after loading can come from the record alone.
    Have(ID::Emblems, 1, 1);
    Have(ID::Premium, 1, 1);
    Currencies::s_vipWorkerEffectTime.reset();
    PermaCostIncManager::PermaIncrements.Clear();
    saved->InitGameWithLoadedPlayerData();
    EXPECT_EQ(Of(ID::Emblems) + " " + Of(ID::Premium), "900/800 70/100");
    EXPECT_EQ(PermaCostIncManager::GetIncrementValue("Tree"), 20);
    EXPECT_EQ(Currencies::VipWorker(), 1);

    Clock::Drive(601);
    EXPECT_EQ(Currencies::AvailableWorker(), Currencies::Worker()) << "the hired worker has left";
    SaveData_PlayerData::GetSaveDataObject()->InitGameWithLoadedPlayerData();
    // Going back 300 of the 601 seconds leaves about 299 of the hire, so a save made after its end
    // must still hold its time.
    SyncTime::Sync(SyncTime::TotalSecondsUTC() - 300);
    EXPECT_EQ(Currencies::VipWorker(), 1) << "the clock was wrong";
    SyncTime::Reset();
}

TEST_F(CurrenciesTest, BarsCountAndFill) {
    Component_CurrencyBar& bar =
        *HangUnder(Hud::Instance()->Object(), "FilledCurrencyBar")->Get<Component_CurrencyBar>();
    bar.m_currencyType = ID::Worker;
    auto after = [&](int frames) {
        Until([] { return false; }, frames);
        return fmt::format("{}{} {}", bar.m_valueLabel->Text(), bar.optionalLabel->Text(), bar.m_progressBar->Value());
    };
    Have(ID::Worker, 2, 4);
    EXPECT_EQ(after(70), "2/4 0.5");
    Have(ID::Worker, 4, 4);
    // The count is on its way from 2 to 4 here; label and bar show the same step.
    EXPECT_EQ(after(33), "3/4 0.75");
    Have(ID::Worker, 4, 0);
    EXPECT_EQ(after(70), "4/0 0") << "nothing can be held: an empty bar";
}
