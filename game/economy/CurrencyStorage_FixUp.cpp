/*
 * Notes once in the database that the cap fix has run, and offers a check that raises a currency's
 * cap to what the stores can hold.
 */
#include "game/economy/CurrencyStorage_FixUp.h"

#include "engine/host/Clock.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/framework/TvServices.h"
#include "game/economy/Currencies.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/save/storage/IPersistencyService.h"

DESCRIBE(CurrencyStorage_FixUp)

void CurrencyStorage_FixUp::Started() { forceFix = !TvServices::GetDB()->GetBool(k_executed, false); }

void CurrencyStorage_FixUp::EachFrame() {
    if (!Game::InAHomeArea() || Game::IsSimulationPaused()) return;
    m_secondsBetweenChecks.Update(Clock::FrameTime());
    // The exchange clears the flag as it reads it, so the note is written in the first unpaused
    // frame on a home area and not again.
    if (std::exchange(forceFix, false))
        TvServices::GetDB()->SetBool(k_executed, true, true);
    else if (m_secondsBetweenChecks.Done())
        m_secondsBetweenChecks.Reset();
}

void CurrencyStorage_FixUp::CheckCoinStorageForType(CategoryID storageBuildingCategory, CurrencyID currency) {
    int sum = Globals::CurrencyBaseStorageAmounts[currency], cap = Currencies::CurrencyCaps[currency];
    for (DrawnObject* each : DrawnObject::GetAllDrawnObjects())
        if (each->HasCategory(storageBuildingCategory) && each->Verify()) sum += int(each->Definition->Strength);
    if (sum != cap) Log::Info("{} storage check. Have: {} [should have: {}]", ToText(currency), cap, sum);
    // A base of 100 and stores of 50 and 150 make 300: a cap of 250 rises to 300, while one of 400
    // is logged and stays.
    Currencies::MakeSureCapIsAtLeast(currency, sum);
}
