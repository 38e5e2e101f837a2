// What the buttons of the in-level screen do that lead to shops, eggs and books. Templates bind them.
#pragma once

#include "engine/host/Log.h"
#include "engine/scene/Component.h"

// Gives each button of the in-level screen a method of its own, which templates reach by name, so
// a renamed method has to be renamed there too. Buttons whose target is still to be built pass its
// name to UNBUILT.
class Component_UIButtonEventHandler : public Component {
    DESCRIBED(Component_UIButtonEventHandler, Component)
public:
    void BuildButton_Pressed() { UNBUILT("Component_Ui_BuildMenu.BuildMenuButtonPressed"); }
    void ShopButton_Pressed() { UNBUILT("Component_Ui_ShopMenu.ShopMenuButtonPressed, for chests"); }
    void EggShopButton_Pressed() { UNBUILT("Component_Ui_ShopMenu.ShopMenuButtonPressed, for eggs"); }
    void EggBankButton_Pressed() { UNBUILT("InLevel_UIEventHandler.ShowEggBank"); }
    void DragonBookButton_Pressed();
    void GachaButton_Pressed() { UNBUILT("InLevel_UIEventHandler.OpenGacha"); }
    void Event_TimedOffer_Pressed() { UNBUILT("InLevel_UIEventHandler.OpenEventTimedOffer"); }
    void Land2TimedOffer_Pressed() { UNBUILT("InLevel_UIEventHandler.ShowPremiumLand2TimedOffer"); }
    void UberShop_Buton_Pressed() { UNBUILT("InLevel_UIEventHandler.ShowUberShop"); }
    // All three booster buttons end here, as the bomb and the swapper forward to the shovel. The
    // press is logged as an error and has no other effect.
    void BoosterShovel_Pressed() { Log::Error("Competition events are deprecated!"); }
    void BoosterBomb_Pressed() { BoosterShovel_Pressed(); }
    void BoosterSwapper_Pressed() { BoosterShovel_Pressed(); }
    void OpenFoodBook();
    void OpenTestMenu();
};
