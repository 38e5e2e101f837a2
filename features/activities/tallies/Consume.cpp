/*
 * Keeps two running sums, money paid and energy spent, and the reward tiers that go with each. An
 * answer from the service passes through OnConfig into `offer`; each second CheckRefresh decides
 * whether the running tally is over and whether the offer may begin, and Begin turns the offer
 * into track levels through Take. The running tally works from its own copy of tiers and dates, so
 * a later answer doesn't disturb it. Ids, sums and marks are saved in one record and the tiers in
 * two more, and restoring tiers relies on the ids being there already.
 */
#include "features/activities/tallies/Consume.h"

#include "engine/text/Numbers.h"
#include "engine/text/Text.h"
#include "features/rewards/ServerReward.h"
#include "game/assets/ImgResUtil.h"
#include "game/board/Level.h"
#include "game/core/Deeds.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/time/SyncTime.h"
#include "game/save/records/Shares.h"
#include "game/sdk/services/QActivityAPI.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/hud/Hud.h"

Consume Consume::pay(ParamActivityType::TotalPay, "TotalPay", "TotalPayBtn", "RechargeUIPanel", "Events/Points");
Consume Consume::consume(ParamActivityType::TotalConsume, "TotalConsume", "TotalConsumeBtn", "TotalConsumeUIPanel",
                         "Events/Energy");

Consume::Consume(ParamActivityType type, const char* id, const char* icon, const char* panel, const char* text)
    : TrackedEvent(id, {icon}), type(type), panel(panel), text(text) {}

// ---- what the publisher runs ----

Consume::Tiers Consume::Read(const ActivityConfigItem& item) {
    // If either time is no number, the result stays empty, and its end of 0 tells OnConfig that
    // the item can't be used.
    Tiers read;
    std::optional<int> start = Numbers::ParseInt(item.StartTime), end = Numbers::ParseInt(item.EndTime);
    if (!start || !end) return read;
    read.start = *start;
    read.end = *end;
    for (const ActivityConfigItemReward& tier : item.Rewards) {
        // A tier for 500 with one reward of type 1, id 3 and count 20 becomes "500|1_3_20". Take
        // splits this text again and the save holds it as it is, so a change of the form must
        // still read old saves.
        std::string told = std::to_string(tier.PayMoney);
        for (const RewardItem& each : tier.Rewards)
            told += fmt::format("|{}_{}_{}", int(each.RewardType), each.RewardItemId, each.RewardCount);
        read.tiers.push_back(std::move(told));
    }
    return read;
}

void Consume::GetConfig() {
    QActivityAPI::GetConfig([](const ActivityConfig& config) { OnConfig(config.Configs); });
}
void Consume::OnConfig(const std::vector<ActivityConfigItem>& items) {
    // An empty list leaves the last offer standing; a list with items withdraws whatever it
    // doesn't name.
    if (items.empty()) return;
    // Only the offers are reset. A tally that runs has its own activityId and `saved`, and goes
    // on.
    pay.offerId = consume.offerId = 0;
    for (const ActivityConfigItem& item : items)
        for (Consume* each : {&pay, &consume}) {
            if (item.ActType != int(each->type)) continue;
            each->offer = Read(item);
            if (each->offer.end == 0) continue;
            each->offerId = item.ActId;
            ImgResUtil::InitParamActivityRes(item);
        }
}

// Whatever id can't be given has no place in a tier; the others stay.
void Consume::Take(const Tiers& tiers) {
    // The text form is kept beside the parsed levels because it is what KeepTiers saves.
    saved = tiers;
    start = Date::FromUnixSeconds(tiers.start).ToLocal();
    end = Date::FromUnixSeconds(tiers.end).ToLocal();
    track.levels.clear();
    for (const std::string& told : tiers.tiers) {
        std::vector<std::string> parts = Text::Split(told, "|");
        // The sum counts from zero and isn't added to the tier before: "250|1_3_10" is complete at
        // 250. Text that is no number gives 0, which any sum reaches.
        TrackLevel level{.at = Numbers::ParseInt(parts[0]).value_or(0)};
        for (size_t i = 1; i < parts.size(); ++i) {
            ServerReward reward = ServerReward::Read(parts[i]);
            if (std::optional<RewardDataItem> item = reward.Item())
                level.normalItems.push_back(*item);
            else
                Log::Error("当前物品ID：{}的数据有误请检查", reward.id);
        }
        // A tier is added even if none of its rewards could be read, so that the numbers of later
        // tiers, and their bits in the marks, don't shift.
        track.levels.push_back(std::move(level));
    }
}

