/*
 * Keeps the list of timed events and ties each to its HUD icons, its panel and its last payout. An
 * event enters the list when constructed; lookup by id, the last view and the spectator's summary
 * walk that list. Several events may share a panel, so it is bound to one event's id before it
 * opens. Once a second, events that are over but still owe rewards try to get theirs opened.
 */
#include "features/activities/track/TrackedEvent.h"

#include <bit>

#include "features/activities/track/EventSpectator.h"
#include "features/activities/track/TrackPanel.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/core/time/SyncTime.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/panels/UIUtil.h"

// Made on the first call, so events constructed during static initialization can register in
// whatever order their files come.
std::vector<TrackedEvent*>& TrackedEvent::All() {
    static std::vector<TrackedEvent*> all;
    return all;
}

// The list and the callbacks keep this pointer and nothing here takes it back, so an event has to
// outlive them.
TrackedEvent::TrackedEvent(const char* id, std::vector<const char*> icons) : id(id) {
    All().push_back(this);
    for (const char* icon : icons) {
        HudButton::Shows(icon, [this] { return !isOver && IsInEventTime(); });
        HudButton::Marks(icon, [this] { return HaveRed(); });
        HudButton::Badge(icon, [this] { return IconTime(); });
        HudButton::Taps(icon, [this] { OpenPanel(); });
        BattlePassIconBase::Counts(icon, [this] { return IconExp(); });
    }
}
TrackedEvent* TrackedEvent::Find(std::string_view id) {
    auto found = std::ranges::find_if(All(), [&](const TrackedEvent* each) { return each->id == id; });
    return found == All().end() ? nullptr : *found;
}

double TrackedEvent::SecondsLeft() const {
    return name.empty() ? 0 : std::max(0.0, (end - TvDate::Now()).TotalSeconds());
}
std::string TrackedEvent::IconTime() const { return ExtensionUtils::ParseTimerByUnit(SecondsLeft(), true); }
// Both ends count: exactly at the end this is still true, while SecondsLeft() is already 0.
bool TrackedEvent::IsInTime() const {
    Date now = TvDate::Now();
    return !name.empty() && start <= now && now <= end;
}
// True only with more than a day to go: 30 hours before the start is early, 20 hours is not.
bool TrackedEvent::IsEarly() const { return !name.empty() && TvDate::Now().AddDays(1) < start; }

void TrackedEvent::Settle(const std::function<SceneObject&(int, TrackSide)>& from) {
    if (!track.HasReward()) return;
    // Lives until the function returns, so it spans both the payout and the save.
    TvSaveLoad::Together together;
    const Hud* hud = Hud::Instance();
    SceneObject& screen = hud ? hud->Object() : Game::Instance()->Object();
    track.ReceiveAll(from ? from : [&](int, TrackSide) -> SceneObject& { return screen; });
    TvSaveLoad::AutoSaveLevel();
}

NormalUIPanel* TrackedEvent::TakePanel() const {
    NormalUIPanel* panel = UIUtil::GetNormalUIPanel(PanelName());
    auto* shared = dynamic_cast<TrackPanel*>(panel);
    if (!shared || shared->event == id) return panel;
    // An inactive panel may still wait in the pool for another event; giving it a new id there
    // would show the wrong one.
    if (panel->Object().IsActive() ||
        std::ranges::any_of(UIUtil::ViewPoolList(), [&](auto& each) { return each == panel; }))
        return nullptr;
    shared->event = id;
    return panel;
}
void TrackedEvent::OpenPanel() {
    if (!name.empty()) UIUtil::OpenView(TakePanel());
}
bool TrackedEvent::IsPanelOpen() const {
    if (name.empty() || !UIUtil::IsOnShow(PanelName())) return false;
    auto* panel = UIUtil::Get<TrackPanel>(PanelName());
    return !panel || panel->event == id;
}
bool TrackedEvent::IsShown() const {
    return IsPanelOpen() || std::ranges::any_of(UIUtil::ViewPoolList(), [&](const auto& each) {
               const auto* panel = dynamic_cast<const TrackPanel*>(each.Get());
               return panel && panel->event == id;
           });
}

// ---- the last view ----

struct FinalViews {
    static void Open() {
        const Hud* hud = Hud::Instance();
        if (!hud || !hud->isMainLand()) return;
        for (TrackedEvent* event : TrackedEvent::All()) {
            if (!event->isOver || event->isFinalShown || event->IsPanelOpen()) continue;
            // TakePanel() can rebind a shared panel, so it is asked only when something is owed.
            // If the panel is busy, isFinalShown stays false and the next second tries again.
            NormalUIPanel* panel = event->HaveRewardToReceive() ? event->TakePanel() : nullptr;
            if (!panel) continue;
            event->isFinalShown = true;
            panel->isFinalUI = true;
            UIUtil::OpenView(panel);
        }
    }
    static void Forget() {
        for (TrackedEvent* event : TrackedEvent::All()) event->isFinalShown = false;
    }
};
static const bool joined[]{
    Moments::EachSecond.Join(SecondTurn::Events, "ended events", FinalViews::Open),
    Moments::LevelEntered.Join("ended events", [](Level&) { FinalViews::Forget(); }),
};

std::vector<Spectator::Event> Spectator::Events() {
    std::vector<Event> events;
    // Each set bit in received is one reward taken, so 0b0111 on one side and 0b0001 on the other
    // count as 4.
    for (const TrackedEvent* each : TrackedEvent::All())
        events.push_back({each->id, each->name, each->track.totalExp, each->track.Completed(),
                          std::popcount(each->track.received[0]) + std::popcount(each->track.received[1]), each->isOver,
                          each->track.isBought});
    return events;
}
