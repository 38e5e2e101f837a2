/*
 * Gathers the packs that are for sale from two tables and writes three lists of them as JSON. One
 * Catalog takes the rows of both tables, so a pack or charge that occurs twice is found across
 * them too. The files are written only after the last row has passed; a bad row ends the work with
 * its file and number.
 */
#include "tools/bake/Purchases.h"

#include "engine/io/Json.h"
#include "tools/bake/Files.h"

namespace fs = std::filesystem;

namespace {

// How the game calls each table, and the columns with the pack's key there, its name and its id.
struct Source {
    const char *file, *excel, *key, *name, *id;
};
constexpr Source sources[]{
    {"_Data_PurchaseShop.tsv", "PurchaseShop", "ShopID", "Analytics Name", "ShopID"},
    {"_Data_Catalog - Vuderu Reza.tsv", "CatalogDragonGems", "U3D ID", "Analytics Name", "Orrin ID"}};

// Each row that passes adds one entry to each of the four lists. The item's number links packs and
// items, the charge links charges and prices.
struct Catalog {
    Json packs = Json::array(), items = Json::array(), charges = Json::array(), prices = Json::array();
    std::set<std::string> ids, chargeIds;

    // Throws what is wrong with the row.
    void Add(const Source& source, std::map<std::string, std::string>& row) {
        // Asking for a missing column makes an empty cell, so both count as empty. A charge that
        // is no number becomes 0 and is refused. Charge 7 gives item 1007.
        const int charge = std::atoi(row["Charge"].c_str()), item = 1000 + charge;
        if (charge < 1 || row["Product"].empty() || row["Cost-en"].empty())
            throw std::runtime_error("what is sold has a charge, a product and a price");
        if (!ids.insert(row[source.id]).second || !chargeIds.insert(row["Charge"]).second)
            throw std::runtime_error("this pack or its charge stands there already");
        // In this table "U3D ID" has to repeat the item's number; in the other one that column is
        // the pack's key and isn't compared.
        if (source.excel == std::string_view("PurchaseShop") && std::atoi(row["U3D ID"].c_str()) != item)
            throw std::runtime_error(fmt::format("the item of charge {} is {}", charge, item));
        // stof throws if the cost doesn't begin with a number. That happens before the first
        // push_back, so the lists stay in step.
        const Json price = JsonHelper::Number(std::stof(row["Cost-en"]));
        packs.push_back({{"id", item}, {"name", row[source.name]}, {"excel", source.excel}, {"key", row[source.key]}});
        items.push_back({{"itemId", item}, {"content", fmt::format("1_1_0_0__0_0_{}_", charge)}});
        charges.push_back({{"cId", charge}, {"money", price}, {"desc", row[source.id]}, {"isGift", 0}});
        prices.push_back({{"chargeId", charge},
                          {"isMonthly", row["Monthly"].empty() ? 0 : 1},
                          {"displayName", row[source.name]},
                          {"gpName", "com.sabr.plotvane." + row["Product"]},
                          {"gpPrice", price}});
    }
};

}  // namespace

void BakePurchases(const fs::path& tables, Results& results) {
    Catalog catalog;
    for (const Source& source : sources) {
        const fs::path file = tables / source.file;
        if (!fs::exists(file)) continue;
        for (SourceRow& row : ReadRows(file)) {
            // A pack without a charge isn't for sale and is passed over, before Add would refuse
            // it.
            if (row.cells["Charge"].empty()) continue;
            try {
                catalog.Add(source, row.cells);
            } catch (const std::exception& error) {
                throw Wrong(file, row.number, error.what());
            }
        }
    }
    // With nothing for sale no files are written, rather than empty lists.
    if (catalog.packs.empty()) return;
    results.Write("CFG/UDataItem.txt", JsonHelper::ToText(catalog.packs));
    results.Write("CFG/UDatapayConfig.txt",
                  JsonHelper::ToText({{"items", catalog.items}, {"charges", catalog.charges}}));
    results.Write("CFG/u3dpayconfig.txt", JsonHelper::ToText({{"payType", "GooglePlay"}, {"items", catalog.prices}}));
}
