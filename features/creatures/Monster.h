// Dragons. Each decides by itself what to do next and does it: it fights, builds, harvests, brings things to their
// kind, or wanders. The player drops it on things, sends it by a double tap, and merges it with others.
//
//     Monster.cpp            who is there; birth, death, and the record of each
//     Monster_Work.cpp       the steps of its work, and its own decisions
//     Monster_Orders.cpp     what the player tells it
//
// At home a dragon has only so many actions. One whose home is the player's island stays the player's wherever it
// flies: OwnedMonsterManager.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "features/creatures/Being.h"

class MonsterDefinition;
struct SaveData_Monster;
template <class R>
class SaveFields;

namespace Enums {
ENUMERATION(MonsterStateID, Idle, Attack, Harvest, Build, WorkOn, DropItem, Wander, Sleep, Relax)
}

// What the player asked of it last.
struct DragonIntent {
    Ref<DrawnObject> Target;
    const MatchObjectDefinition* TargetDef = nullptr;
    Enums::MonsterStateID ActionType = Enums::MonsterStateID::Idle;
    void Set(DrawnObject& target, Enums::MonsterStateID actionType) { *this = {target, target.Definition, actionType}; }
    bool ItemsAvailableForIntent(Enums::MonsterStateID state) const;  // at home, and things of that kind are left
};

class Monster : public Being {
    DESCRIBED(Monster, Being)
public:
    bool IsAMonster() const override { return true; }
    const MonsterDefinition& MonsterDef() const;

    // ---- who is there ----
    static inline std::vector<Monster*> Monsters;        // of the level, in the order in which they came
    static inline std::vector<Monster*> ActiveMonsters;  // without those inside a home
    static inline std::vector<Monster*> BestBuilders;    // the quickest first
    static int NumMonsters() { return int(Monsters.size()); }
    static bool AllMonstersAlseep() { return ActiveMonsters.empty() && TotalDragonPower > 0; }
    static int CountNumInState(Enums::MonsterStateID state);
    static int GetTotalWorkCapacity();
    static int GetTotalRemainingWorkCapacity();
    static int GetTotalDragonsDiscovered();
    static std::array<std::string, 3> SetBestDragons();  // their kinds; empty where there are fewer
    static int TryGetCampTotalStars();
    static void Save_TryForceAllMonstersToIdle();
    static void SceneChangeCleanup();
    static bool IsBoardTooFullOfActiveMonsters() { return WouldBoardBeTooFullOfActiveMonstersWithNMore(0); }
    static bool WouldBoardBeTooFullOfActiveMonstersWithNMore(int n) { return n + int(ActiveMonsters.size()) > 15; }
    bool IsActive() const;

    // ---- its life ----
    const std::string& FirstName() const { return firstName; }
    void SetFirstName(std::string name) { firstName = std::move(name); }
    void MainInitialization() override;
    void DestroyDrawnObject(DeathReasonID deathReason) override;
    using Being::DestroyDrawnObject;
    bool ShouldSave() const override;  // with the island on which it is
    SaveData_Monster GetMonsterSaveDataObject() const;
    void InitMonsterFromSaveData(const SaveData_Monster& saved);
    static const SaveFields<Monster> fields;

    // ---- where it belongs ----
    std::string m_homeLevelID, m_currentLevelID;  // the former is empty for one without a home
    void InitLevelIDs();
    bool HasAHome() const { return !m_homeLevelID.empty(); }
    bool IsHome() const;
    bool AwayFromHome() const { return HasAHome() && !IsHome(); }
    bool IsSummoned() const override { return AwayFromHome(); }

    // ---- inside a home ----
    bool InAHome() const { return bool(HomeCurrentlyInside); }  // not while it is on its way to bed
    // While a level loads: who sleeps or rests in which home, by their GUIDs.
    static inline UberDictionary<uint64_t, uint64_t> LoadingSleeperToHomeGuidMap{"LoadingSleeperToHomeGuidMap",
                                                                                 "Monster"};
    static inline UberDictionary<uint64_t, uint64_t> LoadingRelaxerToHomeGuidMap{"LoadingRelaxerToHomeGuidMap",
                                                                                 "Monster"};
    void SetActiveState(bool active);  // shown or hidden
    void ExitedHome(bool setToWander, DrawnObject& home);
    void ForceSleep();
    void TryEjectFromHome();

