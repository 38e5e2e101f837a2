/*
 * Keeps the ship in step with DailyQuestManager, which holds the quest. EachFrame compares
 * isVisible with HasQuest: a change switches the ship's parts and makes or removes the progress
 * popup, and otherwise Refresh passes the present state on to it. The popup's own component reads
 * the same quest and fills in the icon, the count, the bar and the button that gives.
 */
#include "features/tasks/Component_DailyQuest_Ship.h"

#include "engine/input/Collider.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Sprite.h"
#include "features/guides/TomeTip.h"
#include "features/tasks/DailyQuestManager.h"
#include "game/board/Board.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Globals.h"
#include "game/objects/DrawnObject.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/Component_Ui_IsModal.h"
#include "game/ui/widgets/Rows.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(Component_DailyQuest_Ship, newQuestIndicator, miren, vortexOff, vortexOn)
DESCRIBE(Component_Ui_DailyQuest_Progress, OnClickGiveNow)

using Quest = DailyQuestManager;

// ---- the ship ----

void Component_DailyQuest_Ship::SetShipVisibility(bool visible) {
    // EachFrame takes this for the last state that was shown, so the parts should be switched only
    // through here, or it won't notice the difference.
    isVisible = visible;
    miren->SetActive(visible);
    Get<BoxCollider>()->SetEnabled(visible);
    vortexOn->SetActive(visible);
    vortexOff->SetActive(!visible);
    newQuestIndicator->SetActive(visible && !Quest::quest.playerHasLookedAtQuest);
}

void Component_DailyQuest_Ship::Created() { SetShipVisibility(Quest::HasQuest()); }
// Only the first one that the board lists stays.
void Component_DailyQuest_Ship::Started() {
    DrawnObject* self = Get<DrawnObject>();
    // A surplus ship leaves before it makes a popup, so none is left behind for it.
    if (DrawnObject* first = Quest::GetShip(); first && first != self)
        return self->DestroyDrawnObject(DeathReasonID::Error);
    if (isVisible) CreatePopup();
}

void Component_DailyQuest_Ship::CreatePopup() {
    progressPopup = Globals::CreateFromPrefab("Ui_InWorld_DailyQuest_Progress");
    if (!progressPopup) return;
    constexpr float scale = 0.004166667f * 2;
    // The popup hangs on the board's UI root and not on the ship, so it doesn't vanish along with
    // it. EachFrame and Destroyed have to remove it.
    progressPopup->SetParent(Board::Instance()->InWorldUIRoot());
    progressPopup->SetLocalScale({scale, scale, 1});
    // The place is taken once, 1.5 above the ship; a ship that moved later would leave its popup
    // behind.
    Vec2 place = Object().Position().Flat() + Vec2{0, 1.5f};
    progressPopup->SetPosition(Vec3(place));
    // It stays hidden until Refresh finds that the player has looked at the quest.
    progressPopup->SetActive(false);
}

void Component_DailyQuest_Ship::EachFrame() {
    if (isVisible != Quest::HasQuest()) {
        SetShipVisibility(Quest::HasQuest());
        if (isVisible) {
            SpawnAnimation();
            CreatePopup();
        } else if (progressPopup)
            progressPopup->Destroy();
    } else if (isVisible)
        Refresh();
}

void Component_DailyQuest_Ship::Refresh() {
    bool hasLooked = Quest::quest.playerHasLookedAtQuest;
    newQuestIndicator->SetActive(!hasLooked);
    if (!progressPopup) return;
    progressPopup->SetActive(hasLooked);
    if (hasLooked) progressPopup->Get<Component_Ui_DailyQuest_Progress>()->Refresh();
}

void Component_DailyQuest_Ship::SpawnAnimation() {
    SceneObject& root = *Get<DrawnObject>()->Root();
    root.SetLocalScale(0);
    // The delay of 1.5 and the growth of 2 add up to the 3.5 that TellOfItself waits, so the tip
    // comes when the ship has its full size. Change them together.
    Tweens::ScaleTo(root, 1, 2).Delay(1.5f).Ease(Ease::OutCubic);
    Run(TellOfItself());
}
Routine Component_DailyQuest_Ship::TellOfItself() {
    co_await WaitSeconds(3.5f);
    // An open dialog holds the tip back until it is closed.
    co_await Until([] { return !Component_Ui_IsModal::AreAnyPopupsShowing(); });
    TomeTip::ShowGameTip("Tip_QuestGiver");
}

void Component_DailyQuest_Ship::Destroyed() {
    if (progressPopup) progressPopup->Destroy();
}

// ---- its progress ----

void Component_Ui_DailyQuest_Progress::Refresh() {
    const SaveData_DailyQuest& quest = Quest::quest;
    Parts parts(Object());
    bool isCompleted = Quest::IsCompleted();
    // A completed quest needs nothing more, and 0 also hides the button below.
    int available = isCompleted ? 0 : Quest::GetCountOfRequestedItemAvailableInCamp();
    parts.Shown("Icon", !isCompleted);
    parts.Shown("Done", isCompleted);
    if (const MatchObjectDefinition* kind = Quest::GetRequestedItemDefinition(); kind && !isCompleted)
        UiAtlasUtils::SetCreateItemSpriteByType(parts.Get<Sprite>("Icon"), kind, 90, SpriteSizeType::WidthAndHeight);
    parts.Text("Progress/Text", isCompleted ? ScriptLocalization::Get("Script/Daily_Quest_Complete")
                                            : fmt::format("{}/{}", quest.collectedItemCount, quest.requestedItemCount));
    // 3 of 12 gives 0.25. The casts keep it from being a whole-number division, and the 1 keeps a
    // requested count of 0 from dividing by zero.
    parts.Get<Slider>("Progress")
        .SetValue(float(quest.collectedItemCount) / float(std::max(quest.requestedItemCount, 1)));
    parts.Shown("Give", available > 0);
    parts.Text("Give/Count", std::to_string(available));
}
void Component_Ui_DailyQuest_Progress::OnClickGiveNow() { Quest::CollectAvailableItemsFromCamp(); }
