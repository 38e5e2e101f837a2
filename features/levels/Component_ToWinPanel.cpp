/*
 * Puts a note on the HUD of a level that is won by having enough of one kind of object, and a star
 * total on the home level. Entering a level hangs the note up, each second recounts it, and
 * winning destroys it. The star total is redrawn when a level is entered and when the stars are
 * counted. The note's text and the goal panel close each other, so that only one of them lies
 * open.
 */
#include "features/levels/Component_ToWinPanel.h"

#include "engine/ui/Sprite.h"
#include "features/levels/GoalDisplay.h"
#include "game/board/Level.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/GenericDialogs.h"
#include "game/ui/hud/InLevel_UIEventHandler.h"
#include "game/ui/motion/Tween.h"
#include "game/ui/widgets/Rows.h"

DESCRIBE(Component_ToWinPanel, Toggle)
DESCRIBE(StarTally, StarTallyTapped)

// ---- what wins the level ----

static Ref<Component_ToWinPanel> panel;

// Filling this array is what registers the handlers; the bools themselves are not read.
static const bool joined[]{
    Moments::LevelEntered.Join("what wins a level",
                               [](Level& level) {
                                   if (!level.Data().IsALevel() || !level.Data().HasWinCondition()) return;
                                   if (level.LevelComplete) return;  // won before a restart
                                   SceneObject* made = HangUnder(InLevel_UIEventHandler::Instance()->Object(), "ToWin");
                                   if (made) panel = made->Get<Component_ToWinPanel>();
                               }),
    Moments::EachSecond.Join("what wins a level",
                             [] {
                                 // panel is never reset by hand, so between levels and after a win
                                 // this test counts on the Ref going empty with its object.
                                 if (panel) panel->Refresh();
                             }),
    Moments::LevelWon.Join("what wins a level",
                           [](Level&) {
                               if (panel) panel->Object().Destroy();
                           }),
};

void Component_ToWinPanel::Created() {
    const LevelData& row = Game::CurrentLevel()->Data();
    const auto* kind = MatchObjectDefinition::Find(row.LevelCompletion_PrefabName);
    // A name that no definition answers to hides the whole note, since it would have neither icon
    // nor words.
    if (!kind) return Object().SetActive(false);
    Parts nodes = Object();
    ExtensionUtils::SetSprite(nodes.Get<Sprite>("Star/Icon"), kind->PrefabName);
    // An amount of 1 takes the singular text. With 3 the other text is taken and its {#} becomes
    // "3".
    std::string text =
        ScriptLocalization::Get(row.LevelCompletion_PrefabAmount == 1 ? "Goals/To_Win" : "Goals/To_Win_Many");
    text = Text::Replace(text, "{#}", std::to_string(row.LevelCompletion_PrefabAmount));
    nodes.Text("Info/Text", Text::Replace(text, "{NAME}", kind->Name()));
    nodes.Shown("Info", true);  // until it is tapped
    Refresh();
}

void Component_ToWinPanel::Refresh() {
    const Level& level = *Game::CurrentLevel();
    const auto& made = DrawnObject::ObjectsOf(MatchObjectDefinition::Find(level.Data().LevelCompletion_PrefabName));
    // The list can still hold dead objects, so they are left out: of five made with two dead and
    // four needed, the label reads "3/4".
    auto living = std::ranges::count_if(made, [](DrawnObject* each) { return !each->Dead(); });
    Parts nodes = Object();
    nodes.Text("Star/Count", fmt::format("{}/{}", living, level.Data().LevelCompletion_PrefabAmount));
    nodes.Text("Score/Text", std::to_string(level.curExp));
}

void Component_ToWinPanel::Toggle() { ShowText(!Parts(Object())["Info"].IsActive()); }
void Component_ToWinPanel::ShowText(bool on) {
    Parts(Object()).Shown("Info", on);
    // Hiding ends here. The goal panel calls ShowText(false) when it opens, and would be closed
    // again at once if this went on.
    if (!on) return;
    if (GoalDisplay* goals = GoalDisplay::Instance()) goals->HideGoalInfoPanel();
}

// ---- the stars ----

static Ref<StarTally> tally;

static const bool counts = Moments::LevelEntered.Join("stars", [](Level&) {
    if (tally) tally->Refresh();
});

void StarTally::Created() {
    tally = *this;
    // Later counts arrive through this event; the Refresh below shows what was counted before the
    // tally existed.
    LevelDataManager::StarsCounted.Add(this, &StarTally::Refresh);
    Refresh();
}

void StarTally::Refresh() {
    bool isHome = Game::CurrentLevel() && Game::CurrentLevel()->IsHomeLevel();
    int stars = LevelDataManager::TotalStarsEarned();
    Object().SetActive(isHome && stars > 0);
    // A hidden tally is neither written nor punched.
    if (!isHome || stars == 0) return;
    Parts(Object()).Text("Count", std::to_string(stars));
    Tween::PunchScale(Object(), "PunchStarTally", 0.6f, 0.3f);
}

void StarTally::ShowTotal() {
    using ScriptLocalization::Get, ScriptLocalization::Format;
    PopupManager::Show(
        ModalGeneric1ButtonDefinition::About(
            MatchObjectDefinition::Find("Tutorial_GoalStar"), Get("Script/Dialog_LevelStarsEarned_Title"),
            Format("Script/Dialog_LevelStarsEarned_Body", LevelDataManager::TotalStarsEarned(),
                   LevelDataManager::TotalStarsPossible())),
        PopupAdditionMode::STACK);
}
