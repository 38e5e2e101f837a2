// Which events of the home island run, and when each begins and ends. A row of the table in the source tells for each
// slot from which island level on; ActivityKind tells what happens on the board.
//
// An event lasts as long as its saved window, also when the publisher's list has it with another start already. Then it
// is settled: its things leave the board, its panel pays the rest. Should a wrong clock have ended it, it goes on with
// its track and its marks, so nothing is paid twice. Without a list nothing changes, and an event whose group isn't here
// neither begins nor ends.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/host/Log.h"
#include "features/activities/beach/WaterDrop.h"
#include "features/activities/puzzle/LimitedIslandBuild.h"
#include "features/activities/schedule/LimitedEvent.h"

class MainlandActivityManager {
public:
    // ---- what runs ----
    static LimitedIslandBuild buildMgr;
    static LimitedEvent eventMgr;
    static WaterDrop waterDropMgr;
    static std::vector<MainActivity*>& Slots();
    static MainActivity* Find(const std::string& name);  // none when it doesn't stand in its slot
    // Of the event in a slot; none without one, and while its group isn't here.
    static const MainActivityMenuDefinition* GetMainActivityDef(MainActivityMainType slot);
    static int GetDailyActivityID();  // 0 without one
    static bool IsAtHome();           // the home board is played
    // By the level that stands for it.
    static bool IsActivityInTime(const std::string& activityLevel);

    // ---- the schedule ----
    struct SlotRow {
        int islandLevel, freeCells;  // from which and with how many its events begin
        int track;                   // the share in which their track is saved
    };
    static const SlotRow& RowOf(MainActivityMainType slot);
    struct Offer {
        std::string name;
        Date start, end;
        bool isHere = true;  // with its tables
    };
    struct Offers : std::vector<Offer> {
        bool hasList = true;
        static Offers Present();
    };
    static void CheckRefresh(const Offers& offers = Offers::Present());
    static void Enter(const Offers& offers = Offers::Present());  // the home island
    static void Settle(const MainActivity& event, std::vector<int> shares = {});  // besides its track

    // ---- the tables ----
    static const MainActivityMenuDefinition* GetMainActivityMenuData(const std::string& name);
    static const MainActivityInfo* GetInfo(const std::string& name);
    static void LoadMainActivityMenuData(const std::string& table);
    static void LoadInfo(const std::string& table);
    static void Load();

    // The groups of activities that the player has been at, and of looks that he was given; none for a new player. Each
    // start loads them, though their time is over.
    static inline std::optional<std::vector<std::string>> m_RecordActivityName;
    static void AddActivityGroup(const std::string& group) {
        auto& record = m_RecordActivityName ? *m_RecordActivityName : m_RecordActivityName.emplace();
        if (std::find(record.begin(), record.end(), group) == record.end()) record.push_back(group);
    }

private:
    static bool Refresh(MainActivity& event, const Offers& offers);             // whether another came
    static const Offer* Next(const MainActivity& event, const Offers& offers);  // what its slot could have now
    static bool Adopt(MainActivity& event, const Offers& offers);
    static bool LeaveBoard(MainActivity& event);
    static void Begin(MainActivity& event);
};
