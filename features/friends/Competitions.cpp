/*
 * Sells boosters for gems in a small dialog, and keeps a few independent components for
 * competition screens. In the shop, Show wraps the booster type in a definition, Fill reads it
 * back and turns it into two offers, and a tap on one closes the dialog and then starts the sale.
 * The other components share no state with the shop: one reports that it was created at all, the
 * rest fill labels, icons and highlights of their own object.
 */
#include "features/friends/Competitions.h"

#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "features/shops/Sale.h"
#include "game/core/DebugTool.h"
#include "game/core/Globals.h"
#include "game/economy/Currencies.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/widgets/Component_Ui_DrawnObjectIcon.h"
#include "game/ui/widgets/PriceTag.h"
#include "game/ui/widgets/Rows.h"

DESCRIBE(Component_Ui_Modal_BoosterShop, header, description, offers)
DESCRIBE(RetiredCompetitionView, view)
DESCRIBE(Currency_Lives, label)
DESCRIBE(TvCompetitionLeaderboardModal)
DESCRIBE(TvCompetitionLeaderboardRewardItem_View, tier)
DESCRIBE(Component_Ui_CompetitionWelcomeRewardItem, rewardIcon, rewardDescription, itemCountText, HeaderLabel,
         HeaderSprite, HeaderArrow, highlight)

// ---- the shop ----

namespace {

// Carries the chosen type from Show to Fill, which gets it back through Told.
struct BoosterShopDefinition : ModalDialogDefinition {
    explicit BoosterShopDefinition(TvBoosterType type) : ModalDialogDefinition("Modal_BoosterShop"), type(type) {}
    TvBoosterType type;
};

}  // namespace

void Component_Ui_Modal_BoosterShop::Show(TvBoosterType type) {
    PopupManager::Show(std::make_shared<BoosterShopDefinition>(type), PopupAdditionMode::STACK);
}

// A bundle holds 5 boosters and has a price of its own, which isn't computed from the single
// price. The default covers None with a price of 5, but Fill makes no offers for None and so
// doesn't get there.
Component_Ui_Modal_BoosterShop::Offer Component_Ui_Modal_BoosterShop::OfferOf(TvBoosterType type, bool isBundle) {
    const int count = isBundle ? 5 : 1;
    switch (type) {
        case TvBoosterType::ShovelSelected:
            return {count, isBundle ? Currencies::k_PremiumCostBundleShovel : Currencies::k_PremiumCostShovel,
                    CurrencyID::Booster_Shovel};
        case TvBoosterType::BombSelected:
            return {count, isBundle ? Currencies::k_PremiumCostBundleBomb : Currencies::k_PremiumCostBomb,
                    CurrencyID::Booster_Bomb};
        case TvBoosterType::SwapperSelected:
            return {count, isBundle ? Currencies::k_PremiumCostBundleSwapper : Currencies::k_PremiumCostSwapper,
                    CurrencyID::Booster_Swapper};
        default:
            return {count, 5, CurrencyID::Booster_Shovel};
    }
}

void Component_Ui_Modal_BoosterShop::Fill() {
    const TvBoosterType type = Told<BoosterShopDefinition>().type;
    const bool isAny = type != TvBoosterType::None;
    // The terms are built from the name of the type, with _Desc added for the description, so both
    // texts must exist for each booster on sale. None leaves both labels empty.
    header->SetText(isAny ? ScriptLocalization::Get("Friends/" + ToText(type)) : "");
    description->SetText(isAny ? ScriptLocalization::Get("Friends/" + ToText(type) + "_Desc") : "");
    std::vector<Offer> sold;
    if (isAny) sold = {OfferOf(type, false), OfferOf(type, true)};
    offers->Show(sold, [this](Parts row, const Offer& offer) {
        row.Text("Count", "x" + Globals::FormatWithCommas(offer.count));
        row.Get<PriceTag>("Buy").Show({CurrencyID::Premium, offer.gems});
        // It closes also when there aren't enough gems.
        row.OnClick("Buy", [this, offer, from = Ref(row["Buy"])] {
            // The sale depends on Close: if the dialog doesn't close, nothing is sold. The offer
            // is captured by value, because the list it comes from is gone when Fill returns, long
            // before the tap.
            if (Close()) Sale{{CurrencyID::Premium, offer.gems}, Reward(offer.booster, offer.count)}.Make(*from);
        });
    });
}

// ---- screens that are gone ----

