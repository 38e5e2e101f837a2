// What wins the level, beside its score; and on the home island the stars that all goals have brought.
#pragma once

#include "engine/scene/SceneObject.h"

class Component_ToWinPanel : public Component {
    DESCRIBED(Component_ToWinPanel, Component)
public:
    void Refresh();
    void Toggle();  // the text that tells it in words

protected:
    void Created() override;
};

class StarTally : public Component {
    DESCRIBED(StarTally, Component)
public:
    void Refresh();
    void StarTallyTapped();

protected:
    void Created() override;
};
