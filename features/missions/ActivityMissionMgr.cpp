/*
 * Turns what the player does on an activity island into progress of its missions, and pays for
 * them. Deeds are matched by name, type and role, and the first active mission that fits takes the
 * count. Once the island's missions are done, one reward can be taken and a second one bought,
 * each with its own mark. Progress and marks are put into the level when the board saves and come
 * back when a level begins. What was earned but not collected stands in the save as well and is
 * paid when the island is left.
 */
#include "features/missions/ActivityMissionMgr.h"

#include "features/account/LogUtils.h"
#include "features/guides/GuideManager.h"
#include "features/missions/Finding.h"
#include "features/passes/vip/VipBattlePass.h"
#include "features/shops/purchases/PaidGoods.h"
#include "game/assets/ABGameManager.h"
#include "game/board/Level.h"
#include "game/core/ConstUtils.h"
#include "game/core/Deeds.h"
#include "game/core/Game.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/definitions/ChainNameManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootOrbManager.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/records/Shares.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/ui/flights/FlysCtrl.h"

// ---- what counts ----

// Missions ask for a kind and a name; without one here it is that of the thing itself.
static constexpr struct {
    DeedID deed;
    ActivityMissionType type;
    const char* name = nullptr;
} counts[]{
    {DeedID::MakeObject, ActivityMissionType::合成物品},
    {DeedID::ReviveLand, ActivityMissionType::解锁死地},
    {DeedID::ClearFog, ActivityMissionType::解锁区域地块, ConstUtils::Mission_UnLockFog},
    {DeedID::PlaceOutdoors, ActivityMissionType::摆放室外装饰物, ConstUtils::OutDoorDecoration},
    {DeedID::PlaceIndoors, ActivityMissionType::摆放室内装饰物, ConstUtils::InDoorDecoration},
    {DeedID::PlaceThisOutdoors, ActivityMissionType::摆放具体室外装饰物},
    {DeedID::PlaceThisIndoors, ActivityMissionType::摆放具体室内装饰物},
    {DeedID::DrawForCoins, ActivityMissionType::完成抽奖, "HomeTown Draw"},
    {DeedID::DrawForPremium, ActivityMissionType::完成抽奖, "HomeTown Draw"},
};

// A wish that came true counts once for each of the kinds that ask for orders.
static void CountOrder(const std::string& level, int role) {
    using enum ActivityMissionType;
    // The deed tells only the role, while a mission is found by name, so the name comes from the
    // island's row of that type. One order can thus move up to four missions, one for each type.
    for (ActivityMissionType type : {完成订单, 完成订单2, 完成订单3, 完成订单4})
        if (const auto* row = ActivityMissionMgr::Instance()->GetDataByLevelAndType(type, level))
            ActivityMissionMgr::TryAddMissionValue(row->prefabName, type, role, 1);
}

// The bool has no use but to make the registration run at program start; manager and level are
// therefore looked up when a deed arrives, not here.
static const bool hearsDeeds = Moments::Done.Join("missions of activity islands", [](const Deed& deed) {
    Level* level = Game::CurrentLevel();
    if (!level || level->IsHomeLevel()) return;
    // The table of counts has no row for this deed, so the loop below doesn't count the order a
    // second time.
    if (deed.id == DeedID::CompleteActivityOrder) CountOrder(level->ID, deed.role);
    for (const auto& each : counts) {
        // A row without a name reads it from deed.kind, so a deed without a kind can serve only
        // the rows that have a fixed name.
        if (each.deed != deed.id || (!each.name && !deed.kind)) continue;
        ActivityMissionMgr::TryAddMissionValue(each.name ? each.name : deed.kind->PrefabName, each.type, deed.role,
                                               deed.count);
    }
});

