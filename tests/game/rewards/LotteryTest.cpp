// The lotteries of the decoration island: what they say is what they draw, and each draw is whole.
#include <numeric>

#include "features/account/ServiceUtils.h"
#include "features/decoration/HaskObjectDefinitionManager.h"
#include "features/gifts/GiftDefinitionManager.h"
#include "features/rewards/lottery/LotteryDetailPanel.h"
#include "features/rewards/lottery/LotteryPointsPop.h"
#include "features/rewards/lottery/LotteryTables.h"
#include "features/rewards/lottery/LotteryUtil.h"
#include "features/shops/state/ShopSaveManager.h"
#include "game/economy/Currencies.h"
#include "game/lands/TravelManager.h"
#include "game/ui/dialogs/PopupManager.h"
#include "tests/game/objects/IslandTest.h"

using enum LotteryType;

// The lotteries keep their records in the shop's state, their finds in the bag and their prices
// among the currencies. All of these are static, so the fixture empties the records and the bag
// before and after a test, and sets the currencies up anew at its end.
class LotteryTest : public IslandTest {
protected:
    LotteryTest() {
        ShopSaveManager::state = {};
        HaskObjectDefinitionManager::bag.content.clear();
        // Opens the limited lottery from yesterday until tomorrow. Outside its dates it has no
        // data and can't be drawn, which would break the tests that go through all the lotteries.
        SetLimited(-1, 1);
    }
    ~LotteryTest() override {
        ShopSaveManager::state = {};
        HaskObjectDefinitionManager::bag.content.clear();
        Currencies::Init();
    }
    static void SetLimited(double fromDay, double toDay) {
        ServiceUtils& service = *ServiceUtils::Instance();
        // The suitGroupId of the row that the limited lottery uses; AHouseThatHeHasBecomesCoins
        // changes that same row.
        service.CurLimitLotteryID = 3;
        service.LimitLotteryStartTime = TvDate::Now().AddDays(fromDay);
        service.LimitLotteryEndTime = TvDate::Now().AddDays(toDay);
    }
    // The lottery holds a pointer to its member in the shop's state, so this returns the live
    // record, and writing to it changes what the next draw sees.
    static SaveData_Lottery& State(LotteryType type) { return ShopSaveManager::state.*LotteryBase::Of(type).record; }
    // Sets the amount and doesn't add to it, so what a test had before is replaced.
    static void Have(CurrencyID currency, int count) { Currencies::SetCurrencyAmount(currency, count, true); }
    static int Coins() { return Currencies::Emblems(); }
    static int Bagged() {
        int count = 0;
        // One entry can stand for several pieces, so the counts are added up and not the entries.
        for (const SaveData_BagDrawn& each : HaskObjectDefinitionManager::bag.content) count += each.BagDrawnCount;
        return count;
    }
};

