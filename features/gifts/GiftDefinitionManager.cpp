/*
 * Works out what a gift box may hold, and draws from it. Init reads the gift tables; GetGiftData
 * then takes the menu row of a box and fills its layers, each a list of names with percentages
 * that come from a further table, from the player's foods, fish or next character, or are fixed
 * here. The result depends on the player's progress at that moment, so it is a snapshot. Draw
 * works on the snapshot without the tables: it settles how many pieces each layer gives, then
 * picks the names. A layer has the same index in GiftLayer, columns, the menu row and GiftData.
 */
#include "features/gifts/GiftDefinitionManager.h"

#include "features/activities/schedule/MainlandActivityManager.h"
#include "features/buildings/BuildManager.h"
#include "features/collection/RoleDataManager.h"
#include "features/food/FoodManager.h"
#include "features/guides/GuideManager.h"
#include "features/ocean/FishIslandManager.h"
#include "features/rewards/lottery/LotteryUtil.h"
#include "game/assets/ABGameManager.h"
#include "game/board/Level.h"
#include "game/core/Game.h"
#include "game/core/Globals.h"
#include "game/core/LoadSequence.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/objects/definitions/MatchObjectDefinition.h"

static const bool loads = LoadSequence::Join("gifts", [] { GiftDefinitionManager::Instance()->Init(); });

// ---- the draw ----

void GiftData::Layer::Add(const std::string& name, float percent) {
    // Helpers may pass on an empty name for something that doesn't exist; it takes no share.
    if (name.empty()) return;
    for (Candidate& each : candidates)
        if (each.name == name) {
            // Several chains can lead to the same object. Their shares add up, so that a name
            // stands once in a layer: 20 and 15 percent become one entry of 35.
            each.percent += percent;
            return;
        }
    candidates.push_back({name, percent});
}

void GiftData::Layer::RoundChances() {
    float sum = 0;
    int before = 0;
    for (Candidate& each : candidates) {
        // The running sum is rounded, not each share, so that errors don't pile up: three shares
        // of 33.33 have sums of 33, 67 and 100 and become 33, 34 and 33. Rounded one by one they
        // would make 99, and one draw in a hundred would give nothing. Whatever goes beyond 100 is
        // cut off.
        int upTo = std::min(int(std::lround(sum += each.percent)), 100);
        each.percent = float(upTo - std::exchange(before, upTo));
    }
}

std::string GiftData::Layer::Draw() const {
    int drawn = Globals::RandomInt(1, 100);
    float sum = 0;
    // The first candidate whose running sum reaches the number wins: with shares of 33, 34 and 33,
    // a draw of 34 takes the second. One rounded to 0 can't be drawn, and where the shares make
    // less than 100 the rest of the draws give nothing.
    for (const Candidate& each : candidates)
        if ((sum += each.percent) >= float(drawn)) return each.name;
    return "";
}

// Under a limit the first layers give what the others leave of it.
std::array<int, 15> GiftData::DrawCounts() const {
    std::array<int, 15> counts{};
    int used = int(std::count_if(layers.begin(), layers.end(), [](const Layer& each) { return each.isOn; }));
    int seen = 1, sum = 0;
    // Goes from the last layer to the first; the decrement in the condition lets the unsigned
    // index reach 0 and still stop.
    for (size_t i = layers.size(); i-- > 0;) {
        const Layer& layer = layers[i];
        if (!layer.count) continue;
        if (giftLimitCount && !layer.isBesideLimit && seen++ >= used) {
            // Say two layers are on, the limit is exactly 5, the first may give 1 to 4 and the
            // second gives 2. The second comes first in this walk and leaves 3, so the range here
            // is from max(3, 1) to min(3, 4), and the first gives 3.
            counts[i] = RangeI(std::max(giftLimitCount->Min - sum, layer.count->Min),
                               std::min(giftLimitCount->Max - sum, layer.count->Max))
                            .Random();
            break;
        }
        counts[i] = layer.count->Random();
        if (!layer.isBesideLimit) sum += counts[i];
    }
    return counts;
}

