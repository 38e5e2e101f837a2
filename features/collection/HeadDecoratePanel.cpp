/*
 * Turns the lists of HeadUtils into choices for the pages of heads and frames, and draws the
 * chosen pair on the HUD. A choice goes back through HeadList::Select, whose event makes the HUD
 * redraw, so panel and HUD never call each other. What is worn, owned and new lives in those lists
 * and not in the panel.
 */
#include "features/collection/HeadDecoratePanel.h"

#include "engine/ui/Sprite.h"
#include "features/collection/Chooser.h"
#include "features/collection/HeadUtils.h"
#include "features/collection/RoleDataManager.h"
#include "features/collection/SkinManager.h"
#include "game/core/ExtensionUtils.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/hud/HudButton.h"

DESCRIBE(HeadDecoratePanel)
DESCRIBE(PlayerHead, head, frame, size)

static const bool marks = HudButton::Marks("roleBtn", HeadUtils::HaveRed);

// The values are the tab numbers and also the places in `pages`, so their order must match the
// tabs.
enum Page { Heads, Frames, Weathers };

static std::vector<Choice> HeadChoices() {
    std::vector<Choice> choices;
    for (int id : HeadUtils::heads.owned) {
        const HeadRow* row = HeadUtils::heads.Find(id);
        // An owned id may have no row in the tables; it is still offered, without a name and with
        // the picture that PictureOfHead falls back to.
        const auto* look = row ? SkinManager::Instance()->GetSkinDefinition(row->roleSkinID) : nullptr;
        choices.push_back({.id = id,
                           .picture = HeadUtils::PictureOfHead(id),
                           .name = look ? look->Name() : "",
                           .isNew = HeadUtils::heads.IsRed(id)});
    }
    // The characters' own; who sleeps has no name yet. The first is the one that everybody begins with.
    int id = 0;
    // Head ids count from 0 and role ids from 1: the third character gets head 2 and is awake if
    // role 3 is there. This rests on the definitions coming in the order of the role ids.
    for (const MatchObjectDefinition* character : MatchObjectDefinition::GetDefinitionsForCategories({"RoleEnd"})) {
        bool isAwake = RoleDataManager::HasRole(id + 1);
        choices.push_back({.id = id,
                           .picture = HeadUtils::PictureOfHead(id),
                           .name = isAwake ? character->Name() : "",
                           .isUnlocked = isAwake || id == 0});
        ++id;
    }
    return choices;
}
static std::vector<Choice> FrameChoices() {
    // Frame 0 isn't in the owned list, so it is put in by hand and there is always something to
    // choose.
    std::vector<Choice> choices{{.id = 0, .picture = HeadUtils::PictureOfFrame(0)}};
    for (int id : HeadUtils::frames.owned)
        choices.push_back({.id = id, .picture = HeadUtils::PictureOfFrame(id), .isNew = HeadUtils::frames.IsRed(id)});
    return choices;
}

// The weathers fill their page by themselves.
void HeadDecoratePanel::Fill() {
    if (Tab() == Weathers) return;
    HeadList& list = Tab() == Heads ? HeadUtils::heads : HeadUtils::frames;
    std::vector<Choice> choices = Tab() == Heads ? HeadChoices() : FrameChoices();
    // What no table knows any more gives way to the first.
    bool isKnown =
        std::any_of(choices.begin(), choices.end(), [&](const Choice& each) { return each.id == list.selected; });
    // Just what is shown as worn falls back to 0; the saved selection stays as it is until the
    // player chooses.
    int worn = isKnown ? list.selected : 0;
    // Comes after the choices were built, so a worn one that was still marked shows as new this
    // one time.
    list.RemoveRed(worn);
    pages[size_t(Tab())]->GetInChildren<Chooser>()->Show(
        std::move(choices), worn,
        [this, &list](const Choice& chosen) {
            // Select also takes the red mark off, hence the pips are refreshed after it. The list
            // is held by reference, which is fine as both lists are static.
            list.Select(chosen.id);
            RefreshAllPips();
        },
        [](const Choice&) { TipsManager::ShowTipKey("Heads/Locked"); });
}

bool HeadDecoratePanel::TabRedShow(int tab) const {
    return (tab == Heads && !HeadUtils::heads.red.empty()) || (tab == Frames && !HeadUtils::frames.red.empty());
}

// ---- on the HUD ----

void PlayerHead::Created() {
    // Joined once, for changes while the head is there; Enabled() refreshes as well, so that the
    // head is right when it first shows. Winning a head raises no event, only selecting one does.
    HeadUtils::heads.changed.Add(this, &PlayerHead::Refresh);
    HeadUtils::frames.changed.Add(this, &PlayerHead::Refresh);
}
void PlayerHead::Refresh() {
    HeadUtils::SetHeadIcon(*head, HeadUtils::heads.selected);
    ExtensionUtils::SetSpriteByType(*head, size, SpriteSizeType::WidthAndHeight);
    HeadUtils::SetHeadFrame(*frame, HeadUtils::frames.selected);
}
