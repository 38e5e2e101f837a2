/*
 * Runs the VIP pass, whose name comes from the service and whose time is a fixed number of days
 * from a midnight. CheckRefresh decides what runs: it takes up a past period that still has time,
 * ends the running one, or begins the next. CheckMoudleRes starts the time anew once the islands
 * are loaded. Deeds move the day's tasks; claimed tasks and the scores given to AddScore become
 * exp. The state lies in the single object vip and the static task list, and Save and Restore
 * carry both.
 */
#include "features/passes/vip/VipBattlePass.h"

#include "features/account/ServiceUtils.h"
#include "features/collection/SkinManager.h"
#include "features/missions/ActivityMissionMgr.h"
#include "features/shops/purchases/PaidGoods.h"
#include "features/tasks/NewbieTaskManager.h"
#include "features/travel/ABLoadPop.h"
#include "features/travel/ACServerUtil.h"
#include "game/assets/ABGameManager.h"
#include "game/assets/ABMgr.h"
#include "game/core/ConstUtils.h"
#include "game/core/DebugTool.h"
#include "game/core/Deeds.h"
#include "game/core/Globals.h"
#include "game/core/Questions.h"
#include "game/core/time/SyncTime.h"
#include "game/lands/TravelManager.h"
#include "game/save/records/Shares.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/ui/hud/Hud.h"

using enum LandType;

// Kinds of task are plain numbers to the list. TryAddTaskValue casts the same enumeration, so
// deeds and rows meet at the same number.
TaskList VipBattlePass::tasks("_Data_VipDailyTask", [](const ExcelCell& cell) {
    return int(cell.Enum<VipDailyTaskType>("_Data_VipDailyTask"));
});
// Must stand before vip: objects of one file are initialized in the order of their definitions,
// and the constructor of vip reads this row.
static const PassRow about{"VipPass", "PastVipPass", {None, nullptr}, ConstUtils::ShopID_Magic_Series_Pass, {}};
VipBattlePass VipBattlePass::vip;

// The periods are made before the base class is, so their constructors may keep the reference to
// the pass but not use what is behind it.
VipBattlePass::VipBattlePass()
    : BattlePass(about, std::make_unique<VipPeriod>(*this, about.id, std::vector{"BattlePass_VIP"}),
                 std::make_unique<VipPeriod>(*this, about.past, std::vector<const char*>())) {}

static const bool sells = PaidGoods::Join(ConstUtils::ShopID_Magic_Series_Pass, BattlePass::Buy);

// ---- a period ----

void VipPeriod::LoadLevels() {
    // Fills an empty list only, and only once the row is known. CheckRefresh calls it each time,
    // so a period that was restored before its row had loaded still gets its levels.
    if (track.levels.empty() && Info()) track.levels = Info()->Levels();
}
void VipPeriod::OnClear() {
    PassPeriod::OnClear();
    // The flag and the score belong to the pass as a whole. Clearing a period that is over must
    // leave them to the one that runs.
    if (isOver) return;
    VipBattlePass::vip.haveDownLoadRes = false;
    VipBattlePass::vip.curLevelTaskScore = 0;
}

// At home, and on its islands.
bool VipPeriod::IsInEventTime() const {
    const Hud* hud = Hud::Instance();
    if (!IsOpenOn(LandType::ActivityLand_Magic) || !Info() || !hud || (!hud->isMainLand() && !hud->IsMagicLand()))
        return false;
    return NewbieTaskManager::GetMainLandLevel() >= ConstUtils::MagicPassOpenLevel &&
           ABGameManager::GetGroupByGameLevelName(name);
}
bool VipPeriod::HaveRed() const {
    // A period that is over has no tasks any more, so only its unclaimed rewards count.
    return track.HasReward() || (!isOver && VipBattlePass::vip.HaveVipTaskData() && VipBattlePass::tasks.HaveRed());
}
std::string VipPeriod::PanelName() const { return Info() ? Info()->uiPath : ""; }

// Behind the levels stand boxes without end.
std::string VipPeriod::LevelText(int level) const {
    // With 30 normal levels before the endless ones, level 30 reads "30" and level 32 reads "+2".
    // Without an endless level the search ends behind the last one, so all of them count as
    // normal.
    const auto last = std::ranges::find_if(track.levels, &TrackLevel::isEndless);
    const int normal = int(last - track.levels.begin());
    return level > normal ? fmt::format("+{}", level - normal) : std::to_string(level);
}

