/*
 * Turns the board's fog map into tiles and one label for a fog group, and carries an area from
 * hidden to cleared. LayFog fills the shared table of areas and LevelReady brings goals and sight
 * up to date; after that, SetVisibility and Refresh redraw a label when something it depends on
 * changes. A tap, a reached goal or a finished wait only marks an area as due through UnlockFog.
 * EachFrame then gives it the single opening slot and fills the bar, ClearFogAearAll takes the
 * price, and ClearAt brings back the squares until End removes the area and wakes its neighbours.
 */
#include "features/fog/Component_FogArea.h"

#include "engine/host/Clock.h"
#include "features/account/LogUtils.h"
#include "features/buildings/HousePanels.h"
#include "features/buildings/SpeedUpPop.h"
#include "features/fog/CloudDungeon.h"
#include "features/fog/FogTile.h"
#include "features/fog/IslandPanel.h"
#include "features/guides/GuideManager.h"
#include "features/guides/GuideSoftManager.h"
#include "features/guides/TomeTip.h"
#include "features/levels/LevelExpManager.h"
#include "game/assets/AudioManager.h"
#include "game/assets/PrefabDB.h"
#include "game/board/Board.h"
#include "game/board/CameraManager.h"
#include "game/board/Level.h"
#include "game/board/MapData.h"
#include "game/core/Deeds.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/Moments.h"
#include "game/core/Questions.h"
#include "game/economy/Currencies.h"
#include "game/goals/GoalManager.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/ObjectDuty.h"
#include "game/objects/definitions/ChainNameManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/parts/Component_ProgressMeter.h"
#include "game/objects/touch/Component_OnTapBehavior.h"
#include "game/objects/touch/CustomCalls.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/records/Shares.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/motion/BouncingArrow.h"

DESCRIBE(FogShowPic_Component, m_ShowPicRenderer)
DESCRIBE(Component_FogLimit, m_LockObj, m_UnLockObj, m_LimitRoleRenderer, m_LimitLevelText, room)
DESCRIBE(Component_FogArea, ExclamationIcon, SureBtnObj, UnlockTimeObj, limitFogObj, priceObj, roleLimit, levelLimit,
         buildLimit, creatDrawnLimit, m_UnlockTimeText, m_WinnowerCountLabel, UIProgressBarPos)

// Things are as large as they lie on the board; on the sign an egg must be seen as well as a tree.
static void Fit(SpriteRenderer& shown, Vec2 room) {
    // Measures the trimmed part of the picture rather than the whole, so empty margins don't make
    // it small. A trimmed part of 200 by 100 pixels at 100 pixels per unit is 2 by 1 units; in a
    // room of 1 by 1 the scale is min(0.5, 1) = 0.5, so it is shown as 1 by 0.5.
    const Picture* picture = shown.picture.Get();
    if (!picture) return;
    Vec2 size = (picture->trimMax - picture->trimMin) / picture->pixelsPerUnit;
    // How far the middle of the trimmed part lies from the pivot, in units. Moving the object back
    // by this, scaled, puts that middle on the parent's origin even when the pivot is elsewhere.
    Vec2 middle = ((picture->trimMin + picture->trimMax) / 2 - picture->size * picture->pivot) / picture->pixelsPerUnit;
    float scale = std::min(room.x / size.x, room.y / size.y);
    shown.Object().SetLocalScale({scale, scale, 1});
    shown.Object().SetLocalPosition({-middle.x * scale, -middle.y * scale, 0});
}

// Switches the sign itself on, so a caller must hide it afterwards if it isn't wanted. An empty
// picture or the number 0 means "not told here" and leaves the sign's own picture or text as it
// was.
void Component_FogLimit::UpdateFogComplte(bool isLock, PictureRef picture, int number) {
    Object().SetActive(true);
    if (m_LockObj) m_LockObj->SetActive(isLock);
    if (m_UnLockObj) m_UnLockObj->SetActive(!isLock);
    if (m_LimitRoleRenderer && picture != PictureRef()) {
        m_LimitRoleRenderer->picture = picture;
        Fit(*m_LimitRoleRenderer, room);
    }
    if (m_LimitLevelText && number != 0) m_LimitLevelText->text = fmt::format("{}", number);
}

