/*
 * Turns a finger's tap into the object's tap behaviour and keeps the count of taps that limits it.
 * Tapped offers the tap to TapPopups first; if nothing opens, ConfirmedTap goes on to
 * TriggerTapBehavior, where CanTap checks for room on the board before the kind's shared
 * definition acts. The automatic tap enters at TriggerTapBehavior, so it skips the popups and the
 * tap moments. Recharging fills up to m_startingTaps, which InitTaps has to set first.
 */
#include "game/objects/touch/ObjectTaps.h"

#include "engine/host/Clock.h"
#include "game/assets/PrefabDB.h"
#include "game/board/Board.h"
#include "game/board/CameraManager.h"
#include "game/board/Cell.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/Moments.h"
#include "game/economy/Currencies.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootTable.h"
#include "game/objects/loot/PendingOutputs.h"
#include "game/objects/merge/Ui_Component_DrawnChainInfo.h"
#include "game/objects/parts/Component_ConfirmButton.h"
#include "game/objects/parts/TapsLeftDisplays.h"
#include "game/objects/touch/OnTapBehaviorDefinition.h"
#include "game/objects/touch/TapPopups.h"
#include "game/sdk/Track.h"
#include "game/ui/flights/FloatingText.h"
#include "game/ui/motion/Tween.h"
#include "game/ui/widgets/InWorldPop.h"

DEFINE_DUTY(ObjectTaps)

static constexpr float k_secondsTimeoutAfterTapToActivateBeforeDoubleTapSendsDragon = 2.5f;

// ---- taps left ----

bool ObjectTaps::HasTapsAvailable() const { return m_tapsLeft >= 1 || Drawn().Definition->InfiniteTaps; }

bool ObjectTaps::OnTapRequiresPayment() const {
    const auto& behavior = Drawn().Definition->TapBehavior;
    return behavior && behavior->OnTapGemCost >= 1 && !m_onTapCostPaid && Game::InAHomeArea();
}

bool ObjectTaps::WasUnlockedWithGems() const {
    const auto& behavior = Drawn().Definition->TapBehavior;
    return behavior && behavior->OnTapGemCost >= 1 && m_onTapCostPaid && Game::InAHomeArea();
}

void ObjectTaps::InitTaps() {
    const MatchObjectDefinition& kind = *Drawn().Definition;
    const OnTapBehaviorDefinition* behavior = kind.TapBehavior.get();
    // What unlocks by the clock was waited or paid for before it came here.
    if (kind.TimedUnlockSeconds >= 0) m_onTapCostPaid = true;
    bool waitsForClick = behavior && behavior->IsNeedClickStartTap;
    // A kind that waits for a click starts empty, yet its ceiling is still rolled: with a roll of
    // 3 it stands at 0 of 3, where another kind stands at 3 of 3.
    m_tapsLeft = waitsForClick ? 0 : kind.NumTaps.Random();
    // A count of its own for what starts without taps, so that they can come back.
    m_startingTaps = m_tapsLeft ? m_tapsLeft : kind.NumTaps.Random();
    if (!behavior || !behavior->RechargesTaps) return;
    m_tapRechargeTimer = Timer(behavior->RechargeTapEveryNSeconds);
    if (behavior->IsOffLineRecordRechargeTap)
        m_tapRechargeTimeStamp = TimeStamp(waitsForClick ? int(behavior->RechargeTapEveryNSeconds) : 0);
}

bool ObjectTaps::HasActiveTimers() const {
    const DrawnObject& self = Drawn();
    auto goes = [](const std::optional<Timer>& timer) { return timer && timer->Going(); };
    return goes(m_tapRechargeTimer) || goes(m_autoTapTimer) || goes(self.m_harvestTimeoutTimer) || self.ShowsHealth() ||
           self.Definition->DiesAfterTimeout();
}

void ObjectTaps::UpdateAutoTap() {
    if (!m_autoTapTimer) return;
    m_autoTapTimer->Update(Clock::FrameTime());
    // A tap that falls due while the object is busy is held back, not dropped: the timer is not
    // reset here.
    if (!m_autoTapTimer->Done() || !Drawn().Idle()) return;
    TriggerTapBehavior();
    // A tap that CanTap refused spends nothing, so the timer starts over and tries again later; an
    // empty count ends the automatic taps.
    if (m_tapsLeft < 1)
        m_autoTapTimer.reset();
    else
        m_autoTapTimer->Reset();
}

