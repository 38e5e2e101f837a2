/*
 * Keeps the descriptions of all VIP passes in one static list, filled when the load sequence comes
 * to "levels", and turns a pass's level table into finished rewards. Find hands out pointers into
 * that list, so they hold only until it is filled again. Levels keeps nothing: it reads the tables
 * named by the row at each call and puts the contents of a group in place of the reward that
 * stands for it.
 */
#include "features/passes/vip/VipPassInfo.h"

#include <map>

#include "engine/text/Numbers.h"
#include "engine/text/Text.h"
#include "game/assets/ABGameManager.h"
#include "game/core/ConstUtils.h"
#include "game/core/LoadSequence.h"
#include "game/core/tables/ExcelTextDatabase.h"

static constexpr const char* infoTable = "_Data_VipBattlePass_Info";
static std::vector<VipPassInfo> infos;

VipPassInfo::VipPassInfo(const ExcelRow& row, const std::string& table) {
    auto text = [&](const char* column) { return row.Optional(column).String(); };
    // Its other tables lie beside this one.
    auto beside = [&](const char* column) {
        // The name replaces only the info table's part of the path: "X/_Data_VipBattlePass_Info"
        // with "_Data_A" gives "X/_Data_A". An empty column stays empty and doesn't become a path.
        const std::string name = text(column);
        return name.empty() ? "" : Text::Replace(table, infoTable, name);
    };
    eventName = text("InfoId");
    eventTitle = text("NameKey");
    eventDes = "VipPass/Text";
    hint_Des = "VipPass/Hint";
    eventIcon_1 = eventIcon_2 = text("UIIconPath");
    LoadDataName = beside("LoadDataName");
    multRewardDataName = beside("MultRewardDataName");
    islands = Text::Split(text("Levels"), "|");
    uiPath = text("UIPath");
    hintUIPath = text("HintUIPath");
    lotteryDecPath = text("LotteryDecPath");
    // Columns that are blank, not a number or 0 are left out, so looks may hold fewer than three
    // or none.
    for (const char* column : {"BattlePassSkinId", "BattlePassSkinId_2", "BattlePassSkinId_3"})
        if (int look = Numbers::ParseInt(text(column)).value_or(0)) looks.push_back(look);
}

const VipPassInfo* VipPassInfo::Find(const std::string& id) {
    auto found = std::ranges::find(infos, id, &VipPassInfo::eventName);
    // An empty name finds nothing, even if some row has a blank InfoId. Of two rows with the same
    // name the first one read counts.
    return id.empty() || found == infos.end() ? nullptr : &*found;
}

static const bool joined = LoadSequence::Join("levels", [] {
    // Cleared first, so that running the step again doesn't list a pass twice.
    infos.clear();
    ABGameManager::EachTable(infoTable, [](const std::string& table) {
        ReadTables({table}, "InfoId", [&](const ExcelRow& row) { infos.emplace_back(row, table); });
    });
});

// ---- rewards that stand for several ----

namespace {

using Items = std::vector<RewardDataItem>;
using Groups = std::map<int, Items>;

Groups ReadGroups(const std::string& table) {
    Groups groups;
    if (table.empty()) return groups;
    ReadTables({table}, "MultID", [&](const ExcelRow& row) {
        groups[row["MultID"]].push_back(
            RewardDataItem::Of(row.Optional("RewardType").EnumOr(RewardDataType::Object, row.ResourceName()),
                               row["Prefab Name"].String(), row["Count"], row["RewardLevel"].String()));
    });
    return groups;
}

// "3|ui|Gift" is the third group. One within itself gives nothing.
void Add(Items& to, const RewardDataItem& item, Groups groups) {
    if (item.curRewardType != RewardDataType::Groups) return to.push_back(item);
    // The group's number is the item's ID or, if that is 0, the number at the start of the
    // prefab's name.
    const int id = item.itemId ? item.itemId : std::atoi(item.prefabName.c_str());
    // Each call has its own copy of the groups and empties the one it opens. If 3 holds 4 twice,
    // the contents of 4 come twice; if 4 holds 3 again, that inner 3 is empty and the recursion
    // ends. An unknown number gives an empty group, too.
    const Items held = std::exchange(groups[id], {});
    for (const RewardDataItem& each : held) Add(to, each, groups);
}

}  // namespace

std::vector<TrackLevel> VipPassInfo::Levels() const {
    std::vector<TrackLevel> levels = TrackLevel::Read(LoadDataName);
    const Groups groups = ReadGroups(multRewardDataName);
    for (TrackLevel& level : levels)
        for (Items* items : {&level.normalItems, &level.extraItems}) {
            // The old list is moved out first, since Add appends to the very vector that would be
            // walked. The default level comes afterwards, so that it reaches items out of groups
            // as well.
            for (const RewardDataItem& each : std::exchange(*items, {})) Add(*items, each, groups);
            for (RewardDataItem& each : *items)
                if (each.rewardLevel.empty()) each.rewardLevel = ConstUtils::Level_Home;
        }
    return levels;
}
