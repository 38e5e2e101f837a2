/*
 * Carries purchase counts and lasting price increments between the managers' static dictionaries
 * and the save. The counts have a file of their own, read in the load sequence and written at the
 * saving moment; the increments travel as one of the player's shares.
 */
#include "game/economy/PurchaseHistory.h"

#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"
#include "game/save/records/Shares.h"
#include "game/save/records/SmallRecords.h"
#include "game/save/storage/TvSaveLoad.h"

struct SaveData_PurchaseHistory : SaveFile<SaveData_PurchaseHistory> {
    UberDictionary<std::string, int> PurchasedItems{"PurchasedItems", "SaveData_PurchaseHistory"};
    static const SaveFields<SaveData_PurchaseHistory> fields;
};
SAVE_FIELDS(SaveData_PurchaseHistory, Key(0, &R::PurchasedItems))

static const bool joined[]{
    // Each saved count replaces the one under its name, so loading twice doesn't add up. Without a
    // file the counts stay as they are.
    LoadSequence::Join("purchases",
                       [] {
                           auto saved = TvSaveLoad::Load<SaveData_PurchaseHistory>(TvSaveLoad::PURCHASE_HISTORY);
                           if (!saved) return;
                           for (auto [name, count] : saved->PurchasedItems)
                               PurchaseHistoryManager::SetPurchaseCount(name, count);
                       }),
    Moments::Saving.Join("purchases", [](SaveFiles& files) {
        // No file is handed over while nothing was bought.
        if (!PurchaseHistoryManager::Count()) return;
        // The record gets its own copy of the counts, so a purchase made after this point doesn't
        // change what is being saved.
        auto record = std::make_shared<SaveData_PurchaseHistory>();
        for (auto [name, count] : PurchaseHistoryManager::PurchaseHistory) record->PurchasedItems.Add(name, count);
        files.emplace_back(TvSaveLoad::PURCHASE_HISTORY, record);
    })};

static const bool kept = PlayerShares::Keep<SaveData_PermaCostIncs>(
    18, "dearer goods", PermaCostIncManager::GetSaveDataObject, PermaCostIncManager::InitFromSaveData);

SaveData_PermaCostIncs PermaCostIncManager::GetSaveDataObject() {
    SaveData_PermaCostIncs record;
    for (auto [tag, increment] : PermaIncrements) record.PermaIncrements.Add(tag, increment);
    return record;
}
void PermaCostIncManager::InitFromSaveData(const SaveData_PermaCostIncs& record) {
    // Cleared first, so that increments from before the load don't survive beside the saved ones.
    PermaIncrements.Clear();
    for (auto [tag, increment] : record.PermaIncrements) PermaIncrements.Add(tag, increment);
}