void ObjectTaps::UpdateReachargeTime() {
    const auto& behavior = Drawn().Definition->TapBehavior;
    if (!m_tapRechargeTimer || m_tapsLeft >= m_startingTaps || !m_tapRechargeTimeStamp || !behavior) return;
    if (behavior->IsNeedClickStartTap && !m_IsClickStartTap) return;
    // The clock may have been set back.
    if (int period = int(m_tapRechargeTimer->OriginalTime()); m_tapRechargeTimeStamp->SecondsLeft() > period)
        m_tapRechargeTimeStamp = TimeStamp(period);
    // With a period of 60, a stamp that claimed 3600 seconds left has been cut to 60 by now; below
    // 1 the tap is due.
    reachargeLeftTime = m_tapRechargeTimeStamp->SecondsLeft();
    if (reachargeLeftTime < 1) RechargeDone();
}

void ObjectTaps::RechargeDone() {
    TryReplenishTap();
    if (m_tapRechargeTimer) m_tapRechargeTimer->Reset();
    if (Drawn().HasCategory(CategoryID::GuideExcavate)) Drawn().ForceAddTapArrow();
}

// Adds one tap at most: 2 of 3 becomes 3 of 3, and a further call changes neither the count nor
// m_AllTapNum. The count rises before the display, arrow and scale are refreshed, so that they can
// go by the new value.
void ObjectTaps::TryReplenishTap() {
    if (m_tapsLeft >= m_startingTaps) return;
    ++m_tapsLeft;
    ++m_AllTapNum;
    ShowTapsLeft();
    Drawn().TryAddTapArrow();
    Drawn().RefreshShrinkScaleFromTapOrHarvest();
}

void ObjectTaps::RecordTapTimeStamp(std::optional<int> seconds) {
    const auto& behavior = Drawn().Definition->TapBehavior;
    if (!behavior || !behavior->IsOffLineRecordRechargeTap || !m_tapRechargeTimer) return;
    m_tapRechargeTimer->Set(seconds ? float(*seconds) : behavior->RechargeTapEveryNSeconds);
    // Taken from the timer just set, so both run for the same length, save that the cast drops
    // fractions: 90.5 seconds make a stamp of 90.
    m_tapRechargeTimeStamp = TimeStamp(int(m_tapRechargeTimer->TimeLeft()));
}

// Rolls a factory's stock only when the last one is used up: after 3 of 5 were made, CreatCount
// stays at 2 however often this is called.
void ObjectTaps::GetRechargeCount() {
    const auto& behavior = Drawn().Definition->TapBehavior;
    if (CreatCount == 0 && behavior && behavior->CreationCount_Range && Drawn().HasCategory(CategoryID::Factory))
        CreatCount = behavior->CreationCount_Range->Random();
}

// ---- what shows them ----

void ObjectTaps::TryInitTapVisualizer() {
    DrawnObject& self = Drawn();
    const OnTapBehaviorDefinition* behavior = self.Definition->TapBehavior.get();
    if (m_tapVisualizer || !behavior) return;
    m_tapVisualizer = self.Object().GetInChildren<TapsLeft_Visualizer>(SceneObject::WithInactive);
    m_tapStateChange = self.Object().GetInChildren<TapsLeft_StateChange>(SceneObject::WithInactive);
    ShowTapsLeft();
    // A stamp that has run out gives one tap here. For kinds started by a click the exchange
    // clears the flag as well, so the same click is not counted here again.
    if (!behavior->IsOffLineRecordRechargeTap || !m_tapRechargeTimeStamp || !m_tapRechargeTimeStamp->Done()) return;
    if (!behavior->IsNeedClickStartTap)
        TryReplenishTap();
    else if (std::exchange(m_IsClickStartTap, false))
        TryReplenishTap();
}

void ObjectTaps::ShowTapsLeft() {
    if (m_tapVisualizer) m_tapVisualizer->TapAmountChanged();
    if (m_tapStateChange) m_tapStateChange->SetState(!m_tapRechargeTimeStamp || m_tapRechargeTimeStamp->Done());
}

