// The characters that the player has woken.
#pragma once

#include <climits>

class RoleDataManager {
public:
    static inline int curUnlockRoleID = INT_MAX;  // the highest; all, until characters are built
};
