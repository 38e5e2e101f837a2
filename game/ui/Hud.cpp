#include "game/ui/Hud.h"

#include "engine/host/Log.h"

DESCRIBE(Hud)

void Hud::ShowOfflinePop() { UNBUILT("the notice that the server can't be reached"); }
