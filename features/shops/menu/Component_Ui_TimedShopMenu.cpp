/*
 * Draws one offer for each of four slots, keeps the draw in the shop save and rebuilds the offered
 * rows from it. Init_LoadDefinitions sorts the table into one pool per slot; Chosen draws only if
 * the save has no entries, then caches copies of the matching rows. Price and stock come from the
 * saved entry, so the cached copies need no update after a purchase. Forget must be called when
 * the pools or the saves change, or the old offers would stay.
 */
#include "features/shops/menu/Component_Ui_TimedShopMenu.h"

#include <algorithm>
#include <set>

#include "features/shops/state/ShopSaveManager.h"
#include "game/core/Globals.h"
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"
#include "game/core/framework/TvServices.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootInfoButton.h"
#include "game/objects/loot/LootTable.h"
#include "game/save/storage/IPersistencyService.h"
#include "game/text/ScriptLocalization.h"

static const bool joined[]{
    LoadSequence::Join("timed shop", Component_Ui_TimedShopMenu::Init_LoadDefinitions),
    // The next scene may begin with other saves.
    Moments::SceneLeft.Join("timed shop", Component_Ui_TimedShopMenu::Forget),
};

// ---- a row ----

TimedShopMenu_ItemDefinition::TimedShopMenu_ItemDefinition(const ExcelRow& row)
    : LootOrPrefabId(row["Loot or Prefab ID"].String()),
      Weight(row["Weight"]),
      CostIncrement(row["Cost Increment"]),
      SaleLimitRange(row["Sale Limit Range"].ReadRangeI().value_or(RangeI{1, 1})),
      RequireDiscoveryOf(ReadRequired(row)) {
    SaveID = row["Timed Shop ID"].String();
    CurrencyType = row["Currency"].Enum<CurrencyID>("TimedShop");
    BaseCost = row["Base Cost"];
}

int TimedShopMenu_ItemDefinition::GetCurrentCost() const {
    const auto* entry = ShopSaveManager::TimedShopEntry(SaveID);
    // With a base of 50 and an increment of 10, the third purchase costs 70, as two were made
    // before it. Without an entry the base cost holds.
    return BaseCost + CostIncrement * (entry ? entry->m_timesPurchased : 0);
}
int TimedShopMenu_ItemDefinition::Left() const {
    const auto* entry = ShopSaveManager::TimedShopEntry(SaveID);
    // A row that was not drawn has no entry and so nothing left.
    return entry ? std::max(0, entry->m_saleLimit - entry->m_timesPurchased) : 0;
}
void TimedShopMenu_ItemDefinition::Bought() const { ShopSaveManager::PurchaseSmartTimedShopItem(SaveID); }

void Component_Ui_TimedShopMenu::Init_LoadDefinitions() {
    for (Pool& pool : pools) pool.clear();
    Forget();
    std::set<std::string> read;
    for (const ExcelRow& row : ExcelTextDatabase({"_Data_TimedShop"}).Rows) {
        // A row without a shop id is passed over before its loot or prefab id is noted, so it does
        // not block a later row with the same one.
        if (!row["Timed Shop ID"].HasValue() || !read.insert(row["Loot or Prefab ID"].String()).second) continue;
        static constexpr std::string_view tiers[slots]{"1", "2", "3", "Mystery"};
        auto tier = std::find(std::begin(tiers), std::end(tiers), row["Price Tier"].String());
        // The position in the tier list is the slot, from "1" at 0 to "Mystery" at 3. A row with
        // another tier is dropped.
        if (tier != std::end(tiers)) pools[size_t(tier - tiers)].emplace_back(row);
    }
}

// ---- the choice ----

