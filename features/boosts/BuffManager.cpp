#include "features/boosts/BuffManager.h"

#include "game/board/Level.h"
#include "game/core/Moments.h"
#include "game/core/Questions.h"

// What a boost gives on home areas while it runs.
template <Enums::BuffType boost>
static int EffectOf(const Level& level) {
    const BuffManager& boosts = *BuffManager::Instance();
    return level.Data().IsAHomeArea && boosts.HasCurBuff(boost) ? boosts.GetBuffDefinitionData(boost).BuffEffect : 0;
}

static const bool joined[]{
    Moments::LevelPlays.Join("boosts", [](Level&) { BuffManager::Instance()->UpdateBuff(); }),
    Questions::QuickerEnergy.Join("boosts", EffectOf<Enums::BuffType::ReduceMainEnergyRecoverTime>),
    Questions::MoreEnergy.Join("boosts", EffectOf<Enums::BuffType::AddMainMaxEnergyCount>),
};
