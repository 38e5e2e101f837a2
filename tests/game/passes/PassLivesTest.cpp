// Nothing owed is lost: thousands of random lives with passes. Whatever happens in between, in the end each reward of
// each level that was reached has come exactly once.
#include <random>

#include "engine/io/Preferences.h"
#include "features/account/ServiceUtils.h"
#include "features/passes/vip/VipBattlePass.h"
#include "features/shops/purchases/PaidGoods.h"
#include "features/shops/purchases/PayUtils.h"
#include "game/core/time/SyncTime.h"
#include "game/economy/Currencies.h"
#include "game/lands/TravelManager.h"
#include "game/save/records/Shares.h"
#include "tests/game/core/AddTable.h"
#include "tests/game/core/GameTest.h"

// Each level pays a sum of its own, so that no two mistakes make up for each other.
static constexpr int levelExp = 10;
// Each sum is larger than all before it together, so the size of a difference points to the level:
// 31 too little is the third one's free reward, missed once.
static constexpr int freeSums[]{1, 7, 31, 127, 509, 2039}, boughtSums[]{3, 17, 67, 257, 1021, 4093};
// Two currencies keep the tracks apart; a free reward paid in place of a bought one shows in both.
static constexpr CurrencyID freeIn = CurrencyID::Booster_Shovel, boughtIn = CurrencyID::Booster_Bomb;

// Lives are played twice side by side: by the game's passes, and in the test's own books of
// periods and payments. Random steps move the clock, play, claim, buy, save and kill, while Look()
// enters into the books what the game shows. In the end the rewards are worked out from the books
// alone and compared with the two currencies. Whatever changes the game's state must change the
// books in the same step, or the comparison means nothing.
class PassLivesTest : public GameTest {
protected:
    PassLivesTest() {
        std::vector<std::vector<std::pair<std::string, std::string>>> rows;
        for (size_t i = 0; i < std::size(freeSums); ++i)
            rows.push_back({{"Level", std::to_string(i + 1)},
                            {"Level Exp", std::to_string(levelExp)},
                            {"RewardType_1", "Currency"},
                            {"Normal Prefab Name", std::to_string(int(freeIn))},
                            {"Normal Count", std::to_string(freeSums[i])},
                            {"RewardType_2", "Currency"},
                            {"Purchase Prefab Name", std::to_string(int(boughtIn))},
                            {"Purchase Count", std::to_string(boughtSums[i])}});
        // All five tables get the same rows, so a level is worth the same in whichever pass it was
        // reached, and the final sum needn't know the pass.
        for (const char* each : {"Build", "Dig", "Merge", "Gift", "Island"})
            AddTable(std::string("_Data_Pass_") + each, rows);
        EXPECT_TRUE(Until([] { return Game::IsLoaded(); }));
        ServiceUtils::Instance()->serverParamAllLoaded = true;
    }
    ~PassLivesTest() override {
        ServiceUtils::Instance()->ReadMagicActivity("");
        SaveData_ActivityLevel none;
        TravelShares::Load(&none);
        PayUtils::late.clear();
        SyncTime::Reset();
    }

    // ---- what he has done and paid, as far as it is saved ----
    struct Period {
        // Known() finds a period by pass, start, level and exp together, so exp has to follow the
        // game's total exactly. isBought is set but not taken back.
        BattlePass* pass;
        Date start;
        std::string level;
        int exp;
        bool isBought;
    };
    struct Payment {
        Order order;
        Date comes;
    };
    // What a kill returns to: the game's record, and the books and currencies of the same moment.
    struct Past {
        SaveData_ActivityLevel saved;
        std::vector<Period> periods;
        std::vector<Payment> payments;
        int free = 0, bought = 0;
    };
    std::vector<Period> periods;
    std::vector<Payment> payments;
    Past last;
    std::mt19937 chance;
    // The limit must be above zero, and the result is below it. All chance comes from here, so a
    // seed repeats its life; one more call anywhere changes everything after it.
    int Below(int limit) { return int(chance() % unsigned(limit)); }

