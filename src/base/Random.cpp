/*
 * Draws all numbers from one generator per thread, so no lock is needed and Seed affects only the
 * calling thread.
 */
#include "base/Random.h"

#include <algorithm>
#include <cstdint>
#include <random>

namespace base {

namespace {

thread_local std::mt19937 numbers{std::random_device{}()};

std::uint32_t Next() { return numbers(); }

}  // namespace

void Random::Seed(unsigned seed) { numbers.seed(seed); }

float Random::Value() {
    constexpr std::uint32_t highest = (1u << 24) - 1;  // a float has 24 significant bits
    return static_cast<float>(Next() >> 8) / highest;
}

int Random::Range(int low, int high) {
    if (low >= high) return low;
    const std::uint64_t count = static_cast<std::int64_t>(high) - low;
    // Scales the draw by multiplying and shifting: for Range(0, 6), a draw of 2^31 gives 3. The
    // count fits in 32 bits, so the product cannot overflow 64.
    return static_cast<int>(low + static_cast<std::int64_t>(Next() * count >> 32));
}

float Random::Between(float low, float high) {
    const float share = Value();
    return low * (1 - share) + high * share;
}

Vec3 Random::InUnitSphere() {
    for (;;) {
        const Vec3 point(Range(-1.0f, 1.0f), Range(-1.0f, 1.0f), Range(-1.0f, 1.0f));
        // Points in the cube's corners are drawn again, which keeps the density even.
        if (point.SquaredLength() <= 1) return point;
    }
}

}  // namespace base
