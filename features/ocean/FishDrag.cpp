// On the fish island a dragged object may be held over the bag's button, the bag's panel or the pool, and dropped
// there.
#include "engine/ui/UIEvents.h"
#include "features/ocean/BagDrawnManager.h"
#include "features/ocean/FishIslandManager.h"
#include "features/ocean/PetBag.h"
#include "game/board/InputManager.h"
#include "game/board/Level.h"
#include "game/board/MasterObjectMover.h"
#include "game/core/Game.h"
#include "game/core/GameObjectTag.h"
#include "game/core/Moments.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/ui/dialogs/TipsManager.h"

// Written while dragging and read once on release. EndDragDrawn goes by this, not by a new look at
// what lies under the finger.
static struct Below { bool button = false, panel = false, pool = false; } below;  // what it is held over

static bool IsFish(const DrawnObject& object) { return object.HasCategory(CategoryID::Fish); }
// A touch usually meets some child of the button or panel, so the parents are searched as well. No
// target at all gives false.
static bool HasTag(const SceneObject* object, const char* tag) {
    while (object && object->tag != tag) object = object->Parent();
    return object;
}

static void TakeHold(DrawnObject& object) {
    // Dragging sets nothing on other islands, so what remained from an earlier drag would
    // otherwise count at the next release.
    below = {};
    // What was pulled out of the panel isn't marked there.
    if (!MasterObjectMover::Instance()->IsDraggingObject())
        BagDrawnManager::Instance()->UpdateClickDrawnBagPanelChange(object);
}

static void CheckDragDrawnToBag(DrawnObject& dragged) {
    if (!Game::CurrentLevel() || Game::CurrentLevel()->Data().m_SubislandType != SubislandType::Fish) return;
    const SceneObject* target = UIEvents::Target();
    const bool overButton = HasTag(target, GameObjectTag::BAGDRAWNBTNNAME);
    // The exchange yields the old value, so the tip is changed only on entering or leaving the
    // button: false to true shows it, true to true does nothing.
    if (std::exchange(below.button, overButton) != overButton) {
        if (overButton)
            PetBagBtn::ShowTip(!PetBagBtn::IsFull() && IsFish(dragged));
        else
            PetBagBtn::HideTip();
    }
    below.panel = HasTag(target, GameObjectTag::BAGDRAWNPANELNAME);
    // Only a fish can be over the pool. For other objects this stays false, and a drop there has
    // no effect.
    below.pool =
        IsFish(dragged) && FishIslandManager::Instance()->IsOverPool(InputManager::MouseFingerPositionWorldSpace());
}

// Each refusal returns before anything has changed, so the fish stays on the board. A full pool is
// reported before a fish that isn't grown.
static void PutIntoPool(DrawnObject& fish) {
    FishIslandManager& lagoon = *FishIslandManager::Instance();
    if (lagoon.IsPoolFull()) return TipsManager::ShowTipKey("Script/Dialog_NotEnoughSpace_Title");
    if (!PetBagUtil::IsGrown(*fish.Definition)) return TipsManager::ShowTipKey("Obj/Desc/FISH_UPMAX");
    lagoon.PutIntoPool(fish);
}

static void EndDragDrawn(DrawnObject& released) {
    BagDrawnManager& bag = *BagDrawnManager::Instance();
    auto putIntoBag = [&] {
        // The name must be read before the object is destroyed.
        bag.SetDrawnToBag(released.Definition->PrefabName);
        released.DestroyDrawnObject();
    };
    // Taken and cleared in one step. If several are true, the button goes before the panel and the
    // panel before the pool.
    const Below over = std::exchange(below, {});
    if (over.button) {
        PetBagBtn::HideTip();
        if (PetBagBtn::IsFull() || !IsFish(released))
            PetBagBtn::ShowTip(false);
        else
            putIntoBag();
    } else if (over.panel) {
        if (!IsFish(released))
            TipsManager::ShowTipKey("Script/Dialog_Purcahase_Unavailable_Title");
        else if (PetBagBtn::IsFull())
            TipsManager::ShowTipKey("Script/Dialog_NotEnoughSpace_Title");
        else
            putIntoBag();
    } else if (over.pool)
        PutIntoPool(released);
    // Reached on each release, wherever the object was dropped, so the panel's mark always goes.
    // It passes no object, as the released one may be destroyed by now.
    bag.UpdateReleaseDrawnBagPanelChange();
}

static const bool joined[]{
    // The array is there so that Join is called while the program's statics are set up.
    Moments::Held.Join("fish", TakeHold),
    Moments::Dragged.Join("fish", CheckDragDrawnToBag),
    Moments::LetGo.Join("fish", EndDragDrawn),
};