// ---- the tap ----

static bool TakesTaps(const DrawnObject& object) {
    if (!object.InTappableState() || Board::Instance()->m_fogMap->IsFogUnlocking) return false;
    const Cell* anchor = object.m_metaCell ? object.m_metaCell.Anchor() : nullptr;
    return !Game::InAnEventArea_Type2_ScorePuzzle() || object.Definition->PrefabName == "ScorePuzzle_Generator" ||
           !anchor || !anchor->IsSticky();
}

// Whether a popup opens or the tap goes through, the moment is reported, so Moments::Tapped tells
// that a tappable object was touched, not that anything came out of it.
void ObjectTaps::Tapped() {
    DrawnObject& self = Drawn();
    if (!TakesTaps(self)) return;
    if (!TapPopups::TryOpenFor(self)) ConfirmedTap();
    UpdateEverTapped();
    Moments::Tapped(self);
}

void ObjectTaps::UpdateEverTapped() {
    auto* kind = MatchObjectDefinition::Find(Drawn().Definition->PrefabName);
    if (!kind || !kind->ShowTapArrowBeforeFirstTap || kind->EverTapped) return;
    // Who has tapped one knows them all.
    kind->EverTapped = true;
    for (DrawnObject* each : DrawnObject::ObjectsOf(kind)) each->TryRemoveTapArrow();
    MatchObjectDefinition::TapArrow_EverTappedList.push_back(kind->PrefabName);
}

void ObjectTaps::ConfirmedTap() {
    DrawnObject& self = Drawn();
    TriggerTapBehavior();
    if (self.IsDoomed()) return;
    Moments::TapConfirmed(self);
    self.TryRemoveTapArrow();
    // Has to follow the removal, or a GuideExcavate object would lose its arrow with the tap.
    if (self.HasCategory(CategoryID::GuideExcavate)) self.ForceAddTapArrow();
}

void ObjectTaps::DoubleTapped() {
    DrawnObject& self = Drawn();
    if (!TakesTaps(self) || (self.Definition->ConfirmOnTap && Game::TapConfirmSettingOn)) return;
    bool opens = TapPopups::TakeTapOn(self);
    Tapped();
    if (opens || self.IsDoomed()) return;
    // SecondsLeft of a past stamp is negative, so the minus sign gives the seconds since: 2 is
    // within 2.5 and holds the signal back, 3 lets it out. Tapped above may just have renewed the
    // stamp, so a double tap that itself found taps left sends no signal either.
    bool justTapped = m_tapToSendDragonTimeStamp && float(-m_tapToSendDragonTimeStamp->SecondsLeft()) <=
                                                        k_secondsTimeoutAfterTapToActivateBeforeDoubleTapSendsDragon;
    if (!justTapped) Moments::DoubleTapped(self);
}

void ObjectTaps::TriggerTapBehavior() {
    DrawnObject& self = Drawn();
    const auto& behavior = self.Definition->TapBehavior;
    if (!behavior || !CanTap()) return;
    // Read before the activation, which may spend the last tap; read afterwards, that tap would
    // leave no stamp and DoubleTapped would not know of it.
    bool hadTaps = HasTapsAvailable();
    behavior->ActivateTapBehavior(self);
    if (hadTaps) m_tapToSendDragonTimeStamp = TimeStamp();
}

// Whether what the tap releases finds room; with too little, what fits is released at once.
bool ObjectTaps::CanTap() {
    DrawnObject& self = Drawn();
    bool factory = self.HasCategory(CategoryID::Factory), food = self.HasCategory(CategoryID::Food);
    if (!factory && !food && !self.HasCategory(CategoryID::ExcavateResource) && !self.HasCategory(CategoryID::Gift))
        return true;
    const auto& behavior = self.Definition->TapBehavior;
    int room = Board::Instance()->BoardFreeCount();
    int needed = food      ? (behavior->BonusLootList ? behavior->BonusLootList->AllItemCount : 0)
                 : factory ? CreatCount
                           : PendingOutputs::CountIn(self);
    // One free place is demanded even when nothing is due, so a full board refuses all four
    // categories.
    if (room > 0 && room >= needed) return true;
    // A factory with 5 to make and 3 free places makes 3, keeps CreatCount at 2 and still refuses
    // the tap, so none is spent. Food releases nothing in part. Calling CanTap can therefore
    // change the board.
    if (room > 0 && factory)
        OutFactoryResources(room);
    else if (room > 0 && !food)
        self.Get<PendingOutputs>()->OutResources(room);
    if (m_tapVisualizer && (room == 0 || !food)) m_tapVisualizer->ChangeTapState(true);
    if (auto* outputs = self.Get<PendingOutputs>()) outputs->ShowOutResourcesIcon(true);
    if (room == 0 || food) FloatingText::CreateInfoText("", InfoTextColorID::Red_EmptySpeace, self);
    return false;
}

