// Where buildings, gifts and excavation will join once they are built. Who builds one takes its line from here.
#include "game/behaviours/loot/PendingOutputs.h"
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"
#include "game/objects/core/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/interaction/TapPopups.h"
#include "game/progression/GuideManager.h"
#include "game/ui/dialogs/TipsManager.h"

UNBUILT_LOADER("eggs, nests, chests", "EggNestChestMap.Load");
UNBUILT_LOADER("floating seeds", "FloatingSeedManager.Init");

UNBUILT_SHARE(Merged, MergeTurn::Copies, "TvProgressionDupeController.TryMakeCaseFor, for bonuses and the result");
UNBUILT_SHARE(Merged, MergeTurn::PushBalls, "PushManager.PushBalloon");

UNBUILT_POPUP(
    PushBalls, [](DrawnObject& object) { return object.HasCategory(CategoryID::PushBall); }, "push balls");
