/*
 * Takes the publisher's list of resource groups and brings a player's choice of them to the point
 * where their contents can be read. The steps of a start build on each other: the list must be
 * here before InitServerConfig chooses from it and sums up the missing bytes,
 * DownLoadAllNeedResources fetches what that call found missing, and OpenGroups uses the choice
 * up. After that GetABGroup and LoadText answer from the open groups, and InitStaticResources
 * queues some of them for LoadStaticRes. A pointer to a group holds until the next
 * InitServerConfig or Reset.
 */
#include "game/assets/ABMgr.h"

#include "engine/host/Log.h"
#include "engine/io/Files.h"
#include "engine/resources/Bundle.h"
#include "game/assets/ABKey.h"
#include "game/assets/GPABMgr.h"
#include "game/assets/QGameResDownloadAPI.h"
#include "game/assets/ResourcesVersionDealManager.h"
#include "game/core/DebugTool.h"
#include "game/core/Moments.h"
#include "game/core/time/SyncTime.h"

static std::unique_ptr<ABMgr> one;

ABMgr* ABMgr::Inst() {
    if (!one) {
        one = std::make_unique<ABMgr>();
        // Called when one is already set, so that a use of Inst() from within Start finds this
        // manager instead of making another.
        one->Start();
    }
    return one.get();
}
void ABMgr::Reset() { one.reset(); }

// 65536 + 256 = 65792; RenewDates passes the same number as text.
static constexpr int version = 1 << 16 | 1 << 8;  // 1.1.0

void ABMgr::Start() {
    QGameResDownloadAPI::InitModule(version, true, {this, [this](const QGameResDownloadAPI::List& list) {
                                                        if (list) TakeList(*list);
                                                        DebugTool::Log("资源下载初始化 :{0} | {1}", 0,
                                                                       m_AllResourcesList.size());
                                                        resInitStart = true;
                                                    }});
}

// The game may run for weeks, while islands come and go.
void ABMgr::RenewDates() {
    QGameResDownloadAPI::LoadConfig(std::to_string(version),
                                    {this, [this](const QGameResDownloadAPI::List& list) {
                                         // An empty answer keeps the list from before, where
                                         // TakeList would replace it with nothing.
                                         if (!list || list->empty()) return;
                                         TakeList(*list);
                                         // Groups that are open take their new dates in place;
                                         // none is opened or closed by this.
                                         for (const QGameResItem& item : *list)
                                             if (IABGroup* group = GetABGroup(item.GroupName())) group->TakeDates(item);
                                     }});
}
// The manager is looked up anew at each call, so the subscription outlives a Reset.
static const bool renews = Moments::NewDay.Join("dates of groups", [] { ABMgr::Inst()->RenewDates(); });

void ABMgr::TakeList(const std::vector<QGameResItem>& list) {
    m_AllResourcesList = list;
    // The level's number is the group's name without its first character, and atoi drops leading
    // zeros: "A012" gives "Level_Activity_12". Entries are added or overwritten but not removed,
    // so a level that is gone from a later list keeps its family.
    for (const QGameResItem& item : list)
        if (item.ResourceId == QGameResItem::ChainFamily || item.ResourceId == QGameResItem::MagicFamily)
            families[fmt::format("Level_Activity_{}", std::atoi(item.GroupName().c_str() + 1))] = item.ResourceId;
}

// ---- the start ----

// What came along with the game needs no download; so only what is newer keeps the player waiting at a start.
void ABMgr::TakeFromBeside() {
    for (const ABChoice::Group& group : choice.groups)
        for (const QGameResItemPart* part : group.parts)
            if (!part->IsStored()) part->TakeFromBeside(group.item->GroupName());
}

// A changed group comes under other names; what it had before is of no use.
static void DeleteOlderFiles(const QGameResItem& item) {
    // The folder belongs to the Type, and whatever in it isn't this item's own is deleted. Two
    // items in the list must therefore not share a Type, or each would delete the other's files.
    std::filesystem::path folder = QGameResItem::Folder() / item.Type;
    if (!Files::FolderExists(folder)) return;
    for (const std::filesystem::path& file : Files::List(folder))
        if (std::none_of(item.ConfigParts.begin(), item.ConfigParts.end(), [&](const QGameResItemPart& part) {
                return file == part.SavePath || file == part.SavePath.string() + "..temp";
            }))
            Files::Delete(file);
}

float ABMgr::InitServerConfig(const ABPlayer& player) {
    // Goes first because it holds plain pointers into groups, whose objects the next line
    // destroys.
    staticABList.clear();
    groups.clear();
    for (const QGameResItem& item : m_AllResourcesList) Guard("older downloads", [&] { DeleteOlderFiles(item); });
    choice = ABChoice::Of(m_AllResourcesList, player);
    // Has to come before the count below, which asks IsStored again and so leaves out the parts
    // that were found beside the game.
    TakeFromBeside();
    // No group is open at this moment, so a listener gets the choice but finds nothing through
    // GetABGroup.
    Moments::GroupsChosen(choice);
    m_NeedDownLoadResources.clear();
    float bytes = 0;
    for (const ABChoice::Group& group : choice.groups)
        for (const QGameResItemPart* part : group.parts)
            if (!part->IsStored()) {
                // Kept as copies, so the downloads don't depend on the choice, which OpenGroups
                // empties.
                m_NeedDownLoadResources.push_back(*part);
                bytes += float(part->Size);
            }
    return bytes;
}