static constexpr Color darkened{0.8f, 0.8f, 0.8f, 1};
void FogShowPic_Component::On_GameObject_Held() { m_ShowPicRenderer->color = darkened; }
void FogShowPic_Component::On_GameObject_Released() { m_ShowPicRenderer->color = Color(); }

// ---- all areas of the board ----

Component_FogArea* Component_FogArea::Of(FogGroupID group) { return areas[group]; }

// Gives a new list, so an area may be taken out of the table while a caller is still walking
// through it. References that have become empty are left out.
std::vector<Component_FogArea*> Component_FogArea::All() {
    std::vector<Component_FogArea*> all;
    for (auto [group, area] : areas)
        if (area) all.push_back(area);
    return all;
}

void Component_FogArea::LayFog(Board& board, const Level& level) {
    // The table and the opening slot are static and outlive a board, so what the last board left
    // must go before the first tile is laid.
    areas.Clear();
    opening = nullptr;
    std::set<FogGroupID> unknown;
    for (int x = 0; x < board.m_widthInCells; ++x)
        for (int y = 0; y < board.m_heightInCells; ++y) {
            FogGroupID group = board.m_fogMap->GetFogGroupId(x, y);
            if (group == FogGroupID::NONE) continue;
            std::shared_ptr<Goal> goal = level.Data().FogGoals[group];
            const FogKind* kind = FogKind::Of(group, goal.get());
            // A group without a kind, or whose tile can't be made, gets no fog: its squares are
            // set to NONE in the map and so count as free from here on. The set keeps the log to
            // one line for a group, however many squares it has.
            Cell* tile = kind ? board.CreateFogCell(kind->tile, x, y) : nullptr;
            if (!tile) {
                if (unknown.insert(group).second)
                    Log::Error("Level {0}: nothing opens the fog {1}, so there is none", level.ID, ToText(group));
                board.m_fogMap->Set(x, y, FogGroupID::NONE);
                continue;
            }
            // The first square of a group makes the label and enters it in the table; later
            // squares find it there and only add their tile.
            if (!areas.ContainsKey(group))
                if (DrawnObject* label = DrawnObject::Create(kind->label)) {
                    auto& area = label->Object().GetOrAdd<Component_FogArea>();
                    area.Init(group, *kind, goal);
                    areas.Add(group, area);
                }
            if (Component_FogArea* area = Of(group)) area->Fog.push_back(tile);
        }
    // Must wait until the whole board has been walked, since the place of a label is the average
    // of all its tiles.
    for (Component_FogArea* area : All()) area->LockInFinalPosition();
}

// The goals are counted first, so the labels are right before anything opens. Areas that were
// bought, or whose keyhole is already unlocked, are then opened without a price.
void Component_FogArea::LevelReady() {
    const Level& level = *Game::CurrentLevel();
    UpdateFogLimits();
    CloudDungeon::ShowKeyholes();
    for (Component_FogArea* area : All()) {
        const Cell* keyhole = CloudDungeon::FindKeyholeCellForFogId(area->m_fogGroup);
        const auto& bought = level.m_ChargeIslandFogIDList;
        bool isBought = std::find(bought.begin(), bought.end(), area->m_fogGroup) != bought.end();
        if (isBought || (keyhole && keyhole->IsUnlocked())) area->Unfog();
    }
}

void Component_FogArea::UpdateFogLimits() {
    for (Component_FogArea* area : All()) {
        // These goals follow what the player holds now, so their count is set anew rather than
        // added up, and it can fall again after spending. Only the key kind can come without a
        // goal, and it matches neither test, so the goal is there to be used.
        if (area->m_kind->goal == GameActionTypeID::Winnower || area->m_kind->goal == GameActionTypeID::Level)
            area->m_fogGoal->SetSatisfactionCount(Currencies::Winnower());
        if (area->m_kind->goal == GameActionTypeID::Sun)
            area->m_fogGoal->SetSatisfactionCount(Currencies::WaterCount());
        area->SetVisibility();
    }
}

