#include "tools/bake/Purchases.h"

#include <map>

#include "engine/io/Json.h"
#include "engine/text/Text.h"
#include "tools/bake/Files.h"

namespace fs = std::filesystem;

void BakePurchases(const fs::path& tables, Results& results) {
    struct Source {
        const char *file, *excel, *key, *name, *id;
    };
    // How the game calls each table, and the columns with the pack's key there, its name and its id.
    constexpr Source sources[]{
        {"_Data_PurchaseShop.tsv", "PurchaseShop", "ShopID", "Analytics Name", "ShopID"},
        {"_Data_Catalog - Vuderu Reza.tsv", "CatalogDragonGems", "U3D ID", "Analytics Name", "Orrin ID"}};
    Json known = Json::array(), items = Json::array(), charges = Json::array(), points = Json::array();
    std::set<std::string> ids, chargeIds;
    for (const Source& source : sources) {
        fs::path file = tables / source.file;
        if (!fs::exists(file)) continue;
        std::vector<std::string> captions;
        for (const SourceLine& line : ReadLines(file)) {
            std::vector<std::string> cells = Text::Split(line.text, "\t");
            if (captions.empty()) {
                captions = cells;
                continue;
            }
            std::map<std::string, std::string> row;
            for (size_t i = 0; i < cells.size() && i < captions.size(); ++i) row[captions[i]] = cells[i];
            if (row["Charge"].empty()) continue;
            int charge = std::atoi(row["Charge"].c_str());
            if (charge < 1 || row["Product"].empty() || row["Cost-en"].empty())
                throw Wrong(file, line.number, "what is sold has a charge, a product and a price");
            if (!ids.insert(row[source.id]).second || !chargeIds.insert(row["Charge"]).second)
                throw Wrong(file, line.number, "this pack or its charge stands there already");
            int item = 1000 + charge;
            if (source.excel == std::string_view("PurchaseShop") && std::atoi(row["U3D ID"].c_str()) != item)
                throw Wrong(file, line.number, fmt::format("the item of charge {} is {}", charge, item));
            float price = std::stof(row["Cost-en"]);
            std::string product = "com.sabr.plotvane." + row["Product"];
            known.push_back(
                {{"id", item}, {"name", row[source.name]}, {"excel", source.excel}, {"key", row[source.key]}});
            items.push_back({{"itemId", item}, {"content", fmt::format("1_1_0_0__0_0_{}_", charge)}});
            charges.push_back(
                {{"cId", charge}, {"money", JsonHelper::Number(price)}, {"desc", row[source.id]}, {"isGift", 0}});
            points.push_back({{"chargeId", charge},
                              {"isMonthly", row["Monthly"].empty() ? 0 : 1},
                              {"displayName", row[source.name]},
                              {"gpName", product},
                              {"gpPrice", JsonHelper::Number(price)}});
        }
    }
    if (known.empty()) return;
    results.Write("CFG/UDataItem.txt", JsonHelper::ToText(known));
    results.Write("CFG/UDatapayConfig.txt", JsonHelper::ToText({{"items", items}, {"charges", charges}}));
    results.Write("CFG/u3dpayconfig.txt", JsonHelper::ToText({{"payType", "GooglePlay"}, {"items", points}}));
}
