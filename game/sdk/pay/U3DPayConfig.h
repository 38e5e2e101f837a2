// The price points of each store: what a charge of the game is called there, and what it costs. Read from
// "CFG/u3dpayconfig", which the build makes from the tables of packs; the makers' stores may have lists of their own.
#pragma once

#include <array>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/io/Json.h"
#include "engine/scene/Enumeration.h"

ENUMERATION(EnumChargeType, GooglePlay, MI, OPPO, HUAWEI, SAMSUNG, VIVO)

// What a pay request is about.
struct GP_ChargeItem {
    int chargeIndex = 0;
    float chargeAmount = 0;
    std::string chargeName;  // the store's code of the product
    std::string chargeDesc;  // the name that players read, or its term
    bool isMonth = false;    // a subscription
    std::string ext;         // of one request
    EnumChargeType mType = EnumChargeType::GooglePlay;
};

struct GPChargeConfigGroup {
    std::string desc, code;  // of a country
    std::vector<GP_ChargeItem> items;
    const GP_ChargeItem* Find(int chargeIndex) const;
};

class U3DPayConfig {
public:
    static std::optional<GP_ChargeItem> GetPayItem(int chargeIndex);
    static int GetChargeIndexByProductId(std::string_view productId);  // -1 when there is none
    static std::vector<std::string> getAllCharges(bool isMonth);       // the products that the store is told of
    static std::vector<int> getAllChargeIds();

    // A country in which the store sells.
    static bool isValidCountry(std::string_view code);
    // What is wrong with the lists of the countries, each compared with the one before it.
    static std::vector<std::string> validCharges();

    struct PayItem {
        int chargeId = 0;
        bool isMonthly = false;
        std::string displayName, gpName, miName, iosName;
        float gpPrice = 0, miPrice = 0, iosPrice = 0;
    };
    static inline EnumChargeType mChargeType = EnumChargeType::GooglePlay;  // the store of this build
    static inline std::vector<PayItem> GPPayItems;
    static inline std::map<EnumChargeType, GPChargeConfigGroup> stores;  // the makers' own lists
    static inline std::vector<GPChargeConfigGroup> countries;            // of one of them
    static void Load();
    static void Read(const Json& config);
};
