/*
 * Runs the events that have a boost, stages and prizes to choose from, on top of the track of
 * MainActivity. LoadDatas reads the levels of all stages into buildDatas, and ShowStage copies
 * those of the present stage into the track. When a level is received, alsoGives lengthens the
 * boost, settles open choices and hands out the chosen prizes. Save and Restore carry the
 * progress, while levels and offers are read from the tables again.
 */
#include "features/activities/schedule/LimitedEvent.h"

#include "features/account/LogUtils.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/core/time/SyncTime.h"

LimitedEvent::LimitedEvent() : MainActivity(MainActivityMainType::Daliy, "LimitedEvent", {"LimitedEventIcon"}) {
    MainActivityShares::Keep<SaveData_LimitedEvent>(
        101, id, [this] { return Save(); }, [this](const SaveData_LimitedEvent& saved) { Restore(saved); });
    track.OnExpChange.Add(this, &LimitedEvent::OnExpChange);
    track.alsoGives = [this](const TrackLevel& level) {
        // The order matters: ChooseRest fills the open slots, and Chosen then reads them.
        if (level.buffTime > 0) AddBuffTime(level.buffTime);
        ChooseRest(level);
        return Chosen(level);
    };
}

SaveData_LimitedEvent LimitedEvent::Save() const {
    SaveData_LimitedEvent saved{.eventName = name,
                                .normalRewardMak = int(track.received[0]),
                                .totalExp = track.totalExp,
                                .haveHandleLastEventData = isOver,
                                .buffEndTime = buffEndTime.ToFileTime(),
                                .logMark = logMark,
                                .curStage = curStage};
    // Choices are written for events with stages; the others keep the defaults of the save.
    if (curStage >= ShipStageTag) {
        saved.optionalRewards = optionalRewards;
        saved.optionalIds = optionalIds;
    }
    return saved;
}
void LimitedEvent::Restore(const SaveData_LimitedEvent& saved) {
    name = saved.eventName;
    // Cleared first, so that nothing of the former progress remains beside what is set next. The
    // levels aren't touched here: LoadDatas brings them and shows the stage.
    track.Clear();
    track.received[0] = uint32_t(saved.normalRewardMak);
    track.totalExp = saved.totalExp;
    isOver = saved.haveHandleLastEventData;
    buffEndTime = TvDate::SavedTime(saved.buffEndTime);
    logMark = saved.logMark;
    curStage = saved.curStage;
    optionalRewards = saved.optionalRewards;
    optionalIds = saved.optionalIds;
}

void LimitedEvent::Adopted() {
    // Others get -1, with which ShowStage leaves the track's levels alone.
    curStage = Is(MainActivityType::ShipTycoon) ? ShipStageTag : -1;
    ShowStage();
}
void LimitedEvent::OnClear() {
    // The base comes first because it settles the event under its name, which Restore overwrites
    // with that of an empty save.
    MainActivity::OnClear();
    Restore({});
}

void LimitedEvent::LoadDatas() {
    // The base fills activityDefinition, infoData and the track's levels, and the rest here builds
    // on all three.
    MainActivity::LoadDatas();
    optionalDatas.clear();
    if (activityDefinition && infoData && !infoData->optionDataName.empty())
        LoadOptions(activityDefinition->Table(infoData->optionDataName));
    SetBuildDatas(track.levels);
}
void LimitedEvent::LoadOptions(const std::string& table) {
    ReadTables({table}, "RewardID", [this](const ExcelRow& row) {
        optionalDatas.push_back({row["RewardID"], RewardDataItem::Read(row)});
    });
}
void LimitedEvent::SetBuildDatas(std::vector<TrackLevel> levels) {
    buildDatas = std::move(levels);
    ShowStage();
}

// Each level is reported once, when it is reached.
void LimitedEvent::OnExpChange() {
    int level = track.CurrentLevel();
    // Level 1 has the lowest bit: level 3 is looked up in bit 2 and adds 4 to the mark.
    if (level < 1 || !activityDefinition || logMark >> (level - 1) & 1) return;
    LogUtils::Send("shortactivity", {{"id", int(activityDefinition->MainActivityType)}, {"rate", level}});
    logMark |= 1 << (level - 1);
}

// ---- the boost ----

void LimitedEvent::AddBuffTime(double seconds) {
    // Adds to what is left, or starts now if it has run out: 10 minutes left and 30 more make 40,
    // while an ended boost gets 30 from now.
    buffEndTime = std::max(buffEndTime, TvDate::Now()).AddSeconds(seconds);
}
// No longer than the event itself.
double LimitedEvent::GetBuffLeftTime() const {
    return std::max(0.0, (std::min(buffEndTime, end) - TvDate::Now()).TotalSeconds());
}
int LimitedEvent::GetBuffLevel() const {
    // With level 3 reached but its free prize not yet taken, this is 2; once taken, it is 3. Below
    // level 1 it is 0.
    int level = track.CurrentLevel();
    return level > 0 && track.IsReceived(level, TrackSide::Free) ? level : std::max(level - 1, 0);
}
int LimitedEvent::GetEffectBuffLevel() const {
    if (!Is(MainActivityType::BUFFActivity)) return 0;
    // While the boost runs, the received level counts. Otherwise it is the level the track has
    // reached, which IconExp shows in grey.
    return IsBufffEffect() ? GetBuffLevel() : track.CurrentLevel();
}

