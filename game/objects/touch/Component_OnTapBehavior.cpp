/*
 * Carries out one tap, from dropping loot to checking whether the object is used up. Tap() decides
 * how many pieces are due and lets them fall loose or in orbs; effects, the custom handler and the
 * action record follow. The number still due and the success flag are shared between Tap() and the
 * drop methods. A loose drop that finds no room clears the flag, gives the tap back and leaves the
 * rest to the next tap.
 */
#include "game/objects/touch/Component_OnTapBehavior.h"

#include "engine/render/Particles.h"
#include "game/assets/AudioManager.h"
#include "game/core/Game.h"
#include "game/core/GameActionHandler.h"
#include "game/core/Globals.h"
#include "game/core/Moments.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootBundle.h"
#include "game/objects/loot/LootOrb.h"
#include "game/objects/loot/LootTable.h"
#include "game/objects/touch/OnTapBehaviorDefinition.h"
#include "game/ui/flights/FloatingText.h"
#include "game/ui/motion/ObjectAnim.h"

DESCRIBE(Component_OnTapBehavior)

void Component_OnTapBehavior::Created() {
    m_owner = Get<DrawnObject>();
    // A plain pointer into the definition, which owns the behavior.
    m_behavior = m_owner->Definition->TapBehavior.get();
}

void Component_OnTapBehavior::Tap() {
    DrawnObject& self = *m_owner;
    // In this kind of event only the generator answers to taps.
    if (Game::InAnEventArea_Type2_ScorePuzzle() && self.Definition->PrefabName != "ScorePuzzle_Generator") return;
    m_tapBehaviorSuccess = true;
    if (m_behavior->CreateOnTap) {
        // After a tap that found no room, the next one goes on with what is still owed.
        m_lootLeftToDrop = self.CreatCount                   ? self.CreatCount
                           : m_behavior->CreationCount_Range ? m_behavior->CreationCount_Range->Random()
                                                             : 1;
        if (m_behavior->UseLootOrb)
            DropLoot_UseLootOrbs();
        else
            DropLoot_NotInOrbs();
        // If 5 are due and room runs out after 2, then 3 are kept here, and the next tap starts
        // from 3 instead of rolling again.
        self.CreatCount = m_tapBehaviorSuccess ? 0 : m_lootLeftToDrop;
    }
    if (!self.OnTapAudioOverride.empty()) AudioManager::Instance()->PlayAt(self.OnTapAudioOverride, self.Position(), 1);
    if (!m_behavior->OnTapParticles.empty()) Globals::CreateFromPrefabAt(m_behavior->OnTapParticles, self.Position());
    // What was refused for want of room pays nothing and restarts no wait.
    if (m_tapBehaviorSuccess && m_behavior->Event_CustomTapFunction)
        Guard("tap handler of " + self.Definition->PrefabName, [&] { m_behavior->Event_CustomTapFunction(*this); });
    // The handler may have ended the object; its tap counts all the same.
    if (m_tapBehaviorSuccess) GameActionHandler::RegisterAction(GameActionTypeID::Activate, &self);
    // The steps below work on the object, so they are left out once it is ending.
    if (self.IsDoomed()) return;
    if (m_tapBehaviorSuccess && self.m_tapsLeft > 0) ObjectAnim::PlayTapBehaviorJitter(self);
    if (m_tapBehaviorSuccess) self.ShowTapsLeft();
    CheckForDoneWithAllTaps();
}

void Component_OnTapBehavior::SetDropCountToItemsLeftInCustomLootBundleIfAvailable() {
    // The bundle's own count replaces whatever was rolled or still owed.
    if (m_owner->HasCustomLoot()) m_lootLeftToDrop = m_owner->CustomLootBundle().Count();
}

void Component_OnTapBehavior::DropLoot_UseLootOrbs() {
    DrawnObject& self = *m_owner;
    constexpr RangeI capacity{1, 5};
    SetDropCountToItemsLeftInCustomLootBundleIfAvailable();
    DrawnObject* orb = nullptr;
    while (m_lootLeftToDrop >= 1) {
        // Each orb takes a random share: 7 pieces may go as 4 and then the remaining 3.
        int items = std::min(m_lootLeftToDrop, capacity.Random());
        if (self.HasCustomLoot()) {
            orb = LootOrb::Create(self.CustomLootBundle());
            // One orb takes over the whole custom bundle, so nothing is left for another round.
            m_lootLeftToDrop = 0;
        } else {
            orb = LootOrb::Create(*m_behavior->CreateOnTap.Get(), items);
            m_lootLeftToDrop -= items;
        }
        if (!orb) return;
        orb->SetRootPosition(self.Position2D());
        Globals::SwoopDropToFreeMetaCell(*orb);
    }
    if (!orb) return;
    // This is the orb made last, so the bonus goes into that one only, however many were made.
    LootBundle& bundle = orb->CustomLootBundle();
    if (m_behavior->BonusLoot && m_behavior->BonusLootCount_Range)
        bundle.AddLoot(*m_behavior->BonusLoot.Get(), m_behavior->BonusLootCount_Range->Random());
    if (m_behavior->BonusLoot_2 && m_behavior->BonusLoot_2_CountRange &&
        Globals::Chance(m_behavior->BonusLoot_2_Chance))
        bundle.AddLoot(*m_behavior->BonusLoot_2.Get(), m_behavior->BonusLoot_2_CountRange->Random());
    if (m_behavior->BonusLootList) bundle.AddLoot(*m_behavior->BonusLootList);
}