std::vector<SaveData_SingleFog> Component_FogArea::GetSaveData() {
    std::vector<SaveData_SingleFog> records;
    for (Component_FogArea* area : All()) {
        SaveData_SingleFog& record = records.emplace_back();
        record.m_FogGroupID = area->m_fogGroup;
        // The flag and the time left are written together; Init wants both before it lets a wait
        // go on.
        record.m_IsStartUnlockFog = area->unlockTimeStamp.has_value();
        if (area->unlockTimeStamp) record.m_LeftUnlockFogTime = area->unlockTimeStamp->GetSaveDataObject();
    }
    return records;
}

bool Component_FogArea::HideDeadLand() {
    return std::ranges::any_of(All(), [](const Component_FogArea* area) {
        if (area->m_kind->opener == FogKind::Purchase || area->m_kind->opener == FogKind::Island ||
            area->m_kind->goal == GameActionTypeID::Sun)
            return false;
        return std::ranges::any_of(area->Fog, [](const Cell* tile) { return tile && ComesUpDead(*tile); });
    });
}

Component_FogArea* Component_FogArea::GetCurSunFog() {
    for (Component_FogArea* area : All())
        if (area->isShown && area->m_kind->goal == GameActionTypeID::Sun) return area;
    return nullptr;
}

bool Component_FogArea::HasGuideMist() { return Of(FogGroupID::E) || Of(FogGroupID::G) || Of(FogGroupID::A2); }

// Takes the first unlocked Winnower goal that costs exactly 5 and still has its area, and does
// nothing once the areas that begin the game are gone. The result tells whether the camera was
// sent off.
bool Component_FogArea::CanMoveCamera() {
    constexpr int firstPrice = 5;
    if (!HasGuideMist()) return false;
    for (const auto& goal : GoalManager::FogGoals()) {
        Component_FogArea* area = goal->GoalType == GameActionTypeID::Winnower ? Of(goal->FogGroup) : nullptr;
        if (!area || goal->TimesToComplete != firstPrice || !goal->IsUnlockLimit()) continue;
        Vec3 place = area->Object().Position();
        CameraManager::Instance()->SwoopTo(place.x, place.y + 2.5f, {}, 0.06f);
        return true;
    }
    return false;
}

// What was cleared away beside the fog has woken the land below it, too.
bool Component_FogArea::ComesUpDead(const Cell& tile) {
    return !tile.isUnlockDeath && Board::Instance()->m_mapData->Death().Get(tile.m_xIndex, tile.m_yIndex);
}

// ---- its beginning ----

void Component_FogArea::Init(FogGroupID group, const FogKind& kind, std::shared_ptr<Goal> goal) {
    m_fogGroup = group;
    m_kind = &kind;
    m_fogGoal = std::move(goal);
    if (kind.opener == FogKind::Island)
        if (SceneObject* balloon = Globals::CreateFromPrefab("Qiqiu")) balloon->SetParent(&Object(), false);
    if (m_fogGoal && !m_fogGoal->FogPicPrefabName.empty())
        if (SceneObject* picture = HangUnder(Object(), m_fogGoal->FogPicPrefabName))
            picture->SetLocalPosition({0, 0, 1});  // behind the label
    // Picks up a timed opening that was running when the level was saved. Without a loaded board
    // there is nothing to look for, and the area starts with no wait.
    const auto& loaded = SaveData_Level::CurrentLoadedData;
    if (!loaded || !loaded->m_boardData) return;
    for (const SaveData_SingleFog& saved : loaded->m_boardData->m_SingleFogDataList)
        if (saved.m_FogGroupID == group && saved.m_IsStartUnlockFog && saved.m_LeftUnlockFogTime)
            unlockTimeStamp = TimeStamp(*saved.m_LeftUnlockFogTime);
}

void Component_FogArea::LockInFinalPosition() {
    // The label stands at the average of the tile centres, raised by 0.4: tiles at (2, 3) and (4,
    // 3) put it at (3, 3.4). Fog can't be empty here, because LayFog adds a tile right after
    // making an area. The label stays hidden until SetVisibility decides.
    Vec2 sum;
    for (Cell* tile : Fog) sum += tile->Center();
    Get<DrawnObject>()->SetRootPosition(sum / float(Fog.size()) + Vec2{0, 0.4f});
    Object().SetActive(false);
}

// ---- what the player sees of it ----

