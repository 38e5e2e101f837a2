// What was taken off a board and waits in a bag, counted by kind, in the order in which the kinds came.
#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "game/save/records/BoardRecords.h"

class DrawnBag {
public:
    void SetDrawnToBag(const std::string& prefabName) {
        auto found = Find(prefabName);
        if (found == content.end())
            content.push_back({prefabName, 1});
        else
            ++found->BagDrawnCount;
    }
    // Whether there was one to take out.
    bool GetDrawnFromBag(const std::string& prefabName) {
        auto found = Find(prefabName);
        if (found == content.end()) return false;
        if (--found->BagDrawnCount < 1) content.erase(found);
        return true;
    }
    int CountOf(const std::string& prefabName) const {
        auto found = std::ranges::find(content, prefabName, &SaveData_BagDrawn::BagDrawnPrefabName);
        return found == content.end() ? 0 : found->BagDrawnCount;
    }
    bool HasCurDrawnInBag(const std::string& prefabName) const { return CountOf(prefabName) > 0; }

    std::vector<SaveData_BagDrawn> content;  // saved as it is

private:
    std::vector<SaveData_BagDrawn>::iterator Find(const std::string& prefabName) {
        return std::ranges::find(content, prefabName, &SaveData_BagDrawn::BagDrawnPrefabName);
    }
};
