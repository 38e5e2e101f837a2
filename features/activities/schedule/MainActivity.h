// An event of the home island. One at a time stands in each slot of the schedule; which, and from when to when, tell
// the groups that the publisher offers (MainlandActivityManager.h). What its kind does on the board the kind joins
// itself:
//
//     static const bool joined = ActivityKind::Join(MainActivityType::HarvestSeason, {
//         .begin = [] { return guest.Come(); },
//         .end = [] { guest.Leave(); },
//     });
#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "engine/scene/Enumeration.h"
#include "features/activities/schedule/MainActivityRecord.h"
#include "features/activities/track/TrackedEvent.h"
#include "features/boosts/BuffManager.h"

class ExcelRow;
enum class CategoryID : int;

ENUMERATION(MainActivityType, None, Jigsaw, HarvestSeason, BUFFActivity, SeaFoodActivity, SunBeach, ShipTycoon)
ENUMERATION(MainActivityMainType, Daliy, Normal, Long)

// ---- the tables that its group brings ----

// "_Data_MainActivity_Menu".
struct MainActivityMenuDefinition {
    explicit MainActivityMenuDefinition(const ExcelRow& row);

    std::string MainActivityName;  // "MainActivity_2" for the group C002
    int MainActivityID = 0;
    enum MainActivityType MainActivityType;
    std::vector<int> ActivityMaterialExpList;  // from which experience on there is the next material
    std::vector<int> MainActivityTriggleGuideList;
    std::vector<std::array<int, 2>> CreatPosMatrix;  // the cells of its guests
    Enums::BuffType MainActivityBuffType{};          // the boost that its levels give

    std::string GroupName() const;                      // "C002"
    std::string Table(const std::string& table) const;  // its path in the group
};

// "_Data_LimitedBuild_Info", "_Data_LimitedEvent_Info" and "_Data_WaterDrop_Info".
struct MainActivityInfo {
    explicit MainActivityInfo(const ExcelRow& row);

    std::string eventName, uiIconPath, eventTitle, eventDes;
    std::string loadDataName, optionDataName;  // the tables of its levels, and of prizes to choose from
    std::string uiLoadPath, hintUIPath;        // its panel, and the dialog with its rules
    int normalSkinPreviewId = 0, chargeSkinPreviewId = 0, skinId = 0;  // looks that can be won
    int initialPieceCount = 0, pieceCount = 0;                         // of its picture
    std::string wholeDes;                                              // the text once all levels are complete,
    int wholeCoins = 0;                                                // and what each further paint is worth then
    int taskId = 0;                                                    // the mission that stands for it,
    std::string taskDes, hintIcon;                                     // its text; the picture in what explains it,
    std::string findUIPath;                                            // which is this dialog
};

// ---- the kinds ----

struct ActivityKind {
    // Its guest comes to the home board. False when he can't, and tries again at the next visit.
    std::function<bool()> begin;
    // Each time the home island is entered while it runs, and when it has begun.
    std::function<void()> visit = [] {};
    // What a balloon brings once its panel has closed for the first time: "Resources_N".
    std::vector<int> firstResources{};
    // A table that only events of its kind have: it is read with the event's other rows.
    const char* table = nullptr;
    void (*readTable)(const std::string& path) = nullptr;
    // Its time is over, on the home board: what belongs to it goes. See ToCoins.
    std::function<void()> end;
    // The shares in which it keeps how far its guests are. Should a wrong clock have ended it, it goes on with them.
    std::vector<int> keeps{};

    static bool Join(MainActivityType type, ActivityKind kind);
    static const ActivityKind* Of(MainActivityType type);  // none for one that isn't built
    static MainActivityMainType SlotOf(MainActivityType type);
};

// ---- what stands in a slot ----

class MainActivity : public TrackedEvent {
public:
    MainActivity(MainActivityMainType slot, const char* id, std::vector<const char*> icons);

    const MainActivityMenuDefinition* activityDefinition = nullptr;  // none while its group isn't here
    const MainActivityInfo* infoData = nullptr;
    bool Is(MainActivityType type) const { return activityDefinition && activityDefinition->MainActivityType == type; }
    bool IsTriggle() const { return begun != MainActivityType::None; }  // it has begun on the board
    bool IsTriggle(MainActivityType type) const { return begun == type && activityDefinition; }
    bool IsInEventTime() const override;

    // Of a guide from the menu's list, by its place there. One that was done isn't shown again.
    void TriggleGuide(size_t index) const;
    bool IsNew() const;  // the first of them is still to come
    // Its things that are left on the board become coins; those of another event stay.
    void ToCoins(CategoryID category) const;
    std::vector<class DrawnObject*> Things(CategoryID category) const;
    // The steps of what it is about: "Material_1_1" and on.
    std::vector<class MatchObjectDefinition*> MainChain() const;
    void ForgetMainChain() const;  // they count as not found, so that they can be found again

    bool HaveRewardToReceive() const override { return track.HasReward() || GetUnCollectedCoin() > 0; }
    bool HaveRed() const override;
    int GetUnCollectedCoin() const;  // in boxes of its book that nobody opened
    void PayRest(SceneObject& from) override;
    void OnClear() override;

    std::string PanelName() const override { return infoData ? infoData->uiLoadPath : ""; }
    std::string Title() const override;
    std::string Description() const override;
    std::string Book() const override { return name; }
    std::string HintDialog() const override { return infoData ? infoData->hintUIPath : ""; }
    BattlePassIconBase::Exp IconExp() const override;
    void PanelClosed() override;
    void OpenPanel() override;

protected:
    friend class MainlandActivityManager;
    virtual void Adopted() {}  // it is new here
    // It was settled before its time was over, and goes on with the track that it had then.
    virtual void GoOn(const TvSyncObject& settled);
    virtual void LoadDatas();  // its rows, when they are here
    static std::vector<TrackLevel> LevelsOf(const std::string& name);

    const MainActivityMainType slot;
    MainActivityType begun = MainActivityType::None;
    bool isCreatResources = false;
};
