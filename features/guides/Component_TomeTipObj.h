// On the board object that holds a level's tip: a question mark and an arrow until the tip has been read.
#pragma once

#include "engine/scene/SceneObject.h"

class DrawnObject;
class TomeTip;

class Component_TomeTipObj : public Component {
    DESCRIBED(Component_TomeTipObj, Component)
public:
    Ref<SceneObject> m_bouncingArrow;
    Ref<SceneObject> m_blockAllInputObject;  // takes all touches while it shows

    void DrawnObjectTapped();
    void UpdateQuestionMarkAndEffectsState();
    void CompletedTheTip();

protected:
    void Created() override;
    void Started() override { UpdateQuestionMarkAndEffectsState(); }

private:
    TomeTip* m_tomeTip = nullptr;
};
