// The missions of one land: those the player has now, and what was done. The screens know only this; the main island's
// is the MissionManager, that of all others the ActivityMissionMgr.
#pragma once

#include "engine/scene/Event.h"
#include "features/missions/ActiveMission.h"

struct SaveData_Mission;

class Missions {
public:
    virtual ~Missions() = default;
    // Those of the land where the player is, or none.
    static Missions* Here();

    // The missions begin: they join the list on the HUD and are presented. Guides hand them over when they end.
    static void AddMissions(const std::vector<int>& ids);
    // Whether a game whose guides are skipped gets them, too. Scripts and tests that play something else need none.
    static inline bool comeWithoutGuides = true;
    // Celebrates it: its turn has come.
    static void OpenCompleteMissionPanel(int missionID);

    // The list or a count has changed. Told often, so whoever hears it only takes note.
    static inline Event<> OnRefreshMission;

    const std::vector<MissionRef>& Active() const { return missionDataVos; }  // in the order in which they came
    MissionRef Find(int missionID) const;
    bool WasDone(int missionID) const;
    int DoneCount() const { return int(everFinishedMissions.size()); }

    virtual const MissionRow* GetMissionDataByMissionId(int id) const = 0;
    // Whether it asks for something that is still to be had. Nobody gets others.
    virtual bool CanBeDone(int) const { return true; }
    // Leads the player to where it can be done.
    virtual void ShowWhere(const ActiveMission& mission) const = 0;

    // Its reward was taken: it goes, and what follows it begins, a talk or new missions.
    void Finish(const MissionRef& mission);
    // It goes as if it were done, and nothing follows.
    void RemoveCurMission(int missionID);
    // The player is back on the land: what was left undone goes on.
    void Resume();

    void Restore(const SaveData_Mission& saved);
    SaveData_Mission GetSaveDataObject() const;

protected:
    static bool IsGuideOver(int guide);
    // None when it is there already or nobody knows it.
    MissionRef AddNewMissions(int id);

    // ---- what the lands differ in ----
    virtual bool IsCurMissionFistShow(int missionID) const = 0;
    virtual int FirstGuide() const = 0;  // which hands over the first missions
    // What the player gets when no talk brings anything.
    virtual std::vector<MissionRef> AddMissionData(int finished) = 0;
    virtual void Added(ActiveMission&) {}
    virtual void Removed(const ActiveMission&) {}
    virtual void DropImpossible() {}  // those that can't be done go, or ask for something else

    std::vector<MissionRef> missionDataVos;
    std::vector<int> everFinishedMissions, finishedTalkIds;  // each once, in the order of their end

private:
    std::vector<int> Owed() const;
};
