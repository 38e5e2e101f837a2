// Changes the energy of islands: that of the one being played, and that of others in their saves. Also counts what
// floating drops gave today.
#pragma once

#include <string>

#include "game/core/Singletons.h"

struct SaveData_PlayerData;

class EnergyManager : public SingletonMgr<EnergyManager> {
public:
    // ---- the current island; less than nothing to spend ----
    void ChangeCurLevelEnergy(int energyNum);
    void ChangeLevelExtraEnergy(int energyNum);
    void UseEnergy(int energyCount);
    bool CanUseEnergy(int useCount) const;

    // ---- any island; nothing for one that was never saved ----
    void ChangeEnergy(const std::string& levelName, int energyNum);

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
