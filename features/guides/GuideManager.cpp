/*
 * Runs guides step by step from table rows. A trigger starts its guide or puts it into
 * cacheTriggerIDList, which is served when nothing runs. Start marks the guide as running and
 * comes to Present, at once or through PresentSoon; Present sets camera, HUD, board operation and
 * panel. EndBoardStep records a board step before it goes on to the next row or closes. While
 * `running` holds, curGuideData is set, but not the reverse: SetGuideData can prepare a guide that
 * isn't started. The rest answers the core's questions about what may be touched meanwhile.
 */
#include "features/guides/GuideManager.h"

#include "engine/host/Clock.h"
#include "engine/scene/Scene.h"
#include "features/account/LogUtils.h"
#include "features/activities/schedule/MainlandActivityManager.h"
#include "features/guides/GuideControlShowGameobject.h"
#include "features/guides/GuideOperation.h"
#include "features/guides/GuidePanel.h"
#include "features/guides/GuideSpectator.h"
#include "features/guides/TomeTip.h"
#include "game/assets/ABGameManager.h"
#include "game/assets/ABKey.h"
#include "game/assets/ABMgr.h"
#include "game/board/Board.h"
#include "game/board/CameraManager.h"
#include "game/board/InputManager.h"
#include "game/board/Level.h"
#include "game/board/land/Component_FilledWithDeath.h"
#include "game/core/Game.h"
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"
#include "game/core/Questions.h"
#include "game/core/Spectator.h"
#include "game/devtools/CheatManager.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/records/Shares.h"
#include "game/ui/flights/FlyTween.h"
#include "game/ui/hud/HideUIBtn.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/motion/BouncingArrow.h"
#include "game/ui/panels/UIUtil.h"

static bool Contains(const std::vector<int>& ids, int id) { return std::find(ids.begin(), ids.end(), id) != ids.end(); }

// ---- what was done ----

bool GuideManager::IsSkipped() { return CheatManager::JumpGuide; }

// A number without a row counts as done, so whatever waits for a guide that isn't in the tables is
// open.
bool GuideManager::IsAlreadyGuide(int id) {
    return Contains(curSuccessGuideIDList, id) || IsSkipped() || !m_GuideDataList.ContainsKey(id);
}

// ---- starting ----

// The level that begins it, or the group that brought it; empty for one that may come anywhere.
static std::string SourceOf(int id) {
    const auto& guides = GuideManager::m_GuideDataList;
    const GuideData* guide = guides[id];
    // A step that records another guide belongs where that one belongs. This is followed for one
    // hop, not further.
    if (guide && guides.ContainsKey(guide->RecordGuideID)) guide = guides[guide->RecordGuideID];
    const GuideLVData* condition = guide ? GuideManager::m_GuideLVDataList[guide->ConditionInt] : nullptr;
    return condition ? condition->LevelName : guide ? guide->Group : "";
}
static const MainActivity* EventOf(const std::string& group) {
    // The group of an event that has ended is found no more, and that is how EachSecond learns
    // which guides to forget.
    for (const MainActivity* event : MainlandActivityManager::Slots())
        if (event->IsTriggle() && event->activityDefinition && event->activityDefinition->GroupName() == group)
            return event;
    return nullptr;
}
static bool IsOfEvent(const std::string& source) { return source.starts_with('C'); }
static bool IsOfIsland(const std::string& source, const std::string& level) {
    // A guide belongs to an island by the level's own name or by the name of the group which that
    // level is in.
    const IABGroup* group = ABGameManager::GetGroupByGameLevelName(level);
    return source == level || (group && group->Name == source);
}

static bool IsFor(const std::string& source, const Level& level) {
    // An event's guides come on the home level while the event lasts; all others come on their own
    // island.
    if (!IsOfEvent(source)) return IsOfIsland(source, level.ID);
    const MainActivity* event = EventOf(source);
    return level.IsHomeLevel() && event && event->IsInEventTime();
}
// On the map there is nothing to point at.
static bool IsForElsewhere(int id) {
    const Level* level = Game::CurrentLevel();
    const std::string source = SourceOf(id);
    // Without a level each guide is for elsewhere. One without a source may come anywhere, apart
    // from those that give missions.
    if (!level || !source.empty()) return !level || !IsFor(source, *level);
    const GuideData* guide = GuideManager::m_GuideDataList[id];
    return guide && !guide->TriggerMissionID.empty() && !level->IsHomeLevel();  // missions of the main island
}

