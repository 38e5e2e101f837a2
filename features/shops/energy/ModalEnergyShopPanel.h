// The energy shop of the land that is shown: free energy behind cards, a small pack for the last coins, a big one that
// gets dearer, and energy for a film.
#pragma once

#include <optional>

#include "features/shops/energy/EnergyShopMgr.h"
#include "game/ui/panels/SlidingPanel.h"

class ModalEnergyShopPanel : public SlidingPanel {
    DESCRIBED(ModalEnergyShopPanel, SlidingPanel)
public:
    // The first time that energy runs out there is only a gift, and no way past it.
    bool shouldShowTutorial = false;

    struct Pack {
        int price, energy;
    };
    static std::optional<Pack> SmallPack(int coins);  // none for those who can pay for a big one
    static Pack BigPack(int boughtBefore);

    void _OnUpdate() override;  // packs follow the coins there are

protected:
    void Fill() override;
    void Closed() override { shouldShowTutorial = false; }

private:
    void ShowFreeReceive(Parts cell);
    void RefreshTimeLimitFree(Parts cell);
    void RefreshSamllEnergy(Parts cell);
    void RefreshBigEnergy(Parts cell);
    void RefreshVideoEnergy(Parts cell);

    void Begin(Parts cell, const char* title, const char* icon) const;
    void CountDown(Parts cell, const char* term, std::function<double()> secondsLeft);
    void Sell(Parts cell, Pack pack, std::function<void()> count = {});
    void OfferBigPack();
    EnergyShopMgr& Shop() const;
    LandType land = LandType::None;
    int coins = 0;
};
