/*
 * Packs many files into one and reads single ones out of it again. The constructor reads just the
 * list and works out where each file starts; the bytes stay in the stream until Read asks for
 * them. The first Read of a file checks the sum of all its bytes, however small the part asked
 * for. The reads share one stream and move its position, though they are const.
 */
#include "engine/resources/Bundle.h"

#include <zlib.h>

#include "engine/host/Log.h"
#include "engine/text/Numbers.h"

// First this line, then one for each file, "SIZE SUM NAME", then an empty one; after that the files themselves.
static constexpr std::string_view mark = "bundle 2";

static uLong SumOf(std::string_view bytes, uLong before = 0) {
    return crc32_z(before, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size());
}

// Names that differ just in the case of A to Z or in their slashes get one key: "UI\Icon" and
// "ui/icon" are the same file.
static std::string Key(std::string_view name) {
    std::string key(name);
    for (char& each : key) each = each == '\\' ? '/' : each >= 'A' && each <= 'Z' ? char(each + 'a' - 'A') : each;
    return key;
}

Bundle::Bundle(std::unique_ptr<std::istream> from, std::function<void()> damaged)
    : stream(std::move(from)), damaged(std::move(damaged)) {
    std::string line;
    if (!std::getline(*stream, line) || line != mark) throw std::runtime_error("this is no bundle");
    int64_t end = 0;
    while (std::getline(*stream, line) && !line.empty()) {
        std::string_view rest = line;
        auto number = [&rest] {
            size_t space = std::min(rest.find(' '), rest.size());
            // Text that is no number becomes -1 and fails like a negative one. A space must
            // follow, since the name comes after; the name itself may hold spaces.
            int64_t value = Numbers::ParseLong(rest.substr(0, space)).value_or(-1);
            if (value < 0 || space == rest.size()) throw std::runtime_error("the bundle's list is damaged");
            rest.remove_prefix(space + 1);
            return value;
        };
        int64_t size = number(), sum = number();
        names.emplace_back(rest);
        places[Key(names.back())] = {end, size, sum};
        // Until the list has ended, starts count from its end: sizes 10 and 5 give 0 and 10.
        end += size;
    }
    int64_t start = stream->tellg();
    stream->seekg(0, std::ios::end);
    // The stream must end exactly where the last file does. A list without its empty line leaves
    // the stream failed, and `start` is then -1.
    if (start < 0 || start + end != int64_t(stream->tellg())) throw std::runtime_error("the bundle isn't whole");
    for (auto& [name, place] : places) place.start += start;
}

bool Bundle::IsSound(const Place& place) const {
    // An earlier read may have failed, and a failed stream doesn't seek.
    stream->clear();
    if (place.isChecked) return true;
    stream->seekg(place.start);
    std::array<char, 16384> block;
    uLong sum = 0;
    for (int64_t left = place.size; left > 0 && *stream; left -= stream->gcount()) {
        stream->read(block.data(), std::min<int64_t>(left, block.size()));
        sum = SumOf({block.data(), size_t(stream->gcount())}, sum);
    }
    return place.isChecked = int64_t(sum) == place.sum;
}

std::optional<std::string> Bundle::Read(std::string_view name) const { return Read(name, 0, std::string::npos); }

std::optional<std::string> Bundle::Read(std::string_view name, size_t start, size_t size) const {
    auto place = places.find(Key(name));
    if (place == places.end()) return {};
    if (!IsSound(place->second)) {
        Log::Error("{} is damaged", name);
        if (damaged) damaged();
        return {};
    }
    size_t whole = size_t(place->second.size);
    // A start past the end gives an empty text, not none. Of 10 bytes, start 8 and size 5 give the
    // last 2.
    start = std::min(start, whole);
    std::string bytes(std::min(size, whole - start), 0);
    stream->seekg(place->second.start + int64_t(start));
    stream->read(bytes.data(), std::streamsize(bytes.size()));
    return *stream ? std::optional(std::move(bytes)) : std::nullopt;
}

std::string Bundle::Pack(const std::map<std::string, std::string>& files) {
    std::string list(mark), bytes;
    for (const auto& [name, file] : files) {
        list += fmt::format("\n{} {} {}", file.size(), SumOf(file), name);
        bytes += file;
    }
    return list + "\n\n" + bytes;
}
