/*
 * Turns table rows into immutable recipes, keyed by the input's prefab name, and rolls what a
 * merge yields. LoadRecipes empties the dictionary, reads the two base tables and then those
 * ABGameManager names; the first recipe for an input wins, so the loading order matters. When a
 * merge asks, GetPrefabsOfOutputs chooses between the default and the weighted chance items, and
 * MatchOutput resolves each name to a prefab.
 */
#include "game/objects/merge/MatchRecipe.h"

#include "game/assets/ABGameManager.h"
#include "game/assets/PrefabDB.h"
#include "game/core/Globals.h"
#include "game/core/LoadSequence.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/devtools/DEBUG.h"
#include "game/objects/loot/LootTable.h"

// A prefab wins over a loot table of the same name. If neither exists the result is an empty name,
// which callers have to expect.
std::string MatchOutput::GetOutput() const {
    if (PrefabDB::PrefabExists(m_outputPrefabName)) return m_outputPrefabName;
    if (LootTable* loot = Globals::TryGetLoot(m_outputPrefabName)) return loot->DropPrefab();
    DebugTool::LogError("Croikey! There's a MatchOutput with no actual output defined!");
    return {};
}

MatchRecipe::MatchRecipe(const ExcelRow& row)
    : m_inputPrefabName(row["Match Input Item"].String()),
      m_defaultOutput(row["Default Output"].String(), {1, 1}),
      m_defaultDropsEvenIfChanceDrops(row["Also Drop Default Even if Chance Drops"].Bool()),
      m_chanceOfAChanceDrop(row["Chance of a Chance Drop"].Float()) {
    for (const std::string& name : row["Merge Category"].StringArray())
        m_inputCategory.push_back(Globals::GetEnumValue<CategoryID>(name, "Combos"));
    // Stops at the first empty item: with items 1 and 3 filled in, only item 1 is taken.
    for (int number = 1; number <= 4 && TryAddChanceItem(row, number); ++number) {
    }
}

bool MatchRecipe::TryAddChanceItem(const ExcelRow& row, int number) {
    std::string name = row[fmt::format("Chance Item {}", number)].String();
    if (name.empty()) return false;
    const ExcelCell& weight = row[fmt::format("Weight {}", number)];
    // A table in which all come alone may lack it.
    RangeI count = row.Optional(fmt::format("Drop Count {}", number)).ReadRangeI().value_or(RangeI{1, 1});
    // The weight only decides which chance item is picked; whether one drops at all is up to
    // m_chanceOfAChanceDrop. Without weights all items are equally likely.
    float share = weight.HasValue() ? weight.Float() : 1;
    m_additionalChanceOutputs.Add(MatchOutput{name, count}, share);
    if (DEBUG::LogRecipes)
        DebugTool::Log("Adding Recipe Output: [{0}] -> {1} % chance of [{2}X{3}", m_inputPrefabName, int(share * 100),
                       name, count.ToString());
    return true;
}

std::vector<std::string> MatchRecipe::GetPrefabsOfOutputs() const {
    std::vector<std::string> outputs;
    bool chanceDrop = !m_additionalChanceOutputs.Elements.empty() && Globals::Chance(m_chanceOfAChanceDrop);
    std::optional<MatchOutput> picked =
        chanceDrop ? m_additionalChanceOutputs.GetRandomElementWeighted() : std::nullopt;
    // The default goes in first, so it is the main output whenever it drops. With a pick that
    // drops twice the list is default, pick, pick.
    if (!picked || m_defaultDropsEvenIfChanceDrops) outputs.push_back(m_defaultOutput.GetOutput());
    // The amount is rolled once but the output anew each time, so a loot table may give different
    // prefabs.
    for (int left = picked ? picked->DropAmount() : 0; left > 0; --left) outputs.push_back(picked->GetOutput());
    // Reached when the picked item rolled an amount of 0 and the default was held back. The list
    // is thus never empty, though a name in it can be.
    if (outputs.empty()) {
        DebugTool::LogError("Outputs list for matching [{}] is empty! Returning default item.", m_inputPrefabName);
        outputs.push_back(m_defaultOutput.GetOutput());
    }
    return outputs;
}

void MatchRecipe::LoadRecipes() {
    // Without this a second load would find every input taken and refuse its row.
    CleanUp();
    LoadComboData({"_Data_Combos", "_Data_Combos - Event"});
    ABGameManager::EachTable("_Data_Combos", [](const std::string& table) { LoadComboData({table}); });
}

void MatchRecipe::LoadComboData(const std::vector<std::string>& tables) {
    ExcelTextDatabase database(tables);
    for (const ExcelRow& row : database.Rows) {
        std::string input = row["Match Input Item"].String();
        if (input.empty()) continue;
        if (MatchRecipes.ContainsKey(input)) {
            Log::Error("{} has two recipes; the first one counts", input);
            continue;
        }
        Guard("recipe of " + input, [&] { MatchRecipes.Add(input, std::make_shared<MatchRecipe>(row)); });
    }
}

static const bool loads = LoadSequence::Join("recipes", MatchRecipe::LoadRecipes);
// Clearing drops only the dictionary's share; whoever holds a shared_ptr to a recipe keeps it
// alive.
static const bool cleansUp = LoadSequence::Join("recipes, once the objects have theirs", MatchRecipe::CleanUp);
