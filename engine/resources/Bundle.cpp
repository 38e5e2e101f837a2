#include "engine/resources/Bundle.h"

#include "engine/text/Numbers.h"

// First this line, then one for each file, "SIZE NAME", then an empty one; after that the files themselves.
static constexpr std::string_view mark = "bundle 1";

static std::string Key(std::string_view name) {
    std::string key(name);
    for (char& each : key) each = each == '\\' ? '/' : each >= 'A' && each <= 'Z' ? char(each + 'a' - 'A') : each;
    return key;
}

Bundle::Bundle(std::unique_ptr<std::istream> from) : stream(std::move(from)) {
    std::string line;
    if (!std::getline(*stream, line) || line != mark) throw std::runtime_error("this is no bundle");
    int64_t end = 0;
    while (std::getline(*stream, line) && !line.empty()) {
        size_t space = std::min(line.find(' '), line.size() - 1);
        int64_t size = Numbers::ParseLong(std::string_view(line).substr(0, space)).value_or(-1);
        if (size < 0) throw std::runtime_error("the bundle's list is damaged");
        names.push_back(line.substr(space + 1));
        places[Key(names.back())] = {end, size};
        end += size;
    }
    int64_t start = stream->tellg();
    stream->seekg(0, std::ios::end);
    if (start < 0 || start + end != int64_t(stream->tellg())) throw std::runtime_error("the bundle isn't whole");
    for (auto& [name, place] : places) place.start += start;
}

std::optional<std::string> Bundle::Read(std::string_view name) const { return Read(name, 0, std::string::npos); }

std::optional<std::string> Bundle::Read(std::string_view name, size_t start, size_t size) const {
    auto place = places.find(Key(name));
    if (place == places.end()) return {};
    size_t whole = size_t(place->second.size);
    start = std::min(start, whole);
    std::string bytes(std::min(size, whole - start), 0);
    stream->clear();
    stream->seekg(place->second.start + int64_t(start));
    stream->read(bytes.data(), std::streamsize(bytes.size()));
    return *stream ? std::optional(std::move(bytes)) : std::nullopt;
}

std::string Bundle::Pack(const std::map<std::string, std::string>& files) {
    std::string list(mark), bytes;
    for (const auto& [name, file] : files) {
        list += fmt::format("\n{} {}", file.size(), name);
        bytes += file;
    }
    return list + "\n\n" + bytes;
}
