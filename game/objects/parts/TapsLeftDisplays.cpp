/*
 * Keeps the pictures on an object in step with its taps, and switches its busy and ready looks.
 * TapAmountChanged() is the way in: it sets the places up on first use, works out how many
 * pictures are due, and shows or hides one at a time until the number fits. The list of slots
 * doubles as the mark that set-up is done.
 */
#include "game/objects/parts/TapsLeftDisplays.h"

#include "engine/input/Collider.h"
#include "game/assets/AudioManager.h"
#include "game/assets/PrefabDB.h"
#include "game/board/MasterObjectMover.h"
#include "game/board/land/Component_FilledWithDeath.h"
#include "game/core/Globals.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootTable.h"
#include "game/objects/loot/PendingOutputs.h"
#include "game/objects/touch/OnTapBehaviorDefinition.h"

DESCRIBE(TapsLeft_Visualizer)
DESCRIBE(TapsLeft_StateChange)

std::string TapsLeft_Visualizer::IconName() const {
    // The head of the pending outputs goes first, and the loot table's default stands in when that
    // names nothing. An empty result means that there is nothing to show.
    const auto* outputs = m_drawnObject->Get<PendingOutputs>();
    std::string held = outputs ? outputs->OutputHeadIconName() : "";
    const LootTableRef& loot = m_drawnObject->Definition->TapBehavior->CreateOnTap;
    return !held.empty() || !loot ? held : loot.Get()->GetDefaultLootPrefab();
}

bool TapsLeft_Visualizer::Init() {
    if (!slots.empty()) return true;
    m_drawnObject = Object().GetInParents<DrawnObject>();
    if (!m_drawnObject || !m_drawnObject->Definition) return false;  // a picture of the template, or not ready yet
    const MatchObjectDefinition& kind = *m_drawnObject->Definition;
    // What a dig gives is known only at its end.
    bool gives = kind.TapBehavior && (kind.ExcavateID != 0 || !IconName().empty());
    if (Object().Children().empty() || !gives) {
        Log::Error("{} has places for what its taps give, but its taps give nothing", kind.PrefabName);
        Destroy();
        return false;
    }
    for (SceneObject* locator : Object().Children()) {
        locator->SetActive(false);
        slots.push_back({locator, nullptr});
    }
    // Only the first place is searched, so red for a full board appears behind that one alone.
    for (SceneObject* behind : Object().Child(0)->Children())
        if (SpriteRenderer* picture = behind->Get<SpriteRenderer>()) LocatorBGs.push_back(picture);
    return true;
}

void TapsLeft_Visualizer::TapAmountChanged() {
    // Has to be read before Init(), which fills the slots.
    bool isFirst = slots.empty();
    if (IsDoomed() || !Init()) return;
    // What a loaded level already had comes without a sound.
    sounds = !isFirst || !(m_drawnObject->LoadedFromSave || m_drawnObject->CreatedDuringFreshMapLoad);
    m_drawnObject->GetRechargeCount();
    auto isShown = [](const Slot& slot) { return slot.IsShown(); };
    // With 3 places, 7 taps left show 3 pictures and 2 taps show 2. Without an icon name all of
    // them are hidden.
    int wanted = IconName().empty() ? 0 : std::clamp(m_drawnObject->m_tapsLeft, 0, int(slots.size()));
    for (int shown = int(std::count_if(slots.begin(), slots.end(), isShown)); shown != wanted;) {
        // Any of those whose turn it can be.
        std::vector<Slot*> free;
        // The list can't be empty here: more shown than wanted means that one is shown, and fewer
        // means that one is still hidden, as wanted never exceeds the number of places.
        for (Slot& slot : slots)
            if (slot.IsShown() == (shown > wanted)) free.push_back(&slot);
        Slot& slot = *Globals::RandomElement(free);
        if (shown > wanted) {
            slot.icon->SetActive(false);
            slot.locator->SetActive(false);
            --shown;
        } else {
            ShowIcon(slot);
            // Without this way out the count would never reach the wanted number, and the loop
            // would not end.
            if (!slot.IsShown()) return;  // there is no picture for it
            ++shown;
        }
    }
}

void TapsLeft_Visualizer::ShowIcon(Slot& slot) {
    slot.locator->SetActive(true);
    // Made once for each place and then only hidden, so a picture that comes back reuses it.
    if (!slot.icon) {
        slot.icon = HangUnder(*slot.locator, "LocatorPic");
        if (slot.icon && MasterObjectMover::Instance()->IsDraggingObject())
            for (Renderable* each : slot.icon->GetAllInChildren<Renderable>()) each->sortingOrder += 10;
        // What hangs on a dead thing looks dead, too.
        if (m_drawnObject->Dead()) m_drawnObject->DeathComponent->UpdateRendererSetAndAlignVisuals();
    }
    const SpriteRenderer* shown = PrefabDB::GetSpriteRendererFromPrefab(IconName());
    SpriteRenderer* picture = slot.icon ? slot.icon->GetInChildren<SpriteRenderer>(SceneObject::WithInactive) : nullptr;
    if (!shown || !shown->picture || !picture) return;
    picture->picture = shown->picture;
    slot.icon->SetActive(true);
    // As large as its place, with the middle of what is drawn in the middle of that.
    const Picture& drawn = *shown->picture.Get();
    const BoxCollider* box = slot.locator->Get<BoxCollider>();
    Vec2 size = drawn.trimMax - drawn.trimMin;
    // The longer side of the drawn part fills the width of the box. A box 0.3 wide and a drawn
    // part of 60 by 120 pixels at 100 per unit give 0.3 * 100 / 120 = 0.25. The 1 keeps an empty
    // picture from dividing by zero.
    float scale = (box ? box->size.x : 0.4f) * drawn.pixelsPerUnit / std::max({size.x, size.y, 1.0f});
    picture->Object().SetLocalScale(scale);
    // The distance from the drawn middle to the pivot, in pixels, becomes a shift. With the pivot
    // at 50 and the drawn part from 0 to 60, that is 50 - 30 = 20 pixels, or 0.05 at the scale
    // above.
    slot.icon->SetLocalPosition(
        Vec3{(drawn.pivot * drawn.size - (drawn.trimMin + drawn.trimMax) * 0.5f) * (scale / drawn.pixelsPerUnit)});
    if (sounds) AudioManager::Instance()->PlayAt("SFX_ObjectGrowsOrMiscAppears", m_drawnObject->Position(), 1);
    // A picture that comes up takes away the red that a full board may have left.
    ChangeTapState(false);
}

void TapsLeft_Visualizer::ChangeTapState(bool isFull) {
    for (auto& each : LocatorBGs)
        if (each) each->color = isFull ? Color{1, 0.25f, 0.2f, 1} : Color{};
}

void TapsLeft_StateChange::SetState(bool isDone) {
    // Either child may be absent; the other is still switched.
    if (SceneObject* going = Object().Find("Going")) going->SetActive(!isDone);
    if (SceneObject* done = Object().Find("Done")) done->SetActive(isDone);
}
