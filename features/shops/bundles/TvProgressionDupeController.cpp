/*
 * Merges on the home island or in an event area can leave a glass case beside what they made, and
 * the case sells its content while a timer runs. The merge listener makes the case, and the case's
 * creation callback starts or resumes the timer, shows the copy and feeds the meter; a tap opens
 * the offer. When time is up the case is removed and its entry marked expired. A purchased case is
 * a prefab of its own, whose tap plays the opening and puts the held object in its place. Timer,
 * saved status and purchase are all found through GetDupeId.
 */
#include "features/shops/bundles/TvProgressionDupeController.h"

#include "engine/input/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/resources/Templates.h"
#include "features/shops/bundles/BundleService.h"
#include "features/shops/bundles/Modal_ProgressionDupeOffer.h"
#include "features/shops/state/ShopSaveManager.h"
#include "game/board/Board.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/KessaryAppConfig.h"
#include "game/core/Moments.h"
#include "game/core/framework/TvServices.h"
#include "game/core/time/TimerService.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootBundle.h"
#include "game/objects/merge/ObjectMerging.h"
#include "game/objects/parts/Component_ProgressMeter.h"
#include "game/objects/touch/Component_OnTapBehavior.h"
#include "game/objects/touch/CustomCalls.h"
#include "game/save/storage/IPersistencyService.h"
#include "game/ui/motion/Timed.h"

DESCRIBE(ProgressionDupe, glass, cracks, explosionParent)

// ---- a case appears ----

bool TvProgressionDupeController::CanBeOffered() { return Templates::Has("Modal_ProgressionDupeOffer"); }

// Both calls are given the place, so a kind can have one chance in events and another at home. A
// kind without a chance there is never rolled for.
bool TvProgressionDupeController::ShouldDupe(const DrawnObject& original) {
    bool inEvent = Game::InAnEventArea();
    return original.Definition->HasDupeChance(inEvent) && Globals::Chance(original.Definition->GetDupeChance(inEvent));
}

// A kind of 2 by 1 tiles gives "ProgressionDupe_Case_2x1", or "ProgressionDupe_Case_Purchased_2x1"
// once bought. Every size that can be copied therefore needs prefabs with exactly these names.
std::string TvProgressionDupeController::GetPrefabForWidthAndHeight(const MatchObjectDefinition& kind, bool purchased) {
    return fmt::format("ProgressionDupe_Case_{}{}x{}", purchased ? "Purchased_" : "", kind.WidthInTiles(),
                       kind.HeightInTiles());
}

// Joins prefab name and GUID with nothing between them. Timers and saved entries are kept under
// this text, so another form would cut off the cases that already stand on a board.
std::string TvProgressionDupeController::GetDupeId(const DrawnObject& dupeCase) {
    return dupeCase.Definition->PrefabName + dupeCase.GUID_String();
}

void TvProgressionDupeController::CreateCase(DrawnObject& original) {
    const MatchObjectDefinition& kind = *original.Definition;
    // Room is looked for by the held object's prefab, whose footprint is also the one in the
    // case's name.
    if (!ShouldDupe(original) || Board::Instance()->BoardTooFullForByPrefabName(kind.PrefabName, original.m_IsFlip))
        return;
    // The prefab name goes in as the only loot; the offer, the copy behind the glass and the
    // opening all read it back at index 0.
    DrawnObject::CreateAndSwoopAndSetCustomLootBundle(GetPrefabForWidthAndHeight(kind, false),
                                                      original.DrawnObjectPosition2D(),
                                                      {.loot = kind.PrefabName, .isNeedFlip = original.m_IsFlip});
}

// The constant is there for its initializer, which registers the listener before the game runs.
static const bool makes =
    Moments::Merged.Join(MergeTurn::Copies, "copies in glass cases", [](const Merge& merge, DrawnObject& main) {
        if (!(Game::InAHomeArea() || Game::InAnEventArea()) || !TvProgressionDupeController::CanBeOffered()) return;
        // Each bonus object rolls for itself, and the main object last, so one merge can bring
        // several cases. A reference may be empty by now.
        for (const Ref<DrawnObject>& bonus : merge.bonuses)
            if (bonus) TvProgressionDupeController::CreateCase(*bonus);
        TvProgressionDupeController::CreateCase(main);
    });

// ---- on offer ----

