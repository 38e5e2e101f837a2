// What the decoration island shows beside its pieces: the ring of a long press, the buttons over what is in the hand,
// and the house with the way into it.
#pragma once

#include <string>

#include "game/core/Singletons.h"

class DrawnObject;
class MatchObjectDefinition;

class HaskSceneManager : public SingletonMgr<HaskSceneManager> {
public:
    // ---- the long press ----
    void ShowHaskEditorProgress(DrawnObject& over);
    void UpdateHaskEditorProgress(float share);
    void CloseHaskEditorProgress();

    // ---- the buttons ----
    void ShowHaskEditorHud();
    void CloseHaskEditorHud();

    // ---- the house; another one has other rooms ----
    static DrawnObject* CurHaskHouse();
    void RepleaseCurHaskHouse(const MatchObjectDefinition& house);
    static std::string LevelOf(const std::string& house);  // of its rooms
    static void Enter(const DrawnObject& house);

    // Who is in front is told by the cells: a long piece may reach behind a short one.
    void UpdateDrawnDepth();

    void LeaveScene() { ring = buttons = nullptr; }

private:
    Ref<SceneObject> ring, buttons;
};

// The buttons over what is in the hand. They stay with it, and on the screen.
class Ui_Component_HaskEditorUI : public Component {
    DESCRIBED(Ui_Component_HaskEditorUI, Component)
public:
    void ShowRotateState();
    void ClickReset();
    void ClickRotate();
    void ClickBag();
    void ClickInfo();
    void ClickSale();
    void ClickSure();

protected:
    void LateFrame() override;
};
