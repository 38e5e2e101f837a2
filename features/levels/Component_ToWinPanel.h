// What wins the level, beside its score; and on the home island the stars that all goals have brought.
#pragma once

#include "game/core/Singletons.h"

class Component_ToWinPanel : public Component, public USingletonMono<Component_ToWinPanel> {
    DESCRIBED(Component_ToWinPanel, Component)
public:
    void Refresh();
    // What tells it in words. It and the paper of a goal take turns.
    void ShowText(bool on);
    void Toggle();

protected:
    void Created() override;
};

class StarTally : public Component {
    DESCRIBED(StarTally, Component)
public:
    void Refresh();
    void StarTallyTapped() { ShowTotal(); }
    static void ShowTotal();  // how many stars the player has, and how many there are

protected:
    void Created() override;
};
