// Where board objects will join once they are built. Who builds one takes its line from here.
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"

UNBUILT_LOADER("decorations", "DrawnObjectManager.LoadDecorateDefinition");

UNBUILT_SHARE(SceneLeft, AnyTurn, "ParticleManager.SceneChangeCleanup, CriticalMassRemoval.SceneChangeCleanup");
UNBUILT_SHARE(ObjectAppeared, ObjectTurn::Renderers, "initRenderers");
