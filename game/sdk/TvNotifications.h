// Reminders on the player's desktop while the game is closed.
#pragma once

#include "engine/host/Log.h"
#include "game/core/Game.h"
#include "game/core/KessaryAppConfig.h"
#include "game/core/framework/TvServices.h"
#include "game/save/storage/IPersistencyService.h"

class TvNotifications {
public:
    static constexpr bool isFeatureEnabled() { return KessaryAppConfig::LOCAL_NOTIFICATIONS_ENABLED; }
    // The player wants them; on a desktop that is the permission, too.
    // Not known before the player's game is loaded.
    static bool isLocalNotificationsOn() {
        IPersistencyService* saved = Game::IsLoaded() ? TvServices::GetDB() : nullptr;
        return saved && saved->GetBool("local_notif_toggle", false);
    }
    static void ToggleLocalNotifications() {
        if (isFeatureEnabled()) TvServices::GetDB()->SetBool("local_notif_toggle", !isLocalNotificationsOn(), true);
    }
    void ClearAllNotifications() {}
    void OnLaunch() { UNBUILT("reminders"); }
    void ScheduleNotifications() {}
};
