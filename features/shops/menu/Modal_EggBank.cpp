/*
 * Shows the places of the egg bank, opens single eggs on a tap and sells the opening of the whole
 * bank for premium currency. TvEggBankManager holds the state; Fill joins its Updated event, so
 * that news from there redraws cells, text, price and button through OnEggBankUpdated. A purchase
 * goes from OnOpenBank through a confirmation dialog into the static CompletePurchase, which makes
 * the sale, packs the eggs into one EggBank object and drops that on the board. The HUD button
 * asks the manager directly and needs no open dialog.
 */
#include "features/shops/menu/Modal_EggBank.h"

#include "engine/host/Clock.h"
#include "engine/text/Text.h"
#include "engine/ui/Button.h"
#include "features/guides/TvCinematicController.h"
#include "features/rewards/eggs/DecisionEggs.h"
#include "features/shops/Sale.h"
#include "game/board/CameraManager.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/economy/Currencies.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/Rarity.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootBundle.h"
#include "game/save/records/ObjectRecord.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/GenericDialogs.h"
#include "game/ui/flights/FloatingText.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/motion/Tween.h"
#include "game/ui/widgets/ItemCell.h"

DESCRIBE(Modal_EggBank, EggList, mysteryEggLabel, openBankCostLabel, openBankButton, MysteryEggFx, OnOpenBank)

using Bank = TvEggBankManager;
static constexpr const char* dialog = "Modal_EggBank";

// ---- its button ----

static double fullStatusEnds = 0;  // on the game's own clock

void Modal_EggBank::ShowEggBank() {
    if (Bank::IsFeatureActive()) PopupManager::Show(dialog, PopupAdditionMode::STACK);
}
// Sets an end time instead of a flag: called at 100 on the game's clock, Status gives the full
// text until 103. The refresh makes the button show it at once.
void Modal_EggBank::ShowFullStatus() {
    constexpr double FullStatusShowTime = 3;
    fullStatusEnds = Clock::GameTime() + FullStatusShowTime;
    HudButton::RefreshAll();
}

// The order matters: the passing message has to be asked for first, or a full bank would give the
// ready text in its place. Otherwise the badge is a count such as 4/6.
static std::string Status() {
    if (Clock::GameTime() < fullStatusEnds) return ScriptLocalization::Get("Script/EggBank_HUD_Full");
    if (Bank::IsFull()) return ScriptLocalization::Get("Script/EggBank_HUD_Ready");
    return fmt::format("{}/{}", Bank::GetCollectedEggsCount(), Bank::MaxEggs);
}
static const bool joined[]{
    HudButton::Shows(dialog,
                     [] { return Bank::IsFeatureActive() && Game::InAHomeArea() && Bank::GetCollectedEggsCount(); }),
    HudButton::Marks(dialog, Bank::HasToBeOpened),
    HudButton::Badge(dialog, Status),
};

// ---- the eggs ----

void Modal_EggBank::Fill() {
    Bank::Updated.Add(this, &Modal_EggBank::OnEggBankUpdated);
    OnEggBankUpdated();
}

void Modal_EggBank::OnEggBankUpdated() {
    std::vector<std::string> places = Bank::CollectedEggs;
    // Pads the list with empty names, so that places without an egg get a cell too; an empty name
    // hides the icon below.
    places.resize(Bank::MaxEggs);
    int place = 0;
    EggList->Show(places, [&](Parts cell, const std::string& name) {
        cell.Shown("Icon", !name.empty());
        if (!name.empty()) cell.whole.Get<ItemCell>()->Show(Reward(name));
        cell.Shown("Tap", Bank::IsClosed(name));
        // The index is copied into each handler while the counter moves on, so a cell keeps its
        // own place for later taps.
        cell.whole.Get<Button>()->click.Set(this, [this, egg = place++] { OnClick(egg); });
    });
    const int missing = Bank::MaxEggs - Bank::GetCollectedEggsCount();
    MysteryEggFx->SetActive(missing == 0);
    mysteryEggLabel->SetText(missing ? ScriptLocalization::Format("Script/EggBank_Modal_MysteryBody_A", missing)
                                     : ScriptLocalization::Get("Script/EggBank_Modal_MysteryBody_B"));
    openBankCostLabel->SetText(std::to_string(Bank::GetCost()));
    // Needs at least one egg to sell, and stays off while the manager says that the bank has to be
    // opened.
    openBankButton->Get<Button>()->SetEnabled(Bank::GetCollectedEggsCount() && !Bank::HasToBeOpened());
}