static void RemoveCase(DrawnObject& dupeCase) {
    // The id is built from the case, so it is taken before the case is destroyed.
    std::string id = TvProgressionDupeController::GetDupeId(dupeCase);
    dupeCase.DestroyDrawnObject();
    TvServices::GetDB()->SetInt(id, int(BundleStatus::EXPIRED), false);
    TvServices::GetTimerService()->StopTimer(id);
}
// Its callers are still inside the case's creation or a timer callback, so the removal waits for
// the next frame. By then something else may have removed the case, hence both checks.
static Routine RemoveSoon(Ref<DrawnObject> dupeCase) {
    co_await NextFrame();
    if (dupeCase && !dupeCase->IsDying()) RemoveCase(*dupeCase);
}

static void UpdateObjectTimerBar(DrawnObject& dupeCase) {
    const TimerData* timer = TvServices::GetTimerService()->GetTimer(TvProgressionDupeController::GetDupeId(dupeCase));
    if (!timer) return;
    // An expired timer only schedules the removal; the meter is left as it was.
    if (timer->Status == EnumTimerStatus::EXPIRED) return (void)dupeCase.Run(RemoveSoon(dupeCase));
    Component_ProgressMeter* meter = dupeCase.GetProgressBar();
    // Without this a duration of zero would be divided by below.
    if (!meter || timer->Duration <= 0) return;
    // The bar shows the share that is left and so runs empty: 450 of 1800 seconds give 0.25.
    meter->SetProgress(float(timer->RemainingTime / timer->Duration));
    meter->SetLabel(ExtensionUtils::ParseTimer(int(timer->RemainingTime)));
}

// Serves new cases and those that come back with a saved timer. The timer under the case's id
// tells them apart: if there is one, its time goes on instead of starting again.
static void OnProgressionDupeCaseCreation(DrawnObject& dupeCase) {
    const std::string id = TvProgressionDupeController::GetDupeId(dupeCase);
    ITimerService& timers = *TvServices::GetTimerService();
    if (const TimerData* timer = timers.GetTimer(id)) {
        if (timer->Status == EnumTimerStatus::EXPIRED && !ShopSaveManager::HasPurchasedProgressionDupe(id))
            dupeCase.Run(RemoveSoon(dupeCase));
        // A known timer that isn't running ends it here: no copy, no meter and no listener.
        if (timer->Status != EnumTimerStatus::STARTED) return;
    } else {
        // First time for this id: the status is stored and the timer starts now, with a length
        // that depends on where the case appears.
        TvServices::GetDB()->SetInt(id, int(BundleStatus::ACTIVE), false);
        int seconds = Game::InAHomeArea() ? KessaryAppConfig::PROGRESSION_HOME_DUPE_DURATION
                                          : KessaryAppConfig::PROGRESSION_EVENT_DUPE_DURATION;
        timers.AddTimer({.ID = id, .ActivationTime = SyncTime::UtcNow(), .Duration = double(seconds)}, true);
    }
    if (auto* dupe = dupeCase.Get<ProgressionDupe>()) dupe->ShowCopy();
    dupeCase.AttachProgressBar("Ui_InWorld_TimedownMeter_Dupe", true, 0);
    // Fills the meter at once, so that it doesn't wait for the timer's next call.
    UpdateObjectTimerBar(dupeCase);
    // The old listener goes first, so that creating the case again under the same id doesn't leave
    // two of them.
    timers.RemoveListener(id);
    timers.AddListener(id, {&dupeCase, [object = Ref(&dupeCase)](auto&&...) { UpdateObjectTimerBar(*object); }});
}

static void OpenOffer(Component_OnTapBehavior& tap) {
    const std::string id = TvProgressionDupeController::GetDupeId(tap.Owner());
    const TimerData* timer = TvServices::GetTimerService()->GetTimer(id);
    // A tap does nothing when the case is bought, has no timer or has run out, even if the case
    // still stands there for a frame.
    if (ShopSaveManager::HasPurchasedProgressionDupe(id) || !timer || timer->Status == EnumTimerStatus::EXPIRED) return;
    const auto* item = MatchObjectDefinition::Find(tap.Owner().CustomLootBundle().GetPrefabAtIndex(0));
    if (item) Modal_ProgressionDupeOffer::Show(tap.Owner(), *item);
}

// ---- bought ----

