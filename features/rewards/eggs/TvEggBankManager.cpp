/*
 * Keeps the collected eggs as a list of names, in which a placeholder stands for an egg not yet
 * opened, and draws by weight what drops and what an egg turns into. At load, Init fills the drop
 * tables and the saved list is read back; at saving the list goes into its own record. Functions
 * that change the list fire Updated afterwards, except that AddEgg can leave this to its caller.
 */
#include "features/rewards/eggs/TvEggBankManager.h"

#include <algorithm>

#include "engine/text/Text.h"
#include "game/core/Globals.h"
#include "game/core/KessaryAppConfig.h"
#include "game/core/LoadSequence.h"
#include "game/core/Moments.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/economy/PurchaseHistory.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootInfoButton.h"
#include "game/save/storage/TvSaveLoad.h"

// ---- the bank ----

TvEggBankVariant TvEggBankManager::GetAbTestVariant() { return KessaryAppConfig::EGG_BANK_DATA(); }
// Either a flat price or one per egg: a value of 5 with 4 eggs costs 20, and an empty bank then
// costs 0.
int TvEggBankManager::GetCost() {
    auto pricing = GetAbTestVariant().pricing;
    return pricing.isFlat ? pricing.value : pricing.value * GetCollectedEggsCount();
}

bool TvEggBankManager::HasToBeOpened() {
    return std::ranges::any_of(CollectedEggs, IsClosed);
}
std::string TvEggBankManager::GetRandomEggName() { return Globals::RandomElement(CollectedEggs); }

// A full bank changes nothing and returns false. With updateInstantly off the caller has to fire
// Updated itself, as the jewelled egg does once it has flown to the button.
bool TvEggBankManager::AddEgg(bool updateInstantly) {
    if (IsFull()) return false;
    CollectedEggs.emplace_back(unopened);
    if (updateInstantly) Updated();
    return true;
}
void TvEggBankManager::Open(int egg, const std::string& name) {
    // Throws if the index lies outside the list, so callers check it against the number of eggs
    // first.
    CollectedEggs.at(size_t(egg)) = name;
    Updated();
}
std::vector<std::string> TvEggBankManager::OpenBank() {
    // The list is emptied before Updated, so listeners already see an empty bank while the caller
    // receives the eggs.
    std::vector<std::string> eggs = std::exchange(CollectedEggs, {});
    Updated();
    return eggs;
}

struct SaveData_EggBank : SaveFile<SaveData_EggBank> {
    std::vector<std::string> CollectedEggs;
    static const SaveFields<SaveData_EggBank> fields;
};
SAVE_FIELDS(SaveData_EggBank, Key(0, &R::CollectedEggs))

static const bool joined[]{
    LoadSequence::Join("egg bank drops", TvEggBankItemDropManager::Init),
    LoadSequence::Join("egg bank",
                       [] {
                           auto saved = TvSaveLoad::Load<SaveData_EggBank>(TvSaveLoad::EGG_BANK);
                           // Without a save the list is set to empty, so nothing stays from an
                           // earlier load.
                           TvEggBankManager::CollectedEggs = saved ? saved->CollectedEggs : std::vector<std::string>();
                       }),
    Moments::Saving.Join("egg bank",
                         [](SaveFiles& files) {
                             // While the feature is off, this adds no record for the bank to the
                             // files being saved.
                             if (!TvEggBankManager::IsFeatureActive()) return;
                             auto record = std::make_shared<SaveData_EggBank>();
                             record->CollectedEggs = TvEggBankManager::CollectedEggs;
                             files.emplace_back(TvSaveLoad::EGG_BANK, record);
                         }),
};

// ---- what drops ----

void TvEggBankItemDropManager::Init() {
    // The rows below are appended, so a second run without clearing would double them.
    DropChances.clear();
    EggContent.clear();
    MysteryEggLoots.clear();
    for (const ExcelRow& row : ExcelTextDatabase({"_Data_EggBankDropRates"}).Rows) {
        static const std::map<std::string, TvEggBankItemDropEvent> events{
            {"Daily Chest", TvEggBankItemDropEvent::DailyChest}, {"Miren", TvEggBankItemDropEvent::Miren}};
        if (auto found = events.find(row["Event"].String()); found != events.end())
            DropChances[found->second].emplace_back(row["Count"].Int32(), float(row["Chance"]));
        else
            Log::Warning("Parsing egg bank drop chances: event {} not recognized!", row["Event"].String());
    }
    for (const ExcelRow& row : ExcelTextDatabase({"_Data_EggBankEggContent"}).Rows) {
        static const std::map<std::string, EggContentSlot> slots{{"Unopened", EggContentSlot::Unopened},
                                                                 {"Decision:1", EggContentSlot::Decision1},
                                                                 {"Decision:2", EggContentSlot::Decision2},
                                                                 {"Decision:3", EggContentSlot::Decision3}};
        static const std::map<std::string, SpecialSelector> selectors{{"Dupe", SpecialSelector::Dupe},
                                                                      {"Unweighted", SpecialSelector::Purchased},
                                                                      {"Weighted", SpecialSelector::PurchasedWeighted}};
        // A row with an unknown slot is skipped without a word, while an unknown or blank Misc
        // only means that there is no special selector.
        auto slot = slots.find(row["Slot"].String());
        auto selector = selectors.find(row["Misc"].String());
        if (slot != slots.end())
            EggContent[slot->second].push_back({row["Type"].String(),
                                                selector == selectors.end() ? SpecialSelector::None : selector->second,
                                                float(row["Chance"])});
    }
    for (const ExcelRow& row : ExcelTextDatabase({"_Data_EggBankMysteryItems"}).Rows)
        MysteryEggLoots.push_back({row["Prefab ID"].String(), row["Weight"], {row["Min Drops"], row["Max Drops"]}});
}

