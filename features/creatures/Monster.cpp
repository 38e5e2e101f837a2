// Who is there: birth, names, the record of each, and the end.
#include "features/creatures/Monster.h"

#include "features/collection/AtlasRedUtils.h"
#include "features/creatures/Component_MonsterHome.h"
#include "features/creatures/CreatureRecords.h"
#include "features/creatures/MonsterDefinition.h"
#include "features/creatures/OwnedMonsterManager.h"
#include "features/creatures/Shouts.h"
#include "game/assets/MusicManager.h"
#include "game/board/Level.h"
#include "game/board/LevelData.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/goals/GoalManager.h"
#include "game/objects/ObjectParts.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/records/PlayerRecord.h"
#include "game/text/ScriptLocalization.h"

DESCRIBE(Monster)
SAVE_FIELDS(Monster, Key(15, &R::GetMonsterSaveDataObject, &R::InitMonsterFromSaveData))

using Enums::MonsterStateID;

// How many may harvest at once, as the game's tunables tell.
static void ReadTunables() {
    auto values = ExcelTextDatabase({Globals::k_DataResourceFileName}).GetTwoColumnDictionary("Variable", "Value");
    // Without this row the base stays at 0, and only earned harvesters count.
    if (const ExcelCell* most = values.Find("Max Concurrent Monsters Harvesting"))
        Monster::s_baseNumConcurrentHarvesters = *most;
}

static const bool joined[]{
    ObjectParts::Keep<Monster>([](const MatchObjectDefinition& kind) { return kind.IsAMonsterDef(); }),
    LoadSequence::Join("dragons", ReadTunables),
    PlayerShares::Keep(13, "extra harvesters", &Monster::s_earnedAdditionalConcurrentHarvesters),
    Moments::SceneLeft.Join("dragons", Monster::SceneChangeCleanup),
    Moments::LevelEntered.Join(LevelTurn::Dragons, "dragon power", [](Level&) { GoalManager::DragonPowerChanged(); }),
};

// The cast is unchecked: a Monster must have a definition of the dragon kind.
const MonsterDefinition& Monster::MonsterDef() const { return static_cast<const MonsterDefinition&>(*Definition); }

// ---- the life of one ----

void Monster::Created() {
    Being::Created();
    m_idleTimer = Timer(2.5f, 5.5f);
}

void Monster::MainInitialization() {
    if (IsInitialized()) return;
    Being::MainInitialization();
    // Icons, doomed ones and those only drawn go no further, so they get into none of the lists,
    // have no level IDs and leave no record with OwnedMonsterManager.
    if (IsDoomed() || IsIcon || State() == MatchStateID::DrawOnly || !CurrentLevel()) return;
    Monsters.push_back(this);
    // Keeps the list sorted from quick to slow by inserting before the first that is no quicker.
    // With 3, 2, 1 there, a new 2 goes in second place, ahead of its equal.
    auto slower = std::find_if(BestBuilders.begin(), BestBuilders.end(), [this](Monster* each) {
        return each->MonsterDef().BuildSpeedMultiplier <= MonsterDef().BuildSpeedMultiplier;
    });
    BestBuilders.insert(slower, this);
    // One out of a save has its capacity from its record, and a refresh would overwrite that.
    if (!LoadedFromSave) RefreshWorkCapacity(0);
    InitLevelIDs();
    if (!LoadedFromSave) JustBorn();
    TriggerObjSpawnEvent();
}

void Monster::InitLevelIDs() {
    m_currentLevelID = CurrentLevel()->ID;
    // A home is given once and then kept, so a visit to another island changes only the current
    // level. One born outside a home area has none until it is initialized in one.
    if (Game::InAHomeArea() && !HasAHome()) m_homeLevelID = m_currentLevelID;
    OwnedMonsterManager::UpdateMonsterData(*this);
}

void Monster::JustBorn() {
    constexpr float chanceOfGreeting = 0.3f;
    constexpr int names = 280;
    // Dragons out of a save enter this list in InitMonsterFromSaveData instead, as they don't come
    // through here.
    ActiveMonsters.push_back(this);
    PlayAppearance();
    bool isHome = Game::InAHomeArea();
    if (Game::InLevelOrHome() && (isHome || Globals::Chance(chanceOfGreeting))) Run(GreetSoon(*this));
    MusicManager::Instance()->TryStartOrContinueTrack();
    // The player names the first ones.
    if (firstName.empty()) {
        // Only a dragon without a name gets one here. Before the first level is won it is left
        // empty, for the player to fill.
        firstName = ScriptLocalization::Get(fmt::format("DragonName/Name_{}", Globals::RandomInt(0, names - 1)));
        if (LevelDataManager::GetNumLevelsWon() == 0) firstName.clear();
    }
    // Hatchlings of a young island work more.
    if (!isHome || Definition->ItemLevel != 1) return;
    int power = TotalDragonPower;
    // This replaces the refresh with 0 from MainInitialization. Power up to 1 gives a bonus of 8,
    // 2 gives 7, 3 to 9 give 6, and from 10 on it is 5.
    RefreshWorkCapacity(power <= 1 ? 8 : power == 2 ? 7 : power < 10 ? 6 : 5);
}

