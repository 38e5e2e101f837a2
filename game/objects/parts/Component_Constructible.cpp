/*
 * Counts the work done on an object and, for a building site, replaces the object with its target
 * once the work time has run out. Work goes through Worked, which shows a bar and enables the
 * component; EachFrame then fills the bar and takes it away when work stops. A speed-up only
 * shortens the time left, so the site still needs a last bit of work to finish. The Buildings
 * functions find a site among DrawnObject::Buildables and reserve it for a builder.
 */
#include "game/objects/parts/Component_Constructible.h"

#include "engine/ui/Button.h"
#include "game/core/Globals.h"
#include "game/economy/Currencies.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/ObjectParts.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/parts/Component_ProgressMeter.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/PopupManager.h"
#include "game/ui/motion/Tween.h"

DESCRIBE(DragonWork)
DESCRIBE(WorkableOn)
DESCRIBE(Component_Constructible, Event_SpeedUpClicked)
SAVE_FIELDS(WorkableOn, Key(51, &R::WorkProgress))
SAVE_FIELDS(Component_Constructible, Key(10, &R::GetSaveDataObject, &R::InitFromSaveData))

// Their templates carry them.
static const bool kept =
    ObjectParts::Keep<Component_Constructible>([](const MatchObjectDefinition&) { return false; }) &&
    ObjectParts::Keep<WorkableOn>([](const MatchObjectDefinition&) { return false; });

// ---- work ----

DrawnObject& DragonWork::Site() const { return *Get<DrawnObject>(); }

// May be called with every bit of work: it sets the idle count back to zero, and attaches a bar
// only when there is none.
Component_ProgressMeter* DragonWork::Worked() {
    m_updatesSinceLastProgress = 0;
    SetEnabled(true);
    if (!m_progressMeter) m_progressMeter = Site().AttachProgressBar("Ui_InWorld_ProgressMeter_Build", false, 0);
    return m_progressMeter;
}

// After the last call of Worked the count reaches 1 and 2 with the bar still updated, and at 3 the
// bar is detached. The frame after that finds no meter and disables the component, until Worked
// enables it again.
void DragonWork::EachFrame() {
    if (!m_progressMeter) return SetEnabled(false);
    if (++m_updatesSinceLastProgress < 3) return m_progressMeter->SetProgress(PercentDone());
    Site().DetachProgressBar();
    m_progressMeter = nullptr;
}

// The sum isn't capped: with 1 needed, 0.9 plus 0.3 leaves 1.2, and PercentDone goes above 1. The
// step that completes the work doesn't renew the bar.
void WorkableOn::AddWorkProgress(float progress) {
    WorkProgress += progress;
    if (!Done()) Worked();
}

// ---- a site ----

void Component_Constructible::Init(const MatchObjectDefinition* target, float secondsOfWork, int speedUpCost) {
    m_targetDefinition = target;
    m_speedUpCost = speedUpCost;
    m_timeLeft = Timer(secondsOfWork);
    m_timeStampLeft.SetToNow();
}

// Whatever it was to become is no longer known.
void Component_Constructible::Started() {
    // Init or InitFromSaveData must therefore have set the target before this runs. Icons are
    // spared.
    if (!m_targetDefinition && !Site().IsIcon) Site().DestroyDrawnObject(DeathReasonID::Error);
}

void Component_Constructible::AddProgress(float secondsOfProgress) {
    // Work that arrives after the end must not reach FinishBuilding again, which would replace the
    // object twice.
    if (isDone) return;
    Component_ProgressMeter* meter = Worked();
    SceneObject* speedUp = meter && meter->ProgressBar ? meter->ProgressBar->Find("SpeedUp") : nullptr;
    // True only while the button is hidden, so the handler is set when the button appears and not
    // with each step of work.
    if (speedUp && !speedUp->IsActive()) {
        speedUp->SetActive(true);
        speedUp->Get<Button>()->click.Set(this, &Component_Constructible::Event_SpeedUpClicked);
    }
    m_timeLeft.Update(secondsOfProgress);
    if (m_timeLeft.Done()) FinishBuilding();
}

void Component_Constructible::FinishBuilding() {
    isDone = true;
    // Read before the object is replaced, since this component belongs to that object and may not
    // outlive it.
    bool shakes = m_spedUp;
    Site().DetachProgressBar();
    Site().DestroyAndReplaceWith(*m_targetDefinition, DrawnObject::WasConstructed);
    if (shakes) Tween::ShakeCamera();
}

void Component_Constructible::Event_SpeedUpClicked() {
    PopupManager::Show(ModalDialogDefinition::PurchaseConfirmation(
                           ScriptLocalization::Get("Script/Dialog_SpeedUpConstruction_Title"),
                           ScriptLocalization::Get("Script/Dialog_SpeedUpConstruction_Body"), CurrencyID::Premium,
                           m_speedUpCost, nullptr, {this, [this] { Event_SpeedUpConfirmed(); }}),
                       PopupAdditionMode::STACK);
}

void Component_Constructible::Event_SpeedUpConfirmed() {
    // Work can go on while the question is open, so the site may be finished by the time of the
    // answer, or already sped up. Then nothing is charged.
    if (isDone || m_spedUp) return;
    if (!Currencies::CanAfford(CurrencyID::Premium, m_speedUpCost))
        return DebugTool::LogError("Somehow confirmed a speed up when the player can't afford it. Cost: {0} | {1}",
                                   m_speedUpCost, ToText(CurrencyID::Premium));
    SpeedupComplete();
    Currencies::Charge(CurrencyID::Premium, m_speedUpCost);
}

void Component_Constructible::SpeedupComplete() {
    m_spedUp = true;
    // Never lengthens the time: 40 seconds left become 1, but 0.4 stay 0.4. AddProgress works off
    // the rest and then finishes the site.
    m_timeLeft.SetLeft(std::min(m_timeLeft.TimeLeft(), 1.0f));
}

SaveData_Constructible Component_Constructible::GetSaveDataObject() const {
    // That it was sped up isn't saved, so a site loaded during its last second finishes without
    // the camera shake.
    return {.m_targetPrefabName = m_targetDefinition ? m_targetDefinition->PrefabName : "",
            .m_timeLeft = m_timeLeft.GetSaveDataObject(),
            .m_timeStampLeft = m_timeStampLeft.GetSaveDataObject(),
            .m_speedUpCost = m_speedUpCost};
}
void Component_Constructible::InitFromSaveData(const SaveData_Constructible& data) {
    m_targetDefinition = MatchObjectDefinition::Find(data.m_targetPrefabName);
    m_speedUpCost = data.m_speedUpCost;
    // A record without a timer or time stamp leaves the present one as it is.
    if (data.m_timeLeft) m_timeLeft = Timer(*data.m_timeLeft);
    if (data.m_timeStampLeft) m_timeStampLeft = TimeStamp(*data.m_timeStampLeft);
}

// ---- for dragons ----

bool Buildings::BuildingAvailableForWork() {
    // Reserves nothing, so a builder that gets true here can still get null from
    // TryReserveABuildTarget.
    return std::any_of(DrawnObject::Buildables.begin(), DrawnObject::Buildables.end(),
                       [](DrawnObject* each) { return each->Build_IsAvailable(); });
}

DrawnObject* Buildings::TryReserveABuildTarget(DrawnObject& builder) {
    // Goes through a shuffled copy, so builders don't all try the same site first. The first site
    // that accepts the reservation wins; null means that none did.
    for (DrawnObject* each : Globals::RandomizedListCopy(DrawnObject::Buildables))
        if (each->TryReserveForBuild(builder)) return each;
    return nullptr;
}
