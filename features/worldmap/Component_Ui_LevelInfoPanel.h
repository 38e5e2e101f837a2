// The panel at the side of the world map: what a level offers and what was reached in it, or how the home camp stands.
// Each of its parts explains itself when it is tapped.
#pragma once

#include "game/core/Singletons.h"

class Component_Ui_UITransition;
class Label;
class LevelData;
class WorldMapLocation;

class Component_Ui_LevelInfoPanel : public Component {
    DESCRIBED(Component_Ui_LevelInfoPanel, Component)
public:
    void ShowForLevel(const std::string& levelID);
    bool IsShowing() const;
    bool IsShowingFor(const std::string& levelID) const { return levelID == m_currentLevelID && IsShowing(); }
    float WidthOnScreen() const;  // in pixels

    void PlayLevelButtonClicked();
    void OnClickClose();
    // 0 time or dragon power, 1 score, 2 the next reward or the healed land.
    void OnClickExplain(int topic);

private:
    void UpdateLevelInfo();
    void ShowRewards();
    void ShowProgress();
    void ShowChallenge();
    std::vector<std::string> RewardObjects() const;
    void ShowItemInfo(const std::string& object) const;
    Component_Ui_UITransition& Transitioner() const;

    std::string m_currentLevelID;
    Ref<WorldMapLocation> m_currentLocation;
    const LevelData* m_currentLevelData = nullptr;
};
