/*
 * Turns board objects into save records and records back into objects. For saving, a list is
 * picked from the objects on the board and each one writes its own record. For loading, an object
 * is made by its present name, filled from the record and only then initialised. If its kind can't
 * be made, a placeholder or an orb holds the record instead, and values that no part has read
 * travel along, so a later save still has them. The dragon book's count of possible merges is kept
 * here too.
 */
#include "game/objects/ObjectSaving.h"

#include "game/board/Board.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/Moments.h"
#include "game/devtools/DEBUG.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/ObjectParts.h"
#include "game/objects/definitions/ChainNameManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootBundle.h"
#include "game/objects/loot/LootOrb.h"
#include "game/objects/parts/SpawnBehaviorDefinition.h"
#include "game/objects/touch/Component_ObjectLabel.h"
#include "game/objects/touch/OnTapBehaviorDefinition.h"
#include "game/save/records/ObjectRecord.h"
#include "game/save/records/PlayerRecord.h"
#include "game/text/ScriptLocalization.h"

DEFINE_DUTY(ObjectSaving)

static const bool kept = PlayerShares::Join(
    "the ids of objects", [](SaveData_PlayerData& data) { data.m_guidCounter = DrawnObject::s_guidCounter; },
    [](const SaveData_PlayerData& data) {
        // The counter never goes back, so ids given out before loading aren't given out again. If
        // it stands at 120 and the save says 100, it stays at 120.
        DrawnObject::s_guidCounter = std::max(DrawnObject::s_guidCounter, data.m_guidCounter);
    });

// ---- what is saved ----

bool ObjectSaving::ShouldSave() const {
    const DrawnObject& self = Drawn();
    // What flies to the HUD has been credited already.
    if (self.IsDoomed() || self.IsIcon || self.IsFlyingToUI() || self.State() == MatchStateID::BeingCarried)
        return false;
    // Dying objects are gone for the save, except monsters that were merely unsummoned.
    if (self.IsDying() && !(self.IsAMonster() && self.m_deathReason == DeathReasonID::UnSummoned)) return false;
    // Without an original definition, only a placeholder is worth saving, since it holds the
    // record of something else.
    return self.OriginalDefinition ? self.OriginalDefinition->Saves : self.IsTemporary;
}
bool ObjectSaving::ShouldSaveToLevelFile() const { return ShouldSave(); }
bool ObjectSaving::CanBringHome() const {
    return !Drawn().IsDying() && !Drawn().IsIcon && Drawn().Definition->CanTakeHome;
}

std::vector<DrawnObject*> ObjectSaving::GetSaveList() {
    std::vector<DrawnObject*> all = DrawnObject::GetAllDrawnObjects();
    std::erase_if(all, [](DrawnObject* each) { return !each->ShouldSaveToLevelFile(); });
    return all;
}
std::vector<std::shared_ptr<SaveData_DrawnObject>> ObjectSaving::GetSaveDataForAllDrawnObjects() {
    // This comes before the list is taken, so that whatever it changes on the board is still in
    // the records.
    Moments::BoardSaves();
    std::vector<std::shared_ptr<SaveData_DrawnObject>> records;
    std::vector<DrawnObject*> list = GetSaveList();
    records.reserve(list.size());
    if (DEBUG::PrintSaveLoadMessages) DebugTool::Log("SAVE: Getting Save List > {} DrawnObjects", list.size());
    for (DrawnObject* each : list) records.push_back(each->GetSaveDataObject());
    return records;
}

std::vector<DrawnObject*> ObjectSaving::GetCanBringHomeList() {
    std::vector<DrawnObject*> all = DrawnObject::GetAllDrawnObjects();
    std::erase_if(all, [](DrawnObject* each) { return !each->CanBringHome(); });
    // Monsters come first whatever their score: one with 10 stands before a chest with 500. Within
    // both groups the higher CreationScore leads, and equal ones keep their order.
    std::stable_sort(all.begin(), all.end(), [](DrawnObject* a, DrawnObject* b) {
        if (a->IsAMonster() != b->IsAMonster()) return a->IsAMonster();
        return a->Definition->CreationScore > b->Definition->CreationScore;
    });
    return all;
}

// ---- the record ----

