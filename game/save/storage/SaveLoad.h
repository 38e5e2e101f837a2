// Deleting all that was saved, for those who want to begin anew.
#pragma once

class SaveLoad {
public:
    static void DELETE_ALL_SAVES();  // asks first
    static void DELETE_ALL_SAVES_CONFIRMED();
};
