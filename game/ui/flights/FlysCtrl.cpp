/*
 * Books each object as owed, both in the panel's own list and with LootOrbManager, and then flies
 * an icon for it into the next slot. Icons come from pools in which an inactive one is free, so
 * hiding them when the panel is disabled gives them all back. Disabling also empties the list:
 * unless the scene is ending, objects of the current island go to CreatFlyPanel and those of
 * others are announced through WentElsewhere. FlyShow fills the same slots directly and books
 * nothing.
 */
#include "game/ui/flights/FlysCtrl.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/board/Level.h"
#include "game/core/DebugTool.h"
#include "game/core/Game.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootOrbManager.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(FlySlots, itemPos, cloneItem, flyTran, initSacale, inShipIconSize)
DESCRIBE(FlyShowItem, showIcon, countLabel, rareObj, epicObj)
DESCRIBE(FlysCtrl, flyShowItem, moveTime, scaleTime, flyInterval, moveEaseX, moveEaseY, showIconSize)
DESCRIBE(FlyShow)

// ---- slots ----

void FlySlots::Created() {
    cloneItem->Object().SetActive(false);
    flyTran->SetLocalScale(initSacale);
}

void FlySlots::Disabled() {
    for (SceneObject* icon : rewardItems) icon->SetActive(false);
    addIndex = 0;
}

// Free means inactive: a caller must activate the icon it got before asking again, or it gets the
// same one twice.
SceneObject& FlySlots::Free(std::vector<Ref<SceneObject>>& pool, SceneObject& original) {
    for (SceneObject* each : pool)
        if (!each->IsActive()) return *each;
    return *pool.emplace_back(SceneObject::Copy(original, original.Parent()));
}

// The index wraps, so with 4 slots the fifth icon joins the first in slot 0. There must be at
// least one slot.
void FlySlots::PutIntoSlot(SceneObject& icon) {
    SceneObject& slot = *itemPos[addIndex];
    ExtensionUtils::SetParentNormal(icon, slot);
    // An icon without a UIShowItem keeps its size and depth. For the others the slot's depth
    // replaces the one used in flight.
    if (auto* cell = icon.Get<UIShowItem>()) {
        ExtensionUtils::SetSpriteByHeight(*cell->showIcon, inShipIconSize);
        if (auto* widget = slot.Get<Widget>()) cell->showIcon->depth = widget->depth;
    }
    addIndex = (addIndex + 1) % itemPos.size();
}

// ---- what flies ----

void FlyShowItem::ShowByType(RarityID rarity) {
    UiAtlasUtils::SetSprite(*showIcon, "rarity", rarity == RarityID::Rare ? "7" : "6");
    rareObj->SetActive(rarity == RarityID::Rare);
    epicObj->SetActive(rarity == RarityID::Epic);
}

void FlysCtrl::Created() {
    FlySlots::Created();
    flyShowItem->Object().SetActive(false);
}

void FlysCtrl::AddItemInfo(const std::string& object, Vec3 start, const std::string& rewardLevel) {
    const auto* definition = MatchObjectDefinition::Find(object);
    if (!definition) return DebugTool::Log("get item null :{}", object);
    AddData(object, rewardLevel);
    Object().SetActive(true);
    ShowItem(*definition, start);
}

// The whole count is owed before the first icon starts, so closing the panel between two flights
// loses none.
void FlysCtrl::AddItemInfos(const std::string& object, Vec3 start, int count, const std::string& rewardLevel) {
    for (int i = 0; i < count; ++i) AddData(object, rewardLevel);
    Object().SetActive(true);
    Run(IShowItemFly(object, start, count));
}

void FlysCtrl::AddSelectItem(RarityID rarity, const std::string& object, Vec3 start, int count,
                             const std::string& rewardLevel) {
    for (int i = 0; i < count; ++i) AddData(object, rewardLevel);
    Object().SetActive(true);
    Run(IShowSelectItemFly(rarity, start, count));
}

// The name is taken by value because the routine runs on after its caller has returned, when a
// reference could dangle.
Routine FlysCtrl::IShowItemFly(std::string object, Vec3 start, int count) {
    for (int i = 0; i < count; ++i) {
        if (const auto* definition = MatchObjectDefinition::Find(object)) ShowItem(*definition, start);
        co_await WaitSeconds(flyInterval);
    }
}