void GuideManager::TriggerInGameGuide() {
    // From::Enter tells Present that the player resumes this guide, so that its things aren't laid
    // down a second time.
    if (!curGuideData && !IsAlreadyGuide(curGuideID) && !IsForElsewhere(curGuideID)) Start(curGuideID, From::Enter);
}

// Its event or the stay of its island is over; the next one tells it anew.
void GuideManager::Forget(const std::function<bool(const std::string& source)>& isOver) {
    auto goes = [&](int id) {
        const std::string source = SourceOf(id);
        return !source.empty() && isOver(source);
    };
    std::erase_if(cacheTriggerIDList, goes);
    // The current number must not stay on a guide that is over. It goes back to the last one done,
    // which TriggerInGameGuide won't start again, or to 1 when none was done.
    if (!curGuideData && goes(curGuideID))
        curGuideID = curSuccessGuideIDList.empty() ? 1 : curSuccessGuideIDList.back();
}

void GuideManager::Wait(int id) {
    // Triggers may come again and again for the same guide, which waits once and keeps its place.
    if (Contains(cacheTriggerIDList, id)) return;
    cacheTriggerIDList.push_back(id);
    DebugTool::Log("游戏正在引导中或正在引导完成界面，缓存该引导 {0}", id);
}

// First the player sees what he won.
static bool IsRewardFlying() {
    return FlyTween::IsFlying(CurrencyID::Emblems) || FlyTween::IsFlying(CurrencyID::Energy);
}

// Starts the guide if nothing is in the way, else lets it wait. The guide that is running now
// isn't put in the queue, or it would be told again after its end.
void GuideManager::TriggerGuide(int id) {
    if (!m_GuideDataList.ContainsKey(id)) {
        DebugTool::Log("没有当前引导ID，请确认引导ID填写是否正确 ID: {0}", id);
        std::erase(cacheTriggerIDList, id);  // or it would keep all others waiting
    } else if (!running && !UIUtil::MustWait() && !IsRewardFlying() && Game::CurrentLevel())
        Start(id);
    else if (id != curGuideID || !curGuideData)
        Wait(id);
}

// Unlike TriggerGuide this refuses instead of waiting: a guide that is done, or one asked for
// while another runs, is dropped with an error in the log.
void GuideManager::TriggerGuideUI(int id) {
    if (id == 0 || IsSkipped()) return;
    if (IsAlreadyGuide(id)) return DebugTool::LogError("已经展示过当前ID的引导对话 {0}", id);
    if (running) return DebugTool::LogError("正在引导中无效触发");
    Start(id);
}

void GuideManager::SetGuideData(int id, bool needCacheID) {
    if (needCacheID && running) return Wait(id);
    // An unknown number leaves the former guide in place, so callers that go on must check what
    // they got.
    if (!m_GuideDataList.ContainsKey(id)) return;
    curGuideID = id;
    curGuideData = m_GuideDataList[id];
}

void GuideManager::TriggerFirstGetGuide(const std::string& objectName) {
    const auto* kind = MatchObjectDefinition::Find(objectName);
    // Must be asked before the object is marked as discovered; afterwards its guide no longer
    // comes this way.
    if (IsSkipped() || !kind || kind->m_discoveryState != DiscoveryItemStateID::Undiscovered) return;
    for (const GuideData* row : m_FirstGetGuideDataList) {
        if (row->ConditionString != objectName || IsAlreadyGuide(row->ID)) continue;
        // If the first guide still to be told is already the current one, nothing is triggered,
        // and later rows for the same object have to wait for another call.
        if (row != curGuideData) TriggerGuide(row->ID);
        return;
    }
}

// Finds the mission talk that comes last in table order among those due up to this level.
// TriggerLevelUpGuide tells that one and passes over the earlier ones.
const GuideData* GuideManager::LastMissionTalk(const std::string& island, int islandLevel) {
    const GuideData* last = nullptr;
    for (const GuideData* row : m_LevelUpGuideDataList) {
        const GuideLVData* condition = m_GuideLVDataList[row->ConditionInt];
        if (condition && condition->LevelName == island && condition->Level <= islandLevel &&
            !row->TriggerMissionID.empty())
            last = row;
    }
    return last;
}

