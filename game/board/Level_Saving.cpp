// A level's save: its record, and what others ask of saved levels.
#include "engine/host/Log.h"
#include "engine/scene/Scene.h"
#include "game/board/Board.h"
#include "game/board/CameraManager.h"
#include "game/board/Level.h"
#include "game/board/MapData.h"
#include "game/core/Game.h"
#include "game/objects/DrawnObject.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/records/Shares.h"
#include "game/save/storage/TvSaveLoad.h"

// Turns the running level into a save record, and answers questions about levels that exist only
// as files. Saved levels are reached by level id, which the level table translates into a save
// key; several islands may share one key, so a loaded record can belong to another island. Some
// methods load a record, change one part and write it back, and where the level is also running,
// its live state has to be changed too, or its next save would undo the edit. The last part moves
// an old home save onto a taller map.
static constexpr const char* decorationIsland = ConstUtils::Level_Hask;

std::shared_ptr<SaveData_Level> Level::GetSaveDataObject() const {
    // Only reported: the record is still built and returned.
    if (!data->Saves) Log::Error("Requesting Save Data Object for level that does not save: {}", ID);
    Scene::RunStarted();  // what this frame has made is on the board, too
    auto record = std::make_shared<SaveData_Level>();
    record->m_LevelName = ID;
    record->m_mapVersion = data->MapVersion;
    record->m_currentExp = curExp;
    record->m_CurLevel = curLevel;

    // The board and the camera manager must still exist, since both are read without a test.
    const Board& board = *Board::Instance();
    record->m_boardData = board.GetSaveDataObject();
    record->m_drawnObjectsData = DrawnObject::GetSaveDataForAllDrawnObjects();
    // What can't be shown for want of its definition is the player's all the same.
    record->m_drawnObjectsData.insert(record->m_drawnObjectsData.end(), board.UnknownObjects().begin(),
                                      board.UnknownObjects().end());
    record->m_cameraData = CameraManager::Instance()->GetSaveDataObject();
    for (const auto& goal : data->AllStarGoals()) record->m_goals.push_back(goal->GetSaveDataObject());
    record->m_playTimeData = m_playerTime.GetSaveDataObject();
    record->m_rewardsSavedToFile = RewardsSavedToFile;
    record->m_levelComplete = LevelComplete;
    if (data->IsProgressActivityLevel()) record->m_ProgressActivityRoleID = m_progressActivityRoleID;

    record->m_LevelEnergy = m_CurLevelEnergy;
    // The moment of saving is stored, with the seconds still to wait beside it, rather than the
    // end of the countdown. RestoreEnergy works from this record when the level comes back.
    record->m_EnergyRecoverTimer = TimeStamp::Current().GetSaveDataObject();
    record->m_LeftRecoverTime = energyLeftTime;
    record->m_BagCapcity = curBagCapcity;
    record->m_FishBoxCapcity = curFishBoxCapcity;
    record->m_WallPaperIDList = m_WallPaperIDList;
    record->m_ChargeIslandFogIDList = m_ChargeIslandFogIDList;
    if (missions) record->m_missionData = *missions;
    record->BagDrawnDataList = bag.content;
    // Building this record can also write the file of another island.
    SaveExtraMissions();
    // The save file may be shared, so what other islands keep under this key goes along with the
    // record.
    record->others = TvSaveLoad::LoadOthers<SaveData_Level>(data->SaveKey);
    LevelShares::Save(*record, *this);
    return record;
}

// Returns the very object the level's row holds, made at the first call and refilled at each later
// one. Whoever keeps the pointer sees the new numbers. Levels that are no home area get null.
std::shared_ptr<SaveData_HomeStats> Level::GetHomeStatsSaveDataObject() const {
    if (!data->IsAHomeArea) {
        Log::Error("Trying to save Home Stats, but this isn't a home level.");
        return nullptr;
    }
    if (!data->HomeStats) data->HomeStats = std::make_shared<SaveData_HomeStats>();
    SaveData_HomeStats& stats = *data->HomeStats;
    stats.m_dragonPower = DrawnObject::TotalDragonPower;
    Board::Instance()->SetLandHealthStats(stats.m_unhealedLand, stats.m_healedLand, stats.m_fogTilesLeft);
    stats.m_runningScore = curExp;
    stats.m_starsEarned = data->GoalsCompleteInAllChains();
    return data->HomeStats;
}

// ---- saved levels ----

std::shared_ptr<SaveData_Level> Level::LoadSaveFileWithID(const std::string& levelID) {
    // An unknown id gives null, just like a level without a save.
    const LevelData* row = LevelDataManager::Item(levelID);
    return row ? TvSaveLoad::LoadLevelData(row->SaveKey) : nullptr;
}

// A save made for an outdated map counts as existing, too.
bool Level::LevelSaveFileExists(const std::string& levelID) { return StateOfSavedMap(levelID) != SavedMap::Missing; }
void Level::DeleteSaveFileAndBackup(const std::string& levelID) { TvSaveLoad::ClearLevelData(levelID); }

