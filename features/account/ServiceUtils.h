// What the publisher offers around the game: notices, customer service, the players' group, reminders on the desktop.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/core/Singletons.h"
#include "game/core/time/SyncTime.h"
#include "game/sdk/QCommonAPI.h"
#include "game/sdk/services/PushPlan.h"

// When the desktop calls the player back, and with which words.
struct Reminder {
    int64_t time;  // Unix seconds; for one of absence the seconds from now
    int text;      // of the terms "Dialogs/Game_reminder_N"
};

class ServiceUtils : public Component, public SingleMono<ServiceUtils> {
    DESCRIBED(ServiceUtils, Component)
public:
    bool GetServiceVisibility() const { return serviceParam != "0"; }  // whether customer service can be asked
    bool HasQQClick() const { return IsSet(QQParam); }                 // whether there is a players' group
    bool HaveMgicActivityData() const;                                 // a VIP pass can begin
    static bool HasComment();                                          // whether the HUD invites to a review
    void TalkToService();
    void ClickAddQQ();
    // Addresses that come from outside: only web pages are opened.
    static void OpenPage(const std::string& address);

    // ---- what the publisher set, a few seconds after the start ----
    std::string serviceParam = "0", QQParam = "0";
    int CurLimitLotteryID = 0;
    Date LimitLotteryStartTime = SyncTime::Greenwich0(), LimitLotteryEndTime = SyncTime::Greenwich0();
    // Which VIP pass can begin, by the level of its first island, and when.
    std::string magicParam;
    Date MagicStartTime = SyncTime::Greenwich0(), MagicEndTime = SyncTime::Greenwich0();
    bool serverParamAllLoaded = false;
    void ReadLimitLottery(const std::string& text);   // "3|1702630400|1703985811": group, start, end
    void ReadMagicActivity(const std::string& text);  // the same
    void ReadRounds();                                // both, as the publisher tells them now

    Callback<const std::vector<QGameNoticeItem>&> onGameNotice;
    Callback<> onServiceInited, m_QQClickCall;

    // ---- reminders ----

    // At login, and when the player switches them: those of the last run go, and new ones are planned.
    void StartServicePushs();
    void PlanFirst();  // once the player's game is loaded
    // The next three hours of the day at which the player is called, none of them within five minutes.
    static std::vector<Reminder> DailyReminders(Date now);
    static std::vector<Reminder> AbsenceReminders();

protected:
    void Started() override;
    void EachFrame() override;

private:
    static bool IsSet(const std::string& value) { return !value.empty() && value != "0"; }
    Routine ReadAll();
    void PlanDaily();
    void PlanAbsence();

    PushPlan daily{"TimerPushs", "撤销定时推送消息"}, absence{"DelayPushs", "撤销延迟推送消息"};
    int64_t delayPushStartTime = 0;
    bool PushTimerRunning = false;
    float deltaRefreshPushTime = 0;
};
