// What the level's own screen opens: its panels, its banners, the screen between two levels, the note at a drop target.
#pragma once

#include <string>

#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/core/ConstUtils.h"
#include "game/core/Singletons.h"
#include "game/ui/dialogs/Component_Ui_UITransition.h"
#include "game/ui/hud/TvTamselHud.h"
#include "game/ui/panels/UIUtil.h"

class Label;
class ModalDialogDefinition;

class InLevel_UIEventHandler : public Component, public USingletonMono<InLevel_UIEventHandler> {
    DESCRIBED(InLevel_UIEventHandler, Component)
public:
    // ---- panels, made when they are first asked for ----
    static NormalUIPanel* EnergyShopPanel() { return UIUtil::GetNormalUIPanel(ConstUtils::ModalEnergyShop); }
    static NormalUIPanel* settingPopPanel() { return UIUtil::GetNormalUIPanel(ConstUtils::SettingUIPath); }
    static NormalUIPanel* purchaseShopPanel() { return UIUtil::GetNormalUIPanel(ConstUtils::PurchaseShopPanel); }
    static NormalUIPanel* normalShopPanel() { return UIUtil::GetNormalUIPanel(ConstUtils::NormalShopPanel); }
    static NormalUIPanel* normalShopPanel_Ocean() {
        return UIUtil::GetNormalUIPanel(ConstUtils::NormalShopPanel_Ocean);
    }
    static NormalUIPanel* foodUIPanel() { return UIUtil::GetNormalUIPanel(ConstUtils::FoodUIPanel); }
    static NormalUIPanel* missionUIPanel() { return UIUtil::GetNormalUIPanel(ConstUtils::MissionUIPanel); }
    static NormalUIPanel* missionCompletePanel() { return UIUtil::GetNormalUIPanel(ConstUtils::MissionCompletePanel); }
    static NormalUIPanel* atlasUIPanel() { return UIUtil::GetNormalUIPanel(ConstUtils::AtlasUIPanel); }
    static NormalUIPanel* taskUIPanel() { return UIUtil::GetNormalUIPanel(ConstUtils::TaskUIPanel); }

    void OnShowSettingPanel() { UIUtil::OpenView(settingPopPanel()); }
    void OnShowEnergyShopPanel() { UIUtil::OpenView(EnergyShopPanel()); }
    void OnShowFoodPanel() { UIUtil::OpenView(foodUIPanel()); }
    void OnShowTaskUIPanel() { UIUtil::OpenView(taskUIPanel()); }
    void OnShowAtlasUIPanel();
    // The two shops may lie over each other: the later one in front.
    void OnShowPurchaseShopPanel(bool isAddCache);
    void OnShowNormalShopPanel(bool isAddCache);
    void OnHideNormalShopPanel(bool isOpenCachePanel);
    void ShowShopCoinTabPanel(bool isAddCache);  // its packs of coins
    bool IsPurchaseShopPanelShow() const { return UIUtil::IsOnShow(ConstUtils::PurchaseShopPanel); }
    bool IsNormalShopPanelShow() const;
    bool IsAnyShopShowing() const { return UIUtil::IsOnShow("PremiumCurrencyMenu"); }
    Ref<SceneObject> shopPanel_1, shopPanel_2;  // what they hang below, back and front

    static void OpenGacha();
    // Of the thing that the info bar tells about.
    static void ObjectInfoActionButtonClicked();
    static void DevConsoleButtonClicked();
    static bool IsFriendModeRequirementMet();  // the dragons here are strong enough

    // ---- a level begins and ends ----
    // After it was loaded, before it is played.
    void CurrentLevelReady();
    // Once it is won only the celebration shows.
    void HideNonLevelWinUI();
    void SetTamselHudActive(bool isActive);
    // The tip at its start was read.
    void OnTomeTipFinish();
    std::shared_ptr<ModalDialogDefinition> _waitingForTutorialComplete;  // a dialog that waits for that
    Ref<TvTamselHud> tamselHud;
    void PlayTamselFireworks() { Run(Fireworks()); }

    // ---- the screen between two levels ----
    void ShowLoadTransition(const std::string& loadingText);
    void HideLoadTransition();
    Ref<SceneObject> LoadTransitionScreen;
    Ref<Label> LoadTransitionLabel, LoadTransitionProgressLabel;
    Ref<Slider> LoadTransitionProgressBar;

    // ---- banners and notes ----
    void ShowBanner(const std::string& text, bool withSound = true);
    void ShowVictoryAnimation(const std::string& victoryTextLocKey);  // with fireworks
    // Once, when the player has more than 64 stars.
    static void CheckToShowLegendaryShowcase();
    Ref<Label> HeadlineGeneric_Label;
    Ref<Component_Ui_UITransition> HeadlineGeneric_Transitioner;
    // What dropping here would do, at the place in the world.
    static void ShowDropTargetInfo(Vec3 position, const std::string& text);
    static void HideDropTargetInfo();
    Ref<SceneObject> DropTargetInfo;
    Ref<Label> DropTargetText;
    Ref<Label> Label_Debug_CameraText, Label_Debug_CameraState;

private:
    Routine Fireworks();
};
