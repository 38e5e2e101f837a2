// Grown fish are traded for rarer ones: a common one for a rare one, a rare one for an epic one of a species that was
// found.
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "features/collection/AtlasRedUtils.h"
#include "features/ocean/FishIslandManager.h"
#include "features/ocean/PetBag.h"
#include "game/core/ExtensionUtils.h"
#include "game/objects/definitions/DiscoveryChainManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/widgets/UiAtlasUtils.h"

using Kind = MatchObjectDefinition;

// One step that was met is enough; the species need not have been grown to the end. A missing
// chain counts as not found.
static bool IsCurChainDiscoverd(const DiscoveryChain* chain) {
    return chain && std::ranges::any_of(chain->ChainMatchObjectDefinition(), AtlasRedUtils::IsItemDiscoverd);
}

// Offers the player's fish on the left and what they can become on the right. Each tap stores a
// choice in given or wanted and refreshes the panel; Fill then rebuilds both lists from these two
// and drops choices that no longer hold.
class PartnerExchangePanel : public SlidingPanel {
    DESCRIBED(PartnerExchangePanel, SlidingPanel)
public:
    // Clears tab and choices before the base class shows the panel, so it does not come up with
    // those of the last visit.
    void OnShow() override {
        currentTabIndex = 0;
        given = wanted = nullptr;
        SlidingPanel::OnShow();
    }
    void OnClickSwitch() {
        if (!given || !wanted) return;
        // Both kinds are needed here and are forgotten only afterwards. A further tap then trades
        // nothing until the player has chosen again.
        FishIslandManager::Instance()->CreatFishExchangeGift(*given, *wanted, *dialog->Find("Wanted"));
        given = wanted = nullptr;
        Refresh();
    }

protected:
    void Created() override {
        SlidingPanel::Created();
        // The right side has a list of its own, beside the rows used for the left. It is looked
        // for among inactive objects too.
        rightRows = dialog->Find("Right")->GetInChildren<Rows>(SceneObject::WithInactive);
    }

    void Fill() override {
        const auto info = FishIslandManager::Instance()->GetExchangeFishDic();
        std::vector<std::pair<const Kind*, int>> left;
        // Tab 0 lists uncommon and rare fish together, tab 1 only uncommon ones and tab 2 only
        // rare ones. Epic fish are not offered, as there is nothing above them to trade for.
        for (auto [rarity, onlyTab] : {std::pair(RarityID::Uncommon, 1), std::pair(RarityID::Rare, 2)})
            if (Tab() == 0 || Tab() == onlyTab)
                for (const auto& [name, count] : info.at(rarity)) left.emplace_back(Kind::Find(name), count);
        // The chosen fish may have left the list, because the tab changed or the last one was
        // traded. What was wanted for it goes too.
        if (std::ranges::none_of(left, [this](auto& each) { return each.first == given; })) given = wanted = nullptr;

        std::vector<std::pair<const Kind*, int>> right;
        if (given)
            for (const Kind* each : PetBagUtil::GetMaxLevelFishs(
                     given->Rarity->Rareness == RarityID::Uncommon ? RarityID::Rare : RarityID::Epic))
                if (IsCurChainDiscoverd(each->ChainObj)) right.emplace_back(each, 0);
        // With a single species to choose from, the player need not tap it.
        if (right.size() == 1) wanted = right[0].first;

        ShowList(*rows, left, given, [this](const Kind* kind) {
            // Another fish on the left voids the choice on the right, which may be of the wrong
            // rarity for it. Tapping the same fish again keeps it.
            if (std::exchange(given, kind) != kind) wanted = nullptr;
        });
        ShowList(*rightRows, right, wanted, [this](const Kind* kind) { wanted = kind; });

        Parts parts(*dialog);
        parts.Shown("NoLeft", left.empty());
        parts.Shown("NoRight", given && right.empty());
        ShowPicked("Given", given, "Script/Select a partner", "Script/Selected");
        // The choice itself is the grown kind, but the picture shows what GetMinFishDef returns
        // for it. While nothing is given, the question stays blank.
        ShowPicked("Wanted", wanted ? PetBagUtil::GetMinFishDef(*wanted) : nullptr, given ? "Script/Which Partner" : "",
                   "Script/Exchange into");
        Sprite& button = parts.Get<Sprite>("Switch");
        // Taken off first, so that the grey of an earlier filling does not stay once a trade is
        // possible.
        button.material = nullptr;
        if (!wanted) UiAtlasUtils::SetSpriteGrey(button);
        parts.Get<Button>("Switch").SetEnabled(wanted);
    }

private:
    void ShowList(Rows& list, const std::vector<std::pair<const Kind*, int>>& fish, const Kind* picked,
                  std::function<void(const Kind*)> pick) {
        list.Show(fish, [&](Parts row, const std::pair<const Kind*, int>& each) {
            row.Is(each.first->PrefabName);
            UiAtlasUtils::SetCreateItemSpriteByType(row.Get<Sprite>("Icon"), each.first, 130,
                                                    SpriteSizeType::WidthAndHeight);
            PetBagUtil::ShowRarity(row.Get<Sprite>("Rarity"), each.first->Rarity->Rareness);
            row.Text("Count", each.second ? fmt::format("x{}", each.second) : "");
            row.Shown("Chosen", each.first == picked);
            // Holds pick and the kind by value, because the tap comes long after ShowList and its
            // arguments are gone. The choice is stored before the refresh, which draws from it.
            row.whole.Get<Button>()->click.Set(this, [this, pick, kind = each.first] {
                pick(kind);
                Refresh();
            });
        });
    }
    void ShowPicked(const char* side, const Kind* kind, const char* ask, const char* tell) {
        Parts parts((*dialog->Find(side)));
        parts.Shown("Icon", kind);
        if (kind)
            UiAtlasUtils::SetCreateItemSpriteByType(parts.Get<Sprite>("Icon"), kind, 200,
                                                    SpriteSizeType::WidthAndHeight);
        // Without a kind the text asks for one, or stays empty if there is no question. With one
        // it names the rarity and the species after the given words.
        parts.Text("Text", !kind ? (*ask ? ScriptLocalization::Get(ask) : "")
                                 : fmt::format("{}{} {}", ScriptLocalization::Get(tell), kind->Rarity->Name(),
                                               kind->ChainName()));
    }

    Ref<Rows> rightRows;
    const Kind *given = nullptr, *wanted = nullptr;
};
DESCRIBE(PartnerExchangePanel, OnClickSwitch)
