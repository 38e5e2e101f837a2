// Named countdowns that survive a restart: offers, bundles, events. Reached as TvServices::GetTimerService().
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/Event.h"
#include "engine/scene/Routine.h"
#include "engine/text/Date.h"
#include "game/core/framework/ServiceLocator.h"
#include "game/core/tables/UberDictionary.h"
#include "game/core/time/SyncTime.h"

ENUMERATION(EnumTimerStatus, STOPPED, STARTED, PAUSED, EXPIRED)

struct TimerData {
    std::string ID;
    Date ActivationTime;       // UTC
    double Duration = 0;       // seconds
    double RemainingTime = 0;  // as last worked out
    EnumTimerStatus Status = EnumTimerStatus::STOPPED;
    bool RemoteSyncFlag = false;  // looking at the timer leaves it as it is

    TimeSpan TimeSinceUnlockStarted() const { return SyncTime::UtcNow() - ActivationTime; }
    // In spite of its name, the share that has passed.
    double GetRemainingTimePercentage() const { return TimeSinceUnlockStarted().TotalSeconds() / Duration; }
};

class ITimerService {
public:
    // Hears of its timer once a second, and a last time when it has run out.
    using Listener = Callback<const std::string& /*id*/, double /*duration*/, double /*remaining*/, EnumTimerStatus>;

    virtual ~ITimerService() = default;

    // An id that is taken keeps its timer.
    virtual void AddTimer(TimerData timer, bool start) = 0;
    // With the remaining time of now; none for an unknown id.
    virtual const TimerData* GetTimer(const std::string& id) = 0;
    virtual void StartTimer(const std::string& id) = 0;
    virtual void RemoveTimer(const std::string& id) = 0;
    virtual void StopTimer(const std::string& id) = 0;  // removes it and its listeners
    virtual std::vector<std::string> GetTimerIDList() const = 0;

    virtual bool AddListener(const std::string& id, Listener listener) = 0;  // only to a timer that runs
    virtual void RemoveListener(const std::string& id) = 0;                  // all of that id
    virtual void RemoveAllListeners() = 0;
    virtual bool HasListener(const std::string& id) const = 0;

    // Whether the clock was not checked since the program came back from the background.
    virtual bool IsRemoteTimeDirty() const = 0;
    virtual void MarkRemoteTimeDirty() = 0;
    virtual void MarkRemoteTimeClear() = 0;
    virtual void UpdateRemoteTime() = 0;
    virtual Date UtcNow() const = 0;
};

class TimerService : public AbstractService, public ITimerService {
public:
    using LivesForTheRun = void;

    void Start() override;
    void Destroy() override { tracking.Stop(); }

    void AddTimer(TimerData timer, bool start) override;
    const TimerData* GetTimer(const std::string& id) override;
    void StartTimer(const std::string& id) override;
    void RemoveTimer(const std::string& id) override;
    void StopTimer(const std::string& id) override;
    std::vector<std::string> GetTimerIDList() const override { return timers.Keys(); }

    bool AddListener(const std::string& id, Listener listener) override;
    void RemoveListener(const std::string& id) override;
    void RemoveAllListeners() override { listeners.clear(); }
    bool HasListener(const std::string& id) const override;

    bool IsRemoteTimeDirty() const override { return remoteTimeIsDirty; }
    void MarkRemoteTimeDirty() override { remoteTimeIsDirty = true; }
    void MarkRemoteTimeClear() override { remoteTimeIsDirty = false; }
    void UpdateRemoteTime() override { remoteTimeIsDirty = false; }
    Date UtcNow() const override { return SyncTime::UtcNow(); }

private:
    struct TimerListener {
        std::string TimerID;
        Listener callback;
    };
    Routine Track();
    void CountDown();
    void Tell(const std::string& id);
    void Save() const;

    UberDictionary<std::string, TimerData> timers;
    std::vector<TimerListener> listeners;
    RoutineHandle tracking;
    bool remoteTimeIsDirty = true;
};
