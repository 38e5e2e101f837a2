/*
 * Tells where on the HUD a currency has its bar and icon, and decides which bars show in the
 * current land. RefreshBars and the place of energy depend on the owning Hud's land, so that must
 * be worked out before. CurrencyCheckShow leaves the bars' visibility alone and switches only
 * their purchase buttons.
 */
#include "game/ui/hud/HudCurrencyMono.h"

#include "engine/ui/Grid.h"
#include "engine/ui/Sprite.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Questions.h"
#include "game/economy/Component_CurrencyBar.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/hud/LevelExp.h"

DEFINE_HUD_SIDE(HudCurrencyMono)

HudCurrencyMono::Place HudCurrencyMono::PlaceOf(Component_CurrencyBar* bar) {
    if (!bar) return {};
    // A bar without an icon sprite gives its own object as the icon.
    return {*bar, bar->m_iconSprite ? bar->m_iconSprite->Object() : bar->Object()};
}

HudCurrencyMono::Place HudCurrencyMono::PlaceOf(CurrencyID currency) const {
    auto experience = [](LevelExp* bar) -> Place { return bar ? Place{*bar, bar->expIcon} : Place{}; };
    switch (currency) {
        case CurrencyID::Emblems:
            return PlaceOf(Bar_Coins);
        case CurrencyID::Stone:
            return PlaceOf(Bar_Stone);
        case CurrencyID::Premium:
            return PlaceOf(Bar_Premium);
        case CurrencyID::Winnower:
            return PlaceOf(Bar_Winnower);
        case CurrencyID::Worker:
            return PlaceOf(Bar_Worker);
        case CurrencyID::Energy:
            // The place doesn't say whether the bar is visible: on the ocean island this gives
            // Bar_Energy, although RefreshBars hides it there.
            return PlaceOf(Owner().isMainLand() || Owner().IsOceanLand() ? Bar_Energy : Bar_Energy_Activity);
        case CurrencyID::LotteryTick_Coin:
            return PlaceOf(Bar_LotteryTicket_Coin);
        case CurrencyID::LotteryTick_Premium:
            return PlaceOf(Bar_LotteryTicket_Premium);
        case CurrencyID::LotteryTick_Limit:
            return PlaceOf(Bar_LotteryTicket_Limit);
        case CurrencyID::MainLevelExp:
            return experience(main_LevelExp);
        case CurrencyID::OceanLevelExp:
            return experience(ocean_LevelExp);
        case CurrencyID::HaskLevelExp:
            return experience(hask_LevelExp);
        default:
            // Currencies without a bar here give an empty Place, as does a bar missing from the
            // scene, so callers must allow for it.
            return {};
    }
}

void HudCurrencyMono::RefreshBars() {
    const Hud& hud = Owner();
    bool isUnlocked = hud.isMainLand() && Questions::IsGuideDone(5);
    SetShown(Bar_Worker, isUnlocked);
    SetShown(Bar_Energy, isUnlocked);
    SetShown(Bar_Winnower, isUnlocked);
    SetShown(Bar_Energy_Extra, false);
    const Level* level = Game::CurrentLevel();
    // The level needs energy of its own: with a maximum of 0, or no level, the bar is hidden. A
    // land that is still None passes the tests before that.
    SetShown(Bar_Energy_Activity,
             !hud.isMainLand() && !hud.IsOceanLand() && !hud.IsHaskLand() && level && level->MaxLevelEnergy() > 0);
    SetShown(main_LevelExp, isUnlocked);
    SetShown(ocean_LevelExp, hud.IsOceanLand());
    SetShown(hask_LevelExp, hud.IsHaskLand());
    // Follows the changes above, so the rows close up around the bars that are left. Entries of
    // barRows must not be null.
    for (RowLayout* row : barRows) row->RepositionLater();
}

void HudCurrencyMono::CurrencyCheckShow() {
    for (Component_CurrencyBar* bar :
         {Bar_Premium.Get(), Bar_Coins.Get(), Bar_Energy.Get(), Bar_Energy_Extra.Get(), Bar_Worker.Get()})
        if (bar) bar->SetBtnEnable(bar->PurchaseBtnShow());
}
