// What gift boxes, digs and buildings give: up to fifteen layers of things, each with a count and chances, described by
// a row of "_Data_Gift_Menu".
//
//     GiftData gift = GiftDefinitionManager::Instance()->GetGiftData(box.Definition->GiftMenuID, *box.Definition);
//     for (const std::string& name : gift.Draw()) …
//
// `rewardObjectName` is all that it may hold, for panels that show it.
#pragma once

#include <array>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "game/core/Singletons.h"
#include "game/core/tables/Range.h"
#include "game/core/tables/UberDictionary.h"
#include "game/objects/definitions/ChainNameManager.h"

class ExcelRow;
class MatchObjectDefinition;

// Where fish of a layer come from, and so how many are drawn at once.
ENUMERATION(GiftFishTypeEnum, NULL_, Normal, Shop, Feed, Exchange)

// clang-format off
enum class GiftLayer {
    Building, Currency, Currency2, Role, Crops, Ingredients, Gifts, Activity,
    NormalFish, RareFish, EpicFish, Kelp, KelpGift, CoinTicket, PremiumTicket
};
// clang-format on

struct GiftData {
    struct Candidate {
        std::string name;
        float percent;
    };
    struct Layer {
        std::optional<RangeI> count;
        std::vector<Candidate> candidates;
        std::optional<GiftFishTypeEnum> fish;
        bool isOn = false, isBesideLimit = false;

        // One offered twice adds up.
        void Add(const std::string& name, float percent);
        // To whole percents: a list that shows them tells exactly what is drawn.
        void RoundChances();
        std::string Draw() const;  // empty when none was drawn
    };

    int ID = 0;
    std::string Name;
    GiftDifinitionType GiftType = GiftDifinitionType::无;
    std::array<Layer, 15> layers;          // as GiftLayer names them
    std::optional<RangeI> giftLimitCount;  // of all layers together
    std::vector<std::string> rewardObjectName;

    std::vector<std::string> Draw() const;

private:
    std::array<int, 15> DrawCounts() const;
};

// Steps of a chain, each with its chance.
struct GiftChances {
    std::vector<int> steps;
    std::vector<float> percents;
};

struct GiftTypeData {
    GiftChances build, buildResources, fixBuild, fixBuildResources, coin, durostone, money, superWorker, windmill;
};
struct GiftRoleData {
    int ID = 0, RoleIndex = 0;
    GiftDifinitionType GiftType = GiftDifinitionType::无;
    GiftChances role, superWorker;
};
struct GiftGiftData {
    GiftDifinitionType GiftType = GiftDifinitionType::无;
    GiftChances gift;
};
struct GiftFactoryData {
    IngredientType FactoryType = IngredientType::牛奶;
    GiftChances coin, factory;
};
struct GiftActitityData {
    std::vector<int> materials;  // whose steps and chances stand in `material`
    GiftChances material, coin, superWorker;
};
struct GiftMenuData {
    GiftDifinitionType GiftType = GiftDifinitionType::无;
    // What each layer is made of: a row of another table, a fish type, or nothing; and how many.
    std::array<int, 15> source{};
    std::array<std::optional<RangeI>, 15> count;
    std::optional<RangeI> limit;
};

class GiftDefinitionManager : public SingletonMgr<GiftDefinitionManager> {
public:
    void Init();
    void LoadGiftMenuData(const std::string& table);
    void LoadGiftTypeData(const std::string& table);
    void LoadGiftActivityData(const std::string& table);

    // Without layers when there is no such row.
    GiftData GetGiftData(int menuID, const MatchObjectDefinition& box) const;

    UberDictionary<int, GiftMenuData> giftMenuDataList{"_Data_Gift_Menu", "GiftDefinitionManager"};
    UberDictionary<int, GiftTypeData> giftTypeDataList{"_Data_Gift_Type", "GiftDefinitionManager"};
    std::vector<GiftRoleData> giftRoleDataList;
    UberDictionary<int, GiftGiftData> giftGiftDataList{"_Data_Gift_gift", "GiftDefinitionManager"};
    UberDictionary<int, GiftFactoryData> giftFactoryDataList{"_Data_Gift_Factory", "GiftDefinitionManager"};
    UberDictionary<int, GiftActitityData> giftActivityDataList{"_Data_Gift_Activity", "GiftDefinitionManager"};

    // The chances of so many foods; a new one, the last, comes more often.
    static std::vector<float> GetCropPro(int count, bool isLastNew);
};
