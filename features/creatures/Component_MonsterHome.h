// A house in which dragons sleep and rest. Who is tired flies there by himself; they come out one after the other, and
// may be woken for gems or a film.
//
// The first sleeper sleeps as long as its home's kind tells, then it comes out rested and the next one begins.
#pragma once

#include <optional>
#include <vector>

#include "engine/scene/Event.h"
#include "engine/scene/SceneObject.h"
#include "game/core/time/TimeStamp.h"
#include "game/core/time/Timer.h"

class DrawnObject;
class Monster;
class Particles;
struct SaveData_MonsterHome;
template <class R>
class SaveFields;

ENUMERATION(HomeEnterReasonID, Sleep, Relax)

// How a dragon comes out.
struct HomeExit {
    bool spreadOut = true;  // to a free place, not just before the door
    bool setToWander = false;
};

class Component_MonsterHome : public Component {
    DESCRIBED(Component_MonsterHome, Component)
public:
    Ref<SceneObject> m_doorLocator;  // where they come out
    Ref<Particles> m_zzzParticles, m_chimneySmoke;

    static inline Ref<Component_MonsterHome> FocusedHome;  // selected last
    void MakeFocusedHome() { FocusedHome = this; }

    const std::vector<Ref<Monster>>& Sleepers() const { return sleepers; }
    const std::vector<Ref<Monster>>& Relaxers() const { return relaxers; }
    float SleepSeconds() const;
    bool HasSleepSpace() const;
    bool HasFreeBed() const;  // that can be reached
    static std::vector<DrawnObject*> WithFreeBeds();

    void EnterHome(Monster& dragon, HomeEnterReasonID reason, bool loadedFromSave);
    void LayDown(Monster& dragon);  // one that rests sleeps from now on
    void ForceDragonOutOfHome(Monster& dragon, HomeExit exit = {});
    std::vector<Monster*> Wake_N_Sleepers(int numToWake, int bonusEnergy);
    int WakeAllSleepers();
    void ForceWakeAllDragons();  // those that rest, too
    int EjectAllMonstersWithoutRest();
    void Tapped();  // lets out one that rests

    // ---- waking for gems, and for a film ----
    int GetSpeedUpCost() const;
    void Event_SpeedUpClicked();
    void Event_SpeedUpConfirmed(int agreedCost);
    void Event_VideoClicked();
    Monster* GetBestMonster() const;
    void ForceWakeUpDragon(Monster& dragon);
    // Of several, the one in which the hardest worker sleeps for more than a minute yet.
    static Component_MonsterHome* GetRewardedVideoCandidateHome(const std::vector<Component_MonsterHome*>& allHomes);
    float GetSleepSecondsLeftForAllOccupants() const;

    SaveData_MonsterHome GetSaveDataObject() const;
    void InitFromSaveData(const SaveData_MonsterHome& data);
    static const SaveFields<Component_MonsterHome> fields;

protected:
    void Created() override;
    void Started() override;
    void EachFrame() override;
    void Destroyed() override;

private:
    static inline std::vector<Component_MonsterHome*> homes;
    using Dragons = std::vector<Ref<Monster>>;
    void CheckForAppointmentProgress();
    void UpdateSleep();
    void WakeAllForGems();
    void ExitHome(Monster& dragon, HomeExit exit = {});
    void EjectRelaxer();
    void AllAsleep();
    void RefreshBar();
    void UpdateBar();
    static int NewPlayerBonus();

    DrawnObject* m_drawnObject = nullptr;
    Dragons sleepers, relaxers;
    Ref<Monster> currentSleeper;
    std::optional<TimeStamp> sleepAppointmentFinishTime;
    Timer m_ellipsisTimer{1.4f};
    int m_ellispisCount = 0;
    bool m_spedUp = false;
    float m_shownProgress = -1;
};