void VipPeriod::OpenPanel() {
    // A past period opens at once, since only its rewards are left. For the running one
    // CheckMoudleRes may show a download instead, whose confirmation calls OpenPanel again.
    if (isOver || VipBattlePass::vip.CheckMoudleRes()) TrackedEvent::OpenPanel();
}

// ---- its time ----

void VipBattlePass::SetActivityStartTime() {
    // Counted from midnight, so the first day is a short one: a pass begun at 18:00 has used up
    // its first day six hours later.
    running.start = TvDate::Now().Midnight();
    running.end = running.start.AddDays(days);
    DebugTool::Log("设置魔法岛起始时间:{0}", running.start.ToText());
}

// The sixteen days begin when the islands are here, too.
bool VipBattlePass::CheckMoudleRes() {
    // This also keeps the time from starting anew with each opening of the panel.
    if (haveDownLoadRes) return true;
    const VipPassInfo* info = Info();
    if (!info) return false;
    for (const std::string& island : info->islands)
        if (!ACServerUtil::GetLevelABGroup(island)) {
            Log::Error("魔法活动系列关:{}获取AB包信息为空", island);
            return false;
        }
    if (!std::ranges::all_of(info->islands, ACServerUtil::IsLoadComplteByName)) {
        auto download = std::make_shared<ABLoadDefinition>(true, ABLoadType::MagicActivity);
        // The way back leads through OpenPanel and so through this method again, which then finds
        // the islands loaded and goes on to the lines below.
        download->ConfirmCallback = [] { vip.running.OpenPanel(); };
        PopupManager::Show(download, PopupAdditionMode::STACK);
        return false;
    }
    // The flag and the time are set before the islands are looked at, because the answer to
    // MagicStage is 0 for every level while the flag is false.
    haveDownLoadRes = true;
    SetActivityStartTime();
    TravelManager::CheckRefreshAll();
    return true;
}

// The start is part of it, so the same pass can come again at another time. CheckRefresh cuts the
// text at the first space, so a name mustn't contain one.
static std::string RoundOf(const std::string& name, Date start) { return name + " " + start.ToText(); }

void VipBattlePass::CheckRefresh() {
    running.LoadLevels();
    past.LoadLevels();
    const ServiceUtils& service = *ServiceUtils::Instance();
    // Without the publisher's list, or the pass's group, nothing is known of it. The next one puts it aside.
    const bool isNextHere = service.HaveMgicActivityData() && VipPassInfo::Find(service.magicParam);
    if (ABMgr::Inst()->List().empty() || (!running.name.empty() && !Info() && !isNextHere)) return;
    // Nothing changes while either period is shown, since its levels could be taken away under the
    // player's eyes.
    if (running.IsShown() || past.IsShown()) return;
    // A clock that was ahead has begun one that is still to come, and ended one too early. The first comes again.
    const Date now = TvDate::Now();
    // Starts are compared as text, so ToText must give texts that sort in order of time. A round
    // that is struck out here can be begun by TryBegin once more.
    std::erase_if(begun, [&](const std::string& round) { return round.substr(round.find(' ') + 1) > now.ToText(); });
    if (past.Info() && past.IsInTime() && (running.name.empty() || running.IsEarly())) {
        GoOn();
        haveDownLoadRes = true;
        TravelManager::CheckRefreshAll();  // its islands go on, too
    } else if (!running.name.empty() && running.start > now.AddDays(7))
        SetActivityStartTime();

    const bool isNamed = service.HaveMgicActivityData() && service.magicParam == running.name;
    // A period can be withdrawn only before its islands are here; afterwards it runs to its end,
    // even if the service names another pass. Until all parameters have loaded, a missing name
    // proves nothing.
    const bool isWithdrawn = !haveDownLoadRes && service.serverParamAllLoaded && !isNamed;
    // A missing row ends the period only when the row of the next pass is known, since the check
    // at the top has returned otherwise.
    if (!running.name.empty() && (now > running.end || isWithdrawn || !Info())) {
        if (isWithdrawn) DebugTool::Log("VIPPass：{0}参数停止下发或参数变更 数据清除", running.name);
        End();
    }
    // Asked after the end of the old period, so that the next one can begin in the same call.
    if (running.name.empty() && service.HaveMgicActivityData()) TryBegin();
}

