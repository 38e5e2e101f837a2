// The home island with an event of the test's own.
#pragma once

#include "features/activities/schedule/MainlandActivityManager.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/time/SyncTime.h"
#include "tests/game/objects/IslandTest.h"

class EventTest : public IslandTest {
protected:
    static constexpr int id = 905;
    static inline const std::string name = fmt::format("MainActivity_{}", id);

    // Its type, and what its rows have besides. Its guests stand in the middle of the view, and to the right of it.
    explicit EventTest(const char* type, Cells menu = {}, Cells info = {}) {
        const int x = center->m_xIndex, y = center->m_yIndex;
        menu.insert(menu.end(), {{"MainActivityName", name},
                                 {"MainActivityID", std::to_string(id)},
                                 {"MainActivityType", type},
                                 {"CreatPosMatrix", fmt::format("{},{}|{},{}", x, y, x + 1, y)}});
        info.insert(info.end(), {{"EventName", name}, {"LoadDataName", "None"}});
        AddTable("_Data_Test_Menu", {menu});
        AddTable("_Data_Test_Info", {info});
        MainlandActivityManager::LoadMainActivityMenuData("_Data_Test_Menu");
        MainlandActivityManager::LoadInfo("_Data_Test_Info");
        Game::CurrentLevel()->curLevel = 10;
    }
    ~EventTest() override {
        event.OnClear();
        MainlandActivityManager::m_RecordActivityName.reset();
        SetDay(0);
    }
    // The publisher offers it, from so many days after today on.
    static void Offer(int from, int days = 7) {
        const Date today = TvDate::Now().Midnight();
        MainlandActivityManager::Offers offers;
        offers.push_back({name, today.AddDays(from), today.AddDays(from + days)});
        MainlandActivityManager::CheckRefresh(offers);
        Frames(2);
    }
    // Counted from the test's beginning.
    void SetDay(double day) const { Date::SetNow(first.AddDays(day)); }
    static void ReceiveAll(LevelTrack& track = event.track) {
        track.ReceiveAll([](int, TrackSide) -> SceneObject& { return Game::Instance()->Object(); });
    }

    static inline LimitedEvent& event = MainlandActivityManager::eventMgr;
    const Date first = (SyncTime::Reset(), Date::Now());
};