// A level that was passed by, as by a large reward, counts as reached.
void GuideManager::TriggerLevelUpGuide(int islandLevel, bool triggleUI) {
    const Level* level = Game::CurrentLevel();
    if (IsSkipped() || !level) return;
    const GuideData* lastTalk = LastMissionTalk(level->ID, islandLevel);
    // With triggleUI every guide that is due is triggered: the first may start, and the rest then
    // wait because it runs. Without it, one guide is prepared or queued and the loop ends.
    for (const GuideData* row : m_LevelUpGuideDataList) {
        const GuideLVData* condition = m_GuideLVDataList[row->ConditionInt];
        if (!condition || condition->LevelName != level->ID || condition->Level > islandLevel ||
            IsAlreadyGuide(row->ID))
            continue;
        // Nobody gets the missions of twenty levels at once.
        if (!row->TriggerMissionID.empty() && row != lastTalk) {
            // On a jump to level 20 with mission talks at 5, 12 and 18, those at 5 and 12 are
            // written down as done here, and 18 is told.
            curSuccessGuideIDList.push_back(row->ID);
            continue;
        }
        if (triggleUI)
            TriggerGuide(row->ID);
        else if (!running)
            SetGuideData(row->ID, false);
        else if (row != curGuideData)
            Wait(row->ID);
        if (!triggleUI) return;
    }
}

void GuideManager::TriggerUnfogGuide(FogGroupID group) {
    const Level* level = Game::CurrentLevel();
    if (IsSkipped() || !level) return;
    for (const GuideData* row : m_UnFogGuideDataList) {
        const GuideUnfogData* condition = m_GiudeUnfogDataList[row->UnfogDataID];
        if (!condition || condition->LevelName != level->ID) continue;
        // The first of all fogs is told of once.
        if (condition->UnfogID == FogGroupID::NONE ? IsAlreadyGuide(row->ID) : condition->UnfogID != group) continue;
        // The first row that fits ends the search, even if it is the current guide, so one fog
        // brings at most one guide.
        if (row != curGuideData) TriggerGuide(row->ID);
        return;
    }
}

void GuideManager::TriggleRareFishGiftOpenGuide() {
    if (IsAlreadyGuide(643)) return;
    // The same conditions as in TriggerGuide can't be left to it here, since it would start the
    // guide without From::Board and so without the pause.
    if (running || UIUtil::MustWait())
        Wait(642);
    else
        Start(642, From::Board);  // the fish hop out first
}

static double enteredAt = -1;  // the level that is played, in the game's time

// Takes the guide out of the queue, blocks the camera and shows the step. It doesn't ask whether
// another guide is running or whether this one is done: the callers do that.
void GuideManager::Start(int id, From from) {
    SetGuideData(id, false);
    // SetGuideData keeps the old row when the number is unknown; going on would run the wrong
    // guide under `running`.
    if (!curGuideData || curGuideData->ID != id) return;
    std::erase(cacheTriggerIDList, id);
    running = true;
    // Between here and Present the guide runs but isn't seen. EachSecond doesn't count such
    // seconds against the step.
    isPresented = false;
    CameraManager::Instance()->isLocked = true;
    // Who has just come to another island looks around first.
    const bool isArrival = !Game::InAHomeArea() && Clock::GameTime() < enteredAt + 1;
    // The pause is a routine on the HUD, so without a HUD the step is shown at once.
    if ((from == From::Board || isArrival) && Hud::Instance())
        Hud::Instance()->Run(PresentSoon());
    else
        Present(from == From::Enter);
}

static bool IsLandHealing() {
    // Land that needs no more healing but still has its component enabled is about to wake.
    return std::ranges::any_of(Scene::FindAll<Component_FilledWithDeath>(),
                               [](auto* land) { return land->IsEnabled() && !land->NeedsMoreHealing(); });
}

// First the player sees what came of the last step, also how land wakes.
Routine GuideManager::PresentSoon() {
    GuidePanel::Clear();
    co_await WaitSeconds(1.2);
    // At most 20 waits of 0.2 seconds, so after the first 1.2 seconds this adds no more than about
    // 4, even if land stays in that state.
    for (int patience = 20; patience && IsLandHealing(); --patience) co_await WaitSeconds(0.2);
    // The player may have left the scene during the wait; then curGuideData is null, and Present
    // would read through it.
    if (running) Present(false);
}

