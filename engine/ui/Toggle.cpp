/*
 * Shows a toggle's state through the objects it switches, and keeps a group to one that is on.
 * Tabs listens to each tab's `change` and answers with Select, which sets all tabs, shows the page
 * and then tells its own listeners.
 */
#include "engine/ui/Toggle.h"

#include "engine/ui/UIPanel.h"

DESCRIBE(Toggle, on, group, staysOn, shownOn, shownOff, change)
DESCRIBE(Tabs, tabs, pages, change, selected)

// ---- Toggle ----

void Toggle::Created() {
    UIEvents::MakeTouchable(Object());
    Show();
}

void Toggle::Show() {
    for (SceneObject* each : shownOn)
        if (each) each->SetActive(on);
    for (SceneObject* each : shownOff)
        if (each) each->SetActive(!on);
}

void Toggle::Set(bool to) {
    if (on == to) return;
    on = to;
    Show();
    if (on && group != 0) {
        const UIPanel* panel = Object().GetInParents<UIPanel>();
        // The others go off, and tell their own listeners, before this one's `change` runs.
        for (Toggle* each :
             (panel ? panel->Object() : Object().Root()).GetAllInChildren<Toggle>(SceneObject::WithInactive))
            if (each != this && each->group == group) each->Set(false);
    }
    change.Run(*this);
}

// ---- Tabs ----

void Tabs::Created() {
    for (size_t i = 0; i < tabs.size(); ++i)
        if (Toggle* tab = tabs[i]) {
            tab->staysOn = true;
            tab->Set(int(i) == selected);
            // Added after Set, so the first choice doesn't come back as a change.
            tab->change.Add(this, &Tabs::OnTabChanged);
        }
    ShowPage();
}

void Tabs::OnTabChanged(Toggle* tab) {
    if (!tab->IsOn()) return;
    for (size_t i = 0; i < tabs.size(); ++i)
        if (tabs[i] == tab) Select(int(i));
}

void Tabs::Select(int index) {
    if (index == selected || index < 0 || index >= int(tabs.size())) return;
    // Stored before the tabs are set: their `change` leads back here through OnTabChanged, and the
    // same index then ends it.
    selected = index;
    for (size_t i = 0; i < tabs.size(); ++i)
        if (Toggle* tab = tabs[i]) tab->Set(int(i) == selected);
    ShowPage();
    change.Run(*this);
}

void Tabs::ShowPage() {
    for (size_t i = 0; i < pages.size(); ++i)
        if (SceneObject* page = pages[i]) page->SetActive(int(i) == selected);
}
