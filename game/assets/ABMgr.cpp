#include "game/assets/ABMgr.h"

#include "engine/host/Log.h"
#include "engine/io/Files.h"
#include "engine/io/Json.h"
#include "engine/resources/Resources.h"
#include "game/assets/ABKey.h"

static std::unique_ptr<ABMgr> one;

ABMgr* ABMgr::Inst() {
    if (!one) one.reset(new ABMgr);
    return one.get();
}
void ABMgr::Reset() { one.reset(); }

// Those beside the game.
ABMgr::ABMgr() {
    UNBUILT("downloaded resource groups");
    std::filesystem::path folder = Resources::BuiltInFolder() / "groups";
    if (!Files::Exists(folder / "list.json")) return;
    Json list = JsonHelper::Parse(Files::Read(folder / "list.json").value_or("[]"));
    for (Json& item : list)
        for (const char* date : {"start_time", "preview_time", "end_time"})
            if (!item.contains(date)) item[date] = *date == 'e' ? "9999-01-01" : "2000-01-01";
    for (QGameResItem& item :
         QGameResItem::ReadList(JsonHelper::ToText({{"status", 1}, {"data", list}})).value_or(std::vector<QGameResItem>{})) {
        for (QGameResItemPart& part : item.ConfigParts) part.SavePath = folder / part.Url;
        Guard("a group", [&] { chosen.push_back(std::make_unique<ConfigItem>(item)); });
    }
}

std::vector<std::string> ABMgr::GetABList() {
    for (std::unique_ptr<ConfigItem>& group : std::exchange(chosen, {}))
        if (Guard("a group", [&] { group->Init(); }) && !GetABGroup(group->Name)) groups.push_back(std::move(group));
    std::vector<std::string> names;
    for (const auto& group : groups) names.push_back(group->Name);
    return names;
}

IABGroup* ABMgr::GetABGroup(std::string_view groupName) const {
    for (const auto& group : groups)
        if (group->Name == groupName) return group.get();
    return nullptr;
}

std::optional<std::string> ABMgr::LoadText(std::string_view path) const {
    if (!IsABPath(path)) return std::nullopt;
    auto* group = static_cast<ConfigItem*>(GetABGroup(path.substr(ABKey::AB_NAME_INDEX, ABKey::AB_NAME_COUNT)));
    return group ? group->LoadAsset(path) : std::nullopt;
}

GPABMgr* GPABMgr::Instance() {
    static GPABMgr one;
    return &one;
}
std::optional<std::string> GPABMgr::LoadText(std::string_view) {
    UNBUILT("store packs");
    return std::nullopt;
}
