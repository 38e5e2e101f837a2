// Changes the energy of islands: that of the one being played, and that of others in their saves. Also counts what
// floating drops gave today.
#pragma once

#include <string>

#include "game/core/Singletons.h"

class LevelData;
struct SaveData_Level;
struct SaveData_PlayerData;

class EnergyManager : public SingletonMgr<EnergyManager> {
public:
    // ---- the current island; less than nothing to spend ----
    void ChangeCurLevelEnergy(int energyNum);
    void ChangeLevelExtraEnergy(int energyNum);
    void UseEnergy(int energyCount);
    bool CanUseEnergy(int useCount) const;

    // ---- any island; nothing for one that was never saved ----
    // A saved one first gets what came back until now.
    void ChangeEnergy(const std::string& levelName, int energyNum);
    // Known without reading its whole save, which takes long for a full island.
    static bool TakesEnergy(const std::string& levelName);

    // ---- what comes back with time ----
    struct Store {
        int energy = 0;
        int wait = 0;  // seconds until the next point; up to 0, it was due so long ago
    };
    static int RecoverTime(const LevelData& island, int secondsAgo = 0);  // seconds for each point
    static int Most(const LevelData& island, int islandLevel, int secondsAgo = 0);
    // What there is now. Boosts count for as long as they ran.
    static Store Recover(const LevelData& island, int islandLevel, Store store);
    static Store Recover(const LevelData& island, int islandLevel, const SaveData_Level& saved);

    // ---- floating drops: so much a day ----
    static constexpr int MAXMAINREWARDENERGYCOUNT = 200;
    bool IsCanAddMainRewardEnergy() const { return m_CurMainRewardEnergyCount < MAXMAINREWARDENERGYCOUNT; }
    void AddMainRewardEnergyCount(int addValue) { m_CurMainRewardEnergyCount += addValue; }
    void OnResetData();  // a new day

    void OnSave(SaveData_PlayerData& playerData) const;
    void OnLoad(const SaveData_PlayerData& playerData);

private:
    int m_CurMainRewardEnergyCount = 0, m_CurRefreshDay = 0;
};
