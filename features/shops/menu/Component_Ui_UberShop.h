// The shop with tabs for the camp's timed goods, eggs, other things and buildings. What is bought comes onto the board
// above it.
#pragma once

#include "features/shops/menu/ShopMenuRow.h"
#include "game/ui/panels/SlidingPanel.h"

class Component_Ui_UberShop : public SlidingPanel {
    DESCRIBED(Component_Ui_UberShop, SlidingPanel)
public:
    enum ShopTab { TimedShop, EggShop, ChestShop, Build };
    static void Show(ShopTab tab);
    static void Show();     // as it was left
    static void GiveWay();  // to another panel, before all that wait
    static bool IsShown();

    // For its button, over all tabs: whether anything is sold here now, how much of it can be paid for, and whether some
    // of it is new.
    static bool SellsHere();
    static int PipCount();
    static bool HasNewItems();

    void OnShow() override;
    void _OnUpdate() override;

protected:
    void Fill() override;
    void Closed() override;
    bool GetIsActiveAtIndex(int tab) const override;

private:
    using Lines = std::vector<const ShopMenuRow*>;
    static Lines RowsOf(int tab);
    static bool IsOpen(int tab);
    static int GetPipCountAtIndex(int tab);      // what can be paid for
    static int GetNewItemCountAtIndex(int tab);  // what can be unlocked, or wasn't seen yet

    void SetInfo(Parts cell, const ShopMenuRow& row);
    void Event_Pressed(const ShopMenuRow& row);
    void CompletePurchase(const ShopMenuRow& row);
    void OnClickGems();

    bool isMysteryCovered = true;
};
