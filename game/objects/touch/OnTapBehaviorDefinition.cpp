/*
 * Builds one shared, constant description of a kind's tap from its table row, then applies it to
 * whichever object is tapped. What differs between objects, such as the taps left and whether the
 * gems were paid, stays on the object. ActivateTapBehavior, reached from
 * ObjectTaps::TriggerTapBehavior, picks between asking for payment, running the tap and doing
 * nothing, and leaves the effect itself to a Component_OnTapBehavior on the object.
 */
#include "game/objects/touch/OnTapBehaviorDefinition.h"

#include "game/core/Globals.h"
#include "game/core/tables/ReadFields.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootTable.h"
#include "game/objects/touch/Component_ObjectInfoBar.h"
#include "game/objects/touch/Component_OnTapBehavior.h"
#include "game/objects/touch/CustomCalls.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/GenericDialogs.h"
#include "game/ui/dialogs/PopupManager.h"

// These five columns alone decide: a row with just a gem cost or an automatic tap gets null, and
// TriggerTapBehavior returns early for its objects. The constructor is private, hence the plain
// new, since make_shared could not reach it.
std::shared_ptr<const OnTapBehaviorDefinition> OnTapBehaviorDefinition::CreateIfHasBehaviors(const ExcelRow& row) {
    for (const char* column :
         {"On Tap: Create", "On Tap: Die", "On Tap: Particles", "On Tap: Custom Script", "On Tap: Audio"})
        if (row[column].HasValue())
            return std::shared_ptr<const OnTapBehaviorDefinition>(new OnTapBehaviorDefinition(row));
    return nullptr;
}

OnTapBehaviorDefinition::OnTapBehaviorDefinition(const ExcelRow& row) {
    ReadLoot(row);
    DieOnTap = row["On Tap: Die"];
    Event_CustomTapFunction = CustomCalls::FindTap(row["On Tap: Custom Script"].String());
    ReadIfFilled(row, "On Tap: Collect Type", collectType);
    ReadIfPresent(row, "On Tap: Shrink", ShrinkOnTap);
    OnTapParticles = row["On Tap: Particles"].String();
    audioClip = row["On Tap: Audio"].String();
    Has_AutoTap = ReadIfFilled(row, "Auto Tap After Num Seconds", AutoTap_Seconds);
    // The columns below are read only with a recharge time filled in. A 0 is logged and leaves
    // RechargesTaps false, so InitTaps sets up no timer.
    if (ReadIfFilled(row, "On Tap: Recharge Every N Seconds", RechargeTapEveryNSeconds)) {
        RechargesTaps = RechargeTapEveryNSeconds > 0;
        if (!RechargesTaps) DebugTool::LogError("Found an invalid On Tap Recharge Time: {}", RechargeTapEveryNSeconds);
        ReadIfPresent(row, "On Tap: off-lineRecord", IsOffLineRecordRechargeTap);
        ReadIfPresent(row, "On Tap: Destory Num", DestoryTapNum);
        ReadIfPresent(row, "On Tap: Destory CreatName", DestoryCreatPrefabName);
        ReadIfPresent(row, "On Tap:Need Click Start", IsNeedClickStartTap);
    }
    ReadIfPresent(row, "On Tap: Gem Cost", OnTapGemCost);
}

// Each count is read only when its loot is named, so a count alone has no effect.
void OnTapBehaviorDefinition::ReadLoot(const ExcelRow& row) {
    std::string name;
    if (ReadIfFilled(row, "On Tap: Create", name)) {
        CreateOnTap = LootTableRef(name);
        CreationCount_Range = row["On Tap: Creation Count"].ReadRangeI();
        UseLootOrb = row["On Tap: Use Loot Orb"];
    }
    if (ReadIfFilled(row, "OT: Bonus List", name)) {
        BonusLootList = LootListDefinition::Definitions[name];
        // The pointer stays null then, and CanTap takes that as needing no places.
        if (!BonusLootList) DebugTool::LogError("Could not find Loot List with ID: {}", name);
    }
    if (ReadIfFilled(row, "OT: Bonus Loot", name)) {
        BonusLoot = LootTableRef(name);
        BonusLootCount_Range = row["OT: Bonus Loot Count"].ReadRangeI();
    }
    if (ReadIfFilled(row, "OT: BL2", name)) {
        BonusLoot_2 = LootTableRef(name);
        BonusLoot_2_CountRange = row["OT: BL2 Count"].ReadRangeI();
        ReadIfFilled(row, "OT: BL2 Chance", BonusLoot_2_Chance);
    }
}

void OnTapBehaviorDefinition::ActivateTapBehavior(DrawnObject& object) const {
    // Payment comes before the taps left, so an unpaid object loses none by being tapped.
    if (object.OnTapRequiresPayment()) return TryCollectTapPayment(object);
    if (object.HasTapsAvailable()) {
        TapDrawnDefinitionEvent(object, true);
        Component_ObjectInfoBar::Refresh();
    } else if (object.HasCategory(CategoryID::HomeSpecialBuild))
        TapDrawnDefinitionEvent(object, false);
}

// Nothing is charged here: the dialog's callback leads to TapPaymentConfirmed. The lambda holds a
// Ref of its own, so it does not lean on the parameter after this call.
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
    // The tap is spent before Tap runs, so with 3 left the effect already finds 2. A
    // HomeSpecialBuild object without taps comes with checkClick false, which keeps its count from
    // falling below 0.
    if (checkClick && !object.Definition->InfiniteTaps) {
        --object.m_tapsLeft;
        object.RefreshShrinkScaleFromTapOrHarvest();
    }
    taps.Tap();
}
