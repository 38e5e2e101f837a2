// What the makers want to know of how the game is played, while the player lets them: events by name. They only reach
// the game's own messages.
//
//     Track::Event("SpendGems", level.ID, cost, "Unlock Chest");
#pragma once

#include "game/core/DebugTool.h"
#include "game/sdk/InnerMetrics.h"

class MatchObjectDefinition;

class Track {
public:
    static bool Enabled() { return InnerMetrics::Record().MetricsOn; }
    static bool Disabled() { return !Enabled(); }
    static void Enable() { InnerMetrics::Record().MetricsOn = true; }
    static void Disable() { InnerMetrics::Record().MetricsOn = false; }
    static void OptInOutChanged(bool optedOut) { InnerMetrics::Record().MetricsOn = !optedOut; }

    template <class... Details>
    static void Event(const char* name, const Details&... details) {
        if (!Enabled() || !DebugTool::OpenDebug) return;
        std::string text = name;
        ((text += fmt::format(" {}", details)), ...);
        DebugTool::Log("{}", text);
    }

    // By its chain and its place in it: "Tulips-3".
    static std::string GetDrawnObjDisplayName(const MatchObjectDefinition& kind);
};

// Milestones, each reached once.
class AdjustEvents {
public:
    static void OnLaunch();
    static void OnLevelComplete(const std::string& levelID);
    static void OnHomeUnlock();
    static void OnChestOpenedWithGem();
};
