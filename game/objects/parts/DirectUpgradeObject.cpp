/*
 * Turns an object into the next one of its chain for premium currency. A tap opens the price over
 * it, the price opens a confirmation dialog, and the answer starts UpgradeTempleAfterDelay, which
 * waits, pays and replaces the object. The flag _isTempleUpgrading spans that wait and blocks
 * further taps, questions and answers. UpgradeConfirmationDefinition works out beforehand what the
 * dialog shows, including what the new object will spawn.
 */
#include "game/objects/parts/DirectUpgradeObject.h"

#include "engine/ui/Sprite.h"
#include "game/economy/Currencies.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/definitions/DiscoveryChainManager.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootTable.h"
#include "game/objects/parts/SpawnBehaviorDefinition.h"
#include "game/objects/touch/Component_OnTapBehavior.h"
#include "game/objects/touch/CustomCalls.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/motion/Tween.h"
#include "game/ui/widgets/PriceTag.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(DirectUpgradeObject)
DESCRIBE(Component_Ui_DirectUpgrade, OnUpgradeClicked)
DESCRIBE(Component_Ui_ModalUpgradeConfirm)

// ---- the thing ----

const MatchObjectDefinition* DirectUpgradeObject::Next() const {
    const MatchObjectDefinition& kind = *Get<DrawnObject>()->Definition;
    return kind.ChainObj ? kind.ChainObj->GetNextAfter(kind) : nullptr;
}

// The conversion drops any fraction: a strength of 12.9 costs 12.
int DirectUpgradeObject::Cost() const { return int(Get<DrawnObject>()->Strength()); }

void DirectUpgradeObject::OnUpgradeClicked() {
    const MatchObjectDefinition* next = Next();
    if (_isTempleUpgrading || !next) return;
    auto question = std::make_shared<UpgradeConfirmationDefinition>(*Get<DrawnObject>()->Definition, *next, Cost());
    // Only a yes has a callback; a no changes nothing, as nothing has been paid or started.
    question->SetCallbacks({this, [this] { OnConfirmed(); }}, {});
    PopupManager::Show(question, PopupAdditionMode::STACK);
}

void DirectUpgradeObject::OnConfirmed() {
    // Asked again, because the answer comes later than the question and a second yes must not
    // start a second run.
    if (_isTempleUpgrading) return;
    // An early check that takes nothing; the balance may change during the wait, so Pay has the
    // last word.
    if (!Currencies::CanAfford(CurrencyID::Premium, Cost())) return Currencies::ShowNotEnoughPremiumCurrency(false);
    Run(UpgradeTempleAfterDelay());
}

// The gems are taken with the step, so that nobody who leaves meanwhile has paid for nothing.
Routine DirectUpgradeObject::UpgradeTempleAfterDelay() {
    DrawnObject& self = *Get<DrawnObject>();
    // Set before the first wait, so no other tap or answer gets in between.
    _isTempleUpgrading = true;
    Ref<SceneObject> effect = HangUnder(*self.m_root, "Particle/ParticleRoot_Upgrade");
    co_await WaitSeconds(secondsToWait);
    while (!self.Idle()) co_await NextFrame();  // while it is held
    if (effect) effect->Destroy();
    // Cleared before the checks below, so an object whose upgrade falls through can be tapped and
    // asked about again.
    _isTempleUpgrading = false;
    const MatchObjectDefinition* next = Next();
    // Step and cost are read anew after the wait. Pay comes second in the condition, so nothing is
    // taken when there is no next step.
    if (!next || !PriceTag::Pay({CurrencyID::Premium, Cost()})) co_return;
    // The object is replaced here, so nothing after this may use `self`.
    self.DestroyAndReplaceWith(*next);
    Tween::ShakeCamera_VerticalImpact();
}

static const bool tapped = CustomCalls::AddTap("CustomCall_DirectUpgrade", [](Component_OnTapBehavior& tap) {
    auto* upgrade = tap.Get<DirectUpgradeObject>();
    if (!upgrade) return;
    DrawnObjectManager& manager = *DrawnObjectManager::Instance();
    // A tap while any pop is open only closes it; opening the price then takes another tap.
    if (manager.IsAnyPopOpen())
        manager.CloseAllPop();
    else if (!upgrade->IsUpgrading() && upgrade->Next())
        InWorldPop::Show("Ui_InWorld_DirectUpgrade", tap.Owner());
});

// ---- the price over it ----

void Component_Ui_DirectUpgrade::Fill() {
    Nodes().Get<PriceTag>("Raise").Show({CurrencyID::Premium, about->Get<DirectUpgradeObject>()->Cost()});
}
void Component_Ui_DirectUpgrade::OnUpgradeClicked() {
    // Fetched before Hide, so that nothing of the pop itself is needed once it is closed.
    Ref<DirectUpgradeObject> upgrade = about->Get<DirectUpgradeObject>();
    Hide();
    upgrade->OnUpgradeClicked();
}

// ---- the question ----

UpgradeConfirmationDefinition::UpgradeConfirmationDefinition(const MatchObjectDefinition& from,
                                                             const MatchObjectDefinition& to, int cost)
    : ModalDialogDefinition("ModalUpgradeConfirm"), FromDefinition(from), ToDefinition(to), UpgradeCost(cost) {
    const SpawnBehaviorDefinition* makes = to.SpawnDefinition.get();
    if (!makes) return;
    // Taken from the object to come, not the present one: the dialog advertises what the upgrade
    // brings.
    BonusItem = MatchObjectDefinition::Find(makes->SpawnNearby_LootTable.Get()->GetDefaultLootPrefab());
    // The least that can be promised: 5 charges with 2 to 4 things per pulse are shown as 10.
    if (!makes->HasInfiniteSpawns()) BonusQuantity = makes->SpawnCycleCharges * makes->SpawnCountPerPulse.Min;
}

void Component_Ui_ModalUpgradeConfirm::Fill() {
    const auto& told = Told<UpgradeConfirmationDefinition>();
    Parts nodes = Object();
    // "From" and "To" must have the same child nodes, Icon and Name, for this to fill both.
    auto show = [&](const char* node, const MatchObjectDefinition& kind) {
        UiAtlasUtils::SetCreateItemSprite(nodes.Get<Sprite>(fmt::format("{}/Icon", node)), &kind);
        nodes.Text(fmt::format("{}/Name", node),
                   fmt::format("{}\n({})", kind.Name(),
                               ScriptLocalization::Format("Script/ObjectLevelLabel_WithNumber", kind.ItemLevel)));
    };
    show("From", told.FromDefinition);
    show("To", told.ToDefinition);
    nodes.Shown("Bonus", told.BonusItem);
    if (told.BonusItem) {
        UiAtlasUtils::SetCreateItemSprite(nodes.Get<Sprite>("Bonus/Icon"), told.BonusItem);
        // A quantity of 0 shows the bare name, so endless spawns never read as "x0".
        nodes.Text("Bonus/Name", told.BonusQuantity ? fmt::format("{} x{}", told.BonusItem->Name(), told.BonusQuantity)
                                                    : told.BonusItem->Name());
    }
    nodes.Get<PriceTag>("Buttons/Raise").Show({CurrencyID::Premium, told.UpgradeCost});
}