bool Component_FogArea::TouchesLand() const {
    // Asks the four side neighbours of a tile, not the diagonal ones; a single hit on one tile is
    // enough for the whole area.
    const Board& board = *Board::Instance();
    return std::any_of(Fog.begin(), Fog.end(), [&](const Cell* tile) {
        for (TvIndex by : {TvIndex{-1, 0}, TvIndex{1, 0}, TvIndex{0, 1}, TvIndex{0, -1}})
            if (tile && board.InBoundsByIndex(tile->m_xIndex + by.x, tile->m_yIndex + by.y, true)) return true;
        return false;
    });
}

// The permission to be seen is only ever set, not taken back, so an area that has once been shown
// stays shown. A kind that comes after others matches neither test of sight and depends on the
// goal's list of neighbours.
void Component_FogArea::SetVisibility() {
    using Kind = FogKind;
    if (m_kind->sight == Kind::Always || (m_kind->sight == Kind::BesideLand && TouchesLand())) isCanShowFogArea = true;
    // A neighbour counts as cleared when the table has no area for it. One missing neighbour is
    // enough, not all of them.
    if (m_fogGoal)
        for (FogGroupID other : m_fogGoal->NeighborFogID)
            if (!Of(other)) isCanShowFogArea = true;
    isShown = isCanShowFogArea;
    Object().SetActive(isShown);
    Refresh();
}

// Safe to call as often as wished: it works everything out anew from the goal, the kind and the
// wait. Hidden areas are skipped, so SetVisibility must set isShown before calling it.
void Component_FogArea::Refresh() {
    if (!m_fogGoal || !isShown) return;
    bool mayBegin = m_fogGoal->IsUnlockLimit();
    bool byLevel = m_kind->badges == FogKind::LevelToReach;
    // Decides between badges and price. Kinds with a level to reach show their price as soon as
    // role, level and building allow it, though the amount may still be missing; the others show
    // their badges until the goal itself is complete.
    bool isOpen = byLevel ? mayBegin : m_fogGoal->Complete();
    ShowBadges(!isOpen);
    for (Cell* tile : Fog)
        if (FogTile* shown = tile ? tile->Get<FogTile>() : nullptr) shown->ShowWhatLiesBelow(isOpen);
    ShowMeter(byLevel && mayBegin && m_kind->opener != FogKind::Island);
    ShowReady(mayBegin && m_fogGoal->Complete() && !m_inCompletionPhase && !unlockTimeStamp);
    // A Level area needs no more than its limits, while Sun must also have its full count. This
    // only marks the area as due; EachFrame does the opening.
    if (mayBegin && OpensItself() && (m_kind->goal == GameActionTypeID::Level || m_fogGoal->Complete())) UnlockFog();
    if (m_WinnowerCountLabel) m_WinnowerCountLabel->text = fmt::format("{}", m_fogGoal->TimesToComplete);
    if (SureBtnObj) SureBtnObj->SetActive(!unlockTimeStamp);
    if (UnlockTimeObj) UnlockTimeObj->SetActive(unlockTimeStamp.has_value());
}

// An empty name or a prefab without a sprite gives the empty picture, which UpdateFogComplte takes
// as "leave it alone".
static PictureRef PictureOf(const std::string& prefabName) {
    const SpriteRenderer* shown = prefabName.empty() ? nullptr : PrefabDB::GetSpriteRendererFromPrefab(prefabName);
    return shown ? shown->picture : PictureRef();
}

