// Closes its dialog when the player taps beside it or presses the back key.
#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

class Component_Ui_CloseWithExternalTap : public Component {
    DESCRIBED(Component_Ui_CloseWithExternalTap, Component)
public:
    // When it closes its dialog.
    Callback<> Event_ToCallWhenHideIsActivated;

    void Hide();
};