// Needs curGuideData. The HUD and the old operation are dealt with before the panel comes, since
// the panel may point at an element of the HUD.
void GuideManager::Present(bool isFromEnterGame) {
    const GuideData& guide = *curGuideData;
    isPresented = true;
    CameraManager& camera = *CameraManager::Instance();
    // A position without exactly two numbers means that the camera stays where it is.
    if (guide.CameraPostion.size() == 2) camera.SwoopTo(float(guide.CameraPostion[0]), float(guide.CameraPostion[1]));
    if (guide.CameraZoom != 0) camera.SwoopZoomTo(guide.CameraZoom);
    // Around the board there is nothing to tap meanwhile.
    if (guide.IsOnBoard())
        ShowHud(false, isFromEnterGame);
    else if (guide.GuideResultsPanel == GuideTriggerPanel::NONE || GuidePanel::NeedsElement(guide))
        ShowHud(true);
    // The step points at an element, which can't be tapped while the player keeps the HUD hidden.
    if (GuidePanel::NeedsElement(guide) && Hud::Instance() && Hud::Instance()->IsHiddenByPlayer())
        Hud::Instance()->HideForPlayer(false);

    if (operation) operation->End();
    // A step that isn't done on the board gives no operation, and then the panel alone leads it.
    operation = GuideOperation::Of(guide);
    if (operation) {
        GuideStage::ShowGameMask();
        operation->Begin();
    }
    // What was laid down before the player left is still there.
    if (!isFromEnterGame) GuideStage::Create(m_GuideCreatOperationDataList[guide.CreatOperationID]);
    // What waited for the start of this guide becomes visible before the panel opens, so it is
    // there to be pointed at.
    GuideControlShowGameobject::TriggleShowUIObject(guide.ID, true);
    HudButton::RefreshAll();
    GuideStage::HideWindDrawn();
    GuidePanel::ShowGuide(guide);
}

// A new one stands in its place first.
static Routine HideHud() {
    co_await NextFrame();
    co_await NextFrame();
    Hud::Instance()->HideAll();
}

void GuideManager::ShowHud(bool show, bool atOnce) {
    static Ref<SceneObject> eye;  // the button by which the player hides the HUD
    Ref<Hud> hud = Hud::Instance();
    // Both flags being different means that nothing changes: asked to show while not hidden, or to
    // hide while hidden. This also keeps SetGuideEnd from playing the tween for a HUD that stayed
    // in view.
    if (!hud || hidHud != show) return;
    hidHud = !show;
    // The button is remembered because it is switched off here and must be reached again to be
    // switched on.
    if (!eye && HideUIBtn::Exists()) eye = HideUIBtn::Instance()->Object();
    if (eye) eye->SetActive(show);
    if (show)
        hud->ShowAllByTween(0.35f);
    else if (atOnce)
        hud->Run(HideHud());
    else
        hud->HideAllByTween();
}

// ---- a step is done ----

void GuideManager::CompleteMergeOperation(const std::string& objectName) {
    if (!IsGuideMerge() || !operation) return;
    // This copy keeps the merge step alive while EndBoardStep empties `operation`.
    auto merge = std::static_pointer_cast<GuideMerge>(operation);
    // Take says whether the step is finished with this object; until then the preview is shown for
    // what is left to merge.
    if (merge->Take(objectName))
        EndBoardStep();
    else
        GuidePanel::ShowMergePreview();
}

void GuideManager::CompletOperationClick() {
    if (IsGuideClick() && operation) EndBoardStep();
}

static double tookClickAt = -1;  // the tap is still to be told of

// Ends a click step before the tap is told to the rest of the game, and notes the time. The
// listener for Moments::Tapped sees the same time and doesn't count that tap twice.
bool GuideManager::TakesClick() {
    if (!IsGuideClick()) return false;
    CompletOperationClick();
    tookClickAt = Clock::GameTime();
    return true;
}

void GuideManager::EndDrawnObjectGuide() {
    if (IsGuideDragDrawn() && operation) EndBoardStep();
}

// Panels that wait come after what the tap itself opens.
static Routine OpenWaitingSoon() {
    // One frame later, what the tap opened is there, and the waiting panels line up behind it.
    co_await NextFrame();
    UIUtil::OpenWaiting();
}

void GuideManager::EndBoardStep() {
    // `operation` is empty before End runs, so whatever that sets off finds no step to end a
    // second time.
    std::exchange(operation, nullptr)->End();
    GuideStage::CloseGameMask();
    // Must come before TryNextGuide, which replaces curGuideData with the next row.
    RecordGuide();
    // With a next step the guide stays running; HUD, panel and waiting guides are left alone until
    // the chain ends.
    if (TryNextGuide(From::Board)) return;
    SetGuideEnd();
    GuidePanel::Close(false);
    if (Hud::Instance()) Hud::Instance()->Run(OpenWaitingSoon());
}

// Steps that led to the present one. They count as done with it, so that who leaves between them begins anew; where it
// names what counts in its place, that alone does.
static std::vector<int> ledHere;

