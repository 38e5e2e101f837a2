// The ship of the visitor who offers the quest, on the board while there is one, with its progress above it.
#pragma once

#include "engine/scene/SceneObject.h"

class SpriteRenderer;

class Component_DailyQuest_Ship : public Component {
    DESCRIBED(Component_DailyQuest_Ship, Component)
public:
    void SpawnAnimation();  // it arrives

protected:
    void Created() override;
    void Started() override;
    void EachFrame() override;
    void Destroyed() override;

private:
    void SetShipVisibility(bool visible);
    void CreatePopup();
    void Refresh();
    Routine TellOfItself();

    Ref<SceneObject> newQuestIndicator;  // until the player has looked
    Ref<SceneObject> miren;              // she and her ship, which are there for a quest alone
    Ref<SceneObject> vortexOff, vortexOn;
    Ref<SceneObject> progressPopup;
    bool isVisible = false;
};

// How far the quest is, and a button that hands over what there is.
class Component_Ui_DailyQuest_Progress : public Component {
    DESCRIBED(Component_Ui_DailyQuest_Progress, Component)
public:
    void Refresh();

private:
    void OnClickGiveNow();
};
