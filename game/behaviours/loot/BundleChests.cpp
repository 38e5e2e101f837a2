// Chests of offers: what they hold, and a bar with the time for which they can be bought.
#include "engine/text/Text.h"
#include "game/behaviours/components/Component_ProgressMeter.h"
#include "game/behaviours/loot/LootBundle.h"
#include "game/behaviours/tap/CustomCalls.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/framework/TvServices.h"
#include "game/core/time/TimerService.h"
#include "game/economy/BundleService.h"
#include "game/objects/core/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/save/storage/IPersistencyService.h"
#include "game/shops/BundleStore.h"
#include "game/shops/state/ShopSaveManager.h"

static void FillGoldChest(DrawnObject& chest) {
    // Emptied first, so that filling a chest twice doesn't double its loot. This happens before
    // the bundle is looked up, so an unknown bundle leaves the chest without custom contents.
    if (chest.HasCustomLoot()) chest.CustomLootBundle().Clear();
    const BundleData* bundle = TvServices::GetBundleService()->GetBundle("starter_pack_goldchest_bundle");
    if (!bundle) return;
    for (const BundleItem& item : bundle->BundleItems)
        if (item.Type == BundleItemType::IN_GAME_ITEM) chest.CustomLootBundle().AddLoot(item.BundleItemID);
}

// The offer is over for good, whether or not its chest is on the board.
static void StopBundleTimer(const std::string& id, double, double, EnumTimerStatus status) {
    // The listener is told of other states too; the offer ends just with this one. The id names
    // both the saved value and the timer.
    if (status != EnumTimerStatus::EXPIRED) return;
    TvServices::GetDB()->SetInt(id, 3, false);
    TvServices::GetTimerService()->StopTimer(id);
    DebugTool::Log(">>>>>>>>>>>>> StopBundleTimer > {}", id);
}

// A running timer gets its listener, and a bought offer whose timer doesn't run gets no bar. In
// the remaining cases the bar comes, even without a timer, and then stands at zero.
static void ShowTime(DrawnObject& chest, const std::string& id) {
    ITimerService& timers = *TvServices::GetTimerService();
    if (const TimerData* timer = timers.GetTimer(id)) {
        if (timer->Status == EnumTimerStatus::STARTED) {
            // Several chests can share one offer, and the timer needs the listener once.
            if (!timers.HasListener(id)) timers.AddListener(id, StopBundleTimer);
        } else if (id.starts_with("starter_pack") ? ShopSaveManager::state.DidPurchaseStarterPack
                                                  : BundleStore::IsBought(chest.Definition->PrefabName))
            return;
    }
    auto* meter = chest.AttachProgressBar("Ui_InWorld_TimedownMeter", true, 0);
    if (!meter) return;
    // The bar outlives this call, so it keeps a copy of the id and looks the timer up anew at each
    // update. With 1800 of 3600 seconds left it stands at 0.5.
    meter->CallOnUpdate([id](Component_ProgressMeter& meter) {
        const TimerData* timer = TvServices::GetTimerService()->GetTimer(id);
        // A duration of zero must not reach the division below.
        bool goesOn = timer && timer->Status == EnumTimerStatus::STARTED && timer->Duration > 0;
        meter.SetProgress(goesOn ? float(timer->RemainingTime / timer->Duration) : 0);
        meter.SetLabel(ExtensionUtils::ParseTimer(goesOn ? int(timer->RemainingTime) : 0));
    });
}

// The array is there for its initialisers, which join the functions to their names at start. Time
// chests use their prefab's name in lower case as the timer's id, the vault a fixed one.
static const bool joined[]{
    CustomCalls::AddCreated("Created_GoldChest_SetCustomLootContents", FillGoldChest),
    CustomCalls::AddCreated("Created_TimeBundleChest",
                            [](DrawnObject& chest) { ShowTime(chest, Text::ToLower(chest.Definition->PrefabName)); }),
    CustomCalls::AddCreated("Created_GoldVault_SetCustomLootContents",
                            [](DrawnObject& vault) { ShowTime(vault, "starter_pack_bundle"); }),
};
