#include "game/objects/touch/OnTapBehaviorDefinition.h"

#include "game/core/Globals.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootTable.h"
#include "game/objects/touch/Component_ObjectInfoBar.h"
#include "game/objects/touch/Component_OnTapBehavior.h"
#include "game/objects/touch/CustomCalls.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/GenericDialogs.h"
#include "game/ui/dialogs/PopupManager.h"

std::shared_ptr<const OnTapBehaviorDefinition> OnTapBehaviorDefinition::CreateIfHasBehaviors(const ExcelRow& row) {
    for (const char* column :
         {"On Tap: Create", "On Tap: Die", "On Tap: Particles", "On Tap: Custom Script", "On Tap: Audio"})
        if (row[column].HasValue())
            return std::shared_ptr<const OnTapBehaviorDefinition>(new OnTapBehaviorDefinition(row));
    return nullptr;
}

OnTapBehaviorDefinition::OnTapBehaviorDefinition(const ExcelRow& row) {
    auto has = [&](std::string_view column) { return row.HasColumn(column) && row[column].HasValue(); };
    if (has("On Tap: Create")) {
        CreateOnTap = LootTableRef(row["On Tap: Create"].String());
        CreationCount_Range = row["On Tap: Creation Count"].ReadRangeI();
        UseLootOrb = row["On Tap: Use Loot Orb"];
    }
    if (has("OT: Bonus List")) {
        BonusLootList = LootListDefinition::Definitions[row["OT: Bonus List"].String()];
        if (!BonusLootList) DebugTool::LogError("Could not find Loot List with ID: {}", row["OT: Bonus List"].String());
    }
    if (has("OT: Bonus Loot")) {
        BonusLoot = LootTableRef(row["OT: Bonus Loot"].String());
        BonusLootCount_Range = row["OT: Bonus Loot Count"].ReadRangeI();
    }
    if (has("OT: BL2")) {
        BonusLoot_2 = LootTableRef(row["OT: BL2"].String());
        BonusLoot_2_CountRange = row["OT: BL2 Count"].ReadRangeI();
        if (has("OT: BL2 Chance")) BonusLoot_2_Chance = row["OT: BL2 Chance"];
    }
    DieOnTap = row["On Tap: Die"];
    Event_CustomTapFunction = CustomCalls::FindTap(row["On Tap: Custom Script"].String());
    if (has("On Tap: Collect Type")) collectType = row["On Tap: Collect Type"];
    if (row.HasColumn("On Tap: Shrink")) ShrinkOnTap = row["On Tap: Shrink"];
    OnTapParticles = row["On Tap: Particles"].String();
    audioClip = row["On Tap: Audio"].String();
    if (has("Auto Tap After Num Seconds")) {
        Has_AutoTap = true;
        AutoTap_Seconds = row["Auto Tap After Num Seconds"];
    }
    if (has("On Tap: Recharge Every N Seconds")) {
        RechargeTapEveryNSeconds = row["On Tap: Recharge Every N Seconds"];
        RechargesTaps = RechargeTapEveryNSeconds > 0;
        if (!RechargesTaps) DebugTool::LogError("Found an invalid On Tap Recharge Time: {}", RechargeTapEveryNSeconds);
        if (row.HasColumn("On Tap: off-lineRecord")) IsOffLineRecordRechargeTap = row["On Tap: off-lineRecord"];
        if (row.HasColumn("On Tap: Destory Num")) DestoryTapNum = row["On Tap: Destory Num"];
        if (row.HasColumn("On Tap: Destory CreatName"))
            DestoryCreatPrefabName = row["On Tap: Destory CreatName"].String();
        if (row.HasColumn("On Tap:Need Click Start")) IsNeedClickStartTap = row["On Tap:Need Click Start"];
    }
    if (row.HasColumn("On Tap: Gem Cost")) OnTapGemCost = row["On Tap: Gem Cost"];
}

void OnTapBehaviorDefinition::ActivateTapBehavior(DrawnObject& object) const {
    if (object.OnTapRequiresPayment()) return TryCollectTapPayment(object);
    if (object.HasTapsAvailable()) {
        TapDrawnDefinitionEvent(object, true);
        Component_ObjectInfoBar::Refresh();
    } else if (object.HasCategory(CategoryID::HomeSpecialBuild))
        TapDrawnDefinitionEvent(object, false);
}

void OnTapBehaviorDefinition::TryCollectTapPayment(DrawnObject& object) const {
    Ref<DrawnObject> paid = object;
    PopupManager::Show(ModalDialogDefinition::PurchaseConfirmation(
                           ScriptLocalization::Get("Script/UnlockAsk"),
                           ScriptLocalization::Format("Script/Dialog_ConfirmUnlock_Body", object.Definition->Name()),
                           CurrencyID::Premium, OnTapGemCost, object.Definition,
                           Callback<>(&object, [paid] { paid->TapPaymentConfirmed(); })),
                       PopupAdditionMode::STACK);
}

void OnTapBehaviorDefinition::TapDrawnDefinitionEvent(DrawnObject& object, bool checkClick) const {
    Component_OnTapBehavior& taps = object.Object().GetOrAdd<Component_OnTapBehavior>();
    if (checkClick && !object.Definition->InfiniteTaps) {
        --object.m_tapsLeft;
        object.RefreshShrinkScaleFromTapOrHarvest();
    }
    taps.Tap();
}