// A slot for which there is nothing is sold out from the start.
void Component_Ui_TimedShopMenu::GenerateItemsForSmartTimedShop() {
    auto& entries = ShopSaveManager::state.SmartTimedShopEntries;
    entries.clear();
    for (size_t slot = 0; slot < slots; ++slot) {
        std::vector<std::pair<const TimedShopMenu_ItemDefinition*, int>> rows;
        // Undiscovered things and rows without weight do not take part in the draw.
        for (const auto& row : pools[slot])
            if (row.CanShowInShop() && row.Weight > 0) rows.emplace_back(&row, row.Weight);
        auto& entry = entries.emplace_back();
        // Put in first so that a slot which ends early still has an entry with its own id. The
        // entries thus stay aligned with the slots, and their number is the one
        // IsMysteryItemUnlocked expects.
        entry.m_timedShopId = fmt::format("nothing {}", slot + 1);
        const auto* row = Globals::RandomElementWeighted(rows);
        if (!row) continue;
        entry.m_prefabId = row->LootOrPrefabId;
        // If the id names a loot table, one thing is drawn from it now and saved, so the offer
        // does not change at the next start.
        if (LootTable* loot = Globals::TryGetLoot(row->LootOrPrefabId))
            entry.m_prefabId = Globals::RandomElement(loot->GetAllLoots());
        if (!MatchObjectDefinition::Find(entry.m_prefabId)) continue;
        // The real id and limit are written only once the thing is known to exist.
        entry.m_timedShopId = row->SaveID;
        entry.m_saleLimit = row->SaleLimitRange.Random();
    }
    // A fresh draw counts as new until the tab has been looked at.
    SetItemsSeen(false);
}

const std::vector<TimedShopMenu_ItemDefinition>& Component_Ui_TimedShopMenu::Chosen() {
    // With every pool empty nothing is drawn, so a missing table does not fill the save with empty
    // slots.
    if (!smartTimedShopIds.empty() ||
        std::all_of(pools.begin(), pools.end(), [](const Pool& pool) { return pool.empty(); }))
        return smartTimedShopIds;
    const auto& entries = ShopSaveManager::state.SmartTimedShopEntries;
    if (entries.empty()) GenerateItemsForSmartTimedShop();
    // The smaller count keeps a save with fewer entries within bounds. An entry whose row is no
    // longer in its pool yields no offer.
    for (size_t slot = 0; slot < std::min(slots, entries.size()); ++slot)
        for (const auto& row : pools[slot])
            if (row.SaveID == entries[slot].m_timedShopId)
                smartTimedShopIds.emplace_back(row).ObjectDef = MatchObjectDefinition::Find(entries[slot].m_prefabId);
    return smartTimedShopIds;
}

bool Component_Ui_TimedShopMenu::IsMysteryItemUnlocked() {
    const auto& entries = ShopSaveManager::state.SmartTimedShopEntries;
    // The size check comes first because stepping back from the end needs at least one entry. An
    // empty slot does not hold the mystery back, as it counts as sold out.
    return entries.size() == slots && std::all_of(entries.begin(), entries.end() - 1, [](const auto& each) {
               return each.m_timesPurchased >= each.m_saleLimit;
           });
}

static const bool tellsOdds =
    Component_Ui_LootInfoButton::Join(Enums::LootInfoType::MIREN_MYSTERY_ITEM, [](Component_Ui_LootInfoButton& button) {
        // Built from the whole last pool, not from the row that was drawn, with the weight and
        // sale limits of each.
        std::vector<Component_Ui_LootInfoButton::Candidate> candidates;
        for (const auto& each : Component_Ui_TimedShopMenu::MysteryRows())
            candidates.push_back({MatchObjectDefinition::Find(each.LootOrPrefabId), each.Weight, each.SaleLimitRange});
        button.SetMystery(ScriptLocalization::Get("Dialogs/Smart_Timed_Shop_Miren_Mystery_Item_Label"), candidates);
    });

// ---- seen ----

static constexpr const char* seenKey = "have_new_timed_shop_items_been_seen";
// A missing key reads as not seen.
bool Component_Ui_TimedShopMenu::HaveItemsBeenSeen() { return TvServices::GetDB()->GetBool(seenKey, false); }
void Component_Ui_TimedShopMenu::SetItemsSeen(bool seen) { TvServices::GetDB()->SetBool(seenKey, seen, true); }
