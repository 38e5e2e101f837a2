// Taps that do a single thing of their own.
#include "game/core/DebugTool.h"
#include "game/objects/touch/CustomCalls.h"
#include "game/ui/motion/Tween.h"

static const bool joined[]{
    CustomCalls::AddTap("CustomCall_ShakeCamera", [](Component_OnTapBehavior&) { Tween::ShakeCamera(); }),
    CustomCalls::AddTap("CustomCall_ScorePuzzle_Generator",
                        [](Component_OnTapBehavior&) { DebugTool::LogError("Competition events are deprecated!"); }),
};
