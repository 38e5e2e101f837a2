// The enemy towers of the map's second layout. A won level of a tower's type lets the player knock one down; the last
// one of a type gives free what it guarded: the camp, the rewards, the last levels, or a captive.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "game/board/InputManager.h"
#include "game/core/Singletons.h"

class Component_GrubbetTower : public Component, public IGameObjectInputListener {
    DESCRIBED(Component_GrubbetTower, Component)
public:
    std::string type;  // "camp", "levelrewards", "star" or "miren"
    bool isActive = false;
    Ref<SceneObject> arrow;
    int tapCount = 0;

    void SetActive(bool on);
    void On_GameObject_Tapped() override;
    void On_GameObject_DoubleTapped() override { On_GameObject_Tapped(); }
};

class GrubbetTowers : public Component, public USingletonMono<GrubbetTowers> {
    DESCRIBED(GrubbetTowers, Component)
public:
    // ---- how many of each type can fall, and have fallen; they are counted from the level table ----
    static void Init();
    static void RefreshActive();  // after a win
    static int Destroyed(const std::string& type) { return destroyedByType[type]; }
    int Remaining(const std::string& type) const;
    std::string Progress(const std::string& type) const;  // "2/3"

    void ShowArrowsOverActiveTowers();
    // From the won level to the tower that it makes fall.
    void ShootGrubbetTowerPulse(const std::string& type);
    void PlayGrubbetTowerDestroySequence(Component_GrubbetTower& tower) { Run(Fall(&tower)); }
    // What the towers still guard, and how many are left.
    void ShowTamselQuestBubble();

protected:
    void Created() override;
    void Started() override;

private:
    Routine ShowArrowsLater();
    Routine Pulse(Ref<SceneObject> from, Ref<Component_GrubbetTower> tower);
    Routine Fall(Ref<Component_GrubbetTower> fallen);
    Routine LookAtMiren(Ref<SceneObject> tower);
    void Celebrate(const std::string& type);

    std::map<std::string, std::vector<Ref<Component_GrubbetTower>>> towers;  // in the order in which they fall
    RoutineHandle arrows;
    static inline std::map<std::string, int> activeByType, destroyedByType;
};
