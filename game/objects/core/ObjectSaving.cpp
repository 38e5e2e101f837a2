/*
 * Decides which board objects are saved, turns an object into a record and builds objects back
 * from records. Saving runs from GetSaveList to GetSaveDataObject of each object on it; loading
 * starts in LoadFromSave_Entity, which creates the object and hands the record to
 * InitFromSaveData. Those two methods mirror each other, so a field added to one needs its
 * counterpart in the other. Some values are stored just for the kinds that use them, and the
 * loader then falls back on the definition or a default.
 */
#include "game/objects/core/ObjectSaving.h"

#include "game/behaviours/land/SpawnBehaviorDefinition.h"
#include "game/behaviours/loot/LootBundle.h"
#include "game/behaviours/loot/LootOrb.h"
#include "game/behaviours/tap/OnTapBehaviorDefinition.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/objects/core/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/interaction/Component_ObjectLabel.h"
#include "game/save/records/ObjectRecord.h"

DEFINE_DUTY(ObjectSaving)

// ---- what is saved ----

bool ObjectSaving::ShouldSave() const {
    // With a definition its Saves flag decides; without one, the object has to be temporary.
    // GetSaveDataObject doesn't repeat these tests, so it also works for objects that would not
    // pass them.
    const DrawnObject& self = Drawn();
    // Loot that flies to the HUD has been credited already.
    return !self.IsDoomed() && !self.IsIcon && !self.IsDying() && !self.IsFlyingToUI() && self.State() != MatchStateID::BeingCarried &&
           (self.OriginalDefinition ? self.OriginalDefinition->Saves : self.IsTemporary);
}
bool ObjectSaving::ShouldSaveToLevelFile() const { return ShouldSave(); }
bool ObjectSaving::CanBringHome() const { return !Drawn().IsDying() && !Drawn().IsIcon && Drawn().Definition->CanTakeHome; }

std::vector<DrawnObject*> ObjectSaving::GetSaveList() {
    std::vector<DrawnObject*> all = DrawnObject::GetAllDrawnObjects();
    // The list is the method's own copy, so dropping entries here leaves the board's list as it
    // was.
    std::erase_if(all, [](DrawnObject* each) { return !each->ShouldSaveToLevelFile(); });
    return all;
}
std::vector<std::shared_ptr<SaveData_DrawnObject>> ObjectSaving::GetSaveDataForAllDrawnObjects() {
    std::vector<std::shared_ptr<SaveData_DrawnObject>> records;
    for (DrawnObject* each : GetSaveList()) records.push_back(each->GetSaveDataObject());
    return records;
}

std::vector<DrawnObject*> ObjectSaving::GetCanBringHomeList() {
    std::vector<DrawnObject*> all = DrawnObject::GetAllDrawnObjects();
    std::erase_if(all, [](DrawnObject* each) { return !each->CanBringHome(); });
    // Monsters come first, and within each group the higher CreationScore. A monster of 5, an item
    // of 90 and a monster of 20 end up as monster 20, monster 5, item 90. The stable sort keeps
    // equals in their former order.
    std::stable_sort(all.begin(), all.end(), [](DrawnObject* a, DrawnObject* b) {
        if (a->IsAMonster() != b->IsAMonster()) return a->IsAMonster();
        return a->Definition->CreationScore > b->Definition->CreationScore;
    });
    return all;
}

// ---- the record ----

template <class T> static auto RecordOf(const std::optional<T>& value) {
    // An empty value stays empty in the record, so the loader can tell a timer that was not there
    // from one that has run down.
    return value ? std::optional(value->GetSaveDataObject()) : std::nullopt;
}

