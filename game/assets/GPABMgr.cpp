/*
 * Keeps the asset bundles that come as store packs, by pack name in bundleRes, and answers from
 * there whether an island's packs are loaded and what text a "GP/" path holds. The constructor
 * settles the levels and loads their packs; later ones come through DownloadAB, which loads a pack
 * when its state is COMPLETED. Both ways end in LoadBundleRes, which also hands the bundle to
 * Resources. Without levels, the loops over gp_levels do nothing.
 */
#include "game/assets/GPABMgr.h"

#include "engine/host/Log.h"
#include "engine/resources/Bundle.h"
#include "engine/resources/Resources.h"
#include "engine/text/Numbers.h"
#include "engine/text/Text.h"
#include "game/assets/ABKey.h"
#include "game/core/DebugTool.h"
#include "game/core/ExtensionUtils.h"
#include "game/core/VersionCtrl.h"
#include "game/ui/dialogs/TipsManager.h"

using Status = AppBundleDownloadStatus;

static constexpr size_t tagLength = 3;  // of "GP/"

GPABMgr* GPABMgr::Instance() {
    // A start of 0 makes the constructor return at once: gp_levels stays empty and initEngine
    // isn't called.
    static GPABMgr one({.LevelID_Start = 0});
    return &one;
}

// Pads the level to three digits, so 'A', 3 and an empty part give "A003".
static std::string PackOf(char letter, int level, std::string_view part) {
    return fmt::format("{}{:03}{}", letter, level, part);
}

GPABMgr::GPABMgr(Levels levels) {
    if (!VersionCtrl::isGPPack || levels.LevelID_Start <= 0) return;
    AppBundleUtils::initEngine();
    // Both ends count: 3 to 5 with 4 ignored gives 3 and 5.
    for (int level = levels.LevelID_Start; level <= levels.LevelID_End; ++level)
        if (!std::ranges::count(levels.ignoreLevels, level)) gp_levels.push_back(level);
    for (int level : gp_levels) {
        LoadBundleRes(PackOf('a', level, ABKey::PART_TAG_0));
        std::string templates = PackOf('a', level, ABKey::PART_TAG_1);
        // The templates may be missing at this point. Asking first keeps LoadBundleRes from
        // logging an error for them, as it would for the first pack.
        if (AppBundleUtils::getAssetsPath(templates, templates)) LoadBundleRes(templates);
    }
}

void GPABMgr::LoadBundleRes(const std::string& pack) {
    std::shared_ptr<const Bundle> bundle = AppBundleUtils::LoadAssetBundle(pack, pack);
    if (!bundle) return Log::Error("get abPath null:{}", pack);
    // The key is in small letters because HaveBundle and the IsLevelABLoaded methods look it up
    // that way. A pack that is already there keeps its first bundle, and the return keeps
    // Resources from getting a second one.
    if (!bundleRes.emplace(Text::ToLower(pack), bundle).second) return Log::Warning("get ab cache null:{}", pack);
    Resources::AddBundle(bundle);
}

// ---- islands ----

int GPABMgr::GetLevelIndex(std::string_view levelName) {
    // "Level_Activity_7" gives 7. Without an underscore, npos + 1 wraps round to 0 and the whole
    // name is parsed.
    return Numbers::ParseInt(levelName.substr(levelName.rfind('_') + 1)).value_or(0);
}
bool GPABMgr::ISGPServerLevel(std::string_view levelName) const {
    // A name without a number gives 0, which is never in gp_levels, since the first level is above
    // 0.
    return std::ranges::count(gp_levels, GetLevelIndex(levelName));
}
bool GPABMgr::IsLevelABLoaded_A0(std::string_view levelName) const {
    int level = GetLevelIndex(levelName);
    return level > 0 && bundleRes.contains(PackOf('a', level, ABKey::PART_TAG_0));
}
bool GPABMgr::IsLevelABLoaded_A(std::string_view levelName) const {
    int level = GetLevelIndex(levelName);
    if (level <= 0) return false;
    // Both packs must be loaded; if either is missing, a message is logged. A name without a level
    // has already returned without one.
    if (IsLevelABLoaded_A0(levelName) && bundleRes.contains(PackOf('a', level, ABKey::PART_TAG_1))) return true;
    DebugTool::Log("获取ab键值为空");
    return false;
}
std::string GPABMgr::PathOf(std::string_view levelName, std::string_view path) {
    std::string group = PackOf('A', GetLevelIndex(levelName), "");
    return ExtensionUtils::ToGPPath(ABKey::PathIn(group, ABKey::PART_TAG_0, path));
}

// ---- what lies in the packs ----

