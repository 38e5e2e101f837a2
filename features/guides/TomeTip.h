// The game tips: pages of text that tables and objects ask for by name. This game answers all that ask with a no and
// tells what matters in its guides; levels may still place a tip's object (Component_TomeTipObj.h).
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/core/tables/UberDictionary.h"
#include "game/ui/motion/BouncingArrow.h"

class Component_TomeTipObj;
class DrawnObject;
class ExcelRow;

namespace Enums {
// Each stands for the tip of its name.
ENUMERATION(GameTipTypeID, NONE, Tip_InfoBar, Tip_ImmovableObjects, Tip_NonMatchingObjects, Tip_EvilFog, Tip_ManySleep,
            Tip_AllAsleep, Tip_WakeTest_AllAsleep, Tip_WakeTest_SendToSleepButton, Tip_WakeTest_WakeButton,
            Tip_DragonsChill, Tip_CoinsFull, Tip_StoneFull, Tip_DragonBook, Tip_LandFull, Tip_StoneCollected,
            Tip_ScreenDragLock, Tip_QuestGiver, Tip_Challenge_Levels_Shop, Tip_DoubleTap, Tip_FirstUnfog,
            Tip_Challenge_Stage1, Tip_Challenge_Stage2, Tip_Challenge_Stage3, Tip_EggBank)
}  // namespace Enums

// A page.
struct TomeTipStep {
    std::string m_locKey_header, m_locKey_body;
    std::string SpeakerPrefab, FocalObjectPrefab;  // who speaks, and of what
    HelpArrowTypeID ArrowID = HelpArrowTypeID::NONE;
    int PageNumber = 1;
    std::string Header() const;
    std::string Text() const;
    bool HasSpeaker() const { return !SpeakerPrefab.empty(); }
    bool HasFocalObject() const { return !FocalObjectPrefab.empty(); }
};

class TomeTip {
public:
    // ---- all tips ----
    using Set = UberDictionary<std::string, std::unique_ptr<TomeTip>>;
    static Set& Tips();  // those of this player's world
    static float LoadTips();
    static TomeTip* GetTip(Enums::GameTipTypeID type);
    static bool ShowGameTip(Enums::GameTipTypeID type);
    static bool ShowGameTip(const std::string& tip) { return ShowDialog(tip); }
    static bool ShowDialog(const std::string& tip);
    static bool ShowAfterLevel(const std::string& levelID);  // on the world map
    static bool EverShown(Enums::GameTipTypeID type);
    static bool AnyTutorialShowing();
    static void ResetAllProgress();
    static inline std::vector<std::string> TipsShownBefore;
    static inline Ref<Component_TomeTipObj> s_mostRecentTomeTipObjectComponent;

    // ---- one of them ----
    explicit TomeTip(const ExcelRow& row);
    const std::string ID;
    std::string m_showInWorldMapAfterLevel, m_locKey_header, m_cinematicsID;
    bool AutoWin, OnlyOnce, LockInput, DeleteOnDone, ForceEvenIfTutorialIsOff;
    bool EverViewed = false, DialogComplete = false;
    std::vector<TomeTipStep> Steps;

    bool Show(const DrawnObject* object = nullptr, bool byPlayer = false, bool cinematic = false) { return false; }
    bool Counts() const;  // the player wants tips, or this one can't be refused
    const TomeTipStep& CurrentStep() const { return Steps[size_t(page)]; }
    int NumPages() const { return int(Steps.size()); }
    bool HasMultiplePages() const { return NumPages() > 1; }
    bool OnLastPage() const { return page == NumPages() - 1; }
    void AddStep(const ExcelRow& row);
    void Advance();
    void GoBackOnePage();
    void TomeTipFinishedShowing();
    void ClearProgress() { EverViewed = false; }

private:
    void TurnTo(int newPage);
    void Finished();
    static inline Set tipsRegular{"tipsRegular", "TomeTip"}, tipsTobbel{"tipsTobbel", "TomeTip"};
    int page = 0;
};
