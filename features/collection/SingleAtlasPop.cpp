/*
 * Shows the chains of one activity, taken from the last page of the book, and passes the player's
 * confirmation on to the call-backs.
 */
#include "features/collection/SingleAtlasPop.h"

#include "features/collection/AtlasInfoItem.h"
#include "features/collection/AtlasRedUtils.h"
#include "game/ui/widgets/JumpScrollView.h"

DESCRIBE(SingleAtlasPop, uiTable)

void SingleAtlasPop::Fill() {
    auto chains = AtlasRedUtils::pages.back().ChainsOn(Told<SingleAtlasDefinition>().typeName);
    if (chains.empty()) Log::Error("获取图鉴信息失败");
    SceneObject* first = nullptr;
    uiTable->Show(chains, [&](Parts row, const DiscoveryChain* chain) {
        auto& item = *row.whole.Get<AtlasInfoItem>();
        item.InitInfo(*chain);
        // Remembers the first row with a red mark; the jump waits until the rows are all filled.
        if (!first && item.haveRed) first = &row.whole;
    });
    if (first) first->GetInParents<JumpScrollView>()->CenterJump(*first);
}

void SingleAtlasPop::OnClickSure() {
    auto& told = Told<SingleAtlasDefinition>();
    // A dialog that refuses to close reports nothing.
    if (!Close()) return;
    told.ConfirmCallback();
    told.CloseCallback();
}
