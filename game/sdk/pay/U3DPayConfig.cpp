/*
 * Loads the price points on first use and answers which product and price belong to a charge in
 * the current store. Reading sets the store type and the common list; a store's own list or a
 * country's list is looked up separately and goes first in GetPayItem. Google Play and MI can fall
 * back on the common list, while the other stores have only their own. The checks at the end
 * compare the country lists with one another and return messages without changing anything.
 */
#include "game/sdk/pay/U3DPayConfig.h"

#include <cmath>

#include "engine/host/Log.h"
#include "engine/host/System.h"
#include "engine/resources/Resources.h"
#include "engine/text/Text.h"

using namespace JsonExtension;

const GP_ChargeItem* GPChargeConfigGroup::Find(int chargeIndex) const {
    auto found = std::find_if(items.begin(), items.end(), [&](auto& each) { return each.chargeIndex == chargeIndex; });
    return found == items.end() ? nullptr : &*found;
}

// ---- reading ----

void U3DPayConfig::Load() {
    // A filled list is the sign that loading is done. While it stays empty, each call tries again
    // and logs the warning again.
    if (!GPPayItems.empty()) return;
    if (std::optional<std::string> text = Resources::Text("CFG/u3dpayconfig")) Read(JsonHelper::Parse(*text));
    if (GPPayItems.empty()) Log::Warning("no price points: nothing can be bought");
}

void U3DPayConfig::Read(const Json& config) {
    std::string type = optString(config, "payType", "GooglePlay");
    // The position in this list is cast to EnumChargeType, so both must keep the same order. An
    // unknown "payType" leaves the store type as it was.
    constexpr const char* names[]{"GooglePlay", "MI", "OPPO", "HUAWEI", "SAMSUNG", "VIVO"};
    for (int i = 0; i < int(std::size(names)); ++i)
        if (type == names[i]) mChargeType = EnumChargeType(i);
    // Reading again replaces the old price points instead of adding to them.
    GPPayItems.clear();
    if (const Json* items = optArray(config, "items"))
        for (const Json& each : *items)
            GPPayItems.push_back({.chargeId = optInt(each, "chargeId"),
                                  .isMonthly = optInt(each, "isMonthly") == 1,
                                  .displayName = optString(each, "displayName"),
                                  .gpName = optString(each, "gpName"),
                                  .miName = optString(each, "miName"),
                                  .iosName = optString(each, "iosName"),
                                  .gpPrice = optFloat(each, "gpPrice"),
                                  .miPrice = optFloat(each, "miPrice"),
                                  .iosPrice = optFloat(each, "iosPrice")});
}

// ---- lookups ----

// A store without a list of its own has the common one.
static const GPChargeConfigGroup* OwnList() {
    if (U3DPayConfig::mChargeType == EnumChargeType::OPPO) {
        // The device's country is tried against all groups before "TW" is, so "TW" serves only as
        // the fallback for a country without a group.
        for (const std::string& code : {System::CountryCode(), std::string("TW")})
            for (const GPChargeConfigGroup& each : U3DPayConfig::countries)
                if (each.code == code) return &each;
        return nullptr;
    }
    auto found = U3DPayConfig::stores.find(U3DPayConfig::mChargeType);
    return found == U3DPayConfig::stores.end() ? nullptr : &found->second;
}
static bool UsesCommonList() {
    // Google Play lists its products from the common list even if `stores` has an entry for it; MI
    // does so only without one.
    return U3DPayConfig::mChargeType == EnumChargeType::GooglePlay ||
           (U3DPayConfig::mChargeType == EnumChargeType::MI && !OwnList());
}

std::optional<GP_ChargeItem> U3DPayConfig::GetPayItem(int chargeIndex) {
    Load();
    std::optional<GP_ChargeItem> item;
    if (const GPChargeConfigGroup* list = OwnList())
        if (const GP_ChargeItem* found = list->Find(chargeIndex)) item = *found;
    // The fallback works for a single charge: MI with its own list still takes a charge missing
    // there from the common one. An entry with neither gpName nor iosName is passed over, even for
    // MI.
    if (!item && (mChargeType == EnumChargeType::GooglePlay || mChargeType == EnumChargeType::MI)) {
        bool mi = mChargeType == EnumChargeType::MI;
        for (const PayItem& each : GPPayItems)  // of equals the last one counts
            if (each.chargeId == chargeIndex && !(each.gpName.empty() && each.iosName.empty()))
                item = GP_ChargeItem{chargeIndex,
                                     mi ? each.miPrice : each.gpPrice,
                                     mi ? each.miName : each.gpName,
                                     each.displayName,
                                     each.isMonthly,
                                     "",
                                     mChargeType};
    }
    // Items of an own list may carry another type, and the pay request picks its store code by
    // this field.
    if (item) item->mType = mChargeType;
    return item;
}

