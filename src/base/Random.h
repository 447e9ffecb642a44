#pragma once

#include <type_traits>

#include "base/vectors.h"

namespace base {

/// Chance that nobody has to repeat: different at each start, usable on any thread.
struct Random {
    /// From here on this thread draws the same numbers in every run: for scripts.
    static void Seed(unsigned seed);
    /// 0 to 1, both included.
    static float Value();
    /// Low included, high not. Low when there is nothing between them.
    static int Range(int low, int high);
    /// Both included.
    template <Number A, Number B>
        requires(std::is_floating_point_v<A> || std::is_floating_point_v<B>)
    static float Range(A low, B high) {
        return Between(static_cast<float>(low), static_cast<float>(high));
    }
    /// A point within a ball of radius 1, everywhere as likely.
    static Vec3 InUnitSphere();

private:
    static float Between(float low, float high);
};

}  // namespace base
