// The engine's own source of chance: shuffles, particles, whatever no rule of a game depends on.
#pragma once

#include <cstdint>

namespace Random {

int Range(int min, int maxExcluded);  // `min` when the range is empty
float Range(float min, float max);
float Value();  // from 0 to 1
void Seed(uint64_t seed);

}  // namespace Random
