/*
 * Makes panels by name, keeps them for reuse and decides whose turn it is. OpenView shows a panel
 * at once or puts it into viewPoolList; its OnHide comes back to CloseView, which frees the turn
 * and lets ShowNext choose from the list. Two kinds don't queue: the guide, which covers the
 * current panel and gives the turn back, and those in neverWaited, which stand in front and hold
 * up the queue until they close.
 */
#include "game/ui/panels/UIUtil.h"

#include "engine/resources/Templates.h"
#include "engine/ui/Widget.h"
#include "game/assets/ABMgr.h"
#include "game/board/Level.h"
#include "game/core/DebugTool.h"
#include "game/core/Game.h"
#include "game/core/Questions.h"
#include "game/ui/dialogs/Component_Ui_IsModal.h"
#include "game/ui/hud/InLevel_UIEventHandler.h"
#include "game/ui/panels/UIPanelManager.h"

// ---- the panels ----

SceneObject* UIUtil::UIParent() {
    if (!uiParent) uiParent = Scene::Find("UIPanel_Normal");
    return uiParent;
}

NormalUIPanel* UIUtil::GetNormalUIPanel(const std::string& name) {
    // One copy for each name; it is made again only when the kept one no longer lives.
    if (NormalUIPanel* kept = FindLiving(uiDicts, name)) return kept;
    bool isBundlePath = ABMgr::IsABPath(name);
    const SceneObject* source = Templates::Find(isBundlePath ? name : "NormalUI/" + name);
    if (!source || !source->Get<NormalUIPanel>()) {
        Log::Error("{}{}", isBundlePath ? "加载服务器参数界面失败：" : "load ui res null:UI/", name);
        return nullptr;
    }
    SceneObject& made = SceneObject::Copy(*source, UIParent());
    // Begin and ShowOnceGone take an active object for one that can be seen, so a copy starts
    // switched off.
    made.SetActive(false);
    if (UIParent()) made.layer = UIParent()->layer;
    made.SetLocalPosition({});
    made.SetLocalScale(1);
    made.SetLocalAngles({});
    Widget& frame = made.GetOrAdd<Widget>();
    frame.left = frame.bottom = {0, 0};
    frame.right = frame.top = {1, 0};
    uiDicts[name] = made.Get<NormalUIPanel>();
    return made.Get<NormalUIPanel>();
}

// Only forgets the panel: the next request for the name makes a new copy.
void UIUtil::ClearUIByName(const std::string& name) { uiDicts.erase(name); }

// ---- whose turn it is ----

static bool IsGuide(const NormalUIPanel& panel) { return panel.Object().Name() == "UIPanel_GuidePanel"; }

// Nobody could close one that fails before it is seen, and all others would wait for it.
static void Begin(NormalUIPanel& panel) {
    // The base's OnHide is called past any override: the turn passes on without a way out for what
    // never came. A panel that fails when already active stays open.
    if (!Guard("a panel opens", [&] { panel.OnShow(); }) && !panel.Object().IsActive())
        panel.NormalUIPanel::OnHide(true);
}

void UIUtil::Show(NormalUIPanel& panel) {
    // Opening the guide again while it is current must not make it cover itself.
    if (IsGuide(panel) && currentShowUI != &panel) coveredByGuide = currentShowUI;
    // Set before it begins, because a panel that fails goes straight to CloseView, which frees the
    // turn only of the current one.
    currentShowUI = panel;
    Begin(panel);
}

void UIUtil::OpenView(NormalUIPanel* panel, bool isAddCache) {
    if (!panel) return;
    // Without the cache it opens over whatever is there. With it, a panel that must wait is queued
    // once, however often it is asked for.
    if (!isAddCache) {
        neverWaited.push_back(panel);
        Begin(*panel);
    } else if (IsGuide(*panel) || !MustWait())
        Show(*panel);
    else if (std::find(viewPoolList.begin(), viewPoolList.end(), panel) == viewPoolList.end())
        viewPoolList.push_back(panel);
}