// The list as the player reads it, and what came of 100,000 draws; those that the guarantee decided are left out.
TEST_F(LotteryTest, TheListTellsTheChances) {
    for (const LotteryBase& lottery : LotteryBase::All()) {
        PopupManager::Show(std::make_shared<LotteryDetailDefinition>(lottery), PopupAdditionMode::STACK);
        ASSERT_TRUE(Until([] { return !Scene::FindAll<LotteryDetailPanel>().empty(); }));
        Frames(10);
        LotteryDetailPanel& list = *Scene::FindAll<LotteryDetailPanel>().front();
        std::vector<int> percents;
        for (int i = 0; i < list.chances->Count(); ++i) {
            const std::string text = (*list.chances)[i]->Find("Text")->Get<Label>()->Text();
            // Takes the number after the colon, and atoi stops at the percent sign: "A: 60%" gives
            // 60. Without a colon, npos + 1 wraps to 0 and the whole text is read.
            percents.push_back(std::atoi(text.substr(text.find(':') + 1).c_str()));
        }
        EXPECT_EQ(std::accumulate(percents.begin(), percents.end(), 0), 100);
        std::map<std::string, int> shown;
        for (int i = 0; i < list.suits->Count(); ++i) {
            class Rows& items = *(*list.suits)[i]->Find("Items")->Get<class Rows>();
            const LotterySuitData* suit = nullptr;
            // A row shows only the translated name, so the suit is found again by translating the
            // names in the table.
            for (const LotterySuitData& each : LotterySuitData::lotterySuitDatas)
                if (ScriptLocalization::Get(each.suitName) == (*list.suits)[i]->Find("Name/Text")->Get<Label>()->Text())
                    suit = &each;
            ASSERT_TRUE(suit);
            EXPECT_EQ(items.Count(), 6);
            // Keeps the suit's type for each piece; below it is compared with the lottery's
            // qualities.
            for (const LotterySuitItemData* each : suit->GetSuitItems()) shown[each->prefabName] = suit->suitTypeID;
        }
        list.OnClickClose();
        Frames(30);

        const std::vector<int>& qualities = lottery.Data()->qualities;
        ASSERT_EQ(qualities.size(), percents.size());
        // Needs at least two qualities, in rising order: the last two are the ones that end a row
        // of misses.
        const int secondBest = qualities[qualities.size() - 2];
        std::map<std::string, int> drawn;
        std::map<int, int> byQuality;
        int misses = 0, free = 0;
        // Otherwise the first ten draws for coins would be the fixed set and not drawn by chance.
        State(lottery.type).haveClickTenDrawGuide = true;
        for (int i = 0; i < 100; ++i) {
            // A day's draws are limited, so the count goes back to 0 before each thousand, and
            // enough tickets are there to pay for it.
            State(lottery.type).todayDrawCount = 0;
            Have(lottery.ticket, 1000);
            for (const LotteryFind& find : lottery.Draw(1000)) {
                ASSERT_TRUE(shown.contains(find.kind->PrefabName)) << find.kind->PrefabName;
                const int quality = shown[find.kind->PrefabName];
                ++drawn[find.kind->PrefabName];
                // After nine misses in a row the tenth draw is decided by the guarantee, so it is
                // left out of the shares. The misses are carried from one thousand to the next, as
                // the guarantee is.
                if (misses < 9) ++byQuality[quality], ++free;
                misses = quality >= secondBest ? 0 : misses + 1;
                ASSERT_LT(misses, 10);
            }
        }
        // Every draw was found in the list above; this is the other direction, that every piece in
        // the list can be drawn.
        EXPECT_EQ(drawn.size(), shown.size());
        for (size_t i = 0; i < qualities.size(); ++i) {
            // The standard deviation of a share over the counted draws: 10% of 100,000 gives about
            // 0.00095, so about 0.0038 either way is allowed. A rarer quality gets a narrower
            // range.
            const double share = percents[i] / 100.0, spread = std::sqrt(share * (1 - share) / free);
            EXPECT_NEAR(double(byQuality[qualities[i]]) / free, share, 4 * spread) << qualities[i];
        }
        // Pieces of a quality are equally likely.
        std::map<int, std::pair<int, int>> ends;
        for (const auto& [name, count] : drawn) {
            // The first piece of a quality sets both ends to its own count, and later ones can
            // only widen them.
            auto& [least, most] = ends.try_emplace(shown[name], count, count).first->second;
            least = std::min(least, count), most = std::max(most, count);
        }
        // Compares the luckiest piece with the unluckiest: 1,300 against 1,000 passes, 1,400
        // doesn't.
        for (const auto& [quality, end] : ends) EXPECT_LT(end.second, end.first * 1.35) << quality;
    }
}

TEST_F(LotteryTest, ItsTablesAreWhole) {
    EXPECT_EQ(LotterySuitData::lotterySuitDatas.size(), 8u);
    for (const LotterySuitData& suit : LotterySuitData::lotterySuitDatas) {
        // GetSuitItems looks the names up, so a smaller number would mean that a name in the suit
        // has no item.
        EXPECT_EQ(suit.suitItems.size(), suit.GetSuitItems().size()) << suit.suitId;
        for (const LotterySuitItemData* each : suit.GetSuitItems()) {
            const MatchObjectDefinition& kind = *MatchObjectDefinition::Find(each->prefabName);
            // The suit's type runs one below the rareness: a suit of type 2 needs pieces of
            // rareness 3.
            EXPECT_EQ(int(kind.Rarity->Rareness), suit.suitTypeID + 1) << each->prefabName;
            EXPECT_TRUE(HaskObjectDefinitionManager::Instance()->GetHaskObjectDefinition(each->prefabName));
            EXPECT_EQ(each->refund.itemCount, LotteryUtil::IsHouse(kind) ? 200 : 0);
        }
    }
    EXPECT_EQ(LotterySuiteItemGuideData::lotteryItemDatas.size(), 10u);
    for (const LotteryBase& each : LotteryBase::All()) {
        ASSERT_TRUE(each.Data()) << int(each.type);
        // With a sum of 100 a weight can be read directly as a percentage.
        EXPECT_EQ(each.Data()->TotalWeight(), 100);
        for (const std::string& picture : each.Data()->decoratePath) EXPECT_TRUE(Templates::Has(picture)) << picture;
        if (each.points != CurrencyID::NONE) {
            EXPECT_GE(LotteryPointsItemData::Of(*each.Data()).size(), 7u);
        }
    }
}

