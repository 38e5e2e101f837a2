// What a tap on a board object does: it opens what the object has to tell, or activates its tap behaviour; with the
// taps left, their recharge and the automatic tap.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Ref.h"
#include "game/core/time/TimeStamp.h"
#include "game/core/time/Timer.h"
#include "game/objects/ObjectDuty.h"

class SceneObject;
class TapsLeft_StateChange;
class TapsLeft_Visualizer;

class ObjectTaps : public ObjectDuty<ObjectTaps> {
public:
    virtual void Tapped();
    virtual void DoubleTapped();
    void ConfirmedTap();
    void TriggerTapBehavior();
    bool CanTap();
    void TapPaymentConfirmed();
    void ShowConfirmationPopup();
    void ShowDrawnChain();  // what it merges into, on a long press
    void CloseDrawnChain();

    bool HasTapsAvailable() const;
    bool OnTapRequiresPayment() const;
    bool WasUnlockedWithGems() const;

    int m_tapsLeft = 0;
    int m_startingTaps = 0;
    int m_AllTapNum = 0;             // ever made
    bool m_IsClickStartTap = false;  // a click has started a timed cycle
    bool m_onTapCostPaid = false;
    int CreatCount = 0;  // what a factory still makes, and what others still owe
    std::string OnTapAudioOverride;

    // ---- recharge ----
    std::optional<Timer> m_tapRechargeTimer;
    std::optional<TimeStamp> m_tapRechargeTimeStamp;  // for what recharges while the game is closed
    std::optional<Timer> m_autoTapTimer;
    int reachargeLeftTime = 0;
    void TryReplenishTap();
    void ShowTapsLeft();
    void RechargeDone();
    // Begins a recharge: of the kind's usual length, or of so many seconds.
    void RecordTapTimeStamp(std::optional<int> seconds = {});
    void GetRechargeCount();
    bool HasActiveTimers() const;

    Ref<TapsLeft_Visualizer> m_tapVisualizer;
    Ref<TapsLeft_StateChange> m_tapStateChange;

    void OutFactoryResources(int outCount);

protected:
    void InitTaps();

    void TryInitTapVisualizer();
    void UpdateAutoTap();
    void UpdateReachargeTime();

private:
    void UpdateEverTapped();

    std::optional<TimeStamp> m_tapToSendDragonTimeStamp;
    Ref<SceneObject> drawnChainObject;
};
