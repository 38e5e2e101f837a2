// Islands that a store delivers in packs of its own in place of downloaded groups. A pack is laid out like a group's
// part and named like it, "a0070"; its paths have "GP/" in front. This build has none.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Event.h"
#include "game/sdk/services/AppBundleUtils.h"

class GPABMgr : public Tracked {
public:
    struct Levels {
        int LevelID_Start = 3, LevelID_End = 25;  // of "Level_Activity_7"
        std::vector<int> ignoreLevels{};
    };
    explicit GPABMgr(Levels levels);
    static GPABMgr* Instance();

    static bool IsGPPath(std::string_view path) { return path.starts_with("GP/"); }
    static int GetLevelIndex(std::string_view levelName);  // 0 without a number
    bool ISGPServerLevel(std::string_view levelName) const;
    bool IsLevelABLoaded_A0(std::string_view levelName) const;  // its tables and maps
    bool IsLevelABLoaded_A(std::string_view levelName) const;   // and its templates
    // "GP/Assets/AB/A0070/" and the path.
    static std::string PathOf(std::string_view levelName, std::string_view path);

    std::optional<std::string> LoadText(std::string_view path) const;  // with "GP/" in front
    // A group's path, when a pack has the place of its part.
    std::shared_ptr<const Bundle> HaveBundle(std::string_view path) const;
    // The paths of a table in the packs of all islands.
    void EachTable(const std::string& table, const std::function<void(const std::string& path)>& load) const;
    // The groups whose names begin with the letter: "A003".
    std::vector<std::string> Groups(char letter) const;

    // What a download tells: a text for the player, its state and its pack.
    using Progress = Callback<const std::string&, AppBundleDownloadStatus, const std::string&>;
    // The templates of an island.
    void LoadLevelAB_A1(std::string_view levelName, Progress loadProCall = {});
    void DownloadAB(const std::string& pack, Progress loadProCall);
    bool isABLoading = false;
    int downloadValue = 0;  // percent

    // Groups that are there for the whole game.
    void InitStaticResources();
    void AddAndDownLoadStaticRes(const std::string& group, std::string_view part);  // asks the store for a missing one
    bool CheckStaticResDownLoadComplete() const { return downLoadIndex < 1; }

private:
    void LoadBundleRes(const std::string& pack);

    std::map<std::string, std::shared_ptr<const Bundle>, std::less<>> bundleRes;  // by pack, in small letters
    std::vector<int> gp_levels;
    int downLoadIndex = 0;
};