std::vector<std::string> GiftData::Draw() const {
    std::vector<std::string> names;
    // All counts are settled before the first draw, because under a limit they depend on each
    // other.
    std::array<int, 15> counts = DrawCounts();
    auto draw = [&](const Layer& layer, int copies) {
        // An empty draw adds nothing, so a box can give fewer pieces than its counts say.
        if (std::string name = layer.Draw(); !name.empty())
            names.insert(names.end(), size_t(std::max(copies, 0)), name);
    };
    for (size_t i = 0; i < layers.size(); ++i) {
        const Layer& layer = layers[i];
        if (!layer.count) continue;
        if (!layer.fish) {
            // Each piece is drawn by itself, so a count of 3 can give three different things. Fish
            // below repeat one drawn name instead.
            for (int left = counts[i]; left > 0; --left) draw(layer, 1);
            continue;
        }
        // Fish come in shoals.
        using enum GiftFishTypeEnum;
        // Normal gives 5 of one draw and 2 to 4 of another, Shop 10 and 2; the draws are
        // independent and may hit the same species. For these two the menu's count only has to be
        // there, its value is not used. Any other kind makes one draw and gives it as often as the
        // count says.
        if (layer.fish == Normal || layer.fish == Shop) draw(layer, layer.fish == Shop ? 10 : 5);
        draw(layer, layer.fish == Normal ? Globals::RandomInt(2, 4) : layer.fish == Shop ? 2 : counts[i]);
    }
    return names;
}

// ---- the description of a box ----