int U3DPayConfig::GetChargeIndexByProductId(std::string_view productId) {
    Load();
    // Only gpName is compared, and here the first match wins, whereas GetPayItem takes the last
    // entry of a charge.
    for (const PayItem& each : GPPayItems)
        if (each.gpName == productId) return each.chargeId;
    return -1;
}

std::vector<std::string> U3DPayConfig::getAllCharges(bool isMonth) {
    Load();
    std::vector<std::string> names;
    // OPPO gets no names from either branch, although its charges can be found through GetPayItem.
    if (UsesCommonList()) {
        for (const PayItem& each : GPPayItems)
            if (each.isMonthly == isMonth)
                names.push_back(mChargeType == EnumChargeType::MI ? each.miName : each.gpName);
    } else if (const GPChargeConfigGroup* list = OwnList(); list && mChargeType != EnumChargeType::OPPO)
        for (const GP_ChargeItem& each : list->items)
            if (each.isMonth == isMonth) names.push_back(each.chargeName);
    return names;
}

std::vector<int> U3DPayConfig::getAllChargeIds() {
    Load();
    std::vector<int> ids;
    if (UsesCommonList())
        for (const PayItem& each : GPPayItems) ids.push_back(each.chargeId);
    else if (const GPChargeConfigGroup* list = OwnList(); list && mChargeType != EnumChargeType::OPPO)
        for (const GP_ChargeItem& each : list->items) ids.push_back(each.chargeIndex);
    return ids;
}

// ---- countries ----

bool U3DPayConfig::isValidCountry(std::string_view code) {
    // Only the argument is put into upper case, so the codes in `countries` must be upper case
    // already. Unlike in OwnList, "TW" is no fallback here.
    return std::any_of(countries.begin(), countries.end(),
                       [&](auto& each) { return each.code == Text::ToUpper(code); });
}

static std::vector<int> CheckItems(const GPChargeConfigGroup& group, std::vector<std::string>& wrong) {
    if (group.items.empty()) wrong.push_back(group.desc + " 还没有配置计费点信息");
    std::vector<int> ids;
    for (const GP_ChargeItem& each : group.items) {
        // One id is stored for each item, wrong ones included, so the size plus one is the item's
        // position counted from 1.
        std::string here = fmt::format("{} 第 {} 个计费配置的", group.desc, ids.size() + 1);
        if (each.chargeIndex < 1)
            wrong.push_back(here + "计费点ID不正确");
        else if (std::find(ids.begin(), ids.end(), each.chargeIndex) != ids.end())
            wrong.push_back(here + "计费点ID和之前的存在重复");
        ids.push_back(each.chargeIndex);
        // Prices must be positive multiples of 100: 300 passes, while 250 leaves a remainder of 50
        // and is reported.
        if (each.chargeAmount <= 0)
            wrong.push_back(here + "计费价格不正确");
        else if (std::fmod(each.chargeAmount, 100) != 0)
            wrong.push_back(here + "计费价格不正确, 必须是100的正数倍");
        if (each.chargeName.empty()) wrong.push_back(here + "计费点名称为空字符串, 该字符串支付界面会进行展示");
        if (each.chargeDesc.empty()) wrong.push_back(here + "计费点描述不正确, 该字符串支付界面会进行展示");
    }
    return ids;
}

std::vector<std::string> U3DPayConfig::validCharges() {
    std::vector<std::string> wrong;
    std::vector<int> before;
    for (const GPChargeConfigGroup& each : countries) {
        // `extra` starts with all ids of this country and loses those the previous one has too.
        // With 1, 2, 3 before and 2, 3, 4 now, 1 is reported as missing and the remaining 4 as
        // surplus.
        std::vector<int> ids = CheckItems(each, wrong), extra = ids;
        if (!before.empty() && !ids.empty()) {
            for (int id : before)
                if (auto found = std::find(extra.begin(), extra.end(), id); found != extra.end())
                    extra.erase(found);
                else
                    wrong.push_back(fmt::format("{} 缺少计费点ID> {} 的配置", each.desc, id));
            for (int id : extra) wrong.push_back(fmt::format("{} 多出计费点ID> {} 的配置", each.desc, id));
        }
        // This also takes over an empty list, so the country after an empty one is compared with
        // nothing.
        before = ids;
    }
    return wrong;
}
