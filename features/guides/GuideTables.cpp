/*
 * Turns rows of the guide tables into typed records, with one constructor for each kind of row.
 * GuideTable::Load reads a named table, builds a record from each row and stores it under its ID.
 * In GuideData the condition, panel and operation are read first and decide how three shared cells
 * are understood; the other records take their cells directly. Column names are lookup keys, odd
 * spellings included, so they can't be corrected here alone.
 */
#include "features/guides/GuideTables.h"

#include "engine/text/Text.h"
#include "game/core/tables/ExcelTextDatabase.h"

// ---- cells of the tables ----

template <Enumeration E>
static E ReadEnum(const ExcelRow& row, const char* column) {
    return row[column].EnumOr(E{}, row.ResourceName());
}
static GuideCell ReadCell(const ExcelCell& cell) {
    std::vector<int> numbers = cell.IntArray();
    // Exactly two numbers make a cell: 3 and 4 give {3, 4}. An empty cell gives {0, 0} silently,
    // any other count gives {0, 0} and an error in the log.
    if (numbers.size() == 2) return {numbers[0], numbers[1]};
    if (!numbers.empty()) Log::Error("{} is no cell: {}", cell.String(), cell.ColumnHeader());
    return {};
}
// Empty entries count: they leave a place free.
static std::vector<std::string> ReadPlaces(const ExcelCell& cell) {
    std::string text = cell.StringNoSpaces();
    // A blank cell gives no places at all. With its spaces gone "a, ,b" is "a,,b" and gives three
    // places, the middle one free.
    return text.empty() ? std::vector<std::string>{} : Text::Split(text, ",");
}

// ---- the records ----

GuideData::GuideData(const ExcelRow& row)
    : ID(row["ID"]),
      GuideCondition(ReadEnum<GuideTriggerCondition>(row, "GudieCondition")),
      GuideResultsPanel(ReadEnum<GuideTriggerPanel>(row, "GuideTriggerPanel")),
      GuideResultsOperaion(ReadEnum<GuideTriggerOperation>(row, "GuideTriggerOperation")),
      NextGuideID(row["NextGuideID"]),
      TriggerMissionID(row["TriggerMissionID"]),
      CameraPostion(row["CameraPostion"]),
      CameraZoom(row["CameraZoom"]),
      RecordGuideID(row["RecordGuideID"]) {
    // What this cell holds depends on GuideCondition, which the initialiser list has already set.
    // For NONE and FirstInGmae it is left unread and the fields keep their defaults.
    const ExcelCell& condition = row["ConditionText"];
    if (GuideCondition == GuideTriggerCondition::FirstGet) ConditionString = condition.String();
    if (GuideCondition == GuideTriggerCondition::LevelArrive) ConditionInt = condition;
    if (GuideCondition == GuideTriggerCondition::UnFog) UnfogDataID = condition;

    const ExcelCell& text = row["TriggerTextID"];
    if (GuideResultsPanel == GuideTriggerPanel::OpenPanel)
        TriggerPanelName = text.String();
    else if (GuideResultsPanel != GuideTriggerPanel::NONE)
        TriggerTextInt = text;

    const ExcelCell& content = row["GudieOperationContent"];
    // The same cell is a row id for most operations and a name for ClickDrawnObject. A new
    // operation needs its own case here, or its field stays at the default.
    switch (GuideResultsOperaion) {
        case GuideTriggerOperation::NONE:
            break;
        case GuideTriggerOperation::MergeSomething:
            MergeOperationID = content;
            break;
        case GuideTriggerOperation::ClickDrawnObject:
            ClickObjectOperationName = content.String();
            break;
        case GuideTriggerOperation::ClickUIBtn:
            GuideUIID = content;
            break;
        case GuideTriggerOperation::CreatDrawn:
            CreatOperationID = content;
            break;
        case GuideTriggerOperation::DragDrawn:
            DragDrawnID = content;
            break;
        case GuideTriggerOperation::DragUI:
            DragUIID = content;
            break;
    }
    TriggleMethonName = row.Optional("TriggleMethonName").String();
    GuideClickArrowPos = row.Optional("GuideClickArrowPos");
}

GuideTipData::GuideTipData(const ExcelRow& row)
    : ID(row["ID"]),
      TipHead(row["TipHead"]),
      RoleNameKay(row["RoleNameKay"]),
      IsHideTipHead(row["HideTipHead"]),
      TipTextKey(row["TipTextKey"]),
      NextTipID(row["NextTipID"]),
      TipPosition(row["TipPosition"].Vec3Value()) {}

