/*
 * Keeps the battle passes, each with a running period and the last one that ended, which stays so
 * that rewards and late payments still find it. Each second, missing levels are loaded and the
 * calendar may renew. End moves the running period to the past, Begun starts a new one, and GoOn
 * brings the past one back. A purchase that fits no period waits in `isPaidAhead`. Two saved
 * shares carry this state, one of them for the gift pass alone.
 */
#include "features/passes/BattlePass.h"

#include "features/account/LogUtils.h"
#include "features/shops/energy/EnergyShopMgr.h"
#include "features/shops/packs/GiftPackUtil.h"
#include "features/shops/purchases/PaidGoods.h"
#include "features/shops/purchases/PayUtils.h"
#include "features/travel/TravelUtils.h"
#include "game/assets/AudioManager.h"
#include "game/board/LevelData.h"
#include "game/core/Moments.h"
#include "game/core/Questions.h"
#include "game/core/time/SyncTime.h"
#include "game/lands/TravelManager.h"
#include "game/save/records/Shares.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/hud/Hud.h"

using enum LandType;

// A static within the function exists before the first pass is built, whatever order the program's
// statics start in.
std::vector<BattlePass*>& BattlePass::All() {
    static std::vector<BattlePass*> all;
    return all;
}
static constexpr auto weekly = &LevelData::battlePass_1, ofGifts = &LevelData::battlePass_2;
// clang-format off
static std::array<BattlePass, 8> passes{{
    BattlePass({"Pass", "PastPass", {MainLand, weekly, Weekday::Thursday, 4}, "BattlePass", {"battlePassHudIcon"}, "BattlePassUI"}),
    BattlePass({"GiftPass", "PastGiftPass", {MainLand, ofGifts, Weekday::Monday, 3}, "BattlePass", {"battlePassHudIcon_2"}, "BattlePassUI"}),
    BattlePass({"SpecialPass", "PastSpecialPass", {SpecialActvityLand, weekly}, "Single Activity VIP Pass", {"battlePassHudIcon_SpecialActivity"}}),
    BattlePass({"ServerPass", "PastServerPass", {ActivityLand_Server, weekly}, "Activity VIP Pass", {"battlepassHudIcon_ServerActivity"}}),
    BattlePass({"WeeklyPass", "PastWeeklyPass", {CurrentActivityLand, weekly}, "Activity VIP Pass", {"BattlePass_CurrentActivity"}}),
    BattlePass({"GPPass", "PastGPPass", {ActivityLand_GP, weekly}, "Single Activity VIP Pass", {"BattlePass_GPActivity"}}),
    BattlePass({"ChainPass", "PastChainPass", {ActivityLand_Chain, weekly}, "Single Activity VIP Pass", {"BattlePass_ChainActivity"}}),
    BattlePass({"MagicPass", "PastMagicPass", {ActivityLand_Magic, weekly}, "Magic Member Pass", {"BattlePass_MagicActivity"}}),
}};
// clang-format on
BattlePass &BattlePass::home = passes[0], &BattlePass::gift = passes[1];

// Gives the first match in the table, so the main land means `home` and never `gift`, which stands
// behind it. Null for a land without a pass.
BattlePass* BattlePass::On(LandType land) {
    auto found = std::ranges::find(passes, land, [](const BattlePass& each) { return each.calendar.land; });
    return found == passes.end() ? nullptr : &*found;
}

BattlePass::BattlePass(const PassRow& row)
    : BattlePass(row, std::make_unique<PassPeriod>(*this, row.id, row.icons),
                 std::make_unique<PassPeriod>(*this, row.past, std::vector<const char*>())) {}
BattlePass::BattlePass(const PassRow& row, std::unique_ptr<PassPeriod> first, std::unique_ptr<PassPeriod> second)
    : Recurring(row.calendar),
      periods{std::move(first), std::move(second)},
      row(row),
      running(*periods[0]),
      past(*periods[1]) {
    // Set once and kept: it makes this period ignore OnClear and accept a purchase only while a
    // reward is left.
    past.isOver = true;
    // The list and both periods keep this address, so a pass must stay where it is built; the
    // table builds its elements in place.
    All().push_back(this);
}

// ---- a period ----

PassPeriod::PassPeriod(BattlePass& pass, const char* id, std::vector<const char*> icons)
    : EventPeriod(id, icons), pass(pass), icon(icons.empty() ? "" : icons[0]) {
    track.gemsForOwnedLook = 450;
}

// Does nothing while levels are there, so it may be called each second, and tries again as long as
// Info gives nothing. `level` must be set before, since it is written into the energy rewards.
void PassPeriod::LoadLevels() {
    const BattlePassInfoData* info = track.levels.empty() ? Info() : nullptr;
    if (!info) return;
    track.levels = TrackLevel::Read(info->LoadDataName);
    for (TrackLevel& each : track.levels)
        for (RewardDataItem& energy : each.energyItems) energy.rewardLevel = level;
}

