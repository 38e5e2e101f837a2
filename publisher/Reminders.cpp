/*
 * Sets and removes desktop notes by handing them to the player's systemd as timers, which then
 * call notify-send without the game. SendAt and SendAfter both come down to Send with a time in
 * Unix seconds. The id that Send answers with names the timer's unit, and Delete builds the same
 * name from it again.
 */
#include "publisher/Reminders.h"

#include "engine/host/System.h"
#include "engine/text/Date.h"
#include "engine/text/Numbers.h"
#include "publisher/Server.h"

static constexpr int noTimers = 400;

static std::string UnitOf(int64_t id) { return "kessary-reminder-" + std::to_string(id); }

static void Send(int64_t time, std::string title, std::string text, const std::string& object,
                 const std::string& method) {
    Server::Serve(object, method, [=](Server::Request& request) -> Json {
        static int64_t last = 0;  // ids are unlike those of earlier runs, too
        // Milliseconds of the current second, or one more than the last id. Two notes at
        // 1700000000 get 1700000000000 and 1700000000001, so their units don't clash.
        int64_t id = last = std::max(last + 1, request.now * 1000);
        // Neither the title nor the text may be taken for an option.
        if (!System::Run({"systemd-run", "--user", "--quiet", "--collect", "--unit=" + UnitOf(id),
                          "--on-calendar=@" + std::to_string(time), "notify-send", "--app-name=Kessary", "--", title,
                          text}))
            throw ServerError(noTimers, "this desktop shows no reminders");
        return {{"id", id}};
    });
}

void Reminders::SendAt(std::string unixSeconds, std::string title, std::string text, std::string object,
                       std::string method) {
    Send(Numbers::ParseLong(unixSeconds).value_or(0), title, text, object, method);
}
void Reminders::SendAfter(int seconds, std::string title, std::string text, std::string object, std::string method) {
    Send(Date::UtcNow().ToUnixSeconds() + seconds, title, text, object, method);
}

// One that was shown is gone already, which is as good.
void Reminders::Delete(std::string id, std::string object, std::string method) {
    // Text that is no number becomes 0, an id that Send never gives out. The result of the command
    // isn't looked at, so the answer is the same whether or not a timer was there.
    Server::Serve(object, method, [number = Numbers::ParseLong(id).value_or(0)](Server::Request&) -> Json {
        System::Run({"systemctl", "--user", "--quiet", "stop", UnitOf(number) + ".timer"});
        return Json::object();
    });
}
