// A switch with a caption that tells its state.
#pragma once

#include <string>

#include "engine/ui/Toggle.h"

class Label;

class ToggleButton : public Toggle {
    DESCRIBED(ToggleButton, Toggle)
public:
    Ref<Label> m_text;
    std::string OnText, OffText;  // terms of the caption
    bool ShowElipsisAfterText = false;
    bool ToggleOnPress = true;  // otherwise whoever hears of the press decides

    void Turn(bool on);

protected:
    void Created() override;
    void Enabled() override { ShowText(); }

private:
    void PointerClicks() override {
        if (ToggleOnPress) Turn(!IsOn());
    }
    void ShowText();
};
