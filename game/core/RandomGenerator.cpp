/*
 * Draws numbers from a ring of 55 entries that the seed fills: each draw replaces one entry by its
 * difference from another, so the same seed and calls give the same numbers.
 */
#include "game/core/RandomGenerator.h"

#include <chrono>
#include <limits>

static constexpr int32_t largest = std::numeric_limits<int32_t>::max();

RandomGenerator::RandomGenerator()
    : RandomGenerator(int32_t(std::chrono::system_clock::now().time_since_epoch().count() / 100)) {}

RandomGenerator::RandomGenerator(int32_t seed) {
    auto wrapped = [](int64_t number) { return int32_t(number < 0 ? number + largest : number); };
    // The lowest int32 has no positive counterpart, so `largest` stands in for it. Seeds 5 and -5
    // start alike.
    int32_t previous = wrapped(161803398 - (seed == std::numeric_limits<int32_t>::min() ? largest : std::abs(seed)));
    int32_t next = 1;
    state[55] = previous;
    for (int i = 1; i < 55; ++i) {
        // 21 and 55 share no factor, so places 1 to 54 are each filled once: 21, 42, 8, 29 and on.
        int place = 21 * i % 55;
        state[place] = next;
        next = wrapped(int64_t(previous) - next);
        previous = state[place];
    }
    for (int round = 0; round < 4; ++round)
        for (int i = 1; i <= 55; ++i) state[i] = wrapped(int64_t(state[i]) - state[1 + (i + 30) % 55]);
}

int32_t RandomGenerator::NextNumber() {
    at = at % 55 + 1;
    behind = behind % 55 + 1;
    int64_t number = int64_t(state[at]) - state[behind];
    // Keeps NextDouble below 1.
    if (number == largest) --number;
    if (number < 0) number += largest;
    return state[at] = int32_t(number);
}

double RandomGenerator::NextDouble() { return NextNumber() * (1.0 / largest); }
int RandomGenerator::Next(int maxExcluded) { return int(NextDouble() * maxExcluded); }
int RandomGenerator::Next(int min, int maxExcluded) {
    // The span is taken as a double: from -2000000000 to 2000000000 it is 4000000000, too large
    // for an int.
    return int(min + int64_t(NextDouble() * (double(maxExcluded) - min)));
}
