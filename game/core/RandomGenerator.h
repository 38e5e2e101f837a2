// A subtractive pseudo-random generator with a state of 55 numbers. The game's rules draw from the one in Globals.
#pragma once

#include <array>
#include <cstdint>

class RandomGenerator {
public:
    RandomGenerator();  // seeded by the clock
    explicit RandomGenerator(int32_t seed);

    double NextDouble();  // 0 included, 1 excluded
    int Next(int maxExcluded);
    int Next(int min, int maxExcluded);

private:
    int32_t NextNumber();

    std::array<int32_t, 56> state{};  // from 1 on
    int at = 0, behind = 21;
};
