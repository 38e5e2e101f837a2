// Tells the odds of what a chest holds, or a mystery of a shop. It is there only where a setting asks for it.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "game/core/tables/Range.h"

class LootTable;
class MatchObjectDefinition;

namespace Enums {
ENUMERATION(LootInfoType, VICTORY_CHEST_1, VICTORY_CHEST_2, VICTORY_CHEST_3, GACHA_SMALL, GACHA_MEDIUM, GACHA_LARGE,
            GACHA_EXTRA_LARGE, MIREN_MYSTERY_ITEM, EGG_BANK_MYSTERY_ITEM, GENERIC)
}

class Component_Ui_LootInfoButton : public Component {
    DESCRIBED(Component_Ui_LootInfoButton, Component)
public:
    Enums::LootInfoType Type = Enums::LootInfoType::GENERIC;

    // What it is about, unless its type tells.
    void SetObject(const MatchObjectDefinition& kind);
    struct Candidate {
        const MatchObjectDefinition* kind;
        int weight;
        RangeI count;
    };
    void SetMystery(std::string header, const std::vector<Candidate>& candidates);
    void ShowLootInfo();

    // Whoever knows what a type stands for, tells it each time.
    using Teller = std::function<void(Component_Ui_LootInfoButton& button)>;
    static bool Join(Enums::LootInfoType type, Teller teller);

    static std::string OddsOf(const MatchObjectDefinition& kind);  // none of what a tap doesn't open

protected:
    void Started() override;

private:
    std::string _header, _body;
};
