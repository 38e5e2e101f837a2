/*
 * Draws the star goals as a row of buttons and fills one panel with the details of the goal that
 * was tapped. Goals are looked up by slot in GoalManager each time, so nothing here keeps a list
 * that could go stale. News of a goal arrives through moments, and redraws its button and, if
 * open, its panel. m_activeGoalInfoPanel holds the open slot or -1, and everything that closes the
 * panel goes through HideGoalInfoPanel.
 */
#include "features/levels/GoalDisplay.h"

#include "engine/render/SpriteRenderer.h"
#include "features/levels/Component_ToWinPanel.h"
#include "features/levels/ModalGoalInfoPanel.h"
#include "game/assets/PrefabDB.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Moments.h"
#include "game/goals/GoalManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/ui/dialogs/Component_Ui_CloseWithExternalTap.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/motion/Tween.h"
#include "game/ui/widgets/PriceTag.h"

DESCRIBE(GoalDisplay, GoalButtons, GoalButtons_Empty, GoalButtons_Full, GoalStarNewLabels, GoalIcons, GoalCounts,
         Universal_Goals_InfoPanel, Universal_Goals_CompleteStamp, Universal_Goals_NextGoalButton,
         Universal_Goals_RewardContainerObj, SkipQuestPanel, GoalIcon_Container, Universal_Goals_GoalTitle,
         Universal_Goals_GoalText, Universal_Goals_HelpText, Universal_Goals_ObjectiveCount,
         Universal_Goals_RewardItemName, UniversalGoals_RewardIcon, GoalIcon, Goal1_InfoPanelToggle,
         Goal2_InfoPanelToggle, Goal3_InfoPanelToggle, HideGoalInfoPanel, OnNextQuestClick, OnShowChain)

static const LevelData& Row() { return Game::CurrentLevel()->Data(); }

// Tells whether the kind has a picture. If it has none, the sprite keeps its former one, so
// callers that use the answer hide the container instead.
static bool ShowKind(Sprite* sprite, const std::string& kind) {
    const SpriteRenderer* shown = kind.empty() ? nullptr : PrefabDB::GetSpriteRendererFromPrefab(kind);
    if (sprite && shown) sprite->picture = shown->picture;
    return shown;
}

// ---- the buttons ----

std::shared_ptr<Goal> GoalDisplay::GoalIn(int slot) const {
    // A slot outside the list gives null, and so does -1, so the index of a closed panel may be
    // passed as it is.
    auto goals = GoalManager::StarGoals();
    return slot >= 0 && slot < int(goals.size()) ? goals[size_t(slot)] : nullptr;
}

void GoalDisplay::SetLevelGoals() {
    for (int slot = 0; slot < int(GoalButtons.size()); ++slot) SetGoalButtonState(slot);
    // The open slot may now hold another goal or none; FillPanel shows the new one or closes the
    // panel.
    if (m_activeGoalInfoPanel != k_NO_ACTIVE_GOAL_PANEL) FillPanel();
}

void GoalDisplay::SetGoalButtonState(int slot) {
    size_t at = size_t(slot);
    std::shared_ptr<Goal> goal = GoalIn(slot);
    GoalButtons[at]->SetActive(bool(goal));
    if (!goal) return;
    GoalButtons_Empty[at]->SetActive(!goal->Complete());
    GoalButtons_Full[at]->SetActive(goal->Complete());
    // On a home area an unseen goal is marked as new at any time, elsewhere only until the level
    // has been completed once.
    bool isNew = !goal->Complete() && !goal->m_everViewed && (Row().IsAHomeArea || !Row().EverCompleted());
    GoalStarNewLabels[at]->SetActive(isNew);
    ShowKind(GoalIcons[at], goal->HasIcon() ? goal->IconPrefabName : goal->PrefabName);
    GoalCounts[at]->SetText(goal->Complete() ? "" : goal->CountLabelText());
}

// ---- news ----

