// A side of the Hud: its buttons and marks. Those whose features aren't there are missing in the scene, and are none
// here.
#pragma once

#include <map>
#include <string>

#include "game/ui/hud/HudSide.h"

class RowLayout;

class HudBtnMono : public HudSide<HudBtnMono> {
public:
    // ---- the player; tasks, orders, shops, travel ----
    Ref<SceneObject> roleBtn, btnSet, btnMail, btnDig, noticeBtn;
    Ref<SceneObject> taskObj, taskGuideItem, foodOrderObj, residentObj, atlasObj, normalShopObj, travelObj;
    Ref<RowLayout> leftGrid, topLeftGrid, bottomRightGrid, bottomRightGrid_2;  // the bars stand in topLeftGrid

    // ---- the ocean island; the decoration island ----
    Ref<SceneObject> seaTopParent, seaContainerBtn, switchBtn, petBagBtn, petFoodItem, petBoxBtn;
    Ref<SceneObject> haskTopParent, moodComponent, lotteryBtn, lotteryRedMark, haskBagBtn, haskSwitchBtn;

    // ---- icons of events, made on first use and hidden until their feature shows them ----
    Ref<RowLayout> eventGrid;
    SceneObject* battlePassHudIcon_GPActivity() { return EventIcon("BattlePass_GPActivity", 0); }
    SceneObject* raceIcon_GPActivity() { return EventIcon("RaceIcon_GPActivity", 1); }
    SceneObject* battlePassHudIcon_LastGPActivity() { return EventIcon("BattlePass_LastGPActivity", 0); }
    SceneObject* battlePassHudIcon_ChainActivity() { return EventIcon("BattlePass_ChainActivity", 0); }
    SceneObject* raceIcon_ChainActivity() { return EventIcon("RaceIcon_ChainActivity", 1); }
    SceneObject* battlePassHudIcon_LastChainActivity() { return EventIcon("BattlePass_LastChainActivity", 0); }
    SceneObject* battlePassHudIcon_MagicActivity() { return EventIcon("BattlePass_MagicActivity", 0); }
    SceneObject* raceIcon_MagicActivity() { return EventIcon("RaceIcon_MagicActivity", 1); }
    SceneObject* battlePassHudIcon_LastMagicActivity() { return EventIcon("BattlePass_LastMagicActivity", 0); }

    // ---- clicks; a guide may hold them back ----
    void OnClickSwitchBtn();
    void OnClickPetFood();
    void OnClickLotteryBtn();
    void OnClickHaskBagBtn();
    void OnClickHaskSwitchBtn();

    void RefreshButtons();  // those that this land has

protected:
    void RefreshButtonsEverySecond();

private:
    SceneObject* EventIcon(const std::string& name, int place);
    std::map<std::string, Ref<SceneObject>> eventIcons;
};
