#include "game/objects/DrawnObject.h"

#include "engine/host/Clock.h"
#include "engine/input/Collider.h"
#include "engine/tween/Tweens.h"
#include "game/assets/AudioManager.h"
#include "game/board/Board.h"
#include "game/board/Cell.h"
#include "game/board/Component_DragMomentum.h"
#include "game/board/Level.h"
#include "game/board/land/Component_FilledWithDeath.h"
#include "game/core/Game.h"
#include "game/core/GameActionHandler.h"
#include "game/core/Globals.h"
#include "game/core/KessaryAppConfig.h"
#include "game/core/Moments.h"
#include "game/devtools/DEBUG.h"
#include "game/objects/ObjectParts.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootBundle.h"
#include "game/objects/loot/LootOrb.h"
#include "game/objects/loot/LootTable.h"
#include "game/objects/merge/ChainMatchInfo.h"
#include "game/objects/parts/Component_Constructible.h"
#include "game/objects/parts/Component_LifeTime.h"
#include "game/objects/parts/Component_Spawner.h"
#include "game/objects/parts/SpawnBehaviorDefinition.h"
#include "game/objects/touch/OnTapBehaviorDefinition.h"
#include "game/ui/motion/ObjectAnim.h"

DESCRIBE(DrawnObject, delayTime, m_ShovelHighlightEffect)

DrawnObject::DrawnObject() = default;
DrawnObject::~DrawnObject() = default;

SceneObject* HangUnder(SceneObject& parent, const std::string& templateName) {
    SceneObject* made = Globals::CreateFromPrefab(templateName);
    if (!made) return nullptr;
    made->SetParent(&parent, false);
    made->SetLocalPosition({});
    return made;
}

Lent<Level> DrawnObject::CurrentLevel() { return Game::CurrentLevel(); }

// ---- identity ----

void DrawnObject::SetGuid() {
    if (!LoadedFromSave) return ResetToNewGuid();
    if (m_guid <= s_highestGuidFound) return;
    s_highestGuidFound = m_guid;
    s_guidCounter = std::max(s_guidCounter, m_guid + 1);
}

void DrawnObject::ResetToNewGuid() { SetGuidTo(s_guidCounter++); }

void DrawnObject::SetGuidTo(uint64_t guid) {
    m_guid = guid;
    m_guidString = std::to_string(guid);
}

void DrawnObject::AddToGuidMap() {
    while (GuidMap.ContainsKey(m_guid)) {
        DebugTool::LogError("Trying to add dupe GUID map: {0} {1} \n---> Resetting Guid", Object().Name(),
                            m_guidString);
        ResetToNewGuid();
    }
    GuidMap.Add(m_guid, this);
}

DrawnObject* DrawnObject::TryGetFromGuidMap(uint64_t guid) {
    DrawnObject* found = GuidMap[guid];
    if (!found)
        DebugTool::LogError("Trying to look up object based on GUID: {0} in {1}, but it is not there", guid, "GuidMap");
    return found;
}

bool DrawnObject::HasCategory(CategoryID category) const { return Definition && Definition->HasCategory(category); }

int DrawnObject::WidthInTiles() const {
    return OriginalDefinition ? OriginalDefinition->WidthInTiles(m_IsFlip) : std::max(WidthCell, 1);
}
int DrawnObject::HeightInTiles() const {
    return OriginalDefinition ? OriginalDefinition->HeightInTiles(m_IsFlip) : std::max(HeightCell, 1);
}
bool DrawnObject::HasSameMetaCellSizeAs(const DrawnObject& other) const {
    return WidthInTiles() == other.WidthInTiles() && HeightInTiles() == other.HeightInTiles();
}
bool DrawnObject::RequiresCellPlacement() const {
    return OriginalDefinition ? OriginalDefinition->RequiresCellPlacement : _requiresCellPlacement;
}

// ---- state ----

void DrawnObject::SetMatchState(MatchStateID state) {
    if (state != MatchStateID::Idle) EndJump();
    _matchState = state;
    WakeUp();
}

void DrawnObject::WakeUp() {
    if (!m_neverUpdates) SetEnabled(true);
}

