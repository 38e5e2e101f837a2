/*
 * Fills the buttons over a tapped fish and carries out the choice. The bag is offered once there
 * is one, the sea only to a fish at its last step. Both clicks look for room first and leave the
 * buttons open when there is none; otherwise they hide them and hand the fish on.
 */
#include "features/ocean/Ui_Component_SaveFish.h"

#include "engine/ui/Grid.h"
#include "engine/ui/Widget.h"
#include "features/ocean/BagDrawnManager.h"
#include "features/ocean/FishIslandManager.h"
#include "features/ocean/PetBag.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/ui/dialogs/TipsManager.h"

DESCRIBE(Ui_Component_SaveFish, ClickSaveBox, ClickSaveSea)

void Ui_Component_SaveFish::Fill() {
    Nodes().Shown("Buttons/Box", PetBagUtil::HasBag());
    const bool isGrown = PetBagUtil::IsGrown(*about->Definition);
    Nodes().Shown("Buttons/Sea", isGrown);
    Nodes().Get<RowLayout>("Buttons").Reposition();
    Nodes().Get<Widget>("Back").SetWidth(isGrown ? 900 : 470);
}

void Ui_Component_SaveFish::ClickSaveBox() {
    DebugTool::Log("点击放入仓库");
    if (PetBagBtn::IsFull()) return TipsManager::ShowTipKey("Script/Dialog_NotEnoughSpace_Title");
    Ref<DrawnObject> fish = about;
    Hide();
    BagDrawnManager& bag = *BagDrawnManager::Instance();
    bag.SetDrawnToBag(fish->Definition->PrefabName);
    // Needs the fish alive, for the flight starts from its picture and place; so it is destroyed
    // only afterwards.
    PetBagBtn::TakeIn(*fish);
    fish->DestroyDrawnObject();
    PetBagBtn::HideTip();
    bag.UpdateReleaseDrawnBagPanelChange();
}

void Ui_Component_SaveFish::ClickSaveSea() {
    DebugTool::Log("点击放生大海");
    if (FishIslandManager::Instance()->IsPoolFull())
        return TipsManager::ShowTipKey("Script/Dialog_NotEnoughSpace_Title");
    Ref<DrawnObject> fish = about;
    Hide();
    FishIslandManager::Instance()->SendToPool(*fish);
}
