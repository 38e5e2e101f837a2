// The registry of full-screen panels. One is shown at a time; others wait for their turn, and so do dialogs.
//
//     auto* panel = UIUtil::Get<MailUIPanel>("MailUIPanel");
//     UIUtil::OpenView(panel);
#pragma once

#include <map>
#include <string>
#include <vector>

#include "game/ui/panels/NormalUIPanel.h"

class UIUtil {
public:
    // What all panels hang below: the scene's "UIPanel_Normal", or none.
    static SceneObject* UIParent();
    // The panel of that name, made on first use and kept until the scene ends; none when there is no such template.
    static NormalUIPanel* GetNormalUIPanel(const std::string& name);
    template <class T>
    static T* Get(const std::string& name) {
        return dynamic_cast<T*>(GetNormalUIPanel(name));
    }
    static void ClearUIByName(const std::string& name);

    // Shows the panel, or lets it wait while something else is on the screen. `isAddCache` false shows it at once, over
    // whatever is open.
    static void OpenView(NormalUIPanel* panel, bool isAddCache = true);
    // The panel has closed. With none, only the next one is opened, when nothing is open.
    static void CloseView(NormalUIPanel* panel, bool openNext);
    static void CloseCurrentView();
    // The next one that waits, when nothing is open.
    static void OpenWaiting();

    static bool IsShow(const NormalUIPanel& panel);
    // Also for one that was never made.
    static bool IsOnShow(const std::string& name);
    static std::string CurrentName();                    // of the open panel, as it was asked for; empty without one
    static bool IsUIShowing() { return currentShowUI; }  // a panel is open
    static bool IsShowing() { return IsUIShowing() || !viewPoolList.empty(); }  // or waits
    static bool HasTopPanel();                                                  // a panel or a dialog is open
    static bool MustWait();                                                     // who asks to open now
    static const std::vector<Ref<NormalUIPanel>>& ViewPoolList() { return viewPoolList; }  // those that wait
    static int CurNotCachePanelCount();  // open ones that never waited
    static bool IsNormalShopPanelShow();
    static bool IsPurchaseShopPanelShow();

    static void SceneExitCleanup();

private:
    static void Show(NormalUIPanel& panel);
    static void ShowNext(NormalUIPanel* closing = nullptr);
    static Routine ShowOnceGone(Ref<NormalUIPanel> panel);

    static inline Ref<SceneObject> uiParent;
    static inline std::map<std::string, Ref<NormalUIPanel>> uiDicts;  // all that were made, by name
    static inline Ref<NormalUIPanel> currentShowUI;
    static inline Ref<NormalUIPanel> coveredByGuide;  // it goes on when the guide's panel has closed
    static inline std::vector<Ref<NormalUIPanel>> viewPoolList;
    static inline std::vector<Ref<NormalUIPanel>> neverWaited;  // those of them that are open
};
