// Boosts and cooking go by the clock, whatever happens to it and to the game.
#include "features/boosts/BuffManager.h"
#include "features/food/FoodManager.h"
#include "game/economy/Currencies.h"
#include "game/objects/touch/Component_OnTapBehavior.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/records/PlayerRecord.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/ui/dialogs/Component_Ui_IsModal.h"
#include "tests/game/objects/IslandTest.h"

namespace {

using Enums::BuffType;

// Sets the clock by hand and checks what is left of a boost, what energy it brought, and what
// daily producers give. ClockShows puts the clock at a number of minutes from a fixed beginning,
// while Clock::Drive lets time pass in the running game. Restart passes the state through a player
// record, with room for the clock to change in between. Energy is tested in three ways: while home
// is played, on coming back to it, and in its save while no level is played.
class Boosts : public IslandTest {
protected:
    Boosts() {
        SyncTime::Reset();
        Date::SetNow(begin);
    }
    static constexpr int minute = 60;
    // Members are initialised before the constructor's body runs, so the body can already set the
    // clock to it.
    const Date begin{2024, 1, 5, 12};

    void ClockShows(int minutes) const { Date::SetNow(begin.AddMinutes(minutes)); }
    // The record is written before meanwhile runs, so it knows nothing of what happens there;
    // loading has to reckon that from the clock. The managers are the same ones before and after.
    static void Restart(const std::function<void()>& meanwhile = {}) {
        SaveData_PlayerData record;
        PlayerShares::Save(record);
        if (meanwhile) meanwhile();
        PlayerShares::Load(&record);
    }
    static BuffManager& All() { return *BuffManager::Instance(); }
    static int Left(BuffType kind) {
        // A boost that is not in the list counts as 0. Minutes are whole, so 59 seconds left read
        // as 0 too.
        const BuffData* running = All().GetBuffData(kind);
        return running ? running->SecondsLeft() / minute : 0;
    }
};

TEST_F(Boosts, RunByTheClockWhateverHappens) {
    const struct {
        const char* name;
        std::function<void()> happens;
        int left;  // minutes, of an hour
    } cases[]{
        {"ten minutes of play", [] { Clock::Drive(10 * minute); }, 50},
        {"a pause", [&] { ClockShows(10); }, 50},
        {"a restart", [&] { Restart([&] { ClockShows(10); }); }, 50},
        {"the end, in a pause", [&] { ClockShows(70); }, 0},
        {"the end, while it is closed", [&] { Restart([&] { ClockShows(70); }); }, 0},
        {"the clock goes back",
         [&] {
             // Looking at ten minutes is part of the case: the manager sees that time before the
             // clock falls back by hours.
             ClockShows(10);
             Left(BuffType::AddMainMaxEnergyCount);
             ClockShows(-300);
         },
         50},
        {"the clock goes back while it is closed",
         [&] {
             ClockShows(10);
             Restart([&] { ClockShows(-300); });
         },
         50},
        {"one more", [] { All().AddBuff(BuffType::AddMainMaxEnergyCount, 30 * minute); }, 90},
        {"one more after its end",
         [&] {
             // The hour ended ten minutes ago. The new boost counts from now, 30 minutes, and is
             // not shortened to 20 by what is past.
             ClockShows(70);
             All().AddBuff(BuffType::AddMainMaxEnergyCount, 30 * minute);
         },
         30},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.name);
        // The list is emptied and the clock put back before the boost is added; else the boosts
        // and the time of the case before would count in this one.
        All().BuffDataList.clear();
        ClockShows(0);
        All().AddBuff(BuffType::AddMainMaxEnergyCount, 60 * minute);
        each.happens();
        EXPECT_EQ(Left(BuffType::AddMainMaxEnergyCount), each.left);
        EXPECT_EQ(All().HasCurBuff(BuffType::AddMainMaxEnergyCount), each.left > 0);
    }
}

TEST_F(Boosts, GiveEnergyAtHome) {
    Level& home = *Game::CurrentLevel();
    const int most = home.MaxLevelEnergy(), wait = home.EnergyRecoverTime();
    home.m_CurLevelEnergy = most;
    // An hour at full energy passes first. When the boosts then add 30 to the room, that hour must
    // not pay for it.
    Clock::Drive(3600);
    All().AddBuff(BuffType::AddMainMaxEnergyCount);
    All().AddBuff(BuffType::ReduceMainEnergyRecoverTime);
    EXPECT_EQ(home.MaxLevelEnergy(), most + 30);
    EXPECT_EQ(home.EnergyRecoverTime(), wait - 30);
    Frames(70);
    EXPECT_EQ(home.m_CurLevelEnergy, most) << "the new room fills with time, not at once";
}

