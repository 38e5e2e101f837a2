/*
 * Decides whether a tap on a board object is claimed before its ordinary behaviour. TryOpenFor()
 * walks a fixed table of pairs, a test and an action, and runs the action of the first test that
 * holds. Some tests also complete a waiting guide click, so they have a side effect and their
 * place in the table matters.
 */
#include "game/objects/interaction/TapPopups.h"

#include "game/core/Game.h"
#include "game/objects/core/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/progression/GuideManager.h"
#include "game/ui/dialogs/TipsManager.h"

namespace {

// A step of a guide that waits for a click takes the tap.
bool GuideClick() {
    // Without a waiting click nothing changes. Otherwise the click is completed here, so a second
    // call for the same tap may answer differently.
    if (!GuideManager::IsGuideClick()) return false;
    GuideManager::CompletOperationClick();
    return true;
}

bool IsRecharging(const DrawnObject& object) {
    // The time stamp may be absent, so it is tested before it is asked whether it still runs.
    return object.m_tapRechargeTimeStamp && object.m_tapRechargeTimeStamp->Going();
}

// Plain function pointers suffice because no entry captures anything; what an entry needs comes in
// through the object.
struct Popup {
    bool (*takes)(DrawnObject& object);
    void (*open)(DrawnObject& object);
};

// The first whose test holds takes the tap.
const Popup popups[] = {
    {[](DrawnObject& object) { return !object.Definition->BulidInfoSaveID.empty(); },
     [](DrawnObject&) { UNBUILT("repairs of buildings"); }},
    {[](DrawnObject& object) {
         // All three must hold: ruins with taps left, or with m_IsClickStartTap set, go on to the
         // later entries.
         return object.HasCategory(CategoryID::FactoryBreak) && !object.m_IsClickStartTap && object.m_tapsLeft == 0;
     },
     [](DrawnObject&) { UNBUILT("removing ruins"); }},
    {[](DrawnObject& object) { return object.HasCategory(CategoryID::ExcavateResource) && object.m_tapsLeft == 0; },
     [](DrawnObject&) {
         // This entry has already claimed the tap, so a waiting guide click is completed and
         // nothing opens. Where GuideClick() stands in the test instead, a completed click makes
         // the entry decline and the walk goes on.
         if (!GuideClick()) UNBUILT("excavation");
     }},
    {[](DrawnObject& object) { return object.HasCategory(CategoryID::Factory) && IsRecharging(object); },
     [](DrawnObject&) { UNBUILT("the time that a factory still takes"); }},
    {[](DrawnObject& object) { return object.Definition->GiftMenuID != 0 && !object.HasPendingOutputs(); },
     [](DrawnObject&) { UNBUILT("gift boxes"); }},
    {[](DrawnObject& object) { return object.HasCategory(CategoryID::SuperWorker) && !GuideClick(); },
     [](DrawnObject&) { UNBUILT("the time of super workers"); }},
    {[](DrawnObject& object) { return object.HasCategory(CategoryID::CollectInfo) && !GuideClick(); },
     [](DrawnObject& object) {
         // A Strength of 0 brings only a short tip.
         if (object.Definition->Strength == 0)
             TipsManager::ShowTipKey("EmptyCoinTip");
         else
             UNBUILT("the popup of what can be collected");
     }},
    {[](DrawnObject& object) { return object.Definition->ConfirmOnTap && Game::TapConfirmSettingOn; },
     [](DrawnObject& object) { object.ShowConfirmationPopup(); }},
    {[](DrawnObject& object) { return object.HasCategory(CategoryID::RoleEnd) && !GuideClick(); },
     [](DrawnObject&) { UNBUILT("food orders"); }},
    {[](DrawnObject& object) { return object.HasCategory(CategoryID::CompoundFour); },
     [](DrawnObject&) { UNBUILT("buildings of four pieces"); }},
    {[](DrawnObject& object) { return object.HasCategory(CategoryID::ActivityRole); },
     [](DrawnObject&) { UNBUILT("characters of activities"); }},
    {[](DrawnObject& object) { return object.HasCategory(CategoryID::Cap); }, [](DrawnObject&) { UNBUILT("races"); }},
    {[](DrawnObject& object) { return object.HasCategory(CategoryID::CompoundFourLast); },
     [](DrawnObject&) { UNBUILT("buildings of four pieces"); }},
    {[](DrawnObject& object) { return object.HasCategory(CategoryID::PushBall); },
     [](DrawnObject&) { UNBUILT("push balls"); }},
};

}  // namespace

bool TapPopups::TryOpenFor(DrawnObject& object) {
    // Order is priority: a recharging factory that also has ConfirmOnTap set stops at the factory
    // entry and never gets to the confirmation.
    for (const Popup& each : popups)
        if (each.takes(object)) {
            each.open(object);
            return true;
        }
    return false;
}