    // ---- its actions ----
    Enums::MonsterStateID MonsterState = Enums::MonsterStateID::Idle;
    int m_workCapacityLeft = 0, m_workCapacityInitial = 0;  // they count at home
    bool HasWorkCapacityAvailable() const;
    void RefreshWorkCapacity(int bonus);
    void SetToIdle() override;
    void SetToWander() override;
    void CarryAndDrop(DrawnObject& object) override;
    // Ends what it does, if that may be ended.
    bool SetToIdleIfInterruptible(bool allowForceDropOfItem) override;
    // On a target that is reserved already; to work on and to attack need none.
    void InitiateHarvestOnReservedObject(DrawnObject& target, AutonomyLevelID autonomyLevel);
    void InitiateBuildOnReservedObject(DrawnObject& target, AutonomyLevelID autonomyLevel);
    void InitiateWorkOnObject(DrawnObject& target, AutonomyLevelID autonomyLevel);
    void InitiateAttackOn(DrawnObject& target);

    // ---- orders ----
    void InitiatePlayerDirectedAttackOn(DrawnObject& target);
    static void TrySendAttackerToTarget(DrawnObject& target);
    static void TrySendAllAttackersToTarget(DrawnObject& enemy);
    static void TrySendDragonToInteractWithTarget_FromDoubleTap(DrawnObject& target);
    static void SendAllAvailableToWorkOn(DrawnObject& target);
    static Monster* FindAvailableDragon();
    static Monster* GetMostEligibleBuilder();
    void DroppedOnPotentialActionObject(DrawnObject& target, bool showFeedbackTextIfAvailable) override;
    bool UpdateDragTargetFeedback(DrawnObject& dropTarget) override;
    void Select() override;
    void Deselect() override;

    bool TryClaimForMatch(DrawnObject& requesterToIgnore) override;
    void InheritFrom(const DrawnObject& leader) override;  // its name
    bool IsMergeableFromDragonBookUI() const override;
    std::string GetDescriptionForInfoBar() const override;

    // ---- for developers and the player's record ----
    static inline bool Cheat_AllAutonomyOn = true;
    static int NumConcurrentHarvestersAllowed() {
        return s_baseNumConcurrentHarvesters + s_earnedAdditionalConcurrentHarvesters;
    }
    static inline int s_baseNumConcurrentHarvesters = 0, s_earnedAdditionalConcurrentHarvesters = 0;

protected:
    void Created() override;
    void EachFrame() override;
    std::string_view Clip() const override;
    void JustDroppedCarryItem(DrawnObject& object, bool wasForcedByPlayerInteraction) override;

private:
    void JustBorn();
    static Routine GreetSoon(Ref<Monster> dragon);

    void Update_Idle();
    void Update_Harvest();
    void Update_Build();
    void Update_WorkOn();
    void Update_Attack();
    void ChooseAnAutonomousAction();
    bool TryFight();
    bool TryHarvest();
    bool TryFindHarvestTarget();
    void PickFillerAction();
    bool TryGoToBed();
    void Update_GoToBed();
    bool CanAutonomouslyAttack(DrawnObject& target) const;
    static bool HarvesterCapHit();

    void Start(Enums::MonsterStateID action, DrawnObject& target, AutonomyLevelID autonomyLevel);
    void WalkToTarget();
    void FinishHarvest();
    void TryUseAWorkCapacity();
    void StopAction();  // and lets go of its target
    void StopHarvesting();
    void StopBuilding();
    void StopWorkingOn();
    void StopGoingToBed();
    void StopAttacking();

    std::string firstName;
    float m_harvestSecondsLeft = 0;
    Timer m_workOnTimer{0.5f};
    DragonIntent m_userCampIntent;
};
