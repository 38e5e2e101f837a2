// The panel of an event with a track: its time, its levels with what they pay, the pass where one is sold, and whatever
// its template has in the middle (TrackView). One tap takes all that can be taken, and so does closing.
//
//     <node name="NormalUI/FairPanel" from="TrackPanel"><TrackPanel event="LimitedEvent"/> …
//
// A level's row may have "Level" with its number, "Bar", "Free" and "Bought", a cell for each side; or "Items" with all
// that it gives, "Take" and "IsTaken". Beside the list the
// dialog may have "Title", "Text", "Progress", "Tip", "Book", "Hint", "Buy" and "IsBought".
#pragma once

#include "features/activities/track/LevelTrack.h"
#include "game/ui/panels/SlidingPanel.h"

class TrackedEvent;

class TrackPanel : public SlidingPanel {
    DESCRIBED(TrackPanel, SlidingPanel)
public:
    std::string event;             // its id; whoever opens a panel that several share tells it
    float autoReceiveTime = 1.2f;  // seconds for which gains fly before it closes

    TrackedEvent& Event() const;
    // Everything that can be taken, in one go.
    void ReceiveAll();
    void OnClickBuy();
    void OnClickAtlasBtn();
    void OnClickHintUI();

    void OnShow() override;
    void OnHide(bool openNext) override;

protected:
    void Fill() override;
    void Closed() override;
    void Created() override;
    void _OnUpdate() override;
    void Preview(int look);  // at home, where its owner is

private:
    void OnExpChange() { isChanged = true; }
    std::vector<RewardDataItem> Items(int level, TrackSide side) const;
    void ShowCell(Parts cell, int level, TrackSide side);
    void OnClickCell(int level, TrackSide side, SceneObject& cell);
    void ShowLine(Parts row, int level);
    void ShowPass();
    void PointAtRules();

    bool isReceiving = false, haveClickBuyBtn = false, isPreviewing = false, isChanged = false;
    std::optional<bool> opensNext;  // it closes once all is given, and then the next panel may open
};

// What an event shows in the middle of its panel, and does there.
class TrackView : public Component {
    DESCRIBED(TrackView, Component)
public:
    virtual void Fill(TrackPanel& panel) = 0;  // whenever it opens or anything changes
    virtual void Closed() {}
    // It shows something that has just changed; the panel waits with the rest.
    virtual bool IsPlaying() const { return false; }
};

// A strip with the rewards of one side of a level.
class EventRewardTip : public Component {
    DESCRIBED(EventRewardTip, Component)
public:
    void Show(const std::vector<RewardDataItem>& items);
    void Hide() { Object().SetActive(false); }
    // For the same cell it goes again.
    void Toggle(const std::vector<RewardDataItem>& items, SceneObject& cell);

private:
    Ref<SceneObject> shownFor;
};
