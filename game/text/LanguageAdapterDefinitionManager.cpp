/*
 * Reads a table of positions by row id and language, and moves the objects of a screen to those of
 * the current language. Each tool places its objects when it starts and then puts itself on the
 * manager's list. After a change of language AdapterAllTool goes through that list and has them
 * placed again. The table is loaded through LoadSequence, which must have run before a tool
 * starts.
 */
#include "game/text/LanguageAdapterDefinitionManager.h"

#include "game/core/LoadSequence.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/text/LanguageManager.h"

DESCRIBE(AdapterLanagueUITool, m_AdapterTraList, m_AdapterdDataID)

static constexpr std::pair<const char*, const char*> columns[] = {
    {"EnglishPos", "en"},   {"ChineseSimPos", "zh-CN"}, {"ChineseTraPos", "zh-TW"}, {"GermanPos", "deu"},
    {"FrenchPos", "fran"},  {"KoreanPos", "kor"},       {"JapanesePos", "jap"},     {"PortuguesePos", "portu"},
    {"TurkishPos", "turk"}, {"SpanishPos", "span"},     {"ItalianPos", "ital"},     {"IndonesianPos", "indo"},
    {"RussiaPos", "rus"}};

void LanguageAdapterDefinitionManager::LoadLanguageAdapterConfig(const std::string& configName) {
    for (const ExcelRow& row : ExcelTextDatabase({configName}).Rows) {
        Positions positions;
        // Only the Russian column may be missing from a table. Its rows then have no entry for
        // "rus", which later reads as no positions.
        for (auto [column, code] : columns)
            if (code != std::string_view("rus") || row.HasColumn(column)) positions[code] = row[column].PosMatrix();
        Guard(configName, [&] { rows.Add(row["ID"], std::move(positions)); });
    }
}

std::vector<Vec3> LanguageAdapterDefinitionManager::GetCurLanguageAdapterPos(int id) const {
    const Positions* row = rows.Find(id);
    if (!row) {
        DebugTool::LogError("语言适配文本寻找错误 {0}", id);
        return {};
    }
    // The codes in `columns` must be spelled just as LanguageManager returns them. A language
    // without an entry gives an empty list silently, while an unknown id is logged.
    auto positions = row->find(LanguageManager::CurrentLangaugeCode());
    return positions == row->end() ? std::vector<Vec3>() : positions->second;
}

void LanguageAdapterDefinitionManager::AdapterAllTool() {
    // Goes through a copy, so a tool that joins or leaves meanwhile doesn't upset the loop.
    for (AdapterLanagueUITool* tool : std::vector(tools))
        if (tool) tool->AdapterLanaguagePos();
}
void LanguageAdapterDefinitionManager::AddAdapterToolMono(AdapterLanagueUITool& tool) { tools.push_back(tool); }
void LanguageAdapterDefinitionManager::RemoveAdapterToolMono(AdapterLanagueUITool& tool) {
    // Clears out entries whose tool is gone along with the one asked for.
    std::erase_if(tools, [&](auto& each) { return !each || each == &tool; });
}

void AdapterLanagueUITool::Started() {
    AdapterLanaguagePos();
    LanguageAdapterDefinitionManager::Instance()->AddAdapterToolMono(*this);
}
void AdapterLanagueUITool::Destroyed() { LanguageAdapterDefinitionManager::Instance()->RemoveAdapterToolMono(*this); }

void AdapterLanagueUITool::AdapterLanaguagePos() {
    std::vector<Vec3> positions =
        LanguageAdapterDefinitionManager::Instance()->GetCurLanguageAdapterPos(m_AdapterdDataID);
    // The shorter list decides: three positions for five objects move the first three. With no
    // positions at all, everything stays where it stands.
    for (size_t i = 0; i < std::min(positions.size(), m_AdapterTraList.size()); ++i)
        if (SceneObject* object = m_AdapterTraList[i]) object->SetLocalPosition(positions[i]);
}

// The constant exists for its initializer, which only signs the loading up; the table is read when
// LoadSequence gets to it.
static const bool loads =
    LoadSequence::Join("places for languages", [] { LanguageAdapterDefinitionManager::Instance()->LoadConfig(); });
