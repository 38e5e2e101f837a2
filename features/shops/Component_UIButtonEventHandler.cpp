/*
 * Forwards button presses to the screens they open and keeps no state of its own. Most handlers
 * are a single call; the booster handlers in the header only log an error.
 */
#include "features/shops/Component_UIButtonEventHandler.h"

#include "features/collection/DragonBookView.h"
#include "features/shops/menu/Component_Ui_PremiumLand.h"
#include "features/shops/menu/Component_Ui_UberShop.h"
#include "features/shops/menu/Modal_EggBank.h"
#include "features/shops/packs/TimedOffers.h"
#include "game/objects/DrawnObject.h"
#include "game/ui/dialogs/PopupManager.h"
#include "game/ui/hud/InLevel_UIEventHandler.h"

// Templates bind handlers by these names, so renaming one, even the oddly spelt
// UberShop_Buton_Pressed, means changing the templates with it.
DESCRIBE(Component_UIButtonEventHandler, BuildButton_Pressed, ShopButton_Pressed, EggShopButton_Pressed,
         EggBankButton_Pressed, DragonBookButton_Pressed, GachaButton_Pressed, Event_TimedOffer_Pressed,
         Land2TimedOffer_Pressed, UberShop_Buton_Pressed, BoosterShovel_Pressed, BoosterBomb_Pressed,
         BoosterSwapper_Pressed, OpenFoodBook, OpenTestMenu)

void Component_UIButtonEventHandler::BuildButton_Pressed() {
    // Build, chest and egg buttons open the same shop and differ only in the page they ask for;
    // UberShop_Buton_Pressed names none and leaves the choice to Show.
    Component_Ui_UberShop::Show(Component_Ui_UberShop::Build);
}
void Component_UIButtonEventHandler::ShopButton_Pressed() {
    Component_Ui_UberShop::Show(Component_Ui_UberShop::ChestShop);
}
void Component_UIButtonEventHandler::EggShopButton_Pressed() {
    Component_Ui_UberShop::Show(Component_Ui_UberShop::EggShop);
}
void Component_UIButtonEventHandler::EggBankButton_Pressed() { Modal_EggBank::ShowEggBank(); }
void Component_UIButtonEventHandler::UberShop_Buton_Pressed() { Component_Ui_UberShop::Show(); }
void Component_UIButtonEventHandler::Land2TimedOffer_Pressed() {
    // The power is compared anew at each press: 4 passes false, 5 passes true.
    Component_Ui_PremiumLand::ShowForPremiumLandId("premium_land_2", DrawnObject::TotalDragonPower > 4);
}
void Component_UIButtonEventHandler::DragonBookButton_Pressed() { DragonBookView::ShowDragonBook(); }
void Component_UIButtonEventHandler::Event_TimedOffer_Pressed() { Component_Ui_ModalEventTimedOffer::Open(); }
void Component_UIButtonEventHandler::GachaButton_Pressed() { InLevel_UIEventHandler::OpenGacha(); }
void Component_UIButtonEventHandler::OpenFoodBook() { PopupManager::Show("FoodBookPanel", PopupAdditionMode::STACK); }
void Component_UIButtonEventHandler::OpenTestMenu() {
    // Made through a definition instead of by name alone, because closing by a tap outside has to
    // be switched off before it is shown.
    PopupManager::Show(ModalDialogDefinition::Create("TestPanel")->SetExternalTapClose(false),
                       PopupAdditionMode::STACK);
}
