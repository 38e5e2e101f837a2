// The framework's services: their start, stored timers, settings.
#include <gtest/gtest.h>

#include "engine/host/Clock.h"
#include "engine/io/Base64.h"
#include "engine/io/Preferences.h"
#include "engine/scene/Scene.h"
#include "game/core/KessaryAppConfig.h"
#include "game/core/framework/Context.h"
#include "game/core/framework/EventDispatcher.h"
#include "game/core/framework/ServiceLocator.h"
#include "game/core/framework/StringUtils.h"
#include "game/core/framework/TvException.h"
#include "game/core/framework/TvServices.h"
#include "game/core/framework/TvUtils.h"
#include "game/core/time/TimerService.h"
#include "game/save/storage/PersistencyService.h"

// Checks the service framework and its helpers against a driven clock and emptied preferences.
// SetUp registers a real PersistencyService, and timers and settings are read from that same db,
// so a test can store a value first and then start the service that reads it. TearDown resets
// services, routines, clock and scene, since the whole process shares them. The last tests need no
// fixture and call static functions directly.
class ServicesTest : public testing::Test {
protected:
    void SetUp() override {
        Clock::Drive(0);
        Date::SetNow(Date::FromUnixSeconds(1'720'008'000));
        Preferences::DeleteAll();
        db = std::make_shared<PersistencyService>();
        ServiceLocator::Instance()->LoadServices({ServiceEntry::Of<IPersistencyService>(db)});
    }
    void TearDown() override {
        TvServices::Reset();
        Routines::Reset();
        Clock::Reset();
        Scene::Reset();
    }
    // Moves the clock by the whole span at once, then runs the routines in quarter seconds: 2.5
    // seconds make ten steps. A span between quarters is rounded up to the next one.
    static void Pass(double seconds) {
        Clock::Drive(seconds);
        for (; seconds > 0; seconds -= 0.25) {
            Clock::Advance(0.25);
            Routines::Step(0.25);
        }
    }
    std::shared_ptr<PersistencyService> db;
};

TEST_F(ServicesTest, TimersSurviveARestartAndTellTheirListeners) {
    TimerService first;
    first.Start();
    first.AddTimer({.ID = "offer", .Duration = 10}, true);
    first.AddTimer({.ID = "bundle", .Duration = 3600.5}, true);
    Clock::Drive(2.5);

    // Reads what the first service stored in db, as after a restart; the first one's timers were
    // not stopped, so they are still there.
    TimerService timers;
    timers.Start();
    EXPECT_EQ(timers.GetTimerIDList(), (std::vector<std::string>{"offer", "bundle"}));
    EXPECT_EQ(timers.GetTimer("offer")->RemainingTime, 7);
    // Exactly 3598 seconds would be left of 3600.5 after 2.5, but fractions are lost on the way,
    // so one second less is wanted.
    EXPECT_EQ(timers.GetTimer("bundle")->RemainingTime, 3597);
    // It started while the clock was ahead.
    const Date now = SyncTime::UtcNow();
    Date::SetNow(now.AddDays(400));
    timers.AddTimer({.ID = "case", .Duration = 60}, true);
    Date::SetNow(now);
    // Its activation now lies 400 days ahead; taken literally, 400 days and 60 seconds would
    // remain, so the rest is held to the duration.
    EXPECT_EQ(timers.GetTimer("case")->RemainingTime, 60);
    timers.StopTimer("case");

    std::vector<std::string> heard;
    auto listen = [&](const std::string& id, double, double remaining, EnumTimerStatus status) {
        heard.push_back(fmt::format("{} {} {}", id, int(remaining), ToText(status)));
    };
    EXPECT_FALSE(timers.AddListener("unknown", listen));
    EXPECT_TRUE(timers.AddListener("offer", listen));
    // The same listener may be added twice and is then called twice per tick.
    EXPECT_TRUE(timers.AddListener("offer", listen));
    Pass(2.5);
    // From 7 the count falls by one at the ticks after one and two seconds; the last half second
    // brings none.
    EXPECT_EQ(heard,
              (std::vector<std::string>{"offer 6 STARTED", "offer 6 STARTED", "offer 5 STARTED", "offer 5 STARTED"}));
    Pass(7);
    EXPECT_EQ(heard.back(), "offer 0 EXPIRED");
    EXPECT_FALSE(timers.HasListener("offer"));
    timers.StopTimer("offer");
    timers.StopTimer("bundle");
    EXPECT_EQ(db->GetString("ks__timermanager", "none"), "");
    timers.Destroy();
}

TEST_F(ServicesTest, StoredTimersThatCantBeReadDontStopTheStart) {
    for (
        const char* text :
        {"[{\"ID\":", "{}", "5",
         R"([{"ID":"odd","ActivationTime":"never"},{"ID":"good","ActivationTime":"2024-07-03T12:00:00Z","Duration":5}])"}) {
        db->SetString("ks__timermanager", text, true);
        TimerService timers;
        timers.Start();
        // The texts are cut off, of the wrong kind, or a list with one unreadable date; just the
        // last still yields a timer.
        EXPECT_EQ(timers.GetTimerIDList().size(),
                  std::string_view(text).find("good") != std::string_view::npos ? 1u : 0u)
            << text;
    }
}

TEST_F(ServicesTest, TheStartFillsTheSettings) {
    db->SetBool("sttg/tobbelenabled", true, true);  // as an older version stored it
    db->SetFloat("locked_chest_tier", 3.5f, true);
    db->SetInt("autoSaveInterval", 120, true);
    bool called = false;
    // The callback runs before Init returns, and the services already count as ready in it.
    TvServices::Init([&] { called = TvServices::isReady(); });
    EXPECT_TRUE(called);
    EXPECT_EQ(KessaryAppConfig::AUTO_SAVE_INTERVAL, 120);
    EXPECT_EQ(KessaryAppConfig::LOCKED_CHEST_TIER_CONST, 3.5f);
    EXPECT_EQ(KessaryAppConfig::LOCKED_CHEST_FREQUENCY_MULTIPLIER, 1.0f);
    EXPECT_TRUE(KessaryAppConfig::IN_TOBBEL_TEST);
    EXPECT_FALSE(KessaryAppConfig::TOBBEL_ENABLED());
    TvServices::Reset();
    EXPECT_EQ(KessaryAppConfig::AUTO_SAVE_INTERVAL, 60);
}

class Clerk : public AbstractService {
public:
    void Start() override { ServiceLocator::Instance()->Require<ITimerService>(*this); }
};

TEST_F(ServicesTest, AServiceWithoutWhatItNeedsIsntRegistered) {
    ServiceLocator& services = *ServiceLocator::Instance();
    // A Clerk is no IPersistencyService, and one is registered already: this is refused with
    // false, not with an exception.
    EXPECT_FALSE(services.BootService(ServiceEntry::Of<IPersistencyService>(std::make_shared<Clerk>())));
    try {
        services.BootService(ServiceEntry::Of<Clerk>(std::make_shared<Clerk>()));
        FAIL();
    } catch (const TvException& error) {
        EXPECT_EQ(error.ErrorCode, 10003);
        EXPECT_STREQ(error.what(),
                     "[10003] Service has dependency to \"ITimerService\" but cannot dependent service is null "
                     "or not initialized. [source:Clerk]");
    }
    EXPECT_FALSE(services.HasService<Clerk>());
    EXPECT_TRUE(services.IsServiceStarted<IPersistencyService>());
}

TEST(EventDispatcher, CallsTheLastAddedFirst) {
    std::string heard;
    auto hear = [&](char name) { return [&heard, name](auto&, auto&) { heard += name; }; };
    EventDispatcher::AddEventListener("t", hear('A'));
    int b = EventDispatcher::AddEventListener("t", hear('B'));
    EventDispatcher::AddEventListener("t", hear('C'), true);
    EventDispatcher::DispatchEvent("t");
    EventDispatcher::RemoveEventListener("t", b);
    EventDispatcher::DispatchEvent("t");
    // C was added to be called once. The first dispatch runs C, B, A; then C is gone and B
    // removed, which leaves A.
    EXPECT_EQ(heard, "CBAA");
    EXPECT_EQ(EventDispatcher::AddEventListener("", hear('D')), 0);
}

TEST(TvUtils, ComparesVersionsByTheirNumbers) {
    EXPECT_GT(TvUtils::CompareAppVersions("1.10", "1.9"), 0);
    EXPECT_LT(TvUtils::CompareAppVersions("1.2", "1.2.0"), 0);
    EXPECT_EQ(TvUtils::CompareAppVersions("", ""), 0);
    EXPECT_THROW(TvUtils::CompareAppVersions("1.x", "1.2"), std::invalid_argument);
}

TEST(StringUtils, TrustsNoLength) {
    for (const std::string& text : {std::string(), std::string("Hello 世界"), std::string(100000, 'a')})
        EXPECT_EQ(StringUtils::DecompressGZIP(StringUtils::CompressGZIP(text)), text);
    // Under the Base64 the length of the text comes first, low byte first, so byte 0 is 12. The
    // loop changes it to 11, 13 and 255, which don't match the text and must give no result.
    std::string bytes = *Base64::Decode(StringUtils::CompressGZIP("twelve bytes"));
    EXPECT_EQ(bytes[0], 12);
    for (char length : {'\x0b', '\x0d', '\xff'}) {
        bytes[0] = length;
        EXPECT_FALSE(StringUtils::DecompressGZIP(Base64::Encode(bytes)));
    }
    // In the fourth byte of the length, 0x7f claims over two billion bytes; that must end without
    // a result too.
    bytes[3] = '\x7f';
    EXPECT_FALSE(StringUtils::DecompressGZIP(Base64::Encode(bytes)));
    EXPECT_FALSE(StringUtils::DecompressGZIP("no Base64"));
}
