/*
 * Lists the reasons for reporting a player and turns their ids into localization terms or finished
 * text. All three lookups go through TermOf and differ in what they return for an id it doesn't
 * know.
 */
#include "features/friends/FriendReportManager.h"

#include <algorithm>

#include "game/text/ScriptLocalization.h"

const std::vector<ReportReason>& FriendReportManager::REPORT_REASONS() {
    static const std::vector<ReportReason> reasons{{"inappropriate_name", "Inappropriate or rude name", ""},
                                                   {"offensive_camp", "Offensive Camp", ""},
                                                   {"other", "Other", ""}};
    return reasons;
}

// Gives null for an unknown id. A new reason needs a line here as well as in REPORT_REASONS, or
// its English text is used as the key.
static const char* TermOf(const std::string& reasonId) {
    static constexpr const char* terms[][2]{{"inappropriate_name", "Dialogs/Report_Option2"},
                                            {"offensive_camp", "Dialogs/Report_Option5"},
                                            {"other", "Dialogs/Report_Option_Others"}};
    auto found = std::ranges::find_if(terms, [&](auto& each) { return reasonId == each[0]; });
    return found == std::end(terms) ? nullptr : (*found)[1];
}

std::string FriendReportManager::GetReasonLocalizationKey(const std::string& reasonId) {
    const char* term = TermOf(reasonId);
    return term ? term : reasonId;
}
std::string FriendReportManager::GetReasonLocalizationKey(const ReportReason& reason) {
    const char* term = TermOf(reason.id);
    return term ? term : reason.text;
}
// Returns translated text, not a key. An unknown id is returned as it is.
std::string FriendReportManager::GetReportReason(const UserStateData& user) {
    const char* term = TermOf(user.reasonId);
    return term ? ScriptLocalization::Get(term) : user.reasonId;
}
