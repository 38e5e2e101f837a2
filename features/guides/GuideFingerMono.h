// A finger that shows again and again how something is moved.
#pragma once

#include "engine/scene/SceneObject.h"

class GuideFingerMono : public Component {
    DESCRIBED(GuideFingerMono, Component)
public:
    float moveTime = 1, delayTime = 1;  // seconds

    // From where it is, to a point of the world or of what it hangs below.
    void MoveFinger(Vec3 to, bool isLocal);

private:
    Routine Move(Vec3 from, Vec3 to, bool isLocal);
    RoutineHandle moving;
};
