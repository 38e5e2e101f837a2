// How the text of a save file is stored, in the database and in the cloud.
#include "engine/io/Base64.h"
#include "engine/io/Cipher.h"
#include "engine/io/Gzip.h"
#include "game/core/ConstUtils.h"
#include "game/save/storage/TvSaveLoad.h"
#include "game/save/storage/TvSyncManager.h"

// 128 MiB, or 134,217,728 bytes: the limit that Unpack hands to Gzip::Decompress.
static constexpr size_t largestText = 128 << 20;  // many times what a full level takes

// Compares whole names, so a level's statistics don't follow their level: "Level_Hask_House1" is
// in the list, "Level_Hask_House1_stats" is not and is stored as plain Base64.
bool TvSaveLoad::IsZipData(std::string_view file) {
    constexpr std::string_view zipDatas[] = {OBJECT_STATES,
                                             PLAYER,
                                             TravelData,
                                             ConstUtils::Level_Home,
                                             ConstUtils::Level_Ocean,
                                             ConstUtils::Level_Activity_1,
                                             ConstUtils::Level_Activity_2,
                                             "Level_Activity_Server",
                                             ConstUtils::Level_HaskSaveKey,
                                             "Level_Hask_House1",
                                             "Level_Hask_House2",
                                             "Level_Hask_House3",
                                             "Level_Hask_House4",
                                             "Level_HPMagicIsland"};
    return std::find(std::begin(zipDatas), std::end(zipDatas), file) != std::end(zipDatas);
}

// The stored text carries no mark of its format. Decode goes by the same list, so adding or
// removing a name there makes text that was stored before unreadable.
std::string TvSaveLoad::Encode(std::string_view file, const std::string& json) {
    return IsZipData(file) ? EncodeDataBase(json) : EncodeStr(json);
}
std::optional<std::string> TvSaveLoad::Decode(std::string_view file, const std::string& text) {
    return IsZipData(file) ? DecodeDataBase(text) : DecodeStr(text);
}

// The inner half of the way back, from deciphered bytes to JSON. None passes through, so a failed
// step before it needs no check by the caller.
static std::optional<std::string> Unpack(std::optional<std::string> bytes) {
    if (bytes) bytes = Base64::Decode(*bytes);
    return bytes ? Gzip::Decompress(*bytes, largestText) : std::nullopt;
}
std::optional<std::string> TvSaveLoad::Decode(std::string_view file, const std::string& text, const Cipher& account) {
    if (!IsZipData(file)) return DecodeStr(text);
    // TvSyncManager::decrypt takes off this outer Base64 itself; with a given cipher it has to be
    // done here.
    std::optional<std::string> bytes = Base64::Decode(text);
    return bytes ? Unpack(account.Decrypt(*bytes)) : std::nullopt;
}

std::string TvSaveLoad::EncodeDataBase(const std::string& text) {
    // Compression comes first because enciphered bytes hardly shrink. The result is in Base64
    // twice, since encrypt adds its own layer. Throws before the sync manager has set up its
    // cipher.
    return TvSyncManager::encrypt(Base64::Encode(Gzip::Compress(text)));
}
std::optional<std::string> TvSaveLoad::DecodeDataBase(const std::string& text) {
    return Unpack(TvSyncManager::decrypt(text));
}

std::string TvSaveLoad::EncodeStr(const std::string& text) { return Base64::Encode(text); }
std::optional<std::string> TvSaveLoad::DecodeStr(const std::string& text) { return Base64::Decode(text); }
