/*
 * Puts an event's guest on the home board and swaps him for a placeholder when he leaves. Come and
 * Leave both go through Change, which finds the cell in the event's menu and either replaces an
 * object or creates one. No state is kept here: whether he is present is read from the board by
 * his category.
 */
#include "features/activities/schedule/ActivityGuest.h"

#include "features/activities/schedule/MainActivity.h"
#include "game/board/Board.h"
#include "game/board/land/Component_FilledWithDeath.h"
#include "game/objects/DrawnObject.h"
#include "game/objects/DrawnObjectManager.h"
#include "game/objects/definitions/ChainNameManager.h"

std::string ActivityGuest::KindIn(const MainActivity& event) const {
    // Ships are named by the event alone, other guests also by their number.
    const int id = event.activityDefinition->MainActivityID;
    return category == CategoryID::MainActivityShip ? ChainNameManager::GetMainActivityShipName(id)
                                                    : ChainNameManager::GetMainActivityRoleName(id, number);
}
DrawnObject* ActivityGuest::Here() const {
    const DrawnObject::List& all = DrawnObject::ObjectsOf(category);
    return all.empty() ? nullptr : all.front();
}

// In the place of one, or where there is nothing yet.
static void Change(DrawnObject* from, const std::string& to, const MainActivity& event, int number) {
    const auto& places = event.activityDefinition->CreatPosMatrix;
    // Guests count from 1. The cast turns a negative number into a huge one, but 0 passes this
    // check.
    if (size_t(number) > places.size()) return Log::Error("{} has no place for its guest {}", event.name, number);
    auto [x, y] = places[size_t(number) - 1];
    // Nobody stands on dead land.
    if (const Cell* cell = Board::Instance()->GetCellWithBoard(x, y); cell && cell->DeathComponent())
        cell->DeathComponent()->RemoveAllDeathComponents();
    DrawnObjectManager& board = *DrawnObjectManager::Instance();
    if (from)
        board.CreatTransparentStaticDrawn(*from, {x, y}, to);
    else
        board.CrearDrawnByPointCell(x, y, to);
}

DrawnObject* ActivityGuest::Come(const MainActivity& event) const {
    // Without a placeholder, as on a first visit, from is null and he is created.
    if (!Here()) Change(DrawnObjectManager::Instance()->FindDrawn(keepsPlace), KindIn(event), event, number);
    return Here();
}
void ActivityGuest::Leave(const MainActivity& event) const {
    if (DrawnObject* here = Here()) Change(here, keepsPlace, event, number);
}
