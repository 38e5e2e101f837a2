// What a group of merged objects of one kind turns into: one recipe for each kind that can merge.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/core/tables/Range.h"
#include "game/core/tables/UberDictionary.h"
#include "game/core/tables/WeightedPicks.h"
#include "game/objects/definitions/CategoryID.h"

class ExcelRow;

// One possible output: a kind, or a loot table that is rolled each time.
class MatchOutput {
public:
    MatchOutput(std::string name, RangeI dropAmount)
        : m_outputPrefabName(std::move(name)), m_dropAmountRange(dropAmount) {}
    const std::string& GetOutputName() const { return m_outputPrefabName; }
    std::string GetOutput() const;
    int DropAmount() const { return m_dropAmountRange.Random(); }

private:
    std::string m_outputPrefabName;
    RangeI m_dropAmountRange;
};

class MatchRecipe {
public:
    explicit MatchRecipe(const ExcelRow& row);

    // Recipes wait here until the object definitions take theirs.
    static inline UberDictionary<std::string, std::shared_ptr<const MatchRecipe>> MatchRecipes{"MatchRecipes",
                                                                                               "MatchRecipe"};
    static void LoadRecipes();
    static void LoadComboData(const std::vector<std::string>& tables);
    static void CleanUp() { MatchRecipes.Clear(); }

    // One roll; the first is the merge's main output.
    std::vector<std::string> GetPrefabsOfOutputs() const;

    std::string m_inputPrefabName;
    std::vector<CategoryID> m_inputCategory;  // whose objects may join a merge of this kind
    bool HasInputCategory() const { return !m_inputCategory.empty(); }

private:
    bool TryAddChanceItem(const ExcelRow& row, int number);

    MatchOutput m_defaultOutput;
    bool m_defaultDropsEvenIfChanceDrops = false;
    float m_chanceOfAChanceDrop = 0;
    WeightedList<std::optional<MatchOutput>> m_additionalChanceOutputs;
};
