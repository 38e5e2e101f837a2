// Deleting all that was saved, for those who want to begin anew; and records of objects that are given away.
#pragma once

#include <memory>
#include <string>

struct SaveData_DrawnObject;

class SaveLoad {
public:
    static void DELETE_ALL_SAVES();  // asks first
    static void DELETE_ALL_SAVES_CONFIRMED();

    // A fresh object of that kind as a record, for the caller to keep; none when there is no such kind.
    static std::shared_ptr<SaveData_DrawnObject> AddItemToSavedBringHomeRewards(const std::string& prefabName);
};
