#include "game/objects/Rarity.h"

#include "engine/ui/Label.h"
#include "game/core/Globals.h"
#include "game/text/ScriptLocalization.h"

static const RarityRecord rarities[] = {
    {RarityID::Common, "Script/Rarity_Common", {0.867f, 0.867f, 0.867f, 1}, RarityRecord::Color_RareBlackBG},
    {RarityID::Uncommon, "Script/Rarity_Uncommon", {0.486f, 1, 0.745f, 1}, RarityRecord::Color_RareBlackBG},
    {RarityID::Rare, "Script/Rarity_Rare", {0.09f, 0, 1, 1}, RarityRecord::Color_RareWhiteBG},
    {RarityID::Epic, "Script/Rarity_Epic", {1, 0.473f, 0, 1}, RarityRecord::Color_RareBlackBG},
    {RarityID::Legendary, "Script/Rarity_Legendary", {1, 0.89f, 0, 1}, RarityRecord::Color_RareBlackBG},
    {RarityID::Mythical, "Script/Rarity_Mythical", {1, 0.375f, 0.79f, 1}, RarityRecord::Color_RareBlackBG},
};

const RarityRecord* RarityRecord::Find(RarityID id) {
    for (const RarityRecord& each : rarities)
        if (each.Rareness == id) return &each;
    return nullptr;
}
const RarityRecord* RarityRecord::Find(const std::string& name) {
    return Find(Globals::GetEnumValue<RarityID>(name, "Rarity"));
}

std::string RarityRecord::Name() const { return ScriptLocalization::Get(m_locKey_Name); }

// A light edge has to part dark letters from a dark bar, so it is wider and lets nothing through.
void RarityRecord::FormatRarityLabel(Label& label) const {
    label.color = TextColor;
    label.effectColor = TextShadowColor;
    bool isLight = TextShadowColor == Color_RareWhiteBG;
    if (isLight) label.effectColor.a = 1;
    float width = label.size * (isLight ? 0.16f : 0.125f);
    label.effectDistance = {width, width};
}
