// The level being played: its state, energy, timers and save.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/board/LevelData.h"
#include "game/core/Range.h"

class Component_Ui_IsModal;

namespace Enums {
ENUMERATION(LevelStateID, NONE, Playing, Complete, Defeat, Resetting)
}

class Level {
public:
    // Builds the level and enters it as the game's current one; none when its map can't be read.
    static Level* Load(const std::string& levelID);
    explicit Level(const std::string& levelID) : ID(levelID), data(LevelDataManager::LevelData[levelID]) {}

    const std::string ID;
    const LevelData& Data() const { return *data; }
    LevelData& Data() { return *data; }
    Enums::LevelStateID m_state = Enums::LevelStateID::NONE;
    std::vector<Component_Ui_IsModal*> ActivePausers;  // open modal windows
    bool RewardsSavedToFile = false;
    int curLevel = 1;

    void Update() { UNBUILT("playing a level"); }
    void SetState(Enums::LevelStateID state) { m_state = state; }
    void LoadComplete_StartPlaying() { m_state = Enums::LevelStateID::Playing; }
    bool ShouldSimulateLevel() const { return ActivePausers.empty(); }
    bool IsHomeLevel() const { return ID == "Level_Home"; }

    // By the save, compared with the level's row.
    enum class SavedMap { Missing, Outdated, Current };
    static SavedMap StateOfSavedMap(const std::string& levelID) { return SavedMap::Missing; }
    static void DeleteSaveFileAndBackup(const std::string& levelID) {}

    static inline float s_winDeadTileRestorePointsMult = 0;
    static inline std::optional<RangeF> s_speedBonusPointsMutliplierRange;

private:
    LevelData* data;
};