// ---- its course ----

void Consume::OnClear() {
    // Before all is wiped, the sum and the marks go to `ended`, where Begin finds them if the same
    // id is offered again.
    if (activityId) {
        // An older entry with this id goes first, so that each id stands there once and the newest
        // entry is last.
        std::erase_if(ended, [this](const auto& each) { return each.id == activityId; });
        ended.push_back({activityId, track.totalExp, int(track.received[0])});
        constexpr size_t remembered = 6;
        // One entry is added at a time, so dropping the front one, the oldest, is enough to keep
        // six.
        if (ended.size() > remembered) ended.erase(ended.begin());
    }
    activityId = 0;
    name.clear();
    isOver = false;
    track.levels.clear();
    track.Clear();
    saved = {};
}

// Expects that no tally runs: CheckRefresh gets here only with an activityId of 0, after OnClear
// has emptied the track.
void Consume::Begin() {
    activityId = offerId;
    name = std::to_string(activityId);
    Take(offer);
    // A tally that ended at 700 with tiers 1 and 2 received (mark 3) goes on from 700, and doesn't
    // pay those two again.
    auto before = std::ranges::find(ended, activityId, &SaveData_EndedTally::id);
    if (before == ended.end()) return;
    track.totalExp = before->total;
    // By way of uint32_t, a mark with its top bit set doesn't spread ones into the upper half of
    // the 64 bits.
    track.received[0] = uint32_t(before->mark);
}

void Consume::CheckRefresh() {
    // Elsewhere only what is still owed waits for home: what is paid there counts, too.
    const Hud* hud = Hud::Instance();
    if ((hud && !hud->isMainLand() && HaveRewardToReceive()) || IsShown()) return;
    const Date now = TvDate::Now(), offerStart = Date::FromUnixSeconds(offer.start).ToLocal();
    // The start isn't asked here, so an offer can be taken up before its first day.
    const bool isOffered = offerId && now <= Date::FromUnixSeconds(offer.end).ToLocal();
    const bool canBegin = isOffered && !std::ranges::count(finishedEvents, offerId);
    // Another id replaces the running tally, unless that one is early: then the offer must also
    // have started and not be among the finished. An offer with the same id never replaces it.
    if (activityId) {
        // What is still to come makes room.
        const bool isReplaced = isOffered && offerId != activityId && (!IsEarly() || (canBegin && offerStart <= now));
        // Worked out anew each second and not latched: if the clock goes back before `end`, the
        // tally counts again.
        isOver = isReplaced || now > end;
        // While something is owed, the finished tally stays and blocks the next one.
        if (!isOver || HaveRewardToReceive()) return;
        OnClear();
    }
    // Runs in the same turn as OnClear. If the service has prolonged the same id, the tally is
    // cleared at its old end and begins again here with the new dates, its sum taken from `ended`.
    if (canBegin) Begin();
}

bool Consume::IsInEventTime() const {
    const Level* level = Game::CurrentLevel();
    constexpr int fromLevel = 10;
    // The home level must have reached 10; on other levels there is no such limit.
    return level && IsInTime() && !(level->IsHomeLevel() && level->curLevel < fromLevel);
}
void Consume::AddExp(int amount) {
    // What is spent while a finished tally waits for its rewards isn't added.
    if (activityId && !isOver) track.AddExp(amount);
}

std::string Consume::Description() const {
    return ScriptLocalization::Format("Events/Total",
                                      ScriptLocalization::Format(text, Globals::FormatWithCommas(track.totalExp)));
}
std::string Consume::LevelText(int level) const {
    return ScriptLocalization::Format(text, Globals::FormatWithCommas(track.levels[size_t(level) - 1].at));
}

