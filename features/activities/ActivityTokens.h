// A token that appears on the board where something is done that an event or a pass counts. A tap collects what it
// holds.
//
//     ActivityToken::CreatMainActivitySunDrawn(4, castle.Position());
#pragma once

#include "engine/scene/SceneObject.h"
#include "features/activities/UIActivityEnum.h"
#include "game/save/records/SaveFields.h"

class DrawnObject;

class ActivityToken : public Component {
    DESCRIBED(ActivityToken, Component)
public:
    UIActivityEnum uiActivityType = UIActivityEnum::无;
    int uiActivityExp = 0;
    static const SaveFields<ActivityToken> fields;

    // None without its kind.
    static DrawnObject* Create(const char* kind, UIActivityEnum activity, int exp, Vec3 place);

    // For passes: what the island's pass counts now; otherwise there is none. Both join one that lies close by.
    static void CreatActivityDrwan(UIActivityEnum activity, int exp, Vec3 place);
    // Drops of water; nothing below 1.
    static void CreatMainActivitySunDrawn(int exp, Vec3 place);

protected:
    void Started() override;
};
