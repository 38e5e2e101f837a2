// What is loaded, in its order: tables first, then what the player saved. The loaders join by these names, each in its
// feature's source.
#include <map>

#include "game/assets/ABMgr.h"
#include "game/assets/AudioManager.h"
#include "game/assets/GPABMgr.h"
#include "game/assets/MusicManager.h"
#include "game/core/Game.h"
#include "game/core/KessaryAppConfig.h"
#include "game/core/LoadSequence.h"
#include "game/economy/Currencies.h"
#include "game/save/records/PlayerRecord.h"
#include "game/save/records/SettingsRecords.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/sdk/TvPlayer.h"

// With goOn the next step starts in the same frame. So "Projectiles" to "Enemy Scenarios" can run
// in one call of RunFrame, which then ends because the last of the four waits. A loader that
// answers below 1 ends the frame in either case.
static constexpr bool wait = true, goOn = false;
static const struct {
    const char* name;
    // Counts only in relation to the sum of all: 6 moves the bar twice as far as 3.
    float weight;
    bool waits;
    // Matched as text with the names given to Join. A misspelt one is logged twice: nobody loads
    // it, and the loader it meant is left over.
    std::vector<const char*> loaders;
} order[]{
    // clang-format off
    {"Resource groups", 3, wait, {"groups"}},
    {"Globals", 1, wait, {"today", "global variables", "lucky energy", "tasks", "exchange codes", "lotteries", "island levels", "experience", "places for languages"}},
    {"Tome Tips", 1, wait, {"tips"}},
    {"Land Tileset", 1, wait, {"tile sets"}},
    {"Currencies", 1, wait, {"currencies"}},
    {"Loot Tables", 2, wait, {"loot tables", "loot lists"}},
    {"Match Recipes", 2, wait, {"recipes"}},
    {"Object Definitions", 6, wait, {"objects", "decorations"}},
    {"Projectiles", 2, goOn, {"projectiles"}},
    {"Dragon Definitions", 4, goOn, {"dragons"}},
    {"Enemy Definitions", 1, goOn, {"enemies"}},
    {"Enemy Scenarios", 1, wait, {"enemy scenarios"}},
    {"Level Data", 3, wait, {"levels", "weather"}},
    {"Build Menu Data", 1, goOn, {"build menu"}},
    {"Shop Menu Data", 1, goOn, {"shops"}},
    {"Goals", 3, goOn, {"goals"}},
    {"Shouts", 1, goOn, {"shouts"}},
    {"Egg Nest Chest Map", 0.5f, goOn, {"eggs, nests, chests"}},
    {"Retention Chests", 1, wait, {"daily chests"}},
    {"Match Recipe Cleanup", 1, goOn, {"recipes, once the objects have theirs"}},
    {"Timed Shop Menu Data", 1, goOn, {"timed shop"}},
    {"Sleeping Time Data", 0.2f, goOn, {"sleeping times"}},
    {"CinematicsData", 0.2f, goOn, {"cinematics"}},
    {"Egg Bank Item Drop Data", 0.2f, goOn, {"egg bank drops"}},
    {"Billing", 1, wait, {"billing"}},
    {"Player Game Data", 1, goOn, {"repairs", "player", "looks", "boosts"}},
    {"Settings", 0.2f, goOn, {"settings", "frame rate", "claimed mails"}},
    {"Owned Monsters", 1, goOn, {"owned dragons"}},
    {"Tutorial", 0.5f, goOn, {"energy shops"}},
    {"ObjectDefState", 2, goOn, {"seen objects"}},
    {"Metrics", 0.2f, goOn, {"metrics"}},
    {"Audio Manager", 0.2f, goOn, {"sounds"}},
    {"Egg Bank", 0.2f, goOn, {"egg bank"}},
    {"Purchase History", 0.2f, goOn, {"purchases"}},
    {"World Map", 0.2f, goOn, {"world map"}},
    {"Events", 1, goOn, {"live events"}},
    {"Breeds", 0.2f, goOn, {"breeds"}},
    {"CollectData", 1, goOn, {"ingredients and fish"}},
    {"FoodData", 1, goOn, {"food"}},
    {"ExcavateData", 1, goOn, {"excavation"}},
    {"GiftDefinition", 1, goOn, {"gifts"}},
    {"FloatingSeedsData", 0.5f, goOn, {"floating seeds"}},
    {"GuideData", 1, goOn, {"guides"}},
    {"IslandActivityData", 0.2f, goOn, {"island activities"}},
    {"MainActivityData", 0.5f, goOn, {"main-island activities"}},
    // clang-format on
};

