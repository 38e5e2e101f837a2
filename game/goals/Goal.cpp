/*
 * Takes a goal from its table row through counting and completion to its reward and its save.
 * Progress enters through SatisfyOnce or SetSatisfactionCount, which announce the count and lead
 * to TryComplete; Reached then marks the goal, owes the reward and announces it. A fog goal must
 * also pass IsUnlockLimit and owes no reward. DropReward later turns what is owed into an object
 * on the board. Rewards and level limits look at the current level, not at LevelID.
 */
#include "game/goals/Goal.h"

#include "game/board/CameraManager.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/core/Questions.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/goals/GoalManager.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootOrbManager.h"
#include "game/save/records/LevelRecords.h"
#include "game/text/ScriptLocalization.h"

// ---- its row ----

// Each file has the columns that its goals need.
Goal::Goal(const ExcelRow& row) {
    constexpr const char* table = "Goal";
    LevelID = row.Optional("Level ID").String();
    LocalID = row.Optional("Goal ID").String();
    // The fields' initial values serve as fallbacks here, so a row without these cells keeps chain
    // NONE and a count of 1.
    ChainID = row.Optional("Chain").EnumOr(ChainID, table);
    GoalType = row.Optional("Objective Type").EnumOr(GoalType, table);
    PrefabName = row.Optional("Object Target Prefab Name").String();
    TargetCategory = row.Optional("Object Target Category").EnumOr(TargetCategory, table);
    TimesToComplete = row.Optional("Count").IntOr(TimesToComplete);
    m_locKey_text = row.Optional("Key - Text").String();
    m_locKey_helpText = row.Optional("Key - Help").String();
    IconPrefabName = row.Optional("Icon Prefab").String();
    SkipCostGems = row.Optional("Skip Cost").IntOr(SkipCostGems);
    OverrideStarRewardIndex = row.Optional("Override Star Index");

    FogGroup = row.Optional("Fog Group").EnumOr(FogGroup, table);
    UnlockLimitRole = row.Optional("UnlockLimitRole");
    UnlockLimitLevel = row.Optional("UnlockLimitLevel");
    UnfogExp = row.Optional("UnfogExp");
    ChargeIslandID = row.Optional("ChargeIslandID");
    FogPicPrefabName = row.Optional("FogPicPrefabName").String();
    const std::vector<int> building = row.Optional("UnlockBulidStruct"), time = row.Optional("UnlockTime");
    // Needs exactly two numbers; otherwise the type stays 0, which HasBuilding takes as no
    // condition.
    if (building.size() == 2) UnlockBuildType = building[0], UnlockBuildStart = building[1];
    // 1, 30, 0 gives 5400 seconds. Any other number of parts leaves 0.
    if (time.size() == 3) UnlockTime = time[0] * 3600 + time[1] * 60 + time[2];  // hours, minutes, seconds
    if (const ExcelCell& neighbours = row.Optional("NeighborFogKey"); neighbours.HasValue())
        NeighborFogID = neighbours.EnumList<FogGroupID>();
}

std::string Goal::ToString() const {
    return fmt::format("Quest: Type={0} > {1} on level {2}", ::ToText(GoalType), Text(), LevelID);
}

// ---- counting ----

bool Goal::IsAbout(const MatchObjectDefinition& kind) const { return PrefabName == kind.PrefabName; }
bool Goal::IsAboutCategoryOf(const MatchObjectDefinition& kind) const {
    // ANY accepts a kind that has no category at all, while NONE accepts nothing.
    return TargetCategory == CategoryID::ANY ||
           (TargetCategory != CategoryID::NONE && kind.HasCategory(TargetCategory));
}

// The count isn't capped here and can pass TimesToComplete; CountLabelText caps what is shown.
void Goal::SatisfyOnce() {
    ++TimesDoneSoFar;
    Moments::GoalCounted(*this);
    TryComplete();
}

// With 5 needed and 3 done, a count of 8 stores 5 and completes the goal, while a count of 2
// stores 2 and skips TryComplete, as a step back is no progress to announce.
void Goal::SetSatisfactionCount(int count) {
    bool isLess = count < TimesDoneSoFar;
    TimesDoneSoFar = std::min(count, TimesToComplete);
    // What was to be paid with is gone.
    if (isLess && GoalType == GameActionTypeID::Winnower) m_completed = false;
    Moments::GoalCounted(*this);
    if (!isLess) TryComplete();
}

void Goal::TryComplete() {
    // Stops a completed goal from being reached again, which would owe its reward twice.
    if (m_completed || TimesDoneSoFar < 0) return;
    // A fog goal with a full count but an unmet limit stays open without any announcement, so
    // TryComplete has to be called again once the limit may be met.
    if (TimesDoneSoFar < TimesToComplete)
        Moments::GoalNearer(*this);
    else if (!IsFogGoal() || IsUnlockLimit())
        Reached(1.5f);
}

void Goal::Reached(float secondsUntilShown) {
    // Set before the announcement, so that a listener that counts again can't complete the goal a
    // second time. The reward is likewise owed by then, as DropReward gives only what is owed.
    m_completed = true;
    if (!IsFogGoal()) OweReward();
    Moments::GoalReached(*this, secondsUntilShown);
}

// Goes straight to Reached, past the fog limits and the check for completion. Call it only for an
// uncompleted goal, since Reached owes the reward on each call.
void Goal::Skip() {
    TimesDoneSoFar = TimesToComplete;
    Reached(0);
}

// A reward that is already owed stays owed.
void Goal::Reset() {
    m_completed = m_everViewed = false;
    TimesDoneSoFar = 0;
    Moments::GoalCounted(*this);
}

