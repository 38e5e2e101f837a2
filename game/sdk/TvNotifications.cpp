#include "game/sdk/TvNotifications.h"

#include <cmath>

#include "engine/host/Log.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Questions.h"
#include "game/core/framework/TvServices.h"
#include "game/save/storage/IPersistencyService.h"
#include "game/sdk/services/QPushAPI.h"
#include "game/text/ScriptLocalization.h"

static constexpr const char *choice = "local_notif_toggle", *migration = "local_notif_migration";

bool TvNotifications::isLocalNotificationsOn() {
    IPersistencyService* saved = Game::IsLoaded() ? TvServices::GetDB() : nullptr;
    return saved && saved->GetBool(choice, false);
}
void TvNotifications::ToggleLocalNotifications() {
    if (isFeatureEnabled()) TvServices::GetDB()->SetBool(choice, !isLocalNotificationsOn(), true);
}

void TvNotifications::OnLaunch() {
    IPersistencyService* saved = TvServices::GetDB();
    if (!saved || !saved->HasKey(choice) || saved->GetBool(migration, false)) return;
    Log::Info("[Notifications] Migrating user from previous provider");
    saved->SetBool(migration, true, true);
}

std::vector<TvNotifications::Reminder> TvNotifications::Reminders() {
    std::vector<Reminder> reminders;
    const Level* level = Game::CurrentLevel();
    if (!level || !level->IsHomeLevel()) return reminders;
    int missing = level->MaxLevelEnergy() - level->m_CurLevelEnergy, each = level->EnergyRecoverTime();
    if (missing > 0 && each > 0)
        reminders.push_back({"Script/Notifications_Energy_Full",
                             std::max(level->m_EnergyTimeS.SecondsLeft(), 0) + int64_t(missing - 1) * each});
    if (float asleep = Questions::DragonsAsleep(); asleep >= 1)
        reminders.push_back({"Script/Notifications_Dragons_Awake", int64_t(std::ceil(asleep))});
    return reminders;
}

void TvNotifications::ScheduleNotifications() {
    if (!isFeatureEnabled() || !isLocalNotificationsOn()) return;
    for (const Reminder& each : Reminders())
        QPushAPI::sendPushAtTimeDelay(each.seconds, ScriptLocalization::Get("Dialogs/Game_reminder_1"),
                                      ScriptLocalization::Get(each.term),
                                      {this, [this, of = plan](bool well, int64_t id) {
                                           // The answer may come once the player is back.
                                           if (well && of == plan)
                                               planned.push_back(id);
                                           else if (well)
                                               QPushAPI::delPushMessage(id, {});
                                       }});
}

void TvNotifications::ClearAllNotifications() {
    ++plan;
    for (int64_t id : std::exchange(planned, {})) QPushAPI::delPushMessage(id, {});
}
