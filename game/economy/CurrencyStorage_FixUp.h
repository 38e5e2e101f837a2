// Stands on home areas: notes once that the caps of the currencies are as they should be, which old saves lacked.
#pragma once

#include "engine/scene/Component.h"
#include "game/core/time/Timer.h"
#include "game/economy/CurrencyID.h"

enum class CategoryID : int;

class CurrencyStorage_FixUp : public Component {
    DESCRIBED(CurrencyStorage_FixUp, Component)
public:
    static constexpr const char* k_executed = "sttg/homecapvaluefixexecuted";

    // Raises the cap to what the stores on the island hold.
    static void CheckCoinStorageForType(CategoryID storageBuildingCategory, CurrencyID currency);

protected:
    void Started() override;
    void EachFrame() override;

private:
    Timer m_secondsBetweenChecks{300.0f};
    bool forceFix = false;
};
