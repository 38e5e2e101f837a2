// Live events: their prizes and points, what is told about them, and what records of earlier ones still offer.
#include "features/activities/live/ActivityTimeUpPop.h"
#include "features/activities/live/LiveEventControls.h"
#include "features/activities/live/LiveEventPops.h"
#include "game/core/framework/TvServices.h"
#include "game/core/time/SyncTime.h"
#include "game/core/time/TimerService.h"
#include "game/lands/TravelManager.h"
#include "game/objects/loot/LootOrbManager.h"
#include "game/save/records/PlayerRecord.h"
#include "tests/game/objects/IslandTest.h"

// Tests live events from the points a player earns to the offers made after the event has ended.
// Most tests store a record with Record and then ask TvEventManager or the popups what it offers;
// prizes that are owed are read back from the loot orb of the home level. Records, the current
// event and the orbs are static, so the fixture clears them around each test. The rules for
// ladder, time texts, factors and button answers are checked with tables of cases.
class LiveEventTest : public IslandTest {
protected:
    LiveEventTest() {
        TvServices::GetTimerService()->MarkRemoteTimeClear();
        LootOrbManager::lootorbList.clear();
        // The prizes have to be defined, since an offer whose prize no longer exists isn't shown.
        for (const char* prize : {"Prize_1", "Prize_2", "Prize_3", "Prize_4", "Prize_5"}) Kind(prize);
    }
    ~LiveEventTest() override {
        // A test may have set this to a local definition, which is gone by now, so the pointer
        // mustn't be left for the next test.
        TvEventManager::eventDefinition = nullptr;
        TvEventManager::userEventData.Clear();
        LootOrbManager::lootorbList.clear();
    }
    // Stores a fresh record under "Fair", replacing an earlier one and its flags. A negative
    // secondsAgo puts the end in the future, so the event still runs. The reference returned is to
    // the stored record, so tests can change it in place.
    static SaveData_Event& Record(int points, int secondsAgo = 10) {
        SaveData_Event record{.m_eventId = "Fair", .m_eventProgress = points, .m_eventName = "Harvest Fair"};
        record.m_timeOfEventEnd = SyncTime::UtcNow().ToUnixSeconds() - secondsAgo;
        record.m_rewardIds = {"Prize_1", "Prize_2", "Prize_3", "Prize_4", "Prize_5"};
        record.m_rewardProgressThresholds = {10, 20, 30, 40, 50};
        TvEventManager::userEventData.Set("Fair", record);
        return *TvEventManager::userEventData.Find("Fair");
    }
    // Without an orb for the home level nothing is owed, and the list is empty.
    static std::vector<std::string> Owed() {
        const SaveData_BringHome* owed = LootOrbManager::GetLootorb(ConstUtils::Level_Home);
        return owed ? owed->m_DrawnObjectName : std::vector<std::string>();
    }
};

TEST(LiveEventRulesTest, PointsLeadUpTheLadder) {
    const TvEventLadder tiers{{10, "a"}, {20, "b"}, {30, "c"}};
    const struct {
        // Each tier is 10 points wide. 29 points have passed 10 and 20, so the level is 2 with 9
        // inside the tier, and "c" is the prize. The last tier is special: at exactly 30 it shows
        // as full at level 2, and only 31 gives level 3, still with 10 inside.
        int points, level, inside;
        const char* prize;
    } cases[]{{0, 0, 0, "a"}, {9, 0, 9, "a"}, {10, 1, 0, "b"}, {29, 2, 9, "c"}, {30, 2, 10, "c"}, {31, 3, 10, "c"}};
    for (const auto& each : cases) {
        const auto now = TvEventProgress::Of(tiers, each.points);
        EXPECT_EQ(std::tuple(now->level, now->progressInCurrentTier, now->pointsInCurrentTier, now->rewardId),
                  std::tuple(each.level, each.inside, 10, each.prize))
            << each.points;
    }
    // An empty ladder has no tier to stand on, so there is no progress at all, not a zero one.
    EXPECT_FALSE(TvEventProgress::Of({}, 5));
}

