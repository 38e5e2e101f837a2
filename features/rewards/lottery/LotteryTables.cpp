/*
 * Reads five tables into static row vectors when the load sequence runs, and answers which of
 * their rows can be used. A lottery row names its suits by id and a suit names its pieces by id;
 * the lookups follow these ids through First and drop what has no row or no object definition. The
 * pointers handed out lead into the vectors, so they hold only until the tables are read again.
 */
#include "features/rewards/lottery/LotteryTables.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "engine/text/Numbers.h"
#include "engine/text/Text.h"
#include "game/assets/ABGameManager.h"
#include "game/core/LoadSequence.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/objects/definitions/MatchObjectDefinition.h"

std::vector<LotterySuitItemData> LotterySuitItemData::lotteryItemDatas;
std::vector<LotterySuitData> LotterySuitData::lotterySuitDatas;
std::vector<LotteryInfoData> LotteryInfoData::lotteryInfoDatas;
std::vector<LotteryPointsItemData> LotteryPointsItemData::lotteryItemDatas;

// ---- reading ----

template <class Row, class Read>
static void Load(const std::string& table, const char* key, std::vector<Row>& rows, Read read) {
    // A second load replaces the rows instead of adding to them. Rows of each path that EachTable
    // hands over then gather in this one vector, in the order in which they are read.
    rows.clear();
    ABGameManager::EachTable(table, [&](const std::string& path) {
        ReadTables({path}, key, [&](const ExcelRow& row) {
            // Rows with a key of zero or less are dropped, so an id of 0 finds nothing in the
            // vectors that are searched by this key.
            if (row[key].Int32() > 0) rows.push_back(read(row));
        });
    });
}

static void LoadAll() {
    // The guide keeps only the prefab names, in table order; ItemID merely decides whether a row
    // counts.
    Load("_Data_LotterySuitItemGuide", "ItemID", LotterySuiteItemGuideData::lotteryItemDatas,
         [](const ExcelRow& row) { return row["PrefabName"].String(); });
    Load("_Data_LotteryPointsItem", "ItemID", LotteryPointsItemData::lotteryItemDatas, [](const ExcelRow& row) {
        return LotteryPointsItemData{row["ItemID"], row["PrefabName"], row["Price"], row.Optional("GroupID")};
    });
    Load("_Data_LotterySuitItemData", "ItemID", LotterySuitItemData::lotteryItemDatas, [](const ExcelRow& row) {
        LotterySuitItemData item{row["ItemID"], row["PrefabName"], row.Optional("Score")};
        // Without a currency type the refund keeps its default of NONE and 0, and CurrencyCount
        // isn't read.
        if (row["CurrencyType"].HasValue())
            item.refund = {row["CurrencyType"].Enum<CurrencyID>("Lottery"), row["CurrencyCount"].Int32()};
        return item;
    });
    Load("_Data_LotterySuitData", "SuitID", LotterySuitData::lotterySuitDatas, [](const ExcelRow& row) {
        LotterySuitData suit{row["SuitID"], row["SuitType"], row["SuitName"]};
        // "3|7|12" becomes 3, 7 and 12. A part that is no number becomes 0, which no loaded piece
        // has, so GetSuitItems leaves it out.
        for (const std::string& id : Text::Split(row["SuitItems"].String(), "|"))
            suit.suitItems.push_back(Numbers::ParseInt(id).value_or(0));
        return suit;
    });
    Load("_Data_LotteryInfo", "SuitGroupID", LotteryInfoData::lotteryInfoDatas, [](const ExcelRow& row) {
        LotteryInfoData lottery{row["SuitGroupID"], row.Optional("NameKey"), row["Weights"], row["Qualities"],
                                row["Group"]};
        for (int i = 1; i <= 3; ++i) {
            // Empty paths are skipped, so decoratePath can be shorter than three and its index
            // needn't match the column number. Descriptions get three entries in any case, empty
            // ones included.
            if (std::string path = row[fmt::format("GroupDecPath_{}", i)]; !path.empty())
                lottery.decoratePath.push_back(path);
            lottery.descriptions.push_back(row[fmt::format("Des_{}", i)]);
        }
        return lottery;
    });
}
static const bool loads = LoadSequence::Join("lotteries", LoadAll);