void ActivityMissionMgr::TryAddMissionValue(const std::string& name, ActivityMissionType type, int role, int value) {
    for (const MissionRef& each : Instance()->missionDataVos) {
        // The cast holds as long as the active missions point to rows of this manager's own table,
        // which are ActivityMissionData.
        const auto& row = static_cast<const ActivityMissionData&>(*each->missionData);
        // With roleIndex 2 only role 2 counts; with 0 the role isn't looked at.
        if (row.prefabName != name || row.type != type || (row.roleIndex > 0 && row.roleIndex != role)) continue;
        each->AddCount(value);
        // Ends with the first match: a second mission that asks for the same gains nothing from
        // this deed, and without a match the list isn't refreshed.
        return OnRefreshMission();
    }
}

// ---- the table ----

ActivityMissionData::ActivityMissionData(const ExcelRow& row) {
    MissionId = row["Mission ID"];
    // levelName is still empty here, and by that LoadMissionActivityConfig knows the row and drops
    // it.
    if (MissionId < 1) return;
    levelName = row["LevelName"].String();
    Read(row, "Title");
    // Both cases are only logged; the row is kept and still counts among the island's missions.
    if (prefabName.empty())
        Log::Error("Mission_Activity表未配置ID:{}的预制体名", MissionId);
    else if (!definition)
        Log::Error("表[Mission_Activity]中有空数据，检查下总表[Object Definitions]是否存在 {} 数据定义", prefabName);
    // None, the value type has from the start, is the fallback for a cell that can't be read as a
    // type.
    type = row["Mission Type"].EnumOr(type, "Mission_Activity");
    roleIndex = row.Optional("RoleIndex");
    vipScore = row.Optional("VipScore");
    for (int i = 1; i <= 3; ++i)
        if (ExcelCell name = row.Optional(fmt::format("RewardPrefabName_{}", i)); name.HasValue())
            things.emplace_back(name.String(), row.Optional(fmt::format("RewardCount_{}", i)));
    // This and the race points have to come after Read, which assigns itemDatas anew and would
    // wipe out what was added before.
    if (ExcelCell currency = row.Optional("CurrencyType"); currency.HasValue())
        itemDatas.emplace_back(CurrencyID(currency.Int32()), row.Optional("CurrencyCount"));
    if (int score = row.Optional("RaceExp")) itemDatas.emplace_back(CurrencyID::Race_ActivityLand, score);
    showsChain = type == ActivityMissionType::合成物品;
    kind = showsChain ? "Dialogs/MissionType_1" : "Dialogs/ActivityMission_Wish";
    // Must stand before the loop below, which copies the title: for a row without a title both
    // terms are then the same, and kind isn't emptied.
    if (title.empty()) title = kind;
    using enum ActivityMissionType;
    for (ActivityMissionType furnishes :
         {摆放室外装饰物, 摆放室内装饰物, 摆放具体室外装饰物, 摆放具体室内装饰物, 完成抽奖})
        if (type == furnishes) kind = title;  // which says more than that it is a wish
}

void ActivityMissionMgr::Awake() {
    // The order matters for rows that are alike: of two with the same id GetMissionDataByMissionId
    // finds the earlier one, while GetDataByLevelAndType returns the later one.
    LoadMissionActivityConfig("_Data_Mission_Activity");
    ABGameManager::EachTable("_Data_Mission_Activity",
                             [this](const std::string& table) { LoadMissionActivityConfig(table); });
}
void ActivityMissionMgr::LoadMissionActivityConfig(const std::string& table) {
    // Rows are held by pointer, so the addresses that missions keep stay valid when a further
    // table makes the vector grow.
    for (const ExcelRow& row : ExcelTextDatabase({table}).Rows)
        if (auto mission = std::make_unique<const ActivityMissionData>(row); !mission->levelName.empty())
            rows.push_back(std::move(mission));
}
const ActivityMissionData* ActivityMissionMgr::GetMissionDataByMissionId(int id) const {
    auto found = std::ranges::find(rows, id, [](auto& row) { return row->MissionId; });
    return found == rows.end() ? nullptr : found->get();
}
const ActivityMissionData* ActivityMissionMgr::GetDataByLevelAndType(ActivityMissionType type,
                                                                     const std::string& level) const {
    const ActivityMissionData* last = nullptr;
    // Goes on to the end instead of stopping at a match, so that a table read later overrides an
    // earlier one; null if the island has no such row.
    for (const auto& row : rows)
        if (row->type == type && row->levelName == level) last = row.get();
    return last;
}
int ActivityMissionMgr::MissionCount(const std::string& level) {
    return int(std::ranges::count(Instance()->rows, level, [](auto& row) { return row->levelName; }));
}
int ActivityMissionMgr::GetLevelTotalVipScore(const std::string& level) {
    int score = 0;
    for (const auto& row : Instance()->rows) score += row->levelName == level ? row->vipScore : 0;
    return score;
}
bool ActivityMissionMgr::HasOpenMissions() const {
    const Level* level = Game::CurrentLevel();
    // Compares what is done with the rows of the island's table, not with the active missions, so
    // missions that haven't come up yet count as open.
    return level && DoneCount() < MissionCount(level->ID);
}

