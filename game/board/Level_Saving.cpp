// A level's save: its record, and what others ask of saved levels.
#include "game/board/Level.h"
#include "game/save/records/LevelRecords.h"
#include "game/save/storage/TvSaveLoad.h"

std::shared_ptr<SaveData_Level> Level::GetSaveDataObject() const {
    UNBUILT("the save record of a level");
    return nullptr;
}
std::shared_ptr<SaveData_HomeStats> Level::GetHomeStatsSaveDataObject() const { return data->HomeStats; }

std::shared_ptr<SaveData_Level> Level::LoadSaveFileWithID(const std::string& levelID) {
    const LevelData* row = LevelDataManager::Item(levelID);
    return row ? TvSaveLoad::LoadLevelData(row->SaveKey) : nullptr;
}

bool Level::LevelSaveFileExists(const std::string& levelID) { return StateOfSavedMap(levelID) != SavedMap::Missing; }
void Level::DeleteSaveFileAndBackup(const std::string& levelID) { TvSaveLoad::ClearLevelData(levelID); }

Level::SavedMap Level::StateOfSavedMap(const std::string& levelID) {
    auto saved = LoadSaveFileWithID(levelID);
    if (!saved) return SavedMap::Missing;
    return saved->m_mapVersion == LevelDataManager::LevelData[levelID]->MapVersion ? SavedMap::Current : SavedMap::Outdated;
}
