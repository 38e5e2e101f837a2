#include "game/ui/widgets/BagDrawnItem.h"

DESCRIBE(BagDrawnItem, DragStart)

void BagDrawnItem::Show(const MatchObjectDefinition& shown, std::function<void(const MatchObjectDefinition&)> pulled) {
    kind = &shown;
    pull = std::move(pulled);
}
// The copy that a guide shows has no kind, and hands on what is done with it.
bool BagDrawnItem::TakesDrag(Vec2 moved) const { return (pull || !kind) && moved.y > std::abs(moved.x); }
void BagDrawnItem::DragStart() {
    if (pull) pull(*kind);
}
