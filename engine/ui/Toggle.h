// A switch, alone or as one of a group, and tabs with their pages.
#pragma once

#include "engine/ui/Actions.h"
#include "engine/ui/UIEvents.h"

class Toggle : public Component, public PointerListener {
    DESCRIBED(Toggle, Component)
public:
    bool IsOn() const { return on; }
    // Tells `change` when that changes something, also before the object was ever shown.
    void Set(bool to);

    // Of those with the same group below one panel, one is on; 0 stands alone. A click doesn't switch the last one off.
    int group = 0;
    bool staysOn = false;  // a click never switches it off
    std::vector<Ref<SceneObject>> shownOn, shownOff;
    Actions change;

protected:
    void Created() override;

private:
    void PointerClicks() override { Set(!on || group != 0 || staysOn); }
    void Show();

    bool on = false;
};

// Switches between toggles and shows the page of the one that is on.
class Tabs : public Component {
    DESCRIBED(Tabs, Component)
public:
    std::vector<Ref<Toggle>> tabs;
    std::vector<Ref<SceneObject>> pages;  // may be fewer, or none
    Actions change;

    int Selected() const { return selected; }
    // The same one again does nothing.
    void Select(int index);

protected:
    void Created() override;

private:
    void OnTabChanged(Toggle* tab);
    void ShowPage();
    int selected = 0;
};
