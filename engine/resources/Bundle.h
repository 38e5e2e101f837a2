// Many files in one, for what is downloaded.
#pragma once

#include <functional>
#include <istream>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class Bundle {
public:
    // Keeps the stream and reads from it what is asked for. Throws when no whole bundle lies in it. `damaged` runs when
    // a file turns out not to be what was packed.
    explicit Bundle(std::unique_ptr<std::istream> stream, std::function<void()> damaged = {});

    const std::vector<std::string>& Names() const { return names; }
    // A file by its name, in any case and with either kind of slash; none when there is no such file, or a damaged one.
    std::optional<std::string> Read(std::string_view name) const;
    // Only so many of its bytes, from there on.
    std::optional<std::string> Read(std::string_view name, size_t start, size_t size) const;

    static std::string Pack(const std::map<std::string, std::string>& files);

private:
    struct Place {
        int64_t start, size, sum;
        mutable bool isChecked = false;
    };
    bool IsSound(const Place& place) const;  // looks when something of it is first asked for

    std::unique_ptr<std::istream> stream;
    std::function<void()> damaged;
    std::vector<std::string> names;
    std::map<std::string, Place, std::less<>> places;
};
