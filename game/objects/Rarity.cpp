/*
 * Looks up the record of a rarity grade in a fixed table and dresses labels from it. Both ways of
 * finding end in the same scan, and the pointers handed out lead into static storage, so nobody
 * has to delete them. A name is turned into its enum value first, then searched for like any other
 * grade.
 */
#include "game/objects/Rarity.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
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

// On paper these colours can be read only on a ground of their own: a light one for the dark blue, else a dark one.
void RarityRecord::FormatRarityLabel(Label& label) const {
    constexpr Color light{0.89f, 0.88f, 1, 1}, dark{0.29f, 0.169f, 0.082f, 1};
    // The ground follows from the shadow colour, not from the grade. Rare is the one row with the
    // white-ground shadow and so gets the light ground; a new row picks its ground through its
    // last column.
    bool isOnLight = TextShadowColor == Color_RareWhiteBG;
    label.color = TextColor;
    label.effectColor = TextShadowColor;
    if (Sprite* ground = label.Get<Sprite>()) ground->color = isOnLight ? light : dark;
}