// Creatures always have something in mind.
void DrawnObject::Sleep() {
    if (KessaryAppConfig::UPDATE_OPTIMISATION_ENABLED && !IsABeing()) SetEnabled(false);
}

bool DrawnObject::Verify() const {
    if (!IsDoomed()) return true;
    DebugTool::LogError(
        "Error: DrawnObject has been destroyed (gameobject is null), but something is attempting to access it "
        "with Verify().");
    return false;
}

namespace {

using State = MatchStateID;

template <class... States>
bool IsAnyOf(State state, States... states) {
    return ((state == states) || ...);
}

}  // namespace

bool DrawnObject::IsInASelectableState() const {
    return Definition && Definition->Selectable && !Dead() &&
           IsAnyOf(_matchState, State::Idle, State::SwoopingToOffGridLocation, State::PostSwoopStillSelected,
                   State::ReservedForMatchRecheck, State::Keyhole);
}

bool DrawnObject::IsInADraggableState() const {
    if (!Definition || !Definition->Draggable) return false;
    const Cell* anchor = m_metaCell ? m_metaCell.Anchor() : nullptr;
    return !(anchor && anchor->IsSticky()) && IsInASelectableState();
}

bool DrawnObject::InTappableState() const {
    return !IsAnyOf(_matchState, State::BeingCarried, State::FlyingToUI, State::Dying, State::Death, State::Icon,
                    State::DrawOnly);
}

bool DrawnObject::IsInASellableState(bool ignoreSellable) const {
    return !IsDoomed() && (ignoreSellable || Definition->GetIsSellable(Game::InAnEventArea())) &&
           !IsAnyOf(_matchState, State::BeingCarried, State::ReservedForMatch, State::Matching, State::FlyingToUI,
                    State::Dying, State::Death, State::Icon, State::DrawOnly) &&
           !Game::InAnEventArea_Type2_ScorePuzzle() && m_root && m_root->IsActive();
}

bool DrawnObject::IsInAKillableState() const {
    return !IsAnyOf(_matchState, State::BeingCarried, State::ReservedForMatch, State::Matching, State::Death,
                    State::Icon, State::DrawOnly);
}

bool DrawnObject::BeingIsAttackable() const {
    return IsAnyOf(_matchState, State::Idle, State::SwoopingToCell, State::SwoopingToOffGridLocation,
                   State::PostSwoopStillSelected);
}

bool DrawnObject::CanLoseLifetimeRightNow() const {
    return !IsAnyOf(_matchState, State::BeingCarried, State::Matching, State::FlyingToUI, State::Dying, State::Death,
                    State::Icon, State::Keyhole, State::DrawOnly) &&
           !Dead() && (Definition->IsUIKindOfObject || !Game::InAnEventArea_Type2_ScorePuzzle());
}

bool DrawnObject::CanDieFromTimeoutRightNow() const {
    return !IsAnyOf(_matchState, State::BeingCarried, State::ReservedForMatch, State::ReservedByEnemy, State::Matching,
                    State::Dying, State::Death, State::Icon, State::Keyhole, State::DrawOnly);
}

bool DrawnObject::CanSpawnObjectsRightNow() const {
    return CanDieFromTimeoutRightNow() && _matchState != State::FlyingToUI && !Dead();
}

bool DrawnObject::AvailableForGeneralUse() const {
    if (IsDoomed()) {
        DebugTool::LogError("{} [{}] has no scene object any more", PrefabName, m_guidString);
        return false;
    }
    return Idle() && !Dead();
}

void DrawnObject::InitAsKeyhole() { SetMatchState(State::Keyhole); }

void DrawnObject::InitAsDrawOnly() {
    SetMatchState(State::DrawOnly);
    IsIcon = true;
}

// ---- the first moments ----

void DrawnObject::Created() {
    Constructible = Get<Component_Constructible>();
    WorkableComponent = Get<WorkableOn>();
    BuildNesting();
}

static const MatchObjectDefinition* KindNamed(const std::string& name) {
    const MatchObjectDefinition* kind = MatchObjectDefinition::Find(name);
    return kind ? kind : MatchObjectDefinition::Find(name + "_Root");
}