// Passes share packs, so an awaited payment alone is not enough: the last wish must also come from
// this period's island and lie between start and end, both included.
bool PassPeriod::IsAwaited() const {
    if (name.empty() || track.isBought || !PayUtils::IsAwaited(Pack())) return false;
    const PayUtils::Wish wish = PayUtils::LastWish(Pack());
    return wish.island == level && start <= wish.at && wish.at <= end;
}

bool PassPeriod::Buy() {
    if (name.empty() || track.isBought) return false;
    track.isBought = true;
    // HasReward is asked with the purchase already in place. If nothing is left to collect, the
    // purchase is taken back and the answer is false, so the payment can go to another period.
    if (isOver && !track.HasReward()) return track.isBought = false;
    if (isOver) ShowFinalAgain();
    track.OnExpChange();
    return true;
}

// What has ended stays until the next one does: a payment may still come.
void PassPeriod::OnClear() {
    if (!isOver) Clear();
}
void PassPeriod::Clear() {
    // An empty name marks the period as free: Buy, AddExp and IsAwaited then refuse. Start, end,
    // number and level are not reset here.
    name.clear();
    track.levels.clear();
    track.Clear();
    logMark = 0;
}

// An island's pass shows there, and at home once the player knows the way; the week's on the ocean after the guides.
bool PassPeriod::IsInEventTime() const {
    constexpr int opensPasses = 33, feedsFish = 646;
    const Hud* hud = Hud::Instance();
    if (!IsOpenOn(pass.calendar.land)) return false;
    if (pass.calendar.land == MainLand) return Questions::IsGuideDone(opensPasses);
    if (pass.calendar.land == ActivityLand_Server && hud && hud->curLandType == OceanLand)
        return Questions::IsGuideDone(feedsFish);
    return !hud || hud->curLandType == pass.calendar.land ||
           (hud->isMainLand() && TravelUtils::ShowsEventsAtHome(pass.calendar.land));
}

std::string PassPeriod::PanelName() const { return pass.row.panel; }
std::string PassPeriod::Pack() const { return pass.row.pack; }
const LevelData* PassPeriod::Island() const {
    return pass.calendar.land == MainLand ? nullptr : LevelDataManager::LevelData[level];
}
std::string PassPeriod::Title() const {
    if (!Info()) return "";
    return ScriptLocalization::Format(Info()->eventTitle, Island() ? Island()->LevelBanner() : "");
}
std::string PassPeriod::Description() const {
    if (isOver) return ScriptLocalization::Get("Dialogs/Activity_End_1");
    return Info() ? ScriptLocalization::Get(Info()->eventDes) : "";
}
BattlePassIconBase::Exp PassPeriod::IconExp() const {
    BattlePassIconBase::Exp exp = TrackedEvent::IconExp();
    if (Info()) exp.picture = Info()->eventIcon_1;
    return exp;
}

// Who has met the pass is offered to build faster, once.
void PassPeriod::PanelClosed() {
    auto& state = EnergyShopMgr::state;
    const Hud* hud = Hud::Instance();
    if (!hud || !hud->isMainLand() || !state.energyStep_ShowBattlePass || state.energyStep_ShowSpeedBuild) return;
    state.energyStep_ShowSpeedBuild = true;
    GiftPackUtil::Suggest("Fast_Build_Bundle");
}

// ---- from one to the next ----

void BattlePass::End() {
    TvSaveLoad::Together together;
    // With which nothing was reached is for the next one.
    if (running.track.isBought && !running.track.levels.empty() && !running.track.IsComplete(1)) {
        // Levels that are not loaded say nothing of progress, so the purchase then stays with the
        // period.
        running.track.isBought = false;
        isPaidAhead = true;
    }
    // There is one place for an ended period. While a payment for the past one is awaited, that
    // one keeps the place and the running period is settled at once; otherwise the past is settled
    // and the running one moves in.
    if (running.HasProgress() || isPaidAhead) {
        if (past.IsAwaited())
            running.Settle();
        else {
            past.Settle();
            past.Take(running);
        }
    } else
        running.start = {};  // should the clock have been ahead, it begins once more
    // Comes last, because the steps above still read the running period.
    running.OnClear();
}
void BattlePass::GoOn() {
    TvSaveLoad::Together together;
    // A pass that was bought meanwhile is for this one.
    isPaidAhead |= std::exchange(running.track.isBought, false);
    // The purchase was lifted out above, so settling does not reach it. The period that comes back
    // gets it only if it is unbought; otherwise it waits for the next one.
    running.Settle();
    running.Take(past);
    past.Clear();
    if (!running.track.isBought) running.track.isBought = std::exchange(isPaidAhead, false);
}

