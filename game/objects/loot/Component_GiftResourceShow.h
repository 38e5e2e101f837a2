// A bubble over a box, a pile or a house that shows what the next tap releases.
#pragma once

#include "engine/scene/SceneObject.h"

class DrawnObject;

class Component_GiftResourceShow : public Component {
    DESCRIBED(Component_GiftResourceShow, Component)
public:
    // Red while the board has no room for it; none when nothing is held.
    static void ShowOutResourcesIcon(DrawnObject& object, bool isRed = false);

    // That kind's picture in the middle of a bubble.
    static void ShowPicture(SceneObject& icon, const std::string& kind, float size = 0.42f);

private:
    std::string shown;
};
