// Films and other advertisements, over a publisher that does what the test says.
#include <gtest/gtest.h>

#include "engine/bridge/Java.h"
#include "engine/host/Clock.h"
#include "engine/host/Frame.h"
#include "engine/io/MainThread.h"
#include "game/sdk/TvPlayer.h"
#include "game/sdk/ads/AdHelper.h"
#include "game/sdk/ads/DataHelper.h"
#include "game/sdk/ads/GHandler.h"
#include "game/sdk/ads/InternalHelper.h"
#include "game/sdk/ads/LoaderManager.h"
#include "game/sdk/ads/QAdsAPI.h"
#include "tests/game/DataFolder.h"

namespace {

class AdsTest : public testing::Test {
protected:
    AdsTest() {
        // From here time moves only when a test drives it.
        Clock::Drive(0);
        // The day matters, because plays are counted under keys such as position_1_2024-03-07.
        Date::SetNow(Date(2024, 3, 7, 12));
    }
    ~AdsTest() override {
        Scene::Reset();
        Managers::Forget();
        Clock::Reset();
    }
    // Goes in tenths of a second with a frame after each, since calls that are due run one a
    // frame; a single long step would let only one of them through.
    static void Play(double seconds) {
        for (double step = 0.1; seconds > 0; seconds -= step) {
            Clock::Drive(step);
            Frame::Run(float(step));
        }
    }
    void Start(std::string withConfig) {
        config = std::move(withConfig);
        // The publisher answers the question for the configuration with the text kept in config.
        // The half second lets that answer and the first loading requests pass.
        QAdsAPI::InitSDK();
        Play(0.5);
    }
    // The next start of the game.
    static void Restart() {
        // The data folder belongs to the fixture and stays, so counts and the last configuration
        // outlive this as they would a real restart.
        Scene::Reset();
        Managers::Forget();
    }
    void Tell(const char* what, Json about) {
        // Only the revert part is sent; it names the film or banner that the event is about.
        Java::SendMessage("__dynamic_event__", what, JsonHelper::ToText({{"revert", about["revert"]}}));
        Play(0.3);
    }
    void Watch(int position = -1) {
        QAdsAPI::ShowAd(position, [this](bool watched) { answers += watched ? "yes " : "no "; });
        Play(0.1);
    }