void BattlePass::Begun() {
    // A purchase made ahead is used up here; without one the new period starts unbought.
    running.track.isBought = std::exchange(isPaidAhead, false);
    running.LoadLevels();
}
void BattlePass::CheckRefresh() {
    // Levels come before Renew: should that end a period, End needs them to tell whether anything
    // was reached.
    running.LoadLevels();
    past.LoadLevels();
    Renew();
}

static void RefreshAll() {
    for (BattlePass* each : BattlePass::All()) each->CheckRefresh();
}
static const bool refreshes = Moments::EachSecond.Join(SecondTurn::MainActivities, "passes", RefreshAll);

// ---- what fills it ----

bool BattlePass::Counts(UIActivityEnum activity) const {
    if (!running.IsInEventTime()) return false;
    if (this == &gift) return activity == UIActivityEnum::礼包活动;
    // The period's own number names the activity: in a period with number 3, only the activity of
    // value 3 counts.
    if (this == &home) return int(activity) == running.number;
    return activity == UIActivityEnum::修建活动 || activity == UIActivityEnum::合成活动;
}

PassPeriod* BattlePass::Here() {
    const Hud* hud = Hud::Instance();
    if (!hud) return nullptr;
    // Asked ahead of the loop, where `home` would be met first, since both share the main land.
    if (hud->curLandType == MainLand && gift.running.IsInEventTime()) return &gift.running;
    for (BattlePass* each : All()) {
        if (each->calendar.land == hud->curLandType && each->running.IsInEventTime()) return &each->running;
        // An ended pass is found on the land that `past` names, and only if the island visited
        // there is its own.
        if (Land::Of(each->calendar.land).past == hud->curLandType && !each->past.name.empty() &&
            each->past.level == TravelManager::On(hud->curLandType).level)
            return &each->past;
    }
    return nullptr;
}

// Each level is reported once.
void PassPeriod::AddExp(int exp) {
    if (name.empty()) return;
    const int before = track.Completed();
    track.AddExp(exp);
    if (track.Completed() > before) AudioManager::Instance()->PlayByClipName("SFX_PassLevel");
    const int level = track.CurrentLevel();
    // Bit level - 1 of `logMark` stands for a level: level 3 tests and sets bit 2, the value 4.
    // Levels below 2, ended periods and passes of other lands send nothing.
    if (isOver || pass.calendar.land != MainLand || level < 2 || logMark >> (level - 1) & 1) return;
    logMark |= 1 << (level - 1);
    constexpr int giftPass = 4;
    LogUtils::Send("pass", {{"id", &pass == &BattlePass::gift ? giftPass : number}, {"passlv", level}});
}

// ---- it is bought ----

void BattlePass::Buy(const Order& order) {
    RefreshAll();  // a letter that waited since the last start may come before the passes of today
    std::vector<BattlePass*> sold;
    for (BattlePass* each : All())
        if (order.pack == each->row.pack) sold.push_back(each);
    // Where it was bought comes first.
    std::ranges::stable_partition(sold, [&](const BattlePass* each) {
        return each->running.level == order.boughtOn || each->past.level == order.boughtOn;
    });
    // Three tries, the surest first: the period in which it was paid, then a running period that
    // can still take it, and last a note for the first pass's next period. Paid on the last day
    // and delivered when a new period runs, it misses that one, whose start is after `paidAt`, and
    // goes to the past one if a reward is left there.
    for (BattlePass* each : sold)
        for (PassPeriod* period : {&each->running, &each->past})
            if (period->start <= order.paidAt && order.paidAt <= period->end && period->Buy()) return;
    for (BattlePass* each : sold)
        if (each->running.Buy()) return;
    if (!sold.empty()) sold.front()->isPaidAhead = true;
}
static const bool sells = [] {
    // These are the packs of the table, each once; a new pack there needs its name here too, as
    // the list is not made from the table.
    for (const char* pack : {"BattlePass", "Activity VIP Pass", "Single Activity VIP Pass", "Magic Member Pass"})
        PaidGoods::Join(pack, BattlePass::Buy);
    return true;
}();

// ---- as it is saved ----

SAVE_FIELDS(SaveData_BattlePass, Key(0, &R::lastRefreshTime), Key(1, &R::normalRewardMak), Key(2, &R::extraRewardMak),
            Key(3, &R::totalExp), Key(4, &R::haveBuyBattlePass), Key(5, &R::currentEventId),
            Key(6, &R::lastNormalRewardMark), Key(7, &R::lastExtraRewardMark), Key(8, &R::lastTotalHp),
            Key(9, &R::lastBattlePassBuyed), Key(10, &R::energyRewardMark), Key(11, &R::haveHandleLastEventData),
            Key(12, &R::levelName), Key(13, &R::lastEventId), Key(14, &R::logMark), Key(15, &R::isServerPass),
            Key(200, &R::land), Key(201, &R::endTime), Key(202, &R::lastStart), Key(203, &R::lastEnd),
            Key(204, &R::eventName), Key(205, &R::lastEventName), Key(206, &R::lastLevelName),
            Key(207, &R::lastEnergyRewardMark), Key(208, &R::isPaidAhead))

