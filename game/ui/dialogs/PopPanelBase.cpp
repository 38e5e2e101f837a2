/*
 * Shows panels by name and remembers them, so that a hidden one is turned on again instead of
 * being copied anew. One static map finds panels by name, and one static list holds the enabled
 * ones in the order of their enabling. Enabled and Disabled keep that list, and the shared
 * backdrop goes off with the last panel in it.
 */
#include "game/ui/dialogs/PopPanelBase.h"

#include "engine/resources/Templates.h"
#include "game/assets/ABMgr.h"
#include "game/core/DebugTool.h"
#include "game/ui/dialogs/BackKey.h"
#include "game/ui/dialogs/Component_Ui_IsModal.h"
#include "game/ui/panels/PageSounds.h"
#include "game/ui/panels/UIPanelManager.h"

DESCRIBE(PopPanelBase, PanelName, canAutoClose, hideDestroy, HideSelf)

// ---- by name ----

PopPanelBase* PopPanelBase::ShowPopPanel(const std::string& name, SceneObject* parent, Options options) {
    PageSounds::PlayOpen();
    PopPanelBase* pop = GetPopPanelByName(name);
    if (!pop) {
        const SceneObject* source = Templates::Find(name);
        if (!source) {
            if (ABMgr::IsABPath(name))
                Log::Error("加载服务器参数界面失败：{}", name);
            else
                Log::Error("Load poppanel {} failed", name);
            return nullptr;
        }
        SceneObject& made = SceneObject::Copy(*source, parent);
        // Under a parent the copy starts at its origin, unscaled and unturned; without one it
        // keeps what the template has.
        if (parent) {
            made.SetLocalPosition({});
            made.SetLocalScale(1);
            made.SetLocalAngles({});
            made.layer = parent->layer;
        }
        pop = &made.GetOrAdd<PopPanelBase>();
        // Set for a new copy only; a panel found by name keeps its setting.
        pop->canAutoClose = options.canAutoClose;
        pop->PanelName = name;
        cachePops[name] = pop;
    }
    if (options.showBackdrop) ShowBackDrop();
    pop->Object().SetActive(true);
    return pop;
}

void PopPanelBase::ClosePopPanel(const std::string& name) {
    if (PopPanelBase* pop = GetPopPanelByName(name))
        pop->Object().SetActive(false);
    else
        DebugTool::Log("并没有当前名称 {} 的pop界面", name);
}

PopPanelBase* PopPanelBase::CurrentPopPanel() {
    // Panels that were destroyed leave empty references, which must go before the last entry is
    // taken as the front one.
    std::erase_if(showPops, [](const Ref<PopPanelBase>& each) { return !each; });
    return showPops.empty() ? nullptr : showPops.back().Get();
}

void PopPanelBase::ShowBackDrop() {
    SceneObject* layer = UIPanelManager::Exists() ? UIPanelManager::Instance()->ModalPanel.Get() : nullptr;
    if (!_screenBackdrop) _screenBackdrop = Templates::Make("ScreenBackdrop", layer);
    if (_screenBackdrop) _screenBackdrop->SetActive(true);
}

// ---- one pop ----

void PopPanelBase::Created() { Object().GetOrAdd<Component_Ui_IsModal>(); }

void PopPanelBase::Enabled() {
    _justCreated = true;
    showPops.push_back(this);
}
void PopPanelBase::Started() {
    // For a named panel that ShowPopPanel didn't make. A living one already known by that name
    // keeps its place.
    if (!PanelName.empty() && !GetPopPanelByName(PanelName)) cachePops[PanelName] = this;
}
void PopPanelBase::Disabled() {
    // It leaves the list before the question below, or it would count itself and the backdrop
    // would stay.
    std::erase(showPops, Ref<PopPanelBase>(this));
    if (!CurrentPopPanel() && _screenBackdrop) _screenBackdrop->SetActive(false);
    PageSounds::PlayClose();
}

void PopPanelBase::EachFrame() {
    // The whole first frame after each enabling is skipped, _OnUpdate too.
    if (std::exchange(_justCreated, false)) return;
    if (canAutoClose && BackKey::IsFor(Object()))
        HideSelf();
    else
        _OnUpdate();
}

void PopPanelBase::HideSelf() {
    if (hideDestroy)
        DestrySelf();
    else
        Object().SetActive(false);
}
void PopPanelBase::DestrySelf() {
    ClearUIInfo();
    Object().Destroy();
}
void PopPanelBase::ClearUIInfo() {
    // The name may belong to another panel by now, so only its own entry goes. That also makes a
    // second call from Destroyed harmless.
    if (GetPopPanelByName(PanelName) == this) cachePops.erase(PanelName);
}
