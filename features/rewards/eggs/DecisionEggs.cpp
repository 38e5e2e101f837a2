/*
 * Lets the player swap one egg of the bank for one of up to three drawn things. Open notes the
 * egg's index, Fill asks GetEgg for each slot's offer, and Submit writes the selected name into
 * the bank. The offers are static and are cleared only by Submit, so closing the dialog and
 * opening it again shows the same ones.
 */
#include "features/rewards/eggs/DecisionEggs.h"

#include <algorithm>

#include "engine/ui/Label.h"
#include "game/objects/Rarity.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/ui/motion/Tween.h"
#include "game/ui/widgets/ItemCell.h"
#include "game/ui/widgets/Rows.h"

DESCRIBE(Modal_DecisionEgg)

using Eggs = TvDecisionEggManager;

const std::string& Eggs::GetEgg(EggContentSlot slot) {
    auto found = offers.find(slot);
    if (found != offers.end()) return found->second;
    auto isNew = [](const std::string& name) {
        return !name.empty() && !TvEggBankManager::IsClosed(name) &&
               std::ranges::none_of(offers, [&](const auto& each) { return each.second == name; });
    };
    // A Dupe row can draw an egg that is still closed, which isNew turns down. After ten draws the
    // last one stands, even if it is empty or repeats another slot, so poor rows cannot hang the
    // loop.
    constexpr int tries = 10;
    std::string drawn;
    for (int i = 0; i < tries && !isNew(drawn); ++i) drawn = TvEggBankItemDropManager::Draw(slot);
    return offers[slot] = drawn;
}

bool Eggs::Submit() {
    if (SelectedSlot == EggContentSlot::None) return false;
    // GetEgg returns a reference into offers, so the name is copied before the clear. The exchange
    // also resets the selection for the next egg.
    std::string chosen = GetEgg(std::exchange(SelectedSlot, EggContentSlot::None));
    offers.clear();
    // An index past the end is turned away here, as the bank's Open would throw on it.
    if (chosen.empty() || ProcessedEgg >= TvEggBankManager::GetCollectedEggsCount()) return false;
    TvEggBankManager::Open(ProcessedEgg, chosen);
    return true;
}

// The bank comes back after it.
void Modal_DecisionEgg::Open(int egg) {
    Eggs::ProcessedEgg = egg;
    PopupManager::Show("Modal_DecisionEgg", PopupAdditionMode::STACK);
}

void Modal_DecisionEgg::Fill() {
    using enum EggContentSlot;
    Parts nodes = Object();
    nodes.Shown("Buttons/Sure", Eggs::SelectedSlot != None);
    nodes.Get<Rows>("Offers").Show(std::array{Decision1, Decision2, Decision3},
                                   [this](Parts cell, EggContentSlot slot) {
                                       const auto* thing = MatchObjectDefinition::Find(Eggs::GetEgg(slot));
                                       cell.Shown("Item", thing);
                                       if (!thing) return;
                                       cell.Get<ItemCell>("Item").Show(Reward(thing->PrefabName));
                                       cell.Shown("Item/Chosen", slot == Eggs::SelectedSlot);
                                       cell.Text("Name", thing->Name());
                                       if (thing->Rarity) thing->Rarity->FormatRarityLabel(cell.Get<Label>("Name"));
                                       cell.OnClick("Item", [this, slot, cell] {
                                           // Only a changed selection redraws the dialog; the
                                           // punch plays on every tap.
                                           if (std::exchange(Eggs::SelectedSlot, slot) != slot) Fill();
                                           Tween::PunchScale(cell["Item"], "PunchDecisionSlot", 1, 0.1f);
                                       });
                                   });
}

void Modal_DecisionEgg::OnClickSure() {
    // The base class gets the tap only if an egg was really changed.
    if (Eggs::Submit()) ModalDialog::OnClickSure();
}
