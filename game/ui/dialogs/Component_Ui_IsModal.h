// Marks a window that stops the level while it is open. The queue of dialogs adds it.
#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

class Component_Ui_IsModal : public Component {
    DESCRIBED(Component_Ui_IsModal, Component)
public:
    // Whenever it closes inside a level.
    Callback<> disableCallAction;

    static bool AreAnyPopupsShowing();

protected:
    void Enabled() override;
    void Disabled() override;

private:
    bool countedOnMap = false;  // it opened on the world map
};
