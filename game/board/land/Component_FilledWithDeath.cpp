/*
 * Keeps the hit points of death on a cell or an object and makes it look dead until healing has
 * brought them to 0. A hit lowers only m_HP_Target; EachFrame lets m_HP slide after it, updates
 * the meter and the flash, and at 0, with no meter or notice left, calls ReturnToLife, which
 * removes the component. It switches itself off when all is at rest, so whatever starts a change
 * must enable it again, as SlideTo and StartMeterTimeout do. An Init has to find a dead level
 * first, or the next frame destroys the component.
 */
#include "game/board/land/Component_FilledWithDeath.h"

#include "engine/host/Clock.h"
#include "engine/render/Particles.h"
#include "engine/render/SpriteRenderer.h"
#include "game/assets/PrefabDB.h"
#include "game/board/Board.h"
#include "game/board/Level.h"
#include "game/core/DebugTool.h"
#include "game/core/Deeds.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/parts/Component_ProgressMeter.h"
#include "game/save/records/BoardRecords.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/motion/Tween.h"

DESCRIBE(Component_FilledWithDeath)

// ---- its beginning ----

void Component_FilledWithDeath::InitDeadLevel(int level, SceneObject& root, bool giveRevivalScore) {
    std::shared_ptr<DeadLevel> record = DeadLevels[level];
    float hp = record ? float(record->HP) : 0;
    Init(level, root, hp, hp, record && giveRevivalScore ? record->RevivalScore : 0, 1);
}

void Component_FilledWithDeath::InitFromSave(const SaveData_DeathComponent& saved, SceneObject& root) {
    Init(saved.m_deadLevel, root, float(saved.m_HP_Target), float(saved.m_maxHP), saved.m_revivalPoints,
         saved.m_revivalPointsMultiplier);
}

void Component_FilledWithDeath::Init(int level, SceneObject& root, float startingHP, float maxHP, int revivalPoints,
                                     float multiplier) {
    m_deadLevel = DeadLevels[level];
    if (!m_deadLevel)
        return Log::Error("DeadLevels dictionary doesn't yet have any notion of a dead level value of {}", level);
    m_root = root;
    m_startingDeadLevel = level;
    deatchDrawn = Get<DrawnObject>();
    m_maxHP = maxHP;
    m_HP = m_HP_Target = startingHP;
    m_revivalPoints = revivalPoints;
    m_revivalPointsMultiplier = multiplier;
    // This is the last step of a flash, not its end: for a level above 0, UpdateFlash shows the
    // dead look once more and moves on to level + 1, where it rests.
    m_currentFlashDeadLevel = level;
    UpdateRendererSetAndAlignVisuals();
    if (deatchDrawn) Tween::DisableBaseAnims(*deatchDrawn);
}

// The target is saved, not m_HP, so a slide under way counts as finished after loading. The level
// is the present one, which Init then takes as the starting level. Overheal isn't kept.
SaveData_DeathComponent Component_FilledWithDeath::GetSaveDataObject() const {
    return {m_deadLevel ? m_deadLevel->Level : 0, int(m_HP_Target), int(m_maxHP), m_revivalPoints,
            m_revivalPointsMultiplier};
}

// ---- looks ----

// Buildings that stand in ruins anyway.
bool Component_FilledWithDeath::KeepsItsLook() const {
    return deatchDrawn &&
           (deatchDrawn->HasCategory(CategoryID::CompoundFour) || deatchDrawn->HasCategory(CategoryID::FixBuild));
}

void Component_FilledWithDeath::UpdateRendererSetAndAlignVisuals() {
    if (!m_root) return;
    m_spriteRenderers.clear();
    for (SpriteRenderer* sprite : m_root->GetAllInChildren<SpriteRenderer>(SceneObject::WithInactive))
        if (sprite->sortingLayer != "Sea" && deathEffectObject != &sprite->Object())  // the water at the shore lives on
            m_spriteRenderers.push_back(sprite);
    ShowDead();
    // A cell gets the effect only while nothing lies on it; an object may have it at any time.
    bool free = deatchDrawn || !Get<Cell>() || !Get<Cell>()->Occupied();
    if (m_deadLevel->IsEffectDeath && !deathEffectObject && free) {
        deathEffectObject = Globals::CreateFromPrefab("Particle/ParticleRoot_DeathEffect");
        if (deathEffectObject) deathEffectObject->SetParent(&Object(), false);
    }
}

