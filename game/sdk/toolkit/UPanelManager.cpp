/*
 * Makes panels from their templates when first opened, keeps them by name, and remembers the way
 * back in a stack of names, the top one last. Hiding a panel doesn't always take it off the stack,
 * so PanelReturn and CleanUIPanel call Forget themselves.
 */
#include "game/sdk/toolkit/UPanelManager.h"

#include <algorithm>

#include "engine/host/Log.h"
#include "engine/resources/Templates.h"

DESCRIBE(UVisualPanel, isPopup, canReturn, destoryOnLoad)
DESCRIBE(UPanelManager, normalParent, popupParent)

SceneObject* UPanelManager::GetShownPanel(const std::string& name) const {
    auto found = panels.find(name);
    return found == panels.end() ? nullptr : found->second.Get();
}
UVisualPanel* UPanelManager::PanelOf(const std::string& name) const {
    SceneObject* panel = GetShownPanel(name);
    return panel ? panel->Get<UVisualPanel>() : nullptr;
}
bool UPanelManager::IsPanelShown(const std::string& name) const { return std::ranges::count(mShownPanelStack, name); }

bool UPanelManager::OpenPanel(const std::string& name) {
    if (!GetShownPanel(name)) {
        const SceneObject* original = Templates::Find("UIPrefabs/" + name);
        const UVisualPanel* panel = original ? original->Get<UVisualPanel>() : nullptr;
        if (!original) Log::Error("找不到预制体UIPrefabs/{},请检查路径或名称", name);
        if (original && !panel) Log::Error("{}上没有面板脚本！", name);
        if (!panel) return false;
        panels[name] = SceneObject::Copy(*original, panel->isPopup ? popupParent.Get() : normalParent.Get());
    }
    // Taking the name out first keeps it in the stack just once: opening A on top of A, B gives B,
    // A.
    Forget(name);
    mShownPanelStack.push_back(name);
    GetShownPanel(name)->SetActive(true);
    return true;
}

void UPanelManager::HidePanel(const std::string& name, bool destroy) {
    UVisualPanel* panel = PanelOf(name);
    if (!panel) return;
    panel->Object().SetActive(false);
    // An ordinary panel stays in the stack while hidden, so that PanelReturn can open it again
    // later.
    if (destroy || panel->isPopup || !panel->canReturn) Forget(name);
    if (!destroy) return;
    panel->Object().Destroy();
    panels.erase(name);
}

void UPanelManager::PanelReturn() {
    const std::string top = TopPanelName();
    UVisualPanel* panel = PanelOf(top);
    if (!panel) return;
    // This replaces the whole default way back, hiding included.
    if (panel->specialBackFunction) return panel->specialBackFunction();
    HidePanel(top);
    Forget(top);
    // The panel under a popup stayed open, so only other panels need this. Returning from Shop in
    // Home, Shop opens Home.
    if (!panel->isPopup && !mShownPanelStack.empty()) OpenPanel(TopPanelName());
}

void UPanelManager::CleanUIPanel(const std::string& name) {
    while (mShownPanelStack.size() > 1 && TopPanelName() != name) {
        const std::string top = TopPanelName();
        HidePanel(top);
        // HidePanel may leave the name in the stack, and then the loop would never end without
        // this.
        Forget(top);
    }
}

void UPanelManager::DestroyAllPanel() {
    // Walks a copy, since HidePanel may erase from the map meanwhile.
    for (const auto& [name, object] : std::map(panels)) {
        UVisualPanel* panel = PanelOf(name);
        HidePanel(name, panel && panel->destoryOnLoad);
    }
}
