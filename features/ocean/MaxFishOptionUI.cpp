/*
 * Runs the bar for a fish of the lagoon, and the popup that describes one. The static OnShow finds
 * or makes the single bar under the Hud, ties it to the tapped fish and slides it in; EachFrame
 * sends it away again through OnHide. Its buttons queue a popup and hide the bar, and the fish
 * moves to the bag in Save, only after the player has agreed. All of them find the fish's
 * definition by the name of its scene object.
 */
#include "features/ocean/MaxFishOptionUI.h"

#include "engine/resources/Templates.h"
#include "engine/text/Text.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Sprite.h"
#include "features/ocean/BagDrawnManager.h"
#include "features/ocean/FishDrawnDecorate.h"
#include "features/ocean/FishIslandManager.h"
#include "features/ocean/PetBag.h"
#include "game/board/InputManager.h"
#include "game/core/ExtensionUtils.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/CommonPops.h"
#include "game/ui/dialogs/TipsManager.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/panels/UIUtil.h"
#include "game/ui/widgets/Rows.h"
#include "game/ui/widgets/UiAtlasUtils.h"

DESCRIBE(MaxFishOptionUI, bottom, bottomFrom, bottomTo, showTime, hideTime, OnClickDeatailBtn, OnClickSaveBtn, OnHide)
DESCRIBE(FishInfoPop)

void MaxFishOptionUI::OnShow(FishDrawnDecorate& fish) {
    if (!Hud::Instance()) return;
    // Inactive ones count too, because OnHide switches the bar off rather than destroying it.
    // Without that flag a new bar would be made after every hiding.
    auto* bar = Hud::Instance()->Object().GetInChildren<MaxFishOptionUI>(SceneObject::WithInactive);
    if (!bar) bar = Ref(Templates::Make("MaxFishOptionUI", &Hud::Instance()->Object()))->Get<MaxFishOptionUI>();
    const auto* kind = MatchObjectDefinition::Find(fish.Object().Name());
    if (!kind) return;
    bar->drawnObj = fish;
    bar->IsOnShow = true;
    bar->Object().SetActive(true);
    Parts nodes = *bar->bottom;
    nodes.Text("Name", kind->Name());
    UiAtlasUtils::SetCreateItemSpriteByType(nodes.Get<Sprite>("Icon"), kind, 140, SpriteSizeType::WidthAndHeight);
    nodes.Shown("Save", PetBagUtil::HasBag());
    // Ends a slide that may still be running from an earlier OnHide, so that two tweens do not
    // pull at the bar. It then starts from below again, even if it was in view for another fish.
    Tweens::Stop(*bar->bottom);
    bar->bottom->SetLocalPosition(bar->bottomFrom);
    Tweens::MoveTo(*bar->bottom, bar->bottomTo, bar->showTime).Ease(Ease::InOutSine);
}

void MaxFishOptionUI::OnHide() {
    // EachFrame may call this on many frames in a row while the bar slides out. Only the first
    // call finds the flag set, so the slide is not started anew each time.
    if (!std::exchange(IsOnShow, false)) return;
    Tweens::Stop(*bottom);
    Tweens::MoveTo(*bottom, bottomFrom, hideTime).Ease(Ease::OutSine).OnEnd(this, [this] {
        Object().SetActive(false);
    });
}

void MaxFishOptionUI::EachFrame() {
    // Taps on the interface do not count, or the bar would leave when its own buttons are pressed.
    const bool tapsElsewhere = InputManager::InputJustPressed() && !InputManager::Ui_TouchedObject();
    if (!drawnObj || UIUtil::HasTopPanel() || tapsElsewhere) OnHide();
}

void MaxFishOptionUI::OnClickDeatailBtn() {
    if (!drawnObj) return;
    PopupManager::Show(std::make_shared<FishInfoDefinition>(std::string(drawnObj->Object().Name())),
                       PopupAdditionMode::ENQUEUE);
    OnHide();
}

void MaxFishOptionUI::OnClickSaveBtn() {
    const auto* kind = drawnObj ? MatchObjectDefinition::Find(drawnObj->Object().Name()) : nullptr;
    if (!kind) return;
    auto question = std::make_shared<CommomTipDefinition>(
        ScriptLocalization::Get("Obj/Desc/FISH_UI_9"),
        Text::Format(ScriptLocalization::Get("Obj/Desc/FISH_UI_10"), kind->Name()));
    // Save runs when the player answers, after the bar was told to hide. It relies on OnHide
    // leaving drawnObj set.
    question->SetCallbacks({this, [this] { Save(); }}, {});
    PopupManager::Show(question, PopupAdditionMode::ENQUEUE);
    OnHide();
}

void MaxFishOptionUI::Save() {
    // The fish may have gone while the question was open.
    if (!drawnObj) return;
    if (PetBagBtn::IsFull()) return TipsManager::ShowTipKey("Script/Dialog_NotEnoughSpace_Title");
    // A copy of the name, since it is needed until the fish has left the pool.
    const std::string kind(drawnObj->Object().Name());
    BagDrawnManager::Instance()->SetDrawnToBag(kind);
    FishIslandManager::Instance()->RemoveFishFromPool(kind, drawnObj);
}

void FishInfoPop::Fill() {
    const auto* kind = MatchObjectDefinition::Find(Told<FishInfoDefinition>().drawnPrefabName);
    if (!kind) return;
    Parts nodes = Object();
    nodes.Text("Title", kind->Name());
    nodes.Text("Body", kind->DescriptionShort_Base());
    UiAtlasUtils::SetCreateItemSpriteByType(nodes.Get<Sprite>("Icon"), kind, 260, SpriteSizeType::WidthAndHeight);
}