// ---- fog ----

bool Goal::HasRole() const { return Questions::HasRole(UnlockLimitRole); }
bool Goal::HasBuilding() const { return !UnlockBuildType || Questions::HasHouse(UnlockBuildType, UnlockBuildStart); }

// Also changes the goal: when everything is met, an UnlockBuild goal is marked completed right
// here, and a later TryComplete returns at once.
bool Goal::IsUnlockLimit() {
    const Level* level = Game::CurrentLevel();
    // Reaching the limit exactly is enough: a limit of 5 passes at level 5. Without a current
    // level this part is not checked.
    if (!HasRole() || !HasBuilding() || (level && level->curLevel < UnlockLimitLevel)) return false;
    if (GoalType == GameActionTypeID::UnlockBuild) m_completed = true;
    return true;
}

// ---- what the player sees ----

static void Replace(std::string& text, std::string_view mark, const std::string& by) {
    // The search goes on behind the inserted text, so a replacement that contains the mark itself
    // can't loop forever.
    for (size_t at = text.find(mark); at != text.npos; at = text.find(mark, at + by.size()))
        text.replace(at, mark.size(), by);
}

std::string Goal::Localized(const std::string& term) const {
    if (term.empty()) return "";
    std::string text = ScriptLocalization::Get(term);
    // If the prefab is no known kind, the marks for name, plural and level stay in the text as
    // they are.
    if (const MatchObjectDefinition* kind = MatchObjectDefinition::Find(PrefabName)) {
        Replace(text, "{NAME}", kind->Name());
        if (text.find("{PLURAL}") != text.npos) Replace(text, "{PLURAL}", kind->NamePlural());
        Replace(text, "{Lvl}",
                kind->HasVisibleLevel()
                    ? fmt::format("{} {}", ScriptLocalization::Get("Script/ObjectLevelLabel"), kind->VisibleLevel)
                    : "?");
    }
    Replace(text, "{#}", fmt::format("{}", TimesToComplete));
    Replace(text, "{DNW}", ScriptLocalization::Get("Script/Goal_DoesNotWork"));
    return text;
}

std::string Goal::Title() const {
    // Indexed by GoalChainID, A to C as 0 to 2, so a new chain needs a title here too. Goals
    // outside a chain are numbered by their place among the active ones, index 2 showing as 3.
    static constexpr const char* chains[] = {"Script/Goal_CreationTitle", "Script/Goal_ActionTitle",
                                             "Script/Goal_FlourishTitle"};
    bool inChain = ChainID != Enums::GoalChainID::NONE;
    return fmt::format("{} {}", ScriptLocalization::Get(inChain ? chains[int(ChainID)] : "Script/Goal_QuestTitle"),
                       inChain ? ChainQuestNumber : UIIndex() + 1);
}

std::string Goal::CountLabelText() const {
    return fmt::format("{} / {}", std::min(TimesDoneSoFar, TimesToComplete), TimesToComplete);
}

// Compares addresses, so a copy of an active goal isn't found. A goal that isn't active gives 0,
// just as the first active one does.
int Goal::UIIndex() const {
    const auto& active = GoalManager::StarGoals();
    auto found = std::find_if(active.begin(), active.end(), [this](const auto& each) { return each.get() == this; });
    return found == active.end() ? 0 : int(found - active.begin());
}

std::string Goal::GetNormalRewardPrefab() const {
    // An override of 3 gives Fallen_Star_3, whatever the level's own reward is.
    if (OverrideStarRewardIndex > 0) return fmt::format("Fallen_Star_{}", OverrideStarRewardIndex);
    const Level* level = Game::CurrentLevel();
    return level ? level->Data().GoalRewardPrefab : "";
}

bool Goal::HasReward() const {
    const Level* level = Game::CurrentLevel();
    // The prefab must be a known kind, so that nothing is owed that has no definition.
    return level && (level->Data().IsAHomeArea || level->Data().IsEventLevel_Type1_ResourceCollection()) &&
           MatchObjectDefinition::Find(GetNormalRewardPrefab());
}
void Goal::OweReward() const {
    if (HasReward()) LootOrbManager::AddLootorb(Game::CurrentLevel()->ID, GetNormalRewardPrefab());
}
void Goal::DropReward() const {
    if (!HasReward()) return;
    const std::string island = Game::CurrentLevel()->ID, reward = GetNormalRewardPrefab();
    // An orb with all that is owed may have brought it already.
    const SaveData_BringHome* owed = LootOrbManager::GetLootorb(island);
    if (!owed || std::ranges::count(owed->m_DrawnObjectName, reward) == 0) return;
    // Settled only after the object was made; if that fails, the reward stays owed for another
    // try.
    if (DrawnObject::CreateAtPointAndSwoopToFreeCell(reward, CameraManager::Instance()->Position2D()))
        LootOrbManager::Settle(island, {reward});
}

// ---- saving ----

SaveData_Goal Goal::GetSaveDataObject() const { return {LocalID, TimesDoneSoFar, m_completed, m_everViewed}; }

void Goal::InitFromSaveData(const SaveData_Goal& saved) {
    // What it takes may have changed since. Pinwheels are only paid at the end.
    TimesDoneSoFar = std::min(saved.m_timesDoneSoFar, TimesToComplete);
    // A Winnower goal saved as completed with 5, of which the table now asks 8, loads as
    // uncompleted at 5 of 8; goals of other types stay completed.
    m_completed = saved.m_completed && (GoalType != GameActionTypeID::Winnower || TimesDoneSoFar >= TimesToComplete);
    m_everViewed = saved.m_everViewed;
}
