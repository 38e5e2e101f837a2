// What can be dug, unloaded and produced: how often, how long, for how much energy, and what comes of it.
#pragma once

#include <string>
#include <vector>

#include "game/core/tables/UberDictionary.h"
#include "game/objects/definitions/ChainNameManager.h"

class DrawnObject;
class ExcelRow;

struct ExcavateData {
    explicit ExcavateData(const ExcelRow& row);

    int ID = 0;
    BuildType ExcavateResourceType = BuildType::无;  // the house whose things it gives
    bool IsUseWorker = false;
    int ExcavateCount = 0;  // rounds, after which it is gone; -1 for a house, which never ends
    bool IsEndless() const { return ExcavateCount < 0; }
    // For each round, the last for all that follow; a house has one.
    std::vector<int> UseEnergy, UseTime;
    // Gifts: the usual ones; while another house is being built; and when its own house stands then.
    std::vector<int> GetResourcesID, GetResourcesIDNew, GetResourceCompleteThis;
    int ExcavateRound = 0;                      // for the next star of a cart
    int ResourcesBuildLVExp = 0;                // for the next star of a house
    int ExcavateCDSecond = 0;                   // a house rests so long
    std::vector<std::string> ResourcesBuildUI;  // what its popup shows

    static int Of(const std::vector<int>& list, int round) {
        return list.empty() ? 0 : list[size_t(std::clamp(round, 0, int(list.size()) - 1))];
    }
};

class ExcavateManager {
public:
    static void LoadData();
    static void LoadExcavateData(const std::string& table);
    static const ExcavateData* GetExcavate(int id) { return excavateDataList.Find(id); }
    // The row of its kind and star; none for what can't be dug.
    static const ExcavateData* Of(const DrawnObject& object);
    // The gift that its next round gives.
    static int GetExcavateID(const DrawnObject& object, int round);

    static inline UberDictionary<int, ExcavateData> excavateDataList{"_Data_ExcavateData", "ExcavateManager"};
};
