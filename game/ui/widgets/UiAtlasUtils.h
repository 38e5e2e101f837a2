// Which picture stands for what: board objects, currencies, roles. A picture is named "atlas|drawing".
#pragma once

#include <string>

#include "game/economy/CurrencyID.h"

class MatchObjectDefinition;
class Sprite;

class UiAtlasUtils {
public:
    static void SetSprite(Sprite& sprite, const std::string& atlas, const std::string& name);
    // One that isn't written "atlas|drawing" changes nothing.
    static void SetSpriteByAtlas(Sprite& sprite, const std::string& entry);
    static void SetCommonAtlasUI(Sprite& sprite, const std::string& name) { SetSprite(sprite, "ui", name); }
    static void SetCreateItemSprite(Sprite& sprite, const MatchObjectDefinition* definition);
    // `checkLand`: energy in the colour of the island. One without a picture changes nothing.
    static void SetCurrenySprite(Sprite& sprite, CurrencyID currency, bool checkLand = false);
    static void SetRoleIconSprite(Sprite& sprite, int role);       // the head
    static void SetRoleIconSprite_Half(Sprite& sprite, int role);  // down to the waist
    static void SetSpriteGrey(Sprite& sprite);
};