void Component_OnTapBehavior::DropLoot_NotInOrbs() {
    DrawnObject& self = *m_owner;
    SetDropCountToItemsLeftInCustomLootBundleIfAvailable();
    while (m_lootLeftToDrop > 0) {
        DrawnObject* dropped = self.HasCustomLoot() ? self.CustomLootBundle().TryDrop_CheckFreeCells(self)
                                                    : m_behavior->CreateOnTap.Get()->TryDrop_CheckFreeCells(self);
        if (!dropped) {
            m_tapBehaviorSuccess = false;
            self.Deselect();
            // Leaves before the bonus, which therefore comes once, with the tap that gets the last
            // piece out.
            return RefundATap();
        }
        dropped->HightLightNewObj();
        --m_lootLeftToDrop;
    }
    DropBonus();
    // An orb that has given everything stops its particles at once.
    if (self.HasCategory(CategoryID::LootOrbs))
        for (Particles* each : self.Object().GetAllInChildren<Particles>()) each->Object().SetActive(false);
}

void Component_OnTapBehavior::DropBonus() {
    // What finds no room waits in an orb.
    auto create = [&](const std::string& name) { DrawnObject::CreateAtPointBySameName(name, m_owner->Position2D()); };
    auto roll = [&](const LootTableRef& loot, const std::optional<RangeI>& count) {
        // A missing table or count makes this 0, and nothing is rolled.
        for (int left = loot && count ? count->Random() : 0; left > 0; --left) create(loot.Get()->DropPrefab());
    };
    roll(m_behavior->BonusLoot, m_behavior->BonusLootCount_Range);
    if (m_behavior->BonusLoot_2 && Globals::Chance(m_behavior->BonusLoot_2_Chance))
        roll(m_behavior->BonusLoot_2, m_behavior->BonusLoot_2_CountRange);
    if (!m_behavior->BonusLootList) return;
    // An entry with a count of 3 creates three separate objects.
    for (const auto& item : m_behavior->BonusLootList->Items)
        for (int i = 0; i < item.count; ++i) create(item.id);
}

void Component_OnTapBehavior::RefundATap() {
    DrawnObject& self = *m_owner;
    // With endless taps there is nothing to give back, and the player isn't told about the full
    // land either.
    if (self.Definition->InfiniteTaps) return;
    FloatingText::CreateInfoText("", InfoTextColorID::Red_EmptySpeace, self);
    Moments::TipAsked("Tip_LandFull");
    ++self.m_tapsLeft;
    // The displays are brought up to date only after the count has gone up, as they read it.
    self.ShowTapsLeft();
    if (LootOrb* orb = Get<LootOrb>()) orb->Refresh();
    self.RefreshShrinkScaleFromTapOrHarvest();
}

void Component_OnTapBehavior::CheckForDoneWithAllTaps() {
    DrawnObject& self = *m_owner;
    if (self.HasTapsAvailable()) return;
    // Running out of taps ends this component in any case; only DieOnTap makes the object die with
    // it.
    if (m_behavior->DieOnTap) self.TrySetToSetToDying(DeathReasonID::Tapped);
    Destroy();
}

void Component_OnTapBehavior::PositionTapSpawn(DrawnObject& spawned) {
    // The kind that is spawned, not the spawner, chooses between the spawner's root and the place
    // where it is drawn.
    Vec2 place = spawned.Definition->SpawnAtSpawnersRoot ? m_owner->Position2D() : m_owner->DrawnObjectPosition2D();
    spawned.SetRootPosition(place.x, place.y, m_owner->Z());
    // Called once the start place is set; a piece that finds no free cell goes into an orb.
    Globals::SwoopDropToFreeMetaCell_OrShoveIntoOrb(spawned, true);
}
