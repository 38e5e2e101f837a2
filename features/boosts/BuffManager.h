// Boosts that last for a time.
#pragma once

#include "engine/host/Log.h"
#include "game/core/Singletons.h"

namespace Enums {
enum class BuffType : int {
    AddMainFloatingCountByHomeBuild = 5,
    ReduceMainEnergyRecoverTime = 6,
    AddMainMaxEnergyCount = 7
};
}  // namespace Enums

struct BuffDefinitionData {
    int BuffEffect = 0;
};

class BuffManager : public SingletonMgr<BuffManager> {
public:
    void UpdateBuff() { UNBUILT("timed boosts"); }
    bool HasCurBuff(Enums::BuffType kind) const { return false; }  // it runs
    const BuffDefinitionData& GetBuffDefinitionData(Enums::BuffType kind) const {
        static const BuffDefinitionData none;
        return none;
    }
};