std::string LimitedEvent::LightOf(int level) const {
    std::string picture = infoData ? infoData->uiIconPath : "";
    // Only the last 1 of the path is replaced: Light_1 becomes Light_3 for level 3. Level 0 uses
    // the picture of the first, and a path without a 1 stays as it is.
    if (size_t number = picture.rfind('1'); number != std::string::npos)
        picture.replace(number, 1, std::to_string(std::max(level, 1)));
    return picture;
}
// The icon of a blessing is its light, and tells how long that burns.
BattlePassIconBase::Exp LimitedEvent::IconExp() const {
    BattlePassIconBase::Exp exp = MainActivity::IconExp();
    if (!Is(MainActivityType::BUFFActivity)) return exp;
    exp.picture = LightOf(GetEffectBuffLevel());
    exp.isGrey = !IsBufffEffect();
    return exp;
}
std::string LimitedEvent::IconTime() const {
    if (!Is(MainActivityType::BUFFActivity)) return MainActivity::IconTime();
    return IsBufffEffect() ? ExtensionUtils::ParseTimerByUnit(GetBuffLeftTime(), true) : "";
}

// ---- stages ----

int LimitedEvent::LastStage() const {
    int last = -1;
    for (const TrackLevel& each : buildDatas) last = std::max(last, each.stage);
    return last;
}

// A stage that has no levels shows the last one's.
void LimitedEvent::ShowStage() {
    if (curStage < ShipStageTag) return;
    // With stages 100 to 102 a curStage of 103 shows 102. The levels are copied from buildDatas
    // each time, because the filter has removed those of other stages from the track.
    int stage = std::min(curStage, LastStage());
    track.levels = buildDatas;
    std::erase_if(track.levels, [&](const TrackLevel& each) { return each.stage != stage; });
}
bool LimitedEvent::CurStageAllReceived() const {
    // Without levels 0 of 0 would count as complete, hence the first check.
    return !buildDatas.empty() && track.Completed() == int(track.levels.size()) && !track.HasReward();
}
// The last one begins again and again.
bool LimitedEvent::TryAddShipStage() {
    if (curStage < ShipStageTag || !CurStageAllReceived()) return false;
    // With 102 as the last stage it goes 100, 101, 102 and then stays at 102. If no stage is as
    // high as the first, it stays at 100.
    curStage = std::min(curStage + 1, std::max(LastStage(), ShipStageTag));
    track.Clear();
    // A choice belongs to the stage in which it was made. -1 marks a slot as open, and the entries
    // must exist, since at() throws beyond the end.
    optionalRewards = optionalIds = {-1, -1, -1};
    ShowStage();
    return true;
}

// ---- prizes to choose from ----

const LimitedEvent::OptionalRewardData* LimitedEvent::GetOptionalRewardData(int rowId) const {
    auto found = std::ranges::find(optionalDatas, rowId, &OptionalRewardData::reward);
    return found == optionalDatas.end() ? nullptr : &*found;
}
void LimitedEvent::SetOptionData(int slot, int rowId, int itemIndex) {
    optionalRewards.at(size_t(slot)) = rowId;
    optionalIds.at(size_t(slot)) = itemIndex;
}
std::optional<int> LimitedEvent::TryGetOptionReawrdData(int rowId, int slot) const {
    int chosen = optionalIds.at(size_t(slot));
    // The row has to match as well, so that a choice made for another level's offer in the same
    // slot doesn't count.
    return optionalRewards.at(size_t(slot)) == rowId && chosen >= 0 ? std::optional(chosen) : std::nullopt;
}
bool LimitedEvent::IsChosen(const TrackLevel& level, int slot) const {
    const int row = level.optionalReward[slot];
    const OptionalRewardData* offer = row > 0 ? GetOptionalRewardData(row) : nullptr;
    // Open means that there is an offer, something in it can be given, and nothing was picked. In
    // all other cases the slot counts as chosen.
    return !offer || std::ranges::none_of(offer->normalItems, &RewardDataItem::CanGive) ||
           TryGetOptionReawrdData(row, slot);
}
// Nobody loses what he wasn't asked about.
void LimitedEvent::ChooseRest(const TrackLevel& level) {
    for (int slot : {0, 1}) {
        if (IsChosen(level, slot)) continue;
        // IsChosen has returned false, so the offer exists and holds an item that can be given;
        // first can't be the end.
        const auto& items = GetOptionalRewardData(level.optionalReward[slot])->normalItems;
        auto first = std::ranges::find_if(items, &RewardDataItem::CanGive);
        SetOptionData(slot, level.optionalReward[slot], int(first - items.begin()));
    }
}
std::vector<RewardDataItem> LimitedEvent::Chosen(const TrackLevel& level) const {
    std::vector<RewardDataItem> items;
    for (int slot : {0, 1}) {
        int row = level.optionalReward[slot];
        const OptionalRewardData* offer = row >= 0 ? GetOptionalRewardData(row) : nullptr;
        std::optional<int> index = offer ? TryGetOptionReawrdData(row, slot) : std::nullopt;
        // The index may come from a save, so it is checked against the items that the table has
        // now. Slots without a choice add nothing.
        if (index && size_t(*index) < offer->normalItems.size()) items.push_back(offer->normalItems[size_t(*index)]);
    }
    return items;
}
