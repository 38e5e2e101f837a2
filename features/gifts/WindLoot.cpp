/*
 * Sends loot across the board in waves. Begin draws the first wave and sets both timers; then Blow
 * calls Update each frame, except during guides, and one of the two timers runs: the one between
 * items or the one between waves. Behind the last item of a wave, home areas may get extra guests.
 * Release puts each thing beside the screen with a Component_WindCarried, which drifts to the
 * right until it is past the board. The size of a wave depends on a count in FloatingSeedManager
 * that the levels share.
 */
#include "features/gifts/WindLoot.h"

#include "engine/host/Clock.h"
#include "features/boosts/BuffManager.h"
#include "features/creatures/Monster.h"
#include "features/gifts/FloatingSeedManager.h"
#include "features/guides/GuideManager.h"
#include "features/shops/workers/SubscribeUtil.h"
#include "game/board/Board.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/Moments.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/economy/EnergyManager.h"
#include "game/objects/loot/LootOrbManager.h"
#include "game/objects/loot/LootTable.h"
#include "game/ui/widgets/GuiManager.h"

DESCRIBE(Component_WindCarried, m_speed, killWhenThisFarPastBoardRatio)

static constexpr RangeF s_campAllAsleepWaveTimerRange{6, 120};

// A cell that can't be read as a range counts as exactly 1.
static RangeF ReadRange(const ExcelCell& cell) { return cell.ReadRangeF().value_or(RangeF{1, 1}); }

WindLoot::WindLoot(const ExcelRow& row)
    : m_loot(row["Wind Loot"].String()),
      m_speed_Range(ReadRange(row["Wind Loot Speed Range"])),
      m_secondDelayBetweenSpawns_Range(ReadRange(row["Wind Loot Spawn Delay Range Seconds"])),
      m_secondDelayBetweenWaves_Range(ReadRange(row["Wind Loot Wave Delay Range Seconds"])),
      m_countPerWave_Range1(row["Wind Loot Count per Wave Range1"].String()),
      m_countPerWave_Range2(row["Wind Loot Count per Wave Range2"].String()),
      FloatingWeightChangeCount(row["Wind Loot Weight Change Count"]) {
    FloatingSeedManager::FloatingWeightRefreshHour = row["Wind Loot Weight Refresh Hour"];
}

WindLoot* WindLoot::Here() {
    // Without a level the search ends as if nothing was found, so both cases give null.
    auto found = Game::CurrentLevel() ? ofLevels.find(Game::CurrentLevel()->ID) : ofLevels.end();
    return found == ofLevels.end() ? nullptr : &found->second;
}

static void Begin(Level&) {
    if (WindLoot* wind = WindLoot::Here()) wind->InitForNewLevel();
}
static void Blow(Level&) {
    // Guide 31 has to be done before the wind blows at all, and any later guide halts both timers
    // where they stand.
    bool guided = GuideManager::isGuiding() || !GuideManager::IsAlreadyGuide(31);
    if (WindLoot* wind = WindLoot::Here(); wind && !guided) wind->Update();
}
static const bool joined[]{
    Moments::LevelBegins.Join("wind", Begin),
    Moments::LevelPlays.Join("wind", Blow),
};

// ---- waves ----

void WindLoot::InitForNewLevel() {
    ResetSpawnCountForNewWave();
    m_spawnTimer = Timer(m_secondDelayBetweenSpawns_Range);
    m_waveTimer = Timer(m_secondDelayBetweenWaves_Range);
}

void WindLoot::ResetSpawnCountForNewWave() {
    FloatingSeedManager::CheckRefresh();
    int& period = FloatingSeedManager::curFloatingSeedsCount;
    // With a change count of 50, a wave drawn at 50 still takes the first range, and one drawn at
    // 51 the second.
    m_spawnsLeftThisWave =
        (FloatingWeightChangeCount < period ? m_countPerWave_Range2 : m_countPerWave_Range1).Random();
    const BuffManager& boosts = *BuffManager::Instance();
    constexpr auto more = Enums::BuffType::AddMainFloatingCountByHomeBuild;
    if (boosts.HasCurBuff(more)) m_spawnsLeftThisWave += boosts.GetBuffDefinitionData(more).BuffEffect;
    // What the boost added counts here too, so boosted players come to the second range sooner.
    period += m_spawnsLeftThisWave;
}

