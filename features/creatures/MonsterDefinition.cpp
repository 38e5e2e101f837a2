/*
 * Fills the dragon definitions from two data tables and words their type for the info panel. A
 * static initialiser joins LoadMonsterDefs to the load sequence, and that hands Load the table
 * names and a factory for empty definitions. ReadRow then turns a row's columns into the fields
 * that the dragon's frame steps read.
 */
#include "features/creatures/MonsterDefinition.h"

#include "game/core/LoadSequence.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/text/ScriptLocalization.h"

using Enums::MonsterTypeID;

void MonsterDefinition::LoadMonsterDefs() {
    Load(
        {"_Data_Monster Definitions", "_Data_Monster Definitions - Event"},
        []() -> std::unique_ptr<BeingDefinition> { return std::make_unique<MonsterDefinition>(); }, "Monster");
}

void MonsterDefinition::ReadRow(const ExcelRow& row) {
    Harvests = row["Harvests"];
    HarvestSpeedMultiplier = row["Harvest Multiplier"];
    WalkSpeed = row["Walk Speed"];
    // Needs WalkSpeed from the line above: a walk speed of 1.5 gives 3, the speed used in a fight.
    FastSpeed = WalkSpeed * k_fastSpeedMultiplierOnWalkSpeed;
    CarrySpeed = row["Carry Speed"];
    MonsterType = row["Type"].Enum<MonsterTypeID>(PrefabName);
    WorkCapacity = row["Work Capacity"];
    // A blank cell keeps the default of 1, so building goes on at normal speed.
    if (row["Build Multiplier"].HasValue()) BuildSpeedMultiplier = row["Build Multiplier"];
    // Whatever the row says: a dragon flies, in front of what it works on.
    constexpr float inFront = -0.5f;
    ZPush = inFront;
    RequiresCellPlacement = false;
    ImmuneToDeathComponent = true;
    freeDrag = true;
}

std::string MonsterDefinition::GetMonsterTypeLocalizedString() const {
    // Just these six types have a text of their own; the others give an empty string.
    switch (MonsterType) {
        case MonsterTypeID::Harvester:
        case MonsterTypeID::Builder:
        case MonsterTypeID::Zoomer:
        case MonsterTypeID::Defender:
        case MonsterTypeID::Worker:
        case MonsterTypeID::Trophy:
            return ScriptLocalization::Get("Script/DragonType_" + ToText(MonsterType));
        default:
            return "";
    }
}

std::string MonsterDefinition::InfoPanelHeadlineText() const {
    std::string headline = MatchObjectDefinition::InfoPanelHeadlineText();
    // A Normal dragon keeps the plain headline of its object.
    return MonsterType == MonsterTypeID::Normal ? headline : headline + " " + GetMonsterTypeLocalizedString();
}

static const bool loads = LoadSequence::Join("dragons", MonsterDefinition::LoadMonsterDefs);