    void Save() {
        // Replaces the whole of last, with an empty record in it. The record is therefore filled
        // afterwards; the other way round it would be wiped.
        last = {.periods = periods,
                .payments = payments,
                .free = Currencies::GetCurrencyAmount(freeIn),
                .bought = Currencies::GetCurrencyAmount(boughtIn)};
        TravelShares::Save(last.saved);
    }
    // Takes back everything since the last Save(), in the game and in the books alike. A payment
    // that had come since then is due again, as its effect is lost, too. The levels are set anew
    // because loading brings the periods back without those of this test.
    void Kill() {
        TravelShares::Load(&last.saved);
        periods = last.periods;
        payments = last.payments;
        Currencies::SetCurrencyAmount(freeIn, last.free, true);
        Currencies::SetCurrencyAmount(boughtIn, last.bought, true);
        PayUtils::late.clear();
        SetLevels();
    }
    // The VIP pass has the others' levels, too.
    static void SetLevels() {
        // Read once for all lives, which works because the constructor has added the tables before
        // anything gets here.
        static const std::vector<TrackLevel> levels = TrackLevel::Read("_Data_Pass_Build");
        for (PassPeriod* each : {&VipBattlePass::vip.running, &VipBattlePass::vip.past})
            if (!each->name.empty()) each->track.levels = levels;
    }

    // Searches from the newest back. The pointer leads into periods and is good only until that
    // vector grows or Kill() replaces it.
    Period* Known(const PassPeriod& period) {
        for (size_t i = periods.size(); i-- > 0;)
            if (Period& each = periods[i]; each.pass == &period.pass && each.start == period.start &&
                                           each.level == period.level && each.exp == period.track.totalExp)
                return &each;
        return nullptr;
    }
    // What runs now, and what was bought.
    void Look() {
        for (BattlePass* pass : BattlePass::All()) {
            PassPeriod& now = pass->running;
            if (!now.name.empty() && !Known(now)) {
                auto before = std::ranges::find(periods.rbegin(), periods.rend(), pass, &Period::pass);
                // After a wrong clock the same one may go on at another date.
                const bool goesOn = before != periods.rend() && now.track.totalExp > 0;
                // A new period starts with no exp. One that has some but isn't known must be the
                // last one of this pass with another start, so only its date is corrected; a
                // second entry would expect its rewards twice.
                if (goesOn)
                    before->start = now.start;
                else
                    periods.push_back({pass, now.start, now.level, now.track.totalExp, false});
            }
            // Once seen as bought, a period stays so in the books, even when the game drops it
            // later. A purchase that gets lost thus ends as a missing sum.
            for (PassPeriod* each : {&pass->running, &pass->past})
                if (Period* known = each->name.empty() ? nullptr : Known(*each))
                    known->isBought |= each->track.isBought;
        }
    }
    // The levels are set after CheckRefresh(), which may have begun a VIP period, and Look() comes
    // last to see the result.
    void Refresh() {
        for (BattlePass* each : BattlePass::All()) each->CheckRefresh();
        SetLevels();
        if (Below(2)) VipBattlePass::vip.haveDownLoadRes = !VipBattlePass::vip.running.name.empty();
        Look();
    }

    // ---- a step of his life ----
    void Play() {
        BattlePass* pass = BattlePass::All()[size_t(Below(int(BattlePass::All().size())))];
        if (pass->running.name.empty() || !pass->running.IsInTime()) return;
        Period* known = Known(pass->running);
        ASSERT_TRUE(known);
        // Up to 69, while the six levels need 60: some go past the last level, which the final
        // count cuts off.
        const int exp = Below(70);
        // The period had to be looked up before this, since Known() compares the exp. Both sides
        // then grow by the same amount.
        pass->running.AddExp(exp);
        known->exp += exp;
    }
    void Claim() {
        for (BattlePass* pass : BattlePass::All()) {
            // Each is settled or left by chance, so that rewards are often still open when a
            // period ends.
            if (Below(2)) pass->running.Settle();
            if (Below(2)) pass->past.Settle();
        }
    }
    void Buy(Date now) {
        BattlePass* pass = BattlePass::All()[size_t(Below(int(BattlePass::All().size())))];
        const std::string pack = pass->row.pack;
        auto isOf = [&](const Payment& each) { return each.order.pack == pack; };
        // One open payment for each pack: both the late entry and the saved text are kept under
        // the pack's name and hold no second one.
        if (!pass->running.IsPassOnSale() || std::ranges::any_of(payments, isOf)) return;
        // Two of three payments come at once, the others up to 499 hours later, almost 21 days,
        // when their period may long be over.
        payments.push_back({{pack, pass->running.level, now}, now.AddHours(Below(3) ? 0 : Below(500))});
        PayUtils::late.insert(pack);
        Preferences::SetText("BoughtOn_" + pack, fmt::format("{}|{}", pass->running.level, now.ToFileTime()));
    }
    void Letters(Date now) {
        // From the back, so that erasing one doesn't shift those still to be looked at.
        for (size_t i = payments.size(); i-- > 0;) {
            if (payments[i].comes > now) continue;
            auto bought = [] {
                int count = 0;
                for (BattlePass* each : BattlePass::All())
                    count += each->running.track.isBought + each->past.track.isBought + each->isPaidAhead;
                return count;
            };
            const int before = bought();
            BattlePass::Buy(payments[i].order);
            // Exactly one more: the payment is neither lost nor spent on a period that was bought
            // already. One that is kept for a later period counts through isPaidAhead.
            EXPECT_EQ(bought(), before + 1);
            PayUtils::HasCome(payments[i].order.pack);
            payments.erase(payments.begin() + long(i));
            Look();
        }
    }
    void Islands(Date now) {
        for (LandType land : {LandType::SpecialActvityLand, LandType::ActivityLand_Server}) {
            TravelManager::Island& island = TravelManager::On(land);
            // A stay goes on while the clock is within it. Before its start, after a step back, it
            // is given up like one that is over.
            if (!island.level.empty() && now <= island.end && now >= island.start) continue;
            island.level.clear();
            if (Below(3))
                island = {.level = "Level_Activity_2", .start = now.Midnight(), .end = now.Midnight().AddDays(4)};
        }
    }
    static Date At(Date date) {
        Date::SetNow(date);
        SyncTime::Reset();
        // The publisher names the VIP pass for nine days of 28.
        const Date first(2023, 12, 4);
        // Rounds down to the start of the current 28 days: January 20 is 47 days after the first,
        // 47 / 28 gives 1, so the round began on January 1 and the pass is named until January 10.
        const Date round = first.AddDays(std::floor((date - first).TotalDays() / 28) * 28);
        ServiceUtils::Instance()->ReadMagicActivity(
            fmt::format("43|{}|{}", round.ToUnixSeconds(), round.AddDays(9).ToUnixSeconds()));
        return TvDate::Now();
    }
};