namespace {

BuildManager& Houses() { return *BuildManager::Instance(); }

int NextUnlockRoleID() { return RoleDataManager::NextUnlockRoleID(); }

// Pairs each step with the percentage at the same place and lets the callback turn the step into
// an object's name. If the lists differ in length, the surplus is ignored.
template <class Name>
void Add(GiftData::Layer& layer, const GiftChances& chances, Name&& name) {
    for (size_t i = 0; i < chances.steps.size() && i < chances.percents.size(); ++i)
        layer.Add(name(chances.steps[i]), chances.percents[i]);
}

std::string Durostone(int step) { return fmt::format("Durostone_{}", step); }
std::string Money(int step) { return fmt::format("Premium_{}_Root", step); }
std::string Winnower(int step) { return fmt::format("Winnower_Root_{}", step); }

void AddType(GiftData::Layer& layer, const GiftTypeData& type, GiftDifinitionType gift) {
    using namespace ChainNameManager;
    auto pieceOfHouse = [](int step) { return GetBuildChainName(Houses().BuildToSupport(), step); };
    auto piece = [&](int step) {
        // A gift of type 无 has no chain of its own, so its pieces are for the building that is to
        // be supported now. The fixBuild chains below do the same whatever the type.
        return gift == GiftDifinitionType::无 ? pieceOfHouse(step) : GetChainName(gift, step);
    };
    Add(layer, type.build, piece);
    Add(layer, type.buildResources, [&](int step) { return GetResourcesChainName(gift, step); });
    Add(layer, type.fixBuild, pieceOfHouse);
    Add(layer, type.fixBuildResources, [](int step) { return GetResourcesChainName(Houses().BuildToSupport(), step); });
    Add(layer, type.coin, GetCoinChainName);
    Add(layer, type.durostone, Durostone);
    Add(layer, type.money, Money);
    Add(layer, type.superWorker, GetSuperWorkerChainName);
    Add(layer, type.windmill, Winnower);
}

void AddFoods(GiftData::Layer& layer, bool asCrops) {
    const std::vector<IngredientType>& foods = FoodManager::PlayerIngredientList;
    // GetCropPro gives exactly one share per food, so both lists can be read with one index. The
    // extra weight goes to the last place, which makes the order of the player's list matter.
    std::vector<float> percents = GiftDefinitionManager::GetCropPro(int(foods.size()), FoodManager::isNewIngredient);
    for (size_t i = 0; i < foods.size(); ++i)
        layer.Add(asCrops ? ChainNameManager::GetFactoryChainName(foods[i], 1)
                          : ChainNameManager::GetIngredientChainName(foods[i]),
                  percents[i]);
}

// The species that were found. A box that was paid for isn't empty: until there is one, it holds the first.
void AddFish(GiftData::Layer& layer, RarityID rarity) {
    std::vector<std::string> eggs = FishIslandManager::EggsOf(rarity);
    if (eggs.empty() && layer.fish == GiftFishTypeEnum::Shop)
        eggs.push_back(ChainNameManager::GetFishPrefabName(rarity, 1, 1));
    // The species share equally: 4 of them get 25 percent each. With none the layer stays empty
    // and draws nothing, unless it is of the Shop kind.
    for (const std::string& each : eggs) layer.Add(each, 100 / float(eggs.size()));
}

// A row that a gift names holds from its character on; whoever wakes before has shorter chains.
const GiftRoleData* FindRole(const std::vector<GiftRoleData>& rows, int id, GiftDifinitionType gift) {
    GiftDifinitionType wanted =
        gift == GiftDifinitionType::人物礼盒 ? GiftDifinitionType::人物礼盒 : GiftDifinitionType::无;
    const int next = NextUnlockRoleID();
    // With an ID the row must also be open to the player: its RoleIndex may not lie beyond the
    // next character. Without one the row is chosen by progress and type, where everything from
    // the third character on shares index 3: if the next is number 5, the row for 3 is taken.
    for (const GiftRoleData& row : rows)
        if (id ? row.ID == id && row.RoleIndex <= next : row.RoleIndex == std::min(next, 3) && row.GiftType == wanted)
            return &row;
    // A named row that is missing or not open yet falls back to the general ones. The second call
    // has ID 0 and so can't recurse again.
    return id ? FindRole(rows, 0, gift) : nullptr;
}

// Boxes of the home island's events hold what belongs to these.
void AddActivity(GiftData::Layer& layer, const GiftActitityData& row, const MatchObjectDefinition& box) {
    const Level* level = Game::CurrentLevel();
    const MainActivityMenuDefinition* event =
        box.LevelName.empty() ? nullptr : MainlandActivityManager::GetMainActivityMenuData(box.LevelName.front());
    // Material, step and percentage stand at the same place in three lists; the shortest one ends
    // the loop. Without a level or an event, 0 goes into the name's making instead.
    for (size_t i = 0; i < row.materials.size() && i < row.material.steps.size() && i < row.material.percents.size();
         ++i)
        layer.Add(ChainNameManager::GetActivityMaterialName(level && level->IsABPathLevel(),
                                                            level ? level->Data().ActivityLevelD : 0, row.materials[i],
                                                            row.material.steps[i], event ? event->MainActivityID : 0),
                  row.material.percents[i]);
    Add(layer, row.coin, ChainNameManager::GetCoinChainName);
    Add(layer, row.superWorker, ChainNameManager::GetSuperWorkerChainName);
}

}  // namespace

std::vector<float> GiftDefinitionManager::GetCropPro(int count, bool isLastNew) {
    if (count < 1) return {};
    if (count == 1) return {100};
    // Two foods need their own case: the formula below would give the new one 100 / (2 - 1) = 100
    // percent and leave nothing for the other.
    if (count == 2) return isLastNew ? std::vector<float>{25, 75} : std::vector<float>{50, 50};
    float last = 100.0f / float(count - 1);
    // The new food gets the share it would have with one food fewer, and the others split the
    // rest: of 5 foods it has 25 percent and the others 18.75 each. Without a new one each has 20.
    // Both ways make 100.
    std::vector<float> percents(size_t(count), isLastNew ? (100 - last) / float(count - 1) : 100.0f / float(count));
    if (isLastNew) percents.back() = last;
    return percents;
}

