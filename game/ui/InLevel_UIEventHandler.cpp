/*
 * Answers the calls that the rest of the game makes to the level's screen, without holding any
 * panel or state itself. Calls that open or show something only pass a short description to
 * UNBUILT, those that hide something do nothing, and the queries answer false.
 */
#include "game/ui/InLevel_UIEventHandler.h"

#include "engine/host/Log.h"

DESCRIBE(InLevel_UIEventHandler)

void InLevel_UIEventHandler::ShowDropTargetInfo(Vec3, const std::string&) { UNBUILT("the note at a drop target"); }
void InLevel_UIEventHandler::HideDropTargetInfo() {}
void InLevel_UIEventHandler::OnShowSettingPanel() { UNBUILT("the settings"); }
void InLevel_UIEventHandler::OnShowEnergyShopPanel() { UNBUILT("the energy shop"); }
void InLevel_UIEventHandler::OnShowFoodPanel() { UNBUILT("food orders"); }
void InLevel_UIEventHandler::OnShowTaskUIPanel() { UNBUILT("tasks"); }
void InLevel_UIEventHandler::OnShowAtlasUIPanel() { UNBUILT("the collection"); }
void InLevel_UIEventHandler::OnShowPurchaseShopPanel(bool) { UNBUILT("the purchase shop"); }
void InLevel_UIEventHandler::OnShowNormalShopPanel(bool) { UNBUILT("the shop"); }
void InLevel_UIEventHandler::OnHideNormalShopPanel(bool) {}
// False tells the caller that no shop lies over the level. IsNormalShopPanelShow and
// IsAnyShopShowing answer the same, so the three can't contradict each other.
bool InLevel_UIEventHandler::IsPurchaseShopPanelShow() const { return false; }
bool InLevel_UIEventHandler::IsNormalShopPanelShow() const { return false; }
void InLevel_UIEventHandler::CurrentLevelReady() { UNBUILT("the first panels of a level"); }
void InLevel_UIEventHandler::ShowBanner(const std::string&) { UNBUILT("banners"); }
void InLevel_UIEventHandler::ShowLoadTransition(const std::string&) { UNBUILT("the screen between two levels"); }
void InLevel_UIEventHandler::HideLoadTransition() {}
void InLevel_UIEventHandler::HideNonLevelWinUI() {}
bool InLevel_UIEventHandler::IsAnyShopShowing() const { return false; }