// Both lists go through ReadPlaces because position matters: dropping a blank entry would shift
// everyone after the gap.
GuideDialogueData::GuideDialogueData(const ExcelRow& row)
    : ID(row["ID"]),
      RoleIndex(row["RoleIndex"]),
      RoleImg(ReadPlaces(row["RoleImg"])),
      RoleNameKey(ReadPlaces(row["RoleNameKey"])),
      DialogueText(row["DialogueText"]),
      NextDialogueID(row["NextDialogueID"]) {}

GuideMergeOperationData::GuideMergeOperationData(const ExcelRow& row)
    : ID(row["ID"]),
      StartPostionMatrix(row["StartPostionMatrix"].Matrix()),
      MegreStartPostion(ReadCell(row["MegreStartPostion"])),
      MegreEndPostion(row["MegreEndPostion"].Matrix()),
      MegrePrefabName(row["MegrePrefabName"]),
      NextMergeID(row["NextMergeID"]),
      ShowUIScale(row["ShowUIScale"]),
      IsShowUI(row["IsShowUI"]) {}

// Entry i of the names goes with entry i of the cells, so a row has to list as many of one as of
// the other.
GuideCreatData::GuideCreatData(const ExcelRow& row)
    : ID(row["ID"]),
      CreatPrefabName(row["CreatPrefabName"]),
      CreatPositionMatrix(row["CreatPositionMatrix"].Matrix()) {}

GuideUIData::GuideUIData(const ExcelRow& row)
    : ID(row["ID"]),
      OpenUIPath(row.Optional("OpenUIPath").String()),
      ShowUIName(row["ShowUIName"]),
      ArrowDirection(ReadEnum<GuideUIArrowDirection>(row, "ArrowDirection")),
      ArrowPosition(row["ArrowPosition"].Vec3Value()) {}

GuideDragData::GuideDragData(const ExcelRow& row)
    : ID(row["ID"]),
      DragPostionMatrix(row["DragPostionMatrix"].Matrix()),
      DragStartPos(ReadCell(row["DragStartPos"])),
      DragEndPos(ReadCell(row["DragEndPos"])) {}

// The end is a Vec3 here and not a board cell as in GuideDragData, because this drag takes place
// on the UI.
GuideDragUIData::GuideDragUIData(const ExcelRow& row)
    : ID(row["ID"]), ShowUIName(row["ShowUIName"]), DragEndPos(row["DragEndPos"].Vec3Value()) {}

GuideUnfogData::GuideUnfogData(const ExcelRow& row)
    : ID(row["ID"]), LevelName(row["LevelName"]), UnfogID(ReadEnum<FogGroupID>(row, "FogID")) {}

GuideLVData::GuideLVData(const ExcelRow& row) : ID(row["ID"]), LevelName(row["LevelName"]), Level(row["Level"]) {}

// ---- reading ----

template <class Record>
void GuideTable<Record>::Load(const std::string& configName) {
    ReadTables({configName}, "ID", [&](const ExcelRow& row) {
        auto record = std::make_unique<Record>(row);
        // Taken out before the move: in a single call with record->ID and std::move(record) the
        // order of the arguments isn't fixed, and the pointer might already be empty.
        int id = record->ID;
        // A repeated id is reported for GuideUIData alone; other records go on to Add. The return
        // leaves just the lambda, so the rows after it are still read.
        if (std::is_same_v<Record, GuideUIData> && this->ContainsKey(id))
            return DebugTool::LogError("加载引导点击UI数据键值名称重复 {}", configName);
        this->Add(id, std::move(record));
    });
}

// Load is defined in this file and not in the header, so each record type has to be instantiated
// here. A new table without its line fails to link once another file calls Load.
template struct GuideTable<GuideData>;
template struct GuideTable<GuideTipData>;
template struct GuideTable<GuideDialogueData>;
template struct GuideTable<GuideMergeOperationData>;
template struct GuideTable<GuideCreatData>;
template struct GuideTable<GuideUIData>;
template struct GuideTable<GuideDragData>;
template struct GuideTable<GuideDragUIData>;
template struct GuideTable<GuideUnfogData>;
template struct GuideTable<GuideLVData>;