TEST_F(LiveEventTest, TimesAreTold) {
    LanguageManager::Initialize();
    const struct {
        // Both texts show at most two units, and a negative span counts as zero. They differ after
        // a day: 24 hours and 5 minutes are "1 d, 0 h" in the first, while the second stays with
        // hours and minutes.
        int seconds;
        const char *text, *withUnits;
    } cases[]{{-5, "0 s", "0s"},
              {59, "59 s", "59s"},
              {125, "2 min, 5 s", "2m 5s"},
              {2 * 3600 + 60, "2 h, 1 min", "2h 1m"},
              {24 * 3600 + 300, "1 d, 0 h", "24h 5m"}};
    for (const auto& each : cases) {
        EXPECT_EQ(TvEventDefinition::FormatTimeSpan(TimeSpan::FromSeconds(each.seconds)), each.text);
        EXPECT_EQ(TvEventDefinition::FormatTimeSpanWithUnits(TimeSpan::FromSeconds(each.seconds)), each.withUnits);
    }
}

TEST_F(LiveEventTest, FactorsThatFitAreMultiplied) {
    const MatchObjectDefinition& thing = Kind("Test_Thing", {{"iLvl", "3"}, {"Categories", "Gift"}});
    using Factors = std::vector<TveventActionRewardMultiplier>;
    const struct {
        // Factors that fit the thing are multiplied, so 2 and 3 give 6. A factor of 0 doesn't wipe
        // out the others: 0 and 4 give 4, and 0 alone gives 0. If none fits, by name, level,
        // category or rarity, there are no points.
        Factors factors;
        int points;
    } cases[]{
        {{{.CurrencyMultiplier = 2}, {.Level = 3, .CurrencyMultiplier = 3}}, 6},
        {{{.CurrencyMultiplier = 0}}, 0},
        {{{.CurrencyMultiplier = 0}, {.Category = CategoryID::Gift, .CurrencyMultiplier = 4}}, 4},
        {{{.PrefabName = "Test_Other", .CurrencyMultiplier = 5}, {.Level = 2, .CurrencyMultiplier = 5}}, 0},
        {{{.Category = CategoryID::Build, .CurrencyMultiplier = 5}}, 0},
        {{{.BreedRarity = RarityID::Rare, .CurrencyMultiplier = 5}}, 0},
    };
    for (const auto& each : cases) {
        const TvEventActionReward reward{GameActionTypeID::Match, each.factors};
        EXPECT_EQ(reward.PointsFor(GameActionTypeID::Match, thing), each.points);
        // The reward is for matching, so creating the same thing earns nothing.
        EXPECT_EQ(reward.PointsFor(GameActionTypeID::Create, thing), 0);
    }
}

TEST_F(LiveEventTest, EachStateHasItsAnswer) {
    using Answer = LiveEventControls::Answer;
    TvEventDefinition event{"Harvest Fair"};
    const Answer offline{"", "Script/Event_Offline_Popup_Desc"};
    const struct {
        // The rows run from no event, which has an empty answer, through one to come and one under
        // way to one that is over. Without trusted time the offline text wins, even for an event
        // that would be over, because the start and end can't be judged.
        bool exists;
        int begins, ends;  // in so many hours
        bool isTimeTrusted;
        Answer expected;
    } cases[] = {
        {false, -1, 1, true, {}},
        {true, 1, 2, true, {"ModalEventEntry", ""}},
        {true, -1, 1, true, {"ModalDialog_LiveEvent", ""}},
        {true, -1, 1, false, offline},
        {true, -2, -1, false, offline},
        {true, -2, -1, true, {"", "Script/Event_Event_Over_Popup_Desc"}},
    };
    for (const auto& each : cases) {
        event.eventStart = SyncTime::UtcNow().AddHours(each.begins);
        event.eventEnd = SyncTime::UtcNow().AddHours(each.ends);
        EXPECT_EQ(LiveEventControls::About(each.exists ? &event : nullptr, each.isTimeTrusted), each.expected)
            << each.begins << " " << each.isTimeTrusted;
    }
    EXPECT_FALSE(LiveEventControls::ShowsButton() || LiveEventControls::IsShopUnlocked() ||
                 LiveEventControls::ShouldEventNotificationShow())
        << "there is no event";
    EXPECT_TRUE(LiveEventControls::ShowsLandOffer(true, false, 3));
    EXPECT_FALSE(LiveEventControls::ShowsLandOffer(true, true, 3) || LiveEventControls::ShowsLandOffer(true, false, 2));
}