void VipBattlePass::TryBegin() {
    const ServiceUtils& service = *ServiceUtils::Instance();
    // Made with the service's start, not with running.start, which is set anew when the download
    // is complete. With that one the same round wouldn't be recognized and could begin again.
    const std::string round = RoundOf(service.magicParam, service.MagicStartTime);
    const VipPassInfo* info = VipPassInfo::Find(service.magicParam);
    if (!info || std::ranges::count(begun, round)) return;
    constexpr size_t remembered = 20;
    begun.push_back(round);
    // The twenty-first round pushes out the oldest.
    if (begun.size() > remembered) begun.erase(begun.begin());
    // The name has to be set first: Info looks the row up by it, and CheckDailyTask returns at
    // once while it is empty.
    running.name = info->eventName;
    running.level = ConstUtils::Level_Home;
    SetActivityStartTime();
    Begun();
    CheckDailyTask();
    // Its islands were here before, with an earlier pass.
    std::erase_if(TravelManager::On(ActivityLand_Magic).used, [&](const auto& level) { return CurLevelIndex(level); });
    for (int look : info->looks) SkinManager::Instance()->AddDrawnSkin(look, 0);
}

// ---- its islands ----

int VipBattlePass::CurLevelIndex(const std::string& level) const {
    // Places count from 1, so 0 means that the level is none of this pass's islands, and TryBegin
    // can use the result as a yes or no. Of three islands, the second gives 2.
    if (!Info()) return 0;
    auto found = std::ranges::find(Info()->islands, level);
    return found == Info()->islands.end() ? 0 : int(found - Info()->islands.begin()) + 1;
}
bool VipBattlePass::HaveVipTaskData() const {
    return TravelManager::IsReachable(ActivityLand_Magic) &&
           ACServerUtil::IsLoadComplteByName(TravelManager::On(ActivityLand_Magic).level);
}
void VipBattlePass::AddScore(int score) {
    if (running.name.empty()) return;
    // The score is that of the present island and goes back to zero when the next magic island
    // opens, while the exp stays with the period. Without a HUD only the flight is left out.
    curLevelTaskScore += score;
    running.AddExp(score);
    if (Hud* hud = Hud::Instance())
        hud->PlayBattlePassTween(running.icon, "CurrencyPrefab/MagicPassExp", score, hud->Object(), FliesFrom::Screen);
}

static const bool leads[]{
    Questions::MagicStage.Join("VIP pass",
                               [](const std::string& level) {
                                   const VipBattlePass& vip = VipBattlePass::vip;
                                   // Until the islands are loaded no level counts as a stage, even
                                   // if the row lists it.
                                   return vip.haveDownLoadRes ? vip.CurLevelIndex(level) : 0;
                               }),
    Questions::VipPassLeft.Join("VIP pass", [] { return VipBattlePass::vip.running.SecondsLeft(); }),
    Moments::IslandOpens.Join("VIP pass",
                              [](LandType land) {
                                  if (land == ActivityLand_Magic) VipBattlePass::vip.curLevelTaskScore = 0;
                              }),
};

// ---- its tasks ----

static constexpr DeedCount<VipDailyTaskType> counts[]{
    {DeedID::OpenGift, VipDailyTaskType::打开礼盒},
    {DeedID::OpenFreeGift, VipDailyTaskType::打开礼盒},
    {DeedID::OpenCharacterGift, VipDailyTaskType::打开礼盒},
    {DeedID::OpenSeedBag, VipDailyTaskType::打开礼盒},
    {DeedID::DigOut, VipDailyTaskType::挖掘资源},
    {DeedID::CompleteOrder, VipDailyTaskType::完成订单},
    {DeedID::CollectIngredient, VipDailyTaskType::收集食材},
    {DeedID::Dig, VipDailyTaskType::采集资源车},
    {DeedID::SpendEnergy, VipDailyTaskType::消耗体力},
    {DeedID::SpendCoins, VipDailyTaskType::使用金币},
    {DeedID::FinishDailyTasks, VipDailyTaskType::完成全部每日任务},
    {DeedID::BuyInShop, VipDailyTaskType::商店购买物品},
    {DeedID::MergeFive, VipDailyTaskType::一次合成5个物品},
    {DeedID::CatchFloating, VipDailyTaskType::收集漂浮物},
    {DeedID::DrawLuckyEnergy, VipDailyTaskType::幸运抽奖},
};
static const bool begins[]{
    Deeds::Count("VIP pass", counts, VipBattlePass::TryAddTaskValue),
    Moments::NewDay.Join(DayTurn::VipTasks, "VIP tasks", [] { VipBattlePass::vip.CheckDailyTask(); }),
    // Its islands look at it, and their passes at them.
    Moments::LevelEntered.Join("VIP pass",
                               [](Level&) {
                                   // CheckRefresh goes first because it may end or begin the
                                   // period, and tasks are drawn only for one that runs.
                                   VipBattlePass::vip.CheckRefresh();
                                   VipBattlePass::vip.CheckDailyTask();
                               }),
};

