// Values at points of time and a smooth way between them: the shape of an ease, of a part's move, of a particle's life.
//
// In templates "0:1 0.2:1.5 1:1"; without times, "1 1.5 1" spreads them evenly.
#pragma once

#include <array>
#include <bit>
#include <string>
#include <vector>

#include "engine/scene/Description.h"

// Keys of any number of floats each.
class KeyTable {
public:
    explicit KeyTable(size_t width) : width(width) {}

    bool IsEmpty() const { return times.empty(); }
    // Times must rise.
    void Add(float time, const float* value);
    void At(float time, float length, float* into) const;

    // Hands each key of a template's text to `readValue`; times that aren't given are spread evenly.
    bool Read(const TemplateValue& from, const std::function<bool(const TemplateValue&, float* value)>& readValue);
    std::string Write(const std::function<std::string(const float* value)>& writeValue) const;

private:
    const float* Value(size_t key) const { return &values[key * width]; }

    size_t width;
    std::vector<float> times, values;
    bool even = false;    // times are shares of the whole
    bool closed = false;  // it ends where it began, and so is gone again and again
};

template <class V>
class Keys {
public:
    Keys() = default;
    Keys(std::initializer_list<std::pair<float, V>> keys) {
        for (const auto& [time, value] : keys) table.Add(time, std::bit_cast<Numbers>(value).data());
    }

    bool IsEmpty() const { return table.IsEmpty(); }
    // The value at a time; `length` is that of the whole, over which even keys are spread. Before the first and after
    // the last key the value stays.
    V At(float time, float length = 1) const {
        Numbers numbers{};
        table.At(time, length, numbers.data());
        return std::bit_cast<V>(numbers);
    }

private:
    using Numbers = std::array<float, sizeof(V) / sizeof(float)>;

    friend bool ReadValue(const TemplateValue& from, Keys& value) {
        return value.table.Read(from, [](const TemplateValue& text, float* into) {
            V read{};
            const bool well = ReadValue(text, read);
            std::copy_n(std::bit_cast<Numbers>(read).data(), Numbers{}.size(), into);
            return well;
        });
    }
    friend std::string WriteValue(const Keys& value) {
        return value.table.Write([](const float* from) {
            Numbers numbers;
            std::copy_n(from, numbers.size(), numbers.data());
            return WriteValue(std::bit_cast<V>(numbers));
        });
    }

    KeyTable table{sizeof(V) / sizeof(float)};
};
