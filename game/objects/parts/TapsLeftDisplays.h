// What shows on an object how many taps it has left, and whether it is ready: the fruit on a tree, the smoke of an
// oven.
#pragma once

#include <string>
#include <vector>

#include "engine/render/SpriteRenderer.h"

class DrawnObject;

// Hangs right below the object. Each of its children is a place for a picture of what a tap gives, as large as the box
// of its collider; pictures come and go one by one, anywhere.
//
//     <node name="Fruit"><TapsLeft_Visualizer/>
//         <node name="1" position="-0.3,0.9"><BoxCollider size="0.3,0.3" enabled="false"/></node>
//     </node>
class TapsLeft_Visualizer : public Component {
    DESCRIBED(TapsLeft_Visualizer, Component)
public:
    void TapAmountChanged();
    void ChangeTapState(bool isFull);  // no room on the board: what lies behind the first picture turns red

protected:
    void Started() override { TapAmountChanged(); }

private:
    struct Slot {
        Ref<SceneObject> locator, icon;
        bool IsShown() const { return icon && icon->IsActive(); }
    };
    bool Init();
    void ShowIcon(Slot& slot);
    std::string IconName() const;

    std::vector<Slot> slots;
    std::vector<Ref<SpriteRenderer>> LocatorBGs;
    Ref<DrawnObject> m_drawnObject;
    bool sounds = true;
};

// Shows its child "Going" while the object is busy, and "Done" once it is ready.
class TapsLeft_StateChange : public Component {
    DESCRIBED(TapsLeft_StateChange, Component)
public:
    void SetState(bool isDone);
};
