/*
 * Fills a popup with the chain that a given kind belongs to and sizes the plate behind it to fit.
 * Init gathers the list, fills one cell for each kind and marks the given one. EachFrame then
 * hides the popup at the first press that begins after Init.
 */
#include "game/objects/merge/Ui_Component_DrawnChainInfo.h"

#include "engine/ui/Sprite.h"
#include "game/board/InputManager.h"
#include "game/core/ExtensionUtils.h"
#include "game/objects/definitions/DiscoveryChainManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/touch/OnTapBehaviorDefinition.h"
#include "game/ui/widgets/Rows.h"

DESCRIBE(Ui_Component_DrawnChainInfo, items, MaskBg, cellWidth, cellHeight, fixDistance)

void Ui_Component_DrawnChainInfo::EachFrame() {
    // Init sets isFingerUp to false, so a press still held from before doesn't close the popup at
    // once; a frame without a press has to come first.
    if (!InputManager::MainActionDown())
        isFingerUp = true;
    else if (isFingerUp)
        Object().SetActive(false);
}

void Ui_Component_DrawnChainInfo::Init(const MatchObjectDefinition& current) {
    isFingerUp = false;
    std::vector<const MatchObjectDefinition*> chain;
    if (current.ChainObj)
        for (const MatchObjectDefinition* each : current.ChainObj->ChainMatchObjectDefinition()) chain.push_back(each);
    // Crops end with what they bear.
    if (current.HasCategory(CategoryID::Crops) && !chain.empty() && chain.back()->TapBehavior)
        if (const auto* yield = MatchObjectDefinition::Find(chain.back()->TapBehavior->CreateOnTap.Name()))
            chain.push_back(yield);

    // If the chain has kinds but not the current one, find gives the end, reached becomes count +
    // 1 and every cell counts as known. Rows are rounded up: 8 kinds give (8 + 5) / 6 = 2.
    int count = int(chain.size()), index = 0, reached = int(std::ranges::find(chain, &current) - chain.begin()) + 1,
        rows = (count + ColumnCount - 1) / ColumnCount;
    items->Show(chain, [&](Parts cell, const MatchObjectDefinition* kind) {
        ++index;
        Sprite& picture = cell.Get<Sprite>("Icon");
        ExtensionUtils::SetSprite(picture, kind->PrefabName);
        bool isKnown = index <= reached || kind->m_discoveryState != DiscoveryItemStateID::Undiscovered;
        picture.color = isKnown ? Color{} : Color{0.42f, 0.36f, 0.33f, 1};
        // No arrow follows the last kind or the end of a row: of 8 kinds, cells 6 and 8 have none.
        cell.Shown("Arrow", index < count && index % ColumnCount != 0);
        cell.Shown("Current", kind == &current);
        bool isWorth = kind->HasCategory(CategoryID::Currency) && kind->Strength != 0;
        cell.Shown("Worth", isWorth);
        if (isWorth) cell.Text("Worth", fmt::format("+{}", int(kind->Strength)));
    });
    if (Widget* plate = MaskBg ? MaskBg->Get<Widget>() : nullptr) {
        // The width grows only up to one full row. With the default sizes, 8 kinds give 300 * 6 +
        // 60 = 1860 by 340 * 2 + 60 = 740.
        plate->SetWidth(int(cellWidth * float(std::min(count, ColumnCount)) + fixDistance));
        plate->SetHeight(int(cellHeight * float(rows) + fixDistance));
    }
}
