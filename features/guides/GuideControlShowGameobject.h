// Lets an element of the UI wait for a guide: it comes when that guide starts, or once it is done.
//
//     <GuideControlShowGameobject m_GuideID="5"/>
#pragma once

#include "engine/scene/SceneObject.h"

class GuideControlShowGameobject : public Component {
    DESCRIBED(GuideControlShowGameobject, Component)
public:
    int m_GuideID = 0;
    bool isStartTriggle = false;  // it comes with its guide

    bool CanShow() const;
    void TriggerShow(int guideID) { Object().SetActive(guideID >= m_GuideID); }

    // A guide has started or was recorded: what waited for it comes.
    static void TriggleShowUIObject(int guideID, bool isStart);

protected:
    void Created() override;

private:
    static inline std::vector<Ref<GuideControlShowGameobject>> guideShowObject;
};