void Component_FogArea::ShowBadges(bool show) {
    if (limitFogObj) limitFogObj->SetActive(show);
    if (priceObj) priceObj->SetActive(!show);
    // What doesn't take pinwheels tells what it takes.
    if (SceneObject* icon = priceObj && m_kind->price != CurrencyID::Winnower ? priceObj->Find("Icon") : nullptr)
        icon->Get<SpriteRenderer>()->picture = PictureOf(m_fogGoal->PrefabName);
    // All signs are hidden first because UpdateFogComplte shows those it fills. A limit that no
    // longer applies would otherwise stay in sight.
    for (const auto& badge : {roleLimit, levelLimit, buildLimit, creatDrawnLimit})
        if (badge) badge->Object().SetActive(false);
    if (!show) return;
    const Goal& goal = *m_fogGoal;
    if (m_kind->badges == FogKind::WhatToMake) {
        if (creatDrawnLimit) creatDrawnLimit->UpdateFogComplte(true, PictureOf(goal.PrefabName), 0);
        return;
    }
    // A limit of 0 means there is none, so its sign stays hidden. With a level limit of 7, an
    // island at level 5 shows the locked sign with a 7; at level 7 the comparison fails and the
    // sign shows as unlocked.
    int islandLevel = Game::CurrentLevel()->curLevel;
    if (levelLimit && goal.UnlockLimitLevel)
        levelLimit->UpdateFogComplte(islandLevel < goal.UnlockLimitLevel, {}, goal.UnlockLimitLevel);
    if (roleLimit && goal.UnlockLimitRole)
        roleLimit->UpdateFogComplte(!goal.HasRole(), PictureOf(fmt::format("Hr_{}_avatar", goal.UnlockLimitRole)), 0);
    if (buildLimit && goal.UnlockBuildType)
        buildLimit->UpdateFogComplte(!goal.HasBuilding(),
                                     PictureOf(ChainNameManager::GetBuildEndName(BuildType(goal.UnlockBuildType))),
                                     goal.UnlockBuildStart);
}

void Component_FogArea::ShowMeter(bool show) {
    // The meter is made when first needed and let go when hidden, so the pointer also tells
    // whether there is one. EachFrame relies on that to choose between filling a bar and clearing
    // at once.
    if (!show) {
        if (m_progressMeter) m_progressMeter->DetachProgressBar();
        m_progressMeter = nullptr;
        return;
    }
    if (!m_progressMeter) {
        bool sun = m_kind->goal == GameActionTypeID::Sun;
        m_progressMeter = Object().Add<Component_ProgressMeter>();
        m_progressMeter->Init(Object(), sun ? "Ui_InWorld_ProgressMeter_SunFog" : "Ui_InWorld_ProgressMeter_Fog",
                              UIProgressBarPos, true);
    }
    // While the area opens, EachFrame uses the same bar for the clearing, and a change of the
    // count must not overwrite it.
    if (m_inCompletionPhase) return;
    // The count may exceed the price, so it is cut off: 12 held for a price of 10 shows "10/10"
    // and a full bar. Dividing by at least 1 keeps a price of 0 from dividing by zero.
    int done = std::min(m_fogGoal->TimesDoneSoFar, m_fogGoal->TimesToComplete);
    m_progressMeter->SetProgress(float(done) / float(std::max(m_fogGoal->TimesToComplete, 1)));
    m_progressMeter->SetLabel(fmt::format("{}/{}", done, m_fogGoal->TimesToComplete));
}

void Component_FogArea::ShowReady(bool ready) {
    if (ExclamationIcon) ExclamationIcon->SetActive(ready);
    for (Cell* tile : Fog)
        if (FogTile* shown = tile ? tile->Get<FogTile>() : nullptr) shown->Blink(ready);
    // The arrow helps only in a home area up to lastHelpedLevel. It is made once and afterwards
    // just switched on and off.
    bool points = ready && Game::InAHomeArea() && Game::CurrentLevel()->curLevel <= lastHelpedLevel;
    if (points && !HintArrow) {
        HintArrow = Globals::CreateFromPrefabAt("Arrow_OrangeDown_InWorld", Object().Position());
        if (HintArrow) HintArrow->SetParent(&Object());
    }
    if (HintArrow) HintArrow->SetActive(points);
}

// ---- the tap ----

static const bool tapped = CustomCalls::AddTap("CustomCall_FogAreaTapped", [](Component_OnTapBehavior& tap) {
    if (auto* area = tap.Get<Component_FogArea>()) area->Tapped();
});

