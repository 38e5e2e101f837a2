// What the publisher's toolkit and the store have to know of the packs, made from the tables of packs.
#pragma once

#include <filesystem>

class Results;

// Each row with a "Charge" and a "Product" can be bought: it becomes an item, a charge and a price point.
void BakePurchases(const std::filesystem::path& tables, Results& results);
