/*
 * Puts together the names of object kinds from a type and a few numbers. It keeps no state and
 * doesn't check that a kind of that name exists, so the patterns must stay in step with the object
 * data. Town buildings go through Building, while islands and main activities go through OfIsland
 * and OfMainActivity, which rely on InGroup for paths in downloaded groups. Several methods answer
 * a type they have no name for with an empty string, which callers must expect.
 */
#include "game/objects/definitions/ChainNameManager.h"

#include "engine/text/Numbers.h"
#include "game/core/ConstUtils.h"
#include "game/core/DebugTool.h"

// By the number of the building.
static const char* const buildings[] = {"",    "Post",   "Fire_Department", "HighSchool", "Hospital", "Restaurant",
                                        "Gym", "Museum", "Gallery",         "Court",      "Garage",   "RepairShop"};

// The type is an index into the table above, which must therefore keep the order of BuildType.
// Type 2 with "_3" gives Fire_Department_3; 0, negative numbers and 12 or more give an empty
// string, without the rest.
static std::string Building(int type, std::string_view rest) {
    return type < 1 || type >= int(std::size(buildings)) ? "" : buildings[type] + std::string(rest);
}
// Turns a gift type into the number of its building. Two other gifts stand before the buildings in
// that enum, hence the 2: 邮局 is 3 there and 1 in BuildType. This holds while both enums list the
// buildings unbroken and in the same order. Other gifts give 0, which has no name.
static int BuildingOf(GiftDifinitionType type) {
    return type >= GiftDifinitionType::邮局 && type <= GiftDifinitionType::修理厂 ? int(type) - 2 : 0;
}

// The id is padded to three digits and followed by a fixed 1: group C with id 12 lies in C0121,
// group F with id 1 in F0011.
static std::string InGroup(char group, int id, std::string_view file) {
    return fmt::format("Assets\\AB\\{}{:03}1\\Prefab\\{}.prefab", group, id, file);
}
// Role_2 of island 4 is AC4\ActivityIsland_4_Role_2, or the same last part as a prefab in group
// A0041 if the island is downloaded.
static std::string OfIsland(bool isABLevel, int id, std::string_view what) {
    std::string name = fmt::format("ActivityIsland_{}_{}", id, what);
    return isABLevel ? InGroup('A', id, name) : fmt::format("AC{}\\{}", id, name);
}
static std::string OfMainActivity(int id, std::string_view what) {
    return InGroup('C', id, fmt::format("MainActivity_{}_{}", id, what));
}