void UIUtil::CloseView(NormalUIPanel* panel, bool openNext) {
    if (panel && IsGuide(*panel)) {
        NormalUIPanel* covered = std::exchange(coveredByGuide, nullptr);
        // The covered panel may have closed under the guide and must not get the turn back.
        if (covered && !covered->isOnShow) covered = nullptr;
        if (currentShowUI == panel) currentShowUI = covered;
        if (openNext) OpenWaiting();
        return;
    }
    // Say A is current and B stands in front. Closing A opens nothing, as B still counts; closing
    // B then opens what waits, once B is switched off.
    const bool stoodInFront = std::erase(neverWaited, panel) > 0;
    if (currentShowUI == panel) currentShowUI = nullptr;
    // The last to close opens what waits.
    if (!openNext || currentShowUI || CurNotCachePanelCount() > 0) return;
    // As the gem shop does, it may bring back what gave way to it, which goes before all others.
    if (stoodInFront && UIPanelManager::Exists())
        UIPanelManager::Instance()->Run(ShowOnceGone(panel));
    else
        ShowNext(panel);
}

// Final results go first, then what features open, and the other panels in their order.
void UIUtil::ShowNext(NormalUIPanel* closing) {
    if (Game::IsChangingScenes || Questions::KeepsScreen()) return;
    // Panels destroyed while they waited go first, since the search below looks into each.
    std::erase_if(viewPoolList, [](const Ref<NormalUIPanel>& each) { return !each; });
    auto final = std::find_if(viewPoolList.begin(), viewPoolList.end(), [](auto& each) { return each->isFinalUI; });
    if (final == viewPoolList.end()) {
        // If a feature opens something now, the list stays as it is for a later turn. Final
        // results don't ask.
        if (Questions::OpensNext() || viewPoolList.empty()) return;
        final = viewPoolList.begin();
    } else
        DebugTool::Log("优先弹出结算界面");
    Ref<NormalUIPanel> next = *final;
    // The closing panel was queued again while open. It keeps its place in the list until it is
    // switched off.
    if (next == closing && closing && closing->Object().IsActive() && UIPanelManager::Exists()) {
        UIPanelManager::Instance()->Run(ShowOnceGone(next));
        return;
    }
    // Removed before it is shown, as OnShow may open others and change the list.
    viewPoolList.erase(final);
    Show(*next);
}

// The end of a panel's way out would hide it again if it's the next one, too.
Routine UIUtil::ShowOnceGone(Ref<NormalUIPanel> panel) {
    // A destroyed panel ends the wait as well, or the queue would stand still.
    co_await Until([panel] { return !panel || !panel->Object().IsActive(); });
    // Looks again whether the turn is free, as another panel may have opened during the wait.
    OpenWaiting();
}

void UIUtil::OpenWaiting() {
    if (!currentShowUI && CurNotCachePanelCount() == 0) ShowNext();
}

void UIUtil::CloseCurrentView() {
    if (currentShowUI) currentShowUI->OnHide(true);
}

void UIUtil::SceneExitCleanup() {
    // Both lists are emptied before the current panel closes, so that its closing finds nothing to
    // open.
    viewPoolList.clear();
    neverWaited.clear();
    CloseCurrentView();
    // Closing a guide may have given the turn back to the panel it covered.
    currentShowUI = nullptr;
    uiDicts.clear();
}

// ---- what is open ----

int UIUtil::CurNotCachePanelCount() {
    // Destroyed panels never reach CloseView, so they aren't counted; they would block the queue.
    return int(std::ranges::count_if(neverWaited, [](const Ref<NormalUIPanel>& each) { return bool(each); }));
}
bool UIUtil::IsShow(const NormalUIPanel& panel) { return currentShowUI == &panel; }
std::string UIUtil::CurrentName() {
    // Only panels made by GetNormalUIPanel have a name here; for others the result is empty.
    for (const auto& [name, panel] : uiDicts)
        if (currentShowUI && panel == currentShowUI) return name;
    return "";
}
bool UIUtil::IsOnShow(const std::string& name) {
    // Only looks: a panel that wasn't made yet isn't made for the question.
    NormalUIPanel* made = FindLiving(uiDicts, name);
    return made && made->isOnShow;
}
bool UIUtil::MustWait() { return HasTopPanel() || Questions::KeepsScreen(); }
bool UIUtil::HasTopPanel() { return IsUIShowing() || Component_Ui_IsModal::AreAnyPopupsShowing(); }
bool UIUtil::IsNormalShopPanelShow() {
    InLevel_UIEventHandler* screen = InLevel_UIEventHandler::Instance();
    return screen && screen->IsNormalShopPanelShow();
}
bool UIUtil::IsPurchaseShopPanelShow() {
    InLevel_UIEventHandler* screen = InLevel_UIEventHandler::Instance();
    return screen && screen->IsPurchaseShopPanelShow();
}