TEST_F(LotteryTest, WhatItCantGiveIsNotOffered) {
    // A copy of all rows, since each turn spoils the table itself and has to put it back before
    // the next.
    const std::vector<LotteryInfoData> before = LotteryInfoData::lotteryInfoDatas;
    const LotteryBase& lottery = LotteryBase::Of(Coin_Draw);
    Have(CurrencyID::Emblems, 500);
    // The plus turns each lambda into a plain function pointer, so that the list has a single
    // type. Some of these change how many groups or weights there are; the last keeps the lengths
    // and only takes the weight from one entry.
    for (void (*spoil)(LotteryInfoData&) :
         {+[](LotteryInfoData& row) {
              row.groups = {1, 2};
          },
          +[](LotteryInfoData& row) { row.groups.push_back(7); }, +[](LotteryInfoData& row) { row.weights.pop_back(); },
          +[](LotteryInfoData& row) { row.weights[1] = 0; }}) {
        spoil(*std::ranges::find(LotteryInfoData::lotteryInfoDatas, 2, &LotteryInfoData::suitGroupId));
        EXPECT_FALSE(lottery.Data());
        EXPECT_FALSE(lottery.HaveFreeDraw());
        // The draw has to be refused before it is paid for; the 500 coins are counted after all
        // four turns.
        EXPECT_TRUE(lottery.Draw(10).empty());
        LotteryInfoData::lotteryInfoDatas = before;
    }
    EXPECT_EQ(Coins(), 500);
    EXPECT_TRUE(lottery.Data());
}

// Tickets go before money, but only if there are enough.
TEST_F(LotteryTest, ADrawIsPaidOnce) {
    const LotteryBase& lottery = LotteryBase::Of(Premium_Draw);
    // Moves the free draw to tomorrow, or the single draw below might cost nothing.
    State(Premium_Draw).nextFreeDrawTime = TvDate::Now().AddDays(1).ToFileTime();
    Have(CurrencyID::Premium, 1100);
    Have(lottery.ticket, 9);
    // Nine tickets are too few for ten draws, so all ten are paid with 1,000 gems and the tickets
    // stay. Nothing is paid partly with one and partly with the other.
    EXPECT_EQ(lottery.Draw(10).size(), 10u);
    EXPECT_EQ(Currencies::Premium(), 100);
    EXPECT_EQ(Currencies::LotteryTicket_Premium(), 9);
    EXPECT_GT(Currencies::LotteryPoints_Premium(), 20);
    EXPECT_EQ(lottery.Draw(1).size(), 1u);
    EXPECT_EQ(Currencies::LotteryTicket_Premium(), 8);
    // Now eight tickets and 100 gems are left, and neither pays for ten, so nothing is taken and
    // nothing is given.
    EXPECT_TRUE(lottery.Draw(10).empty());
    EXPECT_EQ(Currencies::Premium(), 100);
    EXPECT_EQ(Bagged(), 11);
    EXPECT_EQ(State(Premium_Draw).todayDrawCount, 11);
    State(Premium_Draw).todayDrawCount = 995;
    Have(lottery.ticket, 20);
    // Ten more would make 1,005 for the day, and they are refused as a whole instead of being cut
    // to the five that fit into a thousand. One more makes 996 and is allowed.
    EXPECT_TRUE(lottery.Draw(10).empty());
    EXPECT_EQ(lottery.Draw(1).size(), 1u);
}