template <class T>
static auto RecordOf(const std::optional<T>& value) {
    return value ? std::optional(value->GetSaveDataObject()) : std::nullopt;
}

// What lies above others, to merge with them, is saved beside them: on one cell there is room for one.
static Vec2 PlaceToKeep(const DrawnObject& object) {
    const MetaCell& cells = object.m_metaCell;
    if (!cells.IsOverlapObject(object)) return cells.Center;
    MetaCell beside = Board::Instance()->GetEmptyMetaCellNearWithMeta(
        cells, {.width = object.WidthInTiles(),
                .height = object.HeightInTiles(),
                .adjacency = CellAdjacencySearchTypeID::PreferAdjacent,
                .isCarpet = object.HasCategory(CategoryID::CarpetDrawn),
                .isWallDrawn = object.HasCategory(CategoryID::WallDrawn)});
    // If no free cells are found, it stays on the center it shares with the others.
    return beside ? beside.Center : cells.Center;
}

std::shared_ptr<SaveData_DrawnObject> ObjectSaving::GetSaveDataObject() {
    DrawnObject& self = Drawn();
    const MatchObjectDefinition* kind = self.OriginalDefinition;
    // A placeholder keeps what it stands for as it was.
    auto record = m_placeholderRecord ? std::make_shared<SaveData_DrawnObject>(*m_placeholderRecord)
                                      : std::make_shared<SaveData_DrawnObject>();
    SaveData_DrawnObject& data = *record;
    data.m_guid = self.GUID();
    // A placeholder may have no definition, and then its own PrefabName says what it stands for.
    data.m_prefabName = kind && !kind->PrefabName.empty() ? kind->PrefabName : self.PrefabName;
    // A copied placeholder record brings its old position along, which must not outlive an object
    // without a place to save.
    data.m_position.reset();
    if (self.HasSavablePosition()) {
        // An object on cells is saved at their center rather than where its root is at the moment,
        // so one caught in the middle of a move comes back in its cell.
        Vec3 place = self.m_metaCell ? Vec3{PlaceToKeep(self), self.Z()} : self.Position();
        data.m_position = kind ? Globals::WideLevelBoundsCheck(*kind, place) : place;
    }
    data.m_IsFlip = self.m_IsFlip;
    data.m_widthInTiles = self.WidthInTiles();
    data.m_heightInTiles = self.HeightInTiles();
    data.m_requiresCellPlacement = self.RequiresCellPlacement();
    data.m_isBeingCarried = self.State() == MatchStateID::BeingCarried;
    data.m_wasDeadWhenSaved = self.Dead();
    if (self.HasCustomLoot()) data.m_customLootData = self.CustomLootBundle().GetSaveDataObject();
    if (self.ObjectLabel && !self.ObjectLabel->Text().empty())
        data.m_objectLabelComponent = self.ObjectLabel->GetSaveDataObject();
    // Placeholders skip this part: their use, version and other keys have come with the copied
    // record. One that never had a record starts with the full health of its kind, if that is
    // known.
    if (!self.IsTemporary) {
        SaveUse(data);
        data.version = m_version;
        // The unread values have to go in first. ObjectParts::Save() adds only keys that are
        // absent, so these win over what a part would write.
        if (m_others) data.others = *m_others;
        ObjectParts::Save(self, data.others);
    } else if (!m_placeholderRecord && kind)
        data.m_hp = float(kind->StartingHP);
    return record;
}

