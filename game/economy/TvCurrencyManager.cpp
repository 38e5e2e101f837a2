/*
 * Keeps event currencies in one static map and saves the event wallet among the player's shares.
 */
#include "game/economy/TvCurrencyManager.h"

#include "game/save/records/Shares.h"

// Reading with [] makes an entry of 0 if there is none, so saving doesn't throw as Find would.
static const bool kept = PlayerShares::Keep<int>(
    26, "wallet of events", [] { return TvCurrencyManager::currencies[TvCurrencyId::EventCurrency].Value; },
    [](int value) { TvCurrencyManager::SetCurrency(TvCurrencyId::EventCurrency, value); });

// Keeps the entry's maximum.
void TvCurrencyManager::SetCurrency(TvCurrencyId id, int value) { currencies[id].Value = value; }

TvCurrency& TvCurrencyManager::Find(TvCurrencyId id) {
    auto found = currencies.find(id);
    if (found == currencies.end()) throw std::out_of_range(fmt::format("Currency {} not set", ToText(id)));
    return found->second;
}

bool TvCurrencyManager::TryAdjustCurrency(TvCurrencyId id, int delta) {
    TvCurrency& currency = Find(id);
    int value = currency.Value + delta;
    // With 5 of at most 10, +6 is refused and +5 accepted; a maximum of 0 or less sets no limit.
    if (value < 0 || (currency.MaxValue > 0 && value > currency.MaxValue)) return false;
    currency.Value = value;
    return true;
}
