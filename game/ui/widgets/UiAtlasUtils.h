// Which picture stands for what: board objects, currencies, roles. A picture is named "atlas|drawing".
#pragma once

#include <string>

#include "game/economy/CurrencyID.h"

class MatchObjectDefinition;
class Sprite;
enum class SpriteSizeType : int;
namespace Enums {
enum class BuffType : int;
}

class UiAtlasUtils {
public:
    static void SetSprite(Sprite& sprite, const std::string& atlas, const std::string& name);
    // One that isn't written "atlas|drawing" changes nothing. With `refreshPosition` what is seen of the drawing stands
    // in the middle, however much is empty beside it.
    static void SetSpriteByAtlas(Sprite& sprite, const std::string& entry, bool refreshPosition = false);

    static void SetCommonAtlasUI(Sprite& sprite, const std::string& name) { SetSprite(sprite, "ui", name); }
    static void SetCurrenyAtlasSprite(Sprite& sprite, const std::string& name) { SetSprite(sprite, "ui", name); }
    static void SetKelpAtlasUI(Sprite& sprite, const std::string& name) { SetSprite(sprite, "fish", name); }
    static void SetCoinShopSpirite(Sprite& sprite, int index);  // the packs of the shops
    static void SetCashShopSpirite(Sprite& sprite, int index);

    static void SetCreateItemSprite(Sprite& sprite, const MatchObjectDefinition* definition,
                                    bool refreshPosition = false);
    // Fitted into so many units.
    static void SetCreateItemSpriteByType(Sprite& sprite, const MatchObjectDefinition* definition, float size,
                                          SpriteSizeType type, bool refreshPosition = false);
    // `checkLand`: energy in the colour of the island. One without a picture changes nothing.
    static void SetCurrenySprite(Sprite& sprite, CurrencyID currency, bool checkLand = false);
    static void SetBuffSprite(Sprite& sprite, Enums::BuffType buff);
    static void SetRoleIconSprite(Sprite& sprite, int role);                         // the head
    static void SetRoleIconSprite(Sprite& sprite, const std::string& templateName);  // "Hr_3_1"
    static void SetRoleIconSprite_Half(Sprite& sprite, int role);                    // down to the waist

    static void SetSpriteGrey(Sprite& sprite);
    static void SetSpriteGreyInPanel(Sprite& sprite) { SetSpriteGrey(sprite); }
    static void SetSpriteGreyInPanels(Sprite& sprite) { SetSpriteGrey(sprite); }
};
