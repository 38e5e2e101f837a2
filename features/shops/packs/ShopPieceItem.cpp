/*
 * Fills one line of a gift box's contents: the picture and name of a kind, how many come, and a
 * cell with picture and chance for every candidate. The shorter InitInfo passes an empty box name
 * to the longer one, which then hides the headline. At the end the line sets its own height from
 * the number of candidates, so InitInfo must run again if they change.
 */
#include "features/shops/packs/ShopPieceItem.h"

#include <cmath>

#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Globals.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/widgets/Rows.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(ShopPieceItem, itemIcon, infoIcon, itemName, itemCount, infoCount, headline, showItems, iconSize, lineHeight,
         lowest)

// A thing of the board, or else a picture.
static constexpr struct {
    // The rows follow the order of ShopPieceType, whose value is the index: Character is 2 and
    // takes "ui|Person". Each row sets just one of the two names. A new type needs its row at the
    // same place.
    const char *object, *picture;
} icons[]{
    {"Post_1", nullptr},
    {"Magic_Coin_2_Root", nullptr},
    {nullptr, "ui|Person"},
    {"Ingredient_Milk", nullptr},
    {"Factory_Grape_1", nullptr},
    {"Post_Gift_1", nullptr},
    {nullptr, "ui|Basket"},
    {nullptr, "fish|Clownfish/Fish_2"},
    {nullptr, "fish|Veiltail/Fish_2"},
    {nullptr, "fish|Dragonfish/Fish_2"},
    {nullptr, "fish|Ingredient_Kelp"},
    {nullptr, "ui|TicketCoin"},
};

void ShopPieceItem::SetItemIconByType(ShopPieceType type) {
    // A type beyond the table keeps the picture that the icon already has.
    if (size_t(type) >= std::size(icons)) return;
    const auto& [object, picture] = icons[size_t(type)];
    if (picture)
        UiAtlasUtils::SetSpriteByAtlas(*itemIcon, picture);
    else if (const MatchObjectDefinition* kind = MatchObjectDefinition::Find(object))
        UiAtlasUtils::SetCreateItemSprite(*itemIcon, kind);
}

std::string ShopPieceItem::ChanceText(float percent) {
    // Whole numbers go without a decimal. The test looks at the exact value, not the rounded one,
    // so 24.96 isn't whole and reads "25.0%".
    return percent == std::floor(percent) ? fmt::format("{:.0f}%", percent) : fmt::format("{:.1f}%", percent);
}

void ShopPieceItem::InitInfo(const RangeI& range, ShopPieceType type, const Chances& chances) {
    InitInfo("", 0, range, type, chances);
}

void ShopPieceItem::InitInfo(const std::string& box, int count, const RangeI& range, ShopPieceType type,
                             const Chances& chances) {
    headline->SetActive(!box.empty());
    if (!box.empty()) {
        UiAtlasUtils::SetCreateItemSprite(*infoIcon, MatchObjectDefinition::Find(box));
        infoCount->SetText("x" + Globals::FormatWithCommas(count));
    }
    SetItemIconByType(type);
    ExtensionUtils::SetSpriteByType(*itemIcon, iconSize, SpriteSizeType::WidthAndHeight);
    itemName->SetTerm(fmt::format("Dialogs/ShopPieceType_{}", int(type)));
    // A range from 3 to 3 reads "3", one from 2 to 5 reads "2-5 ".
    itemCount->SetText(range.Min == range.Max ? std::to_string(range.Min)
                                              : fmt::format("{}-{} ", range.Min, range.Max));

    showItems->Show(chances, [this](Parts cell, const GiftData::Candidate& each) {
        if (const MatchObjectDefinition* kind = MatchObjectDefinition::Find(each.name)) {
            Sprite& icon = cell.Get<Sprite>("Icon");
            UiAtlasUtils::SetCreateItemSprite(icon, kind);
            ExtensionUtils::SetSpriteByType(icon, iconSize, SpriteSizeType::WidthAndHeight);
        } else
            Log::Error("获取def失败：{}", each.name);
        // The chance is written even if the name isn't found, so the list of chances stays
        // complete.
        cell.Text("Chance", ChanceText(each.percent));
    });
    // At least 1, because the next line divides by it. That division rounds up: 7 candidates at 3
    // per line make (7 + 2) / 3 = 3 lines.
    int perLine = std::max(1, showItems->Get<Grid>()->perLine);
    int lines = (int(chances.size()) + perLine - 1) / perLine;
    int above = box.empty() ? 0 : headline->Get<Widget>()->Height();
    // Moves the line down by the height of the headline, or by 0 when there is none.
    itemIcon->Object().Parent()->Get<Widget>()->top = Anchor(1, -above);
    // `lowest` already holds the first line of cells, and each further one adds lineHeight. With
    // 150 and 190, three lines need 450 + 190 - 150 = 490. No candidates would give 40, so the
    // maximum keeps it at 190.
    Get<Widget>()->SetHeight(above + std::max(lowest, lines * lineHeight + lowest - lineHeight));
}