// Writes down the current guide, or the one it names in its place, and tells the elements that
// waited for it. It doesn't end the guide: `running` and curGuideData stay as they are.
void GuideManager::RecordGuide() {
    if (!curGuideData) return;
    // From here on curGuideID may differ from curGuideData->ID.
    if (curGuideData->RecordGuideID != 0) curGuideID = curGuideData->RecordGuideID;
    CameraManager::Instance()->isLocked = false;
    GuideControlShowGameobject::TriggleShowUIObject(curGuideID, false);
    GuideStage::ShowWindDrawn();
    // Say 10 and 11 led to 12 and aren't written down yet: ending 12 adds 10, 11 and 12. If 12
    // names 15 instead, 10 and 11 are dropped and 15 is added. The list is empty afterwards either
    // way.
    for (int id : std::exchange(ledHere, {}))
        if (!curGuideData->RecordGuideID && !Contains(curSuccessGuideIDList, id)) curSuccessGuideIDList.push_back(id);
    curSuccessGuideIDList.push_back(curGuideID);
    if (Ref<Hud> hud = Hud::Instance()) hud->RefreshHudUI();
    LogUtils::Send("guide", {{"id", curGuideID}});
}

bool GuideManager::TryNextGuide(From from) {
    // When guides are skipped the chain ends here, as it does for a next number that has no row.
    int next = curGuideData && !IsSkipped() ? curGuideData->NextGuideID : 0;
    if (!m_GuideDataList.ContainsKey(next)) return false;
    // Noted before Start, which puts the next row into curGuideData.
    ledHere.push_back(curGuideData->ID);
    Start(next, from);
    return true;
}

void GuideManager::SetGuideEnd() {
    CameraManager::Instance()->isLocked = false;
    running = false;
    ShowHud(true);
    // The guide is cleared before its closing method is called, so that this method finds none
    // running and can start another.
    const GuideData* ended = std::exchange(curGuideData, nullptr);
    if (ended && !ended->TriggleMethonName.empty()) GuidePanel::FindTriggleMethod(ended->TriggleMethonName);
}

bool GuideManager::CanCheckChacePanel() {
    // Not while the current guide gives a mission or leads on to another step.
    return !curGuideData || (curGuideData->TriggerMissionID.empty() && curGuideData->NextGuideID == 0);
}

// ---- what the player may do meanwhile ----

static bool Has(const std::vector<GuideCell>& cells, int x, int y) {
    return std::find(cells.begin(), cells.end(), GuideCell{x, y}) != cells.end();
}
// These three compare a cell with the lists of the present operation. Without an operation no cell
// fits, so nothing on the board is allowed by them before Present has set one up.
bool GuideManager::IsMergeStartPostionCurrent(int x, int y) { return operation && Has(operation->pickUp, x, y); }
bool GuideManager::IsMoveEndPostionCurrent(int x, int y) { return operation && Has(operation->dropOn, x, y); }
bool GuideManager::IsClickGuidePosition(int x, int y) { return operation && Has(operation->tap, x, y); }

static Cell* FirstOf(const std::vector<GuideCell>& cells) {
    // The first cell stands for the whole list; its two numbers are x and y.
    return cells.empty() ? nullptr : Board::Instance()->GetCellWithBoard(cells.front()[0], cells.front()[1]);
}
Cell* GuideManager::MergeStartPosistion() { return operation ? FirstOf(operation->pickUp) : nullptr; }
Cell* GuideManager::MergeEndPosition() { return operation ? FirstOf(operation->dropOn) : nullptr; }

const GuideMergeOperationData* GuideManager::CurMergeOperatiopnData() {
    return IsGuideMerge() && operation ? static_cast<GuideMerge&>(*operation).step : nullptr;
}

bool GuideManager::AllowsClick(const SceneObject& button) {
    // The arrow goes away with the tap, even when the guide then refuses the click.
    BouncingArrow::DisableBelow(button);
    return !running || GuidePanel::PointsAt(button);
}

bool GuideManager::IsCanClickDailyMainActivityBtn() {
    // A running guide without an element of the UI holds nothing back here; one with an element
    // lets the button through if that element's name has this part.
    const GuideUIData* element = running ? m_GuideUIDataList[curGuideData->GuideUIID] : nullptr;
    return !element || element->ShowUIName.find("LimitedEventIcon") != std::string::npos;
}

// Open once the guide is done, and already while it is the current one, or the guide could not
// lead the player there.
bool GuideManager::IsCanClickHaskHouse() { return IsAlreadyGuide(20008) || (curGuideData && curGuideID == 20008); }

// ---- the tables ----