// All parts are requested at once and share one State, which the callbacks keep alive until the
// last of them is gone.
void ABMgr::DownLoadAllNeedResources(Callback<float, float> progress, Callback<bool> ended) {
    struct State {
        float all = 0, before = 0;  // bytes: of all parts, and of those that have come
        size_t left;
        bool well = true;
    };
    auto state = std::make_shared<State>();
    state->left = m_NeedDownLoadResources.size();
    // Without a part no frame would come to call ended, so it is called here.
    if (!state->left) return ended(true);
    for (const QGameResItemPart& part : m_NeedDownLoadResources) state->all += float(part.Size);
    for (const QGameResItemPart& part : m_NeedDownLoadResources)
        QGameResDownloadAPI::Download(part, [=](const DownloadFrame& frame, float) {
            // The ended parts plus the one that reports. With parts of 30 and 70 bytes, the first
            // ends at 30 of 100; then before becomes 30, and 20 bytes of the second make 50.
            // Raising before ahead of this line would count a finished part twice.
            progress(state->before + float(frame.downloadSz), state->all);
            if (!frame.isDownloadFinish) return;
            if (frame.isDownloadSucess) {
                state->before += float(frame.totalSz);
                DebugTool::Log("阶段下载完成 当前下载资源位置：{0} | 下载资源路径：{1}  | 总资源数量：{2}", state->left,
                               part.SavePath.string(), state->all);
            } else
                state->well = false;
            // A failed part counts down as well. The others go on, and ended comes once, after the
            // last, with false if one of them failed.
            if (--state->left > 0) return;
            if (state->well) DebugTool::Log("全部资源下载完成");
            ended(state->well);
        });
}

// Parts outside the configuration may be missing; the group can be opened without them.
static bool IsConfigurationHere(const QGameResItem& item) {
    return std::all_of(item.ConfigParts.begin(), item.ConfigParts.end(),
                       [](const QGameResItemPart& part) { return !part.IsInCludeConfig || part.IsStored(); });
}

bool ABMgr::OpenGroups() {
    bool areWhole = true;
    // The choice is emptied before the first group is opened, so a second call opens nothing and
    // answers true until InitServerConfig has chosen again. The try stands inside the loop, so one
    // damaged group doesn't keep the rest from opening.
    for (const ABChoice::Group& chosen : std::exchange(choice.groups, {})) try {
            if (!IsConfigurationHere(*chosen.item)) continue;  // the player didn't wait for it
            auto group = std::make_unique<ConfigItem>(*chosen.item);
            group->Init();
            // Of two groups with one name the first stays; the later one is destroyed at the end
            // of this round.
            if (!GetABGroup(group->Name)) groups.push_back(std::move(group));
        } catch (const std::exception& error) {
            Log::Error("the group {} is left out: {}", chosen.item->Type, error.what());
            // The group object is already destroyed when the handler runs. Without these files
            // IsStored no longer holds for the parts, and the next InitServerConfig counts them as
            // missing.
            for (const QGameResItemPart& part : chosen.item->ConfigParts)
                if (part.IsInCludeConfig) Files::Delete(part.SavePath);
            areWhole = false;
        }
    return areWhole;
}

std::vector<std::string> ABMgr::GetABList() {
    std::vector<std::string> names;
    for (const auto& group : groups) names.push_back(group->Name);
    return names;
}

void ABMgr::InitStaticResources(const ABPlayer& player) {
    for (const QGameResItem& item : m_AllResourcesList) {
        IABGroup* group = GetABGroup(item.GroupName());
        bool isTaken = std::find(staticABList.begin(), staticABList.end(), group) != staticABList.end();
        // The list may name a group twice, hence isTaken. The chain island's B group is taken even
        // when IsStatic says no.
        if (!group || isTaken || !(ABChoice::IsStatic(item, player) || group->Name == choice.chainB)) continue;
        staticABList.push_back(group);
        group->Download();
    }
}

void ABMgr::LoadStaticRes() {
    // With nothing queued, ResourcesVersionDealManager::Load is skipped, too. The list is emptied
    // below, so a repeated call ends here.
    if (staticABList.empty()) return;
    for (IABGroup* group : std::exchange(staticABList, {})) Guard("a group", [&] { group->Enter(); });
    ResourcesVersionDealManager::Load();
}

// ---- what is open ----

IABGroup* ABMgr::GetABGroup(std::string_view groupName) const {
    for (const auto& group : groups)
        if (group->Name == groupName) return group.get();
    return nullptr;
}

std::optional<std::string> ABMgr::LoadText(std::string_view path) const {
    if (!IsABPath(path)) return std::nullopt;
    // A bundle that GPABMgr has for the path comes first, and its answer is final: the downloaded
    // group isn't asked after it.
    if (auto pack = GPABMgr::Instance()->HaveBundle(path)) return pack->Read(path);
    // The cast holds because groups contains nothing but ConfigItem. IsABPath has checked the
    // length before, as substr throws when its start lies beyond the end.
    auto* group = static_cast<ConfigItem*>(GetABGroup(path.substr(ABKey::AB_NAME_INDEX, ABKey::AB_NAME_COUNT)));
    return group ? group->LoadAsset(path) : std::nullopt;
}
