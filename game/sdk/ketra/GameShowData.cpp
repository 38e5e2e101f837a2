/*
 * Turns one JSON entry into a GameShowData. The two numbers are read first, and the entry is built
 * only if both parse.
 */
#include "game/sdk/ketra/GameShowData.h"

#include "engine/text/Numbers.h"

std::optional<GameShowData> GameShowData::Parse(const Json& map) {
    auto text = [&](const char* key, const char* missing = "") {
        const Json* value = JsonExtension::optObject(map, key);
        return value ? JsonHelper::PlainText(*value) : missing;
    };
    auto id = Numbers::ParseInt(text("id")), screen = Numbers::ParseInt(text("screen", "0"));
    // A missing "screen" counts as 0, but one that is no whole number discards the entry, just as
    // a bad id does.
    if (!id || !screen) return {};
    GameShowData entry{.id = *id,
                       .title = text("title"),
                       .icon = text("icon"),
                       .description = text("description"),
                       .downloadUrl = text("download_link"),
                       .img = text("img"),
                       .banner = text("banner"),
                       .packageName = text("url_scheme"),
                       .isHorizontal = *screen == 1};
    // The handler keeps its own copy, taken before clickEvt is set, so it doesn't hold itself.
    entry.clickEvt = [shown = entry](int position) { Promotion::CallPushEvent(shown, position); };
    return entry;
}