namespace ChainNameManager {

std::string GetBuildChainName(BuildType type, int index) { return Building(int(type), fmt::format("_{}", index)); }
std::string GetChainName(GiftDifinitionType type, int index) {
    return Building(BuildingOf(type), fmt::format("_{}", index));
}
std::string GetBuildEndName(BuildType type) { return Building(int(type), "_End"); }
std::string GetResourcesChainName(BuildType type, int index) {
    return Building(int(type), fmt::format("_Resources_Move_{}", index));
}
std::string GetResourcesChainName(GiftDifinitionType type, int index) {
    return Building(BuildingOf(type), fmt::format("_Resources_Move_{}", index));
}
// The first three gifts don't belong to a building and are settled before the table is asked; the
// one for characters ignores the index. 免费礼盒 has no building either and ends up with an empty
// name.
std::string GetGiftChainName(GiftDifinitionType type, int index) {
    if (type == GiftDifinitionType::藏宝箱) return fmt::format("Pig_Gift_{}", index);
    if (type == GiftDifinitionType::种子袋) return fmt::format("Seed_Gift_{}", index);
    if (type == GiftDifinitionType::人物礼盒) return ConstUtils::MergeItem_Roles_plinters_Gift;
    return Building(BuildingOf(type), fmt::format("_Gift_{}", index));
}
std::string GetGiftChainName(BuildType type, int index) { return Building(int(type), fmt::format("_Gift_{}", index)); }

std::string GetFactoryChainName(IngredientType type, int index) {
    static const char* const names[] = {"Milk", "Potato", "Fish", "Tomatoes", "Egg", "Grape", "Sugar", "Mushroom"};
    // The cast turns a negative type into a huge number, so one comparison guards both ends of the
    // table.
    if (size_t(type) < std::size(names)) return fmt::format("Factory_{}_{}", names[size_t(type)], index);
    DebugTool::LogError("获取工厂合成链名称错误 {0}", int(type));
    return "";
}
std::string GetIngredientChainName(IngredientType type) {
    // Not to be merged with the table of the factories: the ingredient is called Tomato, its
    // factory Tomatoes. Both follow the order of IngredientType.
    static const char* const names[] = {"Milk", "Potato", "Fish", "Tomato", "Egg", "Grape", "Sugar", "Mushroom"};
    if (size_t(type) < std::size(names)) return fmt::format("Ingredient_{}", names[size_t(type)]);
    DebugTool::LogError("获取食材合成链名称错误 {0}", int(type));
    return "";
}
std::string GetRoleChainName(int roleIndex, int chainIndex) { return fmt::format("Hr_{0}_{1}", roleIndex, chainIndex); }
std::string GetCoinChainName(int order) { return fmt::format("Magic_Coin_{0}_Root", order); }
std::string GetSuperWorkerChainName(int order) { return fmt::format("SuperWorker_{}", order); }

std::string GetActivityRoleName(bool isABLevel, int id, int roleID) {
    return OfIsland(isABLevel, id, fmt::format("Role_{}", roleID));
}
std::string GetActivityLvDrawnName(bool isABLevel, int id, int levelCount) {
    return OfIsland(isABLevel, id, fmt::format("LvDrawn_{}", levelCount));
}
std::string GetActivityMaterialName(bool isABLevel, int id, int materialID, int order, int mainActivityID) {
    std::string what = fmt::format("Material_{}_{}", materialID, order);
    // A downloaded island takes precedence over the main activity. For island 4 and activity 7,
    // material 2 of order 3 is MainActivity_7_Material_2_3, but ActivityIsland_4_Material_2_3 if
    // the island is downloaded.
    return mainActivityID && !isABLevel ? OfMainActivity(mainActivityID, what) : OfIsland(isABLevel, id, what);
}
std::string GetActivityLvDrawnOperaKey(int id, int levelCount) {
    return fmt::format("Activity_{0}_LVDrawn_{1}", id, levelCount);
}

std::string GetMainActivityResourcesName(int id, int materialID) {
    return OfMainActivity(id, fmt::format("Resources_{}", materialID));
}
std::string GetMainActivityNormalGiftName(int id) { return OfMainActivity(id, "NormalBuildGift"); }
std::string GetMainActivityRoleName(int id, int roleID) { return OfMainActivity(id, fmt::format("Role_{}", roleID)); }
std::string GetMainActivityNormalSunGiftName(int id, int giftOrder) {
    return OfMainActivity(id, fmt::format("SunGift_{}", giftOrder));
}
std::string GetMainActivityFreeSunGiftName(int id) { return OfMainActivity(id, "FreeSunGift"); }
std::string GetMainActivitySuperSunGiftName(int id) { return OfMainActivity(id, "SuperSunGift"); }
std::string GetMainActivityShipName(int id) { return OfMainActivity(id, "Ship"); }
std::string GetMainActivityShipStepName(int id, int shipIndex) {
    // The steps lack the MainActivity prefix that OfMainActivity would add, so the path is built
    // directly.
    return InGroup('C', id, fmt::format("Ship_{}", shipIndex));
}

// Three rarities have a line of fish, and Uncommon goes by the name Normal in it. The rest give an
// empty string.
std::string GetFishPrefabName(RarityID rarity, int fishID, int fishOrder) {
    const char* line = rarity == RarityID::Uncommon ? "Normal"
                       : rarity == RarityID::Rare   ? "Rare"
                       : rarity == RarityID::Epic   ? "Epic"
                                                    : nullptr;
    return line ? fmt::format("Fish\\Fish{}_{}_{}", line, fishID, fishOrder) : "";
}
// Reads the line from what stands before the first underscore and the fish from the number after
// it: BoxRare_12_1 gives Rare and 12, hence Fish\FishRare_12_6. Without an underscore the rest is
// empty, no number is found and the name is empty.
std::string GetFishMaxOrderPrefabNameBySouvenirBox(const std::string& boxName) {
    size_t start = std::min(boxName.find('_'), boxName.size());
    std::string_view line = std::string_view(boxName).substr(0, start),
                     rest = std::string_view(boxName).substr(std::min(start + 1, boxName.size()));
    std::optional<int> fishID = Numbers::ParseInt(rest.substr(0, rest.find('_')));
    if (!fishID) return "";
    auto isLine = [&](std::string_view name) { return line.find(name) != line.npos; };
    RarityID rarity = isLine("Normal") ? RarityID::Uncommon
                      : isLine("Rare") ? RarityID::Rare
                      : isLine("Epic") ? RarityID::Epic
                                       : RarityID::NONE;
    // The last order grows with the rarity: 5 for Uncommon, 6 for Rare, 7 for Epic. It hangs on
    // the numbers of RarityID, so inserting a grade there would shift it.
    return GetFishPrefabName(rarity, *fishID, int(rarity) + 3);
}
std::string GetExchangeSingleGiftName(RarityID rarity, int fishID) {
    // Whatever is not Rare is treated as Epic, so callers should pass one of these two.
    return fmt::format("Fish\\FishExchangeGift_Single_{}_{}", rarity == RarityID::Rare ? "Rare" : "Epic", fishID);
}
std::string GetFishSingleExchangeGiftName() { return "Fish\\FishExchangeGift_Single"; }
std::string GetFisnAllExchangeGiftName() { return "Fish\\FishExchangeGift_All"; }
std::string GetFishFeedGiftName() { return "Fish\\FishFeedGift"; }
std::string GetFishKelpFactoryPrefabName(int order) { return fmt::format("Fish\\Factory_Kelp_{0}", order); }

std::string GetHomeSpecialBuildName(Enums::HomeSpecialBuild build) {
    using enum Enums::HomeSpecialBuild;
    // EnergyTree has no test of its own; it is what remains when the others don't match.
    const char* name = build == CoinTree             ? "HomeCoinTree"
                       : build == PremiunTree        ? "HomeDiamodTree"
                       : build == HomeBalloonFactory ? "HomeBalloonFactory"
                       : build == EnergyPool         ? "HomeEnergyPool"
                                                     : "HomeEnergyTree";
    return InGroup('F', 1, name);
}
std::string GetHaskBoundName(Enums::BoardPointType layer, int width, int height) {
    bool onWall = layer == Enums::BoardPointType::LeftWall || layer == Enums::BoardPointType::RightWall;
    // These paths use forward slashes, so they don't go through InGroup, though the folder is the
    // same F0011. A left wall of 2 by 3 gives Bound_Wall_2X3.
    return fmt::format("Assets/AB/F0011/Prefab/UIBasePrefab/Bound_{}_{}X{}.prefab", onWall ? "Wall" : "Ground", width,
                       height);
}
std::string GetHaskWallPaperName(const std::string& name, int index) {
    return fmt::format("Assets/AB/F0011/Prefab/WallPapers/{0}/{1}.prefab", name, index);
}

}  // namespace ChainNameManager
