// The chests of bundles: what they hold, a bar with the time for which they are on offer, and what a tap does.
#include "game/behaviours/components/Component_ProgressMeter.h"
#include "game/behaviours/loot/LootBundle.h"
#include "game/behaviours/loot/LootOrb.h"
#include "game/behaviours/tap/Component_OnTapBehavior.h"
#include "game/behaviours/tap/CustomCalls.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Globals.h"
#include "game/core/framework/TvServices.h"
#include "game/core/time/TimerService.h"
#include "game/objects/core/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/shops/bundles/BundleStore.h"
#include "game/shops/bundles/Modal_TimedBundle.h"
#include "game/ui/hud/Hud.h"

// The chest's prefab name alone ties it to a bundle. Null for objects that hold none, so callers
// check before they use it.
static const BundleData* BundleIn(const DrawnObject& chest) {
    return TvServices::GetBundleService()->GetBundleInChest(chest.Definition->PrefabName);
}

// An object without a bundle does not count as unpaid. ObjectMarks uses this same test through the
// hook set below.
static bool IsUnpaid(const DrawnObject& chest) {
    const BundleData* bundle = BundleIn(chest);
    return bundle && !BundleStore::IsBought(*bundle);
}

// ---- a chest appears ----

static void FillGoldChest(DrawnObject& chest) {
    IBundleService& bundles = *TvServices::GetBundleService();
    bundles.CreateLootContentsFromBundle(*bundles.GetBundle("starter_pack_goldchest_bundle"), chest);
}

// Gives an unpaid chest a bar that follows its bundle's timer. Chests that are paid for, or hold
// no bundle, get none.
static void ShowTime(DrawnObject& chest) {
    if (!IsUnpaid(chest)) return;
    // A copy, since the meter's function below runs long after this call has returned.
    const std::string id = BundleIn(chest)->ID;
    const TimerData* timer = TvServices::GetTimerService()->GetTimer(id);
    if (timer && timer->Status == EnumTimerStatus::STARTED) TvServices::GetBundleService()->ListenToBundleTimer(id);
    auto* meter = chest.AttachProgressBar("Ui_InWorld_TimedownMeter", true, 0);
    if (!meter) return;
    meter->CallOnUpdate([id](Component_ProgressMeter& meter) {
        // Looked up by id at each update instead of keeping the pointer, as the timer may have
        // stopped or gone since.
        const TimerData* timer = TvServices::GetTimerService()->GetTimer(id);
        // Asking for a duration above zero keeps the division below from dividing by zero. With a
        // quarter of the time left the bar stands at 0.25; without a running timer both bar and
        // label show zero.
        bool goesOn = timer && timer->Status == EnumTimerStatus::STARTED && timer->Duration > 0;
        meter.SetProgress(goesOn ? float(timer->RemainingTime / timer->Duration) : 0);
        meter.SetLabel(ExtensionUtils::ParseTimer(goesOn ? int(timer->RemainingTime) : 0));
    });
}

// ---- a tap ----

static void DropInOrb(DrawnObject& chest) {
    // Reads the chest's loot and position, so it has to run before the chest is destroyed. Without
    // loot, or if no orb comes of it, nothing is dropped.
    DrawnObject* orb = chest.HasCustomLoot() ? LootOrb::Create(chest.CustomLootBundle()) : nullptr;
    if (!orb) return;
    orb->SetRootPosition(chest.Position2D());
    Globals::SwoopDropToFreeMetaCell(*orb);
}

static void Credit(const BundleData& bundle, const DrawnObject& chest) {
    using enum BundleItemType;
    for (const BundleItem& each : bundle.BundleItems) {
        if (each.Type == IN_GAME_ITEM || each.Type == MONSTER) continue;
        // Whatever is neither a gem nor a stone is paid as emblems, so a new kind of currency
        // needs its own case here.
        CurrencyID currency = each.Type == GEM     ? CurrencyID::Premium
                              : each.Type == STONE ? CurrencyID::Stone
                                                   : CurrencyID::Emblems;
        Hud::Instance()->PlayCurrencyTween(currency, each.Amount, chest.Object(), true);
    }
}

// Bought, it opens; on offer, it shows what it has; afterwards, something poor is left in it.
static void TapBundleChest(Component_OnTapBehavior& tap) {
    DrawnObject& chest = tap.Owner();
    const BundleData* bundle = BundleIn(chest);
    if (!bundle) return;
    IBundleService& bundles = *TvServices::GetBundleService();
    // Payment is asked about before the timer, so a bundle that was paid for opens in full even
    // when its offer has expired.
    if (BundleStore::IsBought(*bundle)) {
        bundles.CreateLootContentsFromBundle(*bundle, chest);
        Credit(*bundle, chest);
    } else {
        const TimerData* timer = TvServices::GetTimerService()->GetTimer(bundle->ID);
        // Any timer that has not expired shows the offer and leaves the chest standing. A chest
        // without a timer is treated like an expired one.
        if (timer && timer->Status != EnumTimerStatus::EXPIRED) return Modal_TimedBundle::Show(*bundle);
        bundles.CreateLootContentsFromBundle(*bundles.GetBundle("starter_pack_expired_bundle"), chest);
    }
    // Both ways of opening have just filled the chest, and the orb takes that loot along before
    // the chest goes.
    DropInOrb(chest);
    chest.DestroyDrawnObject();
}

// The first chest of all. The starter pack's lies in it, and is on offer from now on.
static void OpenGoldChest(Component_OnTapBehavior& tap) {
    DrawnObject& chest = tap.Owner();
    // The offer begins only with a chest that has contents; an empty one just disappears.
    if (chest.HasCustomLoot()) {
        TvServices::GetBundleService()->StartBundleTimer("starter_pack_bundle", true);
        // The body is empty because the call itself drops the loot, until it reports that it can't
        // go on. The rest goes into the orb.
        while (chest.CustomLootBundle().TryDrop_CheckFreeCells(chest)) {
        }
        DropInOrb(chest);
    }
    chest.DestroyDrawnObject();
}

// Filling this array at start-up is what joins the functions to their names. The first entry sets
// a hook and compares it with null only to yield a bool like the others.
static const bool joined[]{
    (ObjectMarks::isUnpaid = IsUnpaid) != nullptr,
    CustomCalls::AddCreated("Created_GoldChest_SetCustomLootContents", FillGoldChest),
    CustomCalls::AddCreated("Created_TimeBundleChest", ShowTime),
    CustomCalls::AddCreated("Created_GoldVault_SetCustomLootContents", ShowTime),
    CustomCalls::AddTap("CustomCall_StarterPackGoldChestOpen", OpenGoldChest),
    CustomCalls::AddTap("CustomCall_StarterPackDialogOpen", TapBundleChest),
    CustomCalls::AddTap("CustomCall_TimedBundleDialogOpen", TapBundleChest),
};