// Counts CreatCount down but never checks it, so outCount must stay within it; CanTap comes here
// only when the room is smaller. The prefab is drawn once, so a batch is all of one kind.
void ObjectTaps::OutFactoryResources(int outCount) {
    std::string name = Drawn().Definition->TapBehavior->CreateOnTap.Get()->DropPrefab();
    for (; outCount > 0; --outCount, --CreatCount)
        DrawnObject::CreateAtPointBySameName(name, Drawn().Position2D(), {.allowFlyPlane = false});
}

void ObjectTaps::TapPaymentConfirmed() {
    DrawnObject& self = Drawn();
    int cost = self.Definition->TapBehavior->OnTapGemCost;
    // Gems may have gone elsewhere since the dialog opened, so the balance is checked at the
    // moment of payment; a shortfall leaves lock and flag as they were.
    if (!Currencies::CanAfford(CurrencyID::Premium, cost)) {
        DebugTool::LogError("Somehow confirmed a tap unlock payment when it wasn't affordable. Cost: {0} {1}", cost,
                            ToText(CurrencyID::Premium));
        return;
    }
    Currencies::Charge(CurrencyID::Premium, cost);
    if (Game::CurrentLevel()) Track::Event("SpendGems", Game::CurrentLevel()->ID, cost, "Unlock Chest");
    AdjustEvents::OnChestOpenedWithGem();
    m_onTapCostPaid = true;
    self.TryRemoveLock();
}

// ---- over the object ----

static constexpr const char* drawnChain = "Ui_InWorld_DrwanChianInfo";

static void Present(SceneObject& pop) {
    InWorldPop::PlaceInView(pop);
    Tween::PunchScale(pop, "PunchConfirmPopup", 1, 0.00025f);
}

// Null passes through for the caller to test. At a scale of 1/240, a panel 480 units wide covers 2
// units of its parent.
static SceneObject* PlaceOverBoard(SceneObject* made, Vec3 place) {
    if (!made) return nullptr;
    made->SetParent(Board::Instance()->InWorldUIRoot());
    made->SetLocalScale({1 / 240.0f, 1 / 240.0f, 1});
    made->SetPosition({place.x, place.y, 0});
    return made;
}

void ObjectTaps::ShowConfirmationPopup() {
    DrawnObject& self = Drawn();
    SceneObject* made = PlaceOverBoard(Globals::CreateFromPrefab("Ui_InWorld_Confirmation"),
                                       {self.X(), Globals::GetTotalBounds(*self.m_root).max.y, 0});
    if (!made) return;
    made->GetInChildren<Component_ConfirmButton>(SceneObject::WithInactive)->forObject = self;
    Present(*made);
}

void ObjectTaps::ShowDrawnChain() {
    // A chain still open goes back to the pool first; otherwise its reference would be overwritten
    // and it could not be returned.
    CloseDrawnChain();
    SceneObject* made =
        PlaceOverBoard(PrefabDB::GetPrefabFromPool(drawnChain), CameraManager::Instance()->ScreenCenterWorldCoords());
    if (!made) return;
    drawnChainObject = made;
    made->GetInChildren<Ui_Component_DrawnChainInfo>(SceneObject::WithInactive)->Init(*Drawn().Definition);
    Present(*made);
}

void ObjectTaps::CloseDrawnChain() {
    if (drawnChainObject) PrefabDB::ReturnPrefabPool(drawnChain, *drawnChainObject);
    drawnChainObject = nullptr;
}
