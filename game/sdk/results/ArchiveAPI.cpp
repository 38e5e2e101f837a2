/*
 * Stores and fetches the account's archive through the Java class, with each request waiting on
 * its own StringCallback. Texts are keyed by integers here and by strings in JSON, so the keys are
 * converted both ways. A request that can't be sent is answered with an empty text, which brings
 * the caller a result without success.
 */
#include "game/sdk/results/ArchiveAPI.h"

#include "engine/text/Text.h"

using namespace JsonExtension;

static SdkClass archiveApi("com.vantic.sdks.ferrowick.archive.ArchiveAPI");

bool ArchiveUploadResult::Parse(const Json& map) {
    ParseFromJson(map);
    const Json* data = optJson(map, "data");
    if (!data) return false;
    ServerTime = optLong(*data, "time");
    UpdateRateSeconds = optInt(*data, "rate");
    return true;
}

bool ArchiveGetResult::Parse(const Json& map) {
    ParseFromJson(map);
    const Json* data = optJson(map, "data");
    const Json* archive = data ? optJson(*data, "archive") : nullptr;
    // Status and message are already taken over here, so a caller can still read why there is no
    // archive.
    if (!archive) return false;
    HasArchive = true;
    // A key that is no number is stored under 0, where a later one replaces it.
    for (const auto& [key, value] : archive->items())
        Archives[Numbers::ParseInt(key).value_or(0)] = optString(*archive, key);
    return true;
}

void ArchiveAPI::Upload(const std::map<int, std::string>& entries, Callback<const ArchiveUploadResult&> callback) {
    Json map = Json::object();
    for (const auto& [key, text] : entries) map[std::to_string(key)] = text;
    StringCallback& answer = CallHelper::CreateCallback<ArchiveUploadResult>("upload", std::move(callback));
    if (!archiveApi.Send("uploadArchive", JsonHelper::ToText(map), answer.Name(), StringCallback::METHOD))
        answer.OnResult("");
}

void ArchiveAPI::Get(const std::vector<int>& keys, Callback<const ArchiveGetResult&> callback) {
    std::vector<std::string> texts;
    for (int key : keys) texts.push_back(std::to_string(key));
    StringCallback& answer = CallHelper::CreateCallback<ArchiveGetResult>("get", std::move(callback));
    // Keys travel as one text: 3 and 7 become "3|7".
    if (!archiveApi.Send("getArchies", Text::Join(texts, "|"), answer.Name(), StringCallback::METHOD))
        answer.OnResult("");
}

void ArchiveAPI::GetAll(Callback<const ArchiveGetResult&> callback) {
    StringCallback& answer = CallHelper::CreateCallback<ArchiveGetResult>("get", std::move(callback));
    if (!archiveApi.Send("getAllArchives", answer.Name(), StringCallback::METHOD)) answer.OnResult("");
}