std::shared_ptr<SaveData_DrawnObject> ObjectSaving::GetSaveDataObject() {
    DrawnObject& self = Drawn();
    // Without a definition nothing tells which values matter, so the tests below that begin with
    // !kind store them regardless.
    const MatchObjectDefinition* kind = self.OriginalDefinition;
    const OnTapBehaviorDefinition* taps = kind ? kind->TapBehavior.get() : nullptr;
    auto record = std::make_shared<SaveData_DrawnObject>();
    SaveData_DrawnObject& data = *record;
    data.m_guid = self.GUID();
    data.m_prefabName = kind && !kind->PrefabName.empty() ? kind->PrefabName : self.PrefabName;
    if (self.HasSavablePosition()) {
        // An object on a cell is saved at the cell's centre, wherever it happens to be drawn at
        // the moment; its own Z is kept. Off the cells its position is taken as it is.
        Vec3 place = self.m_metaCell ? Vec3{self.m_metaCell.Center, self.Z()} : self.Position();
        data.m_position = kind ? Globals::WideLevelBoundsCheck(*kind, place) : place;
    }
    data.m_IsFlip = self.m_IsFlip;
    data.m_widthInTiles = self.WidthInTiles();
    data.m_heightInTiles = self.HeightInTiles();
    data.m_requiresCellPlacement = self.RequiresCellPlacement();
    data.m_isOriginalObjectInitialized = self.isOriginalObjectInitialized;
    data.m_isBeingCarried = self.State() == MatchStateID::BeingCarried;
    data.m_wasDeadWhenSaved = self.Dead();
    data.m_hp = self.HP;

    // Tells the loader whether the tap counts mean anything. Without the flag, 0 taps left could
    // be either a used-up object or a kind that had no taps when it was saved.
    data.m_exists_tapsLeft = kind && kind->NumTaps.Max > 0;
    data.m_tapsLeft = self.m_tapsLeft;
    data.m_startingTaps = self.m_startingTaps;
    data.m_onTapCostPaid = self.m_onTapCostPaid;
    if (!kind || (taps && taps->RechargesTaps)) {
        data.m_tapRechargeTimer = RecordOf(self.m_tapRechargeTimer);
        data.m_tapRechargeTimeStamp = RecordOf(self.m_tapRechargeTimeStamp);
    }
    data.m_AllTapNum = self.m_AllTapNum;
    data.m_IsStartClickTap = self.m_IsClickStartTap;
    data.m_exists_harvestCharges = !kind || kind->HarvestIsExhaustible();
    data.m_harvestChargesLeft = self.m_harvestChargesLeft;
    data.m_startingHarvestCharges = self.m_startingHarvestCharges;
    // An endless spawner has no count to store. An object that got its charges from a save passes
    // through spawnComponentExists, which the loader sets when this value is present, so the count
    // survives the next save too. A spawn component implies a definition here.
    if ((self.m_spawnComponent && !kind->SpawnDefinition->IsInfinite()) || self.spawnComponentExists) data.m_spawnChargesLeft = self.m_spawnChargesLeft;
    if (!kind || kind->UsesDynamicStrength) data.m_dynamicStrength = self.m_dynamicStrength;
    if (!kind || kind->DiesAfterTimeout()) data.m_DeathTimeStempData = RecordOf(self.m_deathTimerStamp);
    if (self.HasCustomLoot()) data.m_customLootData = self.CustomLootBundle().GetSaveDataObject();
    if (self.ObjectLabel) data.m_objectLabelComponent = self.ObjectLabel->GetSaveDataObject();

    data.m_buildFourCount = self.buildFourCount;
    data.m_BuildExp = self.buildExp;
    data.m_BuildStar = self.buildStar;
    data.m_BuildOutResourcesCD = RecordOf(self.buildOutResourcesCD);
    data.m_resourcesCarExcavateRound = self.resourcesCarExcavateRound;
    data.m_resourcesCarStar = self.resourcesCarStar;
    data.m_SuperWorkerTime = self.superWorkerTime;
    data.m_OutputNameList = self.OutputResourcesName;
    data.m_OutIsLVDrawnList = self.OutIsLVDrawnList;
    data.m_CreatCount = self.CreatCount;
    data.m_UIActivityType = self.uiActivityType;
    data.m_UIActivityExp = self.uiActivityExp;
    data.m_ActivityCollectCount = self.activityRoleCollectCount;
    data.m_FishExchangePrefabName = self.m_FishGiftExchangeName;
    return record;
}

// Makes a real object for a moment, because its starting values come about during initialization,
// and keeps just the record. Gives null if the object can't be created.
std::shared_ptr<SaveData_DrawnObject> ObjectSaving::Create_SaveData(const MatchObjectDefinition& definition) {
    DrawnObject* made = DrawnObject::Create(definition.PrefabName);
    if (!made) return nullptr;
    // It never stands on the board, nor in an orb there.
    made->m_placesItself = false;
    // Has to follow the line that stops the object from placing itself and precede the record,
    // which would otherwise lack the initialized values.
    made->MainInitialization();
    auto record = made->GetSaveDataObject();
    made->DestroyDrawnObject_Immediate();
    return record;
}

// ---- the way back ----

// Event items that live on at home under other names.
static std::string NameToday(const std::string& saved) {
    // Away from home the event names still hold, so the saved name passes through unchanged.
    if (!Game::InAHomeArea() || !saved.starts_with("Event_")) return saved;
    std::string plain = saved.substr(6);
    if (plain == "GreatPumpkin" || plain == "HauntedHouse_Seed") return plain;
    if (plain.starts_with("HauntedHouse_")) return plain;
    static const std::set<std::string> sold{"PileOfPumpkins", "Pumpkin_1", "Pumpkin_2", "Pumpkin_3", "Halloween_Chest_1",
                                            "Halloween_Chest_2", "Halloween_Vault_1", "Halloween_Vault_2", "Halloween_Vault_3"};
    // At home Event_Pumpkin_2 becomes Magic_Coin_3_Root, while Event_HauntedHouse_2 has already
    // left above as HauntedHouse_2. An event name that fits neither rule keeps its prefix.
    return sold.contains(plain) ? "Magic_Coin_3_Root" : saved;
}

