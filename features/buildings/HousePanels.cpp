/*
 * Shows panels and dialogs about houses. A static Open stores the house, or the kinds of its
 * pieces, in the panel and passes it to UIUtil::OpenView, and Fill writes that state into child
 * nodes found by path. The two dialogs read a definition object through Told instead. From the
 * level-up panel the hint and skin buttons hide it and open another panel, while the reward hint
 * leaves it and enqueues a dialog with the gifts of every star.
 */
#include "features/buildings/HousePanels.h"

#include <numeric>

#include "engine/ui/Slider.h"
#include "engine/ui/Sprite.h"
#include "features/buildings/BuildingParts.h"
#include "features/buildings/ExcavateManager.h"
#include "features/buildings/Houses.h"
#include "features/collection/SkinChangePanel.h"
#include "features/collection/SkinManager.h"
#include "features/gifts/GiftDefinitionManager.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/Game.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/definitions/DiscoveryChainManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/panels/UIUtil.h"
#include "game/ui/widgets/ItemCell.h"
#include "game/ui/widgets/PriceTag.h"

DESCRIBE(BuildingLevelUpPanel, OnClickHintBtn, OnClickRewardHintBtn, OnClickSkinBtn)
DESCRIBE(BuildlevelExpPanel)
DESCRIBE(MergeBuildTipPanel)
DESCRIBE(BuildUnlockPop)
DESCRIBE(FinalBuildRewardPop)

// ---- a house's stars, and its rest ----

static std::vector<std::string> RewardsOf(const DrawnObject& house, int star) {
    // The rows of a house's stars have consecutive IDs, so star 1 is at ExcavateID itself and star
    // 3 at ExcavateID + 2. Without a row the list is empty.
    const ExcavateData* row = ExcavateManager::GetExcavate(house.Definition->ExcavateID + star - 1);
    return row ? GiftDefinitionManager::Instance()
                     ->GetGiftData(ExcavateData::Of(row->GetResourcesID, 0), *house.Definition)
                     .rewardObjectName
               : std::vector<std::string>{};
}

void BuildingLevelUpPanel::Open(DrawnObject& house) {
    auto* panel = UIUtil::Get<BuildingLevelUpPanel>("BuildingLevelUpPanel");
    if (!panel) return;
    // The house can vanish while the panel is open, so the other methods test this Ref before they
    // use it.
    panel->house = house;
    UIUtil::OpenView(panel);
}

void BuildingLevelUpPanel::Fill() {
    if (!house) return;
    auto& stars = *house->Get<BuildingStars>();
    const ExcavateData* row = ExcavateManager::Of(*house);
    Parts nodes = *dialog;
    nodes.Text("Title", house->Definition->Name());
    ExtensionUtils::SetSprite(nodes.Get<Sprite>("House"), house->Definition->PrefabName);
    nodes.Shown("Looks", SkinManager::Instance()->GetDrawnSkinData(house->Definition->PrefabName) != nullptr);
    int needed = row ? row->ResourcesBuildLVExp : 0;
    // Without a row the price is 0, so this flag also guards the divisions below.
    bool canGrow = stars.buildStar < BuildingStars::maxStar && needed > 0;
    // A house at star 2 with 30 of 120 experience gives 2.25: two full marks and a quarter of the
    // third.
    nodes.Get<FillingMarks>("Stars").Show(float(stars.buildStar) +
                                          (canGrow ? float(stars.buildExp) / float(needed) : 0));
    nodes.Shown("Experience", canGrow);
    if (canGrow) {
        nodes.Get<Slider>("Experience").SetValue(float(stars.buildExp) / float(needed));
        nodes.Text("Experience/Text", fmt::format("{}/{}", stars.buildExp, needed));
    }
    rows->Show(RewardsOf(*house, stars.buildStar),
               [](Parts cell, const std::string& name) { cell.Get<ItemCell>("Item").Show(Reward(name)); });

    // Gems end the rest, as long as it lasts.
    bool isResting = stars.IsResting();
    nodes.Shown("Rest", isResting);
    if (!isResting) return;
    time->CountTo(*stars.buildOutResourcesCD, {this, [this] { Refresh(); }});
    // Remembers the price that the button shows, because EachFrame compares the current one with
    // it.
    restPrice = ExtensionUtils::GetCostByTime(stars.buildOutResourcesCD->SecondsLeft());
    // The house is tested again, as it may be gone by the time this runs; the panel closes in
    // either case.
    nodes.Get<PriceTag>("Rest/Skip").Show({CurrencyID::Premium, restPrice}, [this] {
        if (house) house->Get<BuildingStars>()->ResourcesBuildDone();
        OnClickClose();
    });
}

// The price sinks with the time that is left.
void BuildingLevelUpPanel::EachFrame() {
    SlidingPanel::EachFrame();
    auto* stars = house ? house->Get<BuildingStars>() : nullptr;
    // The price is compared, not the seconds, so the panel is refreshed only when the price itself
    // changes.
    if (stars && stars->IsResting() &&
        ExtensionUtils::GetCostByTime(stars->buildOutResourcesCD->SecondsLeft()) != restPrice)
        Refresh();
}