bool VipBattlePass::CheckDailyTask() {
    if (running.name.empty()) return false;  // nobody sees them
    const Date now = TvDate::Now();
    // A day that lies ahead, since the clock was, counts as this one.
    lastTaskRefreshTime = std::min(lastTaskRefreshTime, now.Midnight());
    // The stored time is a midnight, so a whole day has passed exactly at the next one: tasks
    // drawn at 23:00 make way an hour later. The day isn't used up while the table is empty, so a
    // later call can still draw.
    if (now - lastTaskRefreshTime < TimeSpan::FromDays(1) || tasks.rows.empty()) return false;
    // Each drawn row is taken out of the list, so that no task comes twice. With fewer rows than
    // tasks the loop below would draw from an empty list.
    if (tasks.rows.size() < tasksADay) {
        Log::Error("随机任务数据失败");
        return false;
    }
    std::vector<const TaskRow*> all, chosen;
    for (const TaskRow& each : tasks.rows) all.push_back(&each);
    while (chosen.size() < tasksADay) chosen.push_back(Globals::RemoveRandomElement(all));
    lastTaskRefreshTime = now.Midnight();
    tasks.Begin(chosen);
    return true;
}
double VipBattlePass::GetLeftTaskTime() const {
    // Goes below zero when the day is over and the new tasks haven't been drawn yet.
    return (lastTaskRefreshTime.AddDays(1) - TvDate::Now()).TotalSeconds();
}

bool VipBattlePass::TryAddTaskValue(VipDailyTaskType type, int value) {
    if (vip.running.name.empty()) return false;
    // A deed may come before the day's tasks have been drawn. They are drawn now, if they are due,
    // so that it still counts.
    if (tasks.tasks.empty()) vip.CheckDailyTask();
    return tasks.CountType(int(type), value);
}

bool VipBattlePass::Claim(int taskID) {
    // The list decides first whether the task can be claimed, so a refusal brings no exp. Unlike
    // AddScore, this leaves the score of the island alone.
    if (running.name.empty() || !tasks.Claim(taskID)) return false;
    running.AddExp(tasks.Row(taskID)->reward.itemCount);
    return true;
}

// ---- as it is saved ----

namespace {
// One period as it is saved. The past one is stored in this form, and Restore brings the running
// one into it, too, so that both take the same way back. There is no end in it, since that follows
// from the start.
struct SaveData_VipPeriod {
    std::string eventId;
    uint64_t normalRewardMak = 0, extraRewardMak = 0;
    int totalExp = 0;
    bool haveBuyBattlePass = false;
    int64_t start = 0;
    static const SaveFields<SaveData_VipPeriod> fields;
};
}  // namespace
// The numbers are what saved records are read by: members may be moved or renamed, but each must
// keep its number.
SAVE_FIELDS(SaveData_VipPeriod, Key(0, &R::eventId), Key(1, &R::normalRewardMak), Key(2, &R::extraRewardMak),
            Key(3, &R::totalExp), Key(4, &R::haveBuyBattlePass), Key(5, &R::start))