// ---- what there is ----

template <class Row, class Id>
static const Row* First(const std::vector<Row>& rows, Id Row::*key, const Id& id) {
    // The search is linear and the first row wins when an id occurs twice. The result points into
    // rows, or is null.
    auto found = std::ranges::find(rows, id, key);
    return found == rows.end() ? nullptr : &*found;
}

const std::vector<const LotterySuitItemData*>& LotterySuitData::GetSuitItems() const {
    // Filled at the first call and kept. The pieces and the object definitions must be loaded by
    // then, since a piece missing at that moment stays out once another one was found. Reading the
    // suits again builds new rows with an empty list, which drops the old pointers.
    if (known.empty())
        for (int id : suitItems)
            if (const auto* item = First(LotterySuitItemData::lotteryItemDatas, &LotterySuitItemData::itemId, id);
                item && MatchObjectDefinition::Find(item->prefabName))
                known.push_back(item);
    return known;
}

const LotteryInfoData* LotteryInfoData::Find(int suitGroupId) {
    return First(lotteryInfoDatas, &LotteryInfoData::suitGroupId, suitGroupId);
}

std::vector<const LotterySuitData*> LotteryInfoData::GetLotterySuitDatas() const {
    std::vector<const LotterySuitData*> suits;
    // Suits keep the order in which the lottery lists them. One whose pieces are all unknown is
    // left out, so whoever draws from the result finds at least one piece in each suit.
    for (int id : groups)
        if (const auto* suit = First(LotterySuitData::lotterySuitDatas, &LotterySuitData::suitId, id);
            suit && !suit->GetSuitItems().empty())
            suits.push_back(suit);
    return suits;
}
std::vector<const LotterySuitData*> LotteryInfoData::SuitsOf(int quality) const {
    std::vector<const LotterySuitData*> suits = GetLotterySuitDatas();
    std::erase_if(suits, [=](const LotterySuitData* suit) { return suit->suitTypeID != quality; });
    return suits;
}

int LotteryInfoData::TotalWeight() const { return std::accumulate(weights.begin(), weights.end(), 0); }
// Each share is rounded by itself, so the shares needn't add up to 100: weights 1, 1, 1 give 33
// three times. Needs an index within weights and a total other than zero.
int LotteryInfoData::PercentOf(size_t index) const {
    return int(std::nearbyint(100.0 * weights[index] / TotalWeight()));
}

bool LotteryInfoData::CanGive() const {
    // The order matters: min must not get an empty range, and the first two tests together make
    // sure that weights has an entry.
    if (qualities.empty() || qualities.size() != weights.size() || std::ranges::min(weights) < 1) return false;
    // Qualities are crossed off as suits are found. With qualities 1, 2, 3 and suits of 1 and 3
    // only, 2 remains and the answer is false; a suit of quality 4 ends it at once, as no weight
    // would ever draw it.
    std::vector<int> missing = qualities;
    for (const LotterySuitData* suit : GetLotterySuitDatas()) {
        if (!std::ranges::count(qualities, suit->suitTypeID)) return false;
        std::erase(missing, suit->suitTypeID);
    }
    return missing.empty();
}

std::vector<const LotteryPointsItemData*> LotteryPointsItemData::Of(const LotteryInfoData& lottery) {
    // The premium lottery has id 1 but its offers carry group 0; each other lottery uses its own
    // id.
    const int group = lottery.suitGroupId == LotteryInfoData::premium ? 0 : lottery.suitGroupId;
    std::vector<const LotteryPointsItemData*> offers;
    for (const LotteryPointsItemData& each : lotteryItemDatas)
        if (each.groupID == group && MatchObjectDefinition::Find(each.prefabName)) offers.push_back(&each);
    return offers;
}
