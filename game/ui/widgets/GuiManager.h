// Ways between the screen, the UI and the world, and labels that count.
#pragma once

#include <deque>
#include <string_view>

#include "game/core/Singletons.h"
#include "game/devtools/DevMessage.h"

class Camera;
class Label;
class Sprite;

class GuiManager : public Component, public SingleMono<GuiManager> {
    DESCRIBED(GuiManager, Component)
public:
    static constexpr const char* k_SortingLayer_UI = "Screen UI";
    static constexpr const char* k_SortingLayer_Default = "Default";

    static SceneObject* UIRoot();
    static Camera* UICamera();

    // ---- the same place of the screen in the other view ----
    static Vec3 GetWorldPositionOfGUI(const SceneObject& uiObject);
    static Vec3 GetUIPositionOfWorld(Vec3 world);
    static Vec3 GetUIPositionOfWorld(const SceneObject& object) { return GetUIPositionOfWorld(object.Position()); }
    // Effects of the UI are drawn in its own view.
    static Vec3 GetUIParticleWorldSpacePositionOfGUI(const SceneObject& uiObject) { return uiObject.Position(); }

    // ---- the screen; shares count from the lower left ----
    static float GuiPixelsToScreenPixels(int units);
    static Vec3 GetScreenCenterInScreenSpace();
    static Vec3 GetScreenCenterInWorldSpace();
    static Box GetScreenSpaceRectByRatio(Vec2 from, Vec2 to);
    static Box GetWorldSpaceRectOfScreenByRatio(Vec2 from, Vec2 to);
    static Box GetScreenSpaceRectOfSize(int width, int height);  // in the middle
    // It covers the object with a little to spare.
    static void StretchBackdropSpriteAcrossScreen(Sprite& sprite, SceneObject& over);

    // ---- labels that count ----
    static constexpr int k_numUINumberSteps = 25;
    // One step from the number that the label shows towards the target; call it each frame. Whether it moved.
    static bool UpdateUINumberIncrementally(Label& label, int target, int steps = k_numUINumberSteps);
    // The points that are being counted are a bonus.
    static void SwapToBonusPointSoundAndVFX() { s_currentlyTickingBonusPoints = true; }
    static inline bool s_currentlyTickingBonusPoints = false;

    // ---- messages for developers, one after the other in a box ----
    static void Show(DevMessage message);
    static inline std::deque<DevMessage> MessageQueue;
    static inline bool s_errorsEnabled = true;  // until the developer has enough of them

protected:
    void EachFrame() override;

private:
    Ref<SceneObject> messageBox;
};
