// A race of five days whose fifty neighbours stand still, with prizes for points and one for the place. Nobody begins
// one yet: the publisher tells when by "GiftRace", and a panel shows whatever `GiftRaceManager::running` is.
#pragma once

#include <memory>

#include "engine/text/Date.h"
#include "features/race/RaceRecord.h"
#include "game/ui/panels/SlidingPanel.h"

class RecyclingList;

class GiftRaceManager {
public:
    static inline std::shared_ptr<GiftRaceManager> running;

    GiftRaceManager() : GiftRaceManager(SaveData_EventRace{}) {}
    // Neighbours that the record lacks are drawn.
    explicit GiftRaceManager(const SaveData_EventRace& saved);
    SaveData_EventRace GetSaveDataObject() const;

    static Date GetEventOpenTime();
    double GetEventDuration() const;  // seconds; below 0 once it is over
    void CheckEventFinished();        // then all begins anew

    void AddScore(int score) { rankScore += score; }
    int Score() const { return rankScore; }
    // Places change every two hours.
    void CheckRefreshScore();
    const std::vector<EventRaceItem>& Ranking() const { return ranking; }
    int CurrentRank() const;

    bool CanScoreRewardReceive(int index) const { return !(uint32_t(scoreRewardMark) >> (index % 32) & 1); }
    void OnReceiveScoreReward(int index) { scoreRewardMark |= int(1u << (index % 32)); }

private:
    void Rank();

    Date lastRefreshTime;
    int rankScore = 0, scoreRewardMark = 0, rankLevel = 0;
    bool rankRewardReceived = false;
    std::vector<EventRaceItem> others, ranking;
};

class GiftRacePanel : public SlidingPanel {
    DESCRIBED(GiftRacePanel, SlidingPanel)
protected:
    void Created() override;
    void Fill() override;

private:
    void ShowLine(SceneObject& row, int index);
    Ref<RecyclingList> list;
    Ref<SceneObject> line;
};
