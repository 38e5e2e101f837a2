// The game's chance and noise.
#include "game/core/Globals.h"

RandomGenerator Globals::s_randomNumberGenerator;

int Globals::RandomInt(int min, int max) {
    // With min 1, max 3 and RandomFloat() at 1 this is int(2.9999 + 1) = 3, so max can be drawn
    // too.
    int drawn = int((double(max) + 0.9999 - min) * RandomFloat() + min);  // a float would round large ones up
    if (drawn <= max) return drawn;
    DebugTool::LogError("Error in RandomInt()");
    return max;
}

float Globals::IntegerNoise(int32_t seed) {
    uint32_t n = uint32_t(seed ^ (seed >> 13));
    // Unsigned arithmetic wraps on overflow, and the mask leaves 31 bits, so the result below runs
    // from 1 down to -1.
    uint32_t noise = (n * (n * n * 60493u + 19990303u) + 1376312589u) & 0x7fffffffu;
    return 1 - float(noise) / 1073741824.0f;
}

float Globals::CoherentNoise(float x) {
    float floor = std::floor(x), share = SCurve_Quintic(x - floor);
    return (1 - share) * IntegerNoise(int32_t(floor)) + share * IntegerNoise(int32_t(floor) + 1);
}
