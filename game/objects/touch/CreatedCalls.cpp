// What happens when things of some kinds appear and go: storages raise and lower the room for a currency, nests get
// their enemies.
#include "features/creatures/EnemySpawnNexus.h"
#include "features/guides/TomeTip.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/economy/Currencies.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/touch/CustomCalls.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/flights/FloatingText.h"
#include "game/ui/hud/InLevel_UIEventHandler.h"
#include "game/ui/hud/TvTamselHud.h"

// ---- storages ----

static void ShowCurrencyText(const DrawnObject& storage, const std::string& text) {
    FloatingText::CreateCurrencyFloatingText(text, storage.Definition->CurrencyTypeStored,
                                             storage.DrawnObjectPosition(), storage.Definition->ItemLevel, false);
}

static void StorageCreated(DrawnObject& storage) {
    int room = int(storage.Strength());
    if (room == 0 || storage.IsIcon || (storage.LoadedFromSave && !storage.DroppedFromInstanceLoot)) return;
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
    Currencies::UpdateCurrencyCap(currency, -room, !comesBack);
    if (reason != DeathReasonID::SoldOrTrashed && reason != DeathReasonID::Sold && reason != DeathReasonID::NoHPLeft)
        return;
    const char* what = currency == CurrencyID::Emblems ? "Script/CoinStorage" : "Script/StoneStorage";
    ShowCurrencyText(storage, fmt::format("- {} {}", room, ScriptLocalization::Get(what)));
}

// ---- nests ----

static CustomCalls::CreatedHandler NestOf(const char* enemy) {
    return [enemy](DrawnObject& nest) {
        auto* nexus = nest.Get<EnemySpawnNexus>();
        if (!nexus)
            return DebugTool::LogError(
                "Enemy Spawn Nexus is null on an object that should have one: {0} -- a nexus for {1}", nest.PrefabName,
                enemy);
        nexus->InitGrubbetType_NoPositionChange(enemy);
        if (InLevel_UIEventHandler::Instance()) TvTamselHud::SetExpression(TvTamselHud::Expression::Worried, 1);
    };
}

// ---- the others ----

static void PlayFireworks(DrawnObject& object) {
    if (object.CreatedByMatch) Globals::Instance()->PlayFireworks(1);
}

static void ShowDoubleTapTip(DrawnObject&) {
    if (Game::GameState != Enums::GameStateID::InLevel) return;
    if (Game::CurrentLevel()->Data().LevelID != "Level_Grasslands_1") return;
    for (const char* flower : {"Dreamflower_2", "Dreamflower_3"})
        if (!DrawnObject::ObjectsOf(MatchObjectDefinition::Find(flower)).empty()) TomeTip::ShowDialog("Tip_DoubleTap");
}

static const bool joined[]{
    CustomCalls::AddCreated("Created_CurrencyStorage", StorageCreated),
    CustomCalls::AddDestroyed("Destroyed_CurrencyStorage", StorageDestroyed),
    CustomCalls::AddCreated("Created_EnemyNexus_Grubbet1", NestOf("Grubbet_1_Root")),
    CustomCalls::AddCreated("Created_EnemyNexus_Grubbet2", NestOf("Grubbet_2_Root")),
    CustomCalls::AddCreated("Created_EnemyNexus_Grubbet3", NestOf("Grubbet_3_Root")),
    CustomCalls::AddCreated("Created_EnemyNexus_Grubbet4", NestOf("Grubbet_4_Root")),
    CustomCalls::AddCreated("Created_PlayFireworks_1", PlayFireworks),
    CustomCalls::AddCreated("Created_DragonGrass_1_Root", ShowDoubleTapTip),
    CustomCalls::AddCreated("Created_Home", [](DrawnObject&) {}),
};