void GoalDisplay::GoalProgressedButNotComplete(const Goal& goal) {
    int slot = goal.UIIndex();
    // The same object must still be in its slot. Otherwise news of a goal that is not on show
    // would redraw a stranger's button.
    if (GoalIn(slot).get() != &goal || slot >= int(GoalButtons.size())) return;
    SetGoalButtonState(slot);
    Tween::PunchScale(*GoalButtons[size_t(slot)], "GoalProgress", 0.4f, 0.12f);
    if (m_activeGoalInfoPanel == slot) FillPanel();
}

void GoalDisplay::CompleteGoal(const Goal& goal, float delay) {
    // Taken as a shared pointer, so that the goal outlives the wait in Celebrate even if the list
    // drops it meanwhile.
    std::shared_ptr<Goal> completed = GoalIn(goal.UIIndex());
    if (completed.get() != &goal) return;
    // It is celebrated a little later, but nobody pays for it any more.
    if (m_activeGoalInfoPanel == goal.UIIndex()) SkipQuestPanel->Object().SetActive(false);
    Run(Celebrate(completed, delay));
}

Routine GoalDisplay::Celebrate(std::shared_ptr<Goal> goal, float delay) {
    co_await WaitSeconds(delay);
    // Looked up only after the wait, because the level may have been left by then.
    const Level* level = Game::CurrentLevel();
    if (!level) co_return;
    // Once the level is complete the buttons are left alone, but the reward below is still
    // dropped.
    if (level->m_state != Enums::LevelStateID::Complete) {
        SetLevelGoals();
        // SetLevelGoals may have shown another goal in this slot, and that one must not be
        // punched.
        if (int slot = goal->UIIndex(); GoalIn(slot) == goal)
            Tween::PunchScale(*GoalButtons[size_t(slot)], "GoalComplete", 0.8f, 0.3f);
    }
    // Off the home areas a goal without a reward has nothing to drop. Otherwise the reward comes
    // 1.5 seconds after the button's punch, so a delay of 1 makes it 2.5 in all.
    if (!goal->HasReward() && !level->Data().IsAHomeArea) co_return;
    co_await WaitSeconds(1.5);
    goal->DropReward();
    LevelDataManager::ReTallyNumStarsEarned();
}

// ---- the panel ----

void GoalDisplay::ToggleGoalInfoPanel(int slot) {
    // A second tap on the open slot closes the panel. A tap on another slot goes on and refills it
    // without closing it first.
    if (slot == m_activeGoalInfoPanel || !GoalIn(slot)) return HideGoalInfoPanel();
    m_activeGoalInfoPanel = slot;
    // Marked before the button is drawn again, so that its label for new goals goes at once.
    GoalIn(slot)->m_everViewed = true;
    SetGoalButtonState(slot);
    FillPanel();
    Universal_Goals_InfoPanel->SetActive(true);
    if (Component_ToWinPanel* note = Component_ToWinPanel::Instance()) note->ShowText(false);
    // It covers what lies at the left, so a tap beside it closes it.
    if (closer) return;
    // One closer serves while the panel stays open, also when it changes from slot to slot.
    closer = Object().Add<Component_Ui_CloseWithExternalTap>();
    closer->Event_ToCallWhenHideIsActivated = {this, [this] { HideGoalInfoPanel(); }};
}

void GoalDisplay::Disabled() {
    if (IsInfoPanelOpen()) HideGoalInfoPanel();
}
// The panel goes with the HUD, as when a guide hides that.
void GoalDisplay::EachFrame() {
    if (IsInfoPanelOpen() && Hud::Instance() && Hud::Instance()->IsAway()) HideGoalInfoPanel();
}

void GoalDisplay::HideGoalInfoPanel() {
    m_activeGoalInfoPanel = k_NO_ACTIVE_GOAL_PANEL;
    Universal_Goals_InfoPanel->SetActive(false);
    // closer is emptied before the Destroy, so a call that comes back here meanwhile finds nothing
    // to destroy twice.
    if (closer) std::exchange(closer, nullptr)->Destroy();
}

