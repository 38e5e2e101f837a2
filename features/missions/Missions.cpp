/*
 * Runs the life of missions on the lands that have them. Guides or a draw supply them,
 * AddNewMissions makes them active, Finish removes them and looks for what follows, and Resume
 * picks everything up again when a level is entered. The active list, the history of finished
 * missions and the finished talks are shared by these steps and saved together. Managers derived
 * from this one supply the rows, the draws and the test of what can be done.
 */
#include "features/missions/Missions.h"

#include "features/guides/GuideManager.h"
#include "features/guides/GuideOperation.h"
#include "features/missions/ActivityMissionMgr.h"
#include "features/missions/MissionCompletePanel.h"
#include "features/missions/MissionManager.h"
#include "features/missions/NewMissionPanel.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/devtools/CheatManager.h"
#include "game/save/records/LevelRecords.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/panels/UIUtil.h"

// Null before there is a HUD, without a land and on the ocean, so callers must test it. A land
// that is neither these nor the main island belongs to the activity manager.
Missions* Missions::Here() {
    const Hud* hud = Hud::Instance();
    if (!hud || hud->curLandType == LandType::None || hud->IsOceanLand()) return nullptr;
    if (hud->isMainLand()) return MissionManager::Instance();
    return ActivityMissionMgr::Instance();
}

MissionRef Missions::Find(int missionID) const {
    auto found = std::ranges::find(missionDataVos, missionID, [](auto& each) { return each->missionId; });
    return found == missionDataVos.end() ? nullptr : *found;
}
bool Missions::WasDone(int missionID) const { return std::ranges::count(everFinishedMissions, missionID); }

// ---- they begin ----

void Missions::AddMissions(const std::vector<int>& ids) {
    Missions* here = Here();
    if (!here) return;
    std::vector<MissionRef> added;
    for (int id : ids) {
        // Ids that can't be done here are dropped without a word; AddNewMissions logs those it
        // refuses.
        MissionRef mission = here->CanBeDone(id) ? here->AddNewMissions(id) : nullptr;
        if (!mission) continue;
        // An event that a talk presents needs no card.
        if (mission->missionData->isWaterDrop && mission->missionData->HasStartTriggleGuide()) {
            // No card will present this one, and without the mark its button would stay empty and
            // its end uncelebrated.
            mission->isPresented = true;
            GuideManager::TriggerGuide(mission->missionData->initTalkID);
        } else
            added.push_back(mission);
    }
    NewMissionPanel::Present(added);
}
static const bool comeFromGuides = GuideManager::HandsOver.Join("missions", Missions::AddMissions);

// An unknown id, or one that is active already, is logged and gives null. So an id is in the list
// once at most, which Find relies on.
MissionRef Missions::AddNewMissions(int id) {
    const MissionRow* row = GetMissionDataByMissionId(id);
    if (!row) return Log::Error("获取任务数据{}失败", id), nullptr;
    if (Find(id)) return Log::Error("重复增加主线任务{}", id), nullptr;
    auto mission = std::make_shared<ActiveMission>(ActiveMission{
        .missionData = row, .missionId = id, .isFirstShow = IsCurMissionFistShow(id), .isPresented = false});
    // The hook gets the mission before it is listed, so what it changes is in place when the
    // refresh is told.
    Added(*mission);
    missionDataVos.push_back(mission);
    OnRefreshMission();
    return mission;
}

// ---- they end ----

void Missions::OpenCompleteMissionPanel(int missionID) {
    Missions* here = Here();
    if (MissionRef mission = here ? here->Find(missionID) : nullptr)
        MissionCompletePanel::Celebrate(mission);
    else
        UIUtil::OpenWaiting();  // it has gone meanwhile
}

static void AddOnce(std::vector<int>& list, int id) {
    // Zero stands for no talk. Leaving out known ids keeps the saved lists from growing when a
    // mission is done again.
    if (id > 0 && !std::ranges::count(list, id)) list.push_back(id);
}

void Missions::RemoveCurMission(int missionID) {
    // This reference keeps the mission alive after it is erased from the list, as Removed still
    // reads it at the end.
    MissionRef mission = Find(missionID);
    if (!mission) return;
    AddOnce(everFinishedMissions, missionID);
    AddOnce(finishedTalkIds, mission->missionData->initTalkID);
    AddOnce(finishedTalkIds, mission->missionData->destroyTalkID);
    std::erase(missionDataVos, mission);
    OnRefreshMission();
    Removed(*mission);
}

// The mission has to join the history first, since Owed also looks at the closing talks of
// finished missions.
void Missions::Finish(const MissionRef& mission) {
    RemoveCurMission(mission->missionId);
    int talk = mission->missionData->destroyTalkID;
    // With a closing talk nothing is drawn now; missions it hands over arrive through HandsOver.
    if (mission->missionData->HasEndTriggleGuide()) return GuideManager::TriggerGuide(talk);
    // What a talk that is skipped would have brought.
    if (const GuideData* row = GuideManager::m_GuideDataList[talk]; row && CheatManager::JumpGuide && comeWithoutGuides)
        GuideStage::Create(GuideManager::m_GuideCreatOperationDataList[row->CreatOperationID]);
    // What guides still owe goes before a new draw, which happens only when nothing is owed.
    if (std::vector<int> owed = Owed(); !owed.empty())
        AddMissions(owed);
    else
        NewMissionPanel::Present(AddMissionData(mission->missionId));
}

