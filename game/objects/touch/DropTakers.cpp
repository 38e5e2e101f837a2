/*
 * Offers a dropped object to whatever occupies the anchor cell of its target, asking the joined
 * takers one after another until one accepts.
 */
#include "game/objects/touch/DropTakers.h"

#include <map>

#include "game/board/Cell.h"
#include "game/objects/DrawnObject.h"

using Taker = bool (*)(DrawnObject& dropped, DrawnObject& onto);
static std::map<DropTurn, Taker>& Takers() {
    // The map sorts by DropTurn and holds one taker for each turn; a second Join for the same turn
    // returns false.
    static std::map<DropTurn, Taker> takers;
    return takers;
}

bool DropTakers::Join(DropTurn turn, Taker take) { return Takers().emplace(turn, take).second; }

bool DropTakers::Take(DrawnObject& dropped) {
    const Cell* anchor = dropped.m_targetMetaCell ? dropped.m_targetMetaCell.Anchor() : nullptr;
    DrawnObject* onto = anchor ? anchor->m_occupant.Get() : nullptr;
    if (!onto || onto == &dropped) return false;
    return std::any_of(Takers().begin(), Takers().end(), [&](auto& each) { return each.second(dropped, *onto); });
}
