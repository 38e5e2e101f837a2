/*
 * Holds the packs of the shop table by value in one static vector, which LoadDefinitions fills and
 * the getters search or filter. They return pointers into that vector, so these hold only until
 * the next load. Prices come from the store's SDK where it has them and otherwise from the table's
 * columns by language. The last part grants a pack's extra reward, shows its picture and lets gems
 * and coins fly, which changes no balance here.
 */
#include "features/shops/purchases/PurchaseShopData.h"

#include "engine/host/Log.h"
#include "engine/text/Numbers.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "features/collection/HeadUtils.h"
#include "features/collection/SkinManager.h"
#include "game/board/Level.h"
#include "game/core/ConstUtils.h"
#include "game/core/Game.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootOrbManager.h"
#include "game/sdk/ketra/KetraSDK.h"
#include "game/sdk/toolkit/UPay.h"
#include "game/text/LanguageManager.h"
#include "game/ui/hud/Hud.h"
#include "game/ui/widgets/UIShowItem.h"
#include "game/ui/widgets/UiAtlasUtils.h"

std::vector<PurchaseShopData> PurchaseShopData::purchaseShopDatas;

// ---- prices ----

TablePrices::TablePrices(const ExcelRow& row) {
    // Only columns that exist get an entry. The fallback to English relies on a missing language
    // being absent from the map rather than zero.
    for (const char* language : {"en", "zh-CN", "zh-TW"})
        if (std::string column = fmt::format("Cost-{}", language); row.HasColumn(column))
            prices[language] = row[column].Float();
}
// May still return the end, when there is no English column either, so both callers check for it
// before they read the entry.
static auto Find(const std::map<std::string, float, std::less<>>& prices) {
    auto found = prices.find(LanguageManager::CurrentLangaugeCode());
    return found == prices.end() ? prices.find("en") : found;
}
float TablePrices::Cost() const {
    auto found = Find(prices);
    return found == prices.end() ? 0 : found->second;
}
std::string TablePrices::LocalizedCost() const {
    auto found = Find(prices);
    if (found == prices.end()) return "";
    // The sign goes by the entry found, not by the player's language: a French player falls back
    // to "en" and reads "$". Seven significant digits hide the float's rounding and drop trailing
    // zeros, so 4.99 shows as "4.99" and 6 as "6".
    return (found->first == "en" ? "$" : "￥") + fmt::format("{:.7g}", found->second);
}

std::string PurchaseShopData::Price() const {
    // Looked up as a purchase of one piece. Without such an item the result is empty and the
    // table's price isn't tried, since the store couldn't charge for the pack.
    const UPayItem* item = USDKUtils::UPay::GetPayConfigItem(U3DID, 1, UDealPayReason::Buy);
    if (!item) {
        Log::Error("get price {} null", U3DID);
        return "";
    }
    // The SDK may have no details for the charge; then the table's price stands in.
    if (auto details = KetraSDK::getChargeDetailImmediate(item->chargeId, false)) return details->getDisplayPrice();
    Log::Info("未获取到计费点：{}的计费价格配置，读取默认值", item->chargeId);
    return LocalizedCost();
}

// ---- reading ----

PurchaseShopData::PurchaseShopData(const ExcelRow& row) : costDic(row) {
    auto has = [&](const char* column) { return row.Optional(column).HasValue(); };
    auto text = [&](const std::string& column) { return row.Optional(column).String(); };
    auto number = [&](const std::string& column) { return row.Optional(column).Int32(); };
    shopId = text("ShopID");
    normalGift = has("NormalGift");
    isTriggerGift = has("TriggerGift");
    isRightLimitGift = has("RightLimitGift");
    isRightTopGift = has("RightTopGift");
    giftLevelName = text("GiftLevelName");
    isMainLandGift = has("IsMainLandGift");
    isActivityLandGift = has("IsActivityLandGift");
    isActivityLandGift_Special = has("IsActivityLandGift_Special");
    // These two flags have no column of their own. They are derived from giftLevelName, which
    // therefore has to be read above.
    isOceanLandGift = giftLevelName == "Level_Townland";
    isMagicLandGift = giftLevelName == "Level_Magic";
    haveLimit = has("HaveLimit");
    showInOther = has("ShowInOther");
    U3DID = number("U3D ID");
    key_Sizzle = text("Key - Sizzle");
    iconPrefab = text("Icon Prefab");
    itemNameKey = text("Analytics Name");
    itemDesKey = text("Analytics Des");
    sort = number("Sort");
    premiumCount = number("Premium Amount");
    coinCount = number("Coin Count");
    energyCount = number("Energy Count");
    // The number is cast unchecked. A value outside the known kinds ends in the default branch of
    // TryAddReawrdType_1 and gives nothing.
    rewardDataType_1 = RewardDataType(number("RewardType_1"));
    if (rewardDataType_1 != RewardDataType::None) rewardValue_1 = text("RewardValue_1");
    duration = number("Duration");
    unlockLevel = number("Level");
    uiPrefabName = text("UIPrefabName");
    cnPrice = number("Cost-zh-CN");
    for (int i = 1; i <= 3; ++i) {
        std::string name = text(fmt::format("PrefabName {}", i));
        int count = number(fmt::format("Count {}", i));
        // A reward needs both a name and a positive count. Skipped ones leave no hole, so with
        // only columns 1 and 3 filled, the third stands at index 1 of mapRewards.
        if (!name.empty() && count > 0) mapRewards.push_back({name, count});
    }
}

