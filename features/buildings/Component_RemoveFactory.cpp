/*
 * Runs rounds of work on an object and hands out what they gave. Whether a round goes on and until
 * when is kept by the DrawnObject, while this component adds the worker, the effect and the number
 * of the round. A round that runs out or is sped up goes through End, which draws the gift and
 * holds it in PendingOutputs; the registered taps at the bottom release it. A stopped round skips
 * End and yields nothing.
 */
#include "features/buildings/Component_RemoveFactory.h"

#include "features/activities/blessing/BuffActivityManager.h"
#include "features/buildings/BuildingParts.h"
#include "features/buildings/ExcavateManager.h"
#include "features/buildings/SpeedUpPop.h"
#include "features/buildings/WorkerManager.h"
#include "features/gifts/GiftDefinitionManager.h"
#include "features/levels/LevelExpManager.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Globals.h"
#include "game/core/Moments.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/ObjectParts.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/PendingOutputs.h"
#include "game/objects/parts/Component_ProgressMeter.h"
#include "game/objects/touch/Component_OnTapBehavior.h"
#include "game/objects/touch/CustomCalls.h"
#include "game/objects/touch/OnTapBehaviorDefinition.h"
#include "game/save/records/LevelRecords.h"
#include "game/ui/dialogs/PopupManager.h"

DESCRIBE(Component_RemoveFactory)

// Whether a round goes on, and until when, stands in the object's own record.
SAVE_FIELDS(Component_RemoveFactory, Key(50, &R::isUseWorker))
static const bool kept =
    ObjectParts::Keep<Component_RemoveFactory>([](const MatchObjectDefinition& kind) { return kind.ExcavateID != 0; });

static const bool bringsHome = Moments::ObjectGone.Join("workers of digs", [](DrawnObject& object, DeathReasonID) {
    auto* dig = object.Get<Component_RemoveFactory>();
    // Clearing the flag in the same step keeps the worker from being sent home twice, since
    // HideWork uses it the same way.
    if (dig && std::exchange(dig->isUseWorker, false)) WorkerManager::ResetWorker();
});

// Key 50 is the one isUseWorker is saved under; both functions work on the record without a living
// object.
bool Component_RemoveFactory::HadWorker(const SaveData_DrawnObject& saved) { return saved.others.GetBool(50); }
bool Component_RemoveFactory::SendHome(SaveData_DrawnObject& saved) {
    const bool had = HadWorker(saved);
    if (had) saved.others.SetValue(50, false);
    return had;
}

DrawnObject& Component_RemoveFactory::Dug() const { return *Ref(Get<DrawnObject>()); }
bool Component_RemoveFactory::IsRunning() const { return Dug().m_IsClickStartTap; }
// 0 when no round runs, when there is no deadline, or when it has passed, so it can't tell whether
// a round is running.
int Component_RemoveFactory::LeftTime() const {
    const auto& deadline = Dug().m_tapRechargeTimeStamp;
    return IsRunning() && deadline ? std::max(deadline->SecondsLeft(), 0) : 0;
}

// ---- a round ----

// The object takes its own part of a round that ended meanwhile back as it is initialised.
void Component_RemoveFactory::Restored() {
    // Remembered here because the object clears its running mark when the round ended while the
    // game was closed. Started compares the two to notice such a round.
    wasRunning = IsRunning();
    round = Dug().m_AllTapNum;
    if (Dug().DroppedFromInstanceLoot) isUseWorker = false;  // he was sent home as it went into the orb
}
void Component_RemoveFactory::Started() {
    // Three cases: the round still goes on and its effect is shown again; it ended meanwhile and
    // its gift is drawn now; or there was none. The exchange lets an ended round give only once.
    if (IsRunning())
        ShowWork();
    else if (std::exchange(wasRunning, false))
        End();
    SetEnabled(IsRunning());
}

void Component_RemoveFactory::StartRemove(bool withWorker) {
    const ExcavateData* row = ExcavateManager::Of(Dug());
    if (!row || IsRunning()) return;
    isUseWorker = withWorker;
    // Kept from the start, because the object's own count has moved on by the time the gift is
    // drawn.
    round = Dug().m_AllTapNum;
    Dug().m_IsClickStartTap = true;
    // The time is looked up by the number of the round, except for endless producers, which use
    // the first entry each time.
    Dug().RecordTapTimeStamp(ExcavateData::Of(row->UseTime, row->IsEndless() ? 0 : Dug().m_AllTapNum));
    ShowWork();
    SetEnabled(true);
}

void Component_RemoveFactory::ShowWork() {
    DrawnObject& dug = Dug();
    // A cart shows its own dust even when a worker was sent with it. He is still marked in
    // isUseWorker and has to be freed.
    if (isUseWorker && !Get<ResourcesCar>())
        effect = WorkerManager::CreatWorkerDrawn(dug);
    else {
        const char* dust =
            Get<ResourcesCar>() ? "Particle/ParticleRoot_ResourcesCar" : "Particle/ParticleRoot_NormalExcavate";
        effect = Globals::CreateFromPrefabAt(dust, dug.Position() + Vec3(0, 0, -0.5f));
        if (effect) effect->SetParent(dug.m_root);
    }
    dug.TryRemoveTapArrow();
}