    std::string config, asked, answers;
    // When false, requests are still noted in asked but get no answer at all.
    bool loads = true;
    // The last thing the publisher was told to show, null until then. Its revert part goes back
    // with the events that follow.
    Json shown;
    DataFolder folder;
    // Declared last and so destroyed first, before the strings and flags its functions use through
    // this.
    JavaMethods publisher{"com.vantic.sdks.AdAPIV2",
                          {{"getAdConfig", [this](std::string object, std::string method) {
                                Java::SendMessage(object, method, config);
                            }},
                           {"hasAdType", [](std::string network, int) { return !network.starts_with("strange"); }},
                           {"LoadAd", [this](int, std::string list) {
                                // Each request adds its unit names and then a bar, so "best good
                                // low | " is one request for three units.
                                for (const Json& unit : Json::parse(list)) {
                                    asked += unit["unit"].get<std::string>() + " ";
                                    if (loads) Java::SendMessage("__dynamic_event__", "onLoadSuccess", unit.dump());
                                }
                                asked += "| ";
                            }},
                           {"ShowAd", [this](int, std::string text) { shown = Json::parse(text); }}}};
};

// A unit is one text of seven fields. The tests rely on the first as network, the fourth as unit
// name, the fifth as type, the sixth as plays allowed a day and the seventh as rank. What is given
// as rest must begin with its own comma.
std::string Config(std::string units, std::string rest = "") {
    return R"({"status":1,"data":[{"pool_type":1,"ad_detail":[)" + units + "]" + rest + "}]}";
}

TEST_F(AdsTest, WhoWatchesToTheEndHearsYesAndAllOthersHearNo) {
    Start(Config(R"("net|app|key|film|1|3|2")"));
    Watch();
    EXPECT_EQ(shown["revert"]["pool"], 1);
    Tell("onStartShow", shown);
    // A film that has begun may run on without anyone being answered.
    Play(15);
    EXPECT_EQ(answers, "");
    Tell("onPlaySuccess", shown);
    Tell("onClose", shown);
    EXPECT_EQ(answers, "yes ");
    EXPECT_EQ(AdHelper::GetAdPlayedTimesToDayAtPosition(-1), 1);

    Watch();
    // Refused at once, because the film asked for just before is still open. That one keeps its
    // own answer, the last "no", which comes when it fails and isn't counted as a play.
    Watch();
    EXPECT_EQ(answers, "yes no ") << "another one just begins";
    Tell("onPlayFail", shown);
    Tell("onClose", shown);
    EXPECT_EQ(answers, "yes no no ");
    EXPECT_EQ(AdHelper::GetAdPlayedTimesToDayAtPosition(-1), 1);
}

TEST_F(AdsTest, NobodyWaitsForAFilmOfWhichNothingIsHeard) {
    Start(Config(R"("net|app|key|film|1|9|2")"));
    Watch();
    // Nine seconds without a start are still tolerated and eleven are not.
    Play(9);
    EXPECT_EQ(answers, "");
    Play(2);
    EXPECT_EQ(answers, "no ") << "it never began";
    Watch();
    // Once the start was reported that limit no longer applies, and a whole minute passes without
    // an answer. Closing then leaves a few seconds for the result to arrive before the answer is
    // no.
    Tell("onStartShow", shown);
    Play(60);
    Tell("onClose", shown);
    EXPECT_EQ(answers, "no ");
    Play(4);
    EXPECT_EQ(answers, "no no ") << "closed without a word";
    Tell("onPlaySuccess", shown);
    EXPECT_EQ(answers, "no no ") << "too late";
}

TEST_F(AdsTest, WhatCantBeReadIsLeftOutAndTheBestComesFirst) {
    // Left out are the empty text, the one with too few fields, the network without that type, the
    // blank network, the unit with no plays, the one of type -1 and the one ranked x. The others
    // are asked for by rank: 7.5, 3, 1.
    Start(Config(R"("net|a|k|low|1|2|1", "", "net|a|k|short", "strange|a|k|strange|1|2|9", " |a|k|nameless|1|2|9",
                    "net|a|k|never|1|0|9", "net|a|k|none|-1|2|9", "net|a|k|best|1|2|7.5", "net|a|k|free|1| 2 |x",
                    "net|a|k|good|1|2|3")"));
    EXPECT_EQ(asked, "best good low | ");
    EXPECT_EQ(LoaderManager::getReadyAd(AdType::Video)->mAdUnitID, "best");
}

TEST_F(AdsTest, ATypeThatIsNoNumberStopsTheReading) {
    // The second unit has a word where its type belongs. That costs the first one too, although it
    // is in order by itself.
    Start(Config(R"("net|a|k|one|1|2|1", "net|a|k|two|film|2|1")"));
    EXPECT_EQ(asked, "");
    Watch();
    EXPECT_EQ(answers, "no ");
}

TEST_F(AdsTest, HowManyAreLoadedAtOnce) {
    Start(Config(R"("net|a|k|1|1|2|1", "net|a|k|2|1|2|1", "net|a|k|3|1|2|1")", R"(,"cacheSize":1)"));
    // Two names with a space each and the bar with its own make three; all three units would give
    // four.
    EXPECT_EQ(std::ranges::count(asked, ' '), 3) << "two units in one request: " << asked;
}

TEST_F(AdsTest, WhatFailsIsTriedAgainThriceAndThenAfterMinutes) {
    // Nothing answers, so it is the passing of time that makes a try count as failed.
    loads = false;
    Start(Config(R"("net|a|k|film|1|2|1")"));
    EXPECT_EQ(asked, "film | ");
    Play(360);
    EXPECT_EQ(asked, "film | film | film | ") << "no answer within a minute, then a pause of as long";
    // Only one more request in these five minutes, after three in the first six.
    Play(300);
    EXPECT_EQ(asked, "film | film | film | film | ");
    loads = true;
    Play(200);
    EXPECT_TRUE(QAdsAPI::hasReadyAd(0, AdType::Video));
}

TEST_F(AdsTest, WithoutAnAnswerTheLastOneHoldsAndElseItIsAskedForThrice) {
    Start("");
    // Long enough for all the questions to be asked and left unanswered. The good configuration
    // set afterwards comes too late for this start.
    for (int i = 0; i < 3; ++i) Play(31);
    config = Config(R"("net|a|k|film|1|2|1")");
    Play(60);
    EXPECT_FALSE(QAdsAPI::hasReadyAd(0, AdType::Video)) << "asked thrice";
    Restart();
    Start(config);
    Restart();
    // The start before this one left its configuration behind, and that is used when the new
    // answer is empty.
    Start("");
    EXPECT_TRUE(QAdsAPI::hasReadyAd(0, AdType::Video));
    Restart();
    // An answer that can be read but offers nothing does count, so the stored configuration no
    // longer helps.
    Start(R"({"status":0,"data":[]})");
    EXPECT_FALSE(QAdsAPI::hasReadyAd(0, AdType::Video));
}

TEST_F(AdsTest, CountsEndWithTheDay) {
    // One play a day is allowed, so a single film uses it up.
    Start(Config(R"("net|a|k|film|1|1|1")", R"(,"cacheSize":2)"));
    Watch();
    Tell("onPlaySuccess", shown);
    Tell("onClose", shown);
    EXPECT_FALSE(QAdsAPI::canPlayToday(-1, AdType::Video));
    Restart();
    Start(config);
    // The count is stored, so starting again on the same day doesn't bring the film back.
    EXPECT_FALSE(QAdsAPI::hasReadyAd(-1, AdType::Video));
    Restart();
    Date::SetNow(Date(2024, 3, 8));
    Start(config);
    EXPECT_TRUE(QAdsAPI::hasReadyAd(-1, AdType::Video));
    // The old day's count is gone, while the total of films watched to the end remains 1.
    EXPECT_EQ(DataHelper::GetInt("position_-1_2024-03-07", 0), 0);
    // Stored under the pool type. The default of 3 differs from the 2 configured, so it can't be
    // mistaken for it.
    EXPECT_EQ(DataHelper::GetInt("readyCacheSize_1", 3), 2);
    EXPECT_EQ(DataHelper::GetInt("VideoSuccessCount", 0), 1);
    EXPECT_EQ(QAdsAPI::FirstInitTime(), Date(2024, 3, 8));
}

TEST_F(AdsTest, WhatMayInterruptThePlayer) {
    const struct {
        const char* what;
        AdStatus expected;
        int position, rate, limit, played;
        bool vip;
    } cases[]{
        {"nothing speaks against it", AdStatus::PLAYING, 1, 100, 2, 2, false},
        {"one play above the limit", AdStatus::PALY_TIMES_LIMIT, 1, 100, 2, 3, false},
        {"never by chance", AdStatus::RATE_SKIP, 1, 0, 2, 0, false},
        {"a place that isn't listed", AdStatus::NO_ADVANCE, 7, 100, 2, 0, false},
        {"a player who pays", AdStatus::VIP, 1, 100, 2, 0, true},
    };
    for (const auto& each : cases) {
        Restart();
        // The second entry of coverParam names no site and must not spoil the first.
        Start(fmt::format(R"({{"status":1,"coverParam":[{{"site":"1","rate":{},"limit":{}}},{{"rate":100}}],)"
                          R"("data":[{{"pool_type":0,"ad_detail":["net|a|k|page|0|99|1"]}}]}})",
                          each.rate, each.limit));
        InternalHelper::SetVIP(each.vip);
        // Written straight into the day's count, which saves showing that many pages first.
        DataHelper::SetInt("position_1_2024-03-07", each.played);
        EXPECT_EQ(QAdsAPI::ShowAd(each.position, {}), each.expected) << each.what;
    }
    // The player still pays, as in the last case, yet here the answer is that nothing is ready: no
    // films were configured.
    EXPECT_EQ(QAdsAPI::ShowAd(-1, {}), AdStatus::NO_READY);
}

TEST_F(AdsTest, WhereAPoolMayShow) {
    const struct {
        const char *text, *shown;
        bool at1, atMinus1;
    } cases[]{{"", "[0]", true, true},     {"all", "[0]", true, true},          {"none", "[0]", false, false},
              {"1,2", "[-1,-2]", true, false}, {"-1,-2,x", "[-1,-2,0]", false, true}};
    for (const auto& each : cases) {
        // Set directly, so no start and no configuration are needed.
        PushDataManager::Instance()->mAdMap[AdType::Video].positions = each.text;
        // Empty, "all" and "none" all show as [0]; only the check for a position tells them apart.
        // In a list the check takes the sign as written, so "1,2" admits 1 but not -1, and an
        // entry that is no number shows as 0.
        EXPECT_EQ(InternalHelper::getDisplayPosInfo(AdType::Video), each.shown);
        EXPECT_EQ(InternalHelper::checkCanShowAdEnter(AdType::Video, 1), each.at1) << each.text;
        EXPECT_EQ(InternalHelper::checkCanShowAdEnter(AdType::Video, -1), each.atMinus1) << each.text;
    }
}

TEST_F(AdsTest, ABannerThatIsAskedForComesOnceItIsLoaded) {
    loads = false;
    Start(R"({"status":1,"data":[{"pool_type":2,"ad_detail":["net|a|k|banner|2|1|1"]}]})");
    QAdsAPI::ShowBanner(3, "#fff", true, {});
    EXPECT_TRUE(shown.is_null());
    // Made by hand, since nothing was shown yet whose revert part could be sent back.
    Json unit{{"revert", {{"channel", "net"}, {"unit", "banner"}, {"pool", 2}}}};
    Tell("onLoadSuccess", unit);
    // The wishes given to ShowBanner were kept until the banner was loaded, and reach the
    // publisher only now.
    EXPECT_EQ(shown["bgColor"], "#fff");
    EXPECT_EQ(shown["bottom"], true);
    EXPECT_FALSE(shown.contains("offsetX"));
}

TEST_F(AdsTest, CallsComeOneAFrameInTheirOrder) {
    std::string order;
    for (const char* name : {"a", "b", "c"}) GHandler::WaitForMillSeconds(100, [&, name] { order += name; });
    // Stopped before it is due, so its x must never turn up.
    GHandler::WaitForMillSeconds(100, [&] { order += "x"; }).Stop();
    // All three are due at the same moment, yet each frame may add one letter at most. Eight
    // frames leave enough room for them.
    for (size_t before = 0, frame = 0; frame < 8; ++frame, before = order.size()) {
        Play(0.1);
        EXPECT_LE(order.size(), before + 1);
    }
    EXPECT_EQ(order, "abc");
}

TEST_F(AdsTest, FilmsCountInWindowsOfADay) {
    TvPlayer player;
    player.IncrementRvDragonSleepCount();
    Clock::Drive(10 * 3600);
    player.IncrementRvDragonSleepCount();
    EXPECT_EQ(player.rvDragonSleepWatchCount, 2);
    // Now 15 hours after the last film but 25 after the first. The count starts again at 1, so the
    // window runs from the first film.
    Clock::Drive(15 * 3600);
    player.IncrementRvDragonSleepCount();
    EXPECT_EQ(player.rvDragonSleepWatchCount, 1);
}

}  // namespace
