// A line of what a gift box may hold: things of one kind, how many of them come, and the chance of each. It is as high
// as it needs to be. The first line of a box among several shows the box, too. See the template "ShopPieceItem".
#pragma once

#include <string>
#include <vector>

#include "features/gifts/GiftDefinitionManager.h"

class Label;
class Rows;
class Sprite;

ENUMERATION(ShopPieceType, Building, Currency, Character, Crop, Ingredient, Gift, IslandProduct, NormalFish, RareFish,
            LegendaryFish, Kelp, Ticket)

class ShopPieceItem : public Component {
    DESCRIBED(ShopPieceItem, Component)
public:
    using Chances = std::vector<GiftData::Candidate>;
    void InitInfo(const RangeI& range, ShopPieceType type, const Chances& chances);
    // Without a name there is no headline.
    void InitInfo(const std::string& box, int count, const RangeI& range, ShopPieceType type, const Chances& chances);

    static std::string ChanceText(float percent);  // "25%", "33.3%"

private:
    void SetItemIconByType(ShopPieceType type);

    Ref<Sprite> itemIcon, infoIcon;
    Ref<Label> itemName, itemCount, infoCount;
    Ref<SceneObject> headline;  // above the line
    Ref<Rows> showItems;
    float iconSize = 90;
    int lineHeight = 150, lowest = 190;
};
