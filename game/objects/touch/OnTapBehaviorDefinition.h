// What a tap on objects of one kind does, as the tap columns of the object tables tell.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "game/core/tables/Range.h"
#include "game/objects/loot/LootTableRef.h"

class Component_OnTapBehavior;
class DrawnObject;
class ExcelRow;
struct LootListDefinition;

class OnTapBehaviorDefinition {
public:
    // None for a kind that a tap does nothing to.
    static std::shared_ptr<const OnTapBehaviorDefinition> CreateIfHasBehaviors(const ExcelRow& row);

    int OnTapGemCost = 0;  // once, before the first tap works at home
    bool HasOnTapGemCost() const { return OnTapGemCost > 0; }

    LootTableRef CreateOnTap;
    std::optional<RangeI> CreationCount_Range;
    bool UseLootOrb = false;
    const LootListDefinition* BonusLootList = nullptr;
    LootTableRef BonusLoot, BonusLoot_2;
    std::optional<RangeI> BonusLootCount_Range, BonusLoot_2_CountRange;
    float BonusLoot_2_Chance = 1;

    bool ShrinkOnTap = false, DieOnTap = false;
    std::string OnTapParticles, audioClip;
    const std::string& AudioClip() const { return audioClip; }
    std::function<void(Component_OnTapBehavior&)> Event_CustomTapFunction;
    int collectType = 0;  // the ingredient it is collected as

    bool Has_AutoTap = false;
    float AutoTap_Seconds = -1;
    bool RechargesTaps = false, IsNeedClickStartTap = false, IsOffLineRecordRechargeTap = false;
    float RechargeTapEveryNSeconds = 0;
    int DestoryTapNum = 0;
    std::string DestoryCreatPrefabName;

    void ActivateTapBehavior(DrawnObject& objectTapped) const;

private:
    explicit OnTapBehaviorDefinition(const ExcelRow& row);
    void ReadLoot(const ExcelRow& row);
    void TryCollectTapPayment(DrawnObject& objectTapped) const;
    void TapDrawnDefinitionEvent(DrawnObject& objectTapped, bool checkClick) const;
};
