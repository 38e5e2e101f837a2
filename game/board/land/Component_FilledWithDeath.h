// Dead land: on a cell, on what stands on dead cells, or on a place of the world map. It looks dead, has hit points,
// and lives again once they are gone. What heals it beyond that flies on as life particles.
#pragma once

#include <memory>
#include <vector>

#include "engine/scene/Event.h"
#include "engine/scene/SceneObject.h"
#include "game/board/land/DeadLevel.h"
#include "game/core/tables/UberDictionary.h"
#include "game/core/time/Timer.h"

class Component_ProgressMeter;
class DrawnObject;
class SpriteRenderer;
struct SaveData_DeathComponent;

class Component_FilledWithDeath : public Component {
    DESCRIBED(Component_FilledWithDeath, Component)
public:
    // ---- the dead levels of the game, from the tile tables ----
    static inline UberDictionary<int, std::shared_ptr<DeadLevel>> DeadLevels{"DeadLevels", "ComponentFilledWithDeath"};
    static inline std::vector<std::shared_ptr<DeadLevel>> LowToHighDeadLevels;
    static void AddDeadLevel(int level, int deadHP, float saturation, float brightness, int revivalScore, bool fogDeath,
                             bool isEffectDeath);
    static void Clear();

    // ---- its beginning; all below the root looks dead from now on ----
    void InitDeadLevel(int level, SceneObject& root, bool giveRevivalScore);
    void InitFromSave(const SaveData_DeathComponent& loadedDeathData, SceneObject& root);
    SaveData_DeathComponent GetSaveDataObject() const;
    bool DeadEnoughToSave() const { return int(m_HP_Target) != 0; }

    std::shared_ptr<const DeadLevel> m_deadLevel;  // falls while the land heals
    int m_startingDeadLevel = 0;
    bool IsImmune() const { return m_startingDeadLevel == 10; }

    // ---- healing ----
    void HitByLifeParticle(float strength, int particleItemLevel);
    void HitByInfiniteHeal();
    void InstantHeal(float pointsMultiplier);
    void RemoveAllDeathComponents() { ReturnToLife(); }  // at once, with its effects
    bool NeedsMoreHealing() const { return m_HP_Target > 0; }
    Event<> Event_OnRevived;

    void TryShowMeterFromPlayerTouch();
    // After pieces below the root have come or gone.
    void UpdateRendererSetAndAlignVisuals();

protected:
    void EachFrame() override;

private:
    static constexpr float k_secondsForHPChange = 0.75f;
    static constexpr float k_METER_TIMEOUT_HEAL_SEQUENCE = 0.75f, k_METER_TIMEOUT_TAPPED_BY_PLAYER = 2;
    static constexpr int k_minDynamicMeterWidth_healLand = 100;
    static constexpr int k_maxLifeParticlesBeforeDynamicParticle = 40;

    void Init(int level, SceneObject& root, float startingHP, float maxHP, int revivalPoints, float multiplier);
    void SlideTo(float target);
    void UpdateHP();
    void UpdateMeter();
    void UpdateFlash();
    void Flash() { m_currentFlashDeadLevel = 0, m_flashFrameTimer.SetLeft(0); }
    void ShowLiving();
    void ShowDead();
    void ShowHitEffect(int itemLevel);
    void ReturnToLife();
    void CreateLifeParticlesIfOverhealed();
    void TryShowMeter();
    void TryDestroyMeter();
    SceneObject* ShowImmuneNotice(const char* prefabName, float higher);
    void StartMeterTimeout(float seconds);
    bool KeepsItsLook() const;

    Ref<SceneObject> m_root;
    std::vector<Ref<SpriteRenderer>> m_spriteRenderers;
    Ref<DrawnObject> deatchDrawn;  // when it lies on a board object
    float m_maxHP = 0, m_HP = 0, m_HP_Target = 0, m_HPOverheal = 0, m_HP_DeltaPerSec = 0;
    int m_revivalPoints = 0;
    float m_revivalPointsMultiplier = 1;
    std::optional<Timer> m_meterTimeoutTimer;
    Ref<Component_ProgressMeter> meter;
    Ref<SceneObject> notice;  // in the meter's place, over immune land
    int m_currentFlashDeadLevel = 0;
    Timer m_flashFrameTimer{0.25f};
    Ref<SceneObject> deathEffectObject;
};
