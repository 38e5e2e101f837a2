/*
 * Wraps loot in an orb on the board and draws what it holds. The Create() overloads make the orb
 * from its prefab and fill the CustomLootBundle() of its board object, which is where the contents
 * live; the orb itself keeps only its slots and its place in the drawing order. Each addition ends
 * in Refresh(), which brings the pictures and the sell value in line with the bundle.
 * LootOrbManager::CurMaxSort is shared by the orbs and hands out their drawing places.
 */
#include "game/objects/loot/LootOrb.h"

#include "game/assets/AudioManager.h"
#include "game/assets/PrefabDB.h"
#include "game/core/Globals.h"
#include "game/core/Moments.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootOrbManager.h"
#include "game/objects/loot/LootTable.h"
#include "game/objects/touch/OnTapBehaviorDefinition.h"

DESCRIBE(LootOrb, treasureRenderer, panelUp, panelDowm)

LootOrb* LootOrb::Make() {
    // Null when the object can't be created or carries no LootOrb; the Create() overloads pass
    // that null on.
    DrawnObject* made = DrawnObject::Create("Loot_Orb_1_Root");
    return made ? made->Object().Get<LootOrb>() : nullptr;
}

DrawnObject* LootOrb::Create(const std::string& name) {
    LootOrb* orb = Make();
    if (!orb) return nullptr;
    orb->AddTreasure(name);
    return orb->m_drawnObject;
}
DrawnObject* LootOrb::Create(LootTable& table, int items) {
    LootOrb* orb = Make();
    if (!orb) return nullptr;
    for (; items > 0; --items) orb->AddTreasure(table.DropPrefab());
    return orb->m_drawnObject;
}
DrawnObject* LootOrb::Create(LootBundle& bundle) {
    LootOrb* orb = Make();
    if (!orb) return nullptr;
    orb->AddAllTreasures(bundle);
    // Emptied only after the orb has taken its copies. If no orb could be made, the bundle keeps
    // its loot.
    bundle.Clear();
    return orb->m_drawnObject;
}
DrawnObject* LootOrb::Create(const std::vector<LootBundle::Record>& records) {
    LootOrb* orb = Make();
    if (!orb) return nullptr;
    for (const auto& record : records) orb->AddTreasure(record);
    return orb->m_drawnObject;
}

DrawnObject* LootOrb::CreateFromInstance(DrawnObject& object) {
    // The object's state goes in as a single record, not as a name.
    DrawnObject* orb = Create(std::vector{object.GetSaveDataObject()});
    if (!orb) return nullptr;
    orb->SetRootPosition(object.Position2D());
    Globals::CreateFromPrefabAt("ParticleRoot_OpenChest1", object.Position());
    AudioManager::Instance()->PlayAt2("SFX_OpenLootOrb", object.Position(), 1);
    return orb;
}

const MatchObjectDefinition& LootOrb::KindOf(DrawnObject& object) {
    // An orb without names, or whose first name has no definition, counts as its own kind.
    bool isOrb = object.HasCategory(CategoryID::LootOrbs) && !object.CustomLootBundle().PrefabLoot.empty();
    const auto* held = isOrb ? MatchObjectDefinition::Find(object.CustomLootBundle().PrefabLoot.front()) : nullptr;
    return held ? *held : *object.Definition;
}

void LootOrb::Created() {
    // AddTreasure() and Refresh() go through this reference, so it has to be set before the orb is
    // filled.
    m_drawnObject = Get<DrawnObject>();
    m_drawnObject->MakeImmuneToDeathOnCreation = true;
}

void LootOrb::Started() {
    SetDefaultLootIfNeeded();
    Refresh();
}

void LootOrb::AddTreasure(const std::string& name) {
    m_drawnObject->CustomLootBundle().AddLoot(name);
    Refresh();
}
void LootOrb::AddTreasure(LootBundle::Record record) {
    m_drawnObject->CustomLootBundle().AddLoot(std::move(record));
    Refresh();
}
void LootOrb::AddAllTreasures(const LootBundle& bundle) {
    m_drawnObject->CustomLootBundle().AddLoot(bundle);
    Refresh();
}