// ---- their life ----

// The one with which the first person greets.
int ActivityMissionMgr::FirstGuide() const {
    const Level* level = Game::CurrentLevel();
    if (!level) return 0;
    // The greeting guide bears the name of the island's role 1 as its condition. If none does, the
    // result is 0, which stands for no guide in mission rows as well.
    std::string host = ChainNameManager::GetActivityRoleName(level->IsABPathLevel(), level->Data().ActivityLevelD, 1);
    for (auto [id, guide] : GuideManager::m_GuideDataList)
        if (guide->GuideCondition == GuideTriggerCondition::FirstGet && guide->ConditionString == host) return id;
    return 0;
}

// What lies there already counts.
void ActivityMissionMgr::Added(ActiveMission& mission) {
    const auto& row = static_cast<const ActivityMissionData&>(*mission.missionData);
    // If two of the thing are there already and three are needed, the mission starts at 2 of 3.
    // The other types start without this and count only new deeds.
    if (row.type == ActivityMissionType::合成物品)
        mission.AddCount(DrawnObjectManager::Instance()->GetDrawnCount(row.prefabName, false));
}

void ActivityMissionMgr::Removed(const ActiveMission& mission) {
    const auto& row = static_cast<const ActivityMissionData&>(*mission.missionData);
    const std::string& level = row.levelName;
    LogUtils::Send("island", {{"id", level}, {"task", DoneCount()}});
    // Rewards doesn't contain the points, ShowRewards merely displays them, so they are credited
    // here.
    if (row.vipScore) VipBattlePass::vip.AddScore(row.vipScore);
}

void ActivityMissionMgr::ShowWhere(const ActiveMission& mission) const {
    const auto& row = static_cast<const ActivityMissionData&>(*mission.missionData);
    Finding::Lead(row.type, row.definition);
}

// ---- the reward for all ----

// Things wait on their own islands, or on this one.
static void Give(const std::vector<Reward>& rewards, const std::string& island) {
    // Currencies are credited at once; things are gathered by island first, so that each island
    // gets a single call with its whole list. A reward of 3 pieces puts the name in three times.
    std::map<std::string, std::vector<std::string>> things;
    for (const Reward& each : rewards)
        if (each.object.empty())
            ItemData::AddItem({each.currency, each.count});
        else
            for (int i = 0; i < each.count; ++i)
                things[each.level.empty() ? island : each.level].push_back(each.object);
    for (const auto& [level, names] : things) {
        // The orbs are added wherever the player is; the branch after it depends on whether the
        // things belong to the island being played.
        for (const std::string& name : names) LootOrbManager::AddLootorb(level, name);
        if (Game::CurrentLevel() && Game::CurrentLevel()->ID == level)
            LootOrbManager::CreatFlyPanel(level, names);
        else
            FlysCtrl::WentElsewhere({{level, names}});
    }
}

