/*
 * Turns the publisher's answer into groups of parts, gives each part its place under the data
 * folder, and can fill that place with a copy that came along with the game. ReadList goes through
 * the entries, and ReadPart derives a part's path from its address. A group is kept when its name
 * can be normalised and all its parts got a path. IsStored and TakeFromBeside then work from that
 * path.
 */
#include "game/assets/QGameResItem.h"

#include "engine/host/Log.h"
#include "engine/io/Digest.h"
#include "engine/io/Files.h"
#include "engine/io/Json.h"
#include "engine/resources/Resources.h"
#include "engine/text/Text.h"

using namespace JsonExtension;

// Asks for existence alone, not for size or digest. A part without a path counts as not stored.
bool QGameResItemPart::IsStored() const { return !SavePath.empty() && Files::Exists(SavePath); }

bool QGameResItemPart::TakeFromBeside(const std::string& group) const {
    std::filesystem::path beside =
        Resources::BuiltInFolder() / "groups" / Text::ToLower(group) / (SavePath.filename().string() + ".ab");
    // The size is compared first, so the digest is worked out just for a file of the right length.
    if (Files::Size(beside) != Size || Digest::Md5OfFile(beside) != Md5) return false;
    Files::CreateFolder(SavePath.parent_path());
    std::filesystem::path copy = SavePath.string() + ".copy";  // a kill leaves no half file
    // Flushed before it is moved, so the final name appears with whole contents; a failed step
    // stops the ones after it.
    return Files::Copy(beside, copy) && Files::Flush(copy) && Files::Move(copy, SavePath);
}

std::filesystem::path QGameResItem::Folder() { return Files::DataFolder() / "Cache/GameResDownload"; }

std::string QGameResItem::FixResourcesName(std::string_view type) {
    auto isDigit = [](char each) { return each >= '0' && each <= '9'; };
    if (type.size() < 2 || type.size() > 4 || !std::all_of(type.begin() + 1, type.end(), isDigit)) return "";
    std::string name = Text::ToUpper(type);
    if (name[0] < 'A' || name[0] > 'Z') return "";
    // Zeros go in behind the letter up to four characters: "B12" gets one and becomes "B012",
    // "B012" gets none.
    return name.insert(1, 4 - name.size(), '0');
}

// The address's file name without its extension; empty when there is none that could be a file's.
static std::string FileNameOf(const std::string& url) {
    // Query and fragment go first, so that a slash or dot in them isn't taken for the path's.
    // "x/y/pack.v2.zip?k=1" ends as "pack.v2".
    std::string address = url.substr(0, url.find_first_of("?#"));
    std::string name = std::filesystem::path(address.substr(address.rfind('/') + 1)).stem().string();
    bool isPlain = !name.empty() && name[0] != '.' && name.find_first_of("\\:%") == std::string::npos &&
                   std::none_of(name.begin(), name.end(), [](unsigned char each) { return each < ' '; });
    return isPlain ? name : "";
}

static QGameResItemPart ReadPart(const Json& told, const std::string& group) {
    QGameResItemPart part;
    part.Url = optString(told, "url");
    part.Config = optString(told, "config");
    part.Md5 = optString(told, "md5_file");
    part.Size = std::max<int64_t>(optLong(told, "file_size"), 0);
    part.IsInCludeConfig = optInt(told, "is_contain_config") == 1;
    part.DownloadType = QGameResDownloadType(optInt(told, "download_type"));
    // A path left empty tells ReadList to refuse the whole group. The folder bears the type as it
    // was written, which ReadList checks afterwards through GroupName.
    if (std::string name = FileNameOf(part.Url); !name.empty()) part.SavePath = QGameResItem::Folder() / group / name;
    return part;
}

static Date ReadDate(const Json& told, std::string_view key) {
    std::string text = optString(told, key);
    if (std::optional<Date> date = Date::Parse(text)) return *date;
    // Ends the whole of ReadList, not just this entry.
    throw std::runtime_error(fmt::format("{} is no date: {}", key, text));
}

std::optional<std::vector<QGameResItem>> QGameResItem::ReadList(std::string_view answer) {
    std::vector<QGameResItem> items;
    Json all = JsonHelper::ParseToJson(answer);
    const Json* data = optArray(all, "data");
    if (optInt(all, "status") != 1 || !data) return items;
    try {
        for (const Json& told : *data) {
            const Json* parts = told.is_object() ? optArray(told, "resource") : nullptr;
            // Skipped before its dates are read, so a bad date in an entry without parts does no
            // harm.
            if (!parts || parts->empty()) continue;
            QGameResItem item;
            item.ResourceId = optString(told, "resource_id");
            item.Type = optString(told, "config_type");
            item.StartTime = ReadDate(told, "start_time");
            item.EndTime = ReadDate(told, "end_time");
            item.LimitEndTime = optString(told, "limit_time").empty() ? item.EndTime : ReadDate(told, "limit_time");
            item.OpenPreviewTime = ReadDate(told, "preview_time");
            item.MinGameVersion = optInt(told, "min_resource_version");
            item.MaxGameVersion = optInt(told, "max_resource_version");
            for (const Json& part : *parts) item.ConfigParts.push_back(ReadPart(part, item.Type));
            bool isSafe = !item.GroupName().empty() &&
                          std::none_of(item.ConfigParts.begin(), item.ConfigParts.end(),
                                       [](const QGameResItemPart& part) { return part.SavePath.empty(); });
            if (isSafe)
                items.push_back(std::move(item));
            else
                Log::Error("a group for download can't be stored: {}", item.Type);
        }
    } catch (const std::exception& error) {
        Log::Error("the list of downloads can't be read: {}", error.what());
        return std::nullopt;
    }
    return items;
}
