// Containers from which one element is drawn by weight, in the order in which they were filled. A weight of 0 is drawn
// only when all before it weigh nothing and the draw is exactly 0.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/core/DebugTool.h"
#include "game/core/tables/Range.h"

template <class T>
struct ChanceBagPair {
    T Item{};
    float Weight = 0;
};

// For draws after which the caller may take the drawn pair out and draw again.
template <class T>
class ChanceBag {
public:
    using Pair = ChanceBagPair<T>;

    ChanceBag() = default;
    ChanceBag(std::initializer_list<Pair> pairs) {
        for (const Pair& pair : pairs) Add(pair.Item, pair.Weight);
    }
    explicit ChanceBag(const std::vector<Pair>& pairs) {
        for (const Pair& pair : pairs) Add(pair.Item, pair.Weight);
    }
    ChanceBag(ChanceBag&&) = default;
    ChanceBag& operator=(ChanceBag&&) = default;

    void Add(T item, float weight) {
        m_items.push_back(std::make_unique<Pair>(Pair{std::move(item), weight}));
        m_totalWeight += weight;
    }
    // A pair drawn from this bag. It ends with the call.
    void Remove(const Pair* pair) {
        for (size_t i = 0; i < m_items.size(); ++i) {
            if (m_items[i].get() != pair) continue;
            m_totalWeight -= pair->Weight;
            m_items.erase(m_items.begin() + i);
            return;
        }
    }
    // None when the bag is empty, or when rounding let the draw pass the last pair.
    const Pair* RandomPair() const {
        float draw = RangeF(0, m_totalWeight).Random(), sum = 0;
        for (const auto& pair : m_items)
            if (draw <= (sum += pair->Weight)) return pair.get();
        return nullptr;
    }
    T Random() const {
        const Pair* pair = RandomPair();
        return pair ? pair->Item : T{};
    }
    int Count() const { return int(m_items.size()); }
    bool HasElements() const { return !m_items.empty(); }

private:
    std::vector<std::unique_ptr<Pair>> m_items;
    float m_totalWeight = 0;
};

template <class T>
struct ElementWeightPair {
    float Weight = 0;
    T Element{};
};

// Filled once and drawn from many times.
template <class T>
class WeightedList {
public:
    void Add(T element, float weight) {
        Elements.push_back({weight, std::move(element)});
        SumOfWeights += weight;
    }
    // The default value when the list is empty.
    T GetRandomElementWeighted() const {
        float draw = RangeF(0, SumOfWeights).Random(), sum = 0;
        for (const auto& pair : Elements)
            if (draw <= (sum += pair.Weight)) return pair.Element;
        return Elements.empty() ? T{} : Elements.back().Element;
    }
    const ElementWeightPair<T>* operator[](int index) const {
        if (index >= 0 && index < int(Elements.size())) return &Elements[index];
        DebugTool::LogError("Trying to access element in WeightedList that is out of bounds.");
        return nullptr;
    }

    std::vector<ElementWeightPair<T>> Elements;
    float SumOfWeights = 0;
};

// Numbers with whole weights, from a text such as "2_50,3_30,4_20".
class WeightI {
public:
    explicit WeightI(std::string text);  // throws when the text isn't of that form

    int Random() const;
    bool Contains(int val) const;
    std::string ToString() const { return "WeightI: " + weightStr; }

private:
    std::string weightStr;
    std::vector<int> values;
    std::vector<int> weights;  // each the sum up to and including it
    int totalWeight = 0;
};
