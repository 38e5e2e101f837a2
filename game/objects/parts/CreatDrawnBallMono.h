// A balloon that brings one thing to the board: it appears over a cell, lets the thing go, and flies away.
#pragma once

#include <string>

#include "engine/scene/SceneObject.h"

class Figure;
class SpriteRenderer;

class CreatDrawnBallMono : public Component {
    DESCRIBED(CreatDrawnBallMono, Component)
public:
    Ref<Figure> m_Ball;
    Ref<SpriteRenderer> m_CreatDrawnSpr;  // in its basket

    // The camera follows.
    static void Send(const std::string& creatDrawnPrefabName);

private:
    void Init(const std::string& creatDrawnPrefabName);
    void StartAniCompleteCall();
    void EndAniCompleteCall();

    std::string prefabName;
};
