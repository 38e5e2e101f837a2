#include "features/activities/track/TrackedEvent.h"

#include <bit>

#include "features/activities/track/EventSpectator.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Moments.h"
#include "game/core/time/SyncTime.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/panels/UIUtil.h"

std::vector<TrackedEvent*>& TrackedEvent::All() {
    static std::vector<TrackedEvent*> all;
    return all;
}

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
bool TrackedEvent::IsInTime() const {
    Date now = TvDate::Now();
    return !name.empty() && start <= now && now <= end;
}
bool TrackedEvent::IsEarly() const { return !name.empty() && TvDate::Now() < start; }
bool TrackedEvent::BarsOthers() const {
    const int days = HasProgress() ? 28 : 1;  // a day: he may have flown west
    return track.isBought || start <= TvDate::Now().AddDays(days);
}

void TrackedEvent::OpenPanel() {
    if (!name.empty()) UIUtil::OpenView(UIUtil::GetNormalUIPanel(PanelName()));
}
bool TrackedEvent::IsPanelOpen() const { return !name.empty() && UIUtil::IsOnShow(PanelName()); }

// ---- the last view ----

struct FinalViews {
    static void Open() {
        const Hud* hud = Hud::Instance();
        if (!hud || !hud->isMainLand()) return;
        for (TrackedEvent* event : TrackedEvent::All()) {
            if (!event->isOver || event->isFinalShown || event->IsPanelOpen()) continue;
            NormalUIPanel* panel =
                event->HaveRewardToReceive() ? UIUtil::GetNormalUIPanel(event->PanelName()) : nullptr;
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
    for (const TrackedEvent* each : TrackedEvent::All())
        events.push_back({each->id, each->name, each->track.totalExp, each->track.Completed(),
                          std::popcount(each->track.received[0]) + std::popcount(each->track.received[1]), each->isOver,
                          each->track.isBought});
    return events;
}