void Component_FogArea::Tapped() {
    if (m_kind->opener == FogKind::Island) return IslandPanel::Open(*this);
    // Nothing may begin while this area is clearing, another one holds the opening slot, or a
    // guide is running. An area without a goal has nothing to check or pay, so a tap does nothing
    // there.
    if (m_inCompletionPhase || opening || GuideManager::isGuiding() || !m_fogGoal) return;
    // A house may have got its last star just now.
    if (!m_fogGoal->IsUnlockLimit() || !m_fogGoal->Complete() || !CanPay()) return TellWhatIsMissing();
    if (Game::CurrentLevel()->Data().IsProgressActivityLevel()) return TipsManager::ShowTipKey("Dialogs/OpenPath");
    // Kinds that don't wait are marked as due right away. For the others the first successful tap
    // starts the clock, and later taps offer to shorten it.
    if (m_kind->opener != FogKind::Wait) return UnlockFog();
    if (unlockTimeStamp) return ClickCompleteIm();
    unlockTimeStamp = TimeStamp(m_fogGoal->UnlockTime);
    Refresh();
}

// The dialog can outlast the area, so it asks for the seconds through a reference and reads 0 once
// the area or its wait is gone. Ending the wait only moves the time stamp into the past; EachFrame
// then finds it done and takes the usual way.
void Component_FogArea::ClickCompleteIm() {
    auto dialog = std::make_shared<SpeedUpDefinition>(
        "FogSpeedPop",
        [self = Ref(this)] { return self && self->unlockTimeStamp ? int(self->unlockTimeStamp->SecondsLeft()) : 0; },
        // Long past, so that no clock that is set back brings the wait again.
        Callback<>(this, [this] { unlockTimeStamp = TimeStamp(-10 * 365 * 24 * 3600); }));
    PopupManager::Show(dialog, PopupAdditionMode::ENQUEUE);
}

// Names just the first thing that is missing, in the order role, level, building, goal. Areas that
// wait for sun skip all that and open their own dialog.
void Component_FogArea::TellWhatIsMissing() const {
    const Goal& goal = *m_fogGoal;
    // The translated text holds the placeholder and is known only at run time, so fmt must be told
    // not to check it while compiling.
    auto tell = [](const char* term, const auto& what) {
        TipsManager::ShowTip(fmt::format(fmt::runtime(ScriptLocalization::Get(term)), what));
    };
    if (m_kind->goal == GameActionTypeID::Sun) return PopupManager::Show("WaterDropPop", PopupAdditionMode::ENQUEUE);
    if (!goal.HasRole()) {
        const auto* role = MatchObjectDefinition::Find(fmt::format("Hr_{}_avatar", goal.UnlockLimitRole));
        return role ? tell("Dialogs/RoleUnlockFogCondition", role->Name())
                    : TipsManager::ShowTipKey("Dialogs/Not_open");
    }
    if (Game::CurrentLevel()->curLevel < goal.UnlockLimitLevel)
        return tell("Dialogs/LevelUnlockFogCondition", goal.UnlockLimitLevel);
    if (!goal.HasBuilding())
        return PopupManager::Show(
            std::make_shared<BuildUnlockDefinition>(ChainNameManager::GetBuildEndName(BuildType(goal.UnlockBuildType)),
                                                    goal.UnlockBuildStart),
            PopupAdditionMode::ENQUEUE);
    if (m_kind->goal == GameActionTypeID::Winnower)
        TipsManager::ShowTipKey("Goals/Title/FogWinner");
    else
        TipsManager::ShowTip(goal.Text());
    // Reached only when role, level and building are there, so the soft guide starts just for a
    // missing count or price.
    if (Game::InAHomeArea() && Game::CurrentLevel()->curLevel <= lastHelpedLevel) GuideSoftManager::ClickFogGuide();
}

// ---- opening ----

bool Component_FogArea::CanPay() const {
    // The goal's TimesToComplete is also the price. Kinds without a currency are answered first,
    // so a key area without a goal doesn't touch the missing goal.
    return m_kind->price == CurrencyID::NONE || Currencies::CanAfford(m_kind->price, m_fogGoal->TimesToComplete);
}

// Keeps the slot and the flag on the fog map in step; setting one alone during play would let them
// disagree.
void Component_FogArea::SetOpening(Component_FogArea* area) {
    opening = area;
    Board::Instance()->m_fogMap->IsFogUnlocking = area;
}

// Marking twice does no harm. An area that can't be paid for or has to wait its turn stays due,
// and EachFrame tries again in each unpaused frame.
void Component_FogArea::UnlockFog() { isDue = true; }

