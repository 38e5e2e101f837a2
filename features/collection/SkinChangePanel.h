// Lists of the looks of one owner, of which the player chooses on the home islands: those of a building, a decoration
// or the island's weather.
#pragma once

#include "game/ui/panels/SlidingPanel.h"

class Chooser;
struct SkinData;

class SkinChangePanel : public SlidingPanel {
    DESCRIBED(SkinChangePanel, SlidingPanel)
public:
    // The looks of the owner of that one. `hideAll`: the HUD makes room meanwhile.
    static void Open(const std::string& owner, bool hideAll);

    // What the player has of them, and may put on. `chosen` comes after the choice has been made.
    static void ShowLooks(Chooser& chooser, const std::string& owner, std::function<void()> chosen = {});

protected:
    void Fill() override;
    void Closed() override;

private:
    std::string owner;
    bool isHideAll = false;
};

// The weathers of the home island, as a page of another panel: a template "WeatherTab".
class WeatherTabMenu : public Component {
    DESCRIBED(WeatherTabMenu, Component)
protected:
    void Enabled() override;
};
