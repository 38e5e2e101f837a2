/*
 * Plays the end of a level, won or lost, as routines that wait between their steps, and then
 * writes down what stays. A win is saved first; then the land is healed, guests leave, the victory
 * screen counts stars and points, and the menu for bringing things home leads to the map. A loss
 * shows its headline, fades out and goes to the map too. Both pass through ReturnToMap, where
 * LockIn updates the level's row and saves it. The current step is kept in the level, so a win
 * that was cut short can be taken up again on entering.
 */
#include "features/levels/LevelEnd.h"

#include "engine/host/Clock.h"
#include "features/creatures/EnemyDirector.h"
#include "features/creatures/Monster.h"
#include "features/creatures/OwnedMonsterManager.h"
#include "features/levels/BringHomeMenu.h"
#include "features/worldmap/WorldMapManager.h"
#include "game/assets/AudioManager.h"
#include "game/assets/Component_PlayingAudio.h"
#include "game/assets/MusicManager.h"
#include "game/assets/PrefabDB.h"
#include "game/board/Board.h"
#include "game/board/Cell.h"
#include "game/board/InputManager.h"
#include "game/board/Level.h"
#include "game/board/land/Component_FilledWithDeath.h"
#include "game/core/AndroidBackPathItem.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/Moments.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootOrbManager.h"
#include "game/objects/loot/LootTable.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/sdk/Track.h"
#include "game/ui/hud/InLevel_UIEventHandler.h"
#include "game/ui/motion/Tween.h"
#include "game/ui/widgets/Rows.h"

using Step = Enums::LevelCompleteStateID;
using LostStep = Enums::LevelDefeatedStateID;
using enum Enums::WinStampTierID;

// ---- what the player sees ----

DESCRIBE(VictoryScreen)

static constexpr int starCount = 3;

static std::string StarNode(int number) { return fmt::format("Stars/{}", number); }

static void PopUp(Parts nodes, const std::string& path) {
    nodes.Shown(path, true);
    Tween::PunchScale(nodes[path], "PunchVictory", 0.5f, 0.4f);
}

void VictoryScreen::ShowStars(int most) {
    Parts nodes = Object();
    nodes.Shown("Stars", most > 0);
    // With two stars to win, the nodes 1 and 2 are shown and 3 is hidden; with none, the whole
    // group is.
    for (int i = 1; i <= starCount; ++i) nodes.Shown(StarNode(i), i <= most);
}
void VictoryScreen::LightStar(int number) { PopUp(Object(), StarNode(number) + "/On"); }

void VictoryScreen::ShowScore(int highScore) {
    Parts nodes = Object();
    // A high score of 0 means that there is none yet, and shows as a dash.
    nodes.Text("Score/Best", highScore ? Globals::FormatWithCommas(highScore) : "-");
    // Set to zero before the group is shown, so that no number of the prefab's own flashes up.
    SetScore(0);
    nodes.Shown("Score", true);
}
void VictoryScreen::SetScore(int score) { Parts(Object()).Text("Score/Reached", Globals::FormatWithCommas(score)); }

void VictoryScreen::Stamp(Enums::WinStampTierID quality) {
    if (quality == NONE) return;
    SceneObject& place = Parts(Object())["Score/Stamp"];
    if (SceneObject* stamp = HangUnder(place, fmt::format("Ui Container - Quality Stamp - {}", ToText(quality))))
        Tween::PunchScale(*stamp, "PunchVictory", 0.5f, 0.4f);
}
void VictoryScreen::ShowNewRecord() { PopUp(Object(), "Score/NewRecord"); }

// ---- a won level ----

Enums::WinStampTierID LevelEnd::StampOf(const LevelData& level, int score) {
    // Tested from the highest down, so the targets must rise from Good to Epic. With 1000, 2000
    // and 3000, a score of exactly 2000 is Great and 999 is NONE.
    return score >= level.ScoreTarget_Epic    ? Epic
           : score >= level.ScoreTarget_Great ? Great
           : score >= level.ScoreTarget_Good  ? Good
                                              : NONE;
}

// Until a level ends, its board is there; so is the level.
static Board& TheBoard() { return *Board::Instance(); }
static Level& TheLevel() { return *Game::CurrentLevel(); }

// Gives Refs and not plain pointers because the caller waits between the objects, and any of them
// may be destroyed meanwhile.
static std::vector<Ref<DrawnObject>> DecayedObjects() {
    std::vector<Ref<DrawnObject>> found;
    for (DrawnObject* each : DrawnObject::GetAllDrawnObjects())
        if (each->IsInAKillableState() && each->Definition->IsDecayObject()) found.emplace_back(each);
    return found;
}

