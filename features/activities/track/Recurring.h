// What comes again and again: each week from 8 o'clock of a day, or as long as an island stays. One period runs, and
// the one before only owes.
#pragma once

#include "features/activities/track/TrackedEvent.h"
#include "game/board/LevelData.h"
#include "game/lands/LandType.h"

struct Calendar {
    LandType land;
    std::vector<std::string> LevelData::*events;  // those of its island, which follow each other
    // Without days it lasts as long as its island stays.
    Weekday from{};
    int days = 0;
};

class EventPeriod : public TrackedEvent {
public:
    using TrackedEvent::TrackedEvent;
    // Developers may open it outside its time, or shut those of the islands.
    bool IsOpenOn(LandType land) const;
    // It goes on as the other one.
    void Take(const EventPeriod& other);
    std::string level;  // its island
    int number = 0;     // its place among the island's events, from 1
};

class Recurring {
public:
    explicit Recurring(const Calendar& calendar) : calendar(calendar) {}
    virtual ~Recurring() = default;
    Recurring(const Recurring&) = delete;
    const Calendar calendar;
    // By the week's days.
    Date NextStart();

protected:
    // The latest period by the calendar, which may be over. No event: there is none.
    struct Offer {
        std::string event, level;
        int number = 0;
        Date start{}, end{};
    };
    virtual EventPeriod& Running() = 0;
    virtual EventPeriod& Past() = 0;  // only owes
    virtual Offer Latest();
    virtual void Begun() {}
    virtual void End() = 0;  // the one that runs is over: it goes on as the one before, and is cleared
    // The one before was ended too early, by a clock that was ahead: it runs again, in place of what came since.
    virtual void GoOn() = 0;
    // Ends what is over, and begins what is due; each second.
    void Renew();

    // Dates as they are saved; 0 is none.
    static int64_t ToSaved(Date date);
    static Date Saved(int64_t fileTime);
    // Older records tell only the island and the place in its list.
    void Complete(EventPeriod& period, LandType land) const;

private:
    bool IsOf(const Offer& offer, const EventPeriod& period) const;
};
