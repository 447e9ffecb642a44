#pragma once
#include <cstdint>

namespace BattleLogic {

/// The random generator of a battle. Equal seeds give equal numbers on every machine. A copy continues from the same
/// state.
class DetRNG {
public:
    static constexpr uint32_t SeedDefault[4] = {123456789, 362436000, 521288629, 7654321};

    explicit DetRNG(int32_t seed);

    /// Advances the generator by one step. All other functions use it.
    uint32_t KISS();
    /// Returns a number from 0 to 2147483647.
    int32_t Next() { return static_cast<int32_t>(KISS() >> 1); }
    /// Returns a number from 0 to maxValue - 1. For 0 it returns 0 without drawing a number.
    int32_t Next(int32_t maxValue);
    /// Returns a number from the lower bound up to, but not including, the higher one. Draws nothing if they are equal.
    int32_t Next(int32_t minValue, int32_t maxValue);
    /// Returns a number from 0 up to, but not including, 1.
    double NextDouble() { return Next() * 4.656612873077393e-10; }

    DetRNG Clone() const { return *this; }
    void CopyFrom(const DetRNG& other) { *this = other; }

    friend bool operator==(const DetRNG&, const DetRNG&) = default;

    uint32_t X, Y, Z, C;
};

}  // namespace BattleLogic
