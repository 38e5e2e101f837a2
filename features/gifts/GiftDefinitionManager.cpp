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
    if (name.empty()) return;
    for (Candidate& each : candidates)
        if (each.name == name) {
            each.percent += percent;
            return;
        }
    candidates.push_back({name, percent});
}

void GiftData::Layer::RoundChances() {
    float sum = 0;
    int before = 0;
    for (Candidate& each : candidates) {
        int upTo = std::min(int(std::lround(sum += each.percent)), 100);
        each.percent = float(upTo - std::exchange(before, upTo));
    }
}

std::string GiftData::Layer::Draw() const {
    int drawn = Globals::RandomInt(1, 100);
    float sum = 0;
    for (const Candidate& each : candidates)
        if ((sum += each.percent) >= float(drawn)) return each.name;
    return "";
}

// Under a limit the first layers give what the others leave of it.
std::array<int, 15> GiftData::DrawCounts() const {
    std::array<int, 15> counts{};
    int used = int(std::count_if(layers.begin(), layers.end(), [](const Layer& each) { return each.isOn; }));
    int seen = 1, sum = 0;
    for (size_t i = layers.size(); i-- > 0;) {
        const Layer& layer = layers[i];
        if (!layer.count) continue;
        if (giftLimitCount && !layer.isBesideLimit && seen++ >= used) {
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
    std::array<int, 15> counts = DrawCounts();
    auto draw = [&](const Layer& layer, int copies) {
        if (std::string name = layer.Draw(); !name.empty())
            names.insert(names.end(), size_t(std::max(copies, 0)), name);
    };
    for (size_t i = 0; i < layers.size(); ++i) {
        const Layer& layer = layers[i];
        if (!layer.count) continue;
        if (!layer.fish) {
            for (int left = counts[i]; left > 0; --left) draw(layer, 1);
            continue;
        }
        // Fish come in shoals.
        using enum GiftFishTypeEnum;
        if (layer.fish == Normal || layer.fish == Shop) draw(layer, layer.fish == Shop ? 10 : 5);
        draw(layer, layer.fish == Normal ? Globals::RandomInt(2, 4) : layer.fish == Shop ? 2 : counts[i]);
    }
    return names;
}

// ---- the description of a box ----

namespace {

BuildManager& Houses() { return *BuildManager::Instance(); }

int NextUnlockRoleID() { return RoleDataManager::NextUnlockRoleID(); }

class Layers {
public:
    Layers(GiftData& gift, const GiftMenuData& menu) : gift(gift), menu(menu) {}

    GiftData::Layer& SwitchOn(size_t layer) {
        gift.layers[layer].isOn = true;
        gift.layers[layer].count = menu.count[layer];
        return gift.layers[layer];
    }
    template <class Name>
    static void Add(GiftData::Layer& layer, const GiftChances& chances, Name&& name) {
        for (size_t i = 0; i < chances.steps.size() && i < chances.percents.size(); ++i)
            layer.Add(name(chances.steps[i]), chances.percents[i]);
    }

private:
    GiftData& gift;
    const GiftMenuData& menu;
};

std::string Durostone(int step) { return fmt::format("Durostone_{}", step); }
std::string Money(int step) { return fmt::format("Premium_{}_Root", step); }
std::string Winnower(int step) { return fmt::format("Winnower_Root_{}", step); }

void AddType(GiftData::Layer& layer, const GiftTypeData& type, GiftDifinitionType gift) {
    using namespace ChainNameManager;
    auto of = [&](auto&& named) { return [named](int step) { return named(step); }; };
    Layers::Add(layer, type.build, of([&](int step) {
                    return gift == GiftDifinitionType::无 ? GetBuildChainName(Houses().BuildToSupport(), step)
                                                          : GetChainName(gift, step);
                }));
    Layers::Add(layer, type.buildResources, of([&](int step) { return GetResourcesChainName(gift, step); }));
    Layers::Add(layer, type.fixBuild, of([&](int step) { return GetBuildChainName(Houses().BuildToSupport(), step); }));
    Layers::Add(layer, type.fixBuildResources,
                of([&](int step) { return GetResourcesChainName(Houses().BuildToSupport(), step); }));
    Layers::Add(layer, type.coin, GetCoinChainName);
    Layers::Add(layer, type.durostone, Durostone);
    Layers::Add(layer, type.money, Money);
    Layers::Add(layer, type.superWorker, GetSuperWorkerChainName);
    Layers::Add(layer, type.windmill, Winnower);
}

void AddFoods(GiftData::Layer& layer, bool asCrops) {
    const std::vector<IngredientType>& foods = FoodManager::PlayerIngredientList;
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
    for (const std::string& each : eggs) layer.Add(each, 100 / float(eggs.size()));
}

const GiftRoleData* FindRole(const std::vector<GiftRoleData>& rows, int id, GiftDifinitionType gift) {
    GiftDifinitionType wanted =
        gift == GiftDifinitionType::人物礼盒 ? GiftDifinitionType::人物礼盒 : GiftDifinitionType::无;
    int index = std::min(NextUnlockRoleID(), 3);
    for (const GiftRoleData& row : rows)
        if (id ? row.ID == id : row.RoleIndex == index && row.GiftType == wanted) return &row;
    return nullptr;
}

// Boxes of the home island's events hold what belongs to these.
void AddActivity(GiftData::Layer& layer, const GiftActitityData& row, const MatchObjectDefinition& box) {
    const Level* level = Game::CurrentLevel();
    const MainActivityMenuDefinition* event =
        box.LevelName.empty() ? nullptr : MainlandActivityManager::GetMainActivityMenuData(box.LevelName.front());
    for (size_t i = 0; i < row.materials.size() && i < row.material.steps.size() && i < row.material.percents.size();
         ++i)
        layer.Add(ChainNameManager::GetActivityMaterialName(level && level->IsABPathLevel(),
                                                            level ? level->Data().ActivityLevelD : 0, row.materials[i],
                                                            row.material.steps[i], event ? event->MainActivityID : 0),
                  row.material.percents[i]);
    Layers::Add(layer, row.coin, ChainNameManager::GetCoinChainName);
    Layers::Add(layer, row.superWorker, ChainNameManager::GetSuperWorkerChainName);
}

}  // namespace

std::vector<float> GiftDefinitionManager::GetCropPro(int count, bool isLastNew) {
    if (count < 1) return {};
    if (count == 1) return {100};
    if (count == 2) return isLastNew ? std::vector<float>{25, 75} : std::vector<float>{50, 50};
    float last = 100.0f / float(count - 1);
    std::vector<float> percents(size_t(count), isLastNew ? (100 - last) / float(count - 1) : 100.0f / float(count));
    if (isLastNew) percents.back() = last;
    return percents;
}

GiftData GiftDefinitionManager::GetGiftData(int menuID, const MatchObjectDefinition& box) const {
    GiftData gift;
    gift.ID = menuID;
    gift.Name = box.Name();
    const GiftMenuData* menu = giftMenuDataList.Find(menuID);
    if (!menu) return gift;
    gift.GiftType = menu->GiftType;
    gift.giftLimitCount = menu->limit;
    Layers layers(gift, *menu);
    auto source = [&](size_t layer) { return menu->source[layer]; };

    for (size_t layer : {0, 1, 2})
        if (source(layer)) {
            GiftData::Layer& to = layers.SwitchOn(layer);
            if (const GiftTypeData* row = giftTypeDataList.Find(source(layer))) AddType(to, *row, gift.GiftType);
        }
    if (menu->count[3] && NextUnlockRoleID() > 1) {
        GiftData::Layer& to = layers.SwitchOn(3);
        if (const GiftRoleData* row = FindRole(giftRoleDataList, source(3), gift.GiftType)) {
            Layers::Add(to, row->role,
                        [](int step) { return ChainNameManager::GetRoleChainName(NextUnlockRoleID(), step); });
            Layers::Add(to, row->superWorker, ChainNameManager::GetSuperWorkerChainName);
        }
    }
    if (menu->count[4]) {
        GiftData::Layer& to = layers.SwitchOn(4);
        if (const GiftFactoryData* row = giftFactoryDataList.Find(source(4))) {
            Layers::Add(to, row->coin, ChainNameManager::GetCoinChainName);
            Layers::Add(to, row->factory,
                        [&](int step) { return ChainNameManager::GetFactoryChainName(row->FactoryType, step); });
        } else if (!source(4))
            AddFoods(to, true);
    }
    if (menu->count[5]) AddFoods(layers.SwitchOn(5), false);
    if (source(6)) {
        GiftData::Layer& to = layers.SwitchOn(6);
        if (const GiftGiftData* row = giftGiftDataList.Find(source(6)))
            Layers::Add(to, row->gift,
                        [&](int step) { return ChainNameManager::GetGiftChainName(row->GiftType, step); });
    }
    if (source(7)) {
        GiftData::Layer& to = layers.SwitchOn(7);
        if (const GiftActitityData* row = giftActivityDataList.Find(source(7))) AddActivity(to, *row, box);
    }
    for (size_t layer : {8, 9, 10})
        if (source(layer)) {
            GiftData::Layer& to = layers.SwitchOn(layer);
            to.fish = GiftFishTypeEnum(source(layer));
            if (to.fish == GiftFishTypeEnum::Exchange)
                to.Add(ChainNameManager::GetFishPrefabName(box.Rarity ? box.Rarity->Rareness : RarityID::NONE,
                                                           box.ItemLevel, 1),
                       100);
            else
                AddFish(to, RarityID(int(RarityID::Uncommon) + int(layer) - 8));
        }
    struct Single {
        size_t layer;
        std::string name;
    };
    const Single singles[] = {{11, ChainNameManager::GetFishKelpFactoryPrefabName(1)},
                              {12, "Fish\\FishKelpGift"},
                              {13, "HomeTownUI_Ticket_1"},
                              {14, "HomeTownUI_Ticket_2"}};
    for (const auto& [layer, name] : singles)
        if (menu->count[layer]) {
            if (layer == 12 && !GuideManager::IsCanShowFreeKelp()) continue;
            // The guide has no row before the island is there, and would count as done.
            if (layer > 12 && !(GuideManager::IsCanClickHaskHouse() && LotteryUtil::HaveHaskLevelData())) continue;
            layers.SwitchOn(layer).Add(name, 100);
            gift.layers[layer].isBesideLimit = layer > 12;
        }

    for (GiftData::Layer& layer : gift.layers) {
        layer.RoundChances();
        for (const GiftData::Candidate& each : layer.candidates)
            if (std::find(gift.rewardObjectName.begin(), gift.rewardObjectName.end(), each.name) ==
                gift.rewardObjectName.end())
                gift.rewardObjectName.push_back(each.name);
    }
    return gift;
}

// ---- the tables ----

static GiftChances ReadChances(const ExcelRow& row, const char* steps, const char* percents) {
    if (!row.HasColumn(steps) || !row.HasColumn(percents)) return {};
    return {row[steps], row[percents]};
}
template <class E>
static E ReadEnum(const ExcelRow& row, const char* column) {
    return row.HasColumn(column) && row[column].HasValue() ? row[column].Enum<E>("Gift") : E{};
}

void GiftDefinitionManager::Init() {
    giftMenuDataList.Clear();
    giftTypeDataList.Clear();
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
    auto load = [this](const char* table, void (GiftDefinitionManager::*loader)(const std::string&)) {
        ABGameManager::EachTable(table, [&](const std::string& path) { (this->*loader)(path); });
    };
    load("_Data_Gift_Menu", &GiftDefinitionManager::LoadGiftMenuData);
    load("_Data_Gift_Type", &GiftDefinitionManager::LoadGiftTypeData);
    load("_Data_Gift_Activity", &GiftDefinitionManager::LoadGiftActivityData);
}

void GiftDefinitionManager::LoadGiftMenuData(const std::string& table) {
    struct Columns {
        const char *source, *count;
    };
    // By layer.
    static constexpr Columns columns[] = {{"BuildType", "BuildCount"},
                                          {"CurrencyType", "CurrencyCount"},
                                          {"CurrencyTypeTwo", "CurrencyCountTwo"},
                                          {"RoleType", "RoleCount"},
                                          {"CropID", "CropCount"},
                                          {nullptr, "IngredientCount"},
                                          {"ExcavateGiftType", "ExcavateGiftCount"},
                                          {"ActivityGiftID", "ActivityGiftCount"},
                                          {"NormalFishType", "NormalFishCount"},
                                          {"RareFishType", "RareFishCount"},
                                          {"EpicFishType", "EpicFishCount"},
                                          {nullptr, "FishKelpCount"},
                                          {nullptr, "BuildFishGiftCount"},
                                          {nullptr, "BuildCoinHomeTicketCount"},
                                          {nullptr, "BuildPremiumHomeTicketCount"}};
    ReadTables({table}, "ID", [this](const ExcelRow& row) {
        GiftMenuData menu;
        menu.GiftType = ReadEnum<GiftDifinitionType>(row, "GiftType");
        for (size_t layer = 0; layer < std::size(columns); ++layer) {
            const auto& [source, count] = columns[layer];
            if (source && row.HasColumn(source) && row[source].HasValue())
                menu.source[layer] =
                    layer >= 8 && layer <= 10 ? int(ReadEnum<GiftFishTypeEnum>(row, source)) : row[source].Int32();
            if (row.HasColumn(count)) menu.count[layer] = row[count].ReadRangeI();
        }
        if (row.HasColumn("GiftLimitCount")) menu.limit = row["GiftLimitCount"].ReadRangeI();
        giftMenuDataList.Add(row["ID"], std::move(menu));
    });
}

void GiftDefinitionManager::LoadGiftTypeData(const std::string& table) {
    ReadTables({table}, "ID", [this](const ExcelRow& row) {
        auto read = [&](const char* name) {
            return ReadChances(row, fmt::format("{}Chain", name).c_str(), fmt::format("{}Probability", name).c_str());
        };
        giftTypeDataList.Add(row["ID"],
                             {read("Build"), read("BuildResources"), read("FixBuild"), read("FixBuildResources"),
                              read("Coin"), read("Durostone"), read("Money"), read("SuperWorker"), read("Windmill")});
    });
}

void GiftDefinitionManager::LoadGiftActivityData(const std::string& table) {
    ReadTables({table}, "ID", [this](const ExcelRow& row) {
        giftActivityDataList.Add(
            row["ID"],
            {row["ActivityMetiralID"], ReadChances(row, "ActivityMetiralOrder", "ActivityMetiralPro"),
             ReadChances(row, "CoinOrder", "CoinPro"), ReadChances(row, "SuperWorkerOrder", "SuperWorkerPro")});
    });
}
