/*
 * Paces the enemies of a level by its scenario, in two independent streams: batches at even
 * intervals, and waves that grow. EachFrame() first waits in TrySetup() for the level and its
 * scenario, then runs the streams by their timers. Both go through TrySpawnAnEnemy() to
 * ForceAnEnemy(), which places a hole on the outer ring rather than an enemy. Counts and phases
 * live in state, which is saved together with three of the timers; a restored director skips the
 * calculations of the setup.
 */
#include "features/creatures/EnemyDirector.h"

#include "engine/host/Clock.h"
#include "features/creatures/Enemy.h"
#include "features/creatures/EnemySpawnNexus.h"
#include "game/board/Board.h"
#include "game/board/Cell.h"
#include "game/board/Level.h"
#include "game/core/DebugTool.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/devtools/DEBUG.h"
#include "game/save/records/Shares.h"

DESCRIBE(EnemyDirector)

using SpawnState = EnemyDirectorSpawnStateID;
using WaveState = Enums::OnslaughtStateID;

// ---- scenarios ----

EnemyScenarioDefinition::EnemyScenarioDefinition(const ExcelRow& row)
    : ID(row["Scenario ID"].String()),
      TotalEnemiesAllowed(row["Total Enemies"]),
      MaxConcurrentEnemies(row["Max Concurrent Enemies"]),
      EnemyLevelsRange(row["Enemy Level Range"].ReadRangeI().value_or(RangeI{1, 1})),
      SpawnAtOnceRange(row["Spawn At Once Range"].ReadRangeI().value_or(RangeI{1, 1})),
      SpawnTimerRange(row["Spawn Timer Range"].ReadRangeF().value_or(RangeF{0, 1})) {
    constexpr const char* waves = "Onslaught: Every Time Range";
    // Without this range Onslaught stays empty, and the director runs no waves.
    if (!row.Optional(waves).HasValue()) return;
    Onslaught = {row[waves].ReadRangeF().value_or(RangeF{}),
                 row["Onslaught: Lasts For Seconds"].ReadRangeF().value_or(RangeF{}),
                 row["Onslaught: Num Enemies Range"].ReadRangeI().value_or(RangeI{}),
                 row["Onslaught: Enemy Count Additional Multiplier Per Wave"]};
}

void EnemyScenarioDefinition::LoadEnemyScenarioDefs() {
    // Loading again replaces the scenarios instead of adding to them.
    Scenarios.Clear();
    ReadTables({"_Data_Enemy Scenarios"}, "Scenario ID", [](const ExcelRow& row) {
        Scenarios.Add(row["Scenario ID"].String(), std::make_unique<EnemyScenarioDefinition>(row));
    });
}

// ---- joining the game ----

static const bool joined[]{
    LoadSequence::Join("enemy scenarios", EnemyScenarioDefinition::LoadEnemyScenarioDefs),
    LevelShares::Keep<std::optional<SaveData_EnemyDirector>>(
        6, "enemies",
        [](const Level& level) -> std::optional<SaveData_EnemyDirector> {
            // Exists() is asked first, because Instance() is what brings a director into being;
            // saving must not make one.
            if (!level.Data().HasEnemyScenario() || !EnemyDirector::Exists()) return {};
            return EnemyDirector::Instance()->GetSaveDataObject();
        },
        [](Level&, const std::optional<SaveData_EnemyDirector>& saved) {
            if (saved) EnemyDirector::Instance()->InitFromSaveData(*saved);
        }),
    Moments::LevelEntered.Join("enemies",
                               [](Level& level) {
                                   if (level.Data().HasEnemyScenario()) EnemyDirector::Instance();
                               }),
};

// ---- the start ----