// While the player is away, they count for as long as they ran.
TEST_F(Boosts, GiveEnergyWhileThePlayerIsAway) {
    Level& home = *Game::CurrentLevel();
    home.Data().StartEnergy = 100;
    home.Data().EnergyRecoverTime = 120;
    home.curLevel = 1;
    auto entered = [&](int energy, int secondsAway) {
        SaveData_Level saved;
        saved.m_LevelEnergy = energy;
        saved.m_LeftRecoverTime = 1;
        saved.m_EnergyRecoverTimer = TimeStamp(-secondsAway).GetSaveDataObject();
        home.RestoreEnergy(saved);
        return home.m_CurLevelEnergy;
    };
    // Half an hour at 120 - 30 = 90 seconds a point makes 20, the other half at 120 makes 15.
    All().AddBuff(BuffType::ReduceMainEnergyRecoverTime, 1800);
    ClockShows(60);
    Restart();
    EXPECT_EQ(entered(0, 3600), 20 + 15) << "half an hour of each";
    // 600 seconds at 120 each give 5 points on top of 99. Then the room is 100 again; the 104
    // stay, but no more come.
    All().AddBuff(BuffType::AddMainMaxEnergyCount, 600);
    ClockShows(120);
    EXPECT_EQ(entered(99, 3600), 99 + 5) << "there was more room for ten minutes";
}

// On another island, a boost changes nothing of the hours before it.
TEST_F(Boosts, BeginWhenTheyAreFound) {
    Level& home = *Game::CurrentLevel();
    SaveData_Level saved;
    saved.m_CurLevel = 1;
    saved.m_LeftRecoverTime = 1;
    saved.m_EnergyRecoverTimer = TimeStamp(0).GetSaveDataObject();
    TvSaveLoad::SaveLevelData(saved, "Level_Home");
    home.Data().StartEnergy = 100;
    home.Data().EnergyRecoverTime = 120;
    // Home is no longer played, so its energy is read from the save: 3600 / 120 = 30. Counting the
    // boost for the hour before it would give 40.
    Game::Instance()->SetLevel(nullptr);
    ClockShows(60);
    All().AddBuff(BuffType::ReduceMainEnergyRecoverTime);
    EXPECT_EQ(Level::LoadSaveFileWithID("Level_Home")->m_LevelEnergy, 30);
}

TEST_F(Boosts, LetSubscribersCatchEnergy) {
    auto drift = [&] {
        DrawnObject* seed = DrawnObject::Create("FloatingSeed_Flying_Root_Energy");
        seed->SetRootPosition(Place(0, 0).Center);
        Frames(3);
        // The Ref reads as false once the seed is gone, which the checks below rely on; a plain
        // pointer would not tell.
        return Ref(seed);
    };
    const int before = Game::CurrentLevel()->m_CurLevelEnergy;
    Ref<DrawnObject> seed = drift();
    seed->Tapped();
    Frames(30);
    EXPECT_TRUE(Component_Ui_IsModal::AreAnyPopupsShowing()) << "the subscription is offered";
    ASSERT_TRUE(seed);
    All().AddBuff(BuffType::ExtraEnergyFly);
    seed->Tapped();
    Frames(3);
    EXPECT_FALSE(seed);
    EXPECT_EQ(Game::CurrentLevel()->m_CurLevelEnergy, before + 5);
}

// ---- what gives something once a day ----

TEST_F(Boosts, ComeWithTheOtherHarvestsOnceADay) {
    const struct {
        const char* handler;
        std::function<int()> gained;
        int amount;
    } producers[]{
        {"CustomCall_TapHomeEnergyTree", [] { return Game::CurrentLevel()->m_CurLevelEnergy; }, 40},
        {"CustomCall_TapHomeCoinTree", [] { return Currencies::Emblems(); }, 40},
        {"CustomCall_TapHomeDiamodTree", [] { return Currencies::Premium(); }, 40},
        {"CustomCall_TapHomeBalloonFactory", [] { return Left(BuffType::AddMainFloatingCountByHomeBuild); }, 240},
        {"CustomCall_TapHomeEnergyPool", [] { return Left(BuffType::ReduceMainEnergyRecoverTime); }, 240},
    };
    int place = 0;
    for (const auto& each : producers) {
        SCOPED_TRACE(each.handler);
        // Each handler gets a kind of its own, numbered by its place on the board; the Put below
        // moves on to the next.
        const std::string kind = fmt::format("Test_Producer{}", place);
        Kind(kind, {{"Categories", "HomeSpecialBuild"},
                    {"Strength", "40"},
                    {"On Tap: Num Taps", "1"},
                    {"On Tap: Custom Script", each.handler},
                    {"On Tap: Recharge Every N Seconds", "72000"},
                    {"On Tap: off-lineRecord", "x"}});
        DrawnObject& made = Put(kind, place++, 0);
        const int before = each.gained();
        made.Tapped();
        EXPECT_EQ(each.gained() - before, each.amount);
        const int after = each.gained();
        made.Tapped();
        EXPECT_EQ(each.gained(), after);
        Frames(30);
        EXPECT_TRUE(Component_Ui_IsModal::AreAnyPopupsShowing()) << "it tells when it is ready";
        // Exactly the 72000 seconds of the recharge.
        Clock::Drive(20 * 3600);
        Frames(60);
        EXPECT_FALSE(Component_Ui_IsModal::AreAnyPopupsShowing()) << "now";
        // Read anew, because twenty hours have changed it: a boost of 240 minutes, for one, has
        // run out and starts from 0 again.
        const int next = each.gained();
        made.Tapped();
        EXPECT_EQ(each.gained() - next, each.amount);
    }
}

}  // namespace
