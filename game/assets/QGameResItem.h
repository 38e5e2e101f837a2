// What the publisher offers for download: groups of files, each in parts.
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Enumeration.h"
#include "engine/text/Date.h"

ENUMERATION(QGameResDownloadType, NONE = 0, WIFI = 1, AUTO = 2, User = 3)

struct QGameResItemPart {
    std::string Url, Config, Md5;
    int64_t Size = 0;
    bool IsInCludeConfig = false;  // the group's configuration part
    QGameResDownloadType DownloadType = QGameResDownloadType::NONE;
    std::filesystem::path SavePath;

    bool IsStored() const;
    // Takes the same file from those that came along with the game; false when it isn't among them.
    bool TakeFromBeside(const std::string& group) const;
};

struct QGameResItem {
    std::string ResourceId;  // a family of groups
    std::string Type;        // the group's name as the publisher writes it: "A012", "b012"
    Date StartTime, EndTime, LimitEndTime, OpenPreviewTime;
    int MinGameVersion = 0, MaxGameVersion = 0;
    std::vector<QGameResItemPart> ConfigParts;

    static constexpr std::string_view ChainFamily = "10", MagicFamily = "20";

    // The publisher's answer. Whatever would lead out of the downloads' folder is left out; none when a date is
    // unreadable.
    static std::optional<std::vector<QGameResItem>> ReadList(std::string_view answer);
    // "a5" becomes "A005"; empty when it names no group.
    static std::string FixResourcesName(std::string_view type);
    std::string GroupName() const { return FixResourcesName(Type); }
    static std::filesystem::path Folder();  // where the parts are stored
};
