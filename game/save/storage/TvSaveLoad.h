// The one way to saved state: every feature saves and loads its record here, by file.
//
//     TvSaveLoad::SaveSettings(SaveData_Settings::GetSaveDataObject());
//     if (auto settings = TvSaveLoad::LoadSettings()) …      // none when nothing was saved
//
// What is given in one call is written together or not at all. Include a record's header to load it.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/host/Log.h"
#include "game/save/records/SaveFields.h"

class Cipher;
class Level;
class LootOrbManager;
struct SaveData_ActivityLevel;
struct SaveData_BringHome;
struct SaveData_Collect;
struct SaveData_DragonBook;
struct SaveData_EggBank;
struct SaveData_HomeStats;
struct SaveData_InnerMetrics;
struct SaveData_Level;
struct SaveData_LevelStats;
struct SaveData_LevelVersion;
struct SaveData_MailDelList;
struct SaveData_MainActivity;
struct SaveData_Map_World;
struct SaveData_ObjectDefState;
struct SaveData_OwnedMonsters;
struct SaveData_PlayerData;
struct SaveData_PurchaseHistory;
struct SaveData_Settings;
struct SaveData_Tutorial;

// Records by file, that are written together; none is left out. They are read on another thread, so they share nothing
// with the live game.
struct SaveFiles : std::vector<std::pair<std::string, std::shared_ptr<const ISyncObject>>> {
    using vector::vector;
};

class TvSaveLoad {
public:
    static constexpr const char* PLAYER = "_playerData";
    static constexpr const char* TUTORIAL = "Tutorial";
    static constexpr const char* OBJECT_STATES = "_ObjectDefState";
    static constexpr const char* METRICS = "_InnerMetrics";
    static constexpr const char* SETTINGS = "_Settings";
    static constexpr const char* COLLECTDATA = "_CollectData";
    static constexpr const char* TravelData = "_TravelData";
    static constexpr const char* MAINACTIVITYKEY = "_MainActivity";
    static constexpr const char* HOME_STATS = "_homeStats";
    static constexpr const char* BRING_HOME = "_BringHome";
    static constexpr const char* MONSTERS = "_ownedMonsters";
    static constexpr const char* WORLD_MAP = "_WorldMap";
    static constexpr const char* DRAGON_BOOK = "DragonBook";
    static constexpr const char* EGG_BANK = "EggBank";
    static constexpr const char* PURCHASE_HISTORY = "PurchaseHistory";
    static constexpr const char* MailDelList = "_MailDelList";
    // A level's file has the save key of its row as name, its statistics the same with this behind it.
    static std::string GetLevelStatsFileName(const std::string& saveKey) { return saveKey + "_stats"; }

    // ---- saving ----

    static void Save(const SaveFiles& saveObjs);
    static void Save(const ISyncObject& data, const std::string& file);
    // What is saved while one lives isn't written at once, but together with all that this frame saves yet.
    class Together {
    public:
        Together() { ++count; }
        ~Together() { --count; }
        Together(const Together&) = delete;

    private:
        friend class TvSaveLoad;
        static inline int count = 0;
    };
    // Clears the file that it is given for, together with what else is saved.
    static std::shared_ptr<const ISyncObject> Nothing();

    // The records that are always saved together, built from the live game. Features add theirs in Moments::Saving.
    static SaveFiles GetEssentialSaveObjects();
    static void SaveEssentials() { Save(GetEssentialSaveObjects()); }
    // With the essential files, the level and its statistics.
    static void SaveLevel(const Level& level);
    static void SaveCamp(const Level& camp);  // and the statistics of the home
    // The current level, written in the background; on the world map what is always saved.
    static void AutoSaveLevel();

    static void SaveLevelData(const ISyncObject& data, const std::string& saveKey) { Save(data, saveKey); }
    static void SaveLevelStats(const ISyncObject& data, const std::string& saveKey) {
        Save(data, GetLevelStatsFileName(saveKey));
    }
    static void SaveHomeStats(const ISyncObject& data) { Save(data, HOME_STATS); }
    static void SavePlayerData(const ISyncObject& data) { Save(data, PLAYER); }
    static void SaveMonsters(const ISyncObject& data) { Save(data, MONSTERS); }
    static void SaveBringHomeData(const ISyncObject& data) { Save(data, BRING_HOME); }
    static void SaveMetrics(const ISyncObject& data) { Save(data, METRICS); }
    static void SaveObjectStates(const ISyncObject& data) { Save(data, OBJECT_STATES); }
    static void SaveSettings(const ISyncObject& data) { Save(data, SETTINGS); }
    static void SaveMailDelList(const ISyncObject& data) { Save(data, MailDelList); }
    static void SaveTravel(const ISyncObject& data) { Save(data, TravelData); }
    static void SaveTutorial(const ISyncObject& data) { Save(data, TUTORIAL); }
    static void SaveWorldMap(const ISyncObject& data) { Save(data, WORLD_MAP); }
    static void SaveDragonBook(const ISyncObject& data) { Save(data, DRAGON_BOOK); }
    static void SaveMainActivityData(const ISyncObject& data) { Save(data, MAINACTIVITYKEY); }

    // ---- loading ----

