// Whether the player wants reminders on his desktop, and those that call him back to a game that is only minimised.
// What calls him after hours and days without the game is ServiceUtils'.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/scene/Ref.h"
#include "game/core/KessaryAppConfig.h"

class TvNotifications : public Tracked {
public:
    static constexpr bool isFeatureEnabled() { return KessaryAppConfig::LOCAL_NOTIFICATIONS_ENABLED; }
    // The player wants them; on a desktop that is the permission, too.
    // Not known before the player's game is loaded.
    static bool isLocalNotificationsOn();
    static void ToggleLocalNotifications();

    struct Reminder {
        const char* term;
        int64_t seconds;  // from now
    };
    // Once the home island's energy is full, and once all its dragons are awake.
    static std::vector<Reminder> Reminders();
    void ScheduleNotifications();
    void ClearAllNotifications();
    // Who chose before there were reminders of this kind keeps his choice.
    void OnLaunch();

private:
    int plan = 0;
    std::vector<int64_t> planned;
};
