/*
 * Answers questions about full-screen panels as if none existed: lookups give null, lists are
 * empty, counts are zero and the tests are false. Closing and clearing do nothing, while asking
 * for a panel or opening one goes to UNBUILT.
 */
#include "game/ui/UIUtil.h"

#include "engine/host/Log.h"

SceneObject* UIUtil::UIParent() { return nullptr; }
// The result is null after UNBUILT, so a caller has to test it before using the panel.
NormalUIPanel* UIUtil::GetNormalUIPanel(const std::string&) {
    UNBUILT("full-screen panels");
    return nullptr;
}
void UIUtil::ClearUIByName(const std::string&) {}
void UIUtil::OpenView(NormalUIPanel*, const CompleteMissionPanelType*, bool) { UNBUILT("full-screen panels"); }
void UIUtil::CloseView(NormalUIPanel*, bool) {}
void UIUtil::CloseCurrentView() {}
bool UIUtil::IsShow(const NormalUIPanel&) { return false; }
bool UIUtil::IsUIShowing() { return false; }
bool UIUtil::IsShowing() { return false; }
bool UIUtil::HasTopPanel() { return false; }
std::vector<NormalUIPanel*> UIUtil::ViewPoolList() { return {}; }
int UIUtil::CurNotCachePanelCount() { return 0; }
bool UIUtil::IsNormalShopPanelShow() { return false; }
bool UIUtil::IsPurchaseShopPanelShow() { return false; }
void UIUtil::SceneExitCleanup() {}