// One that a map puts on the board fills itself.
void LootOrb::SetDefaultLootIfNeeded() {
    // Loot that is already there, from a Create() call for instance, is left as it is.
    if (m_drawnObject->HasCustomLoot() || !m_drawnObject->Definition) return;
    const auto& behavior = m_drawnObject->Definition->TapBehavior;
    if (!behavior || !behavior->CreateOnTap || !behavior->CreationCount_Range) return;
    // The number is drawn once, at the start of the loop; each piece is then a separate draw from
    // the table.
    for (int left = behavior->CreationCount_Range->Random(); left > 0; --left)
        AddTreasure(behavior->CreateOnTap.Get()->DropPrefab());
}

// The middle of what is drawn lies on the slot, no larger than there is room.
static void Show(SpriteRenderer& inSlot, const PictureRef& picture, float room) {
    // Assigned even when it is null, which clears the slot.
    inSlot.picture = picture;
    if (!picture) return;
    Vec2 size = (picture->trimMax - picture->trimMin) / picture->pixelsPerUnit;
    Vec2 middle = (picture->trimMin + picture->trimMax) * 0.5f - picture->pivot * picture->size;
    // A picture 1.5 units wide in a room of 0.75 is halved, while one smaller than the room keeps
    // its size. The 0.01 prevents a division by zero.
    float scale = std::min(room / std::max({size.x, size.y, 0.01f}), 1.0f);
    inSlot.Object().SetLocalScale(scale);
    // The middle is measured from the pivot in pixels, so it is scaled to units and moved the
    // opposite way.
    inSlot.Object().SetLocalPosition(Vec3(middle * (-scale / picture->pixelsPerUnit)));
}

void LootOrb::Refresh() {
    const LootBundle& bundle = m_drawnObject->CustomLootBundle();
    for (int i = 0; i < int(treasureRenderer.size()); ++i) {
        SpriteRenderer* slot = treasureRenderer[i];
        if (!slot) continue;
        // Slots beyond the contents are hidden. Items beyond the last slot aren't drawn but still
        // count in the sell value.
        slot->Object().SetActive(i < bundle.Count());
        if (i >= bundle.Count()) continue;
        // A lone item gets more room than one that shares the orb.
        if (const SpriteRenderer* shown = PrefabDB::GetSpriteRendererFromPrefab(bundle.GetPrefabAtIndex(i)))
            Show(*slot, shown->picture, bundle.Count() > 1 ? 0.75f : 1.1f);
    }
    if (bundle.HasLoot()) m_drawnObject->SetDynamicSellValue(bundle.GetSellValueOfLoot());
}

// ---- the order among orbs ----

void LootOrb::ChangeSort(int order) {
    // The contents and the front lie one step above the back, so each orb takes up two places.
    for (auto& slot : treasureRenderer)
        if (slot) slot->sortingOrder = order + 1;
    if (panelUp) panelUp->sortingOrder = order + 1;
    if (panelDowm) panelDowm->sortingOrder = order;
}

void LootOrb::ChangeSort() {
    curSort = LootOrbManager::CurMaxSort;
    ChangeSort(curSort);
    // Moves on by those two places: an orb that starts at 10 uses 10 and 11, and the next starts
    // at 12.
    LootOrbManager::CurMaxSort += 2;
}

void LootOrb::SlecteLootorb() {
    if (curSort >= LootOrbManager::CurMaxSort) return;
    isTempChange = true;
    // Lifts the orb over the others for a while. Neither curSort nor CurMaxSort changes, so
    // DeselectLootorb() can put it back.
    ChangeSort(LootOrbManager::CurMaxSort);
}

void LootOrb::DeselectLootorb() {
    // Does nothing unless a selection lifted the orb, and clears the mark so that a second call
    // has no effect.
    if (std::exchange(isTempChange, false)) ChangeSort(curSort);
}

static const bool sortsItself =
    Moments::ObjectAppeared.Join(ObjectTurn::LootOrbs, "loot orb's place", [](DrawnObject& object) {
        // Runs for each object that appears; those without a LootOrb are passed over.
        if (LootOrb* orb = object.Object().Get<LootOrb>()) orb->ChangeSort();
    });
