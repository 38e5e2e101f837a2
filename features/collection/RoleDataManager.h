// The characters of the home island: how many the player has woken. They wake one after another, when the last piece of
// a character's chain is made: then the character itself stands on the board.
#pragma once

class DrawnObject;

class RoleDataManager {
public:
    static inline int curUnlockRoleID = 0;  // the highest; all before it are awake, too

    static int MaxRoleCount();
    static int NextUnlockRoleID();  // the last, once all are awake
    static bool HasRole(int roleId) { return curUnlockRoleID >= roleId; }
    // Never more than one at a time.
    static void AddUnlockRole(int roleId);

    // One that appears wakes its role, or is one too many and turns into a coin, as pieces do that nobody needs.
    static void RoleAppeared(DrawnObject& object);
    static void RoleToCoin(DrawnObject& object);  // a larger one from the third step on
};
