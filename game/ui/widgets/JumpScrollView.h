// Glides a scroll view to one of the things in it. It lies on the view's object.
#pragma once

#include "engine/scene/SceneObject.h"

class JumpScrollView : public Component {
    DESCRIBED(JumpScrollView, Component)
public:
    // Until the target stands at the start of the window. A later jump takes the place of an earlier one.
    void JumpToTarget(SceneObject& target);
    // Or in its middle.
    void CenterJump(SceneObject& target);
    bool IsMoving() const;

private:
    Routine Jump(Ref<SceneObject> target);
    RoutineHandle jump;
};