TEST_F(LiveEventTest, PointsReachPrizesThatWaitAtHome) {
    // Starting at 8, one point makes 9 and reaches nothing. 25 more make 34 and pass 10, 20 and 30
    // at once; 17 more make 51 and pass 40 and 50. After that, further points are no longer added.
    SaveData_Event& record = Record(8);
    const TvEventDefinition event{.EventName = "Fair", .rewardTiers = record.Tiers()};
    TvEventManager::eventDefinition = &event;
    EXPECT_EQ(TvEventManager::RecieveEventCurrency(1), (std::vector<std::string>{}));
    EXPECT_EQ(TvEventManager::RecieveEventCurrency(25), (std::vector<std::string>{"Prize_1", "Prize_2", "Prize_3"}));
    EXPECT_EQ(TvEventManager::RecieveEventCurrency(17), (std::vector<std::string>{"Prize_4", "Prize_5"}));
    EXPECT_EQ(TvEventManager::RecieveEventCurrency(10).size(), 0u);
    EXPECT_EQ(record.m_eventProgress, 51) << "all is won";
}

TEST_F(LiveEventTest, RecordsOfferWhatTheyHaveReached) {
    const struct {
        int points, endedAgo;
        // At 45 the prize at 50 is near enough to be sold, and at 50 only doubling is left. At 35
        // neither is offered and both are marked as seen, so they won't be looked at again. An
        // event that still runs offers nothing and marks nothing.
        bool next, doubled;  // what is offered
        bool isNextOver, isDoubledOver;
        // The price grows with the points missing to the next prize: 5 missing cost 1, 7 cost 2,
        // and none cost 0.
        int price;
    } cases[]{
        {45, 10, true, true, false, false, 1},    {43, 10, true, true, false, false, 2},
        {50, 10, false, true, true, false, 0},    {35, 10, false, false, true, true, 1},
        {45, -10, false, false, false, false, 1},
    };
    for (const auto& each : cases) {
        SaveData_Event& record = Record(each.points, each.endedAgo);
        EXPECT_EQ(TvEventManager::ShouldShowUpSellPopup() != nullptr, each.next) << each.points;
        EXPECT_EQ(TvEventManager::ShouldShowEventDoublePopup() != nullptr, each.doubled) << each.points;
        // The flags are read after both questions, because asking is what sets them.
        EXPECT_EQ(record.m_hasUserSeenEventUpSellPopup, each.isNextOver) << each.points;
        EXPECT_EQ(record.m_hasUserSeenDoubleOffer, each.isDoubledOver) << each.points;
        EXPECT_EQ(Component_Ui_ModalLiveEvent_Upsell::PriceOf(record), each.price) << each.points;
    }
    // Index 4 is the prize at 50, the next one for a record at 45. Its name has no definition.
    Record(45).m_rewardIds[4] = "Prize_Of_Old";
    EXPECT_FALSE(TvEventManager::ShouldShowUpSellPopup() || TvEventManager::ShouldShowEventDoublePopup())
        << "a prize that is gone can't be bought";
}

TEST_F(LiveEventTest, AnOfferThatWaitsIsAskedForOnce) {
    constexpr const char* offer = "ModalDialog_LiveEvent_Upsell";
    Record(45);
    // Three checks in a row must leave a single entry in the queue. Taking out the one that is
    // found shows it, as a second one would still be there afterwards.
    for (int second = 0; second < 3; ++second) LiveEventControls::CheckEventPopups();
    const auto queued = PopupManager::GetModal(offer);
    ASSERT_TRUE(queued);
    PopupManager::RemoveFromQueue(*queued);
    EXPECT_FALSE(PopupManager::GetModal(offer));
    PopupManager::SceneExitCleanup();
}

