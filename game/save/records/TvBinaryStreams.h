// The binary form of save records: plain numbers with the lowest byte first, texts behind their length in bytes. It is
// made and read in memory; Files stores it.
#pragma once

#include <cstdint>
#include <cstring>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Vector.h"

class TvBinaryWriter {
public:
    void Write(int value) { Put(value); }
    void Write(int64_t value) { Put(value); }
    void Write(uint64_t value) { Put(value); }
    void Write(int8_t value) { Put(value); }
    void Write(bool value) { Put(uint8_t(value)); }
    void Write(float value) { Put(value); }
    void Write(std::string_view text);
    void Write(const char* text) { Write(std::string_view(text)); }
    void Write(const std::string& text) { Write(std::string_view(text)); }
    void Write(Vec3 value);
    // With a marker in front that other lists don't have; ReadList reads it.
    void Write(const std::vector<std::string>& texts);

    const std::string& Bytes() const { return bytes; }

private:
    template <class T>
    void Put(T value) {
        bytes.append(reinterpret_cast<const char*>(&value), sizeof value);
    }

    std::string bytes;
};

// Throws std::runtime_error when the data ends too early or can't be.
class TvBinaryReader {
public:
    explicit TvBinaryReader(std::string bytes) : bytes(std::move(bytes)) {}

    template <class T>
    T Read() {
        if constexpr (std::is_same_v<T, std::string>) {
            return ReadText();
        } else if constexpr (std::is_same_v<T, bool>) {
            return Take<uint8_t>() != 0;
        } else if constexpr (std::is_same_v<T, Vec3>) {
            float x = Take<float>(), y = Take<float>(), z = Take<float>();
            return {x, y, z};
        } else {
            static_assert(std::is_same_v<T, int> || std::is_same_v<T, int64_t> || std::is_same_v<T, uint64_t> ||
                          std::is_same_v<T, float>);
            return Take<T>();
        }
    }
    // A list with the marker in front.
    template <class T>
    std::vector<T> ReadList() {
        Read<int>();
        std::vector<T> list;
        for (int count = ReadCount(); count > 0; --count) list.push_back(Read<T>());
        return list;
    }
    // How many elements follow: never below 0, and never more than the bytes that are left.
    int ReadCount();
    bool IsOver() const { return at == bytes.size(); }
    void SkipRest() { at = bytes.size(); }

private:
    template <class T>
    T Take() {
        T value;
        std::memcpy(&value, Next(sizeof value).data(), sizeof value);
        return value;
    }
    std::string_view Next(size_t count);
    std::string ReadText();

    std::string bytes;
    size_t at = 0;
};