SaveData_BattlePass BattlePass::Save() const {
    // Fields with `last` in their names hold the past period, except `lastRefreshTime` and
    // `haveHandleLastEventData`, which tell of the running one.
    const LevelTrack &now = running.track, &before = past.track;
    return {.lastRefreshTime = ToSaved(running.start),
            .normalRewardMak = int(now.received[0]),
            .extraRewardMak = int(now.received[1]),
            .energyRewardMark = int(now.received[2]),
            .totalExp = now.totalExp,
            .haveBuyBattlePass = now.isBought,
            .currentEventId = running.number,
            .haveHandleLastEventData = running.name.empty(),
            .levelName = running.level,
            .logMark = running.logMark,
            .isServerPass = calendar.land == ActivityLand_Server,
            .lastNormalRewardMark = int(before.received[0]),
            .lastExtraRewardMark = int(before.received[1]),
            .lastEnergyRewardMark = int(before.received[2]),
            .lastTotalHp = before.totalExp,
            .lastBattlePassBuyed = before.isBought,
            .lastEventId = past.number,
            .land = calendar.land,
            .endTime = ToSaved(running.end),
            .lastStart = ToSaved(past.start),
            .lastEnd = ToSaved(past.end),
            .eventName = running.name,
            .lastEventName = past.name,
            .lastLevelName = past.level,
            .isPaidAhead = isPaidAhead};
}

void BattlePass::Restore(const SaveData_BattlePass& saved) {
    running.name = saved.eventName;
    running.level = saved.levelName;
    running.number = saved.currentEventId;
    running.start = Saved(saved.lastRefreshTime);
    running.end = Saved(saved.endTime);
    running.logMark = saved.logMark;
    running.track.totalExp = saved.totalExp;
    running.track.isBought = saved.haveBuyBattlePass;
    running.track.received = {uint32_t(saved.normalRewardMak), uint32_t(saved.extraRewardMak),
                              uint32_t(saved.energyRewardMark)};

    past.name = saved.lastEventName;
    // A record without a land gives its one level name to both periods.
    past.level = saved.land == None ? saved.levelName : saved.lastLevelName;
    past.number = saved.lastEventId;
    past.start = Saved(saved.lastStart);
    past.end = Saved(saved.lastEnd);
    past.track.totalExp = saved.lastTotalHp;
    past.track.isBought = saved.lastBattlePassBuyed;
    past.track.received = {uint32_t(saved.lastNormalRewardMark), uint32_t(saved.lastExtraRewardMark),
                           uint32_t(saved.lastEnergyRewardMark)};

    for (PassPeriod* period : {&running, &past}) {
        // LoadLevels leaves a filled list alone, so levels from before the restore have to go
        // first.
        period->track.levels.clear();
        if (period->track.totalExp > 0) Complete(*period, saved.land);
        period->LoadLevels();
    }
    isPaidAhead = saved.isPaidAhead;
}

static const bool kept[]{
    // Records are matched to passes by land. `gift` shares its land with `home`, so it has a share
    // of its own and is passed over in this one.
    TravelShares::Keep<std::vector<SaveData_BattlePass>>(
        6, "passes",
        [] {
            std::vector<SaveData_BattlePass> list;
            for (const BattlePass& each : passes)
                if (&each != &BattlePass::gift && (each.running.number || each.isPaidAhead))
                    list.push_back(each.Save());
            return list;
        },
        [](const std::vector<SaveData_BattlePass>& list) {
            for (BattlePass& each : passes) {
                auto saved = std::ranges::find_if(list, [&](const SaveData_BattlePass& record) {
                    return record.land == each.calendar.land ||
                           (record.land == None && TravelManager::LandOf(record.levelName) == each.calendar.land);
                });
                // A pass without a record gets an empty one, so that nothing of its state before
                // the restore stays.
                if (&each != &BattlePass::gift) each.Restore(saved == list.end() ? SaveData_BattlePass{} : *saved);
            }
        }),
    TravelShares::Keep<std::vector<SaveData_BattlePass>>(
        7, "gift pass", [] { return std::vector{BattlePass::gift.Save()}; },
        [](const std::vector<SaveData_BattlePass>& list) {
            BattlePass::gift.Restore(list.empty() ? SaveData_BattlePass{} : list.front());
        }),
};
