/*
 * Keeps the time and the number of daily chests taken, and shows on the plinth whether the next
 * one is ready. Both the tap and the view go by GetSecondsUntilDailyChestUnlocked(), where a
 * negative value means ready. A tap claims the chest, which moves the time and the count on, then
 * puts it on the board and saves. The view notices by itself, as it asks for the time each frame.
 */
#include "features/rewards/chests/DailyChests.h"

#include "engine/render/SpriteRenderer.h"
#include "features/rewards/eggs/TvEggBankManager.h"
#include "game/assets/PrefabDB.h"
#include "game/board/CameraManager.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/LoadSequence.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/core/time/SyncTime.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/parts/Component_ProgressMeter.h"
#include "game/objects/touch/Component_OnTapBehavior.h"
#include "game/objects/touch/CustomCalls.h"
#include "game/save/records/Shares.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/flights/FloatingText.h"
#include "game/ui/motion/Tween.h"

DESCRIBE(TvDailyChestView, Chest, LeftFlame, RightFlame, smallFlame)

using Daily = TvDailyChestsManager;

// ---- when, and which ----

static std::vector<std::string> chests;
static int64_t timeOfLastDailyChest = 0;  // file time, UTC; 0: there was none
static int totalDailyChestsReceived = 0;

static const bool joined[]{
    // The two statics are handed over by address, so changing them is enough to change what is
    // kept.
    PlayerShares::Keep(30, "the last daily chest", &timeOfLastDailyChest),
    PlayerShares::Keep(31, "daily chests", &totalDailyChestsReceived),
    LoadSequence::Join("daily chests",
                       [] {
                           // Loading again starts afresh; the order of the rows is the order in
                           // which chests come.
                           chests.clear();
                           ReadTables({"_Data_DailyChests"}, "Step",
                                      [](const ExcelRow& row) { chests.push_back(row["Chest ID"].String()); });
                       }),
};

// A clock that was ahead once doesn't hold the next one back.
double Daily::GetSecondsUntilDailyChestUnlocked() {
    // Zero stands for no chest yet, so the first one is ready at once.
    if (timeOfLastDailyChest == 0) return -1;
    Date now = SyncTime::UtcNow();
    // Asking can change the kept time. If it says 10:00 tomorrow and it is noon today, it becomes
    // noon today, and the wait is 23 hours instead of 45.
    timeOfLastDailyChest = std::min(timeOfLastDailyChest, now.ToFileTimeUtc());
    // Taken 20 hours ago: 82800 - 72000 leaves 10800 seconds. At exactly 23 hours it is 0, which
    // is not ready yet.
    return dailyChestInterval - (now - Date::FromFileTimeUtc(timeOfLastDailyChest)).TotalSeconds();
}

std::string Daily::GetIdOfNextDailyChest() {
    // With 3 rows and 7 chests received, 7 % 3 is 1, the second row. The check for no rows also
    // avoids a division by zero.
    return chests.empty() ? "" : chests[size_t(totalDailyChestsReceived) % chests.size()];
}

std::string Daily::TryClaimChest() {
    // The id is read before the count goes up, or the chest after it would be given.
    std::string chest = IsDailyChestUnlocked() ? GetIdOfNextDailyChest() : "";
    // Too early or without rows, neither the time nor the count changes.
    if (chest.empty()) return "";
    timeOfLastDailyChest = SyncTime::UtcNow().ToFileTimeUtc();
    ++totalDailyChestsReceived;
    return chest;
}

int Daily::GetTotalChestsCollected() { return totalDailyChestsReceived; }
// Makes the next chest ready as if none had been taken, but keeps the count and so the place in
// the rows.
void Daily::FastForwardToNextChest() { timeOfLastDailyChest = 0; }

// ---- the plinth ----

static const bool taps = CustomCalls::AddTap("CustomCall_OnDailyChestPlinthTapped", [](Component_OnTapBehavior& tap) {
    const auto* kind = MatchObjectDefinition::Find(Daily::TryClaimChest());
    if (!kind) return;
    // The chest and any eggs both set out from here.
    Vec2 place = tap.Owner().DrawnCenter().Flat();
    DrawnObject* chest = DrawnObject::CreateAtPointAndSwoopToFreeCell(kind->PrefabName, place);
    Tween::ShakeCamera_VerticalImpact();
    FloatingText::CreateInfoText(fmt::format("+{}!", kind->Name()), InfoTextColorID::Green, *chest,
                                 {.parentToObject = true, .moveX = true, .moveY = true, .rotate = true});
    CameraManager::Instance()->SetFollowTarget(chest, true);
    if (TvEggBankManager::IsFeatureActive())
        for (const std::string& egg :
             TvEggBankItemDropManager::TrySpawnEggBankItems(TvEggBankItemDropEvent::DailyChest))
            DrawnObject::CreateAtPointAndSwoopToFreeCell(egg, place);
    // Last, when the chest and the eggs have been created.
    TvSaveLoad::AutoSaveLevel();
});

void TvDailyChestView::Started() {
    // An icon gets no meter, which is why EachFrame() checks for one; its chest and flames are
    // still updated.
    if (Get<DrawnObject>()->IsIcon) return;
    meter = Object().Add<Component_ProgressMeter>();
    meter->Init(Chest->Object(), "Ui_InWorld_ProgressMeter_AlarmBonus", -1.9f, true);
}

void TvDailyChestView::EachFrame() {
    double left = Daily::GetSecondsUntilDailyChestUnlocked();
    // Ready is -2, as shownSecond begins at -1: the first frame differs in either case and draws.
    int second = left < 0 ? -2 : int(left);
    // Everything below runs once for each new second, and once when the chest becomes ready.
    if (second == std::exchange(shownSecond, second)) return;
    bool isThere = left < 0;
    Chest->Object().SetActive(isThere);
    // Also set while the chest is hidden, so the right one is there when it appears.
    if (const SpriteRenderer* next = PrefabDB::GetSpriteRendererFromPrefab(Daily::GetIdOfNextDailyChest()))
        Chest->picture = next->picture;
    for (SceneObject* flame : {LeftFlame.Get(), RightFlame.Get()}) flame->SetLocalScale(isThere ? 1 : smallFlame);
    if (!meter) return;
    // With 20700 seconds left it is 1 - 0.25 = 0.75. A ready chest has a negative rest and would
    // exceed 1 without the clamp.
    meter->SetProgress(float(std::clamp(1 - left / Daily::dailyChestInterval, 0.0, 1.0)));
    // Numbers the chest that is waiting, not the last one taken: after 7 it shows #8.
    meter->SetLabel(isThere ? fmt::format("{} (#{})", ScriptLocalization::Get("Script/Chest_Room_Collect"),
                                          Daily::GetTotalChestsCollected() + 1)
                            : ScriptLocalization::Format("Script/Event_Camp_Side_Button_Before",
                                                         ExtensionUtils::ParseTimer(second)));
}
