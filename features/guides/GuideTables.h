// What guides are made of. A guide is a row of "_Data_Guide": what starts it, what it says, and the one thing that the
// player does. It names rows of the other tables: texts, merges, drags, elements of the UI to tap.
//
// Cells are columns and rows of the board.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/scene/Enumeration.h"
#include "engine/scene/Vector.h"
#include "game/board/FogGroupID.h"
#include "game/core/tables/UberDictionary.h"

class ExcelRow;

using GuideCell = std::array<int, 2>;

ENUMERATION(GuideTriggerCondition, NONE, FirstInGmae, FirstGet, LevelArrive, UnFog)
ENUMERATION(GuideTriggerPanel, NONE, TipText, DialogueText, OpenPanel)
ENUMERATION(GuideTriggerOperation, NONE, MergeSomething, ClickDrawnObject, ClickUIBtn, CreatDrawn, DragDrawn, DragUI)
ENUMERATION(GuideUIArrowDirection, NONE, 上, 下, 左, 右)

struct GuideData {
    explicit GuideData(const ExcelRow& row);

    int ID;
    std::string Group;  // that brought it, as "C003"; empty for the game's own
    // Only the field that the condition, the panel or the operation speaks of is filled.
    GuideTriggerCondition GuideCondition;
    std::string ConditionString;  // FirstGet: the kind
    int ConditionInt = 0;         // LevelArrive: a GuideLVData
    int UnfogDataID = 0;          // UnFog: a GuideUnfogData
    GuideTriggerPanel GuideResultsPanel;
    int TriggerTextInt = 0;        // the first text
    std::string TriggerPanelName;  // OpenPanel
    GuideTriggerOperation GuideResultsOperaion;
    int MergeOperationID = 0;
    std::string ClickObjectOperationName;
    int GuideUIID = 0, CreatOperationID = 0, DragDrawnID = 0, DragUIID = 0;

    int NextGuideID;                    // starts at once when this one has ended
    std::vector<int> TriggerMissionID;  // missions that its last text hands over
    std::vector<int> CameraPostion;     // where the camera goes: x, y of the world
    float CameraZoom;                   // 0 keeps it
    int RecordGuideID;                  // counts as done in its place
    std::string TriggleMethonName;      // an action of the panel at the end
    float GuideClickArrowPos = 0;       // x of the arrow over what is to be tapped; 0: over its middle

    // The player does it on the board, which is dark but for that.
    bool IsOnBoard() const {
        using enum GuideTriggerOperation;
        return GuideResultsOperaion == MergeSomething || GuideResultsOperaion == ClickDrawnObject ||
               GuideResultsOperaion == DragDrawn;
    }
};

struct GuideTipData {
    explicit GuideTipData(const ExcelRow& row);
    int ID;
    std::string TipHead, RoleNameKay;
    bool IsHideTipHead;  // only its outline
    std::string TipTextKey;
    int NextTipID;
    Vec3 TipPosition;  // to the left and up from its usual place
};

struct GuideDialogueData {
    explicit GuideDialogueData(const ExcelRow& row);
    int ID;
    int RoleIndex;                                  // who speaks, from 1
    std::vector<std::string> RoleImg, RoleNameKey;  // who stands there; empty ones stay free
    std::string DialogueText;
    int NextDialogueID;
};

struct GuideMergeOperationData {
    explicit GuideMergeOperationData(const ExcelRow& row);
    int ID;
    std::vector<GuideCell> StartPostionMatrix;  // what isn't dark
    GuideCell MegreStartPostion;                // what is picked up
    std::vector<GuideCell> MegreEndPostion;     // where it may be dropped; the finger points at the first
    std::string MegrePrefabName;                // what comes of it
    int NextMergeID;
    std::vector<float> ShowUIScale;  // of both pictures of the preview
    bool IsShowUI;
};

struct GuideCreatData {
    explicit GuideCreatData(const ExcelRow& row);
    int ID;
    std::vector<std::string> CreatPrefabName;
    std::vector<GuideCell> CreatPositionMatrix;  // one for each
};

struct GuideUIData {
    explicit GuideUIData(const ExcelRow& row);
    int ID;
    std::string OpenUIPath;  // a full-screen panel that opens first
    std::string ShowUIName;  // names, each somewhere below the one before, as "Hud/taskObj"
    GuideUIArrowDirection ArrowDirection;
    Vec3 ArrowPosition;
};

struct GuideDragData {
    explicit GuideDragData(const ExcelRow& row);
    int ID;
    std::vector<GuideCell> DragPostionMatrix;  // what isn't dark
    GuideCell DragStartPos, DragEndPos;
};

struct GuideDragUIData {
    explicit GuideDragUIData(const ExcelRow& row);
    int ID;
    std::string ShowUIName;
    Vec3 DragEndPos;  // in its own units
};

struct GuideUnfogData {
    explicit GuideUnfogData(const ExcelRow& row);
    int ID;
    std::string LevelName;
    FogGroupID UnfogID;  // NONE: whichever lifts first
};

struct GuideLVData {
    explicit GuideLVData(const ExcelRow& row);
    int ID;
    std::string LevelName;
    int Level;
};

template <class Record>
struct GuideTable : UberDictionary<int, std::unique_ptr<Record>> {
    explicit GuideTable(const char* name) : UberDictionary<int, std::unique_ptr<Record>>(name, "GuideManager") {}
    // Adds the rows of a table; of those with the same id the first one stays.
    void Load(const std::string& configName);
};
