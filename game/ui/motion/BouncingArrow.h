// The help arrows, which hop beside what they point at until they are called off. Each lies in a template, with its
// type; a feature shows and hides all of one type:
//
//     <node name="HelpArrow" from="HelpArrow"><BouncingArrow ArrowType="ShopButton"/></node>
//     BouncingArrow::Enable(HelpArrowTypeID::ShopButton, true);
#pragma once

#include "engine/scene/Enumeration.h"
#include "engine/scene/SceneObject.h"
#include "game/core/time/Timer.h"

ENUMERATION(HelpArrowTypeID, NONE, ExitLevel, LevelWinGoal, InWorld_Generic, TomeTipPointer, MapButton, QuestStar,
            ScrollLock, ShopButton, DragonBook, Friends, EnergyBtn, OrderBtn, TogglePrivacy, EnergyBtn_100,
            GuideClickRaceBtn, BattlePass_Server_Icon, BattlePass_Server_Forward, LevelUp_BattlePass_Mainland,
            LevelUp_BattlePass_MainlandGift, LevelUp_BattlePass_Special, LevelUp_BattlePass_Server,
            TravelItem_Server_Arrow, TravelItem_Ocean_Arrow, TravelItem_Chain_Arrow, TravelItem_Hask_Arrow,
            MainActivity_Event_Hint, BattlePass_GP_Icon, TravelItem_GP_Arrow, Tip_Click_HaskBagBtn,
            Tip_Click_LotteryBtn, TravelItem_Magic_Arrow, Tutorial_Try_VipWorker, TravelButton, BattlePass_Magic_Icon)

class BouncingArrow : public Component {
    DESCRIBED(BouncingArrow, Component)
public:
    HelpArrowTypeID ArrowType = HelpArrowTypeID::NONE;
    Ref<SceneObject> ArrowObj;  // what is shown and hidden
    float showTime = 2;         // seconds, for those that hide by themselves

    static bool Enable(HelpArrowTypeID type, bool autoHide = false);  // whether there is one
    static void Disable(HelpArrowTypeID type);
    // Those at one element, which has been tapped.
    static void DisableBelow(const SceneObject& element);
    bool IsShown() const { return ArrowObj && ArrowObj->IsActive(); }

protected:
    void Created() override;
    void EachFrame() override;

private:
    static std::vector<BouncingArrow*> Of(HelpArrowTypeID type);
    void Hide();

    static inline std::vector<Ref<BouncingArrow>> Arrows;
    bool autoHide = false;
    Timer refreshTimer;
};
