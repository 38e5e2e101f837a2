/*
 * Decodes the save texts of one player, whose id gives the cipher its key, and finds such an id in
 * a database's name. Decode checks its result as well, so a caller gets either usable text or an
 * exception that names the reason.
 */
#include "game/devtools/ServerDataCtrl.h"

#include <charconv>

#include "engine/io/Base64.h"
#include "engine/io/Json.h"
#include "engine/resources/Settings.h"
#include "engine/text/Numbers.h"
#include "engine/text/Text.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/save/storage/TvSyncManager.h"

ServerDataCtrl::ServerDataCtrl(std::string uid)
    : crypter(TvSyncManager::GenerateKey(uid), Settings::Get("save", "vector")) {}

std::string ServerDataCtrl::Decode(std::string_view file, const std::string& text) const {
    // What was set aside has more behind its name.
    const std::string_view kind = file.substr(0, file.find(' '));
    if (kind == "Time") {
        if (!Numbers::ParseLong(text)) throw std::runtime_error("it is no number");
        return text;
    }
    std::optional<std::string> json = TvSaveLoad::Decode(kind, text, crypter.cipher);
    // The reason is sought only after the failure: first whether the text is Base64 at all, then
    // whether its kind is zipped, where another player's key is a possible cause too.
    if (!json)
        throw std::runtime_error(!Base64::Decode(text)         ? "it is no whole Base64 text"
                                 : TvSaveLoad::IsZipData(kind) ? "it is damaged, or of another player"
                                                               : "it is damaged");
    if (!Json::accept(*json)) throw std::runtime_error("it holds no JSON");
    return *json;
}

// A name that decodes to "DB_42_x" gives "42". An id with an underscore of its own makes more than
// three parts and gives an empty result.
std::string ServerDataCtrl::UserOf(std::string_view name) {
    const size_t start = name.find("REJf");  // Base64 for "DB_", behind the filling
    const std::optional<std::string> text = Base64::Decode(start == name.npos ? "" : name.substr(start));
    const std::vector<std::string> parts = Text::Split(text.value_or(""), "_");
    return parts.size() == 3 ? parts[1] : "";
}

std::string ServerDataCtrl::Crypter::encrypt(std::string_view text) const {
    return Text::Trim(text).empty() ? "" : Base64::Encode(cipher.Encrypt(text));
}
std::optional<std::string> ServerDataCtrl::Crypter::decrypt(std::string_view text) const {
    if (Text::Trim(text).empty()) return "";
    std::optional<std::string> bytes = Base64::Decode(text);
    return bytes ? cipher.Decrypt(*bytes) : std::nullopt;
}
std::string ServerDataCtrl::Crypter::fromHexString(std::string_view digits) {
    std::string bytes;
    // "0aff3" gives the bytes 10 and 255; an odd last digit is dropped.
    for (size_t i = 0; i + 1 < digits.size(); i += 2) {
        uint8_t byte = 0;
        std::from_chars(digits.data() + i, digits.data() + i + 2, byte, 16);
        bytes += char(byte);
    }
    return bytes;
}