void DrawnObject::MainInitialization() {
    if (m_initialized) return;
    m_initialized = true;
    SetGuid();
    if (_matchState == State::Death) {
        DebugTool::LogError("Object is running Start() but is dead: {}", Object().Name());
        return;
    }
    if (!Definition) {
        SetDefinition(KindNamed(Object().Name()));
        if (Definition) ObjectParts::AddTo(*this);
    }
    if (!Definition) {
        DebugTool::LogError("** NOT attaching definition to: {}", Object().Name());
        m_destroyedImmediately = true;
        m_root->Destroy();
        return;
    }
    if (DEBUG::CheckErrors_ThisIsASlowOperation && !IsIcon && !Get<Collider>()) {
        Log::Error(
            "Trying to Awake() a DrawnObject [{}], but it has no BoxCollider2D or PolygonCollider2D component. It needs "
            "one of the two.",
            Object().Name());
        m_destroyedImmediately = true;
        m_root->Destroy();
        return;
    }
    m_root->SetName(fmt::format("{}{} [{}]", IsIcon ? "ICON: " : "", Definition->EnglishName, m_guidString));
    if (IsIcon) return;

    InitLocalDataFromDefinition_Universal();
    if (!CurrentLevel() || !TryPlaceDuringLevelLoad()) return;
    AddToCategoryLists();
    InitLocalDataFromDefinition_InLevelOnly();
    RefreshShrinkScaleFromTapOrHarvest();
    Init_TrySatisfyGoals();
    if (Definition->Draggable && !Definition->RequiresCellPlacement)
        m_dragMomentum = Object().Add<Component_DragMomentum>();
    if (Definition->Event_CreatedFunction) Guard("created", [&] { Definition->Event_CreatedFunction(*this); });
    if (_matchState != State::Keyhole) {
        TryInitTapVisualizer();
        TryCreateChainBonusEssence();
        TryAddLock();
        TryAddTapArrow();
        TryShowCreationDialog();
        TryTrackNewDragonPower();
    }
    if (Definition->IsFog) {
        UpdateZ(true);
        m_neverUpdates = true;
        SetEnabled(false);
    }
    if (!IsAMonster()) TriggerObjSpawnEvent();
    if (!IsTemporary) isOriginalObjectInitialized = true;
    Ref<DrawnObject> self = this;
    Moments::ObjectAppeared.While([&] { return self && !self->IsDoomed(); }, *this);
}

// While a level loads, objects take their cells by themselves; afterwards their creator places them. False when there
// was no room, and a loot orb has taken the object in.
bool DrawnObject::TryPlaceDuringLevelLoad() {
    bool placesItself = m_placesItself && RequiresCellPlacement() && !m_metaCell &&
                        _matchState != State::BeingCarried && !CurrentLevel()->LoadComplete();
    if (!placesItself) {
        if (!RequiresCellPlacement() && !MakeImmuneToDeathOnCreation && (!LoadedFromSave || WasDeadWhenSaved))
            TryAddDeathComponents();
        return true;
    }
    MetaCell place = Board::Instance()->GetMetaCell_CenteredOnDrawn(X(), Y(), *this, true, m_metaCell);
    if (!place) {
        DebugTool::LogError("Could not get meta cell for: {}. Board is too full. Putting it into a loot orb intead.",
                            Object().Name());
    } else {
        SetRootPosition(place.Center);
        if (!place.Occupied()) {
            OccupyMetaCell(place);
            return true;
        }
        DebugTool::LogError(
            "{0} is trying to occupy a cell that's already occupied, at {1} in Start(). This may happen if this is "
            "an object loaded from save that was saved during an overlaping match that didn't finish, and so it "
            "saved in the overlapping  occupant spot. This is okay, but other cases are not expected.",
            m_root->Name(), WriteValue(place.Center));
    }
    LootOrb::CreateFromInstance(*this);
    DestroyDrawnObject_Immediate();
    return false;
}

