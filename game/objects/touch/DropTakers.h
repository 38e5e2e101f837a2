// Who takes what is dropped on it, in place of making room: a foundation its pieces, a building better things. Each
// joins with its check, in its own source; the first, by turn, that answers true ends the drop.
#pragma once

class DrawnObject;

enum class DropTurn { Pieces, Experience, SuperWorkers };

class DropTakers {
public:
    static bool Join(DropTurn turn, bool (*take)(DrawnObject& dropped, DrawnObject& onto));
    static bool Take(DrawnObject& dropped);
};
