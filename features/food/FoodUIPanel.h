// The kitchen: what the characters of the home island have ordered, all dishes, the stock of ingredients, and the looks
// of the characters.
#pragma once

#include "game/ui/panels/SlidingPanel.h"

struct FoodDataVO;

class FoodUIPanel : public SlidingPanel {
    DESCRIBED(FoodUIPanel, SlidingPanel)
public:
    // On the order of that character, if it has one.
    static void OpenOrders(int roleIndex);

    void OnShow() override;

protected:
    void Created() override;
    void Fill() override;
    bool GetIsActiveAtIndex(int tab) const override;
    bool TabRedShow(int tab) const override;
    void EachFrame() override;
    void Closed() override { openRecipe = 0; }

private:
    static constexpr int freeSeconds = 30;  // so little is waited for no longer

    void ShowOrders();
    void ShowOrder(Parts page, const FoodDataVO& order);
    void ShowRecipes();
    void ShowIngredients();

    void Make();
    void Cook();
    void Serve();
    void SpeedUp(int price);

    int roleIndex = 0;   // whose order is chosen
    int openRecipe = 0;  // the dish that tells its ingredients
    float refreshTimer = 0;
};
