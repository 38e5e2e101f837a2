// Reminders that the desktop shows while the game is closed. While the player has them switched off none is planned.
#pragma once

#include <cstdint>
#include <string>

#include "engine/scene/Event.h"

class QPushAPI {
public:
    // Whether it was planned, and the id by which it can be cancelled; -1 without.
    using Planned = Callback<bool, int64_t>;
    static void sendPushAtTimeDelay(int64_t seconds, const std::string& title, const std::string& content,
                                    Planned callback);
    static void sendPushAtTimeInSeconds(int64_t unixSeconds, const std::string& title, const std::string& content,
                                        Planned callback);
    static void delPushMessage(int64_t id, Callback<bool> callback);
};