TEST_F(LotteryTest, TheFirstTenForCoinsAreAFixedSet) {
    Have(CurrencyID::Emblems, 1000);
    std::vector<std::string> names;
    for (const LotteryFind& each : LotteryBase::Of(Coin_Draw).Draw(10)) names.push_back(each.kind->PrefabName);
    EXPECT_EQ(names, LotterySuiteItemGuideData::lotteryItemDatas);
    // The fixed ten are paid for like others, but they don't count among the day's draws; the
    // second ten do.
    EXPECT_EQ(State(Coin_Draw).todayDrawCount, 0);
    EXPECT_EQ(Coins(), 500);
    LotteryBase::Of(Coin_Draw).Draw(10);
    EXPECT_EQ(State(Coin_Draw).todayDrawCount, 10);
    EXPECT_EQ(Coins(), 0);
}

TEST_F(LotteryTest, AHouseThatHeHasBecomesCoins) {
    const auto before = LotterySuitData::lotterySuitDatas;
    LotteryInfoData& row = *std::ranges::find(LotteryInfoData::lotteryInfoDatas, 3, &LotteryInfoData::suitGroupId);
    // Puts in a row with a single weight of 100, so that chance has only one suit to choose, and
    // keeps the usual row for the end.
    const LotteryInfoData usual = std::exchange(row, {3, "", {100}, {4}, {8}, {}, {}});
    LotterySuitData& suit = LotterySuitData::lotterySuitDatas.back();
    // Leaves the suit its last piece only, a house, so the ten draws have to give the same one ten
    // times.
    suit.suitItems = {suit.suitItems.back()};
    suit.known.clear();
    Have(CurrencyID::LotteryTick_Limit, 10);
    const int coins = Coins();
    const std::vector<LotteryFind> finds = LotteryBase::Of(Limit_Draw).Draw(10);
    EXPECT_TRUE(finds[0].isNew);
    EXPECT_EQ(finds[0].refund.itemCount, 0);
    EXPECT_FALSE(finds[1].isNew);
    // The first house is kept, and the other nine bring 200 each, 1,800 together.
    EXPECT_EQ(Coins(), coins + 9 * 200);
    // The suits and this row live in static tables, and the fixture doesn't restore those.
    row = usual;
    LotterySuitData::lotterySuitDatas = before;
}

TEST_F(LotteryTest, FreeDrawsComeInTime) {
    const LotteryBase &coins = LotteryBase::Of(Coin_Draw), &gems = LotteryBase::Of(Premium_Draw);
    const int before = Coins();
    for (int left = 3; left > 0; --left) {
        EXPECT_TRUE(coins.HaveFreeDraw()) << left;
        EXPECT_EQ(coins.TodayFreeDrawLeftCount(), left);
        EXPECT_EQ(coins.Draw(1).size(), 1u);
        EXPECT_FALSE(coins.HaveFreeDraw());
        EXPECT_NEAR(coins.SecondsToFreeDraw(), 300, 1);
        // Skips the five minutes between two free draws, so that only the number for the day can
        // stop the next one.
        State(Coin_Draw).nextFreeDrawTime = 0;
    }
    // The waiting time was just cleared, so it is the three used draws that refuse this one.
    EXPECT_FALSE(coins.HaveFreeDraw());
    EXPECT_EQ(Coins(), before);
    EXPECT_TRUE(gems.HaveFreeDraw());
    gems.Draw(1);
    EXPECT_NEAR(gems.SecondsToFreeDraw(), 48 * 3600, 1);
    EXPECT_FALSE(LotteryBase::Of(Limit_Draw).HaveFreeDraw());

    // The clock was ahead by a month: nobody waits longer than usual, and today's counts are today's.
    State(Premium_Draw).nextFreeDrawTime = TvDate::Now().AddDays(30).ToFileTime();
    EXPECT_NEAR(gems.SecondsToFreeDraw(), 48 * 3600, 1);
    State(Coin_Draw).nextRestDrawTime = TvDate::Now().AddDays(30).ToFileTime();
    // The day's end lies too far ahead, but that must not give the three draws back early.
    EXPECT_EQ(coins.TodayFreeDrawLeftCount(), 0);
    // Yesterday's midnight is past in any case, so the lottery has to notice the new day by itself
    // when it is asked.
    State(Coin_Draw).nextRestDrawTime = TvDate::Now().AddDays(-1).Midnight().ToFileTime();
    EXPECT_TRUE(coins.HaveFreeDraw()) << "the next day, before the panel opens";
}

