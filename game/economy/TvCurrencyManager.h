// The wallet of events: currencies that live only as long as theirs.
#pragma once

#include <map>

#include "engine/scene/Enumeration.h"

struct TvCurrency {
    int Value = 0;
    int MaxValue = -1;  // none
};

ENUMERATION(TvCurrencyId, EventCurrency)

class TvCurrencyManager {
public:
    static void SetCurrency(TvCurrencyId id, int value);
    // These throw for a currency that was never set.
    static int GetCurrencyValue(TvCurrencyId id) { return Find(id).Value; }
    static void AdjustCurrency(TvCurrencyId id, int delta) { Find(id).Value += delta; }
    // False, and no change, below 0 and above the maximum.
    static bool TryAdjustCurrency(TvCurrencyId id, int delta);

    static void SetNewGameData() { SetCurrency(TvCurrencyId::EventCurrency, 0); }
    static inline std::map<TvCurrencyId, TvCurrency> currencies;

private:
    static TvCurrency& Find(TvCurrencyId id);
};