// Sprites that already wear a material of the excepted level keep it.
static void Dress(const std::vector<Ref<SpriteRenderer>>& sprites, const char* material,
                  const DeadLevel* except = nullptr) {
    std::shared_ptr<Material> colors = Material::Find(material);
    for (SpriteRenderer* sprite : sprites)
        if (sprite && !(except && except->UsesMaterial(sprite->material))) sprite->material = colors;
}

// The first picture of the tree becomes that of a template, in the layer where such things lie.
static void ShowPictureOf(SceneObject& root, const std::string& prefabName, const char* layer) {
    auto* sprite = root.GetInChildren<SpriteRenderer>(SceneObject::WithInactive);
    const SpriteRenderer* shown = PrefabDB::GetSpriteRendererFromPrefab(prefabName);
    if (!sprite || !shown) return;
    sprite->picture = shown->picture;
    if (layer) sprite->sortingLayer = layer;
}

// Fog swaps the picture, other death the material. A cell with something on it keeps its picture
// in fog.
void Component_FilledWithDeath::ShowDead() {
    if (!m_deadLevel->IsFogDeath) {
        if (!KeepsItsLook()) Dress(m_spriteRenderers, "Material/Mat_Gray", m_deadLevel.get());
    } else if (deatchDrawn)
        ShowPictureOf(Object(), "Fog_2", nullptr);
    else if (const Cell* cell = Get<Cell>(); cell && !cell->Occupied())
        ShowPictureOf(Object(), "Fog_2", "Default");
}

// The counterpart of ShowDead, case by case: a change to one needs its match in the other. The
// flash uses it too, so it doesn't mean that the revival has come.
void Component_FilledWithDeath::ShowLiving() {
    if (!m_deadLevel->IsFogDeath) {
        if (!KeepsItsLook()) Dress(m_spriteRenderers, "Material/Test_Color2HSV");
        return;
    }
    if (deatchDrawn)
        ShowPictureOf(Object(), deatchDrawn->Definition->PrefabName, nullptr);
    else if (const Cell* cell = Get<Cell>(); cell && !cell->Occupied())
        ShowPictureOf(Object(), cell->PrefabName(), "Base Ground");
    if (deathEffectObject) deathEffectObject->Destroy();
}

// ---- healing ----

void Component_FilledWithDeath::HitByLifeParticle(float strength, int particleItemLevel) {
    // Reckoned from the target rather than m_HP, so that hits during a slide add up. With 3 left,
    // a strength of 5 gives -2: 2 go to the overheal and the target becomes 0.
    float target = m_HP_Target - strength;
    m_HPOverheal += std::max(-target, 0.0f);
    SlideTo(std::max(target, 0.0f));
    if (m_HP_Target < 1) ++LevelUtils::levelStats.noOfTilesHealedByHearts;
    if (m_HP_Target == m_HP) return;
    TryShowMeter();
    Flash();
    ShowHitEffect(particleItemLevel);
}

// Adds no overheal, so no life particles come of it. At 0 already, SlideTo has still enabled the
// component, and EachFrame can finish the revival.
void Component_FilledWithDeath::HitByInfiniteHeal() {
    SlideTo(0);
    if (m_HP == 0) return;
    if (!IsImmune()) TryShowMeter();
    Flash();
    ShowHitEffect(8);
}

void Component_FilledWithDeath::InstantHeal(float pointsMultiplier) {
    m_HP = m_HP_Target = 0;
    m_revivalPointsMultiplier = pointsMultiplier;
    // Wakes the component and sets an end to a meter or notice still showing, which would
    // otherwise hold back the return to life.
    StartMeterTimeout(k_METER_TIMEOUT_HEAL_SEQUENCE);
}

void Component_FilledWithDeath::SlideTo(float target) {
    m_HP_Target = target;
    // The speed is chosen so that a slide takes k_secondsForHPChange whatever its length: from 10
    // to 4 it is 6 divided by that time. A hit on the way starts the time afresh with what is
    // left.
    m_HP_DeltaPerSec = (m_HP - target) / k_secondsForHPChange;
    SetEnabled(true);
}

void Component_FilledWithDeath::ShowHitEffect(int itemLevel) {
    SceneObject* effect = Globals::CreateFromPrefabAt("ParticleRoot_LifeParticleHit", Object().Position());
    if (!effect) return;
    // Level 1 leaves the emission as it is, level 2 makes it 3 times and level 8 15 times as
    // strong. Below 1 the factor would be negative.
    for (Particles* particles : effect->GetAllInChildren<Particles>())
        particles->emissionFactor *= float(2 * itemLevel - 1);
}

