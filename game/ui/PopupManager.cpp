#include "game/ui/PopupManager.h"

#include "engine/host/Log.h"

void PopupManager::Show(std::shared_ptr<ModalDialogDefinition>, PopupAdditionMode) { UNBUILT("modal dialogs"); }
