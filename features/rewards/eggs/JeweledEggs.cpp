// A jewelled egg on the board: a tap puts it into the bank, with a coin for the finder. From a full bank, or
// where there is none any more, it bounces off, and what it is worth is paid.
#include "features/rewards/eggs/TvEggBankManager.h"
#include "features/shops/menu/Modal_EggBank.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/economy/Currencies.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/touch/Component_OnTapBehavior.h"
#include "game/objects/touch/CustomCalls.h"
#include "game/ui/hud/HudButton.h"
#include "game/ui/motion/Tween.h"

static const bool added = CustomCalls::AddTap("CustomCall_JeweledEggTapped", [](Component_OnTapBehavior& tap) {
    DrawnObject& egg = tap.Owner();
    const bool isAdded = TvEggBankManager::IsFeatureActive() && TvEggBankManager::AddEgg(false);
    if (isAdded)
        DrawnObject::CreateAtPointAndSwoopToFreeCell(Globals::CoinFlip() ? "Magic_Coin_5_Root" : "Magic_Coin_4_Root",
                                                     egg.DrawnCenter().Flat());
    else
        Currencies::Credit(CurrencyID::Emblems, egg.Definition->GetSellValue(Game::InAnEventArea()));
    egg.Deselect();
    HudButton::RefreshAll();  // the bank's comes with its first egg
    egg.TryFlyToUIAtScreenLocation(HudButton::Find("Modal_EggBank"), [isAdded] {
        TvEggBankManager::Updated();
        if (!isAdded) return Modal_EggBank::ShowFullStatus();
        if (TvEggBankManager::IsFull()) Modal_EggBank::ShowEggBank();
        Tween::ShakeCamera_VerticalImpact();
    });
});
