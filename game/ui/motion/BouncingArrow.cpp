/*
 * Keeps a list of living arrows, shared by all scenes, and shows or hides those of one type
 * together. An arrow enters the list when it is created; Enable and Disable find it there through
 * Of. Hiding by time is done by the arrow itself, which counts down in EachFrame.
 */
#include "game/ui/motion/BouncingArrow.h"

#include "engine/host/Clock.h"
#include "engine/host/Log.h"

DESCRIBE(BouncingArrow, ArrowType, ArrowObj, showTime)

void BouncingArrow::Created() {
    // An arrow without a type could not be asked for, so it goes before it enters the list.
    if (ArrowType == HelpArrowTypeID::NONE) return Destroy();
    std::erase_if(Arrows, [](const Ref<BouncingArrow>& each) { return !each; });  // of scenes that have ended
    Arrows.push_back(*this);
}

std::vector<BouncingArrow*> BouncingArrow::Of(HelpArrowTypeID type) {
    std::vector<BouncingArrow*> found;
    for (const Ref<BouncingArrow>& each : Arrows)
        if (each && each->ArrowType == type) found.push_back(each);
    return found;
}

bool BouncingArrow::Enable(HelpArrowTypeID type, bool autoHide) {
    if (type == HelpArrowTypeID::NONE) return false;
    std::vector<BouncingArrow*> arrows = Of(type);
    for (BouncingArrow* each : arrows) {
        // A new request starts the time afresh: with 2 seconds, one repeated after 1.5 hides the
        // arrow at 3.5. A request without autoHide cancels a countdown that is running.
        if (autoHide) each->refreshTimer = Timer(each->showTime);
        each->autoHide = autoHide;
        if (each->ArrowObj) each->ArrowObj->SetActive(true);
    }
    return !arrows.empty();
}

void BouncingArrow::Disable(HelpArrowTypeID type) {
    if (type == HelpArrowTypeID::NONE) return Log::Error("Cannot request to disable arrows of type NONE.");
    for (BouncingArrow* each : Of(type)) each->Hide();
}

void BouncingArrow::DisableBelow(const SceneObject& element) {
    // Searches the element's children and not the list, so the type doesn't matter.
    for (BouncingArrow* each : element.GetAllInChildren<BouncingArrow>()) each->Hide();
}

void BouncingArrow::Hide() {
    autoHide = false;
    if (ArrowObj) ArrowObj->SetActive(false);
}

void BouncingArrow::EachFrame() {
    if (!autoHide) return;
    refreshTimer.Update(Clock::FrameTime());
    if (refreshTimer.Done()) Hide();
}