void DrawnObject::InitLocalDataFromDefinition_Universal() {
    if (Definition->SpawnsObjects()) {
        m_spawnComponent = Object().GetOrAdd<Component_Spawner>();
        m_spawnComponent->Init(*this);
    }
    if (Definition->DiesAfterTimeout()) {
        m_ComponentLifeTime = Object().GetOrAdd<Component_LifeTime>();
        m_ComponentLifeTime->Init(*this);
    }
    if (LoadedFromSave) return;
    if (m_spawnComponent && !Definition->SpawnDefinition->HasInfiniteSpawns())
        m_spawnChargesLeft = Definition->SpawnDefinition->SpawnCycleCharges;
    InitTaps();
    if (Definition->HarvestIsExhaustible())
        m_harvestChargesLeft = m_startingHarvestCharges = Definition->HarvestCharges;
    if (Definition->DiesAfterTimeout()) m_deathTimerStamp = TimeStamp(*Definition->LifetimeRange);
    HP = float(Definition->StartingHP);
}

void DrawnObject::InitLocalDataFromDefinition_InLevelOnly() {
    if (Definition->Shoots()) FindLauncher();
    if (Definition->TapBehavior && Definition->TapBehavior->Has_AutoTap)
        m_autoTapTimer = Timer(Definition->TapBehavior->AutoTap_Seconds);
    ShowTapsLeft();
}

// ---- the registries ----

// `expected`: what kind of list it is, if the object must be in it.
static void RemoveFrom(DrawnObject::List& list, DrawnObject& object, const char* expected) {
    if (std::erase(list, &object) || !expected || object.m_destroyedImmediately) return;
    DebugTool::LogError(
        "Object wasn't found in a {} list in RemoveFromCategoryLists().\nThis is okay for objects with "
        "m_destroyedImmediately set, but it wasn't set for this object: {}",
        expected, object.Object().Name());
}
static void TellHarvestables(char sign, const DrawnObject& object) {
    if (DEBUG::PrintHarvestableCount)
        DebugTool::Log("{}Harvestable [{}] ({}). >> Total: {}", sign, object.GUID(), object.Object().Name(),
                       DrawnObject::Harvestables.size());
}

void DrawnObject::AddToCategoryLists() {
    if (!LoadedFromSave) AddToGuidMap();
    m_registered = true;
    if (Definition->HarvestLoot) {
        Harvestables.push_back(this);
        TellHarvestables('+', *this);
    }
    if (Definition->Stealable) Stealables.push_back(this);
    if (Definition->EnemyBreakable) EnemyBreakables.push_back(this);
    if (Definition->DragonBreakable && !Dead()) LivingDragonBreakables.push_back(this);
    if (Constructible) Buildables.push_back(this);
    if (!Definition->RequiresCellPlacement) OffGridObjects.push_back(this);
    for (CategoryID category : Definition->Categories) CategoryObjects.GetOrAdd(category).push_back(this);
    DrawnObjectLists.GetOrAdd(Definition).push_back(this);
}

void DrawnObject::RemoveFromCategoryLists() {
    if (!Definition) return;
    bool known = GuidMap[m_guid] == this;
    if (known)
        GuidMap.Remove(m_guid);
    else if (!m_destroyedImmediately)
        DebugTool::LogError(
            "Object wasn't found in the GUID Map in RemoveFromCategoryLists().\nThis is okay for objects with "
            "m_destroyedImmediately set, but it wasn't set for this object: {}",
            Object().Name());
    if (!m_registered) return;
    m_registered = false;
    if (Definition->HarvestLoot) {
        RemoveFrom(Harvestables, *this, "harvestable");
        TellHarvestables('-', *this);
    }
    if (Definition->Stealable) RemoveFrom(Stealables, *this, "stealables");
    if (Definition->EnemyBreakable) RemoveFrom(EnemyBreakables, *this, "breakables");
    if (Definition->DragonBreakable) RemoveFrom(LivingDragonBreakables, *this, Dead() ? nullptr : "breakables");
    if (Constructible) RemoveFrom(Buildables, *this, "buildables");
    if (!Definition->RequiresCellPlacement) RemoveFrom(OffGridObjects, *this, nullptr);
    for (CategoryID category : Definition->Categories)
        if (List* list = CategoryObjects.Find(category); list && !std::erase(*list, this) && !m_destroyedImmediately)
            DebugTool::LogError("{0} is trying to remove itself from list for CategoryID {1} but it's not there",
                                Object().Name(), ToText(category));
    if (List* list = DrawnObjectLists.Find(Definition)) RemoveFrom(*list, *this, "category");
}

