/*
 * Reads the tables of races into lists and answers lookups by event name, place and rank level.
 * Loading empties the lists and fills them in the "levels" step, so what the lookups return by
 * pointer or reference lasts until the next load. Rows cover ranges of places, and each has one
 * column per rank level. Growth and starting points fall back on the last row for a place no row
 * holds, while prizes don't.
 */
#include "features/race/RaceTables.h"

#include "engine/text/Numbers.h"
#include "engine/text/Text.h"
#include "game/assets/ABGameManager.h"
#include "game/core/ConstUtils.h"
#include "game/core/Globals.h"
#include "game/core/LoadSequence.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/economy/CurrencyID.h"

// Levels 0 to 6, so this has to stay one more than Race::MaxRankLevel; the captions in the tables
// count from 1 to 7.
static constexpr int rankLevels = 7;

static std::vector<RaceInfoData> infos;
static std::vector<RaceParamData> params;
static std::vector<RandomRankScore> scores[2];  // of islands, and of home
std::vector<RandomNameData> RandomNameData::all;

struct RewardRow {
    RangeI ranks;
    std::array<std::vector<RewardDataItem>, rankLevels> level;
};
static std::vector<RewardRow> rewards;

// ---- reading them ----

// "4_10", or one number for both.
static RangeF ReadRange(const ExcelCell& cell) {
    std::vector<std::string> parts = Text::Split(cell.String(), "_");
    auto number = [](const std::string& part) { return ExcelCell(part).Float(); };
    return {number(parts.front()), number(parts[parts.size() > 1 ? 1 : 0])};
}
static RangeI ReadRanks(const ExcelRow& row, const char* caption) {
    RangeF range = ReadRange(row[caption]);
    return {int(range.Min), int(range.Max)};
}
// Both ends belong to the range: "4_10" holds 4 and 10.
static bool Holds(RangeI ranks, int rank) { return ranks.Min <= rank && rank <= ranks.Max; }

// Energy, coins, gems and two things, "0,0,60,Chest_A_2"; what follows the last one may be left out.
static std::vector<RewardDataItem> ReadRewards(const ExcelCell& cell) {
    static constexpr CurrencyID currencies[]{CurrencyID::Energy, CurrencyID::Emblems, CurrencyID::Premium};
    std::vector<RewardDataItem> items;
    size_t place = 0;
    for (const std::string& part : Text::Split(cell.String(), ",")) {
        // The position decides the currency, and a count of 0 adds no item: "0,0,60,Chest_A_2"
        // gives 60 of Premium and two of Chest_A.
        if (place < std::size(currencies)) {
            if (int count = ExcelCell(part).Int32())
                items.push_back({RewardDataType::Currency, int(currencies[place]), "", count, ConstUtils::Level_Home});
        } else if (size_t at = part.rfind('_'); at != std::string::npos) {
            // Split at the last underscore, as names may have some themselves: "Chest_A_2" is
            // "Chest_A" and 2. A count that is 0 or no number drops the item.
            if (int count = Numbers::ParseInt(part.substr(at + 1)).value_or(0))
                items.push_back({RewardDataType::Object, 0, part.substr(0, at), count, ConstUtils::Level_Home});
        } else if (!part.empty())
            Log::Error("合成物格式错误:{}", part);
        // Counted for zeros as well, or the next number would be taken for the wrong currency.
        ++place;
    }
    return items;
}

static void LoadInfos(const std::string& table) {
    ReadTables({table}, "EventName", [](const ExcelRow& row) {
        infos.push_back(
            {row["EventName"], row["Event_Title"], row["Event_Des"], row["EventIcon_1"], row["LoadDataName"]});
    });
}

