// What a tap on a board object opens in place of its tap behaviour.
#pragma once

class DrawnObject;

class TapPopups {
public:
    // Whether something took the tap.
    static bool TryOpenFor(DrawnObject& object);
};
