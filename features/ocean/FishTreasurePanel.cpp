/*
 * Shows the treasure panel of one species: its title, the goal, a picture of the closed chest or
 * of what it held, and the steps of its chain. Open stores the chain of the given kind before it
 * opens the view, and Fill draws everything from that chain. Whether the last step has been
 * discovered decides between the two sets of texts and pictures.
 */
#include "features/ocean/FishTreasurePanel.h"

#include "engine/text/Text.h"
#include "engine/ui/Sprite.h"
#include "features/collection/AtlasInfoItem.h"
#include "features/collection/AtlasRedUtils.h"
#include "game/core/ExtensionUtils.h"
#include "game/objects/definitions/DiscoveryChainManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/panels/UIUtil.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(FishTreasurePanel, fishTreasureAtlasInfo)

void FishTreasurePanel::Open(const MatchObjectDefinition& first) {
    auto* panel = dynamic_cast<FishTreasurePanel*>(UIUtil::GetNormalUIPanel(ConstUtils::FishTreasurePanel));
    // Without a chain nothing is stored or opened, so the panel keeps the species it had.
    if (!panel || !first.ChainObj) return;
    panel->discoveryChain = first.ChainObj;
    UIUtil::OpenView(panel);
}

void FishTreasurePanel::Fill() {
    if (!discoveryChain) return;
    const std::vector<MatchObjectDefinition*> kinds = discoveryChain->ChainMatchObjectDefinition();
    // The first and last kinds are read below, which an empty list does not have.
    if (kinds.empty()) return;
    // The chest opens with the last step, though an earlier one was never met, as when it came out of a parcel.
    const bool isOpen = AtlasRedUtils::IsItemDiscoverd(kinds.back());
    // Puts the name of the species into a translated sentence. The name is copied into the lambda
    // once and serves all the texts.
    auto tell = [name = kinds.front()->ChainName()](const char* term) {
        return Text::Format(ScriptLocalization::Get(term), name);
    };
    Parts nodes = *dialog;
    nodes.Text("Title", tell(isOpen ? "Script/Trophy" : "Script/Sunken treasure"));
    nodes.Text("Goal", isOpen ? kinds.back()->DescriptionShort_Base() : tell("Script/Synthetic Ultimate"));
    nodes.Text("Text", tell(isOpen ? "Script/Exchange Creatures" : "Script/Treasure"));
    const std::string& last = kinds.back()->PrefabName;
    // Replaces the step at the end of the name: "Fish\FishNormal_1_5" gives
    // "Fish\FishNormal_1_SouvenirBox" while closed and "Fish\FishNormal_1_Souvenir" once open.
    const std::string find = last.substr(0, last.rfind('_')) + (isOpen ? "_Souvenir" : "_SouvenirBox");
    UiAtlasUtils::SetCreateItemSpriteByType(nodes.Get<Sprite>("Chest"), MatchObjectDefinition::Find(find), 230,
                                            SpriteSizeType::WidthAndHeight);
    fishTreasureAtlasInfo->InitInfo(*discoveryChain);
    // The height of everything but the list of steps. InitInfo has to come first, since the list's
    // height is read afterwards: a list of 300 makes a dialog of 750.
    constexpr int others = 450;
    dialog->Get<Widget>()->SetHeight(others + fishTreasureAtlasInfo->Get<Widget>()->Height());
}
