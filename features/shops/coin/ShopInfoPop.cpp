/*
 * Lists the possible contents of one or several gifts in a dialog over the current one. The ways
 * to open it all end in ShowBoxes, which packs title and gifts into a definition and puts that on
 * the popup stack. When the dialog fills itself it takes the definition back and turns the gifts
 * into lines, one for each layer that can give something.
 */
#include "features/shops/coin/ShopInfoPop.h"

#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "features/gifts/GiftDefinitionManager.h"
#include "features/shops/packs/ShopPieceItem.h"
#include "game/objects/definitions/MatchObjectDefinition.h"

DESCRIBE(ShopInfoPop, rows)

struct ToldBox {
    // Has an empty object name when a gift is told without a box around it.
    Reward box;
    GiftData gift;
};

class ShopInfoDefinition : public ModalDialogDefinition {
public:
    // Both are taken by value and moved in, so the dialog owns its data and the caller's may go
    // before it is shown.
    ShopInfoDefinition(std::string titleName, std::vector<ToldBox> boxes)
        : ModalDialogDefinition("ShopInfoPop"), titleName(std::move(titleName)), boxes(std::move(boxes)) {}
    std::string Words() const override { return titleName; }

    const std::string titleName;
    const std::vector<ToldBox> boxes;
};

static void ShowBoxes(const std::string& title, std::vector<ToldBox> boxes, Callback<> closed) {
    auto told = std::make_shared<ShopInfoDefinition>(title, std::move(boxes));
    told->CloseCallback = std::move(closed);
    PopupManager::Show(told->SetShowOrder(false), PopupAdditionMode::STACK);
}

void ShopInfoPop::Show(const GiftData& gift) { ShowBoxes(gift.Name, {{Reward(""), gift}}, {}); }
void ShopInfoPop::Show(const MatchObjectDefinition& box, Callback<> closed) {
    // One box is the simple case of several, with its own name as the title.
    Show(box.Name(), {Reward(box.PrefabName)}, std::move(closed));
}
void ShopInfoPop::Show(const std::string& titleName, const std::vector<Reward>& boxes, Callback<> closed) {
    std::vector<ToldBox> told;
    // Objects without a definition are left out; the dialog still opens with the rest.
    for (const Reward& box : boxes)
        if (const MatchObjectDefinition* kind = MatchObjectDefinition::Find(box.object))
            told.push_back({box, GiftDefinitionManager::Instance()->GetGiftData(kind->GiftMenuID, *kind)});
    ShowBoxes(titleName, std::move(told), std::move(closed));
}

// For each layer of a gift, in the order of GiftLayer.
static constexpr ShopPieceType pieces[]{
    // The position is the link to the layer: entries 1 and 2 are both shown as Currency. LinesOf
    // runs over this array, so a new layer needs its entry at the same place to be told at all,
    // and gift.layers must be at least as long.
    ShopPieceType::Building,   ShopPieceType::Currency,   ShopPieceType::Currency,      ShopPieceType::Character,
    ShopPieceType::Crop,       ShopPieceType::Ingredient, ShopPieceType::Gift,          ShopPieceType::IslandProduct,
    ShopPieceType::NormalFish, ShopPieceType::RareFish,   ShopPieceType::LegendaryFish, ShopPieceType::Kelp,
    ShopPieceType::Kelp,       ShopPieceType::Ticket,     ShopPieceType::Ticket,
};

struct Line {
    Reward box;  // none but for its first line
    ShopPieceType type;
    GiftData::Layer layer;
};
static std::vector<Line> LinesOf(const std::vector<ToldBox>& boxes) {
    std::vector<Line> lines;
    for (const auto& [box, gift] : boxes) {
        // A single box needs no picture in its line, as the title already names it.
        Reward first = boxes.size() > 1 ? box : Reward("");
        // The exchange gives the box to the first line and leaves an empty one for the others. Two
        // boxes with 3 and 2 filled layers make five lines, of which the first and the fourth show
        // a box. Layers without a count are skipped here, which is why Fill can read the count
        // unchecked.
        for (size_t i = 0; i < std::size(pieces); ++i)
            if (gift.layers[i].count && !gift.layers[i].candidates.empty())
                lines.push_back({std::exchange(first, Reward("")), pieces[i], gift.layers[i]});
    }
    return lines;
}

void ShopInfoPop::Fill() {
    const auto& told = Told<ShopInfoDefinition>();
    Parts(Object()).Text("Title", told.titleName);
    rows->Show(LinesOf(told.boxes), [](Parts row, const Line& line) {
        row.whole.Get<ShopPieceItem>()->InitInfo(line.box.object, line.box.count, *line.layer.count, line.type,
                                                 line.layer.candidates);
    });
    // Comes after the rows are filled, so that a new list begins at its top. The rows must lie
    // inside a ScrollView.
    rows->Object().GetInParents<ScrollView>()->ResetPosition();
}