void EnemyDirector::TrySetup() {
    constexpr int framesBefore = 6;
    const Level* level = Game::CurrentLevel();
    // Frames count only once the level is loaded, as the tests before the increment end the
    // condition early. Five calls turn back, the sixth goes on.
    if (!level || !level->LoadComplete() || ++m_firstFrameCount < framesBefore) return;
    const LevelData& data = level->Data();
    Scenario = EnemyScenarioDefinition::Scenarios[data.EnemyScenarioID];
    // A level whose scenario ID isn't in the table needs no director, so this one goes away.
    if (!Scenario) return Destroy();
    // The scenario isn't in the record, so even a restored director has to look it up above. What
    // follows would overwrite its restored counts and timers.
    if (m_loadedFromSave) return;
    if (!Scene::FindFirst<EnemySpawnNexus>())
        DebugTool::Log(
            "EnemyDirector exists for this level, but there are no Grubbet Caves. (Maybe they're under clouds, in "
            "which "
            "case cool. Either way, this doesn't cause any problems, just making sure you meant to do it.");
    float goodTime = data.TimeTarget_Good;
    if (Scenario->Onslaught) {
        RangeF pause = Scenario->Onslaught->BetweenWaveTimeRange;
        // The table gives pauses as parts of the level's good time: 0.1 to 0.2 of 300 seconds are
        // 30 to 60.
        pause = {pause.Min * goodTime, pause.Max * goodTime};
        state.m_onslaughtTimeRange = pause.GetSaveDataObject();
        m_onslaughtTimer = Timer(pause);
        // Only after the wave timer is made, since it resets that timer.
        PrepareNextWave();
    }
    // Spreads the batches evenly over the spawn span. With 20 enemies, 4 at once on average, a
    // good time of 300 and a span of 0.6 there are 5 batches, one every 180 / 5 = 36 seconds. Both
    // lower limits of 1 keep the divisions from zero.
    float batches = float(Scenario->TotalEnemiesAllowed) / std::max(Scenario->SpawnAtOnceRange.Midpoint(), 1.0f);
    state.m_normalSpawnIntervalSeconds = goodTime * Scenario->SpawnTimerRange.Span() / std::max(batches, 1.0f);
    m_spawnTimer = Timer(state.m_normalSpawnIntervalSeconds);
}

// ---- the frame ----

void EnemyDirector::EachFrame() {
    if (!Scenario) return TrySetup();
    if (Game::IsSimulationPaused() || DEBUG::EnemiesOff || !Game::CurrentLevel() ||
        Game::CurrentLevel()->m_state == Enums::LevelStateID::Complete)
        return;
    Update_NormalSpawns();
    if (Scenario->Onslaught) Update_Onslaughts();
}

void EnemyDirector::Update_NormalSpawns() {
    m_spawnTimer.Update(Clock::FrameTime());
    if (state.m_spawnState == SpawnState::FinishedNormalSpawns || !m_spawnTimer.Done()) return;
    // The first wait brings nobody: it opens the spawn zone and starts another full interval.
    if (state.m_spawnState == SpawnState::LeadInToSpawnZone) {
        state.m_spawnState = SpawnState::InSpawnZone;
        return StartNextSpawnInterval();
    }
    // The spawn timer stays done during a batch, so from here the rapid timer sets the pace until
    // StartNextSpawnInterval() winds the other one up again.
    m_rapidSpawnTimer.Update(Clock::FrameTime());
    if (!m_rapidSpawnTimer.Done()) return;
    if (float(Enemy::GetNumLivingEnemies()) > Scenario->MaxConcurrentEnemies) StartNextSpawnInterval();
    TrySpawnAnEnemy(&state.m_totalSpawned_Normal);
    ++state.m_numSpawnedThisInterval;
    m_rapidSpawnTimer.Reset();
    if (state.m_totalSpawned_Normal >= Scenario->TotalEnemiesAllowed)
        state.m_spawnState = SpawnState::FinishedNormalSpawns;
    else if (state.m_numSpawnedThisInterval >= state.m_numToSpawnThisInterval)
        StartNextSpawnInterval();
}

void EnemyDirector::StartNextSpawnInterval() {
    m_spawnTimer.Set(state.m_normalSpawnIntervalSeconds);
    state.m_numSpawnedThisInterval = 0;
    // The last batch is cut to what the total still allows: with 18 of 20 out, a draw of 5 becomes
    // 2.
    state.m_numToSpawnThisInterval =
        std::min(Scenario->SpawnAtOnceRange.Random(), Scenario->TotalEnemiesAllowed - state.m_totalSpawned_Normal);
}

// ---- waves ----

void EnemyDirector::Update_Onslaughts() {
    m_onslaughtTimer.Update(Clock::FrameTime());
    // The end of the pause only changes the phase; spawning starts with a later frame.
    if (state.m_onslaughtState == WaveState::BetweenWaves && m_onslaughtTimer.Done())
        state.m_onslaughtState = WaveState::Wave;
    else if (state.m_onslaughtState == WaveState::Wave) {
        m_onslaughtRapidSpawnTimer.Update(Clock::FrameTime());
        if (!m_onslaughtRapidSpawnTimer.Done()) return;
        TrySpawnAnEnemy();
        m_onslaughtRapidSpawnTimer.Reset();
        // A wave ends by its number, not by the clock; the next pause begins at once.
        if (++state.m_numSpawned_thisOnslaught >= state.m_numToSpawnThisOnslaught) PrepareNextWave();
    }
}

