/*
 * Reads each JSON file on first request, keeps its rows in one map shared by all callers, and
 * fills a UDataItem from a row.
 */
#include "game/core/tables/UDataManager.h"

#include "engine/host/Log.h"
#include "engine/resources/Resources.h"

static std::map<std::string, Json> files;

const Json& UDataManager::RowsOf(const std::string& file) {
    // The empty array is entered before loading, so a file that is absent, empty or no list is
    // remembered as having no rows and isn't read again until Reload. Map entries don't move when
    // others are added, so returned references last until then.
    auto [found, isNew] = files.try_emplace(file, Json::array());
    if (!isNew) return found->second;
    if (std::optional<std::string> text = Resources::Text("CFG/" + file); text && !text->empty()) {
        Json rows = JsonHelper::Parse(*text);
        if (rows.is_array())
            found->second = std::move(rows);
        else
            Log::Error("解析配置文件 {}出错 => it is no list", file);
    }
    return found->second;
}

std::optional<std::string> UDataManager::Text(const Json& row, std::string_view column) {
    auto found = row.find(column);
    if (!row.is_object() || found == row.end()) return std::nullopt;
    return JsonHelper::PlainText(*found);
}

void UDataManager::Reload() { files.clear(); }

UDataItem::UDataItem(const Json& row) {
    using namespace JsonExtension;
    id = optInt(row, "id");
    name = optString(row, "name");
    excel = optString(row, "excel");
    key = optString(row, "key");
    describe = optString(row, "describe");
    icon = optString(row, "icon");
    canBeUsed = optInt(row, "canBeUsed") == 1;
    sellPrice = optFloat(row, "sellPrice");
    costType = optString(row, "costType");
    pileAmount = optInt(row, "pileAmount");
    value = optInt(row, "value");
    shopId = optInt(row, "shopId");
}
