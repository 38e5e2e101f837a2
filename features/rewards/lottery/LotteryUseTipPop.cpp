/*
 * Names the ticket that the definition carries, shows its icon, and takes the player to the island
 * on agreement.
 */
#include "features/rewards/lottery/LotteryUseTipPop.h"

#include "engine/ui/Sprite.h"
#include "features/travel/TravelUtils.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/widgets/Rows.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(LotteryUseTipPop)

void LotteryUseTipPop::Fill() {
    const CurrencyID ticket = Told<LotteryUseTipDefinition>().currencyID;
    const Parts parts(Object());
    // CanShowLotteryUseTip opens this for coin and premium tickets only, so what isn't coin is
    // premium.
    const char* name =
        ticket == CurrencyID::LotteryTick_Coin ? "Obj/Name/HomeTownUI_Ticket_1" : "Obj/Name/HomeTownUI_Ticket_2";
    parts.Text("Body", ScriptLocalization::Format("Dialogs/HomeTips_2", ScriptLocalization::Get(name)));
    UiAtlasUtils::SetCurrenySprite(parts.Get<Sprite>("Icon"), ticket);
}

void LotteryUseTipPop::OnClickSure() {
    // The journey starts only when Close returns true.
    if (Close()) TravelUtils::Go(LandType::HaskLand);
}