void EnemyDirector::PrepareNextWave() {
    constexpr float variation = 3;  // of the time between two
    const auto& waves = *Scenario->Onslaught;
    state.m_numSpawned_thisOnslaught = 0;
    ++state.m_onslaughtWave;
    state.m_onslaughtState = WaveState::BetweenWaves;
    m_onslaughtTimer.Reset();
    // Each later wave adds a share of its own draw. With 4 drawn and a multiplier of 0.5, wave 1
    // has 4 and wave 3 has 4 + 0.5 * 2 * 4 = 8; fractions are cut off.
    int first = waves.NumEnemiesRange.Random();
    state.m_numToSpawnThisOnslaught =
        first + int(waves.WaveEnemyAdditiveMutliplier * float(state.m_onslaughtWave - 1) * float(first));
    // The wave's duration is split among its enemies: 30 seconds for 8 make 3.75 on average, and
    // the timer gets a value from 2.25 to 5.25. It is drawn once, so the spacing stays the same
    // within a wave. A short mean of 1 gives 0 to 2.5, never less than zero.
    float mean = waves.WaveDurationTimeRange.Random() / float(std::max(state.m_numToSpawnThisOnslaught, 1));
    m_onslaughtRapidSpawnTimer = Timer(RangeF(std::max(mean - variation / 2, 0.0f), mean + variation / 2).Random());
}

// ---- one more ----

void EnemyDirector::TrySpawnAnEnemy(int* count) {
    constexpr float chance = 0;
    if (!Globals::Chance(chance)) return;
    ForceAnEnemy();
    if (count) ++*count;
}

void EnemyDirector::ForceAnEnemy() {
    const Board& board = *Board::Instance();
    // Dead cells of the outer ring come first, any of the ring only if none is dead. If the ring
    // is empty there is no cell, and nothing is made.
    const Cell* cell =
        Globals::RandomElement(board.OutterRingDeadCells.empty() ? board.OutterRingCells : board.OutterRingDeadCells);
    if (!cell || !Scenario) return;
    // The level is part of the prefab's name: a draw of 2 asks for Nexus_Grubbet2_Root.
    DrawnObject* hole = DrawnObject::Create(fmt::format("Nexus_Grubbet{}_Root", Scenario->EnemyLevelsRange.Random()));
    if (hole) hole->SetRootPosition(cell->Center());
}

void EnemyDirector::SummonLastWave() {
    constexpr int most = 12, least = 2;
    int room = int(Board::Instance()->OutterRingCells.size()) - Enemy::GetNumLivingEnemies();
    // Room for 26 or more gives 12, from 4 to 25 half of it, so 25 gives 12 and 5 gives 2; below
    // that it is still 2. These go straight to ForceAnEnemy() and leave the counts of batches and
    // waves alone.
    int count = room >= 26 ? most : room > 3 ? room / 2 : least;
    for (; count > 0; --count) Instance()->ForceAnEnemy();
}

// ---- its record ----

std::optional<SaveData_EnemyDirector> EnemyDirector::GetSaveDataObject() const {
    // Before the setup there is nothing worth keeping, and a record made then would later pass for
    // a finished setup. A restored director may save even before its setup, as its values are
    // already valid.
    if (!SetupComplete() && !m_loadedFromSave) return {};
    SaveData_EnemyDirector saved = state;
    // The running timers are members of their own, so their copies in state are out of date and
    // get replaced here.
    saved.m_spawnTimer = m_spawnTimer.GetSaveDataObject();
    saved.m_onslaughtTimer = m_onslaughtTimer.GetSaveDataObject();
    saved.m_onslaughtRapidSpawnTimer = m_onslaughtRapidSpawnTimer.GetSaveDataObject();
    return saved;
}

void EnemyDirector::InitFromSaveData(const SaveData_EnemyDirector& saved) {
    // Tells TrySetup() to keep what is restored here.
    m_loadedFromSave = true;
    state = saved;
    // A timer missing from the record leaves the member as it was. The rapid timer of the batches
    // isn't saved.
    for (auto [from, to] : {std::pair(&saved.m_spawnTimer, &m_spawnTimer),
                            {&saved.m_onslaughtTimer, &m_onslaughtTimer},
                            {&saved.m_onslaughtRapidSpawnTimer, &m_onslaughtRapidSpawnTimer}})
        if (*from) *to = Timer(**from);
}