// Tries three ways in turn: the kind by name, a temporary object of the saved size, and an orb
// that holds the record. The caller may therefore get an orb instead of the object it asked for,
// or null.
DrawnObject* ObjectSaving::LoadFromSave_Entity(const std::shared_ptr<SaveData_DrawnObject>& record, bool droppedFromInstanceLoot) {
    if (!record) {
        DebugTool::LogError("Save file contains prefab that no longer exists: ");
        return nullptr;
    }
    std::string name = NameToday(record->m_prefabName);
    DrawnObject* object = DrawnObject::Create(name);
    // Set before InitFromSaveData, so that the mark is already there while the object initializes.
    if (object) object->DroppedFromInstanceLoot = droppedFromInstanceLoot;
    else if (record->m_widthInTiles >= 1 && record->m_heightInTiles >= 1)
        object = DrawnObject::CreateTemporaryObject(name, record->m_widthInTiles, record->m_heightInTiles, MatchObjectDefinition::Find(name));
    if (!object) {
        // It waits in an orb until its kind is known again.
        DrawnObject* orb = LootOrb::Create(std::vector{record});
        if (orb && record->m_position) orb->SetRootPosition(record->m_position->Flat());
        return orb;
    }
    object->InitFromSaveData(*record);
    // Initialization can leave the object doomed; the caller then gets null and not an object
    // about to vanish.
    return object->IsDoomed() ? nullptr : object;
}

// Missing data leaves the value alone instead of clearing it. The death stamp in InitFromSaveData
// relies on this to keep its default.
template <class T, class Data> static void Restore(std::optional<T>& value, const std::optional<Data>& data) {
    if (data) value = T(*data);
}

