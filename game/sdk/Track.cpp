/*
 * Names board objects for event texts, and logs milestones that are kept as flags in the
 * InnerMetrics record. The reports end in Reach, which sets a flag and logs only if it was still
 * unset, so callers may repeat themselves freely. Entering a level triggers OnLaunch from here.
 */
#include "game/sdk/Track.h"

#include "game/board/Level.h"
#include "game/core/Moments.h"
#include "game/objects/definitions/MatchObjectDefinition.h"

std::string Track::GetDrawnObjDisplayName(const MatchObjectDefinition& kind) {
    std::string name = kind.ChainName().empty() ? kind.Name() : kind.ChainName();
    return kind.HasVisibleLevel() ? fmt::format("{}-{}", name, kind.VisibleLevel) : name;
}

// ---- milestones ----

static void Reach(bool& wasReached, const char* event) {
    // The exchange sets the flag and yields its old value in one step, so a second call stays
    // silent.
    if (!std::exchange(wasReached, true)) DebugTool::Log("{}", event);
}

void AdjustEvents::OnLaunch() {
    InnerMetrics::RecordLogin();
    SaveData_InnerMetrics& record = InnerMetrics::Record();
    double days = InnerMetrics::DaysSinceFirstLogin();
    // The window is one day wide: 7.9 days count, 8.0 don't, and who isn't here on that day never
    // reports it.
    if (days >= 7 && days < 8) Reach(record.eventSentDay7, "event_day_7");
    if (days >= 30 && days < 31) Reach(record.eventSentDay30, "event_day_30");
}
static const bool onEntering = Moments::LevelEntered.Join("login", [](Level& level) {
    Track::Event("LevelLoadSuccessful", level.ID);
    AdjustEvents::OnLaunch();
});

void AdjustEvents::OnLevelComplete(const std::string& levelID) {
    using R = SaveData_InnerMetrics;
    // A level and its challenge share one flag and event, so whichever is completed first reports
    // and the other adds nothing.
    static constexpr struct {
        const char *level, *event;
        bool R::*reached;
    } milestones[] = {
        {"Level_Start_1", "event_level_1_complete", &R::eventSentLevel1Complete},
        {"Level_Grasslands_1", "event_level_5_complete", &R::eventSentLevel5Complete},
        {"Level_Grasslands_6", "event_level_10_complete", &R::eventSentLevel10Complete},
        {"Level_Outskirts_6", "event_level_20_complete", &R::eventSentLevel20Complete},
        {"Level_Grove_7", "event_level_30_complete", &R::eventSentLevel30Complete},
        {"Level_Grove_7_Challenge1", "event_level_30_complete", &R::eventSentLevel30Complete},
        {"Level_Isles_2", "event_level_100_complete", &R::eventSentLevel100Complete},
        {"Level_Isles_2_Challenge1", "event_level_100_complete", &R::eventSentLevel100Complete},
    };
    for (auto& [level, event, reached] : milestones)
        if (levelID == level) Reach(InnerMetrics::Record().*reached, event);
}

void AdjustEvents::OnHomeUnlock() { Reach(InnerMetrics::Record().eventSentHomeUnlocked, "event_home_unlocked"); }

void AdjustEvents::OnChestOpenedWithGem() {
    SaveData_InnerMetrics& record = InnerMetrics::Record();
    int count = ++record.chestOpenWithGem;
    constexpr int threeDays = 3 * 24 * 60 * 60;
    // Chests are counted before this check, so the count goes on after the 259200 seconds, but
    // then nothing is reported. The same holds without a first session.
    if (!record.FirstSession || TimeStamp::GetElapsedSecondsSince(*record.FirstSession) > threeDays) return;
    if (count >= 5) Reach(record.eventSent5PlusChestsOpenedWithGem, "event_chest_open5plus");
    if (count >= 7) Reach(record.eventSent7PlusChestsOpenedWithGem, "event_chest_open7plus");
}
