// A thing in a list: pulled upwards it comes out onto the board, to the side the list scrolls.
#pragma once

#include <functional>

#include "engine/ui/EventTrigger.h"

class MatchObjectDefinition;

class BagDrawnItem : public EventTrigger {
    DESCRIBED(BagDrawnItem, EventTrigger)
public:
    // Where nothing is to be pulled out, there is no such function.
    void Show(const MatchObjectDefinition& kind, std::function<void(const MatchObjectDefinition&)> pull);
    const MatchObjectDefinition* Kind() const { return kind; }
    void DragStart();

private:
    bool TakesDrag(Vec2 moved) const override;
    const MatchObjectDefinition* kind = nullptr;
    std::function<void(const MatchObjectDefinition&)> pull;
};
