// A flat view into the world. The object's place is its centre.
#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Vector.h"

class Camera : public Component {
    DESCRIBED(Camera, Component)
public:
    float size = 1;                             // half the visible height, in world units
    int order = 0;                              // lower ones draw first
    std::vector<std::string> layers;            // what it sees; nothing listed is everything
    Color background{0, 0, 0, 0};               // cleared before it draws, when not transparent
    Vec2 viewportMin{0, 0}, viewportMax{1, 1};  // shares of the screen

    // Screen places are pixels from the lower left, viewport places shares of the view.
    Vec3 ScreenToWorld(Vec2 screen) const;  // at z 0
    Vec2 WorldToScreen(Vec3 world) const;
    Vec2 WorldToViewport(Vec3 world) const;
    Vec3 ViewportToWorld(Vec2 viewport) const;
    float Aspect() const;  // width by height
    Box View() const;
    float PixelsPerUnit() const;
    bool Sees(int layer) const;

    // Those that draw, in their order.
    static std::vector<Camera*> All();

protected:
    void JoinSteps() override;
    void LeaveSteps() override;
};