// The array exists for its initialisers, which join the handlers when the program loads.
static const bool joined[]{
    Moments::LevelEntered.Join("tallies", [](Level&) { Consume::GetConfig(); }),
    Moments::NewDay.Join("tallies", Consume::GetConfig),
    Moments::EachSecond.Join(SecondTurn::MainActivities, "tallies",
                             [] {
                                 Consume::pay.CheckRefresh();
                                 Consume::consume.CheckRefresh();
                             }),
    Moments::Done.Join("tallies",
                       [](const Deed& deed) {
                           if (deed.id == DeedID::SpendEnergy && deed.count > 0) Consume::consume.AddExp(deed.count);
                       }),
};

// ---- for the save ----

SAVE_FIELDS(SaveData_ConsumeBenifits, Key(0, &R::payActivityId), Key(1, &R::totalPay), Key(2, &R::payRewardMark),
            Key(3, &R::haveHandleLastEventData_Pay), Key(4, &R::consumeActivityId), Key(5, &R::totalConsume),
            Key(6, &R::consumeRewardMark), Key(7, &R::haveHandleLastEventData_Consume), Key(8, &R::finishedEvents_Pay),
            Key(9, &R::finishedEvents_Consume), Key(200, &R::ended_Pay), Key(201, &R::ended_Consume))
SAVE_FIELDS(SaveData_EndedTally, Key(0, &R::id), Key(1, &R::total), Key(2, &R::mark))
SAVE_FIELDS(Consume::Tiers, Key(0, &R::start), Key(1, &R::end), Key(2, &R::tiers))

struct ConsumeShares {
    static SaveData_ConsumeBenifits Save() {
        const Consume &pay = Consume::pay, &consume = Consume::consume;
        return {.payActivityId = pay.activityId,
                .totalPay = pay.track.totalExp,
                .payRewardMark = int(pay.track.received[0]),
                .consumeActivityId = consume.activityId,
                .totalConsume = consume.track.totalExp,
                .consumeRewardMark = int(consume.track.received[0]),
                .haveHandleLastEventData_Pay = pay.isOver,
                .haveHandleLastEventData_Consume = consume.isOver,
                .finishedEvents_Pay = pay.finishedEvents,
                .finishedEvents_Consume = consume.finishedEvents,
                .ended_Pay = pay.ended,
                .ended_Consume = consume.ended};
    }
    // OnClear comes first and may push the tally that ran into `ended`; the saved list then
    // overwrites that. The levels stay empty until the record of the tiers is restored.
    static void Restore(Consume& tally, const SaveData_EndedTally& now, bool isOver, const std::vector<int>& finished,
                        const std::vector<SaveData_EndedTally>& ended) {
        tally.OnClear();
        tally.activityId = now.id;
        tally.name = now.id ? std::to_string(now.id) : "";
        tally.track.totalExp = now.total;
        tally.track.received[0] = uint32_t(now.mark);
        tally.isOver = isOver;
        tally.finishedEvents = finished;
        tally.ended = ended;
    }
    static void Restore(const SaveData_ConsumeBenifits& saved) {
        Restore(Consume::pay, {saved.payActivityId, saved.totalPay, saved.payRewardMark},
                saved.haveHandleLastEventData_Pay, saved.finishedEvents_Pay, saved.ended_Pay);
        Restore(Consume::consume, {saved.consumeActivityId, saved.totalConsume, saved.consumeRewardMark},
                saved.haveHandleLastEventData_Consume, saved.finishedEvents_Consume, saved.ended_Consume);
    }
    static bool KeepTiers(int key, Consume& tally) {
        return TravelShares::Keep<Consume::Tiers>(
            key, tally.id, [&tally] { return tally.saved; },
            [&tally](const Consume::Tiers& saved) {
                // Without a running tally the saved tiers belong to nothing and are left out. This
                // needs activityId, so record 50 has to be restored before 52 and 53.
                if (tally.activityId) tally.Take(saved);
            });
    }
    static bool Keep() {
        return TravelShares::Keep<SaveData_ConsumeBenifits>(
                   50, "tallies", Save, [](const SaveData_ConsumeBenifits& saved) { Restore(saved); }) &&
               KeepTiers(52, Consume::pay) && KeepTiers(53, Consume::consume);
    }
};
static const bool kept = ConsumeShares::Keep();