// Goes straight to Begin without taking the opening slot, so several such areas can clear side by
// side. That is why CallOff and End free the slot only if it is their own.
void Component_FogArea::Unfog() {
    isFree = true;
    Object().SetActive(true);  // it may lie behind other fog
    Begin();
}

void Component_FogArea::Begin() {
    isDue = false;
    m_inCompletionPhase = true;
    if (m_fogGoal) ShowReady(false);
    if (Hud::Instance()->isMainLand()) LogUtils::Send("map", {{"id", int(m_fogGroup)}});
}

void Component_FogArea::EachFrame() {
    if (Game::IsSimulationPaused()) return;
    // A clock that was set back makes nobody wait longer.
    if (unlockTimeStamp && m_fogGoal && unlockTimeStamp->SecondsLeft() > m_fogGoal->UnlockTime)
        unlockTimeStamp->ResetTo(m_fogGoal->UnlockTime);
    if (unlockTimeStamp && unlockTimeStamp->Done())
        UnlockFog();
    else if (unlockTimeStamp && m_UnlockTimeText)
        m_UnlockTimeText->text = unlockTimeStamp->GetDisplayStringOfCountdown(false, 2);
    // The slot is taken before Begin, so another due area that runs later in the same frame finds
    // it occupied.
    if (isDue && !opening && !GuideManager::isGuiding() && CanPay()) {
        SetOpening(this);
        Begin();
    }
    if (!m_inCompletionPhase) return;
    // At a speed of 2 the bar is full after half a second: frames of 0.016 seconds add 0.032 each
    // and pass 1 on the 32nd. Without a meter there is nothing to watch, and the land comes back
    // in the first frame.
    clearFogAddTime += fogClearSpeed * Clock::FrameTime();
    if (m_progressMeter) m_progressMeter->SetProgress(std::min(clearFogAddTime, 1.0f));
    if (clearFogAddTime >= 1 || !m_progressMeter) ClearFogAearAll();
}

// Once the player knows how to move the view, he is told of the fog; until then, that he can.
static void TellOfFirst() {
    if (!Game::TutorialOn) return;
    if (TomeTip::EverShown(Enums::GameTipTypeID::Tip_ScreenDragLock)) {
        BouncingArrow::Disable(HelpArrowTypeID::ExitLevel);
        TomeTip::ShowGameTip(Enums::GameTipTypeID::Tip_FirstUnfog);
    } else
        BouncingArrow::Enable(HelpArrowTypeID::ScrollLock);
}

// Brings back the land of one square; the last one of an area ends that.
void Component_FogArea::ClearAt(TvIndex at) {
    // Looks the area up by the square and not by the caller, since a large thing may reach into
    // another area's fog. A square that was already cleared has the group NONE, which has no area,
    // so naming it twice is harmless.
    Board& board = *Board::Instance();
    Component_FogArea* area = Of(board.m_fogMap->GetFogGroupId(at.x, at.y));
    const Cell* tile = board.GetCellWithBoard(at.x, at.y);
    if (!area || !tile) return;
    const char* particles = area->m_kind->opener == FogKind::Key        ? "ParticleRoot_FogCleared_CloudDungeon"
                            : area->m_kind->opener == FogKind::Purchase ? "ParticleRoot_PremiumFogCleared"
                                                                        : "ParticleRoot_FogCleared";
    Globals::CreateFromPrefabAt(particles, tile->Object().Position());
    bool isDead = !tile->isUnlockDeath;
    board.m_fogMap->Set(at.x, at.y, FogGroupID::NONE);
    board.LoadCellDuringGameplay_Unfogged(at.x, at.y, isDead);
    // Drops tiles by whether they are gone or about to go, not by place, so the list stays right
    // even if more than one went at once.
    std::erase_if(area->Fog, [](const Ref<Cell>& each) { return !each || each->IsDoomed(); });
    if (area->Fog.empty()) area->End();
}

