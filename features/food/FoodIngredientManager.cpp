/*
 * Keeps the count of each ingredient and changes it through AddCount, so that the guide check
 * follows a gain as well as a use. On the board, a tap runs CollectAll, which turns idle
 * ingredient objects into stock one by one. The array at the end registers the saved counts and
 * the tap at program start.
 */
#include "features/food/FoodIngredientManager.h"

#include "features/guides/GuideSoftManager.h"
#include "game/core/Deeds.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/touch/Component_OnTapBehavior.h"
#include "game/objects/touch/CustomCalls.h"
#include "game/objects/touch/OnTapBehaviorDefinition.h"
#include "game/save/records/Shares.h"
#include "game/ui/hud/Hud.h"

void FoodIngredientManager::AddCount(IngredientType type, int count) {
    // There is no lower limit here; UseIngredient checks the stock before it passes a negative
    // count.
    stock.at(size_t(type)) += count;
    GuideSoftManager::CheckFirstMist();
}
bool FoodIngredientManager::UseIngredient(IngredientType type, int count) {
    if (GetIngredientCount(type) < count) return false;
    AddCount(type, -count);
    return true;
}

// ---- on the board ----

static void CollectIngredient(DrawnObject& object) {
    const MatchObjectDefinition& kind = *object.Definition;
    FoodIngredientManager::AddCount(IngredientType(kind.TapBehavior->collectType), 1);
    if (Hud* hud = Hud::Instance()) hud->PlayIngredientTween(kind.PrefabName, 1, object.Position(), FliesFrom::Board);
    Deeds::Tell({DeedID::CollectIngredient, 1, &kind, &object.Object()});
    Moments::Collected(object);
    // Last, since the flight, the deed and the moment above still use the object.
    object.DestroyDrawnObject();
}

static void CollectAll(Component_OnTapBehavior& tap) {
    DrawnObject& first = tap.Owner();
    for (DrawnObject* each : DrawnObject::List(DrawnObject::ObjectsOf(CategoryID::Ingredient)))
        if (each != &first && each->Idle() && !each->Dead()) CollectIngredient(*each);
    // The tapped one goes last, because the tap component that was passed in belongs to it.
    CollectIngredient(first);
}

// ---- what is saved ----

static bool KeepAll() {
    // The index is the key in the save, so renumbering the ingredient types would mix up saved
    // stocks.
    for (size_t i = 0; i < FoodIngredientManager::stock.size(); ++i)
        CollectShares::Keep(int(i), "ingredients", &FoodIngredientManager::stock[i]);
    return true;
}

static const bool joined[]{KeepAll(), CustomCalls::AddTap("CustomCall_CollectObj", CollectAll)};
