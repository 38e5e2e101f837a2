// What the core must know and only a feature can tell. It holds the answer of a game without the feature; features join
// with theirs in their own source, and the first that differs holds:
//
//     static const bool joined = Questions::IsGuiding.Join("guides", [] { return GuideManager::isGuiding(); });
//
// Answers are asked by the features' names. One that fails counts as the usual one.
#pragma once

#include <algorithm>
#include <functional>
#include <string_view>
#include <vector>

#include "engine/host/Log.h"

template <class Signature>
class Question;

template <class Answer, class... Args>
class Question<Answer(Args...)> {
public:
    constexpr explicit Question(Answer usual = {}) : usual(usual) {}

    bool Join(const char* feature, std::function<Answer(Args...)> answer) {
        Entry entry{feature, std::move(answer)};
        auto place = std::upper_bound(entries.begin(), entries.end(), entry,
                                      [](const Entry& one, const Entry& other) { return one.feature < other.feature; });
        entries.insert(place, std::move(entry));
        return true;
    }

    Answer operator()(Args... args) const {
        for (const Entry& each : entries) {
            Answer answer = usual;
            Guard(each.feature, [&] { answer = each.answer(args...); });
            if (answer != usual) return answer;
        }
        return usual;
    }

private:
    struct Entry {
        std::string_view feature;
        std::function<Answer(Args...)> answer;
    };
    Answer usual;
    std::vector<Entry> entries;
};
