/*
 * Shows a list of choices and keeps track of which one is worn. Show stores the list and both
 * callbacks, Refresh draws the cells from them, and a tap changes the stored state, tells the
 * owner and draws again.
 */
#include "features/collection/Chooser.h"

#include "engine/ui/Grid.h"
#include "engine/ui/Sprite.h"
#include "game/assets/AudioManager.h"
#include "game/core/ExtensionUtils.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(Chooser, iconSize, onlyShows)

void Chooser::Show(std::vector<Choice> choices, int worn, Choose choose, Choose refuse) {
    this->choices = std::move(choices);
    // Done before drawing, so a list in which no choice has a picture counts as empty.
    std::erase_if(this->choices, [](const Choice& each) { return each.picture.empty(); });
    this->worn = worn;
    this->choose = std::move(choose);
    this->refuse = std::move(refuse);
    Refresh();
}

void Chooser::Refresh() {
    if (SceneObject* empty = Object().Find("Empty")) empty->SetActive(choices.empty());
    Ref(Object().GetInChildren<Rows>())->Show(choices, [this](Parts cell, const Choice& choice) {
        // What is worn never looks locked, even if it isn't unlocked.
        bool isWorn = choice.id == worn, isLocked = !choice.isUnlocked && !isWorn;
        Sprite& icon = cell.Get<Sprite>("Icon");
        icon.material = nullptr;
        UiAtlasUtils::SetSpriteByAtlas(icon, choice.picture, true);
        ExtensionUtils::SetSpriteByType(icon, iconSize, SpriteSizeType::WidthAndHeight);
        if (isLocked && !onlyShows) UiAtlasUtils::SetSpriteGreyInPanel(icon);
        cell.Text("Name", choice.name);
        cell.Shown("Worn", isWorn && !onlyShows);
        cell.Shown("Locked", isLocked && !onlyShows);
        cell.Shown("New", choice.isNew);
        // Keeps the id rather than the choice, since the list may have been replaced by the time
        // of the tap.
        cell.OnClick("", [this, id = choice.id] { Tap(id); });
    });
}

void Chooser::Tap(int id) {
    auto tapped = std::find_if(choices.begin(), choices.end(), [&](const Choice& each) { return each.id == id; });
    if (onlyShows || tapped == choices.end()) return;
    Choice choice = *tapped;  // whoever hears of it may fill the list anew
    if (!choice.isUnlocked) {
        if (refuse) refuse(choice);
        return;
    }
    // Must come before the callback, which may replace the list and leave `tapped` dangling. A tap
    // on what is worn already only clears this mark.
    tapped->isNew = false;
    if (id != worn) {
        // Set before `choose` runs, so that Worn() gives the new id there.
        worn = id;
        AudioManager::Instance()->PlayByClipName("SFX_PutOn");
        if (choose) choose(choice);
    }
    Refresh();
}