Routine Monster::GreetSoon(Ref<Monster> dragon) {
    co_await WaitSeconds(2);
    // The dragon may have been merged, destroyed or selected during the wait, so the Ref is tested
    // again afterwards.
    if (dragon && !dragon->IsDoomed() && !dragon->Selected())
        Shouts::Shout(Enums::ShoutCategoryID::Hi, Enums::ShoutPrefabID::FloatingTextPro_ShoutYelloPurple, *dragon);
}

static void Leave(std::vector<Monster*>& list, const Monster& dragon, const char* complaint) {
    // No complaint text means that absence is normal, as it is in ActiveMonsters for a dragon
    // inside a home. Icons were never listed.
    if (std::erase(list, &dragon) || !complaint || dragon.IsIcon || dragon.m_destroyedImmediately) return;
    DebugTool::LogError("Trying to remove Monster from {} List, but it isn't there: {} {}", complaint,
                        dragon.Object().Name(), dragon.GUID());
}

// The lists hold plain pointers, so the dragon must be out of all three before Being ends it.
// StopAction comes first, while the dragon is still whole, to let go of its target. A second call
// does nothing.
void Monster::DestroyDrawnObject(DeathReasonID deathReason) {
    if (m_destroyedProperly) return;
    StopAction();
    Leave(Monsters, *this, "Monsters");
    Leave(ActiveMonsters, *this, nullptr);
    Leave(BestBuilders, *this, "Best Builders");
    // One that is merely unsummoned still belongs to the player, so its record stays.
    if (deathReason != DeathReasonID::UnSummoned && !IsIcon) OwnedMonsterManager::TryRemoveMonster(*this);
    Being::DestroyDrawnObject(deathReason);
}

void Monster::SceneChangeCleanup() {
    Monsters.clear();
    ActiveMonsters.clear();
    BestBuilders.clear();
    // Who sleeps there by their record may be on another island by now.
    LoadingSleeperToHomeGuidMap.Clear();
    LoadingRelaxerToHomeGuidMap.Clear();
    TotalDragonPower = 0;
}

// ---- its record ----

// One with a home is kept by OwnedMonsterManager.
bool Monster::ShouldSave() const { return Being::ShouldSave() && !HasAHome() && !m_currentLevelID.empty(); }

SaveData_Monster Monster::GetMonsterSaveDataObject() const {
    SaveData_Monster data;
    data.m_currentLevelID = m_currentLevelID;
    data.m_homeLevelID = m_homeLevelID;
    data.m_name = firstName;
    // What it carries is saved inside the dragon's own record and comes back through it.
    if (m_carryObject) data.m_carryObject = m_carryObject->GetSaveDataObject();
    data.m_workCapacityLeft = m_workCapacityLeft;
    return data;
}

// Restores the dragon, then what it was doing: either it carries something or it was in a home,
// and the first rules out the second. For the second, the loading maps must be filled and the home
// be in the GUID map before this runs.
void Monster::InitMonsterFromSaveData(const SaveData_Monster& saved) {
    m_currentLevelID = saved.m_currentLevelID;
    m_homeLevelID = saved.m_homeLevelID;
    firstName = saved.m_name;
    // The initial capacity isn't in the record, so both begin at what was left: one saved with 3
    // of 8 comes back with 3 and 3.
    m_workCapacityLeft = m_workCapacityInitial = saved.m_workCapacityLeft;
    ActiveMonsters.push_back(this);
    if (saved.m_carryObject) {
        if (DrawnObject* carried = LoadFromSave_Entity(saved.m_carryObject, false)) CarryAndDrop(*carried);
        return;
    }
    if (!Game::InAHomeArea()) return;
    for (auto [homes, state, reason] :
         {std::tuple(&LoadingSleeperToHomeGuidMap, MonsterStateID::Sleep, HomeEnterReasonID::Sleep),
          std::tuple(&LoadingRelaxerToHomeGuidMap, MonsterStateID::Relax, HomeEnterReasonID::Relax)}) {
        if (!homes->ContainsKey(GUID())) continue;
        DrawnObject* home = TryGetFromGuidMap((*homes)[GUID()]);
        // The entry is used up, whether or not the home is found. It must go after the lookup
        // above, which still reads it.
        homes->Remove(GUID());
        auto* inside = home ? home->Get<Component_MonsterHome>() : nullptr;
        // Without its home the dragon stays outside, active, in the state it had.
        if (!inside) return;
        MonsterState = state;
        BeingSubState_UseObjectState = BeingSubState_UseObjectStateID::UsingObject;
        inside->EnterHome(*this, reason, state == MonsterStateID::Sleep);
        return;
    }
}

