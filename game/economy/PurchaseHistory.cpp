#include "game/economy/PurchaseHistory.h"

#include "game/save/records/SmallRecords.h"

SaveData_PermaCostIncs PermaCostIncManager::GetSaveDataObject() {
    SaveData_PermaCostIncs record;
    for (auto [tag, increment] : PermaIncrements) record.PermaIncrements.Add(tag, increment);
    return record;
}
void PermaCostIncManager::InitFromSaveData(const SaveData_PermaCostIncs& record) {
    PermaIncrements.Clear();
    for (auto [tag, increment] : record.PermaIncrements) PermaIncrements.Add(tag, increment);
}