void GuideManager::LoadGuideData() {
    // These lists hold plain pointers to rows of m_GuideDataList, so they are emptied together
    // with it and filled anew by LoadGuideData below.
    m_FirstGetGuideDataList.clear();
    m_LevelUpGuideDataList.clear();
    m_UnFogGuideDataList.clear();
    // The base table comes first, then those of the groups, all into the same dictionary.
    auto load = [](auto& table, const char* name) {
        table.Clear();
        table.Load(name);
        ABGameManager::EachTable(name, [&table](const std::string& path) { table.Load(path); });
    };
    m_GuideDataList.Clear();
    LoadGuideData("_Data_Guide", false);
    ABGameManager::EachTable("_Data_Guide", [](const std::string& path) {
        LoadGuideData(path, ABKey::GroupOf(path) == ABMgr::Inst()->ChainIslandAGroupName());
    });
    load(m_GuideTipDataList, "_Data_Guide_Tips");
    load(m_GuideDialogueDataList, "_Data_Guide_Dialogue");
    load(m_GuideMergeOperationDataList, "_Data_Guide_MergeOperation");
    load(m_GuideCreatOperationDataList, "_Data_Guide_Creat");
    load(m_GuideUIDataList, "_Data_Guide_UI");
    load(m_GuideDragDataList, "_Data_Guide_Drag");
    load(m_GiudeUnfogDataList, "_Data_Guide_UnLockFog");
    load(m_GuideLVDataList, "_Data_Guide_LV");
    load(m_GuideDragUIDataList, "_Data_Guide_DragUI");
    // Comes last, as it uses the numbers that were collected while the guides were loaded.
    ResetChainIslandGuide();
}

void GuideManager::LoadGuideData(const std::string& configName, bool isChainIsland) {
    int known = m_GuideDataList.Count();
    m_GuideDataList.Load(configName);
    // Rows keep the order in which they came.
    for (auto [id, row] : m_GuideDataList) {
        // With 200 rows known and 30 added, the first 200 are passed over and the 30 are sorted
        // in. Otherwise each further table would enter the old rows again.
        if (known-- > 0) continue;
        if (isChainIsland) m_ChainIslandGuideIDList.push_back(id);
        // Rows of the base table keep no group from here, so SourceOf finds a source for them by
        // their level condition at most.
        if (configName.starts_with(ABKey::ASSETS)) row->Group = ABKey::GroupOf(configName);
        switch (row->GuideCondition) {
            case GuideTriggerCondition::FirstGet:
                m_FirstGetGuideDataList.push_back(row.get());
                break;
            case GuideTriggerCondition::LevelArrive:
                m_LevelUpGuideDataList.push_back(row.get());
                break;
            case GuideTriggerCondition::UnFog:
                m_UnFogGuideDataList.push_back(row.get());
                break;
            default:
                break;
        }
    }
}

void GuideManager::ResetChainIslandGuide() {
    // The collected numbers are used up even if nothing is to be reset, so the next load starts
    // with an empty list.
    for (int id : std::exchange(m_ChainIslandGuideIDList, {})) {
        auto done = std::find(curSuccessGuideIDList.begin(), curSuccessGuideIDList.end(), id);
        if (m_IsResetChainIslandData && done != curSuccessGuideIDList.end()) curSuccessGuideIDList.erase(done);
    }
}

// ---- its life ----

// An island that was played before there were guides: what they teach is known, and what they open stays open.
void GuideManager::CountFirstGuides(const Level& level) {
    // One guide done is enough to show that this player has met them, and then nothing is filled
    // in.
    if (!curSuccessGuideIDList.empty() || level.GetLevel() < 2) return;
    for (const GuideData* row = m_GuideDataList[1]; row; row = m_GuideDataList[row->NextGuideID]) {
        // A chain that leads back into itself would go round forever without this.
        if (Contains(curSuccessGuideIDList, row->ID)) break;
        curSuccessGuideIDList.push_back(row->ID);
    }
    // Guides for levels already reached count too, under the number that they record, or
    // TriggerLevelUpGuide would tell them all on entering.
    for (const GuideData* row : m_LevelUpGuideDataList)
        if (const GuideLVData* condition = m_GuideLVDataList[row->ConditionInt])
            if (condition->LevelName == level.ID && condition->Level <= level.GetLevel())
                curSuccessGuideIDList.push_back(row->RecordGuideID ? row->RecordGuideID : row->ID);
    if (Ref<Hud> hud = Hud::Instance()) hud->RefreshHudUI();
}

