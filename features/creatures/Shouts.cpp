/*
 * Reads the lines of each category from a table and shows a random one in a bubble above the
 * speaker. The table holds localization keys, which are turned into text at each shout.
 */
#include "features/creatures/Shouts.h"

#include "game/core/Globals.h"
#include "game/core/LoadSequence.h"
#include "game/core/tables/ExcelTextDatabase.h"
#include "game/objects/DrawnObject.h"
#include "game/text/ScriptLocalization.h"
#include "game/ui/flights/FloatingText.h"

void Shouts::LoadShouts() {
    // Without this a second load would append every line again.
    ShoutSets.Clear();
    ReadTables({"_Data_Shouts"}, "Category", [](const ExcelRow& row) {
        ShoutSets.GetOrAdd(row["Category"].Enum<Enums::ShoutCategoryID>("_Data_Shouts")).push_back(row["Loc Key"]);
    });
}

std::string Shouts::GetShout(Enums::ShoutCategoryID category) {
    const std::vector<std::string>* lines = ShoutSets.Find(category);
    // A category is added together with its first line, so a list that is found is never empty.
    if (lines) return "\"" + ScriptLocalization::Get(Globals::RandomElement(*lines)) + "\"";
    DebugTool::LogError("No shout exists of category: {}", ToText(category));
    return "";
}

void Shouts::Shout(Enums::ShoutCategoryID category, Enums::ShoutPrefabID bubble, DrawnObject& speaker) {
    // A category without lines is logged by GetShout and shows no bubble.
    if (std::string line = GetShout(category); !line.empty()) Shout(line, bubble, speaker);
}
void Shouts::Shout(const std::string& text, Enums::ShoutPrefabID bubble, DrawnObject& speaker) {
    constexpr Vec3 aboveTheHead{0, 0.25f, 0};
    FloatingText::CreateOverheadSpeech(text, ToText(bubble), speaker.PositionTopCenter() + aboveTheHead,
                                       *speaker.m_localPositionAnimTarget);
}

static const bool loads = LoadSequence::Join("shouts", Shouts::LoadShouts);
