// What the buttons of the in-level screen do that lead to shops, eggs and books. Templates bind them.
#pragma once

#include "engine/host/Log.h"
#include "engine/scene/Component.h"

class Component_UIButtonEventHandler : public Component {
    DESCRIBED(Component_UIButtonEventHandler, Component)
public:
    void BuildButton_Pressed();
    void ShopButton_Pressed();
    void EggShopButton_Pressed();
    void EggBankButton_Pressed();
    void DragonBookButton_Pressed();
    void GachaButton_Pressed();
    void Event_TimedOffer_Pressed();
    void Land2TimedOffer_Pressed();
    void UberShop_Buton_Pressed();
    void BoosterShovel_Pressed() { Log::Error("Competition events are deprecated!"); }
    void BoosterBomb_Pressed() { BoosterShovel_Pressed(); }
    void BoosterSwapper_Pressed() { BoosterShovel_Pressed(); }
    void OpenFoodBook();
    void OpenTestMenu();
};
