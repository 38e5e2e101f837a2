/*
 * Reads the columns that the mission tables share and works out what a mission in play asks for
 * and pays. The row stays as it was read; progress is kept in the ActiveMission that points to it.
 * NeedCount and Rewards choose between the row's first and second figures by isFirstShow, and
 * CountText, CanReceive and ShowRewards build on those two.
 */
#include "features/missions/ActiveMission.h"

#include <fmt/format.h>

#include "engine/ui/Label.h"
#include "features/guides/GuideManager.h"
#include "features/race/Race.h"
#include "features/rewards/RewardDataItem.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/widgets/ItemCell.h"
#include "game/ui/widgets/Rows.h"

// An id of 0 stands for no guide, and one that was already given is no longer to come.
static bool IsToCome(int guide) { return guide != 0 && !GuideManager::IsAlreadyGuide(guide); }
bool MissionRow::HasStartTriggleGuide() const { return IsToCome(initTalkID); }
bool MissionRow::HasEndTriggleGuide() const { return IsToCome(destroyTalkID); }

static std::vector<ItemData> Rewards(const ExcelRow& row,
                                     std::initializer_list<std::pair<const char*, CurrencyID>> columns) {
    std::vector<ItemData> rewards;
    // A count of 0 or less adds no item, so the list may end up empty; the others keep the order
    // of the columns given.
    for (auto [column, currency] : columns)
        if (int count = row.Optional(column); count > 0) rewards.emplace_back(currency, count);
    return rewards;
}

void MissionRow::Read(const ExcelRow& row, const char* titleColumn) {
    title = row.Optional(titleColumn).String();
    missionDes = row.Optional("Mission Des").String();
    prefabName = row["PrefabName"].String();
    // Stays null for an empty name and for one that no definition bears, so users of the row have
    // to check it.
    definition = prefabName.empty() ? nullptr : MatchObjectDefinition::Find(prefabName);
    missionCount = row["Mission Count1"];
    itemDatas = ::Rewards(row, {{"Coins", CurrencyID::Emblems},
                                {"Premium", CurrencyID::Premium},
                                {"Energy", CurrencyID::Energy},
                                {"MainLevelExp", CurrencyID::MainLevelExp}});
    missionCount2 = row.Optional("Mission Count2");
    if (missionCount2 > 0)
        itemDatas_2 = ::Rewards(row, {{"Coins2", CurrencyID::Emblems}, {"MainLevelExp2", CurrencyID::MainLevelExp}});
    initTalkID = row.Optional("InitTalkId");
    destroyTalkID = row.Optional("DestroyTalkId");
}

int ActiveMission::NeedCount() const {
    // AddCount leaves the count of a water drop alone, so one that starts at 0 stays at 0 of 1.
    if (missionData->isWaterDrop) return 1;
    // With counts of 5 and 3 the first time takes 5 and later ones 3; with 5 and 0 it is 5 each
    // time. Rewards makes the same choice, so goal and pay belong together.
    return !isFirstShow && missionData->missionCount2 > 0 ? missionData->missionCount2 : missionData->missionCount;
}
std::vector<Reward> ActiveMission::Rewards() const {
    const auto& items =
        isFirstShow || missionData->missionCount2 < 1 ? missionData->itemDatas : missionData->itemDatas_2;
    // A copy, because the race points are struck from it below while the row is shared.
    std::vector<Reward> rewards(items.begin(), items.end());
    // Islands share tables, but some have no race.
    if (const Hud* hud = Hud::Instance(); hud && !Race::On(hud->curLandType))
        std::erase_if(rewards, [](const Reward& each) { return each.currency == CurrencyID::Race_ActivityLand; });
    rewards.insert(rewards.end(), missionData->things.begin(), missionData->things.end());
    return rewards;
}
void ActiveMission::ShowRewards(Rows& cells) const {
    const std::vector<Reward> rewards = Rewards();
    std::vector<std::optional<Reward>> shown(rewards.begin(), rewards.end());
    // The points are no Reward, so an empty entry at the end marks their cell for the function
    // below.
    if (missionData->vipScore) shown.emplace_back();
    cells.Show(shown, [this](Parts cell, const std::optional<Reward>& reward) {
        auto& item = cell.Get<ItemCell>("");
        if (reward) return item.Show(*reward);
        RewardDataItem::ShowPicture(item, "ui|ExpMagic", missionData->vipScore);
        item.countLabel->SetText(std::to_string(missionData->vipScore));
    });
}
void ActiveMission::AddCount(int amount) {
    if (!missionData->isWaterDrop) currentCount += amount;
}
std::string ActiveMission::CountText() const {
    // A count of 7 where 5 are needed reads "5/5".
    return fmt::format("{}/{}", std::min(currentCount, NeedCount()), NeedCount());
}
