// What stands on a board: items, eggs, chests, buildings, orbs, decorations, and through subclasses the creatures.
//
// A board object is three nested scene objects: the root, which logic moves; "PosAnimTarget", which animations move;
// and the object itself, which tweens scale and which carries this component. DrawnObject holds identity, definition,
// cells, state and life. Everything else it can do lies in its duties, each a base class with a file of its own:
//
//     ObjectCreation   the ways to make one
//     ObjectMotion     where it stands; swoops, jumps and flights
//     ObjectUse        carrying, reservations, harvest and hit points
//     ObjectMarks      lock, arrows, label; shrinking with use
//     ObjectSaving     its record and the way back
//     ObjectFeatures   dragon power
//     ObjectHandling   selecting, dragging and dropping                  touch/
//     ObjectTaps       taps, recharge and what a tap opens               touch/
//     ObjectMerging    partners, the merge and its results               merge/
//
// What a feature keeps on single objects is a component of its own beside this one: ObjectParts.h.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Event.h"
#include "engine/scene/SceneObject.h"
#include "game/board/MetaCell.h"
#include "game/core/tables/UberDictionary.h"
#include "game/core/time/TimeStamp.h"
#include "game/objects/ObjectCreation.h"
#include "game/objects/ObjectFeatures.h"
#include "game/objects/ObjectMarks.h"
#include "game/objects/ObjectMotion.h"
#include "game/objects/ObjectSaving.h"
#include "game/objects/ObjectTypes.h"
#include "game/objects/ObjectUse.h"
#include "game/objects/definitions/CategoryID.h"
#include "game/objects/merge/ObjectMerging.h"
#include "game/objects/touch/ObjectHandling.h"
#include "game/objects/touch/ObjectTaps.h"

class Component_FilledWithDeath;
class Component_LifeTime;
class Component_Spawner;
class Level;
class LootBundle;
class MatchObjectDefinition;