// Resumes the guide that was left open, then looks for those that the level is due. The order
// matters: a resumed guide is running by then, so the others wait behind it.
void GuideManager::EnterLevel(const Level& level) {
    enteredAt = Clock::GameTime();
    // Guides that waited from before the skipping was switched on would otherwise still be served.
    if (IsSkipped()) return cacheTriggerIDList.clear();
    if (level.IsHomeLevel()) CountFirstGuides(level);
    if (level.IsHomeLevel() || !SourceOf(curGuideID).empty()) TriggerInGameGuide();
    // The game may have ended before the guide of a new level could start.
    TriggerLevelUpGuide(level.GetLevel(), true);
}

void GuideManager::LeaveScene() {
    ledHere.clear();
    hidHud = false;
    running = false;
    // The row goes but curGuideID stays, and by it TriggerInGameGuide finds the guide again on the
    // next entry.
    curGuideData = nullptr;
    operation = nullptr;
    // A mission's talk lays things down where the mission was, and begins again there. What is got for the first time
    // isn't got so again: its talk waits for the player.
    std::erase_if(cacheTriggerIDList, [](int id) {
        // Numbers without a row stay in the list; TriggerGuide takes them out when their turn
        // comes.
        const GuideData* guide = m_GuideDataList[id];
        return guide && !guide->TriggerMissionID.empty() && guide->GuideCondition != GuideTriggerCondition::FirstGet;
    });
}

// Looks whether a step can still be done, and serves those that wait.
void GuideManager::EachSecond() {
    constexpr int patience = 3;
    static int missing = 0;
    // Seconds in which nothing is shown don't count as misses, and the queue is served only when
    // no guide runs at all.
    if (!running || !isPresented) {
        missing = 0;
        if (running) return;
        Forget([](const std::string& source) { return IsOfEvent(source) && !EventOf(source); });
        if (!cacheTriggerIDList.empty()) UIUtil::OpenWaiting();
        return;
    }
    // With a finger down the thing may be in the player's hand, away from its cell, so the step
    // isn't judged at that moment.
    bool isPossible = operation ? InputManager::IsDown() || operation->IsPossible() : GuidePanel::IsPossible();
    // Misses must follow one another: two misses and then a good second start again at 0, while
    // the third in a row ends the step.
    missing = isPossible ? 0 : missing + 1;
    if (operation) operation->EachSecond();
    // The camera isn't moved under a finger that is dragging something.
    if (operation && !InputManager::IsDown()) operation->KeepInView();
    if (missing < patience) return;
    missing = 0;
    Log::Info("guide {} can't be done here, and counts as done", curGuideID);
    // The step is recorded as if done, or the player would be locked in a guide that can't be
    // finished.
    if (operation)
        EndBoardStep();
    else
        GuidePanel::EndStep();
}

// The first characters of an activity island have guides of their own, each once.
static void MeetCharacters(Level&) {
    for (DrawnObject* each : DrawnObject::List(DrawnObject::ObjectsOf(CategoryID::ActivityRole)))
        GuideManager::TriggerFirstGetGuide(each->Definition->PrefabName);
}

struct GuideShares {
    static inline const bool joined[]{
        PlayerShares::Keep<int>(
            70, "guides",
            [] {
                // A guide that records another is saved under that number, so a later start
                // doesn't resume in the middle. This changes the live curGuideID as well, not just
                // the saved value.
                const GuideData* guide = GuideManager::curGuideData;
                if (guide && guide->RecordGuideID) GuideManager::curGuideID = guide->RecordGuideID;
                return GuideManager::curGuideID;
            },
            [](int saved) {
                // 0 stands for a player without a saved guide, who begins with guide 1.
                GuideManager::curGuideID = saved ? saved : 1;
                TomeTip::ResetAllProgress();
            }),
        PlayerShares::Keep(72, "done guides", &GuideManager::curSuccessGuideIDList),
        PlayerShares::Keep(75, "merges of a guide", &GuideManager::curGuideMergeID),
        PlayerShares::Keep(95, "waiting guides", &GuideManager::cacheTriggerIDList),

        LoadSequence::Join("guides", [] { GuideManager::LoadGuideData(); }),
        Moments::LevelEntered.Join(LevelTurn::Guides, "guides", GuideManager::EnterLevel),
        Moments::LevelEntered.Join(LevelTurn::FirstGet, "guides", MeetCharacters),
        Moments::SceneLeft.Join("guides", GuideManager::LeaveScene),
        Moments::IslandLeft.Join("guides",
                                 [](SaveData_Level& island) {
                                     GuideManager::Forget([&](const std::string& source) {
                                         // Guides of the island that is left are forgotten by its
                                         // level name or its group, and those of other places go
                                         // on waiting.
                                         return IsOfIsland(source, island.m_LevelName);
                                     });
                                 }),
        Moments::EachSecond.Join("guides", GuideManager::EachSecond),
        Moments::Merged.Join(
            MergeTurn::Guides, "guides",
            [](const Merge&, DrawnObject& made) { GuideManager::CompleteMergeOperation(made.Definition->PrefabName); }),
        Moments::Tapped.Join("guides",
                             [](DrawnObject&) {
                                 // TakesClick may have ended a step with this very tap.
                                 if (tookClickAt != Clock::GameTime()) GuideManager::CompletOperationClick();
                             }),
    };
};

