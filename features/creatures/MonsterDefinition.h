// A kind of dragon: an object's columns and a dragon's own.
#pragma once

#include "features/creatures/Being.h"

namespace Enums {
// A new type that should show its name also needs a case in GetMonsterTypeLocalizedString.
ENUMERATION(MonsterTypeID, NONE, RANDOM, Normal, Harvester, Builder, Zoomer, Defender, Worker, Trophy, Miner, Attacker,
            Matcher, Bomber, Alchemist, Healer, TreasureHunter)
}

class MonsterDefinition : public BeingDefinition {
public:
    MonsterDefinition() : BeingDefinition(MatchObjectDefinitionType::Monster) {}
    static void LoadMonsterDefs();
    // Gives null when the kind is null or is not a dragon's.
    static const MonsterDefinition* Of(const MatchObjectDefinition* kind) {
        return dynamic_cast<const MonsterDefinition*>(kind);
    }

    Enums::MonsterTypeID MonsterType = Enums::MonsterTypeID::NONE;
    bool Harvests = false;
    // Harvesting divides by its multiplier and building multiplies by its own: with 2, a harvest
    // of 10 seconds takes 5, and a site gains 2 seconds of progress per second.
    float HarvestSpeedMultiplier = 1, BuildSpeedMultiplier = 1;
    int WorkCapacity = 0;  // actions of a rested dragon at home

    std::string InfoPanelHeadlineText() const override;
    std::string GetMonsterTypeLocalizedString() const;

private:
    static constexpr float k_fastSpeedMultiplierOnWalkSpeed = 2;
    void ReadRow(const ExcelRow& row) override;
};
