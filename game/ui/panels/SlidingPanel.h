// The base of panels that slide in and out. A panel only writes what it shows:
//
//     void TaskPanel::Fill() {
//         time->CountTo(tomorrow, {this, [this] { Fill(); }});
//         rows->Show(TasksOf(Tab()), [this](Parts row, const Task& task) { row.Text("Name", task.name); });
//     }
//
// Its template is made from "ListPanel", whose parts are found here by themselves; docs/ui.md tells the rest.
#pragma once

#include "game/ui/panels/NormalUIPanel.h"
#include "game/ui/panels/TweenInfo.h"
#include "game/ui/widgets/CountdownLabel.h"
#include "game/ui/widgets/Rows.h"

class Component_Ui_UberShop_Tab;
class FlysCtrl;

class SlidingPanel : public NormalUIPanel {
    DESCRIBED(SlidingPanel, NormalUIPanel)
public:
    TweenInfo tweenInfo;      // of "Dialog", unless told otherwise
    int currentTabIndex = 0;  // chosen last; stays while the panel is closed

    void OnShow() override;
    void OnHide(bool openNext) override;
    void OnClickClose();
    // Its content anew, and all marks.
    void Refresh();
    void RefreshAllPips();

protected:
    virtual void Fill() = 0;
    // The tabs there are now; others are hidden.
    virtual bool GetIsActiveAtIndex(int tab) const { return true; }
    virtual bool TabRedShow(int tab) const { return false; }
    // It has slid out. The scene may be about to end.
    virtual void Closed() {}

    // The tab it shows: the chosen one, or the first there is.
    int Tab() const { return tab; }
    void OpenTab(int index);

    // ---- its parts, as far as the template has them ----
    Ref<SceneObject> dialog, empty;  // `empty` shows while there are no rows
    Ref<Rows> rows;
    Ref<CountdownLabel> time;
    Ref<FlysCtrl> flysCtrl;  // where things fly that were won or bought
    std::vector<Ref<Component_Ui_UberShop_Tab>> TabButtons;
    std::vector<Ref<SceneObject>> pages;  // below "Pages", one for each tab

    void Created() override;

private:
    void OnTabClicked(int index);
    void SetSliding(bool on);
    void End();

    int tab = 0;
    bool isLeaving = false;
};