// Features join before the game starts.
static std::multimap<std::string_view, Loader>& Joined() {
    // A local static is made at the first call, so Join works from any source file, whichever is
    // initialised first.
    static std::multimap<std::string_view, Loader> loaders;
    return loaders;
}

bool LoadSequence::Join(Loader loader) {
    // The key is a view of the loader's name, so that text must outlive the map, as a literal
    // does. Several loaders may share one name; each is kept.
    Joined().emplace(loader.name, loader);
    return true;
}

std::vector<LoadStep> LoadSequence::Steps() {
    std::vector<LoadStep> all;
    // A copy, since the loop takes out what it has placed and Steps may be called again, as
    // ReadSavesAgain does.
    auto left = Joined();
    for (const auto& [name, weight, waits, loaders] : order) {
        LoadStep& step = all.emplace_back(LoadStep{name, weight, waits, {}});
        for (const char* loader : loaders) {
            auto [first, last] = left.equal_range(loader);
            if (first == last) Log::Error("nobody loads the {}", loader);
            for (auto each = first; each != last; ++each) step.loaders.push_back(each->second);
            // A name goes to the first step that lists it; a second one would find nobody. What
            // remains after the loop is named by no step.
            left.erase(first, last);
        }
    }
    for (const auto& [name, loader] : left)
        Log::Error("\"{}\" is never loaded: no step in game/core/LoadSteps.cpp names it", name);
    return all;
}

void LoadSequence::ReadSavesAgain() {
    std::vector<LoadStep> all = Steps();
    auto at = [&](std::string_view name) {
        return std::find_if(all.begin(), all.end(), [&](const LoadStep& step) { return step.name == name; });
    };
    // From the first up to but without the second: ten steps, "Player Game Data" to "World Map".
    // Both names must stay in the table in this order, and a step put between them is read again
    // too.
    std::vector<LoadStep> saved(at("Player Game Data"), at("Events"));
    saved.push_back(*at("MainActivityData"));
    LoadSequence again(std::move(saved));
    // No frame passes between these calls, so a loader that answers below 1 must get on just by
    // being called again. None of the chosen steps waits.
    while (again.RunFrame() == Loading) {
    }
}

// ---- what the player saved ----

static void LoadPlayer() {
    std::shared_ptr<SaveData_PlayerData> player = TvSaveLoad::LoadPlayerData();
    PlayerShares::Load(player.get());
    // Without a save `player` is null, and the shares above and the managers below are handed that
    // null.
    if (!player) Currencies::SetNewGameData();
    ABMgr::Inst()->InitStaticResources(ABPlayer::Present());
    GPABMgr::Instance()->InitStaticResources();
    Game::Instance()->InitManagersFromPlayer(player.get());
    TravelShares::Load(TvSaveLoad::LoadTravel().get());
}

static void LoadSettings() {
    if (auto settings = TvSaveLoad::LoadSettings()) settings->InitSettingsFromSaveData();
    // Stands outside the check above, so it holds for a player without saved settings too.
    if (KessaryAppConfig::IN_TOBBEL_TEST) Game::Instance()->player->isTobbelEnabled = true;
}

static void LoadObjectDefState() {
    if (auto known = TvSaveLoad::LoadObjectStates()) known->InitObjectDefStateFromSaveData();
}

static void LoadCollectData() {
    CollectShares::Load(TvSaveLoad::LoadCollect().get());
}

static void LoadAudioManager() {
    auto settings = TvSaveLoad::LoadSettings();
    // Without saved settings sound is switched on, while music is left as it is.
    AudioManager::Instance()->SoundToggled(!settings || settings->m_soundOn);
    if (settings) MusicManager::Instance()->MusicToggled(settings->m_musicOn);
}

static const bool joined[]{
    // Needed: an exception from it stops the sequence as Failed, while one from the four below is
    // logged and passed over.
    LoadSequence::Join("player", LoadPlayer, true),
    LoadSequence::Join("settings", LoadSettings),
    LoadSequence::Join("seen objects", LoadObjectDefState),
    LoadSequence::Join("sounds", LoadAudioManager),
    LoadSequence::Join("ingredients and fish", LoadCollectData),
};
