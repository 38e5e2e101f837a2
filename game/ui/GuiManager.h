// Ways between the screen, the UI and the world, and labels that count.
#pragma once

#include <string_view>

#include "game/core/Singletons.h"

class Camera;
class Label;
class Sprite;

class GuiManager : public Component, public SingleMono<GuiManager> {
    DESCRIBED(GuiManager, Component)
public:
    static SceneObject* UIRoot();
    static Camera* UICamera();

    // Where in the world's view a thing of the UI stands, and the other way round.
    static Vec3 GetWorldPositionOfGUI(const SceneObject& uiObject);
    static Vec3 GetUIPositionOfWorld(Vec3 world);
    static Vec3 GetUIPositionOfWorld(const SceneObject& object) { return GetUIPositionOfWorld(object.Position()); }
    static Vec3 GetUIParticleWorldSpacePositionOfGUI(const SceneObject& uiObject);

    static Vec3 GetScreenCenterInScreenSpace();
    static Vec3 GetScreenCenterInWorldSpace();

    // One step of counting towards the target; call it each frame. The label's text is the present number.
    static void UpdateUINumberIncrementally(Label& label, int target, int steps = 25);
};