DrawnObject::List DrawnObject::GetAllDrawnObjects() {
    List all;
    for (auto [definition, list] : DrawnObjectLists) all.insert(all.end(), list.begin(), list.end());
    return all;
}

const DrawnObject::List& DrawnObject::ObjectsOf(const MatchObjectDefinition* definition) {
    static const List none;
    const List* list = DrawnObjectLists.Find(definition);
    return list ? *list : none;
}

const DrawnObject::List& DrawnObject::ObjectsOf(CategoryID category) {
    static const List none;
    const List* list = CategoryObjects.Find(category);
    return list ? *list : none;
}

void DrawnObject::SceneChangeCleanup() {
    for (List* list :
         {&Harvestables, &OffGridObjects, &Buildables, &EnemyBreakables, &LivingDragonBreakables, &Stealables})
        list->clear();
    CategoryObjects.Clear();
    DrawnObjectLists.Clear();
    GuidMap.Clear();
    ForgetDropTarget();
    TotalDragonPower = 0;
    ChainMatchInfo::ChainMatchInfos.Clear();
}

// ---- dead land ----

bool DrawnObject::OnAnyDeadCell() const { return m_metaCell && m_metaCell.HasAnyDeadCells(); }

void DrawnObject::TryAddDeathComponents() {
    if (Definition->ImmuneToDeathComponent || Dead() || Object().Get<Component_FilledWithDeath>()) return;
    int level = 0;
    if (m_metaCell)
        level = m_metaCell.GetAverageDeathLevel();
    else if (!Definition->RequiresCellPlacement) {
        Cell* below = Board::Instance()->GetCell(X(), Y(), HasCategory(CategoryID::CarpetDrawn),
                                                 HasCategory(CategoryID::WallDrawn));
        if (below && below->Dead()) level = below->DeadLevelNumber();
    }
    if (level == 0) return;
    DeathComponent = Object().Add<Component_FilledWithDeath>();
    DeathComponent->InitDeadLevel(level, *m_root, false);
    if (Definition->DragonBreakable) RemoveFrom(LivingDragonBreakables, *this, nullptr);
}

void DrawnObject::TryRemoveDeathComponents() {
    if (!Dead() || OnAnyDeadCell()) return;
    std::exchange(DeathComponent, nullptr)->RemoveAllDeathComponents();
    if (Definition->DragonBreakable) LivingDragonBreakables.push_back(this);
    TryAddTapArrow();
    OnBecomeAlive(this);
}

void DrawnObject::NeighborCellJustRevived(Cell&) {
    if (Definition->Event_AdjacentTileRestored) Definition->Event_AdjacentTileRestored(*this);
}

// A standing thing that goes may leave a way for its land to heal.
void DrawnObject::CheckOpenDeadCell() {
    if (!Definition->Draggable && m_metaCell) m_metaCell.CheckCellDead();
}

// ---- loot, strength ----

LootBundle& DrawnObject::CustomLootBundle() {
    if (!m_customLootBundle) m_customLootBundle = std::make_unique<LootBundle>();
    return *m_customLootBundle;
}
bool DrawnObject::HasCustomLoot() const { return m_customLootBundle && m_customLootBundle->Count() > 0; }
void DrawnObject::SetCustomLootBundle(std::unique_ptr<LootBundle> bundle) { m_customLootBundle = std::move(bundle); }

float DrawnObject::Strength() const {
    return Definition->UsesDynamicStrength ? m_dynamicStrength : Definition->Strength;
}
void DrawnObject::SetStrength(float strength) {
    if (Definition->UsesDynamicStrength)
        m_dynamicStrength = strength;
    else
        DebugTool::LogError("Trying to set dynamic Strength value on an object that doesn't use dynamic strength: {}",
                            Object().Name());
}

int DrawnObject::CompareTo(const DrawnObject& other) const {
    int own = Definition->CollectionBookSortOrder, others = other.Definition->CollectionBookSortOrder;
    return own < others ? -1 : own > others;
}

