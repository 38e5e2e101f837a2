// Closes its dialog when the player taps beside it or presses the back key.
#pragma once

#include "engine/scene/Event.h"
#include "engine/scene/SceneObject.h"

class Component_Ui_CloseWithExternalTap : public Component {
    DESCRIBED(Component_Ui_CloseWithExternalTap, Component)
public:
    // In place of closing: the dialog may have more to show first.
    Callback<> Event_ToCallWhenHideIsActivated;
    bool closesByTap = true;  // otherwise only by the back key

    void Hide();

protected:
    void Enabled() override;
    void EachFrame() override;
    void Disabled() override;

private:
    bool IsTapBeside() const;

    bool _justCreated = true;  // the tap that opened it doesn't close it
    float secondsShown = 0;    // nor does the second one of a double tap
};