// One thing wakes after the other. Who has seen enough taps, and the others come at once.
static bool isHurried = false;
// Waits 0.2 seconds, or until a tap. The tap is remembered in isHurried, so later gaps last a
// single frame.
static Routine HealGap() {
    constexpr float seconds = 0.2f;
    for (float waited = 0; waited < seconds && !isHurried; waited += Clock::FrameTime()) {
        co_await NextFrame();
        isHurried = InputManager::MainActionDown();
    }
    // Still one frame for each thing, so that a large board is not healed within a single one.
    if (isHurried) co_await NextFrame();
}

static Routine HealLand() {
    TheLevel().m_completedState = Step::PauseBeforeHealDeadLand;
    co_await WaitSeconds(2);
    // A copy, because the healing runs over many frames while the board's own set may change.
    std::vector<Cell*> dead(TheBoard().DeadCells.begin(), TheBoard().DeadCells.end());
    LevelUtils::levelStats.noOfTilesHealedByAutomaticallyAtEnd = int(dead.size());
    dead = Globals::RandomizedListCopy(std::move(dead));
    TheLevel().m_completedState = Step::HealDeadLand;
    // Reset only here, so a tap during the healing also hurries SowLife, which follows.
    isHurried = false;
    for (Cell* cell : dead) {
        co_await HealGap();
        // The cell may have lost its death during the gap.
        if (auto* death = cell->DeathComponent()) death->InstantHeal(Level::s_winDeadTileRestorePointsMult);
    }
    TheLevel().m_completedState = Step::BringDeadThingsToLife;
    // Collected again, since the living land may have changed them.
    for (Ref<DrawnObject> thing : DecayedObjects()) {
        co_await HealGap();
        // Checked again after the gap: the thing may be gone, changed, or in the player's hand.
        if (!thing || !thing->IsInAKillableState() || thing->Selected()) continue;
        LootTable* loot = thing->Definition->TransformOnLevelWinLootTable.Get();
        // Without a loot table, or with a drop that has no definition, the thing stays as it is.
        if (const auto* kind = loot ? MatchObjectDefinition::Find(loot->DropPrefab()) : nullptr)
            thing->DestroyAndReplaceWith(*kind);
    }
}

// New things grow on the empty land, as long as some of it stays free.
static Routine SowLife() {
    constexpr int fewest = 5;
    TheLevel().m_completedState = Step::CreateLifeOnEmptyTiles;
    int empty = int(TheBoard().EmptyCells.size());
    if (empty <= fewest) co_return;
    // The number of cells to leave free, never fewer than 5. With 12 empty and 8 drawn, four
    // things of one cell each are sown; with 12 drawn, none.
    int stopAt = Globals::RandomInt(fewest, empty);
    const auto& names = PrefabDB::kPrefabNames_DeathToLife;
    // One table is chosen for the whole sowing, so all that grows in this level comes from the
    // same one.
    LootTable* loot = Globals::TryGetLoot(names[size_t(Globals::RandomInt(0, int(names.size()) - 1))]);
    while (loot && int(TheBoard().EmptyCells.size()) > stopAt) {
        size_t before = TheBoard().EmptyCells.size();
        co_await HealGap();
        DrawnObject* made = ObjectCreation::CreateInFreeCell(loot->DropPrefab(), {.swType = SwoopType::Output});
        if (made) made->PlayMatchCreatedSound();
        // What takes no cell would be sown for ever.
        if (TheBoard().EmptyCells.size() >= before) break;
    }
}

static Routine CountUp(Ref<VictoryScreen> screen) {
    Level& level = TheLevel();
    // The screen has three stars, so a row that allows more is cut to that.
    int stars = std::min(level.Data().MaxStars(), starCount), complete = level.Data().GetNumStarGoalsComplete();
    level.m_completedState = Step::StarTally;
    screen->ShowStars(stars);
    // Runs three times whatever the number of stars, so the tally takes 1.8 seconds in any case.
    for (int i = 1; i <= starCount; ++i) {
        co_await WaitSeconds(0.6);
        if (i <= std::min(stars, complete)) screen->LightStar(i);
    }

    level.m_completedState = Step::PointsTally;
    screen->ShowScore(level.Data().HighScore);
    co_await WaitSeconds(0.2);
    constexpr float seconds = 0.5f;
    for (float elapsed = 0; elapsed < seconds; elapsed += Clock::FrameTime()) {
        // Rises evenly with time: for 1000 points it shows 500 after a quarter of a second.
        screen->SetScore(int(elapsed / seconds * float(level.curExp)));
        co_await NextFrame();
    }
    // The loop ends before the full share is reached, so the exact score is set here.
    screen->SetScore(level.curExp);
    auto stamp = LevelEnd::StampOf(level.Data(), level.curExp);
    LevelUtils::EndLevel(&level, EnumLevelEndStatus::SUCCESS);
    if (stamp != NONE) {
        co_await WaitSeconds(0.15);
        screen->Stamp(stamp);
        Track::Event("LevelWin_Points", level.ID, level.curExp);
    }
    // LockIn raises HighScore only later, on the way to the map, so this still compares with the
    // former best. An equal score is no record.
    if (level.curExp > level.Data().HighScore) {
        co_await WaitSeconds(0.2);
        screen->ShowNewRecord();
    }
}

