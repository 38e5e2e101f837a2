// What returns again and again is told by three settings: "start_time", for how many "days", and after how many it
// comes "every" time. So it goes on for years without anybody at work.
#pragma once

#include "engine/io/Json.h"
#include "engine/text/Date.h"

struct Round {
    Date start, end;
    int number = 0;  // from 0

    // The one that runs or was the last; so many days after its end already the next. None without "days".
    static std::optional<Round> Of(const Json& settings, int announcedAfter);
};
