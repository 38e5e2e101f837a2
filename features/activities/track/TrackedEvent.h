// What runs for some days and pays by a track: the events of the home island, the tallies of what was paid and spent.
// Its icon on the HUD and its panel (TrackPanel.h) find it by its id. When its time is over and something is owed, the
// panel opens once more by itself, pays the rest, and then the event is cleared.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/text/Date.h"
#include "features/activities/track/LevelTrack.h"
#include "game/ui/hud/BattlePassIconBase.h"

class NormalUIPanel;
class SceneObject;

class TrackedEvent {
public:
    // With the HUD buttons that lead to it.
    TrackedEvent(const char* id, std::vector<const char*> icons);
    virtual ~TrackedEvent() = default;
    TrackedEvent(const TrackedEvent&) = delete;
    static TrackedEvent* Find(std::string_view id);
    static std::vector<TrackedEvent*>& All();
    const char* const id;

    // ---- its time ----
    std::string name;  // which event it is; empty: none
    Date start, end;
    bool isOver = false;  // only what it owes keeps it
    double SecondsLeft() const;
    bool IsInTime() const;
    // The clock was ahead when it came: it is still to come, and makes room for what could run now. By hours a clock
    // differs where the player flies; then it only waits.
    bool IsEarly() const;
    virtual bool HasProgress() const { return track.totalExp > 0; }
    virtual bool IsInEventTime() const { return IsInTime(); }  // and the player takes part

    // ---- its track ----
    LevelTrack track;
    virtual bool HaveRewardToReceive() const { return track.HasReward(); }
    virtual bool HaveRed() const { return track.HasReward(); }
    // Gives all that can be taken, and marks it, in one step and one save. Panels tell the cells from which it flies.
    void Settle(const std::function<SceneObject&(int level, TrackSide side)>& from = {});
    // What else it owes at its end.
    virtual void PayRest(SceneObject& from) {}
    virtual void OnClear() = 0;  // there is none any more

    // ---- its screens ----
    virtual std::string PanelName() const = 0;
    virtual std::string Title() const { return ""; }        // empty: the template's
    virtual std::string Description() const { return ""; }  // the same
    // What the player has chosen as a prize of a level.
    virtual std::vector<RewardDataItem> Chosen(const TrackLevel& level) const { return {}; }
    virtual std::string LevelText(int level) const { return std::to_string(level); }
    virtual std::string Book() const { return ""; }  // the level that stands for its finds in the book
    virtual std::string HintDialog() const { return ""; }
    virtual std::string Pack() const { return ""; }       // the pass, among the packs for money
    virtual std::string BoughtFor() const { return ""; }  // the island whose pass it is; empty: where the player is
    bool IsPassOnSale() const { return !track.isBought && !isOver && SecondsLeft() > 0; }
    virtual void PurchaseBegins() {}
    virtual BattlePassIconBase::Exp IconExp() const { return {track.CurrentExp(), track.CurrentMaxExp()}; }
    virtual std::string IconTime() const;  // below it
    virtual void PanelClosed() {}
    // Offers the download where something is missing yet.
    virtual void OpenPanel();
    bool IsPanelOpen() const;
    // It is open, or waits to be: until it has closed, nothing takes the event's place.
    bool IsShown() const;

protected:
    void ShowFinalAgain() { isFinalShown = false; }

private:
    // Several events may share a panel. None while it is another one's.
    NormalUIPanel* TakePanel() const;
    friend struct FinalViews;
    bool isFinalShown = false;  // since the island was entered
};