void ActivityMissionMgr::OnReceiveNormalReward() {
    const Level* level = Game::CurrentLevel();
    const auto* row = level ? MissionReward_ActivityLevel::GetReawrdByLevelName(level->ID) : nullptr;
    // CanReceive is also true without a level, because nothing is open then, so level and row are
    // checked first. It turns false with the mark, which keeps a second call from paying again.
    if (!row || !CanReceive()) return;
    // Set before paying, so that whatever looks at the mark during Give finds it already there.
    haveReceiveNormalReward = true;
    Give(row->normal, level->ID);
}

// The player may be elsewhere by now; then the mark stands in the island's save, if that is still there. Of an island
// that has gone with its tables the pack is as on the game's own.
void ActivityMissionMgr::OnBuyExtraReward(const std::string& island) {
    const auto* row = MissionReward_ActivityLevel::GetReawrdByLevelName(island);
    if (!row) row = MissionReward_ActivityLevel::GetReawrdByLevelName(ConstUtils::Level_Activity_2);
    // Thrown before anything is given or marked, so a failed delivery leaves no half of itself
    // behind.
    if (!row) throw std::runtime_error("no missions pay on " + island);
    // Bought things without an island of their own go to the home, unlike those of the normal
    // reward, which stay on the island.
    Give(row->charge, ConstUtils::Level_Home);
    if (const Level* here = Game::CurrentLevel(); here && here->ID == island) {
        // The mark in memory is enough here: ActivityMissionShares::Save writes it when the board
        // is saved.
        Instance()->haveReceiveExtraReward = true;
        return;
    }
    const LevelData* level = LevelDataManager::LevelData[island];
    auto saved = level && !level->IsAHomeArea ? TvSaveLoad::LoadLevelData(level->SaveKey) : nullptr;
    // The save found under this key may belong to another island, which must not get the mark.
    if (!saved || saved->m_LevelName != island) return;
    if (!saved->m_missionData) saved->m_missionData.emplace();
    // Begin accepts either mark as bought, and Save writes both alike, so they are set together.
    saved->m_missionData->HaveBuyExtraReward = saved->m_missionData->haveReceiveExtraReward = true;
    TvSaveLoad::SaveLevelData(*saved, level->SaveKey);
}

static bool Sells(const char* pack) {
    return PaidGoods::Join(pack, [](const Order& order) {
        const Level* here = Game::CurrentLevel();
        // The island noted in the order comes first; the one being played stands in only when the
        // order names none.
        ActivityMissionMgr::OnBuyExtraReward(!order.boughtOn.empty() ? order.boughtOn : here ? here->ID : "");
    });
}

// ---- what was earned and never collected ----

// It stands in the island's save as it is to be paid: when nobody can return there, the tables have gone, too.
static constexpr int k_owed = 41;
namespace {
struct SaveData_OwedReward {
    CurrencyID currency = CurrencyID::NONE;
    int count = 0;
    std::string object, level;
    int mission = 0;  // whose it is
    // Can't be mistaken for a mission, as rows with an id below 1 are dropped on reading.
    static constexpr int all = -1;
    static const SaveFields<SaveData_OwedReward> fields;
};
}  // namespace
SAVE_FIELDS(SaveData_OwedReward, Key(0, &R::currency), Key(1, &R::count), Key(2, &R::object), Key(3, &R::level),
            Key(4, &R::mission))

static std::vector<SaveData_OwedReward> Owed(const Level& level) {
    std::vector<SaveData_OwedReward> owed;
    if (level.IsHomeLevel()) return owed;
    auto add = [&](const std::vector<Reward>& rewards, int mission) {
        for (const Reward& each : rewards)
            owed.push_back({each.currency, each.count, each.object, each.level, mission});
    };
    const ActivityMissionMgr& here = *ActivityMissionMgr::Instance();
    int done = here.DoneCount();
    for (const MissionRef& each : here.Active()) {
        if (!each->CanReceive()) continue;
        // Adds 1 for a mission that is complete but not yet among the done ones, and 0 for one
        // that was done before. With 10 missions, 8 done and 2 ready, done becomes 10, so the
        // reward for all is owed too.
        done += !here.WasDone(each->missionId);
        // A mission whose reward was credited still counts as done above, but is not owed again.
        if (!each->isReceived) add(each->Rewards(), each->missionId);
    }
    const auto* all = MissionReward_ActivityLevel::GetReawrdByLevelName(level.ID);
    if (all && !here.haveReceiveNormalReward && done >= ActivityMissionMgr::MissionCount(level.ID))
        add(all->normal, SaveData_OwedReward::all);
    return owed;
}

