// What stands beside a pass's levels: its picture, what the gold side is for, and the way to its island. And the dialog
// that explains how it is filled.
#include "engine/resources/Templates.h"
#include "engine/ui/Sprite.h"
#include "features/activities/track/TrackPanel.h"
#include "features/passes/BattlePass.h"
#include "features/travel/TravelUtils.h"
#include "game/board/Level.h"
#include "game/board/LevelData.h"
#include "game/core/Moments.h"
#include "game/core/Questions.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/ModalDialog.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/motion/BouncingArrow.h"
#include "game/ui/widgets/Rows.h"
#include "game/ui/widgets/UiAtlasUtils.h"

// At home an arrow points to the passes of islands that the player hasn't seen yet; there, once, to the way.
static const bool pointsOut =
    Moments::LevelEntered.Join(LevelTurn::IslandEvents, "passes of new islands", [](Level& level) {
        using enum LandType;
        using enum HelpArrowTypeID;
        if (!level.IsHomeLevel()) return;
        // Two of the lands share one arrow, so it comes when either of them is open, not yet
        // entered and shown at home. Nothing in this loop puts an arrow out again.
        for (auto [land, arrow] :
             {std::pair(ActivityLand_Server, BattlePass_Server_Icon),
              std::pair(ActivityLand_Chain, BattlePass_Server_Icon), std::pair(ActivityLand_GP, BattlePass_GP_Icon),
              std::pair(ActivityLand_Magic, BattlePass_Magic_Icon)})
            if (TravelManager::On(land).IsOpen() && !TravelUtils::HaveEntered(land) &&
                TravelUtils::ShowsEventsAtHome(land))
                BouncingArrow::Enable(arrow);
    });
static void PointToIsland() {
    constexpr const char* shown = "BattlePass_ServerUI_";
    const TravelManager::Island& island = TravelManager::On(LandType::ActivityLand_Server);
    // Without an island, or when this one was pointed out before, the arrow is put out and not
    // just left alone, so that one from an earlier opening doesn't stay.
    if (island.level.empty() || TravelUtils::IsMarked(shown, island))
        return BouncingArrow::Disable(HelpArrowTypeID::BattlePass_Server_Forward);
    BouncingArrow::Enable(HelpArrowTypeID::BattlePass_Server_Forward);
    TravelUtils::Mark(shown, island);
}

// The one whose panel is open.
static PassPeriod* Shown() {
    // At each pass the running period is asked before the past one. With no panel open the result
    // is null, and the hint dialog then leaves its parts unfilled.
    for (BattlePass* each : BattlePass::All())
        for (PassPeriod* period : {&each->running, &each->past})
            if (period->IsPanelOpen()) return period;
    return nullptr;
}

class PassView : public TrackView {
    DESCRIBED(PassView, TrackView)
public:
    // This can run again while the panel stays open. What belongs to the opening alone hangs on
    // wasOpen, which Closed resets.
    void Fill(TrackPanel& panel) override {
        // An event that is no pass gives null here, and like a pass without a row it leaves the
        // view as it stands.
        auto* pass = dynamic_cast<PassPeriod*>(&panel.Event());
        const BattlePassInfoData* info = pass ? pass->Info() : nullptr;
        if (!info) return;
        Parts parts(Object());
        UiAtlasUtils::SetSpriteByAtlas(parts.Get<Sprite>("Picture"), info->eventIcon_2, true);
        ShowStage(*info, pass->Island());
        ShowDecoration(info->decoratePath);
        parts.Shown("Tip", !pass->track.isBought && !pass->isOver);
        const LandType land = pass->pass.calendar.land;
        const bool isElsewhere = Hud::Instance() && land != Hud::Instance()->curLandType;
        parts.Shown("Go", !pass->isOver && isElsewhere);
        // The exchange stands first so that the flag is set even when the player is already on the
        // pass's land. Behind the isElsewhere test it would stay false there.
        if (std::exchange(wasOpen, true) == false && isElsewhere) PointToIsland();
        // The click comes long after Fill has returned, so the panel is held by a Ref and the land
        // by value. The panel is hidden before the journey begins.
        parts.OnClick("Go", [panel = Ref(panel), land] {
            panel->OnHide(false);
            TravelUtils::Go(land);
        });
    }

    void Closed() override { wasOpen = false; }

private:
    bool wasOpen = false;
    // Pictures of islands are higher: their middle shows, and nothing lies on it.
    void ShowStage(const BattlePassInfoData& info, const LevelData* island) {
        // The row's own background goes first, then the travel picture of the island. With
        // neither, the stage keeps what it shows.
        const bool isOwn = !info.eventBg.empty();
        Parts(Object()).Shown("Picture", isOwn);
        if (!isOwn && (!island || island->travelBgPath.empty())) return;
        Sprite& stage = *Object().Get<Sprite>();
        UiAtlasUtils::SetSpriteByAtlas(stage, isOwn ? info.eventBg : island->travelBgPath);
        // An island's picture shows 0.77 of its height from (1 - 0.77) / 2 = 0.115 on, so equal
        // strips are left out above and below. A picture of the pass's own gets 0 and 1, which
        // also undoes the window of an earlier fill.
        const float height = isOwn ? 1 : 0.77f;
        stage.windowPlace = {0, (1 - height) / 2}, stage.windowSize = {1, height};
    }
    void ShowDecoration(const std::string& path) {
        // The decoration is made anew only when the path changes. The path is remembered even if
        // the template couldn't be made, so the error is logged once and not with every fill.
        if (path == decorated) return;
        if (decoration) decoration->Destroy();
        decoration = path.empty() ? nullptr : Templates::Make(path, &Object());
        if (!path.empty() && !decoration) Log::Error("加载活动岛装饰预制体失败：{}", path);
        decorated = path;
    }
    std::string decorated;
    Ref<SceneObject> decoration;
};
DESCRIBE(PassView)

class BattlePassHintUI : public ModalDialog {
    DESCRIBED(BattlePassHintUI, ModalDialog)
protected:
    // The dialog isn't told which pass it explains. It looks for the period whose panel is open,
    // so it has to be shown while that panel still is.
    void Fill() override {
        const PassPeriod* pass = Shown();
        const BattlePassInfoData* info = pass ? pass->Info() : nullptr;
        if (!info) return;
        Parts parts(Object());
        parts.Text("Title", pass->Title());
        parts.Text("Body", ScriptLocalization::Get(info->hint_Des));
        UiAtlasUtils::SetSpriteByAtlas(parts.Get<Sprite>("Picture"), info->eventIcon_2, true);
    }
};
DESCRIBE(BattlePassHintUI)
