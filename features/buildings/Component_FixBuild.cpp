/*
 * Runs a repair from its start to the moment the site is replaced by the finished object. All of
 * its state is in m_BuildFixInfo: the repair goes on exactly while that has a value, and the
 * deadline in it is a point in time, so nothing has to be counted while the game is closed.
 * EachFrame compares the deadline with the clock, draws the meter and finishes. A super worker's
 * seconds are taken off in a short animation first. Stopping and finishing both go through End,
 * which clears the state and frees the normal worker.
 */
#include "features/buildings/Component_FixBuild.h"

#include "engine/host/Clock.h"
#include "features/buildings/BuildingParts.h"
#include "features/buildings/SpeedUpPop.h"
#include "features/guides/GuideManager.h"
#include "features/guides/GuideSoftManager.h"
#include "features/levels/LevelExpManager.h"
#include "features/shops/menu/Component_Ui_BuildMenu.h"
#include "game/assets/AudioManager.h"
#include "game/core/Deeds.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/Moments.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/ObjectParts.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/parts/Component_ProgressMeter.h"
#include "game/save/records/LevelRecords.h"
#include "game/ui/dialogs/CommonPops.h"
#include "game/ui/dialogs/PopupManager.h"

DESCRIBE(FixBuildTag, normalWorkerTag, superWorkerTag)
DESCRIBE(Component_FixBuild)

SAVE_FIELDS(Component_FixBuild, Key(28, &R::m_BuildFixInfo))
static const bool kept = ObjectParts::Keep<Component_FixBuild>(
    [](const MatchObjectDefinition& kind) { return !kind.BulidInfoSaveID.empty(); });

// The empty type hides the whole tag, its own object included, which is why ShowFixNotice has to
// search among inactive children too.
void FixBuildTag::ShowFixBuildTag(WorkerType type) {
    Object().SetActive(type != WorkerType::空);
    if (normalWorkerTag) normalWorkerTag->SetActive(type == WorkerType::普通工人);
    if (superWorkerTag) superWorkerTag->SetActive(type == WorkerType::超级工人);
}

// However the site ends: sold, merged, replaced, put away. The component's own end doesn't tell, since it also comes
// with the scene's.
static const bool bringsHome = Moments::ObjectGone.Join("workers of repairs", [](DrawnObject& object, DeathReasonID) {
    // Taking the flag with exchange sends the worker home once only. A site that was finished has
    // already passed through End, so IsStart is false here and he isn't freed a second time.
    auto* repair = object.Get<Component_FixBuild>();
    if (repair && repair->IsStart() && std::exchange(repair->m_BuildFixInfo->m_UseNormalWorker, false))
        WorkerManager::ResetWorker();
});

// Works on the saved record alone, without a living object. Key 28 must stay the one that
// m_BuildFixInfo is saved under.
bool Component_FixBuild::HadWorker(const SaveData_DrawnObject& saved) {
    std::optional<SaveData_Constructible> repair;
    if (SaveForm::Has(saved.others, 28)) SaveForm::Take(saved.others, 28, repair);
    return repair && repair->m_UseNormalWorker;
}
// Only the worker flag changes. The whole repair is read and written back, so its target and
// deadline survive.
bool Component_FixBuild::SendHome(SaveData_DrawnObject& saved) {
    if (!HadWorker(saved)) return false;
    SaveData_Constructible repair;
    SaveForm::Take(saved.others, 28, repair);
    repair.m_UseNormalWorker = false;
    saved.others.SetValue(28, SaveData_Constructible::fields.Export(repair));
    return true;
}

DrawnObject& Component_FixBuild::Site() const { return *Ref(Get<DrawnObject>()); }
const BuildMenu_ItemDefinition* Component_FixBuild::BuildInfo() const {
    return Component_Ui_BuildMenu::FindBuildDefinition(Site().OriginalDefinition->BulidInfoSaveID);
}

