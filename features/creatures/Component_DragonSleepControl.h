// Two buttons over a dragon home: one wakes who is in it, the other sends all dragons to bed. Made only where players
// may do that by hand.
#pragma once

#include "engine/scene/SceneObject.h"

class Component_MonsterHome;
class Monster;

class Component_DragonSleepControl : public Component {
    DESCRIBED(Component_DragonSleepControl, Component)
public:
    Ref<class Button> ButtonWake, ButtonForceSleeping;
    Vec3 PositionOffset{0, 0.6f, -1};

    static void CreateFor(Component_MonsterHome& home);
    void AttachTo(Component_MonsterHome& home);
    void OnWake();
    void OnForceSleeping();
    static std::vector<Monster*> GetNonSleepers();

protected:
    void EachFrame() override;

private:
    Ref<Component_MonsterHome> _target;
};
