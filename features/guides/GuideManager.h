// Runs the guides that lead new players, one at a time. A guide is a row of a table (GuideTables.h): it starts, says
// something, waits until the player has done one thing, counts as done, and leads on to the next. The panel shows its
// texts (GuidePanel.h); what is done on the board is a GuideOperation.
//
//     if (GuideManager::IsAlreadyGuide(16)) …         // a feature that a guide opens
//     if (!GuideManager::isGuiding()) …               // nothing else begins while one runs
//     GuideManager::TriggerGuide(21);                 // now, or as soon as nothing else is open
//
// A guide never holds a player for good: a step whose thing or button is missing counts as done.
#pragma once

#include <algorithm>
#include <functional>
#include <memory>

#include "engine/scene/Routine.h"
#include "features/guides/GuideTables.h"
#include "game/core/Moment.h"

class Cell;
class DrawnObject;
class GuideOperation;
class Level;
class SceneObject;

class GuideManager {
public:
    // ---- what was done ----
    // Also a guide that no table has, so that what it would open is open; and all of them while they are skipped.
    static bool IsAlreadyGuide(int id);
    // It was done, or leads to its button right now.
    static bool IsOpen(int id) { return IsAlreadyGuide(id) || IsRunning(id); }

    // ---- what runs ----
    static bool isGuiding() { return running; }
    static bool IsRunning(int id) { return running && curGuideID == id; }
    static const GuideData* CurGuideData() { return curGuideData; }  // also one that waits to start
    static const GuideMergeOperationData* CurMergeOperatiopnData();

    // ---- starting ----
    // The one that the player left with, or the first of all.
    static void TriggerInGameGuide();
    // Waits its turn while another one runs or anything is open.
    static void TriggerGuide(int id);
    // For what happens in the UI: nothing when it was done, or while another one runs.
    static void TriggerGuideUI(int id);
    // The next one to start, but not now. With `needCacheID` it waits its turn while another one runs.
    static void SetGuideData(int id, bool needCacheID);
    static void TriggerFirstGetGuide(const std::string& objectName);
    static void TriggerLevelUpGuide(int islandLevel, bool triggleUI);
    // Of the talks that hand over missions at a new level of that island the last one that is due, or none.
    static const GuideData* LastMissionTalk(const std::string& island, int islandLevel);
    static void TriggerUnfogGuide(FogGroupID group);
    static void TriggleRareFishGiftOpenGuide();
    static inline std::vector<int> cacheTriggerIDList;  // those that wait their turn

    // ---- a step is done ----
    static void CompleteMergeOperation(const std::string& objectName);
    static void CompletOperationClick();
    static bool TakesClick();  // a step that waits for a tap has it now, in place of what the tap would open
    static void EndDrawnObjectGuide();
    static void RecordGuide();
    static bool TryNextGuide() { return TryNextGuide(From::Elsewhere); }
    static void SetGuideEnd();
    // Its last text brings missions.
    static inline Moment<const std::vector<int>&> HandsOver;
    // Whether panels that wait may open when this one has ended.
    static bool CanCheckChacePanel();

    // ---- what the player may do meanwhile ----
    static bool IsGuideMerge() { return IsRunning(GuideTriggerOperation::MergeSomething); }
    static bool IsGuideDragDrawn() { return IsRunning(GuideTriggerOperation::DragDrawn); }
    static bool IsGuideMoveDrawn() { return IsGuideMerge() || IsGuideDragDrawn(); }
    static bool IsGuideClick() { return IsRunning(GuideTriggerOperation::ClickDrawnObject); }
    static bool IsMergeStartPostionCurrent(int x, int y);  // it may be picked up there
    static bool IsMoveEndPostionCurrent(int x, int y);     // and dropped here
    static bool IsClickGuidePosition(int x, int y);
    static Cell* MergeStartPosistion();  // it goes back there
    static Cell* MergeEndPosition();     // what comes of the merge appears there

