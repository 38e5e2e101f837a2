// A race of an island: what players do there scores, and so do fifty neighbours, hour by hour. The first ten win
// prizes; at home there are levels to reach, too, and whoever does well meets stronger neighbours the next time. Each
// race has two periods: the one that runs, and the one before, which waits to be shown at home.
//
//     if (Race* race = Race::On(hud->curLandType)) race->AddScore(16);
#pragma once

#include <deque>

#include "features/activities/UIActivityEnum.h"
#include "features/activities/track/Recurring.h"
#include "features/race/EventRaceItem.h"
#include "features/race/RaceRecord.h"
#include "features/race/RaceTables.h"
#include "game/ui/flights/FliesFrom.h"

class Race;

class RacePeriod : public EventPeriod {
public:
    RacePeriod(Race& race, const char* id, std::vector<const char*> icons);
    Race& race;
    int rankLevel = 0;                  // how strong the others are: 0 to 6
    std::vector<EventRaceItem> others;  // in no order

    const RaceInfoData* Info() const { return RaceInfoData::Find(name); }
    std::vector<EventRaceItem> Ranking() const { return EventRaceItem::Rank(others, track.totalExp); }
    int CurrentRankIndex() const;
    // Before that the player only watches.
    static constexpr int qualifiesAt = 50;
    bool IsQualified() const { return isOver || track.totalExp >= qualifiesAt; }
    // By how many rank levels his place moves the player: those up to the first rise, those behind the second fall.
    int RankChange() const;
    static constexpr int rises = 15, stays = 30;

    bool IsInEventTime() const override;
    // Whoever only watched is told how it ended when that costs him a rank.
    bool HaveRewardToReceive() const override {
        if (!isOver) return track.HasReward();
        return !name.empty() && !isShown && (track.totalExp >= qualifiesAt || RankChange() < 0);
    }
    void OnClear() override;
    void Clear();
    std::string PanelName() const override;
    std::string Title() const override;
    std::string Description() const override;
    BattlePassIconBase::Exp IconExp() const override;

    bool isShown = false;  // its result

private:
    friend class Race;
    void Draw();
    void Take(const RacePeriod& other);
    void Grow();
    void LoadLevels();

    Date grownUntil;      // the others have scored for each hour before
    bool isHere = false;  // since the last hour that counted
};

class Race : public Recurring {
public:
    Race(const char* id, const char* past, const char* icon, const Calendar& calendar);
    static std::deque<Race>& All();
    static Race& home;
    static Race* On(LandType land);  // none where there are no races
    static constexpr int MaxRankLevel = 6;

    RacePeriod running, past;
    bool IsHome() const { return calendar.land == LandType::MainLand; }
    // What scores now.
    bool Counts(UIActivityEnum activity) const;
    void AddScore(int score);
    // Flies to its button on the HUD.
    void PlayPoints(int score, SceneObject& start, FliesFrom from) const;
    void CheckRefresh();

    SaveData_EventRace Save() const;
    void Restore(const SaveData_EventRace& saved);

protected:
    EventPeriod& Running() override { return running; }
    EventPeriod& Past() override { return past; }
    Offer Latest() override;
    void Begun() override;
    void End() override;
    void GoOn() override;

private:
    const char* const icon;
};
