/*
 * Keeps a bubble over a board object in step with what its PendingOutputs hold. The update runs
 * when an object appears and can be called again at any time: it makes, recolours, repaints or
 * destroys the one bubble as needed. ShowPicture() fits a kind's sprite into an icon and can be
 * used apart from the bubble.
 */
#include "game/objects/loot/Component_GiftResourceShow.h"

#include "engine/render/SpriteRenderer.h"
#include "engine/resources/Templates.h"
#include "game/assets/AudioManager.h"
#include "game/assets/PrefabDB.h"
#include "game/core/Globals.h"
#include "game/core/Moments.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/loot/PendingOutputs.h"

DESCRIBE(Component_GiftResourceShow)

static const bool joined = Moments::ObjectAppeared.Join(
    "held outputs", [](DrawnObject& object) { Component_GiftResourceShow::ShowOutResourcesIcon(object); });

void Component_GiftResourceShow::ShowOutResourcesIcon(DrawnObject& object, bool isRed) {
    const auto* outputs = object.Get<PendingOutputs>();
    std::string held = outputs ? outputs->OutputHeadIconName() : "";
    // Inactive children are searched too, or a hidden bubble would be missed and a second one hung
    // beside it.
    auto* bubble = object.m_root->GetInChildren<Component_GiftResourceShow>(SceneObject::WithInactive);
    if (held.empty()) {
        if (bubble) bubble->Object().Destroy();
        return;
    }
    if (!bubble) {
        SceneObject* made = HangUnder(object.Object(), "HeldOutputs");
        if (!made) return;
        bubble = made->Get<Component_GiftResourceShow>();
        made->SetLocalPosition(Vec3{0, object.m_originalHeightOffsetToTop + 0.25f, -0.05f});
        // Heard only when a bubble is newly made, and not for objects that come from a save.
        if (!object.LoadedFromSave) AudioManager::Instance()->PlayAt1("SFX_ObjectGrowsOrMiscAppears", object.Object());
    }
    // Set before the early return below, so the colour follows isRed even when the picture stays
    // the same.
    bubble->Get<SpriteRenderer>()->color = isRed ? Color{1, 0.45f, 0.4f, 1} : Color{};
    // Stores the new name and compares the old one in a single step; an unchanged kind needs no
    // new picture.
    if (std::exchange(bubble->shown, held) == held) return;
    ShowPicture(*Ref(bubble->Object().Find("Icon")), held);
}

void Component_GiftResourceShow::ShowPicture(SceneObject& icon, const std::string& kind, float size) {
    if (const SpriteRenderer* picture = PrefabDB::GetSpriteRendererFromPrefab(kind))
        icon.Get<SpriteRenderer>()->picture = picture->picture;
    // Must come before the position, which is worked out from the scale set here.
    Globals::SetLocalScaleToXOnLargestSide(icon, size);
    // The middle of what is drawn stands in the bubble: no foot, and no empty margin.
    const Picture* drawn = icon.Get<SpriteRenderer>()->picture.Get();
    if (!drawn) return;
    const Vec2 middle = (drawn->trimMin + drawn->trimMax) / 2;
    const Vec3 scale = icon.LocalScale() / drawn->pixelsPerUnit;
    // Moves the icon by the distance from the drawn middle to the pivot. With a width of 100,
    // pivot 0.5, drawn part 20 to 60, scale 0.5 and 100 pixels per unit, that is (50 - 40) * 0.005
    // = 0.05.
    icon.SetLocalPosition({(drawn->pivot.x * drawn->size.x - middle.x) * scale.x,
                           (drawn->pivot.y * drawn->size.y - middle.y) * scale.y, -0.01f});
}