// What is left of it. Where the record has nothing, the restored object begins anew.
void ObjectSaving::SaveUse(SaveData_DrawnObject& data) const {
    const DrawnObject& self = Drawn();
    const MatchObjectDefinition& kind = *self.OriginalDefinition;
    data.m_isOriginalObjectInitialized = self.isOriginalObjectInitialized;
    data.m_hp = self.HP;
    // The flag tells RestoreUse() whether the saved counts mean anything. If a kind gets limited
    // taps only after the save was made, the object draws new ones.
    data.m_exists_tapsLeft = kind.NumTaps.Max > 0;
    data.m_tapsLeft = self.m_tapsLeft;
    data.m_startingTaps = self.m_startingTaps;
    data.m_onTapCostPaid = self.m_onTapCostPaid;
    if (kind.TapBehavior && kind.TapBehavior->RechargesTaps) {
        data.m_tapRechargeTimer = RecordOf(self.m_tapRechargeTimer);
        data.m_tapRechargeTimeStamp = RecordOf(self.m_tapRechargeTimeStamp);
    }
    data.m_AllTapNum = self.m_AllTapNum;
    data.m_IsStartClickTap = self.m_IsClickStartTap;
    data.m_CreatCount = self.CreatCount;
    data.m_exists_harvestCharges = kind.HarvestIsExhaustible();
    data.m_harvestChargesLeft = self.m_harvestChargesLeft;
    data.m_startingHarvestCharges = self.m_startingHarvestCharges;
    // With endless spawns the field stays empty, and loading falls back on the charges of one
    // cycle.
    if (self.m_spawnComponent && !kind.SpawnDefinition->HasInfiniteSpawns())
        data.m_spawnChargesLeft = self.m_spawnChargesLeft;
    if (kind.UsesDynamicStrength) data.m_dynamicStrength = self.m_dynamicStrength;
    if (kind.DiesAfterTimeout()) data.m_DeathTimeStempData = RecordOf(self.m_deathTimerStamp);
}

std::shared_ptr<SaveData_DrawnObject> ObjectSaving::Create_SaveData(const MatchObjectDefinition& definition) {
    DrawnObject* made = DrawnObject::Create(definition.PrefabName);
    if (!made) return nullptr;
    // It never stands on the board, nor in an orb there.
    made->m_placesItself = false;
    // The record is taken after the initialisation, so it describes a finished object. Its
    // position is then cleared, because the place of this short-lived object means nothing to
    // whoever uses the record.
    made->MainInitialization();
    auto record = made->GetSaveDataObject();
    record->m_position.reset();
    made->DestroyDrawnObject_Immediate();
    return record;
}

// ---- the way back ----

// The first foundation, the pieces of Lantern Bay, and event items that live on at home have other names now, and the
// Outskirts have a bush of their own.
std::string ObjectSaving::NameToday(const std::string& saved) {
    if (saved == "Site") return "Post_End_CompoundFour";
    // The bush has a new name only in levels of the Outskirts; elsewhere it stays the same bush.
    if (const Level* level = Game::CurrentLevel(); level && level->ID.starts_with("Level_Outskirts_"))
        if (saved == "Berry_Bush") return "Hardy_Bush";
    for (int chain = 1; const char* once : {"Lantern_", "Boat_"}) {
        // The prefix must be followed by exactly one digit from 1 to 6. "Boat_3" becomes piece 3
        // of chain 2, whereas "Boat_7" and "Boat_12" go on to the checks below.
        if (saved.size() == strlen(once) + 1 && saved.starts_with(once) && saved.back() >= '1' && saved.back() <= '6')
            return ChainNameManager::GetActivityMaterialName(true, 101, chain, saved.back() - '0');
        ++chain;
    }
    // Away from home, event items keep their names.
    if (!Game::InAHomeArea() || !saved.starts_with("Event_")) return saved;
    // Drops the six characters of "Event_", so "Event_GreatPumpkin" becomes "GreatPumpkin".
    std::string plain = saved.substr(6);
    if (plain == "GreatPumpkin" || plain.starts_with("HauntedHouse_")) return plain;
    static const std::set<std::string> sold{"PileOfPumpkins",    "Pumpkin_1",         "Pumpkin_2",
                                            "Pumpkin_3",         "Halloween_Chest_1", "Halloween_Chest_2",
                                            "Halloween_Vault_1", "Halloween_Vault_2", "Halloween_Vault_3"};
    // The listed items turn into a coin: "Event_Pumpkin_2" comes back as "Magic_Coin_3_Root". An
    // event item that isn't listed keeps its full name, prefix included.
    return sold.contains(plain) ? "Magic_Coin_3_Root" : saved;
}