void Modal_EggBank::OnClick(int egg) {
    // The padded places end here: with 4 eggs, 0 to 3 go on, while 4 and 5 do nothing.
    if (egg >= Bank::GetCollectedEggsCount()) return;
    const std::string name = Bank::CollectedEggs[size_t(egg)];
    if (name == Bank::decision) return Modal_DecisionEgg::Open(egg);
    if (name == Bank::unopened) {
        std::string content = TvEggBankItemDropManager::Draw(EggContentSlot::Unopened);
        // An empty draw leaves the egg unopened, so it can be tapped again.
        if (!content.empty()) Bank::Open(egg, content);
        return;
    }
    const MatchObjectDefinition* thing = MatchObjectDefinition::Find(name);
    if (!thing) return;
    std::string text = thing->DescriptionShort_Base();
    if (thing->Rarity) text += "\n\n" + thing->Rarity->Name();
    PopupManager::Show(ModalGeneric1ButtonDefinition::About(thing, thing->Name(), text), PopupAdditionMode::STACK);
}

// ---- all of them ----

void Modal_EggBank::OnOpenBank() {
    const MatchObjectDefinition* bank = MatchObjectDefinition::Find("EggBank");
    if (!bank) return;
    PopupManager::Show(
        ModalDialogDefinition::PurchaseConfirmation(
            ScriptLocalization::Get("Script/Dialog_ConfirmPurchase_Header"),
            Text::Replace(ScriptLocalization::Get("Script/Dialog_ConfirmPurchase_Body"), "{NAME}", bank->Name()),
            CurrencyID::Premium, Bank::GetCost(), bank, &Modal_EggBank::CompletePurchase),
        PopupAdditionMode::STACK);
}

void Modal_EggBank::CompletePurchase() {
    // Price and funds are read anew, as the confirmation may have stood open while the bank
    // changed.
    const int cost = Bank::GetCost();
    if (!Currencies::CanAfford(CurrencyID::Premium, cost)) return Currencies::ShowNotEnoughPremiumCurrency(false);
    // Has to be read before the sale runs OpenBank, because the mystery egg depends on how full
    // the bank was until then.
    const bool wasFull = Bank::IsFull();
    Sale sale{{CurrencyID::Premium, cost}, {CurrencyID::NONE, 0}};
    sale.isLeft = [] { return Bank::GetCollectedEggsCount() && !Bank::HasToBeOpened(); };
    std::vector<std::string> eggs;
    // Hands the opened eggs out through the captured list, from which the loot is made once Make
    // has succeeded.
    sale.count = [&] { eggs = Bank::OpenBank(); };
    if (!sale.Make(Hud::Instance()->Object())) return;

    DrawnObject* bank = DrawnObject::Create("EggBank");
    LootBundle& loot = bank->CustomLootBundle();
    // Whatever the new object starts with goes, so that it holds just these eggs and perhaps the
    // mystery egg.
    loot.Clear();
    for (const std::string& each : eggs)
        if (const auto* thing = MatchObjectDefinition::Find(each)) loot.AddLoot(DrawnObject::Create_SaveData(*thing));
    if (const auto* mystery = MatchObjectDefinition::Find("EggBankMystery"); wasFull && mystery) {
        auto egg = DrawnObject::Create_SaveData(*mystery);
        ItemAmountPair inside = TvEggBankItemDropManager::GetRandomMysteryEggLoot();
        // The drawn amount becomes repeated names: a count of 3 puts the same item in three times.
        egg->m_customLootData.emplace().m_lootPrefabNames.assign(size_t(inside.Count), inside.ItemID);
        loot.AddLoot(egg);
    }
    DrawnObject* placed = Globals::SwoopDropToFreeMetaCell_OrShoveIntoOrb(*bank, true);
    PopupManager::RemoveFromQueue(dialog);
    CameraManager::Instance()->SetFollowTarget(placed, true);
    if (Ref<TvCinematicController> cinematic = TvCinematicController::Instance();
        cinematic &&
        cinematic->TryStartCinematic(CameraManager::Instance()->Position2D(), {.moveCamera = false, .zoom = 3.5f}))
        cinematic->EndCinematic(1.5f);
    // Runs a second later, when the object may be gone; the Ref then tests false and the
    // celebration is dropped.
    auto celebrate = [placed = Ref<DrawnObject>(placed)] {
        if (!placed) return;
        FloatingText::CreateCelebrationText(placed->DrawnCenter());
        Globals::Instance()->PlayFireworks(2);
    };
    Globals::Instance()->WaitThenDo(1, celebrate, true);
    Tween::ShakeCamera_VerticalImpact();
}
