/*
 * Builds the text that lists the chances of loot, and shows it in a scrollable popup. SetObject()
 * and SetMystery() fill the header and body ahead of time, while a teller joined for the button's
 * type can fill them at the moment of the click. The odds come from walking loot tables, nested
 * ones included, and turning each entry's chance into its share of the whole.
 */
#include "game/objects/loot/LootInfoButton.h"

#include <map>
#include <numeric>

#include "engine/text/Text.h"
#include "game/core/KessaryAppConfig.h"
#include "game/objects/definitions/MatchObjectDefinition.h"
#include "game/objects/loot/LootTable.h"
#include "game/objects/touch/OnTapBehaviorDefinition.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/dialogs/GenericDialogs.h"

DESCRIBE(Component_Ui_LootInfoButton, Type, ShowLootInfo)

using Button = Component_Ui_LootInfoButton;

// The map is made on first use, so other files can join during static initialization, whatever
// order they are initialized in.
static std::map<Enums::LootInfoType, Button::Teller>& Tellers() {
    static std::map<Enums::LootInfoType, Button::Teller> tellers;
    return tellers;
}
// The first teller of a type stays; a second one for that type is refused and the answer is false.
bool Button::Join(Enums::LootInfoType type, Teller teller) { return Tellers().emplace(type, std::move(teller)).second; }

void Button::Started() {
    if (!KessaryAppConfig::LOOT_BOX_INFO_ENABLED) Object().SetActive(false);
}

// ---- odds ----

static std::string LineOf(double share, const MatchObjectDefinition& kind) {
    // A share of 0.125 is written as 12.5%. Trimming removes the blank that is left when the level
    // text is empty.
    return std::string(Text::TrimEnd(
        fmt::format("{:.1f}% {} {}", share * 100, kind.Name(), kind.GetVisibleLevelTextShortParenthetical())));
}

// Each entry is tried only if those before it failed; the default comes last.
static void AddOdds(std::vector<std::string>& lines, LootTable& table, double reached) {
    for (const LootItemChancePair& entry : table.GetAllLootPairs()) {
        // Entries of 0.5, 0.5 and 1 get shares of 0.5, 0.25 and 0.25. Clamping keeps the remainder
        // from going below zero.
        double share = reached * std::clamp(double(entry.m_dropChance), 0.0, 1.0);
        reached -= share;
        // A name goes before a nested table, which is used only when the name is empty. The nested
        // table divides the share of its entry: 0.25 with an inner chance of 0.5 gives 12.5%. A
        // name without a definition uses up its share but gets no line.
        if (const auto* kind = MatchObjectDefinition::Find(entry.LootItemPrefabName))
            lines.push_back(LineOf(share, *kind));
        else if (LootTable* inner = entry.LootItemPrefabName.empty() ? entry.m_subLootTable.Get() : nullptr)
            AddOdds(lines, *inner, share);
    }
}

std::string Button::OddsOf(const MatchObjectDefinition& kind) {
    const OnTapBehaviorDefinition* tap = kind.TapBehavior.get();
    if (!tap) return "";
    std::vector<std::string> lines;
    auto add = [&](const LootTableRef& loot, const std::string& heading) {
        // A missing table leaves out its heading as well.
        if (!loot.Get()) return;
        lines.push_back(heading);
        AddOdds(lines, *loot.Get(), 1);
    };
    // Without a range the count is given as exactly one.
    auto count = [](const std::optional<RangeI>& range) { return range.value_or(RangeI(1, 1)).ToReadableString(); };
    using ScriptLocalization::Format;
    if (kind.NumTaps.Max > 1) lines.push_back(Format("Script/LootDropRates_TapCount", kind.NumTaps.ToReadableString()));
    if (tap->BonusLootList) {
        lines.push_back(ScriptLocalization::Get("Script/LootDropRates_GuaranteedReward"));
        for (const auto& [id, number] : tap->BonusLootList->Items)
            if (const auto* item = MatchObjectDefinition::Find(id))
                lines.push_back(fmt::format("{} ({}x)", item->Name(), number));
    }
    add(tap->CreateOnTap, Format("Script/LootDropRates_General_Body1", count(tap->CreationCount_Range)));
    add(tap->BonusLoot, Format("Script/LootDropRates_General_Body1", count(tap->BonusLootCount_Range)));
    // The chance of this second bonus stands in its heading. The lines below start again from 1,
    // so they hold for the case that the bonus is given.
    add(tap->BonusLoot_2, Format("Script/LootDropRates_General_Body2", tap->BonusLoot_2_Chance * 100,
                                 count(tap->BonusLoot_2_CountRange)));
    return Text::Join(lines, "\n");
}

void Button::SetObject(const MatchObjectDefinition& kind) {
    _header = kind.Name();
    _body = OddsOf(kind);
}

void Button::SetMystery(std::string header, const std::vector<Candidate>& candidates) {
    // Candidates without a kind get no line, but their weight still counts in the sum. Weights of
    // 1 and 3 give 25.0% and 75.0%.
    int sum = std::accumulate(candidates.begin(), candidates.end(), 0,
                              [](int before, const Candidate& each) { return before + each.weight; });
    _header = std::move(header);
    _body = ScriptLocalization::Get("Script/LootDropRates_SharedMysteryItemBody");
    for (const Candidate& each : candidates)
        if (each.kind && sum > 0)
            _body +=
                fmt::format("\n{} ({}x)", LineOf(double(each.weight) / sum, *each.kind), each.count.ToReadableString());
}

void Button::ShowLootInfo() {
    // Runs before the popup is built, so what the teller sets is what is shown. A type without a
    // teller shows the texts set earlier.
    if (auto found = Tellers().find(Type); found != Tellers().end()) found->second(*this);
    PopupManager::Show(ModalGeneric1ButtonDefinition::Scrollable1Button(_header, _body), PopupAdditionMode::STACK);
}
