/*
 * Fills the card of one star goal, picked by the index in its definition, and leads the player to
 * the thing the goal asks for. A kind with a chain shows the chain, one without shows a tip
 * instead. The panel serves once: it is destroyed when disabled, so nothing is cleared for another
 * use.
 */
#include "features/levels/ModalGoalInfoPanel.h"

#include "engine/render/SpriteRenderer.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "features/levels/GoalDisplay.h"
#include "features/missions/Finding.h"
#include "game/assets/PrefabDB.h"
#include "game/goals/GoalManager.h"
#include "game/objects/definitions/DiscoveryChainManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/ui/dialogs/Component_Ui_UITransition.h"

DESCRIBE(ModalGoalInfoPanel, Universal_Goals_GoalTitle, Universal_Goals_GoalText, Universal_Goals_ObjectiveCount,
         GoalIcon, chainPanel, table, item, tipObj, toBtn, OnClickTo, Hide)

static void ShowKind(Sprite& sprite, const std::string& kind) {
    // A prefab without a sprite leaves the picture as it was.
    if (const SpriteRenderer* shown = PrefabDB::GetSpriteRendererFromPrefab(kind)) sprite.picture = shown->picture;
}

void ModalGoalInfoPanel::InitFromDefinition(ModalDialogDefinition& definition) {
    auto goals = GoalManager::StarGoals();
    // The cast turns a negative index into a huge one, so the single check below catches both
    // ends.
    size_t index = size_t(dynamic_cast<GoalInfoDefinition&>(definition).goalIndex);
    if (index >= goals.size()) return Hide();
    Goal& goal = *goals[index];
    goal.m_everViewed = true;
    Universal_Goals_GoalTitle->SetText(goal.Title());
    Universal_Goals_GoalText->SetText(goal.Text());
    Universal_Goals_ObjectiveCount->SetText(goal.Complete() ? "" : goal.CountLabelText());
    ShowKind(*GoalIcon, goal.IconPrefabName);
    matchObjectDefinition = MatchObjectDefinition::Find(goal.PrefabName);
    bool hasChain = matchObjectDefinition && matchObjectDefinition->ChainObj;
    chainPanel->SetActive(hasChain);
    tipObj->SetActive(!hasChain);
    // Needs only a known kind, not a chain. OnClickTo passes the kind on unchecked and so depends
    // on this.
    toBtn->SetActive(matchObjectDefinition);
    if (hasChain) ShowChain(*matchObjectDefinition);
}

// As far as the thing itself.
void ModalGoalInfoPanel::ShowChain(const MatchObjectDefinition& kind) {
    for (const MatchObjectDefinition* step : kind.ChainObj->ChainMatchObjectDefinition()) {
        SceneObject& copy = SceneObject::Copy(*item, table);
        ShowKind(*copy.Find("Icon")->Get<Sprite>(), step->PrefabName);
        copy.SetActive(true);
        // For the second thing in a chain of four, the first two are shown.
        if (step == &kind) break;
    }
    table->Get<Table>()->RepositionLater();
}

void ModalGoalInfoPanel::OnClickTo() {
    // The goal's card would cover it.
    if (GoalDisplay* display = GoalDisplay::Instance()) display->HideGoalInfoPanel();
    Finding::Lead(MissionType::合成物品, matchObjectDefinition);
    Hide();
}

void ModalGoalInfoPanel::Hide() { Get<Component_Ui_UITransition>()->Hide(); }
