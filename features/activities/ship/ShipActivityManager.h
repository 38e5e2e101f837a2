// The ship: it moors at home for a week and wants cargo that players dig for and merge. Each line of it that is loaded
// is a point of the event's stage. A full ship sails as soon as all of its stage was received; with the next stage
// comes the next ship, and from the last one on that again and again. Rows of "_Data_MainActivity_ShipTycoon" are the
// ships.
//
// Each step changes board, hold, gems and track at once, so no end of the game comes between.
#pragma once

#include <string>
#include <vector>

#include "features/orders/MaterialOrder.h"

class ShipActivityManager {
public:
    struct Line {
        MaterialOrder order;  // of one kind of thing
        bool isAlreadlyLade = false;

        const MaterialOrder::Material& Cargo() const { return order.materials.front(); }
        int Price() const;  // gems for what is missing
    };
    static constexpr int OneItemPrice = 50;

    // What the present ship wants, counted on the board; none while no ship is there.
    static std::vector<Line> ShipOrderData();
    static bool HasCurMaterial(const std::string& kind);
    static bool IsFull();
    static int CurShipIndex() { return shipIndex; }  // from 1

    // Takes what lies on the board, and gems for the rest. False, and nothing happens, when it would cost more than
    // that, or the player hasn't as much.
    static bool LoadShip(size_t line, int price);
    // A full ship whose stage was received makes room for the next one.
    static void CheckCompleteCurShipAllOrder();
    // The one on the board looks like the present one.
    static void ChangeShip();

    // The ships of the event that runs; a test has its own.
    static void LoadMainActivityShipData(const std::string& table);

private:
    friend struct ShipPlay;
    static inline int shipIndex = 1;
    static inline std::vector<bool> CurShipCollectState;  // by line: it is loaded
};
