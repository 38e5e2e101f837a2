// What all that concerns friends shares.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

class DrawnObject;
struct TvUserModel;

class TvFriendUtils {
public:
    // The orb with a friend's gifts in the level that is played. In a camp there is none: then they wait at home.
    static DrawnObject* DropGiftsInCamp(const std::vector<std::string>& names);
    // Asks what to do about a friend, unless nothing can be done. False when it doesn't ask.
    static bool ShowBlockOrReportUser(const std::shared_ptr<TvUserModel>& user, std::function<void()> onBlock);
    static std::function<void()> GetDefaultBlockAction(const std::shared_ptr<TvUserModel>& user);
    static void ShowGenericError();
    static constexpr bool IsConnectionActive() { return false; }
};