// The new case takes over what the old one held before it shows it.
static const bool fills = Moments::Replaced.Join("copies in glass cases", [](DrawnObject& before, DrawnObject& after) {
    // All three conditions matter: both objects must be cases, and a new one that already has loot
    // keeps it, or it would hold the copy twice.
    if (before.Get<ProgressionDupe>() && after.Get<ProgressionDupe>() && !after.HasCustomLoot())
        after.CustomLootBundle().AddLoot(before.CustomLootBundle());
});

static void OnProgressionDupeCasePurchasedCreation(DrawnObject& dupeCase) {
    // A bought case no longer runs out, so it has no use for a meter.
    dupeCase.DetachProgressBar();
    if (auto* dupe = dupeCase.Get<ProgressionDupe>()) dupe->ShowCopy();
    dupeCase.ShowConfirmationPopup();
}

// The texts are the keys by which these functions are found, so renaming one here alone would
// break the link.
static const bool joined[]{
    CustomCalls::AddCreated("Created_ProgressionDupe_Case", OnProgressionDupeCaseCreation),
    CustomCalls::AddCreated("Created_ProgressionDupe_Case_Purchased", OnProgressionDupeCasePurchasedCreation),
    CustomCalls::AddTap("CustomCall_ProgressionDupeDialogOpen", OpenOffer),
    CustomCalls::AddTap("CustomCall_ProgressionDupePurchasedTap",
                        [](Component_OnTapBehavior& tap) {
                            if (auto* dupe = tap.Get<ProgressionDupe>()) dupe->Open();
                        }),
};

// ---- the case itself ----

void ProgressionDupe::ShowCopy() {
    DrawnObject& self = *Get<DrawnObject>();
    std::string held = self.HasCustomLoot() ? self.CustomLootBundle().GetPrefabAtIndex(0) : "";
    // The loot has to be in the case before this is called; without it the case stays empty and
    // only the log tells.
    if (held.empty()) return DebugTool::LogError("Tried to obtain prefab from loot bundle but it was empty.");
    DrawnObject* copy = DrawnObject::CreateIcon_ForInWorld(held);
    if (!copy) return;
    // It stands behind the glass, near the floor of the case.
    const Box room = Globals::GetBoundJustMainObject(self);
    const float height = 0.85f * room.Size().y;
    // Only a copy that is too tall is scaled: in a case 2 units high the limit is 1.7, and a copy
    // of 1.2 keeps its size.
    if (Globals::GetBoundJustMainObject(*copy).Size().y > height) copy->SetLocalScaleToXOnLargestSide(height);
    copy->m_root->SetParent(&Object(), false);
    copy->m_root->SetLocalPosition({held == "Hero_DragonSkull" ? 0.35f : 0, 0, 0.01f});
    // Measured after parenting and scaling, since both change the bounds. The copy then sinks
    // three quarters of the gap: in an unscaled case, 0.4 above the floor becomes 0.1.
    float above = Globals::GetBoundJustMainObject(*copy).min.y - room.min.y;
    copy->m_root->SetLocalPosition(copy->m_root->LocalPosition() - Vec3{0, 0.75f * above, 0});
    // An active collider on the copy could catch the taps that are meant for the case.
    for (Collider* each : copy->m_root->GetAllInChildren<Collider>(SceneObject::WithInactive)) each->SetEnabled(false);
}

// Further taps are ignored while the opening runs, so the object is handed out once.
void ProgressionDupe::Open() {
    if (!std::exchange(isOpening, true)) Run(AwardDupe());
}

// It ends with the case, and so with the level.
Routine ProgressionDupe::AwardDupe() {
    // The effects play for 1 second, then the glass vanishes, and 0.75 seconds later the object
    // takes the case's place.
    if (explosionParent) explosionParent->SetActive(true);
    co_await WaitSeconds(1);
    if (explosionParent) {
        // Taken off the case, the effects outlive it and remove themselves after 3 seconds.
        explosionParent->SetParent(nullptr);
        explosionParent->Add<AutoDestroy>().SetDestroyTime(3);
    }
    for (const Ref<SpriteRenderer>& each : {glass, cracks})
        if (each) each->SetEnabled(false);
    co_await WaitSeconds(0.75);
    DrawnObject& self = *Get<DrawnObject>();
    const MatchObjectDefinition* kind = MatchObjectDefinition::Find(self.CustomLootBundle().GetPrefabAtIndex(0));
    if (kind && !self.IsDying()) self.DestroyAndReplaceWith(*kind);
    isOpening = false;
}
