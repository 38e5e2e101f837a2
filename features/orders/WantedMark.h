// A small mark on things that somebody still asks for.
//
//     WantedMark::Show(CategoryID::MainActivityDailyMaterial, [&](const std::string& kind) { return order.Wants(kind);
//     });
#pragma once

#include <functional>
#include <string>

#include "engine/scene/Component.h"
#include "game/objects/definitions/CategoryID.h"

class WantedMark : public Component {
    DESCRIBED(WantedMark, Component)
public:
    // On all things of a category: those that are wanted have it, the others lose it.
    static void Show(CategoryID category, const std::function<bool(const std::string& kind)>& isWanted);
};