TEST_F(LotteryTest, TheLimitedOneRunsByItsDates) {
    const LotteryBase& lottery = LotteryBase::Of(Limit_Draw);
    // Asked several times, because asking must not change the answer.
    for (int again = 0; again < 3; ++again) EXPECT_TRUE(lottery.Data());
    SetLimited(-8, -1);
    for (int again = 0; again < 3; ++again) EXPECT_FALSE(lottery.Data());
    SetLimited(1, 8);
    EXPECT_FALSE(lottery.Data());
    SetLimited(-1, 1);
    // The dates are right again here, and only the number has no row.
    ServiceUtils::Instance()->CurLimitLotteryID = 77;
    EXPECT_FALSE(lottery.Data());
}

TEST_F(LotteryTest, ItIsSavedWithTheShops) {
    Have(CurrencyID::LotteryTick_Coin, 7);
    Have(CurrencyID::LotteryScore_Limit, 50);
    State(Coin_Draw) = {.todayDrawCount = 3, .guaranteedValue = 4, .haveClickTenDrawGuide = true};
    // Copies tickets and points from the currencies into the shop's state, so it has to run before
    // the export.
    LotteryUtil::OnSave(ShopSaveManager::state);
    TvSyncObject saved = SaveData_Shop::fields.Export(ShopSaveManager::state);
    // The record for coins sits at place 26 of the saved shop, with today's count first and
    // written as text.
    EXPECT_EQ(saved.GetSyncObjectReference(26).GetValue<std::string>(0), "3");
    SaveData_Shop read;
    SaveData_Shop::fields.Import(read, saved);
    // Emptied first, so that the 7 and the 50 can only come from what was loaded.
    Have(CurrencyID::LotteryTick_Coin, 0);
    Have(CurrencyID::LotteryScore_Limit, 0);
    LotteryUtil::OnLoad(read);
    EXPECT_EQ(Currencies::LotteryTicket_Coin(), 7);
    EXPECT_EQ(Currencies::LotteryPoints_Limit(), 50);
    EXPECT_EQ(read.lottery_Coin.guaranteedValue, 4);
    EXPECT_TRUE(read.lottery_Coin.haveClickTenDrawGuide);
}

// Before the island opens a parcel holds none, and nobody is invited there.
TEST_F(LotteryTest, TicketsComeWithTheIsland) {
    auto holdsTicket = [] {
        const MatchObjectDefinition& parcel = *MatchObjectDefinition::Find("Post_Gift_2");
        const GiftData gift = GiftDefinitionManager::Instance()->GetGiftData(parcel.GiftMenuID, parcel);
        return std::ranges::count(gift.rewardObjectName, "HomeTownUI_Ticket_1") == 1;
    };
    auto isInvited = [] { return PopupManager::GetModal("LotteryUseTipPop") != nullptr; };
    // A reference, so the assignments below change the level that the game itself reads.
    int& level = Game::CurrentLevel()->curLevel;
    level = 7;
    EXPECT_FALSE(holdsTicket());
    Currencies::Credit(CurrencyID::LotteryTick_Coin, 10);
    EXPECT_FALSE(isInvited());
    level = 8;
    ASSERT_TRUE(TravelManager::IsReachable(LandType::HaskLand));
    EXPECT_TRUE(holdsTicket());
    // Sets the tickets back from 10 to 8: the ninth invites nobody, the tenth does.
    Have(CurrencyID::LotteryTick_Coin, 8);
    Currencies::Credit(CurrencyID::LotteryTick_Coin, 1);
    EXPECT_FALSE(isInvited());
    Currencies::Credit(CurrencyID::LotteryTick_Coin, 1);
    EXPECT_TRUE(isInvited());
    PopupManager::RemoveFromQueue("LotteryUseTipPop");
    Currencies::Credit(CurrencyID::LotteryTick_Coin, 1);
    EXPECT_FALSE(isInvited()) << "once a day";
}