std::string DrawnObject::GetDescriptionForInfoBar() const { return Definition->DescriptionShort_Base(); }

// ---- each frame ----

void DrawnObject::EachFrame() {
    // What dies isn't saved any more, so what it leaves doesn't wait for a dialog.
    if (!CurrentLevel() || (Game::IsSimulationPaused() && !IsDying())) return;
    switch (_matchState) {
        case State::Idle:
            FirstIdleOrSleep();
            break;
        case State::SwoopingToCell:
            Update_SwoopToCell();
            break;
        case State::SwoopingToOffGridLocation:
            Update_SwoopToOffGridLocation();
            break;
        case State::Matching:
            Update_Matching();
            break;
        case State::FlyingToUI:
            Update_FlyToUI();
            break;
        case State::Dying:
            Update_Dying();
            break;
        case State::PostSwoopStillSelected:
        case State::Icon:
            if (!HasActiveTimers()) Sleep();
            break;
        default:
            break;
    }
    if (!IsIcon && !IsDoomed()) UpdateLifetimeAndTimers();
    if (DEBUG::CheckErrors_ThisIsASlowOperation) CheckCells();
}

void DrawnObject::CheckCells() const {
    if (!Definition || !Definition->RequiresCellPlacement || m_metaCell == m_targetMetaCell) return;
    const std::string& name = Definition->PrefabName;
    if (!m_metaCell) Log::Error("ZOIKS! {}'s MetaCell is NULL", name);
    else if (!m_targetMetaCell) Log::Error("ZOIKS! {}'s Target MetaCell is NULL", name);
    else
        Log::Error("ZOIKS! {0} {1},{2} != target cell {3},{4}", name, m_metaCell.m_xCellIndexLowerLeft,
                   m_metaCell.m_yCellIndexLowerLeft, m_targetMetaCell.m_xCellIndexLowerLeft,
                   m_targetMetaCell.m_yCellIndexLowerLeft);
}

void DrawnObject::FirstIdleOrSleep() {
    if (m_didFirstIdleUpdate) {
        if (!HasActiveTimers()) Sleep();
        return;
    }
    m_didFirstIdleUpdate = true;
    UpdateZ(true);
    TryChainReactionMatch();
}

void DrawnObject::LateFrame() {
    if (IsIcon || !m_root) return;
    UpdateZ(false);
    LastPosition = Position();
}

void DrawnObject::UpdateLifetimeAndTimers() {
    UpdateHealthMeterTimeout();
    if (IsTemporary || !Definition) return;
    if (m_harvestTimeoutTimer) m_harvestTimeoutTimer->Update(Clock::FrameTime());
    UpdateAutoTap();
    if (Definition->DiesAfterTimeout() && m_deathTimerStamp && CanLoseLifetimeRightNow()) {
        if (int longest = int(Definition->LifetimeRange->Max); m_deathTimerStamp->SecondsLeft() > longest)
            m_deathTimerStamp = TimeStamp(longest);  // the clock was set back
        int left = m_deathTimerStamp->SecondsLeft();
        if (left < 1) {
            m_deathReason = DeathReasonID::LifeTimedOut;
            return TriggerDeathLootTableAndKillMe();
        }
        if (m_ComponentLifeTime) m_ComponentLifeTime->UpdateProgress(left);
    }
    UpdateReachargeTime();
}

// ---- the end ----

bool DrawnObject::TrySetToSetToDying(DeathReasonID deathReason, bool instakillOverride, float timeToShrinkAndDie) {
    if (IsAnyOf(_matchState, State::BeingCarried, State::ReservedForMatch, State::ReservedByEnemy, State::Matching,
                State::Dying, State::Death, State::Icon, State::Keyhole, State::DrawOnly))
        return false;
    SetMatchState(State::Dying);
    m_deathReason = deathReason;
    if (IsMostRecentDropTarget()) HideDropTargetHighlightAndInfo();
    if (instakillOverride) m_instakillOverride = true;
    if (Definition->InstaDeathOnDie || instakillOverride) return true;
    // Whole seconds: the usual half second ends on the next step, while the animation has only begun.
    m_deathTimerStamp = TimeStamp(int(timeToShrinkAndDie));
    ObjectAnim::PlayDieFromTimeout(*this);
    return true;
}