Routine FlysCtrl::IShowSelectItemFly(RarityID rarity, Vec3 start, int count) {
    for (int i = 0; i < count; ++i) {
        SceneObject& icon = Free(flyShowItems, flyShowItem->Object());
        icon.Get<FlyShowItem>()->ShowByType(rarity);
        Fly(icon, start);
        co_await WaitSeconds(flyInterval);
    }
}

void FlysCtrl::ShowItem(const MatchObjectDefinition& definition, Vec3 start) {
    SceneObject& icon = Free(rewardItems, cloneItem->Object());
    Sprite& sprite = *icon.Get<UIShowItem>()->showIcon;
    UiAtlasUtils::SetCreateItemSprite(sprite, &definition);
    ExtensionUtils::SetSpriteByHeight(sprite, showIconSize);
    sprite.depth = 100;
    Fly(icon, start);
}

// Into the slot that is next when it lands, though it aims at the one that is next now.
void FlysCtrl::Fly(SceneObject& icon, Vec3 start) {
    ExtensionUtils::SetParentNormal(icon, Object());
    icon.SetPosition(start);
    icon.SetActive(true);
    // The picture may still be swelling from an earlier landing. It goes back to rest first, so
    // that pulses don't add up.
    Tweens::Stop(*flyTran);
    flyTran->SetLocalScale(initSacale);

    // addIndex moves on only at a landing. With the default flight of 0.5 seconds and 0.1 between
    // starts, the icons begun at 0, 0.1, 0.2, 0.3 and 0.4 all aim at one slot.
    Vec3 slot = itemPos[addIndex]->Position();
    Tweens::Stop(icon);
    // Two tweens of equal length with different easings bend the path. Only the one for Y carries
    // the landing, so it happens once.
    Tweens::MoveTo(icon, slot, moveTime, Axes::X).InWorld().Ease(moveEaseX);
    Tweens::MoveTo(icon, slot, moveTime, Axes::Y).InWorld().Ease(moveEaseY).OnEnd(this, [this, icon = Ref(icon)] {
        // An icon hidden on its way is back in the pool and must not take a slot.
        if (!icon->IsActive()) return;
        PutIntoSlot(*icon);
        ExtensionUtils::DoScaleBack(*flyTran, initSacale * 1.2f, initSacale, scaleTime);
    });
}

// ---- what is owed ----

void FlysCtrl::AddData(const std::string& object, const std::string& rewardLevel) {
    std::string island = LootOrbManager::IslandOf(rewardLevel);
    rewardByLevelDicts[island].push_back(object);
    LootOrbManager::AddLootorb(island, object);
}

void FlysCtrl::Disabled() {
    for (SceneObject* icon : flyShowItems) icon->SetActive(false);
    FlySlots::Disabled();
    AddFlyReward();
}

// When the scene ends with the panel, its island is saved already: what is owed comes with the next visit.
void FlysCtrl::AddFlyReward() {
    // Emptied before anything is handed over, so nothing is given twice. If the next check
    // returns, the entries are dropped here, but AddData has already passed them to
    // LootOrbManager.
    auto rewards = std::exchange(rewardByLevelDicts, {});
    const Level* level = Game::CurrentLevel();
    if (rewards.empty() || !level || Game::IsChangingScenes || Game::IsShuttingDown) return;
    // extract also removes the island from the map. With two objects owed on A and one on B, a
    // player on A gets two through CreatFlyPanel, and only B is announced.
    if (auto here = rewards.extract(level->ID)) LootOrbManager::CreatFlyPanel(level->ID, here.mapped());
    if (!rewards.empty()) WentElsewhere(rewards);
}

// ---- without a flight ----

void FlyShow::OnShow() {
    flyTran->SetLocalScale(initSacale);
    Object().SetActive(true);
    if (!rewardPrefabName.empty()) addIndex = 0;
    Place(rewardPrefabName);
}

void FlyShow::Place(const std::vector<std::string>& objects) {
    for (const std::string& object : objects) {
        const auto* definition = MatchObjectDefinition::Find(object);
        // An unknown name takes no slot; the next object moves up.
        if (!definition) continue;
        SceneObject& icon = Free(rewardItems, cloneItem->Object());
        UiAtlasUtils::SetCreateItemSprite(*icon.Get<UIShowItem>()->showIcon, definition);
        PutIntoSlot(icon);
        icon.SetActive(true);
    }
}
