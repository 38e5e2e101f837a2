// The saves from before there was a database, as the core needs to know them. A feature reads them and stands behind it
// (features/oldsaves); without it there are none.
#pragma once

#include <functional>

class OldSaves {
public:
    OldSaves() { current = this; }
    virtual ~OldSaves() = default;
    OldSaves(const OldSaves&) = delete;
    static OldSaves* Current() { return current; }

    // Moves them into the empty database; asks the player where he must choose. Tells whether the game can go on: if
    // not, all lies where it was, and it may be tried again.
    virtual void MoveIn(std::function<void(bool)> callback) = 0;
    // What a crash has interrupted, once all was in the database.
    virtual void EndMove() = 0;
    // The player wants his saves deleted: these would come back at the next start.
    virtual void Delete() = 0;

private:
    static inline OldSaves* current = nullptr;
};