void WindLoot::Update() {
    if (!m_loot.Get()) return;
    Timer& timer = m_inWaveDelay ? m_waveTimer : m_spawnTimer;
    timer.Update(Clock::FrameTime());
    if (timer.Going()) return;
    // The spawn timer isn't reset after the wait between waves. It still stands at its end, so the
    // first item of the new wave comes with the next frame.
    if (!m_inWaveDelay) return SpawnAWindLootItem();
    m_inWaveDelay = false;
    ResetSpawnCountForNewWave();
}

void WindLoot::SpawnAWindLootItem() {
    // A wave of 3 leaves 2, then 1, and each time the spawn timer starts again; at 0 the wave
    // timer takes over.
    if (--m_spawnsLeftThisWave > 0)
        m_spawnTimer.Reset();
    else {
        m_inWaveDelay = true;
        m_waveTimer.Reset();
        // With all monsters asleep the level's own delay gives way to 6 to 120 seconds.
        if (Game::InAHomeArea() && Monster::AllMonstersAlseep())
            m_waveTimer.SetLeft(s_campAllAsleepWaveTimerRange.Random());
    }
    Release(m_loot.Get()->Drop());
    // The count was taken down above, so 0 means that the item just released was the last of its
    // wave.
    if (m_spawnsLeftThisWave == 0 && Game::InAHomeArea()) SpawnGuests();
}

// What is caught waits on the ocean island: enough is enough.
static bool IsKelpWanted() {
    constexpr size_t enough = 30;
    const SaveData_BringHome* waiting = LootOrbManager::GetLootorb(ConstUtils::Level_Ocean);
    return GuideManager::IsCanShowFreeKelp() && (!waiting || waiting->m_DrawnObjectName.size() < enough);
}

// Behind the last one.
void WindLoot::SpawnGuests() {
    if (Globals::RandomFloat() <= 0.5f && IsKelpWanted()) Release(m_loot.Get()->Drop_Fish());
    if (FloatingSeedManager::CheckFloatingAD()) Release(m_loot.Get()->Drop_AD());
    if (SubscribeUtil::IsSubscribeEffective && EnergyManager::Instance()->IsCanAddMainRewardEnergy())
        Release(m_loot.Get()->Drop_Energy());
}

// A draw may give nothing, so null is accepted here and the callers needn't check.
void WindLoot::Release(DrawnObject* seed) const {
    if (!seed) return;
    auto& carried = seed->Object().Add<Component_WindCarried>();
    carried.m_speed = m_speed_Range.Random();
    carried.PlaceBesideScreen();
    seed->AddFloatingTrailingEffect();
}

void WindLoot::AllCampMonstersAsleep() {
    // Within a wave the timer isn't in use; SpawnAWindLootItem looks for sleepers itself when the
    // wave ends.
    if (!m_inWaveDelay) return;
    // The smaller of the two, so that a wait which is nearly over isn't made longer.
    m_waveTimer.SetLeft(std::min(s_campAllAsleepWaveTimerRange.Random(), m_waveTimer.TimeLeft()));
}

// ---- one of them ----

void Component_WindCarried::PlaceBesideScreen() {
    DrawnObject& self = *Get<DrawnObject>();
    Box band;
    // Negative ratios lie left of the screen, so the thing comes into view by drifting.
    band.Add(GuiManager::GetWorldSpaceRectOfScreenByRatio({-0.3f, 0.45f}, {-0.1f, 0.75f}));
    // The root is set lower by the picture's offset and height, since the band is meant for what
    // is seen and not for the root.
    float height = self.m_localPositionAnimTarget->LocalPosition().y + Globals::GetBoundJustMainObject(self).Size().y;
    self.SetRootPosition(
        Vec2{Globals::Random(band.min.x, band.max.x), Globals::Random(band.min.y - height, band.max.y - height)});
}

void Component_WindCarried::EachFrame() {
    if (Game::IsSimulationPaused()) return;
    DrawnObject& self = *Get<DrawnObject>();
    // While the thing is busy with something else, the wind doesn't pull at it.
    if (self.Idle()) self.MoveRootPositionAtSpeedInDirection({1, 0}, m_speed);
    const Box& board = Board::Instance()->m_bounds;
    // On a board 20 units wide, a ratio of 0.1 lets it go 2 units past the right edge.
    if (self.X() > board.max.x + killWhenThisFarPastBoardRatio * board.Size().x) self.DestroyDrawnObject();
}
