/*
 * Fills a dialog from the data of the lottery in its definition: a chip with the chance of each
 * quality, the lines that describe it, then a row for each suit with its items. A click on an item
 * opens a panel of its own. Without data the dialog is left as it was.
 */
#include "features/rewards/lottery/LotteryDetailPanel.h"

#include <algorithm>

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "features/decoration/HomeTownBagPanel.h"
#include "features/rewards/lottery/LotteryTables.h"
#include "features/rewards/lottery/LotteryUtil.h"
#include "game/core/ExtensionUtils.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(LotteryDetailPanel, chances, suits)

static void ShowItem(Parts item, const MatchObjectDefinition& kind) {
    item.Is(kind.PrefabName);
    UiAtlasUtils::SetCreateItemSpriteByType(item.Get<Sprite>("Icon"), &kind, 150, SpriteSizeType::WidthAndHeight);
    item.Shown("Taken", LotteryUtil::IsKnown(kind));
    // The click keeps a reference to the definition, not a copy, so the definition has to outlive
    // the row.
    item.OnClick("", [&kind] { LotteryItemPanel::OnShow(kind); });
}

void LotteryDetailPanel::Fill() {
    const LotteryInfoData* data = Told<LotteryDetailDefinition>().lottery.Data();
    if (!data) return;
    const Parts parts(Object());
    // The quality gives name and colour, but the chance goes by position. With qualities 0, 2, 3
    // the third chip reads Category_4 and asks for PercentOf(2), so index has to step on once for
    // each chip.
    chances->Show(data->qualities, [&, index = size_t(0)](Parts chip, int quality) mutable {
        const std::string name =
            ScriptLocalization::Get(fmt::format("Dialogs/HomeDecoration/Category_{}", quality + 1));
        chip.Text("Text", fmt::format("{}: {}%", name, data->PercentOf(index++)));
        chip.whole.Get<Sprite>()->color = LotteryUtil::ColorOf(quality);
    });

    std::string lines;
    for (const std::string& term : data->descriptions)
        if (!term.empty()) lines += (lines.empty() ? "" : "\n") + ScriptLocalization::Get(term);
    parts.Text("Lines", lines);

    std::vector<const LotterySuitData*> shown = data->GetLotterySuitDatas();
    // The highest suitTypeID comes first, and suits of the same type keep the order they came in.
    std::ranges::stable_sort(shown, std::greater(), [](const LotterySuitData* suit) { return suit->suitTypeID; });
    suits->Show(shown, [&](Parts row, const LotterySuitData* suit) {
        row.Term("Name/Text", suit->suitName);
        row.Get<Sprite>("Name").color = LotteryUtil::ColorOf(suit->suitTypeID);
        row.Get<Rows>("Items").Show(suit->GetSuitItems(), [](Parts item, const LotterySuitItemData* each) {
            ShowItem(item, *MatchObjectDefinition::Find(each->prefabName));
        });
    });
}
