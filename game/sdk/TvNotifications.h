// Whether the player wants reminders on his desktop, and those that tell how his island stands while he is away. What
// calls him after hours and days without the game is ServiceUtils'.
#pragma once

#include <cstdint>
#include <vector>

#include "game/core/KessaryAppConfig.h"
#include "game/sdk/services/PushPlan.h"

class TvNotifications {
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
    // Once the home island's energy is full, and once all its dragons are awake; also for who is elsewhere.
    static std::vector<Reminder> Reminders();
    void ScheduleNotifications();
    void ScheduleForQuitting();
    void ClearAllNotifications() { planned.Cancel(); }  // those of the last run, too
    // Who chose before there were reminders of this kind keeps his choice.
    void OnLaunch();

private:
    PushPlan planned{"GamePushs", "撤销游戏推送消息"};
};
