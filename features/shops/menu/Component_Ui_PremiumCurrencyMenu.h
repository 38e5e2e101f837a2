// Packs of gems for money, for who has too few of them. It stands in for the shop from which it was opened, and gives
// way to it again.
#pragma once

#include "game/ui/panels/SlidingPanel.h"

class PremiumCurrencyPackDefinition;
struct BundleItem;

class Component_Ui_PremiumCurrencyMenu : public SlidingPanel {
    DESCRIBED(Component_Ui_PremiumCurrencyMenu, SlidingPanel)
public:
    static void TriggerMenu(bool isRevealedFromShop);
    static bool IsShown();

protected:
    void Fill() override;
    void Closed() override;

private:
    void SetInfo(Parts cell, const PremiumCurrencyPackDefinition& pack);
    void Event_Pressed(const PremiumCurrencyPackDefinition& pack);
    void ShowInfoForBonusItem(const BundleItem& item);

    bool isRevealedViaShop = false;
};

// Leads there from the world map, once there are 30 stars.
class Component_Ui_WorldPremiumShortcut : public Component {
    DESCRIBED(Component_Ui_WorldPremiumShortcut, Component)
protected:
    void Created() override;
    void Event_Tapped();
};