// What the chances leave of the whole drops nothing.
std::vector<std::string> TvEggBankItemDropManager::TrySpawnEggBankItems(TvEggBankItemDropEvent dropEvent) {
    // A copy, since the row for nothing is appended below and would otherwise pile up in the
    // table. Chances of 0.3 for one egg and 0.1 for two leave 0.6 for none; an event without rows
    // leaves the whole 1 for none.
    auto counts = DropChances[dropEvent];
    float rest = 1;
    for (const auto& [count, chance] : counts) rest -= chance;
    // The small margin lets float rounding pass, so chances that add up to 1 do not set off the
    // warning.
    if (rest < -0.001f)
        Log::Warning("Check drop egg chances for event {}. It appears to be more then 100% in total",
                     ToText(dropEvent));
    if (rest > 0) counts.emplace_back(0, rest);
    return std::vector<std::string>(size_t(Globals::RandomElementWeighted(counts)), TvEggBankManager::unopened);
}

// First picks a row of the slot by its chance, then turns it into a name in a fixed order: an egg
// from the bank, a thing named outright, or one drawn from categories. The result may be an empty
// string, which callers have to expect.
std::string TvEggBankItemDropManager::Draw(EggContentSlot slot) {
    std::vector<std::pair<const TvEggBankEggContentData*, float>> rows;
    for (const auto& each : EggContent[slot]) rows.emplace_back(&each, each.Chance);
    const TvEggBankEggContentData* row = Globals::RandomElementWeighted(rows);
    if (!row) return "";
    // With an empty bank a Dupe row goes on below and is read by its Type, like any other row.
    if (row->Selector == SpecialSelector::Dupe && !TvEggBankManager::CollectedEggs.empty())
        return TvEggBankManager::GetRandomEggName();
    if (MatchObjectDefinition::Find(row->Type)) return row->Type;

    // A Type that names no object is read as a list of categories with commas between them.
    auto things = MatchObjectDefinition::GetDefinitionsForCategories(Text::Split(row->Type, ","));
    // Narrows the draw to things bought before. For one bought three times and another bought
    // once, Purchased weighs them 1 to 1 and PurchasedWeighted 3 to 1. If the list stays empty,
    // because nothing was bought or the selector is another, the draw is from all things of the
    // categories.
    std::vector<std::pair<const MatchObjectDefinition*, int>> bought;
    if (row->Selector == SpecialSelector::Purchased || row->Selector == SpecialSelector::PurchasedWeighted)
        for (const MatchObjectDefinition* each : things)
            if (int count = PurchaseHistoryManager::GetPurchaseCount(each->Name()))
                bought.emplace_back(each, row->Selector == SpecialSelector::Purchased ? 1 : count);
    const auto* drawn = bought.empty() ? Globals::RandomElement(things) : Globals::RandomElementWeighted(bought);
    return drawn ? drawn->PrefabName : "";
}

// The weight decides which row is taken, and its range then gives the amount. If no row comes up
// the answer is an empty name with amount 0.
ItemAmountPair TvEggBankItemDropManager::GetRandomMysteryEggLoot() {
    std::vector<std::pair<const MysteryLoot*, int>> rows;
    for (const auto& each : MysteryEggLoots) rows.emplace_back(&each, each.weight);
    const MysteryLoot* drawn = Globals::RandomElementWeighted(rows);
    return drawn ? ItemAmountPair{drawn->prefabId, drawn->rangeDrop.Random()} : ItemAmountPair{"", 0};
}

// Reads the same rows and weights that GetRandomMysteryEggLoot draws from, so the odds told match
// the draw. They are read when the button asks, because Init fills them only during loading.
static const bool tellsOdds = Component_Ui_LootInfoButton::Join(
    Enums::LootInfoType::EGG_BANK_MYSTERY_ITEM, [](Component_Ui_LootInfoButton& button) {
        std::vector<Component_Ui_LootInfoButton::Candidate> candidates;
        for (const auto& each : TvEggBankItemDropManager::MysteryEggLoots)
            candidates.push_back({MatchObjectDefinition::Find(each.prefabId), each.weight, each.rangeDrop});
        const auto* egg = MatchObjectDefinition::Find("EggBankMystery");
        button.SetMystery(egg ? egg->Name() : "", candidates);
    });