// Gives 0 when the catalogue has no row. A cart at star one or two takes a base time and an
// addition that depends on the rounds it has dug, while at star three it takes the base time
// alone. Other sites use the plain BuildTime.
int Component_FixBuild::BuildSeconds() const {
    const BuildMenu_ItemDefinition* row = BuildInfo();
    if (!row) return 0;
    auto seconds = BuildMenu_ItemDefinition::Seconds;
    const auto* car = Site().HasCategory(CategoryID::ResourcesFixCar) ? Get<ResourcesCar>() : nullptr;
    if (!car) return seconds(row->BuildTime, 1);
    int rounds = car->resourcesCarExcavateRound;
    if (car->resourcesCarStar == 1) return seconds(row->BuildTime, 1) + seconds(row->AddOneTime, rounds);
    if (car->resourcesCarStar == 2) return seconds(row->BuildTimeTwo, 1) + seconds(row->AddTimeTwo, rounds);
    return seconds(row->BuildTimeThree, 1);
}

// Never negative. 0 stands both for a repair that is due and for none at all, so ask IsStart to
// tell them apart.
int Component_FixBuild::LeftTime() const {
    return IsStart() && m_BuildFixInfo->m_timeStampLeft
               ? std::max(TimeStamp(*m_BuildFixInfo->m_timeStampLeft).SecondsLeft(), 0)
               : 0;
}
// Writes into the running repair, so m_BuildFixInfo must have a value already.
void Component_FixBuild::SetDeadline(int secondsFromNow) {
    m_BuildFixInfo->m_timeStampLeft = TimeStamp(secondsFromNow).GetSaveDataObject();
}

// ---- it goes on ----

void Component_FixBuild::Restored() {
    // What waits in an orb has its worker at home.
    if (IsStart() && Site().DroppedFromInstanceLoot) m_BuildFixInfo->m_UseNormalWorker = false;
}

void Component_FixBuild::Started() {
    // The game ended while a super worker's work was shown: he is back, and the site as he found it.
    if (IsSuperWorkerSpeed()) {
        // He gets back all the seconds he brought, since none were taken off the deadline yet.
        // Without a normal worker the repair was his alone and is dropped; with one it had begun
        // before him and goes on.
        m_BuildFixInfo->m_IsSuperWorkerSpeed = false;
        ReturnSuperWorker(m_BuildFixInfo->m_SuperWorkerRecoverTime);
        if (!m_BuildFixInfo->m_UseNormalWorker) m_BuildFixInfo.reset();
    }
    SetEnabled(IsStart());
    ShowFixNotice(WorkerManager::HasAnyWorker());
}

// Does nothing when a repair is running or the catalogue names no valid result. It reports
// neither, so a caller who needs to know asks IsStart afterwards.
void Component_FixBuild::StartBuild(bool withWorker) {
    const BuildMenu_ItemDefinition* row = BuildInfo();
    if (IsStart() || !row || !row->ObjectDef) return;
    m_BuildFixInfo = SaveData_Constructible{
        .m_targetPrefabName = row->Prefab, .m_speedUpCost = row->SpeedUpCost, .m_UseNormalWorker = withWorker};
    // Comes after the assignment above, because the deadline is stored inside the new record.
    SetDeadline(BuildSeconds());
    AudioManager::Instance()->PlayAt1("SFX_FixBuild", Object());
    Deeds::Tell({.id = DeedID::StartBuilding, .kind = Site().Definition, .object = &Object()});
    ShowFixNotice(WorkerType::空);
    SetEnabled(true);
}

void Component_FixBuild::ShowMeter() {
    if (!Site().HasProgressMeter()) Site().AttachProgressBar("Ui_InWorld_ProgressMeter_Build", true, 0);
}

