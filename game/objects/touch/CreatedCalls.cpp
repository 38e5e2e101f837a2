// What happens when things of some kinds appear and go: storages raise and lower the room for a currency.
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/Moments.h"
#include "game/economy/Currencies.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/touch/CustomCalls.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/flights/FloatingText.h"

// ---- storages ----

static void ShowCurrencyText(const DrawnObject& storage, const std::string& text) {
    // The text rises over the storage in the currency that it stores, and its item level goes
    // along to the floating text.
    FloatingText::CreateCurrencyFloatingText(text, storage.Definition->CurrencyTypeStored,
                                             storage.DrawnObjectPosition(), storage.Definition->ItemLevel,
                                             FloatingText::AtOnce);
}

static void StorageCreated(DrawnObject& storage) {
    // The strength is cut to a whole number, so 250.7 gives room for 250. StorageDestroyed cuts it
    // in the same way, so an unchanged strength takes away what it added.
    int room = int(storage.Strength());
    // A storage read from a save raises nothing, unless it came out of instance loot.
    if (room == 0 || storage.IsIcon || (storage.LoadedFromSave && !storage.DroppedFromInstanceLoot)) return;
    // Only a merged or just built storage announces itself; the cap rises for the others as well,
    // without a text.
    if (storage.CreatedByMatch || storage.m_justBuilt) ShowCurrencyText(storage, storage.Definition->Text2());
    Currencies::UpdateCurrencyCap(storage.Definition->CurrencyTypeStored, room, false);
}

static void StorageDestroyed(DrawnObject& storage, DeathReasonID reason) {
    // One that never stood anywhere has raised nothing.
    if (storage.IsIcon || !storage.isOriginalObjectInitialized) return;
    int room = int(storage.Strength());
    CurrencyID currency = storage.Definition->CurrencyTypeStored;
    // Who merges, replaces or packs it away keeps what lies in it: the room comes back.
    bool comesBack = reason == DeathReasonID::MasterMatched || reason == DeathReasonID::SlaveMatched ||
                     reason == DeathReasonID::Replaced || storage.m_destroyedImmediately;
    // The cap falls for every reason of death; the last argument is true only when the room is
    // gone for good.
    Currencies::UpdateCurrencyCap(currency, -room, !comesBack);
    // Only a sale, trashing or the loss of all hit points shows a text, such as "- 250" with the
    // localized storage name after it.
    if (reason != DeathReasonID::SoldOrTrashed && reason != DeathReasonID::Sold && reason != DeathReasonID::NoHPLeft)
        return;
    // Every currency other than Emblems gets the stone text.
    const char* what = currency == CurrencyID::Emblems ? "Script/CoinStorage" : "Script/StoneStorage";
    ShowCurrencyText(storage, fmt::format("- {} {}", room, ScriptLocalization::Get(what)));
}

// ---- the others ----

static void PlayFireworks(DrawnObject& object) {
    if (object.CreatedByMatch) Globals::Instance()->PlayFireworks(1);
}

static void ShowDoubleTapTip(DrawnObject&) {
    // This test comes first, so that the current level is read only while the game is in one.
    if (Game::GameState != Enums::GameStateID::InLevel) return;
    if (Game::CurrentLevel()->Data().LevelID != "Level_Grasslands_1") return;
    for (const char* flower : {"Dreamflower_2", "Dreamflower_3"})
        if (!DrawnObject::ObjectsOf(MatchObjectDefinition::Find(flower)).empty()) Moments::TipAsked("Tip_DoubleTap");
}

// Initialising this array at program start is what registers the handlers; each entry tells
// whether its name was still free. Created_Home is bound to a handler that does nothing.
static const bool joined[]{
    CustomCalls::AddCreated("Created_CurrencyStorage", StorageCreated),
    CustomCalls::AddDestroyed("Destroyed_CurrencyStorage", StorageDestroyed),
    CustomCalls::AddCreated("Created_PlayFireworks_1", PlayFireworks),
    CustomCalls::AddCreated("Created_DragonGrass_1_Root", ShowDoubleTapTip),
    CustomCalls::AddCreated("Created_Home", [](DrawnObject&) {}),
};
