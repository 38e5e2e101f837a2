/*
 * Collects the ids of planned reminders in one preference and deletes them all on Cancel. Each
 * answer remembers the plan number it was asked under, which tells it whether a Cancel has
 * happened since.
 */
#include "game/sdk/services/PushPlan.h"

#include "engine/io/Preferences.h"
#include "engine/text/Numbers.h"
#include "engine/text/Text.h"
#include "game/core/DebugTool.h"

bool PushPlan::IsEmpty() const { return Preferences::GetText(preference).empty(); }

QPushAPI::Planned PushPlan::Keep() {
    ++awaited;
    return {this, [this, of = number](bool well, int64_t id) {
                --awaited;
                if (!well) return;
                // Planned before a Cancel but answered after it: the id was never stored, so it is
                // deleted here.
                if (of != number) return QPushAPI::delPushMessage(id, {});
                std::string ids = Preferences::GetText(preference);
                // After 12 and 15 the text is "12&15", which Cancel splits again.
                Preferences::SetText(preference, fmt::format("{}{}{}", ids, ids.empty() ? "" : "&", id));
            }};
}

void PushPlan::Cancel() {
    ++number;
    for (const std::string& each : Text::Split(Preferences::GetText(preference), "&"))
        if (auto id = Numbers::ParseLong(each))
            QPushAPI::delPushMessage(*id, [id = *id, failure = failure](bool well) {
                if (!well) DebugTool::Log("{}'{}'失败", failure, id);
            });
    Preferences::SetText(preference, "");
}
