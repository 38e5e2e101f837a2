// The short lines that creatures say over their heads.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Enumeration.h"
#include "game/core/tables/UberDictionary.h"

class DrawnObject;

namespace Enums {
ENUMERATION(ShoutCategoryID, EnemyAppear, UserDirect, BattleCry, Hi)
// The templates of the bubbles.
ENUMERATION(ShoutPrefabID, FloatingTextPro_ShoutRed, FloatingTextPro_ShoutYelloPurple)
}  // namespace Enums

class Shouts {
public:
    static void LoadShouts();
    // One of the category's lines, quoted; empty when it has none.
    static std::string GetShout(Enums::ShoutCategoryID category);
    static void Shout(Enums::ShoutCategoryID category, Enums::ShoutPrefabID bubble, DrawnObject& speaker);
    static void Shout(const std::string& text, Enums::ShoutPrefabID bubble, DrawnObject& speaker);

private:
    static inline UberDictionary<Enums::ShoutCategoryID, std::vector<std::string>> ShoutSets{"ShoutSets",
                                                                                             "cs"};  // terms
};
