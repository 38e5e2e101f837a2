// The grades of rarity, with their names and the colours of their labels.
#pragma once

#include <string>

#include "engine/scene/Enumeration.h"
#include "engine/scene/Vector.h"

class Label;

namespace Enums {
ENUMERATION(RarityID, NONE, Common, Uncommon, Rare, Epic, Legendary, Mythical, Premium, Event)
}
using Enums::RarityID;

struct RarityRecord {
    static constexpr Color Color_RareBlackBG{0, 0, 0, 0.554f}, Color_RareWhiteBG{0.863f, 0.863f, 0.863f, 0.557f};

    RarityID Rareness;
    const char* m_locKey_Name;
    Color TextColor, TextShadowColor;

    // None for grades without a record: no rarity, premium and event.
    static const RarityRecord* Find(RarityID id);
    static const RarityRecord* Find(const std::string& name);
    std::string Name() const;
    void FormatRarityLabel(Label& label) const;
    auto operator<=>(const RarityRecord& other) const { return Rareness <=> other.Rareness; }
    bool operator==(const RarityRecord& other) const { return Rareness == other.Rareness; }
};