// Shared by the finished and the stopped round. The worker is freed by the flag and not by the
// effect, which may be dust or missing.
void Component_RemoveFactory::HideWork() {
    if (std::exchange(isUseWorker, false)) WorkerManager::ResetWorker();
    if (effect) WorkerManager::RecycleWorker(*effect);
    Dug().DetachProgressBar();
    SetEnabled(false);
}

void Component_RemoveFactory::EachFrame() {
    DrawnObject& dug = Dug();
    if (!IsRunning() || dug.IsDying()) return;
    int left = LeftTime();
    if (left < 1) return FinishRemove();
    if (!dug.HasProgressMeter()) dug.AttachProgressBar("Ui_InWorld_ProgressMeter_Harvest", true, 0);
    Component_ProgressMeter& meter = *dug.GetProgressBar();
    meter.SetLabel(ExtensionUtils::ParseTimer(left));
    // With 200 seconds in all and 50 left the meter shows 0.75. The lower bound of 1 keeps a zero
    // length from dividing.
    meter.SetProgress(1 - float(left) / std::max(dug.m_tapRechargeTimer->OriginalTime(), 1.0f));
    meter.ShowFreeBtn(left <= SpeedUpPop::FreeTime, {this, [this] { FinishRemove(); }});
}

// The running mark goes first, so a second call, say from a dialog that is still open, returns at
// once. End draws the gift before RechargeDone gives the tap back, so that the tap finds something
// to release.
void Component_RemoveFactory::FinishRemove() {
    if (!IsRunning()) return;
    Dug().m_IsClickStartTap = false;
    End();
    Dug().RechargeDone();
}

void Component_RemoveFactory::StopExcavate() {
    if (!IsRunning()) return;
    // The gift is drawn in End, which isn't called here.
    Dug().m_IsClickStartTap = false;
    HideWork();
}

// What it gives is decided now, and waits for the tap.
void Component_RemoveFactory::End() {
    HideWork();
    DrawnObject& dug = Dug();
    // Uses the remembered round, not the object's present count, which may already include this
    // one.
    GiftData gift =
        GiftDefinitionManager::Instance()->GetGiftData(ExcavateManager::GetExcavateID(dug, round), *dug.Definition);
    std::vector<std::string> names = gift.Draw();
    if (auto* outputs = Get<PendingOutputs>()) outputs->Hold(names, BuffActivityManager::CreatLVDrawnList(names));
}

void Component_RemoveFactory::Event_SpeedUpClicked() {
    if (!IsRunning()) return;
    if (LeftTime() <= SpeedUpPop::FreeTime) return FinishRemove();
    auto dialog = std::make_shared<SpeedUpDefinition>(
        "ExcavateSpeedPop", [self = Ref(this)] { return self ? self->LeftTime() : 0; },
        Callback<>(this, [this] { FinishRemove(); }));
    dialog->stop = {this, [this] { StopExcavate(); }};
    dialog->stopWarning = "Dialogs/Resource_ExcavateStop_Tip";
    PopupManager::Show(dialog, PopupAdditionMode::ENQUEUE);
}

// ---- the tap after a round ----

static void Wear(DrawnObject& object) {
    // A worn out object turns into the kind its tap behavior names, or disappears if there is no
    // such kind.
    const std::string& next = object.Definition->TapBehavior->DestoryCreatPrefabName;
    if (const MatchObjectDefinition* kind = MatchObjectDefinition::Find(next))
        object.DestroyAndReplaceWith(*kind);
    else
        object.DestroyDrawnObject();
}

static const bool digs = CustomCalls::AddTap("CustomCall_TapExcacate", [](Component_OnTapBehavior& tap) {
    DrawnObject& object = tap.Owner();
    const ExcavateData* row = ExcavateManager::Of(object);
    if (!row) return;
    const std::string& name = object.Definition->PrefabName;
    if (auto* outputs = object.Get<PendingOutputs>()) outputs->OutResources();
    if (row->IsEndless()) {
        // An endless producer rests after each release and returns below, so it never reaches the
        // wear at the end.
        if (auto* stars = object.Get<BuildingStars>()) stars->Rest(row->ExcavateCDSecond);
        return LevelExpManager::AddCollectExp(name, object.m_root);
    }
    const auto* car = object.Get<ResourcesCar>();
    // Steps count from zero: a cart at star 3 gives step 2, and anything else goes by the rounds
    // it has had, so the first gives step 0.
    LevelExpManager::AddExcavateExp(name, (car ? car->resourcesCarStar : object.m_AllTapNum) - 1, object.m_root);
    // Stays last, since the object is gone afterwards. With an ExcavateCount of 3 it wears out
    // once its count reaches 3; a DestoryTapNum of 0 means that it never does.
    if (tap.Behavior().DestoryTapNum != 0 && object.m_AllTapNum >= row->ExcavateCount) Wear(object);
});

static const bool clears = CustomCalls::AddTap("CustomCall_RemoveFactory", [](Component_OnTapBehavior& tap) {
    DrawnObject& object = tap.Owner();
    if (auto* outputs = object.Get<PendingOutputs>()) outputs->OutResources();
    LevelExpManager::AddExcavateExp(object.Definition->PrefabName, 0, object.m_root);
});

static const bool opens = CustomCalls::AddTap("CustomCall_TapGift", [](Component_OnTapBehavior& tap) {
    // Released before the object is destroyed, because the held outputs belong to it.
    if (auto* outputs = tap.Owner().Get<PendingOutputs>()) outputs->OutResources();
    tap.Owner().DestroyDrawnObject();
});