std::shared_ptr<const Bundle> GPABMgr::HaveBundle(std::string_view path) const {
    // The path must reach as far as the part's tag, or the substr below could start beyond its end
    // and throw.
    if (path.size() <= ABKey::PATH_PART_TAG_INDEX) return nullptr;
    // Takes the group's name and the one character of its part: "Assets/AB/A0070/Config/x.txt" is
    // looked up as "a0070". "GP/" must be gone by now, or the positions would be off.
    auto found = bundleRes.find(Text::ToLower(path.substr(ABKey::AB_NAME_INDEX, ABKey::AB_NAME_COUNT + 1)));
    return found == bundleRes.end() ? nullptr : found->second;
}
std::optional<std::string> GPABMgr::LoadText(std::string_view path) const {
    if (!IsGPPath(path)) return {};
    path.remove_prefix(tagLength);
    std::shared_ptr<const Bundle> bundle = HaveBundle(path);
    return bundle ? bundle->Read(path) : std::nullopt;
}

std::vector<std::string> GPABMgr::Groups(char letter) const {
    std::vector<std::string> names;
    for (int level : gp_levels) names.push_back(PackOf(letter, level, ""));
    return names;
}
void GPABMgr::EachTable(const std::string& table, const std::function<void(const std::string&)>& load) const {
    for (const std::string& group : Groups('A')) {
        // For level 3 the path begins with "GP/Assets/AB/A0030/Config/". Each load has a Guard of
        // its own.
        std::string path =
            ExtensionUtils::ToGPPath(ABKey::PathIn(group, ABKey::PART_TAG_0, "Config/" + table + ".txt"));
        Guard(path, [&] { load(path); });
    }
}

// ---- downloads ----

// What the player reads, and whether it has ended; in the order of the states.
static const struct {
    const char* text;
    // Clears isABLoading and, for static packs, counts downLoadIndex down.
    bool isOver = false;
} states[]{{"下载出错，请重新下载", true},
           {"等待下载"},
           {""},
           {"下载完成，正在安装"},
           {"安装完成", true},
           {"下载失败", true},
           {"取消下载", true},
           {"等待WIFI连接"},
           {"安装失败，请重新下载", true}};

void GPABMgr::LoadLevelAB_A1(std::string_view levelName, Progress loadProCall) {
    // Both are set before the request, so that they can't overwrite what its first answer sets.
    isABLoading = true;
    downloadValue = 0;
    DownloadAB(PackOf('a', GetLevelIndex(levelName), ABKey::PART_TAG_1), std::move(loadProCall));
}

void GPABMgr::DownloadAB(const std::string& pack, Progress loadProCall) {
    // The pack and the caller's callback are copied, since answers can come after this method has
    // returned.
    AppBundleUtils::downloadAssets(pack, {this, [=, this](Status status, int value) {
                                              // The state is an index into the table, so one
                                              // beyond its end is dropped here, before the caller
                                              // hears of it.
                                              if (size_t(status) >= std::size(states)) return;
                                              const auto& [text, isOver] = states[size_t(status)];
                                              if (isOver) isABLoading = false;
                                              if (status == Status::DOWNLOADING) downloadValue = value;
                                              if (status == Status::COMPLETED) {
                                                  downloadValue = 100;
                                                  // Loaded before loadProCall is told, so that a
                                                  // caller who hears COMPLETED can already look for
                                                  // the pack.
                                                  LoadBundleRes(pack);
                                                  TipsManager::ShowTipKey("Dialogs/Resource_Download_1");
                                              }
                                              loadProCall(status == Status::DOWNLOADING ? std::to_string(value) : text,
                                                          status, pack);
                                          }});
}

void GPABMgr::InitStaticResources() {
    for (const std::string& group : Groups('B'))
        for (std::string_view part : {ABKey::PART_TAG_0, ABKey::PART_TAG_1}) LoadBundleRes(group + std::string(part));
}

void GPABMgr::AddAndDownLoadStaticRes(const std::string& group, std::string_view part) {
    std::string pack = group + std::string(part);
    // A pack that is already here is loaded at once and isn't counted.
    if (AppBundleUtils::getAssetsPath(pack, pack)) return LoadBundleRes(pack);
    // Counted before the request, so that an answer given at once can't take the count below zero.
    ++downLoadIndex;
    DownloadAB(pack, {this, [this](const std::string&, Status status, const std::string&) {
                          // A failed or cancelled download counts as ended too: of two missing
                          // packs, one installed and one failed bring the count from 2 back to 0.
                          // DownloadAB has already checked that the state is within the table.
                          if (states[size_t(status)].isOver) --downLoadIndex;
                      }});
}
