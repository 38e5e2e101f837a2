/*
 * Reads what activity islands pay at their end and runs the dialog that sells the richer set. The
 * rows are loaded at the first lookup and kept from then on; the dialog receives one of them
 * through its definition and shows its charge list. A successful purchase ends in the base class's
 * sure, a refusal in its close.
 */
#include "features/missions/MissionRewardPop.h"

#include <fmt/format.h>

#include "features/shops/purchases/PayUtils.h"
#include "features/shops/purchases/PurchaseShopData.h"
#include "game/assets/ABGameManager.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/widgets/ItemCell.h"
#include "game/ui/widgets/Rows.h"

DESCRIBE(MissionRewardPop)

// ---- the table ----

// Its captions are misspelt in some places.
static std::vector<Reward> ReadRewards(const ExcelRow& row, const char* kind, const char* misspelt) {
    // Coins, gems and levels are read under the proper spelling, objects and their counts under
    // the misspelt one: "NormalCoinCount" and "NormalReward_1_Level", but "NomralReward_1" and
    // "NomralReward_1_Count".
    std::vector<Reward> rewards;
    auto number = [&](const std::string& column) { return row.Optional(column).Int32(); };
    auto text = [&](const std::string& column) { return row.Optional(column).String(); };
    // A count of zero or less adds no reward.
    if (int coins = number(fmt::format("{}CoinCount", kind)); coins > 0)
        rewards.emplace_back(CurrencyID::Emblems, coins);
    if (int gems = number(fmt::format("{}PremiumCount", kind)); gems > 0)
        rewards.emplace_back(CurrencyID::Premium, gems);
    // An empty place is skipped and doesn't end the list, so a row may fill places 1 and 3 only.
    for (int i = 1; i <= 5; ++i)
        if (std::string object = text(fmt::format("{}Reward_{}", misspelt, i)); !object.empty())
            rewards.emplace_back(object, number(fmt::format("{}Reward_{}_Count", misspelt, i)),
                                 text(fmt::format("{}Reward_{}_Level", kind, i)));
    return rewards;
}
MissionReward_ActivityLevel::MissionReward_ActivityLevel(const ExcelRow& row)
    : levelName(row["LevelName"]),
      normal(ReadRewards(row, "Normal", "Nomral")),
      charge(ReadRewards(row, "Charge", "Charge")) {}

// Rows are allocated one by one, as dialog definitions hold references to them that must outlast
// the growth of the vector.
void MissionReward_ActivityLevel::LoadMissionRewardConfig(const std::string& table) {
    for (const ExcelRow& row : ExcelTextDatabase({table}).Rows)
        missionReward_ActivityLevels.push_back(std::make_unique<const MissionReward_ActivityLevel>(row));
}

// The built-in rows win over those of downloaded groups.
const MissionReward_ActivityLevel* MissionReward_ActivityLevel::GetReawrdByLevelName(const std::string& level) {
    auto& rows = missionReward_ActivityLevels;
    // Loaded on first use. The search takes the first row with the name, so the built-in table has
    // to be read before the others.
    if (rows.empty()) {
        LoadMissionRewardConfig("_Data_Mission_Activity_Reward");
        ABGameManager::EachTable("_Data_Mission_Activity_Reward", LoadMissionRewardConfig);
    }
    auto found = std::ranges::find(rows, level, [](auto& row) { return row->levelName; });
    return found == rows.end() ? nullptr : found->get();
}

// ---- the dialog ----

static const PurchaseShopData* Pack() {
    // Depends on the land the player is on at the time of the call, and may be null, which both
    // callers test.
    return PurchaseShopData::GetDataByShopID(Land::Of(Hud::Instance()->curLandType).finishPack);
}

void MissionRewardPop::Fill() {
    Parts(Object()).Get<Rows>("Rewards").Show(
        Told<MissionRewardDefinition>().missionReward_ActivityLevel.charge,
        [](Parts cell, const Reward& reward) { cell.whole.Get<ItemCell>()->Show(reward); });
    // Without a pack the button's caption is left as it is.
    if (const PurchaseShopData* pack = Pack()) Parts(Object()).Text("Buttons/Buy", pack->Price());
}

// Answers only when the pack was paid. What it brings joins PaidGoods with the missions of activity islands.
void MissionRewardPop::OnClickSure() {
    TvSaveLoad::AutoSaveLevel();  // the island's save will remember the pack, if it comes after another start
    PayUtils::SendLogType(PayUIType::ActivityEndGift, AuType::ByPlayer);
    // The callbacks name the base class's methods on purpose: this class's own OnClickSure would
    // start another purchase after a paid one, and its OnClickClose would log NotBought after a
    // failed one.
    if (const PurchaseShopData* pack = Pack())
        PayUtils::TryMakePurchase(*pack, {this, [this] { ModalDialog::OnClickSure(); }},
                                  {this, [this] { ModalDialog::OnClickClose(); }});
    else
        OnClickClose();
}

// Also reached from OnClickSure when the island has no pack to sell.
void MissionRewardPop::OnClickClose() {
    PayUtils::SendLogType(PayUIType::ActivityEndGift, AuType::ByPlayer);
    PayUtils::SendLogType(LogPayResult::NotBought);
    ModalDialog::OnClickClose();
}
