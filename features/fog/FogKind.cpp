/*
 * Holds the table that tells for a fog goal which tile and label to use, when the area is seen,
 * which badges it shows, how it opens and in what currency it is paid. FogKind::Of picks the row,
 * and callers keep a pointer to it, which stays valid because the rows are static.
 */
#include "features/fog/FogKind.h"

#include "features/fog/CloudDungeon.h"
#include "game/goals/Goal.h"

static constexpr const char* plain = "FloatingTextPro_Fog_Goal";

using enum GameActionTypeID;
// The values are given by position, so a new row must keep the order. Of compares the first one
// with the goal's type, and the first match wins.
static constexpr FogKind kinds[] = {
    {DragonPower, "Fog_Purple", plain, FogKind::BesideLand, FogKind::WhatToMake, FogKind::Tap, CurrencyID::NONE},
    {PremiumLand, "Fog_Gold", plain, FogKind::Always, FogKind::WhatToMake, FogKind::Purchase, CurrencyID::NONE},
    {PremiumLand2, "Fog_Gold", plain, FogKind::Always, FogKind::WhatToMake, FogKind::Purchase, CurrencyID::NONE},
    {PremiumLand3, "Fog_Gold", plain, FogKind::Always, FogKind::WhatToMake, FogKind::Purchase, CurrencyID::NONE},
    {Winnower, "Fog_Winnower", plain, FogKind::BesideLand, FogKind::LevelToReach, FogKind::Tap, CurrencyID::Winnower},
    {ChargeIsland, "Fog_Winnower", plain, FogKind::BesideLand, FogKind::LevelToReach, FogKind::Island,
     CurrencyID::NONE},
    {GetNewMeitrial, "Fog_Winnower", "FloatingTextPro_Fog_Goal_CreatDrawn", FogKind::BesideLand, FogKind::WhatToMake,
     FogKind::Tap, CurrencyID::NONE},
    {Sun, "Fog_Winnower", plain, FogKind::AfterOthers, FogKind::LevelToReach, FogKind::Itself, CurrencyID::Sun},
    {Level, "Fog_Winnower", plain, FogKind::BesideLand, FogKind::LevelToReach, FogKind::Itself, CurrencyID::NONE},
    {UnlockBuild, "Fog_Winnower", "FloatingTextPro_Fog_Goal_UnlockBuild", FogKind::BesideLand, FogKind::WhatToBuild,
     FogKind::Wait, CurrencyID::NONE},
};
// Stands outside the table because it is chosen by the fog group and not by a goal.
static constexpr FogKind byKey{GameActionTypeID::CloudDungeon,
                               "Fog_Cloud_Dungeon",
                               "FloatingTextPro_CloudDungeon_Fog_Goal",
                               FogKind::BesideLand,
                               FogKind::WhatToMake,
                               FogKind::Key,
                               CurrencyID::NONE};

const FogKind* FogKind::Of(FogGroupID group, const Goal* goal) {
    // Asked first, so that key fog is found even when the goal is null.
    if (::CloudDungeon::IsCloudDungeonFogId(group)) return &byKey;
    const FogKind* found = std::find_if(std::begin(kinds), std::end(kinds),
                                        [&](const FogKind& each) { return goal && each.goal == goal->GoalType; });
    // A null goal or an unlisted type ends here with nullptr, and LayFog then lays no fog for that
    // group.
    return found == std::end(kinds) ? nullptr : found;
}
