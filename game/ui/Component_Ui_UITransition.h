// Fades a dialog in and out.
#pragma once

#include "engine/scene/Component.h"

class Component_Ui_UITransition : public Component {
    DESCRIBED(Component_Ui_UITransition, Component)
public:
    void Show();
    void Hide();
};