void DrawnObject::Update_Dying() {
    int left = m_deathTimerStamp ? m_deathTimerStamp->SecondsLeft() : 0;
    if (Definition->InstaDeathOnDie || m_instakillOverride || left <= 0) return TriggerDeathLootTableAndKillMe();
    if (m_ComponentLifeTime) m_ComponentLifeTime->UpdateProgress(left);
}

void DrawnObject::TriggerDeathLootTableAndKillMe() {
    if (m_deathReason == DeathReasonID::LifeTimedOut)
        GameActionHandler::RegisterAction(GameActionTypeID::DieFromTimeout, this);
    bool leavesLoot = m_deathReason == DeathReasonID::LifeTimedOut || m_deathReason == DeathReasonID::HarvestedAway ||
                      m_deathReason == DeathReasonID::Tapped;
    LootTable* loot = leavesLoot ? Definition->DeathLootTable.Get() : nullptr;
    if (!loot) return DestroyDrawnObject(m_deathReason);
    std::string left = loot->DropPrefab();
    Vec2 place = Position2D();
    DestroyDrawnObject(m_deathReason);
    CreateAtPointAndSwoopToFreeCell(left, place);
    AudioManager::Instance()->PlayAt("SFX_ObjectGrowsOrMiscAppears", Vec3{place}, 1);
}

void DrawnObject::DestroyDrawnObject_Immediate(DeathReasonID deathReason) {
    m_destroyedImmediately = true;
    DestroyDrawnObject(deathReason);
}

void DrawnObject::DestroyDrawnObject(DeathReasonID deathReason) {
    if (m_destroyedProperly) return;
    if (!m_initialized) m_destroyedImmediately = true;
    m_deathReason = deathReason;
    if (DEBUG::PrintObjectDestruction)
        DebugTool::Log("Destroying: {0} [{1}] (Reason: {2})", PrefabName, m_guidString, ToText(deathReason));
    if (!m_destroyedImmediately) OnObjectDestroy(this);
    if (m_registered) Moments::ObjectGone(*this, deathReason);
    ReduceDragonPower();
    SetMatchState(State::Death);
    if (deathReason == DeathReasonID::SlaveMatched) ChainMatchInfo::PingFromDyingMatchSlaveInput(*this);
    if (Definition && Definition->Event_DestroyedFunction && !IsIcon)
        Guard("destroyed", [&] { Definition->Event_DestroyedFunction(*this, deathReason); });
    if (IsMostRecentDropTarget()) HideDropTargetHighlightAndInfo();
    if (Definition) CheckOpenDeadCell();
    RemoveGreenArrow();
    CleanUpProjectiles();
    m_targetMetaCell.UnhighlightAnyRedCells();
    VacateMetaCell();
    ClearMatchPartners();
    RemoveHighlight();
    SetSwoopType(SwoopType::None);
    DetachProgressBar();
    RemoveFromCategoryLists();
    Tweens::Stop(Object());
    m_destroyedProperly = true;
    m_root->SetActive(false);
    m_root->Destroy();
}

void DrawnObject::DestroyComponent() {
    m_onlyComponentGoes = true;
    Destroy();
}

void DrawnObject::Destroyed() {
    if (m_onlyComponentGoes || Game::IsChangingScenes || Game::IsShuttingDown) return;
    if (!m_destroyedProperly) {
        if (IsIcon) return DestroyDrawnObject_UI_Icon();
        if (!m_destroyedImmediately)
            DebugTool::LogError(
                "DrawnObject has been destroyed, but somehow DestroyDrawnObject() was never called on it: {} {}",
                PrefabName, m_guidString);
        ClearMatchPartners();
        VacateMetaCell();
    }
    if (m_registered) {
        DebugTool::LogError(
            "PROBLEM: DrawnObject has been destroyed properly, but is still in its category lists. Did we somehow "
            "skip calling DestroyDrawnObject()? {} {}",
            PrefabName, m_guidString);
        RemoveFromCategoryLists();
    }
}
