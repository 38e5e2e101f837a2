/*
 * Fetches what the publisher set and plans the reminders. ReadAll() runs once as a coroutine: it
 * asks for the notices, waits, then reads the server parameters and tells the listeners. The
 * rounds of the lottery and the VIP pass are read again on each new day. Reminders are first
 * planned when a level is entered, and EachFrame() then keeps pushing them ahead while the game
 * runs.
 */
#include "features/account/ServiceUtils.h"

#include "engine/host/Clock.h"
#include "engine/host/System.h"
#include "engine/text/Numbers.h"
#include "engine/text/Text.h"
#include "features/account/PostNotice.h"
#include "game/assets/ImgResUtil.h"
#include "game/core/ConstUtils.h"
#include "game/core/DebugTool.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Moments.h"
#include "game/sdk/TvNotifications.h"
#include "game/sdk/services/QPushAPI.h"
#include "game/sdk/toolkit/USDKUtils.h"
#include "game/text/ScriptLocalization.h"

DESCRIBE(ServiceUtils)

// ---- what the publisher set ----

void ServiceUtils::Started() { Run(ReadAll()); }

Routine ServiceUtils::ReadAll() {
    co_await NextFrame();
    QCommonAPI::getGameNotice(true, {this, [this](const std::string&, const std::vector<QGameNoticeItem>& notices) {
                                         if (!notices.empty()) onGameNotice(notices);
                                     }});
    QCommonAPI::getGameNotice(false, [](const std::string&, std::vector<QGameNoticeItem> notices) {
        // Highest number first. An empty answer leaves the list as it was.
        std::sort(notices.begin(), notices.end(), [](const auto& a, const auto& b) { return a.id > b.id; });
        if (!notices.empty()) PostNoticeUtil::list = std::move(notices);
    });
    co_await WaitSeconds(3);
    serviceParam = USDKUtils::UServerData::GetServerParamS("kefubutton", "0");
    // QQParam is read only after this call, so a listener here still finds "0" and HasQQClick()
    // false.
    onServiceInited();
    QQParam = USDKUtils::UServerData::GetServerParamS("group_QQ", "0");
    // Taken out of the member before it is called, so it runs once, and one that is set during the
    // call is kept.
    std::exchange(m_QQClickCall, {})();
    ReadRounds();
    ImgResUtil::InitLoginRes();
    // Set last: whoever sees it true finds the parameters and rounds above already read.
    serverParamAllLoaded = true;
}

// "3|1702630400|1703985811"
static std::optional<int> ReadRound(const std::string& text, Date& startTime, Date& endTime) {
    const std::vector<std::string> parts = Text::Split(text, "|");
    if (parts.size() != 3) return {};
    auto id = Numbers::ParseInt(parts[0]);
    auto start = Numbers::ParseLong(parts[1]), end = Numbers::ParseLong(parts[2]);
    // The dates are written only when all three parts are numbers, so a bad text leaves the
    // caller's dates untouched.
    if (!id || !start || !end) return {};
    startTime = ExtensionUtils::ConvertFromTimestamp(*start);
    endTime = ExtensionUtils::ConvertFromTimestamp(*end);
    return id;
}
void ServiceUtils::ReadLimitLottery(const std::string& text) {
    // An empty or unreadable text keeps the round that was read before.
    if (text.empty()) return;
    if (std::optional<int> id = ReadRound(text, LimitLotteryStartTime, LimitLotteryEndTime))
        CurLimitLotteryID = *id;
    else
        DebugTool::LogError("限时抽奖活动参数下发错误:{0}", text);
}

void ServiceUtils::ReadMagicActivity(const std::string& text) {
    // Unlike the lottery, the pass is cleared first: empty, "0" or an unreadable text all leave
    // none.
    magicParam.clear();
    if (!IsSet(text)) return;
    if (std::optional<int> id = ReadRound(text, MagicStartTime, MagicEndTime))
        magicParam = ConstUtils::Level_Activity_Tag + std::to_string(*id);
    else
        DebugTool::LogError("\"{0}\" names no VIP pass", text);
}
bool ServiceUtils::HaveMgicActivityData() const {
    const Date now = TvDate::Now();
    // The start belongs to the span, the end doesn't.
    return !magicParam.empty() && MagicStartTime <= now && now < MagicEndTime;
}

void ServiceUtils::ReadRounds() {
    ReadMagicActivity(USDKUtils::UServerData::GetServerParamS("MagicActivity", ""));
    ReadLimitLottery(USDKUtils::UServerData::GetServerParamS("LimitLottery", ""));
}
// The game may stay open for weeks.
static const bool asksAgain =
    Moments::NewDay.Join("VIP passes and lotteries", [] { ServiceUtils::Instance()->ReadRounds(); });

