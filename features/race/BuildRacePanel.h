// The panel of a race: the list of those who take part, with what the first places pay; at home also the levels to
// reach and the player's rank. When a race is over it opens once more, pays, and tells whether the rank has changed.
#pragma once

#include "features/activities/track/TrackPanel.h"
#include "features/race/Race.h"

class RankChangeTip;
class RecyclingList;
class RewardTips;

// A line of the list.
class RaceRankItem : public Component {
    DESCRIBED(RaceRankItem, Component)
public:
    // A tap on the box of a place that pays calls `box` with it.
    void InitInfo(const EventRaceItem& item, bool isHome, int rankLevel, std::function<void(SceneObject&)> box);
};

class BuildRacePanel : public TrackPanel {
    DESCRIBED(BuildRacePanel, TrackPanel)
public:
    void OnShow() override;
    void _OnUpdate() override;
    void OnClickRankBtn();  // to all ranks

protected:
    void Created() override;
    void Fill() override;
    void Closed() override;

private:
    RacePeriod& About() const { return static_cast<RacePeriod&>(Event()); }
    void ShowLine(SceneObject& row, int index);
    void ShowMine();
    void ShowResult();

    std::vector<EventRaceItem> ranking;
    Ref<RecyclingList> list;
    Ref<SceneObject> line;
    Ref<RewardTips> tips;
    Ref<RankChangeTip> change;
    bool isLeadingOn = false;
    int framesToPlace = 0;
};
