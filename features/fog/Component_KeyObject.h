// The dark shape of a key over its keyhole, and the sign above it. It goes when the keyhole is open.
#pragma once

#include "engine/render/SpriteRenderer.h"

class Cell;

class Component_KeyIndicator : public Component {
    DESCRIBED(Component_KeyIndicator, Component)
public:
    Color aliveColor, deadColor{0.6f, 0.6f, 0.65f, 1};
    Ref<SpriteRenderer> spriteRenderer;
    Ref<SceneObject> particleSystem;          // while the keyhole's land lives
    Ref<SceneObject> pendingUnlockParticles;  // while the key stands on it
};

class Component_KeyObject : public Component {
    DESCRIBED(Component_KeyObject, Component)
public:
    static void StandOn(Cell& keyhole);

protected:
    void EachFrame() override;

private:
    Ref<Cell> keyhole;
    Ref<Component_KeyIndicator> indicator;
};
