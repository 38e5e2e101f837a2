// Which picture stands for what: board objects, currencies, roles, boosts.
#pragma once

#include <string>

#include "game/economy/CurrencyID.h"

class MatchObjectDefinition;
class Sprite;

class UiAtlasUtils {
public:
    static void SetSprite(Sprite& sprite, const std::string& atlas, const std::string& name);
    // "atlas|name"
    static void SetSpriteByAtlas(Sprite& sprite, const std::string& entry);
    static void SetCreateItemSprite(Sprite& sprite, const MatchObjectDefinition* definition);
    // `checkLand`: energy in the colour of the island.
    static void SetCurrenySprite(Sprite& sprite, CurrencyID currency, bool checkLand = false);
    static void SetSpriteGrey(Sprite& sprite);
};
