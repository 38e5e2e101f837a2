// What a line of the multi-tab shop is: what it costs, whether it is locked, how many are left, and what is made when
// it is bought. There are three kinds, each with a table and a file of its own.
#pragma once

#include <string>

#include "game/economy/CurrencyID.h"
#include "game/objects/ObjectCreation.h"
#include "game/objects/definitions/CategoryID.h"

class ExcelRow;
class MatchObjectDefinition;

class ShopMenuRow {
public:
    virtual ~ShopMenuRow() = default;

    std::string SaveID;  // by which it is remembered
    const MatchObjectDefinition* ObjectDef = nullptr;
    CurrencyID CurrencyType = CurrencyID::NONE;
    int BaseCost = 0, order = 0;
    virtual int GetCurrentCost() const { return BaseCost; }

    // What needs stars is unlocked by a tap once there are so many; the next tap buys it.
    int StarsToUnlock = 0;
    bool ReadyToUnlock() const;
    virtual bool Locked() const { return false; }
    virtual bool Unlocked() const { return true; }

    static constexpr int endless = -1;
    virtual int Left() const { return endless; }
    // None when there is no room for it.
    virtual DrawnObject* Make(const FreeCellOptions& place) const;
    virtual void Bought() const {}

    // Dearer by so much for each object of a category on the board, threefold with each level of these.
    static int ForEachOf(CategoryID category, int increment);

protected:
    static const MatchObjectDefinition* ReadRequired(const ExcelRow& row);
    static bool IsKnown(const MatchObjectDefinition* definition);  // none counts as known
};
