// A fish of the lagoon. It swims across, dives below the land, and comes out somewhere else.
#pragma once

#include "engine/scene/SceneObject.h"
#include "game/board/InputManager.h"

class FishDrawnDecorate : public Component, public IGameObjectInputListener {
    DESCRIBED(FishDrawnDecorate, Component)
public:
    float m_MoveSpeedMin = 0.8f, m_MoveSpeedMax = 1.5f;
    static Vec3 GetStartPos();
    void On_GameObject_Tapped() override;

protected:
    void Started() override;

private:
    void SwimTo(Vec3 place);
    void ComeAnew();
};
