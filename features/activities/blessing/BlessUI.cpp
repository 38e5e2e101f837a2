// The lantern in the panel of the blessing: which of its lights burns and how long, and what the next one takes. Levels
// that were reached are lit by themselves.
#include <numeric>

#include "engine/host/Clock.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Sprite.h"
#include "features/activities/blessing/BuffActivityManager.h"
#include "features/activities/schedule/MainlandActivityManager.h"
#include "features/activities/track/TrackPanel.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/time/Timer.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/widgets/UiAtlasUtils.h"

// Fill draws the panel from the event's track and notes in isBurning whether a light burned at
// that moment. EachFrame compares that note with the event, so the panel is drawn anew when the
// light goes out, and it also collects the levels that are due. Fill itself leaves the track as it
// is.
class BlessUI : public TrackView {
    DESCRIBED(BlessUI, TrackView)
public:
    float flyTime = 1.5f, toScale = 0.6f, delayTime = 0.36f;  // of a light that goes into the lantern

    void Fill(TrackPanel& panel) override {
        LimitedEvent& event = MainlandActivityManager::eventMgr;
        LevelTrack& track = event.track;
        Parts parts(Object());
        const int level = track.CurrentLevel();
        std::vector<int> levels;
        for (int each = 1; each <= int(track.levels.size()); ++each) levels.push_back(each);
        parts.Get<Rows>("Lights").Show(levels, [&](Parts cell, int each) {
            cell.Is(each);
            ShowLight(cell.Get<Sprite>("Icon"), each);
            cell.Text("Time", Hours(track.levels[size_t(each) - 1].buffTime));
            // A cell shows either its hours or the mark for done, depending on whether the level
            // was received.
            cell.Shown("Time", !track.IsReceived(each, TrackSide::Free));
            cell.Shown("Done", track.IsReceived(each, TrackSide::Free));
            cell.Shown("Chosen", each == level);
            cell.OnClick("", [this, each, &panel] {
                // A second tap on the same light closes its tip. Levels count from 1, so 0 can
                // stand for no tip.
                tipFor = tipFor == each ? 0 : each;
                panel.Refresh();
            });
        });
        isBurning = event.IsBufffEffect();
        Sprite& light = parts.Get<Sprite>("Effect/Icon");
        ShowLight(light, event.GetEffectBuffLevel());
        // The sprite outlives this call, so its material is reset first and grey is put on again
        // only when nothing burns.
        light.material = nullptr;
        if (!isBurning) UiAtlasUtils::SetSpriteGrey(light);
        parts.Get<CountdownLabel>("Effect/Time").Count([] { return event.GetBuffLeftTime(); });
        parts.Shown("Effect/Time", isBurning);
        parts.Shown("Effect/Out", !isBurning);
        parts.Shown("Effect/Name", isBurning);
        // Without a burning light there are two reasons to tell: the first level was received or
        // the event is over, so the light burnt out, or none was lit yet.
        parts.Term("Effect/Out", panel.isFinalUI || track.IsReceived(1, TrackSide::Free) ? burntOut : unlit);

        const bool isOver = panel.isFinalUI || track.Completed() >= int(track.levels.size());
        parts.Shown("Next", !isOver && !tipFor);
        parts.Shown("Finished", isOver && !tipFor);
        parts.Shown("Tip", tipFor);
        if (tipFor) {
            auto [least, most] = BuffActivityManager::RaisedBy(tipFor);
            // Equal bounds shrink to one number: level 2 reads "1", level 3 reads "1–2".
            parts.Text("Tip", ScriptLocalization::Format(
                                  tip, least == most ? std::to_string(least) : fmt::format("{}–{}", least, most)));
        }
        if (panel.isFinalUI) parts.Term("Finished", "Dialogs/Activity_End_1");
        // What follows reads the row of the next level, and there is none once all are completed
        // or the event has ended.
        if (isOver) return;
        ShowLight(parts.Get<Sprite>("Next/Icon"), level);
        parts.Text("Next/Time", Hours(track.levels[size_t(level) - 1].buffTime));
        parts.Text("Next/Missing",
                   ScriptLocalization::Format(missing, std::to_string(track.CurrentMaxExp() - track.CurrentExp())));
    }
    // The view may be opened again, and then starts without a tip.
    void Closed() override { tipFor = 0; }

    std::string missing, tip;     // terms: the energy that a level still takes; what a light does
    std::string unlit, burntOut;  // and why none burns

protected:
    // Restarts the half second of rest each time the view is enabled, so lights don't fly while
    // the panel is still coming up.
    void Enabled() override { settles.Reset(); }
    // Lights that are due go into the lantern once the panel rests.
    void EachFrame() override {
        TrackPanel& panel = *Ref(Object().GetInParents<TrackPanel>());
        settles.Update(Clock::UnscaledFrameTime());
        // Reacts only to the change from burning to out. Once Fill has noted it, the condition is
        // false again.
        if (panel.isOnShow && isBurning && !event.IsBufffEffect()) panel.Refresh();
        const LevelTrack& track = panel.Event().track;
        if (settles.Going() || !panel.isOnShow || !track.HasReward()) return;
        // The lights must set off before ReceiveAll, because CanReceive picks them and no longer
        // would afterwards. Levels count from 1, the rows from 0.
        for (int level = 1; level <= track.Completed(); ++level)
            if (track.CanReceive(level, TrackSide::Free)) Fly(Parts(Object()).Get<Rows>("Lights")[level - 1]);
        panel.ReceiveAll();
    }

private:
    // Whole hours only: 7200 seconds give 2, and 5400 give 1.
    static std::string Hours(int seconds) { return std::to_string(seconds / 3600) + ExtensionUtils::HourStr(); }
    static void ShowLight(Sprite& sprite, int level) {
        UiAtlasUtils::SetSpriteByAtlas(sprite, event.LightOf(level), false);
    }

    // A copy flies while the icon in the cell stays. Both tweens share delay and length, so with
    // the default values the copy arrives, shrunk, after 0.36 + 1.5 = 1.86 seconds and is
    // destroyed there.
    void Fly(SceneObject* cell) {
        SceneObject& light = SceneObject::Copy(Parts(*cell)["Icon"], &Object());
        light.SetPosition(Parts(*cell)["Icon"].Position());
        Tweens::ScaleTo(light, toScale, flyTime).Delay(delayTime);
        Tweens::MoveTo(light, Parts(Object())["Effect/Icon"].Position(), flyTime)
            .Delay(delayTime)
            .OnEnd(&light, [&light] { light.Destroy(); });
    }

    static inline LimitedEvent& event = MainlandActivityManager::eventMgr;
    Timer settles{0.5f};
    int tipFor = 0;  // the level whose light is explained
    bool isBurning = false;
};
DESCRIBE(BlessUI, flyTime, toScale, delayTime, missing, tip, unlit, burntOut)