struct SaveData_VipPass {
    std::string currentEventId;
    uint64_t normalRewardMak = 0, extraRewardMak = 0;  // bit N-1 for each level received
    int totalExp = 0;
    bool haveBuyBattlePass = false, haveHandleLastEventData = false;  // it is over, in older records
    std::vector<std::string> finishedEventIds;
    int curLevelTaskScore = 0;
    std::vector<CountedTask> vipPassTaskVos;
    int64_t lastTaskRefreshTime = 0, serverStartTime = 0;
    bool haveDownLoadRes = false;
    std::optional<SaveData_VipPeriod> last;
    bool isPaidAhead = false;
    static const SaveFields<SaveData_VipPass> fields;
};
SAVE_FIELDS(SaveData_VipPass, Key(0, &R::currentEventId), Key(1, &R::normalRewardMak), Key(2, &R::extraRewardMak),
            Key(3, &R::totalExp).AsText(), Key(4, &R::haveBuyBattlePass), Key(5, &R::haveHandleLastEventData),
            Key(6, &R::finishedEventIds), Key(7, &R::curLevelTaskScore), Key(8, &R::vipPassTaskVos),
            Key(9, &R::lastTaskRefreshTime), Key(10, &R::serverStartTime), Key(11, &R::haveDownLoadRes),
            Key(200, &R::last), Key(201, &R::isPaidAhead))

SaveData_VipPass VipBattlePass::Save() const {
    const LevelTrack &now = running.track, &before = past.track;
    // haveHandleLastEventData is left at false, because a period that is over is written to last
    // instead. It is true only in records of the older kind.
    SaveData_VipPass saved{.currentEventId = running.name,
                           .normalRewardMak = now.received[0],
                           .extraRewardMak = now.received[1],
                           .totalExp = now.totalExp,
                           .haveBuyBattlePass = now.isBought,
                           .finishedEventIds = begun,
                           .curLevelTaskScore = curLevelTaskScore,
                           .vipPassTaskVos = tasks.tasks,
                           .lastTaskRefreshTime = ToSaved(lastTaskRefreshTime),
                           .serverStartTime = ToSaved(running.start),
                           .haveDownLoadRes = haveDownLoadRes,
                           .isPaidAhead = isPaidAhead};
    // An empty name means that there is no past period. Then last stays unset, and Restore puts an
    // empty period in its place.
    if (!past.name.empty())
        saved.last = {past.name,       before.received[0], before.received[1],
                      before.totalExp, before.isBought,    ToSaved(past.start)};
    return saved;
}

void VipBattlePass::Restore(const SaveData_VipPass& saved) {
    auto restore = [](PassPeriod& period, const SaveData_VipPeriod& from) {
        period.name = from.eventId;
        period.level = ConstUtils::Level_Home;
        period.start = Saved(from.start);
        period.end = period.start.AddDays(days);
        period.track.Clear();
        // LoadLevels fills only an empty list, so the levels of the former name must go first. It
        // is called at the very end because it needs the new name.
        period.track.levels.clear();
        period.track.received[0] = from.normalRewardMak;
        period.track.received[1] = from.extraRewardMak;
        period.track.totalExp = from.totalExp;
        period.track.isBought = from.haveBuyBattlePass;
        period.LoadLevels();
    };
    const SaveData_VipPeriod now{saved.currentEventId, saved.normalRewardMak,   saved.extraRewardMak,
                                 saved.totalExp,       saved.haveBuyBattlePass, saved.serverStartTime};
    // An older record has room for one period and a flag that it is over. With the flag set, that
    // period becomes the past one and the running place is empty; otherwise it is the running one,
    // and the past one comes from last if there is any.
    restore(running, saved.haveHandleLastEventData ? SaveData_VipPeriod{} : now);
    restore(past, saved.haveHandleLastEventData ? now : saved.last.value_or(SaveData_VipPeriod{}));
    begun = saved.finishedEventIds;
    curLevelTaskScore = saved.curLevelTaskScore;
    tasks.Restore(saved.vipPassTaskVos);
    lastTaskRefreshTime = Saved(saved.lastTaskRefreshTime);
    // Without a running period the flag must not survive, or the next pass would count its islands
    // as loaded without having looked for them.
    haveDownLoadRes = saved.haveDownLoadRes && !running.name.empty();
    isPaidAhead = saved.isPaidAhead;
}

static const bool kept = TravelShares::Keep<SaveData_VipPass>(
    42, "VIP pass", [] { return VipBattlePass::vip.Save(); },
    [](const SaveData_VipPass& saved) { VipBattlePass::vip.Restore(saved); });
