// A node of the world map: a level, perhaps with a challenge, or the home camp.
#pragma once

#include "game/board/InputManager.h"

class LevelData;
class TextMesh;

class WorldMapLocation : public Component, public IGameObjectInputListener {
    DESCRIBED(WorldMapLocation, Component)
public:
    std::string m_levelID;  // the object's name
    std::string m_challengeLevelID;
    std::string nameTerm;  // for what has no banner
    Ref<SceneObject> MainIcon, m_challengeIconLocator, InProgress, BigHomeStar, Arrow;
    Ref<TextMesh> LevelName, BigHomeStar_StarCount;
    Ref<SceneObject> Sprite_NotComplete, Sprite_Complete, Sprite_NodeDecor;  // in place of the icon, where towers stand

    // False when its level has no row; then it isn't on the map.
    bool Init();
    void UpdateElementVisibility();
    void HideInProgressText() { InProgress->SetActive(false); }
    void ToggleLockedState(bool isLocked);

    // While the challenge is open the node stands for it.
    LevelData& ActiveLevelData() const { return IsChallengeOpen() ? *m_challengeLevelData : *m_regularLevelData; }
    const std::string& ActiveLevelID() const { return IsChallengeOpen() ? m_challengeLevelID : m_levelID; }
    LevelData& RegularLevelData() const { return *m_regularLevelData; }
    bool IsCamp() const;
    bool Unlocked() const;
    static bool IsUnlocked(const LevelData& level, const LevelData* challenge);
    bool ShouldBeVisible() const;
    std::string LevelNameText() const;

    std::vector<Ref<WorldMapLocation>> m_unlockList;
    Vec3 m_originalPosition;

    void OnClick();
    void On_GameObject_Tapped() override;
    void On_GameObject_DoubleTapped() override { On_GameObject_Tapped(); }
    void On_GameObject_Held() override;
    void On_GameObject_Hovered() override;

private:
    bool IsChallengeOpen() const;
    void ShowTexts();
    void ShowChallenge();
    void ShowNodeArt();
    void UpdateDeadState();

    LevelData *m_regularLevelData = nullptr, *m_challengeLevelData = nullptr;
    Vec3 m_originalScale;
    Ref<SceneObject> m_nextNodeVFX;
};

// The stars of a node's level, in a row below it.
class Component_MapStarSet : public Component {
    DESCRIBED(Component_MapStarSet, Component)
public:
    void UpdateVisibility(const WorldMapLocation& location);
};
