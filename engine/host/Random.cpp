/*
 * Draws all chance from one generator, seeded by the system until Seed is called.
 */
#include "engine/host/Random.h"

#include <random>

namespace {

std::mt19937_64 source{std::random_device{}()};

}  // namespace

int Random::Range(int min, int maxExcluded) {
    if (maxExcluded <= min) return min;
    return std::uniform_int_distribution<int>(min, maxExcluded - 1)(source);
}

// Keeps the upper 24 bits, which a float holds exactly; all ones give 1.
float Random::Value() { return float(source() >> 40) / float((1u << 24) - 1); }
float Random::Range(float min, float max) { return min + (max - min) * Value(); }
void Random::Seed(uint64_t seed) { source.seed(seed); }