// ---- each frame, while something changes ----

void Component_FilledWithDeath::EachFrame() {
    if (!m_deadLevel) return Destroy();
    UpdateHP();
    if (m_meterTimeoutTimer) {
        m_meterTimeoutTimer->Update(Clock::FrameTime());
        if (m_meterTimeoutTimer->Done()) TryDestroyMeter();
    }
    UpdateMeter();
    UpdateFlash();
    // A meter or notice still showing holds back both the revival and the switching off. The
    // latter also waits for the hit points, the timer and the flash, since none of them moves
    // while the component is disabled.
    bool isShown = meter || notice;
    if (m_HP == 0 && !isShown)
        ReturnToLife();
    else if (m_HP == m_HP_Target && !isShown && !m_meterTimeoutTimer && m_currentFlashDeadLevel > m_deadLevel->Level)
        SetEnabled(false);
}

void Component_FilledWithDeath::UpdateHP() {
    if (m_HP <= m_HP_Target) return;
    m_HP -= m_HP_DeltaPerSec * Clock::FrameTime();
    // The last step may overshoot, so it is set back to the target. The timeout starts here once
    // per slide, as the next frame returns at the top.
    if (m_HP <= m_HP_Target) {
        m_HP = m_HP_Target;
        StartMeterTimeout(k_METER_TIMEOUT_HEAL_SEQUENCE);
    }
    // The highest level whose hit points are fewer than what is left.
    for (size_t i = LowToHighDeadLevels.size(); i-- > 0;)
        if (float(LowToHighDeadLevels[i]->HP) < m_HP) {
            // With levels of 10, 25 and 60 hit points, 40 left gives the one of 25, and exactly 25
            // gives the one of 10. At 10 or less none fits and the former level stays, so
            // m_deadLevel is never cleared here.
            m_deadLevel = LowToHighDeadLevels[i];
            break;
        }
}

void Component_FilledWithDeath::UpdateMeter() {
    if (!meter) return;
    // A maximum of 0 counts as full, which avoids dividing by it. With 10 of 40 left the bar
    // stands at 0.75 and the label reads 30/40.
    meter->SetProgress(m_maxHP > 0 ? 1 - m_HP / m_maxHP : 1);
    meter->SetLabel(
        fmt::format("{} {}/{}", ScriptLocalization::Get("Script/HealingLandLabel"), int(m_maxHP - m_HP), int(m_maxHP)));
}

// After a hit it looks alive for a moment.
void Component_FilledWithDeath::UpdateFlash() {
    m_flashFrameTimer.Update(Clock::FrameTime());
    if (m_currentFlashDeadLevel > m_deadLevel->Level || !m_flashFrameTimer.Done()) return;
    // The step before the increment decides: 0 shows the living look, later ones the dead. At
    // level 2 that makes living, dead, dead, and at 3 it rests. If healing lowers the level
    // meanwhile, it ends sooner.
    m_currentFlashDeadLevel++ == 0 ? ShowLiving() : ShowDead();
    m_flashFrameTimer.Reset();
}

// ---- back to life ----

static void TellOfRevival(DrawnObject& object) {
    Moments::ObjectLives(object);
    if (object.HasCategory(CategoryID::TriggleDeathMission))
        Deeds::Tell({DeedID::ReviveLand, 1, object.Definition, &object.Object()});
}

void Component_FilledWithDeath::ReturnToLife() {
    if (!m_deadLevel || IsDoomed()) return;
    ShowLiving();
    // ShowLiving takes the effect away only for fog; for other death it is still there.
    if (deathEffectObject) deathEffectObject->Destroy();
    TryDestroyMeter();
    Globals::CreateFromPrefabAt("ParticleRoot_TileRestored", Object().Position());
    CreateLifeParticlesIfOverhealed();
    if (deatchDrawn) {
        Tween::EnableBaseAnims(*deatchDrawn);
        TellOfRevival(*deatchDrawn);
    }
    Destroy();
    Event_OnRevived();
}

