// What shows that energy comes back, and pays the energy that was collected on the board.
#pragma once

#include "engine/ui/Label.h"

// Beside a bar of energy: the time to the next point. The level keeps it going.
class Component_EnergyAppointment : public Component {
    DESCRIBED(Component_EnergyAppointment, Component)
public:
    void UpdateTimeLabel(int leftTime);
    void ShowTimeObject(bool isShow);

private:
    Ref<SceneObject> showObj;
    Ref<Label> m_labelTime;
};

// A dialog with the same time.
class Component_Ui_ModalEnergyInfo : public Component {
    DESCRIBED(Component_Ui_ModalEnergyInfo, Component)
protected:
    void EachFrame() override;

private:
    void Event_OkayClicked();
    Ref<Label> EnergyCountdown;
};

// On a board object that is energy to collect.
class Component_Energy : public Component {
    DESCRIBED(Component_Energy, Component)
public:
    void Event_EnergyHitUI();  // its icon has reached the bar
};