static void ReturnToMap(bool isWon) {
    // Comes first, because it reads the current level, which the next lines give up for deletion.
    LevelEnd::LockIn(isWon);
    Game::Instance()->DeleteCurrentLevel = true;
    AndroidBackPathItem::LevelJustWonOrLost(TheLevel().ID);
    if (isWon) WorldMapManager::RefreshTowerActiveState();
    Game::Instance()->Request_LoadWorldMap();
}

static Routine SailHome() {
    Level& level = TheLevel();
    // Asked before LockIn counts this win, or the first one could no longer be told from the rest.
    if (!level.Data().EverCompleted()) Game::Instance()->m_levelIDJustCompletedForFirstTime = level.ID;
    Game::Instance()->m_levelJustWon = level.ID;
    // Must be set before the wait below. A win taken up again enters with ReturnToWorldMap as its
    // step, and the wait would end at once.
    level.m_completedState = Step::BringHomeMenu;
    BringHomeMenu::Trigger();
    co_await Until([] { return TheLevel().m_completedState == Step::ReturnToWorldMap; });
    ReturnToMap(true);
}

// What the level was played for sparkles, the last one first, until the land wakes or the banner comes.
static Routine Celebrate() {
    AudioManager::Instance()->PlayByClipName("SFX_MissionComplete");
    constexpr float seconds = 2.4f;
    constexpr size_t fewest = 3;
    const auto& made =
        DrawnObject::ObjectsOf(MatchObjectDefinition::Find(TheLevel().Data().LevelCompletion_PrefabName));
    // Copied in reverse and as Refs, since the objects may be replaced or destroyed while the
    // sparkles go on.
    std::vector<Ref<DrawnObject>> goals(made.rbegin(), made.rend());
    if (goals.empty()) co_return;
    // At least three sparkles share the 2.4 seconds: a single goal sparkles three times, every 0.8
    // seconds, and six goals once each, every 0.4.
    size_t times = std::max(goals.size(), fewest);
    for (size_t i = 0; i < times; ++i) {
        Ref<DrawnObject> goal = goals[i % goals.size()];
        if (goal && !goal->Dead()) Globals::CreateFromPrefabAt("Particle/LevelGoalMade", goal->Position());
        co_await WaitSeconds(seconds / float(times));
    }
}

static Routine Win() {
    MusicManager::AudioPlayer().FadeOut(5, 0, false);
    SceneObject& over = InLevel_UIEventHandler::Instance()->Object();
    // A board with neither dead land nor decayed things skips both the healing and the sowing.
    if (TheBoard().HasDeadCells() || !DecayedObjects().empty()) {
        co_await HealLand();
        co_await SowLife();
    }
    TheLevel().m_completedState = Step::UnSummon;
    co_await WaitSeconds(1);
    for (Ref<Monster> guest : OwnedMonsterManager::Guests()) {
        if (guest) OwnedMonsterManager::UnSummon(*guest);
        // The pause is kept for a guest that is already gone as well.
        co_await WaitSeconds(1);
    }

    TheLevel().m_completedState = Step::LevelWinBanner;
    co_await WaitSeconds(2.5);
    Ref<VictoryScreen> screen = HangUnder(over, "VictoryScreen")->Get<VictoryScreen>();
    co_await WaitSeconds(1.5);
    co_await CountUp(screen);
    // The screen stays until the player taps; nothing else ends it.
    co_await Until(&InputManager::MainActionDown);
    screen->Object().Destroy();
    co_await SailHome();
}

// ---- a lost level ----

