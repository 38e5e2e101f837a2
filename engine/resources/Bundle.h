// Many files in one, for what is downloaded.
#pragma once

#include <istream>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class Bundle {
public:
    // Keeps the stream and reads from it what is asked for. Throws when no whole bundle lies in it.
    explicit Bundle(std::unique_ptr<std::istream> stream);

    const std::vector<std::string>& Names() const { return names; }
    // A file by its name, in any case and with either kind of slash; none when there is no such file.
    std::optional<std::string> Read(std::string_view name) const;
    // Only so many of its bytes, from there on.
    std::optional<std::string> Read(std::string_view name, size_t start, size_t size) const;

    static std::string Pack(const std::map<std::string, std::string>& files);

private:
    struct Place {
        int64_t start, size;
    };
    std::unique_ptr<std::istream> stream;
    std::vector<std::string> names;
    std::map<std::string, Place, std::less<>> places;
};
