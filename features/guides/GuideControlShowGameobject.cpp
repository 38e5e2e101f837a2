/*
 * Hides an object when it is created and keeps it in a shared list until TriggleShowUIObject is
 * called with its guide and its kind of moment, start or done. Each entry leaves the list once it
 * is shown.
 */
#include "features/guides/GuideControlShowGameobject.h"

#include "features/guides/GuideManager.h"

DESCRIBE(GuideControlShowGameobject, m_GuideID, isStartTriggle)

bool GuideControlShowGameobject::CanShow() const { return GuideManager::IsAlreadyGuide(m_GuideID); }

void GuideControlShowGameobject::Created() {
    // An element that comes with its guide may be created while that guide runs; the call for its
    // start is over by then, so it must stay visible.
    if (CanShow() || (isStartTriggle && GuideManager::IsRunning(m_GuideID))) return;
    guideShowObject.push_back(*this);
    Object().SetActive(false);
}

void GuideControlShowGameobject::TriggleShowUIObject(int guideID, bool isStart) {
    std::erase_if(guideShowObject, [&](const Ref<GuideControlShowGameobject>& each) {
        // The object was destroyed while it waited, as with its panel, so its entry goes too.
        if (!each) return true;
        if (each->isStartTriggle != isStart || each->m_GuideID != guideID) return false;
        each->Object().SetActive(true);
        return true;
    });
}
