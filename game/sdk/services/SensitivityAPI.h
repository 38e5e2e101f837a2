// The publisher's review of texts that players write, such as their names. A text is handed in; whether it passed is
// asked for later, and told back once the game has acted on it.
//
// Only builds that must have their texts reviewed set a service; without one everything is refused at once.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/sdk/results/BaseResult.h"

ENUMERATION(SensitivityCheckResult, Passed, Rejected, UnderReview)
ENUMERATION(SensitivityCheckType, None, Nickname, GuildName)

struct SensitivityCheckResultItem {
    std::string data;  // the whole answer, as JSON
    std::string content, msg;
    SensitivityCheckResult is_sensitivity = SensitivityCheckResult::UnderReview;
    SensitivityCheckType type = SensitivityCheckType::None;
};

// The answer goes to the method OnResult of the named object. False when nothing was sent.
class ISensitivity {
public:
    virtual ~ISensitivity() = default;
    virtual bool modifyNickName(const std::string& nickname, const std::string& object) = 0;
    virtual bool getSensitivityResult(const std::string& object) = 0;
    virtual bool notifyAccepted(const std::string& content, const std::string& object) = 0;
};

class SensitivityAPI {
public:
    static inline std::unique_ptr<ISensitivity> service;

    static void modifyNickName(const std::string& nickname, Callback<bool> callback);
    static void getSensitivityResult(Callback<const std::vector<SensitivityCheckResultItem>&> callback);
    static void notifyAccepted(const std::string& content, Callback<bool> callback);
};
