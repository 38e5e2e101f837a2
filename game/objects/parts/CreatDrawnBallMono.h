// A balloon that brings one thing to the board: it appears over a cell, lets the thing go, and flies away.
#pragma once

#include <functional>
#include <string>

#include "engine/scene/SceneObject.h"

class Figure;
class SpriteRenderer;

class CreatDrawnBallMono : public Component {
    DESCRIBED(CreatDrawnBallMono, Component)
public:
    Ref<Figure> m_Ball;
    Ref<SpriteRenderer> m_CreatDrawnSpr;  // in its basket

    // The camera follows. `landed` runs when the thing is on the board.
    static CreatDrawnBallMono* Send(const std::string& creatDrawnPrefabName, std::function<void()> landed = {});

private:
    void Init(const std::string& creatDrawnPrefabName);
    void StartAniCompleteCall();
    void EndAniCompleteCall();

    std::string prefabName;
    std::function<void()> landed;
};
