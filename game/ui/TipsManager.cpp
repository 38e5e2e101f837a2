/*
 * Both ways to show a note, by text or by key, end in UNBUILT.
 */
#include "game/ui/TipsManager.h"

#include "engine/host/Log.h"

DESCRIBE(TipsManager)

void TipsManager::ShowTip(std::string_view) { UNBUILT("short notes"); }
void TipsManager::ShowTipKey(std::string_view) { UNBUILT("short notes"); }
