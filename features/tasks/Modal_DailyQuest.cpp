/*
 * Shows the visitor's quest in a stacked popup and passes the player's two choices on to the quest
 * manager. Show opens the dialog only when there is a quest and both item definitions are found,
 * which Fill then relies on. Fill copies the manager's present state into texts, progress bar and
 * buttons; the dialog keeps no state of its own.
 */
#include "features/tasks/Modal_DailyQuest.h"

#include "engine/ui/Slider.h"
#include "features/tasks/DailyQuestManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/widgets/ItemCell.h"
#include "game/ui/widgets/Rows.h"

DESCRIBE(Modal_DailyQuest, OnGiveNow, OnCollectReward)

using Quest = DailyQuestManager;

static constexpr const char* dialog = "Modal_DailyQuest";

void Modal_DailyQuest::Show() {
    if (Quest::HasQuest() && Quest::GetRequestedItemDefinition() && Quest::GetRewardItemDefinition())
        PopupManager::Show(dialog, PopupAdditionMode::STACK);
}
bool Modal_DailyQuest::Hide() {
    // The scene is searched only while the popup manager names this dialog as the shown one;
    // otherwise the pointer stays null and the answer is false.
    SceneObject* open = PopupManager::ShownName() == dialog ? Scene::Find(dialog) : nullptr;
    if (open) open->Get<Modal_DailyQuest>()->OnClickClose();
    return open;
}

// Both sides of the trade have parts of the same names, so one function fills either. A kind
// without a visible level gets an empty text, which also clears what stood there before.
static void ShowThing(Parts side, const MatchObjectDefinition& kind, int count) {
    side.Get<ItemCell>("Cell").Show(Reward(kind.PrefabName, count));
    side.Text("Name", kind.Name());
    side.Text("Level", kind.HasVisibleLevel() ? fmt::format("({})", kind.GetVisibleLevelText()) : "");
}

void Modal_DailyQuest::Fill() {
    const SaveData_DailyQuest& quest = Quest::quest;
    const MatchObjectDefinition *asked = Quest::GetRequestedItemDefinition(), *given = Quest::GetRewardItemDefinition();
    // Show checks the same before it opens the dialog; without both definitions the lines below
    // would dereference null.
    if (!asked || !given) throw std::logic_error("nobody asks for anything");
    Parts parts(Object());
    bool isCompleted = Quest::IsCompleted();
    parts.Text("Body", ScriptLocalization::Get(Quest::GetQuestText()));
    ShowThing(parts["Asks"], *asked, quest.requestedItemCount);
    ShowThing(parts["Gives"], *given, quest.rewardItemCount);
    // The divisor is at least 1, so a request for 0 can't divide by zero: 3 of 4 gives 0.75, 0 of
    // 0 gives 0.
    parts.Get<Slider>("Progress")
        .SetValue(float(quest.collectedItemCount) / float(std::max(quest.requestedItemCount, 1)));
    parts.Text("Progress/Text", isCompleted ? ScriptLocalization::Get("Script/Daily_Quest_Complete")
                                            : fmt::format("{}/{}", quest.collectedItemCount, quest.requestedItemCount));
    parts.Text("Gives/Bonus", ScriptLocalization::Format("Dialogs/Daily_Quest _Giver_UI_BonusChance",
                                                         fmt::format("{}%", Quest::GetBonusChance())));
    parts.Text("Help", ScriptLocalization::Format("Script/Daily_Quest _Giver_UI_YourHelp", quest.numOfQuestsCompleted));
    parts.Text("Time", isCompleted ? ""
                                   : ScriptLocalization::Format("Script/Daily_Quest _Giver_UI_TimeLeft",
                                                                Quest::GetTimeRemainingFormatted()));
    parts.Shown("Buttons/Give", Quest::GetCountOfRequestedItemAvailableInCamp() > 0);
    parts.Shown("Buttons/Collect", isCompleted);
    // The texts above were read before this call, so nothing it changes in the quest is in them.
    Quest::OnQuestPopupOpen();
}

void Modal_DailyQuest::OnGiveNow() { Quest::CollectAvailableItemsFromCamp(); }
void Modal_DailyQuest::OnCollectReward() { Quest::CompleteQuest(); }