// Where the menu tells what a layer is made of, and how many; and which of the two it can't do without.
static constexpr struct {
    // The order of the rows is that of GiftLayer, since the index is cast to it; moving a row
    // alone would mix up the layers. Where a source is needed, a value other than 0 turns the
    // layer on, otherwise a count does. A null source means that no column names one.
    const char *source, *count;
    bool needsSource;
} columns[]{
    {"BuildType", "BuildCount", true},
    {"CurrencyType", "CurrencyCount", true},
    {"CurrencyTypeTwo", "CurrencyCountTwo", true},
    {"RoleType", "RoleCount", false},
    {"CropID", "CropCount", false},
    {nullptr, "IngredientCount", false},
    {"ExcavateGiftType", "ExcavateGiftCount", true},
    {"ActivityGiftID", "ActivityGiftCount", true},
    {"NormalFishType", "NormalFishCount", true},
    {"RareFishType", "RareFishCount", true},
    {"EpicFishType", "EpicFishCount", true},
    {nullptr, "FishKelpCount", false},
    {nullptr, "BuildFishGiftCount", false},
    {nullptr, "BuildCoinHomeTicketCount", false},
    {nullptr, "BuildPremiumHomeTicketCount", false},
};

// What the guides must have opened first.
static bool IsOpen(GiftLayer layer) {
    switch (layer) {
        case GiftLayer::Role:
            return NextUnlockRoleID() > 1;
        case GiftLayer::KelpGift:
            return GuideManager::IsCanShowFreeKelp();
        case GiftLayer::CoinTicket:
        case GiftLayer::PremiumTicket:
            // The guide has no row before the island is there, and would count as done.
            return GuideManager::IsCanClickHaskHouse() && LotteryUtil::HaveHaskLevelData();
        default:
            return true;
    }
}

// For most layers the source is the ID of a row in a further table; for fish it is a
// GiftFishTypeEnum. An unknown ID leaves the layer without candidates, so it is on but draws
// nothing.
static void Fill(GiftData::Layer& to, GiftLayer layer, int source, GiftDifinitionType gift,
                 const MatchObjectDefinition& box) {
    using namespace ChainNameManager;
    const GiftDefinitionManager& tables = *GiftDefinitionManager::Instance();
    switch (layer) {
        case GiftLayer::Building:
        case GiftLayer::Currency:
        case GiftLayer::Currency2:
            if (const GiftTypeData* row = tables.giftTypeDataList.Find(source)) AddType(to, *row, gift);
            return;
        case GiftLayer::Role:
            if (const GiftRoleData* row = FindRole(tables.giftRoleDataList, source, gift)) {
                Add(to, row->role, [](int step) { return GetRoleChainName(NextUnlockRoleID(), step); });
                Add(to, row->superWorker, GetSuperWorkerChainName);
            }
            return;
        case GiftLayer::Crops:
            // Only source 0 means the player's own crops. An ID that isn't in the table adds
            // nothing.
            if (const GiftFactoryData* row = tables.giftFactoryDataList.Find(source)) {
                Add(to, row->coin, GetCoinChainName);
                Add(to, row->factory, [&](int step) { return GetFactoryChainName(row->FactoryType, step); });
            } else if (!source)
                AddFoods(to, true);
            return;
        case GiftLayer::Ingredients:
            return AddFoods(to, false);
        case GiftLayer::Gifts:
            if (const GiftGiftData* row = tables.giftGiftDataList.Find(source))
                Add(to, row->gift, [&](int step) { return GetGiftChainName(row->GiftType, step); });
            return;
        case GiftLayer::Activity:
            if (const GiftActitityData* row = tables.giftActivityDataList.Find(source)) AddActivity(to, *row, box);
            return;
        case GiftLayer::NormalFish:
        case GiftLayer::RareFish:
        case GiftLayer::EpicFish:
            // Set before AddFish, which reads it to decide whether an empty list gets a first
            // species.
            to.fish = GiftFishTypeEnum(source);
            // The rarity is counted from the layer: NormalFish is Uncommon, RareFish one step
            // above and EpicFish two. Exchange holds a single fish instead, made from the rarity
            // and level of the box.
            if (to.fish != GiftFishTypeEnum::Exchange)
                return AddFish(to, RarityID(int(RarityID::Uncommon) + int(layer) - int(GiftLayer::NormalFish)));
            return to.Add(GetFishPrefabName(box.Rarity ? box.Rarity->Rareness : RarityID::NONE, box.ItemLevel, 1), 100);
        case GiftLayer::Kelp:
            return to.Add(GetFishKelpFactoryPrefabName(1), 100);
        case GiftLayer::KelpGift:
            return to.Add("Fish\\FishKelpGift", 100);
        case GiftLayer::CoinTicket:
        case GiftLayer::PremiumTicket:
            to.isBesideLimit = true;
            return to.Add(layer == GiftLayer::CoinTicket ? "HomeTownUI_Ticket_1" : "HomeTownUI_Ticket_2", 100);
    }
}