void BuildingLevelUpPanel::OnClickHintBtn() {
    if (!house || isShowTween) return;
    // Taken before OnHide, so the next panel does not depend on the state of this one.
    const MatchObjectDefinition& kind = *house->Definition;
    OnHide(false);
    BuildlevelExpPanel::Open(kind);
}
void BuildingLevelUpPanel::OnClickSkinBtn() {
    if (!house || isShowTween) return;
    std::string owner = house->Definition->PrefabName;
    OnHide(false);
    SkinChangePanel::Open(owner, true);
}
void BuildingLevelUpPanel::OnClickRewardHintBtn() {
    if (!house) return;
    std::vector<std::vector<std::string>> all;
    // Stars count from 1 and the vector from 0. Star 1 lands at index 0, where
    // FinalBuildRewardPop::Fill looks for it with star - 1.
    for (int star = 1; star <= BuildingStars::maxStar; ++star) all.push_back(RewardsOf(*house, star));
    auto rewards = std::make_shared<FinalBuildRewardDefinition>(house->Definition->PrefabName,
                                                                house->Get<BuildingStars>()->buildStar, std::move(all));
    PopupManager::Show(rewards->SetShowOrder(false), PopupAdditionMode::ENQUEUE);
}

// ---- what pieces are worth ----

void BuildlevelExpPanel::Open(const MatchObjectDefinition& house) {
    auto* panel = UIUtil::Get<BuildlevelExpPanel>("BuildlevelExpPanel");
    if (!panel) return;
    // Fill follows ChainObj without a test, so a house without a chain must be turned away here.
    if (!house.ChainObj) return Log::Error("info null:{}", house.EnglishChainName);
    panel->house = &house;
    UIUtil::OpenView(panel);
}

void BuildlevelExpPanel::Fill() {
    if (!house) return;
    std::vector<const MatchObjectDefinition*> pieces;
    // Definitions are compared by address, which leaves out just the house itself.
    for (const MatchObjectDefinition* each : house->ChainObj->ChainMatchObjectDefinition())
        if (each != house) pieces.push_back(each);
    rows->Show(pieces, [](Parts row, const MatchObjectDefinition* piece) {
        row.Get<ItemCell>("Item").Show(Reward(piece->PrefabName));
        row.Text("Name", piece->Name());
        // Cut to a whole number just as Houses::Give does it, so the number shown is the
        // experience that is added.
        row.Text("Worth", fmt::format("+{}", int(piece->Strength)));
    });
}

// ---- how a house is built ----

void MergeBuildTipPanel::Open(DrawnObject& piece) {
    auto* panel = UIUtil::Get<MergeBuildTipPanel>("MergeBuildTipPanel");
    std::vector<const MatchObjectDefinition*> kinds = DrawnObjectManager::GetLastDrawnDefinition(piece, 3);
    // Fill reads the indices 0 to 2, so fewer than three kinds never get into the panel. Its test
    // for an empty list is enough for that reason.
    if (!panel || kinds.size() < 3) return;
    panel->kinds = std::move(kinds);
    UIUtil::OpenView(panel);
}

void MergeBuildTipPanel::Fill() {
    if (kinds.empty()) return;
    Parts nodes = *dialog;
    // Gives the same picture to each child of the node that has a Sprite, and skips the others.
    auto show = [&](const char* path, const MatchObjectDefinition& kind) {
        for (SceneObject* each : nodes[path].Children())
            if (Sprite* picture = each->Get<Sprite>()) ExtensionUtils::SetSprite(*picture, kind.PrefabName);
    };
    // The kinds run from the house back to the small piece, so they are read in reverse here.
    show("Small", *kinds[2]);
    show("Large", *kinds[1]);
    show("House", *kinds[0]);
}

// ---- the house that fog waits for ----

void BuildUnlockPop::Fill() {
    const auto& told = Told<BuildUnlockDefinition>();
    // For an unknown name this is null, and the text is then formatted with an empty name.
    const MatchObjectDefinition* house = MatchObjectDefinition::Find(told.buildPrefabName);
    Parts nodes = Object();
    ExtensionUtils::SetSprite(nodes.Get<Sprite>("House"), told.buildPrefabName);
    nodes.Get<FillingMarks>("Stars").Show(float(told.starLevel));
    nodes.Text("Body", ScriptLocalization::Format("Dialogs/HomeTips_4", house ? house->Name() : "", told.starLevel));
}
void BuildUnlockPop::OnClickSure() {
    // The level is loaded only if Close succeeds, and not for a player who is in the home area
    // already.
    if (Close() && !Game::InHomeCampArea()) Game::Instance()->LoadLevel("Level_Home");
}

// ---- what a house gives at each star ----

void FinalBuildRewardPop::Fill() {
    const auto& told = Told<FinalBuildRewardDefinition>();
    Parts nodes = Object();
    ExtensionUtils::SetSprite(nodes.Get<Sprite>("House"), told.prefabName);
    // Holds 1 to maxStar. The rewards need a list for each of these, as their index is not checked
    // below.
    std::array<int, BuildingStars::maxStar> levels;
    std::iota(levels.begin(), levels.end(), 1);
    nodes.Get<Rows>("List/View/Rows").Show(levels, [&](Parts row, int star) {
        row.Get<FillingMarks>("Stars").Show(float(star));
        // With curLevel 2 the rows of stars 1 and 2 are opaque and the later ones half
        // transparent.
        row.whole.Get<Widget>()->color.a = star <= told.curLevel ? 1 : 0.5f;
        row.Get<Rows>("Items").Show(told.rewards[size_t(star - 1)], [](Parts cell, const std::string& name) {
            cell.Get<ItemCell>("Item").Show(Reward(name));
        });
    });
}
