// The grades of rarity, with their names and the colours of their labels.
#pragma once

#include <string>

#include "engine/scene/Enumeration.h"
#include "engine/scene/Vector.h"

class Label;

ENUMERATION(RarityID, NONE, Common, Uncommon, Rare, Epic, Legendary, Mythical, Premium, Event)

struct RarityRecord {
    RarityID Rareness;
    const char* m_locKey_Name;
    Color TextColor, TextShadowColor;

    static const RarityRecord* Find(const std::string& name);  // none for grades without a record
    std::string Name() const;
    void FormatRarityLabel(Label& label) const;
};
