// The chests of bundles: what they hold, a bar with the time for which they are on offer, and what a tap does.
#include "features/shops/bundles/BundleStore.h"
#include "features/shops/bundles/Modal_TimedBundle.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Globals.h"
#include "game/core/framework/TvServices.h"
#include "game/core/time/TimerService.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootBundle.h"
#include "game/objects/loot/LootOrb.h"
#include "game/objects/parts/Component_ProgressMeter.h"
#include "game/objects/touch/Component_OnTapBehavior.h"
#include "game/objects/touch/CustomCalls.h"
#include "game/text/ScriptLocalization.h"

static const BundleData* BundleIn(const DrawnObject& chest) {
    return IBundleService::Instance()->GetBundleInChest(chest.Definition->PrefabName);
}

static bool IsUnpaid(const DrawnObject& chest) {
    const BundleData* bundle = BundleIn(chest);
    return bundle && !BundleStore::IsBought(*bundle);
}

// ---- a chest appears ----

static void FillGoldChest(DrawnObject& chest) {
    IBundleService& bundles = *IBundleService::Instance();
    bundles.CreateLootContentsFromBundle(*bundles.GetBundle("starter_pack_goldchest_bundle"), chest);
}

// Once the offer is over, a tap still gives something.
static void ShowTime(DrawnObject& chest) {
    if (chest.HasCustomLoot()) return chest.ForceAddTapArrow(false);
    if (!IsUnpaid(chest)) return;
    const std::string id = BundleIn(chest)->ID;
    const TimerData* timer = TvServices::GetTimerService()->GetTimer(id);
    if (timer && timer->Status == EnumTimerStatus::STARTED) IBundleService::Instance()->ListenToBundleTimer(id);
    auto* meter = chest.AttachProgressBar("Ui_InWorld_TimedownMeter", true, 0);
    if (!meter) return;
    meter->CallOnUpdate([id](Component_ProgressMeter& meter) {
        const TimerData* timer = TvServices::GetTimerService()->GetTimer(id);
        const bool isOver = !timer || timer->Status == EnumTimerStatus::EXPIRED;
        meter.ProgressBar->Find("Header")->SetActive(!isOver);
        if (isOver) {
            meter.SetProgress(1);
            return meter.SetLabel(ScriptLocalization::Get("Script/Victory_Chest_Misc_5"));
        }
        bool goesOn = timer->Status == EnumTimerStatus::STARTED && timer->Duration > 0;
        meter.SetProgress(goesOn ? float(timer->RemainingTime / timer->Duration) : 0);
        meter.SetLabel(ExtensionUtils::ParseTimer(goesOn ? int(timer->RemainingTime) : 0));
    });
}

// ---- a tap ----

static void DropInOrb(DrawnObject& chest) {
    DrawnObject* orb = chest.HasCustomLoot() ? LootOrb::Create(chest.CustomLootBundle()) : nullptr;
    if (!orb) return;
    orb->SetRootPosition(chest.Position2D());
    Globals::SwoopDropToFreeMetaCell(*orb);
}

// What was paid for lies in it. Before, it shows what is on offer; afterwards, something poor is left.
static void TapBundleChest(Component_OnTapBehavior& tap) {
    DrawnObject& chest = tap.Owner();
    const BundleData* bundle = BundleIn(chest);
    if (!bundle) return;
    if (!chest.HasCustomLoot()) {
        const TimerData* timer = TvServices::GetTimerService()->GetTimer(bundle->ID);
        bool isOffered = timer && timer->Status != EnumTimerStatus::EXPIRED && !BundleStore::IsBought(*bundle);
        if (isOffered) return Modal_TimedBundle::Show(*bundle);
        IBundleService& bundles = *IBundleService::Instance();
        bundles.CreateLootContentsFromBundle(*bundles.GetBundle("starter_pack_expired_bundle"), chest);
    }
    DropInOrb(chest);
    chest.DestroyDrawnObject();
}

// The first chest of all. The starter pack's lies in it, and is on offer from now on, if it wasn't bought already: a
// letter may bring it to an island that was saved before.
static void OpenGoldChest(Component_OnTapBehavior& tap) {
    DrawnObject& chest = tap.Owner();
    if (chest.HasCustomLoot()) {
        IBundleService& bundles = *IBundleService::Instance();
        const BundleData& starter = *bundles.GetBundle("starter_pack_bundle");
        if (BundleStore::IsBought(starter))
            std::erase(chest.CustomLootBundle().PrefabLoot, starter.Config.InGameItemID);
        else
            bundles.StartBundleTimer(starter.ID, true);
        while (chest.CustomLootBundle().TryDrop_CheckFreeCells(chest)) {
        }
        DropInOrb(chest);
    }
    chest.DestroyDrawnObject();
}

static const bool joined[]{
    (ObjectMarks::isUnpaid = IsUnpaid) != nullptr,
    CustomCalls::AddCreated("Created_GoldChest_SetCustomLootContents", FillGoldChest),
    CustomCalls::AddCreated("Created_TimeBundleChest", ShowTime),
    CustomCalls::AddCreated("Created_GoldVault_SetCustomLootContents", ShowTime),
    CustomCalls::AddTap("CustomCall_StarterPackGoldChestOpen", OpenGoldChest),
    CustomCalls::AddTap("CustomCall_StarterPackDialogOpen", TapBundleChest),
    CustomCalls::AddTap("CustomCall_TimedBundleDialogOpen", TapBundleChest),
};
