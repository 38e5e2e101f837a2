/*
 * Wipes the saves in two steps, a popup that asks and the deletion that its button runs, and makes
 * fresh object records by name.
 */
#include "game/save/storage/SaveLoad.h"

#include "game/core/Game.h"
#include "game/objects/ObjectSaving.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/save/storage/OldSaves.h"
#include "game/save/storage/TvSyncManager.h"
#include "game/ui/dialogs/GenericDialogs.h"

void SaveLoad::DELETE_ALL_SAVES() {
    PopupManager::Show(ModalGeneric2ButtonDefinition::Simple2Button(
                           "WARNING!", "Do you want to delete ALL SAVE DATA? This includes your balance of currencies!",
                           "DELETE SAVES", true, [] { DELETE_ALL_SAVES_CONFIRMED(); }),
                       PopupAdditionMode::STACK);
}

void SaveLoad::DELETE_ALL_SAVES_CONFIRMED() {
    // Either store may be absent, so each is asked for before it is cleared.
    if (OldSaves::Current()) OldSaves::Current()->Delete();
    if (TvSyncManager::Instance()) TvSyncManager::Instance()->ClearAllData();
    // Comes last, so that the reload finds both stores already cleared.
    Game::Instance()->ReloadFromSave();
}

std::shared_ptr<SaveData_DrawnObject> SaveLoad::AddItemToSavedBringHomeRewards(const std::string& prefabName) {
    const MatchObjectDefinition* definition = MatchObjectDefinition::Find(prefabName);
    return definition ? ObjectSaving::Create_SaveData(*definition) : nullptr;
}