class DrawnObject : public Component,
                    public ObjectCreation,
                    public ObjectMotion,
                    public ObjectUse,
                    public ObjectMarks,
                    public ObjectSaving,
                    public ObjectHandling,
                    public ObjectTaps,
                    public ObjectMerging,
                    public ObjectFeatures {
    DESCRIBED(DrawnObject, Component)
public:
    DrawnObject();
    ~DrawnObject() override;

    // ---- identity ----
    static constexpr uint64_t k_NO_GUID = 0;
    uint64_t GUID() const { return m_guid; }
    const std::string& GUID_String() const { return m_guidString; }
    // Draws a new GUID, or takes note of the restored one.
    void SetGuid();
    void ResetToNewGuid();
    void AddToGuidMap();

    // The kind in force, and the kind the object stands for: they differ only while a placeholder takes its place.
    const MatchObjectDefinition* Definition = nullptr;
    const MatchObjectDefinition* OriginalDefinition = nullptr;
    void SetDefinition(const MatchObjectDefinition* definition) { Definition = OriginalDefinition = definition; }
    bool HasCategory(CategoryID category) const;
    std::string PrefabName;  // the name a placeholder stands for
    bool IsTemporary = false;
    int WidthCell = 0, HeightCell = 0;  // of a placeholder restored without a definition
    bool m_IsFlip = false;              // width and height are swapped
    int WidthInTiles() const;
    int HeightInTiles() const;
    bool HasSameMetaCellSizeAs(const DrawnObject& other) const;
    bool RequiresCellPlacement() const;
    bool _requiresCellPlacement = true;  // restored, counts when there is no definition

    bool LoadedFromSave = false;
    bool WasDeadWhenSaved = false;
    bool MakeImmuneToDeathOnCreation = false;
    bool CreatedDuringFreshMapLoad = false;
    bool DroppedFromInstanceLoot = false;
    bool isOriginalObjectInitialized = false;
    bool m_justBuilt = false;
    std::string AssignedBundleID;

    virtual bool IsABeing() const { return false; }  // it acts by itself: a dragon or an enemy
    virtual bool IsAMonster() const { return false; }
    virtual bool IsAnEnemy() const { return false; }

    // ---- state ----
    MatchStateID MatchState() const { return _matchState; }
    MatchStateID State() const { return _matchState; }
    void SetMatchState(MatchStateID state);  // each change wakes the object
    void WakeUp();
    void Sleep();
    SwoopType swoopType() const { return _swoopType; }
    void SetSwoopType(SwoopType type) { _swoopType = type; }

    bool Verify() const;  // false, with an error, for one that was destroyed
    bool Idle() const { return _matchState == MatchStateID::Idle; }
    bool IsDying() const { return _matchState == MatchStateID::Dying || _matchState == MatchStateID::Death; }
    bool IsFlyingToUI() const { return _matchState == MatchStateID::FlyingToUI; }
    bool IsInASelectableState() const;
    bool IsInADraggableState() const;
    bool InTappableState() const;
    bool IsInASellableState(bool ignoreSellable) const;
    bool IsInAKillableState() const;
    bool BeingIsAttackable() const;
    bool CanLoseLifetimeRightNow() const;
    bool CanDieFromTimeoutRightNow() const;
    bool ShouldCheckForSpriteFlip() const { return CanDieFromTimeoutRightNow(); }
    bool CanSpawnObjectsRightNow() const;
    bool AvailableForGeneralUse() const;
    bool HasSavablePosition() const { return !IsIcon; }

    // ---- life ----
    // Once for each object: from its first frame, or earlier by its creator.
    virtual void MainInitialization();
    bool IsInitialized() const { return m_initialized; }
    // Shrinks and dies; false in the states that forbid it.
    bool TrySetToSetToDying(DeathReasonID deathReason, bool instakillOverride = false, float timeToShrinkAndDie = 0.5f);
    void TriggerDeathLootTableAndKillMe();
    virtual void DestroyDrawnObject(DeathReasonID deathReason);
    void DestroyDrawnObject() { DestroyDrawnObject(m_deathReason); }
    // Without any effect on the game: for what never really lived.
    void DestroyDrawnObject_Immediate(DeathReasonID deathReason);
    void DestroyDrawnObject_Immediate() { DestroyDrawnObject_Immediate(m_deathReason); }
    void DestroyComponent();
    DeathReasonID m_deathReason = DeathReasonID::None;
    std::optional<TimeStamp> m_deathTimerStamp;
    bool m_destroyedImmediately = false, m_destroyedProperly = false;
    bool Killed = false;

    // A copy that is only looked at.
    void InitAsKeyhole();
    void InitAsDrawOnly();
    bool IsIcon = false;

    // ---- land ----
    // The cells it occupies and those it is going to; empty off the grid.
    MetaCell m_metaCell, m_targetMetaCell;
    bool Dead() const { return bool(DeathComponent); }  // it stands on dead land
    void TryAddDeathComponents();
    void TryRemoveDeathComponents();
    bool OnAnyDeadCell() const;
    void NeighborCellJustRevived(Cell& neighborNowLiving);
    Ref<Component_FilledWithDeath> DeathComponent;
    Ref<Component_LifeTime> m_ComponentLifeTime;
    Ref<Component_Spawner> m_spawnComponent;
    int m_spawnChargesLeft = 0;

    // ---- loot it carries ----
    LootBundle& CustomLootBundle();
    bool HasCustomLoot() const;
    void SetCustomLootBundle(std::unique_ptr<LootBundle> bundle);

    float Strength() const;
    void SetStrength(float strength);
    float m_dynamicStrength = 0;

    // ---- the registries through which objects are found, in the order in which they joined ----
    using List = std::vector<DrawnObject*>;
    static inline UberDictionary<uint64_t, DrawnObject*> GuidMap{"GuidMap", "DrawnObject"};
    static inline UberDictionary<const MatchObjectDefinition*, List> DrawnObjectLists{"DrawnObjectLists",
                                                                                      "DrawnObject"};
    static inline UberDictionary<CategoryID, List> CategoryObjects{"CategoryObjects", "DrawnObject"};
    static inline List Harvestables, Stealables, EnemyBreakables, LivingDragonBreakables, Buildables, OffGridObjects;
    static DrawnObject* TryGetFromGuidMap(uint64_t guid);
    static List GetAllDrawnObjects();  // kind after kind
    static const List& ObjectsOf(const MatchObjectDefinition* definition);
    static const List& ObjectsOf(CategoryID category);
    static inline uint64_t s_guidCounter = 1, s_highestGuidFound = 0;
    static void SceneChangeCleanup();

    static inline Event<DrawnObject*> OnMergeStart, OnBecomeAlive, OnObjectSpawn, OnObjectDestroy;
    void TriggerObjSpawnEvent() { OnObjectSpawn(this); }

    static Lent<Level> CurrentLevel();

    // The order of the collection.
    int CompareTo(const DrawnObject& other) const;
    virtual std::string GetDescriptionForInfoBar() const;

protected:
    void Created() override;
    void Started() override { MainInitialization(); }
    void EachFrame() override;
    void LateFrame() override;
    void Destroyed() override;

    bool m_initialized = false;

private:
    friend class ObjectCreation;
    friend class ObjectMotion;
    friend class ObjectSaving;

    bool TryPlaceDuringLevelLoad();
    void InitLocalDataFromDefinition_Universal();
    void InitLocalDataFromDefinition_InLevelOnly();
    void AddToCategoryLists();
    void RemoveFromCategoryLists();
    void SetGuidTo(uint64_t guid);
    void CheckOpenDeadCell();
    void Update_Dying();
    void CheckCells() const;  // for DEBUG
    void FirstIdleOrSleep();
    void UpdateLifetimeAndTimers();

    uint64_t m_guid = k_NO_GUID;
    std::string m_guidString = "0";
    MatchStateID _matchState = MatchStateID::Idle;
    SwoopType _swoopType = SwoopType::None;
    bool m_instakillOverride = false;
    bool m_didFirstIdleUpdate = false;
    bool m_registered = false;  // in the lists of its kind and categories
    bool m_neverUpdates = false;
    bool m_onlyComponentGoes = false;
    bool m_placesItself = true;  // takes its cells while a level loads
    std::unique_ptr<LootBundle> m_customLootBundle;
};
