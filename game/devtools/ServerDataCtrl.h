// Reads the save files of any player, as the store keeps them and the cloud copies them.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "engine/io/Cipher.h"

class ServerDataCtrl {
public:
    explicit ServerDataCtrl(std::string uid);

    // The JSON text of one file; throws when it can't be read, and tells why. Files that were set aside under another
    // name are read like their kind.
    std::string Decode(std::string_view file, const std::string& text) const;

    // The id of the player whose database it is, from its name; empty when that was changed.
    static std::string UserOf(std::string_view databaseName);

    class Crypter {
    public:
        Crypter(std::string key, std::string vector) : cipher(std::move(key), std::move(vector)) {}
        // Texts as Base64; an empty one stays empty.
        std::string encrypt(std::string_view text) const;
        std::optional<std::string> decrypt(std::string_view text) const;
        static std::string fromHexString(std::string_view digits);  // each pair is a byte
        const Cipher cipher;
    };

private:
    Crypter crypter;
};
