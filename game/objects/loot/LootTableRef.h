// A loot name held by a table's row, resolved on first use: the tables may come in any order.
#pragma once

#include <string>

class LootTable;

class LootTableRef {
public:
    LootTableRef() = default;
    explicit LootTableRef(std::string name) : name(std::move(name)) {}

    explicit operator bool() const { return !name.empty(); }
    LootTable* Get() const;  // none without a name
    const std::string& Name() const { return name; }

private:
    std::string name;
    mutable LootTable* table = nullptr;
};