void Component_FixBuild::EachFrame() {
    // Nothing is shown or finished while the object isn't idle. The deadline runs on meanwhile,
    // and an overdue repair finishes on the first idle frame.
    if (!IsStart() || !Site().Idle()) return;
    // The clock may have been set back.
    if (int longest = BuildSeconds(); LeftTime() > longest) SetDeadline(longest);
    if (IsSuperWorkerSpeed()) return CountDownForSuperWorker();
    int left = LeftTime();
    if (left < 1) return FinishBuilding();
    ShowMeter();
    Component_ProgressMeter& meter = *Site().GetProgressBar();
    meter.SetLabel(ExtensionUtils::ParseTimer(left));
    // With 600 seconds in all and 150 left the meter stands at 0.75. The divisor can't be zero
    // here: the time left is at least 1 and was capped at BuildSeconds above.
    meter.SetProgress(1 - float(left) / float(BuildSeconds()));
    meter.ShowFreeBtn(left <= SpeedUpPop::FreeTime, {this, [this] { FinishBuilding(); }});
    // A tap offers a film.
    if (SceneObject* film = meter.ProgressBar ? meter.ProgressBar->Find("Film") : nullptr)
        film->SetActive(BuildUtils::CheckShowVideo(left));
}

void Component_FixBuild::SpeedBuild(int seconds) {
    // Only moves the deadline, and at most to now: 60 seconds off a remaining 40 leave 0.
    // EachFrame then does the finishing.
    if (IsStart()) SetDeadline(std::max(LeftTime() - seconds, 0));
}

void Component_FixBuild::Event_SpeedUpClicked() {
    if (!IsStart() || IsSuperWorkerSpeed()) return;
    // In the last stretch, which is free, a tap finishes at once and no dialog opens.
    if (LeftTime() <= SpeedUpPop::FreeTime) return FinishBuilding();
    // The dialog can outlast the site, so it asks for the time through a reference that may have
    // become empty, and then gets 0.
    auto dialog = std::make_shared<SpeedUpDefinition>(
        "CompleteBuildPop", [self = Ref(this)] { return self ? self->LeftTime() : 0; },
        Callback<>(this, [this] { FinishBuilding(); }));
    dialog->shorten = {this, [this](int seconds) { SpeedBuild(seconds); }};
    if (Game::InAHomeArea()) dialog->stop = {this, [this] { StopFix(); }};
    dialog->stopWarning = "Dialogs/Resource_ExcavateStop_Tip";
    const auto* car = Get<ResourcesCar>();
    // Experience steps count from zero, so a cart at star one asks for step 0. FinishBuilding
    // counts the same way, and the two must agree for the dialog to show what is given.
    dialog->experience =
        LevelExpManager::GetBuildExp(Site().Definition->PrefabName, car ? car->resourcesCarStar - 1 : 0);
    PopupManager::Show(dialog, PopupAdditionMode::STACK);
}

// ---- a super worker ----

bool Component_FixBuild::SuperWorkeSpeed(int superWorkerTime) {
    if (IsSuperWorkerSpeed() || superWorkerTime < 1) return false;
    // Without a repair this starts one that has no normal worker. If one is already running,
    // StartBuild leaves it as it is, and the super worker shortens what remains of it.
    StartBuild(false);
    if (!IsStart()) return false;
    m_BuildFixInfo->m_IsSuperWorkerSpeed = true;
    m_BuildFixInfo->m_SuperWorkerRecoverTime = superWorkerTime;
    speedFixBuildTime = 0;
    const MatchObjectDefinition* kind = Site().Definition;
    int left = LeftTime();
    Deeds::Tell({.id = DeedID::SendWorker, .kind = kind});
    // When his time equals the time left, both deeds are told: he is used up and the repair is
    // finished.
    if (left >= superWorkerTime) Deeds::Tell({.id = DeedID::SpendSuperWorker, .kind = kind});
    if (superWorkerTime >= left) Deeds::Tell({.id = DeedID::FinishWithSuperWorker, .kind = kind, .object = &Object()});
    return true;
}