static const bool joined = LoadSequence::Join("levels", [] {
    // Emptied first, because the tables may be read again and the rows would then be there twice.
    infos.clear();
    params.clear();
    rewards.clear();
    RandomNameData::all.clear();
    // Before the tables of ABGameManager, since Find takes the first row with a name.
    LoadInfos("_Data_Race_Info");
    ABGameManager::EachTable("_Data_Race_Info", LoadInfos);
    ReadTables({"_Data_Race_Param"}, "Level", [](const ExcelRow& row) {
        params.push_back({ReadRanks(row, "Level"),
                          {ReadRange(row["OfflineParam_1"]), ReadRange(row["OfflineParam_2"])},
                          {ReadRange(row["OnlineParam_1"]), ReadRange(row["OnlineParam_2"])}});
    });
    ReadTables({"_Data_RandomName"}, "EN_Name", [](const ExcelRow& row) {
        RandomNameData::all.push_back({row["CN_Name"], row["EN_Name"]});
    });
    ReadTables({"_Data_Race_Reward"}, "Rank", [](const ExcelRow& row) {
        RewardRow& made = rewards.emplace_back(ReadRanks(row, "Rank"));
        // Column Level_1 is for rank level 0, Level_7 for 6.
        for (int i = 0; i < rankLevels; ++i) made.level[size_t(i)] = ReadRewards(row[fmt::format("Level_{}", i + 1)]);
    });
    const char* tables[]{"_Data_RandomRankScore_Activity", "_Data_RandomRankScore"};
    // The order of the two table names has to match the index of scores: 0 for islands, 1 for
    // home.
    for (int isHome : {0, 1}) {
        scores[isHome].clear();
        ReadTables({tables[isHome]}, "Rank", [&](const ExcelRow& row) {
            RandomRankScore& made = scores[isHome].emplace_back(ReadRanks(row, "Rank"));
            auto number = [&](const char* caption, int i) {
                std::string column = fmt::format("{}_{}", caption, i + 1);
                return row.Optional(column).Int32();
            };
            for (int i = 0; i < rankLevels; ++i) {
                made.level[size_t(i)] = number("Level", i);
                made.effect[size_t(i)] = number("Effect", i);
            }
        });
    }
});

// ---- what they tell ----

// The game's own rows come first.
const RaceInfoData* RaceInfoData::Find(const std::string& eventName) {
    // The pointer leads into infos, so it is looked up when needed and not kept across a load.
    auto found = std::ranges::find(infos, eventName, &RaceInfoData::eventName);
    return found == infos.end() ? nullptr : &*found;
}

// The last row is for all that follow.
template <class Row>
static const Row& RowOf(const std::vector<Row>& rows, int rank) {
    static const Row none{};
    auto found = std::ranges::find_if(rows, [&](const Row& each) { return Holds(each.ranks, rank); });
    // A place in a gap between rows also gets the last row, and an empty table gives a blank one.
    return found != rows.end() ? *found : rows.empty() ? none : rows.back();
}
const RaceParamData& RaceParamData::Of(int rank) { return RowOf(params, rank); }
const RandomRankScore& RandomRankScore::Of(int rank, bool isHome) { return RowOf(scores[isHome], rank); }

// Each next place of a row has a few points less.
int RandomRankScore::GetInitScore(int rank, int rankLevel) const {
    // The step is drawn anew for each neighbour. In a row for places 4 to 10 that begins at 900,
    // place 6 with a step of 25 gets 900 - 25 * 2 = 850. Since steps differ, a later place can
    // come out ahead of an earlier one.
    const int step = rank < 4 ? 0 : rank < 11 ? Globals::RandomInt(20, 34) : rank < 31 ? Globals::RandomInt(5, 9) : 5;
    return level[Column(rankLevel)] - step * (rank - ranks.Min);
}

std::vector<RewardDataItem> RaceRewardData::Of(int rank, int rankLevel) {
    // Unlike RowOf, a place outside the rows wins nothing, and neither does a rank level outside 0
    // to 6.
    auto row = std::ranges::find_if(rewards, [&](const RewardRow& each) { return Holds(each.ranks, rank); });
    return row == rewards.end() || rankLevel < 0 || rankLevel >= rankLevels ? std::vector<RewardDataItem>()
                                                                            : row->level[size_t(rankLevel)];
}
