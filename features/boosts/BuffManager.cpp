/*
 * Loads what each boost gives, keeps the list of those that were started, saves it, and answers
 * the energy questions from it. An entry holds only its kind and its end; nothing removes it when
 * it runs out, as EffectOf still needs it for moments in the past. Starting a boost, restoring a
 * save and answering a question all work on the same BuffDataList.
 */
#include "features/boosts/BuffManager.h"

#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/LoadSequence.h"
#include "game/core/Questions.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/core/time/TimeStamp.h"
#include "game/economy/EnergyManager.h"
#include "game/save/records/Shares.h"
#include "game/save/records/SmallRecords.h"

using Enums::BuffType;

// ---- the table ----

void BuffManager::LoadConfig() {
    // Emptied first, so that loading again replaces the definitions.
    m_BuffDefinitionDataList.Clear();
    ReadTables({"_Data_BuffDefinition"}, "BuffType", [](const ExcelRow& row) {
        const std::vector<int> time = row["BuffDur"];  // days, hours, minutes, seconds
        // 1 day, 2 hours, 30 minutes, 0 seconds gives ((24 + 2) * 60 + 30) * 60 = 95400. With
        // fewer than four parts, at() throws.
        const int seconds = ((time.at(0) * 24 + time.at(1)) * 60 + time.at(2)) * 60 + time.at(3);
        m_BuffDefinitionDataList.Add(row["BuffType"].Enum<BuffType>("BuffDefinition"),
                                     {row["BuffDesKey"].String(), row["BuffEffect"], seconds});
    });
}

// ---- what runs ----

int BuffData::SecondsLeft() const { return int(std::ceil(-m_Duration.Passed())); }

// The pointer leads into BuffDataList, so it holds only until the list next changes.
const BuffData* BuffManager::GetBuffData(BuffType kind) const {
    auto found = std::ranges::find(BuffDataList, kind, &BuffData::m_BuffType);
    return found != BuffDataList.end() && found->SecondsLeft() > 0 ? &*found : nullptr;
}

void BuffManager::AddBuff(BuffType kind, double seconds) {
    // It changes nothing of what came back before it.
    EnergyManager::Instance()->ChangeEnergy(Globals::k_homeLevelID, 0);
    Level* level = Game::CurrentLevel();
    // Has to be read before the list changes, because a boost that raises the maximum would make a
    // full level look unfilled.
    const bool wasFull = level && !level->IsRecoverTime();
    if (seconds == 0) seconds = GetBuffDefinitionData(kind).BuffDur;
    const BuffData* running = GetBuffData(kind);
    // Time adds up: 600 seconds left and 3600 more make 4200. This reads through running, which
    // the erase below invalidates.
    const int left = int(seconds) + (running ? running->SecondsLeft() : 0);
    std::erase_if(BuffDataList, [&](const BuffData& each) { return each.m_BuffType == kind; });
    BuffDataList.push_back({kind, SteadyDate(SyncTime::UtcNow().AddSeconds(left))});
    // What was full may hold more now: its wait begins here.
    if (level) level->CheckShowEnergy(wasFull);
}

// ---- what is saved ----

namespace {
struct SaveData_BuffData {
    BuffType m_SaveBuffType = BuffType::NONE;
    std::optional<TimeStamp> m_SaveBuffTime;
    int secondsLeft = 0;
    static const SaveFields<SaveData_BuffData> fields;
};
}  // namespace
// A record without key 2 gets the largest int, which Restore can negate without overflow.
SAVE_FIELDS(SaveData_BuffData, Key(0, &R::m_SaveBuffType), Key(1, &R::m_SaveBuffTime),
            Key(2, &R::secondsLeft).Missing(std::numeric_limits<int>::max()))

// Those that are over, too: the home island may not have been entered since.
static std::vector<SaveData_BuffData> Build() {
    // One that ended 90 seconds ago is stored with -90, so how long it has been over survives the
    // save.
    std::vector<SaveData_BuffData> all;
    for (const BuffData& each : BuffManager::Instance()->BuffDataList)
        all.push_back({each.m_BuffType, TimeStamp(each.SecondsLeft()), each.SecondsLeft()});
    return all;
}
// Replaces the whole list in its saved order; entries without an end time are dropped.
static void Restore(const std::vector<SaveData_BuffData>& saved) {
    BuffManager::Instance()->BuffDataList.clear();
    for (const SaveData_BuffData& each : saved)
        if (each.m_SaveBuffTime)
            BuffManager::Instance()->BuffDataList.push_back(
                {each.m_SaveBuffType,
                 SteadyDate(Date::FromUnixSeconds(int64_t(each.m_SaveBuffTime->Seconds())), -each.secondsLeft)});
}

// ---- what they give, on home areas ----

template <BuffType boost>
static int EffectOf(const LevelData& island, int secondsAgo) {
    // Asks whether the boost was still running secondsAgo. If it ended 100 seconds ago, it counts
    // for 300 seconds ago (-100 > -300) but not for 60 (-100 > -60 is false).
    const bool ran = std::ranges::any_of(BuffManager::Instance()->BuffDataList, [&](const BuffData& each) {
        return each.m_BuffType == boost && each.SecondsLeft() > -secondsAgo;
    });
    return island.IsAHomeArea && ran ? BuffManager::GetBuffDefinitionData(boost).BuffEffect : 0;
}

static const bool joined[]{
    LoadSequence::Join("boosts", BuffManager::LoadConfig),
    PlayerShares::Keep<std::vector<SaveData_BuffData>>(97, "boosts", Build, Restore),
    Questions::QuickerEnergy.Join("boosts", EffectOf<BuffType::ReduceMainEnergyRecoverTime>),
    Questions::MoreEnergy.Join("boosts", EffectOf<BuffType::AddMainMaxEnergyCount>),
};
