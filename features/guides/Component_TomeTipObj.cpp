/*
 * Ties the board object of a tip to the level's TomeTip. Created looks the tip up once, and
 * Started then sets the question mark by whether it was viewed. A tap arrives through a named
 * custom call and shows the tip; CompletedTheTip lets go of the object and may destroy it. The
 * other methods do nothing when no tip was found.
 */
#include "features/guides/Component_TomeTipObj.h"

#include "features/guides/TomeTip.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/parts/ObjectContents.h"
#include "game/objects/touch/Component_OnTapBehavior.h"
#include "game/objects/touch/CustomCalls.h"

DESCRIBE(Component_TomeTipObj, m_bouncingArrow, m_blockAllInputObject)

void Component_TomeTipObj::Created() {
    const Level* level = Game::CurrentLevel();
    if (!level || !level->Data().HasTomeTip()) {
        Log::Error("TomeTipObj is reporting that there is no TomeTip set for this level in Level Data!");
        return SetEnabled(false);
    }
    // The level may name a tip that isn't in the list; then this stays null, which each later
    // method checks.
    m_tomeTip = TomeTip::Tips()[level->Data().TomeTipID];
    DebugTool::Log("教学是否打开: {0}", Game::TutorialOn);
    // A tip decides for itself whether it counts; without one the arrow goes by the tutorial
    // setting.
    bool points = level->Data().ShowArrowOnTomeTip && (m_tomeTip ? m_tomeTip->Counts() : Game::TutorialOn);
    if (m_bouncingArrow) m_bouncingArrow->SetActive(points);
}

void Component_TomeTipObj::UpdateQuestionMarkAndEffectsState() {
    if (!m_tomeTip) return;
    bool isNew = !m_tomeTip->EverViewed && m_tomeTip->Counts();
    // The search takes in inactive children, or a mark that was switched off could not be found to
    // be switched on again.
    if (auto* mark = Object().GetInChildren<Component_ObjectContainer>(SceneObject::WithInactive))
        mark->SetActive(isNew);
    // Touches are blocked for an unread tip that asks for it, and freed again once it was viewed
    // and this runs anew.
    if (m_blockAllInputObject) m_blockAllInputObject->SetActive(isNew && m_tomeTip->LockInput);
}

void Component_TomeTipObj::DrawnObjectTapped() {
    if (!m_tomeTip) return;
    m_tomeTip->Show(Get<DrawnObject>(), true);
    BouncingArrow::Disable(HelpArrowTypeID::TomeTipPointer);
}

void Component_TomeTipObj::CompletedTheTip() {
    DrawnObject* object = Get<DrawnObject>();
    if (!object) return;
    // Deselected first, so that no selection is left on an object that may be destroyed next.
    object->Deselect();
    if (m_tomeTip && m_tomeTip->DeleteOnDone) object->DestroyDrawnObject(DeathReasonID::PurposeFulfilled);
}

static const bool tapped = CustomCalls::AddTap("CustomCall_TomeTipTapped", [](Component_OnTapBehavior& tap) {
    if (auto* tip = tap.Get<Component_TomeTipObj>()) tip->DrawnObjectTapped();
});
