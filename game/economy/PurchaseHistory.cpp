#include "game/economy/PurchaseHistory.h"

#include "game/save/records/Shares.h"
#include "game/save/records/SmallRecords.h"

static const bool kept = PlayerShares::Keep<SaveData_PermaCostIncs>(
    18, "dearer goods", PermaCostIncManager::GetSaveDataObject, PermaCostIncManager::InitFromSaveData);

SaveData_PermaCostIncs PermaCostIncManager::GetSaveDataObject() {
    SaveData_PermaCostIncs record;
    for (auto [tag, increment] : PermaIncrements) record.PermaIncrements.Add(tag, increment);
    return record;
}
void PermaCostIncManager::InitFromSaveData(const SaveData_PermaCostIncs& record) {
    PermaIncrements.Clear();
    for (auto [tag, increment] : record.PermaIncrements) PermaIncrements.Add(tag, increment);
}
