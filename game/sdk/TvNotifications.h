// Reminders on the player's desktop while the game is closed.
#pragma once

#include "engine/host/Log.h"

class TvNotifications {
public:
    void ClearAllNotifications() {}
    void OnLaunch() { UNBUILT("reminders"); }
    void ScheduleNotifications() {}
};
