/*
 * Answers for the queue of dialogs without keeping one: Show goes to UNBUILT, removal and cleanup
 * do nothing, and the queries report that no dialog is showing or waiting.
 */
#include "game/ui/PopupManager.h"

#include "engine/host/Log.h"

DESCRIBE(PopupManager)

void PopupManager::Show(std::shared_ptr<ModalDialogDefinition>, PopupAdditionMode) { UNBUILT("modal dialogs"); }
void PopupManager::RemoveFromQueue(const std::string&) {}
void PopupManager::RemoveFromQueue(const ModalDialogDefinition&) {}
// Null for every name, so callers have to test the result.
std::shared_ptr<ModalDialogDefinition> PopupManager::GetModal(const std::string&) { return nullptr; }
bool PopupManager::HaveOtherPops() { return false; }
bool PopupManager::IsPopShowing() { return false; }
bool PopupManager::IsGuidePanel() { return false; }
bool PopupManager::IsShowAfterNormalUI() { return true; }
void PopupManager::SceneExitCleanup() {}