void GoalDisplay::FillPanel() {
    std::shared_ptr<Goal> goal = GoalIn(m_activeGoalInfoPanel);
    if (!goal) return HideGoalInfoPanel();
    bool inChain = goal->ChainID != Enums::GoalChainID::NONE, done = goal->Complete();
    Universal_Goals_GoalTitle->SetText(goal->Title());
    Universal_Goals_GoalText->SetText(goal->Text());
    Universal_Goals_HelpText->SetText(done ? "" : goal->HelpText());
    // The count is shown only where there is something to count: a goal to be done once has none,
    // one to be done twice has.
    Universal_Goals_ObjectiveCount->SetText(done || goal->TimesToComplete < 2 ? "" : goal->CountLabelText());
    Universal_Goals_CompleteStamp->SetActive(done);
    // Offered only when this goal is done and its chain still holds another that is not.
    Universal_Goals_NextGoalButton->SetActive(done && inChain && Row().HasUncompletedGoals(goal->ChainID));
    const bool canSkip = !done && goal->CanPayToSkip();
    SkipQuestPanel->Object().SetActive(canSkip);
    // The callback holds the goal itself, not its slot, so the goal that was priced is the one
    // skipped. FillPanel then shows whatever the slot holds.
    if (canSkip)
        SkipQuestPanel->Show({CurrencyID::Premium, goal->SkipCostGems}, [this, goal] {
            goal->Skip();
            FillPanel();
        });
    // Unlike the button, the panel does not fall back to the goal's PrefabName: without an icon of
    // its own the container is hidden.
    GoalIcon_Container->SetActive(ShowKind(GoalIcon, goal->IconPrefabName));

    std::string reward = goal->HasReward() ? goal->GetNormalRewardPrefab() : "";
    const MatchObjectDefinition* kind = MatchObjectDefinition::Find(reward);
    // A reward needs both a definition and a picture to be shown. An empty name has no picture, so
    // a goal without a reward hides the container.
    Universal_Goals_RewardContainerObj->SetActive(kind && ShowKind(UniversalGoals_RewardIcon, reward));
    if (kind) Universal_Goals_RewardItemName->SetText(kind->Name());
}

void GoalDisplay::OnNextQuestClick() {
    // Taken before the panel closes, since closing sets the slot to -1.
    std::shared_ptr<Goal> goal = GoalIn(m_activeGoalInfoPanel);
    HideGoalInfoPanel();
    if (!goal || !goal->Complete()) return;
    // The row moves its chains on first, then the goals in play are refreshed from it, and only
    // then are the buttons drawn.
    Game::CurrentLevel()->Data().TryUpdateActiveGoalSetIfChainsExist();
    GoalManager::HomeLoaded_RefreshHaveObjectGoals();
    GoalManager::RefreshActiveGoals();
    SetLevelGoals();
}

void GoalDisplay::OnShowChain() {
    PopupManager::Show(std::make_shared<GoalInfoDefinition>(m_activeGoalInfoPanel), PopupAdditionMode::STACK);
}

static const bool joined[]{
    Moments::LevelEntered.Join("goals on the screen",
                               [](Level&) {
                                   if (GoalDisplay* display = GoalDisplay::Instance()) display->SetLevelGoals();
                               }),
    Moments::GoalNearer.Join("goals on the screen",
                             [](Goal& goal) {
                                 GoalDisplay* display = GoalDisplay::Instance();
                                 // Goals for score are passed over, so they neither punch nor
                                 // redraw their button on each gain.
                                 if (display && goal.GoalType != GameActionTypeID::Score)
                                     display->GoalProgressedButNotComplete(goal);
                             }),
    Moments::GoalReached.Join("goals on the screen",
                              [](Goal& goal, float delay) {
                                  if (GoalDisplay* display = GoalDisplay::Instance())
                                      display->CompleteGoal(goal, delay);
                              }),
};