Level::SavedMap Level::StateOfSavedMap(const std::string& levelID) {
    auto saved = LoadSaveFileWithID(levelID);
    if (!saved) return SavedMap::Missing;
    // Before the version was saved there was one map only.
    const int version = saved->m_mapVersion;
    // The row can be used without a test, because a record was loaded only if the id has one. A
    // saved version of 2 against 3 in the table is Outdated; -1 passes as Current.
    return version == -1 || version == LevelDataManager::LevelData[levelID]->MapVersion ? SavedMap::Current
                                                                                        : SavedMap::Outdated;
}

std::shared_ptr<SaveData_Mission> Level::GetSaveData_Mission(const std::string& levelName) {
    // The record already loaded is preferred, and the file is read only when that one is missing
    // or names another level.
    auto loaded = SaveData_Level::CurrentLoadedData;
    if (!loaded || loaded->m_LevelName != levelName) loaded = LoadSaveFileWithID(levelName);
    // Islands that take turns share a place.
    bool isItsOwn = loaded && (loaded->m_LevelName.empty() || loaded->m_LevelName == levelName);
    // A record without a name is accepted as the level's own. The caller gets a copy, so changing
    // it does not alter the loaded record.
    return isItsOwn && loaded->m_missionData ? std::make_shared<SaveData_Mission>(*loaded->m_missionData) : nullptr;
}

// Copies the missions of a small town that is also a Hask house into the save of decorationIsland.
// Without such a save nothing is written, as none is created here.
void Level::SaveExtraMissions() const {
    if (!IsSmallTown() || !IsHaskHouse()) return;
    auto island = LoadSaveFileWithID(decorationIsland);
    if (!island) return;
    // Having no missions clears those saved there, so the two islands agree.
    island->m_missionData = missions ? std::optional(*missions) : std::nullopt;
    TvSaveLoad::SaveLevelData(*island, LevelDataManager::LevelData[decorationIsland]->SaveKey);
}

// Notes a paid fog group both in the running level and in the file, each group once. Without a
// file only the running level, if it is this one, remembers it.
void Level::RecordChargeIslslad(const std::string& levelName, FogGroupID fogID) {
    auto add = [fogID](std::vector<FogGroupID>& paid) {
        if (std::find(paid.begin(), paid.end(), fogID) == paid.end()) paid.push_back(fogID);
    };
    // Its next save holds what the living level knows.
    if (Level* level = Game::CurrentLevel(); level && level->ID == levelName) add(level->m_ChargeIslandFogIDList);
    auto saved = LoadSaveFileWithID(levelName);
    if (!saved) return;
    add(saved->m_ChargeIslandFogIDList);
    TvSaveLoad::SaveLevelData(*saved, LevelDataManager::LevelData[levelName]->SaveKey);
}

// ---- the home's map grew by rows at its foot when more land came for sale ----

// How many rows of cells the saved fog has; 0 without any.
static size_t SavedRows(const SaveData_Level& saved) {
    // The map is stored by column, [x][y], so the length of the first column is the number of
    // rows.
    const auto& fog = saved.m_boardData ? saved.m_boardData->m_fogMapData : std::nullopt;
    return fog && !fog->m_fogGroupIDMap.empty() ? fog->m_fogGroupIDMap[0].size() : 0;
}

bool Level::NeedsMigrationForPremiumLand(const std::string& levelId, const SaveData_Level& saved) {
    return IsHomeLevel(levelId) && SavedRows(saved) == 25;
}

bool Level::DoesSaveFileHasPremiumLand(const std::string& levelID) {
    if (!IsHomeLevel(levelID)) return false;
    auto saved = LoadSaveFileWithID(levelID);
    return saved && SavedRows(*saved) == 35;
}

// Needs a save with fog data, which NeedsMigrationForPremiumLand ensures by asking for 25 rows. On
// a map of 35 rows the shift is 35 - 25 = 10, and a cell at y 3 moves to 13. Afterwards the rows
// match the map, so a second run changes nothing.
void Level::MigrateCampForPremiumLand(SaveData_Level& saved, const MapData& mapData) {
    int shift = mapData.m_heightInCells - int(SavedRows(saved));
    if (shift <= 0) return;
    auto& columns = saved.m_boardData->m_fogMapData->m_fogGroupIDMap;
    for (size_t x = 0; x < columns.size(); ++x) {
        std::vector<FogGroupID> added;
        for (int y = 0; y < shift; ++y) {
            // The new rows take their fog groups from the map itself; a cell without a fog tile
            // gets NONE.
            const TiledTile* tile = mapData.Fog().Get(int(x), y);
            added.push_back(tile ? tile->FogGroup : FogGroupID::NONE);
        }
        // Row 0 is at the foot, so the new rows go in front and each old row moves up by the same
        // shift as the cells below.
        columns[x].insert(columns[x].begin(), added.begin(), added.end());
    }
    for (SaveData_Cell& cell : saved.m_boardData->m_cellsData) cell.m_yIndex += shift;
    // Objects are saved with world positions, not cell indices, so the board converts the shift
    // first. An object without a position is left as it is.
    Vec2 offset = Board::Instance()->MapGridToWorld(0, float(shift));
    for (const auto& object : saved.m_drawnObjectsData)
        if (object->m_position) *object->m_position += Vec3(offset);
    Log::Info("Migrated old camp data for premium land");
}
