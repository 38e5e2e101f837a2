#include "game/ui/hud/TvTamselHud.h"

#include "game/core/Globals.h"
#include "game/core/Moments.h"
#include "game/objects/core/DrawnObject.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/merge/ObjectMerging.h"

static const bool watchesMerges =
    Moments::Merged.Join(MergeTurn::GuideCharacter, "guide character", [](const Merge& merge, DrawnObject& made) {
        using Face = TvTamselHud::Expression;
        int level = made.Definition->ItemLevel;
        auto oneOf = [](Face a, Face b) { return Globals::CoinFlip() ? a : b; };
        if (level >= 4 && level <= 7) TvTamselHud::SetExpression(oneOf(Face::Excited, Face::Surprised), 0.5f);
        if (level >= 8) TvTamselHud::SetExpression(Face::Impressed, 1);
        if (made.IsAMonster()) TvTamselHud::SetExpression(oneOf(Face::Excited, Face::Happy), 0.7f);
        if (merge.depth > 0) TvTamselHud::SetExpression(Face::Excited, 0.5f);
    });
