/*
 * Shows what a bundle holds with its countdown and price, and starts the purchase. The dialog
 * works on a copy of the bundle that its definition keeps. For gems, OnPurchase pays and hands the
 * bundle to BundleStore at once; otherwise it only starts a purchase with Billing and gives
 * nothing itself.
 */
#include "features/shops/bundles/Modal_TimedBundle.h"

#include "engine/text/Text.h"
#include "features/shops/bundles/BundleStore.h"
#include "features/shops/purchases/BoughtGems.h"
#include "features/shops/purchases/PayUtils.h"
#include "features/shops/purchases/PremiumCurrencyPackDefinition.h"
#include "game/core/framework/TvServices.h"
#include "game/core/time/TimerService.h"
#include "game/economy/Reward.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/widgets/ItemCell.h"

DESCRIBE(Modal_TimedBundle, items, timer, Discount, gems, money, OnPurchase)

class TimedBundleDefinition : public ModalDialogDefinition {
public:
    explicit TimedBundleDefinition(const BundleData& bundle)
        : ModalDialogDefinition("Modal_TimedBundle"), bundle(bundle) {}
    std::string Words() const override { return bundle.ID; }
    // A copy, so the dialog doesn't depend on the service's map, which may be refilled while it is
    // open.
    const BundleData bundle;
};

void Modal_TimedBundle::Show(const BundleData& bundle) {
    // A bundle without items opens no dialog at all.
    if (!bundle.BundleItems.empty())
        PopupManager::Show(std::make_shared<TimedBundleDefinition>(bundle), PopupAdditionMode::STACK);
}
const BundleData& Modal_TimedBundle::Bundle() const { return Told<TimedBundleDefinition>().bundle; }

// Alike things in one line, in the order in which they are listed first.
static std::vector<Reward> Lines(const BundleData& bundle) {
    std::vector<Reward> lines;
    for (const BundleItem& each : bundle.BundleItems) {
        // The bundle lists each copy separately, so they are gathered here by name. The starter
        // pack's seven entries become four lines: two kinds of nests, one storage and the gems.
        // Gems get a line of their own with their amount, whatever was found.
        auto same =
            std::find_if(lines.begin(), lines.end(), [&](auto& line) { return line.object == each.BundleItemID; });
        if (each.Type == BundleItemType::GEM)
            lines.emplace_back(CurrencyID::Premium, each.Amount);
        else if (same == lines.end())
            lines.emplace_back(each.BundleItemID);
        else
            ++same->count;
    }
    return lines;
}

void Modal_TimedBundle::Fill() {
    const BundleData& bundle = Bundle();
    // What has no object definition is labelled as gems.
    items->Show(Lines(bundle), [](Parts cell, const Reward& reward) {
        cell.Get<ItemCell>("Cell").Show(reward);
        const MatchObjectDefinition* kind = MatchObjectDefinition::Find(reward.object);
        cell.Text("Name", kind ? kind->Name() : ScriptLocalization::Get("Bundle/Gems"));
    });
    Discount->SetText(Text::Format(ScriptLocalization::Script::Discount_Off(), "85%"));
    timer->Count(
        [id = bundle.ID] {
            // Looked up anew at each call, since the timer may be stopped meanwhile; a missing one
            // counts as no time left. When the countdown ends, the dialog closes as if the player
            // had closed it.
            const TimerData* timer = TvServices::GetTimerService()->GetTimer(id);
            return timer ? timer->RemainingTime : 0;
        },
        {this, [this] { OnClickClose(); }});

    // Just one of the two prices is visible. FREE falls on the side of money, like IAP.
    bool costsGems = bundle.Config.PurchaseType == BundlePurchaseType::GEM;
    gems->Object().SetActive(costsGems);
    money->Object().SetActive(!costsGems);
    if (costsGems) gems->Show({CurrencyID::Premium, BundleStore::GetPremiumCost(bundle)});
    const auto* pack = PremiumCurrencyPackDefinition::GetBundlePackDefinition(bundle.Config.PremiumPackID);
    // The text is set only if the store knows the pack; otherwise the label keeps what it had.
    if (pack) money->SetText(pack->LocalizedCost());
}

void Modal_TimedBundle::OnPurchase() {
    // A copy is needed, because the definition goes with the dialog and the bundle is still used
    // after Close.
    const BundleData bundle = Bundle();
    if (!IsOpen() || !Component_Ui_PremiumPurchaseButton::CheckAllowed()) return;
    if (bundle.Config.PurchaseType == BundlePurchaseType::GEM) {
        // Lives until the end of this block, so that both the payment and the giving fall within
        // it.
        TvSaveLoad::Together together;
        const bool canGive = BundleStore::CanGive(bundle);
        // Nothing is charged for a bundle whose things don't all exist; the dialog then just
        // closes. If the player can't pay, it stays open and nothing is given.
        if (canGive && !PriceTag::Pay({CurrencyID::Premium, BundleStore::GetPremiumCost(bundle)})) return;
        Close();
        if (canGive) BundleStore::Give(bundle);
        return;
    }
    Close();
    // The dialog is closed before the store takes over. Without a matching pack nothing more
    // happens.
    if (const auto* pack = PremiumCurrencyPackDefinition::GetBundlePackDefinition(bundle.Config.PremiumPackID))
        Billing::TryMakePurchase(*pack);
}