// ---- what the core asks ----

static bool MayTouch(const DrawnObject* object) {
    if (!GuideManager::isGuiding()) return true;
    bool moves = GuideManager::IsGuideMoveDrawn();
    // In steps that are neither a move nor a click the board takes no touch.
    if (!moves && !GuideManager::IsGuideClick()) return false;
    const Cell* cell = object && object->m_metaCell ? object->m_metaCell.Anchor() : nullptr;
    // What stands on no cell can't be compared with the cells of the step, and is let through.
    if (!cell) return true;
    return moves ? GuideManager::IsMergeStartPostionCurrent(cell->m_xIndex, cell->m_yIndex)
                 : GuideManager::IsClickGuidePosition(cell->m_xIndex, cell->m_yIndex);
}
// In a move step, an object dropped on a wrong cell is sent to where the step begins. Null means
// that it may stay where it was put.
static const Cell* GoesBackTo(const DrawnObject& object) {
    const Cell* target = GuideManager::IsGuideMoveDrawn() ? object.m_targetMetaCell.Anchor() : nullptr;
    if (!target || GuideManager::IsMoveEndPostionCurrent(target->m_xIndex, target->m_yIndex)) return nullptr;
    return GuideManager::MergeStartPosistion();
}
static bool OpensNext() {
    const std::vector<int>& waiting = GuideManager::cacheTriggerIDList;
    // A guide for another place doesn't block those behind it; it keeps its place in the list
    // until the player is there.
    auto next = std::find_if_not(waiting.begin(), waiting.end(), IsForElsewhere);
    if (next == waiting.end()) return false;
    // The number is passed by value, which is needed because Start erases it from the very list
    // that `next` points into.
    GuideManager::TriggerGuide(*next);
    return true;
}

// The core asks these without knowing the guides. They are joined while the program's statics are
// set up, and the array is there to make that happen.
static const bool answers[]{
    Questions::IsGuiding.Join("guides", GuideManager::isGuiding),
    Questions::IsGuideDone.Join("guides", GuideManager::IsAlreadyGuide),
    Questions::IsGuideOpen.Join("guides", GuideManager::IsOpen),
    Questions::MayClick.Join("guides", GuideManager::AllowsClick),
    Questions::MayTouch.Join("guides", MayTouch),
    Questions::MayDrag.Join("guides", [](const DrawnObject&) { return !GuideManager::IsGuideClick(); }),
    Questions::GoesBackTo.Join("guides", GoesBackTo),
    Questions::MergesAt.Join("guides",
                             [] { return GuideManager::IsGuideMerge() ? GuideManager::MergeEndPosition() : nullptr; }),
    Questions::OpensNext.Join("guides", OpensNext),
};

// ---- for those who look at the game ----

struct GuideWatcher {
    static Spectator::Guide Shown() {
        // curGuideData is read below without a check, which `running` makes possible.
        if (!GuideManager::running || !GuideManager::isPresented) return {};
        Spectator::Guide shown{.id = GuideManager::curGuideID};
        const GuideOperation* step = GuideManager::operation.get();
        auto place = [](const std::vector<GuideCell>& cells) {
            return cells.empty() ? std::nullopt : Spectator::CellPlace(cells.front()[0], cells.front()[1]);
        };
        // A board step is described by its cells and any other by the element to tap.
        if (!step) shown.element = GuidePanel::WhatToTap();
        const GuideDragUIData* drag = GuideManager::m_GuideDragUIDataList[GuideManager::curGuideData->DragUIID];
        // The way of the drag is given in the element's own scale: 100 at a world scale of 0.5
        // becomes 50.
        if (drag && shown.element) shown.pull = drag->DragEndPos * shown.element->WorldScale().x;
        // A cell to tap goes before one to pick up; a step with neither leaves the place empty.
        if (step) shown.from = place(step->tap.empty() ? step->pickUp : step->tap);
        if (step) shown.to = place(step->dropOn);
        return shown;
    }
};
Spectator::Guide Spectator::ShownGuide() { return GuideWatcher::Shown(); }