bool ServiceUtils::HasComment() { return USDKUtils::UServerData::GetServerParamB("commentControl", false); }

void ServiceUtils::OpenPage(const std::string& address) {
    // The comparison minds upper and lower case; any other beginning is logged and not opened.
    if (address.starts_with("https://") || address.starts_with("http://"))
        System::OpenUrl(address);
    else
        DebugTool::LogError("{0} is no web page", address);
}

void ServiceUtils::TalkToService() {
    if (!GetServiceVisibility()) return DebugTool::Log("未设置客服id");
    OpenPage("https://service.kessary.example/kfid/" + serviceParam);
}
void ServiceUtils::ClickAddQQ() { OpenPage(QQParam); }

// ---- when the player is reminded ----

static constexpr int hours[]{8, 12, 17, 21}, absenceHours[]{24, 48, 72};

std::vector<Reminder> ServiceUtils::DailyReminders(Date now) {
    // From minute 55 on the next hour counts as reached: at 7:56 it becomes 8:01, and the first
    // reminder is at 12. At 7:54 it is still 8:00.
    if (now.Minute() > 54) now = now.AddMinutes(5);
    size_t next = 0;
    while (next < std::size(hours) && hours[next] <= now.Hour()) ++next;
    Date base = now.Midnight().AddHours(now.Hour());
    std::vector<Reminder> reminders;
    for (size_t i = 0; i < 3; ++i) {
        // Hours that have passed today wrap to tomorrow. At 20:30 the waits are 1, -12 and -8,
        // which become 1, 12 and 16 hours from 20:00: 21:00, then 8:00 and 12:00.
        int wait = hours[(next + i) % std::size(hours)] - now.Hour();
        reminders.push_back({base.AddHours(wait < 1 ? wait + 24 : wait).ToUnixSeconds(), 2});
    }
    return reminders;
}

std::vector<Reminder> ServiceUtils::AbsenceReminders() {
    std::vector<Reminder> reminders;
    // The size before each push gives the words: terms 3, 4 and 5 for one, two and three days.
    for (int each : absenceHours) reminders.push_back({each * 3600, int(reminders.size()) + 3});
    return reminders;
}

// ---- planning ----

static std::string TextOf(int reminder) {
    return ScriptLocalization::Get(fmt::format("Dialogs/Game_reminder_{}", reminder));
}

void ServiceUtils::StartServicePushs() {
    PushTimerRunning = true;
    PlanAbsence();
    PlanDaily();
}

// At the login it isn't known yet whether the player wants them.
static const bool plans =
    Moments::LevelEntered.Join("reminders", [](Level&) { ServiceUtils::Instance()->PlanFirst(); });
void ServiceUtils::PlanFirst() {
    // Every entered level leads here; once absence reminders are kept, nothing is planned again.
    if (absence.IsEmpty() && TvNotifications::isLocalNotificationsOn()) StartServicePushs();
}

void ServiceUtils::PlanAbsence() {
    // The old ones must go first, or each new plan would add to them.
    absence.Cancel();
    delayPushStartTime = SyncTime::TotalSecondsUTC();
    for (const Reminder& each : AbsenceReminders())
        QPushAPI::sendPushAtTimeDelay(each.time, TextOf(1), TextOf(each.text), absence.Keep());
}

void ServiceUtils::PlanDaily() {
    daily.Cancel();
    for (const Reminder& each : DailyReminders(SyncTime::Now()))
        QPushAPI::sendPushAtTimeInSeconds(each.time, TextOf(1), TextOf(each.text), daily.Keep());
}

// Nobody is called while he plays: what is near moves on.
void ServiceUtils::EachFrame() {
    constexpr float everySeconds = 300;
    if (!PushTimerRunning) return;
    deltaRefreshPushTime += Clock::FrameTime();
    if (deltaRefreshPushTime <= everySeconds) return;
    // The remainder is carried over, and one very long frame still causes a single check.
    deltaRefreshPushTime = std::fmod(deltaRefreshPushTime, everySeconds);
    // Renewed about hourly, so during play the 24-hour reminder stays nearly 23 hours away.
    if (SyncTime::TotalSecondsUTC() - delayPushStartTime > 3600) PlanAbsence();
    Date now = SyncTime::Now();
    // The five-minute window matches the interval of the checks; a longer interval could step over
    // it. At 11:56 DailyReminders() leaves out 12:00 and starts with 17:00.
    if (now.Minute() >= 55 && std::find(std::begin(hours), std::end(hours), now.Hour() + 1) != std::end(hours))
        PlanDaily();
}
