/*
 * Lets an object drop loot around itself in pulses, either without end or until its charges are
 * used up. Init must name the owner before Started, because its definition supplies the timer, the
 * loot and the counts. EachFrame runs the pulse timer and calls TrySpawn when it is done, which
 * asks SpawnSomething for one thing at a time. The charges live in the DrawnObject, and
 * ShowCharges passes them on to a SpawnVisualizer, if there is one.
 */
#include "game/objects/parts/Component_Spawner.h"

#include "engine/host/Clock.h"
#include "engine/render/SpriteRenderer.h"
#include "game/assets/AudioManager.h"
#include "game/core/Game.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootTable.h"
#include "game/objects/parts/Component_ProgressMeter.h"
#include "game/objects/parts/SpawnBehaviorDefinition.h"
#include "game/ui/motion/ObjectAnim.h"

DESCRIBE(Component_Spawner)
DESCRIBE(SpawnVisualizer)

const SpawnBehaviorDefinition& Component_Spawner::Kind() const { return *m_drawnObject->Definition->SpawnDefinition; }

void Component_Spawner::Started() {
    m_pulse = Timer(Kind().SpawnPulseSecondsRange);
    if (!Game::InLevelOrHome()) return;
    if (Kind().ShowProgressBar)
        m_progressMeter = m_drawnObject->AttachProgressBar("Ui_InWorld_ProgressMeter_Emit", false, 0);
    ShowCharges();
}

void Component_Spawner::ShowCharges() {
    auto* shown = Object().GetInChildren<SpawnVisualizer>(SceneObject::WithInactive);
    if (!shown) return;
    if (!Kind().HasInfiniteSpawns()) return shown->AlignToSpawnCount(m_drawnObject->m_spawnChargesLeft);
    Log::Error("{} shows how often it still makes something, but it never ends", m_drawnObject->PrefabName);
    // Without the picture, the next pulse finds nothing to show and the error is not logged again.
    shown->Object().Destroy();
}

void Component_Spawner::EachFrame() {
    if (Game::IsSimulationPaused() || !Game::InLevelOrHome() || Game::InAnEventArea_Type2_ScorePuzzle()) return;
    // Once the charges are gone the component switches itself off, and nothing in this class
    // switches it on again.
    if (!Kind().HasInfiniteSpawns() && m_drawnObject->m_spawnChargesLeft < 1) return SetEnabled(false);
    // Stands before the timer's update, so the pulse halts while the object can't spawn and goes
    // on from there.
    if (!m_drawnObject->CanSpawnObjectsRightNow()) return;
    m_pulse.Update(Clock::FrameTime());
    if (m_pulse.Done()) TrySpawn();
    // Comes after TrySpawn, which resets the timer, so a finished pulse shows as a bar that starts
    // over.
    if (m_progressMeter) m_progressMeter->SetProgress(m_pulse.PercentElapsed());
}

// A pulse that found too little room costs no charge.
void Component_Spawner::TrySpawn() {
    // With 3 wanted and room for 2, the loop ends at the first failure: the two things stay, but
    // the charge is kept.
    int wanted = Kind().SpawnCountPerPulse.Random(), made = 0;
    while (made < wanted && SpawnSomething()) ++made;
    if (wanted > 0 && made == wanted) {
        ObjectAnim::PlaySpawnedSomething(*m_drawnObject);
        // A charge pays for a whole pulse, not for a thing: 2 charges at 3 things each give 6.
        if (!Kind().HasInfiniteSpawns()) --m_drawnObject->m_spawnChargesLeft;
        ShowCharges();
    }
    // Reset after a failure too, so a crowded board is tried again one pulse later and not each
    // frame.
    m_pulse.Reset();
}

bool Component_Spawner::SpawnSomething() {
    const SpawnBehaviorDefinition& kind = Kind();
    DrawnObject* made = kind.SpawnNearby_LootTable.Get()->TryDropWithinRadius(*m_drawnObject, kind.SpawnRadius,
                                                                              !kind.SuppressSpawnSwoop);
    if (!made) return false;
    const std::string& sound = kind.SFX_SpawnItem;
    AudioManager::Instance()->PlayAt(sound.empty() ? "SFX_ObjectGrowsOrMiscAppears" : sound, made->Position(), 1);
    return true;
}

void SpawnVisualizer::AlignToSpawnCount(int charges) {
    // Hidden pictures are included, so a higher count can show them again. With 2 charges and 4
    // pictures, the first two are on and the others off.
    for (SpriteRenderer* each : Object().GetAllInChildren<SpriteRenderer>(SceneObject::WithInactive))
        each->Object().SetActive(charges-- > 0);
}
