/*
 * Keeps timers by ID, stores them as one JSON text, and tells listeners once a second how much is
 * left. What lasts is the activation time and the duration, from which GetTimer works out the rest
 * on the game's clock. While somebody listens, the Track routine also counts RemainingTime down by
 * frame time and ends the timer at zero. Start has to run before anything saves, because each Save
 * replaces the whole stored table.
 */
#include "game/core/time/TimerService.h"

#include "engine/host/Clock.h"
#include "engine/io/Json.h"
#include "game/core/framework/KsConsts.h"
#include "game/save/storage/IPersistencyService.h"

using enum EnumTimerStatus;

static constexpr auto stored = KsConsts::PERSISTENCY_KEY__TIMER_MANAGER_DATA;

// ---- the stored table ----

static std::optional<TimerData> ReadTimer(const Json& data) {
    using namespace JsonExtension;
    TimerData timer;
    timer.ID = optString(data, "ID");
    std::optional<Date> activation = Date::Parse(optString(data, "ActivationTime"));
    // An entry needs an ID and a readable start; without either it is refused as a whole.
    if (timer.ID.empty() || !activation) return std::nullopt;
    timer.ActivationTime = activation->ToUtc();
    timer.RemainingTime = optFloat(data, "RemainingTime");
    timer.Duration = optFloat(data, "Duration");
    timer.Status = EnumTimerStatus(optInt(data, "Status"));
    const Json* flag = optObject(data, "RemoteSyncFlag");
    timer.RemoteSyncFlag = flag && *flag == true;
    return timer;
}

void TimerService::Start() {
    // A text that can't be read must not stop this start and all later ones: the timers begin anew.
    std::string text = ServiceLocator::Instance()->Require<IPersistencyService>(*this).GetString(stored, "");
    if (text.empty()) return;
    Json table = JsonHelper::Parse(text);
    if (!table.is_array()) Log::Error("the stored timers can't be read and begin anew");
    // Anything but an array is replaced by an empty one, so the loop has nothing to do.
    for (const Json& data : table.is_array() ? table : Json::array()) {
        // A bad entry costs only itself. Where two share an ID, the first is kept.
        std::optional<TimerData> timer = ReadTimer(data);
        if (!timer)
            Log::Error("a stored timer can't be read and is left out: {}", JsonHelper::ToText(data));
        else if (!timers.ContainsKey(timer->ID))
            timers.Add(timer->ID, *timer);
    }
}

void TimerService::Save() const {
    Json table = Json::array();
    for (auto [id, timer] : timers)
        table.push_back({{"ID", id},
                         {"ActivationTime", timer.ActivationTime.ToIsoText()},
                         {"RemainingTime", timer.RemainingTime},
                         {"Duration", timer.Duration},
                         {"Status", int(timer.Status)},
                         {"RemoteSyncFlag", timer.RemoteSyncFlag}});
    // No timers are stored as an empty text, which Start takes for nothing stored.
    std::string text = table.empty() ? "" : JsonHelper::ToText(table);
    ServiceLocator::Instance()->Require<IPersistencyService>(*this).SetString(stored, text, true);
}

// ---- timers ----

void TimerService::AddTimer(TimerData timer, bool start) {
    // Copied, because the timer is moved away before the ID is used again.
    std::string id = timer.ID;
    // A second timer of the same ID is ignored, and the one already there goes on unchanged.
    if (id.empty() || timers.ContainsKey(id)) return;
    timers.Add(id, std::move(timer));
    // Either way the table is saved once, since StartTimer saves by itself.
    if (start)
        StartTimer(id);
    else
        Save();
}

void TimerService::StartTimer(const std::string& id) {
    TimerData* timer = timers.Find(id);
    if (!timer) return;
    // RemainingTime isn't set here; GetTimer and AddListener work it out from this start.
    timer->ActivationTime = SyncTime::UtcNow();
    timer->Status = STARTED;
    Save();
}