GiftData GiftDefinitionManager::GetGiftData(int menuID, const MatchObjectDefinition& box) const {
    GiftData gift;
    gift.ID = menuID;
    gift.Name = box.Name();
    const GiftMenuData* menu = giftMenuDataList.Find(menuID);
    // A box whose menu is unknown still has ID and name, but no layers: the list is empty and so
    // is the draw.
    if (!menu) return gift;
    gift.GiftType = menu->GiftType;
    gift.giftLimitCount = menu->limit;
    for (size_t i = 0; i < gift.layers.size(); ++i) {
        GiftData::Layer& layer = gift.layers[i];
        const bool isTold = columns[i].needsSource ? menu->source[i] != 0 : menu->count[i].has_value();
        // A layer that isn't open yet is left out whole. It isn't on either, so DrawCounts doesn't
        // wait for it when it shares out the limit.
        if (!isTold || !IsOpen(GiftLayer(i))) continue;
        layer.isOn = true;
        layer.count = menu->count[i];
        Fill(layer, GiftLayer(i), menu->source[i], gift.GiftType, box);
        // Rounding has to follow Fill, when all shares of a name have been added up; a later Add
        // would break the whole percentages.
        layer.RoundChances();
        // The list for the dialog runs over all layers and has each name once, in the order of its
        // first appearance.
        for (const GiftData::Candidate& each : layer.candidates)
            if (!std::ranges::count(gift.rewardObjectName, each.name)) gift.rewardObjectName.push_back(each.name);
    }
    return gift;
}

// ---- the tables ----

static GiftChances ReadChances(const ExcelRow& row, const char* steps, const char* percents) {
    return {row.Optional(steps), row.Optional(percents)};
}
template <class E>
static E ReadEnum(const ExcelRow& row, const char* column) {
    return row.Optional(column).EnumOr(E{}, "Gift");
}