void Component_FogArea::ClearFogAearAll() {
    if (m_fogGoal && !isFree && m_kind->price != CurrencyID::NONE) {
        // The price was checked when the opening began, but the purse may have been emptied while
        // the bar filled. Then the area is called off before any land comes back.
        if (!CanPay()) return CallOff();
        Currencies::Charge(m_kind->price, m_fogGoal->TimesToComplete);
    }
    AudioManager::Instance()->PlayByClipName("SFX_FogAreaCompleted", 1);
    // ClearAt shrinks Fog while it works, so the squares are copied first. Clearing the last one
    // also runs End on this area, and for that reason nothing after the loop uses its members.
    std::vector<TvIndex> squares;
    for (const Cell* tile : Fog)
        if (tile) squares.push_back({tile->m_xIndex, tile->m_yIndex});
    for (TvIndex at : squares) {
        // What a large thing covers comes with it, whosever it is.
        for (TvIndex other : Board::Instance()->Fog_PreLoadCellEntity_GetDependentCellCoords(at.x, at.y))
            ClearAt(other);
        ClearAt(at);
    }
    CloudDungeon::ShowKeyholes();
}

// Puts the area back to where it was before Begin, with an empty bar and the slot free for others.
// A wait that has run out is kept and needn't be served again.
void Component_FogArea::CallOff() {
    m_inCompletionPhase = false;
    clearFogAddTime = 0;
    if (opening == this) SetOpening(nullptr);
    Refresh();
}

// The area must leave the table before the others look at their sight, because they take a missing
// neighbour as cleared. Freeing the slot lets the next due area begin.
void Component_FogArea::End() {
    if (opening == this) SetOpening(nullptr);
    areas.Remove(m_fogGroup);
    GuideManager::TriggerUnfogGuide(m_fogGroup);
    Deeds::Tell({DeedID::ClearFog, 1, nullptr, &Object()});
    if (m_fogGoal) LevelExpManager::AddUnfogExp(*m_fogGoal, &Object());
    if (m_progressMeter) m_progressMeter->DetachProgressBar();
    Get<DrawnObject>()->DestroyDrawnObject(DeathReasonID::PurposeFulfilled);
    for (Component_FogArea* area : All()) area->SetVisibility();
    TellOfFirst();
}

// ---- joining the game ----

static Component_FogArea* AreaOf(const Goal& goal) {
    // Goals are also counted outside a level or home, where the table of areas must not be asked.
    return goal.IsFogGoal() && Game::InLevelOrHome() ? Component_FogArea::Of(goal.FogGroup) : nullptr;
}
static void ShowCount(const Goal& goal) {
    if (Component_FogArea* area = AreaOf(goal)) area->Refresh();
}
static void LookAtNewHouse(const Deed& deed) {
    // A finished building can meet the limit of any area, and no fog goal need change its count
    // for that, so all labels are drawn anew.
    if (deed.id != DeedID::MakeObject || !deed.kind || !deed.kind->HasCategory(CategoryID::CompleteBuild)) return;
    for (Component_FogArea* area : Component_FogArea::All()) area->Refresh();
}
static void GoalReached(const Goal& goal, float) {
    // Areas that open themselves become due even while hidden, since Refresh would return early
    // for them; the others just show that they are ready.
    Component_FogArea* area = AreaOf(goal);
    if (area && area->OpensItself())
        area->UnlockFog();
    else if (area)
        area->Refresh();
}

// The array exists for its initializers, which hook the functions above into the game at program
// start. The share for the save writes the waits only, because Init reads them back while the
// board is laid.
static const bool joined[]{
    Moments::BoardBegins.Join("fog", Component_FogArea::LayFog),
    Moments::LevelEntered.Join("fog", [](Level&) { Component_FogArea::LevelReady(); }),
    Moments::IslandRose.Join("fog", [](Level&) { Component_FogArea::UpdateFogLimits(); }),
    Moments::Done.Join("fog", LookAtNewHouse),
    Moments::GoalCounted.Join("fog", ShowCount),
    Moments::GoalReached.Join("fog", GoalReached),
    Moments::Collected.Join("fog",
                            [](DrawnObject& object) {
                                if (object.HasCategory(CategoryID::Winnower)) Component_FogArea::CanMoveCamera();
                            }),
    Questions::HidesDeadLand.Join("fog", Component_FogArea::HideDeadLand),
    LevelShares::Join(
        "areas of fog",
        [](SaveData_Level& record, const Level&) {
            if (record.m_boardData) record.m_boardData->m_SingleFogDataList = Component_FogArea::GetSaveData();
        },
        [](const SaveData_Level&, Level&) {}),  // each area looks for itself
};
