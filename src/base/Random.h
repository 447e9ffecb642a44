#pragma once

#include <type_traits>

#include "base/vectors.h"

namespace base {

/// Random numbers that need not be repeatable: they differ at each start. Any thread.
struct Random {
    /// Makes this thread draw the same numbers in every run from now on. Scripts use it.
    static void Seed(unsigned seed);
    /// 0 to 1, both included.
    static float Value();
    /// Returns a number from low up to, but not including, high. An empty range gives low.
    static int Range(int low, int high);
    /// From low to high, both included.
    template <Number A, Number B>
        requires(std::is_floating_point_v<A> || std::is_floating_point_v<B>)
    static float Range(A low, B high) {
        return Between(static_cast<float>(low), static_cast<float>(high));
    }
    /// A uniformly distributed point within a ball of radius 1.
    static Vec3 InUnitSphere();

private:
    static float Between(float low, float high);
};

}  // namespace base
