// The ground of a cell hangs over that of neighbours that lie lower: grass over paths, moss over stones.
#pragma once

#include <array>

#include "engine/scene/SceneObject.h"

class Cell;

class GrassEdge : public Component {
    DESCRIBED(GrassEdge, Component)
public:
    int height = 0;
    Color color;  // of the ground

protected:
    void Started() override;

private:
    void Show();
    std::array<Ref<SceneObject>, 4> edges;  // up, right, down, left
};