TEST_F(PassLivesTest, EachRewardOfEachLevelReachedComesOnce) {
    int rewards = 0, ofVipPasses = 0;
    for (int life = 0; life < 2000; ++life) {
        chance.seed(unsigned(life));
        // One fixture lives through all 2000 lives, so each has to begin with an empty record,
        // empty books and no currency.
        SaveData_ActivityLevel none;
        TravelShares::Load(&none);
        PayUtils::late.clear();
        periods.clear();
        payments.clear();
        for (CurrencyID each : {freeIn, boughtIn}) Currencies::SetCurrencyAmount(each, 0, true);
        Date now = At(Date(2024, 1, 1 + Below(28), Below(24), 0, 0));
        // Without this a kill before the first save would bring back the life before.
        Save();
        for (int step = 0; step < 40; ++step) {
            switch (Below(9)) {
                case 0:
                    now = At(now.AddHours(Below(60)));
                    break;
                case 1:
                    // Mostly one day, but one time in twelve a leap of up to 39. The next case
                    // turns the clock back by up to 19 days, one time in six.
                    now = At(now.AddDays(Below(12) ? 1 : Below(40)));
                    break;
                case 2:
                    now = Below(6) ? now : At(now.AddDays(-Below(20)));
                    break;
                case 3:
                    Claim();
                    break;
                case 4:
                    Buy(now);
                    break;
                case 5:
                    Save();
                    break;
                case 6:
                    Below(3) ? void() : Kill();
                    break;
                default:
                    Play();
            }
            // The islands come first, as their passes follow the stays; letters come last and find
            // the periods already up to date.
            Islands(now);
            Refresh();
            Letters(now);
        }
        // All letters come, all periods end, and he is at home.
        for (int day = 0; day < 40; ++day) {
            now = At(now.AddDays(1));
            for (const Land& land : Lands)
                if (land.type == LandType::SpecialActvityLand || land.type == LandType::ActivityLand_Server)
                    TravelManager::On(land.type).level.clear();
            Refresh();
            Letters(now);
            // Settled each day, after the letters: the past has room for one period, and a payment
            // that has just come may have opened rewards in it.
            for (BattlePass* pass : BattlePass::All()) pass->past.Settle();
        }
        int free = 0, bought = 0;
        for (const Period& each : periods)
            for (int level = 0; level < std::min(each.exp / levelExp, int(std::size(freeSums))); ++level) {
                free += freeSums[level];
                if (each.isBought) bought += boughtSums[level];
                ++rewards;
                ofVipPasses += each.pass == &VipBattlePass::vip;
            }
        // Stops at the first wrong life; its number is the seed and is enough to play it again.
        ASSERT_EQ(Currencies::GetCurrencyAmount(freeIn), free) << "life " << life;
        ASSERT_EQ(Currencies::GetCurrencyAmount(boughtIn), bought) << "life " << life;
    }
    EXPECT_GT(rewards, 10000) << "else it proves little";
    EXPECT_GT(ofVipPasses, 500);
}