    // None when nothing was saved, or when it can't be read. Where going on without it would cost the player's
    // progress, the latter throws.
    template <class R>
    static std::shared_ptr<R> Load(const std::string& file) {
        const TvSyncObject& data = Stored(file);
        auto record = std::make_shared<R>();
        return !data.IsEmpty() && Import(*record, data, file) ? record : nullptr;
    }
    // Only what others keep in the record.
    template <class R>
    static TvSyncObject LoadOthers(const std::string& file) {
        TvSyncObject others;
        R::fields.CarryOthers(Stored(file), others);
        return others;
    }
    // Of a file that the game can't do without: how its record is read, which throws when it is none. That is tried
    // before anything is loaded, so that the player is offered the copy in its place.
    using Reading = std::function<void(const TvSyncObject&)>;
    static bool Require(const char* file, Reading read);
    template <class R>
    static bool Require(const char* file) {
        return Require(file, [](const TvSyncObject& data) { R().Import(data); });
    }
    static bool IsSound(const std::string& file, const TvSyncObject& data);
    // What is stored of it was no such record; its next save keeps that under another name.
    static bool IsDamaged(const std::string& file);

    template <class R = SaveData_PlayerData>
    static auto LoadPlayerData() {
        return Load<R>(PLAYER);
    }
    template <class R = SaveData_OwnedMonsters>
    static auto LoadMonsters() {
        return Load<R>(MONSTERS);
    }
    template <class R = SaveData_BringHome>
    static auto LoadBringHomeData() {
        return Load<R>(BRING_HOME);
    }
    template <class R = SaveData_InnerMetrics>
    static auto LoadMetrics() {
        return Load<R>(METRICS);
    }
    template <class R = SaveData_ObjectDefState>
    static auto LoadObjectStates() {
        return Load<R>(OBJECT_STATES);
    }
    template <class R = SaveData_Settings>
    static auto LoadSettings() {
        return Load<R>(SETTINGS);
    }
    template <class R = SaveData_MailDelList>
    static auto LoadMailDelList() {
        return Load<R>(MailDelList);
    }
    template <class R = SaveData_ActivityLevel>
    static auto LoadTravel() {
        return Load<R>(TravelData);
    }
    template <class R = SaveData_Map_World>
    static auto LoadWorldMap() {
        return Load<R>(WORLD_MAP);
    }
    template <class R = SaveData_DragonBook>
    static auto LoadDragonBook() {
        return Load<R>(DRAGON_BOOK);
    }
    template <class R = SaveData_MainActivity>
    static auto LoadMainActivityData() {
        return Load<R>(MAINACTIVITYKEY);
    }
    template <class R = SaveData_Collect>
    static auto LoadCollect() {
        return Load<R>(COLLECTDATA);
    }
    template <class R = SaveData_HomeStats>
    static auto LoadHomeStats() {
        return Load<R>(HOME_STATS);
    }
    template <class R = SaveData_Level>
    static auto LoadLevelData(const std::string& saveKey) {
        return Load<R>(saveKey);
    }
    template <class R = SaveData_LevelStats>
    static auto LoadLevelStats(const std::string& saveKey) {
        return Load<R>(GetLevelStatsFileName(saveKey));
    }
    // Never none: a new one is saved at once.
    template <class R = SaveData_Tutorial>
    static auto LoadTutorial() {
        auto record = Load<R>(TUTORIAL);
        if (!record) SaveTutorial(*(record = std::make_shared<R>()));
        return record;
    }
    // Reading these records restores their features.
    template <class R = SaveData_EggBank>
    static void LoadEggBank() {
        Load<R>(EGG_BANK);
    }
    template <class R = SaveData_PurchaseHistory>
    static void LoadPurchaseHistory() {
        Load<R>(PURCHASE_HISTORY);
    }
    // What is owed to a level; its own manager keeps it.
    template <class Manager = LootOrbManager>
    static auto LoadBringHomeData(const std::string& levelName) {
        return Manager::GetLootorb(levelName);
    }
    // The version of the map with which the level was saved; 0 when it wasn't.
    template <class Version = SaveData_LevelVersion, class R = SaveData_Level>
    static Version LoadLevelVersion(const std::string& levelId) {
        Version version;
        if (auto level = LoadLevelData<R>(SaveKeyOf(levelId)))
            version.version = level->m_mapVersion;
        else
            Log::Error("Tried to load level version for empty file: {}", levelId);
        return version;
    }

    // ---- clearing ----

    static bool HasGameData(const std::string& file);
    static void ClearGameData(const std::string& file);
    static void ClearLevelData(const std::string& levelId);  // its statistics stay
    static void ClearBringHomeData() { ClearGameData(BRING_HOME); }
    static void ClearTutorialData() { ClearGameData(TUTORIAL); }
    static void ForceDeleteCorruptedFile(const std::string& levelID);  // a protected one too

    // ---- how files are stored: the large ones compressed and enciphered, all as Base64 ----

    static bool IsZipData(std::string_view file);
    static std::string Encode(std::string_view file, const std::string& json);
    static std::optional<std::string> Decode(std::string_view file, const std::string& text);  // none when damaged
    // The same for any account's.
    static std::optional<std::string> Decode(std::string_view file, const std::string& text, const Cipher& account);
    static std::string EncodeDataBase(const std::string& text);
    static std::optional<std::string> DecodeDataBase(const std::string& text);
    static std::string EncodeStr(const std::string& text);
    static std::optional<std::string> DecodeStr(const std::string& text);

    // ---- saves from before the database ----

    static bool IsMigrated();  // something was stored in the database; throws when it can't be read
    static bool HasDbFile();
    // Moves them in, unless that was done. Tells whether the game can go on.
    static void MigrateAllSaveFilesToSyncManager(std::function<void(bool)> callback);

private:
    static const TvSyncObject& Stored(const std::string& file);
    static bool Import(ISyncObject& record, const TvSyncObject& data, const std::string& file);
    static std::string SaveKeyOf(const std::string& levelId);
    static SaveFiles RecordsOf(const Level& level);
    enum Haste { Now, InBackground };
    static void Write(const SaveFiles& files, Haste haste);
};
