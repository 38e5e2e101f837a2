#include "features/ocean/Ui_Component_SaveFish.h"

#include "engine/tween/Tweens.h"
#include "features/ocean/BagDrawnManager.h"
#include "features/ocean/FishIslandManager.h"
#include "features/ocean/PetBag.h"
#include "game/board/CameraManager.h"
#include "game/core/GameObjectTag.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/ui/dialogs/TipsManager.h"

DESCRIBE(Ui_Component_SaveFish, ClickSaveBox, ClickSaveSea)

// Only those that were bred for the pool go back to the sea.
void Ui_Component_SaveFish::Fill() { Nodes().Shown("Buttons/Sea", about->Object().tag == GameObjectTag::INPOOLFISH); }

void Ui_Component_SaveFish::ClickSaveBox() {
    DebugTool::Log("点击放入仓库");
    if (PetBagBtn::IsFull()) return TipsManager::ShowTipKey("Script/Dialog_NotEnoughSpace_Title");
    Ref<DrawnObject> fish = about;
    Hide();
    BagDrawnManager& bag = *BagDrawnManager::Instance();
    bag.SetDrawnToBag(fish->Definition->PrefabName);
    PetBagBtn::TakeIn(*fish);
    fish->DestroyDrawnObject();
    PetBagBtn::HideTip();
    PetBottomMenu::UpdateAddSingleUI(*fish->Definition);
    bag.UpdateReleaseDrawnBagPanelChange();
}

void Ui_Component_SaveFish::ClickSaveSea() {
    static constexpr Vec3 outAtSea{2, 40, -10};
    DebugTool::Log("点击放生大海");
    if (PetBagUtil::IsSeaBoxFull()) return TipsManager::ShowTipKey("Script/Dialog_NotEnoughSpace_Title");
    Ref<DrawnObject> fish = about;
    Hide();
    CameraManager::Instance()->SetFollowTarget(fish.Get(), true);
    Tweens::MoveTo(*fish->m_root, outAtSea, 1).OnEnd(fish.Get(), [fish] {
        FishIslandManager::Instance()->CreatSingleFish(fish->Definition->PrefabName, fish->Position(), true);
        fish->DestroyDrawnObject();
    });
}