void Component_FilledWithDeath::CreateLifeParticlesIfOverhealed() {
    // Outside a level the surplus is dropped as long as the board has any dead cells.
    if (Game::GameState != Enums::GameStateID::InLevel && Board::Instance()->HasDeadCells()) return;
    auto create = [&](const std::string& name) {
        DrawnObject* particle = DrawnObject::Create(name);
        if (particle) particle->SetRootPosition(Object().Position().Flat());
        return particle;
    };
    // The count starts at 1, so at most k_maxLifeParticlesBeforeDynamicParticle - 1 ordinary
    // particles are made; the next one carries all the rest.
    for (int count = 1; m_HPOverheal > 0; ++count) {
        if (count == k_maxLifeParticlesBeforeDynamicParticle) {
            if (DrawnObject* rest = create("Life_Particle_Dynamic_Root")) {
                rest->SetStrength(m_HPOverheal);
                // The size grows with the digits, not the amount: 100 left gives 2 + 3.5 = 5.5,
                // 1000 gives 6.5.
                rest->ScaleRestingScale(std::log10(m_HPOverheal) + 3.5f);
            }
            return;
        }
        // The strongest that isn't more than what is left; the remainder that is too little for any is lost.
        const MatchObjectDefinition* kind = nullptr;
        // The break counts on the names running from weak to strong. With strengths of 1, 3 and
        // 10, an overheal of 14 would be paid out as 10, 3 and 1, if the count allows.
        for (const std::string& name : PrefabDB::kPrefabNames_LifeParticles) {
            const MatchObjectDefinition* next = MatchObjectDefinition::Find(name);
            if (!next || next->Strength <= 0 || next->Strength > m_HPOverheal) break;
            kind = next;
        }
        if (!kind || !create(kind->PrefabName)) return;
        m_HPOverheal -= kind->Strength;
    }
}

// ---- the meter ----

void Component_FilledWithDeath::StartMeterTimeout(float seconds) {
    m_meterTimeoutTimer.emplace(seconds);
    SetEnabled(true);
}

void Component_FilledWithDeath::TryShowMeter() {
    m_meterTimeoutTimer.reset();  // a hit keeps it up until the hit points have settled
    if (meter || notice) return;
    if (IsImmune()) {
        notice = ShowImmuneNotice("Ui_InWorld_ImmuneLand", 0);
        return;
    }
    meter = Object().Add<Component_ProgressMeter>();
    meter->Init(Object(), "Ui_InWorld_ProgressMeter_HealLand", 0.3f, true);
    // The less dead the land, the shorter its bar.
    int least = k_minDynamicMeterWidth_healLand, highest = std::max(DeadLevel::s_MaxDeadLevel, 1);
    // Equal steps from least up to the full width at the highest level: with least 40, a width of
    // 100 and a highest level of 3, level 2 gets 40 + 20 * 2 = 80. The starting level is used, so
    // the bar keeps its length while the land heals.
    meter->SetBarWidth(least + (meter->BarWidth() - least) / highest * m_startingDeadLevel);
    UpdateMeter();
}

SceneObject* Component_FilledWithDeath::ShowImmuneNotice(const char* prefabName, float higher) {
    SceneObject* shown = Globals::CreateFromPrefab(prefabName);
    if (!shown) return nullptr;
    shown->SetParent(Board::InWorldUIRoot(), false);
    shown->SetLocalScale(Component_ProgressMeter::k_UitoWorldProgressMeterScale);
    float top = Globals::GetTotalBounds(Object()).max.y + higher;
    shown->SetPosition({Object().Position().x, top, Object().Position().z + Component_ProgressMeter::k_meterZAddition});
    return shown;
}

void Component_FilledWithDeath::TryShowMeterFromPlayerTouch() {
    if (IsImmune()) {
        TryDestroyMeter();
        // This popup isn't stored in notice, so it doesn't hold back the revival and
        // TryDestroyMeter doesn't remove it.
        ShowImmuneNotice("Ui_InWorld_ImmuneLand_Popup", 0.4f);
        return;
    }
    TryShowMeter();
    // Has to follow TryShowMeter, which clears the timer; the other way round a tapped meter would
    // have no timeout.
    StartMeterTimeout(k_METER_TIMEOUT_TAPPED_BY_PLAYER);
}

void Component_FilledWithDeath::TryDestroyMeter() {
    if (meter) meter->DetachProgressBar();
    if (notice) notice->Destroy();
    meter = nullptr;
    notice = nullptr;
    // A timer left here, even a finished one, would keep EachFrame from switching the component
    // off.
    m_meterTimeoutTimer.reset();
}
