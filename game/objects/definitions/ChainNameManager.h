// The names of kinds that code asks for by what they are and their place in a chain: "Post_3", "Magic_Coin_2_Root".
//
// Kinds of downloaded groups are named by their path there, with backslashes. What there is no kind for has no name.
#pragma once

#include <string>

#include "game/board/MetaCell.h"
#include "game/objects/Rarity.h"

// The buildings of the town.
ENUMERATION(BuildType, 无, 邮局, 消防局, 高中, 医院, 餐厅, 健身房, 博物馆, 画廊, 法院, 车库, 修理厂)
// What gift boxes are for; the buildings stand in the same order.
ENUMERATION(GiftDifinitionType, 无, 藏宝箱, 种子袋, 邮局, 消防局, 高中, 医院, 餐厅, 健身房, 博物馆, 画廊, 法院, 车库,
            修理厂, 免费礼盒, 人物礼盒)
ENUMERATION(IngredientType, 牛奶, 土豆, 鱼, 番茄, 鸡蛋, 树莓, 方糖, 蘑菇)
namespace Enums {
ENUMERATION(HomeSpecialBuild, EnergyTree, CoinTree, PremiunTree, HomeBalloonFactory, EnergyPool)
}

namespace ChainNameManager {

// ---- buildings, what they are built of, and their gifts ----
std::string GetBuildChainName(BuildType type, int index);
std::string GetChainName(GiftDifinitionType type, int index);
std::string GetBuildEndName(BuildType type);
std::string GetResourcesChainName(BuildType type, int index);
std::string GetResourcesChainName(GiftDifinitionType type, int index);
std::string GetGiftChainName(GiftDifinitionType type, int index);
std::string GetGiftChainName(BuildType type, int index);

// ---- factories, ingredients, characters, coins, workers ----
std::string GetFactoryChainName(IngredientType type, int index);
std::string GetIngredientChainName(IngredientType type);
std::string GetRoleChainName(int roleIndex, int chainIndex);
std::string GetCoinChainName(int order);
std::string GetSuperWorkerChainName(int order);

// ---- activity islands; `isABLevel`: the island's objects come from a downloaded group ----
std::string GetActivityRoleName(bool isABLevel, int activityLevelID, int roleID);
std::string GetActivityLvDrawnName(bool isABLevel, int activityLevelID, int levelCount);
// With the id of a main activity, what it asks for instead.
std::string GetActivityMaterialName(bool isABLevel, int activityLevelID, int materialID, int materialOrder,
                                    int mainActivityID = 0);
std::string GetActivityLvDrawnOperaKey(int activityLevelID, int levelCount);  // under which its progress is recorded

// ---- activities of the main island ----
std::string GetMainActivityResourcesName(int mainActivityID, int materialID);
std::string GetMainActivityNormalGiftName(int mainActivityID);
std::string GetMainActivityRoleName(int mainActivityID, int roleID);
std::string GetMainActivityNormalSunGiftName(int mainActivityID, int giftOrder);
std::string GetMainActivityFreeSunGiftName(int mainActivityID);
std::string GetMainActivitySuperSunGiftName(int mainActivityID);
std::string GetMainActivityShipName(int mainActivityID);
std::string GetMainActivityShipStepName(int mainActivityID, int shipIndex);

// ---- the fish island ----
std::string GetFishPrefabName(RarityID rarity, int fishID, int fishOrder);
std::string GetFishMaxOrderPrefabNameBySouvenirBox(const std::string& boxName);  // the best fish of the box's line
std::string GetExchangeSingleGiftName(RarityID rarity, int fishID);
std::string GetFishSingleExchangeGiftName();
std::string GetFisnAllExchangeGiftName();
std::string GetFishFeedGiftName();
std::string GetFishKelpFactoryPrefabName(int order);

// ---- the home-decoration island ----
std::string GetHomeSpecialBuildName(Enums::HomeSpecialBuild build);
std::string GetHaskBoundName(Enums::BoardPointType layer, int width, int height);  // the line around what is raised
std::string GetHaskWallPaperName(const std::string& name, int index);

}  // namespace ChainNameManager
