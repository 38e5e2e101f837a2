// The choice between high performance and a battery that lasts, with gauges of what each means.
#pragma once

#include "features/account/settings/ToggleButton.h"
#include "game/ui/dialogs/ModalDialog.h"

class Modal_Battery : public ModalDialog {
    DESCRIBED(Modal_Battery, ModalDialog)
public:
    Ref<ToggleButton> m_performanceToggle;
    Ref<Label> Battery_Label, FPS_Label;  // gauges made of bars

    void Event_PerformanceToggled();
    void OnClickSure() override;  // only then the choice holds

protected:
    void Fill() override;

private:
    void ShowGauges();
};

// How long the battery lasts at a frame rate between 30 and 60.
struct BatterySliderNotch {
    float ApproximateSliderValue;
    int FPS_Target;
    std::string BatteryLabelFill, FPSLabelFill;

    static const std::vector<BatterySliderNotch>& Notches();
    static const BatterySliderNotch& GetNotchForSliderValue(float value);
};
