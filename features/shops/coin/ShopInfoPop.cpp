#include "features/shops/coin/ShopInfoPop.h"

#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "features/gifts/GiftDefinitionManager.h"
#include "features/shops/packs/ShopPieceItem.h"
#include "game/objects/definitions/MatchObjectDefinition.h"

DESCRIBE(ShopInfoPop, rows)

class ShopInfoDefinition : public ModalDialogDefinition {
public:
    ShopInfoDefinition(std::string titleName, std::vector<Reward> boxes)
        : ModalDialogDefinition("ShopInfoPop"), titleName(std::move(titleName)), boxes(std::move(boxes)) {}
    std::string Words() const override { return titleName; }

    const std::string titleName;
    const std::vector<Reward> boxes;
};

void ShopInfoPop::Show(const MatchObjectDefinition& box, Callback<> closed) {
    Show(box.Name(), {Reward(box.PrefabName)}, std::move(closed));
}
void ShopInfoPop::Show(const std::string& titleName, const std::vector<Reward>& boxes, Callback<> closed) {
    auto told = std::make_shared<ShopInfoDefinition>(titleName, boxes);
    told->CloseCallback = std::move(closed);
    PopupManager::Show(told->SetShowOrder(false), PopupAdditionMode::STACK);
}

// Of each layer of a gift; later ones aren't told.
static constexpr ShopPieceType pieces[]{
    ShopPieceType::Building,   ShopPieceType::Currency,   ShopPieceType::Currency,      ShopPieceType::Character,
    ShopPieceType::Crop,       ShopPieceType::Ingredient, ShopPieceType::Gift,          ShopPieceType::IslandProduct,
    ShopPieceType::NormalFish, ShopPieceType::RareFish,   ShopPieceType::LegendaryFish, ShopPieceType::Kelp,
};

struct Line {
    Reward box;  // none but for its first line
    ShopPieceType type;
    GiftData::Layer layer;
};
static std::vector<Line> LinesOf(const std::vector<Reward>& boxes) {
    std::vector<Line> lines;
    for (const Reward& box : boxes) {
        const MatchObjectDefinition* kind = MatchObjectDefinition::Find(box.object);
        if (!kind) continue;
        Reward first = boxes.size() > 1 ? box : Reward("");
        GiftData gift = GiftDefinitionManager::Instance()->GetGiftData(kind->GiftMenuID, *kind);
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
    rows->Object().GetInParents<ScrollView>()->ResetPosition();
}