const TimerData* TimerService::GetTimer(const std::string& id) {
    TimerData* timer = timers.Find(id);
    // A timer with RemoteSyncFlag is handed out as it stands, without a look at the clock. An
    // unknown ID gives null.
    if (!timer || timer->RemoteSyncFlag) return timer;
    // The clock was ahead when it started.
    if (timer->ActivationTime > SyncTime::UtcNow()) {
        // Begins the wait again from now, so that it lasts no longer than its duration.
        timer->ActivationTime = SyncTime::UtcNow();
        Save();
    }
    Date end = timer->ActivationTime.AddSeconds(std::trunc(timer->Duration));
    // Both the duration and the rest lose their fractions: with 90.7 seconds, 30.5 after the
    // start, 90 - 30.5 leaves 59.
    timer->RemainingTime = std::trunc((end - SyncTime::UtcNow()).TotalSeconds());
    if (timer->RemainingTime <= 0) {
        DebugTool::Log("timer expired");
        timer->RemainingTime = 0;
        timer->Status = EXPIRED;
    }
    return timer;
}

void TimerService::RemoveTimer(const std::string& id) {
    if (!timers.ContainsKey(id)) return;
    DebugTool::Log("Timer removed: {}", id);
    timers.Remove(id);
    Save();
}

void TimerService::StopTimer(const std::string& id) {
    std::string stopped = id;  // it may be the timer's own
    if (!timers.ContainsKey(stopped)) return;
    // RemoveTimer leaves listeners in place, so they are taken out first. They aren't told.
    RemoveListener(stopped);
    RemoveTimer(stopped);
}

// ---- listeners ----

bool TimerService::AddListener(const std::string& id, Listener listener) {
    TimerData* timer = timers.Find(id);
    // Only a started timer can be listened to, so StartTimer has to come first.
    if (!listener || !timer || timer->Status != STARTED) return false;
    listeners.push_back({id, std::move(listener)});
    // The rest belongs to the timer, not to the listener, so this sets it anew for everybody who
    // already listens.
    timer->RemainingTime = timer->Duration - timer->TimeSinceUnlockStarted().TotalSeconds();
    // One routine serves all listeners. It is started again only if the last one has ended.
    if (tracking.IsDone()) tracking = Routines::Run(Track());
    return true;
}

void TimerService::RemoveListener(const std::string& id) {
    std::string removed = id;
    std::erase_if(listeners, [&](const TimerListener& each) { return each.TimerID == removed; });
}

bool TimerService::HasListener(const std::string& id) const {
    return std::any_of(listeners.begin(), listeners.end(),
                       [&](const TimerListener& each) { return each.TimerID == id; });
}

// Once a second of real time, for as long as anybody listens.
Routine TimerService::Track() {
    double seconds = 0;
    while (true) {
        if (seconds > 1) {
            // Keeps what is over: after 1.02 seconds, 0.02 count towards the next one. A long
            // frame is made up for by one step in each of the following frames.
            seconds -= 1;
            CountDown();
            // Looked at only after a step, so a listener who comes before that is served by the
            // routine still running.
            if (listeners.empty()) co_return;
        }
        seconds += Clock::UnscaledFrameTime();
        co_await NextFrame();
    }
}

void TimerService::CountDown() {
    std::vector<std::string> heard;  // each timer once, however many listen to it
    for (const TimerListener& listener : listeners)
        if (std::find(heard.begin(), heard.end(), listener.TimerID) == heard.end()) heard.push_back(listener.TimerID);
    for (const std::string& id : heard) {
        TimerData* timer = timers.Find(id);
        // With 2.4 seconds left, two steps lead to 0.4 and the third ends the timer.
        if (timer && timer->RemainingTime >= 1) {
            timer->RemainingTime -= 1;
            continue;
        }
        if (timer) {
            timer->RemainingTime = 0;
            timer->Status = EXPIRED;
            Save();
            // Listeners hear of the end here, before they are removed below.
            Tell(id);
        }
        // Also reached when the timer itself is gone; its listeners are then dropped without a
        // call.
        RemoveListener(id);
    }
    // Comes after all timers have been counted. Those that have just ended usually have no
    // listeners left by now.
    for (const std::string& id : heard) Tell(id);
}

void TimerService::Tell(const std::string& id) {
    // Goes through a copy, because a callback may add or remove listeners.
    for (const TimerListener& listener : std::vector(listeners)) {
        // Looked up again for each listener, as the callback before may have removed the timer.
        const TimerData* timer = timers.Find(id);
        if (!timer || listener.TimerID != id) continue;
        // Copied before the call, so the callback's arguments hold even if it removes the timer.
        auto [duration, remaining, status] = std::tuple(timer->Duration, timer->RemainingTime, timer->Status);
        Guard("a timer's listener", [&] { listener.callback(id, duration, remaining, status); });
    }
}