// ---- where it belongs ----

bool Monster::IsHome() const { return HasAHome() && CurrentLevel() && m_homeLevelID == CurrentLevel()->ID; }
bool Monster::IsActive() const {
    return std::find(ActiveMonsters.begin(), ActiveMonsters.end(), this) != ActiveMonsters.end();
}

// A hidden dragon leaves ActiveMonsters but stays in Monsters, so it still counts in the totals.
// The test before adding keeps it from being listed twice.
void Monster::SetActiveState(bool active) {
    m_root->SetActive(active);
    if (!active)
        std::erase(ActiveMonsters, this);
    else if (!IsActive())
        ActiveMonsters.push_back(this);
}

void Monster::ExitedHome(bool setToWander, DrawnObject& home) {
    m_beingHomeObject = home;
    if (setToWander)
        SetToWander();
    else
        SetToIdle();
}

void Monster::ForceSleep() {
    // Sleep needs a home around it; outside one, the dragon is at most made idle.
    if (!InAHome()) {
        SetToIdleIfInterruptible(true);
        return;
    }
    HomeCurrentlyInside->LayDown(*this);
    MonsterState = MonsterStateID::Sleep;
}

void Monster::TryEjectFromHome() {
    if (InAHome()) HomeCurrentlyInside->ForceDragonOutOfHome(*this, {.spreadOut = false});
}

// ---- merging ----

bool Monster::TryClaimForMatch(DrawnObject& requesterToIgnore) {
    // Only a dragon that is out on the board and not a visitor from another island can be claimed.
    return !AwayFromHome() && !InAHome() && IsActive() && Being::TryClaimForMatch(requesterToIgnore);
}

void Monster::InheritFrom(const DrawnObject& leader) {
    auto* dragon = dynamic_cast<const Monster*>(&leader);
    // An unnamed leader leaves the name as it is.
    if (dragon && !dragon->firstName.empty()) firstName = dragon->firstName;
}

bool Monster::IsMergeableFromDragonBookUI() const {
    if (!Definition->Matchable() || !MatchPartners().empty()) return false;
    return InAHome() || Being::IsMergeableFromDragonBookUI();
}

// ---- counts ----

int Monster::CountNumInState(MonsterStateID state) {
    return int(std::count_if(Monsters.begin(), Monsters.end(),
                             [state](Monster* each) { return each->MonsterState == state; }));
}
int Monster::GetTotalWorkCapacity() {
    int sum = 0;
    // Those inside a home count too, since Monsters holds them all.
    for (Monster* each : Monsters) sum += each->m_workCapacityInitial;
    return sum;
}
int Monster::GetTotalRemainingWorkCapacity() {
    int sum = 0;
    for (Monster* each : Monsters) sum += each->m_workCapacityLeft;
    return sum;
}

// Counts kinds in the definitions, not dragons on the board.
int Monster::GetTotalDragonsDiscovered() {
    int known = 0;
    for (auto [name, kind] : MatchObjectDefinition::Definitions)
        known += kind->IsAMonsterDef() && AtlasRedUtils::IsItemDiscoverd(kind.get());
    return known;
}

// Takes the strongest out of a copy of the list, up to three times, and flips a coin between
// equals. Powers 5, 9, 9 give the two nines in either order, then the 5. Two dragons of one kind
// can fill two places.
std::array<std::string, 3> Monster::SetBestDragons() {
    std::array<std::string, 3> best;
    std::vector<Monster*> pool = Monsters;
    for (std::string& name : best) {
        Monster* first = nullptr;
        for (Monster* each : pool) {
            // With nobody chosen yet the lead is 1, so the first of the pool is taken whatever its
            // power.
            int lead = first ? each->Definition->DragonPower - first->Definition->DragonPower : 1;
            if (lead > 0 || (lead == 0 && Globals::CoinFlip())) first = each;
        }
        if (!first) break;
        name = first->Definition->PrefabName;
        std::erase(pool, first);
    }
    return best;
}

int Monster::TryGetCampTotalStars() {
    const LevelData* camp = LevelDataManager::LevelData[Globals::k_homeLevelID];
    if (!camp) DebugTool::LogError("Could not find level with ID: {}", Globals::k_homeLevelID);
    // A camp without HomeStats gives 0 without an error.
    return camp && camp->HomeStats ? camp->HomeStats->m_starsEarned : 0;
}

void Monster::Save_TryForceAllMonstersToIdle() {
    // Each dragon may refuse, so they need not all be idle afterwards.
    for (Monster* each : Monsters) each->SetToIdleIfInterruptible(false);
}