// Half a second in which the time runs down.
void Component_FixBuild::CountDownForSuperWorker() {
    constexpr float seconds = 0.5f;
    // Until the animation ends the deadline isn't touched and only the label runs down. With 3600
    // seconds left and 600 brought, it slides from 3600 to 3000.
    int brought = m_BuildFixInfo->m_SuperWorkerRecoverTime;
    int left = LeftTime(), after = std::max(left - brought, 0);
    speedFixBuildTime += Clock::FrameTime() / seconds;
    ShowMeter();
    Site().GetProgressBar()->SetLabel(
        ExtensionUtils::ParseTimer(ExtensionUtils::IntLerp(float(left), float(after), speedFixBuildTime)));
    if (speedFixBuildTime < 1) return;
    m_BuildFixInfo->m_IsSuperWorkerSpeed = false;
    // He has time to spare: with 3600 brought and 600 left he comes back with 3000. If the two are
    // equal he counts as used up, the deadline is set to now, and the next frame finishes the
    // repair.
    if (brought > left) {
        ReturnSuperWorker(brought - left);
        return FinishBuilding();
    }
    // Used up, he is found again as the first of his chain.
    Vec3 place = Site().Position();
    DrawnObject::CreateInFreeCell(ChainNameManager::GetSuperWorkerChainName(1),
                                  {.shakeCamera = true, .searchCenter = &place, .swType = SwoopType::Output});
    SetDeadline(after);
}

void Component_FixBuild::ReturnSuperWorker(int seconds) {
    Vec3 place = Site().Position();
    DrawnObject* worker = DrawnObject::CreateInFreeCell(
        "SuperWorker_5", {.shakeCamera = true, .searchCenter = &place, .swType = SwoopType::Output});
    // A new super worker starts with his full time, so what he really has left must be written
    // over it. No worker may have been made, hence the test.
    if (auto* part = worker ? worker->Get<SuperWorker>() : nullptr) part->superWorkerTime = seconds;
}

// ---- its end ----

void Component_FixBuild::End() {
    // Needs a running repair. The flag is read before the record that holds it is cleared, or the
    // worker would stay away.
    bool hasWorker = m_BuildFixInfo->m_UseNormalWorker;
    m_BuildFixInfo.reset();
    SetEnabled(false);
    Site().DetachProgressBar();
    if (hasWorker) WorkerManager::ResetWorker();
}

void Component_FixBuild::StopFix() {
    if (!IsStart()) return;
    End();
    // Shown after End, because the tag stays hidden while a repair runs, and the worker has been
    // sent home by then.
    ShowFixNotice(WorkerManager::HasAnyWorker());
}

// Whatever is needed from the repair or the site's parts is read before End clears the one and the
// replacement removes the other. An unknown target counts as a stop, so the site stays and can be
// started again.
void Component_FixBuild::FinishBuilding() {
    if (!IsStart()) return;
    DrawnObject& site = Site();
    const MatchObjectDefinition& was = *site.Definition;
    const MatchObjectDefinition* target = MatchObjectDefinition::Find(m_BuildFixInfo->m_targetPrefabName);
    if (!target) return StopFix();
    const auto* car = Get<ResourcesCar>();
    int step = car ? car->resourcesCarStar - 1 : 0;

    AudioManager::Instance()->PlayAt2("SFX_CompleteFixBuild", site.Position(), 1);
    // Must come before the replacement, so that the meter is detached and the worker freed while
    // the site still exists. After that only locals and the new object are used.
    End();
    // The site is gone afterwards.
    DrawnObject* made = site.DestroyAndReplaceWith(*target, DrawnObject::WasConstructed);
    if (!made) return;
    Deeds::Tell({.id = DeedID::MakeObject, .kind = target, .object = &made->Object()});
    LevelExpManager::AddBuildExp(was, step, made->m_root);
    if (target->HasCategory(CategoryID::CompleteBuild)) {
        Globals::CreateFromPrefabAt("Particle/HouseDone", made->Position());
        if (target->HasCategory(CategoryID::Post)) CommentTipPop::AskOnce();
    }
    GuideSoftManager::CheckSoftGuide();
    GuideManager::EndDrawnObjectGuide();
}

void Component_FixBuild::ShowFixNotice(WorkerType who) {
    if (auto* tag = Object().GetInChildren<FixBuildTag>(SceneObject::WithInactive))
        tag->ShowFixBuildTag(IsStart() ? WorkerType::空 : who);
}