static constexpr struct {
    const char* view;
    bool isForAll;
} retired[] = {
    {"Component_Competition_ScoreThreshold", false},
    {"Component_Ui_ModalCompetitionSetName", false},
    {"Component_Ui_ModalChallengeWelcome", false},
    {"Component_Ui_ModalCompetitionEnter", true},
    {"CompetitionEventButton", false},
    {"TvBoosterButton_View", false},
    {"TvScorePuzzleBannerView", false},
    {"Component_Ui_ModalStickyRewards", true},
};
// A view that isn't in the table counts as one for the developers only, so a new name needs an
// entry only if everybody should hear of it.
bool RetiredCompetitionView::IsForAll(const std::string& view) {
    return std::ranges::any_of(retired, [&](auto& each) { return each.isForAll && view == each.view; });
}
void RetiredCompetitionView::Created() {
    static constexpr const char* complaint = "Competition events are deprecated!";
    if (IsForAll(view))
        Log::Error(complaint);
    else
        DebugTool::LogError(complaint);
}

// ---- pieces ----

void Currency_Lives::EachFrame() { label->SetText(std::to_string(Currencies::Life())); }

void TvCompetitionLeaderboardModal::Show() { Get<Component_Ui_UITransition>()->Show(); }
void TvCompetitionLeaderboardModal::Hide() { Get<Component_Ui_UITransition>()->Hide(); }
// Instance is the modal that was enabled last. If there has been none, this does nothing.
void TvCompetitionLeaderboardModal::CloseWindow() {
    if (Instance) Instance->Hide();
}

// Both are looked up once and either may be missing. EachFrame then leaves the icon alone.
void TvCompetitionLeaderboardRewardItem_View::Started() {
    icon = Object().GetInChildren<Component_Ui_DrawnObjectIcon>(SceneObject::WithInactive);
    scrollView = Object().GetInParents<ScrollView>();
}
// Each tier has a range of scroll offsets, ends included, in which it can be seen. At -300 tier 0,
// which ends at -120, is out of sight, while tier 1, which reaches to -305, is still in. Tiers
// without a range count as visible.
bool TvCompetitionLeaderboardRewardItem_View::IsInSight(int tier, float clipOffset) {
    static constexpr float windows[][2]{{-120, 920}, {-305, 750}, {-540, 505}, {-850, 194}, {-1230, -177}};
    return tier < 0 || tier >= int(std::size(windows)) ||
           (windows[tier][0] <= clipOffset && clipOffset <= windows[tier][1]);
}
void TvCompetitionLeaderboardRewardItem_View::EachFrame() {
    // The sign is turned because the ranges are written for the negated position: a list at y =
    // 300 is tested as -300. Until Init is called the icon keeps the state it has.
    if (initComplete && icon && scrollView)
        icon->Object().SetActive(IsInSight(tier, -scrollView->Object().LocalPosition().y));
}

void Component_Ui_CompetitionWelcomeRewardItem::SetRewardIcon(const std::string& reward) {
    IconOptions options;
    options.container = rewardIcon;
    options.removeParticleSystems = true;
    DrawnObject::CreateIcon_ForUi(reward, options);
    rewardIcon->Object().SetActive(true);
}
// The labels are optional, but the icon is not. A reward without a definition gets an empty name,
// while its number is shown all the same.
void Component_Ui_CompetitionWelcomeRewardItem::Init(const std::string& reward, int count) {
    SetRewardIcon(reward);
    const MatchObjectDefinition* kind = MatchObjectDefinition::Find(reward);
    if (rewardDescription) rewardDescription->SetText(kind ? kind->Name() : "");
    if (itemCountText) itemCountText->SetText(fmt::format("X{0}", count));
}
// Levels outside the table are pulled to its ends: -1 gives Diamond, 7 gives Bronze.
std::string Component_Ui_CompetitionWelcomeRewardItem::TierOf(int level) {
    static constexpr const char* tiers[]{"Diamond", "Platinum", "Gold", "Silver", "Bronze"};
    return tiers[std::clamp(level, 0, int(std::size(tiers)) - 1)];
}
void Component_Ui_CompetitionWelcomeRewardItem::InitForEventOver(const std::string& reward, int count, int level) {
    // Pictures and text all hang on the tier's name. Level 2 is Gold, which gives the picture
    // LeaderboardTierLabelGold, the arrow LeaderboardTierLabelGoldPoint and a term ending in
    // Tier_Gold.
    const std::string tier = TierOf(level), label = "LeaderboardTierLabel" + tier;
    if (HeaderSprite) HeaderSprite->picture = label;
    if (HeaderArrow) HeaderArrow->picture = label + "Point";
    if (HeaderLabel) HeaderLabel->SetText(ScriptLocalization::Get("Script/Competition_Dec_2017_Tier_" + tier));
    Init(reward, count);
}
void Component_Ui_CompetitionWelcomeRewardItem::SetHighlight(bool on) {
    highlight->SetActive(on);
    // Only switching on makes the icon jump, and it does so at each call, even if the highlight
    // was on already.
    if (on) rewardIcon->Punch();
}