void GiftDefinitionManager::Init() {
    giftMenuDataList.Clear();
    giftTypeDataList.Clear();
    // This one is a plain list that would grow with each further Init, and FindRole takes the
    // first row that fits, so old rows would win over new ones.
    giftRoleDataList.clear();
    giftGiftDataList.Clear();
    giftFactoryDataList.Clear();
    giftActivityDataList.Clear();
    LoadGiftMenuData("_Data_Gift_Menu");
    LoadGiftTypeData("_Data_Gift_Type");
    ReadTables({"_Data_Gift_Role"}, "ID", [this](const ExcelRow& row) {
        giftRoleDataList.push_back({row["ID"], row["RoleIndex"], ReadEnum<GiftDifinitionType>(row, "GiftType"),
                                    ReadChances(row, "RoleChain", "RoleProbability"),
                                    ReadChances(row, "SuperWorkerChain", "SuperWorkerProbability")});
    });
    ReadTables({"_Data_Gift_gift"}, "ID", [this](const ExcelRow& row) {
        giftGiftDataList.Add(row["ID"],
                             {ReadEnum<GiftDifinitionType>(row, "GiftType"), ReadChances(row, "GiftChain", "GiftPro")});
    });
    ReadTables({"_Data_Gift_Factory"}, "ID", [this](const ExcelRow& row) {
        giftFactoryDataList.Add(row["ID"],
                                {ReadEnum<IngredientType>(row, "FactoryType"), ReadChances(row, "CoinChain", "CoinPro"),
                                 ReadChances(row, "FactoryChain", "FactoryPro")});
    });
    LoadGiftActivityData("_Data_Gift_Activity");
    // The tables of ABGameManager go through the same loaders as the base tables and after them.
    // Menu, type and activity have such tables read; role, gift and factory are read from the base
    // alone.
    auto load = [this](const char* table, void (GiftDefinitionManager::*loader)(const std::string&)) {
        ABGameManager::EachTable(table, [&](const std::string& path) { (this->*loader)(path); });
    };
    load("_Data_Gift_Menu", &GiftDefinitionManager::LoadGiftMenuData);
    load("_Data_Gift_Type", &GiftDefinitionManager::LoadGiftTypeData);
    load("_Data_Gift_Activity", &GiftDefinitionManager::LoadGiftActivityData);
}

void GiftDefinitionManager::LoadGiftMenuData(const std::string& table) {
    ReadTables({table}, "ID", [this](const ExcelRow& row) {
        GiftMenuData menu;
        menu.GiftType = ReadEnum<GiftDifinitionType>(row, "GiftType");
        for (size_t layer = 0; layer < std::size(columns); ++layer) {
            const auto& [source, count, needsSource] = columns[layer];
            const bool isFish = layer >= size_t(GiftLayer::NormalFish) && layer <= size_t(GiftLayer::EpicFish);
            // Fish columns hold a name of the enum, the others a number. Both are stored as int,
            // and Fill turns the fish ones back. An empty cell leaves the source as it was made.
            if (source && row.Optional(source).HasValue())
                menu.source[layer] = isFish ? int(ReadEnum<GiftFishTypeEnum>(row, source)) : row[source].Int32();
            menu.count[layer] = row.Optional(count);
        }
        menu.limit = row.Optional("GiftLimitCount");
        giftMenuDataList.Add(row["ID"], std::move(menu));
    });
}

void GiftDefinitionManager::LoadGiftTypeData(const std::string& table) {
    ReadTables({table}, "ID", [this](const ExcelRow& row) {
        auto read = [&](const char* name) {
            // "Build" reads the columns BuildChain and BuildProbability. The formatted strings
            // live until the call has returned, so the pointers must not be kept beyond it.
            return ReadChances(row, fmt::format("{}Chain", name).c_str(), fmt::format("{}Probability", name).c_str());
        };
        // Filled by position: the order here has to follow the fields of GiftTypeData, or chances
        // end up with the wrong chain without any error.
        giftTypeDataList.Add(row["ID"],
                             {read("Build"), read("BuildResources"), read("FixBuild"), read("FixBuildResources"),
                              read("Coin"), read("Durostone"), read("Money"), read("SuperWorker"), read("Windmill")});
    });
}

void GiftDefinitionManager::LoadGiftActivityData(const std::string& table) {
    ReadTables({table}, "ID", [this](const ExcelRow& row) {
        // The materials are a list beside their steps and percentages, and AddActivity reads all
        // three by the same index, so the columns of a row must run in parallel.
        giftActivityDataList.Add(
            row["ID"],
            {row["ActivityMetiralID"], ReadChances(row, "ActivityMetiralOrder", "ActivityMetiralPro"),
             ReadChances(row, "CoinOrder", "CoinPro"), ReadChances(row, "SuperWorkerOrder", "SuperWorkerPro")});
    });
}
