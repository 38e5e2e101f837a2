// The core without any feature. That it links shows that the core needs none; see tools/layers, too.
#include "engine/scene/Scene.h"
#include "game/core/StartGame.h"

int main() {
    StartGame();
    Scene::Reset();
}
