// The beach. Castles of sand are merged on the home board and leave drops of water, which lift the fog from new land.
// Each new step of the castle reaches a level of the pass. Its first level holds a box, and one a day for buyers.
#pragma once

#include "features/activities/schedule/PassActivity.h"

class DrawnObject;
class MatchObjectDefinition;

enum class SunGiftType { NormalGift, FreeGift, SuperGift };

struct SaveData_WaterDrop {
    std::string eventName;
    int normalRewardMak = 0, extraRewardMak = 0;  // without the first level
    int totalExp = 0;
    bool haveBuyBattlePass = false, haveHandleLastEventData = false;
    int logMark = 0;
    int64_t lastDailyBoxTime = 0;
    int freeBoxMark = 0, taskId = 0;
    static const SaveFields<SaveData_WaterDrop> fields;
};

class WaterDrop : public PassActivity {
public:
    WaterDrop();

    // ---- castles and parcels ----
    int GetCurLevel() const;  // so many castles were found
    // While there is no beach, normal parcels are the chests of home.
    std::string GetCurSunActivityGiftName(SunGiftType kind, int order) const;
    // A drop of what it is worth takes its place.
    static void Exchange(DrawnObject& castle);
    static int WorthOf(const DrawnObject& castle);

    // ---- the new land ----
    struct Progress {
        int has, needs;  // 0: no fog asks for drops now
    };
    Progress GetSunActivityProgress() const;
    static bool IsAllSunLandUnlock();  // at home

    // ---- the box of the day ----
    void CheckDailyBox();

    std::string Pack() const override { return "Water drop pass"; }
    std::string Description() const override;
    std::string HintDialog() const override { return infoData ? infoData->findUIPath : ""; }
    bool HasProgress() const override { return GetCurLevel() > 0 || track.received[0]; }
    void OpenPanel() override;
    void OnClear() override;

protected:
    void Adopted() override;

private:
    friend struct BeachPlay;
    SaveData_WaterDrop Save() const;
    void Restore(const SaveData_WaterDrop& saved);
    void OnExpChange();

    int missionId = 0;  // that stands for it, once it has begun
    int logMark = 0;
    Date lastDailyBoxTime;    // the day
    bool isBoxTaken = false;  // as the track had it last
};
