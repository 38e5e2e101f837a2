// What an island has of its own: energy that comes back with time, and a level that rises with experience.

#include "game/board/Level.h"
#include "game/core/KessaryAppConfig.h"
#include "game/core/Moments.h"
#include "game/core/Questions.h"
#include "game/core/time/SyncTime.h"
#include "game/economy/Component_CurrencyBar.h"
#include "game/economy/Currencies.h"
#include "game/economy/EnergyDisplay.h"
#include "game/economy/EnergyManager.h"
#include "game/economy/IslandLevels.h"
#include "game/goals/GoalManager.h"
#include "game/save/records/LevelRecords.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/widgets/GuiManager.h"

// ---- energy ----

static Component_EnergyAppointment* Countdown(const Level& level) {
    // No HUD, or a bar without its countdown, gives null, so callers have to test the result. Home
    // areas and all other islands use different bars.
    Hud* hud = Hud::Instance();
    if (!hud) return nullptr;
    Component_CurrencyBar* bar = level.Data().IsAHomeArea ? hud->Bar_Energy : hud->Bar_Energy_Activity;
    return bar ? bar->EnergyUpdate.Get() : nullptr;
}

bool Level::HaveEnergySpeed() const { return Questions::QuickerEnergy(*data, 0) != 0; }
int Level::EnergyRecoverTime() const { return EnergyManager::RecoverTime(*data); }
int Level::MaxLevelEnergy() const { return EnergyManager::Most(*data, curLevel); }
// One point more than the full waits that fit into the time away: 650 seconds at 300 a point give
// 650 / 300 + 1 = 3. The test for a wait below 1 also keeps the division from running into zero.
int Level::GetBackstageAddEnergy(int offlineTime) const {
    int each = EnergyRecoverTime();
    return offlineTime < 1 || each < 1 ? 1 : offlineTime / each + 1;
}

void Level::UpdateEnergy() {
    if (!LoadComplete() || !isCheckEnergyLevel() || !IsRecoverTime()) return;
    int each = EnergyRecoverTime();
    if (each < 1) return;
    // No wait is longer than its full length, even when the clock was set back.
    if (m_EnergyTimeS.SecondsLeft() > each) m_EnergyTimeS = TimeStamp(each);
    // Kept in the field as well as shown, because the save stores this remaining wait.
    energyLeftTime = m_EnergyTimeS.SecondsLeft();
    if (energyLeftTime >= 1) {
        if (auto* countdown = Countdown(*this)) {
            countdown->ShowTimeObject(true);
            countdown->UpdateTimeLabel(energyLeftTime);
        }
        return;
    }
    // Many at once after a pause.
    m_CurLevelEnergy = EnergyManager::Recover(*data, curLevel, {m_CurLevelEnergy, energyLeftTime}).energy;
    // Asked again because the energy has just changed. Once nothing is left to recover, the timer
    // of the extra energy starts with a full wait.
    if (!IsRecoverTime()) {
        extraEnergyTime = TimeStamp(each);
        SetExtraActive();
    }
    m_EnergyTimeS = TimeStamp(energyLeftTime = each);
    CheckShowEnergy(true);
}

// Works out from the record both the energy and the rest of the current wait, so a countdown goes
// on where it stood instead of starting over. curLevel goes into the sum and must be restored
// before.
void Level::RestoreEnergy(const SaveData_Level& saved) {
    const EnergyManager::Store now = EnergyManager::Recover(*data, curLevel, saved);
    m_CurLevelEnergy = now.energy;
    energyLeftTime = now.wait;
    if (isCheckEnergyLevel() && IsRecoverTime())
        m_EnergyTimeS = TimeStamp(now.wait);
    else
        CloseShowEnergy();
}

