// Why players are reported, and what came of it for the one who was.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

struct ReportReason {
    std::string id;
    std::string text;      // where it has no term
    std::string userText;  // in the player's own words
};

// How the moderators see a player. It changes outside the game.
struct UserStateData {
    std::string incidentTag;
    std::optional<int64_t> expireTimestamp;  // Unix seconds
    std::string state, reasonId;
    bool isInformed = false;

    bool IsClear() const { return state == "CLEAR"; }
    bool IsWarned() const { return state == "WARNED"; }
    bool IsBanned() const { return state == "BANNED"; }
    bool IsBannedPermanently() const { return state == "BANNED_PERMANENTLY"; }
    bool IsInformed() const { return isInformed; }
};

class FriendReportManager {
public:
    static const std::vector<ReportReason>& REPORT_REASONS();
    static constexpr int64_t GetReportCooldown() { return 86400; }  // seconds
    // What is no known reason stands for itself.
    static std::string GetReasonLocalizationKey(const std::string& reasonId);
    static std::string GetReasonLocalizationKey(const ReportReason& reason);
    static std::string GetReportReason(const UserStateData& user);
};