DrawnObject* ObjectSaving::LoadFromSave_Entity(const std::shared_ptr<SaveData_DrawnObject>& record,
                                               bool droppedFromInstanceLoot) {
    if (!record) {
        DebugTool::LogError("Save file contains prefab that no longer exists: ");
        return nullptr;
    }
    std::string name = NameToday(record->m_prefabName);
    DrawnObject* object = DrawnObject::Create(name);
    // A placeholder needs to know how much room to take, so it is made only if the record has a
    // size of at least one tile each way.
    if (!object && record->m_widthInTiles >= 1 && record->m_heightInTiles >= 1)
        object = DrawnObject::CreateTemporaryObject(name, record->m_widthInTiles, record->m_heightInTiles,
                                                    MatchObjectDefinition::Find(name));
    if (!object) {
        // It waits in an orb until its kind is known again.
        DrawnObject* orb = LootOrb::Create(std::vector{record});
        if (orb && record->m_position) orb->SetRootPosition(record->m_position->Flat());
        return orb;
    }
    object->DroppedFromInstanceLoot = droppedFromInstanceLoot;
    object->InitFromSaveData(*record);
    // The initialisation may have ended the object, and callers must not get hold of one that is
    // going away.
    if (object->IsDoomed()) return nullptr;
    // This comes after the position has been restored; it touches only free objects that lie
    // outside the board's bounds.
    object->MoveOffGridObjInBoundsIfNeeded();
    return object;
}

void ObjectSaving::InitFromSaveData(const SaveData_DrawnObject& data) {
    DrawnObject& self = Drawn();
    const MatchObjectDefinition* kind = self.OriginalDefinition;
    self.LoadedFromSave = true;
    // An id of zero means that the record has none, so the object gets a new one. Either way the
    // id must be settled before AddToGuidMap() enters it below.
    if (data.m_guid)
        self.SetGuidTo(data.m_guid);
    else
        self.ResetToNewGuid();
    self.m_IsFlip = data.m_IsFlip;
    self.WidthCell = data.m_widthInTiles;
    self.HeightCell = data.m_heightInTiles;
    self._requiresCellPlacement = data.m_requiresCellPlacement;
    self.AddToGuidMap();
    if (data.m_position) {
        Vec3 place = kind ? Globals::WideLevelBoundsCheck(*kind, *data.m_position) : *data.m_position;
        self.SetRootPosition(place.x, place.y, place.z);
    }
    if (data.m_isBeingCarried) self.SetMatchState(MatchStateID::BeingCarried);
    self.WasDeadWhenSaved = data.m_wasDeadWhenSaved;
    // An object that was dead when saved loses its immunity at creation; for the others it stays
    // as it was.
    self.MakeImmuneToDeathOnCreation = self.MakeImmuneToDeathOnCreation && !data.m_wasDeadWhenSaved;

    // The whole record is kept, and GetSaveDataObject() starts from a copy of it. Thus a kind that
    // can't be made now loses nothing by being loaded and saved again.
    if (self.IsTemporary)
        m_placeholderRecord = std::make_shared<SaveData_DrawnObject>(data);
    else {
        self.isOriginalObjectInitialized = data.m_isOriginalObjectInitialized;
        RestoreUse(data);
        m_version = data.version;
        TvSyncObject others = ObjectParts::Restore(self, data.others);
        // Null stands for nothing left over, so that most objects needn't carry an empty map.
        m_others = others.IsEmpty() ? nullptr : std::make_shared<TvSyncObject>(std::move(others));
    }
    if (data.m_objectLabelComponent) self.SetLabel(data.m_objectLabelComponent->m_labelText);
    if (data.m_customLootData) {
        self.SetCustomLootBundle(std::make_unique<LootBundle>(*data.m_customLootData));
        constexpr const char* rewards = "Script/Level_OrbRewardsLable";
        // Whether the loot is a level's reward is told from the label. Its text may have been
        // saved as the key or as the translated words, so both are compared.
        self.CustomLootBundle().IsLevelReward =
            data.m_objectLabelComponent &&
            (data.m_objectLabelComponent->m_labelText == rewards ||
             data.m_objectLabelComponent->m_labelText == ScriptLocalization::Get(rewards));
    }
    // This has to come last: the initialisation must find the id, size, place, use and parts
    // already restored.
    self.MainInitialization();
}