static Routine Lose() {
    MusicManager::AudioPlayer().FadeOut(1, 0, false);
    if (TheLevel().Data().HasEnemyScenario()) {
        EnemyDirector::SummonLastWave();
        Tween::ShakeCamera_Defeated();
    }
    TheLevel().m_defeatedState = LostStep::ShowDefeatHeadline;
    co_await WaitSeconds(6);
    HangUnder(InLevel_UIEventHandler::Instance()->Object(), "DefeatHeadline");
    // Here the guests leave all together, not one by one as after a win.
    for (Ref<Monster> guest : OwnedMonsterManager::Guests())
        if (guest) OwnedMonsterManager::UnSummon(*guest);
    TheLevel().m_defeatedState = LostStep::CameraFade;
    co_await WaitSeconds(5);
    // The fade takes as long as the wait that follows, so the map is asked for when the picture is
    // gone. From the loss to that point 16 seconds pass.
    Tween::FadeCameraOut(5);
    TheLevel().m_defeatedState = LostStep::ReturnToWorldMap;
    co_await WaitSeconds(5);
    LevelUtils::EndLevel(&TheLevel(), EnumLevelEndStatus::LOSE);
    ReturnToMap(false);
}

// Endings are started on the board's object, so the board must still exist when one begins.
static void Begin(Routine ending) { Routines::Run(std::move(ending), &TheBoard().Object()); }

// Takes up a win whose healing and tally were already played: only the menu and the way to the map
// are repeated.
static Routine FinishWin() {
    InLevel_UIEventHandler::Instance()->HideNonLevelWinUI();
    co_await NextFrame();
    co_await SailHome();
}

static const bool joined[]{
    Moments::LevelWon.Join("the end of a won level",
                           [](Level&) {
                               BringHomeMenu::drawn = {};    // of a win whose own file was lost
                               // Saved before either routine starts, so leaving the game during
                               // the show does not cost the win.
                               TvSaveLoad::AutoSaveLevel();  // from here on the win is the player's
                               Begin(Win());
                               // Runs beside Win and not after it, so the sparkles fill the pause
                               // before the healing.
                               Begin(Celebrate());
                           }),
    Moments::LevelLost.Join("the end of a lost level", [](Level&) { Begin(Lose()); }),
    // The game ended between the win and the map.
    Moments::LevelEntered.Join("the end of a won level",
                               [](Level& level) {
                                   // A level entered in this step was won but never left for the
                                   // map, since LockIn would have emptied its file.
                                   if (level.m_completedState == Step::ReturnToWorldMap) Begin(FinishWin());
                               }),
};

// ---- what stays ----

// Those for winning a level again and again.
static void CountProgressReward(LevelData& row) {
    if (!row.HasProgressRewards()) return;
    // An answer of 1 means that this very win earns the reward. Any other answer only counts the
    // win towards it.
    if (row.GetWinsNeededForNextReward() != 1) {
        ++row.TimesWonSinceLastReward;
        return;
    }
    // Kept in the row as well, so that the row names the same prefab as the orb on the home level.
    row.RewardPrefabNameEarned = row.GetProgressRewardPrefabName();
    LootOrbManager::AddLootorb(Globals::k_homeLevelID, row.RewardPrefabNameEarned);
    row.TimesWonSinceLastReward = 0;
    ++row.NumProgressRewardsCollected;
}

// Writes the result into the level's row and saves it. Call it once for each ending and while the
// level is still current, since every call counts another win or loss.
void LevelEnd::LockIn(bool isWon) {
    const Level& level = TheLevel();
    LevelData& row = TheLevel().Data();
    if (isWon) {
        if (row.GoalsCompleteTotal() > row.MaxStarsAchieved)
            row.MaxStarsAchieved = LevelData::CountCompleteGoalsInList(row.ActiveStarGoals);
        CountProgressReward(row);
        // A challenge pays its reward at each win, as an orb on the home level beside a progress
        // reward.
        if (const ChallengeLevelData* challenge = row.GetChallengeV2Data(); challenge && challenge->Reward)
            LootOrbManager::AddLootorb(Globals::k_homeLevelID, challenge->Reward->PrefabName);
        BringHomeMenu::drawn = {};
        ++row.TimesWon;
        row.HighScore = std::max(row.HighScore, level.curExp);
        float seconds = level.m_playerTime.TimeLeft();
        if (row.BestTime <= 0 || seconds < row.BestTime) row.BestTime = seconds;
    } else
        ++row.TimesLost;
    row.TimesExitedWithoutEnd = 0;

    // Gathered after all the changes above, so that the files hold the new counts and orbs.
    SaveFiles files = TvSaveLoad::GetEssentialSaveObjects();
    files.emplace_back(TvSaveLoad::GetLevelStatsFileName(row.SaveKey),
                       std::make_shared<SaveData_LevelStats>(row.GetSaveDataObject()));
    // The level's own file is emptied in the same Save as its stats. If it stayed behind with a
    // finished win, entering the level could count that win again.
    files.emplace_back(row.SaveKey, TvSaveLoad::Nothing());
    TvSaveLoad::Save(files);
}