    // A button was clicked: the help arrows at it go. Whether it may answer: no guide runs, or it points at this one.
    static bool AllowsClick(const SceneObject& button);
    // Whether no guide runs, or one that leads there.
    static bool IsCanClickMission() { return Allows({21, 20002}); }
    static bool IsCanClickShop() { return Allows({23, 643, 650}); }
    static bool IsCanClickTravel() { return Allows({201, 813}); }
    static bool IsCanClickLimitTimeMission() { return Allows({31}); }
    static bool IsCanClickDailyMainActivityBtn();
    static bool IsClickHaskBag() { return Allows({HaskBagID, HaskBagID2}); }
    static bool IsClickLottery() { return Allows({HaskLottertBtn}); }
    static bool IsClickHaskSwitchBtn() { return Allows({HaskSwitchBtn}); }
    static bool IsCanClickHaskHouse();
    static bool IsGuideMoveChair() { return IsAlreadyGuide(20002); }
    static bool IsGuideFeedFish() { return IsAlreadyGuide(650); }
    static bool IsCanShowFreeKelp() { return IsOpen(650); }  // food for the fish drifts by
    static bool IsCanShowFreeRareGift() { return IsRunning(643); }

    // ---- the tables ----
    static void LoadGuideData();
    static void LoadGuideData(const std::string& configName, bool isChainIsland);
    static inline GuideTable<GuideData> m_GuideDataList{"m_GuideDataList"};
    static inline GuideTable<GuideTipData> m_GuideTipDataList{"m_GuideTipDataList"};
    static inline GuideTable<GuideDialogueData> m_GuideDialogueDataList{"m_GuideDialogueDataList"};
    static inline GuideTable<GuideMergeOperationData> m_GuideMergeOperationDataList{"m_GuideMergeOperationDataList"};
    static inline GuideTable<GuideCreatData> m_GuideCreatOperationDataList{"m_GuideCreatOperationDataList"};
    static inline GuideTable<GuideUIData> m_GuideUIDataList{"m_GuideUIDataList"};
    static inline GuideTable<GuideDragData> m_GuideDragDataList{"m_GuideDragDataList"};
    static inline GuideTable<GuideDragUIData> m_GuideDragUIDataList{"m_GuideDragUIDataList"};
    static inline GuideTable<GuideUnfogData> m_GiudeUnfogDataList{"m_GiudeUnfogDataList"};
    static inline GuideTable<GuideLVData> m_GuideLVDataList{"m_GuideLVDataList"};

    // The chain island has moved on to a new level, whose guides are shown again.
    static inline bool m_IsResetChainIslandData = false;
    static void ResetChainIslandGuide();

    // ---- its life ----
    static void EnterLevel(const Level& level);
    static void LeaveScene();
    static void EachSecond();

private:
    friend class GuideMerge;
    friend struct GuideShares;
    friend struct GuideWatcher;
    static constexpr int HaskBagID = 20001, HaskLottertBtn = 20005, HaskBagID2 = 20010, HaskSwitchBtn = 20017;

    static bool IsRunning(GuideTriggerOperation operation) {
        return running && curGuideData->GuideResultsOperaion == operation;
    }
    static bool Allows(std::initializer_list<int> ids) {
        return !running || std::find(ids.begin(), ids.end(), curGuideID) != ids.end();
    }
    static bool IsSkipped();
    static void Wait(int id);
    static void Forget(const std::function<bool(const std::string& source)>& isOver);
    enum class From { Enter, Board, Elsewhere };
    static void Start(int id, From from = From::Elsewhere);
    static void Present(bool isFromEnterGame);
    static Routine PresentSoon();
    static void ShowHud(bool show, bool atOnce = false);
    static bool TryNextGuide(From from);
    static void EndBoardStep();
    static void CountFirstGuides(const Level& level);

    static inline int curGuideID = 1;
    static inline const GuideData* curGuideData = nullptr;
    static inline bool running = false;
    static inline bool isPresented = false;  // it runs, and the player sees what to do
    static inline bool hidHud = false;
    static inline std::vector<int> curSuccessGuideIDList;
    static inline int curGuideMergeID = 0;                    // the merge that is shown; 0 outside a chain of them
    static inline std::shared_ptr<GuideOperation> operation;  // of the running guide, on the board

    static inline std::vector<const GuideData*> m_FirstGetGuideDataList, m_LevelUpGuideDataList, m_UnFogGuideDataList;
    static inline std::vector<int> m_ChainIslandGuideIDList;
};
