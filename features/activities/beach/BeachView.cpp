// What the panel of the beach shows beside its levels: the castle that was built last, and how many drops the next land
// takes. And the dialogs that tell of it.
#include "engine/ui/Sprite.h"
#include "features/activities/schedule/MainlandActivityManager.h"
#include "features/activities/track/TrackPanel.h"
#include "game/core/ExtensionUtils.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/ModalDialog.h"
#include "game/ui/widgets/UiAtlasUtils.h"

static WaterDrop& Beach() { return MainlandActivityManager::waterDropMgr; }

class BeachView : public TrackView {
    DESCRIBED(BeachView, TrackView)
public:
    // One chain serves both halves: first the ground with the castle and the drops, then the rows
    // of levels. Row 0 is the box of the day, and row N shows the castle chain[N - 1].
    void Fill(TrackPanel& panel) override {
        const std::vector<MatchObjectDefinition*> chain = Beach().MainChain();
        // The castle is picked from the chain by index below, so an empty one must end here.
        if (chain.empty()) return Log::Error("获取合成链为空");
        const WaterDrop::Progress drops = Beach().GetSunActivityProgress();
        // needs is 0 when no next land is found, which would divide by zero.
        const float share = drops.needs > 0 ? float(drops.has) / float(drops.needs) : 0;
        const int found = Beach().GetCurLevel();

        Parts parts(Object());
        // Before any castle is found the first one is shown in grey; with 3 found it is chain[2]
        // in its colours.
        const MatchObjectDefinition& castle = *chain[size_t(std::max(found, 1)) - 1];
        ShowCastle(parts.Get<Sprite>("Ground/Castle/Icon"), castle, 360, found > 0);
        parts.Text("Ground/Name", castle.Name());
        const bool isAllOpen = WaterDrop::IsAllSunLandUnlock();
        parts.Get<Slider>("Drops").SetValue(isAllOpen ? 1 : share);
        // If land is left but its need isn't known, the number of drops stands alone, without
        // "/0".
        parts.Text("Drops/Text", isAllOpen         ? ScriptLocalization::Get("Beach/All_Open")
                                 : drops.needs > 0 ? fmt::format("{}/{}", drops.has, drops.needs)
                                                   : fmt::format("{}", drops.has));

        // The hint goes once the pass is bought, and it is absent from the final form of the
        // panel.
        parts.Shown("Tip", !Beach().track.isBought && !panel.isFinalUI);

        // The rows lie beside this view under the same parent and are taken as they stand; their
        // number needn't match the chain.
        const Rows& rows = *Object().Parent()->Find("Levels")->GetInChildren<Rows>();
        for (int level = 0; level < rows.Count(); ++level) {
            Parts row(*rows[level]);
            // Rows beyond the last castle show neither a thing nor the box.
            const bool isCastle = level > 0 && size_t(level) <= chain.size();
            row.Shown("Thing", isCastle);
            row.Shown("Box", level == 0);
            row.Shown("Daily", level == 0);
            row.Shown("Way", level + 1 < rows.Count());
            // The way from the last castle to the next one is as long as that to the next land.
            row.Get<Slider>("Way").SetValue(level < found ? 1 : level == found ? share : 0);
            if (!isCastle) continue;
            // Levels of the track start at 1, with the box as the first. Row 3 draws chain[2] and
            // asks for level 4, which WaterDrop ties to chain[4 - 2], the same castle.
            const bool isFound = Beach().track.IsComplete(level + 1);
            ShowCastle(row.Get<Sprite>("Thing/Icon"), *chain[size_t(level) - 1], 140, isFound);
            row.Shown("Thing/Lock", !isFound);
        }
    }

private:
    static void ShowCastle(Sprite& icon, const MatchObjectDefinition& castle, float size, bool isFound) {
        // The view can be filled again with the same sprites, so the material is cleared first and
        // grey is put on anew only for a castle that isn't found.
        icon.material = nullptr;
        UiAtlasUtils::SetCreateItemSpriteByType(icon, &castle, size, SpriteSizeType::WidthAndHeight, true);
        if (!isFound) UiAtlasUtils::SetSpriteGreyInPanel(icon);
    }
};
DESCRIBE(BeachView)

// A tap on fog that asks for drops.
class WaterDropPop : public ModalDialog {
    DESCRIBED(WaterDropPop, ModalDialog)
public:
    Ref<SceneObject> hintBtn, lockTip;  // while there is a beach, and while there is none

    void OnClickIntroduce() {
        // The introduction opens only if this dialog agrees to close.
        if (Close()) PopupManager::Show("WaterDropPop_Introduce", PopupAdditionMode::ENQUEUE);
    }

protected:
    void Fill() override {
        hintBtn->SetActive(Beach().IsInEventTime());
        lockTip->SetActive(!Beach().IsInEventTime());
    }
};
DESCRIBE(WaterDropPop, hintBtn, lockTip, OnClickIntroduce)

// How the beach is played.
class WaterDropPop_Introduce : public ModalDialog {
    DESCRIBED(WaterDropPop_Introduce, ModalDialog)
public:
    std::vector<Ref<Sprite>> icons;
    float iconSize = 60;

protected:
    void Fill() override {
        // Without the beach's data there is no icon to show, and the sprites stay as they are.
        if (!Beach().infoData) return;
        for (const Ref<Sprite>& icon : icons) {
            UiAtlasUtils::SetSpriteByAtlas(*icon, Beach().infoData->hintIcon, true);
            ExtensionUtils::SetSpriteByType(*icon, iconSize, SpriteSizeType::BasedOnHeight);
        }
    }
};
DESCRIBE(WaterDropPop_Introduce, icons, iconSize)