TEST_F(LiveEventTest, ASpinIsOwedUntilTheNext) {
    using Offer = Component_Ui_ModalLiveEvent_DoubleItems;
    const SaveData_Event& record = Record(50);
    LootOrbManager::AddLootorb(ConstUtils::Level_Home, "Prize_1");
    std::vector<std::string> prizes = Offer::Spin(record, {});
    EXPECT_EQ(prizes.size(), 3u);
    // The prizes of the last spin are handed back, so they are taken out of the orb and replaced.
    // The orb then holds Prize_1 from before and three new ones, four in all.
    prizes = Offer::Spin(record, prizes);
    EXPECT_EQ(Owed().size(), 4u) << "what was owed before stays";
    // At 15 points only the prize at 10 was reached, so a spin can give no more than Prize_1. It
    // is owed beside the equal one from before, and handing back the old prizes mustn't remove
    // that one.
    EXPECT_EQ(Offer::Spin(Record(15), prizes), (std::vector<std::string>{"Prize_1"}));
    EXPECT_EQ(Owed(), (std::vector<std::string>{"Prize_1", "Prize_1"}));
    std::vector<int> costs;
    for (int spin = 0; spin < 7; ++spin) costs.push_back(Offer::GetNextPurchaseCost(spin));
    // The first spin has its own price. From the second on it doubles from 20 up to 320 and then
    // stays there.
    EXPECT_EQ(costs, (std::vector<int>{170, 20, 40, 80, 160, 320, 320}));
}

TEST_F(LiveEventTest, RecordsAreKept) {
    SaveData_PlayerData saved;
    PlayerShares::Save(saved);
    EXPECT_FALSE(saved.others.ContainsKey("33")) << "most players have none";
    Record(45).m_hasUserStartedEvent = true;
    PlayerShares::Save(saved);
    const TvSyncObject record = saved.others.GetSyncObject("33").GetSyncObject("Fair");
    EXPECT_EQ(record.GetString("7"), "Harvest Fair");
    TvSyncObject moved;  // as the saves from before the database come
    // The record is put under another key on purpose. It must still be found as "Fair" after
    // loading, so the name has to come from the record itself.
    moved.SetValue("0", record);
    saved.others.SetValue("33", moved);
    TvEventManager::userEventData.Clear();
    PlayerShares::Load(&saved);
    const SaveData_Event* again = TvEventManager::userEventData.Find("Fair");
    ASSERT_TRUE(again);
    EXPECT_EQ(again->Tiers().size(), 5u);
    EXPECT_TRUE(again->IsEventOver() && !TvEventManager::GetEventUnderWay());
    // This record replaces the loaded one and ends in ten seconds, so it is under way once it is
    // marked as started.
    Record(45, -10).m_hasUserStartedEvent = true;
    EXPECT_TRUE(TvEventManager::GetEventUnderWay());
}

TEST_F(LiveEventTest, AnIslandTellsHowLongItStays) {
    for (const Land& land : Lands) {
        TravelManager::Island& island = TravelManager::On(land.type);
        // The reference is to the manager's own island, so a copy is kept and put back at the end
        // of each round.
        const TravelManager::Island before = island;
        island.level = "Level_Activity_1";
        island.end = TvDate::Now().AddSeconds(90);
        auto left = [&](double seconds) { return ActivityTimeUpDefinition(nullptr, seconds, land.type).LeftTime(); };
        // On a past land the time comes from the island's own end, 90 seconds away, and not from
        // the 5 handed in. Elsewhere nothing is left, and with 0 handed in nothing is left
        // anywhere.
        EXPECT_NEAR(left(5), land.isPast ? 90 : 0, 1) << ToText(land.type);
        EXPECT_EQ(left(0), 0) << ToText(land.type);
        island = before;
    }
}
