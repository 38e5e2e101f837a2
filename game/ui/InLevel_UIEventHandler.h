// What the level's own screen holds and opens: its panels, banners, and the note at a drop target.
#pragma once

#include <string>

#include "game/core/Singletons.h"

class InLevel_UIEventHandler : public Component, public USingletonMono<InLevel_UIEventHandler> {
    DESCRIBED(InLevel_UIEventHandler, Component)
public:
    // What dropping here would do, at the place in the world.
    static void ShowDropTargetInfo(Vec3 position, const std::string& text);
    static void HideDropTargetInfo();

    void OnShowSettingPanel();
    void OnShowEnergyShopPanel();
    void OnShowFoodPanel();
    void OnShowTaskUIPanel();
    void OnShowAtlasUIPanel();
    void OnShowPurchaseShopPanel(bool isAddCache);
    void OnShowNormalShopPanel(bool isAddCache);
    void OnHideNormalShopPanel(bool isOpenCachePanel);
    bool IsPurchaseShopPanelShow() const;
    bool IsNormalShopPanelShow() const;

    // When a level has been loaded, before it is played.
    void CurrentLevelReady();
    void ShowBanner(const std::string& text);
    void ShowLoadTransition(const std::string& loadingText);
    void HideLoadTransition();
    void HideNonLevelWinUI();
    bool IsAnyShopShowing() const;
};
