// Taps that collect: coins, gems, windmills and energy go to the HUD; orbs and chests give what they hold; factories
// begin their next round.
#include "game/core/Moments.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootBundle.h"
#include "game/objects/loot/LootOrb.h"
#include "game/objects/touch/Component_OnTapBehavior.h"
#include "game/objects/touch/CustomCalls.h"
#include "game/objects/touch/OnTapBehaviorDefinition.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/GenericDialogs.h"
#include "game/ui/flights/FlyTween.h"

// Makes the tap handler for one currency. The lambda keeps its own copy of the currency, as it is
// called long after this function has returned. Strength and position are read, and the moment is
// told, while the object still stands; destroying it comes last.
static CustomCalls::TapHandler Collect(CurrencyID currency) {
    return [currency](Component_OnTapBehavior& tap) {
        DrawnObject& object = tap.Owner();
        FlyTween::PlayCurrencyInGame(currency, int(object.Strength()), object.Position(), FliesFrom::Board);
        Moments::Collected(object);
        object.DestroyDrawnObject();
    };
}

// These flags only give the registration a place to run at start-up. The string is the name under
// which the handler is filed.
static const bool coins = CustomCalls::AddTap("CustomCall_EmblemTapped", Collect(CurrencyID::Emblems));
static const bool gems = CustomCalls::AddTap("CustomCall_PremiumTapped", Collect(CurrencyID::Premium));
static const bool energy = CustomCalls::AddTap("CustomCall_TapEnergy", Collect(CurrencyID::Energy));
// Builds the handler anew at each tap and calls it at once, with the same result as the lines
// above.
static const bool winnower = CustomCalls::AddTap(
    "CustomCall_TapWinnower", [](Component_OnTapBehavior& tap) { Collect(CurrencyID::Winnower)(tap); });

static const bool customLoot = CustomCalls::AddTap("Drop_Loot_CustomLootOnly", [](Component_OnTapBehavior& tap) {
    DrawnObject& object = tap.Owner();
    // A reference to the object's own bundle, so the object must outlive both the loop and the orb
    // below.
    LootBundle& bundle = object.CustomLootBundle();
    while (DrawnObject* dropped = bundle.DropPrefabLoot()) tap.PositionTapSpawn(*dropped);
    // Whole objects, and what isn't known now, wait in an orb.
    if (bundle.HasLoot())
        if (DrawnObject* orb = LootOrb::Create(bundle)) tap.PositionTapSpawn(*orb);
    object.DestroyDrawnObject();
});

static const bool placeholder = CustomCalls::AddTap("CustomCall_TapTemporaryObject", [](Component_OnTapBehavior& tap) {
    // Only tells the player about the missing art; the object stays on the board and nothing is
    // paid.
    auto told = ModalGeneric1ButtonDefinition::About(tap.Owner().Definition,
                                                     ScriptLocalization::Get("Dialogs/Missing_Art_Title"),
                                                     ScriptLocalization::Get("Dialogs/Missing_Art_Offline_Desc"));
    told->ShowRaysForFocalObject = false;
    PopupManager::Show(told, PopupAdditionMode::STACK);
});

static const bool factory = CustomCalls::AddTap("CustomCall_TapFactory", [](Component_OnTapBehavior& tap) {
    DrawnObject& object = tap.Owner();
    const OnTapBehaviorDefinition& behavior = tap.Behavior();
    Moments::Collected(object);
    // With DestoryTapNum at 5, a count of 4 just records the time of the tap, and a count of 5
    // ends the object. At 0 it never wears out.
    bool worn = behavior.DestoryTapNum != 0 && object.m_AllTapNum >= behavior.DestoryTapNum;
    if (!worn) return object.RecordTapTimeStamp();
    // An unknown or empty name finds no kind, and then the worn object goes without a successor.
    const MatchObjectDefinition* next = MatchObjectDefinition::Find(behavior.DestoryCreatPrefabName);
    if (next)
        object.DestroyAndReplaceWith(*next);
    else
        object.DestroyDrawnObject();
});