bool Missions::IsGuideOver(int guide) {
    // While guides are being jumped, one that is over counts only if comeWithoutGuides is set;
    // otherwise that flag makes no difference.
    return GuideManager::IsAlreadyGuide(guide) && (comeWithoutGuides || !CheatManager::JumpGuide);
}

// What guides that count as done would have handed over, and the player never had: they were skipped, or are older than
// their missions.
std::vector<int> Missions::Owed() const {
    // Three sources are asked: the first guide, the closing talks of finished missions and the
    // level's last mission talk.
    std::vector<int> guides{FirstGuide()}, owed;
    for (int id : everFinishedMissions)
        if (const MissionRow* row = GetMissionDataByMissionId(id); row && row->destroyTalkID)
            guides.push_back(row->destroyTalkID);
    const Level* level = Game::CurrentLevel();
    if (const GuideData* talk = level ? GuideManager::LastMissionTalk(level->ID, level->curLevel) : nullptr)
        guides.push_back(talk->ID);
    // If guide 5 is over and lists missions 1 and 2, of which 1 is done and 2 is neither active
    // nor done, then 2 is owed, provided it can be done. A mission listed by two guides is added
    // once.
    for (int guide : guides)
        if (const GuideData* row = GuideManager::m_GuideDataList[guide]; row && IsGuideOver(guide))
            for (int id : row->TriggerMissionID)
                if (!Find(id) && !WasDone(id) && CanBeDone(id)) AddOnce(owed, id);
    return owed;
}

void Missions::Resume() {
    // Comes first, so that what it takes out is neither finished nor given a talk further down.
    DropImpossible();
    // Their card may have been waiting when the island was left.
    for (const MissionRef& each : missionDataVos) each->isPresented = true;
    // Goes over a copy, because Finish erases from the list and may add to it; the copy also keeps
    // alive the reference handed to Finish.
    for (const MissionRef& each : std::vector(missionDataVos))
        if (each->isReceived) Finish(each);
    // Talks that the end of the game cut off.
    for (const MissionRef& each : missionDataVos)
        if (each->missionData->HasStartTriggleGuide()) GuideManager::TriggerGuide(each->missionData->initTalkID);
    // A closing talk started here may bring missions itself, so the draw below waits for another
    // time.
    bool isTalkToCome = false;
    for (int id : everFinishedMissions)
        if (const MissionRow* row = GetMissionDataByMissionId(id); row && row->HasEndTriggleGuide()) {
            GuideManager::TriggerGuide(row->destroyTalkID);
            isTalkToCome = true;
        }
    // Added one by one instead of through AddMissions, so no cards pop up on entering; they are
    // marked as presented at once.
    for (int id : Owed())
        if (MissionRef mission = AddNewMissions(id)) mission->isPresented = true;
    // Nobody shall have nothing to do.
    if (!isTalkToCome && std::ranges::all_of(missionDataVos, [](auto& each) { return each->missionData->isWaterDrop; }))
        for (const MissionRef& each : AddMissionData(0)) each->isPresented = true;
    // Still needed after AddNewMissions has told it, since isPresented was set later than that.
    OnRefreshMission();
}

// A talk that was still to begin one of them points at its button, which other lands don't have. Resume begins it
// again.
static const bool leaves = Moments::SceneLeft.Join("missions", [] {
    // Both managers are gone through, whichever land is being left.
    for (const Missions* each :
         {static_cast<Missions*>(MissionManager::Instance()), static_cast<Missions*>(ActivityMissionMgr::Instance())})
        for (const MissionRef& mission : each->Active())
            std::erase(GuideManager::cacheTriggerIDList, mission->missionData->initTalkID);
});

// ---- saving ----

void Missions::Restore(const SaveData_Mission& saved) {
    finishedTalkIds = saved.finishedTalkIds;
    // The history must be back before the missions are, because IsCurMissionFistShow reads it for
    // each of them. Saved missions without a row, and repeated ids, are left out.
    everFinishedMissions = saved.everFinishedMissions;
    missionDataVos.clear();
    for (const SaveData_MissionVo& each : saved.saveData_MissionVos)
        if (const MissionRow* row = GetMissionDataByMissionId(each.missionId); row && !Find(each.missionId))
            missionDataVos.push_back(std::make_shared<ActiveMission>(ActiveMission{
                row, each.missionId, each.currentCount, each.isReceived, IsCurMissionFistShow(each.missionId)}));
    // After loading, the order is that of the ids, not the one in which missions came; it decides
    // who counts first and which button is on top.
    std::ranges::sort(missionDataVos, {}, [](auto& each) { return each->missionId; });
}

SaveData_Mission Missions::GetSaveDataObject() const {
    SaveData_Mission saved{.finishedTalkIds = finishedTalkIds, .everFinishedMissions = everFinishedMissions};
    // The row and isFirstShow aren't saved, as Restore works them out anew. isReceived is, so that
    // Resume can finish a mission that was received but not yet removed.
    for (const MissionRef& each : missionDataVos)
        saved.saveData_MissionVos.push_back({each->missionId, each->currentCount, each->isReceived});
    return saved;
}
