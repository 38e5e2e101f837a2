/*
 * Gives and shows what the server names by an id and a count. Item() turns an id into a
 * RewardDataItem, by its range for currencies and by the exchange table for others; packs have
 * none and go through PaidGoods. The public Give() checks the whole list, then books the packs
 * together, and only then hands out the items and shows the packs. The exchange table must be
 * loaded before its ids can be resolved.
 */
#include "features/rewards/ServerReward.h"

#include "features/shops/purchases/PaidGoods.h"
#include "features/shops/purchases/PurchaseShopData.h"
#include "game/assets/ABGameManager.h"
#include "game/core/DebugTool.h"
#include "game/core/LoadSequence.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/sdk/ketra/SDKCallback.h"

// ---- the exchange table ----

std::vector<ExchangeCodeData> ExchangeCodeData::datas;

static void LoadRows(const std::string& table) {
    ReadTables({table}, "ItemID", [](const ExcelRow& row) {
        ExchangeCodeData::datas.push_back({row["ItemID"], row["PrefabName"], row["LevelName"],
                                           row.Optional("RewardType").EnumOr(RewardDataType::Object, "Exchange code")});
    });
}
void ExchangeCodeData::Init() {
    // Rows are only ever appended, so a second Init() would double them without this.
    datas.clear();
    LoadRows("_Data_Exchange code");
    // These rows stand behind the first table's. GetDataById() takes the first match, so an id
    // found in both keeps the first table's row.
    ABGameManager::EachTable("_Data_Exchange code", LoadRows);
}
static const bool loads = LoadSequence::Join("exchange codes", ExchangeCodeData::Init);

// Points into datas, so it mustn't be kept across another Init().
const ExchangeCodeData* ExchangeCodeData::GetDataById(int itemId) {
    auto found = std::find_if(datas.begin(), datas.end(), [&](const auto& each) { return each.itemID == itemId; });
    return found == datas.end() ? nullptr : &*found;
}

ServerReward ServerReward::Read(const std::string& told) {
    GRewardItem item = GRewardItem::Parse(told);
    return {item.itemId, item.count};
}

// An object needs an island to wait on.
std::optional<RewardDataItem> ServerReward::Item() const {
    // Ids 1 to 199 are the currency's own number; 0, negative ones and those from 200 on are
    // looked up in the table.
    if (id > 0 && id < 200) return RewardDataItem{RewardDataType::Currency, id, "", count};
    const ExchangeCodeData* row = ExchangeCodeData::GetDataById(id);
    if (!row || (row->rewardType == RewardDataType::Object && row->LevelName.empty())) return {};
    return RewardDataItem::Of(row->rewardType, row->prefabName, count, row->LevelName);
}

// ---- special gifts: packs that are sold otherwise ----

static constexpr int firstPack = 301;
static constexpr const char* picturesOfPacks[]{"letters|Island", "letters|Island", "letters|Gift",
                                               "letters|Coins",  "letters|Worker", "letters|Pass"};

// ---- all of them ----

bool ServerReward::CanGive() const {
    if (count < 1) return false;
    // Decided by PaidGoods alone, without asking Item().
    if (id >= 200 && id <= 10000) return PaidGoods::CanGiveNow({PaidGoods::PackOfItem(id)});
    if (id > 10000 && !ExchangeCodeData::GetDataById(id)) DebugTool::Log("get ExchangeCodeData null {0}", id);
    std::optional<RewardDataItem> item = Item();
    return item && item->CanGive();
}

void ServerReward::Show(ItemCell& cell) const {
    if (std::optional<RewardDataItem> item = Item()) return item->Show(cell);
    // As size_t, an id below 301 turns into a huge number, so one comparison checks both ends: 303
    // is index 2, "letters|Gift", while 300 and 307 get no picture.
    bool isPack = size_t(id - firstPack) < std::size(picturesOfPacks);
    RewardDataItem::ShowPicture(cell, isPack ? picturesOfPacks[id - firstPack] : "", count);
}

void ServerReward::Give(SceneObject& from) const {
    if (std::optional<RewardDataItem> item = Item()) return item->Give(from);
    // Its goods were booked before, by PaidGoods::Give() in the function below.
    PurchaseShopData::GetDataByShopID(PaidGoods::PackOfItem(id))->ShowGain(from);
}

bool ServerReward::Give(const std::vector<ServerReward>& rewards, SceneObject& from) {
    // An empty list passes and counts as given.
    if (!std::all_of(rewards.begin(), rewards.end(), [](const ServerReward& each) { return each.CanGive(); }))
        return false;
    std::vector<Order> packs;
    for (const ServerReward& each : rewards)
        if (std::string pack = PaidGoods::PackOfItem(each.id); !pack.empty()) packs.push_back({pack});
    // Packs go first because they can still be refused; at this point no other reward has been
    // handed out.
    if (!packs.empty() && !PaidGoods::Give(packs)) return false;
    for (const ServerReward& each : rewards) each.Give(from);
    return true;
}