// Copies the record into a newly created object. MainInitialization comes last, so that it runs
// with the restored values in place.
void ObjectSaving::InitFromSaveData(SaveData_DrawnObject& data) {
    DrawnObject& self = Drawn();
    const MatchObjectDefinition* kind = self.OriginalDefinition;
    const OnTapBehaviorDefinition* taps = kind ? kind->TapBehavior.get() : nullptr;
    self.LoadedFromSave = true;
    // The GUID must be settled before AddToGuidMap below. A record without one gets a new
    // identity.
    if (data.m_guid) self.SetGuidTo(data.m_guid);
    else self.ResetToNewGuid();
    self.isOriginalObjectInitialized = data.m_isOriginalObjectInitialized;
    self.m_IsFlip = data.m_IsFlip;
    self.WidthCell = data.m_widthInTiles;
    self.HeightCell = data.m_heightInTiles;
    self._requiresCellPlacement = data.m_requiresCellPlacement;
    self.AddToGuidMap();
    if (data.m_position) {
        // The bounds are checked on loading as well, since a record written while its kind had no
        // definition holds an unchecked place.
        Vec3 place = kind ? Globals::WideLevelBoundsCheck(*kind, *data.m_position) : *data.m_position;
        self.SetRootPosition(place.x, place.y, place.z);
    }

    // Saved counts win if the record vouches for them, so an object with 0 of 3 taps left stays
    // used up. Otherwise the definition rolls new ones, as for a kind that gained taps after the
    // save. The !kind part also keeps the next line from reading a null definition.
    bool savedTaps = data.m_exists_tapsLeft || !kind;
    self.m_tapsLeft = savedTaps ? data.m_tapsLeft : kind->NumTaps.Random();
    self.m_startingTaps = savedTaps ? data.m_startingTaps : self.m_tapsLeft;
    self.m_onTapCostPaid = data.m_onTapCostPaid;
    if (self.IsTemporary || (taps && taps->RechargesTaps)) {
        Restore(self.m_tapRechargeTimer, data.m_tapRechargeTimer);
        Restore(self.m_tapRechargeTimeStamp, data.m_tapRechargeTimeStamp);
    }
    if (!self.IsTemporary && taps && taps->RechargesTaps) {
        // A record without a timer starts with a full period.
        if (!self.m_tapRechargeTimer) self.m_tapRechargeTimer = Timer(taps->RechargeTapEveryNSeconds);
        // The period comes from the definition even if a timer was restored: saved with 60 seconds
        // and now defined with 30, it takes 30 as its original time.
        self.m_tapRechargeTimer->SetOriginalTime(taps->RechargeTapEveryNSeconds);
        if (taps->IsOffLineRecordRechargeTap && !self.m_tapRechargeTimeStamp) self.m_tapRechargeTimeStamp = TimeStamp(int(taps->RechargeTapEveryNSeconds));
    }
    self.m_AllTapNum = data.m_AllTapNum;
    self.m_IsClickStartTap = data.m_IsStartClickTap;
    bool savedHarvest = data.m_exists_harvestCharges;
    // Same rule as for the taps, except that without saved charges an object with no definition
    // gets 0.
    self.m_harvestChargesLeft = savedHarvest ? data.m_harvestChargesLeft : kind ? kind->HarvestCharges : 0;
    self.m_startingHarvestCharges = savedHarvest ? data.m_startingHarvestCharges : self.m_harvestChargesLeft;
    // A fresh lifetime is set first and the saved stamp then replaces it. The other order would
    // give the object a new life on each load.
    if (kind && kind->DiesAfterTimeout()) self.m_deathTimerStamp = TimeStamp(*kind->LifetimeRange);
    Restore(self.m_deathTimerStamp, data.m_DeathTimeStempData);

    if (data.m_customLootData) self.SetCustomLootBundle(std::make_unique<LootBundle>(*data.m_customLootData));
    // Presence and count are kept apart: a saved 0 means a spawner with nothing left, no value
    // means no saved charges.
    self.spawnComponentExists = data.m_spawnChargesLeft.has_value();
    self.m_spawnChargesLeft = data.m_spawnChargesLeft.value_or(0);
    if (data.m_objectLabelComponent) self.SetLabel(data.m_objectLabelComponent->m_labelText);
    self.HP = data.m_hp;
    self.m_dynamicStrength = data.m_dynamicStrength.value_or(0);
    if (data.m_isBeingCarried) self.SetMatchState(MatchStateID::BeingCarried);
    self.WasDeadWhenSaved = data.m_wasDeadWhenSaved;
    // This can take the immunity away from an object that was dead when saved, but can't grant it.
    self.MakeImmuneToDeathOnCreation = self.MakeImmuneToDeathOnCreation && !data.m_wasDeadWhenSaved;

    self.buildFourCount = data.m_buildFourCount;
    self.buildExp = data.m_BuildExp;
    // A star count below 1 is raised to 1, so a record with 0 loads as 1 and one with 3 stays 3.
    // The resources car below follows the same rule.
    self.buildStar = std::max(data.m_BuildStar, 1);
    Restore(self.buildOutResourcesCD, data.m_BuildOutResourcesCD);
    // Not stored but worked out from the cooldown, so it must come after the cooldown is restored.
    self.isBuildResourcesCD = self.buildOutResourcesCD && self.buildOutResourcesCD->Going();
    self.resourcesCarExcavateRound = data.m_resourcesCarExcavateRound;
    self.resourcesCarStar = std::max(data.m_resourcesCarStar, 1);
    // A saved 0 counts as not set and becomes 3600, while 1200 stays 1200. Other kinds don't take
    // the saved time over.
    if (kind && kind->IsSuperWorker()) self.superWorkerTime = data.m_SuperWorkerTime ? data.m_SuperWorkerTime : 3600;
    self.OutputResourcesName = data.m_OutputNameList;
    self.OutIsLVDrawnList = data.m_OutIsLVDrawnList;
    self.CreatCount = data.m_CreatCount;
    self.uiActivityType = data.m_UIActivityType;
    self.uiActivityExp = data.m_UIActivityExp;
    self.activityRoleCollectCount = data.m_ActivityCollectCount;
    self.m_FishGiftExchangeName = data.m_FishExchangePrefabName;
    self.MainInitialization();
}

// ---- the dragon book ----

bool ObjectSaving::IsMergeableFromDragonBookUI() const { return Drawn().Verify() && Drawn().IsInASelectableState(); }
bool ObjectSaving::IsTypeMergeableFromDragonBook(const MatchObjectDefinition& definition) { return definition.IsAMonsterDef(); }

int ObjectSaving::CountMergesForDragonBookPIP() {
    size_t needed = Game::PreferDragonMerge5 ? 5 : 3;
    int merges = 0;
    for (auto [definition, list] : DrawnObject::DrawnObjectLists) {
        // The size test comes first for speed and for safety: it rules out an empty list before
        // front() is read.
        if (list.size() < needed || !IsTypeMergeableFromDragonBook(*list.front()->Definition)) continue;
        // The comparison adds 0 or 1, so the result counts kinds and not possible merges: seven
        // ready dragons of one kind add 1.
        merges += std::count_if(list.begin(), list.end(), [](DrawnObject* each) { return each->IsMergeableFromDragonBookUI(); }) >= 3;
    }
    return merges;
}
