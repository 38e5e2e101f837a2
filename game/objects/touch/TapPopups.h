// What a tap on a board object opens in place of its tap behaviour. Each feature joins with its popup, in its own
// source:
//
//     static const bool opens = TapPopups::Join(PopupTurn::Gifts, isClosedGift, ShowGiftPop);
#pragma once

class DrawnObject;

// clang-format off
enum class PopupTurn {
    Repairs, Ruins, Excavation, Factories, Gifts, SuperWorkers, Collecting, Confirmation, Orders, Wardrobes,
    FourPieces, ActivityRoles, Races, LastPieces, PushBalls
};
// clang-format on

class TapPopups {
public:
    // The first, by turn, whose test holds takes the tap.
    static bool Join(PopupTurn turn, bool (*takes)(DrawnObject&), void (*open)(DrawnObject&));
    static bool TakeTapOn(DrawnObject& object);
    // Whether something took the tap.
    static bool TryOpenFor(DrawnObject& object);
};
