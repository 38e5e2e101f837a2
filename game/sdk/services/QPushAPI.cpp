/*
 * Plans and deletes reminders through the user class of KetraControl. Both public send methods end
 * in Plan, and Plan and delPushMessage share Answer, which reads the status and remembers a
 * refusal. Until the day changes, IsRefused then answers later requests without sending them.
 */
#include "game/sdk/services/QPushAPI.h"

#include "engine/io/Json.h"
#include "engine/io/Preferences.h"
#include "engine/text/Date.h"
#include "game/sdk/TvNotifications.h"
#include "game/sdk/ketra/KetraControl.h"

using namespace JsonExtension;

// Two keys, so that a refusal to plan doesn't stop reminders from being deleted, nor the other way
// round.
static constexpr const char *stopPushDay = "__SDK__stopPushDay", *stopDelPushDay = "__SDK__stopDelPushDay";
static constexpr int refused = 400;  // not again on this day

static std::string Today() {
    Date now = Date::Now();
    return fmt::format("{}_{}_{}", now.Year(), now.Month(), now.Day());
}
static bool IsRefused(const char* key) {
    if (!Preferences::Has(key)) return false;
    if (Preferences::GetText(key) == Today()) return true;
    // The mark is from another day and has run out; removing it spares later calls the comparison.
    Preferences::Delete(key);
    return false;
}

// The answer's status and data; nobody is told of one that comes for nobody.
static StringCallback& Answer(const char* tag, const char* stopDay, std::function<void(bool, const Json&)> told) {
    // The day is fixed when the request is made. A refusal that arrives after midnight thus
    // carries the old day and doesn't block the new one.
    return StringCallback::createCallback(tag, [=, day = Today()](const std::string& text) {
        Json answer = JsonHelper::ParseToJson(text);
        int status = optInt(answer, "status");
        // Stored before the caller is told, so that a retry from within the callback is already
        // held back.
        if (status == refused) Preferences::SetText(stopDay, day);
        told(status == 1, answer);
    });
}

template <class Time>
static void Plan(const char* method, Time time, const std::string& title, const std::string& content,
                 const QPushAPI::Planned& callback) {
    // The callback may run before this returns, so callers must be ready for an answer during
    // their own call.
    if (!TvNotifications::isLocalNotificationsOn() || IsRefused(stopPushDay)) return callback(false, -1);
    StringCallback& answer = Answer("sendPush", stopPushDay, [callback](bool well, const Json& map) {
        const Json* data = optObject(map, "data");
        callback(well, data && data->is_object() ? optLong(*data, "id") : -1);
    });
    if (!KetraControl::getUserImpl().Send(method, time, title, content, answer.Name(), StringCallback::METHOD))
        answer.OnResult("");
}

void QPushAPI::sendPushAtTimeDelay(int64_t seconds, const std::string& title, const std::string& content,
                                   Planned callback) {
    // The delay travels as a 32-bit number, which limits it to about 68 years; the point in time
    // below travels as text.
    Plan("sendPushDelay", int32_t(seconds), title, content, callback);
}
void QPushAPI::sendPushAtTimeInSeconds(int64_t unixSeconds, const std::string& title, const std::string& content,
                                       Planned callback) {
    Plan("sendPush", std::to_string(unixSeconds), title, content, callback);
}

void QPushAPI::delPushMessage(int64_t id, Callback<bool> callback) {
    if (IsRefused(stopDelPushDay)) return callback(false);
    StringCallback& answer = Answer("delPush", stopDelPushDay, [callback](bool well, const Json&) { callback(well); });
    if (!KetraControl::getUserImpl().Send("delPush", std::to_string(id), answer.Name(), StringCallback::METHOD))
        answer.OnResult("");
}