// Saved together with the island, where it is struck out, so that it comes once.
static void PayOwed(SaveData_Level& island) {
    std::vector<SaveData_OwedReward> owed;
    if (SaveForm::Has(island.others, k_owed)) SaveForm::Take(island.others, k_owed, owed);
    if (owed.empty()) return;
    // Struck out before anything is paid, so that the save written below no longer holds the debt.
    island.others.SetValue(k_owed, SyncValue());
    // The marks below need a place, so the record is made if the island has none.
    SaveData_Mission& missions = island.m_missionData ? *island.m_missionData : island.m_missionData.emplace();
    // Marks the missions that are paid here as received, or they could be collected again if the
    // island is entered once more; marks set earlier stay.
    for (SaveData_MissionVo& each : missions.saveData_MissionVos)
        each.isReceived |= std::ranges::count(owed, each.missionId, &SaveData_OwedReward::mission) > 0;
    missions.haveReceiveNormalReward |=
        std::ranges::count(owed, SaveData_OwedReward::all, &SaveData_OwedReward::mission) > 0;
    std::vector<Reward> rewards;
    for (const SaveData_OwedReward& each : owed) {
        Reward& reward = rewards.emplace_back(each.currency, each.count);
        reward.object = each.object;
        reward.level = each.level;
    }
    // Has to be declared before Give, as it lasts to the end of the function and so spans both the
    // payment and the save.
    TvSaveLoad::Together together;
    // Things that name no island go to the one being left, just as if they had been collected
    // there.
    Give(rewards, island.m_LevelName);
    TvSaveLoad::AutoSaveLevel();
}

static const bool paysOwed[]{
    // Owed furnishes the entry for the save. Reading it back into a level does nothing, because
    // PayOwed takes it straight from the saved island.
    LevelShares::Keep<std::vector<SaveData_OwedReward>>(k_owed, "rewards of missions", Owed,
                                                        [](Level&, const auto&) {}),
    Moments::IslandLeft.Join("missions of activity islands", PayOwed),
};

// ---- saving ----

struct ActivityMissionShares {
    static void Begin(Level& level) {
        if (level.IsHomeLevel()) return;
        ActivityMissionMgr& here = *ActivityMissionMgr::Instance();
        // An island without a record starts from an empty one. The manager outlives the level, so
        // progress and marks must be overwritten even then, or those of the island before would
        // remain.
        const SaveData_Mission saved = level.missions ? *level.missions : SaveData_Mission{};
        here.Restore(saved);
        here.haveReceiveNormalReward = saved.haveReceiveNormalReward;
        here.haveReceiveExtraReward = saved.haveReceiveExtraReward || saved.HaveBuyExtraReward;
    }
    static void Save() {
        Level* level = Game::CurrentLevel();
        if (!level || level->IsHomeLevel()) return;
        const ActivityMissionMgr& here = *ActivityMissionMgr::Instance();
        // Holds the missions but not the two marks of this class, which are added below.
        SaveData_Mission saved = here.GetSaveDataObject();
        saved.haveReceiveNormalReward = here.haveReceiveNormalReward;
        saved.HaveBuyExtraReward = saved.haveReceiveExtraReward = here.haveReceiveExtraReward;
        level->missions = std::make_shared<SaveData_Mission>(saved);
    }
    // Whichever of the three packs is bought, the same function gives the bought part of the
    // island's row.
    static inline const bool joined[]{
        Moments::LevelBegins.Join("missions of activity islands", Begin),
        Moments::BoardSaves.Join("missions of activity islands", Save),
        Sells("Activity completion Gift Pack"),
        Sells("Activity completion Gift Pack 1"),
        Sells("Magic completion Gift Pack"),
    };
};