void ObjectSaving::RestoreUse(const SaveData_DrawnObject& data) {
    DrawnObject& self = Drawn();
    const MatchObjectDefinition& kind = *self.OriginalDefinition;
    self.HP = data.m_hp;
    // Without saved counts the taps are drawn from the kind's range, and the next line takes the
    // same number as the start. If 4 is drawn, the object has 4 of 4 taps left.
    self.m_tapsLeft = data.m_exists_tapsLeft ? data.m_tapsLeft : kind.NumTaps.Random();
    self.m_startingTaps = data.m_exists_tapsLeft ? data.m_startingTaps : self.m_tapsLeft;
    self.m_onTapCostPaid = data.m_onTapCostPaid;
    self.m_AllTapNum = data.m_AllTapNum;
    self.m_IsClickStartTap = data.m_IsStartClickTap;
    self.CreatCount = data.m_CreatCount;
    if (kind.TapBehavior && kind.TapBehavior->RechargesTaps) {
        float period = kind.TapBehavior->RechargeTapEveryNSeconds;
        // A record without a timer starts a full period.
        self.m_tapRechargeTimer = data.m_tapRechargeTimer ? Timer(*data.m_tapRechargeTimer) : Timer(period);
        // What a click starts has lengths of its own.
        if (!kind.TapBehavior->IsNeedClickStartTap) self.m_tapRechargeTimer->SetOriginalTime(period);
        if (kind.TapBehavior->IsOffLineRecordRechargeTap) {
            self.m_tapRechargeTimeStamp =
                data.m_tapRechargeTimeStamp ? TimeStamp(*data.m_tapRechargeTimeStamp) : TimeStamp(int(period));
            // The time stamp decides over the timer, so that time spent away from the game counts.
            // With a period of 60 and 25 seconds left on the stamp, the timer gets 25; with less
            // than one second left, it starts again at 60.
            int left = self.m_tapRechargeTimeStamp->SecondsLeft();
            self.m_tapRechargeTimer->SetLeft(left < 1 ? period : float(left));
        }
    }
    // Both counts hang on the same flag, so a kind that has gained limited charges since the save
    // starts with all of them.
    self.m_harvestChargesLeft = data.m_exists_harvestCharges ? data.m_harvestChargesLeft : kind.HarvestCharges;
    self.m_startingHarvestCharges = data.m_exists_harvestCharges ? data.m_startingHarvestCharges : kind.HarvestCharges;
    // Without a saved stamp, the lifetime starts anew from the kind's range.
    if (kind.DiesAfterTimeout())
        self.m_deathTimerStamp =
            data.m_DeathTimeStempData ? TimeStamp(*data.m_DeathTimeStempData) : TimeStamp(*kind.LifetimeRange);
    // The spawn definition is touched only for kinds that spawn; the others get 0.
    self.m_spawnChargesLeft =
        data.m_spawnChargesLeft.value_or(kind.SpawnsObjects() ? kind.SpawnDefinition->SpawnCycleCharges : 0);
    self.m_dynamicStrength = data.m_dynamicStrength.value_or(0);
}

// ---- the dragon book ----

bool ObjectSaving::IsMergeableFromDragonBookUI() const { return Drawn().Verify() && Drawn().IsInASelectableState(); }
bool ObjectSaving::IsTypeMergeableFromDragonBook(const MatchObjectDefinition& definition) {
    // Whatever isn't an egg qualifies only by being a monster itself.
    if (!definition.IsEgg) return definition.IsAMonsterDef();
    // Of a breed, when dragons follow it in its chain.
    for (auto [name, kind] : MatchObjectDefinition::Definitions)
        if (kind->IsAMonsterDef() && kind->ChainLocID() == definition.ChainLocID()) return true;
    return false;
}

int ObjectSaving::CountMergesForDragonBookPIP() {
    // The player's setting decides how many of a kind must be on the board before it is looked at.
    size_t needed = Game::PreferDragonMerge5 ? 5 : 3;
    int merges = 0;
    for (auto [definition, list] : DrawnObject::DrawnObjectLists) {
        // The size is tested first, so front() is never asked of an empty list. One object speaks
        // for the whole list, since the lists are kept by definition.
        if (list.size() < needed || !IsTypeMergeableFromDragonBook(*list.front()->Definition)) continue;
        // The comparison adds 0 or 1, so each kind counts once: nine dragons of one kind that are
        // all ready still make one merge.
        merges += std::count_if(list.begin(), list.end(),
                                [](DrawnObject* each) { return each->IsMergeableFromDragonBookUI(); }) >= 3;
    }
    return merges;
}