// The countdown is visible just while energy recovers. With needResetTime a full wait begins, too;
// without it a running wait is left alone.
void Level::CheckShowEnergy(bool needResetTime) {
    if (auto* countdown = Countdown(*this)) countdown->ShowTimeObject(IsRecoverTime());
    if (needResetTime && IsRecoverTime()) m_EnergyTimeS = TimeStamp(EnergyRecoverTime());
}
void Level::CloseShowEnergy() const {
    if (auto* countdown = Countdown(*this)) countdown->ShowTimeObject(false);
}

// Only home areas have this bar; elsewhere, or without a HUD, the result is null and the callers
// do nothing.
static Component_CurrencyBar* ExtraBar(const Level& level) {
    Hud* hud = level.Data().IsAHomeArea ? Hud::Instance().Get() : nullptr;
    return hud ? hud->Bar_Energy_Extra.Get() : nullptr;
}
void Level::SetExtraActive() const {
    if (auto* bar = ExtraBar(*this)) bar->Object().SetActive(false);
}
void Level::SetExtraEnergyTimeActive(bool isActive) const {
    auto* bar = ExtraBar(*this);
    if (bar && bar->EnergyUpdate) bar->EnergyUpdate->ShowTimeObject(isActive);
}
// Fills the extra energy to its maximum and lets the effect end 3600 seconds, one hour, from now.
void Level::BuyExtraEnergy() {
    curExtraEnergy = maxExtraEnergy;
    SetExtraActive();
    extraEnergyTime = TimeStamp(EnergyRecoverTime());
    extraEnergyEffectEndTime = TvDate::Now().AddSeconds(3600);
}

// ---- experience ----

int Level::MaxLevel() const { return IslandLevels::MaxLevel(ID); }

// A loss stops at zero and never costs a level: 5 points and a delta of -8 leave 0. Levels are not
// raised here but in GexExp. At the top level points are dropped without telling the goals.
void Level::UpdatePointsCount(int delta, bool isBonusPoints) {
    if (curLevel >= MaxLevel()) return;
    curExp = std::max(curExp + delta, 0);
    if (isBonusPoints) GuiManager::SwapToBonusPointSoundAndVFX();
    GoalManager::ScoreUpdated();
    PointsChangeAction();
}

// `rises` hears of each level reached.
static IslandProgress Progress(const std::string& levelID, int& level, int& exp, auto rises) {
    // Level and exp are advanced in place. If level 1 needs 100 and level 2 needs 150, then level
    // 1 with 270 points becomes level 3 with 20, and rises is called twice.
    int most = IslandLevels::MaxLevel(levelID);
    while (level < most) {
        const LevelExpDataA* row = IslandLevels::GetExpData(levelID, level);
        // Without a row there is no threshold to compare with, so a fixed result is returned;
        // level and exp stay as far as the loop brought them.
        if (!row) return {.level = 1, .exp = 0, .needed = 2};
        if (exp < row->NextNeedExp) return {.level = level, .exp = exp, .needed = row->NextNeedExp};
        exp -= row->NextNeedExp;
        ++level;
        rises();
    }
    return {.level = level, .exp = 0, .needed = 0, .isMax = true};
}

// Level and exp are copies here and the callback is empty, so this can be asked for any island
// without raising or rewarding anything.
IslandProgress Level::GexGivenLevelExp(const std::string& levelID, int level, int exp) {
    return Progress(levelID, level, exp, [] {});
}

IslandProgress Level::GexExp() {
    int before = curLevel;
    IslandProgress now = Progress(ID, curLevel, curExp, [this] {
        // curLevel is already the new level when this runs, so the reward is that of the level
        // just finished: rising from 4 to 5 credits 4.
        Guard("level reward", [&] { IslandLevels::CreditLevelReward(*this, curLevel - 1); });
        Moments::IslandRose(*this);
    });
    if (curLevel > before) {
        if (data->m_SubislandType == SubislandType::Fish) Currencies::Credit(CurrencyID::BagCapcity, 4);
        autoSaveElapsed = float(KessaryAppConfig::AUTO_SAVE_INTERVAL) + 1;  // what was won is kept at once
    }
    return now;
}