void PurchaseShopData::LoadDefinitions() {
    // Clearing makes a reload replace the packs instead of doubling them, but it invalidates every
    // pointer and reference to a pack, including those that the shop's buttons have captured.
    purchaseShopDatas.clear();
    ReadTables({"_Data_PurchaseShop"}, "ShopID", [](const ExcelRow& row) { purchaseShopDatas.emplace_back(row); });
}

const PurchaseShopData* PurchaseShopData::GetDataByShopID(std::string_view shopId) {
    // With a ShopID that occurs twice, the first row read is found; an unknown one gives null.
    for (const PurchaseShopData& each : purchaseShopDatas)
        if (each.shopId == shopId) return &each;
    return nullptr;
}

// Collects pointers to the packs that pass the test, in the order of the vector. Nothing is
// copied, so the result must not outlive a reload.
template <class Test>
static PurchaseShopData::List Those(Test test) {
    PurchaseShopData::List found;
    for (const PurchaseShopData& each : PurchaseShopData::purchaseShopDatas)
        if (test(each)) found.push_back(&each);
    return found;
}
PurchaseShopData::List PurchaseShopData::GetCommonDatas() {
    return Those([](auto& each) { return each.normalGift; });
}
PurchaseShopData::List PurchaseShopData::GetRightAllData() {
    // Wider than GetRightLimitDatasByLevel: packs offered by a trigger, those of activity islands
    // and those above the player's level are included.
    return Those([](auto& each) { return !each.normalGift && each.isRightLimitGift; });
}
PurchaseShopData::List PurchaseShopData::GetRightLimitDatasByLevel(int level) {
    // The level is inclusive: a pack with unlockLevel 10 is in the list at level 10 but not at 9.
    return Those([level](auto& each) {
        return !each.normalGift && each.isRightLimitGift && !each.isTriggerGift && each.unlockLevel <= level &&
               !each.isActivityLandGift;
    });
}
PurchaseShopData::List PurchaseShopData::GetRightTopDatas() {
    return Those([](auto& each) { return each.isRightTopGift; });
}

// ---- the extra reward ----

void PurchaseShopData::TryAddReawrdType_1() const {
    // Skins, frames and icons go by number, objects by the text itself. Text that is no number
    // becomes -1 here, which doesn't matter for an object.
    int id = Numbers::ParseInt(rewardValue_1).value_or(-1);
    switch (rewardDataType_1) {
        case RewardDataType::Object:
            // The orb goes to the home island wherever the player is. The panel that shows it
            // arriving is only created when that island is the one being played.
            LootOrbManager::AddLootorb(ConstUtils::Level_Home, rewardValue_1);
            if (const Level* level = Game::CurrentLevel(); level && level->ID == ConstUtils::Level_Home)
                LootOrbManager::CreatFlyPanel(level->ID, {rewardValue_1});
            break;
        case RewardDataType::Skin:
            SkinManager::Instance()->GiveSkin(id);
            break;
        case RewardDataType::HeadFrame:
            // The new frame is put on at once, but only if TryAddHeadFrame reports success;
            // otherwise the player's choice stays as it was. Icons work the same way.
            if (HeadUtils::TryAddHeadFrame(id, true)) HeadUtils::frames.Select(id);
            break;
        case RewardDataType::HeadIcon:
            if (HeadUtils::TryAddHeadIcon(id, true)) HeadUtils::heads.Select(id);
            break;
        default:
            break;
    }
}

void PurchaseShopData::ShowGain(SceneObject& from, Component_CurrencyBar* toGems,
                                Component_CurrencyBar* toCoins) const {
    Hud* hud = Hud::Instance();
    // Without a HUD there is nothing to play the flight on, and skipping it loses the player
    // nothing.
    if (!hud) return;
    if (premiumCount > 0)
        hud->PlayCurrecyUITween(CurrencyID::Premium, premiumCount, from, HudTween::PaidBefore, toGems);
    if (coinCount > 0) hud->PlayCurrecyUITween(CurrencyID::Emblems, coinCount, from, HudTween::PaidBefore, toCoins);
}

// What can't be resolved leaves by a return before the last line, so the cell keeps its picture
// and its count label. Only objects also set item.Definition.
void PurchaseShopData::ShowSpriteByType(RewardDataType type, const std::string& value, UIShowItem& item) {
    int id = Numbers::ParseInt(value).value_or(-1);
    if (type == RewardDataType::Object) {
        const MatchObjectDefinition* kind = MatchObjectDefinition::Find(value);
        if (!kind) return;
        UiAtlasUtils::SetCreateItemSprite(*item.showIcon, kind);
        item.Definition = kind;
    } else if (type == RewardDataType::Skin) {
        const auto* skin = SkinManager::Instance()->GetSkinDefinition(id);
        if (!skin) return;
        UiAtlasUtils::SetSpriteByAtlas(*item.showIcon, SkinManager::Instance()->GetSkinToResourcesName(id));
    } else if (type == RewardDataType::HeadFrame && HeadUtils::frames.Find(id))
        HeadUtils::SetHeadFrame(*item.showIcon, id);
    else if (type == RewardDataType::HeadIcon && HeadUtils::heads.Find(id))
        HeadUtils::SetHeadIcon(*item.showIcon, id);
    else
        return;
    if (item.countLabel) item.countLabel->SetText("x1");
}
