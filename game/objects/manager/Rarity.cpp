/*
 * Keeps one fixed record for each grade from Common to Mythical and finds it by name: the name
 * becomes a RarityID, and a scan of the table returns a pointer into static data, so callers own
 * nothing and may keep it.
 */
#include "game/objects/manager/Rarity.h"

#include "engine/ui/Label.h"
#include "game/core/Globals.h"
#include "game/text/ScriptLocalization.h"

// Rare has the darkest text colour here and takes the light effect colour; the others take the
// dark one.
static constexpr Color onDark{0.13f, 0.11f, 0.18f, 1}, onLight{1, 0.98f, 0.94f, 1};
static const RarityRecord rarities[] = {
    {RarityID::Common, "Script/Rarity_Common", {0.85f, 0.85f, 0.85f, 1}, onDark},
    {RarityID::Uncommon, "Script/Rarity_Uncommon", {0.55f, 0.85f, 0.35f, 1}, onDark},
    {RarityID::Rare, "Script/Rarity_Rare", {0.2f, 0.45f, 0.85f, 1}, onLight},
    {RarityID::Epic, "Script/Rarity_Epic", {1, 0.62f, 0.25f, 1}, onDark},
    {RarityID::Legendary, "Script/Rarity_Legendary", {1, 0.86f, 0.3f, 1}, onDark},
    {RarityID::Mythical, "Script/Rarity_Mythical", {1, 0.55f, 0.75f, 1}, onDark},
};

const RarityRecord* RarityRecord::Find(const std::string& name) {
    RarityID id = Globals::GetEnumValue<RarityID>(name, "Rarity");
    for (const RarityRecord& each : rarities)
        if (each.Rareness == id) return &each;
    return nullptr;
}

std::string RarityRecord::Name() const { return ScriptLocalization::Get(m_locKey_Name); }

void RarityRecord::FormatRarityLabel(Label& label) const {
    label.color = TextColor;
    label.effectColor = TextShadowColor;
}
