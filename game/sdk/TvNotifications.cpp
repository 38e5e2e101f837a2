/*
 * Turns the state of the home island into reminders and plans them through QPushAPI. LookAtHome
 * works out two moments in UTC seconds, Reminders turns those still ahead into delays, and
 * ScheduleNotifications hands them over, with ids gathered in planned. The moments are file-wide
 * and saved with the player, so they also serve while another level is open. Nothing is planned
 * unless the player's stored choice is on.
 */
#include "game/sdk/TvNotifications.h"

#include <cmath>
#include <thread>

#include "engine/host/Log.h"
#include "engine/io/MainThread.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Questions.h"
#include "game/core/framework/TvServices.h"
#include "game/core/time/SyncTime.h"
#include "game/save/records/Shares.h"
#include "game/save/storage/IPersistencyService.h"
#include "game/sdk/services/QPushAPI.h"
#include "game/text/ScriptLocalization.h"

static constexpr const char *choice = "local_notif_toggle", *migration = "local_notif_migration";

bool TvNotifications::isLocalNotificationsOn() {
    // The database is asked only once the game is loaded; until then the answer is false, as it is
    // for who never chose.
    IPersistencyService* saved = Game::IsLoaded() ? TvServices::GetDB() : nullptr;
    return saved && saved->GetBool(choice, false);
}
void TvNotifications::ToggleLocalNotifications() {
    if (isFeatureEnabled()) TvServices::GetDB()->SetBool(choice, !isLocalNotificationsOn(), true);
}

void TvNotifications::OnLaunch() {
    IPersistencyService* saved = TvServices::GetDB();
    // Only who has a stored choice and no mark yet gets past here. The choice itself isn't
    // touched.
    if (!saved || !saved->HasKey(choice) || saved->GetBool(migration, false)) return;
    Log::Info("[Notifications] Migrating user from previous provider");
    saved->SetBool(migration, true, true);
}

// When home has its energy back, and when all its dragons are awake; 0 when it has. Saved, since the game may start and
// end elsewhere.
static int64_t fullAt = 0, awakeAt = 0;

static void LookAtHome() {
    const Level* home = Game::CurrentLevel();
    // Away from home the last known moments must stand, so they are reset only after this check.
    if (!home || !home->IsHomeLevel()) return;
    const int missing = home->MaxLevelEnergy() - home->m_CurLevelEnergy, each = home->EnergyRecoverTime();
    const int64_t now = SyncTime::TotalSecondsUTC();
    fullAt = awakeAt = 0;
    // The running timer yields the first point, and each further one takes a full interval: with 3
    // missing, 60 seconds each and 20 left, it is full in 20 + 2 * 60 = 140 seconds.
    if (missing > 0 && each > 0)
        fullAt = now + std::max(home->m_EnergyTimeS.SecondsLeft(), 0) + int64_t(missing - 1) * each;
    if (float asleep = Questions::DragonsAsleep(); asleep >= 1) awakeAt = now + int64_t(std::ceil(asleep));
}

static const bool kept[]{
    // Saving looks at home first, which renews both moments; loading only sets this one.
    PlayerShares::Keep<int64_t>(
        224, "full energy", [] { return LookAtHome(), fullAt; }, [](int64_t saved) { fullAt = saved; }),
    PlayerShares::Keep(225, "dragons awake", &awakeAt),
};

std::vector<TvNotifications::Reminder> TvNotifications::Reminders() {
    LookAtHome();
    std::vector<Reminder> reminders;
    for (auto [term, at] : {std::pair("Script/Notifications_Energy_Full", fullAt),
                            std::pair("Script/Notifications_Dragons_Awake", awakeAt)})
        if (const int64_t left = at - SyncTime::TotalSecondsUTC(); left > 0) reminders.push_back({term, left});
    return reminders;
}

void TvNotifications::ScheduleNotifications() {
    // Clearing comes before the checks, so that reminders planned earlier also go when the player
    // has turned them off.
    ClearAllNotifications();
    if (!isFeatureEnabled() || !isLocalNotificationsOn()) return;
    for (const Reminder& each : Reminders())
        QPushAPI::sendPushAtTimeDelay(each.seconds, ScriptLocalization::Get("Dialogs/Game_reminder_1"),
                                      ScriptLocalization::Get(each.term), planned.Keep());
}

// Their ids must be known before the program ends, or they would stay after the next start.
void TvNotifications::ScheduleForQuitting() {
    using Time = std::chrono::steady_clock;
    ScheduleNotifications();
    // Waits until the ids have come, but at most a second, so quitting can't hang. Deliver is
    // called here because this loop holds up the thread that would otherwise do it.
    for (auto end = Time::now() + std::chrono::seconds(1); planned.IsAwaited() && Time::now() < end;) {
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
        MainThread::Deliver();
    }
}
