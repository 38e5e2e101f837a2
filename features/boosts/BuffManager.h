// Boosts that last for some hours or weeks, and the table that tells what each gives. They run by the clock, also while
// nobody plays.
//
//     BuffManager::Instance()->AddBuff(Enums::BuffType::AddMainMaxEnergyCount);
#pragma once

#include <string>
#include <vector>

#include "game/core/Singletons.h"
#include "game/core/tables/UberDictionary.h"
#include "game/core/time/SteadyDate.h"

namespace Enums {
// Nothing asks for the others.
ENUMERATION(BuffType, NONE, LVDrawnBuff, ExtraEnergyFly, ExtraWinnower, AccelerationBuild,
            AddMainFloatingCountByHomeBuild, ReduceMainEnergyRecoverTime, AddMainMaxEnergyCount)
}  // namespace Enums

struct BuffDefinitionData {
    std::string BuffDesKey;  // the term of its description
    int BuffEffect = 0;      // seeds, seconds or points of energy
    int BuffDur = 0;         // seconds, unless told otherwise
};

struct BuffData {
    Enums::BuffType m_BuffType = Enums::BuffType::NONE;
    SteadyDate m_Duration;  // its end
    int SecondsLeft() const;
};

class BuffManager : public SingletonMgr<BuffManager> {
public:
    static void LoadConfig();
    static const BuffDefinitionData& GetBuffDefinitionData(Enums::BuffType kind) {
        return m_BuffDefinitionDataList[kind];
    }

    // One that runs, or none.
    const BuffData* GetBuffData(Enums::BuffType kind) const;
    bool HasCurBuff(Enums::BuffType kind) const { return GetBuffData(kind); }
    // Starts it, or makes it longer; 0: by as much as the table says.
    void AddBuff(Enums::BuffType kind, double seconds = 0);

    std::vector<BuffData> BuffDataList;  // in the order in which they began; some may be over

private:
    static inline UberDictionary<Enums::BuffType, BuffDefinitionData> m_BuffDefinitionDataList{"BuffManager",
                                                                                               "BuffDefinitionData"};
};
